import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../i18n/lookup';
import type {Photo} from '../platform/photos';
import {PictureCropper, type PictureCropperProps} from '../platform/pictureCropper';
import {useSafeAreaInsets} from '../platform/safeArea';
import {dragArea} from './browserInput';
import {launchPopup} from './overlay/launchPopup';
import {useBackPress} from './overlay/useBackPress';

/** Lets the person cut a square out of a picture, on the whole screen. Giving up gives nothing. */
export const askForCrop = (uri: string, {isRound = false} = {}) =>
  launchPopup<Photo | null>((close) => <Cropper uri={uri} isRound={isRound} onDone={close} />);

function Cropper(props: Omit<PictureCropperProps, 'texts'>) {
  const {top, bottom} = useSafeAreaInsets();
  useBackPress(() => props.onDone(null));
  const texts = {
    title: LANAGER_STR('my_scan_crop'),
    cancel: LANAGER_STR('common_cancel'),
    confirm: LANAGER_STR('confirmations'),
    zoomIn: LANAGER_STR('my_scan_zoom_in'),
    zoomOut: LANAGER_STR('my_scan_zoom_out'),
  };
  return (
    <View role="dialog" aria-modal style={[styles.screen, {paddingTop: top, paddingBottom: bottom}]}>
      <PictureCropper {...props} texts={texts} />
    </View>
  );
}

const styles = StyleSheet.create({screen: {flex: 1, backgroundColor: 'black', ...dragArea('none')}});
