import {ErrorCode} from '../../core/tables/errorCodes';
import {LANAGER_STR} from '../../i18n/lookup';
import type {ScreenProps} from '../../ui/navigationTypes';
import {PROVIDER} from './accountMail';
import {checkMail, useMailField} from '../form/formField';
import {FormPage, SubmitButton} from '../form/FormPage';
import {Labelled} from '../form/MailCodeFields';
import {MailInput} from '../form/MailInput';
import {search_account_request} from '../requests';
import {useBusy} from '../form/useBusy';

/** Asks for the address that an account without one is to get. */
export default function BindCreateAccount({navigation}: ScreenProps) {
  const mail = useMailField();
  const [isBusy, run] = useBusy();
  // The message stands from the start, not only after a wrong text.
  const shown = {...mail, problem: checkMail(mail.text)};

  const next = () =>
    run(async () => {
      const {code} = await search_account_request({mail: mail.text});
      // A free address becomes the account's own, a taken one leads to the account that holds it.
      const route = code === ErrorCode.OK ? 'CreateAccountPanel' : 'BindAccountPanel';
      if (navigation.isFocused()) navigation.push(route, {userName: mail.text, unEdit: true});
    });

  return (
    <FormPage
      subtitle={LANAGER_STR('my_bind_tipstr', PROVIDER)}
      footer={
        <SubmitButton
          label={LANAGER_STR('common_next')}
          disabled={!mail.isRight}
          loading={isBusy}
          onPress={() => void next()}
        />
      }>
      <Labelled label="my_contectType_email">
        <MailInput field={shown} />
      </Labelled>
    </FormPage>
  );
}
