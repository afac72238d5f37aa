/** What a refused bot request tells the user. */
import {errorText} from '../i18n/lookup';
import {boundExchange} from './helpers/userExchange';
import {LANAGER_STR, NIM_ERRORHANDLEMANAGER, Toast} from './registry';
import {ErrorCode} from './tables/errorCodes';
import {PlatformApi} from './tables/platformApi';
import {botKinds} from './tables/strategyKinds';

/** What kind of bot a request was for. */
interface RefusedBot {
  isGrid?: boolean;
  kind?: number;
}

interface RefusedRequest extends RefusedBot {
  code: number;
  /** Shows no toast; the dialogs open all the same. */
  isNoErrorToast?: boolean;
}

export function errorcodeHandler({code, isNoErrorToast = false, ...bot}: RefusedRequest): void {
  if (code === ErrorCode.UNABLE_TO_STAERT_BID) {
    NIM_ERRORHANDLEMANAGER.__UNABLE_TO_STAERT_BID();
    return;
  }
  if (code === ErrorCode.INVALID_API_BINDING) {
    void NIM_ERRORHANDLEMANAGER.constructor.showInvalidAPIBinding();
    return;
  }
  if (!isNoErrorToast) Toast.show(refusalText(code, bot));
}

/** The refusals that open a dialog: no bot starts until the user has mended his account. */
export const needsRemedy = (code: number): boolean =>
  code === ErrorCode.UNABLE_TO_STAERT_BID || code === ErrorCode.INVALID_API_BINDING;

export function refusalText(code: number, {isGrid, kind = 0}: RefusedBot): string {
  if (code === ErrorCode.INITIAL_ACCOUNT_NOT_ENOUGH && isGrid) {
    // People set the total of a funnel, and no amount a grid.
    const isFunnel = botKinds[kind]?.orders === 'funnel';
    return LANAGER_STR(isFunnel ? 'errorcode.funnel_540004' : 'errorcode.grid_540004');
  }
  return code === ErrorCode.NOT_API ? LANAGER_STR('errorcode.30041', getExchangeApiName()) : errorText(code);
}

/** What the exchanges call their key. */
const KEY_NAMES: Readonly<Record<string, string | undefined>> = {
  [PlatformApi.OK]: 'API Key',
  [PlatformApi.BINANCE]: 'API Key',
  [PlatformApi.BYBIT]: 'API Key',
  [PlatformApi.HUOBI]: 'Acccess Key',
  [PlatformApi.KUCOIN]: 'Key',
  [PlatformApi.BITGET]: 'Visit Private Key(APIKey)',
};

export const getExchangeApiName = (): string => KEY_NAMES[boundExchange()] ?? 'API';
