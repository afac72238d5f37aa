/*
 * Draws the delete icon as a button that screen readers announce with its coin, and leaves the
 * removal itself to the caller.
 */
import {StyleSheet} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {SvgImg} from '../../ui/images/SvgImg';
import {Touchable} from '../../ui/kit/Touchable';

interface RemoveButtonProps {
  coin: string;
  /** Greyed; a tap still says why. */
  isOff?: boolean;
  /**
   * Also called while isOff is set, so the caller has to refuse the removal and give the reason.
   */
  onPress: () => void;
}

/** Takes a coin out of the basket. */
export const RemoveButton = ({coin, isOff, onPress}: RemoveButtonProps) => (
  <Touchable
    aria-label={LANAGER_STR('signal_remove', coin)}
    onPress={onPress}
    style={[styles.button, isOff && styles.off]}>
    <SvgImg source="deleteIcon" style={styles.icon} />
  </Touchable>
);

const styles = StyleSheet.create({
  button: {width: 36, height: 44, alignItems: 'center', justifyContent: 'center'},
  off: {opacity: 0.35},
  icon: {width: 18, height: 18},
});
