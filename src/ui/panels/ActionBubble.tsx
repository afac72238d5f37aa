import {useState, type ReactNode} from 'react';
import {StyleSheet, useWindowDimensions, View} from 'react-native';

import {viewportWidth} from '../../core/helpers/screen';
import {Pressable} from '../kit/Pressable';
import {ModalFrame} from '../overlay/ModalFrame';
import {useBackPress} from '../overlay/useBackPress';
import {leftIn} from '../readingDirection';
import {Text} from '../Text';
import {useColours} from '../theme/useColours';

/** A place on the screen, in window coordinates. */
export interface Rectangle {
  x: number;
  y: number;
  width: number;
  height: number;
}

interface ActionBubbleProps {
  /** What was pressed; the bubble starts at its top edge, centred over it. */
  layoutRectangle?: Rectangle;
  label: string;
  /** Stands before the label. */
  mark?: ReactNode;
  onPress: () => void;
  /** A tap beside the bubble. */
  onCancel: () => void;
}

/** A bubble over something on the screen, with one action. */
export function ActionBubble({layoutRectangle, label, mark, onPress, onCancel}: ActionBubbleProps) {
  const colours = useColours();
  useBackPress(onCancel);
  // Until its size is known the bubble is laid out unseen, so that it appears in its place.
  const [width, setWidth] = useState<number>();
  const window = useWindowDimensions();
  const left = layoutRectangle ? placeOver(layoutRectangle, width ?? 90, window.width) : 0;
  return (
    <ModalFrame style={styles.mask} onPressOutside={onCancel}>
      <View
        onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}
        style={[styles.bubble, {left, top: layoutRectangle?.y ?? 0, opacity: width === undefined ? 0 : 1}]}>
        <View style={[styles.box, {backgroundColor: colours.block}]}>
          {mark}
          <Pressable role="button" hitSlop={LABEL_REACH} onPress={onPress}>
            <Text style={[styles.label, {color: colours.lv2_title}]}>{label}</Text>
          </Pressable>
        </View>
        <View style={[styles.pointer, {borderTopColor: colours.block}]} />
      </View>
    </ModalFrame>
  );
}

/** Centred over the text, as far as the screen allows. A wide browser window holds the app in its middle. */
function placeOver({x, width}: Rectangle, bubble: number, window: number): number {
  const column = Math.max(0, (window - viewportWidth) / 2);
  const left = leftIn({x: column, width: viewportWidth}, {x: x + width / 2 - bubble / 2, width: bubble});
  return Math.max(0, Math.min(left, viewportWidth - bubble));
}

/** A label of 12 points is too small for a finger: the bubble's margin belongs to it. */
const LABEL_REACH = {top: 14, bottom: 14, left: 15, right: 15};

const styles = StyleSheet.create({
  mask: {alignItems: 'flex-start', justifyContent: 'flex-start'},
  bubble: {position: 'absolute', alignItems: 'center', pointerEvents: 'box-none'},
  box: {flexDirection: 'row', borderRadius: 5, paddingVertical: 10, paddingHorizontal: 15, pointerEvents: 'box-none'},
  label: {fontSize: 12, textAlign: 'center'},
  pointer: {
    width: 0,
    height: 0,
    borderLeftWidth: 6,
    borderRightWidth: 6,
    borderTopWidth: 8,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
    pointerEvents: 'none',
  },
});
