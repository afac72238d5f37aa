import {looselyEqual} from './VOBase';
import type {ServerObject} from './VOBase';

/** Whether two lists or maps hold the same entries; what they hold in turn is compared by identity. */
export function hasSameEntries(a: object, b: object | null | undefined): boolean {
  if (!b) return false;
  const keys = Object.keys(a);
  return (
    keys.length === Object.keys(b).length &&
    keys.every(key => Object.hasOwn(b, key) && (a as ServerObject)[key] === (b as ServerObject)[key])
  );
}

/** The fields that an edit changed, with their new values: the body of an update. Nothing without any. */
export function changedFields(before?: object | null, after?: object | null): ServerObject | undefined {
  if (!before || !after) return undefined;
  const old = before as ServerObject;
  const edited = after as ServerObject;
  const changes: ServerObject = {};
  for (const key of Object.keys(old)) {
    if (looselyEqual(old[key], edited[key])) continue;
    if (typeof old[key] === 'object' && old[key] !== null && hasSameEntries(old[key], edited[key])) continue;
    changes[key] = edited[key];
  }
  return Object.keys(changes).length > 0 ? changes : undefined;
}
