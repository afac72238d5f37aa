/*
 * Draws a modal message with a confirm button and, if wanted, a cancel button. It keeps no state:
 * a press only runs the matching callback, so the caller must unmount the box itself. ModalFrame
 * gets no `onPressOutside` here, so a tap beside the box does nothing.
 */
import {isValidElement, type ReactElement} from 'react';
import {ScrollView, StyleSheet, View, type ColorValue} from 'react-native';

import {Pressable} from '../kit/Pressable';
import {Text} from '../Text';
import {useColours} from '../theme/useColours';
import {ModalFrame} from './ModalFrame';
import {PopupButtons} from './PopupButtons';

interface AlertBoxProps {
  /**
   * A string is drawn as a heading and also names the dialog for screen readers; an element is
   * drawn as it is and leaves the dialog without that name.
   */
  title: string | ReactElement;
  message?: string | ReactElement;
  /** No text, no button. */
  cancelText?: string;
  cancelColor?: ColorValue;
  confirmText: string;
  confirmColor?: ColorValue;
  onCancel: () => void;
  onConfirm: () => void;
  /** Makes the message a link. */
  onPressMessage?: () => void;
}

export function AlertBox(props: AlertBoxProps) {
  const colours = useColours();
  const {title, message, onPressMessage} = props;
  // An element brings its own styling; a string, or a missing message, goes into the styled Text.
  const body = isValidElement(message) ? (
    message
  ) : (
    <Text style={[styles.message, {color: colours.lv1_title}]}>{message}</Text>
  );
  return (
    <ModalFrame label={typeof title === 'string' ? title : undefined}>
      <View style={[styles.box, {backgroundColor: colours.background}]}>
        {typeof title === 'string' ? (
          <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>
            {title}
          </Text>
        ) : (
          title
        )}
        <ScrollView
          style={styles.messageArea}
          contentContainerStyle={styles.messageContent}
          keyboardShouldPersistTaps="handled">
          {onPressMessage ? (
            <Pressable role="link" onPress={onPressMessage} style={({pressed}) => pressed && styles.pressed}>
              {body}
            </Pressable>
          ) : (
            body
          )}
        </ScrollView>
        <PopupButtons
          cancel={
            props.cancelText === undefined
              ? undefined
              : {label: props.cancelText, color: props.cancelColor ?? colours.lv4_title, onPress: props.onCancel}
          }
          confirm={{label: props.confirmText, color: props.confirmColor ?? colours.searchfor, onPress: props.onConfirm}}
          lineColor={colours.assist_line}
        />
      </View>
    </ModalFrame>
  );
}

/**
 * The box grows with its message up to 80% of the height it is given, say 640 of 800. From there
 * `messageArea` shrinks and scrolls, while `flexShrink: 0` keeps the title whole.
 */
const styles = StyleSheet.create({
  box: {width: '80%', maxHeight: '80%', borderRadius: 16, paddingTop: 20, alignItems: 'center', overflow: 'hidden'},
  title: {flexShrink: 0, fontWeight: 'bold', fontSize: 16, minHeight: 25, marginHorizontal: 12, textAlign: 'center'},
  messageArea: {flexGrow: 0, flexShrink: 1, width: '100%'},
  messageContent: {paddingTop: 10, paddingBottom: 20, paddingHorizontal: 10},
  message: {fontSize: 16, lineHeight: 22, textAlign: 'center', marginHorizontal: 5},
  pressed: {opacity: 0.6},
});
