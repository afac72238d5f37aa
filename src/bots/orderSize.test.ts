/*
 * Checks how one USDT amount becomes a bot's order size, coin quantities and total, for bots of
 * several kinds. Records are built from shared defaults, and coins from a fixed price table. The
 * coin steps come from a mocked lookup set up before each test, so the expected numbers follow
 * from the two tables here.
 */
import {AppModel} from '../core/AppModel';
import {VOStrategy} from '../model/VOStrategy';
import {startTest} from '../trades/testing';
import {amountsFor, amountsWithin, costOf, mostOf, ordersOf, type PricedCoin} from './orderSize';

/** The step of each coin on both markets. */
const STEPS: Record<string, number> = {BTC: 0.001, ETH: 0.01, SOL: 0.1, DOGE: 1};

beforeEach(() => {
  startTest();
  // NEW has a price but no step, so the lookup gives undefined for it and its quantity stays
  // unrounded: 9 / 2 = 4.5.
  jest.spyOn(AppModel.instance.CommonState, 'getBySymbol').mockImplementation((coin) => {
    const step = STEPS[coin];
    return step
      ? ({min_qty: step, valSpot: step, notional: 5, min_qty_future: step, val: step, notional_future: 5} as never)
      : undefined;
  });
});

const PRICES: Record<string, number> = {BTC: 60000, ETH: 2600, SOL: 145, DOGE: 0.11, NEW: 2};
const coinsFor = (...names: string[]): PricedCoin[] => names.map((coin) => ({coin, price: PRICES[coin]!}));

function recordOf(kind: number, fields: object = {}): VOStrategy {
  const record = new VOStrategy();
  // The given fields are spread last, so a case can override the defaults.
  record.clone({kind, orderCount: 5, multiply: [2, 1], ...fields});
  return record;
}

test.each([
  ['an AI grid', 6, {}, 'SOL', 20.5, {usdt: 20.5, USDTLimit: 102.5}],
  ['a spot ladder', 1, {first: 1}, 'SOL', 20, {usdt: 20, USDTLimit: 200}],
  ['a spot trend bot, in whole dollars', 51, {}, 'DOGE', 30.9, {usdt: 30, qty: 272, USDTLimit: 150}],
  ['a funnel grid, by its total', 5, {margin: [40], orderCount: 4}, 'DOGE', 100.5, {USDTLimit: 100, usdt: 40}],
  ['a futures ladder, in whole coins', 101, {}, 'DOGE', 100, {qty: 909, usdt: 99.99, USDTLimit: 899.91}],
  ['a futures trend bot', 201, {}, 'SOL', 100, {qty: 0.6, usdt: 87, USDTLimit: 87}],
  ['a dual grid', 106, {}, 'ETH', 100, {qty: 0.03, usdt: 78, USDTLimit: 390}],
  ['a signal bot', 219, {}, 'ETH', 100, {qty: 0.03, usdt: 78}],
  ['a coin without a known step', 101, {multiply: []}, 'NEW', 9, {qty: 4.5, usdt: 9, USDTLimit: 9}],
  ['less than an order, raised', 106, {}, 'SOL', 1, {qty: 0.1, usdt: 14.5, USDTLimit: 72.5}],
  ['less than a spot order, raised to the cent', 6, {}, 'DOGE', 1, {usdt: 5.06, USDTLimit: 25.3}],
])('%s', (_what, kind, fields, coin, usdt, amounts) => {
  // Only the fields that a row names are compared; a signal bot, for one, gets no USDTLimit.
  expect(amountsFor(recordOf(kind, fields), usdt, coinsFor(coin))).toMatchObject(amounts);
});

test('a pair gets half of the amount in each coin, and a basket 60 USDT for each of its coins at least', () => {
  const pair = recordOf(107, {orderCount: 2, first: 1});
  // Half is 150 per coin: 5.77 steps of 26 USDT become 6, and 2.5 steps of 60 become 3. That costs
  // 156 + 180 = 336, which the total counts instead of 300.
  expect(amountsFor(pair, 300, coinsFor('ETH', 'BTC'))).toEqual({usdt: 300, qtys: [0.06, 0.003], USDTLimit: 3 * 336});
  // The opening order set by `first` isn't counted for a pair: 1 + 2 = 3.
  expect(ordersOf(pair)).toBe(3);
  // One BTC step costs 60, so 10 is raised to that.
  expect(amountsFor(pair, 10, coinsFor('ETH', 'BTC'))).toMatchObject({usdt: 60, qtys: [0.01, 0.001]});
  expect(amountsFor(pair, 300, [{coin: 'ETH', price: 0}, ...coinsFor('BTC')])).toBeUndefined();
  expect(amountsFor(recordOf(7), 100, coinsFor('ETH', 'BTC', 'SOL'))).toEqual({USDTLimit: 180});
});

test('a pair can be held to what its coins cost, as whole steps of both may come to more than the amount', () => {
  const pair = recordOf(107, {orderCount: 1});
  const coins = coinsFor('ETH', 'BTC');
  const [plain, held, least] = [
    amountsFor(pair, 300, coins)!,
    amountsWithin(pair, 300, coins)!,
    amountsWithin(pair, 20, coins)!,
  ];
  // At 299 the BTC half falls just below 2.5 steps, so 2 are taken and the coins cost 276, less
  // than the amount itself. For 20 nothing fits, which leaves one step of each: 26 + 60 = 86.
  expect([plain, held, least].map((amounts) => costOf(pair, coins, amounts))).toEqual([336, 299, 86]);
});

test('a bot may hold its orders all together', () => {
  // A signal bot's amount and order count are read from `op`: 40 * 3 = 120.
  const signals = recordOf(219, {op: {usdt: 40, orderCount: 3}});
  const ladder = recordOf(101, {usdt: 10, first: 1});
  expect([signals, ladder, recordOf(5, {USDTLimit: 830})].map((record) => mostOf(record))).toEqual([120, 100, 830]);
  expect(ordersOf(recordOf(6, {orderCount: 0}))).toBe(1);
});
