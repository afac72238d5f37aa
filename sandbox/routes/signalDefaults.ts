/*
 * Answers the editors of signals and signal bots with starting values. One route builds the form's
 * defaults for a market, the second gives fixed figures for price conditions, and the third
 * returns conditions with their parameters fitted to a pair and period. The routes read the
 * world's coins and prices and change nothing in them. Parameters are keyed by the same row ids
 * that the expressions name, so an expression and its parameters must change together.
 */
import {listOf, ok, result, type Body, type Routes} from '../api';
import {RESULT} from '../world/codes';
import {coinOf, symbolRecord, type Coin} from '../world/coins';
import {isTraded, PERIODS} from '../world/conditions';
import {paramsOf} from '../world/factors';
import {factorOfRow} from '../world/signals';

const [MACD, TREND, TRAILING] = [
  'L_2_2_FALSE_0_0_UltMACD',
  'L_8_2_FALSE_0_0_SuperTrend',
  'L_6_2_FALSE_0_0_TrailingLoss',
];

/** The conditions of a robot over several pairs. Only futures know sides, which a group adds to a comparison. */
const batchConditions = (spot: boolean) => ({
  enterExpr: spot
    ? `open(${TREND}) != ""`
    : `[ open(${MACD}) == open(${TREND}) && open(${MACD}) == "Long" ] || open(${TREND}) != ""`,
  enterParams: {...(spot ? {} : {[MACD]: paramsOf('UltMACD')}), [TREND]: paramsOf('SuperTrend', {length: 14})},
  exitExpr: `close(${TRAILING}) != ""`,
  exitParams: {[TRAILING]: paramsOf('TrailingLoss', {percentage: 4})},
});

/** What the pair, the period and a typed multiplier decide, by indicator. All other values stay as they are. */
function followed(des: string | undefined, {mult = 3}: Body, {daily}: Coin, period: string): object {
  // The place of the period in PERIODS counts from 1, so longer periods need to stand later there.
  // A mult of 3 cancels the division: a daily value of 0.03 in the fourth period gives 0.03 * 4 *
  // 40 = 4.8, and a mult of 1 gives 1.6.
  const length = PERIODS.indexOf(period) + 1;
  const percentage = Number(((daily * length * 40 * mult) / 3).toFixed(1));
  if (des === 'StopAndReverse') return {inStartValue: length / 100};
  return des === 'Profit' || des === 'StopLoss' || des === 'TrailingLoss' ? {percentage} : {};
}

/** What the editors of signals and signal bots start with, and the values suggested for their conditions. */
export function addSignalDefaults(routes: Routes): void {
  routes.post('v2/nas/auth/signal/ind/default', ({exName, symbol, symbols}, {world}) => {
    const pairs = symbol ? [symbol] : listOf<string>(symbols);
    const coin = coinOf(String(pairs[0] ?? ''));
    // Each pair must be traded on exName, though only the first one supplies the price and the
    // smallest quantity.
    if (!coin || !pairs.every((pair) => isTraded({exName, symbol: pair}))) return result(RESULT.BAD_PARAMETER);
    const spot = String(exName).endsWith('s');
    const {min_qty, min_qty_future} = symbolRecord('binance', coin);
    const min = spot ? min_qty : min_qty_future;
    const price = world.market.price(coin.name);
    const shared = {leverage: spot ? 0 : 5, orderCount: 1};
    // The quantity is the fewest whole multiples of min that are worth at least 100. At a price of
    // 30000 and a min of 0.001, 3.33 rounds up to 4, which gives 0.004.
    return ok({
      defaults: {
        ...shared,
        state: 1,
        min,
        price,
        qty: Number((Math.ceil(100 / price / min) * min).toFixed(8)),
        orderCountLimit: {max: 10, min: 1, step: 1},
        factorsBatch: {...shared, orderCount: 2, usdt: 100, period: '1h', ...batchConditions(spot)},
      },
    });
  });
  routes.post('v2/nas/auth/signal/price/default', () =>
    ok({
      change: 3,
      changeRange: [0.1, 100],
      rising: 3,
      risingRange: [0.1, 100],
      dropping: 3,
      droppingRange: [0.1, 100],
    }),
  );

  routes.post('v2/as/signal/ai_parameters', ({enterParams, exitParams, ...body}) => {
    const {period} = body;
    const asset = listOf<Body>(body.assets)[0];
    // This check comes before the coin is looked up, since the lookup below is taken to succeed.
    if (!isTraded(asset) || !PERIODS.includes(period)) return result(RESULT.BAD_PARAMETER);
    const coin = coinOf(asset.symbol)!;
    // The computed values are spread last and replace the sent ones, while a typed mult stays in
    // the set. A des that was sent is dropped, because the row id decides the indicator; a row
    // that is not found keeps its values.
    const suggested = (params: Record<string, Body> = {}) =>
      Object.fromEntries(
        Object.entries(params).map(([id, {des: _des, ...set}]) => [
          id,
          {...set, ...followed(factorOfRow(id)?.des, set, coin, period)},
        ]),
      );
    return ok({data: {...body, enterParams: suggested(enterParams), exitParams: suggested(exitParams)}});
  });
}
