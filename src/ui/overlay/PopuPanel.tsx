import {useImperativeHandle, useLayoutEffect, useRef, useState, type ReactNode, type Ref} from 'react';
import {StyleSheet, useWindowDimensions, View, type StyleProp, type ViewStyle} from 'react-native';

import {useWindowInsets} from '../../platform/safeArea';
import type {ScreenNavigation} from '../navigationTypes';
import {Text} from '../Text';
import {useColours} from '../theme/useColours';
import {SlidingSheet} from './SlidingSheet';
import {useAutoHidePopuPanel} from './useAutoHidePopuPanel';

export interface PopuPanelHandle {
  show(): void;
  /** Closes the sheet and runs `close`, unless `isUnClose`. */
  hide(): void;
  visible(): boolean;
}

interface PopuPanelProps {
  ref?: Ref<PopuPanelHandle>;
  title?: string;
  /** Whether there is a title bar. */
  modalTitle?: boolean;
  /** Views in the title bar after the title. */
  titleChildren?: ReactNode;
  children?: ReactNode;
  /** Runs when the user or `hide` closes the sheet. */
  close?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<ViewStyle>;
  /** Neither the user nor `hide` can close the sheet. */
  isUnClose?: boolean;
  /** A fraction of the screen's height. */
  height?: number;
  /** Whether a pull downwards closes the sheet. */
  isGestureEnable?: boolean;
  animationInTiming?: number;
  animationOutTiming?: number;
  backdropOpacity?: number;
  backdropTransitionInTiming?: number;
  backdropTransitionOutTiming?: number;
  swipeThreshold?: number;
  /** Opens or closes the sheet whenever it changes. In between, `show`, `hide` and the user decide. */
  visible?: boolean;
  /** The sheet hides when the screen of this navigation is about to lose the focus. */
  onAutoHideNavigation?: Pick<ScreenNavigation, 'addListener'> | null;
  /** Runs when the sheet has slid away, whoever closed it. */
  onClosed?: () => void;
}

const TIME = 300;

/** The bottom sheet with a title bar. */
export function PopuPanel({
  ref,
  modalTitle = true,
  height = 0.6,
  isGestureEnable = true,
  isUnClose = false,
  ...props
}: PopuPanelProps) {
  const colours = useColours();
  const insets = useWindowInsets();
  const window = useWindowDimensions();
  const [visible, setVisible] = useState(props.visible ?? false);
  const [wish, setWish] = useState(props.visible);
  if (props.visible !== wish) {
    setWish(props.visible);
    if (props.visible !== undefined) setVisible(props.visible);
  }
  // `show` and `hide` count at once, before the next drawing.
  const shown = useRef(visible);
  useLayoutEffect(() => {
    shown.current = visible;
  }, [visible]);

  const change = (next: boolean) => {
    shown.current = next;
    setVisible(next);
  };
  const close = () => {
    if (isUnClose) return;
    change(false);
    props.close?.();
  };
  useImperativeHandle(ref, () => ({show: () => change(true), hide: close, visible: () => shown.current}));
  useAutoHidePopuPanel(setVisible, props.onAutoHideNavigation);

  const frame = {height: height * window.height, backgroundColor: colours.background};
  return (
    <SlidingSheet
      visible={visible}
      onRequestClose={close}
      onClosed={props.onClosed}
      swipe={isGestureEnable && !isUnClose}
      swipeThreshold={props.swipeThreshold}
      backdropOpacity={props.backdropOpacity}
      slideTimes={{enter: props.animationInTiming ?? TIME, leave: props.animationOutTiming ?? TIME}}
      backdropTimes={{
        enter: props.backdropTransitionInTiming ?? TIME,
        leave: props.backdropTransitionOutTiming ?? TIME,
      }}
      label={props.title}
      style={[styles.sheet, frame, props.containerStyle]}>
      {modalTitle && (
        <View
          style={[
            styles.titleBar,
            {backgroundColor: colours.background, borderBottomColor: colours.assist_line},
            props.titleStyle,
          ]}>
          {props.title ? (
            <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>
              {props.title}
            </Text>
          ) : null}
          {props.titleChildren}
        </View>
      )}
      <View style={[styles.body, {paddingBottom: insets.bottom}]}>{props.children}</View>
    </SlidingSheet>
  );
}

const styles = StyleSheet.create({
  sheet: {borderTopLeftRadius: 23, borderTopRightRadius: 23},
  titleBar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 56,
    paddingVertical: 16,
    paddingHorizontal: 20,
    borderTopLeftRadius: 23,
    borderTopRightRadius: 23,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  // Selecting the title would end a pull by mouse.
  title: {flex: 1, fontSize: 18, fontWeight: '600', textAlign: 'center', userSelect: 'none'},
  body: {flex: 1},
});
