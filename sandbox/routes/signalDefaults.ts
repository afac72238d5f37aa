import {listOf, ok, result, type Body, type Routes} from '../api';
import {RESULT} from '../world/codes';
import {coinOf, symbolRecord} from '../world/coins';
import {factorNamed} from '../world/factors';

/** Fills the parameters that a condition lacks; what a person set stays. */
function completed(params: unknown): Record<string, object> {
  const entries = Object.entries((params ?? {}) as Record<string, Body>);
  return Object.fromEntries(
    entries.map(([name, record]) => [name, {...factorNamed(record?.des)?.defaults, ...record}]),
  );
}

/** What the editors of signals and signal bots start with, and the values suggested for their conditions. */
export function addSignalDefaults(routes: Routes): void {
  routes.post('v2/nas/auth/signal/ind/default', ({exName, symbol, symbols}, {world}) => {
    const coin = coinOf(String(symbol ?? listOf(symbols)[0] ?? ''));
    if (!coin) return result(RESULT.BAD_PARAMETER);
    const spot = String(exName ?? '').endsWith('s');
    const {min_qty, min_qty_future} = symbolRecord('binance', coin);
    const min = spot ? min_qty : min_qty_future;
    const price = world.market.price(coin.name);
    const shared = {leverage: spot ? 0 : 5, orderCount: 1};
    return ok({
      defaults: {
        ...shared,
        state: 1,
        min,
        price,
        qty: Number((Math.ceil(100 / price / min) * min).toFixed(8)),
        orderCountLimit: {max: 10, min: 1, step: 1},
        factorsBatch: {
          ...shared,
          usdt: 100,
          period: '30m',
          enterExpr: 'open(L_8_2_FALSE_0_0_SuperTrend) != ""',
          enterParams: completed({L_8_2_FALSE_0_0_SuperTrend: {des: 'SuperTrend'}}),
          exitExpr: 'close(L_6_2_FALSE_0_0_TrailingLoss) != ""',
          exitParams: completed({L_6_2_FALSE_0_0_TrailingLoss: {des: 'TrailingLoss'}}),
        },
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

  routes.post('v2/as/signal/ai_parameters', ({enterParams, exitParams, ...body}) =>
    ok({
      data: {
        ...body,
        openSide: body.openSide ?? [],
        enterParams: completed(enterParams),
        exitParams: completed(exitParams),
      },
    }),
  );
}
