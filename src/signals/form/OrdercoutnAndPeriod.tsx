/*
 * Shows the order count, period and open direction of a signal and keeps the edits in its own
 * state. `callFunction` carries no values: it says that something changed, and the parent then
 * reads them with `getInfo` and checks the count with `inValid`, both through the ref. The
 * service's defaults fill the count while none is chosen. The entry tree gives the indicators to
 * choose from and the row that `enterSide` names.
 */
import {useEffect, useImperativeHandle, useRef, useState, type Ref} from 'react';
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {INDICATORID, signalPeriodArr} from '../../model/signals/indicatorTables';
import {ActionSheet} from '../../ui/ActionSheet';
import {showActionSheet} from '../../ui/choiceSheets';
import {Switch} from '../../ui/kit/Switch';
import {Touchable} from '../../ui/kit/Touchable';
import {OrderCountInput, type StepperEvent, type StepperHandle} from '../../ui/ParameterStepper';
import {Text} from '../../ui/Text';
import {chipGround} from '../../ui/theme/colours';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';
import {useLatest} from '../../ui/useLatest';
import {parseIndicatorArr, type ConditionTree} from '../conditionTree';
import {getIndicatorNameStr} from '../indicatorNames';
import {DropArrow, LabelledRow, ValueBox} from '../params/rowParts';
import type {SignalDefaults} from '../signalRequests';

export interface OrderPanelHandle {
  /**
   * `enterSide` is a row's identifier, led by "!" when the direction is reversed. `orderCount` is
   * empty while there is neither a chosen nor a proposed count.
   */
  getInfo(): {orderCount: string; period: string; enterSideID: number; enterSideNot: boolean; enterSide: string};
  /** True when the order count can't be sent; the person has been told why. */
  inValid(): boolean;
}

interface OrderPanelProps {
  ref?: Ref<OrderPanelHandle>;
  /** The panel starts with these values, and follows only the tree. */
  info: {
    /** Empty or 0: the service's proposal counts. */
    orderCount: string | number;
    period: string;
    /** The indicator whose signal decides the direction of a new position, and whether that is reversed. */
    enterSideID?: number;
    enterSideNot?: boolean;
    /** The entry side as it was saved. */
    enterSide?: string;
    entryFactorIds: ConditionTree;
  };
  defaultParams?: SignalDefaults;
  isDelisted: boolean;
  /** Told after each change, and once after opening. */
  callFunction: () => void;
}

/**
 * The stepper and `inValid` share these bounds, and the toast quotes them as 1~20.
 */
const RANGE = {min: 1, max: 20, step: 1};

/**
 * The identifier of the indicator's last row, or its bare number when it has none. Of several rows the one that was
 * saved stays the side.
 */
function sideRow(tree: ConditionTree, indicator: number, saved = ''): string {
  // The empty array drops the rows of other indicators, as `flatMap` adds nothing for it.
  const ids = parseIndicatorArr(tree).flatMap(({leftValue}) =>
    Number(leftValue.value) === indicator ? leftValue.id : [],
  );
  // With rows a1 and a2, a saved "!a1" loses its mark and finds a1. A saved b9 matches nothing, so
  // the last row, a2, is taken. With no rows, indicator 7 gives "7".
  return ids.find((id) => id === saved.replace('!', '')) ?? ids.at(-1) ?? String(indicator);
}

