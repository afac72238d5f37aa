import {Common} from '../../core/helpers/Common';
import {checkCode, checkMail, useField} from './formField';
import {useSubmit} from './useBusy';
import {useCodeRequest} from './useCodeRequest';

/** A form that proves an e-mail address with a code sent to it. The pages add their own fields and their request. */
export function useMailCodeForm(address = '') {
  const mail = useField(checkMail, address);
  const code = useField(checkCode);
  const codeRequest = useCodeRequest();
  // After a failure a new code may be asked for at once.
  const {isBusy, submit} = useSubmit(codeRequest.clearSmsCodeLoading);

  return {
    mail,
    code,
    codeRequest,
    isBusy,
    submit,
    /** The code as it is sent. */
    sentCode: () => Common.removeEmpty(code.text),
    __onGetSMSCode: () => {
      if (mail.validate()) void codeRequest.getAuthCode(mail.text);
    },
  };
}

export type MailCodeForm = ReturnType<typeof useMailCodeForm>;
