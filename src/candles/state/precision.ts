/** How many decimals a price has, in the header and on the chart. */
import {UtilsEx} from '../../core/helpers/UtilsEx';

export function priceAccuracy(price: number): number {
  if (price < 1) return 4;
  return price <= 100 ? 3 : 2;
}

/** Cut, not rounded. Below 1 the decimals count from the first one that isn't 0. */
export const priceToValidFixed = (price: number, n = 2): string =>
  UtilsEx.converToValidFixed(UtilsEx.transferToNumber(price), n, true);

/** Ten to the power of the decimals that the price is written with. */
export const priceScale = (price: number, n = 2): number =>
  Number(`1e${Math.max(n, priceToValidFixed(price, n).split('.')[1]?.length ?? 0)}`);

/** The smallest move of a price, in steps of its scale. */
export const minmove = 1;

/** Long prices get smaller letters, so that their axis leaves room for the candles. */
export function scaleFontSize(pricescale: number): number {
  const digits = Math.round(Math.log10(pricescale)) + 1;
  if (digits <= 3) return 12;
  if (digits <= 6) return 11;
  return digits <= 10 ? 10 : 9;
}

export function showPrice(value: number, decimals: number): string {
  const text = priceToValidFixed(value, decimals);
  return value < 1000 ? text : UtilsEx.getThoundsStr(text);
}