/** The settings of a signal that lie outside its conditions: order count, period and open direction. */
export function OrdercoutnAndPeriod({ref, info, defaultParams, isDelisted, callFunction}: OrderPanelProps) {
  const colours = useColours();
  // A saved 0, "0" or empty text becomes an empty choice, which lets the proposal show through
  // below.
  const [chosenCount, setChosenCount] = useState(Number(info.orderCount) ? String(info.orderCount) : '');
  const [period, setPeriod] = useState(info.period);
  // `||` rather than `??`, because the form passes the result of `Number`, and both 0 and NaN must
  // fall back too.
  const [enterSideID, setEnterSideID] = useState(info.enterSideID || INDICATORID.UltMACD);
  const [enterSideNot, setEnterSideNot] = useState(info.enterSideNot ?? false);
  // A chosen 5 beats a proposed 3. Without a choice the count follows each new proposal, and it is
  // empty until one has come.
  const orderCount = chosenCount || String(defaultParams?.orderCount || '');
  const input = useRef<StepperHandle>(null);
  /** The box holds a refused text, while `orderCount` keeps the last good one. */
  const countError = useRef(false);
  // A new good count, typed or proposed, ends the error. A refused text leaves `orderCount`
  // unchanged, so the flag outlives the renders in between.
  useEffect(() => {
    countError.current = false;
    input.current?.clearValid();
  }, [orderCount]);

  // Without a dependency list the handle is made anew at each render; otherwise `getInfo` would go
  // on returning old state and an old tree.
  useImperativeHandle(ref, () => ({
    getInfo() {
      const enterSide = (enterSideNot ? '!' : '') + sideRow(info.entryFactorIds, enterSideID, info.enterSide);
      return {orderCount, period, enterSideID, enterSideNot, enterSide};
    },
    inValid() {
      // The range alone isn't enough: with 5 kept and a refused text in the box, 5 would pass. An
      // empty count becomes 0 and fails the minimum.
      if (!countError.current && Number(orderCount) >= RANGE.min && Number(orderCount) <= RANGE.max) return false;
      Toast.show(LANAGER_STR('signal_bot_orderCount_valid', `${RANGE.min}~${RANGE.max}`));
      input.current?.setIsValid(true);
      input.current?.focus();
      return true;
    },
  }));
  const tell = useLatest(callFunction);
  // React sets the ref's handle before it runs this effect, so a `getInfo` call from the callback
  // already sees the new values. `orderCount` isn't listed: a proposal that arrives on its own is
  // not reported as a change.
  useEffect(() => tell.current(), [tell, chosenCount, period, enterSideID, enterSideNot]);

  const takeCount = (event: StepperEvent) => {
    // The event's value is a flag here, so it can also lift the error without touching the chosen
    // count.
    if (event.type === 'countError') countError.current = event.value;
    else setChosenCount(event.value);
  };
  const onPeriod = () => {
    if (isDelisted) Toast.show(LANAGER_STR('delisted_symbol_tip'));
    else showActionSheet([...signalPeriodArr], period, setPeriod);
  };
  const onSide = () => {
    // An indicator may stand in several rows but is offered once: 3, 5, 3 gives the options 3 and
    // 5, with cancel at index 2. There `ids` has no entry, so cancelling keeps the current side.
    const ids = [...new Set(parseIndicatorArr(info.entryFactorIds).map(({leftValue}) => Number(leftValue.value)))];
    ActionSheet.showActionSheetWithOptions(
      {
        options: [...ids.map(getIndicatorNameStr), LANAGER_STR('common_cancel')],
        cancelButtonIndex: ids.length,
        selectButtonIndex: ids.indexOf(enterSideID),
      },
      (index: unknown) => setEnterSideID((current) => ids[Number(index)] ?? current),
    );
  };

  const [countLabel, periodLabel] = [LANAGER_STR('trade_bot_ordercount'), LANAGER_STR('kline_period')];
  const [sideLabel, sideName] = [LANAGER_STR('signal_enter_side'), getIndicatorNameStr(enterSideID)];
  return (
    <View style={styles.panel}>
      <LabelledRow label={countLabel} help={LANAGER_STR('trade_strategy_count_desc')}>
        <OrderCountInput
          ref={input}
          aria-label={countLabel}
          range={RANGE}
          count={orderCount}
          isRefresh
          refreshCall={takeCount}
        />
      </LabelledRow>
      <LabelledRow label={periodLabel} help={LANAGER_STR('signal_period_desc')}>
        <ValueBox label={periodLabel} value={period} hasArrow onPress={onPeriod} />
      </LabelledRow>
      <LabelledRow label={sideLabel} help={LANAGER_STR('signal_enter_side_help')}>
        <Touchable
          aria-label={`${sideLabel}: ${sideName}`}
          onPress={onSide}
          style={[styles.chip, {backgroundColor: chipGround(colours)}]}>
          <Text numberOfLines={1} style={[styles.text, styles.name, {color: colours.lv1_title}]}>
            {sideName}
          </Text>
          <DropArrow />
        </Touchable>
        <Text style={[styles.text, {color: colours.lv2_title}]}>{`${LANAGER_STR('signal_not')}:`}</Text>
        <Switch aria-label={LANAGER_STR('signal_not')} value={enterSideNot} onValueChange={setEnterSideNot} />
      </LabelledRow>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {paddingHorizontal: 16, paddingTop: 10, paddingBottom: 4},
  chip: {
    maxWidth: '36%',
    height: 30,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    borderRadius: 5,
  },
  text: {fontSize: 13},
  name: {flexShrink: 1, fontWeight: 'bold'},
});
