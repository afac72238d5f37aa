import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import type {Problem} from '../form/formField';

/** What a new password must fulfil, each rule under the key of its text. */
const RULES: [text: TextKey, holds: (password: string) => boolean][] = [
  ['auth_password_condition1', ({length}) => length >= 8 && length <= 32],
  ['auth_password_condition2', (password) => [/[A-Z]/, /[a-z]/, /\d/].every((kind) => kind.test(password))],
  ['auth_password_condition3', (password) => /[_!@#$%]/.test(password)],
];

interface PasswordRule {
  isPass: boolean;
  msg: string;
}

/** Whether all rules hold, and how each stands. */
export function passworldMutiConditionValid(password: string): [isValid: boolean, rules: PasswordRule[]] {
  const rules = RULES.map(([text, holds]) => ({isPass: holds(password), msg: LANAGER_STR(text)}));
  return [rules.every(({isPass}) => isPass), rules];
}

/** The same with the text of the first rule that is broken. */
export function passworldValid(password: string): {isValid: boolean; errorMsg: string; muti: PasswordRule[]} {
  const [isValid, muti] = passworldMutiConditionValid(password);
  return {isValid, errorMsg: muti.find(({isPass}) => !isPass)?.msg ?? '', muti};
}

/** The check of a field that takes a new password. */
export const checkNewPassword = (password: string): Problem => RULES.find(([, holds]) => !holds(password))?.[0] ?? null;
