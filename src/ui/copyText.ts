import {Common} from '../core/helpers/Common';
import {LANAGER_STR} from '../i18n/lookup';
import {Alert} from './Alert';
import {Toast} from './Toast';

/** Puts a text on the clipboard, and says so. Where that is refused, the text is shown, to be copied by hand. */
export async function copyText(text = ''): Promise<void> {
  if (!text) return;
  if (await Common.copyToClipBoard(text)) Toast.show(LANAGER_STR('common_copy_succ'));
  else await Alert.alert({message: `${LANAGER_STR('copy_refused')}\n\n${text}`, cancelShown: false, isPersonal: true});
}
