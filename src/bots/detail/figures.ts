/** How the pages of running bots write their numbers. */
import {div, mul} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {UtilsManager} from '../../core/helpers/UtilsManager';
import {LANAGER_STR, NIM_COMMONMANAGER} from '../../core/registry';
import type {VOStrategy} from '../../model/VOStrategy';

/** "+$12.34": cut, never rounded. */
export const signedDollars = (value: number, decimals = 2): string =>
  UtilsManager.addTokenBeforeNumber(value, '$', decimals);

/** "$12.34" */
export const dollars = (value: number, decimals = 2): string =>
  UtilsManager.addTokenBeforeNumber(value, '$', decimals, true, false);

/** A quotient, 0 where it is no finite number. */
export function ratio(value: number, by: number): number {
  return Number(by) ? div(Number(value) || 0, by) : 0;
}

/** A fraction in percent, with 2 decimals. */
export const percent = (fraction: number): string => `${(mul(Number(fraction) || 0, 100)).toFixed(2)}%`;

/** What a bot has earned, paid out or not, against what was put into it: "8.1%". */
export function returnOnInvestment({gains, i, m}: {gains: number; i: number; m: number}): number {
  return Number((ratio(Number(gains) + Number(i), m) * 100).toFixed(2));
}

/** The label and the value of a bot's take-profit. */
export const takeProfitOf = (strategy: VOStrategy) => limitOf('trade_bot_profit', strategy.gainLimitType, strategy.getGainValueType(strategy.gainLimitType));
/** The same for its stop-loss. */
export const stopLossOf = (strategy: VOStrategy) => limitOf('trade_bot_lost', strategy.lostLimitType, strategy.getLostValueType(strategy.lostLimitType));

function limitOf(key: string, type: number, value: number): {label: string; value: string} {
  return {
    label: `${LANAGER_STR(key)}(${NIM_COMMONMANAGER.getGainLostLimitMsg(type)})`,
    value:
      value > 0 ? `${UtilsEx.transferToNumber(value)}${NIM_COMMONMANAGER.getGainLostUnitSymbol(type)}` : LANAGER_STR('common_unset'),
  };
}

export const onOff = (isOn: boolean): string => LANAGER_STR(isOn ? 'common_yes' : 'common_no');
