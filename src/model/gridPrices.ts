/*
 * Works out the price bounds of a grid from its step settings. The number of steps is `orderCount`
 * less the grids bought at the start; it becomes a fraction of the price, then a distance in
 * price. That distance is taken off the given price for the lower bound or added to it for the
 * upper one.
 */
import {add, div, minus, mul} from '../core/helpers/decimals';
import {FutureSideType} from '../core/tables/enums';
import {looselyEqual} from './VOBase';
import type {VOStrategy} from './VOStrategy';

type GridLayout = Pick<
  VOStrategy,
  'low' | 'high' | 'interval' | 'equidifference' | 'equiratio' | 'orderCount' | 'firstUSDT'
>;

/** The distance that `count` steps cover, in the unit of `rate`. */
export function distanceOfSteps(rate: number, equidifference: number, equiratio: number, count: number): number {
  const steps = Number(count);
  const byRatio = mul(mul(Number(rate), Number(equiratio)), steps);
  if (equiratio > 0) return byRatio;
  // Each step is wider than the one before by `equidifference` / 100, which adds up to n(n-1)/2
  // such increments. A rate of 0.02, an `equidifference` of 0.5 and 4 steps give 0.08 + 6 * 0.005
  // = 0.11.
  const growth = div(mul(mul(steps, minus(steps, 1)), div(Number(equidifference), 100)), 2);
  return add(mul(Number(rate), steps), growth) || byRatio;
}

/** The fraction of the price that `count` steps cover; `interval` is in percent. */
export const fractionOfSteps = (interval: number, equidifference: number, equiratio: number, count: number) =>
  distanceOfSteps(div(Number(interval), 100), equidifference, equiratio, count);

export const priceOfSteps = (
  price: number,
  interval: number,
  equidifference: number,
  equiratio: number,
  count: number,
) => mul(fractionOfSteps(interval, equidifference, equiratio, count), Number(price));

const distance = (record: GridLayout, price: number, firstGrids: number) =>
  priceOfSteps(
    price,
    record.interval,
    record.equidifference,
    record.equiratio,
    minus(Number(record.orderCount), Number(firstGrids)),
  );

/** The price floor of a grid. */
export function floorPrice(record: GridLayout, price: number): number {
  // With 20 orders, 3 of them at the start, interval 2, equiratio 1 and price 100, 17 steps cover
  // 34 and the floor is 66. Without first grids or orders the record's own `low` stands.
  const reaches = record.firstUSDT > 0 && Number(record.orderCount) !== 0;
  return reaches ? Math.max(minus(Number(price), distance(record, price, record.firstUSDT)), 0) : record.low;
}

/** The bounds of a two-sided grid, on the sides that it trades. */
export function dualBounds(
  record: GridLayout,
  price: number,
  side: number,
  firstLong: number,
  firstShort: number,
): {low: number; high: number} {
  // A side that isn't traded, or has no first grids, keeps the record's own bound. The two counts
  // come as arguments because `firstUSDT` holds them packed.
  const hasOrders = Number(record.orderCount) !== 0;
  let {low, high} = record;
  if (!looselyEqual(side, FutureSideType.DOWN) && firstLong > 0 && hasOrders) {
    low = minus(Number(price), distance(record, price, firstLong));
  }
  if (!looselyEqual(side, FutureSideType.UP) && firstShort > 0 && hasOrders) {
    high = add(Number(price), distance(record, price, firstShort));
  }
  return {low: Math.max(0, low), high};
}
