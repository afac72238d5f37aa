import {createMigrate, getStoredState, type PersistConfig, type PersistedState} from 'redux-persist';

import {Logger} from '../helpers/Logger';
import {migrations} from './migrations';

type Fields = Record<string, unknown>;

let isDamaged = false;

/** Whether this launch had to drop the saved state, or a part of it. */
export const wasSavedStateDamaged = (): boolean => isDamaged;

function noteDamage(reason: unknown): undefined {
  isDamaged = true;
  Logger.Error(`The saved state can't be used: ${String(reason)}`);
}

const migrate = createMigrate(migrations as never);

const kindOf = (value: unknown): string => (Array.isArray(value) ? 'list' : value === null ? 'nothing' : typeof value);

/**
 * Lays the saved fields over those of their slice. One that is of another kind than the slice's own, such as a number
 * in place of a list, is left out: it would break the same screen at every launch.
 */
function mergeSlice(name: string, current: Fields, saved: unknown): Fields {
  if (kindOf(saved) !== 'object') return noteDamage(name) ?? current;
  const merged = {...current};
  for (const [key, value] of Object.entries(saved as Fields)) {
    const own = current[key];
    const mustMatch = typeof own === 'object' && own !== null;
    if (!mustMatch || kindOf(value) === kindOf(own)) merged[key] = value;
    // The service's null for an empty list is saved as it came: nothing is lost with it.
    else if (value !== null) noteDamage(`${name}.${key}`);
  }
  return merged;
}

/** How the saved state comes back. What can't be read or migrated is dropped as a whole. */
export const restoring = {
  getStoredState: (config: PersistConfig<unknown>) => getStoredState(config).catch(noteDamage),
  migrate: (state: PersistedState, version: number) => migrate(state, version).catch(noteDamage),
  stateReconciler(saved: Fields, _before: unknown, current: Record<string, Fields>) {
    const slices = Object.entries(current).map(([name, slice]) => [
      name,
      name in saved ? mergeSlice(name, slice, saved[name]) : slice,
    ]);
    return Object.fromEntries(slices) as Record<string, Fields>;
  },
};
