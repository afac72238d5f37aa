import {Decimal} from 'decimal.js';

import {mul} from '../../core/helpers/decimals';
import {valStep} from '../../core/helpers/utils';
import type {VOSymbolInfo} from '../../model/VOSymbolInfo';
import type {Answer} from '../Answer';

/** A coin as futures quote it, some by the thousand: "1000PEPE". */
export const quotedName = (symbol = ''): string => symbol.replace('USDT', '');
/** The coin itself: "PEPE". */
export const legName = (symbol?: string): string => quotedName(symbol).replace('1000', '');

const MOST_PASSES = 10;

/**
 * Splits an amount into whole units of both coins, each worth half of it. What rounding leaves between the two is
 * filled up on the lesser side, half of the gap at a time.
 */
export function calcFutureUnits(amount: number, ...prices: [number, number]): [number, number] {
  const [first, second] = prices;
  const units = prices.map((price) => new Decimal(amount).div(price).div(2).toDecimalPlaces(0, Decimal.ROUND_HALF_UP));
  for (let pass = 0; pass < MOST_PASSES; pass++) {
    const gap = units[0]!.times(first).minus(units[1]!.times(second));
    if (gap.abs().lt(Math.min(first, second) / 2)) break;
    const lesser = gap.gt(0) ? 1 : 0;
    units[lesser] = units[lesser]!.plus(gap.abs().div(prices[lesser]!).div(2).floor());
  }
  return [units[0]!.toNumber(), units[1]!.toNumber()];
}

/** The two coins of a pair as the last answer told them. A coin without an entry has a unit of 0. */
export class TradetConvergenceDCAState {
  private symInfo: VOSymbolInfo[] = [];

  /** A pair's first answer fails without the unit of either coin: no quantity could be told. */
  take({symInfo}: Answer, symbols: string[]): void {
    const known = [...symInfo, ...this.symInfo];
    const infos = symbols.map((symbol) => known.find((info) => info.symbol === symbol && info.val > 0));
    if (infos.includes(undefined)) throw new Error('it tells no quantity step');
    this.symInfo = infos as VOSymbolInfo[];
  }

  private getSymInfo(symbol: string): VOSymbolInfo | undefined {
    return this.symInfo.find((info) => info.symbol === symbol);
  }

  /** One unit, in coins. */
  getVal(symbol: string): number {
    const {val = 0, minqty = 0} = this.getSymInfo(symbol) ?? {};
    return minqty > 0 && minqty < val ? minqty : val;
  }

  /** The coin's whole price: only screens cut it. */
  getPriceSymbol(symbol: string): number {
    return this.getSymInfo(symbol)?.price ?? 0;
  }

  /** What one unit costs; 1 while that isn't known. */
  getValPrice(symbol: string): number {
    return mul(this.getPriceSymbol(symbol), this.getVal(symbol)) || 1;
  }

  /** The units of a quantity: an odd one is rounded up. */
  unitsOf(symbol: string, quantity: number): number {
    const unit = this.getVal(symbol);
    return unit > 0 ? new Decimal(quantity).div(unit).toSignificantDigits(14).ceil().toNumber() : 0;
  }

  /** A quantity as it is shown, with the decimals of the unit. */
  quantityText(symbol: string, units: number): string {
    const unit = this.getVal(symbol);
    return new Decimal(unit).times(units).toFixed(valStep(unit));
  }
}
