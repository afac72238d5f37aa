import {StyleSheet, View} from 'react-native';

import {Logger} from '../core/helpers/Logger';
import {decodePicture} from '../platform/codes';
import {PictureCropper} from '../platform/pictureCropper';
import {pickPhoto, type Photo} from '../platform/photos';
import {launchPopup} from '../ui/overlay/launchPopup';
import {useBackPress} from '../ui/overlay/useBackPress';

/**
 * The text of the code in a picture that the person chooses. When the whole picture shows none, the person cuts it
 * down to the code. Gives null when there is no code then either, and nothing when the person gave up.
 */
export async function readPhoto(): Promise<string | null | undefined> {
  try {
    const photo = await pickPhoto();
    if (!photo) return undefined;
    const text = await decodePicture(photo.uri).catch(() => null);
    if (text) return text;
    const part = await askForPart(photo.uri);
    return part ? await decodePicture(part.uri) : undefined;
  } catch (error) {
    Logger.Warn(`The picture could not be read: ${String(error)}`);
    return null;
  }
}

const askForPart = (uri: string): Promise<Photo | null | undefined> =>
  launchPopup<Photo | null>((close) => <Cropper uri={uri} onDone={close} />);

function Cropper({uri, onDone}: {uri: string; onDone: (photo: Photo | null) => void}) {
  useBackPress(() => onDone(null));
  return (
    <View style={styles.screen}>
      <PictureCropper uri={uri} onDone={onDone} />
    </View>
  );
}

const styles = StyleSheet.create({screen: {flex: 1}});
