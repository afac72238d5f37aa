import {AccountsManage} from '../../core/AccountsManage';
import {rootNavigate} from '../../core/navigation';
import {NIM_APPMODEL, store, ZIVERI} from '../../core/registry';
import {SetManager} from '../../core/SetManager';
import {updateHistoryUserInfos} from '../../core/store/slices/user';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {Toast} from '../../ui/Toast';

/** The sign-in provider whose accounts may have no address. */
export const PROVIDER = 'Telegram';

export const telegramId = (): number => store.getState().user.userInfo?.telegram_id ?? 0;

/** The signed-in account has a new address: everything else about it stays. Its form makes way for the start tab. */
export function takeNewMail(navigation: ScreenNavigation, mail: string, message: TextKey): void {
  Toast.show(LANAGER_STR(message));
  const {userInfo} = NIM_APPMODEL.AuthState;
  userInfo.mail = mail;
  NIM_APPMODEL.AuthState.setUserInfo(userInfo);
  ZIVERI.SYNC_USERINFO(userInfo);
  // The next sign-in is offered the new address.
  AccountsManage.setUserItem(userInfo);
  const saved = store.getState().user.historyUserInfos;
  const historyUserInfos = saved?.map((entry) => (entry.id === userInfo.id ? {...entry, username: mail} : entry));
  if (historyUserInfos) store.dispatch(updateHistoryUserInfos({historyUserInfos}));
  // Whoever left the form meanwhile stays where they are.
  if (navigation.isFocused()) openStartTab();
}

export const openStartTab = (): void => rootNavigate(SetManager.instance.initialRouteName);
