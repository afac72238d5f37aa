import {useEffect, useRef, useState} from 'react';
import {Keyboard, View} from 'react-native';

import {Common} from '../../core/helpers/Common';
import {LANAGER_STR} from '../../i18n/lookup';
import {ContextualMenu, ContextualMenuHistory, type SavedOffer} from './ContextualMenu';
import {FormInput, type FormInputProps} from './FormInput';

interface MailInputProps extends Pick<FormInputProps, 'field' | 'editable' | 'onBlur'> {
  /** Offered while the field has the focus and no text. */
  saved?: SavedOffer;
}

/** An e-mail field that offers to finish the address, until an at sign is typed. */
export function MailInput({field, saved, editable, onBlur}: MailInputProps) {
  const anchor = useRef<View>(null);
  const [isOpen, setOpen] = useState(false);
  const hasFocus = useRef(false);
  const {text} = field;

  const change = (next: string) => {
    // A text may also change without the focus, as by a password manager. The list would then never close.
    setOpen(hasFocus.current);
    field.change(next);
  };
  useEffect(() => {
    // Android's back button hides the keyboard, but the field keeps the focus.
    const subscription = Keyboard.addListener('keyboardDidHide', () => setOpen(false));
    return () => subscription.remove();
  }, []);

  return (
    <View>
      <FormInput
        placeholder={LANAGER_STR('auth_pls_input_acount')}
        keyboardType="email-address"
        returnKeyType="done"
        autoComplete="off"
        editable={editable}
        boxRef={anchor}
        field={{...field, change}}
        onFocus={() => {
          hasFocus.current = true;
          setOpen(text === '');
        }}
        onBlur={(event) => {
          hasFocus.current = false;
          setOpen(false);
          onBlur?.(event);
        }}
      />
      {isOpen && text !== '' && !Common.isContainAtSymbol(text) && (
        <ContextualMenu anchor={anchor} typed={text} onPress={change} />
      )}
      {isOpen && text === '' && saved && saved.entries.length > 0 && (
        <ContextualMenuHistory anchor={anchor} {...saved} onClose={() => setOpen(false)} />
      )}
    </View>
  );
}
