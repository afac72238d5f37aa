/** Names for the fields of a bot's record, and for its indicators one level down: "usdt", "trend.fastPeriod". */
import {changedFields} from '../model/strategyChanges';
import type {VOStrategy} from '../model/VOStrategy';
import type {VOTrendStrategy} from '../model/VOTrendStrategy';

export type FieldsOf<T> = {[K in keyof T as T[K] extends (...args: never[]) => unknown ? never : K]: T[K]};
type Trend = FieldsOf<VOTrendStrategy>;

/** The type of each field, by its key. */
export type RecordValues = FieldsOf<VOStrategy> & {[K in keyof Trend as `trend.${K}`]: Trend[K]};

export type RecordKey = keyof RecordValues;

/** The keys of what can be typed: a number, or a list of numbers. */
export type NumberKey = {[K in RecordKey]: RecordValues[K] extends number | number[] ? K : never}[RecordKey];

/** Some fields of a record, as a question carries them. */
export type RecordPart = Partial<Omit<FieldsOf<VOStrategy>, 'trend'>> & {trend?: Partial<Trend>};

type Fields = Record<string, unknown>;

export function valueAt(record: RecordPart, key: RecordKey): unknown {
  return key.split('.').reduce<unknown>((fields, name) => (fields as Fields | undefined)?.[name], record);
}

export function setValue(record: RecordPart, key: RecordKey, value: unknown): void {
  const [name, inner] = key.split('.') as [string, string?];
  const fields = record as Fields;
  if (inner === undefined) fields[name] = value;
  else ((fields[name] ??= {}) as Fields)[inner] = value;
}

export function copyOf(value: unknown): unknown {
  if (Array.isArray(value)) return [...value];
  return value && typeof value === 'object' ? {...value} : value;
}

/** The values of a bot's orders with another first one. Those that were the same as the first one are so again. */
export const withFirst = (orders: readonly number[], first: number): number[] => [
  first,
  ...orders.slice(1).map((value) => (value === orders[0] ? first : value)),
];

/** Copies one field. The two records share no list and no indicators afterwards. */
export const copyValue = (from: RecordPart, to: RecordPart, key: RecordKey): void =>
  setValue(to, key, copyOf(valueAt(from, key)));

/** The fields in which the two records differ. */
export const changedKeys = (before: VOStrategy | undefined, after: VOStrategy | undefined): RecordKey[] =>
  Object.keys(changedFields(before, after) ?? {}) as RecordKey[];

/** Whether the two keys name the same field, or one lies inside the other. */
export const overlaps = (a: RecordKey, b: RecordKey): boolean =>
  a === b || a.startsWith(`${b}.`) || b.startsWith(`${a}.`);
