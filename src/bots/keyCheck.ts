/**
 * Bots rest while the exchange refuses their key, and nobody watches their limits. They go on once the service has been
 * asked whether the key is valid again.
 */
import {onAccountChange, setAccountTimeout} from '../core/accountGuard';
import {UtilsManager} from '../core/UtilsManager';
import {runningBots} from './runningBots';

/** The service has yet to be asked, should the list tell that bots rest. */
let isDue = true;
const owe = (): void => void (isDue = true);
onAccountChange(owe);

async function ask(): Promise<void> {
  if (!isDue || !runningBots.isLoaded || runningBots.hasFailed) return;
  isDue = false;
  if (!(await UtilsManager.checkAPIBindingValidity(() => runningBots.list))) owe();
}

/** For as long as people see the list: asks at its first showing, and at each where they come from another tab. */
export function followKey(isFromOtherTab: boolean): () => void {
  if (isFromOtherTab) owe();
  return runningBots.watch(ask);
}

/** In milliseconds, after a question without an answer. */
const PAUSE = 20_000;

/** Call it once the key was changed. It asks until it knows, as the person may not come to see the list. */
export async function keyWasChanged(): Promise<void> {
  owe();
  if (await runningBots.renew()) await ask();
  if (isDue) setAccountTimeout(() => isDue && void keyWasChanged(), PAUSE);
}
