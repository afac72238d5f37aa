import {StyleSheet} from 'react-native';

import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {SvgImg} from '../../ui/images/SvgImg';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

export interface LabelProps {
  /** The key of the label's text. */
  label: TextKey;
  /** The key of a text that explains the setting; or what a tap does instead. */
  help?: TextKey | (() => void);
}

/** A setting's name. With a help text it carries a sign and opens it. */
export function FieldLabel({label, help}: LabelProps) {
  const colours = useColours();
  const text = (
    <Text numberOfLines={2} style={[styles.text, {color: colours.lv1_title}]}>
      {LANAGER_STR(label)}
    </Text>
  );
  if (!help) return text;
  const open = typeof help === 'function' ? help : () => void NIM_COMMONMANAGER.__helpStr(help, label);
  return (
    <Touchable onPress={open} hitSlop={{top: 12, bottom: 12, left: 8, right: 8}} style={styles.row}>
      {text}
      <SvgImg source="description" style={styles.sign} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: 4, flexShrink: 1, maxWidth: '100%'},
  text: {fontSize: 14, flexShrink: 1},
  sign: {width: 14, height: 14},
});
