import {StyleSheet, View} from 'react-native';

import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../Watched';
import type {Watched} from '../Watched';
import {FieldLabel} from './FieldLabel';
import type {LabelProps} from './FieldLabel';

interface TotalsRowProps extends LabelProps {
  form: Watched;
  /** The figure as it is shown; read again after each change. */
  read: () => string;
  /** Whether the figure warns, such as a balance that doesn't cover the bot. */
  warns?: () => boolean;
}

/** A figure that follows from the form. */
export function TotalsRow({form, read, warns = () => false, ...label}: TotalsRowProps) {
  const colours = useColours();
  const value = useWatched(form, read);
  const isWarning = useWatched(form, warns);
  return (
    <View style={styles.row}>
      <FieldLabel {...label} />
      <Text style={[styles.value, {color: isWarning ? colours.textinput_error_color : colours.lv1_title}]}>{value}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 36, gap: 12},
  value: {fontSize: 15, fontWeight: '600'},
});
