import {LANAGER_STR} from '../i18n/lookup';
import {couldRead, wasAimed} from './taps';
import {Toast} from './Toast';

/**
 * Whoever presses a button that moves money agrees to what he could read as his finger came down. Where that had only just
 * come, it is told, and the button of this name waits for another tap. Ask it first of all when the press has ended.
 *
 * A question has no figures: whoever moves a mouse or the focus to its answer has seen it.
 */
export function hasBeenRead(button: string, {isQuestion = false} = {}): boolean {
  const isRead = couldRead() || (isQuestion && wasAimed());
  if (!isRead) Toast.show(LANAGER_STR('common_just_shown', button));
  return isRead;
}
