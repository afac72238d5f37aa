/*
 * Takes a new nickname, checks that it is neither empty nor too long, and saves it through
 * saveNickname. The page closes with a success message only if that succeeds; otherwise it stays
 * open with the text kept. The length rule is also shown as a hint under the field.
 */
import {useRef, useState} from 'react';
import {StyleSheet} from 'react-native';

import {closeWith, FormPage, SubmitButton} from '../../auth/form/FormPage';
import {useBusy} from '../../auth/form/useBusy';
import {LANAGER_STR} from '../../i18n/lookup';
import type {ScreenProps} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {TextInput, type TextInputHandle} from '../../ui/TextInput';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';
import {saveNickname} from './profileChanges';

/**
 * Limits both the field and the check in save. The hint's text is looked up without this number,
 * so a change here does not alter what the hint says.
 */
const LONGEST = 18;

export default function EditNickNamePage({navigation}: ScreenProps<'EditNickName'>) {
  const colours = useColours();
  // Starts empty; the present nickname is not filled in.
  const [nick, setNick] = useState('');
  const input = useRef<TextInputHandle>(null);
  const [isBusy, run] = useBusy();

  const save = () =>
    void run(async () => {
      // The length counts UTF-16 units, so an emoji made of two units uses up two of the 18. The
      // empty case gets a message of its own; in both cases the field is focused again and no
      // request is made.
      if (nick === '' || nick.length > LONGEST) {
        input.current?.focus();
        Toast.show(LANAGER_STR(nick === '' ? 'my_pls_input_nickname' : 'my_edit_nickname_mincount'));
      } else if (await saveNickname(nick)) closeWith(navigation, 'trade_bot_edit_succ');
    });

  return (
    <FormPage footer={<SubmitButton label={LANAGER_STR('common_save')} loading={isBusy} onPress={save} />}>
      <TextInput
        ref={input}
        value={nick}
        onChangeText={setNick}
        maxLength={LONGEST}
        autoCorrect={false}
        returnKeyType="done"
        aria-label={LANAGER_STR('common_nickname')}
        placeholder={LANAGER_STR('my_pls_input_nickname')}
        placeholderTextColor={colours.lv4_title}
        style={[styles.input, {color: colours.lv1_title, backgroundColor: colours.block}]}
      />
      <Text style={[styles.hint, {color: colours.lv2_title}]}>{`*${LANAGER_STR('my_edit_nickname_mincount')}`}</Text>
    </FormPage>
  );
}

const styles = StyleSheet.create({
  input: {height: 48, paddingHorizontal: 12, borderRadius: 6, fontSize: 15},
  hint: {fontSize: 12},
});
