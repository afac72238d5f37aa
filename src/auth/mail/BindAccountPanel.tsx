/*
 * Proves an address with a mailed code and the password of the account that holds it, then changes
 * over to that account. The address arrives as the `userName` parameter and goes into
 * useMailCodeForm, which keeps address, code and busy state, while the password is a field beside
 * it. Submitting sends them all in one request, and the reply goes to enterLinkedAccount. There
 * the present account's saved data must be deleted before the sign-in is completed, and the change
 * of account is announced last.
 */
import {StyleSheet} from 'react-native';

import {ExEventEmitter} from '../../core/ExEventEmitter';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {EVENT_CHANGE_ACCOUNT} from '../../core/tables/eventNames';
import {LANAGER_STR} from '../../i18n/lookup';
import {Touchable} from '../../ui/kit/Touchable';
import type {ScreenProps} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {PROVIDER, telegramId} from './accountMail';
import {checkPassword, silently, useField} from '../form/formField';
import {FormPage, SubmitButton} from '../form/FormPage';
import {FormCode, FormMail, Labelled} from '../form/MailCodeFields';
import {PasswordField} from '../form/PasswordField';
import {twiceDigested} from '../passwords/passwordDigest';
import {bind_account_request, deviceFields, type UserReply} from '../requests';
import {completeSignIn} from '../signIn/signInCompletion';
import {useMailCodeForm} from '../form/useMailCodeForm';

/** Signs in to the account that holds the address. The service has merged the present account into it. */
function enterLinkedAccount(reply: UserReply): void {
  // Before the sign-in replaces the user record, which tells which saved account to remove.
  NIM_COMMONMANAGER.deleAccountData();
  // The success page travels along as an option of the sign-in, since nothing in this component
  // navigates after the request.
  completeSignIn(reply, {options: {nextRouteName: 'BindAccountSuccessPanel'}});
  ExEventEmitter.emit(EVENT_CHANGE_ACCOUNT, {});
}

function useBindAccount(address?: string) {
  // An undefined address falls back to the hook's default, an empty text.
  const form = useMailCodeForm(address);
  // This password exists already, so it goes through checkPassword and not through
  // checkNewPassword, which is for new ones.
  const password = useField(checkPassword, '', silently(checkPassword));
  // CreateAccountPanel sends the same request with an invitation code in place of the password.
  // telegramId() gives 0 when the user record holds no id.
  const send = () =>
    bind_account_request({
      ...deviceFields(),
      authCode: form.code.text,
      mail: form.mail.text,
      // Unlike at the sign-in, every edition sends the digest here.
      password: twiceDigested(password.text),
      telegram_id: telegramId(),
    });
  return {form, password, handleSubmit: () => void form.submit(send, enterLinkedAccount)};
}

/** Links the provider's account to the one that holds the address already. */
export default function BindAccountPanel({navigation}: ScreenProps<'BindAccountPanel'>) {
  const colours = useColours();
  const {form, password, handleSubmit} = useBindAccount(navigation.getParam('userName'));
  // Address and password come first, then the code. While either of the two isn't right, both the
  // code button and the submit button stay disabled, even if a code has been typed already.
  const mayAskForCode = form.mail.isRight && password.isRight;

  return (
    <FormPage
      subtitle={LANAGER_STR('my_link_tipstr', PROVIDER)}
      footer={
        <SubmitButton
          label={LANAGER_STR('common_next')}
          disabled={!mayAskForCode || !form.code.isRight}
          loading={form.isBusy}
          onPress={handleSubmit}
        />
      }>
      <Labelled label="my_contectType_email">
        <FormMail form={form} isLocked={Boolean(navigation.getParam('unEdit'))} />
      </Labelled>
      <Labelled label="auth_pls_input_pwd">
        <PasswordField field={password} onFocus={password.resume} />
      </Labelled>
      <Labelled label="auth_code">
        <FormCode form={form} disabled={!mayAskForCode} />
      </Labelled>
      <Touchable onPress={() => navigation.push('ResetPwd')} style={styles.forgotten}>
        <Text style={{color: colours.searchfor}}>{LANAGER_STR('auth_forget_pwd')}</Text>
      </Touchable>
    </FormPage>
  );
}

const styles = StyleSheet.create({
  forgotten: {minHeight: 44, alignSelf: 'flex-start', justifyContent: 'center'},
});
