/*
 * Draws the panel of the signal robot's form that holds its trading settings. The rows keep no
 * state of their own: they read the form's settings through `useWatched` and hand each choice to
 * `form.terms`, which stores it and tells the form. What may be changed depends on the task: a
 * follower gets a toast in place of the period and direction choices, and the leverage row is left
 * out where leverage isn't offered.
 */
import {StyleSheet, View} from 'react-native';

import {Radios, RUNNING_MODES} from '../../bots/form/RadioRow';
import {getLeverageArr} from '../../bots/futures/FuturesTerms';
import {showActionSheet} from '../../ui/choiceSheets';
import {LANAGER_STR} from '../../i18n/lookup';
import {parseSignalID} from '../../signals/conditionTree';
import {genOpenSide, getEnterSymbol, getIndicatorNameStr, getIndiTextColors} from '../../signals/indicatorNames';
import {Footnote, LabelledRow, ValueBox} from '../../signals/params/rowParts';
import {OrderCountInput} from '../../ui/ParameterStepper';
import {Text} from '../../ui/Text';
import {Toast} from '../../ui/Toast';
import {useWatched} from '../../ui/Watched';
import {choosePeriod, periodName} from '../periods';
import type {RobotForm} from './RobotForm';

interface StrategyParamsProps {
  form: RobotForm;
}

/** How the robot trades once its conditions hold. */
export function StrategyParams({form}: StrategyParamsProps) {
  const state = useWatched(form, () => form.settings.state);
  return (
    <View style={styles.panel}>
      <PeriodRow form={form} />
      <LeverageRow form={form} />
      <LabelledRow label={LANAGER_STR('trade_bot_state')} help={LANAGER_STR('trade_bot_state_desc')}>
        {/* Keeps the choices from growing into the label's room. */}
        <View>
          <Radios
            label="trade_bot_state"
            choices={RUNNING_MODES}
            isChosen={(mode) => mode === state}
            onChoose={(mode) => form.terms.change({state: mode})}
          />
        </View>
      </LabelledRow>
      <OrderCountRow form={form} />
      <OpenSideRow form={form} />
    </View>
  );
}

/** A follower is told why these can't be changed. */
const unlessFollowing =
  ({task}: RobotForm, change: () => void) =>
  () =>
    task.isFollow ? Toast.show(LANAGER_STR('follow_bot_noedit')) : change();

/**
 * For a follower the row is shaded, has no arrow and answers a press with the toast. Private
 * parameters occur only with a follower, so a hidden period can't be changed either.
 */
function PeriodRow({form}: StrategyParamsProps) {
  const {isFollow, isHideParams} = form.task;
  const period = useWatched(form, () => form.settings.period);
  const label = LANAGER_STR('kline_period');
  // Goes through `terms.change`, which also tells the conditions when the period differs from the
  // one before; writing the setting directly would skip that.
  const onPeriod = () => choosePeriod(period, (chosen) => form.terms.change({period: chosen}));
  return (
    <LabelledRow label={label} help={LANAGER_STR('signal_period_desc')}>
      <ValueBox
        label={label}
        value={isHideParams ? LANAGER_STR('follow_param_unpublic') : periodName(period)}
        isShaded={isFollow}
        hasArrow={!isFollow}
        onPress={unlessFollowing(form, onPeriod)}
      />
    </LabelledRow>
  );
}

function LeverageRow({form}: StrategyParamsProps) {
  const leverage = useWatched(form, () => form.settings.leverage);
  // Stands below the hook, since React needs the same hooks on each render. Without this row the
  // robot doesn't use `settings.leverage`: `terms.leverage` takes 1 on the spot market, otherwise
  // the record's value or a default.
  if (!form.terms.offersLeverage) return null;
  const label = LANAGER_STR('trade_bot_leverage_adjust');
  // The limit is read at the press, so it fits the pairs open then: with limits of 50 and 20 the
  // list is made for 20. `parseInt` turns "20 X" back into 20. Going from 10 to 20 asks first,
  // while 5 is taken at once.
  const choose = () =>
    showActionSheet(
      getLeverageArr(form.terms.maxLeverage).map((level) => `${level} X`),
      `${leverage} X`,
      (level) => void form.terms.handleLeverage(parseInt(level, 10)),
    );
  return (
    <LabelledRow label={label} help={LANAGER_STR('trade_bot_leverage_desc')}>
      <ValueBox label={label} value={`${leverage} X`} hasArrow onPress={choose} />
    </LabelledRow>
  );
}

/**
 * A refused text stays in the input while the settings keep the last good count. `terms` needs the
 * ref to show a count that it has set itself, and to focus the input when a wrong one stops the
 * launch.
 */
function OrderCountRow({form}: StrategyParamsProps) {
  const count = useWatched(form, () => form.settings.orderCount);
  // Watched because the form's defaults may bring another range than 1 to 3. With 1 to 1 there is
  // nothing to step, so the buttons go.
  const range = useWatched(form, () => form.terms.orderCounts);
  const label = LANAGER_STR('trade_bot_ordercount');
  return (
    <LabelledRow label={label} help={LANAGER_STR('trade_strategy_count_desc')}>
      <OrderCountInput
        ref={form.terms.countInput}
        aria-label={label}
        range={range}
        count={count}
        isRefresh
        showControlBtns={!(range.min === 1 && range.max === 1)}
        refreshCall={form.terms.takeCount}
      />
    </LabelledRow>
  );
}

/** Shows the first of the open directions, with its sign when it is the only one; several stand below. */
function OpenSideRow({form}: StrategyParamsProps) {
  const {isFollow, isHideParams} = form.task;
  const openSide = useWatched(form, () => form.settings.openSide);
  // Undefined for an empty list, which shows the "free" text instead of a name. With ["!a", "b"]
  // the box names the first without a sign, and the footnote lists both.
  const [first] = openSide;
  const label = LANAGER_STR('signal_enter_side');
  const color = getIndiTextColors().normal[0];
  const name = first ? getIndicatorNameStr(parseSignalID(first)) : LANAGER_STR('trade_bot_free2');
  return (
    <>
      <LabelledRow label={label} help={LANAGER_STR('signal_enter_side_help')}>
        {openSide.length < 2 && !isHideParams && <Text style={[styles.sign, {color}]}>{getEnterSymbol(first)}</Text>}
        <ValueBox
          label={label}
          value={isHideParams ? LANAGER_STR('follow_param_unpublic') : name}
          color={isHideParams ? undefined : color}
          isShaded={isFollow}
          hasArrow={!isFollow}
          onPress={unlessFollowing(form, form.terms.chooseOpenSide)}
        />
      </LabelledRow>
      {openSide.length > 1 && !isHideParams && <Footnote>{genOpenSide(openSide).replaceAll('\n', ', ')}</Footnote>}
    </>
  );
}

const styles = StyleSheet.create({
  panel: {paddingHorizontal: 16, paddingVertical: 8},
  sign: {fontSize: 16, fontWeight: 'bold'},
});
