import {Keyboard} from 'react-native';

import {Common} from '../core/helpers/Common';
import {ErrorCode} from '../core/tables/errorCodes';
import type {Reply} from '../net/NetManager';
import {checkCode, checkMail, useField} from './formField';
import {showRefusal} from './signInCompletion';
import {useBusy} from './useBusy';
import {useCodeRequest} from './useCodeRequest';

/** A form that proves an e-mail address with a code sent to it. The pages add their own fields and their request. */
export function useMailCodeForm(address = '') {
  const mail = useField(checkMail, address);
  const code = useField(checkCode);
  const codeRequest = useCodeRequest();
  const [isBusy, run] = useBusy();

  /** Sends the form. Whatever goes wrong is told, and a new code may then be asked for at once. */
  const submit = <Answer extends Reply>(send: () => Promise<Answer>, accept: (reply: Answer) => void) => {
    Keyboard.dismiss();
    return run(async () => {
      let isAccepted = false;
      try {
        const reply = await send();
        isAccepted = reply.code === ErrorCode.OK;
        if (isAccepted) accept(reply);
        else showRefusal(reply.code);
      } finally {
        if (!isAccepted) codeRequest.clearSmsCodeLoading();
      }
    });
  };

  return {
    mail,
    code,
    codeRequest,
    isBusy,
    submit,
    /** The code as it is sent. */
    sentCode: () => Common.removeEmpty(code.text),
    askForCode: () => {
      if (mail.validate()) void codeRequest.getAuthCode(mail.text);
    },
  };
}

export type MailCodeForm = ReturnType<typeof useMailCodeForm>;
