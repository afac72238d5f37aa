/** A take-profit or a stop-loss that a running bot has reached already would have it sold at once. */
import {numberText, roundedDollars} from '../core/helpers/amounts';
import {round} from '../core/helpers/decimals';
import {StrategyGainLostType} from '../core/tables/enums';
import type {VORobots} from '../model/VORobots';
import type {BotForm} from './BotForm';
import type {Check} from './checks';

interface Limit {
  isGain: boolean;
  value: number;
  /** What it is compared with, in percent or in dollars: a loss is below 0. */
  profit: number;
  isPercent: boolean;
}

/** Why the limit isn't taken, as a text's key and values. Whoever types a little more than he reads is past it. */
export function reachedLimit({isGain, value, profit, isPercent}: Limit): ReturnType<Check['text']> | undefined {
  const reached = round(isGain ? profit : -profit, 2);
  if (!(value > 0 && value <= reached)) return undefined;
  const figure = isPercent ? `${numberText(reached)}%` : roundedDollars(reached);
  return [isGain ? 'trade_bot_profit_reached' : 'trade_bot_lost_reached', figure];
}

export function reachedCheck({focus, of, ...limit}: Limit & Required<Pick<Check, 'focus' | 'of'>>): Check {
  const text = reachedLimit(limit);
  return {focus, of, fails: () => text !== undefined, text: () => text!};
}

/** While the price of its coin is missing, what the bot holds counts as lost, or as earned on a short one. */
const isPriced = ({c, strategy}: VORobots): boolean => c > 0 || strategy.symbols.length > 1;

/** Those of the whole bot: in dollars with all that it has earned, in percent with what its money in the market has. */
export function reachedLimits({gain, lost, record, heldGainType, heldLossType}: BotForm, bot: VORobots): Check[] {
  if (!isPriced(bot)) return [];
  const {i, gains, gains_percent} = bot;
  const {PRICE, LIMIT} = StrategyGainLostType;
  const limits = [
    {isGain: true, focus: gain, type: heldGainType, value: record.getGainValueType(heldGainType)},
    {isGain: false, focus: lost, type: heldLossType, value: record.getLostValueType(heldLossType)},
  ];
  return limits
    .filter(({type}) => type === PRICE || type === LIMIT)
    .map(({type, ...limit}) => {
      const isPercent = type === PRICE;
      const profit = isPercent ? gains_percent * 100 : i + gains;
      return reachedCheck({...limit, of: limit.focus.rule.keys, profit, isPercent});
    });
}

/** How far the price has gone in favour of what the bot holds, in percent. */
export const priceGain = (bot: VORobots): number =>
  isPriced(bot) && bot.usdtTotal > 0 ? (bot.gains / bot.usdtTotal) * 100 : 0;
