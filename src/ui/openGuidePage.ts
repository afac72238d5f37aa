import {rootNavigate} from '../core/navigation';
import {LANAGER_STR} from '../i18n/lookup';
import type {TextKey} from '../i18n/textKey';
import {Toast} from './Toast';

/** Opens a guide page, never an old copy of it. Without a title the page's own is shown. */
export function openGuidePage(title: TextKey | undefined, address: string | undefined): void {
  if (!address) return Toast.show(LANAGER_STR('common_noopen'));
  const url = `${address}${address.includes('?') ? '&' : '?'}time=${Date.now()}`;
  rootNavigate('WebView', {title: title && LANAGER_STR(title), url});
}
