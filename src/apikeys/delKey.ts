import {NIM_APPMODEL} from '../core/registry';
import {TRADE_TYPE} from '../core/tables/enums';
import {ErrorCode} from '../core/tables/errorCodes';
import {PlatformApi, PlatformApiE} from '../core/tables/platformApi';
import {LANAGER_STR} from '../i18n/lookup';
import type {API} from '../model/VOApiKey';
import {NO_ANSWER} from '../net/replies';
import {ServerInterfaceManager} from '../net/ServerInterfaceManager';
import {tellUnanswered} from '../net/writes';
import {Toast} from '../ui/Toast';
import {underMask} from '../ui/underMask';

const krakenIds: string[] = [PlatformApi.KRAKEN, PlatformApiE.KRAKEN_SPOT, PlatformApiE.KRAKEN_FUTURE];

/** Kraken keeps a key for each of its markets, so the service must hear which one goes. */
function marketOf({api, kind}: API): string {
  if (!krakenIds.includes(api)) return '';
  return kind === 1 ? TRADE_TYPE.SPOT : TRADE_TYPE.FUTURES;
}

/** Deletes a bound key. `done` runs only when it is gone; whatever else happened has been told. */
export async function delKey(key: API, done?: () => void): Promise<void> {
  const {code} = await underMask(ServerInterfaceManager.ins.getDelKey(key.id, marketOf(key)));
  if (code === NO_ANSWER) await tellUnanswered('key');
  if (code !== ErrorCode.OK) return;
  const {AuthState, MyModelState} = NIM_APPMODEL;
  Toast.show(LANAGER_STR('my_api_del_succ'));
  MyModelState.delAPIById(key.id);
  // Kraken's other market may still have a key in use.
  if (key.state === 1 && !MyModelState.APIList.some(({state}) => state === 1)) {
    AuthState.userInfo.api = PlatformApi.EMPTY;
    AuthState.setUserInfo(AuthState.userInfo);
  }
  done?.();
}
