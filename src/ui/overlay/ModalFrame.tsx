import type {ReactNode} from 'react';
import {StyleSheet, type StyleProp, type ViewStyle} from 'react-native';

import {AboveKeyboard} from '../kit/AboveKeyboard';
import {newToRead} from '../taps';
import {useColours} from '../theme/useColours';
import {Backdrop} from './Backdrop';
import {DialogView} from './DialogView';
import {useEntrance} from './motion';

interface ModalFrameProps {
  /** What a screen reader calls the popup. */
  label?: string;
  /** Runs for a tap beside the content; without it such a tap does nothing. */
  onPressOutside?: () => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/**
 * The dimmed layer over the whole screen, with a popup in the centre of what the keyboard leaves free. Nothing
 * beneath it can be touched.
 */
export function ModalFrame({label, onPressOutside, style, children}: ModalFrameProps) {
  const colours = useColours();
  // Nobody reads it before it has faded in.
  const opacity = useEntrance(150, newToRead);
  return (
    <DialogView label={label} style={[styles.frame, {opacity}]}>
      <AboveKeyboard style={[styles.centre, {backgroundColor: colours.masking_layer_bgcolor}, style]}>
        <Backdrop onPress={onPressOutside} />
        {children}
      </AboveKeyboard>
    </DialogView>
  );
}

const styles = StyleSheet.create({
  frame: {flex: 1},
  centre: {alignItems: 'center', justifyContent: 'center'},
});
