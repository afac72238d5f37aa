import {useCodeField, useMailField} from './formField';
import {useSubmit} from './useBusy';
import {useCodeRequest} from './useCodeRequest';

/** A form that proves an e-mail address with a code sent to it. The pages add their own fields and their request. */
export function useMailCodeForm(address = '') {
  const mail = useMailField(address);
  const code = useCodeField();
  const codeRequest = useCodeRequest();
  // After a failure a new code may be asked for at once.
  const {isBusy, submit} = useSubmit(codeRequest.clearSmsCodeLoading);

  return {
    mail,
    code,
    codeRequest,
    isBusy,
    submit,
    __onGetSMSCode: () => {
      if (mail.validate()) void codeRequest.getAuthCode(mail.text);
    },
  };
}

export type MailCodeForm = ReturnType<typeof useMailCodeForm>;
