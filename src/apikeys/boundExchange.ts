import {setAccountTimeout} from '../core/accountGuard';
import {boundExchange} from '../core/helpers/userExchange';
import {rootNavigation} from '../core/navigation';
import {NIM_APPMODEL, store, ZIVERI} from '../core/registry';
import {updateSignalRobotParams} from '../core/store/slices/signalRobot';
import {updateSpotSignalRobotParams} from '../core/store/slices/signalSpotRobot';
import {ErrorCode} from '../core/tables/errorCodes';
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import {Watched} from '../ui/Watched';

/** Tells that a key may have been bound or replaced, also to a list that people have gone back to before the answer. */
export const keyChanges = new Watched();

/** Makes `exchange` the person's own, leaves the page by `leave`, and lets the rest of the app follow. */
export function takeExchange(exchange: string, leave?: () => void): void {
  const {AuthState} = NIM_APPMODEL;
  if (exchange !== AuthState.userInfo.api) {
    // Back-tests reckon with what is paid there, not with a fee that was tried for the last exchange.
    for (const forget of [updateSignalRobotParams, updateSpotSignalRobotParams])
      store.dispatch(forget({exFeeRate: ''}));
  }
  AuthState.userInfo.api = exchange;
  AuthState.setUserInfo(AuthState.userInfo);
  leave?.();
  ZIVERI.SYNC_USERINFO(AuthState.userInfo);
  ZIVERI.SYNC_EXCHANGE_SYMBOLS();
}

/** The app doesn't hear of every change: an answer may be lost, or another device may have bound a key. */
export function takeKeyInUse(): void {
  const inUse = NIM_APPMODEL.MyModelState.APIList.filter(({state}) => state === 1).map(({api}) => api);
  if (inUse.length > 0 && !inUse.includes(boundExchange())) takeExchange(inUse.at(-1)!);
}

/** For a return to the app: many bind their key at a computer, and go on with the phone. */
export async function renewExchange(): Promise<void> {
  if (!NIM_APPMODEL.isLogin) return;
  const {code} = await WebInterfaceManager.getApiKeys(false);
  if (code === ErrorCode.OK) takeKeyInUse();
}

/** Leaves whatever led here, and shows the list of keys on the start tabs. */
export function gotoAPIManagered(navigation: {popToTop(): void}): void {
  navigation.popToTop();
  setAccountTimeout(() => rootNavigation()?.push('APIManagered'), 100);
}
