/** The parameters on the pages of running grids, row by row. */
import {add, minus} from '../../core/helpers/decimals';
import {UtilsManager} from '../../core/helpers/UtilsManager';
import {LANAGER_STR} from '../../i18n/lookup';
import {riskPreferenceName} from '../../i18n/names';
import type {TextKey} from '../../i18n/textKey';
import {dollars} from '../amounts';
import {limitsOf, parameter, percentText} from '../detail/figures';
import type {Parameter} from '../detail/figures';
import type {ShownBot} from '../detail/ShownBot';
import {declineOf} from './gridRules';
import {percentOf, priceDigits} from './prices';

export const riskOf = (bot: ShownBot): Parameter =>
  parameter('trade_strategy_partiality_title', bot.ifPublic(riskPreferenceName(bot.strategy.partiality)));

function amountsOf(bot: ShownBot): Parameter[] {
  const {usdt, USDTLimit, isAI} = bot.strategy;
  return [
    parameter('trade_bot_grid_usdt', dollars(Math.ceil(usdt), 0)),
    parameter('trade_plan_expenditure', dollars(USDTLimit, 0)),
    parameter('my_set_space_future_smart', bot.ifPublic(LANAGER_STR(isAI ? 'common_open' : 'common_close'))),
  ];
}

export function aiGridParameters(bot: ShownBot): Parameter[][] {
  const {strategy} = bot;
  const {equiratio, equidifference, firstLoss, followUpdate, followClose} = strategy;
  const layout =
    equiratio > 0
      ? `${equiratio}X(${LANAGER_STR('trade_bot_equiratio')})`
      : `${equidifference}%(${LANAGER_STR('trade_bot_equidifference')})`;
  const onOff = (key: TextKey, isOn: boolean) => parameter(key, LANAGER_STR(isOn ? 'common_yes' : 'common_no'));
  return [
    amountsOf(bot),
    [
      riskOf(bot),
      parameter('trade_bot_grid_ordercount', `${bot.robot.count}/${strategy.orderCount}`),
      parameter('trade_bot_grid_interval', bot.ifPublic(percentText(strategy.interval))),
    ],
    [
      parameter('trade_bot_risk_rate', percentText(declineOf(strategy))),
      parameter('trade_bot_grid_model', bot.ifPublic(layout)),
      parameter('grid_stop_loss', firstLoss > 0 ? `${firstLoss}%` : LANAGER_STR('common_unset')),
    ],
    [
      parameter('trade_bot_firstusdt', `${strategy.firstUSDT}${LANAGER_STR('common_grid_unit')}`),
      parameter('trade_bot_support', dollars(strategy.low)),
    ],
    ...(bot.isFollow ? [[onOff('follow_update', followUpdate), onOff('follow_close', followClose)]] : []),
    limitsOf(strategy),
  ];
}

const cutPrice = (price: number): string => dollars(price, priceDigits(price));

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

/** The funnel's page rounds its amounts where the others cut them. */
export const roundedDollars = (value: number): string =>
  UtilsManager.addTokenBeforeNumber(value, '$', 2, true, false, true);

/** Two decimals of a cheap coin's price would be zeros. */
const roundedPrice = (price: number): string => (price < 1 ? cutPrice(price) : roundedDollars(price));

export function funnelGridParameters(bot: ShownBot): Parameter[][] {
  const {strategy, c: price} = bot.robot;
  const {USDTLimit, threshold} = strategy;
  const part = (label: string, share: number) => ({
    label,
    value: `${percentText(share)}(${roundedDollars(percentOf(USDTLimit, share))})`,
  });
  const inCoin = Number(strategy.margin[0]) || 0;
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
