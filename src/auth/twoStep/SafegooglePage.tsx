import {useEffect, useState} from 'react';

import {CODE_LENGTH, withoutBlanks} from '../../core/helpers/copiedTexts';
import {unattended} from '../../core/helpers/unattended';
import {LANAGER_STR} from '../../i18n/lookup';
import {readClipboard} from '../../platform/clipboard';
import type {ScreenProps} from '../../ui/navigationTypes';
import {AuthCodeBoxes} from './AuthCodeBoxes';
import {FormPage, SubmitButton} from '../form/FormPage';
import {mailCode_request} from '../requests';
import {useSecondStep} from './useSecondStep';

/** Six digits on the clipboard are most likely the code copied in the authenticator app. Other texts are ignored. */
async function copiedCode(): Promise<string> {
  const text = withoutBlanks((await readClipboard()) ?? '');
  return /^\d{6}$/.test(text) ? text : '';
}

/** Finishes a sign-in with the code that the authenticator app shows. */
export default function SafegooglePage({navigation}: ScreenProps<'SafegooglePage'>) {
  const {email, isBusy, signIn} = useSecondStep(navigation);
  const [code, setCode] = useState('');

  useEffect(() => {
    navigation.setOptions({title: ''});
    // The code comes from the authenticator app. The mail isn't mentioned on this page, so its failure isn't either.
    if (email) unattended(mailCode_request({mail: email}));
    // The clipboard is read late: a text typed meanwhile stays.
    void copiedCode().then((copied) => setCode((typed) => typed || copied));
  }, [navigation, email]);

  return (
    <FormPage title={LANAGER_STR('auth_google_safe')} subtitle={LANAGER_STR('auth_google_Ma')}>
      <AuthCodeBoxes code={code} onChange={setCode} onComplete={signIn} disabled={isBusy} />
      <SubmitButton
        label={LANAGER_STR('confirmations')}
        disabled={code.length < CODE_LENGTH}
        onPress={() => signIn(code)}
      />
    </FormPage>
  );
}
