/** Which of several running bots a shared one fits best. */
import type {Op} from '../../model/Op';

const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null;

const valuesOf = (value: unknown, path = ''): string[] =>
  isObject(value)
    ? Object.entries(value).flatMap(([key, part]) => valuesOf(part, `${path}.${key}`))
    : [`${path} ${String(value)}`];

/** How much of two sets of parameters is the same, from 0 to 1. */
export function likeness(one: unknown, other: unknown): number {
  const [mine, theirs] = [new Set(valuesOf(one)), new Set(valuesOf(other))];
  const common = [...mine].filter((value) => theirs.has(value)).length;
  return common / Math.max(1, mine.size + theirs.size - common);
}

const entriesOf = ({enterExpr, enterParams, openSide}: Op) => ({enterExpr, enterParams, openSide});
const exitsOf = ({exitExpr, exitParams}: Op) => ({exitExpr, exitParams});

/**
 * The same for the conditions of signal bots. Their entries tell most of where a bot comes from: many people set exits of
 * their own, and a timeframe is one of ten.
 */
export const likenessOfConditions = (one: Op, other: Op): number =>
  2 * likeness(entriesOf(one), entriesOf(other)) +
  likeness(exitsOf(one), exitsOf(other)) +
  (one.period === other.period ? 0.5 : 0);
