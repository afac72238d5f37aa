import {useEffect, useRef, useState} from 'react';

import {PasswordField, type PasswordFieldProps} from './PasswordField';
import {passworldMutiConditionValid} from './passwordRules';

/** What lies below must not move away from under a press that takes the focus. */
const PRESS_TIME = 250;

/** The field of a new password. While it has the focus, the rules stand below it, each with its state. */
export function NewPasswordField({onFocus, onBlur, ...props}: PasswordFieldProps) {
  const [isFocused, setFocused] = useState(false);
  const leaving = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(leaving.current), []);
  return (
    <PasswordField
      textContentType="newPassword"
      {...props}
      mutiConditionClip={isFocused ? passworldMutiConditionValid(props.field.text)[1] : undefined}
      onFocus={(event) => {
        clearTimeout(leaving.current);
        setFocused(true);
        onFocus?.(event);
      }}
      onBlur={(event) => {
        leaving.current = setTimeout(() => setFocused(false), PRESS_TIME);
        onBlur?.(event);
      }}
    />
  );
}
