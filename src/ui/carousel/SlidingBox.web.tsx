import {View, type ViewStyle} from 'react-native';

import {motionTime} from '../overlay/motion';
import type {SlidingBoxProps} from './SlidingBox';

/** The browser moves the box, and keeps it visible until it has arrived. */
export function SlidingBox({x, y, scale = 1, time, isHidden = false, style, children}: SlidingBoxProps) {
  const movement = {
    transform: [{translateX: x}, {translateY: y}, {scale}],
    visibility: isHidden ? 'hidden' : 'visible',
    transitionProperty: 'transform, visibility',
    transitionDuration: `${motionTime(time)}ms`,
    transitionTimingFunction: 'cubic-bezier(0.22, 0.61, 0.36, 1)',
  };
  return <View style={[style, movement as ViewStyle]}>{children}</View>;
}
