/*
 * Shows the progress of a download that starts as soon as the panel is mounted with an address.
 * The download's callbacks set the share and the size, from which the bar and the figures are
 * derived. Its end either calls the installer or reports the failure with the address, and in both
 * cases brings up the buttons. A ref tells late callbacks whether the panel is still there.
 */
import {useEffect, useRef, useState} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';

import type {CfgVO} from '../core/ConfigServiceInfo';
import {mul} from '../core/helpers/decimals';
import {viewportWidth} from '../core/helpers/screen';
import {UtilsEx} from '../core/helpers/UtilsEx';
import {LANAGER_STR} from '../i18n/lookup';
import type {TextKey} from '../i18n/textKey';
import {failureText} from '../net/NetFailure';
import {downloadFile, installApp} from '../platform/packageInstall';
import {copyText} from '../ui/copyText';
import {TextButton} from '../ui/kit/TextButton';
import {ErrorHandleManager} from '../ui/managers/ErrorHandleManager';
import {useBackPress} from '../ui/overlay/useBackPress';
import {openOutside} from '../ui/panels/openOutside';
import {Text} from '../ui/Text';
import {themeOf, type ThemeName} from '../ui/theme/colours';

interface Props {
  info: Pick<CfgVO, 'url' | 'descMsg'>;
  currentTheme: ThemeName;
  /**
   * The panel doesn't hide itself: the close button and the back press handler both call this, and
   * the download stops when the owner unmounts the panel.
   */
  onPress: () => void;
}

const MEGABYTE = 1024 * 1024;
const oneDecimal = (value: number): string => UtilsEx.converToFixed(value, 1);

/** Downloads the whole app and hands it to the system's installer. Closing the panel stops the download. */
export default function UpdateDialogPnl({info, currentTheme, onPress}: Props) {
  const colours = themeOf(currentTheme).colors;
  // From 0 to 1, in steps of a hundredth.
  const [share, setShare] = useState(0);
  // In megabytes. It stays 0 until the download tells its total, and the figures are left blank
  // until then.
  const [size, setSize] = useState(0);
  // Without an address there is nothing to wait for, only to close.
  const [ended, setEnded] = useState(!info.url);
  const running = useRef(true);
  useBackPress(onPress);

  useEffect(() => {
    if (!info.url) return undefined;
    // The cleanup sets this to false, so it must be set again when a new address starts the effect
    // anew.
    running.current = true;
    const download = downloadFile(info.url, {
      onBegin: (total) => setSize(total / MEGABYTE),
      onProgress: (received, total) => {
        // Without a known total there is nothing to divide by, so the share stays as it is.
        // Otherwise 1 of 3 bytes gives 0.33, shown as 33.00%, and more bytes than announced still
        // give 1.
        if (running.current && total > 0) setShare(Math.min(Math.round((received / total) * 100) / 100, 1));
      },
    });
    download.finished
      .then(async (file) => {
        if (!running.current) return;
        // The share becomes 1 even if no progress was ever told, because a share below 1 at the
        // end counts as a failure.
        setShare(1);
        setEnded(true);
        // Awaited, so that a refusal by the installer is reported by the same catch as a failed
        // download. The bar then stays full, since the share is already 1.
        await installApp(file);
      })
      .catch((error: unknown) => {
        if (!running.current) return;
        setEnded(true);
        ErrorHandleManager.instance.__SHOW_UPDATE_FAIL(
          `${failureText(error)},${LANAGER_STR('app_update_ask_install')}`,
          info.url,
        );
      });
    return () => {
      // Set before the stop, so that a download which rejects because it was stopped isn't
      // reported as a failure.
      running.current = false;
      download.stop();
    };
  }, [info.url]);

  // Also true without an address: ended starts as true while the share is 0, so the bar is hidden
  // and only the notes and the close button are left.
  const hasFailed = ended && share < 1;
  const figure = {color: colours.lv2_title};
  const button = (key: TextKey, press: () => void) => (
    <TextButton
      selector
      fontWeight="bold"
      btnStyle={styles.button}
      backgroundPressColor={colours.searchfor}
      textPressColor={colours.lv1_title}
      textName={LANAGER_STR(key)}
      onPress={press}
    />
  );
  // The megabytes that have arrived are worked out from the shown total and the share, not from
  // the received bytes: a total of 43.56 is shown as 43.5, and at a share of 0.6 the figure is
  // 26.1.
  return (
    <View style={[styles.panel, {backgroundColor: colours.background}]}>
      {!hasFailed && (
        <>
          <Text style={[styles.label, {color: colours.lv3_title}]}>{LANAGER_STR('app_update_now')}</Text>
          <View
            style={[styles.bar, {backgroundColor: colours.block}]}
            role="progressbar"
            aria-valuenow={Math.round(share * 100)}>
            <View style={[styles.filled, {backgroundColor: colours.primary, width: `${share * 100}%`}]} />
          </View>
          <View style={styles.figures}>
            <Text style={[styles.figure, figure]}>{`${(share * 100).toFixed(2)}%`}</Text>
            <Text style={[styles.figure, figure]}>
              {size > 0 ? `${oneDecimal(mul(oneDecimal(size), share))}/${oneDecimal(size)}MB` : ''}
            </Text>
          </View>
        </>
      )}
      <ScrollView style={styles.notes}>
        <Text style={[styles.note, {color: colours.lv3_title}]}>
          {info.descMsg || LANAGER_STR('app_update_newversion_message')}
        </Text>
      </ScrollView>
      {ended && (
        <View style={styles.buttons}>
          {info.url !== '' && button('app_update_browser_download', () => void openOutside(info.url))}
          {info.url !== '' && button('my_copy_add', () => void copyText(info.url))}
          {button('common_close', onPress)}
        </View>
      )}
    </View>
  );
}

/**
 * The bar is 30 narrower than the panel, 78 against 48 off the screen's width, which leaves 15 on
 * both sides.
 */
const styles = StyleSheet.create({
  panel: {width: viewportWidth - 48, paddingTop: 15, paddingBottom: 15, borderRadius: 16},
  label: {fontSize: 14, marginLeft: 15},
  bar: {height: 6, borderRadius: 10, width: viewportWidth - 78, marginTop: 10, marginLeft: 15, overflow: 'hidden'},
  filled: {height: 6, borderRadius: 10},
  figures: {flexDirection: 'row', justifyContent: 'space-between', marginHorizontal: 15, marginTop: 6},
  figure: {fontWeight: 'bold', fontSize: 12},
  notes: {minHeight: 120, maxHeight: 240, margin: 15},
  note: {fontSize: 14, lineHeight: 20, letterSpacing: 0.37},
  buttons: {gap: 8, paddingHorizontal: 15},
  button: {height: 40, borderRadius: 16},
});
