import {useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {UtilsEx} from '../../core/helpers/UtilsEx';
import {LANAGER_STR} from '../../i18n/lookup';
import {Switch} from '../../ui/kit/Switch';
import {ExPicker} from '../../ui/pickers/ExPicker';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {AmountField, AmountInput, RangeHint} from '../form/AmountField';
import {ChoiceButton, ChoiceRow, SwitchRow} from '../form/ChoiceRow';
import {FieldLabel} from '../form/FieldLabel';
import {Section} from '../form/Section';
import {StepperField} from '../form/StepperField';
import {TotalsRow} from '../form/TotalsRow';
import {useWatched} from '../Watched';
import {GridLayout} from './GridModelState';
import type {TradeGridController} from './TradeGridController';

interface PartProps {
  form: TradeGridController;
}

const LAYOUTS = [
  {layout: GridLayout.Geometric, name: 'trade_bot_equiratio'},
  {layout: GridLayout.Arithmetic, name: 'trade_bot_equidifference'},
];

/** How the grid lies under the price. */
export function ParametersSection({form}: PartProps) {
  const [isOpen, setIsOpen] = useState(true);
  const lock = useWatched(form, () => form.lock);
  const cover = form.isHideParams ? LANAGER_STR('follow_param_unpublic') : undefined;
  return (
    <Section
      title="trade_bot_set_params"
      isOpen={isOpen}
      onToggle={() => setIsOpen(!isOpen)}
      right={!form.isFollow && <AISwitch form={form} />}>
      {!form.isBatch && (
        <>
          <TotalsRow form={form} label="trade_bot_risk_rate" read={() => `${form.decline.toFixed(2)}%`} />
          <Risk form={form} cover={cover} />
        </>
      )}
      <StepperField form={form} field={form.orderCount} label="trade_bot_grid_ordercount" help="trade_bot_grid_count_desc" />
      <AmountField
        form={form}
        field={form.interval}
        label="trade_bot_grid_interval"
        help="trade_bot_funnelGrid_interval_help"
        unit="%"
        lock={lock}
        cover={cover}
      />
      <Layout form={form} lock={lock} cover={cover} />
      <AmountField
        form={form}
        field={form.firstGrids}
        label="trade_bot_firstusdt"
        help="trade_bot_firstusdt_help"
        unit={LANAGER_STR('common_grid_unit')}
        note={form.isBatch ? undefined : <FirstAmount form={form} />}
      />
      <AmountField
        form={form}
        field={form.firstLoss}
        label="grid_stop_loss"
        help="trade_bot_grid_stop_loss_help"
        unit="%"
        placeholder={LANAGER_STR('common_optional')}
      />
      {!form.isBatch && (
        <TotalsRow
          form={form}
          label="trade_bot_support"
          help="trade_bot_sport_support_help"
          read={() => `$${UtilsEx.transferToNumber(form.floor)}`}
        />
      )}
      {form.isFollow && <FollowSwitches form={form} />}
    </Section>
  );
}

function AISwitch({form}: PartProps) {
  const isAI = useWatched(form, () => form.isAI);
  return (
    <View style={styles.ai}>
      <FieldLabel label="my_set_space_future_smart" help="my_set_space_future_smart_aigrid_desc" />
      <Switch aria-label={LANAGER_STR('my_set_space_future_smart')} value={isAI} onValueChange={form.setAI} />
    </View>
  );
}

function Risk({form, cover}: PartProps & {cover?: string}) {
  const level = useWatched(form, () => form.record.partiality);
  return (
    <ChoiceRow
      label="trade_strategy_partiality_title"
      help="trade_strategy_partiality_desc"
      value={cover ?? LANAGER_STR(`trade_bot_partiality${level}`)}
      lock={form.isFollow ? form.lock : undefined}
      onPress={form.chooseRisk}
    />
  );
}

/** Geometric with its ratio, or arithmetic with its growth. */
function Layout({form, lock, cover}: PartProps & {lock?: string; cover?: string}) {
  const layout = useWatched(form, () => form.layout);
  const names = LAYOUTS.map(({name}) => LANAGER_STR(name));
  const index = LAYOUTS.findIndex((entry) => entry.layout === layout);
  if (cover) {
    return <ChoiceRow label="trade_bot_grid_model" help="trade_bot_grid_model_help" value={cover} lock={lock} onPress={() => {}} />;
  }
  const pick = async () => {
    const choice = await ExPicker({pickerData: names, selectedValue: [names[index]!]});
    const picked = LAYOUTS[choice.pickedIndex[0] ?? -1];
    if (picked) form.chooseLayout(picked.layout);
  };
  return (
    <View style={styles.layout}>
      <View style={styles.name}>
        <FieldLabel label="trade_bot_grid_model" help="trade_bot_grid_model_help" />
        {!lock && <RangeHint form={form} field={form.spread} />}
      </View>
      <View style={styles.type}>
        <ChoiceButton label="trade_bot_grid_model" value={names[index]!} lock={lock} onPress={() => void pick()} />
      </View>
      <View style={styles.spread}>
        <AmountInput
          form={form}
          field={form.spread}
          label="trade_bot_grid_model"
          unit={form.isGeometric ? 'X' : '%'}
          maxLength={form.isGeometric ? 3 : 5}
          lock={lock}
        />
      </View>
    </View>
  );
}

function FirstAmount({form}: PartProps) {
  const colours = useColours();
  const amount = useWatched(form, () => form.firstAmount);
  const hint = useWatched(form, () => form.firstGrids.hint);
  const isWrong = useWatched(form, () => form.firstGrids.isWrong);
  return (
    <Text style={[styles.note, {color: isWrong ? colours.textinput_error_color : colours.lv2_title}]}>
      {isWrong ? hint : `= ${amount}`}
    </Text>
  );
}

/** Whether the copy follows its leader's changes, and stops with him. */
function FollowSwitches({form}: PartProps) {
  const close = useWatched(form, () => form.record.followClose);
  const update = useWatched(form, () => form.record.followUpdate);
  return (
    <>
      <SwitchRow label="follow_close" help="follow_close_desc" value={close} onChange={(followClose) => form.change({followClose})} />
      <SwitchRow label="follow_update" help="follow_update_desc" value={update} onChange={(followUpdate) => form.change({followUpdate})} />
    </>
  );
}

const styles = StyleSheet.create({
  ai: {flexDirection: 'row', alignItems: 'center', gap: 8, flexShrink: 1},
  layout: {flexDirection: 'row', alignItems: 'center', minHeight: 56, gap: 8},
  name: {flex: 1, alignItems: 'flex-start', gap: 2},
  type: {width: 104},
  spread: {width: 92},
  note: {fontSize: 12},
});
