import {isValidElement, type ReactElement} from 'react';
import {Pressable, ScrollView, StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {Text} from '../Text';
import {useColours} from '../theme/useColours';
import {ModalFrame} from './ModalFrame';

interface HelpTipProps {
  message: string | ReactElement;
  title?: string;
  confirmLabel?: string;
  /** No label, no button. */
  cancelLabel?: string;
  onConfirm: () => void;
  /** For the left button and for every tap that nothing else takes. */
  onCancel: () => void;
  onPressText: () => void;
}

/** A help text. It closes at any tap, except on the text, which is copied. */
export function HelpTip({message, onCancel, onConfirm, onPressText, ...props}: HelpTipProps) {
  const colours = useColours();
  const title = props.title || LANAGER_STR('common_title_sweet_label');
  return (
    <ModalFrame label={title} onPressOutside={onCancel}>
      <Pressable
        accessible={false}
        tabIndex={-1}
        onPress={onCancel}
        style={[styles.box, {backgroundColor: colours.background}]}>
        <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>
          {title}
        </Text>
        <ScrollView
          style={[styles.messageArea, {backgroundColor: colours.background}]}
          contentContainerStyle={styles.messageContent}>
          {isValidElement(message) ? (
            <Pressable accessible={false} tabIndex={-1} onPress={onCancel}>
              {message}
            </Pressable>
          ) : (
            <Pressable onPress={onPressText} style={({pressed}) => [styles.text, pressed && styles.pressedText]}>
              <Text style={[styles.message, {color: colours.lv3_title}]}>{message}</Text>
            </Pressable>
          )}
        </ScrollView>
        <View style={[styles.buttons, {borderTopColor: colours.assist_line}]}>
          {props.cancelLabel !== undefined && (
            <Pressable
              role="button"
              onPress={onCancel}
              style={({pressed}) => [
                styles.button,
                styles.leftButton,
                {borderRightColor: colours.assist_line},
                pressed && styles.pressed,
              ]}>
              <Text numberOfLines={2} style={[styles.label, {color: colours.lv4_title}]}>
                {props.cancelLabel}
              </Text>
            </Pressable>
          )}
          <Pressable role="button" onPress={onConfirm} style={styles.button}>
            <Text numberOfLines={2} style={[styles.label, styles.bold, {color: colours.searchfor}]}>
              {props.confirmLabel || LANAGER_STR('common_iknow')}
            </Text>
          </Pressable>
        </View>
      </Pressable>
    </ModalFrame>
  );
}

const styles = StyleSheet.create({
  box: {width: '80%', maxHeight: '80%', borderRadius: 16, paddingTop: 20, overflow: 'hidden'},
  title: {flexShrink: 0, fontWeight: 'bold', fontSize: 13, textAlign: 'left', marginHorizontal: 15},
  messageArea: {flexGrow: 0, flexShrink: 1, width: '100%'},
  messageContent: {paddingTop: 15, paddingBottom: 20},
  text: {paddingHorizontal: 15},
  message: {fontSize: 14, lineHeight: 20, textAlign: 'left'},
  buttons: {flexDirection: 'row', height: 50, borderTopWidth: StyleSheet.hairlineWidth},
  button: {flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 8},
  leftButton: {borderRightWidth: StyleSheet.hairlineWidth},
  label: {fontSize: 14, textAlign: 'center'},
  bold: {fontWeight: 'bold'},
  pressed: {opacity: 0.6},
  pressedText: {opacity: 0.8},
});
