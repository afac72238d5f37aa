/*
 * Restarts the app once no request is out, either directly or after the user has agreed to it in a
 * dialog.
 */
import type {TextKey} from '../../i18n/textKey';
import {allowRestart, restartApp} from '../../platform/updates';
import {Alert, LANAGER_STR, NIM_ALERT_BTN_TYPE, NIM_NETMANAGER, Toast} from '../registry';

/** By then every request has ended. */
const LONGEST_WAIT = 16000;

const isRequestOut = () => Object.keys(NIM_NETMANAGER?.ReqActionListCallFun ?? {}).length > 0;

/** A restart would end a write that is out. */
export async function restartWhenIdle(): Promise<void> {
  const limit = Date.now() + LONGEST_WAIT;
  // Looks again every 100 ms; after 16 seconds the restart goes ahead even if a request is still
  // listed.
  while (isRequestOut() && Date.now() < limit) await new Promise((resolve) => setTimeout(resolve, 100));
  await allowRestart();
  await restartApp();
}

/**
 * Shared by all callers: an offer made while the dialog is open returns without a second one.
 */
let isAsking = false;

export async function offerRestart(reason: TextKey): Promise<void> {
  if (isAsking) return;
  isAsking = true;
  const answer = await Alert.alert({message: LANAGER_STR(reason), confirmText: LANAGER_STR('feedback_error_restart')});
  isAsking = false;
  if (answer !== NIM_ALERT_BTN_TYPE.OK) return;
  void Toast.showLoading();
  await restartWhenIdle();
}
