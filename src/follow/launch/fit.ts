/** Which of several running bots a shared one fits best. */
import type {Op} from '../../model/Op';

const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null;

const valuesOf = (value: unknown, path = ''): string[] =>
  isObject(value)
    ? Object.entries(value).flatMap(([key, part]) => valuesOf(part, `${path}.${key}`))
    : [`${path} ${String(value)}`];

function compared(one: unknown, other: unknown): {common: number; different: number} {
  const [mine, theirs] = [new Set(valuesOf(one)), new Set(valuesOf(other))];
  const common = [...mine].filter((value) => theirs.has(value)).length;
  return {common, different: mine.size + theirs.size - 2 * common};
}

/** In how many single values two records differ. */
export const differences = (one: unknown, other: unknown): number => compared(one, other).different;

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
  (one.period === other.period ? 0.5 : 0);
