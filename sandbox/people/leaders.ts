/*
 * Builds a leader whose bots are shared, accounts that copy some of them, and accounts for special
 * cases of copying and of other exchanges. `startShared` returns the bots in a fixed order, and
 * `settleLeaders` relies on it: a bot's place decides the terms of its share and is how the
 * copiers pick their sources. The leader's bots must therefore exist before the shares are opened
 * and before anyone copies.
 */
import {trendOf} from '../families/indicators';
import type {Account} from '../world/accounts';
import {STATE, type Bot} from '../world/bots';
import {SHARE} from '../world/shares';
import type {World} from '../world/world';
import {addTrader, HOUR} from './cast';
import {signalBot} from './signalBots';
import {asSuggested, startBot, type Setup} from './startBot';

const GRID = {kind: 6, kindId: 13, smart: 1, orderCount: 12, interval: 1, firstUSDT: 3};
/**
 * Five orders with four steps between them: `multiply` and `margin` hold one value less than
 * `profit`.
 */
const LADDER = {
  smart: 1,
  orderCount: 5,
  multiply: [1.5, 1.5, 1.5, 1.5],
  margin: [1.5, 1.5, 1.5, 1.5],
  profit: [1, 1, 1, 1, 1],
};
const FUTURES_LADDER = {...LADDER, kind: 101, kindId: 9, side: 0, leverage: 3};

const BASKET = {
  hours: 110,
  symbols: ['BTCUSDT', 'ETHUSDT', 'SOLUSDT'],
  kind: 7,
  kindId: 14,
  partiality: 0,
  threshold: 1,
  margin: [50, 30, 20],
  USDTLimit: 1500,
};

/** One bot of every family. Further ones may be added behind them: their place is the id of their link. */
const SHARED: Setup[] = [
  {hours: 200, symbols: ['BTCUSDT'], ...GRID, usdt: 60},
  {hours: 190, symbols: ['ETHUSDT'], kind: 2, kindId: 2, usdt: 50, orderCount: 15, low: 2300, high: 2900},
  {hours: 180, symbols: ['LINKUSDT'], kind: 5, kindId: 12, USDTLimit: 830, margin: [50], threshold: 1.2},
  {hours: 170, symbols: ['ADAUSDT'], ...LADDER, kind: 1, kindId: 8, usdt: 40},
  {hours: 160, symbols: ['1000PEPEUSDT'], ...FUTURES_LADDER, usdt: 30},
  {hours: 150, symbols: ['SOLUSDT'], kind: 106, kindId: 15, smart: 1, usdt: 40, orderCount: 12, interval: 1, side: 0},
  {hours: 140, symbols: ['ETHUSDT', 'BTCUSDT'], ...LADDER, kind: 107, kindId: 16, usdt: 200, side: 0, leverage: 3},
  {hours: 130, symbols: ['DOGEUSDT'], kind: 201, kindId: 7, usdt: 90, leverage: 5, trend: trendOf(201)},
  {hours: 120, symbols: ['AVAXUSDT'], kind: 51, kindId: 19, usdt: 70, trend: trendOf(51)},
];

/** Bots of the leader that have ended. */
const ENDED: Setup[] = [
  {hours: 260, symbols: ['UNIUSDT'], ...GRID, usdt: 25},
  {hours: 250, symbols: ['LTCUSDT'], ...FUTURES_LADDER, usdt: 45},
];

function startShared(world: World, leader: Account): Bot[] {
  const start = (setup: Setup) => startBot(world, leader, asSuggested(world, setup));
  // Places 0 to 8 come from `SHARED`, 9 is the basket, 10 and 11 are the signal bots. The basket
  // and the signal bots start from their setups as they stand, without `asSuggested`.
  const running = [
    ...SHARED.map(start),
    startBot(world, leader, BASKET),
    startBot(world, leader, {hours: 100, ...signalBot(world, 219, 'XRPUSDT', 150)}),
    startBot(world, leader, {hours: 90, ...signalBot(world, 61, 'DOTUSDT', 100)}),
  ];
  const ended = ENDED.map(start);
  for (const bot of ended) {
    const end = world.clock.seconds - 20 * HOUR;
    // The order matters: the bot first trades up to its end, 20 hours ago, then stops at that same
    // moment, and only then is retired from the leader.
    bot.advance(end);
    bot.stop(end, STATE.MANUAL);
    leader.retire(bot);
  }
  // The ended bots come last, at places 12 and 13, so a bot added to `SHARED` would shift them and
  // the numbers used by the copiers.
  return [...running, ...ended];
}

/** People who share their bots, and those who copy them. */
export function settleLeaders(world: World): void {
  const deposit = {spot: 20000, futures: 12000};
  const leader = addTrader(world, 'leader', {nickname: 'Lena', energyGranted: 900, deposit});
  const bots = startShared(world, leader);
  const now = world.clock.seconds;
  // Places 2, 5, 8 and 11 ask no commission, the others 0.08. Even places are also shown in the
  // market.
  for (const [place, bot] of bots.entries()) {
    // The spot trend bot keeps its parameters to itself.
    const terms = {commission_rate: place % 3 === 2 ? 0 : 0.08, display: bot.strategy.kind === 51 ? 2 : 1};
    const share = world.shares.open(leader, bot, SHARE.FOLLOW, now, terms);
    share.show_market = place % 2 === 0 ? 1 : 0;
  }
  // A second pass, so that the follow shares above are opened in an unbroken row, in the order of
  // the bots' places.
  for (const bot of bots) world.shares.open(leader, bot, SHARE.PACKAGE, now);

  // Place 12 is the leader's ended UNIUSDT grid, so `copier2` also holds a copy whose source has
  // stopped.
  for (const [name, places] of [
    ['copier', [0, 3, 4]],
    ['copier2', [0, 12]],
  ] as const) {
    const copier = addTrader(world, name, {nickname: name, energyGranted: 300, deposit});
    for (const place of places) {
      const {strategy} = bots[place];
      // The leader's strategy comes first, so that the copy's own hours and follow marks replace
      // what it holds.
      startBot(world, copier, {
        ...strategy,
        hours: 70,
        followId: bots[place].id,
        followUpdate: true,
        followClose: true,
      });
    }
  }

  // Runs some of the same bots with other amounts.
  const twin = addTrader(world, 'twin', {nickname: 'Twin', energyGranted: 300, deposit});
  // Coin and kind match the leader's first bot, but the amount is 33 instead of 60 and the
  // interval 2 instead of 1.
  startBot(world, twin, asSuggested(world, {...SHARED[0], hours: 30, usdt: 33, interval: 2}));
  startBot(world, twin, asSuggested(world, {...SHARED[4], hours: 28, usdt: 20, orderCount: 3}));
  startBot(world, twin, {hours: 26, ...signalBot(world, 219, 'XRPUSDT', 60)});
  // Set after the twin's three bots were started, so it plays no part in their start.
  twin.refusesTwins = true;

  // Futures by the thousand have names of their own there.
  addTrader(world, 'bybit', {nickname: 'Bybit', energyGranted: 300, deposit}, 'bybit');

  // One side of a coin at a time.
  const kraken = addTrader(world, 'kraken', {nickname: 'Kraken', energyGranted: 300, deposit}, 'kraken');
  startBot(world, kraken, asSuggested(world, {...FUTURES_LADDER, hours: 24, symbols: ['LTCUSDT'], usdt: 45}));
}
