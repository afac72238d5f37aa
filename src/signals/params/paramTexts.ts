/** Parameters in words, for the editors and the read-only views alike. */
import {add, div, minus, mul, NO_FIGURE} from '../../core/helpers/decimals';
import {TimeCalendar} from '../../core/helpers/TimeCalendar';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {FutureSideType} from '../../core/tables/enums';
import {isTextKey, LANAGER_STR, textOr, unknownWord} from '../../i18n/lookup';
import {plainText} from '../../ui/kit/stepRules';
import {TIME_RATE_PERIOD_CFG, TRIGGER_KIND} from '../factors';
import {listOf, type SwingOrder} from './descriptors';

/** The catalogue may name parameters and choices that the app has no words for. */
export const catalogueText = (key: string, neutral: string): string => (isTextKey(key) ? LANAGER_STR(key) : neutral);

export const valueText = (value: unknown): string => plainText(typeof value === 'number' ? value : String(value ?? ''));

export const choiceText = (key: string, value: unknown): string =>
  catalogueText(`${key}_values_${value}`, valueText(value));

export const triggerKind = (value: unknown): number => Number(value) || TRIGGER_KIND.Crossing;
export const triggerText = (kind: number): string => textOr(`trigger_kind_${kind}`, unknownWord());

/** A price that the service has not given is no $0. */
export const priceText = (value: unknown): string =>
  Number(value) ? `$${UtilsEx.converToValidFixed(UtilsEx.transferToNumber(Number(value)), 4, true)}` : NO_FIGURE;

/** How long so many candles last. */
export const durationText = (candles: unknown, period = ''): string =>
  TimeCalendar.getPeriodTime(
    (Number(candles) || 0) * (TIME_RATE_PERIOD_CFG[period] ?? 60),
    LANAGER_STR('date_day2'),
    LANAGER_STR('timer_hour'),
    LANAGER_STR('timer_minute'),
  );

export function totalSwingText(orders: unknown): string {
  const sum = listOf<SwingOrder>(orders).reduce((total, order) => add(total, Number(order?.swing) || 0), 0);
  return `${LANAGER_STR('trade_bot_total_updown')} ${UtilsEx.converToValidFixed(sum, 2)}%`;
}

/** What target prices need of a running robot. */
export interface Position {
  strategy?: {side: number};
  usdtTotal: number;
  volume: number;
}

export const isShort = (robot: Position): boolean => robot.strategy?.side === FutureSideType.DOWN;

/**
 * The price that lies so many percent from the position's average: in its favour with `priceAxis` 1, else against
 * it. Nothing without a position.
 */
export function getTargetprice(robot: Position | undefined, percent: unknown, priceAxis: number): string | undefined {
  if (!robot || !(robot.volume > 0)) return undefined;
  if (!Number(percent) || !robot.strategy) return '0';
  const average = div(robot.usdtTotal, robot.volume);
  if (!(average > 0)) return undefined;
  const distance = div(mul(average, Number(percent)), 100);
  const target = (priceAxis === 1) === isShort(robot) ? minus(average, distance) : add(average, distance);
  return UtilsEx.converToValidFixed(UtilsEx.transferToNumber(target), 4);
}
