import {StyleSheet, View} from 'react-native';

import {NIM_COMMONMANAGER} from '../../core/registry';
import type {PlainRoute} from '../../core/routeParams';
import {LANAGER_STR} from '../../i18n/lookup';
import {KitButton} from '../kit/KitButton';
import {useColours} from '../theme/useColours';
import {centredBelow} from './ListEmptyComponent';

interface ListUnLoginProps {
  btnName?: string;
  /** Takes the place of signing in. */
  onPress?: () => void;
  /** How many accounts are saved on the device. */
  accountLength?: number;
  /** The tab to return to after signing in. */
  nextRouteName?: PlainRoute;
  alpha?: number;
  marginTop?: number;
  paddingTop?: number;
}

const HEIGHT = 60;

/** Stands where a list needs a signed-in user, or an exchange account. */
export function ListUnLoginComponent({btnName, onPress, accountLength, nextRouteName, ...props}: ListUnLoginProps) {
  const colours = useColours();
  const signIn = () => NIM_COMMONMANAGER.navigation?.push(accountLength ? 'Account' : 'Login', {nextRouteName});
  return (
    <View style={[styles.box, {marginTop: props.marginTop, paddingTop: props.paddingTop}]}>
      <KitButton
        mode="outlined"
        onPress={onPress ?? signIn}
        style={[styles.button, {backgroundColor: colours.searchfor, opacity: props.alpha ?? 1}]}
        labelStyle={[styles.label, {color: colours.secondary}]}>
        {btnName || LANAGER_STR('auth_login_register')}
      </KitButton>
    </View>
  );
}

ListUnLoginComponent.EmptyHeight = HEIGHT;
ListUnLoginComponent.marginEmptyOffsetY = centredBelow(HEIGHT);

const styles = StyleSheet.create({
  box: {height: HEIGHT, width: '100%', alignItems: 'center'},
  button: {width: '80%', height: 42, marginTop: 16, borderRadius: 23, borderWidth: 0.5, borderColor: 'transparent'},
  label: {fontSize: 16, fontWeight: 'bold', textAlign: 'center'},
});
