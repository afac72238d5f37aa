/** The parameters on the page of a running futures trend bot, row by row. */
import {mul} from '../../core/helpers/decimals';
import {textOr, unknownWord} from '../../i18n/lookup';
import {followSettingsOf, leverageOf, parameter} from '../detail/figures';
import type {Parameter} from '../detail/figures';
import {beginNum, cutToStep, quantityTextUp} from '../detail/futuresFigures';
import type {ShownBot} from '../detail/ShownBot';
import {exitsOf, ordersOf, runningModeOf, timeframeOf, withIndicators} from '../indicators/detail/trendFigures';
import {trendStrategyOf} from '../indicators/trendStrategies';

/**
 * Each inner array is one row. Settings that every such bot has come first, then those that depend
 * on the strategy, then the follow settings and the exits.
 */
export function futuresTrendParameters(bot: ShownBot): Parameter[][] {
  const {kindId, qty, orderCount, direction} = bot.strategy;
  // Quantity times number of orders, such as 0.005 × 5 = 0.025, cut to the coin's step.
  const total = cutToStep(bot, mul(qty, orderCount));
  const most = parameter('trade_plan_expenditure', quantityTextUp(bot, total));
  // A direction without a text of its own shows the word for unknown. With fixed orders, these
  // join the maximum beside the indicators; otherwise the maximum shares a row with the number of
  // orders.
  const ways = [
    runningModeOf(bot),
    parameter('strategy_trend_dir', textOr(`strategy_trend_dir_${direction}`, unknownWord())),
  ];
  return [
    [parameter('trade_bot_usdt', quantityTextUp(bot, beginNum(bot))), timeframeOf(bot), leverageOf(bot)],
    ...(trendStrategyOf(kindId).hasFixedOrders
      ? withIndicators(bot, [most, ...ways])
      : [[most, ordersOf(bot)], ...withIndicators(bot, ways)]),
    ...followSettingsOf(bot),
    exitsOf(bot),
  ];
}
