import {ZKLocalization} from './ZKLocalization';

/** The text of a key in the current language, its "%s" filled with the values. */
export const LANAGER_STR = (key: string, ...values: unknown[]): string =>
  ZKLocalization.getInstance().locales(key, ...values);

export const LANAGER = LANAGER_STR;

/** As LANAGER_STR, in English first: for texts on shared pictures. */
export const LANAGER_STR_EN = (key: string, ...values: unknown[]): string =>
  ZKLocalization.getInstance().localesEn(key, ...values);

/**
 * The message of a result code for a toast. Some messages name a thing ("%s already exists") that a
 * toast doesn't know: they get a word that always fits. A reply without a code is a failed request.
 */
export function errorText(code: number | string | undefined): string {
  if (code === undefined) return LANAGER_STR('common_net_error');
  const text = LANAGER_STR(`errorcode.${code}`);
  if (!text.includes('%s')) return text;
  const subject = `errorcode_subject_${code}`;
  const word = LANAGER_STR(subject);
  return LANAGER_STR(`errorcode.${code}`, word === subject ? LANAGER_STR('errorcode_subject') : word);
}
