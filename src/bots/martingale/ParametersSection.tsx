/*
 * Builds the folding section in which a martingale's parameters are set, for spot, futures and
 * several coins alike. The rows keep almost no state: they watch the form's record and hand
 * choices back to the form, so an answer from the service shows up in the same way as a tap.
 * Fields come from the form or its `ladder`, and locks are watched too, since they change with the
 * mode.
 */
import {useState} from 'react';
import {StyleSheet} from 'react-native';

import {NIM_COMMONMANAGER} from '../../core/registry';
import {StrategyFreeType} from '../../core/tables/enums';
import {PRICE_PROTECT_TYPE, STRATEGY_STATUS, strategyStatusHas} from '../../core/tables/markets';
import {LANAGER_STR} from '../../i18n/lookup';
import {Checkbox} from '../../ui/kit/Checkbox';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {AISwitch} from '../form/AISwitch';
import {AmountField} from '../form/AmountField';
import {FormRow} from '../form/FormRow';
import {RadioRow, RunningModeRow} from '../form/RadioRow';
import {RiskRow} from '../form/RiskRow';
import {FoldingSection} from '../form/Section';
import type {FuturesTerms} from '../futures/FuturesTerms';
import {LeverageRow} from '../futures/LeverageRow';
import {ListRow, MaxOrdersRow} from '../ladder/LadderRows';
import type {TradeBotController} from './TradeBotController';

/**
 * The base controller is enough for the rows here. What futures need beyond it comes separately as
 * `terms`.
 */
interface PartProps {
  form: TradeBotController;
}

/** How the bot adds its orders and takes its profit. A futures form brings its `terms`. */
export function ParametersSection({form, terms}: PartProps & {terms?: FuturesTerms}) {
  // Several coins share no price and get no suggestion, so a batch form shows neither the risk
  // level nor the ceiling and floor.
  const {ladder} = form;
  return (
    <FoldingSection
      title="trade_bot_set_params"
      startsOpen
      right={<AISwitch form={form} help="my_set_space_future_smart_dac_desc" onChange={form.setAI} />}>
      {terms && <LeverageRow terms={terms} />}
      {!form.isBatch && <RiskRow form={form} onChosen={form.__actionClick} />}
      <RunningModeRow form={form} />
      <ProfitMode form={form} />
      <MaxOrdersRow ladder={ladder} />
      <DoubledOpening form={form} />
      <ListRow ladder={ladder} list="multiply" help="trade_strategy_multiply_desc" />
      <TrailedList form={form} list="margin" />
      <TrailedList form={form} list="profit" />
      {!form.isBatch && (
        <>
          <PriceLimit form={form} limit="high" />
          <PriceLimit form={form} limit="low" />
        </>
      )}
      <RiskProtect form={form} />
    </FoldingSection>
  );
}

/**
 * Pairs of the value stored in `free` and the key of its label, in the order shown.
 */
const PROFIT_MODES = [
  [StrategyFreeType.AUTO, 'strategy_trend_dir_0'],
  [StrategyFreeType.ALL, 'tradeing_log_kind4'],
  [StrategyFreeType.SPACE, 'tradeing_log_kind6'],
] as const;

function ProfitMode({form}: PartProps) {
  // Watched on the record rather than kept here, so the mark also moves when something other than
  // a tap changes the mode.
  const chosen = useWatched(form, () => form.record.free);
  return (
    <RadioRow
      label="trade_bot_free"
      help="trade_strategy_free_desc"
      choices={PROFIT_MODES}
      isChosen={(mode) => mode === chosen}
      onChoose={form.freeChange}
    />
  );
}

function DoubledOpening({form}: PartProps) {
  const colours = useColours();
  // `first` is a number on the record, where 1 means that the opening is doubled.
  const isOn = useWatched(form, () => form.record.first === 1);
  const explain = () => void NIM_COMMONMANAGER.__helpStr('trade_strategy_first_desc', 'trade_strategy_first');
  return (
    <FormRow label="trade_strategy_open_set" help={explain} width="auto">
      <Checkbox
        status={isOn ? 'checked' : 'unchecked'}
        color={colours.searchfor}
        onPress={form.toggleFirst}
        style={styles.tick}>
        <Text style={[styles.tickName, {color: isOn ? colours.searchfor : colours.lv2_title}]}>
          {LANAGER_STR('trade_strategy_first')}
        </Text>
      </Checkbox>
    </FormRow>
  );
}

