/*
 * Shows one trade log as a paged list, with the period's totals above it and a filter drawer and a
 * conditions panel over it. The log object holds the state: rows come from its pages, while count,
 * profit and chosen days are watched on the log itself. A tap on a row sets the one entry the
 * panel shows. A new filter or number of days first scrolls the list to the top and then goes to
 * the log.
 */
import {memo, useCallback, useEffect, useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {signedDollars} from '../../core/helpers/amounts';
import {NO_FIGURE} from '../../core/helpers/decimals';
import {ServerInterfaceManager} from '../../net/ServerInterfaceManager';
import {usePagedList} from '../../ui/lists/PagedList';
import {useWatched} from '../../ui/Watched';
import {ExEventEmitter} from '../../core/ExEventEmitter';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {TimeZone_Change} from '../../core/tables/eventNames';
import type {VVUziriraLog} from '../../model/infoRecords';
import {FilterDrawer} from '../../ui/filter/FilterPanel';
import {PeriodTotals} from '../../ui/filter/PeriodTotals';
import {RefreshListView, RefreshState, type RefreshListHandle} from '../../ui/lists/RefreshListView';
import {SocialJoinButtons} from '../../ui/lists/SocialJoinButtons';
import {useKeptPlace} from '../../ui/lists/useKeptPlace';
import {useColours} from '../../ui/theme/useColours';
import {NoRows} from '../NoRows';
import {Rule} from '../../ui/kit/Rule';
import {hasExchange, useAccountTurn, useColourRule, useInFront} from '../../ui/screenState';
import {ConditionsPanel} from './ConditionsPanel';
import type {LogQuery} from './LogFilter';
import {TradeIngLogItem} from './TradeIngLogItem';
import type {TradeLog} from './TradeLog';

interface TradeLogProps {
  log: TradeLog;
  isFocused: boolean;
  isFilterOpen: boolean;
  onCloseFilter: () => void;
  /** The order that a notification was about, which carries numbers as texts. */
  fcmRecordId?: number | string;
}

/** The orders of the user's bots, or of one of them, under what they earned. */
export const TradeStrategyLogPage = memo(function TradeStrategyLogPage(props: TradeLogProps) {
  const {log, isFocused, isFilterOpen, onCloseFilter, fcmRecordId} = props;
  const colours = useColours();
  const colourRule = useColourRule();
  const timeZone = useTimeZone();
  const account = useAccountTurn();
  // Counts as in sight only when the screen is in front and this page is the focused one as well,
  // so both have to hold.
  const paging = usePagedList(log.pages, useInFront() && isFocused, log.start, account);
  const {data: entries, refreshState} = paging;
  const place = useKeptPlace(entries);
  const isLoaded = useWatched(log.pages, (pages) => pages.isLoaded);
  const [shownEntry, showModal] = useState<VVUziriraLog>();
  // Sets state during the render on purpose: React drops this output and renders again at once, so
  // an unfocused page does not keep its panel open. The test of shownEntry ends the loop, since it
  // is undefined the second time.
  if (shownEntry && !isFocused) showModal(undefined);
  const list = useRef<RefreshListHandle>(null);
  const showFirstRow = useCallback(() => list.current?.scrollToOffset({offset: 0, animated: false}), []);

  const isAllSymbol = log.subject.symbol === undefined;
  // The setter showModal keeps its identity, so it is not among the dependencies. Ids are compared
  // as texts, because a notification brings "12" where the row has 12; without a notification the
  // text is "undefined", which no numeric id matches.
  const renderItem = useCallback(
    ({item}: {item: VVUziriraLog}) => (
      <TradeIngLogItem
        {...{timeZone, colourRule, isAllSymbol, showModal}}
        entry={item}
        isHideParams={log.isOfPrivateCopy(item)}
        isMarked={String(item.id) === String(fcmRecordId)}
      />
    ),
    [log, timeZone, colourRule, isAllSymbol, fcmRecordId],
  );
  const search = (query: LogQuery) => {
    onCloseFilter();
    showFirstRow();
    log.search(query);
  };
  // Goes to the top first, so that the rows of the new period are not met halfway down the old
  // offset.
  const setDays = (days: number) => {
    showFirstRow();
    log.setDays(days);
  };
  const hasFailed = refreshState === RefreshState.Failure;
  // An empty list reports a failure through NoRows, which has its own retry, so the failure footer
  // is switched off then. Failure is tested before isLoaded: a failed first page reads "failed",
  // not "loading".
  const isEmpty = entries.length === 0;
  // Props written after the two spreads win over the same names inside them, so the order matters.
  return (
    <View style={styles.page}>
      <Summary log={log} timeZone={timeZone} onDays={setDays} />
      <RefreshListView<VVUziriraLog>
        ref={list}
        {...paging}
        {...place}
        renderItem={renderItem}
        initialNumToRender={6}
        ItemSeparatorComponent={Rule}
        ListEmptyComponent={
          refreshState === RefreshState.HeaderRefreshing ? null : (
            <View style={styles.noRows}>
              <NoRows state={hasFailed ? 'failed' : isLoaded ? 'empty' : 'loading'} onRetry={log.__refresh} />
            </View>
          )
        }
        // Without rows, what stands in their place says it all.
        footerEmptyDataComponent={null}
        footerFailureComponent={isEmpty ? null : undefined}
        onHeaderRefresh={log.__refresh}
        style={styles.list}
        contentContainerStyle={styles.content}
      />
      {((isLoaded && isEmpty) || !hasExchange()) && <SocialJoinButtons />}
      <FilterDrawer
        isOpen={isFilterOpen}
        onClose={onCloseFilter}
        backdropColor={colours.block}
        filter={log.filter}
        onSearch={search}
      />
      <ConditionsPanel entry={shownEntry} isOfPrivateCopy={log.isOfPrivateCopy} onClose={() => showModal(undefined)} />
    </View>
  );
});

interface SummaryProps {
  log: TradeLog;
  timeZone: string;
  onDays: (days: number) => void;
}

/** What the chosen days brought, and the way to choose others. */
function Summary({log, timeZone, onDays}: SummaryProps) {
  const colours = useColours();
  // Undefined means not known yet and is shown as NO_FIGURE, whereas 0 is a real result and is
  // written out. Only the colour treats both alike.
  const pnl = useWatched(log, () => log.pnl);
  const count = useWatched(log, () => log.count);
  const days = useWatched(log, () => log.selectedDays);
  return (
    <PeriodTotals
      {...{days, timeZone, onDays}}
      sumLabel="trade_profit_loss"
      sum={pnl === undefined ? NO_FIGURE : signedDollars(pnl)}
      sumColour={NIM_COMMONMANAGER.getUpDownColor(pnl ?? 0)}
      count={count ?? NO_FIGURE}
      style={[styles.summary, {borderBottomColor: colours.assist_line}]}
    />
  );
}

function useTimeZone(): string {
  // Read once for the first render; later zones come as the event's argument, which goes straight
  // into the setter. The listener is removed on unmount.
  const [zone, setZone] = useState(() => ServerInterfaceManager.ins.TimeZone);
  useEffect(() => {
    const subscription = ExEventEmitter.addListener(TimeZone_Change, setZone);
    return () => subscription.remove();
  }, []);
  return zone;
}

/**
 * The content's flexGrow lets it fill the list when there are no rows, which noRows needs to
 * centre its text.
 */
const styles = StyleSheet.create({
  page: {flex: 1, alignSelf: 'stretch', overflow: 'hidden'},
  list: {flex: 1},
  content: {flexGrow: 1},
  noRows: {flex: 1, justifyContent: 'center', paddingBottom: 120},
  summary: {borderBottomWidth: StyleSheet.hairlineWidth},
});
