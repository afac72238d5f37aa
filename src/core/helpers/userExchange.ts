import {NIM_APPMODEL, NIM_NETMANAGER, store} from '../registry';
import {PlatformApi} from '../tables/platformApi';

/** The exchange of the user's key; empty without one, and while the app model is being made. */
export const boundExchange = (): string => NIM_APPMODEL?.AuthState?.userInfo?.api ?? PlatformApi.EMPTY;

/** Nobody for a visitor. While a stored session is being checked, only the saved state knows the user. */
export function knownUser() {
  if (NIM_APPMODEL.isLogin) return NIM_APPMODEL.AuthState.userInfo;
  const saved = NIM_NETMANAGER.cookie ? store.getState().user.userInfo : undefined;
  return saved?.id ? saved : undefined;
}

/** The exchange whose markets the user sees: without a key the most common one. */
export const ownExchange = (): string => boundExchange() || knownUser()?.api || PlatformApi.BINANCE;
