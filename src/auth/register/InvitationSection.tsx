import {useContext, useState, type ReactNode, type Ref} from 'react';
import {StyleSheet, View} from 'react-native';

import {codeOf, withoutOldCode} from '../../core/helpers/copiedTexts';
import {LANAGER_STR} from '../../i18n/lookup';
import {VectorIcon} from '../../ui/images/VectorIcon';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import type {TextInputHandle} from '../../ui/TextInput';
import {useColours} from '../../ui/theme/useColours';
import {FormInput} from '../form/FormInput';
import {SubmitByEnter} from '../form/submitByEnter';
import {useInvitationCode} from '../signIn/signInPanel';

interface ListAccordionProps {
  title: string;
  expanded: boolean;
  onPress: () => void;
  children: ReactNode;
}

/** A section that a press on its title opens and closes. */
export function ListAccordion({title, expanded, onPress, children}: ListAccordionProps) {
  const colours = useColours();
  return (
    <View>
      <Touchable aria-expanded={expanded} onPress={onPress} style={styles.title}>
        <Text style={[styles.titleText, {color: colours.lv2_title}]}>{title}</Text>
        <VectorIcon
          iconProp={{source: 'menu-down', size: 18, color: colours.lv2_title}}
          style={!expanded && styles.closed}
        />
      </Touchable>
      {expanded && children}
    </View>
  );
}

/** The invitation code of a new account: the service proposes one until the person has typed. */
export function useInvitationField(given?: string) {
  const proposed = useInvitationCode(given);
  const [typed, setTyped] = useState<string | null>(null);
  const code = typed ?? proposed;
  return {code, change: (text: string) => setTyped(codeOf(withoutOldCode(code, text)))};
}

interface InvitationSectionProps {
  code: string;
  onChange: (code: string) => void;
  expanded: boolean;
  onToggle: () => void;
  inputRef?: Ref<TextInputHandle>;
}

export function InvitationSection({code, onChange, expanded, onToggle, inputRef}: InvitationSectionProps) {
  const title = LANAGER_STR('auth_invite_tip');
  const submit = useContext(SubmitByEnter);
  // Only the service can tell whether a code is valid.
  const field = {
    text: code,
    problem: null,
    isRight: true,
    change: onChange,
    resume() {},
    doubt() {},
    validate: () => true,
  };
  return (
    <ListAccordion title={title} expanded={expanded} onPress={onToggle}>
      <FormInput ref={inputRef} field={field} placeholder={title} onSubmitEditing={submit} />
    </ListAccordion>
  );
}

/** The section is open while there is a code. A press on its title opens or closes it until the code changes. */
export function useOpenWithCode(code: string): [isOpen: boolean, toggle: () => void] {
  const [chosen, setChosen] = useState({code, isOpen: code !== ''});
  const isOpen = chosen.code === code ? chosen.isOpen : code !== '';
  return [isOpen, () => setChosen({code, isOpen: !isOpen})];
}

const styles = StyleSheet.create({
  title: {minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  titleText: {fontSize: 14},
  closed: {transform: [{rotate: '180deg'}]},
});
