/*
 * Collects a mail address, a new password, an invitation code and a mailed code, and sends them as
 * one registration. The mail and code fields, the busy state and the sending belong to the shared
 * mail-code form, while password, invitation and agreement are held here and read when the request
 * is built. The reply goes to the common sign-in completion, so a new account needs no second
 * form. The provider buttons get the same invitation code through a callback, which reads it at
 * the time of the call.
 */
import {useEffect} from 'react';
import {StyleSheet} from 'react-native';

import {Common} from '../core/helpers/Common';
import {LANAGER_STR} from '../i18n/lookup';
import type {ScreenProps} from '../ui/navigationTypes';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import {useChangLang} from '../ui/useChangLang';
import {AgreementRow, useAgreement} from './Agreement';
import {silently, useField} from './formField';
import {FormPage, SubmitButton} from './FormPage';
import {InvitationSection, useInvitationField, useOpenWithCode} from './InvitationSection';
import {FormCode, FormMail} from './MailCodeFields';
import {NewPasswordField} from './NewPasswordField';
import {OtherFormButton} from './OtherFormButton';
import {sentPassword} from './passwordDigest';
import {checkNewPassword} from './passwordRules';
import {ProviderButtons} from './ProviderButtons';
import {deviceFields, regist_request} from './requests';
import {completeSignIn, entryOptions} from './signInCompletion';
import {useMailCodeForm} from './useMailCodeForm';

/** Makes an account, through a provider or with an e-mail address, and signs in to it. */
export default function RegisterPage({navigation}: ScreenProps) {
  const colours = useColours();
  const language = useChangLang();
  const form = useMailCodeForm();
  const password = useField(checkNewPassword, '', silently(checkNewPassword));
  const invitation = useInvitationField(navigation.getParam('invite_code'));
  const [isOpen, toggleOpen] = useOpenWithCode(invitation.code);
  const agreement = useAgreement();
  // Gates the code button and the submit button alike, so no code is mailed while the address or
  // the password is still wrong.
  const mayAskForCode = form.mail.isRight && password.isRight;

  // The effect doesn't read `language`. It is a dependency so that the header button is set anew
  // when the language changes, because the header isn't part of what this page renders.
  useEffect(() => {
    const signIn = <OtherFormButton navigation={navigation} route="Login" label="auth_login" />;
    navigation.setOptions({title: '', headerRight: signIn});
  }, [navigation, language]);

  const submit = () => {
    // Without the agreement nothing else is checked, so no field is validated on that press.
    if (!agreement.check()) return;
    // Both checks run before the result is looked at, so one press validates both fields. Joined
    // with `&&`, a wrong address would keep the password from being checked.
    const areRight = [form.mail.validate(), password.validate()];
    if (areRight.includes(false)) return;
    // The service gets the digested password, while the sign-in completion gets it as it was
    // typed.
    void form.submit(
      () =>
        regist_request({
          verification: form.sentCode(),
          invitation: Common.removeEmpty(invitation.code),
          mail: form.mail.text,
          password: sentPassword(password.text),
          ...deviceFields(),
        }),
      (reply) =>
        completeSignIn(reply, {
          options: entryOptions(navigation),
          message: LANAGER_STR('auth_register_succ'),
          password: password.text,
        }),
    );
  };

  return (
    <FormPage
      title={LANAGER_STR('auth_register')}
      givesWay
      footer={
        <SubmitButton
          label={LANAGER_STR('auth_register')}
          disabled={!mayAskForCode || !form.code.isRight}
          loading={form.isBusy}
          onPress={submit}
        />
      }>
      <ProviderButtons navigation={navigation} invitation={() => invitation.code} />
      <Text role="heading" style={[styles.heading, {color: colours.lv1_title}]}>
        {LANAGER_STR('auth_login_option_fast')}
      </Text>
      <FormMail form={form} />
      <NewPasswordField field={password} maxLength={32} />
      <InvitationSection code={invitation.code} onChange={invitation.change} expanded={isOpen} onToggle={toggleOpen} />
      <FormCode form={form} disabled={!mayAskForCode} />
      <Text style={[styles.note, {color: colours.lv4_title}]}>{LANAGER_STR('auth_register_mail_code')}</Text>
      <AgreementRow agreement={agreement} />
    </FormPage>
  );
}

const styles = StyleSheet.create({
  heading: {fontSize: 16},
  note: {fontSize: 12, lineHeight: 17},
});
