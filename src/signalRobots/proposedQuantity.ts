/** The quantity of a coin with which a signal robot opens unless the person sets another one. */
import {calcFutrueQty, calcSpotQty} from '../bots/quantities';
import {valStep} from '../core/helpers/utils';
import {UtilsEx} from '../core/helpers/UtilsEx';
import {NIM_APPMODEL} from '../core/registry';
import {ensureSymbols} from '../market/symbolList';
import {netFailure} from '../net/NetFailure';
import {pairDefaults} from '../signals/backTest/pairDefaults';
import {refuseOtherPrice, type Tested} from '../signals/backTest/refuseOtherPrice';
import type {SignalDefaults} from '../signals/signalRequests';

/** The smallest usual order of a coin. */
export const usualQuantity = (isSpot: boolean, coin: string, price: number): number =>
  (isSpot ? calcSpotQty : calcFutrueQty)(coin, price);

/** The smallest change of a quantity. */
export function quantityStep(isSpot: boolean, coin: string, defaults: Partial<SignalDefaults> = {}): number {
  const record = NIM_APPMODEL.CommonState.getBySymbol(coin);
  return (isSpot ? record?.min_qty : record?.min_qty_future) || defaults.min || 1;
}

interface Pair {
  isSpot: boolean;
  coin: string;
  price: number;
  defaults?: SignalDefaults;
  /** The quantity of the record that the form was opened with, where it is about this pair. */
  own?: number | false;
}

/** In whole steps. */
export function proposedQuantity({isSpot, coin, price, defaults, own}: Pair): number {
  const quantity = own || defaults?.qty || usualQuantity(isSpot, coin, price);
  return Number(UtilsEx.converToFixed(quantity, valStep(quantityStep(isSpot, coin, defaults))));
}

/**
 * For the page of a back-test, on which another pair can be chosen: asks what the form would propose for it. Rejects with
 * the text to show where that can't be told, or where `tested` holds a price of its own pair.
 */
export const quantityFor =
  (isSpot: boolean, exName: string, own: {symbol?: string; qty?: number}, tested?: Tested) =>
  async (symbol: string): Promise<number> => {
    if (tested) refuseOtherPrice(tested, symbol);
    if (own.qty && own.symbol === symbol) return own.qty;
    const [defaults] = await Promise.all([pairDefaults(exName, symbol), ensureSymbols()]);
    const quantity = proposedQuantity({isSpot, coin: symbol.replace('USDT', ''), price: defaults.price, defaults});
    if (!(quantity > 0)) throw netFailure({gotAnswer: true});
    return quantity;
  };
