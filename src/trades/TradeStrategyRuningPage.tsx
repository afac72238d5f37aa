import {memo, useEffect, useLayoutEffect, useMemo, useRef} from 'react';
import {
  StyleSheet,
  View,
  type FlatList,
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
} from 'react-native';

import {openBot} from '../bots/openBot';
import {runningBots} from '../bots/runningBots';
import {NIM_COMMONMANAGER} from '../core/registry';
import {useWatched} from '../ui/Watched';
import type {VORobots} from '../model/VORobots';
import {GestureListView} from '../ui/lists/GestureListView';
import {SocialJoinButtons} from '../ui/lists/SocialJoinButtons';
import {usePreloaded} from '../ui/screenCode';
import {useRowOrder} from '../ui/live/RowFeed';
import {useColours} from '../ui/theme/useColours';
import {BatchMenu} from './batch/BatchMenu';
import type {enumRunningBotSort} from './botOrder';
import {ROW_HEIGHT, type BotFeed} from './BotFeed';
import {TradeSpotItem} from './TradeSpotItem';
import {ColumnHeads, HEADS_HEIGHT} from './ColumnHeads';
import {NoRows} from './NoRows';
import {ProfitCard} from './ProfitCard';
import {calcFutureLevage} from './profitFigures';
import {hasExchange, useAccountTurn, useColourRule, useInFront, useTabBack} from '../ui/screenState';
import {SelectionBar} from './SelectionBar';
import type {TradeSpotController} from './TradeSpotController';
import {refreshControl} from '../ui/lists/refreshControl';

/** The heads scroll with the list until they reach its upper edge, so they are a row of it. */
const HEADS = 'heads';

const keyOf = (id: string) => id;
const placeOf = (_rows: unknown, index: number) => ({
  index,
  length: index === 0 ? HEADS_HEIGHT : ROW_HEIGHT,
  offset: index === 0 ? 0 : HEADS_HEIGHT + (index - 1) * ROW_HEIGHT,
});

interface RunningBotsProps {
  list: TradeSpotController;
  /** The list is followed only while it is in sight. Its selection lasts while the app is in the background. */
  isFocused: boolean;
}

/** The user's running bots under what they hold and have earned. */
export const TradeStrategyRuningPage = memo(function TradeStrategyRuningPage({list, isFocused}: RunningBotsProps) {
  const account = useAccountTurn();
  const ids = useRowOrder(list.feed);
  const isMutiplie = useWatched(list, () => list.isMutiplie);
  const selected = useWatched(list.selected, ({keys}) => keys);
  const isLoaded = useWatched(runningBots, () => runningBots.isLoaded);
  // The menu remembers entered values as long as the selection lasts.
  // oxlint-disable-next-line react-hooks/exhaustive-deps
  const menu = useMemo(() => new BatchMenu(list), [list, isMutiplie]);
  const isWaiting = useWatched(menu, () => menu.isWaiting);

  const isShown = useInFront() && isFocused;
  useEffect(() => (isShown ? list.changeData() : undefined), [list, isShown, account]);
  useEffect(() => (isFocused ? list.dispose : undefined), [list, isFocused]);
  useTabBack(isFocused, 'TradeStrategyRuningPage', () => {
    if (list.isMutiplie) list.endSelection();
    return isMutiplie;
  });

  return (
    <View style={styles.page}>
      <BotRows list={list} />
      {isMutiplie && (
        <SelectionBar
          mark={list.selected.mark}
          count={selected.size}
          onToggleAll={list.__mutiplieClick}
          onQuit={list.endSelection}
          onOpenMenu={() => menu.__mutiplieTradeSet()}
          isWaiting={isWaiting}
        />
      )}
      {((isLoaded && ids.length === 0) || !hasExchange()) && <SocialJoinButtons />}
    </View>
  );
});

