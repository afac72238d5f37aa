/** Which of several running bots a shared one fits best. */
import type {Op} from '../../model/Op';

const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null;

const leavesOf = (value: unknown, path = ''): [path: string, value: unknown][] =>
  isObject(value) ? Object.entries(value).flatMap(([key, part]) => leavesOf(part, `${path}.${key}`)) : [[path, value]];

function compared(one: unknown, other: unknown): {common: number; different: number} {
  const [mine, theirs] = [one, other].map((each) => new Set(leavesOf(each).map(([path, value]) => `${path} ${value}`)));
  const common = [...mine!].filter((value) => theirs!.has(value)).length;
  return {common, different: mine!.size + theirs!.size - 2 * common};
}

/**
 * How far the numbers lie apart in which two records differ, from 0 to 1. It decides where a leader has changed just what
 * a person's own bot has otherwise, too: his copy is the nearer one.
 */
function distance(one: unknown, other: unknown): number {
  const theirs = new Map(leavesOf(other));
  const distances = leavesOf(one).flatMap(([path, mine]) => {
    const their = theirs.get(path);
    if (typeof mine !== 'number' || typeof their !== 'number' || mine === their) return [];
    return Math.min(1, Math.abs(mine - their) / Math.max(Math.abs(mine), Math.abs(their)));
  });
  return distances.reduce((sum, each) => sum + each, 0) / Math.max(1, distances.length);
}

/** In how many single values two records differ; of equally many, nearer ones come to less. */
export const differences = (one: unknown, other: unknown): number =>
  compared(one, other).different + 0.9 * distance(one, other);

/** How much of two sets of parameters is the same, from 0 to 1. */
function likeness(one: unknown, other: unknown): number {
  const {common, different} = compared(one, other);
  return common / Math.max(1, common + different);
}

const entriesOf = ({enterExpr, enterParams, openSide}: Op) => ({enterExpr, enterParams, openSide});
const exitsOf = ({exitExpr, exitParams}: Op) => ({exitExpr, exitParams});

/**
 * How alike the conditions of two signal bots are. Their entries tell most of where a bot comes from: many people set
 * exits of their own, and a timeframe is one of ten.
 */
export const likenessOfConditions = (one: Op, other: Op): number =>
  2 * likeness(entriesOf(one), entriesOf(other)) +
  likeness(exitsOf(one), exitsOf(other)) +
  (one.period === other.period ? 0.5 : 0) -
  0.01 * distance([entriesOf(one), exitsOf(one)], [entriesOf(other), exitsOf(other)]);