/**
 * The trailing field of a list is its name with `Call` added, but the label keys follow no such
 * pattern and have to be listed.
 */
const TRAILING = {margin: 'trade_bot_marginCall', profit: 'trade_bot_profitCall_title'} as const;

/** The price interval or the take-profit, and under it, once its arrow has opened it, the trailing value. */
function TrailedList({form, list}: PartProps & {list: 'margin' | 'profit'}) {
  const [isOpen, setIsOpen] = useState(false);
  const trailing = useWatched(form, () => form.record[`${list}Call`]);
  // Remembers the value last seen, to tell a later change from the one the row was mounted with.
  // The row therefore starts folded, whatever the bot's value is.
  const [known, setKnown] = useState(trailing);
  if (trailing !== known) {
    // Set during render, so React renders again at once with the new state. Storing the value
    // first makes the comparison fail next time, which ends the loop.
    setKnown(trailing);
    // An answer has changed the value that a running or a copied bot had, so it comes into sight.
    if (form.hasGivenValues) setIsOpen(true);
  }
  // The lock is asked for per list, because a followed bot can hide its intervals while its
  // take-profit stays open to edits. That is also why `cover` goes to `margin` alone.
  const lock = useWatched(form, () => form.ladder.terms.lock(list));
  const label = TRAILING[list];
  // The arrow sits on the list's row, while the state lives here, where the trailing row is
  // mounted.
  const fold = {label, isOpen, toggle: () => setIsOpen(!isOpen)};
  return (
    <>
      <ListRow ladder={form.ladder} list={list} help={`trade_strategy_${list}_desc`} fold={fold} />
      {isOpen && (
        <AmountField
          form={form}
          field={form[`${list}Call`]}
          label={label}
          help={`trade_strategy_${list}Call_desc`}
          unit="%"
          lock={lock}
          cover={list === 'margin' ? form.cover : undefined}
        />
      )}
    </>
  );
}

/**
 * The name of the limit selects the field, the label and the help text, so it has to match all
 * three. Both limits may stay empty.
 */
function PriceLimit({form, limit}: PartProps & {limit: 'high' | 'low'}) {
  const lock = useWatched(form, () => form.lock);
  return (
    <AmountField
      form={form}
      field={form[limit]}
      label={`trade_bot_${limit}`}
      help={`trade_strategy_${limit}_desc`}
      prefix="$"
      placeholder={LANAGER_STR('common_optional')}
      lock={lock}
      cover={form.cover}
    />
  );
}

/**
 * Pairs of the whole `status` that a choice stores and the key of its label.
 */
const PROTECTIONS = [
  [PRICE_PROTECT_TYPE.CLOSE, 'common_no'],
  [PRICE_PROTECT_TYPE.HOLDING, 'trade_breakthrough_holding'],
  [PRICE_PROTECT_TYPE.CLEAN, 'trade_breakthrough_clean'],
] as const;

/** What the bot does beyond its ceiling or floor. A choice replaces all of `status`, but the marks follow its bits. */
function RiskProtect({form}: PartProps) {
  const flags = useWatched(form, () => form.record.status);
  const holds = !strategyStatusHas(flags, STRATEGY_STATUS.STATUS_BREAKTHROUGH_HOLDING);
  const sells = strategyStatusHas(flags, STRATEGY_STATUS.STATUS_BREAKTHROUGH_LIQUIDATION);
  const marks = {
    [PRICE_PROTECT_TYPE.CLOSE]: !holds && !sells,
    [PRICE_PROTECT_TYPE.HOLDING]: holds,
    [PRICE_PROTECT_TYPE.CLEAN]: sells,
  };
  return (
    <RadioRow
      label="trade_price_protect"
      help="trade_price_protect_desc"
      choices={PROTECTIONS}
      isChosen={(status) => marks[status]}
      onChoose={(status) => form.change({status})}
    />
  );
}

const styles = StyleSheet.create({
  tick: {flexDirection: 'row', gap: 6},
  tickName: {fontSize: 13, flexShrink: 1},
});
