import {add, div, mul} from '../core/helpers/decimals';

const listOf = (multiply: unknown): number[] => (Array.isArray(multiply) ? multiply : []);

/** The sizes of the further orders against the first: m0, m0·m1, and so on. */
function sizes(multipliers: number[]): number[] {
  let size = 1;
  return multipliers.map((multiplier) => (size = mul(size, Number(multiplier))));
}

const sum = (values: number[]) => values.reduce((total, value) => add(total, value), 0);

/** One multiplier for each further order: the last one stands in for those that are missing. */
export const multipliersFor = (count: number, multiply: number[]): number[] =>
  Array.from(
    {length: multiply.length > 0 ? Math.max(0, count - 1) : 0},
    (_, place) => multiply[place] ?? multiply.at(-1)!,
  );

/** The total of a series from its first amount; the first counts twice with `firstMode` 1. */
export function totalOfSeries(firstMode: number, count: number, usdt: number, multiply: number[]): number {
  const further = sum(sizes(listOf(multiply).slice(0, Math.max(0, count - 1))));
  return mul(Number(usdt), add(further, firstMode === 1 ? 2 : 1));
}

/** The first amount of a series from its total, rounded up to a whole number. */
export function firstOfSeries(firstMode: number | string, count: number, limit: number, multiply: number[]): number {
  const further = sum(sizes(listOf(multiply).slice(0, Math.max(0, count - 1))));
  return Math.max(1, Math.ceil(div(Number(limit), add(further, Number(firstMode) === 1 ? 2 : 1))));
}

/** The total of exactly `count` orders; the first multiplier stands in for those that are missing. */
export function totalOfFutures(first: number, count: number, multiply: number[], firstMode = 0): number {
  const given = listOf(multiply);
  const usable = (multiplier: unknown) =>
    multiplier !== undefined && multiplier !== null && !Number.isNaN(Number(multiplier));
  const standIn = usable(given[0]) ? given[0] : 0;
  const multipliers = Array.from({length: Math.max(0, count - 1)}, (_, index) =>
    usable(given[index]) ? given[index] : standIn,
  );
  return mul(Number(first), add(sum(sizes(multipliers)), firstMode === 1 ? 2 : 1));
}
