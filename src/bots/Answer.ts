import type {Range, StrategyConfig} from '../model/strategyConfig';
import {parameterOf, rangeOf} from '../model/strategyConfig';
import type {VOStrategy} from '../model/VOStrategy';
import type {RecordKey} from './NumberField';

/**
 * An answer of the service with suggested parameters. What it lacks leaves the form as it is, and what the user
 * has edited since it was asked for stays.
 */
export class Answer {
  constructor(
    readonly data: StrategyConfig,
    private readonly record: VOStrategy,
    /** Whether the user has edited the field after the question went out. */
    readonly isOutdated: (key: RecordKey) => boolean,
  ) {}

  value<T>(key: string): T | undefined {
    return parameterOf<T | undefined>(key, this.data, undefined);
  }

  /** A suggested number; nothing for what is missing or no number. */
  number(key: string): number | undefined {
    return numberOf(this.value(key));
  }

  /** A range with two readable bounds. */
  range(key: string): Range | undefined {
    const range = rangeOf(key, this.data);
    const min = numberOf(range?.min);
    const max = numberOf(range?.max);
    return min === undefined || max === undefined ? undefined : {min, max};
  }

  get lastPrice(): number | undefined {
    return numberOf(this.data.systemParam?.lastPrice);
  }

  get atr(): number | undefined {
    return numberOf(this.data.systemParam?.atr);
  }

  get freeSpot(): number | undefined {
    return numberOf(this.data.systemParam?.asset?.freeSpot);
  }

  get riskRate(): number | undefined {
    return numberOf(this.data.dynamicParam?.riskRate);
  }

  /** Puts suggested values into the record under their own names: numbers, flags and lists of numbers. */
  fill(...keys: RecordKey[]): void {
    for (const key of keys) this.put(key, (value) => value);
  }

  /** The same for one number that the form changes on its way, such as by rounding it. */
  put(key: RecordKey, change: (value: number) => number): void {
    if (this.isOutdated(key)) return;
    const record = this.record as unknown as Record<string, unknown>;
    const value = this.value<unknown>(key);
    if (Array.isArray(record[key])) {
      const list = Array.isArray(value) ? value.map(numberOf) : [];
      if (list.length > 0 && !list.includes(undefined)) record[key] = list;
    } else if (typeof record[key] === 'number') {
      const number = numberOf(value);
      if (number !== undefined) record[key] = change(number);
    } else if (value !== undefined && typeof value === typeof record[key]) {
      record[key] = value;
    }
  }
}

/** Nothing for what is missing or no number. */
export function numberOf(value: unknown): number | undefined {
  if (value === undefined || value === null || value === '' || typeof value === 'object') return undefined;
  const number = Number(value);
  return Number.isFinite(number) ? number : undefined;
}
