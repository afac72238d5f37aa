import {gotNoAnswer} from '../NetFailure';
import {showFailure} from '../standardCourse';

const SILENT_FAILURES = 6;

/** Failures in a row of the polls: the robot list and the price lists together. */
export const polls = {errorCount: 0};

/** A poll's failed request is shown only after several in a row, and never one without an answer. */
export function pollFailed(error: unknown) {
  if (gotNoAnswer(error)) return;
  polls.errorCount += 1;
  if (polls.errorCount <= SILENT_FAILURES) return;
  polls.errorCount = 0;
  showFailure(error);
}
