import {useEffect} from 'react';
import {StyleSheet} from 'react-native';

import {CODE_LENGTH} from '../../core/helpers/copiedTexts';
import {ErrorCode} from '../../core/tables/errorCodes';
import {getBindNewInvite} from '../../inbox/chat/chatRequests';
import {LANAGER_STR} from '../../i18n/lookup';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useBackPress} from '../../ui/overlay/useBackPress';
import {AuthCodeBoxes} from '../twoStep/AuthCodeBoxes';
import {FormPage, SubmitButton} from '../form/FormPage';
import {useInvitationField} from './InvitationSection';
import {PasteButton} from '../../ui/kit/PasteButton';
import {useBusy} from '../form/useBusy';

/** Asks for the code of the person who invited the user. The page can't be left before a code is accepted. */
export default function SetRefCode({navigation}: ScreenProps) {
  const {code, change} = useInvitationField();
  const [isBusy, run] = useBusy();

  useEffect(() => navigation.setOptions({title: '', headerLeft: null}), [navigation]);
  useBackPress(() => undefined);

  const confirm = () =>
    run(async () => {
      const reply = await getBindNewInvite({newInvite: code});
      if (reply?.code === ErrorCode.OK) navigation.goBack();
    });

  return (
    <FormPage title={LANAGER_STR('auth_pls_input_invite')}>
      <AuthCodeBoxes letters code={code} onChange={change} disabled={isBusy} label={LANAGER_STR('auth_invite_tip')} />
      <PasteButton disabled={isBusy} onPaste={(text) => change(text.toUpperCase())} style={styles.paste} />
      <SubmitButton
        label={LANAGER_STR('confirmations')}
        disabled={code.length < CODE_LENGTH}
        loading={isBusy}
        onPress={() => void confirm()}
      />
    </FormPage>
  );
}

const styles = StyleSheet.create({
  paste: {alignSelf: 'flex-end', alignItems: 'flex-end'},
});
