import {useEffect, useRef, useState} from 'react';
import {Keyboard, StyleSheet, View} from 'react-native';

import {Common} from '../core/helpers/Common';
import {LANAGER_STR} from '../i18n/lookup';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import {FieldMenu, type FieldMenuItem} from './FieldMenu';
import {FormInput, type FormInputProps} from './FormInput';

/** Public mail providers: the international ones first, then those of mainland China. */
export const MAIL_DOMAINS = [
  'gmail.com',
  'outlook.com',
  'hotmail.com',
  'yahoo.com',
  'icloud.com',
  'protonmail.com',
  'qq.com',
  '163.com',
  '126.com',
  'sina.com',
  'foxmail.com',
  'aliyun.com',
];

interface MailInputProps extends FormInputProps {
  /** Offered while the field has the focus and no text. */
  emptyItems?: FieldMenuItem[];
}

/** An e-mail field that offers to finish the address. Until an at sign is typed, each domain is proposed. */
export function MailInput({field, emptyItems = [], onFocus, onBlur, onChangeText, ...props}: MailInputProps) {
  const colours = useColours();
  const anchor = useRef<View>(null);
  const [isOpen, setOpen] = useState(false);
  const hasFocus = useRef(false);
  const {text} = field;

  const change = (next: string) => {
    // Only leaving the field closes the list: without the focus it would stay.
    setOpen(hasFocus.current);
    (onChangeText ?? field.change)(next);
  };
  const close = () => setOpen(false);
  useEffect(() => {
    // Android's back button puts the keyboard away and leaves the focus where it is.
    const subscription = Keyboard.addListener('keyboardDidHide', () => setOpen(false));
    return () => subscription.remove();
  }, []);

  const domainItems = (): FieldMenuItem[] =>
    MAIL_DOMAINS.map((domain) => ({
      key: domain,
      label: (
        <Text numberOfLines={1} style={[styles.typed, {color: colours.lv3_title}]}>
          {text}
          <Text style={{color: colours.lv1_title}}>{`@${domain}`}</Text>
        </Text>
      ),
      onPress: () => change(`${text}@${domain}`),
    }));
  const closing = ({onPress, ...item}: FieldMenuItem): FieldMenuItem => ({
    ...item,
    onPress: () => {
      close();
      onPress();
    },
  });

  const items = text === '' ? emptyItems.map(closing) : Common.isContainAtSymbol(text) ? [] : domainItems();
  return (
    <View>
      <FormInput
        placeholder={LANAGER_STR('auth_pls_input_acount')}
        keyboardType="email-address"
        autoComplete="off"
        {...props}
        boxRef={anchor}
        field={field}
        onChangeText={change}
        onFocus={(event) => {
          hasFocus.current = true;
          setOpen(text === '');
          onFocus?.(event);
        }}
        onBlur={(event) => {
          hasFocus.current = false;
          close();
          onBlur?.(event);
        }}
      />
      {isOpen && items.length > 0 && <FieldMenu anchor={anchor} items={items} />}
    </View>
  );
}

const styles = StyleSheet.create({
  typed: {fontSize: 14, flexShrink: 1},
});
