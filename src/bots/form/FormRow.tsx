import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {FieldLabel} from './FieldLabel';
import type {LabelProps} from './FieldLabel';
import {MESSAGE_HEIGHT} from './NumberBox';

interface FormRowProps extends LabelProps {
  /** `auto` for a control that is as wide as what it holds. */
  width?: 'auto';
  /** For two controls side by side: on a small phone the name gives way to them. */
  isWide?: boolean;
  children: ReactNode;
}

/** A row of a form: the setting's name at its start, the control at its end. */
export function FormRow({label, help, width, isWide = false, children}: FormRowProps) {
  return (
    <View style={styles.row}>
      <View style={styles.name}>
        <FieldLabel label={label} help={help} />
      </View>
      <View style={[isWide ? styles.wide : styles.control, width && {width}]}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', paddingTop: MESSAGE_HEIGHT, gap: 12},
  name: {flex: 1, alignItems: 'flex-start'},
  control: {width: 168, maxWidth: '54%'},
  wide: {width: 206, maxWidth: '66%'},
});
