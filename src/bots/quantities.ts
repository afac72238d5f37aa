/** Order quantities that an exchange takes: whole steps whose value reaches its minimum. */
import {Decimal} from 'decimal.js';

import {mul} from '../core/helpers/decimals';
import {UtilsEx} from '../core/helpers/UtilsEx';
import {NIM_APPMODEL} from '../core/registry';
import type {Symbol} from '../model/SymbolInfo';

/** The smallest order in USDT that the app suggests. */
const LEAST_VALUE = 20;

const recordOf = (coin: string): Symbol | undefined => NIM_APPMODEL.CommonState.getBySymbol(coin);

const spotStep = ({min_qty, valSpot}: Symbol): number => Math.max(min_qty, valSpot);
const futuresStep = ({min_qty_future, val}: Symbol): number =>
  min_qty_future !== 0 && val > min_qty_future ? min_qty_future : val;

/** The quantity step of a coin (its name without "USDT"); 0 for an unknown one. */
export function getSpotStep(coin: string): number {
  const record = recordOf(coin);
  return record ? spotStep(record) : 0;
}

export function getFutrueStep(coin: string): number {
  const record = recordOf(coin);
  return record ? futuresStep(record) : 0;
}

/** What one step costs. */
export const getSpotStepPrice = (coin: string, price: number): number => (price ? mul(price, getSpotStep(coin)) : 0);
export const getFutrueStepPrice = (coin: string, price: number): number =>
  price ? mul(price, getFutrueStep(coin)) : 0;

/** What an amount buys in whole steps, rounded as told. Nothing without a price. */
export function wholeStepsFor(usdt: number, price: number, step: number, rounding: Decimal.Rounding): number {
  return coinsFor(usdt, price).toNearest(step, rounding).toNumber();
}

/** An amount is a float, exact to 15 digits: an error in its last one must not cost a step. */
export const coinsFor = (usdt: number, price: number): Decimal =>
  price > 0 ? new Decimal(usdt).div(price).toSignificantDigits(14) : new Decimal(0);

/**
 * What the orders of a futures martingale come to in its coin: cut to the decimals of a step, where below 1 the zeros
 * after the point don't count.
 */
export const totalInCoins = (usdt: number, price: number, decimals: number): number =>
  Number(UtilsEx.converToValidFixed(coinsFor(usdt, price).toNumber(), decimals));

/** The fewest whole steps that are worth the amount; without an amount, one step. */
function quantity(step: number, price: number | string, amount: number): number {
  if (amount === 0) return step;
  const value = new Decimal(Number(price) || 0).times(step);
  // Without a price no quantity can be told.
  return value.isZero() ? 0 : new Decimal(amount).div(value).ceil().times(step).toNumber();
}

const amountOf = (least: number, notional: number): number => (least ? Math.max(least, notional) : notional);

export function calcSpotQty(coin: string, price: number | string, least = LEAST_VALUE): number {
  const record = recordOf(coin);
  return record ? quantity(spotStep(record), price, amountOf(least, record.notional)) : 0;
}

export function calcFutrueQty(coin: string, price: number | string, least = LEAST_VALUE): number {
  const record = recordOf(coin);
  return record ? quantity(futuresStep(record), price, amountOf(least, record.notional_future)) : 0;
}

/** The exchange's own minimum. */
export const calcSpotMinQty = (coin: string, price: number | string): number => calcSpotQty(coin, price, 0);
export const calcFutureMinQty = (coin: string, price: number | string): number => calcFutrueQty(coin, price, 0);
