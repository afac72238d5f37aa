/*
 * Shows the masked address and starts the change to another one. A press goes through the
 * biometric check, then to SafeAuth, which is handed a callback that takes a code on to
 * EditAccountPanel.
 */
import {StyleSheet} from 'react-native';

import {forThisAccount} from '../../core/accountGuard';
import {showSafeEmailStr} from '../../core/helpers/utils';
import {useAppSelector} from '../../core/store/hooks';
import {LANAGER_STR} from '../../i18n/lookup';
import type {ScreenProps} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {passesBiometrics} from '../passwords/biometricCheck';
import {SubmitButton} from '../form/FormPage';
import {SignPage} from '../form/SignPage';
import {useBusy} from '../form/useBusy';

/** The account's address, masked, and the way to another one. */
export default function EmailDisplayPage({navigation}: ScreenProps) {
  const colours = useColours();
  const mail = useAppSelector(({user}) => user.userInfo?.mail ?? '');
  const [isBusy, run] = useBusy();

  // All of it runs inside `run`, whose busy state the button shows as loading.
  const change = () =>
    run(async () => {
      // passesBiometrics is also true on a device without a sensor. A cancelled, failed, locked or
      // broken-off check gives false, and then nothing is opened. Only a boolean arrives, so the
      // reason for the refusal can't be shown here.
      if (!(await forThisAccount(passesBiometrics()))) return;
      navigation.push('SafeAuth', {
        email: mail,
        // This code is for the present address. It is sent later, together with the code for the new one.
        setParams: (authCode: string) => navigation.push('EditAccountPanel', {userName: '', unEdit: false, authCode}),
      });
    });

  return (
    <SignPage
      sign="email-check"
      footer={<SubmitButton label={LANAGER_STR('my_edit_email')} loading={isBusy} onPress={() => void change()} />}>
      <Text style={[styles.mail, {color: colours.lv1_title}]}>{showSafeEmailStr(mail)}</Text>
    </SignPage>
  );
}

const styles = StyleSheet.create({
  mail: {fontSize: 18, fontWeight: 'bold'},
});
