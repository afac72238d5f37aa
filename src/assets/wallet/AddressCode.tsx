/*
 * Draws a deposit address as a QR code and saves a picture of what is drawn. The saving works on
 * the mounted view behind the `picture` ref, so the margin and the logo are in the picture too.
 * The result of the saving comes back as a boolean, which picks the toast.
 */
import {useRef, type RefObject} from 'react';
import {StyleSheet, View} from 'react-native';

import {Logger} from '../../core/helpers/Logger';
import {LANAGER_STR} from '../../i18n/lookup';
import {getImgByName} from '../../ui/images/getImgByName';
import {SvgImg} from '../../ui/images/SvgImg';
import {ActivityIndicator} from '../../ui/kit/ActivityIndicator';
import {Touchable} from '../../ui/kit/Touchable';
import {QrCode} from '../../ui/share/QrCode';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';

const FILE_NAME = 'nim2.png';
/** Scanners need a light margin around a code, whatever the theme. */
const MARGIN = 8.5;

/**
 * Resolves to `false` on any failure, after logging it, so the caller needs no catch of its own.
 */
async function savePicture(view: RefObject<View | null>): Promise<boolean> {
  try {
    // The two modules are loaded at the first save. An import that fails ends in the same catch as
    // a failed capture.
    const [{captureView}, {saveImage}] = await Promise.all([
      import('../../platform/viewCapture'),
      import('../../platform/mediaLibrary'),
    ]);
    // Without this `await` a rejected `saveImage` would get past the catch below.
    return await saveImage(await captureView(view), FILE_NAME);
  } catch (error) {
    Logger.Warn(`The address's picture was not saved: ${String(error)}`);
    return false;
  }
}

interface AddressCodeProps {
  address: string;
  /**
   * Controls the spinner alone. Whether the code is drawn depends on `address`.
   */
  isLoading: boolean;
  size: number;
}

/** A deposit address as a QR code, above the button that saves it. Without an address its box stays empty. */
export function AddressCode({address, isLoading, size}: AddressCodeProps) {
  const colours = useColours();
  const picture = useRef<View>(null);
  const save = async () => {
    // Without an address no view is mounted behind the ref, so a tap does nothing and shows no
    // toast.
    if (address) Toast.show(LANAGER_STR((await savePicture(picture)) ? 'common_save_succ' : 'picture_not_saved'));
  };
  // The box has its full size before the code is there, so the page doesn't jump: for a size of
  // 115 it is 115 + 2 * 8.5 = 132.
  const side = size + 2 * MARGIN;
  return (
    <View style={styles.column}>
      <View style={[styles.box, {width: side, height: side}]}>
        {isLoading && <ActivityIndicator color={colours.primary} />}
        {address !== '' && (
          <View ref={picture} collapsable={false} style={{padding: MARGIN, backgroundColor: colours.qrcode_bgcolor}}>
            <QrCode
              value={address}
              size={size}
              backgroundColor={colours.qrcode_bgcolor}
              logo={getImgByName('icon')}
              logoSize={30}
              // The logo hides part of the code. At a lower level of error correction there would be no reserve left.
              level="H"
              logoBackgroundColor="transparent"
            />
          </View>
        )}
      </View>
      <Touchable onPress={() => void save()} style={styles.save}>
        <SvgImg source="download_qrcode" svgStyle={{fill: colours.primary}} style={styles.icon} />
        <Text style={[styles.label, {color: colours.primary}]}>{LANAGER_STR('my_save_scan_pic')}</Text>
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  column: {alignItems: 'center'},
  box: {borderRadius: 6, overflow: 'hidden', justifyContent: 'center'},
  save: {minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6},
  icon: {width: 16, height: 16},
  label: {fontSize: 14},
});
