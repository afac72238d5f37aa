/*
 * Walks through the deletion of the signed-in account in fixed steps: confirm, askForCode, the
 * SafeAuth screen, deleteAccount. Each step starts the next only when it succeeds, and the code
 * comes back through the setParams callback given to SafeAuth. Local data is touched only after
 * the service has agreed.
 */
import {useState} from 'react';
import {StyleSheet} from 'react-native';

import {FormPage, SubmitButton} from '../../auth/form/FormPage';
import {passesBiometrics} from '../../auth/passwords/biometricCheck';
import {forThisAccount} from '../../core/accountGuard';
import {isVESPRA} from '../../core/config';
import {NIM_COMMONMANAGER, store} from '../../core/registry';
import {useAppSelector} from '../../core/store/hooks';
import {delHistoryUser, getUserInfo} from '../../core/store/slices/user';
import {LANAGER_STR} from '../../i18n/lookup';
import {ACCOUNT_CANCEL} from '../../net/post';
import {resultOfWrite, tellFailure} from '../../net/writes';
import type {ScreenProps} from '../../ui/navigationTypes';
import {offerChoice} from '../../ui/offerChoice';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';

/** Deletes the account for good, after a confirmation, the device's own check and a code that was sent to its owner. */
export default function LogoutAccountPage({navigation}: ScreenProps<'LogoutAccountPage'>) {
  const {fail_color} = useColours();
  // The defaults cover a missing user, which then ends at the toast about having no contact.
  const {id = 0, mail = '', telegram_id = 0} = useAppSelector(getUserInfo) ?? {};
  const [isDeleting, setDeleting] = useState(false);

  const deleteAccount = async (authCode: string) => {
    setDeleting(true);
    const result = await resultOfWrite('deletion', ACCOUNT_CANCEL({authCode}));
    setDeleting(false);
    // Up to here nothing on the device has changed, so after a failure the person is still signed
    // in and can try again.
    if (result.failure) return tellFailure(result);
    // The sign-out wipes the record by which the saved account is found.
    NIM_COMMONMANAGER.deleAccountData();
    // The id was taken at the render, so it doesn't depend on what the store holds by now.
    store.dispatch(delHistoryUser({userInfo: {id}}));
    NIM_COMMONMANAGER.exitLoginSceen();
    Toast.show(LANAGER_STR('account_cancel_success'));
  };
  const askForCode = async () => {
    // The check takes time, so the focus is tested after it: whoever has left the page meanwhile
    // isn't pulled into the code screen.
    if (!(await forThisAccount(passesBiometrics())) || !navigation.isFocused()) return;
    const setParams = (code: string) => void deleteAccount(code);
    // Mail comes first: with both a mail address and a Telegram id, the code screen gets only the
    // address.
    if (mail) navigation.push('SafeAuth', {email: mail, setParams});
    else if (telegram_id > 0) navigation.push('SafeAuth', {email: '', telegramId: telegram_id, setParams});
    else Toast.show(LANAGER_STR('account_logout_no_contact'));
  };
  // A list with a single choice serves as the confirmation; closing it without choosing starts
  // nothing.
  const confirm = () =>
    offerChoice({choices: [LANAGER_STR('account_logout')], textOf: String, onChoose: () => void askForCode()});

  const warning = [styles.warning, {color: fail_color}];
  return (
    <FormPage
      footer={<SubmitButton label={LANAGER_STR('account_logout_title')} loading={isDeleting} onPress={confirm} />}>
      {!isVESPRA() && <Text style={warning}>{LANAGER_STR('wallet_balance_notice_content')}</Text>}
      <Text style={warning}>{LANAGER_STR('account_logout_content')}</Text>
    </FormPage>
  );
}

const styles = StyleSheet.create({warning: {fontSize: 15, lineHeight: 23}});
