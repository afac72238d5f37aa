import {rootNavigate} from '../core/navigation';
import {NIM_APPMODEL, ZIVERI} from '../core/registry';
import {SetManager} from '../core/SetManager';
import {LANAGER_STR} from '../i18n/lookup';
import {Toast} from '../ui/Toast';

/** The signed-in account has a new address: everything else about it stays. */
export function takeNewMail(mail: string, message: string): void {
  Toast.show(LANAGER_STR(message));
  const {userInfo} = NIM_APPMODEL.AuthState;
  userInfo.mail = mail;
  ZIVERI.SYNC_USERINFO(userInfo);
  openStartTab();
}

export const openStartTab = (): void => rootNavigate(SetManager.instance.initialRouteName);
