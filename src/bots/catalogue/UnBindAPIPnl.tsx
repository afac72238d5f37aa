import {StyleSheet} from 'react-native';

import {viewportWidth} from '../../core/helpers/screen';
import {rootNavigate} from '../../core/navigation';
import type {PlainRoute} from '../../core/routeParams';
import {SvgImg} from '../../ui/images/SvgImg';
import {MainButton} from '../../ui/kit/MainButton';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

interface UnBindAPIPnlProps {
  /** A button for what the owner wants; else the bar that leads to the sign-in. */
  isUnBind?: boolean;
  text?: string;
  /** Of the button. */
  width?: number;
  onPress?: () => void;
  /** How many accounts are saved on the device. */
  accountLength?: number;
  /** Where the sign-in leads. */
  nextRouteName?: PlainRoute;
}

/** Asks for the one step that is missing: a key of an exchange, or an account. */
export function UnBindAPIPnl({isUnBind, text, width = viewportWidth - 28, onPress, ...signIn}: UnBindAPIPnlProps) {
  const colours = useColours();
  if (!text) return null;
  if (isUnBind) {
    return (
      <MainButton onPress={onPress} style={[styles.button, {width}]}>
        {text}
      </MainButton>
    );
  }
  const open = () => {
    rootNavigate(signIn.accountLength ? 'Account' : 'Login', {nextRouteName: signIn.nextRouteName});
    onPress?.();
  };
  return (
    <Touchable onPress={open} style={[styles.bar, {backgroundColor: colours.block}]}>
      <Text style={[styles.label, {color: colours.lv1_title}]}>{text}</Text>
      <SvgImg source="me_icon_right" style={styles.arrow} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {minHeight: 42, alignSelf: 'center'},
  label: {fontSize: 16, fontWeight: 'bold', textAlign: 'center'},
  bar: {width: '100%', height: 45, alignItems: 'center', justifyContent: 'center'},
  arrow: {position: 'absolute', end: 15, width: 16, height: 16},
});
