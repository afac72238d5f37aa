import {BackSlot} from './backButton';

const slot = new BackSlot();
let answer: (() => void) | undefined;

/** Runs the stored answer; the press goes no further. */
export function answerBackPress(): true {
  answer?.();
  return true;
}

/** The one answer to the back button that dialogs, help tips and wheel pickers share: the latest one counts. */
export function registerBackAnswer(next: () => void) {
  answer = next;
  slot.register(answerBackPress);
}

/** Ends the answer, whoever registered it. */
export const removeBackAnswer = () => slot.remove();
