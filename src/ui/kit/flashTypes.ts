import type {ReactNode} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';

export interface FlashProps {
  /** The box fades for a moment when a new drawing brings another value. */
  value: string;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

export const FLASH_TIME = 800;
export const FLASH_OPACITY = 0.5;
