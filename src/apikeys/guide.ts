import {rootNavigate} from '../core/navigation';
import {NIM_COMMONMANAGER} from '../core/registry';
import {LANAGER_STR} from '../i18n/lookup';
import {Toast} from '../ui/Toast';

/** The address of a guide document, never an old copy of it; nothing when there is no such guide. */
export function guideAddress(key: string): string | undefined {
  const address = NIM_COMMONMANAGER.guideDocs(key);
  return address && `${address}?time=${Date.now()}`;
}

export function openGuide(key: string): void {
  const url = guideAddress(key);
  if (url) rootNavigate('WebView', {title: LANAGER_STR('my_api_op_guide'), url});
  else Toast.show(LANAGER_STR('common_noopen'));
}
