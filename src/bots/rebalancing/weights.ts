/** How the funds of a basket are shared out among its coins. All weights are percentages. */
import {add, div, minus, mul, round} from '../../core/helpers/decimals';

export const sumOf = (numbers: readonly number[]): number => numbers.reduce((sum, number) => add(sum, number), 0);

/** No coin of a basket has less. */
export const LEAST_WEIGHT = 5;

/** A coin without a figure counts as one of middling volatility. */
const USUAL_ATR = 6;

/** Each figure's part of them all, in whole percents and cut. */
function partsOf(figures: readonly number[]): number[] {
  const all = sumOf(figures);
  return figures.map((figure) => Math.floor(div(mul(figure, 100), all)));
}

/** The first coin gets what rounding has left over. */
function filledUp([first = 0, ...others]: number[]): number[] {
  return [first + Math.max(0, 100 - first - sumOf(others)), ...others];
}

export const averageWeights = (count: number): number[] => filledUp(partsOf(Array.from({length: count}, () => 1)));

/** The calmest coin gets the part of the wildest, the second calmest that of the second wildest, and so on. */
export function volatilityWeights(atrs: readonly number[]): number[] {
  const parts = filledUp(partsOf(atrs.map((atr) => atr || USUAL_ATR)));
  const calmestFirst = parts.map((_, place) => place).sort((one, other) => parts[one]! - parts[other]!);
  const weights: number[] = [];
  calmestFirst.forEach((place, rank) => (weights[place] = parts[calmestFirst.at(-1 - rank)!]!));
  return weights;
}

/** By the square root of the market value. Coins raised to the least weight can bring the sum above 100. */
export const capitalWeights = (marketCaps: readonly number[]): number[] =>
  filledUp(partsOf(marketCaps.map((cap) => Math.sqrt(cap || 1))).map((weight) => Math.max(LEAST_WEIGHT, weight)));

/**
 * These weights come to 100 again, in the same proportions. A coin that would get less than the least weight gets that,
 * and the others share the rest. The heaviest takes what rounding leaves over.
 */
export function sharedOut(weights: readonly number[], whole = 100): number[] {
  const all = sumOf(weights);
  if (!(all > 0)) return [...weights];
  const shares = weights.map((weight) => round(div(mul(weight, whole), all), 1));
  const lightest = shares.indexOf(Math.min(...shares));
  if (shares[lightest]! < LEAST_WEIGHT) {
    const others = weights.filter((_, place) => place !== lightest);
    const rest = sharedOut(others, whole - LEAST_WEIGHT);
    return [...rest.slice(0, lightest), LEAST_WEIGHT, ...rest.slice(lightest)];
  }
  const heaviest = shares.indexOf(Math.max(...shares));
  shares[heaviest] = round(add(shares[heaviest]!, minus(whole, sumOf(shares))), 1);
  return shares;
}

/** By the worth of what is held. What rounding leaves over goes out in ten shares, from the first coin on. */
export function weightsOfHoldings(amounts: readonly number[]): number[] {
  if (amounts.length === 0) return [];
  const whole = amounts.map(Math.ceil);
  const weights = amounts.map((amount) => Math.floor(div(mul(amount, 100), sumOf(whole))));
  const share = div(minus(100, sumOf(weights)), 10);
  for (let turn = 0; turn < 10; turn++) {
    const place = turn % weights.length;
    weights[place] = round(add(weights[place]!, share), 1);
  }
  return weights;
}
