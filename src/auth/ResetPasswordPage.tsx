/*
 * Sends an address, a new password and a mailed code in one request, then shows a toast and goes
 * back. It uses the same mail-code form as registration but signs nobody in. The address can come
 * from the route, and it is locked only if it also passes the address check.
 */
import {useState} from 'react';

import {LANAGER_STR} from '../i18n/lookup';
import type {ScreenProps} from '../ui/navigationTypes';
import {Toast} from '../ui/Toast';
import {checkMail, silently, useField} from './formField';
import {FormPage, SubmitButton} from './FormPage';
import {FormCode, FormMail, Labelled} from './MailCodeFields';
import {NewPasswordField} from './NewPasswordField';
import {sentPassword} from './passwordDigest';
import {checkNewPassword} from './passwordRules';
import {deviceFields, setPassword_request} from './requests';
import {useMailCodeForm} from './useMailCodeForm';

/** Sets a new password for the account of an e-mail address. */
export default function ResetPasswordPage({navigation}: ScreenProps) {
  // Read once, on the first render, and a missing name becomes ''. That fails the address check,
  // so even with `unEdit: true` the field stays open.
  const [given] = useState<string>(() => navigation.getParam('userName') ?? '');
  // An account without an address must be able to type one.
  const isLocked = Boolean(navigation.getParam('unEdit')) && checkMail(given) === null;
  const form = useMailCodeForm(given);
  const password = useField(checkNewPassword, '', silently(checkNewPassword));
  const mayAskForCode = form.mail.isRight && password.isRight;

  const submit = () => {
    // All three checks run before the result is looked at, so one press validates each field, the
    // code included.
    const areRight = [form.mail.validate(), password.validate(), form.code.validate()];
    if (areRight.includes(false)) return;
    // This request goes out without `push`. The other device fields are spread into it unchanged.
    const {push: _push, ...device} = deviceFields();
    void form.submit(
      () =>
        setPassword_request({
          mail: form.mail.text,
          password: sentPassword(password.text),
          ...device,
          verification: form.sentCode(),
        }),
      () => {
        // Reached only through the form's reply callback, so a refused or failed reset leaves the
        // page and its fields as they are.
        Toast.show(LANAGER_STR('auth_resetpwd_succ'));
        navigation.goBack();
      },
    );
  };

  return (
    <FormPage
      footer={
        <SubmitButton
          label={LANAGER_STR('auth_reset_pwd')}
          disabled={!mayAskForCode || !form.code.isRight}
          loading={form.isBusy}
          onPress={submit}
        />
      }>
      <Labelled label="my_contectType_email">
        <FormMail form={form} isLocked={isLocked} />
      </Labelled>
      <Labelled label="auth_pls_input_newpwd">
        <NewPasswordField field={password} placeholder={LANAGER_STR('auth_pls_input_newpwd')} />
      </Labelled>
      <Labelled label="auth_code">
        <FormCode form={form} disabled={!mayAskForCode} />
      </Labelled>
    </FormPage>
  );
}
