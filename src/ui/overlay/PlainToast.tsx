import {useEffect, useState} from 'react';
import {Animated, StyleSheet} from 'react-native';

import {viewportHeight} from '../../core/helpers/screen';
import {AboveKeyboard} from '../kit/AboveKeyboard';
import {Text} from '../Text';
import {watchNewOutcome} from '../taps';
import {useColours} from '../theme/useColours';
import {useKeyboardShown} from '../useKeyboardShown';
import {useEntrance} from './motion';
import {useSheetOpen} from './overlayHost';

const EDGE_DISTANCE = 0.14;
/** For the end of a page that scrolls to its last rows with a message: they can be read above it. */
export const TOAST_ROOM = 200;
/** Nobody has read the message and tried again sooner. */
const SHORTEST_TRY = 1000;

/**
 * A short message over the lower part of the screen, clear of the keyboard. It takes no touches. A refusal must not
 * stand beside the success of the next try, so `onOutdated` is called when a newer tap has changed the screen.
 */
export function PlainToast({text, onOutdated}: {text: string; onOutdated: () => void}) {
  const colours = useColours();
  const opacity = useEntrance();
  const marginBottom = useKeyboardShown() ? 24 : viewportHeight * EDGE_DISTANCE;
  useEffect(() => watchNewOutcome(performance.now() + SHORTEST_TRY, onOutdated), [onOutdated]);
  // It makes way for a sheet's rows, and doesn't jump back when the sheet closes.
  const [isRaised, setRaised] = useState(false);
  const isSheetOpen = useSheetOpen();
  if (isSheetOpen && !isRaised) setRaised(true);
  const place = isRaised
    ? ({marginTop: viewportHeight * EDGE_DISTANCE, marginBottom: 'auto'} as const)
    : {marginBottom};
  return (
    <AboveKeyboard style={styles.place}>
      <Animated.View
        role="status"
        accessibilityLiveRegion="polite"
        style={[styles.toast, {backgroundColor: colours.toast_bg, opacity}, place]}>
        <Text style={[styles.text, {color: colours.lv1_title}]}>{text}</Text>
      </Animated.View>
    </AboveKeyboard>
  );
}

const styles = StyleSheet.create({
  place: {alignItems: 'center', justifyContent: 'flex-end', pointerEvents: 'none'},
  toast: {maxWidth: '86%', paddingHorizontal: 18, paddingVertical: 12, borderRadius: 8},
  text: {fontSize: 16, lineHeight: 22, textAlign: 'center'},
});
