import type {ReactNode} from 'react';
import {StyleSheet, View, type StyleProp, type TextStyle, type ViewStyle} from 'react-native';

import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {SvgImg} from '../../ui/images/SvgImg';
import {DashedLine} from '../../ui/kit/Rule';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';

interface ExplainedProps {
  label: TextKey;
  /** Without a help text it is a plain label. */
  help?: TextKey;
  /** The title of the help, where it isn't the label. */
  helpTitle?: TextKey;
  /** How the label shows that it has a help text. */
  mark: 'icon' | 'line';
  textStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
  /** What the tap takes in besides the label. */
  children?: ReactNode;
}

/** The name of a figure, which tells on a tap what it means. */
export function Explained({label, help, helpTitle = label, mark, textStyle, style, children}: ExplainedProps) {
  const name = (
    <View style={mark === 'icon' ? styles.withIcon : styles.underlined}>
      <Text style={[styles.text, textStyle]}>{LANAGER_STR(label)}</Text>
      {help && (mark === 'icon' ? <SvgImg source="description" style={styles.icon} /> : <DashedLine />)}
    </View>
  );
  if (!help) {
    return (
      <View style={[styles.box, style]}>
        {name}
        {children}
      </View>
    );
  }
  return (
    <Touchable onPress={() => void NIM_COMMONMANAGER.__helpStr(help, helpTitle)} style={[styles.box, style]}>
      {name}
      {children}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  // The rule is as long as the label.
  box: {alignItems: 'flex-start'},
  withIcon: {flexDirection: 'row', alignItems: 'center', gap: 4, maxWidth: '100%'},
  underlined: {maxWidth: '100%'},
  text: {flexShrink: 1},
  icon: {width: 15, height: 15},
});
