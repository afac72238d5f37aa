import {useEffect, useState, type ReactNode} from 'react';
import {Animated, Easing, type StyleProp, type ViewStyle} from 'react-native';

import {motionTime} from '../overlay/motion';
import {useLatest} from '../useLatest';

export interface SlidingBoxProps {
  /** How far the box stands from its own place. */
  x: number;
  y: number;
  /** Milliseconds until it has arrived there; 0 for a jump. */
  time: number;
  /** Out of sight once it has arrived: nobody can reach what it holds. */
  isHidden?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A box that slides to each new place without any script on the way. */
export function SlidingBox({x, y, time, isHidden = false, style, children}: SlidingBoxProps) {
  const [place] = useState(() => new Animated.ValueXY({x, y}));
  // Only another place starts a movement.
  const latestTime = useLatest(time);
  useEffect(() => {
    const duration = motionTime(latestTime.current);
    if (duration === 0) {
      place.setValue({x, y});
      return undefined;
    }
    const slide = Animated.timing(place, {
      toValue: {x, y},
      duration,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: true,
    });
    slide.start();
    return () => slide.stop();
  }, [x, y, place, latestTime]);
  return (
    <Animated.View aria-hidden={isHidden} style={[style, {transform: place.getTranslateTransform()}]}>
      {children}
    </Animated.View>
  );
}
