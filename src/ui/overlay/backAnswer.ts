import {BackSlot} from './backButton';

const slot = new BackSlot();

/**
 * The one answer to the back button that dialogs, help tips and wheel pickers share: the latest registration
 * replaces the earlier one, and the press goes no further.
 */
export function registerBackAnswer(answer: () => void) {
  slot.register(() => {
    answer();
    return true;
  });
}

/** Ends the answer, whoever registered it. */
export const removeBackAnswer = () => slot.remove();
