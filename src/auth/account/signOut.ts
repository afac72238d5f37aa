import {Alert, NIM_ALERT_BTN_TYPE, NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';

/** Signs out once the person has confirmed it, and takes the account off the saved ones. `leave` runs before. */
export async function confirmSignOut(leave?: () => void): Promise<void> {
  const answer = await Alert.alert({message: LANAGER_STR('auth_exit_login'), confirmText: LANAGER_STR('auth_logout')});
  if (answer !== NIM_ALERT_BTN_TYPE.OK) return;
  leave?.();
  // The sign-out wipes the record by which the saved account is found.
  NIM_COMMONMANAGER.deleAccountData();
  NIM_COMMONMANAGER.exitLoginSceen();
}
