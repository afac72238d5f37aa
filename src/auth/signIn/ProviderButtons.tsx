/*
 * Offers the sign-ins through Google, Apple and Telegram above the form. useLogin receives the
 * page's navigation, agreement check and invitation, and returns the press handlers with the flags
 * that the buttons show. The platform decides what is drawn: Apple appears on iOS alone, Google
 * everywhere except on iOS when isVESPRA() holds, and Telegram in every case.
 */
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {isVESPRA} from '../../core/config';
import {LANAGER_STR} from '../../i18n/lookup';
import {isIOS} from '../../platform/appInfo';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {SvgImg} from '../../ui/images/SvgImg';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useLogin, type ProviderForm} from './useLogin';

/** The ways in through somebody else's account, and the divider to the form below. */
export function ProviderButtons(form: ProviderForm) {
  const colours = useColours();
  // The label and the lock follow different flags, so a button may read as processing and still
  // take a press. The Apple button is fed by binanceIsSignedIn and binanceLoginLoading, so a
  // change to those flags shows there.
  const provider = useLogin(form);
  // An element is only a description, so the same one can stand on both sides of the text.
  const line = <View style={[styles.line, {backgroundColor: colours.assist_line}]} />;
  return (
    <View style={styles.buttons}>
      {!(isIOS && isVESPRA()) && (
        <ProviderButton
          sign={<Picture source={getImgByName('login_icon_google_normal')} style={styles.sign} />}
          label={LANAGER_STR(provider.googleIsSignedIn ? 'auth_login_processing' : 'auth_login_google')}
          disabled={provider.googleLoginLoading}
          onPress={provider.__onGoogleLogin}
        />
      )}
      {isIOS && (
        <ProviderButton
          sign={<SvgImg source="login_icon_apple" style={styles.sign} />}
          label={LANAGER_STR(provider.binanceIsSignedIn ? 'auth_login_processing' : 'auth_login_apple')}
          disabled={provider.binanceLoginLoading}
          onPress={provider.__onAppleLogin}
        />
      )}
      <ProviderButton
        sign={<Picture source={getImgByName('telegram_icon')} style={styles.sign} />}
        label={LANAGER_STR('auth_login_telegram')}
        onPress={provider.__onTelegramLogin}
      />
      <View style={styles.divider}>
        {line}
        <Text style={[styles.or, {color: colours.lv4_title}]}>{LANAGER_STR('auth_login_with')}</Text>
        {line}
      </View>
    </View>
  );
}

/**
 * What differs between the providers; the frame and the colours are the same for all.
 */
interface ProviderButtonProps {
  /**
   * A node and not an image name, because Google and Telegram use a Picture and Apple an SvgImg.
   */
  sign: ReactNode;
  label: string;
  /**
   * Left out for Telegram, whose button therefore stays enabled.
   */
  disabled?: boolean;
  onPress: () => void;
}

/**
 * One flag both blocks the press and fades the button, so a locked button can't look ready.
 */
function ProviderButton({sign, label, disabled = false, onPress}: ProviderButtonProps) {
  const colours = useColours();
  return (
    <Touchable
      disabled={disabled}
      onPress={onPress}
      style={[styles.button, {borderColor: colours.input_border}, disabled && styles.muted]}>
      {sign}
      <Text style={[styles.label, {color: colours.lv1_title}]}>{label}</Text>
    </Touchable>
  );
}

/**
 * The radius of 24 is half the height of 48, which makes the ends round; change the two together.
 */
const styles = StyleSheet.create({
  buttons: {gap: 12},
  button: {
    height: 48,
    borderRadius: 24,
    borderWidth: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
  },
  muted: {opacity: 0.5},
  sign: {width: 22, height: 22},
  label: {fontSize: 15},
  divider: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 12, paddingTop: 4},
  line: {width: 60, height: 1},
  or: {fontSize: 13},
});
