import {priceGain, reachedLimit} from '../../bots/reachedLimits';
import type {ParamsMap} from '../../model/signals/signalRecords';
import type {VORobots} from '../../model/VORobots';
import {changedParts} from '../../signals/changedParts';
import {nameOfRow} from '../../signals/editors/ParameterSets';
import {isFixedParamSignal} from '../../signals/indicatorNames';

/** An exit that an update changes, and that the price has reached already: the position would be closed at once. */
export function reachedExit(exitParams: ParamsMap, bot: VORobots): ReturnType<typeof reachedLimit> {
  const changes = changedParts({exitParams: bot.strategy.op.exitParams as ParamsMap}, {exitParams});
  const profit = priceGain(bot);
  return Object.entries(exitParams)
    .filter(([id]) => isFixedParamSignal(nameOfRow(id)) && changes.includes(`exitParams.${id}`))
    .map(([id, {percentage}]) => {
      return reachedLimit({isGain: nameOfRow(id) === 'Profit', value: Number(percentage), profit, isPercent: true});
    })
    .find(Boolean);
}
