import {StyleSheet, View, type ColorValue} from 'react-native';

import {dimsAtOnce} from '../browserInput';
import {Touchable} from '../kit/Touchable';
import {Text} from '../Text';

export interface PopupButton {
  label: string;
  color: ColorValue;
  onPress: () => void;
  /** How much of it stays visible while it is pressed. */
  activeOpacity?: number;
}

interface PopupButtonsProps {
  /** Without it the other button takes the whole row. */
  cancel?: PopupButton;
  confirm: PopupButton;
  lineColor: ColorValue;
  fontSize?: number;
}

/** The row of one or two buttons at the foot of a dialog. */
export function PopupButtons({cancel, confirm, lineColor, fontSize = 16}: PopupButtonsProps) {
  const button = ({label, color, ...press}: PopupButton, isMain: boolean) => (
    <Touchable {...dimsAtOnce} {...press} style={styles.button}>
      <Text style={[styles.label, {fontSize, color}, isMain && styles.bold]}>{label}</Text>
    </Touchable>
  );
  return (
    <View style={[styles.row, {borderTopColor: lineColor}]}>
      {cancel && button(cancel, false)}
      {cancel && <View style={[styles.rule, {backgroundColor: lineColor}]} />}
      {button(confirm, true)}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', minHeight: 50, width: '100%', borderTopWidth: StyleSheet.hairlineWidth},
  button: {flex: 1, alignItems: 'center', justifyContent: 'center', padding: 6},
  rule: {width: StyleSheet.hairlineWidth},
  label: {textAlign: 'center'},
  bold: {fontWeight: 'bold'},
});
