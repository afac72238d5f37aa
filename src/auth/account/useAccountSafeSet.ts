/*
 * Gives the page of saved passwords its list, its switch and its actions. List and switch live in
 * the store, whereas the visible entries and the passed check are local state and end with the
 * page.
 */
import {useState} from 'react';

import {store} from '../../core/registry';
import {useAppSelector} from '../../core/store/hooks';
import {delHistoryUser, setAuthSet, type HistoryUser} from '../../core/store/slices/user';
import {LANAGER_STR} from '../../i18n/lookup';
import {Toast} from '../../ui/Toast';
import {BIOMETRICS_RESP_STATUS, passesBiometrics, showAuthBiometricsPanel} from '../passwords/biometricCheck';

/**
 * The stored flag is the reverse of the switch: switching off, `isOn` false, stores true.
 */
const updateNotSavePassword = (isOn: boolean) => store.dispatch(setAuthSet({authSet: {isNotSavePassword: !isOn}}));

/** Switching the saving off takes a biometric check each time, on devices that have one. */
async function onValueChange(isOn: boolean): Promise<void> {
  if (!isOn) {
    const {status, err} = await showAuthBiometricsPanel();
    // Only FAIL stops the change. NO, from a device without a sensor, goes on without a toast.
    if (status === BIOMETRICS_RESP_STATUS.FAIL) {
      if (err?.message) Toast.show(err.message);
      return;
    }
    if (status === BIOMETRICS_RESP_STATUS.SUCCES) Toast.show(LANAGER_STR('auth_set_close_biometrytype'));
  }
  updateNotSavePassword(isOn);
}

/** The saved passwords. One passed biometric check is enough until the page closes. */
export function useAccountSafeSet() {
  const historyUserInfos = useAppSelector(({user}) => user.historyUserInfos);
  // A flag that was never set counts as saving switched on.
  const checked = useAppSelector(({user}) => user.authSet.isNotSavePassword !== true);
  const [shown, setShown] = useState<HistoryUser['id'][]>([]);
  const [isOpen, setOpen] = useState(false);

  // A failed check drops the action and leaves `isOpen` false, so the next press asks again.
  const guarded = async (action: () => void) => {
    if (!isOpen && !(await passesBiometrics())) return;
    setOpen(true);
    action();
  };
  const isViewCan = ({id}: HistoryUser) => shown.includes(id);
  const viewPassword = (entry: HistoryUser) => {
    // Hiding needs no check. Showing adds to the list as it is after the wait, not to the one of
    // this render.
    if (isViewCan(entry)) setShown(shown.filter((id) => id !== entry.id));
    else void guarded(() => setShown((others) => [...others, entry.id]));
  };
  const delPassword = (userInfo: HistoryUser) => void guarded(() => store.dispatch(delHistoryUser({userInfo})));

  return {historyUserInfos: historyUserInfos ?? [], checked, onValueChange, isViewCan, viewPassword, delPassword};
}
