import {Common} from '../../core/helpers/Common';
import {LANAGER_STR} from '../../i18n/lookup';
import {Toast} from '../../ui/Toast';

/** Puts a code or a link on the clipboard, and says so. */
export function copyText(text: string): void {
  Common.copyToClipBoard(text);
  Toast.show(LANAGER_STR('common_copy_succ'));
}
