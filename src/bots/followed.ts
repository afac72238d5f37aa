/** What an answer has changed, of the figures that a person had before him when he tapped. */
import type {VOStrategy} from '../model/VOStrategy';
import type {NumberField} from './NumberField';
import {changedKeys} from './recordKeys';
import type {RecordKey} from './recordKeys';

/** What the form showed and would have sent at one moment. */
export interface Shown {
  order: VOStrategy;
  /** The numbers in the inputs. */
  typed: Map<NumberField, number>;
}

/** They follow the price of the coin: a small move of the market changes nothing that was decided. */
const PRICE_LIMITS: readonly RecordKey[] = ['high', 'low'];
const SMALL_MOVE = 0.01;

const isSmallMove = (before: number, after: number): boolean =>
  Math.abs(after - before) <= SMALL_MOVE * Math.max(Math.abs(before), Math.abs(after));

/** The last entry stands for all further orders, and entries beyond the last order for nothing. */
export function hasSameOrders(count: number, before: number[], after: number[]): boolean {
  const entryAt = (list: number[], place: number) => list[Math.min(place, list.length - 1)];
  return Array.from({length: Math.max(1, count)}).every((_, at) => entryAt(before, at) === entryAt(after, at));
}

/** Whether a field reads the same to people in both records. */
export function looksSame(key: RecordKey, before: VOStrategy, after: VOStrategy): boolean {
  switch (key) {
    case 'high':
    case 'low':
      return isSmallMove(before[key], after[key]);
    case 'USDTLimit':
      // A total in dollars is shown without cents.
      return Math.round(before[key]) === Math.round(after[key]);
    case 'multiply':
    case 'margin':
    case 'profit':
      // A basket has no orders, but a weight for each coin.
      return hasSameOrders(after.orderCount || after[key].length, before[key], after[key]);
    default:
      return Object.is(before[key as keyof VOStrategy], after[key as keyof VOStrategy]);
  }
}

/**
 * The fields of the record that read differently now. `unseen` names those that no row shows: the service works them out
 * of the others.
 */
export function followedKeys(before: Shown, after: Shown, unseen: readonly RecordKey[]): RecordKey[] {
  const typed = [...after.typed].filter(([field, now]) => {
    const old = before.typed.get(field) ?? now;
    return !Object.is(old, now) && !(PRICE_LIMITS.includes(field.rule.keys[0]!) && isSmallMove(old, now));
  });
  const sent = changedKeys(before.order, after.order);
  return [
    ...typed.flatMap(([{rule}]) => rule.keys),
    ...sent.filter((key) => !unseen.includes(key) && !looksSame(key, before.order, after.order)),
  ];
}
