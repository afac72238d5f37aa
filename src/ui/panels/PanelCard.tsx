import {useEffect, useState, type ReactNode} from 'react';
import {Keyboard, Pressable, StyleSheet, View, type ColorValue} from 'react-native';

import {ModalFrame} from '../overlay/ModalFrame';
import {useBackPress} from '../overlay/useBackPress';
import {Text} from '../Text';
import {useColours} from '../theme/useColours';

const KEYBOARD_LIFT = 52;

export interface PanelButton {
  label: string;
  color: ColorValue;
  onPress: () => void;
}

interface PanelCardProps {
  title: string;
  titleSize: number;
  lineColor: ColorValue;
  cancel: PanelButton;
  confirm: PanelButton;
  children: ReactNode;
}

/** A card that asks for one value. The back button and a tap beside the card cancel. */
export function PanelCard({title, titleSize, lineColor, cancel, confirm, children}: PanelCardProps) {
  const colours = useColours();
  const lift = useKeyboardLift();
  useBackPress(cancel.onPress);
  return (
    <ModalFrame label={title} onPressOutside={cancel.onPress}>
      <View style={[styles.card, {backgroundColor: colours.background, marginBottom: 2 * lift}]}>
        <Text role="heading" style={[styles.title, {fontSize: titleSize, color: colours.lv1_title}]}>
          {title}
        </Text>
        {children}
        <View style={[styles.buttons, {borderTopColor: lineColor}]}>
          <Pressable role="button" onPress={cancel.onPress} style={({pressed}) => [styles.button, pressed && styles.pressed]}>
            <Text numberOfLines={2} style={[styles.label, {color: cancel.color}]}>
              {cancel.label}
            </Text>
          </Pressable>
          <View style={[styles.rule, {backgroundColor: lineColor}]} />
          <Pressable role="button" onPress={confirm.onPress} style={({pressed}) => [styles.button, pressed && styles.pressed]}>
            <Text numberOfLines={2} style={[styles.label, styles.bold, {color: confirm.color}]}>
              {confirm.label}
            </Text>
          </Pressable>
        </View>
      </View>
    </ModalFrame>
  );
}

function useKeyboardLift(): number {
  const [lift, setLift] = useState(0);
  useEffect(() => {
    const shown = Keyboard.addListener('keyboardDidShow', () => setLift(KEYBOARD_LIFT));
    const hidden = Keyboard.addListener('keyboardDidHide', () => setLift(0));
    return () => {
      shown.remove();
      hidden.remove();
    };
  }, []);
  return lift;
}

const styles = StyleSheet.create({
  card: {alignSelf: 'stretch', marginHorizontal: 30, borderRadius: 14, overflow: 'hidden'},
  title: {fontWeight: 'bold', textAlign: 'center', marginTop: 18, marginBottom: 12, marginHorizontal: 15},
  buttons: {flexDirection: 'row', height: 50, borderTopWidth: StyleSheet.hairlineWidth},
  button: {flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 8},
  rule: {width: StyleSheet.hairlineWidth},
  label: {fontSize: 16, textAlign: 'center'},
  bold: {fontWeight: 'bold'},
  pressed: {opacity: 0.6},
});
