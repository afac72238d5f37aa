/*
 * Frames a title, the caller's content and two buttons as a modal card. It holds no state and
 * doesn't close itself: the caller's handlers decide what a press leads to. The back button and a
 * tap outside share the handler given for the cancel button, so a condition inside it, such as a
 * running save, holds for them as well.
 */
import type {ReactNode} from 'react';
import {StyleSheet, View, type ColorValue} from 'react-native';

import {ModalFrame} from '../overlay/ModalFrame';
import {PopupButtons, type PopupButton} from '../overlay/PopupButtons';
import {useBackPress} from '../overlay/useBackPress';
import {Text} from '../Text';
import {useColours} from '../theme/useColours';

interface PanelCardProps {
  title: string;
  titleSize: number;
  lineColor: ColorValue;
  cancel: PopupButton;
  confirm: PopupButton;
  children: ReactNode;
}

/** A card that asks for one value. The back button and a tap beside the card cancel. */
export function PanelCard({title, titleSize, lineColor, cancel, confirm, children}: PanelCardProps) {
  const colours = useColours();
  useBackPress(cancel.onPress);
  return (
    <ModalFrame label={title} onPressOutside={cancel.onPress}>
      <View style={[styles.card, {backgroundColor: colours.background}]}>
        <Text role="heading" style={[styles.title, {fontSize: titleSize, color: colours.lv1_title}]}>
          {title}
        </Text>
        {children}
        <PopupButtons {...{cancel, confirm, lineColor}} />
      </View>
    </ModalFrame>
  );
}

/**
 * The hidden overflow cuts the content off at the rounded corners.
 */
const styles = StyleSheet.create({
  card: {alignSelf: 'stretch', marginHorizontal: 30, borderRadius: 14, overflow: 'hidden'},
  title: {fontWeight: 'bold', textAlign: 'center', marginTop: 18, marginBottom: 12, marginHorizontal: 15},
});
