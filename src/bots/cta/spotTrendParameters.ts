/** The parameters on the page of a running spot trend bot, row by row. */
import {dollars} from '../../core/helpers/amounts';
import {followSettingsOf, parameter} from '../detail/figures';
import type {Parameter} from '../detail/figures';
import type {ShownBot} from '../detail/ShownBot';
import {exitsOf, ordersOf, runningModeOf, timeframeOf, withIndicators} from '../indicators/detail/trendFigures';

export function spotTrendParameters(bot: ShownBot): Parameter[][] {
  const {usdt, USDTLimit} = bot.strategy;
  return [
    [
      parameter('trade_bot_usdt', dollars(Math.ceil(usdt))),
      parameter('trade_plan_expenditure', dollars(Math.ceil(USDTLimit))),
      ordersOf(bot),
    ],
    ...withIndicators(bot, [runningModeOf(bot), timeframeOf(bot)]),
    ...followSettingsOf(bot),
    exitsOf(bot),
  ];
}
