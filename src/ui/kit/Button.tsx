import {useRef} from 'react';
import type {GestureResponderEvent, PointerEvent} from 'react-native';

import {Touchable, type TouchableProps} from './Touchable';

const MAX_MOVE = 2;

/** A touchable whose press counts only while the finger stayed where it went down. */
export function Button({onPressIn, onPress, ...props}: TouchableProps) {
  const start = useRef({pageX: 0, pageY: 0});
  const begin = ({nativeEvent: {pageX, pageY}}: GestureResponderEvent | PointerEvent) => {
    start.current = {pageX, pageY};
  };
  const pressIn = (event: GestureResponderEvent) => {
    begin(event);
    onPressIn?.(event);
  };
  const press = (event: GestureResponderEvent) => {
    const {pageX, pageY} = event.nativeEvent;
    const moved = Math.max(Math.abs(pageX - start.current.pageX), Math.abs(pageY - start.current.pageY));
    // A press by keyboard or screen reader has no place.
    if (!(moved > MAX_MOVE) || isWithoutPlace(event)) onPress?.(event);
  };
  // Browsers drop the press-in of a tap that meets the last event of a scroll, and report its press all the same.
  return <Touchable {...props} onPointerDown={begin} onPressIn={pressIn} onPress={press} />;
}

const isWithoutPlace = ({nativeEvent}: GestureResponderEvent) => !nativeEvent.pageX && !nativeEvent.pageY;
