import type {KeyPattern, TextKey} from './textKey';
import {ZKLocalization} from './ZKLocalization';

/** The text of a key in the current language, its "%s" filled with the values. */
export const LANAGER_STR = (key: TextKey, ...values: unknown[]): string =>
  ZKLocalization.getInstance().locales(key, ...values);

export const LANAGER = LANAGER_STR;

/** As LANAGER_STR, in English first: for texts on shared pictures, which take it from `useEnglish`. */
export const LANAGER_STR_EN = (key: TextKey, ...values: unknown[]): string =>
  ZKLocalization.getInstance().localesEn(key, ...values);

/** Whether a key that was put together at run time has a text. */
export const isTextKey = (key: string): key is TextKey => ZKLocalization.getInstance().has(key);

/**
 * The text of a key made from a number or a name that the service sent, or `neutral` when there is
 * none: the service may be newer than the app. `neutral` is a finished text, not a key.
 */
export function textOr<Pattern extends string>(
  key: KeyPattern<Pattern>,
  neutral: string,
  ...values: unknown[]
): string {
  const made: string = key;
  return isTextKey(made) ? LANAGER_STR(made, ...values) : neutral;
}

/** Why a key can't be deleted yet. The text has a place for the key's name, which nobody knows here. */
export const runningBotsHint = (): string => LANAGER_STR('errorcode.30007', '').replace(/ {2,}/g, ' ').trim();

/** The neutral word for a state or a kind that the app doesn't know. */
export const unknownWord = (): string => LANAGER_STR('common_unknown');

/**
 * The message of a result code. Some messages name a thing ("%s already exists"): without a `subject`
 * they get a word that always fits. A reply without a code, or with -1, is a failed request.
 */
export function errorText(code: number | string | null | undefined, subject?: string): string {
  if (code === undefined || code === null || Number(code) === -1) return LANAGER_STR('common_net_error');
  const thing = subject ?? textOr(`errorcode_subject_${code}`, LANAGER_STR('errorcode_subject'));
  return textOr(`errorcode.${code}`, LANAGER_STR('errorcode_unknown', code), thing);
}
