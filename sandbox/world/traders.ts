/** The accounts that show the list of running bots and the trade log in all their forms. */
import type {Account} from './accounts';
import {COINS} from './coins';
import {launch} from './launch';
import {CONVERGENCE, CYCLE, isSpot, REBALANCING} from './strategy';
import type {World} from './world';

const HOUR = 3600;
const MANY = 200;

/**
 * The second part of each row name is the number by which a signal finds its cause: 8 for the
 * indicator, 4 for Profit, 5 for StopLoss. The percentages 1 and 1.5 are repeated as profit and
 * margin in the signal bots below and have to agree with them.
 */
const CONDITIONS = {
  enterExpr: 'open(L_8_2_FALSE_0_0_SuperTrend) != ""',
  enterParams: {L_8_2_FALSE_0_0_SuperTrend: {length: 10, mult: 3, des: 'SuperTrend'}},
  exitExpr: 'close(L_4_2_FALSE_0_0_Profit) != "" || close(L_5_2_FALSE_1_1_StopLoss) != ""',
  exitParams: {
    L_4_2_FALSE_0_0_Profit: {percentage: 1, des: 'Profit'},
    L_5_2_FALSE_1_1_StopLoss: {percentage: 1.5, des: 'StopLoss'},
  },
};

interface Setup {
  /**
   * How long before now the bot is launched.
   */
  hours: number;
  symbols: string[];
  /** Its owner has closed its position and paused it. */
  rests?: boolean;
  /**
   * Whatever is not named above is passed to the launch as the strategy.
   */
  [parameter: string]: unknown;
}

function signalBot(world: World, kind: number, symbol: string, usdt: number) {
  // Three significant digits keep the quantity usable for dear and cheap coins alike: 100 USDT at
  // a price of 600 give 0.167.
  const qty = Number((usdt / world.market.price(symbol)).toPrecision(3));
  const figures = {kind, usdt, qty, leverage: isSpot(kind) ? 0 : 5, period: '30m', orderCount: 1, state: CYCLE};
  const assets = [{exName: isSpot(kind) ? 'bn' : 'bnf', symbol}];
  const op = {...figures, ...CONDITIONS, assets};
  // The same figures stand twice, at the top for the bot and within op together with the
  // conditions and assets.
  return {...figures, symbols: [symbol], side: isSpot(kind) ? 0 : 2, profit: [1], margin: [1.5], op};
}

/**
 * The limit covers all twelve lots: 40 USDT a lot make 480.
 */
const grid = (usdt: number) => ({kind: 6, smart: 1, usdt, orderCount: 12, interval: 1, USDTLimit: usdt * 12});
/**
 * Spread before a setup's own fields, so that these win, as with the 200 USDT of the convergence
 * bot.
 */
const dca = {smart: 1, usdt: 30, orderCount: 5, multiply: [1.5], margin: [1.5], profit: [1]};

/**
 * A function, because the signal bots need the world's current prices for their quantities.
 */
const everyKind = (world: World): Setup[] => [
  {hours: 60, ...signalBot(world, 219, 'BTCUSDT', 600)},
  {hours: 50, ...signalBot(world, 219, 'ETHUSDT', 300)},
  {hours: 30, ...signalBot(world, 219, 'BNBUSDT', 100), rests: true},
  {hours: 30, ...signalBot(world, 219, 'XRPUSDT', 50), rests: true},
  {hours: 40, ...signalBot(world, 61, 'AVAXUSDT', 200)},
  {hours: 70, symbols: ['DOGEUSDT'], ...dca, kind: 101, side: 1, leverage: 3, antiSlump: 1},
  {hours: 45, symbols: ['ADAUSDT'], ...dca, kind: 1, followId: 7},
  {hours: 36, symbols: ['LTCUSDT'], ...grid(40), kind: 106, side: 2, leverage: 3},
  {hours: 20, symbols: ['BTCUSDT', 'ETHUSDT'], ...dca, usdt: 200, kind: CONVERGENCE, side: 0, leverage: 3},
  {hours: 1, symbols: ['BTCUSDT', 'ETHUSDT', 'SOLUSDT'], kind: REBALANCING, USDTLimit: 1500},
  {hours: 2, symbols: ['DOTUSDT'], ...grid(30)},
  {hours: 48, symbols: ['UNIUSDT'], ...grid(25)},
];

/**
 * The remainders vary age and size without chance: place 23 gives 8 hours and 45 USDT. Ages run
 * from 5 to 24 hours, lots from 20 to 60 USDT.
 */
const manyGrids = (): Setup[] =>
  COINS.filter(({markets}) => markets !== 2)
    .slice(0, MANY)
    .map(({name}, place) => ({hours: 5 + (place % 20), symbols: [`${name}USDT`], ...grid(20 + (place % 9) * 5)}));

function start(world: World, account: Account, {hours, symbols, rests, ...strategy}: Setup): void {
  const now = world.clock.seconds;
  // Launched in the past, so that the bot has a history to show.
  launch(world, account, strategy, symbols, now - hours * HOUR);
  if (!rests) return;
  // Counts on the launch having put the new bot at the end of the account's list.
  const bot = account.bots.at(-1)!;
  // The bot first trades up to an hour ago, so that the closing at that same moment meets the
  // position it then holds; the pause comes last.
  bot.advance(now - HOUR);
  bot.close(now - HOUR);
  bot.pause(true);
}

export function settleTraders(world: World, password: string): void {
  const add = (name: string, bots: Setup[]) => {
    const account = world.accounts.add(`${name.toLowerCase()}@korvane.test`, password);
    const expire = world.clock.seconds + 300 * 24 * HOUR;
    account.nickname = name;
    account.energyGranted = 500;
    // The spot deposit grows with the number of bots: the twelve of Trader make it 8000, none
    // leave 2000.
    account.deposit = {spot: 2000 + bots.length * 500, futures: 2000};
    account.keys.push({
      id: world.nextId(),
      api: 'binance',
      apikey: `${name}****************`,
      expire,
      state: 1,
      kind: 0,
    });
    // Bots start one after another, once the account has its deposit and key.
    for (const setup of bots) start(world, account, setup);
  };
  // An account without bots, for the empty lists.
  add('Idle', []);
  add('Trader', everyKind(world));
  add('Many', manyGrids());
}
