/*
 * Shows a `FeeLog` as a table under its totals, either as a page of its own or, through
 * `FeeLogTable`, as part of another page. The log is the shared state: the filter and the choice
 * of days both end in its `search`, which clears the rows and reports the change. The totals
 * redraw by watching the log, while the rows come from its pages.
 */
import {memo, useState} from 'react';
import {StyleSheet} from 'react-native';

import {roundedDollars} from '../../core/helpers/amounts';
import {NO_FIGURE} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {UtilsManager} from '../../core/UtilsManager';
import {UtilTimeEx} from '../../core/helpers/UtilTimeEx';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR, textOr, unknownWord} from '../../i18n/lookup';
import type {VVUziriraLog} from '../../model/infoRecords';
import {PeriodTotals} from '../../ui/filter/PeriodTotals';
import {Rule} from '../../ui/kit/Rule';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useShown} from '../../ui/screenState';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {Cell, Columns, RecordList} from '../records/RecordList';
import {useOpeningZone} from '../records/recordTexts';
import {FeeLog} from './FeeLog';
import {FilteredPage} from './FilteredPage';

/**
 * One share for each of the five columns, used by the head and the rows alike.
 */
const WIDTHS = [1.25, 1.2, 1.1, 0.9, 1];

/** The energy that the bots paid on their trades. */
export default function HomeConsumeEngryLog({navigation}: ScreenProps<'HomeConsumeEngryLog'>) {
  // One log for the life of the page; a new one at each redraw would lose its rows and the
  // filter's choices.
  const [log] = useState(() => new FeeLog());
  return (
    <FilteredPage navigation={navigation} filter={log.filter} onItemSelected={log.search}>
      <FeeLogTable log={log} isShown={useShown(navigation)} />
    </FilteredPage>
  );
}

/** The fees of the chosen period, with their sum above them. */
export function FeeLogTable({log, isShown}: {log: FeeLog; isShown: boolean}) {
  // Read once here and handed down, so the totals and the rows speak of the same zone.
  const timeZone = useOpeningZone();
  return (
    <>
      <Totals log={log} timeZone={timeZone} />
      <RecordList
        list={log.pages}
        isShown={isShown}
        initialNumToRender={20}
        ItemSeparatorComponent={Rule}
        head={
          <Columns widths={WIDTHS}>
            <Cell isWeak>{LANAGER_STR('common_symbol_name')}</Cell>
            <Cell isWeak>{LANAGER_STR('common_op')}</Cell>
            <Cell isWeak>{LANAGER_STR('trade_profit_loss')}</Cell>
            <Cell isWeak>{LANAGER_STR('my_consume_energy')}</Cell>
            <Cell isWeak>{LANAGER_STR('timer')}</Cell>
          </Columns>
        }
        renderRow={(order) => <FeeLogItem itemInfo={order} timeZone={timeZone} />}
      />
    </>
  );
}

function Totals({log, timeZone}: {log: FeeLog; timeZone: string}) {
  const colours = useColours();
  // Undefined from the start of a search until the service answers. Then both figures show
  // `NO_FIGURE`, whereas a real 0 is shown as a figure.
  const totals = useWatched(log, () => log.totals);
  // `search` sets the query before it reports the cleared totals, so this watcher already finds
  // the new days. Turned round, the old number would stay until the answer came.
  const days = useWatched(log, () => log.query.selectedDays);
  // `setDays` is an arrow function kept in a field, so it can be passed on without losing its log.
  // The background falls back to `block` in a theme that has no `energy_topBackground`.
  return (
    <PeriodTotals
      {...{days, timeZone}}
      sumLabel="my_energy_tip8"
      sum={totals?.energy === undefined ? NO_FIGURE : UtilsEx.converToValidFixed(totals.energy, 2)}
      sumColour={colours.energy}
      count={totals?.count ?? NO_FIGURE}
      onDays={log.setDays}
      style={{backgroundColor: colours.energy_topBackground ?? colours.block}}
    />
  );
}

interface RowProps {
  itemInfo: VVUziriraLog;
  timeZone: string;
}

/**
 * Redrawn only for another order object or zone, or when the theme changes, which keeps a growing
 * list cheap.
 */
export const FeeLogItem = memo(function FeeLogItem({itemInfo, timeZone}: RowProps) {
  const {symbol, strategy_kind_id, kind, gains, fee, time} = itemInfo;
  // The mark follows the word for the kind, and also follows the substitute word when the kind has
  // no text.
  const followed = UtilsManager.ins.isFollowKind(kind) ? '(F)' : '';
  // The fragment makes the symbol and the strategy's name one child, so five children meet five
  // widths. `BTCUSDT` shows as `BTC`; a symbol without `USDT` stays whole.
  return (
    <Columns widths={WIDTHS} style={styles.row}>
      <>
        <Cell numberOfLines={1}>{symbol.replace('USDT', '')}</Cell>
        <Cell isWeak numberOfLines={2} style={styles.strategy}>
          {NIM_COMMONMANAGER.getKindName(strategy_kind_id)}
        </Cell>
      </>
      <Cell>{textOr(`tradeing_log_kind${kind}`, unknownWord()) + followed}</Cell>
      <Cell>{roundedDollars(gains, 3)}</Cell>
      <Cell>{UtilsEx.converToValidFixed(fee, 2)}</Cell>
      <Cell isWeak isLast>
        {UtilTimeEx.showUTCTimeStr(time, timeZone, 'MMM D HH:mm:ss')}
      </Cell>
    </Columns>
  );
});

/**
 * The strategy's name may take two lines of 14, so the row has a least height and not a fixed one.
 */
const styles = StyleSheet.create({
  row: {minHeight: 49, paddingVertical: 4},
  strategy: {fontSize: 11, lineHeight: 14},
});
