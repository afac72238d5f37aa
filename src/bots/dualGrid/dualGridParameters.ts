/** The parameters on the page of a running dual grid, row by row. */
import {dollars} from '../../core/helpers/amounts';
import {mul} from '../../core/helpers/decimals';
import {FutureSideType} from '../../core/tables/enums';
import {StrategyManager} from '../../model/StrategyManager';
import {aiModeOf, followSettingsOf, leverageOf, limitsOf, parameter} from '../detail/figures';
import type {Parameter} from '../detail/figures';
import {beginNum, quantityText} from '../detail/futuresFigures';
import type {ShownBot} from '../detail/ShownBot';
import {countRow, firstGridsOf, gridStopLossText, layoutRow} from '../grid/gridParameters';

/**
 * Builds the card as groups of rows from the stored strategy and the current price. Max Positions
 * is worked out as quantity times count, 0.05 * 12 = 0.6 coins, and not read from the stored USDT
 * total.
 */
export function dualGridParameters(bot: ShownBot): Parameter[][] {
  const {strategy} = bot;
  const {qty, orderCount, firstUSDT, side, high, low} = strategy;
  // The order here is the order on the card. Only a bot with a single side gets a price row: the
  // ceiling for short, the floor for long, so a bot with both sides shows neither.
  return [
    [
      parameter('trade_bot_grid_usdt', quantityText(bot, beginNum(bot), 0)),
      parameter('trade_plan_expenditure', quantityText(bot, mul(qty, orderCount), 0)),
      leverageOf(bot),
    ],
    countRow(bot),
    [...layoutRow(bot), parameter('grid_stop_loss', bot.ifPublic(gridStopLossText(strategy)))],
    [
      firstGridsOf(StrategyManager.getFirstGridsBySide(firstUSDT, side)),
      ...(side === FutureSideType.DOWN ? [parameter('trade_bot_resistance', dollars(high, 3))] : []),
      ...(side === FutureSideType.UP ? [parameter('trade_bot_support', dollars(low, 3))] : []),
      aiModeOf(bot),
    ],
    ...followSettingsOf(bot),
    limitsOf(strategy),
  ];
}
