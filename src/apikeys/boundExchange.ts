import {setAccountTimeout} from '../core/accountGuard';
import {rootNavigation} from '../core/navigation';
import {NIM_APPMODEL, store, ZIVERI} from '../core/registry';
import {updateSignalRobotParams} from '../core/store/slices/signalRobot';
import {updateSpotSignalRobotParams} from '../core/store/slices/signalSpotRobot';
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

/** Leaves whatever led here, and shows the list of keys on the start tabs. */
export function gotoAPIManagered(navigation: {popToTop(): void}): void {
  navigation.popToTop();
  setAccountTimeout(() => rootNavigation()?.push('APIManagered'), 100);
}
