import {StyleSheet} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Touchable} from '../../ui/kit/Touchable';
import {useColours} from '../../ui/theme/useColours';
import {useHoldRepeat, type Hold} from '../../ui/useHoldRepeat';
import {useWatched} from '../../ui/Watched';
import {AmountInput} from './AmountField';
import type {AmountInputProps} from './AmountField';
import type {LabelProps} from './FieldLabel';
import {FormRow} from './FormRow';

interface StepperProps extends AmountInputProps {
  /** A held button counts on, and asks the service once, when it is let go. It may set its own times. */
  repeats?: boolean | Pick<Hold, 'after' | 'every'>;
  step?: number;
}

/** A number between a minus and a plus button, which ignore taps while one waits for its suggestion. */
export function StepperInput({repeats, step = 1, ...props}: StepperProps) {
  const button = (change: number) => <StepButton {...props} repeats={repeats} change={change} />;
  return <AmountInput {...props} buttons={[button(-step), button(step)]} />;
}

/** A row with such a number. */
export const StepperField = ({help, ...props}: StepperProps & LabelProps) => (
  <FormRow label={props.label} help={help}>
    <StepperInput {...props} />
  </FormRow>
);

function StepButton({form, field, label, repeats, change, ...props}: StepperProps & {change: number}) {
  const colours = useColours();
  const isWaiting = useWatched(form, () => field.addOrderLoading);
  const hold = useHoldRepeat({
    ...(typeof repeats === 'object' && repeats),
    onTick: () => field.orderCountPress(change),
    // No press follows when the finger has left the button or the range has ended: then this commits the new count.
    onEnd: () => field.isPending && field.commit(),
  });
  return (
    <Touchable
      aria-label={`${props['aria-label'] ?? LANAGER_STR(label)} ${change > 0 ? '+' : '−'}${Math.abs(change)}`}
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
