/*
 * Signs a person in with a mail address and the code sent to it. The panel has no submit button:
 * its parent starts the submission through the ref and learns of the loading state through
 * updateLoginLoading. After validation the form sends the request, and its reply first completes
 * the sign-in and then goes to the question about the inviter.
 */
import {useImperativeHandle} from 'react';
import {StyleSheet, View} from 'react-native';

import {AgreementRow, useAgreement} from './Agreement';
import {LanguageButton} from './LanguageButton';
import {FormCode, FormMail} from './MailCodeFields';
import {authLogin_request, deviceFields} from './requests';
import {askForInviter} from './askForInviter';
import {completeSignIn, entryOptions} from './signInCompletion';
import {useInvitationCode, type SignInPanelProps} from './signInPanel';
import {useMailCodeForm} from './useMailCodeForm';

/** The tab of the sign-in by a code sent to the e-mail address. */
export function LoginAuthCodePanel({ref, navigation, updateLoginLoading}: SignInPanelProps) {
  const form = useMailCodeForm();
  const agreement = useAgreement();
  const invitation = useInvitationCode();

  const submit = async () => {
    const areRight = [form.mail.validate(), form.code.validate()];
    if (areRight.includes(false)) return;
    // Loading starts only after validation, so the early return above has nothing to undo.
    updateLoginLoading(true);
    await form.submit(
      () => authLogin_request({mail: form.mail.text, authCode: form.sentCode(), ...deviceFields()}),
      (reply) => {
        completeSignIn(reply, {options: entryOptions(navigation)});
        askForInviter(reply);
      },
    );
    updateLoginLoading(false);
  };
  // Without a dependency list the handle is renewed after each render, so the parent calls a
  // submit that sees the current fields.
  useImperativeHandle(ref, () => ({
    loginCheck: agreement.check,
    invite: () => invitation,
    __handleSubmit: () => void submit(),
  }));

  return (
    <View style={styles.panel}>
      <FormMail form={form} />
      <FormCode form={form} />
      <View style={styles.row}>
        <AgreementRow agreement={agreement} />
        <LanguageButton />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {gap: 16},
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12},
});
