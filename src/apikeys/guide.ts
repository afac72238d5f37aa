import {rootNavigate} from '../core/navigation';
import {NIM_COMMONMANAGER} from '../core/registry';
import {LANAGER_STR} from '../i18n/lookup';
import {ALERT_BTN_TYPE} from '../ui/Alert';
import {AlertEx} from '../ui/AlertEx';
import {Toast} from '../ui/Toast';

/** Opens a guide document, never an old copy of it. */
export function openGuide(key: string, params: {title?: string} = {}): void {
  const address = NIM_COMMONMANAGER.guideDocs(key);
  if (address) rootNavigate('WebView', {...params, url: `${address}?time=${Date.now()}`});
  else Toast.show(LANAGER_STR('common_noopen'));
}

/** Tells a trouble that must be put right at the exchange, with a way to the guide that shows how. */
export async function offerGuide(trouble: string, key: string): Promise<void> {
  const title = LANAGER_STR('common_title_sweet_label');
  const answer = await AlertEx.ShowHelpTips(trouble, title, LANAGER_STR('common_read'), true);
  if (answer === ALERT_BTN_TYPE.OK) openGuide(key);
}
