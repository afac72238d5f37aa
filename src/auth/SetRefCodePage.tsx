/*
 * Sends an invitation code to the binding request and goes back once the reply carries code 0. The
 * text is held by the invitation field hook, whether typed or pasted. Completed boxes send nothing
 * by themselves here, so the confirm button is the one way to submit.
 */
import {useEffect} from 'react';
import {StyleSheet} from 'react-native';

import {getBindNewInvite} from '../inbox/chatRequests';
import {LANAGER_STR} from '../i18n/lookup';
import {readClipboard} from '../platform/clipboard';
import {Touchable} from '../ui/kit/Touchable';
import type {ScreenProps} from '../ui/navigationTypes';
import {useBackPress} from '../ui/overlay/useBackPress';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import {AuthCodeBoxes} from './AuthCodeBoxes';
import {CODE_LENGTH} from './formField';
import {FormPage, SubmitButton} from './FormPage';
import {useInvitationField} from './InvitationSection';
import {useBusy} from './useBusy';

/** Ties a new account to whoever invited its owner. It has no way round: the page goes when a code is bound. */
export default function SetRefCodePage({navigation}: ScreenProps) {
  const colours = useColours();
  const {code, change} = useInvitationField();
  const [isBusy, run] = useBusy();

  // `headerLeft: null` takes the back button out of the header. The empty back-press handler below
  // does the same for the system's back, so both are needed to keep the page open.
  useEffect(() => navigation.setOptions({title: '', headerLeft: null}), [navigation]);
  useBackPress(() => undefined);

  const paste = async () => {
    const text = await readClipboard();
    // Pasted text is put in capitals, so 'ab12cd' becomes 'AB12CD'. An empty clipboard changes
    // nothing.
    if (text) change(text.toUpperCase());
  };
  // Doesn't check the length itself: the button is disabled until the code is long enough.
  const confirm = () =>
    run(async () => {
      const reply = await getBindNewInvite({newInvite: code});
      // Any other code, or no reply at all, leaves the page open with the code still in place.
      if (reply?.code === 0) navigation.goBack();
    });

  return (
    <FormPage title={LANAGER_STR('auth_pls_input_invite')}>
      <AuthCodeBoxes letters code={code} onChange={change} disabled={isBusy} label={LANAGER_STR('auth_invite_tip')} />
      <Touchable onPress={() => void paste()} disabled={isBusy} style={styles.paste}>
        <Text style={{color: colours.searchfor}}>{LANAGER_STR('my_paste')}</Text>
      </Touchable>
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
  paste: {minHeight: 44, minWidth: 44, alignSelf: 'flex-end', alignItems: 'flex-end', justifyContent: 'center'},
});
