/*
 * Shows what shared bots have earned: totals and a curve on top, a paged list of the bots below, a
 * filter drawer, and a bar for the selected bot. One Earnings object, made by the screen, is the
 * state that these parts share: they get it as a prop, call its methods and watch it for changes.
 * The screen itself keeps only whether the drawer is open. Opening a bot goes through
 * openSharedBot, which can ask whether the screen still has the focus.
 */
import {useEffect, useMemo, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {dollars} from '../../core/helpers/amounts';
import {Common} from '../../core/helpers/Common';
import {viewportWidth} from '../../core/helpers/screen';
import {LANAGER_STR} from '../../i18n/lookup';
import {ServerInterfaceManager} from '../../net/ServerInterfaceManager';
import {moneyVariables, parseLineOption} from '../../personal/profit/profitChart';
import {PageChart} from '../../ui/charts/PageChart';
import {PeriodChoice} from '../../ui/filter/PeriodTotals';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {FilterButton} from '../../ui/kit/CornerButton';
import {Layout} from '../../ui/kit/Layout';
import {MainButton} from '../../ui/kit/MainButton';
import {Touchable} from '../../ui/kit/Touchable';
import {NoData} from '../../ui/lists/NoData';
import {NotYetLoaded} from '../../ui/lists/NotYetLoaded';
import {usePagedList} from '../../ui/lists/PagedList';
import {RefreshListView, RefreshState} from '../../ui/lists/RefreshListView';
import type {ScreenProps} from '../../ui/navigationTypes';
import {Drawer} from '../../ui/overlay/Drawer';
import {useBackPress} from '../../ui/overlay/useBackPress';
import {useShown} from '../../ui/screenState';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {gainsLine} from '../market/gainsLine';
import {filterSearchDaysArr, showMarketLangMap} from '../market/tables';
import {Earnings, type Follow_Profit_List} from './Earnings';
import {FollowMarketDetailFilter} from './FollowMarketDetailFilter';
import {ColumnTitles, FollowMarketDetailItem} from './FollowMarketDetailItem';
import {openSharedBot} from './openSharedBot';

/** The titles scroll with the list until they reach its upper edge, so they are a row of it. */
const HEADS = 'heads';
/**
 * Comparing a row with HEADS narrows this union to the record, so that test has to come before any
 * field of a bot is read.
 */
type Row = typeof HEADS | Follow_Profit_List;

/**
 * A bot's id such as 12 becomes the key '12', which can't meet that of the titles. The key follows
 * the bot and not its place, so an unfolded row stays unfolded when the rows around it change.
 */
const keyOf = (row: Row) => (row === HEADS ? HEADS : String(row.shareStrategyID));

/** What the user's shared bots have earned from their followers. */
export default function FollowMarketDetail({navigation}: ScreenProps<'FollowMarketDetail'>) {
  // The initialiser runs at the first render only, so the screen keeps one Earnings with its list,
  // filter and selection. Written as a plain argument, new Earnings() would build another object
  // at each render.
  const [earnings] = useState(() => new Earnings());
  const [isFilterOpen, setFilterOpen] = useState(false);
  const {filter} = earnings;
  // The button is set once for a navigation object and not at each toggle. It therefore derives
  // the new state from the current one: a captured isFilterOpen would stay false, and a second
  // press couldn't close the drawer.
  useEffect(() => {
    navigation.setOptions({headerRight: <FilterButton onPress={() => setFilterOpen((isOpen) => !isOpen)} />});
  }, [navigation]);
  const close = () => setFilterOpen(false);
  // The second argument ties the handler to the time when the drawer is open, as OperationBar does
  // with its selection.
  useBackPress(close, isFilterOpen);
  // Makes a handler that applies first and then closes, without waiting for anything that apply
  // has started. It calls apply without a receiver, so earnings.search and earnings.reset have to
  // work as detached functions.
  const andClose = (apply: () => void) => () => {
    apply();
    close();
  };
  return (
    <Layout>
      <EarningsList earnings={earnings} navigation={navigation} />
      <OperationBar earnings={earnings} />
      <Drawer
        visible={isFilterOpen}
        edge="end"
        swipe
        label={LANAGER_STR('trade_log_filter')}
        width={Common.OPEN_MENU_OFFSET_WIDTH()}
        onRequestClose={close}>
        <FollowMarketDetailFilter
          filter={filter}
          onSearch={andClose(earnings.search)}
          onReset={andClose(earnings.reset)}
        />
      </Drawer>
    </Layout>
  );
}

/**
 * The list and the selection are watched here and not in the screen, so new rows or another
 * selection don't render the drawer again.
 */
function EarningsList({earnings, navigation}: {earnings: Earnings} & ScreenProps<'FollowMarketDetail'>) {
  const {list} = earnings;
  // data is taken out because the titles have to be put in front of it. The rest, including
  // refreshState, goes on to RefreshListView.
  const {data, ...paging} = usePagedList(list, useShown(navigation));
  const isLoaded = useWatched(list, () => list.isLoaded);
  // Also passed as extraData: a selection changes nothing in rows, and a virtualised list doesn't
  // draw its rows again for the same data unless this prop differs.
  const selected = useWatched(earnings, () => earnings.selectedItem);
  // Without bots this is still the one row 'heads', so the length of rows doesn't tell whether
  // there are any. The memo keeps the array the same when only the selection changes.
  const rows = useMemo<Row[]>(() => [HEADS, ...data], [data]);
  // Keeps both functions the same between renders, which the memo of FollowMarketDetailItem
  // depends on. isFocused is passed inside a function, so it is asked once the bot has been loaded
  // and not at the tap.
  const actions = useMemo(
    () => ({
      onSelect: (item: Follow_Profit_List) => earnings.select(item),
      onOpen: (item: Follow_Profit_List) => void openSharedBot(item, () => navigation.isFocused()),
    }),
    [earnings, navigation],
  );
  // Until the first load succeeds this takes the place of the whole list, totals included; a later
  // failure reaches RefreshListView through paging. The return stands after the hooks, because
  // their number must not change between renders.
  if (!isLoaded) {
    return <NotYetLoaded hasFailed={paging.refreshState === RefreshState.Failure} reload={list.refresh} />;
  }
  return (
    <RefreshListView<Row>
      {...paging}
      data={rows}
      extraData={selected}
      keyExtractor={keyOf}
      initialNumToRender={6}
      stickyHeaderIndices={STICKY}
      ListHeaderComponent={<ListHeader earnings={earnings} />}
      renderItem={({item}) =>
        item === HEADS ? (
          <ColumnTitles />
        ) : (
          <FollowMarketDetailItem
            {...actions}
            item={item}
            isSelected={item.shareStrategyID === selected?.shareStrategyID}
          />
        )
      }
      footerEmptyDataComponent={<NoData marginTop={70} />}
    />
  );
}

/**
 * The list counts its header component as 0, so the titles, row 0 of the data, are number 1.
 * Without ListHeaderComponent this would have to be 0.
 */
const STICKY = [1];

/** The totals of the chosen days, and how they came together. */
function ListHeader({earnings}: {earnings: Earnings}) {
  const colours = useColours();
  const {curve, totalGains, todayGains} = useWatched(earnings, () => earnings.totals);
  // The period here is earnings.days, while the drawer works on filter.selectedDays. Choosing one
  // here calls earnings.setDays, which empties the list and asks for the first page of the new
  // period at once.
  const days = useWatched(earnings, () => earnings.days);
  // Built again only for another curve or other colours, so the chart keeps its option through
  // unrelated renders. An empty curve still gives a line: gainsLine returns 15 zeros for it.
  const option = useMemo(() => parseLineOption(gainsLine(curve), colours), [curve, colours]);
  const label = [styles.label, {color: colours.lv2_title}];
  const value = [styles.value, {color: colours.lv1_title}];
  return (
    <View>
      <View style={[styles.totals, {backgroundColor: colours.block}]}>
        <View>
          <Text style={label}>{LANAGER_STR('profit_today')}</Text>
          <Text style={value}>{dollars(todayGains, 3)}</Text>
        </View>
        <PeriodChoice
          choices={filterSearchDaysArr}
          days={days}
          timeZone={ServerInterfaceManager.ins.TimeZone}
          onDays={earnings.setDays}
        />
      </View>
      <View style={styles.sum}>
        <Text style={label}>{LANAGER_STR('home_top_rank_total_revenue')}</Text>
        <Text style={value}>{dollars(totalGains, 3)}</Text>
      </View>
      <View style={styles.chart}>
        <PageChart option={option} formatterVariable={moneyVariables()} width={viewportWidth - 24} height={180} />
      </View>
    </View>
  );
}

/** Lists the selected bot on the follow market, or takes it off. */
function OperationBar({earnings}: {earnings: Earnings}) {
  const colours = useColours();
  const selected = useWatched(earnings, () => earnings.selectedItem);
  // select without an argument clears the selection, which also makes this bar vanish. The cancel
  // button and the back press share it.
  const quit = () => earnings.select();
  useBackPress(quit, selected !== undefined);
  // Has to stay below useBackPress: a return before it would change the number of hooks as soon as
  // a bot is selected.
  if (!selected) return null;
  // Any showMarket but 0 is read as 1, so a 2 gets the label of 1. onOperation is given no bot,
  // since the selection is held by earnings itself.
  return (
    <View style={[styles.bar, {borderTopColor: colours.assist_line}]}>
      <MainButton style={styles.operation} onPress={() => void earnings.onOperation()}>
        {LANAGER_STR(showMarketLangMap[selected.showMarket === 0 ? 0 : 1])}
      </MainButton>
      <Touchable aria-label={LANAGER_STR('common_cancel')} onPress={quit} style={styles.quit}>
        <Picture source={getImgByName('delete')} style={styles.cross} />
      </Touchable>
    </View>
  );
}

/**
 * The chart's width of viewportWidth - 24 matches the margin of 12 on both sides of totals: on a
 * screen 360 wide it is 336, and chart centres it.
 */
const styles = StyleSheet.create({
  totals: {flexDirection: 'row', justifyContent: 'space-between', margin: 12, padding: 12, borderRadius: 10},
  sum: {flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 12},
  label: {fontSize: 12, lineHeight: 18},
  value: {fontSize: 15, lineHeight: 22, fontWeight: 'bold'},
  chart: {alignItems: 'center'},
  bar: {flexDirection: 'row', alignItems: 'center', padding: 12, gap: 8, borderTopWidth: StyleSheet.hairlineWidth},
  operation: {flex: 1},
  quit: {width: 44, height: 44, alignItems: 'center', justifyContent: 'center'},
  cross: {width: 20, height: 20},
});
