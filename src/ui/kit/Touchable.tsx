import {useState, type Ref} from 'react';
import {Platform, Pressable} from 'react-native';
import type {Insets, LayoutChangeEvent, PressableProps, StyleProp, View, ViewStyle} from 'react-native';

import {chosenState, holdByKey} from '../browserInput';
import {whenMeant} from '../taps';

export interface TouchableProps extends Omit<PressableProps, 'style'> {
  ref?: Ref<View>;
  style?: StyleProp<ViewStyle>;
  /** How much of it stays visible while it is pressed. */
  activeOpacity?: number;
}

/** What a finger needs, in both directions. */
const TOUCH_SIZE = 44;

/** Phones' readers pass over whatever lies in a control, and keys go to those controls: such a card is none itself. */
const HOLDS_CONTROLS = {accessible: false, tabIndex: -1} as const;

/** The plain touchable of the kit: it dims while pressed, and a small one takes touches around it too. */
export function Touchable({style, activeOpacity = 0.6, hitSlop, onLayout, ...all}: TouchableProps) {
  const {role = 'button', 'aria-selected': isSelected, ...props} = all;
  const [reach, setReach] = useState<Insets>();
  const measure = (event: LayoutChangeEvent) => {
    const {width, height} = event.nativeEvent.layout;
    const [across, down] = [width, height].map((size) => Math.max(0, (TOUCH_SIZE - size) / 2));
    setReach(across || down ? {left: across, right: across, top: down, bottom: down} : undefined);
    onLayout?.(event);
  };
  // In the browser the page's style sheet does this.
  const isMeasured = hitSlop === undefined && Platform.OS !== 'web';
  return (
    <Pressable
      role={role}
      {...(role === 'button' ? chosenState(isSelected) : {'aria-selected': isSelected})}
      {...(role === 'article' && HOLDS_CONTROLS)}
      {...holdByKey(props.onLongPress)}
      {...props}
      onPress={props.onPress && whenMeant(props.onPress)}
      // Android keeps a view disabled until it is told otherwise in so many words.
      disabled={Boolean(props.disabled)}
      hitSlop={hitSlop ?? reach}
      onLayout={isMeasured ? measure : onLayout}
      style={({pressed}) => [style, pressed && !props.disabled && {opacity: activeOpacity}]}
    />
  );
}

/** The touchable of list rows whose `RNGH` property is set. Taps and scrolling settle between them by themselves. */
export {Touchable as GestureButton};
