/*
 * Gets a verification code sent and hands the typed one to the caller. The request's state lives
 * in a hook, apart from the typed text, and the button beside the field draws itself from it:
 * spinner while a request runs, countdown after a success, otherwise a button that sends. With a
 * named account the first request starts by itself; the signed-in user has to press. The code
 * isn't checked with the service here.
 */
import {useEffect, useRef, useState} from 'react';
import {Keyboard, StyleSheet, View} from 'react-native';

import {NIM_GLOBAL_CFG} from '../../core/config';
import {CODE_LENGTH, digitCodeOf} from '../../core/helpers/copiedTexts';
import {NIM_APPMODEL} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {SvgImg} from '../images/SvgImg';
import {ActivityIndicator} from '../kit/ActivityIndicator';
import {Pressable} from '../kit/Pressable';
import {ZKTimeCountDownView} from '../kit/ZKTimeCountDownView';
import {Text} from '../Text';
import {TextInput, type TextInputHandle} from '../TextInput';
import {hairlines} from '../theme/hairlines';
import {useColours} from '../theme/useColours';
import {Toast} from '../Toast';
import {useIsOpen} from '../useIsOpen';
import {PanelCard} from './PanelCard';

interface SafeAuthPnlProps {
  /** Whose code is asked for: an e-mail address or phone number. Without it, the signed-in user's. */
  userAccount?: string;
  /**
   * Called with the full code on confirm, and with nothing on cancel.
   */
  onPress: (code?: string) => void;
}

/** Asks for the verification code that the service sends by mail or phone. */
export function SafeAuthPnl({userAccount, onPress}: SafeAuthPnlProps) {
  const colours = useColours();
  const [code, setCode] = useState('');
  const input = useRef<TextInputHandle>(null);
  const request = useCodeRequest(userAccount);

  // Serves the button and the keyboard's done key. The field keeps only what `digitCodeOf` lets
  // through, so the length is all that is left to check.
  const confirm = () => {
    if (code.length === CODE_LENGTH) {
      onPress(code);
      return;
    }
    input.current?.focus();
    Toast.show(LANAGER_STR('auth_invalid_code'));
  };

  return (
    <PanelCard
      title={LANAGER_STR('auth_safe_pwd')}
      titleSize={16}
      lineColor={colours.assist_line}
      cancel={{label: LANAGER_STR('common_cancel'), color: colours.lv4_title, onPress: () => onPress()}}
      confirm={{label: LANAGER_STR('confirmations'), color: colours.primary, onPress: confirm}}>
      <View style={[styles.rule, {backgroundColor: colours.assist_line}]} />
      <View style={[styles.row, {borderColor: colours.input_border}]}>
        <SvgImg source="register" style={styles.icon} />
        <TextInput
          ref={input}
          value={code}
          onChangeText={(text) => setCode(digitCodeOf(text))}
          onSubmitEditing={confirm}
          autoFocus={Boolean(userAccount)}
          autoCorrect={false}
          contextMenuHidden
          keyboardType="numeric"
          returnKeyType="done"
          placeholder={LANAGER_STR('auth_code')}
          placeholderTextColor={colours.textinput_placeholder_color}
          aria-label={LANAGER_STR('auth_code')}
          style={[styles.input, {color: colours.lv1_title}]}
        />
        <CodeButton request={request} />
      </View>
    </PanelCard>
  );
}

type CodeRequest = ReturnType<typeof useCodeRequest>;

/**
 * Runs the requests for a code and keeps what the button needs to show.
 */
