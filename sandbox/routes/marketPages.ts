import {listOf, ok, type Routes} from '../api';
import {coinsOf, isInMarket} from '../world/coins';
import {hashText, wander} from '../world/random';

const DAY = 86400;
/** A coin's worth on the market, in turnovers of a day. */
const CAPITAL_A_DAY = 40;

/** Indicators, flows and news: what the market pages show beside the prices. */
export function addMarketPages(routes: Routes): void {
  for (const path of ['v1/s/klines/indicators', 'v2/nas/auth/market/supportsRelative']) {
    routes.post(path, ({exchange, future}, {world: {market}}) =>
      ok({
        data: coinsOf(String(exchange ?? ''))
          .filter((coin) => isInMarket(coin, Boolean(future)))
          .slice(0, 120)
          .map(({name}) => {
            const {change, close, turnover} = market.day(name);
            return {s: `${name}USDT`, a: market.atr(name), p: change, e: close, u: turnover};
          }),
      }),
    );
  }

  const points = (name: string, size: number, now: number) =>
    Array.from({length: 90}, (_, day) => {
      const t = (Math.floor(now / DAY) - day) * DAY;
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
    const mood = points('mood', 50, now).map(({t, v}) => ({t, v: Math.max(5, Math.min(95, v))}));
    return ok({data: {quota: points('quota', 9e10, now), capital: points('capital', 2.3e12, now), fluctuate: mood}});
  });
  routes.open('b/heatmap/marketcap', (_body, {world: {market}}) => {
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
