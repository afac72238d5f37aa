import {useState} from 'react';

import {LANAGER_STR} from '../i18n/lookup';
import {FormInput, type FormInputProps} from './FormInput';

export interface PasswordFieldProps extends FormInputProps {
  /** Asked before the text is shown; without it the eye shows the text at once. */
  mayReveal?: () => Promise<boolean>;
  /** Change it to mask the text again. */
  maskTurn?: number;
}

/** A password with an eye that shows or masks it. */
export function PasswordField({mayReveal, maskTurn = 0, ...props}: PasswordFieldProps) {
  const [shownInTurn, setShownInTurn] = useState(-1);
  const isShown = shownInTurn === maskTurn;
  const toggle = async () => {
    if (isShown) setShownInTurn(-1);
    else if (!mayReveal || (await mayReveal())) setShownInTurn(maskTurn);
  };
  return (
    <FormInput
      placeholder={LANAGER_STR('auth_pls_input_pwd')}
      {...props}
      secureTextEntry={!isShown}
      textSecureEntryProp={{isShow: true, isShowPassword: isShown, onPress: () => void toggle()}}
    />
  );
}
