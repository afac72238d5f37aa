/*
 * Holds the typed or pasted code in `code` and passes it to `submit` when the boxes report it
 * complete or the button is pressed. `submit` gives it to `setParams` if the page was opened with
 * that parameter, otherwise to `signIn` from `useSecondStep`. Codes are asked for in two places,
 * once by the effect on opening and later by `resend`, and `canSend` guards both.
 */
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {CODE_LENGTH, digitCodeOf} from '../../core/helpers/copiedTexts';
import {showSafeEmailStr} from '../../core/helpers/utils';
import {LANAGER_STR} from '../../i18n/lookup';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import type {ScreenProps} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {AuthCodeBoxes} from './AuthCodeBoxes';
import {TimeCountDownText} from '../form/CodeButton';
import {FormPage, SubmitButton} from '../form/FormPage';
import {PasteButton} from '../../ui/kit/PasteButton';
import {abortOpeningCode, sendOpeningCode, useCodeRequest} from '../form/useCodeRequest';
import {useSecondStep} from './useSecondStep';

/**
 * Asks for the six digits that came by mail or Telegram. They finish a sign-in that the service holds back, or go
 * to the parameter `setParams` of a page that needs them for its own request.
 */
export default function SafeAuthPage({navigation}: ScreenProps<'SafeAuth'>) {
  const colours = useColours();
  const codeRequest = useCodeRequest();
  const {email, isSent, isBusy, signIn} = useSecondStep(navigation, codeRequest.clearSmsCodeLoading);
  const [code, setCode] = useState('');
  const isTelegram = navigation.getParam('telegramId', 0) > 0;
  // False when the service has already sent a code by itself, and when there is neither a mail nor
  // a Telegram id to send one to. An empty `email` with `telegramId` 5 still gives true.
  const canSend = !isSent && (email !== '' || isTelegram);

  useEffect(() => {
    navigation.setOptions({title: ''});
    // `email` is fixed at the first render, so typing digits renders the page again without asking
    // for another code.
    if (canSend) sendOpeningCode(email);
  }, [navigation, canSend, email]);

  const submit = (text: string) => {
    const setParams = navigation.getParam('setParams');
    if (!setParams) return signIn(text);
    // Leaving comes first: called after `setParams`, `goBack` would close a page that `setParams`
    // had just opened.
    navigation.goBack();
    setParams(text);
  };
  const resend = () => {
    if (!canSend) return;
    abortOpeningCode();
    // The mail wins when both are known. The Telegram branch is reached only with an empty mail,
    // and `canSend` has then proved that there is a Telegram id.
    void (email ? codeRequest.getAuthCode(email) : codeRequest.getTelegramCode());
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
      titleSign={isTelegram && <Picture source={getImgByName('telegram_icon')} style={styles.sign} />}
      subtitle={isTelegram ? LANAGER_STR('auth_telegram_code_sended') : sentTo}>
      <AuthCodeBoxes code={code} onChange={setCode} onComplete={submit} disabled={isBusy} />
      <View style={styles.row}>
        <PasteButton disabled={isBusy} onPaste={(text) => setCode(digitCodeOf(text))} />
        <TimeCountDownText {...codeRequest.button} onPress={resend} />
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
});
