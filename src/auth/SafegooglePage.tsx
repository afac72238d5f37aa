/*
 * Signs in with an address, a password and the code of the authenticator app. On opening it also
 * requests a mailed code if there is an address, and fills the boxes from the clipboard. Completed
 * boxes and the confirm button share `submit`. An accepted reply goes to the common sign-in
 * completion, and a refusal is shown while the page stays.
 */
import {useEffect, useState} from 'react';
import {Keyboard} from 'react-native';

import {Logger} from '../core/helpers/Logger';
import {ErrorCode} from '../core/tables/errorCodes';
import {LANAGER_STR} from '../i18n/lookup';
import {failureText} from '../net/NetFailure';
import {readClipboard} from '../platform/clipboard';
import type {ScreenProps} from '../ui/navigationTypes';
import {AuthCodeBoxes} from './AuthCodeBoxes';
import {CODE_LENGTH} from './formField';
import {FormPage, SubmitButton} from './FormPage';
import {sentPassword} from './passwordDigest';
import {deviceFields, mailCode_request, signin_code_request} from './requests';
import {completeSignIn, entryOptions, showRefusal} from './signInCompletion';
import {useBusy} from './useBusy';

/** Whoever comes from the authenticator app has most likely copied the code. Any other text is none of ours. */
async function copiedCode(): Promise<string> {
  // Spaces around the code are dropped, so ' 123456 ' gives '123456'. Both '1234567' and '123 456'
  // fail the test and give ''.
  const text = (await readClipboard()).trim();
  return /^\d{6}$/.test(text) ? text : '';
}

/** Finishes a sign-in with the code that the authenticator app shows. */
export default function SafegooglePage({navigation}: ScreenProps) {
  const [mail] = useState<string>(() => navigation.getParam('email', ''));
  const [password] = useState<string>(() => navigation.getParam('password', ''));
  const [code, setCode] = useState('');
  const [isBusy, run] = useBusy();

  useEffect(() => {
    navigation.setOptions({title: ''});
    if (mail) {
      // Not awaited, and a failure is only logged, so it holds up neither the page nor the code
      // from the app.
      mailCode_request({mail}).catch((error: unknown) => Logger.Warn(`No code was sent: ${failureText(error)}`));
    }
    // What was typed meanwhile stays.
    void copiedCode().then((copied) => setCode((typed) => typed || copied));
  }, [navigation, mail]);

  const submit = (authCode: string) => {
    // Completed boxes and a press on the button can both call this, so a call during a running
    // request is dropped.
    if (isBusy || authCode.length < CODE_LENGTH) return;
    Keyboard.dismiss();
    void run(async () => {
      // `run` covers the whole exchange, and `isBusy` disables the boxes meanwhile. The password
      // is digested for the request only: the completion below gets it as it was typed.
      const reply = await signin_code_request({mail, password: sentPassword(password), authCode, ...deviceFields()});
      if (reply.code === ErrorCode.OK) completeSignIn(reply, {options: entryOptions(navigation), password});
      else showRefusal(reply.code);
    });
  };

  return (
    <FormPage title={LANAGER_STR('auth_google_safe')} subtitle={LANAGER_STR('auth_google_Ma')}>
      <AuthCodeBoxes code={code} onChange={setCode} onComplete={submit} disabled={isBusy} />
      <SubmitButton
        label={LANAGER_STR('confirmations')}
        disabled={code.length < CODE_LENGTH}
        loading={isBusy}
        onPress={() => submit(code)}
      />
    </FormPage>
  );
}
