import {useContext, useState} from 'react';

import {LANAGER_STR} from '../../i18n/lookup';
import {FormInput, type FormInputProps} from './FormInput';
import {SubmitByEnter} from './submitByEnter';

export interface Eye {
  isShown: boolean;
  toggle: () => void;
}

/** A password with an eye that shows or masks it. An owner that guards the text brings the eye itself. */
export function PasswordField({eye, ...props}: FormInputProps & {eye?: Eye}) {
  const [isOpen, setOpen] = useState(false);
  const {isShown, toggle} = eye ?? {isShown: isOpen, toggle: () => setOpen(!isOpen)};
  return (
    <FormInput
      placeholder={LANAGER_STR('auth_pls_input_pwd')}
      onSubmitEditing={useContext(SubmitByEnter)}
      {...props}
      secureTextEntry={!isShown}
      textSecureEntryProp={{isShow: true, isShowPassword: isShown, onPress: toggle}}
    />
  );
}
