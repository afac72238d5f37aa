import type {Ref} from 'react';
import {Pressable as NativePressable, type PressableProps, type View} from 'react-native';

import {whenMeant} from '../taps';

/** The app's own: a finger presses only what could be seen as it came down. */
export const Pressable = ({onPress, ...props}: PressableProps & {ref?: Ref<View>}) => (
  <NativePressable {...props} onPress={onPress && whenMeant(onPress)} />
);
