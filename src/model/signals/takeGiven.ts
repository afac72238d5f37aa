/**
 * Takes over the given values that are set. 0, the empty text and false leave the default,
 * but for the fields named in `flags`, where false is a value too.
 */
export function takeGiven<T extends object>(record: T, given?: Partial<T> | null, flags: readonly (keyof T)[] = []) {
  for (const key of Object.keys(record) as (keyof T)[]) {
    const value = given?.[key];
    if (value || (value === false && flags.includes(key))) record[key] = value as T[keyof T];
  }
}
