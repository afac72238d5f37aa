/*
 * Answers price requests out of the world's market. Coins of an exchange are narrowed to spot or
 * futures, turned into rows of one shape, and then filtered by band, sorted into boards or cut by
 * turnover, depending on the route. A symbol with a slash is a pair of two coins and takes its own
 * path, because the lists of coins hold no pairs.
 */
import {numberOf, ok, result, type Body, type Routes} from '../api';
import {candlesOf} from '../world/candles';
import {RESULT} from '../world/codes';
import {coinOf, coinsOf, isInMarket, listedCoin, type Coin} from '../world/coins';
import {secondsOf, type Market} from '../world/market';

/** The twelve bands of the day's change: above +10 %, then steps of two points, then below -10 %. */
function bandOf(change: number): number {
  // The edges belong to the lower band: exactly 10 falls into band 2 and exactly -10 into band 12.
  // In between, 9 gives 2 + floor(0.5) = 2 and 8 gives 3. The cap of 11 catches a change a hair
  // above -10, whose difference may round up to 20.
  if (change > 10) return 1;
  if (change <= -10) return 12;
  return Math.min(11, 2 + Math.floor((10 - change) / 2));
}

function ticker(market: Market, {name, board}: Coin) {
  const symbol = `${name}USDT`;
  const {close, change, turnover} = market.day(symbol);
  return {s: symbol, c: close, P: change, q: turnover, ty: board};
}

function tickers(market: Market, {exchange, future, rangeIndex}: Body) {
  const rows = coinsOf(String(exchange ?? ''))
    .filter((coin) => isInMarket(coin, Boolean(future)))
    .map((coin) => ticker(market, coin));
  const band = numberOf(rangeIndex);
  // Without a band above 0 the rows stay unfiltered.
  return band > 0 ? rows.filter(({P}) => bandOf(P) === band) : rows;
}

const HOT_PAIRS = [
  'BTC/ETH',
  'BTC/BNB',
  'ETH/SOL',
  'SOL/AVAX',
  'BNB/SOL',
  'ETH/LINK',
  'LTC/BCH',
  'ADA/DOT',
  'XRP/XLM',
  'UNI/AAVE',
];

export function addMarket(routes: Routes): void {
  routes.open('v2/nas/auth/market/prices', (body, {world}) => ok({data: tickers(world.market, body)}));

  routes.open('v2/nas/auth/market/24hr', ({symbol, exchange, future}, {world}) => {
    const name = String(symbol ?? '');
    const isOfTwoCoins = name.includes('/');
    const market = {exchange: String(exchange || 'binance'), futures: Boolean(future)};
    // Either market will do: the signal form asks for coins of the futures list without saying so.
    const listed = listedCoin(name, market.exchange, false) ?? listedCoin(name, market.exchange, true);
    const coin = isOfTwoCoins ? coinOf(name.split('/')[0]) : listed;
    if (!coin) return result(RESULT.BAD_PARAMETER);
    const {open, close, change, turnover, volume, ...day} = world.market.day(name);
    // The chart stands right below these figures, and its candles mustn't reach beyond them.
    const halfHours = {...market, coin, length: 1800, count: 48, end: world.clock.seconds};
    const candles = isOfTwoCoins ? [] : candlesOf(world, halfHours);
    // 48 candles of 1800 seconds cover the same 24 hours, so the day's range is widened to take in
    // their extremes. A pair has no candles here and keeps the day's own figures.
    const high = Math.max(day.high, ...candles.map((candle) => candle.high));
    const low = Math.min(day.low, ...candles.map((candle) => candle.low));
    return ok({data: {s: name, o: open, c: close, P: change, h: high, l: low, ml: 0, q: turnover, v: volume}});
  });

  routes.open('v2/nas/auth/market/priceChg', ({exchange}, {world}) => {
    const count = Array.from({length: 12}, () => 0);
    // Bands count from 1 and the array from 0, hence the shift.
    for (const {P} of tickers(world.market, {exchange, future: true})) count[bandOf(P) - 1]++;
    return ok({data: {count}});
  });

  routes.open('v1/t/na/hotPricesService', (_body, {world: {market}}) =>
    ok({
      data: HOT_PAIRS.map((pair, index) => {
        const [first, second] = pair.split('/');
        const {change, close} = market.day(pair);
        return {
          s: pair,
          c: close,
          P: change,
          q: market.day(first).turnover + market.day(second).turnover,
          tp: String(HOT_PAIRS.length - index),
          hp: String(market.atr(first)),
          ty: coinOf(first)?.board ?? 0,
        };
      }),
    }),
  );

  routes.open('v1/t/na/catPricesService', (body, {world}) => {
    // The keys run from 0 to 16; a coin on a board beyond them would find no list to join.
    const boards: Record<string, unknown[]> = Object.fromEntries(Array.from({length: 17}, (_, board) => [board, []]));
    for (const row of tickers(world.market, body)) boards[row.ty].push(row);
    return ok({data: boards});
  });

  // A strategy trades the pairs with enough turnover to fill its orders.
  routes.open('v1/t/na/strategySymbol', ({strategyKindId, future, ...body}, {world}) => {
    // An explicit false for future wins over the strategy's kind, which decides only when future
    // is absent or null.
    const futures = future ?? numberOf(strategyKindId) > 100;
    return ok({data: tickers(world.market, {...body, future: futures}).filter(({q}) => q > 5_000_000)});
  });

  routes.open('v1/t/na/symbolsPrice', ({symbols, interval, kl}, {world: {market}}) => {
    const [first, second = 'USDT'] = [symbols].flat().map(String);
    // ETHUSDT with BTCUSDT becomes ETH/BTC, while ETHUSDT alone stays as it is.
    const pair = second === 'USDT' ? first : `${first.replace('USDT', '')}/${second.replace('USDT', '')}`;
    if (!coinOf(first ?? '')) return result(RESULT.BAD_PARAMETER);
    const period = secondsOf(String(interval ?? '4h'));
    // At least one candle is asked for, because the next line reads the first and the last.
    const candles = market.candles(pair, period, Math.min(500, Math.max(1, numberOf(kl, 42))));
    // From an open of 100 to a close of 103 is 3 percent; an open of zero gives 0 rather than a
    // division by zero.
    const chg = candles[0].open ? (candles[candles.length - 1].close / candles[0].open - 1) * 100 : 0;
    const atr = market.atr(first, period);
    return ok({
      data: candles.map(({time, close}) => ({t: time, c: close, atr, chg})),
      atr,
      chg: Number(chg.toFixed(2)),
    });
  });
}
