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
import {useHoldRepeat} from './useHoldRepeat';

interface StepperProps extends AmountInputProps, LabelProps {
  /** A held button counts on, and asks the service once, when it is let go. */
  repeats?: boolean;
}

/** A whole number between a minus and a plus button, which ignore taps while one waits for its suggestion. */
export function StepperField({repeats, ...props}: StepperProps) {
  const button = (change: number) => <StepButton {...props} repeats={repeats} change={change} />;
  return <AmountField {...props} buttons={[button(-1), button(1)]} />;
}

function StepButton({form, field, label, repeats, change}: StepperProps & {change: number}) {
  const colours = useColours();
  const isWaiting = useWatched(form, () => field.addOrderLoading);
  const hold = useHoldRepeat({
    onTick: () => field.orderCountPress(change),
    // At the end of the range, and off the button, no press commits what the ticks have counted.
    onEnd: () => field.isPending && field.commit(),
  });
  return (
    <Touchable
      aria-label={`${LANAGER_STR(label)} ${change > 0 ? '+' : '−'}1`}
      aria-busy={isWaiting}
      onPress={() => void field.addOrderCount(change)}
      {...(repeats && hold)}
      style={[styles.button, {backgroundColor: colours.block}]}>
      <Picture
        source={getImgByName(change > 0 ? 'plus' : 'minus')}
        style={[styles.icon, isWaiting && styles.resting]}
      />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {width: 44, height: '100%', alignItems: 'center', justifyContent: 'center'},
  icon: {width: 16, height: 16},
  resting: {opacity: 0.35},
});
