import {StyleSheet} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Touchable} from '../../ui/kit/Touchable';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {AmountField} from './AmountField';
import type {AmountInputProps} from './AmountField';
import type {LabelProps} from './FieldLabel';

/** A whole number between a minus and a plus button, which ignore taps while one waits for its suggestion. */
export function StepperField(props: AmountInputProps & LabelProps) {
  const {form, field, label} = props;
  const colours = useColours();
  const isWaiting = useWatched(form, () => field.addOrderLoading);
  const button = (icon: 'minus' | 'plus', change: number) => (
    <Touchable
      aria-label={`${LANAGER_STR(label)} ${change > 0 ? '+' : '−'}1`}
      aria-busy={isWaiting}
      onPress={() => void field.addOrderCount(change)}
      style={[styles.button, {backgroundColor: colours.block}]}>
      <Picture source={getImgByName(icon)} style={[styles.icon, isWaiting && styles.resting]} />
    </Touchable>
  );
  return <AmountField {...props} buttons={[button('minus', -1), button('plus', 1)]} />;
}

const styles = StyleSheet.create({
  button: {width: 44, height: '100%', alignItems: 'center', justifyContent: 'center'},
  icon: {width: 16, height: 16},
  resting: {opacity: 0.35},
});
