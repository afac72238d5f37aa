/*
 * Asks for the profit of a span and shapes the answer for the page: days for the list, totals for
 * each market and a running sum for the chart. `ask` and `read` are the pair that useReading is
 * given; `read` works on the reply alone and leaves the model untouched.
 */
import {add} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {UtilTimeEx} from '../../core/helpers/UtilTimeEx';
import {NIM_APPMODEL} from '../../core/registry';
import {entriesOf, shapedLike} from '../../model/fitting';
import type {ProfitLineOption} from '../../model/ProfitLineOption';
import type {Reply} from '../../net/NetManager';
import {openPost} from '../../net/post';
import {RespProfit, type DayProfit} from '../../net/replies';
import {ReqAction} from '../../net/ReqAction';
import {profitQuery} from '../../net/web/money';
import {quietDays} from './quietDays';

export interface MarketTotals {
  positions: number;
  realized: number;
  unrealized: number;
}

export interface ProfitLog {
  /** Newest first. */
  days: DayProfit[];
  spot: MarketTotals;
  futures: MarketTotals;
  line: ProfitLineOption;
}

export const totalOf = ({spot, future}: Pick<DayProfit, 'spot' | 'future'>): number => add(spot, future);

function runningSum(newestFirst: DayProfit[], totalGains: number): ProfitLineOption {
  // Copied before reversing, since `reverse` works in place and the list needs the same array
  // newest first. No days at all become 15 zero days, a flat line.
  const days = newestFirst.length > 0 ? [...newestFirst].reverse() : quietDays().map((time) => ({...NO_DAY, time}));
  // Stays unrounded; only the printed values are rounded, so rounding errors don't add up over the
  // days.
  let sum = 0;
  return {
    xAxisData: days.map(({time}) => UtilTimeEx.getDateToStringShort(time * 1000)),
    seriesData: days.map((day) => UtilsEx.roundToFixed((sum = add(sum, totalOf(day))), 2)),
    totalGains,
  };
}

/**
 * Both the pattern that entries are shaped by and the zero day that fills an empty chart.
 */
const NO_DAY = {spot: 0, future: 0, time: 0};

/**
 * The bots' profit of the last so many days. It doesn't use `getProfit`, which writes to the model: the Trades tab
 * shows the model's figures, and those are for all days.
 */
export const profitLog = {
  // Counts back in seconds from the record's timestamp, not the device's clock: 30 days are
  // 2592000.
  ask: (span: number) =>
    openPost(ReqAction.Profit, profitQuery(NIM_APPMODEL.AuthState.userInfo.timestamp - 86400 * span)),
  read(reply: Reply): ProfitLog {
    const sums = shapedLike(new RespProfit(), reply);
    // The id is the entry's place in the reply, given before the sort; it serves as the row's key.
    const days = entriesOf(reply.data)
      .map((entry, id) => ({...shapedLike(NO_DAY, entry), id}))
      .sort((one, other) => other.time - one.time);
    const totals = (market: 'Spot' | 'Future') => ({
      positions: sums[`total${market}Usdt`],
      realized: sums[`total${market}Immobilize`],
      unrealized: sums[`total${market}Floating`],
    });
    const line = runningSum(days, totalOf(shapedLike(NO_DAY, reply.total)));
    return {days, line, spot: totals('Spot'), futures: totals('Future')};
  },
};
