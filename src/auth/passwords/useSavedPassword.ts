import {useState} from 'react';

import {passesBiometrics} from './biometricCheck';
import {checkPassword, useField, type Field} from '../form/formField';
import type {Eye} from '../form/PasswordField';

/** A character that no keyboard has. */
const STAND_IN = '\uE000';

/**
 * The password of the sign-in, typed or filled in from the saved ones. Until the biometric check is passed, the input
 * holds placeholder characters in place of a filled one: otherwise an edit would make it a typed text, which the eye
 * button shows without a check.
 */
export function useSavedPassword() {
  const password = useField(checkPassword);
  const [isFilled, setFilled] = useState(false);
  const [isShown, setShown] = useState(false);

  const field: Field = {
    ...password,
    text: isFilled && !isShown ? STAND_IN.repeat(password.text.length) : password.text,
    change(text) {
      password.change(text.replaceAll(STAND_IN, ''));
      setFilled(false);
    },
  };
  const toggle = async () => setShown(!isShown && (!isFilled || (await passesBiometrics())));
  const eye: Eye = {isShown, toggle: () => void toggle()};

  return {
    /** The password itself, to be sent. */
    text: password.text,
    field,
    eye,
    fill(saved: string) {
      password.change(saved);
      setFilled(true);
      setShown(false);
    },
  };
}
