import {Animated, StyleSheet, type ColorValue} from 'react-native';

import {Pressable} from '../kit/Pressable';

interface BackdropProps {
  color?: ColorValue;
  opacity?: number | Animated.AnimatedInterpolation<number>;
  /** Without it a tap does nothing. */
  onPress?: () => void;
}

/** The layer behind a popup that takes the taps beside it. Keyboards and screen readers close popups by "back". */
export const Backdrop = ({color, opacity, onPress}: BackdropProps) => (
  <Animated.View style={[StyleSheet.absoluteFill, {backgroundColor: color, opacity}]}>
    <Pressable testID="backdrop" style={styles.fill} onPress={onPress} accessible={false} tabIndex={-1} aria-hidden />
  </Animated.View>
);

const styles = StyleSheet.create({fill: {flex: 1, cursor: 'auto'}});
