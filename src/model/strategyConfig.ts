import {Logger} from '../core/helpers/Logger';
import type {VOSymbolInfo} from './VOSymbolInfo';

// Values of any kind: each is the field of `VOStrategy` of that name.
type Parameters = Record<string, unknown>;

export interface Range {
  min: number;
  max: number;
}

/** What the service suggests for a bot, and the bounds within which people may change it. */
export interface StrategyConfig {
  /** Chosen for the inputs just sent. */
  swicthParam: Parameters;
  defaultParam: Parameters;
  /** Further values and ranges, and `klcount`, the candles of the page's chart. */
  defaultConfig: Parameters;
  rangeParam: Record<string, Range>;
  /** What changes with the market, such as `riskRate`, a fraction. */
  dynamicParam: Parameters;
  systemParam: {
    lastPrice: number;
    atr: number;
    asset: {freeSpot: number; freeFutures: number};
    symInfo: VOSymbolInfo[];
    maxLeverage: number;
    sysProfit: unknown;
    sysMargin: unknown;
  };
}

type Config = StrategyConfig | null | undefined;
type Section = Exclude<keyof StrategyConfig, 'systemParam'>;

/**
 * The first value along the path in one of the sections; 0 and false are values. A missing section, or
 * a missing record on the way, ends the search.
 */
function lookUp(operation: string, config: Config, sections: Section[], path: string[]): unknown {
  try {
    for (const section of sections) {
      const value = path.reduce<unknown>((record, key) => (record as Parameters)[key], config![section]);
      if (value !== undefined && value !== null) return value;
    }
  } catch (error) {
    Logger.Warn(`${operation} ${path.length > 1 ? 'key,subkey' : 'key'},error: ${path.join()} ${error}`);
  }
  return undefined;
}

const parameterSections: Section[] = ['swicthParam', 'defaultParam', 'defaultConfig'];

/** A parameter; a key such as "trend.atrMult" leads one level deeper. */
export const parameterOf = <T>(key: string, config: Config, fallback: T): T =>
  (lookUp('getSwicthField', config, parameterSections, key.split('.')) as T | undefined) ?? fallback;

export const subParameterOf = <T>(key: string, subkey: string, config: Config, fallback: T): T =>
  (lookUp('getSwicthField2', config, parameterSections, [key, subkey]) as T | undefined) ?? fallback;

export const rangeOf = (key: string, config: Config): Range | undefined =>
  lookUp('getRangeField', config, ['rangeParam', 'defaultConfig'], [key]) as Range | undefined;

export const dynamicValueOf = (key: string, config: Config): unknown =>
  lookUp('getDynamicField', config, ['dynamicParam', 'defaultParam', 'defaultConfig'], [key]);
