/*
 * Lists the user's stopped bots under four heads that sort them, and lets several be selected for
 * deleting or packing. One StoppedBots object, made with the page and closed with it, holds the
 * rows, the order, the selection and the loading state; the page watches these and passes taps on
 * to it. Loading starts when the page comes into view, and losing the focus is reported to the
 * list. A tap on a row opens the bot's detail page, or toggles its selection while selecting is
 * on.
 */
import {useEffect, useLayoutEffect, useMemo, useRef, useState} from 'react';
import {StyleSheet, View, type FlatList} from 'react-native';

import {rootNavigate} from '../core/navigation';
import {NIM_COMMONMANAGER} from '../core/registry';
import {LANAGER_STR} from '../i18n/lookup';
import type {TextKey} from '../i18n/textKey';
import type {HistoryRobot} from '../model/HistoryRobot';
import type {SortHead} from '../trades/botOrder';
import {packBots} from '../trades/batch/packBots';
import {ColumnHead} from '../trades/ColumnHeads';
import {NoRows} from '../trades/NoRows';
import {SelectionBar} from '../trades/SelectionBar';
import {ActionSheet} from '../ui/ActionSheet';
import {HeaderIcon} from '../ui/kit/HeaderIcon';
import {GestureListView} from '../ui/lists/GestureListView';
import type {ScreenProps} from '../ui/navigationTypes';
import {useColourRule, useFocused, useShown} from '../ui/screenState';
import {useColours} from '../ui/theme/useColours';
import {Toast} from '../ui/Toast';
import {useWatched} from '../ui/Watched';
import {COLUMNS} from './columns';
import {HistorySortType} from './historyOrder';
import {HistoryRobotsItem, ROW_HEIGHT} from './HistoryRobotsItem';
import {StoppedBots} from './StoppedBots';
import {refreshControl} from '../ui/lists/refreshControl';

/** The user's stopped bots: what each earned, and why it ended. */
export default function TradeStrategyHistroyPage({navigation}: ScreenProps<'HistroyRobots'>) {
  const colours = useColours();
  const colourRule = useColourRule();
  const isFocused = useFocused(navigation);
  const isShown = useShown(navigation);
  // The function form makes the list once, on the first render; new StoppedBots() passed directly
  // would build another object at each render. The setter is left out, since the list is never
  // replaced while the page lives.
  const [list] = useState(() => new StoppedBots());
  const bots = useWatched(list, () => list.bots);
  const sortType = useWatched(list, () => list.sortType);
  const refreshing = useWatched(list, () => list.refreshing);
  const isMutiplie = useWatched(list, () => list.isMutiplie);
  const selected = useWatched(list, () => list.selected);
  const mark = useWatched(list, () => list.mutiplieState);
  // Being loaded wins over having failed, so a list that counts as loaded is told as empty even if
  // hasFailed is set as well. The value is seen only while there are no bots, in the footer.
  const state = useWatched(list, () => (list.isLoaded ? 'empty' : list.hasFailed ? 'failed' : 'loading'));

  useEffect(() => () => list.close(), [list]);
  useEffect(() => {
    if (isShown) void list.loadingData();
  }, [list, isShown]);
  // blur() is the cleanup of a focused run, so it is called when the focus goes or when the page
  // is unmounted while focused, and not when the page gains the focus.
  useEffect(() => (isFocused ? () => list.blur() : undefined), [list, isFocused]);
  useEffect(() => {
    const open = () => rootNavigate('ProfitLossLog');
    navigation.setOptions({
      headerRight: <HeaderIcon icon="Income_statistics" label="home_income_statistics" onPress={open} />,
    });
  }, [navigation]);

  const view = useRef<FlatList<HistoryRobot>>(null);
  // Another order is read from its beginning.
  useLayoutEffect(() => view.current?.scrollToOffset({offset: 0, animated: false}), [sortType]);
  const actions = useMemo(() => rowActions(list), [list]);
  return (
    <View style={[styles.page, {backgroundColor: colours.background}]}>
      <Heads list={list} />
      <GestureListView<HistoryRobot>
        ref={view}
        data={bots}
        extraData={selected}
        // By its place, a row takes over another bot at a new order, which costs half of drawing it anew.
        keyExtractor={(_bot, index) => String(index)}
        getItemLayout={(_rows, index) => ({index, length: ROW_HEIGHT, offset: index * ROW_HEIGHT})}
        initialNumToRender={8}
        windowSize={5}
        showsVerticalScrollIndicator={false}
        style={styles.list}
        contentContainerStyle={styles.content}
        refreshControl={refreshControl(colours, {refreshing, onRefresh: list.onRefresh})}
        renderItem={({item}) => (
          <HistoryRobotsItem
            {...actions}
            itemInfo={item}
            selected={selected.has(item)}
            isMutiplie={isMutiplie}
            colourRule={colourRule}
          />
        )}
        ListFooterComponentStyle={bots.length === 0 && styles.noRows}
        ListFooterComponent={
          bots.length === 0 ? <NoRows state={state} onRetry={() => void list.loadingData()} /> : null
        }
      />
      {isMutiplie && (
        <SelectionBar
          mark={mark}
          onToggleAll={list.__mutiplieClick}
          onQuit={list.endSelection}
          onOpenMenu={() => openMenu(list)}
        />
      )}
    </View>
  );
}

