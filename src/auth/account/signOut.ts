import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {Alert, ALERT_BTN_TYPE} from '../../ui/Alert';

/** Asks, then signs out and removes the account from the saved ones. `leave` runs just before the sign-out. */
export async function confirmSignOut(leave?: () => void): Promise<void> {
  const answer = await Alert.alert({message: LANAGER_STR('auth_exit_login'), confirmText: LANAGER_STR('auth_logout')});
  if (answer !== ALERT_BTN_TYPE.OK) return;
  leave?.();
  // Before the sign-out, which clears the user record that tells which saved account to remove.
  NIM_COMMONMANAGER.deleAccountData();
  NIM_COMMONMANAGER.exitLoginSceen();
}
