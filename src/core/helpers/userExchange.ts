import {NIM_APPMODEL, NIM_NETMANAGER, store} from '../registry';
import {PlatformApi} from '../tables/platformApi';

/** The exchange of the user's key; empty without one, and while the app model is being made. */
export const boundExchange = (): string => NIM_APPMODEL?.AuthState?.userInfo?.api ?? PlatformApi.EMPTY;

/** While a stored session is being checked, only the saved state knows the user's exchange. */
const savedExchange = (): string | undefined =>
  !NIM_APPMODEL.isLogin && NIM_NETMANAGER.cookie ? store.getState().user.userInfo?.api : undefined;

/** The exchange whose markets the user sees: without a key the most common one. */
export const ownExchange = (): string => boundExchange() || savedExchange() || PlatformApi.BINANCE;
