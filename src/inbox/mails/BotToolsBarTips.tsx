import {StyleSheet, useWindowDimensions, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {Touchable} from '../../ui/kit/Touchable';
import {launchPopup} from '../../ui/overlay/launchPopup';
import {ModalFrame} from '../../ui/overlay/ModalFrame';
import {useBackPress} from '../../ui/overlay/useBackPress';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

/** Delete the mail, enter batch mode, or nothing. */
type MailAction = 'del' | 'mutiplie' | '';

interface BotToolsBarTipsProps {
  /** Where the mail's row ends, from the top of the window. */
  rowEnd: number;
  onPress: (action: MailAction) => void;
}

const HEIGHT = 44;
const POINTER = 7;
/** The bubble stays this far above the screen's lower edge, where the system's bar may lie. */
const LOWER_MARGIN = 40;

/** The bubble of a long press on a mail. It hangs from the row and points at it. */
function BotToolsBarTips({rowEnd, onPress}: BotToolsBarTipsProps) {
  const colours = useColours();
  useBackPress(() => onPress(''));
  const lowest = useWindowDimensions().height - HEIGHT - POINTER - LOWER_MARGIN;
  const action = (id: MailAction, label: TextKey) => (
    <Touchable onPress={() => onPress(id)} style={styles.action}>
      <Text style={[styles.label, {color: colours.lv1_title}]}>{LANAGER_STR(label)}</Text>
    </Touchable>
  );
  return (
    <ModalFrame onPressOutside={() => onPress('')}>
      <View style={[styles.bubble, {top: Math.min(rowEnd - 8 - POINTER, lowest)}]}>
        <View style={[styles.pointer, {borderBottomColor: colours.block}]} />
        <View style={[styles.box, {backgroundColor: colours.block}]}>
          {action('del', 'common_del')}
          <View style={[styles.line, {backgroundColor: colours.lv4_title}]} />
          {action('mutiplie', 'trade_strategy_mutiplie_op')}
        </View>
      </View>
    </ModalFrame>
  );
}

export const showToolBars = (rowEnd: number) =>
  launchPopup<MailAction>((close) => <BotToolsBarTips rowEnd={rowEnd} onPress={close} />);

const styles = StyleSheet.create({
  bubble: {position: 'absolute', alignSelf: 'center', alignItems: 'center'},
  box: {height: HEIGHT, borderRadius: 6, flexDirection: 'row', alignItems: 'center'},
  action: {height: HEIGHT, paddingHorizontal: 18, justifyContent: 'center'},
  label: {fontSize: 14},
  line: {width: StyleSheet.hairlineWidth, height: 18},
  pointer: {
    borderLeftWidth: POINTER,
    borderRightWidth: POINTER,
    borderBottomWidth: POINTER,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
  },
});
