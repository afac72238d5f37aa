import {useState, type ReactNode} from 'react';
import {StyleSheet, View, type LayoutRectangle, type ViewStyle} from 'react-native';

import {isWeb} from '../platform/appInfo';

/** A browser can't be turned: in an upright window, what should lie on its side is drawn turned by a quarter. */
export function TurnedFrame({isOnSide, children}: {isOnSide: boolean; children: ReactNode}) {
  const [{width, height}, setRoom] = useState<Pick<LayoutRectangle, 'width' | 'height'>>({width: 0, height: 0});
  const turned: ViewStyle = {
    position: 'absolute',
    left: (width - height) / 2,
    top: (height - width) / 2,
    width: height,
    height: width,
    transform: [{rotate: '90deg'}],
  };
  return (
    <View style={styles.room} onLayout={({nativeEvent}) => setRoom(nativeEvent.layout)}>
      <View style={isWeb && isOnSide && height > width ? turned : styles.room}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({room: {flex: 1, overflow: 'hidden'}});
