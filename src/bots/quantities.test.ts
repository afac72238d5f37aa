/*
 * Checks order quantities against one coin record that the replaced registry hands out for
 * whatever coin is asked. It is looked up at each call, so a test changes the coin's limits by
 * assigning the record anew.
 */
import {fillRegistry} from '../core/registry';
import {uniqueSeat} from '../core/tables/thousandCoins';
import {calcFutrueQty, calcSpotMinQty, calcSpotQty, getFutrueStep, getSpotStepPrice} from './quantities';

let record: object | undefined;
beforeEach(() => {
  record = {min_qty: 0.001, valSpot: 0.0001, notional: 5, val: 0.01, min_qty_future: 0.001, notional_future: 100};
  fillRegistry({NIM_APPMODEL: {CommonState: {getBySymbol: () => record}} as never});
});

test('a quantity is the fewest whole steps that reach the smallest order', () => {
  // The spot step is 0.001, worth 0.1 at a price of 100. The minimum of 5 takes 50 steps, the
  // suggested 20 takes 200, and the futures minimum of 100 takes 1000.
  expect([
    getSpotStepPrice('ETH', 100),
    calcSpotMinQty('ETH', 100),
    calcSpotQty('ETH', 100),
    calcFutrueQty('ETH', '100'),
  ]).toEqual([0.1, 0.05, 0.2, 1]);
  // Floating point would find 0.3 / 0.1 a little more than 3 steps.
  expect(calcSpotQty('ETH', 100, 0.3 * 100)).toBe(0.3);
  expect(calcSpotQty('ETH', 0)).toBe(0);
  // With no minimum value the amount is 0, which gives one step.
  record = {min_qty: 2, valSpot: 1, notional: 0};
  expect(calcSpotMinQty('ETH', 100)).toBe(2);
  record = undefined;
  expect(calcSpotQty('XYZ', 100)).toBe(0);
});

test.each([
  [0.01, 0.001, 0.001],
  [0.01, 0, 0.01],
  [0.001, 0.01, 0.001],
])('futures step of unit %d and minimum %d is %d', (val, min_qty_future, step) => {
  record = {val, min_qty_future};
  expect(getFutrueStep('ETH')).toBe(step);
});

test.each([
  ['binance', 'SHIB', '1000SHIBUSDT'],
  ['bybit', 'SHIB', 'SHIB1000USDT'],
  ['bybit', 'PEPE', '1000PEPEUSDT'],
  ['ok', 'PEPE', 'PEPEUSDT'],
])('on %s %s is traded as %s', (exchange, coin, pair) => expect(uniqueSeat('1000', exchange, coin)).toBe(pair));