/** The list itself. It isn't drawn again as another screen comes over it. */
const BotRows = memo(function BotRows({list}: {list: TradeSpotController}) {
  const colours = useColours();
  const colourRule = useColourRule();
  // Without rows, it says what this account lacks.
  useAccountTurn();
  const ids = useRowOrder(list.feed);
  const kinds = ids.slice(0, FIRST_ROWS).map((id) => list.feed.get(id).strategy.kind);
  usePreloaded(kinds.map((kind) => NIM_COMMONMANAGER.getKindDetailPage(kind)));
  const totals = useWatched(list, () => list.totals);
  const ratio = useWatched(list, () => calcFutureLevage(list.totals?.futures.positions ?? 0));
  const refreshing = useWatched(list, () => list.refreshing);
  const isMutiplie = useWatched(list, () => list.isMutiplie);
  const selected = useWatched(list.selected, ({keys}) => keys);
  const isLoaded = useWatched(runningBots, () => runningBots.isLoaded);
  const hasFailed = useWatched(runningBots, () => runningBots.hasFailed);
  const {scroll, measureCard} = useScroll(
    list.feed,
    useWatched(list, () => list.sortType),
  );
  const actions = useMemo(() => rowActions(list), [list]);
  const rows = useMemo(() => [HEADS, ...ids], [ids]);
  return (
    <GestureListView<string>
      {...scroll}
      data={rows}
      extraData={selected}
      keyExtractor={keyOf}
      getItemLayout={placeOf}
      windowSize={7}
      initialNumToRender={FIRST_ROWS}
      stickyHeaderIndices={STICKY}
      showsVerticalScrollIndicator={false}
      style={styles.list}
      contentContainerStyle={styles.content}
      refreshControl={refreshControl(colours, {refreshing, onRefresh: list.refreshData})}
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
            feed={list.feed}
            id={item}
            isMutiplie={isMutiplie}
            isSelected={selected.has(list.feed.get(item).id)}
            colourRule={colourRule}
          />
        )
      }
      ListFooterComponentStyle={ids.length === 0 && styles.noRows}
      ListFooterComponent={
        ids.length === 0 ? (
          <NoRows state={isLoaded ? 'empty' : hasFailed ? 'failed' : 'loading'} onRetry={list.refreshData} />
        ) : null
      }
    />
  );
});

const STICKY = [1];
const FIRST_ROWS = 12;

/** The same functions for every drawing, so that the rows stay as they are. */
const rowActions = (list: TradeSpotController) => ({
  onPress(bot: VORobots) {
    if (list.isMutiplie) list.__toggleRadio(bot.id);
    else openBot(bot);
  },
  onLongPress: () => list.startSelection(),
});

/**
 * Tells the feed which rows are in sight. After a new order the reader wants to see its beginning, not what happens
 * to stand where they were.
 */
function useScroll(feed: BotFeed, sortType: enumRunningBotSort) {
  const view = useRef<FlatList<string>>(null);
  const offset = useRef(0);
  const cardHeight = useRef(0);
  // Once the rows lie in their new order: browsers would follow the one that they held in place before.
  useLayoutEffect(() => {
    if (offset.current > cardHeight.current)
      view.current?.scrollToOffset({offset: cardHeight.current, animated: false});
  }, [sortType]);
  const tellTop = () => feed.see({top: offset.current - cardHeight.current - HEADS_HEIGHT});
  return {
    scroll: {
      ref: view,
      scrollEventThrottle: 16,
      onScroll({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) {
        offset.current = nativeEvent.contentOffset.y;
        tellTop();
      },
      onLayout: ({nativeEvent}: LayoutChangeEvent) => feed.see({height: nativeEvent.layout.height}),
    },
    measureCard({nativeEvent}: LayoutChangeEvent) {
      cardHeight.current = nativeEvent.layout.height;
      tellTop();
    },
  };
}

const styles = StyleSheet.create({
  page: {flex: 1, alignSelf: 'stretch'},
  list: {flex: 1},
  content: {flexGrow: 1, paddingBottom: 16},
  noRows: {flexGrow: 1, justifyContent: 'center', paddingBottom: 120},
});
