/*
 * Sets a new password for an address that is proved with a mailed code. useResetPassword holds the
 * fields and decides when the buttons are free, while this page builds the request and handles its
 * success. Then the saved password is renewed first, and the page closes with a message.
 */
import {LANAGER_STR} from '../../i18n/lookup';
import type {ScreenProps} from '../../ui/navigationTypes';
import {checkMail} from '../form/formField';
import {closeWith, FormPage, SubmitButton} from '../form/FormPage';
import {FormCode, FormMail, Labelled} from '../form/MailCodeFields';
import {NewPasswordField} from './NewPasswordField';
import {sentPassword} from './passwordDigest';
import {renewSavedPassword} from './saveHistoryUser';
import {deviceFields, setPassword_request} from '../requests';
import {useResetPassword} from './useResetPassword';

/** Sets a new password for the account of an e-mail address. */
export default function ResetPasswordPage({navigation}: ScreenProps<'ResetPwd'>) {
  // BindAccountPanel opens this page without parameters, and then the address starts empty.
  const given = navigation.getParam('userName', '');
  // An account without an address must be able to type one.
  const isLocked = Boolean(navigation.getParam('unEdit')) && checkMail(given) === null;
  const form = useResetPassword(given);

  const handleSubmit = () => {
    // `push` is taken out, so that only the other device fields go into this request.
    const {push: _push, ...device} = deviceFields();
    // Address and password are read once at the press, so the saved entry gets what was sent, even
    // if a field changes meanwhile.
    const mail = form.mail.text;
    const typed = form.password.text;
    void form.submit(
      () => setPassword_request({mail, password: sentPassword(typed), ...device, verification: form.code.text}),
      () => {
        // Gets the password as typed, not the form that sentPassword gives, which may be a digest.
        renewSavedPassword(mail, typed);
        closeWith(navigation, 'auth_resetpwd_succ');
      },
    );
  };

  return (
    <FormPage
      footer={
        <SubmitButton
          label={LANAGER_STR('auth_reset_pwd')}
          disabled={form.buttonDisabled}
          loading={form.isBusy}
          onPress={handleSubmit}
        />
      }>
      <Labelled label="my_contectType_email">
        <FormMail form={form} isLocked={isLocked} />
      </Labelled>
      <Labelled label="auth_pls_input_newpwd">
        <NewPasswordField field={form.password} placeholder={LANAGER_STR('auth_pls_input_newpwd')} />
      </Labelled>
      <Labelled label="auth_code">
        <FormCode form={form} disabled={!form.isValidAccountPwd} />
      </Labelled>
    </FormPage>
  );
}
