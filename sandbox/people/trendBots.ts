/*
 * Launches the trader's indicator bots, first those for the spot market and then those for
 * futures, and two copies for the follower. Each setup gets the trend settings of its kind, is
 * completed by asSuggested and is launched by startBot. One bot is afterwards run, closed and
 * paused, so that it rests without a position.
 */
import {trendOf} from '../families/indicators';
import type {World} from '../world/world';
import {HOUR, type Cast} from './cast';
import {asSuggested, copyOf, startBot, type Setup} from './startBot';

/** The stop-loss in percent, in place of one that follows the coin's usual range. */
const percentStop = (kind: number, percent: number) => ({
  margin: [percent],
  trend: {...trendOf(kind), lossType: 1, atrMult: 0},
});

/** Bots that follow an indicator, on the spot and on the futures market. */
export function settleTrendBots(world: World, {trader, follower}: Cast): void {
  // The kind's own trend comes first, so that a setup with a trend of its own, as from
  // percentStop, replaces it.
  const whole = (setup: Setup) => asSuggested(world, {trend: trendOf(setup.kind), ...setup});
  const start = (setup: Setup) => startBot(world, trader, whole(setup));

  start({hours: 100, symbols: ['SOLUSDT'], kind: 51, kindId: 19, usdt: 50, profit: [3], profitCall: 1, AIMargin: 5});
  start({hours: 80, symbols: ['ATOMUSDT'], kind: 55, kindId: 22, usdt: 40, AIProfit: 4, ...percentStop(55, 5)});
  start({hours: 55, symbols: ['FILUSDT'], kind: 56, kindId: 23, usdt: 30, state: 2, profit: [50]});
  const anHourAgo = world.clock.seconds - HOUR;
  const resting = start({hours: 20, symbols: ['LINKUSDT'], kind: 54, kindId: 21, usdt: 60});
  // Nineteen of its twenty hours are traded before it closes; pausing comes last.
  resting.advance(anHourAgo);
  resting.close(anHourAgo);
  resting.pause(true);

  const futures = {leverage: 5, orderCount: 4};
  start({hours: 90, symbols: ['SOLUSDT'], kind: 201, kindId: 7, ...futures, direction: 1, profit: [3], profitCall: 1});
  // Written after the spread, so 3 replaces the shared leverage of 5.
  start({hours: 70, symbols: ['BCHUSDT'], kind: 202, kindId: 10, ...futures, leverage: 3});
  start({hours: 65, symbols: ['ETCUSDT'], kind: 204, kindId: 11, ...futures, direction: 2, AIMargin: 5});
  start({hours: 40, symbols: ['TRXUSDT'], kind: 205, kindId: 17, ...futures, AIProfit: 4, ...percentStop(205, 6)});
  start({hours: 30, symbols: ['NEARUSDT'], kind: 206, kindId: 18, ...futures, usdt: 50});

  const copied = {orderCount: 3, ...copyOf(904, 2)};
  startBot(world, follower, whole({hours: 110, symbols: ['DOTUSDT'], kind: 51, kindId: 19, usdt: 50, ...copied}));
  // The later followId wins, so the two copies follow different bots, 904 and 905.
  startBot(world, follower, whole({hours: 95, symbols: ['LTCUSDT'], kind: 201, kindId: 7, ...copied, followId: 905}));
}
