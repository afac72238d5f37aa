import type {SignalSetup} from '../../signals/signalRequests';
import {withoutFigures} from './shownFigures';

/** The percentage that the service suggests beside an exit is only shown. */
const textOf = (part: unknown) => JSON.stringify(part, (key, value) => (key === 'percentage2' ? undefined : value));

function partsOf({enterParams, exitParams, ...others}: Partial<SignalSetup>): Map<string, string> {
  const sets = Object.entries({enterParams, exitParams}).flatMap(([name, map]) =>
    Object.entries(map ?? {}).map(([id, set]) => [`${name}.${id}`, set && withoutFigures(id, set)] as const),
  );
  return new Map([...Object.entries(others), ...sets].map(([key, part]) => [key, textOf(part)]));
}

/** In what two bodies of a robot differ: "period", or for the parameters of an indicator "exitParams." and its id. */
export function changedParts(before: Partial<SignalSetup>, now: Partial<SignalSetup>): string[] {
  const [old, present] = [partsOf(before), partsOf(now)];
  return [...new Set([...old.keys(), ...present.keys()])].filter((key) => old.get(key) !== present.get(key));
}
