import {entriesOf, isRecord} from '../model/fitting';
import type {Range, StrategyConfig} from '../model/strategyConfig';
import {parameterOf, rangeOf} from '../model/strategyConfig';
import type {VOStrategy} from '../model/VOStrategy';
import type {VOSymbolInfo} from '../model/VOSymbolInfo';
import {setValue, valueAt, withFirst} from './recordKeys';
import type {RecordKey} from './recordKeys';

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
    /** Whether such an edit was typed into a list's input. The entries that this leaves alone are taken then. */
    private readonly hasSameRest: (key: RecordKey) => boolean = () => false,
  ) {}

  value<T>(key: string): T | undefined {
    return parameterOf<T | undefined>(key, this.data, undefined);
  }

  /** A suggested number; nothing for what is missing or no number. */
  number(key: string): number | undefined {
    return numberOf(this.value(key));
  }

  /** A range with two readable bounds. With `isFixed` it is the kind's own, whatever was asked. */
  range(key: string, isFixed = false): Range | undefined {
    const range = isFixed ? (this.data.defaultConfig?.[key] as Range | undefined) : rangeOf(key, this.data);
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

  get freeFutures(): number | undefined {
    return numberOf(this.data.systemParam?.asset?.freeFutures);
  }

  /** The trading rules of the coins, one entry each. A figure that is missing or no number is 0. */
  get symInfo(): VOSymbolInfo[] {
    return entriesOf(this.data.systemParam?.symInfo).map((entry) => {
      const figure = (key: keyof VOSymbolInfo) => numberOf(entry[key]) ?? 0;
      return {
        symbol: String(entry.symbol ?? ''),
        price: figure('price'),
        atr: figure('atr'),
        accuracy: figure('accuracy'),
        minqty: figure('minqty'),
        val: figure('val'),
      };
    });
  }

  /** Nothing for one below 1, which would allow no bot at all. */
  get maxLeverage(): number | undefined {
    const most = numberOf(this.data.systemParam?.maxLeverage) ?? 0;
    return most >= 1 ? Math.floor(most) : undefined;
  }

  get riskRate(): number | undefined {
    return numberOf(this.data.dynamicParam?.riskRate);
  }

  /**
   * Puts suggested values into the record under their own names: numbers, texts, flags and lists of numbers.
   * "trend" stands for each of its indicators, so an edited one stays while the others are taken.
   */
  fill(...keys: RecordKey[]): void {
    for (const key of keys) {
      if (key === 'trend') this.fill(...this.indicators);
      else this.put(key, (value) => value);
    }
  }

  /** The service suggests indicators only in an answer that has them among the chosen parameters. */
  get hasIndicators(): boolean {
    return isRecord(this.data.swicthParam?.trend);
  }

  private get indicators(): RecordKey[] {
    if (!this.hasIndicators) return [];
    const names = Object.keys(this.record.trend).filter((name) => !name.startsWith('_'));
    return names.map((name) => `trend.${name}` as RecordKey);
  }

  /** The same for one number that the form changes on its way, such as by rounding it. */
  put(key: RecordKey, change: (value: number) => number): void {
    const isOutdated = this.isOutdated(key);
    if (isOutdated && !this.hasSameRest(key)) return;
    const {record} = this;
    const old = valueAt(record, key);
    const value = this.value<unknown>(key);
    if (Array.isArray(old)) {
      const list = Array.isArray(value) ? value.map(numberOf) : [];
      if (list.length === 0 || list.includes(undefined)) return;
      setValue(record, key, isOutdated ? withFirst(list as number[], old[0]) : list);
    } else if (typeof old === 'number') {
      const number = numberOf(value);
      if (number !== undefined) setValue(record, key, change(number));
    } else if (typeof old !== 'object' && typeof value === typeof old) {
      setValue(record, key, value);
    }
  }
}

/** Nothing for what is missing or no number. */
export function numberOf(value: unknown): number | undefined {
  if (value === undefined || value === null || value === '' || typeof value === 'object') return undefined;
  const number = Number(value);
  return Number.isFinite(number) ? number : undefined;
}
