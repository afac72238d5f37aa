import {useEffect, useMemo, useRef, useState} from 'react';
import {
  type GestureResponderEvent,
  Image,
  PanResponder,
  Pressable,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
} from 'react-native';

import {Path, Svg} from './svg';
import {coverScale, keepInside, type Placement, squareArea, zoomed} from './cropGeometry';
import {cropPhoto, type Photo} from './photos';

export interface PictureCropperProps {
  uri: string;
  texts: Record<'title' | 'cancel' | 'confirm' | 'zoomIn' | 'zoomOut', string>;
  /** Draws a circle into the window, for a picture that will be shown round. */
  isRound: boolean;
  /** The part inside the window; null when the person gives up or the picture can't be read. */
  onDone(photo: Photo | null): void;
}

const LARGEST_WINDOW = 300;
const ZOOM_STEP = 1.25;

/** Fills its screen: the picture moves and grows under a square window whose content is kept. */
export function PictureCropper({uri, texts, isRound, onDone}: PictureCropperProps) {
  const {width} = useWindowDimensions();
  const side = Math.min(LARGEST_WINDOW, width - 40);
  const [picture, setPicture] = useState({width: 0, height: 0});
  const [placement, setPlacement] = useState<Placement>({zoom: 1, x: 0, y: 0});
  const done = useRef(onDone);
  done.current = onDone;

  useEffect(() => {
    Image.getSize(
      uri,
      (pictureWidth, pictureHeight) => setPicture({width: pictureWidth, height: pictureHeight}),
      () => done.current(null),
    );
  }, [uri]);

  const place = (next: Placement) => setPlacement(keepInside(picture, side, next));
  const zoomBy = (factor: number) => place(zoomed(placement, factor));
  const now = useRef({placement, place});
  now.current = {placement, place};
  const gestures = useMemo(() => followFingers(now), []);

  const confirm = async () => {
    if (!picture.width) return;
    onDone(await cropPhoto(uri, squareArea(picture, side, placement)).catch(() => null));
  };

  const scale = coverScale(picture, side) * placement.zoom;
  return (
    <View style={styles.screen} {...gestures.panHandlers}>
      {picture.width > 0 && (
        <Image
          source={{uri}}
          style={{
            width: picture.width * scale,
            height: picture.height * scale,
            // What is transparent is white in the kept part too.
            backgroundColor: 'white',
            transform: [{translateX: placement.x}, {translateY: placement.y}],
          }}
        />
      )}
      <View style={styles.cover}>
        <View style={styles.shade} />
        <View style={styles.middle}>
          <View style={styles.shade} />
          <View style={[styles.window, {width: side, height: side}]}>{isRound && <View style={styles.circle} />}</View>
          <View style={styles.shade} />
        </View>
        <View style={styles.shade} />
      </View>
      <View style={[styles.bar, styles.titleBar]}>
        <Tool label={texts.cancel} icon="M6 6l12 12M18 6L6 18" onPress={() => onDone(null)} />
        <Text role="heading" style={styles.title}>
          {texts.title}
        </Text>
        <Tool label={texts.confirm} icon="M5 12l5 5L19 7" onPress={confirm} />
      </View>
      <View style={[styles.bar, styles.zoomBar]}>
        <Tool label={texts.zoomOut} icon="M5 12h14" onPress={() => zoomBy(1 / ZOOM_STEP)} />
        <Tool label={texts.zoomIn} icon="M5 12h14M12 5v14" onPress={() => zoomBy(ZOOM_STEP)} />
      </View>
    </View>
  );
}

function Tool({label, icon, onPress}: {label: string; icon: string; onPress(): void}) {
  return (
    <Pressable accessibilityRole="button" accessibilityLabel={label} style={styles.tool} onPress={onPress}>
      <Svg width={28} height={28} viewBox="0 0 24 24">
        <Path d={icon} stroke="white" strokeWidth={2} strokeLinecap="round" fill="none" />
      </Svg>
    </Pressable>
  );
}

/** One finger moves the picture, two spread or pinch it. */
function followFingers(now: {current: {placement: Placement; place(next: Placement): void}}) {
  let start: Placement = now.current.placement;
  let startSpread = 0;
  return PanResponder.create({
    onMoveShouldSetPanResponder: (_event, {dx, dy}) => Math.abs(dx) + Math.abs(dy) > 2,
    onPanResponderGrant: () => {
      start = now.current.placement;
      startSpread = 0;
    },
    onPanResponderMove: (event, {dx, dy}) => {
      const spread = spreadOf(event);
      if (spread && !startSpread) {
        start = now.current.placement;
        startSpread = spread;
      }
      if (spread) now.current.place(zoomed(start, spread / startSpread));
      else if (!startSpread) now.current.place({...start, x: start.x + dx, y: start.y + dy});
    },
  });
}

function spreadOf({nativeEvent: {touches}}: GestureResponderEvent): number {
  const [first, second] = touches ?? [];
  return first && second ? Math.hypot(first.pageX - second.pageX, first.pageY - second.pageY) : 0;
}

const styles = StyleSheet.create({
  screen: {flex: 1, alignItems: 'center', justifyContent: 'center', overflow: 'hidden', backgroundColor: 'black'},
  cover: {...StyleSheet.absoluteFill, pointerEvents: 'none'},
  shade: {flex: 1, backgroundColor: 'rgba(0,0,0,0.6)'},
  middle: {flexDirection: 'row'},
  window: {borderWidth: 1, borderColor: 'white'},
  circle: {flex: 1, borderRadius: LARGEST_WINDOW, borderWidth: 2, borderColor: '#AAAAAA'},
  bar: {position: 'absolute', left: 0, right: 0, flexDirection: 'row', alignItems: 'center'},
  titleBar: {top: 0, justifyContent: 'space-between', backgroundColor: 'black'},
  title: {color: 'white', fontSize: 18, fontWeight: 'bold'},
  zoomBar: {bottom: 24, justifyContent: 'center', gap: 40},
  tool: {padding: 12},
});
