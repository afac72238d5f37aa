/** What a refused bot request tells the user. */
import {errorText} from '../i18n/lookup';
import {boundExchange} from './helpers/userExchange';
import {LANAGER_STR, NIM_ERRORHANDLEMANAGER, Toast} from './registry';
import {ErrorCode} from './tables/errorCodes';
import {PlatformApi} from './tables/platformApi';

interface RefusedRequest {
  code: number;
  /** The request was for a grid bot. */
  isGrid?: boolean;
  /** Shows no toast; the dialogs open all the same. */
  isNoErrorToast?: boolean;
}

export function errorcodeHandler({code, isGrid = false, isNoErrorToast = false}: RefusedRequest): void {
  if (code === ErrorCode.UNABLE_TO_STAERT_BID) {
    NIM_ERRORHANDLEMANAGER.__UNABLE_TO_STAERT_BID();
    return;
  }
  if (code === ErrorCode.INVALID_API_BINDING) {
    void NIM_ERRORHANDLEMANAGER.constructor.showInvalidAPIBinding();
    return;
  }
  if (!isNoErrorToast) Toast.show(refusalText(code, isGrid));
}

/** The refusals that open a dialog: no bot starts until the user has mended his account. */
export const needsRemedy = (code: number): boolean =>
  code === ErrorCode.UNABLE_TO_STAERT_BID || code === ErrorCode.INVALID_API_BINDING;

export function refusalText(code: number, isGrid: boolean): string {
  if (code === ErrorCode.INITIAL_ACCOUNT_NOT_ENOUGH && isGrid) return LANAGER_STR('errorcode.grid_540004');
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
