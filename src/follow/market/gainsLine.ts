import {add, round} from '../../core/helpers/decimals';
import {UtilTimeEx} from '../../core/helpers/UtilTimeEx';
import type {ProfitLineOption} from '../../model/ProfitLineOption';
import {quietDays} from '../../personal/profit/quietDays';
import type {GainPoint} from './records';

const dayLabel = (time: number): string => UtilTimeEx.getDateToStringShort(time * 1000);

/** The running sum of the gains, point by point; without any a level line over the last 15 days. */
export function gainsLine(curve: readonly GainPoint[], labelOf = dayLabel): ProfitLineOption {
  let sum = 0;
  const sums = curve.map(({gains}) => (sum = add(sum, gains)));
  const days = quietDays();
  return {
    xAxisData: sums.length > 0 ? curve.map(({time}) => labelOf(time)) : days.map(dayLabel),
    seriesData: sums.length > 0 ? sums.map((total) => round(total, 2)) : days.map(() => 0),
    totalGains: sum,
  };
}
