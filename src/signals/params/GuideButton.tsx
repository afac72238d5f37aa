import {StyleSheet, type StyleProp, type ViewStyle} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {SvgImg} from '../../ui/images/SvgImg';
import {Touchable} from '../../ui/kit/Touchable';

interface GuideButtonProps {
  /** Of the thing that the guide is about. */
  name: string;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** The small sign at the end of a row that opens its guide. */
export const GuideButton = ({name, onPress, style}: GuideButtonProps) => (
  <Touchable
    role="link"
    aria-label={`${LANAGER_STR('trade_strategy_help')}: ${name}`}
    onPress={onPress}
    style={[styles.button, style]}>
    <SvgImg source="description" style={styles.sign} />
  </Touchable>
);

const styles = StyleSheet.create({
  button: {width: 44, height: 44, alignItems: 'center', justifyContent: 'center'},
  sign: {width: 15, height: 15},
});
