/** What the service sent, in the types that its readers expect: they need no checks of their own. */

/** A record of the service before it has been read: any key may be missing or of another type. */
export type ServerObject = Record<string, any>;

export const isRecord = (value: unknown): value is ServerObject =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

function numberOfText(text: string): number | string | undefined {
  const number = Number(text);
  if (text.trim() === '' || !Number.isFinite(number)) return undefined;
  // A long id would lose digits as a number.
  return Math.abs(number) <= Number.MAX_SAFE_INTEGER ? number : text;
}

function inTypeOf(sample: unknown, value: unknown): unknown {
  if (sample === undefined || sample === null) return value;
  if (Array.isArray(sample)) return Array.isArray(value) ? value : undefined;
  if (typeof sample === 'object') return isRecord(value) ? value : undefined;
  if (typeof value === typeof sample) return value;
  if (typeof sample === 'string') return typeof value === 'number' ? String(value) : undefined;
  const scalar = typeof value === 'string' ? numberOfText(value) : value;
  if (scalar === undefined || typeof scalar === 'object') return undefined;
  if (typeof sample === 'boolean') return Boolean(scalar);
  return typeof sample === 'number' ? (typeof scalar === 'boolean' ? Number(scalar) : scalar) : undefined;
}

/** The value in the type of `fallback`, such as 2.5 for "2.5"; `fallback` itself when it has no such form. */
export const fitted = <T>(fallback: T, value: unknown): T => (inTypeOf(fallback, value) as T | undefined) ?? fallback;

/** A figure that must not read as 0 when the reply lacks it. */
export function figureOf(value: unknown): number | undefined {
  const figure = fitted(NaN, value);
  return Number.isNaN(figure) ? undefined : figure;
}

/** The entries of `src`, with every field of `sample` present and in its type. */
export function shapedLike<T extends object>(sample: T, src: unknown): T {
  const shaped: ServerObject = isRecord(src) ? {...src} : {};
  for (const [key, fallback] of Object.entries(sample)) shaped[key] = fitted(fallback, shaped[key]);
  return shaped as T;
}

/** Takes the named fields of a reply into a record of any kind, each only in the type that it has there. */
export function takeFields<T extends object>(record: T, reply: ServerObject, ...keys: (keyof T & string)[]) {
  for (const key of keys) record[key] = fitted(record[key], reply[key]);
}

/** False for a reply that lacks its list. The service may send null for an empty one. */
export const isList = (value: unknown): boolean => value === null || Array.isArray(value);

/** The records of a list of the service; none when it sent something else. */
export const entriesOf = (list: unknown): ServerObject[] => (Array.isArray(list) ? list.filter(isRecord) : []);

/** The texts of a list of the service. */
export const textsOf = (list: unknown): string[] =>
  Array.isArray(list) ? list.filter((entry) => typeof entry === 'string') : [];

/** The numbers of a list of the service. Their places count, so one that can't be read stands as 0. */
export const numbersOf = (list: unknown): number[] =>
  Array.isArray(list) ? list.map((entry) => fitted(0, entry)) : [];
