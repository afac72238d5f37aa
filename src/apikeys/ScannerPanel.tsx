/*
 * Shows a camera page that reads one code and hands its text to the `setParams` route parameter.
 * Texts come from the live camera or, through a header button, from a chosen picture, which is
 * decoded whole and then, if that fails, cropped. These paths meet in `finish`, which closes the
 * page. Two refs steer them without a render: one ends the work once a result is taken or the page
 * is gone, the other silences the camera while a picture is read.
 */
import {useEffect, useRef, useState} from 'react';
import {Animated, Dimensions, Easing, StyleSheet, Vibration, View, type ViewStyle} from 'react-native';

import {LANAGER_STR} from '../i18n/lookup';
import {CodeCamera, requestCamera} from '../platform/codes';
import {pickPhoto} from '../platform/photos';
import {AppStatusBar} from '../platform/statusBar';
import {getImgByName} from '../ui/images/getImgByName';
import {Picture} from '../ui/images/Picture';
import {Touchable} from '../ui/kit/Touchable';
import type {ScreenNavigation, ScreenProps} from '../ui/navigationTypes';
import {useNativeDriver} from '../ui/overlay/motion';
import {Text} from '../ui/Text';
import {Toast} from '../ui/Toast';
import {useLatest} from '../ui/useLatest';
import {decodeImage, pickAndDecode} from './decodePhoto';

const WINDOW = 200;
const EDGE = 3;

/**
 * Borders on the two outer sides turn a small square into an angle; size and colour come from
 * `styles.corner`.
 */
const CORNERS: ViewStyle[] = [
  {top: 0, left: 0, borderTopWidth: EDGE, borderLeftWidth: EDGE},
  {top: 0, right: 0, borderTopWidth: EDGE, borderRightWidth: EDGE},
  {bottom: 0, left: 0, borderBottomWidth: EDGE, borderLeftWidth: EDGE},
  {bottom: 0, right: 0, borderBottomWidth: EDGE, borderRightWidth: EDGE},
];

/** Reads one code, with the camera or from a picture, and hands its text to whoever opened the page. */
export default function ScannerPanel({navigation}: ScreenProps<'Scanner'>) {
  /** Undefined until the person has answered the question about the camera. */
  const [hasCamera, setHasCamera] = useState<boolean>();
  // True once a result was taken or the page was left. It is a ref because a report that arrives
  // before the next render must already see it.
  const isDone = useRef(false);
  /** A picture is being chosen. Codes of the camera are ignored then: the page would close under the picker. */
  const isReadingPhoto = useRef(false);

  // Camera, whole picture and crop end here. Without a text the page stays open after the toast,
  // so the person can try again.
  const finish = (text?: string) => {
    // The camera reports a code again and again while it is in view.
    if (isDone.current) return;
    if (!text) {
      Toast.show(LANAGER_STR('my_scan_fail'));
      return;
    }
    // Set before leaving, since the camera may still report while the page closes.
    isDone.current = true;
    Vibration.vibrate([0, 500]);
    const take = navigation.getParam('setParams');
    navigation.goBack();
    take?.({result: text});
  };
  // Cancelling the picker or the crop ends quietly, but a crop without a code reaches `finish`
  // with undefined and shows the toast.
  const readPhoto = async () => {
    const photo = await pickPhoto();
    if (!photo) return;
    const {value} = await decodeImage(photo.uri);
    // The page may have been left while the picture was decoded, so `isDone` is asked again before
    // the cropper opens.
    if (value) finish(value);
    else if (!isDone.current) await pickAndDecode(finish, photo.uri);
  };
  // The header is set in an effect, not at each render, so its button goes through this ref.
  const openPhoto = useLatest(async () => {
    isReadingPhoto.current = true;
    // The picker fails on a file that is no picture.
    await readPhoto().catch(() => finish());
    // Reached after a cancel or a failed read too, as the rejection is caught above. Left at true,
    // the flag would keep the camera ignored.
    isReadingPhoto.current = false;
  });

  // The cleanup keeps a picture that is still being decoded from going back a second time. The
  // first line lifts that mark if the effect runs again for the same page.
  useEffect(() => {
    isDone.current = false;
    // A failed request counts as a refusal and leads to the hint.
    requestCamera().then(setHasCamera, () => setHasCamera(false));
    showHeader(navigation, () => void openPhoto.current());
    return () => {
      isDone.current = true;
    };
  }, [navigation, openPhoto]);

  // Of the codes in one report the first is taken. An empty one is dropped before `finish`, so it
  // brings no toast.
  return (
    <View style={styles.screen}>
      <AppStatusBar light />
      {hasCamera && (
        <>
          <CodeCamera
            style={StyleSheet.absoluteFill}
            onCodes={([text]) => text && !isReadingPhoto.current && finish(text)}
            onUnavailable={() => setHasCamera(false)}
          />
          <Aim />
        </>
      )}
      {hasCamera === false && <Text style={styles.hint}>{LANAGER_STR('my_scan_no_camera')}</Text>}
    </View>
  );
}

