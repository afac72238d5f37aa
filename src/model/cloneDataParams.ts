/** A deep copy of plain data; records of a class come back as plain records. */
export function cloneDataParams<T>(value: T): T {
  if (Array.isArray(value)) return value.map(cloneDataParams) as T;
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(Object.entries(value).map(([key, member]) => [key, cloneDataParams(member)])) as T;
}
