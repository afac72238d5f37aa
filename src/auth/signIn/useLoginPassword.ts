/*
 * Checks the typed mail and password, sends them, and chooses the next step by the reply's code.
 * `submit` does the sending and hands the reply to `take`, which finishes the sign-in, opens a
 * page for a second proof, or shows the refusal. `fillFrom` puts a saved account into the same two
 * fields.
 */
import {useRef} from 'react';
import {Keyboard} from 'react-native';

import type {HistoryUser} from '../../core/store/slices/user';
import {ErrorCode} from '../../core/tables/errorCodes';
import {LANAGER_STR} from '../../i18n/lookup';
import {isNetFailure} from '../../net/NetFailure';
import {showFailure} from '../../net/standardCourse';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {Toast} from '../../ui/Toast';
import {useIsOpen} from '../../ui/useIsOpen';
import {useMailField} from '../form/formField';
import {sentPassword} from '../passwords/passwordDigest';
import {deviceFields, login_request, type UserReply} from '../requests';
import {completeSignIn, entryOptions, showRefusal} from './signInCompletion';
import {useSavedPassword} from '../passwords/useSavedPassword';

interface PasswordSignIn {
  navigation: ScreenNavigation;
  updateLoginLoading: (isLoading: boolean) => void;
}

/** The rules of the sign-in by password. */
export function useLoginPassword({navigation, updateLoginLoading}: PasswordSignIn) {
  const mail = useMailField();
  const password = useSavedPassword();
  // A ref changes at once, whereas the page's loading state shows only after a render. A second
  // press in between is thus stopped by `submit`.
  const isOut = useRef(false);
  const isOpen = useIsOpen();

  const setBusy = (isBusy: boolean) => {
    isOut.current = isBusy;
    updateLoginLoading(isBusy);
  };

  const fillFrom = (saved: HistoryUser) => {
    mail.change(saved.username);
    password.fill(saved.password ?? '');
    Keyboard.dismiss();
  };

  const take = (reply: UserReply) => {
    const options = entryOptions(navigation);
    // The second page gets the password as typed, not the form that was sent, along with the wish
    // where to go afterwards.
    const typed = {email: mail.text, password: password.text, ...options};
    switch (reply.code) {
      case ErrorCode.OK:
        completeSignIn(reply, {options, password: password.text});
        return;
      case ErrorCode.USER_TWICE_AUTH:
        navigation.push('SafeAuth', typed);
        return;
      case ErrorCode.GENERATE_PASSORD_CODE:
        navigation.push('SafeAuth', {...typed, kind: ErrorCode.GENERATE_PASSORD_CODE});
        return;
      case ErrorCode.USER_GOOGLE_AUTH:
        navigation.push('SafegooglePage', typed);
        return;
      default:
        showRefusal(reply.code);
    }
  };

  const submit = async () => {
    if (isOut.current) return;
    Keyboard.dismiss();
    // Both checks run before either result is looked at. Joined with `&&`, a wrong mail would
    // leave the password unchecked.
    const areRight = [mail.validate(), password.field.validate()];
    if (areRight.includes(false)) return;

    setBusy(true);
    try {
      const reply = await login_request({mail: mail.text, password: sentPassword(password.text), ...deviceFields()});
      if (isOpen()) take(reply);
    } catch (error) {
      if (isNetFailure(error) && error.timedOut) Toast.show(LANAGER_STR('common_timeout'));
      else showFailure(error);
    } finally {
      // Runs after refusals and failures as well; otherwise `isOut` would block each later try.
      setBusy(false);
    }
  };

  return {mail, password, fillFrom, submit};
}
