/** @jest-environment node */
import {packedLots} from './families/dualGrid';
import {runningRecord} from './world/botRecords';
import {Bot} from './world/bots';
import type {Market} from './world/market';
import type {Strategy} from './world/strategy';

const START = 1_000_000;
const HOUR = 3600;

/** How the bot stands after the price has kept each of these for an hour. It can be changed after two. */
function after(prices: number[], strategy: Partial<Strategy>, change?: (bot: Bot) => void) {
  // The index is clamped: a second before START reads the first price, and one past the end reads
  // the last. With [100, 103], second 3599 after START still gives 100 and second 3600 gives 103.
  const priceAt = (second: number) =>
    prices[Math.max(0, Math.min(Math.floor((second - START) / HOUR), prices.length - 1))];
  let id = 0;
  // The last second of the last hour, so two prices end 7199 seconds after START.
  const end = START + prices.length * HOUR - 1;
  // Only the two methods that these tests need. The cast hides the rest from the type checker, so
  // a Bot that calls another market method fails at run time.
  const market = {
    price: (_symbol: string, second = end) => priceAt(second),
    day: () => ({change: 0}),
  } as never as Market;
  // By default a long futures ladder with a quantity of 1; the strategy of a test is spread over
  // it.
  const record = {kind: 101, symbols: ['BTCUSDT'], state: 1, qty: 1, leverage: 5, side: 0, ...strategy};
  const bot = new Bot({market, nextId: () => ++id}, 'binance', record, START, 0);
  // Stops at the last second of the second price, so that a change is first felt as the third one
  // begins. With fewer than three prices this already reaches the end.
  bot.advance(Math.min(end, START + 2 * HOUR - 1));
  change?.(bot);
  bot.advance(end);
  return bot;
}
/**
 * The second order is due 5 percent below the first, at 95 after an entry at 100, and a lone first
 * order has its goal at 109. The prices in the tests are chosen around these two.
 */
const LADDER = {orderCount: 4, multiply: [1], margin: [5], profit: [9]};

// Orders fill at the price of the moment, so two equal ones at 100 and 94 average 97. A goal of 3
// percent is then 99.91, which 98 misses, and one of 1 percent is 97.97, which it reaches. Smart
// T/P reckons from the last order alone: 94 plus 4 percent is 97.76. A close, 209, is followed at
// once by a new first order, 201.
test.each([
  ['closes at the take-profit of the first order', [100, 103], [3, 9], 0, [201, 209, 201]],
  ['goes by that of the second once it has two', [100, 94, 98], [1, 3], 0, [201, 203]],
  ['closes at that of the second', [100, 94, 98], [9, 1], 0, [201, 203, 209, 201]],
  ['goes by the first one where an order has none', [100, 94, 98], [1], 0, [201, 203, 209, 201]],
  ['closes the last order alone with Smart T/P', [100, 94, 98], [9, 4], 1, [201, 203, 205]],
  ['closes the first four together with Auto', [100, 94, 98], [9, 1], 2, [201, 203, 209, 201]],
])('a DCA %s', (_name, prices, profit, free, kinds) => {
  expect(after(prices, {...LADDER, profit, free}).orders.map(({kind}) => kind)).toEqual(kinds);
});

// The goal is 109 and the peak 110, so a trail of 2 percent sells at 107.8 or lower. A price of
// 109 therefore sells nothing yet, 107.8 is just enough, and a jump to 102 sells at 102, although
// that is below the goal.
test.each([
  [
    'follows the price past its take-profit, and sells once it has turned back',
    [100, 104, 110, 109],
    {profitCall: 2},
    [],
  ],
  ['sells below its take-profit after a quick turn', [100, 110, 102], {profitCall: 2}, [102]],
  ['follows from a take-profit that was passed until the turn', [100, 110, 107.8], {profitCall: 2}, [107.8]],
  ['sells at once without a trailing profit', [100, 110, 102], {}, [110]],
])('a DCA %s', (_name, prices, trailing, sold) => {
  const {orders} = after(prices, {...LADDER, ...trailing});
  expect(orders.filter(({direction}) => direction === 2).map(({price}) => price)).toEqual(sold);
});

// A rebound of 1 percent is needed. From a low of 90 that is 90.9, so 90.5 waits and 91 buys; the
// short mirrors it, from 110 down to 108.9. The grid's lines lie 3 percent apart, so 93 has passed
// two of them, and both lots are bought at 94, above the 93.83 that a low of 92.9 asks for.
test.each([
  ['a DCA', {...LADDER, marginCall: 1}, [100, 94, 90, 90.5, 91], [100, 91]],
  ['a short DCA', {...LADDER, side: 1, marginCall: 1}, [100, 106, 110, 109.5, 108.5], [100, 108.5]],
  // It buys a lot for each line that the price has passed.
  [
    'a grid',
    {kind: 2, usdt: 100, orderCount: 9, profit: [3], low: 50, high: 150, marginCall: 1, profitCall: 1},
    [100, 96, 93, 92.9, 94],
    [100, 94, 94],
  ],
])('%s with a trailing buy waits for a rebound', (_name, strategy, prices, bought) => {
  expect(after(prices, strategy).orders.map(({price}) => price)).toEqual(bought);
});

