/*
 * Lays out a limit that has both a type and a value, and keeps no state of its own. The type shown
 * is the `type` passed in, so a press changes nothing here until the owner passes another one.
 */
import {StyleSheet, View} from 'react-native';

import {AmountInput} from './AmountField';
import type {AmountInputProps} from './AmountField';
import {ChoiceButton} from './ChoiceRow';
import {FieldLabel} from './FieldLabel';
import type {LabelProps} from './FieldLabel';

interface TypedLimitProps extends AmountInputProps, LabelProps {
  /** The chosen type by its name. */
  type: string;
  onChooseType: () => void;
}

/** A take-profit or stop-loss: under its name the choice of its type, and its value. */
export function TypedLimit({help, type, onChooseType, ...input}: TypedLimitProps) {
  // `help` is taken out of the props, so it reaches the label and not the input; `input.label`
  // serves all three parts.
  return (
    <View style={styles.limit}>
      <View style={styles.name}>
        <FieldLabel label={input.label} help={help} />
      </View>
      <View style={styles.row}>
        <View style={styles.type}>
          <ChoiceButton label={input.label} value={type} onPress={onChooseType} />
        </View>
        <View style={styles.value}>
          <AmountInput {...input} />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  limit: {gap: 8},
  name: {alignItems: 'flex-start'},
  row: {flexDirection: 'row', gap: 10},
  type: {width: 124},
  value: {flex: 1},
});
