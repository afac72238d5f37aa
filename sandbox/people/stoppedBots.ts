/*
 * Fills the history of three accounts with bots that have ended. For the trader and the follower,
 * stoppedBot launches a bot in the past, lets it trade for the hours it ran and ends it. The
 * account with many bots gets a thousand grids that skip the trading, which keeps the setup quick.
 * Both ways finish in end, which stops the bot and then retires it from its account.
 */
import {packedLots} from '../families/dualGrid';
import {trendOf} from '../families/indicators';
import type {Account} from '../world/accounts';
import {STATE, type Bot} from '../world/bots';
import {COINS, isInMarket} from '../world/coins';
import type {World} from '../world/world';
import {HOUR, type Cast} from './cast';
import {BRACKETS, signalBot} from './signalBots';
import {asSuggested, copyOf, startBot, type Setup} from './startBot';

const MANY = 1000;

/** The service picked the best moment, or the bot was done with its orders. */
const [OPTIMAL, ALL_ORDERS] = [0, 16];

/**
 * Here hours is still the time since the launch, so ran must not exceed it, or the end would lie
 * in the future.
 */
interface Past extends Setup {
  /** How many hours it ran. */
  ran: number;
  /**
   * Either a STATE or one of the two causes above, handed to the bot's stop as it is.
   */
  cause: number;
}

/**
 * The bot has to be stopped at its past moment before it is retired, so that the retired one
 * carries its end time and cause.
 */
function end(world: World, account: Account, bot: Bot, hoursAgo: number, cause: number): void {
  bot.stop(Math.round(world.clock.seconds - hoursAgo * HOUR), cause);
  account.retire(bot);
}

/** A bot that ran and ended in the past. */
function stoppedBot(world: World, account: Account, {ran, cause, ...setup}: Past): void {
  // Without ran and cause, which would otherwise be launched as parameters of the strategy.
  const bot = startBot(world, account, setup);
  const hoursAgo = setup.hours - ran;
  // Trades up to the end and no further: a bot launched 400 hours ago that ran for 90 is advanced
  // to 310 hours ago and stopped at that same second.
  bot.advance(Math.round(world.clock.seconds - hoursAgo * HOUR));
  end(world, account, bot, hoursAgo, cause);
}