/** The same functions for every drawing, so that the rows stay as they are. */
const rowActions = (list: StoppedBots) => ({
  onPress(info: HistoryRobot) {
    // Read from the list at the press, not caught at the render, so the same function serves both
    // modes and needn't be made anew when selecting starts or ends.
    if (list.isMutiplie) {
      list.__toggleRadio(info);
      return;
    }
    const title = NIM_COMMONMANAGER.getTitleNameByKind(info.symbol, info.strategy.kind);
    rootNavigate('TradeHistoryBotsDetail', {info, title});
  },
  onMutiplieOp: list.startSelection,
});

/** What can be done with the selected bots. */
function openMenu(list: StoppedBots): void {
  if (list.selected.size === 0) {
    Toast.show(LANAGER_STR('trade_strategy_mutiplie_op_1less'));
    return;
  }
  // The place in this array is the index that the sheet hands back, which keeps each label with
  // its action. Cancel has to stay last, because cancelButtonIndex is taken from the length: 3
  // entries give 2. packBots() gets the selection as it is when the entry is tapped, not when the
  // menu opens.
  const entries: [label: TextKey, run: () => unknown][] = [
    ['trade_strategy_mutiplie_del', () => list.deleteTradeHistory()],
    ['my_trade_packing', () => packBots(list.selectedBots)],
    ['common_cancel', () => {}],
  ];
  ActionSheet.showActionSheetWithOptions(
    {options: entries.map(([label]) => LANAGER_STR(label)), cancelButtonIndex: entries.length - 1},
    // Their user may have gone while the menu was open.
    (index: number) => list.selected.size > 0 && entries[index]?.[1](),
  );
}

/**
 * The place of a head is its column: entry 0 takes COLUMNS[0], and so on, so both arrays need the
 * same length and order. Each label is also the React key and must be unique. In each pair the
 * Down order stands first, and sortColumn() gets the whole pair.
 */
const HEADS: [label: TextKey, head: SortHead<HistorySortType>][] = [
  ['common_symbol_name', [[HistorySortType.KindDown, HistorySortType.KindUp]]],
  ['trade_achieve_profitability', [[HistorySortType.GainsDown, HistorySortType.GainsUp]]],
  ['trade_bot_invested', [[HistorySortType.UsdtDown, HistorySortType.UsdtUp]]],
  ['trade_ROI', [[HistorySortType.GainsPercentDown, HistorySortType.GainsPercentUp]]],
];

function Heads({list}: {list: StoppedBots}) {
  const {assist_line} = useColours();
  const sort = useWatched(list, () => list.sortType);
  return (
    <View style={[styles.heads, {borderBottomColor: assist_line}]}>
      {HEADS.map(([label, head], column) => (
        <View key={label} style={COLUMNS[column]}>
          <ColumnHead
            label={LANAGER_STR(label)}
            head={head}
            sort={sort}
            onPress={() => list.sortColumn(head)}
            lines={2}
            style={styles.head}
          />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1},
  heads: {flexDirection: 'row', marginHorizontal: 15, borderBottomWidth: 1},
  head: {height: 36},
  list: {flex: 1},
  content: {flexGrow: 1, paddingBottom: 16},
  noRows: {flexGrow: 1, justifyContent: 'center', paddingBottom: 120},
});
