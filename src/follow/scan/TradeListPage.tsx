/*
 * Shows the bots of a scanned link with a checkbox each, a summary of the ticked ones and a button
 * that launches them. The page builds one `SharedSelection` from the route's parameters, and that
 * object holds the ticks and the costs for as long as the page lives. Presses go to its methods,
 * and the list redraws when its ticks change. A press on the row itself opens the bot's own page
 * instead.
 */
import {useEffect, useState} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';

import {rootNavigate} from '../../core/navigation';
import {LANAGER_STR} from '../../i18n/lookup';
import {Checkbox} from '../../ui/kit/Checkbox';
import {Layout} from '../../ui/kit/Layout';
import {MainButton} from '../../ui/kit/MainButton';
import {Rule} from '../../ui/kit/Rule';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useShown} from '../../ui/screenState';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {sharedBotsOf, type Res_Data_V1_Follow} from '../market/records';
import {E_FOLLOW_MARKET_KIND, LINK_KIND} from '../market/tables';
import {useBackWithout} from '../../ui/useBackWithout';
import {useReturn} from '../../ui/useReturn';
import {FollowMarketItem} from './FollowMarketItem';
import {SharedSelection} from './SharedSelection';
import {ShareSummaryCard} from './ShareSummaryCard';

/**
 * Called once per list, it returns the handler for all rows. With type `release` the opened page
 * offers a look at the parameters and no launch of its own.
 */
const opener = (isPackage: boolean) => (info: Res_Data_V1_Follow) =>
  rootNavigate('FollowShare', {info, type: 'release', isPackage, market_kind: E_FOLLOW_MARKET_KIND.COPY_KIND});

/** The bots behind a scanned link: the user ticks those to launch. */
export default function TradeListPage({navigation}: ScreenProps<'ReleaseTradeList'>) {
  // The initialiser runs once, so parameters that change later are not read. The ticks are kept by
  // the identity of the records, and building them anew would lose the user's choice.
  const [selection] = useState(() => {
    // A missing kind turns into NaN, which equals nothing, so such a link counts as a package.
    const isFollow = Number(navigation.getParam('share_kind')) === LINK_KIND.FOLLOW;
    return new SharedSelection(sharedBotsOf(navigation.getParam('infos')), isFollow);
  });
  const {infos, isFollow} = selection;
  useEffect(() => {
    navigation.setOptions({title: LANAGER_STR(isFollow ? 'follow_market' : 'my_trade_packing')});
  }, [navigation, isFollow]);
  // `void` drops the promise, since an effect may return nothing but a clean-up function. The list
  // is drawn before the answer arrives, so a basket can lose its tick a moment later.
  useEffect(() => void selection.findDuplicates(), [selection]);
  useReturn(useShown(navigation), selection.renew);
  // Undefined for an empty list. The hook below still has to run in that case, so the choice of
  // what to draw comes after it.
  const [first] = infos;
  useBackWithout(first, navigation);
  return first ? <SharedBots selection={selection} first={first} /> : <Layout />;
}

function SharedBots({selection, first}: {selection: SharedSelection; first: Res_Data_V1_Follow}) {
  const colours = useColours();
  // The one subscription to the selection. The commission, both sums and the upper checkbox are
  // plain getters, read afresh whenever this redraws.
  const ticked = useWatched(selection.ticked, ({keys}) => keys);
  const {infos} = selection;
  // Kept in state to stay the same function, so that a tick does not redraw every memoised row.
  const [openStrategy] = useState(() => opener(!selection.isFollow));
  // The count is set against all bots, also those that cannot be ticked: with 5 bots of which 2
  // are unavailable, ticking all gives 3/5.
  return (
    <Layout>
      <Checkbox
        status={selection.allCheckbox ? 'checked' : 'unchecked'}
        onPress={selection.toggleAll}
        style={styles.all}>
        <Text style={{color: colours.lv1_title}}>
          {`${LANAGER_STR('common_all')} (${ticked.size}/${infos.length})`}
        </Text>
      </Checkbox>
      <ScrollView style={styles.list}>
        {infos.map((info, place) => (
          <View key={place}>
            <View style={styles.row}>
              <Checkbox
                aria-label={info.symbol}
                status={ticked.has(info) ? 'checked' : 'unchecked'}
                onPress={() => selection.toggle(info)}
              />
              <FollowMarketItem itemInfo={info} onPress={openStrategy} />
            </View>
            <Rule />
          </View>
        ))}
        <ShareSummaryCard
          info={first}
          commission={selection.commission}
          minMoney={selection.CheckedMinTour}
          totalMoney={selection.CheckedMinTotal}
        />
      </ScrollView>
      <MainButton onPress={selection.launch} style={styles.launch}>
        {LANAGER_STR('trade_bot_start')}
      </MainButton>
    </Layout>
  );
}

const styles = StyleSheet.create({
  all: {flexDirection: 'row', justifyContent: 'flex-start', gap: 8, paddingHorizontal: 13},
  list: {flex: 1},
  row: {flexDirection: 'row', alignItems: 'center'},
  launch: {margin: 16},
});
