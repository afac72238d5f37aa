import {useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {rootNavigation} from '../../core/navigation';
import type {RouteParams} from '../../core/routeParams';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {MainButton} from '../../ui/kit/MainButton';
import {Rule} from '../../ui/kit/Rule';
import {Touchable} from '../../ui/kit/Touchable';
import {PopuPanel, type PopuPanelHandle} from '../../ui/overlay/PopuPanel';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {AccountsManage} from '../../core/AccountsManage';

interface LoginRegisterProps {
  /** Handed to the page that opens, which passes them on to where the sign-in leads. */
  params: RouteParams<'Login'>;
  /** Runs after each button's work. */
  callback: () => void;
}

/** Offers a visitor to sign in or up, wherever an account is needed. */
export function LoginRegisterPanel({params, callback}: LoginRegisterProps) {
  const colours = useColours();
  const [hasAccounts] = useState(() => AccountsManage.getAccounts().length > 0);
  const open = (route: 'Account' | 'Login' | 'Register') => () => {
    rootNavigation()?.push(route, params);
    callback();
  };
  const button = (text: TextKey, onPress: () => void, background: string, color: string) => (
    <Touchable onPress={onPress} style={[styles.button, {backgroundColor: background}]}>
      <Text style={[styles.text, {color}]}>{LANAGER_STR(text)}</Text>
    </Touchable>
  );
  return (
    <View style={[styles.panel, {backgroundColor: colours.background}]}>
      <MainButton onPress={open(hasAccounts ? 'Account' : 'Login')} style={styles.button}>
        {LANAGER_STR('auth_login')}
      </MainButton>
      {button('auth_register_tip', open('Register'), colours.block, colours.lv1_title)}
      <Rule />
      {button('common_cancel', callback, 'transparent', colours.lv2_title)}
    </View>
  );
}

interface LoginRegisterSheetProps {
  params: LoginRegisterProps['params'];
  /** Runs when the sheet is off the screen; `answered` tells whether a button closed it. */
  onClosed: (answered: boolean) => void;
}

/** The panel in its sheet. */
export default function LoginRegisterSheet({params, onClosed}: LoginRegisterSheetProps) {
  const {background} = useColours();
  const sheet = useRef<PopuPanelHandle>(null);
  const isAnswered = useRef(false);
  const answer = () => {
    isAnswered.current = true;
    sheet.current?.hide();
  };
  return (
    <PopuPanel
      ref={sheet}
      visible
      height={0.45}
      title={LANAGER_STR('auth_login_register')}
      containerStyle={{backgroundColor: background}}
      onClosed={() => onClosed(isAnswered.current)}>
      <LoginRegisterPanel params={params} callback={answer} />
    </PopuPanel>
  );
}

const styles = StyleSheet.create({
  // The sheet's height follows the screen's, and a small one must still hold all three buttons.
  panel: {flex: 1, paddingHorizontal: 20, paddingVertical: 8, justifyContent: 'space-evenly'},
  button: {height: 48, flexShrink: 1, borderRadius: 24, alignItems: 'center', justifyContent: 'center'},
  text: {fontSize: 16},
});
