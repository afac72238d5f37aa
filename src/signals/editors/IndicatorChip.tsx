import {StyleSheet, View} from 'react-native';

import {Touchable, type TouchableProps} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {getIndiBgColors, getIndiTextColors} from '../indicatorNames';

interface IndicatorChipProps extends TouchableProps {
  name: string;
  /** Which of the three colours it takes. */
  slot?: number;
  isSelected: boolean;
  /** Where the selected chip's tip points: at what belongs to it. */
  points?: 'down' | 'up';
  fontSize?: number;
}

export function IndicatorChip({
  name,
  slot = 0,
  isSelected,
  points = 'down',
  fontSize = 14,
  style,
  ...props
}: IndicatorChipProps) {
  const {primary} = useColours();
  const set = isSelected ? 'select' : 'normal';
  return (
    <Touchable
      aria-selected={isSelected}
      {...props}
      style={[styles.chip, {backgroundColor: getIndiBgColors()[set][slot]}, style]}>
      {isSelected && <View style={[styles.pointer, styles[points], {backgroundColor: primary}]} />}
      <Text numberOfLines={1} style={[styles.name, {fontSize, color: getIndiTextColors()[set][slot]}]}>
        {name}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  chip: {
    height: 32,
    minWidth: 64,
    paddingHorizontal: 12,
    borderRadius: 6,
    alignItems: 'center',
    justifyContent: 'center',
  },
  name: {fontWeight: 'bold'},
  // A square on its corner, half of it behind the chip.
  pointer: {position: 'absolute', width: 9, height: 9, transform: [{rotate: '45deg'}]},
  down: {bottom: -4},
  up: {top: -4},
});
