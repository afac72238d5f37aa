/** The account whose bots are copies of other people's. */
import {STATE} from './bots';
import {launch} from './launch';
import {gridOn} from './suggestions';
import type {World} from './world';

const DAY = 86400;

const COPIES = [
  {symbol: 'ETHUSDT', display: 1, state: STATE.RUNS},
  {symbol: 'SOLUSDT', display: 2, state: STATE.COMMISSION_UNPAID},
];

export function settleFollower(world: World, password: string): void {
  const now = world.clock.seconds;
  const created = now - 9 * DAY;
  const account = world.accounts.add('follower@korvane.test', password);
  account.nickname = 'Follower';
  account.wallet = 40;
  account.deposit = {spot: 5000, futures: 0};
  account.keys.push({
    id: world.nextId(),
    api: 'binance',
    apikey: 'Fo11****************',
    expire: now + 300 * DAY,
    state: 1,
    kind: 0,
  });
  for (const [place, {symbol, display, state}] of COPIES.entries()) {
    const grid = gridOn(world.market, symbol, created, {kind: 6, kindId: 13, usdt: 80, interval: 1});
    // The followed ids come out as 900 and 901. Being above 0, they make `Commissions` apply the
    // rate: 50 USDT realised leaves 5 due.
    const copied = {followId: 900 + place, commission_rate: 0.1, display, followUpdate: true, followClose: true};
    launch(world, account, {...grid, ...copied}, [symbol], created);
    // Relies on `launch` putting the new bot at the end of the account's list.
    const bot = account.bots.at(-1)!;
    // Brings the bot through the nine days since `created`. The state is set only afterwards, so
    // that it replaces whatever the advance left there.
    bot.advance(now);
    bot.state = state;
  }
}
