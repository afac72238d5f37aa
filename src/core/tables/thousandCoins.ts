/** Coins of so little worth that futures exchanges quote them by the thousand. */
import {PlatformApi} from './platformApi';

/** The prefix of each such coin. */
export const uniqueSymbol: Readonly<Record<string, string | undefined>> = Object.fromEntries(
  ['PEPE', 'SHIB', 'SATS', 'BONK', 'FLOKI', 'CHEEMS', 'CAT', 'RATS', 'LUNC', 'XEC', 'X'].map((coin) => [coin, '1000']),
);

/** The futures pair by plain pair, "_" and exchange. */
export const symbolMap: Readonly<Record<string, string | undefined>> = {
  SHIBUSDT_ok: 'SHIBUSDT',
  SHIBUSDT_binance: '1000SHIBUSDT',
  SHIBUSDT_bybit: 'SHIB1000USDT',
  PEPEUSDT_ok: 'PEPEUSDT',
  PEPEUSDT_binance: '1000PEPEUSDT',
};

/** The exchange's futures pair of such a coin; `prefix` is "1000" or "10000". */
export function uniqueSeat(prefix: string, exchange: string, coin: string): string {
  if (exchange === PlatformApi.BYBIT && coin === 'SHIB') return `${coin}${prefix}USDT`;
  const isPrefixed = exchange === PlatformApi.BINANCE || exchange === PlatformApi.BYBIT;
  return `${isPrefixed ? prefix : ''}${coin}USDT`;
}

/**
 * A futures coin or pair with its thousand on the other side of the coin. An exchange's lists of symbols and prices may
 * name a contract in another way than its orders do: "1000SHIB" and "SHIB1000".
 */
export const otherSeat = (name: string): string => name.replace(/^(10000?)?([A-Z]+?)(10000?)?(USDT)?$/, '$3$2$1$4');
