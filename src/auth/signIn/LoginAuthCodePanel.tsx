/*
 * Signs a person in with a mail address and the code sent to it. The hook adds a guarded
 * submission to the mail-and-code form, and the panel draws the fields. The submit button stands
 * outside, on the page, so the panel hands up a handle through its ref. The page must call
 * loginCheck before __handleSubmit, because the submission itself doesn't look at the agreement.
 */
import {useImperativeHandle} from 'react';
import {StyleSheet, View} from 'react-native';

import {useIsOpen} from '../../ui/useIsOpen';
import {AgreementRow, useAgreement} from '../register/Agreement';
import {askForInviter} from './askForInviter';
import {LanguageButton} from './LanguageButton';
import {FormCode, FormMail} from '../form/MailCodeFields';
import {authLogin_request, deviceFields} from '../requests';
import {completeSignIn, entryOptions} from './signInCompletion';
import {useInvitationCode, type SignInPanelProps} from './signInPanel';
import {useMailCodeForm} from '../form/useMailCodeForm';

function useLoginAuthCode({navigation, updateLoginLoading}: Omit<SignInPanelProps, 'ref'>) {
  const form = useMailCodeForm();
  const isOpen = useIsOpen();
  const handleSubmit = async () => {
    // Both validators run before either result is looked at, so both fields can show their
    // message. Joining them with && would skip the code's check after a wrong address.
    const areRight = [form.mail.validate(), form.code.validate()];
    if (form.isBusy || areRight.includes(false)) return;
    updateLoginLoading(true);
    await form.submit(
      () => authLogin_request({mail: form.mail.text, authCode: form.code.text, ...deviceFields()}),
      (reply) => {
        // An answer that comes after the page was left opens no session and asks for no inviter.
        if (!isOpen()) return;
        completeSignIn(reply, {options: entryOptions(navigation)});
        askForInviter(reply);
      },
    );
    // The return in the reply handler leaves only that callback, so the loading mark is taken away
    // for a late answer too.
    updateLoginLoading(false);
  };
  return {...form, handleSubmit};
}

/** The tab of the sign-in by a code sent to the e-mail address. */
export function LoginAuthCodePanel({ref, ...page}: SignInPanelProps) {
  const form = useLoginAuthCode(page);
  const agreement = useAgreement();
  const invitation = useInvitationCode();
  // Without a dependency list the handle is rebuilt at each render, so __handleSubmit sends the
  // text as last drawn and not that of an earlier render.
  useImperativeHandle(ref, () => ({
    loginCheck: agreement.check,
    invite: () => invitation,
    __handleSubmit: () => void form.handleSubmit(),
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
