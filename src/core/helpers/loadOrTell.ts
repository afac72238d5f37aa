import {LANAGER_STR, Toast} from '../registry';
import {Logger} from './Logger';

/**
 * For an `import()` that a tap set off. The browser fetches the script only then, which can fail: the person is told,
 * and the result is nothing. The next `import()` fetches it anew.
 */
export async function loadOrTell<Module>(loading: Promise<Module>): Promise<Module | undefined> {
  try {
    return await loading;
  } catch (error) {
    Logger.Error(`A script was not loaded: ${String(error)}`);
    Toast.show(LANAGER_STR('common_part_not_loaded'));
    return undefined;
  }
}
