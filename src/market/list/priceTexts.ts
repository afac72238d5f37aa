import {UtilsEx} from '../../core/helpers/UtilsEx';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR, textOr} from '../../i18n/lookup';

/** "BTCUSDT" is BTC; a pair such as "BTC/ETH" stays whole, and so does "USDT". */
export const symbolName = (symbol: string): string => (symbol === 'USDT' ? symbol : symbol.replace('USDT', ''));

/**
 * How every screen writes a market price: cut, not rounded, to three decimals, which below 1 count from the first one that
 * isn't 0. The price page shows more of them, and what people type stays as it is.
 */
export const priceText = (price: number | string): string => UtilsEx.converToValidFixed(price, 3);

/** A pair is priced in its second coin: ETH for "BTC/ETH". */
export const pairPrice = (pair: string, price: number | string): string =>
  `${priceText(price)} ${pair.split('/')[1] ?? ''}`;

export const dollarPrice = (price: number | string): string => LANAGER_STR('common_dollar_symbol') + priceText(price);

export function changeText(change: number | string): string {
  const value = Number(change);
  return `${value > 0 ? '+' : ''}${value.toFixed(2)}%`;
}

export const bareVolume = (volume: number | string): string =>
  LANAGER_STR('common_dollar_symbol') + NIM_COMMONMANAGER.getUnitConvert(Number(volume));

export const volumeText = (volume: number | string): string =>
  `${LANAGER_STR('home_marke_24h_vol')} ${bareVolume(volume)}`;

export const boardName = (board: number | string): string =>
  textOr(`trade_strategy_board${board}`, LANAGER_STR('trade_strategy_board0'));
