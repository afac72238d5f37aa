import {onAccountChange} from '../../core/accountGuard';
import {plainDecimal} from '../../core/helpers/decimals';
import type {Range} from '../../model/strategyConfig';

/** How far apart the lines of a grid are: each by the same ratio, or each by a little more. */
export enum GridLayout {
  Geometric = 0,
  Arithmetic = 1,
}

const MIN_USDT = 16;
const MIN_FIRST_GRID = 1;

/** The lower bound wins when the bounds cross. */
const clamp = (value: number, min: number, max: number) => Math.max(Math.min(value, max), min);
const tips = (min: number, max: number) => `${plainDecimal(min)}~${plainDecimal(max)}`;

/**
 * What the grid forms check their fields against: the ranges and market facts of the last answer. There is one
 * for the process; a form fills it again when it comes back to the front.
 */
export class GridModelState {
  static readonly MIN_USDT = MIN_USDT;
  static readonly MIN_FIRST_GRID = MIN_FIRST_GRID;
  /**
   * For a form on several coins: the ranges that hold before any answer. One coin's own mean nothing for the others.
   */
  static readonly forSeveral = new GridModelState();

  /** USDT for one grid. */
  USDTSpotMin = MIN_USDT;
  USDTMax = 25000;
  /** The grid interval in percent. */
  profitMin: number;
  profitMax = 5;
  gridsMin = 1;
  gridsMax = 100;
  equiratioMin = 1;
  equiratioMax = 2;
  equidifferenceMin = 0;
  equidifferenceMax = 0.5;
  /** The initial position, in grids. */
  minFirstGrids = MIN_FIRST_GRID;
  maxFirstGrids = 1;
  profitCallMin = 0;
  profitCallMax = 20;
  marginCallMin = 0;
  marginCallMax = 20;
  /** The classic grid's count, ceiling and floor. */
  orderCountMin = 1;
  orderCountMax = 100;
  highMin = 0;
  highMax = 0;
  lowMin = 0;
  lowMax = 0;
  /** The ceiling and the floor that were suggested. */
  highPrice = 0;
  lowPrice = 0;
  currNewPrice = 0;
  currNewAtr = 0;
  /** Free USDT in the spot account. */
  available = 0;
  /** The service's own greatest decline, as a fraction. */
  riskRate = 0;

  constructor(profitMin = 0.2) {
    this.profitMin = profitMin;
    const initial = {...this};
    onAccountChange(() => Object.assign(this, initial));
  }

  get USDTMin(): number {
    return this.USDTSpotMin;
  }

  get userBalance(): number {
    return this.available;
  }

  get USDTLimitsTips(): string {
    return tips(this.USDTMin, this.USDTMax);
  }

  get profitLimitsTips(): string {
    return tips(this.profitMin, this.profitMax);
  }

  get profitCallLimitsTips(): string {
    return tips(this.profitCallMin, this.profitCallMax);
  }

  getGridsCountLimitsTips(): string {
    return tips(this.gridsMin, this.gridsMax);
  }

  getGridModeLimitsTips(layout: number): string {
    const {min, max} = this.gridModeRange(layout);
    return tips(min, max);
  }

  /** What may be typed; the service's own minimum counts at a launch. */
  gridModeRange(layout: number): Range {
    return layout === GridLayout.Arithmetic ? {min: 0, max: this.equidifferenceMax} : {min: 1, max: this.equiratioMax};
  }

  getGridModeMin(layout: number): number {
    return layout === GridLayout.Arithmetic ? this.equidifferenceMin : this.equiratioMin;
  }

  getGridModeMax(layout: number): number {
    return this.gridModeRange(layout).max;
  }

  isValidUsdt(value: number): number {
    return clamp(value, this.USDTMin, this.USDTMax);
  }

  isValidProfit(value: number): number {
    return clamp(value, this.profitMin, this.profitMax);
  }

  isValidGridsCount(value: number): number {
    return clamp(value, this.gridsMin, this.gridsMax);
  }

  isValidGridMode(value: number, layout: number): number {
    const {min, max} = this.gridModeRange(layout);
    return clamp(value, min, max);
  }
}
