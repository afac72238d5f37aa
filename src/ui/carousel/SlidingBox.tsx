import {useEffect, useState, type ReactNode} from 'react';
import {Animated, Easing, type StyleProp, type ViewStyle} from 'react-native';

import {motionTime} from '../overlay/motion';
import {useLatest} from '../useLatest';

export interface SlidingBoxProps {
  /** How far the box stands from its own place. */
  x: number;
  y: number;
  scale?: number;
  /** Milliseconds until it has arrived there; 0 for a jump. */
  time: number;
  /** Out of sight once it has arrived: nobody can reach what it holds. */
  isHidden?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A box that slides to each new place without any script on the way. */
export function SlidingBox({x, y, scale = 1, time, isHidden = false, style, children}: SlidingBoxProps) {
  const [place] = useState(() => new Animated.ValueXY({x, y}));
  const [size] = useState(() => new Animated.Value(scale));
  // Only another place starts a movement.
  const latestTime = useLatest(time);
  useEffect(() => {
    const duration = motionTime(latestTime.current);
    if (duration === 0) {
      place.setValue({x, y});
      size.setValue(scale);
      return undefined;
    }
    const course = {duration, easing: Easing.out(Easing.cubic), useNativeDriver: true};
    const slide = Animated.parallel([
      Animated.timing(place, {...course, toValue: {x, y}}),
      Animated.timing(size, {...course, toValue: scale}),
    ]);
    slide.start();
    return () => slide.stop();
  }, [x, y, scale, place, size, latestTime]);
  return (
    <Animated.View
      aria-hidden={isHidden}
      style={[style, {transform: [...place.getTranslateTransform(), {scale: size}]}]}>
      {children}
    </Animated.View>
  );
}