// The lines at 103 and about 106 are both passed by 107. From that peak 1 percent down is 105.93,
// so 106.9 still waits and 105 sells both lots.
test('a grid with a trailing profit sells a lot for each line that the price has passed', () => {
  const grid = {kind: 2, usdt: 100, orderCount: 9, profit: [3], low: 50, high: 150, profitCall: 1};
  const sold = after([100, 104, 107, 106.9, 105], grid).orders.filter(({direction}) => direction === 2);
  expect(sold.map(({price}) => price)).toEqual([105, 105]);
});

// In the first case the trail from 110 would sell at 107, but the new goal of 112 was never
// reached. In the second, a trail from the earlier 110 would sell at once at 105; it starts at 105
// instead, so its limit is 102.9 and the sale comes at 102.
test.each([
  ['ends the trail that had begun', {profit: [9], profitCall: 2}, {profit: [12]}, [100, 110, 109, 107], []],
  [
    'begins with the price of the moment',
    {profit: [99], profitCall: 2},
    {profit: [3]},
    [100, 110, 105, 104, 102],
    [102],
  ],
])('a new take-profit %s', (_name, before, changes, prices, sold) => {
  const {orders} = after(prices, {...LADDER, ...before}, (bot) => Object.assign(bot.strategy, changes));
  expect(orders.filter(({direction}) => direction === 2).map(({price}) => price)).toEqual(sold);
});

// At 88, below the floor of 92, a third order is due: "No Increase" stays at two, "Off" buys it
// and "Close" holds nothing.
test.each([
  ['No Increase', 0, [2, 12], [3, 1]],
  ['Off', 2, [3, 1], [3, 1]],
  ['Close', 3, [0, 12], [0, 0]],
])('under the floor, Risk Protect "%s" of a DCA counts', (_name, status, outside, backInside) => {
  const strategy = {...LADDER, status, low: 92};
  const standing = (bot: Bot) => {
    const {count, hint} = runningRecord(bot, {day: () => ({change: 0})} as never);
    return [count, hint];
  };
  // "Close" takes effect as the third hour begins. Eight more prices are the fewest that still
  // cover the moment eight hours later.
  const fall = [100, 94, 88];
  expect(standing(after(fall, strategy))).toEqual(outside);
  // The second margin of 1 percent puts the third order just above 93, so it is due at 92.5, back
  // inside the range. With 5 percent it would not be.
  expect(standing(after([...fall, 92.5], {...strategy, margin: [5, 1]}))).toEqual(backInside);
  // Eight hours after it has closed, it opens again.
  expect(after([...fall, ...Array<number>(8).fill(95)], strategy).filled).not.toEqual([]);
});

// The fall to 97 stops short of the second order at 95, so the first entry stands alone.
test('a DCA on both sides begins long, also in a falling market', () => {
  expect(after([100, 99, 98, 97], {...LADDER, side: 2}).orders.map(({kind}) => kind)).toEqual([201]);
});

describe('a grid on both sides', () => {
  // Lines lie 2 percent apart, and the bot begins with three lots long and two short.
  const GRID = {
    kind: 106,
    side: 2,
    orderCount: 8,
    interval: 2,
    equiratio: 1,
    firstUSDT: packedLots(3, 2),
    low: 80,
    high: 120,
  };
  const heldAfter = (...prices: number[]) =>
    after(prices, GRID)
      .sides()
      .map(({isShort, volume}) => [isShort, volume]);

  // The moves to 97.9 and 102.1 each pass just one line: a fall adds a long lot and closes a short
  // one, a rise does the opposite.
  test('holds the lines of both, and trades each against its own moves', () => {
    expect(heldAfter(100)).toEqual([
      [false, 3],
      [true, 2],
    ]);
    expect(heldAfter(100, 97.9)).toEqual([
      [false, 4],
      [true, 1],
    ]);
    expect(heldAfter(100, 102.1)).toEqual([
      [false, 2],
      [true, 3],
    ]);
  });

  test('never holds more than all its lines', () => {
    // Each hour rises by 2.1 percent, a little more than a line, and the last prices go beyond the
    // upper bound of 120.
    const rise = Array.from({length: 12}, (_, hour) => 100 * 1.021 ** hour);
    // A fresh bot for each length, since after tells only how things stand at the end.
    for (let hours = 1; hours <= rise.length; hours++) {
      expect(after(rise.slice(0, hours), GRID).volume).toBeLessThanOrEqual(8);
    }
  });

  // Each of the four moves closes one lot with a gain of about 2.1, some 8.4 together. One side
  // alone would earn about half, so the bound of 8 needs both.
  test('gains on both', () => {
    expect(after([100, 97.9, 100, 102.1, 100], GRID).realised).toBeGreaterThan(8);
  });
});
