/** The names of the fields that hold a moment, in seconds. A test fails when the world keeps one under another name. */
const MOMENTS = new Set([
  'at',
  'created',
  'end',
  'expire',
  'registered',
  'restUntil',
  'settled',
  'start',
  'stopped',
  'time',
  'until',
]);

type Holder = Record<string, unknown>;

/** Every number that can be reached from the root, with the object that holds it. */
export function* numbersIn(root: object): Generator<{holder: Holder; name: string; value: number}> {
  // A set's loop also visits what is added on the way, and each object only once.
  const holders = new Set([root]);
  for (const holder of holders) {
    for (const [name, value] of holder instanceof Map ? holder.entries() : Object.entries(holder)) {
      if (typeof value === 'number') yield {holder: holder as Holder, name, value};
      else if (value && typeof value === 'object' && !ArrayBuffer.isView(value)) holders.add(value);
    }
  }
}

/**
 * Lets time pass by moving all that has happened, and the start of the market, into the past. The clock itself must
 * stay with the device's: the app counts running times, and ends the span of its log, by its own.
 */
export function age(world: object, seconds: number): void {
  for (const {holder, name, value} of numbersIn(world)) {
    // 0 stands for "never".
    if (MOMENTS.has(name) && value > 0) holder[name] = value - seconds;
  }
}
