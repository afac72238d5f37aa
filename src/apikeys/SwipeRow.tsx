import {useState, type ReactNode} from 'react';
import {Animated, I18nManager, PanResponder, StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../i18n/lookup';
import {dragArea, dropNextClick, isUsingTabKey} from '../ui/browserInput';
import {getImgByName} from '../ui/images/getImgByName';
import {Picture} from '../ui/images/Picture';
import {Pressable} from '../ui/kit/Pressable';
import {Touchable} from '../ui/kit/Touchable';
import {glide} from '../ui/overlay/motion';
import {useColours} from '../ui/theme/useColours';

const BUTTON_WIDTH = 60;
/** A finger that has moved this far sideways swipes. */
const SWIPE_START = 10;
/** At its release a row is treated as if it had moved on at the same speed for so many milliseconds. */
const FLICK_TIME = 50;
const SETTLE_TIME = 200;

/** The row of a list whose delete button shows. There is one at most. */
export class OpenRow {
  private close: (() => void) | undefined;

  /** A row begins to swipe: the one before closes. */
  opens(close: () => void): void {
    if (this.close !== close) this.close?.();
    this.close = close;
  }
}

/** Lets a row follow the finger to the left, and settle open or closed. */
function createSwipe(openRow: OpenRow, onSettle: (isOpen: boolean) => void) {
  const shift = new Animated.Value(0);
  let rest = 0;
  const settle = (isOpen: boolean) => {
    rest = isOpen ? -BUTTON_WIDTH : 0;
    onSettle(isOpen);
    glide(shift, rest, SETTLE_TIME);
  };
  const close = () => settle(false);
  const open = () => {
    openRow.opens(close);
    settle(true);
  };
  const {panHandlers} = PanResponder.create({
    onMoveShouldSetPanResponder: (_event, {dx, dy}) => Math.abs(dx) > Math.max(SWIPE_START, Math.abs(dy)),
    onPanResponderTerminationRequest: () => false,
    onPanResponderGrant: () => openRow.opens(close),
    onPanResponderMove: (_event, {dx}) => shift.setValue(Math.max(-BUTTON_WIDTH, Math.min(rest + dx, 0))),
    onPanResponderRelease(_event, {dx, vx}) {
      dropNextClick();
      settle(rest + dx + vx * FLICK_TIME < -BUTTON_WIDTH / 2);
    },
    onPanResponderTerminate: close,
  });
  // Hidden while closed: it would show at the row's round corners, and through a pressed row.
  const opacity = shift.interpolate({inputRange: [-1, 0], outputRange: [1, 0], extrapolate: 'clamp'});
  return {panHandlers, shift, opacity, open, close};
}

interface SwipeRowProps {
  openRow: OpenRow;
  onDelete: () => void;
  children: ReactNode;
}

/** A row that uncovers its delete button when it is swiped to the left or tabbed to. A press closes it again. */
export function SwipeRow({openRow, onDelete, children}: SwipeRowProps) {
  const colours = useColours();
  const [isOpen, setOpen] = useState(false);
  const [{panHandlers, shift, opacity, open, close}] = useState(() => createSwipe(openRow, setOpen));
  return (
    <View {...panHandlers} style={[styles.row, dragArea('pan-y')]}>
      <Animated.View style={[styles.behind, {opacity}]}>
        <Touchable
          aria-label={LANAGER_STR('trade_strategy_mutiplie_del')}
          onFocus={() => isUsingTabKey() && open()}
          onBlur={() => isUsingTabKey() && close()}
          onPress={() => {
            close();
            onDelete();
          }}
          style={[styles.delete, {backgroundColor: colours.detele_api_bgcolor}]}>
          <Picture source={getImgByName('apikey_icon_delete')} tintColor="#FFFFFF" style={styles.icon} />
        </Touchable>
      </Animated.View>
      <Animated.View style={{transform: [{translateX: shift}]}}>
        {children}
        {isOpen && <Pressable aria-hidden tabIndex={-1} onPress={close} style={StyleSheet.absoluteFill} />}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {alignSelf: 'stretch', overflow: 'hidden'},
  // At the right edge in every reading direction.
  behind: {...StyleSheet.absoluteFill, flexDirection: I18nManager.isRTL ? 'row' : 'row-reverse'},
  delete: {width: BUTTON_WIDTH, alignItems: 'center', justifyContent: 'center', borderRadius: 8},
  icon: {width: 16, height: 16},
});
