/** The names under which a coin travels between the app, the charting page and the service. */
import {uniqueSeat, uniqueSymbol} from '../../core/tables/thousandCoins';
import type {SymbolItemInfo} from './messages';

export const QUOTE = 'USDT';

export function generateSymbol(exchange: string, base: string, quote: string) {
  const short = `${base}/${quote}`;
  return {short, full: `${exchange}:${short}`};
}

export function createSymbolItemInfo(pair: {
  leftPairPart: string;
  rightPairPart: string;
  exchange: string;
}): SymbolItemInfo {
  const {short, full} = generateSymbol(pair.exchange, pair.leftPairPart, pair.rightPairPart);
  return {exchange: pair.exchange, symbol: short, full_name: full, description: short, type: 'crypto'};
}

export const symbolInfoOf = (coin: string, exchange: string): SymbolItemInfo =>
  createSymbolItemInfo({leftPairPart: coin, rightPairPart: QUOTE, exchange});

export const baseCoin = (symbol: string): string => symbol.replace(QUOTE, '');

/** A coin or pair as the futures market knows it: the exchange's own pair if it is quoted by the thousand. */
export function futuresSymbol(symbol: string, exchange: string): string {
  const coin = baseCoin(symbol);
  const prefix = uniqueSymbol[coin];
  return prefix ? uniqueSeat(prefix, exchange, coin) : symbol;
}

export const withoutThousand = (symbol: string): string => symbol.replace('1000', '');

/**
 * The pairs that the page asks for, in turn, for any form of `symbol`. It has no list of coins: where the spot market
 * refuses a name with "1000", that was the futures' prefix, and no part of the coin's own name.
 */
export function pairsToAsk(symbol: string, exchange: string, kind: string): string[] {
  const pair = baseCoin(symbol.replace(/^.*:/, '').replace('/', '')) + QUOTE;
  return kind === 'futures' ? [futuresSymbol(pair, exchange)] : [...new Set([pair, withoutThousand(pair)])];
}
