/*
 * Offers values as rows of an action sheet and hands the chosen value, not its index, to the
 * caller. Cancelling calls nothing.
 */
import {LANAGER_STR} from '../i18n/lookup';
import {ActionSheet} from './ActionSheet';

interface Choice<T> {
  title?: string;
  message?: string;
  choices: readonly T[];
  textOf: (choice: T) => string;
  selected?: T;
  onChoose: (choice: T) => void;
}

/** A sheet with one row for each choice, and one that leaves everything as it is. */
export function offerChoice<T>({title = '', message, choices, textOf, selected, onChoose}: Choice<T>): void {
  // The cancel row follows the choices: with 3 choices it has index 3, which the bounds check
  // below drops. A `selected` value that isn't among the choices marks row 0.
  ActionSheet.showActionSheetWithOptions(
    {
      title,
      message,
      options: [...choices.map(textOf), LANAGER_STR('common_cancel')],
      cancelButtonIndex: choices.length,
      selectButtonIndex: selected === undefined ? undefined : Math.max(choices.indexOf(selected), 0),
    },
    (index: unknown) => {
      if (typeof index === 'number' && index >= 0 && index < choices.length) onChoose(choices[index]!);
    },
  );
}
