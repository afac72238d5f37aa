/*
 * Shows the agent's team as a paged list with a head above it and one button below. A single Team
 * object holds the list, the figures and the state of collecting; the title, the list and the
 * button each watch the part they need, so a change there redraws them. The list part stands apart
 * from the header and can be used without it.
 */
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {VOTopProfit} from '../../model/agencyRecords';
import {AlertEx} from '../../ui/AlertEx';
import {Layout} from '../../ui/kit/Layout';
import {MainButton} from '../../ui/kit/MainButton';
import {NoData} from '../../ui/lists/NoData';
import {usePagedList} from '../../ui/lists/PagedList';
import {RefreshListView, RefreshState} from '../../ui/lists/RefreshListView';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useShown} from '../../ui/screenState';
import {useWatched} from '../../ui/Watched';
import {FirstPage} from '../rewardRows';
import {RulesButton} from '../RulesButton';
import {Team} from './Team';
import {TeamHead} from './TeamHead';
import {ROW_HEIGHT, TeamRow} from './TeamRow';

export function useTeam(): Team {
  // The initialiser makes one Team for as long as the component is mounted; a plain call would
  // build a new one at each render and lose the list.
  const [team] = useState(() => new Team());
  // Whatever open returns becomes the effect's cleanup when the component goes.
  useEffect(() => team.open(), [team]);
  return team;
}

export default function AgencyPage({navigation}: ScreenProps<'Agency'>) {
  const team = useTeam();
  const size = useWatched(team, () => team.figure('topProfitSum'));
  useEffect(() => {
    // Until the size is known the title stands without brackets; a size of 12 then adds " (12)".
    const title = `${LANAGER_STR('my_agent_rewards_list')}${size === undefined ? '' : ` (${size})`}`;
    navigation.setOptions({title, headerRight: <RulesButton content={team.rules} />});
  }, [navigation, team, size]);
  return (
    <Layout>
      <TeamList team={team} isShown={useShown(navigation)} />
    </Layout>
  );
}

/**
 * Kept outside the component so that the list gets the same function at every render.
 */
const renderItem = ({item}: {item: VOTopProfit}) => <TeamRow info={item} />;
const keyOf = ({id, own_invite}: VOTopProfit) => `${id}${own_invite}`;

/** The page without its header. */
export function TeamList({team, isShown}: {team: Team; isShown: boolean}) {
  // Rows begin below the head, so its measured height goes into each offset: with a head of 300,
  // the row at index 2 starts at 300 plus two row heights. This holds only while every row is
  // exactly ROW_HEIGHT high.
  const [headHeight, setHeadHeight] = useState(0);
  const paging = usePagedList(team.list, isShown, team.show);
  return (
    <>
      <RefreshListView
        {...paging}
        onHeaderRefresh={team.search}
        onFooterRefresh={team.loadMore}
        renderItem={renderItem}
        keyExtractor={keyOf}
        getItemLayout={(_, index) => ({index, length: ROW_HEIGHT, offset: headHeight + ROW_HEIGHT * index})}
        initialNumToRender={6}
        keyboardShouldPersistTaps="handled"
        ListHeaderComponent={
          <View onLayout={({nativeEvent}) => setHeadHeight(nativeEvent.layout.height)}>
            <TeamHead team={team} />
          </View>
        }
        ListEmptyComponent={<FirstPage state={paging.refreshState} />}
        footerEmptyDataComponent={<NoData marginTop={100} />}
      />
      <View style={styles.foot}>
        <FootButton team={team} />
      </View>
    </>
  );
}

function FootButton({team}: {team: Team}) {
  const state = useWatched(team, () => team.list.refreshState);
  const pending = useWatched(team, () => team.figure('topProfitmoney'));
  const isCollecting = useWatched(team, () => team.isCollecting);
  // Tested first, so an empty team offers the invitation even when the amount is unknown.
  if (state === RefreshState.EmptyData) {
    const invite = () => void AlertEx.ShowCarousePnl('partner_poster');
    return <MainButton onPress={invite}>{LANAGER_STR('my_agent_invite')}</MainButton>;
  }
  // No button while the list is being refreshed or the amount has not come. After that, an amount
  // of 0 or less shows a disabled button with another text.
  if (state === RefreshState.HeaderRefreshing || pending === undefined) return null;
  return (
    <MainButton disabled={pending <= 0} loading={isCollecting} onPress={() => void team.collect()}>
      {LANAGER_STR(pending > 0 ? 'common_collect' : 'unable_receive')}
    </MainButton>
  );
}

/**
 * The minimum height keeps the foot's place while there is no button, so the list above does not
 * jump when one appears.
 */
const styles = StyleSheet.create({foot: {minHeight: 60, paddingTop: 6, paddingBottom: 10, paddingHorizontal: 15}});
