/** The rows that the forms of the AI grid and the dual grid share. */
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {ExPicker} from '../../ui/pickers/ExPicker';
import {useWatched} from '../../ui/Watched';
import {AmountField, AmountInput} from '../form/AmountField';
import {ChoiceButton, ChoiceRow} from '../form/ChoiceRow';
import {NamedFigure} from '../form/FigureLine';
import {FormRow} from '../form/FormRow';
import {RiskRow} from '../form/RiskRow';
import {StepperField} from '../form/StepperField';
import {GridLayout} from './GridModelState';
import type {LayoutGridController} from './LayoutGridController';

/**
 * What a row needs is the form alone: it reads its values there and hands its choices back to it.
 */
interface RowProps {
  form: LayoutGridController;
}

/**
 * The place in this list is what the picker answers with, so names and layouts stay in one entry.
 * The names are text keys that LayoutRow looks up while it renders.
 */
const LAYOUTS = [
  {layout: GridLayout.Geometric, name: 'trade_bot_equiratio'},
  {layout: GridLayout.Arithmetic, name: 'trade_bot_equidifference'},
] as const;

/** Max Decline and Risk. A batch has neither: both hang on the coin. */
export function RiskRows({form}: RowProps) {
  if (form.isBatch) return null;
  // The choice of a risk level goes straight to `__actionClick`, which resets the interval and the
  // initial grids and asks for new lines.
  return (
    <>
      <NamedFigure
        form={form}
        label="trade_bot_risk_rate"
        read={() => `${form.riskRateValue.toFixed(2)}%`}
        style={styles.decline}
      />
      <RiskRow form={form} onChosen={form.__actionClick} />
    </>
  );
}

/**
 * `repeats` is handed through to the stepper as it came; a caller that leaves it out passes
 * undefined.
 */
export function GridCountRow({form, repeats}: RowProps & {repeats?: boolean}) {
  return (
    <StepperField
      form={form}
      field={form.orderCount}
      label="trade_bot_grid_ordercount"
      help="trade_bot_grid_count_desc"
      repeats={repeats}
    />
  );
}

export function IntervalRow({form, help}: RowProps & {help: TextKey}) {
  const lock = useWatched(form, () => form.lock);
  return (
    <AmountField
      form={form}
      field={form.interval}
      label="trade_bot_grid_interval"
      help={help}
      unit="%"
      lock={lock}
      cover={form.cover}
    />
  );
}

/** Geometric with its ratio, or arithmetic with its growth. */
export function LayoutRow({form}: RowProps) {
  const lock = useWatched(form, () => form.lock);
  const layout = useWatched(form, () => form.gridModeType);
  const names = LAYOUTS.map(({name}) => LANAGER_STR(name));
  // `gridModeType` gives one of the two layouts and LAYOUTS holds both, so the index is never -1
  // here.
  const name = names[LAYOUTS.findIndex((entry) => entry.layout === layout)]!;
  const label = 'trade_bot_grid_model';
  const help = 'trade_bot_grid_model_help';
  const pick = async () => {
    const choice = await ExPicker({pickerData: names, selectedValue: [name]});
    // Without a picked index the -1 finds no entry, and the form keeps its layout.
    const picked = LAYOUTS[choice.pickedIndex[0] ?? -1];
    // The layout in use may be picked again: `chooseLayout` then changes no value.
    if (picked) form.chooseLayout(picked.layout);
  };
  const choice = {label, lock, value: form.cover ?? name, onPress: () => void pick()} as const;
  // Where the form has a cover text, it stands in place of the layout's name, and the input of the
  // ratio is left out.
  if (form.cover) return <ChoiceRow {...choice} help={help} />;
  // Name and number share one row. The number's unit follows the layout: X for a ratio, % for a
  // growth.
  return (
    <FormRow label={label} help={help} isWide>
      <View style={styles.layout}>
        <View style={styles.name}>
          <ChoiceButton {...choice} />
        </View>
        <View style={styles.spread}>
          <AmountInput form={form} field={form.spread} label={label} unit={form.isGeometric ? 'X' : '%'} lock={lock} />
        </View>
      </View>
    </FormRow>
  );
}

const styles = StyleSheet.create({
  // Moved down into the space that the next row keeps free for a message.
  decline: {marginTop: 10, marginBottom: -10},
  layout: {flexDirection: 'row', gap: 6},
  // A long name takes of the number's room.
  name: {minWidth: '48%', flexShrink: 1},
  spread: {flex: 1, minWidth: 72},
});
