/** The rules that a form must pass before anything is sent. */
import {hasDecimals, numberText, rangeText} from '../core/helpers/amounts';
import {RISK_STATUS} from '../core/tables/enums';
import type {TextKey} from '../i18n/textKey';
import type {Range} from '../model/strategyConfig';
import {StrategyManager} from '../model/StrategyManager';
import type {VOStrategy} from '../model/VOStrategy';
import type {FieldRule, NumberField} from './NumberField';
import type {RecordKey} from './recordKeys';

export type Purpose = 'launch' | 'update' | 'backTest';

type Before<Key, Ending extends string> = Key extends `${infer Start}${Ending}` ? Start : never;

/** What stands before "_morethan" and "_lessthan" in the two texts of a range. */
export type BoundsKey = Before<TextKey, '_morethan'> & Before<TextKey, '_lessthan'>;

export interface Check {
  fails: () => boolean;
  /** A text key and its values. */
  text: () => [key: TextKey, ...values: unknown[]];
  focus?: NumberField;
  /** The fields that it judges, where that isn't `focus` alone. A running bot may keep them as it has them. */
  of?: readonly RecordKey[];
  /** It only keeps the number in `focus` to its range: a running bot's may also come nearer. */
  isRange?: boolean;
}

/**
 * The two checks of a value's bounds, with the texts of `key` followed by "_morethan" and "_lessthan". What is no
 * number counts as below the range.
 */
export function boundChecks(
  value: number,
  {min, max}: Range,
  key: BoundsKey,
  about: Pick<Check, 'focus' | 'of' | 'isRange'> = {},
): Check[] {
  return [
    {...about, fails: () => !(value >= min), text: () => [`${key}_morethan`, numberText(min)]},
    {...about, fails: () => value > max, text: () => [`${key}_lessthan`, numberText(max)]},
  ];
}

/** A field for whole numbers takes no part of one. */
export const wholeCheck = (field: NumberField, range = field.rule.range!()): Check => ({
  fails: () => field.isWhole && hasDecimals(field.text),
  text: () => ['trade_bot_value_whole', rangeText(range)],
  focus: field,
});

/** The checks of a typed number, by default against its own range. */
export const rangeChecks = (field: NumberField, key: BoundsKey, range = field.rule.range!()): Check[] => [
  wholeCheck(field, range),
  ...boundChecks(field.value, range, key, {focus: field, isRange: true}),
];

/** For a field whose record keeps its last value when it is emptied: 0 fails whatever the range says. */
export function filledChecks(field: NumberField, key: BoundsKey): Check[] {
  return boundChecks(field.value || Number.NaN, field.rule.range!(), key, {focus: field, isRange: true});
}

/**
 * What holds for every field: nothing out of its range is sent, and no text that the record didn't take, as the bot
 * would get another value than the screen shows. A copy may be launched with its leader's value (`copied`), which
 * nobody could correct.
 */
export const fieldCheck = (field: NumberField, purpose: Purpose, copied?: VOStrategy): Check => ({
  fails: () => !field.isStored || !(field.maySend(purpose) || (copied && field.value === field.valueIn(copied))),
  text: () => {
    if (!field.hint) return ['trade_bot_value_number'];
    return [field.isWhole && hasDecimals(field.text) ? 'trade_bot_value_whole' : 'trade_bot_value_range', field.hint];
  },
  focus: field,
  isRange: true,
});

/** Whether a value lies no further from its range than the one before, where 0 stands for none. */
export const isNearer = (value: number, {min}: Range, before: number): boolean =>
  before !== 0 && (value <= min ? value >= before : value <= before);

/**
 * For an amount whose maximum follows from the balance. The check of the balance tells what is too much for a launch,
 * and a back-test spends nothing; only an update has neither.
 */
export const aboveBalance: FieldRule['alsoAllows'] = (value, purpose, {max}) => purpose !== 'update' && value > max;

/**
 * Whether the balance covers the need, both in USDT; else a dialog has said so, in the words of the bot's kind. It names
 * the rows in which to save; `savings` replace those of the kind where the form calls them otherwise.
 */
export async function balanceCovers(
  balance: number,
  need: number,
  {isSpot, isGrid}: Pick<VOStrategy, 'isSpot' | 'isGrid'>,
  ...savings: TextKey[]
): Promise<boolean> {
  const {value, isSure} = await StrategyManager.ins.checkRiskStatus(balance, need, !isSpot, isGrid, ...savings);
  return value === RISK_STATUS.NORMAL && isSure;
}
