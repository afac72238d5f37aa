import {useEffect, useRef, useState} from 'react';

import type {FormInputProps} from '../form/FormInput';
import {PasswordField} from '../form/PasswordField';
import {passworldValid} from './passwordRules';

/** The rules stay this long after the field is left, so that a button below doesn't move while it is pressed. */
const PRESS_TIME = 250;

/** The field of a new password. While it has the focus, the rules stand below it in place of its message. */
export function NewPasswordField(props: Omit<FormInputProps, 'onFocus' | 'onBlur'>) {
  const {field} = props;
  const [showsRules, setShowsRules] = useState(false);
  const leaving = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(leaving.current), []);
  return (
    <PasswordField
      textContentType="newPassword"
      {...props}
      mutiConditionClip={showsRules ? passworldValid(field.text).muti : undefined}
      onFocus={() => {
        clearTimeout(leaving.current);
        setShowsRules(true);
        field.resume();
      }}
      onBlur={() => {
        leaving.current = setTimeout(() => setShowsRules(false), PRESS_TIME);
      }}
    />
  );
}
