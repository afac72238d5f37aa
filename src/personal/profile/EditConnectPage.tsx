/*
 * Edits the account's contact as a pair of kind and text. Both start from the stored user and live
 * in local state until saved. The kind is chosen on a second page, which reports back through a
 * callback passed in the route parameters; the text is typed here. Saving sends both through
 * saveContact, and the page closes only when that succeeds.
 */
import {useEffect, useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {closeWith, FormPage, SubmitButton} from '../../auth/form/FormPage';
import {useBusy} from '../../auth/form/useBusy';
import {NIM_APPMODEL} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {Rule} from '../../ui/kit/Rule';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useFocused} from '../../ui/screenState';
import {Text} from '../../ui/Text';
import {TextInput, type TextInputHandle} from '../../ui/TextInput';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';
import {InfoRow, rowStyles} from '../InfoRow';
import {contactName} from './contactName';
import {saveContact} from './profileChanges';

/** The contact that the service keeps with the account: its kind, and any text. */
export default function EditConnectPage({navigation}: ScreenProps<'EditConnec'>) {
  const colours = useColours();
  const user = NIM_APPMODEL.AuthState.userInfo;
  // The stored values only seed the state at the first render; later changes to the user do not
  // overwrite what is being typed.
  const [contact, setContact] = useState(user.defaultContect);
  const [kind, setKind] = useState(user.defaultContectType);
  // Counts choices instead of noting that one was made, so a second choice, even of the same kind,
  // changes the effect's dependencies and can focus the field again. At 0, on first opening, the
  // field is left alone.
  const [choices, setChoices] = useState(0);
  const input = useRef<TextInputHandle>(null);
  const [isBusy, run] = useBusy();
  const isFocused = useFocused(navigation);
  // After the choice of a kind the field gets the focus, which works only once the page is back in sight.
  useEffect(() => {
    if (isFocused && choices > 0) input.current?.focus();
  }, [isFocused, choices]);

  const chooseKind = () =>
    navigation.navigate('EditConnectType', {
      connectType: kind,
      // Runs when the other page hands back a kind. The old text belonged to the former kind, so
      // it is cleared, also when the same kind is picked again. Going back without a choice does
      // not call this, and the text stays.
      setParams: ({result}) => {
        setKind(result);
        setContact('');
        setChoices((count) => count + 1);
      },
    });
  // Serves twice: as the hint in the empty field and as the message when saving without a contact.
  const placeholder = LANAGER_STR('my_connact_placeholder', contactName(kind));
  const save = () =>
    void run(async () => {
      // An empty contact is stopped here and no request goes out. When saveContact yields a falsy
      // result the page stays open with the entered text, so saving can be tried again.
      if (contact === '') {
        input.current?.focus();
        Toast.show(placeholder);
      } else if (await saveContact(contact, kind)) closeWith(navigation, 'trade_bot_edit_succ');
    });

  return (
    <FormPage footer={<SubmitButton label={LANAGER_STR('common_save')} loading={isBusy} onPress={save} />}>
      <View>
        <InfoRow
          label={LANAGER_STR('my_connact_type')}
          value={contactName(kind)}
          onPress={chooseKind}
          style={styles.row}
        />
        <Rule />
        <View style={[rowStyles.row, styles.row]}>
          <Text style={[rowStyles.label, {color: colours.lv1_title}]}>{LANAGER_STR('my_connact')}</Text>
          <TextInput
            ref={input}
            value={contact}
            onChangeText={setContact}
            maxLength={38}
            autoCapitalize="none"
            autoCorrect={false}
            returnKeyType="done"
            aria-label={LANAGER_STR('my_connact')}
            placeholder={placeholder}
            placeholderTextColor={colours.lv4_title}
            style={[rowStyles.value, styles.input, {color: colours.lv1_title}]}
          />
        </View>
        <Rule />
      </View>
    </FormPage>
  );
}

const styles = StyleSheet.create({
  row: {paddingHorizontal: 0},
  input: {height: 52},
});
