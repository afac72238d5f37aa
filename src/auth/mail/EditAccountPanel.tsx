/*
 * Moves the account to a new address with two codes, one for the present address and one for the
 * new. The first may come from the page before as `authCode`, so its field stays hidden unless it
 * is missing or a code is refused. Each code has its own useCodeRequest and so its own countdown.
 * A refusal goes through useTwoCodes, which marks the doubtful fields.
 */
import {useState} from 'react';

import {showSafeEmailStr} from '../../core/helpers/utils';
import {useAppSelector} from '../../core/store/hooks';
import {LANAGER_STR} from '../../i18n/lookup';
import type {ScreenNavigation, ScreenProps} from '../../ui/navigationTypes';
import {takeNewMail} from './accountMail';
import {CodeField} from '../form/CodeField';
import {useCodeField} from '../form/formField';
import {FormPage, SubmitButton} from '../form/FormPage';
import {FormCode, FormMail, Labelled} from '../form/MailCodeFields';
import {edit_account_request} from '../requests';
import {useCodeRequest} from '../form/useCodeRequest';
import {useMailCodeForm} from '../form/useMailCodeForm';
import {useTwoCodes} from '../form/useTwoCodes';

function useEditAccount(navigation: ScreenNavigation<'EditAccountPanel'>) {
  const form = useMailCodeForm(navigation.getParam('userName'));
  const presentMail = useAppSelector(({user}) => user.userInfo?.mail ?? '');
  const presentCode = useCodeField(navigation.getParam('authCode'));
  const presentRequest = useCodeRequest();
  // It compares refused texts by place, so the order of the two fields must stay the same. If
  // 111111 and 222222 are refused, both are marked; if only the second is then changed and the
  // refusal comes again, only the first is marked.
  const markCode = useTwoCodes(presentCode, form.code);
  // It was typed on the page before. If it is refused, it can be mended here.
  const [showsBoth, setShowsBoth] = useState(presentCode.text === '');

  const send = () =>
    edit_account_request({authCode: presentCode.text, authCodeNew: form.code.text, mail: form.mail.text});
  const handleSubmit = () =>
    void form.submit(
      send,
      (reply) => takeNewMail(navigation, reply.mail || form.mail.text, 'trade_bot_edit_succ'),
      (result) => {
        // The form frees its own code button after a failure. This second request keeps separate
        // state and has to be freed here.
        presentRequest.clearSmsCodeLoading();
        // For any other refusal markCode shows the message itself and gives false, so the page
        // stays as it is. Once shown, the second field isn't hidden again.
        if (markCode(result)) setShowsBoth(true);
      },
    );
  return {form, presentMail, presentCode, presentRequest, showsBoth, handleSubmit};
}

/** Moves the account to another address, with a code from the present one and one from the new. */
export default function EditAccountPanel({navigation}: ScreenProps<'EditAccountPanel'>) {
  const {form, presentMail, presentCode, presentRequest, showsBoth, handleSubmit} = useEditAccount(navigation);
  // With one code field a plain label will do. With both, each label names the address its code
  // went to, the present one masked.
  return (
    <FormPage
      footer={
        <SubmitButton
          label={LANAGER_STR('confirmations')}
          disabled={!form.mail.isRight || !form.code.isRight || !presentCode.isRight}
          loading={form.isBusy}
          onPress={handleSubmit}
        />
      }>
      <Labelled label="my_contectType_email">
        <FormMail form={form} isLocked={Boolean(navigation.getParam('unEdit'))} />
      </Labelled>
      <Labelled {...(showsBoth ? {label: 'auth_code_sended', detail: form.mail.text} : {label: 'auth_code'})}>
        <FormCode form={form} />
      </Labelled>
      {showsBoth && (
        <Labelled label="auth_code_sended" detail={showSafeEmailStr(presentMail)}>
          <CodeField
            field={presentCode}
            request={presentRequest}
            disabled={false}
            onAsk={() => void presentRequest.getAuthCode(presentMail)}
          />
        </Labelled>
      )}
    </FormPage>
  );
}
