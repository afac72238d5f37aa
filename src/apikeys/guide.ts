import {NIM_COMMONMANAGER} from '../core/registry';
import {LANAGER_STR} from '../i18n/lookup';
import {ALERT_BTN_TYPE} from '../ui/Alert';
import {AlertEx} from '../ui/AlertEx';
import {openGuidePage} from '../ui/openGuidePage';

/** Tells a trouble that must be put right at the exchange, with a way to the guide that shows how. */
export async function offerGuide(trouble: string, key: string): Promise<void> {
  const title = LANAGER_STR('common_title_sweet_label');
  const answer = await AlertEx.ShowHelpTips(trouble, title, LANAGER_STR('common_read'), true);
  if (answer === ALERT_BTN_TYPE.OK) openGuidePage(undefined, NIM_COMMONMANAGER.guideDocs(key));
}
