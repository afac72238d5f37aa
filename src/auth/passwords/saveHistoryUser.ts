import {setAccountTimeout} from '../../core/accountGuard';
import {EDITION_CFG} from '../../core/config';
import {store} from '../../core/registry';
import {addedHistoryUser, setAuthSet, updateHistoryUserInfos, type HistoryUser} from '../../core/store/slices/user';
import {LANAGER_STR} from '../../i18n/lookup';
import {ActionSheet} from '../../ui/ActionSheet';
import {passesBiometrics} from './biometricCheck';

interface SaveOffer {
  /** The account that has just signed in, with the password as it was typed. */
  currHistoryInfo: HistoryUser;
  historyUserInfos: HistoryUser[] | null;
  dispatch: (action: ReturnType<typeof addedHistoryUser | typeof setAuthSet | typeof updateHistoryUserInfos>) => void;
}

const OFFER_DELAY = 500;

/** The rows of the offer, in their order. */
enum Choice {
  Save,
  Never,
  Later,
}

/** Offers to save the password of a new account; that of a saved one is renewed without a question. */
export function saveHistoryUser({currHistoryInfo, historyUserInfos, dispatch}: SaveOffer): void {
  const others = (historyUserInfos ?? []).filter(({id}) => id !== currHistoryInfo.id);
  if (historyUserInfos && others.length < historyUserInfos.length) {
    dispatch(updateHistoryUserInfos({historyUserInfos: [currHistoryInfo, ...others]}));
    return;
  }
  const choose = async (choice: Choice) => {
    if (choice === Choice.Never) dispatch(setAuthSet({authSet: {isNotSavePassword: true}}));
    if (choice === Choice.Save && (await passesBiometrics())) dispatch(addedHistoryUser({userInfo: currHistoryInfo}));
  };
  setAccountTimeout(
    () =>
      ActionSheet.showActionSheetWithOptions(
        {
          title: LANAGER_STR('auth_save_password_message', EDITION_CFG.DISPLAY_NAME),
          message: '',
          options: (['auth_save_password', 'auth_nosave_password', 'auth_after_save_password'] as const).map((key) =>
            LANAGER_STR(key),
          ),
          cancelButtonIndex: Choice.Later,
        },
        (choice: Choice) => void choose(choice),
      ),
    OFFER_DELAY,
  );
}

/** The offer after a sign-in with a password, unless the person wants none. */
export function offerToSavePassword({id, mail}: {id?: number; mail?: string}, password: string): void {
  const {authSet, historyUserInfos} = store.getState().user;
  if (authSet.isNotSavePassword || !id) return;
  saveHistoryUser({
    currHistoryInfo: {id, username: mail ?? '', password},
    historyUserInfos,
    dispatch: store.dispatch,
  });
}

/** An account has another password: the one that was saved for it would only be refused. */
export function renewSavedPassword(mail: string, password: string): void {
  const {authSet, historyUserInfos} = store.getState().user;
  if (authSet.isNotSavePassword || !historyUserInfos) return;
  const isOf = ({username}: HistoryUser) => username.toLowerCase() === mail.toLowerCase();
  const renewed = historyUserInfos.map((entry) => (isOf(entry) ? {...entry, password} : entry));
  store.dispatch(updateHistoryUserInfos({historyUserInfos: renewed}));
}
