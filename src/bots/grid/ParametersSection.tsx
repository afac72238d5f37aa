import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {ExPicker} from '../../ui/pickers/ExPicker';
import {useWatched} from '../../ui/Watched';
import {dollars, numberText} from '../amounts';
import {AISwitch} from '../form/AISwitch';
import {AmountField, AmountInput, FixedField} from '../form/AmountField';
import {ChoiceButton, ChoiceRow} from '../form/ChoiceRow';
import {FigureLine, NamedFigure} from '../form/FigureLine';
import {FollowSwitches} from '../form/FollowSwitches';
import {FormRow} from '../form/FormRow';
import {RiskRow} from '../form/RiskRow';
import {FoldingSection} from '../form/Section';
import {StepperField} from '../form/StepperField';
import {GridLayout} from './GridModelState';
import type {TradeGridController} from './TradeGridController';

interface PartProps {
  form: TradeGridController;
}

const LAYOUTS = [
  {layout: GridLayout.Geometric, name: 'trade_bot_equiratio'},
  {layout: GridLayout.Arithmetic, name: 'trade_bot_equidifference'},
] as const;

/** How the grid lies under the price. */
export function ParametersSection({form}: PartProps) {
  const lock = useWatched(form, () => form.lock);
  const {cover} = form;
  return (
    <FoldingSection
      title="trade_bot_set_params"
      startsOpen
      right={<AISwitch form={form} help="my_set_space_future_smart_aigrid_desc" onChange={form.setAI} />}>
      {!form.isBatch && (
        <>
          <NamedFigure form={form} label="trade_bot_risk_rate" read={() => `${form.riskRateValue.toFixed(2)}%`} />
          <RiskRow form={form} onChosen={(level) => form.__actionClick(level)} />
        </>
      )}
      <StepperField
        form={form}
        field={form.orderCount}
        label="trade_bot_grid_ordercount"
        help="trade_bot_grid_count_desc"
        maxLength={3}
      />
      <AmountField
        form={form}
        field={form.firstLoss}
        label="grid_stop_loss"
        help="trade_bot_grid_stop_loss_help"
        unit="%"
        placeholder={LANAGER_STR('common_optional')}
      />
      <AmountField
        form={form}
        field={form.interval}
        label="trade_bot_grid_interval"
        help="trade_bot_funnelGrid_interval_help"
        unit="%"
        lock={lock}
        cover={cover}
      />
      <Layout form={form} lock={lock} />
      <View>
        <AmountField
          form={form}
          field={form.firstGrids}
          label="trade_bot_firstusdt"
          help="trade_bot_firstusdt_help"
          unit={LANAGER_STR('common_grid_unit')}
        />
        {!form.isBatch && (
          <FigureLine form={form} name="= " read={() => dollars(form.firstAmount, 0)} style={styles.firstAmount} />
        )}
      </View>
      {!form.isBatch && (
        <FixedField
          form={form}
          label="trade_bot_support"
          help="trade_bot_sport_support_help"
          prefix="$"
          read={() => (form.isReady ? numberText(form.lowValue) : '--')}
        />
      )}
      <FollowSwitches form={form} />
    </FoldingSection>
  );
}

/** Geometric with its ratio, or arithmetic with its growth. */
function Layout({form, lock}: PartProps & {lock?: TextKey}) {
  const layout = useWatched(form, () => form.gridModeType);
  const names = LAYOUTS.map(({name}) => LANAGER_STR(name));
  const name = names[LAYOUTS.findIndex((entry) => entry.layout === layout)]!;
  const label = 'trade_bot_grid_model';
  const help = 'trade_bot_grid_model_help';
  const pick = async () => {
    const choice = await ExPicker({pickerData: names, selectedValue: [name]});
    const picked = LAYOUTS[choice.pickedIndex[0] ?? -1];
    if (picked) form.chooseLayout(picked.layout);
  };
  const choice = {label, lock, value: form.cover ?? name, onPress: () => void pick()} as const;
  if (form.cover) return <ChoiceRow {...choice} help={help} />;
  return (
    <FormRow label={label} help={help} isWide>
      <View style={styles.layout}>
        <View style={styles.half}>
          <ChoiceButton {...choice} />
        </View>
        <View style={styles.half}>
          <AmountInput
            form={form}
            field={form.spread}
            label={label}
            unit={form.isGeometric ? 'X' : '%'}
            maxLength={form.isGeometric ? 3 : 5}
            lock={lock}
          />
        </View>
      </View>
    </FormRow>
  );
}

const styles = StyleSheet.create({
  layout: {flexDirection: 'row', gap: 6},
  half: {flex: 1},
  firstAmount: {position: 'absolute', top: 0, end: 2, fontSize: 11},
});