function useCodeRequest(userAccount?: string) {
  const [loading, setLoading] = useState(false);
  /** When a new code may be asked for, and how long that still takes. */
  const [waitEnd, setWaitEnd] = useState(0);
  // In milliseconds. Above 0 the countdown stands in the button's place; at 0 the button is back.
  const [waitLeft, setWaitLeft] = useState(0);
  // Stays true from the first tick on, and gives the button its label for asking again.
  const [isReSend, setReSend] = useState(false);
  const isOpen = useIsOpen();

  const send = async () => {
    const {mail, phone} = NIM_APPMODEL.AuthState.userInfo as {mail?: string; phone?: string};
    // With `||` an empty mail is passed over as well: no mail and phone 123 ask for 123.
    const account = userAccount || mail || phone;
    // Without an account there is nobody to send to, so no spinner starts.
    if (!account) return;
    Keyboard.dismiss();
    setLoading(true);
    try {
      const reply = await WebInterfaceManager.getAuthCode(account);
      // The card may have been closed while the reply was on its way; then it shows no toast and
      // sets no state.
      if (!isOpen()) return;
      // Other codes start no wait, so the button returns at once for another try.
      if (reply.code === 0) {
        Toast.show(LANAGER_STR('auth_send_succ'));
        // Both are set before the spinner ends, so the countdown follows it directly and the
        // button can't be pressed in between.
        setWaitLeft(NIM_GLOBAL_CFG.SMS_CODE_ENABLE_TIME);
        setWaitEnd(Date.now() + NIM_GLOBAL_CFG.SMS_CODE_ENABLE_TIME);
      }
    } finally {
      // Runs after a refusal or a thrown error too, or the spinner would stay for good.
      if (isOpen()) setLoading(false);
    }
  };

  useEffect(() => {
    const first = userAccount ? setTimeout(send, 50) : undefined;
    // A card closed within the 50 ms asks for no code. Without a named account there is no timer,
    // and clearing undefined does nothing.
    return () => clearTimeout(first);
    // The first code is asked for once, when the card opens.
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, []);

  // Takes seconds and stores milliseconds: 3 becomes 3000 and keeps the countdown, 0 ends it.
  const tick = (secondsLeft: number) => {
    setWaitLeft(secondsLeft * 1000);
    setReSend(true);
  };
  return {loading, waitEnd, waitLeft, isReSend, send, tick};
}

/** The button that asks for a code, its spinner, or the seconds until it may be pressed again. */
function CodeButton({request}: {request: CodeRequest}) {
  const colours = useColours();
  // Comes before the wait, as a running request has to hide the button whatever else is set.
  if (request.loading) {
    return (
      <View style={[styles.spinner, {backgroundColor: colours.refresh_bgcolor}]}>
        <ActivityIndicator size={30} color={colours.primary} />
      </View>
    );
  }
  if (request.waitLeft > 0) {
    return (
      <View style={[styles.pill, {backgroundColor: colours.primary}]}>
        <ZKTimeCountDownView
          fontSize={14}
          color={colours.secondary}
          timeDiff={request.waitEnd}
          countDownDidFinished={request.tick}
        />
      </View>
    );
  }
  return (
    <Pressable
      role="button"
      onPress={request.send}
      hitSlop={5}
      style={({pressed}) => [styles.pill, {backgroundColor: colours.searchfor}, pressed && styles.pressed]}>
      <Text numberOfLines={1} style={[styles.pillText, {color: colours.secondary}]}>
        {LANAGER_STR(request.isReSend ? 'auth_re_get_code' : 'auth_get_code')}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  rule: {height: StyleSheet.hairlineWidth},
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 40,
    marginVertical: 25,
    marginHorizontal: 15,
    paddingLeft: 8,
    paddingRight: 3,
    borderWidth: hairlines(2),
    borderRadius: 5,
  },
  icon: {width: 18, height: 18},
  input: {flex: 1, minWidth: 0, height: 40, fontSize: 16, paddingVertical: 0, paddingHorizontal: 7},
  spinner: {width: 34, height: 34, borderRadius: 17, alignItems: 'center', justifyContent: 'center'},
  pill: {
    height: 34,
    minWidth: 65,
    maxWidth: '50%',
    paddingHorizontal: 10,
    borderRadius: 25,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pillText: {fontSize: 12},
  pressed: {opacity: 0.6},
});
