import {StyleSheet} from 'react-native';

import {dollars, numberText} from '../../core/helpers/amounts';
import {NO_FIGURE} from '../../core/helpers/decimals';
import {useWatched} from '../../ui/Watched';
import {AmountField} from '../form/AmountField';
import type {AmountInputProps} from '../form/AmountField';
import {AmountSlider} from '../form/AmountSlider';
import type {LabelProps} from '../form/FieldLabel';
import {AvailableLine, FigureLine} from '../form/FigureLine';
import type {CoinSteps} from './CoinSteps';

interface QuantityProps extends LabelProps, Pick<AmountInputProps, 'field' | 'lock' | 'cover' | 'maxLength'> {
  steps: CoinSteps;
}

/** The quantity of one order: what the balance buys, the input, and the slider up to it. */
export function QuantityRows(props: QuantityProps) {
  const {steps, field, label, lock} = props;
  const {form} = steps;
  const step = useWatched(form, () => steps.step);
  const most = useWatched(form, () => Math.max(steps.openSymbolCount, steps.step));
  const maxLength = useWatched(form, () => steps.maxLengthInput);
  const isFixed = most <= step || lock !== undefined;
  return (
    <>
      <AvailableLine
        form={form}
        read={() => ` ${numberText(steps.openSymbolCount)} ${form.symbolName}`}
        warns={() => steps.openSymbolCount < field.value}
      />
      <QuantityField maxLength={maxLength} {...props} />
      <AmountSlider
        {...{form, field, label}}
        min={most > step ? step : 0}
        max={most}
        step={step}
        disabled={isFixed}
        commits={false}
      />
    </>
  );
}

/** A row with a quantity of the coin, and its worth under it. */
export function QuantityField({steps, ...input}: QuantityProps) {
  const {form} = steps;
  const {field, cover} = input;
  const coin = useWatched(form, () => form.symbolName);
  const worth = () => (Number.isFinite(field.value) ? dollars(steps.worth(field.value), 0) : NO_FIGURE);
  return (
    <>
      <AmountField form={form} unit={coin} {...input} />
      {!cover && <FigureLine form={form} name="= " read={worth} style={styles.worth} />}
    </>
  );
}

const styles = StyleSheet.create({
  worth: {marginTop: 4},
});
