/*
 * Draws the modal frame of a panel: a heading, the caller's children, a rule and a row with a
 * cancel and a confirm button. It keeps no value of its own, so what the person enters has to live
 * with the caller, who reads it when the confirm callback runs. Colours come from the theme hook
 * on each render, while sizes are fixed in the style sheet.
 */
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {hasBeenRead} from '../../ui/hasBeenRead';
import {KitButton} from '../../ui/kit/KitButton';
import {MainButton} from '../../ui/kit/MainButton';
import {ModalFrame} from '../../ui/overlay/ModalFrame';
import {useBackPress} from '../../ui/overlay/useBackPress';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Rule} from '../../ui/kit/Rule';

interface PanelBoxProps {
  /**
   * Serves twice: as the visible heading and as the label of the modal frame.
   */
  title: string;
  /**
   * Reached from the cancel button and from a press outside the box alike.
   */
  onCancel: () => void;
  /**
   * Runs only if hasBeenRead gives a truthy result for the label of the confirm button; otherwise
   * the tap has no effect here.
   */
  onConfirm: () => void;
  /** Without it the back button does nothing. */
  onBack?: () => void;
  children: ReactNode;
}

/** The frame of the panels that ask for a value for several bots. */
export function PanelBox({title, onCancel, onConfirm, onBack, children}: PanelBoxProps) {
  const colours = useColours();
  // The hook is called with or without onBack, since hooks must run in the same order on each
  // render.
  useBackPress(() => onBack?.());
  return (
    <ModalFrame label={title} onPressOutside={onCancel}>
      <View style={[styles.box, {backgroundColor: colours.background}]}>
        <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>
          {title}
        </Text>
        {children}
        <Rule />
        <View style={styles.buttons}>
          <KitButton
            onPress={onCancel}
            style={[styles.button, {backgroundColor: colours.block}]}
            labelStyle={{color: colours.lv1_title}}>
            {LANAGER_STR('common_cancel')}
          </KitButton>
          <MainButton onPress={() => hasBeenRead(LANAGER_STR('confirmations')) && onConfirm()} style={styles.button}>
            {LANAGER_STR('confirmations')}
          </MainButton>
        </View>
      </View>
    </ModalFrame>
  );
}

/**
 * The hidden overflow clips the children to the rounded corners, and flex 1 gives both buttons the
 * same width.
 */
const styles = StyleSheet.create({
  box: {width: '90%', borderRadius: 16, paddingTop: 20, overflow: 'hidden'},
  title: {fontSize: 16, fontWeight: 'bold', textAlign: 'center', marginHorizontal: 16, marginBottom: 16},
  buttons: {flexDirection: 'row', gap: 12, padding: 12},
  button: {flex: 1, minHeight: 44},
});
