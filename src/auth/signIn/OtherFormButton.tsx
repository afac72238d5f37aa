/*
 * Leads from one entry form to the other while keeping what the visitor came with. The options for
 * the time after the sign-in and the invitation code are copied into the new route's parameters.
 * The sign-in is pushed, whereas the sign-up is reached with navigate.
 */
import {StyleSheet} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {Touchable} from '../../ui/kit/Touchable';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {entryOptions} from './signInCompletion';

/**
 * The keys are route names and also form the type of the route prop, so a further route needs its
 * label here.
 */
const LABELS = {Login: 'auth_login', Register: 'auth_register'} as const;

interface OtherFormProps {
  navigation: ScreenNavigation<'Login'>;
  route: keyof typeof LABELS;
  onLongPress?: () => void;
}

/** The header's button from the sign-in to the sign-up and back. It hands on where to go afterwards. */
export function OtherFormButton({navigation, route, onLongPress}: OtherFormProps) {
  const colours = useColours();
  const open = () => {
    // Read at the press, so parameters changed since the last render still count. The invitation
    // code stands after the spread and wins over a field of the same name.
    const params = {...entryOptions(navigation), invite_code: navigation.getParam('invite_code')};
    if (route === 'Login') navigation.push(route, params);
    else navigation.navigate(route, params);
  };
  return (
    <Touchable onPress={open} onLongPress={onLongPress} style={styles.button}>
      <Text style={[styles.label, {color: colours.searchfor}]}>{LANAGER_STR(LABELS[route])}</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {minHeight: 44, justifyContent: 'center'},
  label: {fontSize: 14},
});
