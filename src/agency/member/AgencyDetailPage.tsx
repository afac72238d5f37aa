/*
 * Lists the rewards that one member has brought, page by page, with the amount, the rate and the
 * agent's share. The screen takes the member from its navigation parameters and leaves the rest to
 * RewardRecords, which can also stand inside another page. There a PagedList asks for the pages
 * and turns each reply into records, and usePagedList supplies the state that the list view draws.
 * The member and type are fixed when RewardRecords mounts, so whoever shows it must give it a new
 * key for another member.
 */
import {memo, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {mul} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {UtilTime} from '../../core/helpers/UtilTime';
import {LANAGER_STR} from '../../i18n/lookup';
import {VOTopProfitDetail} from '../../model/agencyRecords';
import {toRecords} from '../../model/parsing';
import {openPost} from '../../net/post';
import {ReqAction} from '../../net/ReqAction';
import {Layout} from '../../ui/kit/Layout';
import {Rule} from '../../ui/kit/Rule';
import {NoData} from '../../ui/lists/NoData';
import {PagedList, usePagedList} from '../../ui/lists/PagedList';
import {RefreshListView} from '../../ui/lists/RefreshListView';
import {useKeptPlace} from '../../ui/lists/useKeptPlace';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useShown} from '../../ui/screenState';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {PeerMark, RowRule, FirstPage} from '../rewardRows';

/**
 * Used both to style the rows and to compute their places in placeOf. The two must agree, or the
 * list would scroll to wrong positions.
 */
const ROW_HEIGHT = 49;
/** The type of the records of rewards from members. */
const TEAM_REWARDS = 3;

/** A member's reward records as a screen of their own. */
export default function AgencyDetailPage({navigation}: ScreenProps<'AgencyDetail'>) {
  const info = navigation.getParam('info');
  const isShown = useShown(navigation);
  // The key remounts the records for another member, since a mounted list goes on asking for its
  // first one. A missing type is passed on as undefined and falls back to TEAM_REWARDS.
  return (
    <Layout>
      {info ? (
        <RewardRecords key={info.id} playerId={info.id} type={navigation.getParam('type')} isShown={isShown} />
      ) : (
        <NoData marginTop={100} />
      )}
    </Layout>
  );
}

const renderItem = ({item}: {item: VOTopProfitDetail}) => <RecordRow record={item} />;
/**
 * Spares the list from measuring rows: the row at index 3 starts at 49 * 3 = 147. It holds only
 * while all rows have the same height.
 */
const placeOf = (_: unknown, index: number) => ({index, length: ROW_HEIGHT, offset: ROW_HEIGHT * index});

interface RewardRecordsProps {
  playerId: number;
  type?: number;
  /** Whether people see them. */
  isShown: boolean;
}

/** What one member paid, and the agent's share of it. */
export function RewardRecords({playerId, type = TEAM_REWARDS, isShown}: RewardRecordsProps) {
  const {lv2_title} = useColours();
  // The initializer runs on the first render only, so the pages already loaded outlive later
  // renders. It also captures playerId and type, and new values for them have no effect until a
  // remount.
  const [list] = useState(
    () =>
      new PagedList({
        ask: (pageNum) => openPost(ReqAction.TopDetail, {pageNum, playerId, type}),
        read: ({data}) => toRecords(data, VOTopProfitDetail),
      }),
  );
  const paging = usePagedList(list, isShown);
  const place = useKeptPlace(paging.data);
  const title = [styles.cell, {color: lv2_title}];
  // The headings share the cell and time styles with the records, which keeps the columns in line.
  // The time column has 1.7 of 4.7 parts of the width. Only the height differs: titles comes after
  // row and makes it 40.
  return (
    <>
      <View style={[styles.row, styles.titles]}>
        <Text style={[title, styles.time]}>{LANAGER_STR('timer')}</Text>
        <Text style={title}>{LANAGER_STR('my_top_detail_money')}</Text>
        <Text style={title}>{LANAGER_STR('common_rate_two')}</Text>
        <Text style={[title, styles.end]}>{LANAGER_STR('common_reward')}</Text>
      </View>
      <Rule />
      <RefreshListView
        {...paging}
        {...place}
        renderItem={renderItem}
        getItemLayout={placeOf}
        initialNumToRender={6}
        ListEmptyComponent={<FirstPage state={paging.refreshState} />}
        footerEmptyDataComponent={<NoData marginTop={100} />}
      />
    </>
  );
}

/**
 * The commission is a fraction here. With money 200 and commission 0.05 the row reads $200.00,
 * 5.00% and $10.00, the last being their product, which is computed from the unrounded values. The
 * memo skips rows whose record is still the same object.
 */
const RecordRow = memo(function RecordRow({record: {time, money, commission, kind}}: {record: VOTopProfitDetail}) {
  const colours = useColours();
  const text = [styles.cell, {color: colours.lv1_title}];
  return (
    <View role="article" style={styles.row}>
      <Text style={[text, styles.time]}>{UtilTime.getTimeFullStrByTimeNum(time)}</Text>
      <Text style={text}>{`$${UtilsEx.roundToFixed(money, 2)}`}</Text>
      <Text style={text}>{`${UtilsEx.roundToFixed(mul(commission, 100), 2)}%`}</Text>
      <Text style={[styles.cell, styles.end, styles.bold, {color: colours.primary}]}>
        {`$${UtilsEx.roundToFixed(mul(money, commission), 2)} `}
        <PeerMark kind={kind} money={money} />
      </Text>
      <RowRule />
    </View>
  );
});

const styles = StyleSheet.create({
  row: {height: ROW_HEIGHT, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 15},
  titles: {height: 40},
  cell: {flex: 1, fontSize: 12},
  time: {flex: 1.7},
  end: {textAlign: 'right'},
  bold: {fontWeight: 'bold'},
});
