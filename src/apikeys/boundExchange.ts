import {setAccountTimeout} from '../core/accountGuard';
import {rootNavigation} from '../core/navigation';
import {NIM_APPMODEL, ZIVERI} from '../core/registry';

/** Makes `exchange` the person's own, leaves the page by `leave`, and lets the rest of the app follow. */
export function takeExchange(exchange: string, leave?: () => void): void {
  const {AuthState} = NIM_APPMODEL;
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
