/*
 * Takes a code and uses it in one of three ways: it hands it to a `setParams` callback, sends it
 * with a held sign-in, or sends it with a sign-in that also carries the device fields. The route
 * parameters are read once and decide which way is taken, which code is sent on opening and where
 * a resend goes. Completed boxes and the confirm button both lead to `submit`, which ignores calls
 * while a request runs. A refusal leaves the page open for another try.
 */
import {useEffect, useState} from 'react';
import {Keyboard, StyleSheet, View} from 'react-native';

import {Common} from '../core/helpers/Common';
import {Logger} from '../core/helpers/Logger';
import {showSafeEmailStr} from '../core/helpers/utils';
import {ErrorCode} from '../core/tables/errorCodes';
import {LANAGER_STR} from '../i18n/lookup';
import {failureText} from '../net/NetFailure';
import {readClipboard} from '../platform/clipboard';
import {getImgByName} from '../ui/images/getImgByName';
import {Picture} from '../ui/images/Picture';
import {Touchable} from '../ui/kit/Touchable';
import type {ScreenProps} from '../ui/navigationTypes';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import {Toast} from '../ui/Toast';
import {AuthCodeBoxes} from './AuthCodeBoxes';
import {TimeCountDownText} from './CodeButton';
import {CODE_LENGTH} from './formField';
import {FormPage, SubmitButton} from './FormPage';
import {sentPassword} from './passwordDigest';
import {deviceFields, mailCode_request, signin_code2_request, signin_code_request, telegramCode_request} from './requests';
import {completeSignIn, entryOptions, showRefusal} from './signInCompletion';
import {useBusy} from './useBusy';
import {useCodeRequest} from './useCodeRequest';

/** What opens the page: a sign-in that the service holds back, or a page that needs a code for its own request. */
interface SafeAuthParams {
  /**
   * Empty if the opener gives none. Where a code is requested, an address goes before Telegram.
   */
  email: string;
  /** As it was typed. */
  password: string;
  /**
   * 0 if there is none.
   */
  telegramId: number;
  /** The service has sent the code already, and wants it in a request of its own. */
  isSent: boolean;
  /** Gets the code in place of a sign-in. */
  setParams?: (code: string) => void;
}

/**
 * Missing parameters become '' or 0, which the code below treats as absent. `isSent` isn't passed
 * as such: it follows from the error code given as `kind`.
 */
const paramsOf = ({navigation}: ScreenProps): SafeAuthParams => ({
  email: navigation.getParam('email', ''),
  password: navigation.getParam('password', ''),
  telegramId: navigation.getParam('telegramId', 0),
  isSent: navigation.getParam('kind') === ErrorCode.GENERATE_PASSORD_CODE,
  setParams: navigation.getParam('setParams'),
});

function sendFirstCode({email, telegramId, isSent}: SafeAuthParams): void {
  // Nothing is sent if the service has done so already, or if there is neither an address nor a
  // Telegram id to send to.
  if (isSent || !(email || telegramId)) return;
  const sending = email ? mailCode_request({mail: email}) : telegramCode_request({});
  // Nobody waits for this request, so its failure is caught here and only logged. The resend
  // button remains as the way to ask again.
  sending.catch((error: unknown) => Logger.Warn(`No code was sent: ${failureText(error)}`));
}

