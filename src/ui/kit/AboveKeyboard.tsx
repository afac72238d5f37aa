import {useEffect, useRef, useState} from 'react';
import {StyleSheet, View, type LayoutChangeEvent, type ViewProps} from 'react-native';

import {useKeyboardTop} from '../useKeyboardShown';

/**
 * Fills its parent and keeps its content out of the part that the keyboard covers. Android draws the app from edge
 * to edge and doesn't shrink it for the keyboard, so the view measures where it ends.
 */
export function AboveKeyboard({style, ...props}: Omit<ViewProps, 'onLayout'>) {
  const keyboardTop = useKeyboardTop();
  const view = useRef<View>(null);
  const [height, setHeight] = useState<number>();
  const [covered, setCovered] = useState(0);
  const isShown = keyboardTop !== undefined;

  useEffect(() => {
    if (keyboardTop === undefined) return;
    view.current?.measure((_x, _y, _width, measured, _pageX, pageY) => setCovered(pageY + measured - keyboardTop));
  }, [keyboardTop, height]);

  return (
    <View
      {...props}
      ref={view}
      collapsable={false}
      onLayout={isShown ? ({nativeEvent}: LayoutChangeEvent) => setHeight(nativeEvent.layout.height) : undefined}
      style={[styles.fill, style, isShown && covered > 0 && {paddingBottom: covered}]}
    />
  );
}

const styles = StyleSheet.create({fill: {flex: 1}});
