import type {Ref} from 'react';
import {Pressable, type PressableProps, type StyleProp, type View, type ViewStyle} from 'react-native';

export interface TouchableProps extends Omit<PressableProps, 'style'> {
  ref?: Ref<View>;
  style?: StyleProp<ViewStyle>;
  /** How much of it stays visible while it is pressed. */
  activeOpacity?: number;
}

/** The plain touchable of the kit: it dims while pressed. */
export function Touchable({style, activeOpacity = 0.6, ...props}: TouchableProps) {
  return (
    <Pressable
      role="button"
      {...props}
      style={({pressed}) => [style, pressed && !props.disabled && {opacity: activeOpacity}]}
    />
  );
}

/** The touchables of list rows whose `RNGH` property is set. Taps and scrolling settle between them by themselves. */
export {Touchable as GestureButton, Touchable as GestureTouchable};
