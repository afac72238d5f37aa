import {Common} from '../../core/helpers/Common';
import {LANAGER_STR} from '../../i18n/lookup';
import type {ScreenNavigation, ScreenProps} from '../../ui/navigationTypes';
import {takeNewMail} from './accountMail';
import {FormPage, SubmitButton} from '../form/FormPage';
import {FormCode, FormMail, Labelled} from '../form/MailCodeFields';
import {edit_account_request} from '../requests';
import {useMailCodeForm} from '../form/useMailCodeForm';

function useEditAccount(navigation: ScreenNavigation<'EditAccountPanel'>) {
  const form = useMailCodeForm(navigation.getParam('userName'));
  const send = () =>
    edit_account_request({
      authCode: Common.removeEmpty(navigation.getParam('authCode', '')),
      authCodeNew: form.sentCode(),
      mail: form.mail.text,
    });
  const handleSubmit = () =>
    void form.submit(send, (reply) => takeNewMail(navigation, reply.mail || form.mail.text, 'trade_bot_edit_succ'));
  return {form, handleSubmit};
}

/** Moves the account to another address, with a code from the present one and one from the new. */
export default function EditAccountPanel({navigation}: ScreenProps<'EditAccountPanel'>) {
  const {form, handleSubmit} = useEditAccount(navigation);
  return (
    <FormPage
      footer={
        <SubmitButton
          label={LANAGER_STR('confirmations')}
          disabled={!form.mail.isRight || !form.code.isRight}
          loading={form.isBusy}
          onPress={handleSubmit}
        />
      }>
      <Labelled label="my_contectType_email">
        <FormMail form={form} isLocked={Boolean(navigation.getParam('unEdit'))} />
      </Labelled>
      <Labelled label="auth_code">
        <FormCode form={form} />
      </Labelled>
    </FormPage>
  );
}
