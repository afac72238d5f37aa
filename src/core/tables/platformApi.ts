/** Exchange ids as the service spells them; the empty text means that no exchange is bound. */
export const PlatformApi = {
  BINANCE: 'binance',
  OK: 'ok',
  BYBIT: 'bybit',
  HUOBI: 'huobi',
  KUCOIN: 'kucoin',
  GATEIO: 'gateio',
  BITGET: 'bitget',
  KRAKEN: 'kraken',
  EMPTY: '',
} as const;
export type PlatformApi = (typeof PlatformApi)[keyof typeof PlatformApi];

/** The same exchanges where the two markets of one count as two. */
export const PlatformApiE = {
  BINANCE: 'binance',
  OK: 'ok',
  BYBIT: 'bybit',
  HUOBI: 'huobi',
  KUCOIN: 'kucoin',
  GATEIO: 'gateio',
  BITGET: 'bitget',
  KRAKEN_SPOT: 'kraken_spot',
  KRAKEN_FUTURE: 'kraken_future',
  EMPTY: '',
} as const;
export type PlatformApiE = (typeof PlatformApiE)[keyof typeof PlatformApiE];

/** Changes that `AppModel.changeData` knows. */
export const ChangeDataAction = {
  updateUserInfo: 'updateUserInfo',
} as const;
export type ChangeDataAction = (typeof ChangeDataAction)[keyof typeof ChangeDataAction];
