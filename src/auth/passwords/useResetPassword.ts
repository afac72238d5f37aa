import {silently, useField} from '../form/formField';
import {checkNewPassword} from './passwordRules';
import {useMailCodeForm} from '../form/useMailCodeForm';

/** What the reset and the registration share: an address, a new password, and the code that proves the address. */
export function useResetPassword(address?: string) {
  const form = useMailCodeForm(address);
  const password = useField(checkNewPassword, '', silently(checkNewPassword));
  const isValidAccountPwd = form.mail.isRight && password.isRight;
  return {...form, password, isValidAccountPwd, buttonDisabled: !isValidAccountPwd || !form.code.isRight};
}
