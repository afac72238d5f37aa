/*
 * Shows a titled help text in a modal frame and turns taps into three callbacks. Confirm runs
 * `onConfirm`, a plain text runs `onPressText`, and the cancel button, the rest of the box and the
 * area around it all run `onCancel`. Nothing here closes the tip or copies the text: the callbacks
 * have to do that.
 */
import {isValidElement, type ReactElement} from 'react';
import {ScrollView, StyleSheet} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {Pressable} from '../kit/Pressable';
import {Text} from '../Text';
import {useColours} from '../theme/useColours';
import {ModalFrame} from './ModalFrame';
import {PopupButtons} from './PopupButtons';

interface HelpTipProps {
  /**
   * The type decides what a tap on it does: a string runs `onPressText`, an element runs
   * `onCancel`.
   */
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
  // With `||` an empty title gets the default too, as an empty `confirmLabel` does below.
  // `cancelLabel` is compared with undefined instead, so an empty string there still makes a
  // button.
  const title = props.title || LANAGER_STR('common_title_sweet_label');
  // The Pressables are nested, and the innermost takes the tap, so pressing the text doesn't also
  // cancel. `accessible={false}` on the box keeps screen readers from merging its title, text and
  // buttons into one element.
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
        <PopupButtons
          cancel={
            props.cancelLabel === undefined
              ? undefined
              : {label: props.cancelLabel, color: colours.lv4_title, onPress: onCancel}
          }
          confirm={{
            label: props.confirmLabel || LANAGER_STR('common_iknow'),
            color: colours.searchfor,
            onPress: onConfirm,
            activeOpacity: 1,
          }}
          lineColor={colours.assist_line}
          fontSize={14}
        />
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
  pressedText: {opacity: 0.8},
});