function showHeader(navigation: ScreenNavigation<'Scanner'>, onPhoto: () => void) {
  navigation.setOptions({
    headerTransparent: true,
    titleElement: (
      <Text role="heading" numberOfLines={1} style={styles.title}>
        {LANAGER_STR('my_scan_name')}
      </Text>
    ),
    headerLeft: (
      <Touchable aria-label={LANAGER_STR('common_back')} onPress={() => navigation.goBack()} style={styles.back}>
        <Picture source={getImgByName('goback')} tintColor="#FFFFFF" style={styles.backIcon} />
      </Touchable>
    ),
    headerRight: (
      <Touchable onPress={onPhoto} style={styles.photo}>
        <Text style={styles.title}>{LANAGER_STR('my_picture')}</Text>
      </Touchable>
    ),
  });
}

/** Shows where to hold the code: a clear window with a line that sweeps it. */
function Aim() {
  const [sweep] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const movement = Animated.loop(
      Animated.timing(sweep, {toValue: 1, duration: 1500, easing: Easing.linear, useNativeDriver}),
    );
    movement.start();
    // The loop has no end of its own.
    return () => movement.stop();
  }, [sweep]);
  const translateY = sweep.interpolate({inputRange: [0, 1], outputRange: [0, WINDOW]});
  // A height of 864 leaves 200 above the window; one below 264 gives 0 instead of a negative
  // height.
  const top = Math.max(0, (Dimensions.get('window').height - 264) / 3);
  return (
    <View style={styles.aim}>
      <View style={[styles.shade, {height: top}]} />
      <View style={styles.middle}>
        <View style={[styles.shade, styles.side]} />
        <View style={styles.window}>
          {CORNERS.map((corner, at) => (
            <View key={at} style={[styles.corner, corner]} />
          ))}
          <Animated.View style={[styles.sweep, {transform: [{translateY}]}]} />
        </View>
        <View style={[styles.shade, styles.side]} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {flex: 1, backgroundColor: 'black', justifyContent: 'center'},
  hint: {color: 'white', opacity: 0.7, fontSize: 14, lineHeight: 20, textAlign: 'center', marginHorizontal: 40},
  title: {color: 'white', fontSize: 18, fontWeight: 'bold'},
  back: {width: 50, height: 44, justifyContent: 'center', paddingLeft: 16},
  backIcon: {width: 20, height: 20},
  photo: {minHeight: 44, justifyContent: 'center'},
  aim: {...StyleSheet.absoluteFill, pointerEvents: 'none'},
  shade: {backgroundColor: 'rgba(0,0,0,0.5)'},
  middle: {flexDirection: 'row', height: WINDOW},
  side: {flex: 1},
  window: {width: WINDOW, height: WINDOW},
  corner: {position: 'absolute', width: 24, height: 24, borderColor: '#00c050'},
  sweep: {width: WINDOW, height: 2, backgroundColor: '#00c050'},
});
