/** The parameters on the pages of running grids, row by row. */
import {dollars, roundedDollars} from '../../core/helpers/amounts';
import {add, minus} from '../../core/helpers/decimals';
import {LANAGER_STR} from '../../i18n/lookup';
import type {VOStrategy} from '../../model/VOStrategy';
import {aiModeOf, followSettingsOf, limitsOf, parameter, percentText, riskOf} from '../detail/figures';
import type {Parameter} from '../detail/figures';
import type {ShownBot} from '../detail/ShownBot';
import {declineOf} from './gridRules';
import {percentOf, priceDigits} from './prices';

/**
 * The amount per grid is rounded up to whole dollars before it is written, so 20.1 reads $21 and
 * never less than the bot uses.
 */
function amountsOf(bot: ShownBot): Parameter[] {
  const {usdt, USDTLimit} = bot.strategy;
  return [
    parameter('trade_bot_grid_usdt', dollars(Math.ceil(usdt), 0)),
    parameter('trade_plan_expenditure', dollars(USDTLimit, 0)),
    aiModeOf(bot),
  ];
}

/** Risk, the filled grids out of all, and their interval. */
export const countRow = (bot: ShownBot): Parameter[] => [
  riskOf(bot),
  parameter('trade_bot_grid_ordercount', `${bot.robot.count}/${bot.strategy.orderCount}`),
  parameter('trade_bot_grid_interval', bot.ifPublic(percentText(bot.strategy.interval))),
];

/** Max Decline and the layout. */
export function layoutRow(bot: ShownBot): Parameter[] {
  // A positive equiratio decides for the geometric text, as in 1.02X(Geo). Otherwise
  // equidifference is written as a percentage, even when it is 0.
  const {equiratio, equidifference} = bot.strategy;
  const layout =
    equiratio > 0
      ? `${equiratio}X(${LANAGER_STR('trade_bot_equiratio')})`
      : `${equidifference}%(${LANAGER_STR('trade_bot_equidifference')})`;
  return [
    parameter('trade_bot_risk_rate', percentText(declineOf(bot.strategy))),
    parameter('trade_bot_grid_model', bot.ifPublic(layout)),
  ];
}

/**
 * Zero means that no stop-loss is set, so it gets the text for an unset value instead of 0%.
 */
export const gridStopLossText = ({firstLoss}: VOStrategy): string =>
  firstLoss > 0 ? `${firstLoss}%` : LANAGER_STR('common_unset');

export const firstGridsOf = (grids: number): Parameter =>
  parameter('trade_bot_firstusdt', `${grids}${LANAGER_STR('common_grid_unit')}`);

/**
 * Cuts where roundedDollars rounds: 110.129 becomes $110.12, not $110.13. Prices below 1 keep four
 * digits.
 */
export const cutPrice = (price: number): string => dollars(price, priceDigits(price));

/**
 * Each inner array is one row of the page. followSettingsOf gives whole rows, which is why it is
 * spread between the others, while limitsOf gives a single one.
 */
export function aiGridParameters(bot: ShownBot): Parameter[][] {
  const {strategy} = bot;
  return [
    amountsOf(bot),
    countRow(bot),
    [...layoutRow(bot), parameter('grid_stop_loss', gridStopLossText(strategy))],
    [firstGridsOf(strategy.firstUSDT), parameter('trade_bot_support', cutPrice(strategy.low))],
    ...followSettingsOf(bot),
    limitsOf(strategy),
  ];
}

/**
 * The shown interval is profit[0], yet Max Decline is computed from the record's interval. With
 * profit 0.8, interval 2 and ten grids the page says 0.80% and 20.00%. Both price bounds are
 * hidden when the bot isn't public.
 */
export function classicGridParameters(bot: ShownBot): Parameter[][] {
  const {strategy} = bot;
  return [
    amountsOf(bot),
    [
      parameter('trade_bot_risk_rate', percentText(declineOf(strategy))),
      parameter('trade_bot_grid_ordercount', String(strategy.orderCount)),
      parameter('trade_bot_grid_interval', bot.ifPublic(percentText(strategy.profit[0] ?? 0))),
    ],
    [
      parameter('trade_bot_profitCall', `${strategy.profitCall}%`),
      parameter('trade_bot_marginCall', `${strategy.marginCall}%`),
    ],
    [
      parameter('trade_bot_high', bot.ifPublic(cutPrice(strategy.high))),
      parameter('trade_bot_low', bot.ifPublic(cutPrice(strategy.low))),
    ],
    limitsOf(strategy),
  ];
}

/** Two decimals of a cheap coin's price would be zeros. */
const roundedPrice = (price: number): string => (price < 1 ? cutPrice(price) : roundedDollars(price));

/**
 * Splits the total between the coin and USDT, and names the prices one step above and below the
 * reference price. Those prices and the interval go through ifPublic, as together they would
 * reveal each other; the floor and the split are shown to everybody.
 */
export function funnelGridParameters(bot: ShownBot): Parameter[][] {
  const {strategy, t: traded, c: current} = bot.robot;
  const {USDTLimit, threshold} = strategy;
  // Writes a share with its part of the total: 50 of a total of 300 gives 50.00%($150.00).
  const part = (label: string, share: number) => ({
    label,
    value: `${percentText(share)}(${roundedDollars(percentOf(USDTLimit, share))})`,
  });
  // An absent or unreadable share counts as 0, which leaves 100% for USDT rather than NaN in both
  // parts.
  const inCoin = Number(strategy.margin[0]) || 0;
  // The grid waits for a step from its last trade, wherever the price is now.
  const price = traded || current;
  // The step is a percentage of the reference price, so at 200 and a threshold of 1.5 it is 3, the
  // same distance up and down.
  const step = percentOf(price, threshold);
  return [
    [
      parameter('funnel_grid_total', dollars(Math.ceil(USDTLimit), 0)),
      parameter('funnel_grid_interval', bot.ifPublic(percentText(threshold))),
    ],
    [part(bot.symbolName, inCoin), part('USDT', minus(100, inCoin))],
    [
      parameter('funnel_grid_profit', bot.ifPublic(roundedPrice(add(price, step)))),
      parameter('funnel_grid_margin_price', bot.ifPublic(roundedPrice(minus(price, step)))),
    ],
    [parameter('trade_bot_low', roundedPrice(strategy.low))],
    limitsOf(strategy),
  ];
}
