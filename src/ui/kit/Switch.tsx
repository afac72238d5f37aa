import type {Ref} from 'react';
import {Platform, StyleSheet, View, Switch as NativeSwitch, type SwitchProps} from 'react-native';

import {NIM_GLOBAL_CFG} from '../../core/config';
import {inertWhen} from '../browserInput';
import {useColours} from '../theme/useColours';

const FULL_WIDTH = Platform.OS === 'web' ? 62 : 51;

/** The app's switch, in the size that suits the system. */
export function Switch({style, ...props}: SwitchProps & {ref?: Ref<NativeSwitch>}) {
  const colours = useColours();
  const scale = NIM_GLOBAL_CFG.SWITCH_SCALE;
  // Scaled down, it would keep the room of its full size, and stand short of the edge of its row.
  const marginHorizontal = (FULL_WIDTH * (scale - 1)) / 2;
  return (
    <NativeSwitch
      hitSlop={12}
      trackColor={{true: colours.primary, false: colours.outline_color}}
      thumbColor={Platform.OS === 'ios' ? undefined : '#FFFFFF'}
      // The browser's form of the switch has its own name for the thumb of a switch that is on.
      {...(Platform.OS === 'web' ? {activeThumbColor: '#FFFFFF'} : null)}
      {...props}
      style={[styles.size, {marginHorizontal, transform: [{scale}]}, style]}
    />
  );
}

/** Only the picture of a switch, for a row that is the switch itself and takes the taps and keys. */
export const SwitchSign = ({value}: {value: boolean}) => (
  <View aria-hidden {...inertWhen(true)} style={{pointerEvents: 'none'}}>
    <Switch value={value} focusable={false} />
  </View>
);

// Browsers draw it smaller than phones do, before it is scaled.
const styles = StyleSheet.create({size: Platform.OS === 'web' ? {height: 31} : {}});
