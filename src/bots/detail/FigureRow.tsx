import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

interface FigureRowProps {
  label: string;
  /** With `onPress` it must be a text, as it becomes part of the button's name. */
  value: ReactNode;
  color?: string;
  /** Stands after the value. */
  icon?: ReactNode;
  onPress?: () => void;
}

/** One figure of a bot: its name at the left, its value at the right. */
export function FigureRow({label, value, color, icon, onPress}: FigureRowProps) {
  const colours = useColours();
  const content = (
    <>
      <Text style={[styles.label, {color: colours.lv2_title}]}>{label}</Text>
      <View style={styles.side}>
        <Text style={[styles.value, {color: color ?? colours.lv1_title}]}>{value}</Text>
        {icon}
      </View>
    </>
  );
  if (!onPress) return <View style={styles.row}>{content}</View>;
  return (
    <Touchable aria-label={`${label}: ${value}`} onPress={onPress} hitSlop={6} style={styles.row}>
      {content}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 32, gap: 12},
  label: {fontSize: 13, maxWidth: '60%'},
  side: {flexDirection: 'row', alignItems: 'center', gap: 6, flexShrink: 1},
  value: {fontSize: 14, fontWeight: '500', textAlign: 'right', flexShrink: 1},
});
