import {StyleSheet, View} from 'react-native';

import {Logger} from '../core/helpers/Logger';
import {LANAGER_STR} from '../i18n/lookup';
import {decodePicture} from '../platform/codes';
import type {Photo} from '../platform/photos';
import {PictureCropper} from '../platform/pictureCropper';
import {useSafeAreaInsets} from '../platform/safeArea';
import {launchPopup} from '../ui/overlay/launchPopup';
import {useBackPress} from '../ui/overlay/useBackPress';

/** The first code in a picture. One that can't be read counts as one without a code. */
export async function decodeImage(uri: string): Promise<{uri: string; value?: string}> {
  try {
    return {uri, value: await decodePicture(uri)};
  } catch (error) {
    Logger.Warn(`decodeImage error: ${String(error)}`);
    return {uri};
  }
}

/** Lets the person cut a picture down to its code, and tells what that part holds. Giving up tells nothing. */
export async function pickAndDecode(onResult: (text?: string) => void, path: string): Promise<void> {
  const part = await launchPopup<Photo | null>((close) => <Cropper uri={path} onDone={close} />);
  if (part) onResult((await decodeImage(part.uri)).value);
}

function Cropper({uri, onDone}: {uri: string; onDone: (photo: Photo | null) => void}) {
  const {top, bottom} = useSafeAreaInsets();
  useBackPress(() => onDone(null));
  const texts = {
    title: LANAGER_STR('my_scan_crop'),
    cancel: LANAGER_STR('common_cancel'),
    confirm: LANAGER_STR('confirmations'),
    zoomIn: LANAGER_STR('my_scan_zoom_in'),
    zoomOut: LANAGER_STR('my_scan_zoom_out'),
  };
  return (
    <View role="dialog" aria-modal style={[styles.screen, {paddingTop: top, paddingBottom: bottom}]}>
      <PictureCropper uri={uri} texts={texts} onDone={onDone} />
    </View>
  );
}

const styles = StyleSheet.create({screen: {flex: 1, backgroundColor: 'black'}});
