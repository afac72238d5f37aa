/** What the AI grid, the classic grid and the dual grid share: all put one amount on each of their lines. */
import {mul, round} from '../../core/helpers/decimals';
import {FutureSideType, StrategyType} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {StrategyManager} from '../../model/StrategyManager';
import type {VOStrategy} from '../../model/VOStrategy';
import type {Answer} from '../Answer';
import type {Check} from '../checks';
import type {NumberField} from '../NumberField';
import type {GridModelState} from './GridModelState';

type Bound = keyof GridModelState;

/** A range of the answer, the model's fields for its two bounds, and what is done to a bound on its way. */
export type RangeRow = readonly [key: string, min: Bound, max: Bound, change?: (bound: number) => number];

const SHARED_RANGES: RangeRow[] = [
  ['intervalRange', 'profitMin', 'profitMax'],
  ['profitCallMin', 'profitCallMin', 'profitCallMax'],
  ['marginCall', 'marginCallMin', 'marginCallMax'],
];

export const LAYOUT_RANGES: RangeRow[] = [
  ['equidifference', 'equidifferenceMin', 'equidifferenceMax'],
  ['equiratio', 'equiratioMin', 'equiratioMax'],
  ['firstGrids', 'minFirstGrids', 'maxFirstGrids'],
];

/** Puts the ranges of an answer and its Max Decline into the model. */
export function takeGridRanges(model: GridModelState, answer: Answer, ownRanges: RangeRow[]): void {
  model.riskRate = answer.riskRate ?? model.riskRate;
  for (const [key, min, max, change = Number] of [...SHARED_RANGES, ...ownRanges]) {
    const range = answer.range(key);
    if (range) Object.assign(model, {[min]: change(range.min), [max]: change(range.max)});
  }
}

/** The same for a spot grid, with the market's facts and the range of its amount. */
export function takeGridLimits(model: GridModelState, answer: Answer, ownRanges: RangeRow[]): void {
  model.currNewPrice = answer.lastPrice ?? model.currNewPrice;
  model.currNewAtr = answer.atr ?? model.currNewAtr;
  model.available = answer.freeSpot ?? model.available;
  takeGridRanges(model, answer, [['usdtRange', 'USDTSpotMin', 'USDTMax'], ...ownRanges]);
  model.USDTMax = Math.max(model.USDTMax, model.available);
}

/**
 * Takes a suggested amount in whole dollars. One that the user has typed (`own`) keeps its cents, which the answer's
 * total includes.
 */
export const takeAmount = (answer: Answer, ...own: (number | undefined)[]): void =>
  answer.put('usdt', (usdt) => (own.includes(usdt) ? usdt : Math.round(usdt)));

/** The amount of a grid reaches the minimum. A `running` bot may stay under one that has risen since its launch. */
export function leastAmountCheck(
  usdt: NumberField,
  {USDTMin}: GridModelState,
  running?: VOStrategy,
  key: TextKey = 'trade_bot_grid_usdt_morethan',
): Check {
  const least = Math.min(USDTMin, running?.usdt ?? USDTMin);
  return {
    fails: () => !(usdt.value > 0 && usdt.value >= least),
    text: () => [key, least],
    focus: usdt,
  };
}

/** Max Positions: what the bot holds when every grid is bought. */
export function __totalUsdt(record: VOStrategy): void {
  record.USDTLimit = mul(record.usdt, record.orderCount);
}

/** Max Decline: how far the price may fall until every grid is bought, in percent. */
export const declineOf = ({interval, equidifference, equiratio, orderCount}: VOStrategy): number =>
  mul(round(StrategyManager.calcpriceRate(interval, equidifference, equiratio, orderCount), 3), 100);

/**
 * For a bot that is launched without its form: a grid that starts with all its lines has none left to trade on, and on both
 * sides together it starts with no more than all of them.
 */
export function firstGridsRefusal({kind, side, firstUSDT, orderCount}: VOStrategy): string | undefined {
  const isDual = kind === StrategyType.StrategyFuturesGrid;
  if (!orderCount || (!isDual && kind !== StrategyType.StrategyAIGrid)) return undefined;
  const onSide = (each: FutureSideType) => StrategyManager.getFirstGridsBySide(firstUSDT, each);
  const {UP, DOWN, UPDOWN} = FutureSideType;
  const isOnBoth = isDual && side === UPDOWN;
  const grids = isOnBoth ? onSide(UP) + onSide(DOWN) : isDual ? onSide(side) : firstUSDT;
  const most = isOnBoth ? orderCount : orderCount - 1;
  if (grids <= most) return undefined;
  return LANAGER_STR('trade_bot_grid_firstusdt_lessthan', isOnBoth ? Math.floor(orderCount / 2) : most);
}
