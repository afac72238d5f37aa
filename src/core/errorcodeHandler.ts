/** What a refused bot request tells the user, and the action sheets that many screens share. */
import {languageName} from '../i18n/names';
import {isAndroid, isIOS} from '../platform/appInfo';
import {errorText} from '../i18n/lookup';
import {boundExchange} from './helpers/userExchange';
import {LANAGER_STR, NIM_ACTIONSHEET, NIM_ERRORHANDLEMANAGER, NIM_SETMANAGER, Toast} from './registry';
import {Lang} from './SetManager';
import {ErrorCode} from './tables/errorCodes';
import {PlatformApi} from './tables/platformApi';

export interface RefusedRequest {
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

/** Lets the user pick one of the texts. The cancel entry is added to the given list itself. */
export function showActionSheet(options: string[], current: string | undefined, onPick: (text: string) => void): void {
  options.push(LANAGER_STR('common_cancel'));
  const cancelButtonIndex = options.length - 1;
  NIM_ACTIONSHEET.showActionSheetWithOptions(
    {options, cancelButtonIndex, selectButtonIndex: options.indexOf(current ?? '')},
    (index: unknown) => {
      if (typeof index === 'number' && index >= 0 && index < cancelButtonIndex) onPick(options[index]!);
    },
  );
}

type SheetConfig = Parameters<typeof NIM_ACTIONSHEET.showActionSheetWithOptions>[0];

/** The same over a list that has its own cancel entry; reports every answer with an index. */
export function showActionSheet2(
  options: string[],
  current: string | number | undefined,
  onPick: (pick: {index: number; str: string}) => void,
  cancelButtonIndex?: number,
  renderExtraContent?: SheetConfig['renderExtraContent'],
  renderSelectIcon?: SheetConfig['renderSelectIcon'],
): void {
  NIM_ACTIONSHEET.showActionSheetWithOptions(
    {
      options,
      cancelButtonIndex,
      selectButtonIndex: options.findIndex((text) => String(text) === String(current)),
      renderExtraContent,
      renderSelectIcon,
      itemWrapperStyle: {alignSelf: 'stretch'},
    },
    (index: unknown) => {
      if (typeof index === 'number') onPick({index, str: options[index] ?? ''});
    },
  );
}

/** The languages by their own names, then the cancel entry; and their codes. */
export const GET_LANG_ACTIONSHEETS = {
  get name(): string[] {
    return [...Object.values(Lang).map(languageName), LANAGER_STR('common_cancel')];
  },
  get value(): string[] {
    return Object.values(Lang);
  },
};

export const UTILS = {
  IS_ANDROID: isAndroid,
  IS_IOS: isIOS,
  /** Where the current language stands in a list; 0 when it isn't there. */
  GET_SELECT_LANG: (codes: readonly string[]): number => Math.max(codes.indexOf(NIM_SETMANAGER.lang), 0),
};

export {LANAGER} from '../i18n/lookup';

/** How far the touch area of a small button reaches beyond its edges. */
export const getHitSlot = (top = 10, bottom = 10, left = 10, right = 10) => ({top, bottom, left, right});

export const getLeverageArr = (max: number): number[] => Array.from({length: max}, (_, index) => index + 1);
