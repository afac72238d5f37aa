import {useRef} from 'react';
import type {GestureResponderEvent} from 'react-native';

import {Touchable, type TouchableProps} from './Touchable';

export interface ButtonProps extends TouchableProps {
  /** Accepted and without effect: both kinds of touchable are one here. */
  isRNGH?: boolean;
}

const MAX_MOVE = 2;

/** A touchable whose press counts only while the finger stayed where it went down. */
export function Button({onPressIn, onPress, isRNGH: _isRNGH, ...props}: ButtonProps) {
  const start = useRef({pageX: 0, pageY: 0});
  const pressIn = (event: GestureResponderEvent) => {
    const {pageX, pageY} = event.nativeEvent;
    start.current = {pageX, pageY};
    onPressIn?.(event);
  };
  const press = (event: GestureResponderEvent) => {
    const {pageX, pageY} = event.nativeEvent;
    const moved = Math.max(Math.abs(pageX - start.current.pageX), Math.abs(pageY - start.current.pageY));
    // A press by keyboard or screen reader has no place.
    if (!(moved > MAX_MOVE) || isWithoutPlace(event)) onPress?.(event);
  };
  return <Touchable {...props} onPressIn={pressIn} onPress={press} />;
}

const isWithoutPlace = ({nativeEvent}: GestureResponderEvent) => !nativeEvent.pageX && !nativeEvent.pageY;
