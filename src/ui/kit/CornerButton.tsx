/*
 * Draws a named picture inside a fixed area for the finger and reads its label from the
 * translations. The filter button is the same thing with icon and label already chosen.
 */
import {StyleSheet} from 'react-native';

import {isNarrow} from '../../core/helpers/screen';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {dimsAtOnce} from '../browserInput';
import {SvgImg} from '../images/SvgImg';
import {Touchable} from './Touchable';

interface CornerButtonProps {
  icon: string;
  label: TextKey;
  /**
   * Changes the picture alone; the area that takes the press stays as it is.
   */
  size?: number;
  onPress: () => void;
}

/** A picture that can be pressed, in the upper corner of a screen. */
export const CornerButton = ({icon, label, size = 25, onPress}: CornerButtonProps) => (
  <Touchable {...dimsAtOnce} aria-label={LANAGER_STR(label)} onPress={onPress} style={styles.button}>
    <SvgImg source={icon} style={{width: size, height: size}} />
  </Touchable>
);

export const FilterButton = ({onPress}: {onPress: () => void}) => (
  <CornerButton icon="filter_icon" label="trade_log_filter" onPress={onPress} />
);

/**
 * Worked out once, when the module loads, so the width doesn't follow a later change of the
 * screen.
 */
const styles = StyleSheet.create({
  button: {width: isNarrow ? 36 : 44, height: 44, alignItems: 'center', justifyContent: 'center'},
});