/** Asks for the six digits that came by mail or Telegram. */
export default function SafeAuthPage(screen: ScreenProps) {
  const {navigation} = screen;
  const colours = useColours();
  // Kept in state so that the object stays the same between renders. The effect below depends on
  // `params`, and a fresh object each time would send another code on every render.
  const [params] = useState(() => paramsOf(screen));
  const {email, password, telegramId, isSent, setParams} = params;
  const [code, setCode] = useState('');
  const [isBusy, run] = useBusy();
  const codeRequest = useCodeRequest();

  useEffect(() => {
    navigation.setOptions({title: ''});
    sendFirstCode(params);
  }, [navigation, params]);

  // Resolves to whether the person is signed in. A refusal is shown here and gives false, while a
  // failed request throws to the caller.
  const signIn = async (authCode: string) => {
    Keyboard.dismiss();
    const who = {mail: email, password: sentPassword(password)};
    // The held sign-in takes the code as a number and no device fields, so '123456' travels as
    // 123456. The other request keeps the string.
    const reply = await (isSent
      ? signin_code2_request({...who, authCode: Number(authCode)})
      : signin_code_request({...who, authCode, ...deviceFields()}));
    if (reply.code === ErrorCode.OK) completeSignIn(reply, {options: entryOptions(navigation), password});
    else showRefusal(reply.code);
    return reply.code === ErrorCode.OK;
  };

  // Takes the text as an argument because the boxes report completion with their own text, and the
  // `code` of the current render may still lack the last character.
  const submit = (text: string) => {
    if (isBusy || text.length < CODE_LENGTH) return;
    if (setParams) {
      // Goes back first, so that a callback which navigates does so from the page below and isn't
      // undone by this call.
      navigation.goBack();
      setParams(text);
      return;
    }
    // Pasted text can hold other characters, and `Number('12a456')` would give NaN.
    if (isSent && !/^\d+$/.test(text)) {
      // It travels as a number there.
      Toast.show(LANAGER_STR('auth_invalid_code'));
      return;
    }
    void run(async () => {
      // Stays false after a refusal and after a throw alike, so `finally` frees the code button in
      // both cases and leaves it alone after a sign-in.
      let isIn = false;
      try {
        isIn = await signIn(text);
      } finally {
        if (!isIn) codeRequest.clearSmsCodeLoading();
      }
    });
  };

  // Follows the same preference as the first code: the address if there is one, otherwise
  // Telegram. With neither, a press does nothing.
  const resend = () => {
    if (Common.isNotEmpty(email)) void codeRequest.getAuthCode(email);
    else if (telegramId > 0) void codeRequest.getTelegramCode();
  };
  const paste = async () => {
    // An empty clipboard leaves the typed code as it is. Other text goes to the boxes without a
    // check here.
    const text = await readClipboard();
    if (text) setCode(text);
  };

  const sentTo = (
    <Text style={[styles.subtitle, {color: colours.lv2_title}]}>
      {`${LANAGER_STR('auth_code_sended')} `}
      <Text style={[styles.mail, {color: colours.lv1_title}]}>{showSafeEmailStr(email)}</Text>
    </Text>
  );
  return (
    <FormPage
      title={LANAGER_STR('auth_safe_pwd')}
      titleSign={telegramId > 0 && <Picture source={getImgByName('telegram_icon')} style={styles.sign} />}
      subtitle={telegramId > 0 ? LANAGER_STR('auth_telegram_code_sended') : sentTo}>
      <AuthCodeBoxes code={code} onChange={setCode} onComplete={submit} disabled={isBusy} />
      <View style={styles.row}>
        <Touchable onPress={paste} style={styles.paste}>
          <Text style={[styles.pasteText, {color: colours.searchfor}]}>{LANAGER_STR('my_paste')}</Text>
        </Touchable>
        {/* The code of a held sign-in is sent with it alone. */}
        {!isSent && <TimeCountDownText {...codeRequest.button} onPress={resend} />}
      </View>
      <SubmitButton
        label={LANAGER_STR('confirmations')}
        disabled={code.length < CODE_LENGTH}
        loading={isBusy}
        onPress={() => submit(code)}
      />
    </FormPage>
  );
}

const styles = StyleSheet.create({
  subtitle: {fontSize: 14, lineHeight: 20},
  mail: {fontWeight: '600'},
  sign: {width: 24, height: 24},
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  paste: {minHeight: 44, minWidth: 44, justifyContent: 'center'},
  pasteText: {fontSize: 14},
});
