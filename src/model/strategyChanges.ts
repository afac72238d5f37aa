import type {ServerObject} from './fitting';
import {looselyEqual} from './VOBase';

const isObject = (value: unknown): value is ServerObject => typeof value === 'object' && value !== null;

function entriesMatch(a: ServerObject, b: ServerObject, match: (mine: unknown, theirs: unknown) => boolean): boolean {
  const keys = Object.keys(a);
  return keys.length === Object.keys(b).length && keys.every((key) => Object.hasOwn(b, key) && match(a[key], b[key]));
}

/** Whether two lists or maps hold the same entries; what they hold in turn is compared by identity. */
export const hasSameEntries = (a: object, b: object | null | undefined): boolean =>
  isObject(b) && entriesMatch(a, b, (mine, theirs) => mine === theirs);

/** A copy shares no list or map with its record, so only their contents tell a change. */
const hasSameContent = (a: unknown, b: unknown): boolean =>
  isObject(a) && isObject(b) ? entriesMatch(a, b, hasSameContent) : a === b;

/** The fields that an edit changed, with their new values: the body of an update. Nothing without any. */
export function changedFields(before?: ServerObject | null, after?: ServerObject | null): ServerObject | undefined {
  if (!before || !after) return undefined;
  const changed = Object.keys(before).filter(
    (key) => !looselyEqual(before[key], after[key]) && !hasSameContent(before[key], after[key]),
  );
  return changed.length > 0 ? Object.fromEntries(changed.map((key) => [key, after[key]])) : undefined;
}
