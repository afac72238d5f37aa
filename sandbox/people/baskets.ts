import type {Account} from '../world/accounts';
import type {World} from '../world/world';
import type {Cast} from './cast';
import {copyOf, startBot} from './startBot';

/** What a form launches: the volatility mode, and no limits. */
const BASKET = {kind: 7, kindId: 14, id: 14, partiality: 0, threshold: 1};

/** Coins that no bot holds, each by its worth in USDT today. */
function give({market}: World, account: Account, worths: Record<string, number>): void {
  for (const [coin, worth] of Object.entries(worths)) {
    account.coins.set(coin, Number((worth / market.price(coin)).toPrecision(6)));
  }
}

export function settleBaskets(world: World, {demo, trader, follower}: Cast): void {
  startBot(world, trader, {
    ...BASKET,
    hours: 75,
    symbols: ['BTCUSDT', 'ETHUSDT', 'SOLUSDT'],
    threshold: 0.25,
    margin: [50, 30, 20],
    USDTLimit: 1500,
  });
  startBot(world, trader, {
    ...BASKET,
    hours: 200,
    symbols: ['LTCUSDT', 'LUNAUSDT', 'USDTUSDT'],
    partiality: 1,
    margin: [34, 33, 33],
    USDTLimit: 300,
  });
  startBot(world, follower, {
    ...BASKET,
    ...copyOf(904, 2),
    hours: 30,
    symbols: ['BTCUSDT', 'XRPUSDT'],
    partiality: 1,
    threshold: 2,
    margin: [50, 50],
    USDTLimit: 400,
  });
  // More than ten, some too small for a basket, and some a small part of the whole.
  const largest = {BTC: 1450, ETH: 980.6, SOL: 640, XRP: 420.4, DOGE: 310, ADA: 240, LINK: 190, AVAX: 150};
  give(world, demo, {...largest, DOT: 95, LTC: 80, UNI: 70, ATOM: 45, XLM: 12});
}
