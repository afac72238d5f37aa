import {Decimal} from 'decimal.js';

import {add, plainDecimal, typedNumber} from '../../core/helpers/decimals';

export type Comparison = '>' | '>=' | '<' | '<=' | '==' | '!=';

export interface StepRange {
  max: number | string;
  min: number | string;
  /** Absent or 0 means 1. */
  step?: number | string;
  /** A number is too large when it compares so with `max` (">"), ... */
  maxop?: string;
  /** ... and too small when it compares so with `min` ("<"). */
  minop?: string;
}

const COMPARE: Record<Comparison, (x: number, y: number) => boolean> = {
  '>': (x, y) => x > y,
  '>=': (x, y) => x >= y,
  '<': (x, y) => x < y,
  '<=': (x, y) => x <= y,
  '==': (x, y) => x === y,
  '!=': (x, y) => x !== y,
};

const holds = (x: number, operator: string, y: number) => COMPARE[operator as Comparison]?.(x, y) ?? false;

export const stepOf = ({step}: StepRange): number => Number(step) || 1;

const boundOf = (bound: number | string, missing: number) => (Number.isNaN(Number(bound)) ? missing : Number(bound));

const isAbove = (value: number, range: StepRange) => holds(value, range.maxop || '>', Number(range.max));
const isBelow = (value: number, range: StepRange) => holds(value, range.minop || '<', Number(range.min));

/** What is no number is out of every range. */
export const isOutOfRange = (value: number, range: StepRange): boolean =>
  Number.isNaN(value) || isAbove(value, range) || isBelow(value, range);

/** A number with so many decimals. */
export const writeNumber = (value: number | string, decimals: number): string =>
  Number.isFinite(Number(value)) && value !== '' ? new Decimal(value).toFixed(decimals, Decimal.ROUND_HALF_UP) : '';

/** A value as it came, without an exponent; nothing for a number that is none. */
export function plainText(value: number | string): string {
  if (typeof value === 'string') return value;
  return Number.isFinite(value) ? plainDecimal(value) : '';
}

/**
 * The text one step on, inside the range also after cutting it to its decimals. A text that is no number steps
 * from 0.
 */
export function stepText(text: string, change: number, range: StepRange, decimals: number): string {
  // A bound that the service hasn't told yet holds nothing back.
  const [min, max] = [boundOf(range.min, -Infinity), boundOf(range.max, Infinity)];
  const sum = add(typedNumber(text) || 0, change);
  const unit = new Decimal(10).pow(-decimals);
  let value = new Decimal(Math.max(Math.min(sum, max), min)).toDecimalPlaces(decimals, Decimal.ROUND_HALF_UP);
  if (isAbove(value.toNumber(), range)) {
    value = new Decimal(max).toDecimalPlaces(decimals, Decimal.ROUND_FLOOR);
    // The bound itself may be forbidden.
    if (isAbove(value.toNumber(), range)) value = value.minus(unit);
  }
  if (isBelow(value.toNumber(), range)) {
    value = new Decimal(min).toDecimalPlaces(decimals, Decimal.ROUND_CEIL);
    if (isBelow(value.toNumber(), range)) value = value.plus(unit);
  }
  return value.toFixed(decimals);
}
