/** How the pages of running bots write their numbers. */
import {dollars, numberText} from '../../core/helpers/amounts';
import {add, div, mul, round} from '../../core/helpers/decimals';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {riskPreferenceName} from '../../i18n/names';
import type {TextKey} from '../../i18n/textKey';
import type {VORobots} from '../../model/VORobots';
import type {VOStrategy} from '../../model/VOStrategy';
import type {ShownBot} from './ShownBot';

/** A name with its value. */
export interface Parameter {
  label: string;
  value: string;
  /** For a value of which a tap shows more, or less again. */
  fold?: {isOpen: boolean; toggle: () => void};
}

/** `key` is that of the name's text. */
export const parameter = (key: TextKey, value: string): Parameter => ({label: LANAGER_STR(key), value});

/** "8.10%" */
export const percentText = (percent: number): string => `${round(Number(percent) || 0, 2).toFixed(2)}%`;

/** A quotient, 0 where it is no finite number. */
export const ratio = (value: number, by: number): number => (Number(by) ? div(Number(value) || 0, by) : 0);

export const averageCost = ({usdtTotal, volume}: VORobots, decimals = 3): string =>
  dollars(ratio(usdtTotal, volume), decimals);

/** What a bot has earned, paid out or not, in percent of what was put into it. */
export const totalRate = ({gains, i, m}: Pick<VORobots, 'gains' | 'i' | 'm'>): number =>
  round(mul(ratio(add(gains, i), m), 100), 2);

export const openText = (isOn: boolean): string => LANAGER_STR(isOn ? 'common_open' : 'common_no');

export const aiModeOf = (bot: ShownBot): Parameter =>
  parameter('my_set_space_future_smart', bot.ifPublic(openText(bot.strategy.isAI)));

export const riskOf = (bot: ShownBot): Parameter =>
  parameter('trade_strategy_partiality_title', bot.ifPublic(riskPreferenceName(bot.strategy.partiality)));

export const leverageOf = (bot: ShownBot): Parameter =>
  parameter('trade_bot_leverage_adjust', bot.getRobotName(bot.strategy.leverage));

interface FollowSettings {
  isFollow: boolean;
  strategy: Pick<VOStrategy, 'followUpdate' | 'followClose'>;
}

/** The row that says whether a copy follows its leader's changes and his stop. Other bots have none. */
export function followSettingsOf({isFollow, strategy}: FollowSettings): Parameter[][] {
  const setting = (key: TextKey, isOn: boolean) => parameter(key, LANAGER_STR(isOn ? 'common_yes' : 'common_no'));
  return isFollow
    ? [[setting('follow_update', strategy.followUpdate), setting('follow_close', strategy.followClose)]]
    : [];
}

/** The bot's take-profit and its stop-loss. */
export const limitsOf = (strategy: VOStrategy): Parameter[] => [
  limitOf('trade_bot_profit', strategy.gainLimitType, strategy.getGainValueType(strategy.gainLimitType)),
  limitOf('trade_bot_lost', strategy.lostLimitType, strategy.getLostValueType(strategy.lostLimitType)),
];

function limitOf(key: TextKey, type: number, value: number): Parameter {
  const unit = NIM_COMMONMANAGER.getGainLostUnitSymbol(type);
  return {
    label: `${LANAGER_STR(key)}(${NIM_COMMONMANAGER.getGainLostLimitMsg(type)})`,
    value: value > 0 ? `${numberText(value)}${unit}` : LANAGER_STR('common_unset'),
  };
}
