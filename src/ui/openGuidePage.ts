import {rootNavigate} from '../core/navigation';
import {LANAGER_STR} from '../i18n/lookup';
import type {TextKey} from '../i18n/textKey';
import {Toast} from './Toast';

/** Opens a guide page under the title, never an old copy of it. */
export function openGuidePage(title: TextKey, address: string | undefined): void {
  if (address) rootNavigate('WebView', {title: LANAGER_STR(title), url: `${address}?time=${Date.now()}`});
  else Toast.show(LANAGER_STR('common_noopen'));
}
