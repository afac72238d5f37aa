import type {TextKey} from '../../i18n/textKey';
import {canRestart} from '../../platform/updates';
import {LANAGER_STR, Toast} from '../registry';
import {Logger} from './Logger';
import {offerRestart} from './restartWhenIdle';

/** How many parts of the app have failed to come since it started. */
let lost = 0;

/**
 * For an `import()` that a tap set off. The browser fetches the script only then, which can fail: the person is told,
 * and the result is nothing. The next `import()` fetches it anew.
 */
export async function loadOrTell<Module>(loading: Promise<Module>): Promise<Module | undefined> {
  try {
    return await loading;
  } catch (error) {
    Logger.Error(`A script was not loaded: ${String(error)}`);
    void tellLostPart('common_part_not_loaded');
    return undefined;
  }
}

/**
 * Says that a part of the app didn't come; without a text where the screen says so itself. After a new release the old
 * parts may be gone from the host, and no further try helps: from the second time on a restart is offered.
 */
export async function tellLostPart(text?: TextKey): Promise<void> {
  lost += 1;
  if (lost > 1 && (await canRestart())) await offerRestart('common_restart_for_part');
  else if (text) Toast.show(LANAGER_STR(text));
}
