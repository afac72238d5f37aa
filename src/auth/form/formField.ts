import {useRef, useState} from 'react';

import {CODE_LENGTH, codeOf, withoutBlanks, withoutOldCode} from '../../core/helpers/copiedTexts';
import {validEmail, validLoginPassword} from '../../core/helpers/utils';
import type {TextKey} from '../../i18n/textKey';

/** What is wrong with a text: the key of its message, '' for a fault without words, null for a right text. */
export type Problem = TextKey | null;
export type Check = (text: string) => Problem;

export function checkMail(text: string): Problem {
  if (!text) return 'auth_pls_input_acount';
  return validEmail(text) ? null : 'auth_invalid_acount';
}

/** For a password that exists already; new ones have rules of their own. */
export function checkPassword(text: string): Problem {
  if (!text) return 'auth_pls_input_pwd';
  return validLoginPassword(text) ? null : '';
}

export function checkCode(text: string): Problem {
  if (!text) return 'auth_pls_code';
  return text.length < CODE_LENGTH ? 'auth_invalid_code' : null;
}

export interface Field {
  text: string;
  /** What the field shows; it lags behind `isRight` until the person has typed or left the field. */
  problem: Problem;
  isRight: boolean;
  /** Takes a new text and says at once what is wrong with it. */
  change(text: string): void;
  /** The person is back in the field: it looks as it does while they type. */
  resume(): void;
  /** The service has refused the text, or another that was sent with it. */
  doubt(): void;
  /** Shows what is wrong, and tells whether the text will do. */
  validate(): boolean;
}

/** The same check without a message: a wrong text only gets a red frame while the person types. */
export const silently =
  (check: Check): Check =>
  (text) =>
    check(text) === null ? null : '';

/**
 * A form's text with its check. Messages are kept by key, so they follow a change of the language.
 * `whileTyping` takes the check's place until the field is left.
 */
export function useField(check: Check, initial = '', whileTyping = check): Field {
  const [text, setText] = useState(initial);
  const [problem, setProblem] = useState<Problem>(null);
  // The field may be left, and checked, before React has drawn the latest text.
  const latest = useRef(initial);
  return {
    text,
    problem,
    isRight: check(text) === null,
    change(next) {
      latest.current = next;
      setText(next);
      setProblem(whileTyping(next));
    },
    resume: () => setProblem(whileTyping(latest.current)),
    doubt: () => setProblem('auth_code_refused'),
    validate() {
      const found = check(latest.current);
      setProblem(found);
      return found === null;
    },
  };
}

const reading = (field: Field, read: (text: string) => string): Field => ({
  ...field,
  change: (text) => field.change(read(text)),
});

export const useMailField = (initial = ''): Field => reading(useField(checkMail, initial), withoutBlanks);

export function useCodeField(initial = ''): Field {
  const field = useField(checkCode, initial);
  return reading(field, (text) => codeOf(withoutOldCode(field.text, text)));
}
