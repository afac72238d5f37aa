import {useEffect, useImperativeHandle, useRef} from 'react';
import {Keyboard, StyleSheet, View} from 'react-native';

import {Common} from '../core/helpers/Common';
import {ErrorCode} from '../core/tables/errorCodes';
import {AgreementRow, useAgreement} from './Agreement';
import {CodeField} from './CodeField';
import {checkCode, checkMail, useField} from './formField';
import {LanguageButton} from './LanguageButton';
import {MailInput} from './MailInput';
import {authLogin_request, deviceFields} from './requests';
import {askForInviter, completeSignIn, showRefusal} from './signInCompletion';
import {useInvitationCode, type SignInPanelProps} from './signInPanel';
import {useBusy} from './useBusy';
import {useCodeRequest} from './useCodeRequest';

/** The tab of the sign-in by a code sent to the e-mail address. */
export function LoginAuthCodePanel({ref, navigation, updateLoginLoading}: SignInPanelProps) {
  const mail = useField(checkMail);
  const code = useField(checkCode);
  const codeRequest = useCodeRequest();
  const agreement = useAgreement();
  const invitation = useInvitationCode();
  const [isBusy, run] = useBusy();
  const wasBusy = useRef(false);
  useEffect(() => {
    if (wasBusy.current !== isBusy) updateLoginLoading(isBusy);
    wasBusy.current = isBusy;
  }, [isBusy, updateLoginLoading]);

  const signIn = async () => {
    const authCode = Common.removeEmpty(code.text);
    const reply = await authLogin_request({mail: mail.text, authCode, ...deviceFields()});
    if (reply.code !== ErrorCode.OK) {
      showRefusal(reply.code);
      return false;
    }
    completeSignIn(reply, {options: {nextRouteName: navigation.getParam('nextRouteName')}});
    askForInviter(reply);
    return true;
  };

  const submit = () => {
    Keyboard.dismiss();
    const areRight = [mail.validate(), code.validate()];
    if (areRight.includes(false)) return;
    void run(async () => {
      let isIn = false;
      try {
        isIn = await signIn();
      } finally {
        // A new code may be asked for at once.
        if (!isIn) codeRequest.clearSmsCodeLoading();
      }
    });
  };

  useImperativeHandle(ref, () => ({loginCheck: agreement.check, invite: () => invitation, __handleSubmit: submit}));

  return (
    <View style={styles.panel}>
      <MailInput field={mail} onEndEditing={() => codeRequest.addressLeft(mail.text)} />
      <CodeField
        field={code}
        request={codeRequest}
        disabled={!mail.isRight}
        onAsk={() => mail.validate() && void codeRequest.getAuthCode(mail.text)}
      />
      <View style={styles.row}>
        <AgreementRow agreement={agreement} />
        <LanguageButton />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {gap: 16},
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12},
});
