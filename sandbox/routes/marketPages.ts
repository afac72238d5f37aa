/*
 * Supplies what stands beside the prices: levels of the last week, daily series and a map of
 * market worth. The weekly figures come from the market's candles and serve both single coins and
 * pairs. The daily series are made up from a hash of their name and the day, around a given size.
 * News is an empty list.
 */
import {listOf, ok, type Body, type Routes} from '../api';
import {coinsOf, isInMarket} from '../world/coins';
import type {Market} from '../world/market';
import {hashText, wander} from '../world/random';

const DAY = 86400;
/** A coin's worth on the market, in turnovers of a day. */
const CAPITAL_A_DAY = 40;

/** The last 7 days of a coin or a pair: its levels, how it moves, and whether it stands low or high between them. */
function weekOf(s: string, market: Market) {
  // Fourteen candles of half a day make up the seven days.
  const candles = market.candles(s, DAY / 2, 14);
  const [r, u] = [Math.max(...candles.map(({high}) => high)), Math.min(...candles.map(({low}) => low))];
  const p = market.price(s);
  const place = (p - u) / (r - u);
  // Between 100 and 200, a price of 180 stands at 0.8 and gives 1, one of 120 stands at 0.2 and
  // gives -1, and the middle gives 0.
  const e = place > 0.7 ? 1 : place < 0.3 ? -1 : 0;
  // The levels are stretched to take in the current price only after its place was measured
  // against the candles alone.
  return {s, p, a: market.atr(s, DAY, 7), e, r: Math.max(r, p), u: Math.min(u, p)};
}

/** Indicators, flows and news: what the market pages show beside the prices. */
export function addMarketPages(routes: Routes): void {
  const listed = ({exchange, future}: Body) =>
    coinsOf(String(exchange ?? '')).filter((coin) => isInMarket(coin, Boolean(future)));
  routes.post('v1/s/klines/indicators', (body, {world: {market}}) =>
    ok({
      data: listed(body)
        .slice(0, 120)
        .map(({name, board}) => ({...weekOf(`${name}USDT`, market), k: board})),
    }),
  );
  routes.post('v2/nas/auth/market/supportsRelative', (body, {world: {market}}) => {
    const coins = listed(body).slice(0, 25);
    const bases = coins.slice(0, 2);
    // Starting after the base's own place avoids pairing a coin with itself or repeating the first
    // two in reverse. With 25 coins this makes 24 + 23 = 47 pairs.
    const pairs = bases.flatMap((base, place) => coins.slice(place + 1).map(({name}) => `${name}/${base.name}`));
    return ok({data: pairs.map((pair) => ({...weekOf(pair, market), k: 0}))});
  });

  const points = (name: string, size: number, now: number) =>
    Array.from({length: 90}, (_, day) => {
      // Day 0 is the current UTC day and the series runs backwards from it, newest first.
      const t = (Math.floor(now / DAY) - day) * DAY;
      // The exponential keeps values above zero before rounding, however far the wandering goes
      // down.
      return {t, v: Math.round(size * Math.exp(wander(hashText(name), t, 0.05)))};
    });
  routes.open('b/inflowAsset', ({symbols}, {world}) =>
    ok({
      data: Object.fromEntries(
        listOf(symbols)
          .map(String)
          .map((coin) => [coin, {USD: points(coin, 4e8, world.clock.seconds)}]),
      ),
    }),
  );
  routes.open('bigdata/indexAnalysis', (_body, {world}) => {
    const now = world.clock.seconds;
    // The mood is held between 5 and 95.
    const mood = points('mood', 50, now).map(({t, v}) => ({t, v: Math.max(5, Math.min(95, v))}));
    return ok({data: {quota: points('quota', 9e10, now), capital: points('capital', 2.3e12, now), fluctuate: mood}});
  });
  routes.open('b/heatmap/marketcap', (_body, {world: {market}}) => {
    // Filtering makes a new array, so the sort leaves the list that coinsOf returned in its order.
    const coins = coinsOf('binance')
      .filter((coin) => isInMarket(coin, false))
      .sort((one, other) => other.turnover - one.turnover)
      .slice(0, 60)
      .map(({name, turnover}) => {
        const {close, change, turnover: volume24H} = market.day(name);
        return {symbol: name, price: close, percentChange24h: change, volume24H, marketCap: turnover * CAPITAL_A_DAY};
      });
    // It holds its price, whatever the others do.
    coins.push({symbol: 'USDC', price: 1, percentChange24h: 0, volume24H: 6e9, marketCap: 35e9});
    // Summed after USDC has joined, so that the shares of dominance add up to 100.
    const total = coins.reduce((sum, {marketCap}) => sum + marketCap, 0);
    return ok({
      data: coins.map((coin) => ({
        ...coin,
        dominance: (coin.marketCap / total) * 100,
        pChg: {p: coin.percentChange24h / 100},
      })),
    });
  });
  routes.open('b/news', () => ok({data: []}));
}
