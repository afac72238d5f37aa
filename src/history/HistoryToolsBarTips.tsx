import {StyleSheet} from 'react-native';

import {LANAGER_STR} from '../i18n/lookup';
import type {HistoryRobot} from '../model/HistoryRobot';
import {getImgThemeName} from '../ui/images/getImgByName';
import {Picture} from '../ui/images/Picture';
import {launchPopup} from '../ui/overlay/launchPopup';
import {ActionBubble, type Rectangle} from '../ui/panels/ActionBubble';

interface ToolsBarTipsProps {
  layoutRectangle: Rectangle;
  itemInfo: HistoryRobot;
  /** Gets an empty text for a tap beside the bubble, and nothing for one on it. */
  onPress: (result?: '') => void;
}

/** The bubble over a stopped bot that offers to work on several at once. */
export const HistoryToolsBarTips = ({layoutRectangle, itemInfo, onPress}: ToolsBarTipsProps) => (
  <ActionBubble
    layoutRectangle={layoutRectangle}
    label={LANAGER_STR('trade_strategy_mutiplie_op')}
    mark={itemInfo.strategy.leverage > 0 && <Picture source={getImgThemeName('line')} style={styles.line} />}
    onPress={() => onPress()}
    onCancel={() => onPress('')}
  />
);

/** Resolves with what ended the bubble. */
export const showToolBars = ({rectangle, info}: {rectangle: Rectangle; info: HistoryRobot}) =>
  launchPopup<''>((close) => <HistoryToolsBarTips layoutRectangle={rectangle} itemInfo={info} onPress={close} />);

const styles = StyleSheet.create({line: {width: 1, height: 18, marginEnd: 12}});
