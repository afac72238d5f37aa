/*
 * Draws one labelled text field of the key form, with an eye button for secrets and a scan button
 * where the caller offers scanning. The text itself belongs to the caller, who passes value and
 * handlers through the remaining props. Only masking and focus are kept here, as they affect
 * nothing but the look of the field.
 */
import {useState, type Ref} from 'react';
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../i18n/lookup';
import type {TextKey} from '../i18n/textKey';
import {isWeb} from '../platform/appInfo';
import {holdsInput} from '../ui/browserInput';
import {SvgImg} from '../ui/images/SvgImg';
import {IconButton} from '../ui/kit/IconButton';
import {Touchable} from '../ui/kit/Touchable';
import {Text} from '../ui/Text';
import {TextInput, type TextInputHandle, type TextInputProps} from '../ui/TextInput';
import {useColours} from '../ui/theme/useColours';

interface KeyInputProps extends Omit<TextInputProps, 'placeholder'> {
  /**
   * Not taken out by name in `KeyInput`, so it travels with the other props to the TextInput and
   * lets the form focus the field.
   */
  ref?: Ref<TextInputHandle>;
  /**
   * Used three times: as the heading, as the accessible name and as the filling of the placeholder
   * text.
   */
  label: string;
  /** Key of a text that the label is filled into. */
  placeholder: TextKey;
  /** Masks the text until the eye is pressed. */
  isSecret?: boolean;
  /**
   * Left out, no scan button is drawn.
   */
  onScan?: () => void;
}

/** One part of an exchange key, typed, pasted or scanned. */
export function KeyInput({label, placeholder, isSecret = false, onScan, ...props}: KeyInputProps) {
  const colours = useColours();
  // `isSecret` is read for this only at the first render. A plain field starts shown and stays so,
  // because it has no eye button to change it.
  const [isShown, setShown] = useState(!isSecret);
  const [isFocused, setFocused] = useState(false);
  const borderColor = isFocused ? colours.primary : colours.input_border;
  // The caller's props are spread first, so those written after them win: an `onFocus`, `onBlur`
  // or `style` from outside has no effect. With `returnKeyType` "next" a submit keeps the focus,
  // so the keyboard stays up until `onSubmitEditing` moves on to the next field; any other value
  // also blurs the field.
  return (
    <View>
      <Text style={[styles.label, {color: colours.lv1_title}]}>{label}</Text>
      <View {...holdsInput} style={[styles.box, {backgroundColor: colours.inputcolor, borderColor}]}>
        <TextInput
          {...props}
          onFocus={() => setFocused(true)}
          onBlur={() => setFocused(false)}
          aria-label={label}
          placeholder={LANAGER_STR(placeholder, label)}
          placeholderTextColor={colours.lv4_title}
          secureTextEntry={!isShown}
          autoCapitalize="none"
          // A browser takes "off" for a sign-in form, and fills in the account's own address and password.
          autoComplete={isSecret && isWeb ? 'new-password' : 'off'}
          importantForAutofill="no"
          autoCorrect={false}
          spellCheck={false}
          submitBehavior={props.returnKeyType === 'next' ? 'submit' : 'blurAndSubmit'}
          style={[styles.input, {color: colours.lv1_title}]}
        />
        {isSecret && (
          <IconButton
            icon={isShown ? 'eye-outline' : 'eye-off-outline'}
            size={20}
            iconColor={colours.lv4_title}
            aria-label={LANAGER_STR('my_api_show_secret', label)}
            aria-pressed={isShown}
            onPress={() => setShown(!isShown)}
          />
        )}
        {onScan && (
          <Touchable aria-label={`${LANAGER_STR('my_scan_name')}: ${label}`} onPress={onScan} style={styles.scan}>
            <SvgImg source="withdraw_scan" style={styles.scanIcon} />
          </Touchable>
        )}
      </View>
    </View>
  );
}

/**
 * `minWidth: 0` lets the input shrink inside the row, so that the buttons stay within the box in a
 * browser. The transparent outline hides the browser's own focus ring, since the border colour
 * already shows the focus.
 */
const styles = StyleSheet.create({
  label: {fontSize: 14, fontWeight: 'bold', marginTop: 20, marginBottom: 8},
  box: {flexDirection: 'row', alignItems: 'center', borderRadius: 6, borderWidth: 1},
  input: {
    flex: 1,
    minWidth: 0,
    height: 48,
    paddingHorizontal: 12,
    fontSize: 14,
    outlineStyle: 'solid',
    outlineColor: 'transparent',
  },
  scan: {width: 44, height: 44, alignItems: 'center', justifyContent: 'center'},
  scanIcon: {width: 20, height: 20},
});
