/*
 * Gives posters their controls: two buttons that report what the picture is wanted for, and a
 * round button that leads back. Neither makes a picture or navigates by itself; the caller's
 * handlers do that.
 */
import {StyleSheet, View} from 'react-native';
import type {StyleProp, ViewStyle} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {useSafeAreaInsets} from '../../platform/safeArea';
import {getImgDarkByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Touchable} from '../../ui/kit/Touchable';
import {RoundButton} from '../../ui/overlay/RoundButton';
import {useColours} from '../../ui/theme/useColours';
import type {PosterUse} from './usePoster';

interface PosterButtonsProps {
  /**
   * Receives 'save' or 'share', so that one handler, such as make from usePoster, can serve both
   * buttons.
   */
  onPress: (use: PosterUse) => void;
  style?: StyleProp<ViewStyle>;
}

/** "Save image" and "Share". */
export function PosterButtons({onPress, style}: PosterButtonsProps) {
  const colours = useColours();
  // The caller's style comes last and so overrides the row's own values.
  return (
    <View style={[styles.buttons, style]}>
      <RoundButton
        label={LANAGER_STR('my_save_pic')}
        color={colours.lv1_title}
        backgroundColor={colours.block}
        style={styles.button}
        onPress={() => onPress('save')}
      />
      <RoundButton
        label={LANAGER_STR('trade_bot_share')}
        color={colours.secondary}
        backgroundColor={colours.primary}
        style={styles.button}
        onPress={() => onPress('share')}
      />
    </View>
  );
}

/** The way back from a poster, which has no header. */
export function PosterBack({onPress}: {onPress: () => void}) {
  // Keeps the button clear of the status bar or a notch: an inset of 47 puts it at 55.
  const {top} = useSafeAreaInsets();
  return (
    <Touchable aria-label={LANAGER_STR('common_back')} onPress={onPress} style={[styles.back, {top: top + 8}]}>
      <Picture source={getImgDarkByName('goback', true)} style={styles.arrow} />
    </Touchable>
  );
}

/**
 * The back button is placed absolutely within its parent, which therefore has to reach the top of
 * the screen for the inset to fit. Its radius of 22 is half of 44, which makes it a circle.
 */
const styles = StyleSheet.create({
  buttons: {flexDirection: 'row', gap: 12, height: 45},
  button: {height: 45},
  // Its arrow is white, and stays in sight on any picture.
  back: {
    position: 'absolute',
    start: 8,
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.35)',
  },
  arrow: {width: 40, height: 40},
});
