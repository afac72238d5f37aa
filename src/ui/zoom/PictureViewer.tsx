/*
 * Shows a picture in a popup and leaves all movement to a `Zoom`, whose animated transform moves
 * the picture without a new drawing. React state only tells loading, shown and failed apart. The
 * close button, the back press and the gestures of `Zoom` all end in the same `onClose`.
 */
import {useEffect, useState} from 'react';
import {Animated, Image, Keyboard, StyleSheet, useWindowDimensions, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {useSafeAreaInsets} from '../../platform/safeArea';
import {dragArea, keepsFocus, onWheel} from '../browserInput';
import {KitActivityIndicator} from '../kit/ActivityIndicator';
import {IconButton} from '../kit/IconButton';
import {DialogView} from '../overlay/DialogView';
import {launchPopup} from '../overlay/launchPopup';
import {useBackPress} from '../overlay/useBackPress';
import {Text} from '../Text';
import {Zoom} from './Zoom';

/**
 * One press of plus and one of minus cancel out: 1 becomes 1.5, and 1.5 times 1 / 1.5 is 1 again.
 */
const ZOOM_STEP = 1.5;

/** One picture over the whole screen. Fingers, the wheel and two buttons zoom it; a tap or a pull down closes it. */
function PictureViewer({uri, onClose}: {uri: string; onClose: () => void}) {
  // Made once, since it holds the placement and the animated values; a new one at each drawing
  // would lose them. It keeps the first `onClose`.
  const [zoom] = useState(() => new Zoom(onClose));
  const [state, setState] = useState<'loading' | 'shown' | 'failed'>('loading');
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();
  useBackPress(onClose);
  // A single tap closes only after a delay. Clearing that timer keeps it from calling `onClose`
  // once the viewer has gone.
  useEffect(() => zoom.dispose, [zoom]);
  // Touch points are reckoned from the middle of the window, so `zoom` needs the new size after a
  // rotation.
  useEffect(() => {
    zoom.window = window;
  }, [zoom, window]);
  useEffect(() => {
    const show = (width: number, height: number) => {
      // Set before the picture appears, because its proportions decide how far it may be moved.
      zoom.picture = {width, height};
      setState('shown');
    };
    Image.getSize(uri, show, () => setState('failed'));
  }, [zoom, uri]);

  const tool = (icon: string, label: string, onPress: () => void) => (
    <IconButton icon={icon} iconColor="white" aria-label={label} onPress={onPress} style={styles.tool} />
  );
  return (
    <DialogView label={LANAGER_STR('picture_name')} style={styles.screen}>
      <View {...zoom.handlers} {...onWheel(zoom.turnWheel)} {...keepsFocus} style={[styles.stage, dragArea('none')]}>
        {state === 'loading' && <KitActivityIndicator color="white" />}
        {state === 'failed' && <Text style={styles.failure}>{LANAGER_STR('picture_not_loaded')}</Text>}
        {state === 'shown' && (
          <Animated.View testID="zoomed" style={[styles.picture, {transform: zoom.transform}]}>
            <Image source={{uri}} resizeMode="contain" style={styles.picture} />
          </Animated.View>
        )}
      </View>
      <View style={[styles.tools, {bottom: insets.bottom + 24}]}>
        {tool('minus', LANAGER_STR('my_scan_zoom_out'), () => zoom.zoomBy(1 / ZOOM_STEP))}
        {tool('plus', LANAGER_STR('my_scan_zoom_in'), () => zoom.zoomBy(ZOOM_STEP))}
        {tool('close', LANAGER_STR('common_close'), onClose)}
      </View>
    </DialogView>
  );
}

export function showPicture(uri: string): void {
  Keyboard.dismiss();
  void launchPopup((close) => <PictureViewer uri={uri} onClose={() => close()} />);
}

/**
 * The picture takes no touches itself, so they reach the stage, which carries the handlers.
 */
const styles = StyleSheet.create({
  screen: {flex: 1, overflow: 'hidden', backgroundColor: 'rgba(0, 0, 0, 0.94)'},
  stage: {flex: 1, alignItems: 'center', justifyContent: 'center'},
  picture: {...StyleSheet.absoluteFill, pointerEvents: 'none'},
  failure: {fontSize: 14, color: 'white'},
  tools: {position: 'absolute', alignSelf: 'center', flexDirection: 'row', gap: 20},
  tool: {borderRadius: 22, backgroundColor: 'rgba(70, 70, 70, 0.7)'},
});
