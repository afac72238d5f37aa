/*
 * Starts grids for three accounts: two for the trader, a long list for `many`, and two copies for
 * the follower that end in chosen states.
 */
import {STATE} from '../world/bots';
import {COINS, isInMarket} from '../world/coins';
import type {World} from '../world/world';
import type {Cast} from './cast';
import {asSuggested, copyOf, startBot} from './startBot';

const MANY = 200;

const COPIES = [
  {symbol: 'ETHUSDT', copy: copyOf(900, 1), state: STATE.RUNS},
  {symbol: 'SOLUSDT', copy: copyOf(901, 2), state: STATE.COMMISSION_UNPAID},
];

const SIZE = {orderCount: 12, interval: 1, firstUSDT: 3};
/**
 * The 12 is the `orderCount` in `SIZE`, and both must change together: 30 per order gives a limit
 * of 360.
 */
const grid = (usdt: number) => ({kind: 6, smart: 1, usdt, USDTLimit: usdt * 12, ...SIZE});

export function settleGrids(world: World, {trader, many, follower}: Cast): void {
  startBot(world, trader, {hours: 2, symbols: ['DOTUSDT'], ...grid(30)});
  startBot(world, trader, {hours: 48, symbols: ['UNIUSDT'], ...grid(25)});

  const spotCoins = COINS.filter((coin) => isInMarket(coin, false));
  // Hours run from 5 to 24 and amounts from 20 to 60; place 10 gets 15 and 25.
  for (const [place, {name}] of spotCoins.slice(0, MANY).entries()) {
    startBot(world, many, {hours: 5 + (place % 20), symbols: [`${name}USDT`], ...grid(20 + (place % 9) * 5)});
  }

  for (const {symbol, copy, state} of COPIES) {
    const original = asSuggested(world, {hours: 216, symbols: [symbol], kind: 6, kindId: 13, usdt: 80, interval: 1});
    const bot = startBot(world, follower, {...original, ...copy});
    // Catches up first, so that the state set next has the last word.
    bot.advance(world.clock.seconds);
    bot.state = state;
  }
}
