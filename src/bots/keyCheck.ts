/**
 * Bots rest while the exchange refuses their key, and nobody watches their limits. They go on once the service has been
 * asked whether the key is valid again.
 */
import {onAccountChange, setAccountTimeout} from '../core/accountGuard';
import {RobotsStopKind} from '../core/tables/enums';
import {ErrorCode} from '../core/tables/errorCodes';
import {UtilsManager} from '../core/UtilsManager';
import {errorText} from '../i18n/lookup';
import {failureText} from '../net/NetFailure';
import {ServerInterfaceManager} from '../net/ServerInterfaceManager';
import {watchAppState} from '../platform/appState';
import {runningBots} from './runningBots';

/** The service has yet to be asked, should the list tell that bots rest. */
let isDue = true;
/** Replaced when the key may have changed: older answers count no more. */
let newest = {};
function owe(): void {
  isDue = true;
  newest = {};
}
onAccountChange(owe);

// Whoever comes back to the app may have mended the key at the exchange.
let isAway = false;
watchAppState((state) => {
  if (isAway && state !== 'background') owe();
  isAway = state === 'background';
});

async function ask(): Promise<void> {
  if (!isDue || !runningBots.isLoaded || runningBots.hasFailed) return;
  isDue = false;
  const question = newest;
  const bots = () => (question === newest ? runningBots.list : []);
  if (!(await UtilsManager.checkAPIBindingValidity(bots))) isDue = true;
}

/**
 * For as long as people see the list: asks at its first showing, and when they come from another tab, or back to the
 * app.
 */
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

/**
 * Why bots can't go on yet, or nothing. The service lets them run in any case, and they rest again at once while the
 * exchange refuses their key.
 */
export async function whyBotsRest(): Promise<string> {
  if (!runningBots.list.some(({state}) => state === RobotsStopKind.StopKindPauseNoAPI)) return '';
  try {
    const isRefused = await ServerInterfaceManager.checkAPIBindingValidity();
    return isRefused ? errorText(ErrorCode.INVALID_API_BINDING) : '';
  } catch (error) {
    return failureText(error);
  }
}
