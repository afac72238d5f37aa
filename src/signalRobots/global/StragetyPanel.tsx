/*
 * Loads the saved strategy of one side and draws it: the watched pair, the action with its value
 * and period, and the condition editor. The answer becomes a GlobalSetting, which holds the state
 * that these parts share; they change it through its methods and are drawn again through
 * `useWatched`. The setting also gets the refs of the editor and of the value's input, with which
 * it reads the condition, guards edits and focuses a refused value. The parent is told of it as
 * soon as it exists.
 */
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {getGlobalStrategyGet} from '../../bots/robotRequests';
import {showActionSheet} from '../../ui/choiceSheets';
import {NIM_APPMODEL} from '../../core/registry';
import type {TRADE_TYPE} from '../../core/tables/enums';
import {STRATEGY_ACTION} from '../../core/tables/markets';
import {LANAGER_STR} from '../../i18n/lookup';
import {EntryIndicator} from '../../signals/editors/EntryIndicator';
import {LabelledRow, ValueBox} from '../../signals/params/rowParts';
import {Rule} from '../../ui/kit/Rule';
import {ScrollView} from '../../ui/kit/ScrollView';
import {NotYetLoaded} from '../../ui/lists/NotYetLoaded';
import {OrderCountInput} from '../../ui/ParameterStepper';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';
import {useReading, type ReadingSource} from '../../ui/useReading';
import {useWatched} from '../../ui/Watched';
import {marketOf} from '../form/RobotTask';
import {useOffered} from '../handedCondition';
import {PairRow} from '../PairRow';
import {choosePeriod, periodName} from '../periods';
import {GlobalSetting, type GlobalQuery} from './GlobalSetting';

const SAVED: ReadingSource<GlobalQuery, Awaited<ReturnType<typeof getGlobalStrategyGet>>, GlobalSetting> = {
  ask: getGlobalStrategyGet,
  // Swaps the arguments, as the constructor takes the query first. The instance made here is the
  // one that the panel, the page's bar and the editor all work on.
  read: (reply, query) => new GlobalSetting(query, reply),
};

interface StragetyPanelProps {
  query: GlobalQuery;
  /** Told once the saved setting has come: only then can the page save or reset. */
  onLoaded: (setting: GlobalSetting) => void;
}

/** The global strategy for signals of one side. */
export function StragetyPanel({query, onLoaded}: StragetyPanelProps) {
  const {value: setting, hasFailed, reload} = useReading(SAVED, query, true);
  // Runs after the render, as the parent sets its own state in `onLoaded`. The callback must be
  // stable, or this would report again on each render.
  useEffect(() => {
    if (setting) onLoaded(setting);
  }, [setting, onLoaded]);
  if (!setting) return <NotYetLoaded hasFailed={hasFailed} reload={reload} />;
  return (
    <ScrollView contentContainerStyle={styles.content}>
      <WatchedPair symbolKind={marketOf(query.kind)} />
      <Rule />
      <Action setting={setting} />
      <Rule />
      <Condition setting={setting} />
    </ScrollView>
  );
}

function WatchedPair({symbolKind}: {symbolKind: TRADE_TYPE}) {
  // Read once, when the row is mounted. Later renders keep this ticker object.
  const [ticker] = useState(() => NIM_APPMODEL.MarketState.getMarketPriceBySymbol('BTCUSDT'));
  const explain = () => Toast.show(LANAGER_STR('signal_symbo_no'));
  return <PairRow coin="BTC" ticker={ticker} symbolKind={symbolKind} onPress={explain} />;
}

/** What the robots do, and the candles on which the condition is tested. */
function Action({setting}: {setting: GlobalSetting}) {
  const colours = useColours();
  const action = useWatched(setting, () => setting.action);
  const period = useWatched(setting, () => setting.period);
  const {strategyActionList} = setting;
  // In the same order as `strategyActionList`, because the sheet gives back the chosen text and
  // its index here leads to the action. Two equal labels would both choose the first.
  const labels = strategyActionList.map((each) => LANAGER_STR(`signal_${each}`));
  const label = LANAGER_STR('signal_global_action');
  const periodLabel = LANAGER_STR('kline_period');
  const choose = () =>
    showActionSheet([...labels], LANAGER_STR(`signal_${action}`), (chosen) =>
      setting.setAction(strategyActionList[labels.indexOf(chosen)]!),
    );
  // With the action off, the period can't be chosen and a toast says so, in line with the editor,
  // which is read-only then.
  const onPeriod = () =>
    setting.isOff ? Toast.show(LANAGER_STR('signal_signal_none')) : choosePeriod(period, setting.setPeriod);
  return (
    <View style={styles.card}>
      <LabelledRow label={label} help={LANAGER_STR('signal_global_action_desc')}>
        <ValueBox
          label={label}
          value={setting.isOff ? LANAGER_STR('signal_none_done') : LANAGER_STR(`signal_${action}`)}
          color={setting.isOff ? colours.signal_stop_kind_color : undefined}
          hasArrow
          onPress={choose}
        />
      </LabelledRow>
      {setting.range && <ActionValue key={action} setting={setting} />}
      <LabelledRow label={periodLabel} help={LANAGER_STR('signal_period_desc')}>
        <ValueBox label={periodLabel} value={periodName(period)} hasArrow onPress={onPeriod} />
      </LabelledRow>
    </View>
  );
}

/**
 * Action gives this the action as its key, so another action mounts it anew and the effect below
 * runs again. A multiplier of 0.5, for example, is kept when the action becomes a target, whose
 * range starts at 10, and has to be marked as wrong at once.
 */
function ActionValue({setting}: {setting: GlobalSetting}) {
  const value = useWatched(setting, () => setting.value);
  // `range` is set here, since Action draws this only for an action that has one.
  const {range, action, valueInput} = setting;
  // The value of another action may not suit this one.
  useEffect(() => valueInput.current?.setIsValid(setting.isWrong), [valueInput, setting]);
  const label = LANAGER_STR('signal_global_action_value');
  const isAmount = action === STRATEGY_ACTION.ActionTarget;
  return (
    <LabelledRow label={label} help={LANAGER_STR('signal_global_action_value_desc')}>
      <OrderCountInput
        ref={valueInput}
        aria-label={label}
        range={range!}
        count={value}
        isRefresh
        showPrice={isAmount}
        showControlBtns={!isAmount}
        refreshCall={setting.takeValue}
      />
    </LabelledRow>
  );
}

function Condition({setting}: {setting: GlobalSetting}) {
  const colours = useColours();
  // Turning the action on or off is what locks or frees the editor; the condition itself stays as
  // it is.
  const isRead = useWatched(setting, () => setting.isOff);
  const period = useWatched(setting, () => setting.period);
  // `sets` is replaced and not changed in place when the editor reports, so the filtered sets are
  // worked out again only for new ones.
  const sets = useOffered(useWatched(setting, () => setting.sets));
  return (
    <View style={isRead && {backgroundColor: colours.lorebutton}}>
      <EntryIndicator
        ref={setting.editor}
        isGlobal
        info={{
          ...sets,
          period,
          isRead,
          entryFactorIds: setting.condition.tree,
          entryFactorIdsDetail: setting.condition.details,
        }}
        callFunction={setting.callFunction}
        aiParameters={setting.aiParameters}
        resetParameters={setting.resetParameters}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  content: {paddingBottom: 24},
  card: {paddingHorizontal: 16, paddingVertical: 8},
});