/** One of each kind whose page differs, and one of a kind that can't be made any more. */
function everyKind(world: World): Past[] {
  // Four orders have three steps between them, hence three multipliers and three margins, but four
  // take-profits, one for each count of orders held.
  const steps = {multiply: [1.5, 1.8, 2], margin: [1.2, 1.5, 2], profit: [1, 1.2, 1.4, 1.6]};
  const ladder = {smart: 1, orderCount: 4, ...steps};
  const indicator = (kind: number) => ({trend: trendOf(kind), kind});
  // Takes ran and cause out and puts them back, since asSuggested returns only the suggested
  // fields with the kind, id, hours and symbols.
  const whole = ({ran, cause, ...setup}: Past): Past => ({...asSuggested(world, setup), ran, cause});
  return [
    whole({hours: 400, ran: 90, cause: STATE.GAIN, symbols: ['BTCUSDT'], kind: 1, kindId: 8, ...ladder, usdt: 50}),
    whole({hours: 380, ran: 50, cause: STATE.MANUAL, symbols: ['ETHUSDT'], kind: 2, kindId: 2, usdt: 40}),
    whole({
      hours: 360,
      ran: 100,
      cause: OPTIMAL,
      symbols: ['SOLUSDT'],
      kind: 4,
      kindId: 6,
      threshold: 1.7,
      gainPrice: 12,
    }),
    whole({
      hours: 340,
      ran: 75,
      cause: STATE.MANUAL,
      symbols: ['LINKUSDT'],
      kind: 5,
      kindId: 12,
      threshold: 1.4,
      lostLimit: 80,
    }),
    whole({hours: 320, ran: 200, cause: STATE.LOSS, symbols: ['BNBUSDT'], kind: 6, kindId: 13, smart: 1, usdt: 60}),
    {
      ...{hours: 300, ran: 120, cause: STATE.MANUAL, kind: 7, id: 14, smart: 0, partiality: 2, threshold: 0.5},
      ...{symbols: ['BTCUSDT', 'ETHUSDT', 'XRPUSDT', 'ADAUSDT'], margin: [40, 30, 20, 10], USDTLimit: 900},
    },
    // It waited for a price that never came.
    whole({hours: 280, ran: 0.5, cause: STATE.KEY_INVALID, symbols: ['DOGEUSDT'], kind: 3, high: 0.001, low: 0.0005}),
    whole({hours: 270, ran: 60, cause: STATE.ONCE, symbols: ['AVAXUSDT'], ...indicator(51), kindId: 19, state: 2}),
    {hours: 250, ran: 48, cause: STATE.MANUAL, ...signalBot(world, 61, 'ADAUSDT', 150)},
    whole({
      ...{hours: 240, ran: 80, cause: ALL_ORDERS, symbols: ['XRPUSDT'], kind: 101, kindId: 9},
      ...{...ladder, side: 1, leverage: 5, usdt: 40},
    }),
    whole({
      ...{hours: 220, ran: 40, cause: STATE.GAIN, symbols: ['LTCUSDT'], kind: 106, kindId: 15, smart: 1, usdt: 40},
      ...{side: 2, leverage: 3, interval: 1, orderCount: 12, firstUSDT: packedLots(3, 2), gainPrice: 8},
    }),
    whole({
      ...{hours: 200, ran: 60, cause: STATE.MANUAL, symbols: ['BTCUSDT', 'ETHUSDT'], kind: 107, kindId: 16},
      ...{...ladder, partiality: 1, side: 0, leverage: 3, usdt: 100, gainLimit: 25},
    }),
    whole({hours: 190, ran: 70, cause: STATE.MANUAL, symbols: ['DOTUSDT'], ...indicator(201), kindId: 7, leverage: 5}),
    {hours: 180, ran: 90, cause: STATE.MANUAL, ...signalBot(world, 219, 'SOLUSDT', 300, BRACKETS)},
  ];
}

export function settleStoppedBots(world: World, {trader, follower, many}: Cast): void {
  for (const setup of everyKind(world)) stoppedBot(world, trader, setup);

  const copy = copyOf(906, 2);
  const grid = {hours: 150, symbols: ['ETHUSDT'], kind: 6, kindId: 13, smart: 1, usdt: 50, interval: 1};
  // The copy's fields come after the suggestion, so they reach the launch unchanged.
  stoppedBot(world, follower, {...asSuggested(world, grid), ...copy, ran: 60, cause: STATE.MANUAL});
  const signals = {...signalBot(world, 219, 'BTCUSDT', 200, copy), ...copy};
  // signalBot gives no hours, so they are added here; this bot ended 116 hours ago.
  stoppedBot(world, follower, {...signals, hours: 140, ran: 24, cause: STATE.LOSS});

  // At most 50 coins, over which the loop below goes round and round. An empty list would make the
  // remainder NaN and the lookup fail.
  const coins = COINS.filter((coin) => isInMarket(coin, false)).slice(0, 50);
  for (let place = 0; place < MANY; place++) {
    const symbols = [`${coins[place % coins.length]!.name}USDT`];
    const size = {usdt: 20 + (place % 9) * 5, orderCount: 12, interval: 1, firstUSDT: 3, USDTLimit: 300};
    // From 30 hours ago to 279.75 for the last one, a quarter of an hour apart. Each ends 12 to 18
    // hours after its launch, the latest 13.5 hours ago, so no end lies in the future.
    const hours = 30 + place / 4;
    const bot = startBot(world, many, {hours, symbols, kind: 6, smart: 1, ...size});
    // Without the trades in between, which would take long for so many.
    end(world, many, bot, hours - 12 - (place % 7), STATE.MANUAL);
  }
}
