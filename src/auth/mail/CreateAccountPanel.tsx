/*
 * Gives the signed-in account an address, proved by a mailed code, together with an invitation
 * code. useCreateAccount joins the mail form and the invitation field into one request, and
 * takeNewMail writes the new address into the user record when it succeeds. The page puts its own
 * `submit` before that: an invitation code of the wrong length sends nothing, but opens the
 * section and moves the focus to its input.
 */
import {useEffect, useRef, useState} from 'react';

import {CODE_LENGTH} from '../../core/helpers/copiedTexts';
import {LANAGER_STR} from '../../i18n/lookup';
import type {ScreenNavigation, ScreenProps} from '../../ui/navigationTypes';
import type {TextInputHandle} from '../../ui/TextInput';
import {Toast} from '../../ui/Toast';
import {PROVIDER, takeNewMail, telegramId} from './accountMail';
import {FormPage, SubmitButton} from '../form/FormPage';
import {InvitationSection, useInvitationField} from '../register/InvitationSection';
import {FormCode, FormMail, Labelled} from '../form/MailCodeFields';
import {bind_account_request, deviceFields} from '../requests';
import {useMailCodeForm} from '../form/useMailCodeForm';

function useCreateAccount(navigation: ScreenNavigation<'CreateAccountPanel'>) {
  const form = useMailCodeForm(navigation.getParam('userName'));
  const invitation = useInvitationField();
  const send = () =>
    bind_account_request({
      invitation: invitation.code,
      ...deviceFields(),
      authCode: form.code.text,
      mail: form.mail.text,
      telegram_id: telegramId(),
    });
  // If the reply's address is empty, the one from the form is used, so the user record doesn't get
  // an empty address.
  const handleSubmit = () =>
    void form.submit(send, (reply) => takeNewMail(navigation, reply.mail || form.mail.text, 'my_api_bind_succ'));
  return {form, invitation, handleSubmit};
}

/** Gives the signed-in account a free address. */
export default function CreateAccountPanel({navigation}: ScreenProps<'CreateAccountPanel'>) {
  const {form, invitation, handleSubmit} = useCreateAccount(navigation);
  const [isOpen, setOpen] = useState(true);
  // A count and not a flag: a second miss goes from 1 to 2, so the effect runs again and the focus
  // returns to the input.
  const [missed, setMissed] = useState(0);
  const invitationInput = useRef<TextInputHandle>(null);

  // The input exists only while its section is open.
  useEffect(() => {
    // The 0 of the first render is skipped, otherwise the page would open with the focus here. The
    // effect runs after the render that opens the section, when the ref can be filled.
    if (missed > 0) invitationInput.current?.focus();
  }, [missed]);

  const submit = () => {
    // The button isn't disabled for a missing invitation code, so that a press can tell what is
    // wanted.
    if (invitation.code.length === CODE_LENGTH) return handleSubmit();
    Toast.show(LANAGER_STR('auth_pls_input_invite'));
    setOpen(true);
    setMissed(missed + 1);
  };

  return (
    <FormPage
      subtitle={LANAGER_STR('my_bind_email_tipstr', form.mail.text, PROVIDER)}
      footer={
        <SubmitButton
          label={LANAGER_STR('confirmations')}
          disabled={!form.mail.isRight || !form.code.isRight}
          loading={form.isBusy}
          onPress={submit}
        />
      }>
      <Labelled label="my_contectType_email">
        <FormMail form={form} isLocked={Boolean(navigation.getParam('unEdit'))} />
      </Labelled>
      <InvitationSection
        code={invitation.code}
        onChange={invitation.change}
        expanded={isOpen}
        onToggle={() => setOpen(!isOpen)}
        inputRef={invitationInput}
      />
      <Labelled label="auth_code">
        <FormCode form={form} />
      </Labelled>
    </FormPage>
  );
}
