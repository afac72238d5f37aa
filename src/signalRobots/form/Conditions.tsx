/*
 * Connects the entry and exit condition editors to the robot form. What an editor starts from is
 * worked out once from the task, while the pairs, the period, the ticker and the handed conditions
 * are watched and follow the form. Results go back through the callbacks of form.conditions, which
 * also holds the refs to both editors.
 */
import {useState, type RefObject} from 'react';
import type {ScrollView} from 'react-native';

import {Place} from '../../bots/form/Place';
import {getRobotsById, runningBots} from '../../bots/runningBots';
import type {ParamsMap} from '../../model/signals/signalRecords';
import {filterDataEmpty} from '../../signals/conditionTree';
import type {HookName} from '../../signals/editors/editorInputs';
import {EntryIndicator} from '../../signals/editors/EntryIndicator';
import {ExitIndicator} from '../../signals/editors/ExitIndicator';
import {nameOfRow, type OwnParams} from '../../signals/editors/ParameterSets';
import {Rule} from '../../ui/kit/Rule';
import {useWatched} from '../../ui/Watched';
import {useOffered} from '../handedCondition';
import type {RobotForm} from './RobotForm';
import type {RobotTask} from './RobotTask';

/** People type these; the percentage of a take-profit is worked out. */
const TYPED_LIMITS = ['StopLoss', 'TrailingLoss'];

/** The limits of a robot that is changed or copied are somebody's decision, whatever is suggested now. */
const ownLimits = (sets: object): OwnParams =>
  Object.fromEntries(
    Object.keys(sets).flatMap((id) => (TYPED_LIMITS.includes(nameOfRow(id) ?? '') ? [[id, ['percentage']]] : [])),
  );

/** Where a new robot's editors start: at the rows and with the parameters that were used last. Those of a copy stay. */
function startOf({info, isFollow, initial, remembered}: RobotTask) {
  const {selectedEntryTabIndex, selectedExitTabIndex, pricedFor} = initial;
  const {saveEntryParams, saveExitParams} = isFollow ? initial : remembered;
  // One JSON text holds the marks of both editors, keyed by enterParams and exitParams. Partial
  // allows for either key being absent, and then own is undefined.
  const own = JSON.parse(initial.ownParams) as Partial<Record<HookName, OwnParams>>;
  const {enterParams, exitParams} = info.op;
  // The two editors differ when the record's own sets fail the filterDataEmpty test. Entry then
  // gets neither own nor pricedFor, as spreading false adds nothing. Exit gets marks made from the
  // record: a StopLoss row yields its id with 'percentage', and a row outside TYPED_LIMITS yields
  // none.
  return {
    entry: {
      selectedEntryTabIndex,
      saveEntryParams: JSON.parse(saveEntryParams) as ParamsMap,
      ...(filterDataEmpty(enterParams) && {own: own.enterParams, pricedFor}),
    },
    exit: {
      selectedExitTabIndex,
      saveExitParams: JSON.parse(saveExitParams) as ParamsMap,
      ...(filterDataEmpty(exitParams) ? {own: own.exitParams, pricedFor} : {own: ownLimits(exitParams)}),
    },
  };
}

/**
 * The scroll view belongs to the page around the editors, and only the exit editor is given it.
 */
interface ConditionsProps {
  form: RobotForm;
  scrollViewRef: RefObject<ScrollView | null>;
}

/** When the robot opens a position, and when it closes it. */
export function Conditions({form, scrollViewRef}: ConditionsProps) {
  const {task, conditions} = form;
  const {isFollow, isHideParams, isNew, windowType, symbolKind} = task;
  // Target prices belong to the position that the robot holds now.
  const robots = useWatched(runningBots, () => getRobotsById(task.robot?.id) ?? task.robot);
  const {enterParams, exitParams} = useWatched(form, () => conditions.sets);
  const entry = useWatched(form, () => conditions.handedEntry);
  const exit = useWatched(form, () => conditions.handedExit);
  const period = useWatched(form, () => form.settings.period);
  const selectedSymbolInfo = useWatched(form, () => form.ticker);
  const entrySets = useOffered(enterParams, isNew);
  const exitSets = useOffered(exitParams, isNew);
  // The initialiser runs only on mounting. Parameters remembered while the person edits therefore
  // don't move the starting point under the editors; another form gets its own start because the
  // page is remounted by key.
  const [start] = useState(() => startOf(task));
  // Joining gives the watch a text, which is equal whenever the pairs are the same, where a fresh
  // array would differ each time. The split restores the list, so BTC,ETH becomes two entries
  // again.
  const symbols = useWatched(form, () => form.openSymbols.join()).split(',');
  const market = {symbols, period, selectedSymbolInfo};
  // Both editors get the same two parameter callbacks, so entry and exit draw on one source in
  // form.conditions.
  const shared = {
    ...{isFollow, isHideParams, windowType},
    aiParameters: conditions.__getAIParameters,
    resetParameters: conditions.__resetAIParameters,
  };
  // Later spreads win in info: the offered sets can replace a starting value of the same name, and
  // the market values and factor ids come last. The names given to Place are the record fields
  // whose rows the page can scroll to, so a new field needs its name there.
  return (
    <>
      <Place shows={['enterParams', 'enterExpr']}>
        <EntryIndicator
          ref={conditions.entry}
          {...shared}
          symbolKind={symbolKind}
          info={{
            ...{...start.entry, ...entrySets, ...market},
            entryFactorIds: entry.tree,
            entryFactorIdsDetail: entry.details,
          }}
          callFunction={conditions.entryIndicatorCallBack}
        />
      </Place>
      <Rule />
      <Place shows={['exitParams', 'exitExpr']}>
        <ExitIndicator
          ref={conditions.exit}
          {...shared}
          info={{
            ...{...start.exit, ...exitSets, ...market, robots},
            exitFactorIds: exit.tree,
            exitFactorIdsDetail: exit.details,
          }}
          callBack={conditions.exitIndicatorCallBack}
          scrollViewRef={scrollViewRef}
        />
      </Place>
    </>
  );
}
