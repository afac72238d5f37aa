/*
 * Draws the rows of a trend bot's form that deal with its signals, its exits and its number of
 * orders. They share one `TrendController`, which owns the record and the fields; the components
 * hold no state of their own. Values that decide a row's shape are read through `useWatched`, and
 * choices made in a picker go back through the controller. A row may therefore turn into fixed
 * text, or disappear, when the record or the kind of window calls for it.
 */
import {Keyboard, StyleSheet, View} from 'react-native';

import {TradeBackTestState} from '../../backtest/TradeBackTestState';
import {numberText} from '../../core/helpers/amounts';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {CTAGainLostType, StrategyWindowType} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import {useWatched} from '../../ui/Watched';
import {AmountField, FixedField} from '../form/AmountField';
import {ChoiceRow} from '../form/ChoiceRow';
import {Section} from '../form/Section';
import {StepperField} from '../form/StepperField';
import {TypedLimit} from '../form/TypedLimit';
import type {TrendController} from './TrendController';

const {NEW, NEW_AI} = StrategyWindowType;
const {PERCENT, ATR} = CTAGainLostType;

interface PartProps {
  form: TrendController;
}

/** When the bot enters and leaves. On spot a take-profit can trail the price. */
export function StrategySection({form, hasTrailing = false}: PartProps & {hasTrailing?: boolean}) {
  // Only a publisher's indicators are private; his public ones can be changed.
  const privacy = form.isHideParams ? ({lock: 'follow_bot_noedit', cover: form.cover} as const) : {};
  return (
    <Section>
      <Timeframe form={form} />
      {form.indicators.map(({field, label, help}) => (
        <AmountField key={label} {...{form, field, label, help}} placeholder="" {...privacy} />
      ))}
      <AmountField
        form={form}
        field={form.takeProfit}
        label="trade_bot_profit_title"
        help="trade_strategy_gain_percent_cta_desc"
        placeholder={LANAGER_STR('trade_strategy_gain_lost_percent_placeholder')}
        unit="%"
      />
      {hasTrailing && <TrailingProfit form={form} />}
      <StopLoss form={form} />
    </Section>
  );
}

/** The candles that the indicator reads. Only a new bot can choose them. */
function Timeframe({form}: PartProps) {
  // Read before the early return below, because React needs the same hooks in the same order on
  // every render.
  const interval = useWatched(form, () => form.record.trend.interval);
  const name = {label: 'trade_bot_KPeroid', help: 'trade_bot_KPeroid_des'} as const;
  if (form.windowType !== NEW && form.windowType !== NEW_AI) {
    return <FixedField form={form} read={() => form.record.trend.interval} {...name} />;
  }
  const choose = () => {
    Keyboard.dismiss();
    const periods = new TradeBackTestState().showKPeroidArr;
    NIM_COMMONMANAGER.showKPeroidPick(periods, interval, (period) => form.change({'trend.interval': period}));
  };
  return <ChoiceRow {...name} value={interval} onPress={choose} />;
}

/**
 * The controller accepts a trailing profit only below the take-profit: with 5% one of 3% fits,
 * with 0 no positive value could. So the row goes when there is no take-profit. One chosen by the
 * service counts too, as the field falls back to `AIProfit`.
 */
function TrailingProfit({form}: PartProps) {
  const hasProfit = useWatched(form, () => form.takeProfit.value > 0);
  if (!hasProfit) return null;
  return (
    <AmountField
      form={form}
      field={form.trailing}
      label="trade_bot_profitCall_title"
      help="trade_strategy_profitCall_desc"
      placeholder=""
      unit="%"
    />
  );
}

/**
 * One input serves two places in the record: `margin[0]` in percent, or `trend.atrMult` as a
 * multiple of the ATR. `lossType` decides which of them it shows and writes.
 */
function StopLoss({form}: PartProps) {
  const type = useWatched(form, () => form.record.trend.lossType);
  const name = NIM_COMMONMANAGER.geAtrLostLimitMsg(type);
  // The stop that still holds after the type was switched but before a value was typed. With a
  // `margin` of 5 and no `atrMult`, choosing ATR leaves the held type at percent, so this gives
  // "5%". Once a multiple is typed, both types agree and it is empty.
  const held = useWatched(form, () => {
    const {margin, trend} = form.record;
    if (form.heldStopType === trend.lossType) return '';
    // `type` is the newly chosen one, so each branch names the other type's value.
    return type === PERCENT ? `${numberText(trend.atrMult)} ATR` : `${numberText(margin[0]!)}%`;
  });
  const choose = () => {
    Keyboard.dismiss();
    NIM_COMMONMANAGER.showAtlLostTypePicker([PERCENT, ATR], [name], form.chooseStopType);
  };
  // A held stop brings its unit within the placeholder. The field's own unit stays blank
  // meanwhile, or "5%" would stand beside "ATR".
  return (
    <View style={styles.stop}>
      <TypedLimit
        form={form}
        field={form.stop}
        label="trade_bot_loss"
        help="trade_lost_cta_desc"
        type={name}
        onChooseType={choose}
        placeholder={held}
        unit={held ? '' : type === PERCENT ? '%' : 'ATR'}
      />
    </View>
  );
}

/** Max Orders. Nothing where the strategy leaves the number to the service, nor a choice where only one is allowed. */
export function OrderCountRow({form}: PartProps) {
  const {orderCount} = form;
  // The controller starts with a range of 1 to 7, which gives a stepper; an answer that narrows it
  // to 1 to 1 turns the row into fixed text. This hook has to stay above the returns.
  const isFixed = useWatched(form, () => orderCount.rule.range!().min === orderCount.rule.range!().max);
  const name = {label: 'trade_bot_maxordercount', help: 'trade_strategy_count_desc'} as const;
  if (form.strategy.hasFixedOrders) return null;
  if (isFixed) return <FixedField form={form} shows="orderCount" read={() => orderCount.text} {...name} />;
  return <StepperField form={form} field={orderCount} {...name} />;
}

const styles = StyleSheet.create({
  stop: {marginTop: 18},
});
