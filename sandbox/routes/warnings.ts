import {listOf, numberOf, ok, pageOf, type Body, type Routes} from '../api';
import {coinOf} from '../world/coins';
import type {World} from '../world/world';

const RISE_AND_FALL = 3;
/** The change of a day, in percent, from which a coin is warned of. */
const SHARP_MOVE = 3;
const WATCHED = ['BTC', 'ETH', 'BNB', 'XRP', 'ADA', 'SOL', 'DOT', 'DOGE', 'UNI'].map((coin) => `${coin}USDT`);

/** A warning for each of the pairs that has moved sharply today. */
function sharpMoves(symbols: unknown[], {market, clock}: World) {
  return symbols
    .map(String)
    .filter((symbol) => coinOf(symbol))
    .map((symbol, place) => {
      const {open, close, change} = market.day(symbol);
      const figures = {price: close, price24: open, change, change24: change};
      return {id: place + 1, type: RISE_AND_FALL, symbol, time: clock.seconds, ...figures};
    })
    .filter(({change}) => Math.abs(change) >= SHARP_MOVE);
}

export function addWarnings(routes: Routes): void {
  routes.post('v1/warnings', ({pageNum, symbols}, {world}) =>
    ok({data: pageOf(sharpMoves(listOf(symbols ?? WATCHED), world), pageNum)}),
  );

  routes.member('v1/as/warning/sub', (_body, {account}) => ok({data: account.warnings}));

  // One subscription for each kind, name and pair: a further one takes its place.
  routes.member('v1/as/warning/set', (body, {account}) => {
    const isSame = (held: Body) => ['type', 'name', 'symbol'].every((key) => held[key] === body[key]);
    account.warnings = [...account.warnings.filter((held) => !isSame(held)), body];
    return ok();
  });

  routes.member('v1/as/warning/log', ({page, type}, {world, account}) => {
    const symbols = account.warnings.filter((held) => held.type === numberOf(type)).map(({symbol}) => symbol);
    const rows = sharpMoves(symbols, world).map(({symbol, time, change}) => ({s: symbol, t: time, c: change}));
    return ok({data: pageOf(rows, page)});
  });
}
