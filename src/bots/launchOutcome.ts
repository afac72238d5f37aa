/** What a launch leaves behind, and what its user is told. */
import {forThisAccount} from '../core/accountGuard';
import {sleep, symbolName} from '../core/helpers/utils';
import {NIM_APPMODEL, NIM_COMMONMANAGER} from '../core/registry';
import {ErrorCode} from '../core/tables/errorCodes';
import {LANAGER_STR} from '../i18n/lookup';
import type {RespWrite} from '../net/writes';
import {Alert} from '../ui/Alert';
import {RespCreateRobot} from './robotRequests';
import {runningBots} from './runningBots';

/** Resolves once the list has told them. */
export function noteStartedBots(): Promise<boolean> {
  // Home's first steps and the key pages ask whether any bot runs; the next list brings the exact number.
  NIM_APPMODEL.AuthState.userInfo.robots ||= 1;
  return runningBots.renew();
}

/** The coins for which no bot has started, once the list has told those that have; none unless that is certain. */
async function refusedCoins({kind, symbols, count, total}: RespCreateRobot): Promise<string[]> {
  const known = runningBots.isLoaded && new Set(runningBots.list.map(({id}) => id));
  if (!(await noteStartedBots()) || !known) return [];
  const started = runningBots.list.filter(({id, strategy}) => !known.has(id) && strategy.kind === kind);
  const refused = symbols.filter((pair) => !started.some(({symbol}) => symbol === pair));
  return refused.length === total - count ? refused.map((pair) => symbolName(pair, kind, 12)) : [];
}

/** In seconds. Whoever hears nothing for long may launch them once more: a slow list holds up no outcome. */
const PATIENCE = 3;

async function tellPart(result: RespCreateRobot): Promise<void> {
  const {count, total} = result;
  const noLonger = (): Promise<string[]> => sleep(PATIENCE).then(() => []);
  const refused = count > 0 ? await forThisAccount(Promise.race([refusedCoins(result), noLonger()])) : [];
  const reason = LANAGER_STR(count > 0 ? 'trade_launch_partly' : 'trade_launch_none');
  await Alert.alert({
    title: LANAGER_STR('trade_launch_result', count, total),
    message: refused.length > 0 ? LANAGER_STR('trade_launch_left', refused.join(', ')) : reason,
    confirmText: LANAGER_STR('common_iknow'),
    cancelShown: false,
  });
}

/** Says how many bots of one request started, and gives whether any did. The request has told a failure itself. */
export function tellLaunch(result: RespWrite): boolean {
  const isTaken = result.code === ErrorCode.OK;
  if (result instanceof RespCreateRobot && result.count < result.total && (isTaken || result.count > 0)) {
    void tellPart(result);
    return result.count > 0;
  }
  if (isTaken) {
    void noteStartedBots();
    NIM_COMMONMANAGER.delaybot_start_succ();
  } else if (result.isUnanswered) void runningBots.renew();
  return isTaken;
}
