import {useEffect} from 'react';
import {StyleSheet} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {ScreenNavigation, ScreenProps} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';
import {useChangLang} from '../../ui/useChangLang';
import {useIsOpen} from '../../ui/useIsOpen';
import {AgreementRow, useAgreement} from './Agreement';
import {FormPage, SubmitButton} from '../form/FormPage';
import {InvitationSection, useInvitationField, useOpenWithCode} from './InvitationSection';
import {FormCode, FormMail} from '../form/MailCodeFields';
import {NewPasswordField} from '../passwords/NewPasswordField';
import {OtherFormButton} from '../signIn/OtherFormButton';
import {sentPassword} from '../passwords/passwordDigest';
import {ProviderButtons} from '../signIn/ProviderButtons';
import {deviceFields, regist_request} from '../requests';
import {completeSignIn, entryOptions} from '../signIn/signInCompletion';
import {useResetPassword} from '../passwords/useResetPassword';

function useRegister(navigation: ScreenNavigation<'Register'>) {
  const form = useResetPassword();
  const invitation = useInvitationField(navigation.getParam('invite_code'));
  const agreement = useAgreement();
  const isOpen = useIsOpen();

  const handleSubmit = () => {
    if (!agreement.check()) return;
    const password = form.password.text;
    const {channel, ...device} = deviceFields();
    const body = {
      verification: form.code.text,
      invitation: invitation.code,
      mail: form.mail.text,
      password: sentPassword(password),
      ...device,
      channel,
    };
    const message = LANAGER_STR('auth_register_succ');
    void form.submit(
      () => regist_request(body),
      (reply) => {
        if (isOpen()) completeSignIn(reply, {options: entryOptions(navigation), message, password});
        // Whoever left meanwhile has an account all the same.
        else Toast.show(message);
      },
    );
  };
  return {form, invitation, agreement, handleSubmit};
}

/** Makes an account, through a provider or with an e-mail address, and signs in to it. */
export default function RegisterPage({navigation}: ScreenProps<'Register'>) {
  const colours = useColours();
  const language = useChangLang();
  const {form, invitation, agreement, handleSubmit} = useRegister(navigation);
  const [isOpen, toggleOpen] = useOpenWithCode(invitation.code);

  useEffect(() => {
    navigation.setOptions({title: '', headerRight: <OtherFormButton navigation={navigation} route="Login" />});
  }, [navigation, language]);

  return (
    <FormPage
      title={LANAGER_STR('auth_register')}
      givesWay
      footer={
        <SubmitButton
          label={LANAGER_STR('auth_register')}
          disabled={form.buttonDisabled}
          loading={form.isBusy}
          onPress={handleSubmit}
        />
      }>
      <ProviderButtons navigation={navigation} invitation={() => invitation.code} />
      <Text role="heading" style={[styles.heading, {color: colours.lv1_title}]}>
        {LANAGER_STR('auth_login_option_fast')}
      </Text>
      <FormMail form={form} />
      <NewPasswordField field={form.password} />
      <InvitationSection code={invitation.code} onChange={invitation.change} expanded={isOpen} onToggle={toggleOpen} />
      <FormCode form={form} disabled={!form.isValidAccountPwd} />
      <Text style={[styles.note, {color: colours.lv4_title}]}>{LANAGER_STR('auth_register_mail_code')}</Text>
      <AgreementRow agreement={agreement} />
    </FormPage>
  );
}

const styles = StyleSheet.create({
  heading: {fontSize: 16},
  note: {fontSize: 12, lineHeight: 17},
});
