import {useEffect, useLayoutEffect, useMemo, useRef} from 'react';
import {
  RefreshControl,
  StyleSheet,
  View,
  type FlatList,
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
} from 'react-native';

import {useWatched} from '../ui/Watched';
import {rootNavigate} from '../core/navigation';
import {NIM_COMMONMANAGER} from '../core/registry';
import type {VORobots} from '../model/VORobots';
import {GestureListView} from '../ui/lists/GestureListView';
import {SocialJoinButtons} from '../ui/lists/SocialJoinButtons';
import {useColours} from '../ui/theme/useColours';
import {BatchMenu} from './batch/BatchMenu';
import type {enumRunningBotSort} from './botOrder';
import {TradeSpotItem, ROW_HEIGHT} from './TradeSpotItem';
import {ColumnHeads, HEADS_HEIGHT} from './ColumnHeads';
import {NoRows} from './NoRows';
import {ProfitCard} from './ProfitCard';
import {calcFutureLevage} from './profitFigures';
import {hasExchange, useAccountTurn, useColourRule, useTabBack} from '../ui/screenState';
import {SelectionBar} from './SelectionBar';
import type {TradeSpotController} from './TradeSpotController';

/** The heads scroll with the list until they reach its upper edge, so they are a row of it. */
const HEADS = 'heads';
type Row = typeof HEADS | VORobots;

const keyOf = (row: Row) => (row === HEADS ? HEADS : String(row.id));
const placeOf = (_rows: unknown, index: number) => ({
  index,
  length: index === 0 ? HEADS_HEIGHT : ROW_HEIGHT,
  offset: index === 0 ? 0 : HEADS_HEIGHT + (index - 1) * ROW_HEIGHT,
});

interface RunningBotsProps {
  list: TradeSpotController;
  /** The list is followed only while it is in sight. */
  isShown: boolean;
}

/** The user's running bots under what they hold and have earned. */
export function TradeStrategyRuningPage({list, isShown}: RunningBotsProps) {
  const colours = useColours();
  const colourRule = useColourRule();
  const account = useAccountTurn(list.__logout);
  const bots = useWatched(list, () => list.listTradeSpot);
  const totals = useWatched(list, () => list.totals);
  const ratio = useWatched(list, () => calcFutureLevage(list.totals.futures.positions));
  const refreshing = useWatched(list, () => list.refreshing);
  const isMutiplie = useWatched(list, () => list.isMutiplie);
  const selected = useWatched(list, () => list.selected);
  const isLoaded = useWatched(list, () => list.isLoaded);
  const hasFailed = useWatched(list, () => list.hasFailed);
  // The menu remembers entered values as long as the selection lasts.
  // oxlint-disable-next-line react-hooks/exhaustive-deps
  const menu = useMemo(() => new BatchMenu(list), [list, isMutiplie]);

  useEffect(() => {
    if (!isShown) return undefined;
    list.changeData();
    return () => list.dispose();
  }, [list, isShown, account]);
  useTabBack(isShown, 'TradeStrategyRuningPage', () => {
    if (list.isMutiplie) list.endSelection();
    return isMutiplie;
  });

  const {scroll, measureCard} = useFirstRow(useWatched(list, () => list.sortType));
  const actions = useMemo(() => rowActions(list), [list]);
  const rows = useMemo<Row[]>(() => [HEADS, ...bots], [bots]);
  return (
    <View style={styles.page}>
      <GestureListView<Row>
        {...scroll}
        data={rows}
        extraData={selected}
        keyExtractor={keyOf}
        getItemLayout={placeOf}
        windowSize={7}
        initialNumToRender={12}
        stickyHeaderIndices={STICKY}
        showsVerticalScrollIndicator={false}
        style={styles.list}
        contentContainerStyle={styles.content}
        refreshControl={
          <RefreshControl
            refreshing={refreshing}
            onRefresh={list.refreshData}
            colors={[colours.primary]}
            tintColor={colours.primary}
            progressBackgroundColor={colours.refresh_bgcolor}
          />
        }
        ListHeaderComponent={
          <View onLayout={measureCard}>
            <ProfitCard totals={totals} colourRule={colourRule} ratio={ratio} />
          </View>
        }
        renderItem={({item}) =>
          item === HEADS ? (
            <ColumnHeads list={list} />
          ) : (
            <TradeSpotItem
              {...actions}
              bot={item}
              isMutiplie={isMutiplie}
              isSelected={selected.has(item.id)}
              colourRule={colourRule}
            />
          )
        }
        ListFooterComponentStyle={bots.length === 0 && styles.noRows}
        ListFooterComponent={
          bots.length === 0 ? (
            <NoRows state={isLoaded ? 'empty' : hasFailed ? 'failed' : 'loading'} onRetry={list.refreshData} />
          ) : null
        }
      />
      {isMutiplie && <SelectionBar list={list} onOpenMenu={() => menu.__mutiplieTradeSet()} />}
      {((isLoaded && bots.length === 0) || !hasExchange()) && <SocialJoinButtons />}
    </View>
  );
}

const STICKY = [1];

/** The same functions for every drawing, so that the rows stay as they are. */
const rowActions = (list: TradeSpotController) => ({
  onPress(id: number) {
    if (list.isMutiplie) list.__toggleRadio(id);
    else openBot(list.listTradeSpot.find((bot) => bot.id === id));
  },
  onLongPress: () => list.startSelection(),
});

function openBot(info: VORobots | undefined): void {
  const route = info && NIM_COMMONMANAGER.getKindDetailPage(info.strategy.kind);
  if (route) rootNavigate(route, {info, title: NIM_COMMONMANAGER.getKindName(info.strategy.kind, info.strategy.smart)});
}

/** After a new order the reader wants to see its beginning, not what happens to stand where they were. */
function useFirstRow(sortType: enumRunningBotSort) {
  const view = useRef<FlatList<Row>>(null);
  const offset = useRef(0);
  const cardHeight = useRef(0);
  // Once the rows lie in their new order: browsers would follow the one that they held in place before.
  useLayoutEffect(() => {
    if (offset.current > cardHeight.current)
      view.current?.scrollToOffset({offset: cardHeight.current, animated: false});
  }, [sortType]);
  return {
    scroll: {
      ref: view,
      scrollEventThrottle: 100,
      onScroll({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) {
        offset.current = nativeEvent.contentOffset.y;
      },
    },
    measureCard({nativeEvent}: LayoutChangeEvent) {
      cardHeight.current = nativeEvent.layout.height;
    },
  };
}

const styles = StyleSheet.create({
  page: {flex: 1, alignSelf: 'stretch'},
  list: {flex: 1},
  content: {flexGrow: 1, paddingBottom: 16},
  noRows: {flexGrow: 1, justifyContent: 'center', paddingBottom: 120},
});
