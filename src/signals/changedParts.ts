import {store} from '../core/registry';
import {getDefaultParams} from '../core/store/slices/indicatorFactor';
import {choicesIn} from './shownFigures';
import type {SignalSetup} from './signalRequests';

function partsOf({enterParams, exitParams, ...others}: Partial<SignalSetup>): Map<string, string | undefined> {
  const defaults = getDefaultParams(store.getState());
  const sets = Object.entries({enterParams, exitParams}).flatMap(([name, map]) =>
    Object.entries(map ?? {}).map(([id, set]) => [`${name}.${id}`, choicesIn(id, set, defaults)] as const),
  );
  return new Map([...Object.entries(others).map(([key, part]) => [key, JSON.stringify(part)] as const), ...sets]);
}

/**
 * In what two bodies of a robot or a signal differ: "period", or for the parameters of an indicator "exitParams." and its
 * id. What the service works out of them is no difference.
 */
export function changedParts(before: Partial<SignalSetup>, now: Partial<SignalSetup>): string[] {
  const [old, present] = [partsOf(before), partsOf(now)];
  return [...new Set([...old.keys(), ...present.keys()])].filter((key) => old.get(key) !== present.get(key));
}
