/*
 * Signs a person in with a mail address and a password, typed or picked from the accounts saved on
 * the device. The fields, the filling and the submission come from useLoginPassword; this panel
 * connects them with the inputs. As with the other tab, the page works it through the ref: it
 * checks the agreement, then submits, and it reads the invitation code for the provider buttons.
 */
import {useImperativeHandle} from 'react';
import {StyleSheet, View} from 'react-native';

import {useAppSelector} from '../../core/store/hooks';
import {LANAGER_STR} from '../../i18n/lookup';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {AgreementRow, useAgreement} from '../register/Agreement';
import {LanguageButton} from './LanguageButton';
import {MailInput} from '../form/MailInput';
import {PasswordField} from '../form/PasswordField';
import {useInvitationCode, type SignInPanelProps} from './signInPanel';
import {useLoginPassword} from './useLoginPassword';

/** The tab of the sign-in by e-mail and password. */
export function LoginPasswordPanel({ref, navigation, updateLoginLoading}: SignInPanelProps) {
  const colours = useColours();
  // The fallback stands outside the selector. An empty array made inside would be a new one at
  // each call and would look like a change of the store.
  const entries = useAppSelector(({user}) => user.historyUserInfos) ?? [];
  const form = useLoginPassword({navigation, updateLoginLoading});
  const agreement = useAgreement();
  // The code that the route brought is handed in here, and invite passes the hook's result on to a
  // provider sign-in.
  const invitation = useInvitationCode(navigation.getParam('invite_code'));
  // Rebuilt at each render for want of a dependency list, so the page reaches the current form and
  // invitation.
  useImperativeHandle(ref, () => ({
    loginCheck: agreement.check,
    invite: () => invitation,
    __handleSubmit: () => void form.submit(),
  }));

  const saved = {entries, onPick: form.fillFrom, onManage: () => navigation.push('ManagerPassword')};
  return (
    <View style={styles.panel}>
      <MailInput field={form.mail} saved={saved} />
      <PasswordField field={form.password.field} eye={form.password.eye} />
      <View>
        <View style={styles.row}>
          <AgreementRow agreement={agreement} />
          <LanguageButton />
        </View>
        <Touchable onPress={() => navigation.push('ResetPwd')} style={styles.forgotten}>
          <Text style={[styles.forgottenText, {color: colours.searchfor}]}>{LANAGER_STR('auth_forget_pwd')}</Text>
        </Touchable>
      </View>
    </View>
  );
}

/**
 * The link takes only the width of its text, so a press on the empty space beside it doesn't open
 * the password reset.
 */
const styles = StyleSheet.create({
  panel: {gap: 16},
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12},
  forgotten: {minHeight: 44, justifyContent: 'center', alignSelf: 'flex-start'},
  forgottenText: {fontSize: 13},
});
