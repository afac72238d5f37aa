import {StyleSheet} from 'react-native';

import {dollars, numberText} from '../../core/helpers/amounts';
import {NO_FIGURE} from '../../core/helpers/decimals';
import {LANAGER_STR} from '../../i18n/lookup';
import {useWatched} from '../../ui/Watched';
import {AmountField} from '../form/AmountField';
import type {AmountInputProps} from '../form/AmountField';
import {AmountSlider} from '../form/AmountSlider';
import type {LabelProps} from '../form/FieldLabel';
import {AvailableLine, FigureLine} from '../form/FigureLine';
import type {CoinSteps} from './CoinSteps';

interface QuantityProps extends LabelProps, Pick<AmountInputProps, 'field' | 'lock' | 'cover' | 'maxLength'> {
  steps: CoinSteps;
  /** What the orders come to in whole steps of the coin, where that isn't always what was typed. */
  ordered?: () => number;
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
export function QuantityField({steps, ordered, ...input}: QuantityProps) {
  const {form} = steps;
  const {field, cover} = input;
  const coin = useWatched(form, () => form.symbolName);
  const isOther = useWatched(form, () => ordered !== undefined && field.value > 0 && ordered() !== field.value);
  const worth = () => {
    const quantity = isOther ? ordered!() : field.value;
    // The smallest order of the coin may be more than was typed.
    if (!Number.isFinite(quantity) || (isOther && quantity === 0)) return NO_FIGURE;
    return `${isOther ? `${numberText(quantity)} ${coin} = ` : ''}${dollars(steps.worth(quantity), 0)}`;
  };
  return (
    <>
      <AmountField form={form} unit={coin} {...input} />
      {!cover && (
        <FigureLine
          form={form}
          name={isOther ? `${LANAGER_STR('backtest_order')}: ` : '= '}
          read={worth}
          style={styles.worth}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  worth: {marginTop: 4},
});
