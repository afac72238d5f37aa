/*
 * Holds two kinds of state: the ranges and market facts that a bot's form is checked against, and
 * the account's own lists of running and stopped bots. The checks and the tips read the limits at
 * the moment of the call, so a page must set its limits before it uses them. Running bots arrive
 * in two steps, parsed by `parseMyRobots` and put in place by `setMyRobots`, while stopped ones
 * are parsed and stored at once. An account change clears the lists and the balance.
 */
import {onAccountChange} from '../core/accountGuard';
import {div, mul} from '../core/helpers/decimals';
import {NIM_APPMODEL} from '../core/registry';
import {entriesOf} from './fitting';
import {HistoryRobot} from './HistoryRobot';
import {riskPreferenceItems} from './riskPreferences';
import {changedFields} from './strategyChanges';
import {looselyEqual} from './VOBase';
import type {VOStrategy} from './VOStrategy';
import {VORobots} from './VORobots';
import type {VOSymbolInfo} from './VOSymbolInfo';

interface LeverageBracket {
  initialLeverage: number;
  [field: string]: unknown;
}

/** The largest first order and the largest total in USDT, until an answer tells others. */
const MOST_USDT = 25000;
/**
 * Both maximums must be declared above the class: `forSeveral` is built while the class itself is
 * being evaluated, and its fields read them.
 */
const MOST_TOTAL_USDT = 100000;

/** The lower bound wins when the bounds cross. */
const clamp = (value: number, min: number, max: number) => Math.max(Math.min(value, max), min);

/** The user's bots, and the limits and market facts of the page on which one is made or edited. */
export class BotModelState {
  /**
   * Static fields are set in the order they are written, so these minimums must stay above
   * `forSeveral`, whose instance reads two of them.
   */
  static readonly MIN_USDT = 16;
  static readonly MIN_MARTINGGALE_SPOT_USDT = 16;
  static readonly MIN_MARTINGGALE_FUTURE_USDT = 16;
  static readonly DEFAULT_LEVERAGE = 5;
  /**
   * For a form on several coins: the ranges that hold before any answer. One coin's own mean nothing for the others.
   */
  static readonly forSeveral = new BotModelState();

  currNewPrice = 0;
  currNewAtr = 0;
  highPrice = 0;
  lowPrice = 0;
  leverageMin = 1;
  leverageMax = 20;
  USDTSpotMin = BotModelState.MIN_MARTINGGALE_SPOT_USDT;
  USDTFutureMin = BotModelState.MIN_MARTINGGALE_FUTURE_USDT;
  USDTMax = MOST_USDT;
  totalUSDTMin = 16;
  totalUSDTMax = MOST_TOTAL_USDT;
  multiplyMin = 1;
  multiplyMax = 4;
  marginSpotMax = 50;
  marginFutureMax = 50;
  orderCountMin = 1;
  orderCountMax = 99;
  profitMin = 0.2;
  profitMax = 500;
  profitCallMin = 0;
  profitCallMax = 20;
  marginCallMin = 0;
  marginCallMax = 20;
  lowMin = 0;
  lowMax = 0;
  thresholMin = 0;
  thresholMax = 10;
  readonly gainLostMin = 0.5;
  readonly gainLostMax = 100;

  /** Pairs chosen before a creation page opens. */
  initSymbols: string[] = [];
  /** The free balance in USDT. */
  available = 0;
  symInfo: VOSymbolInfo | undefined = undefined;
  minCount = 1;
  maxCount = 1;
  minTotalCount = 1;
  maxTotalCount = 1;

  private _marginMin = 0.1;
  private _brackets: LeverageBracket[] = [];
  private _myRobots: VORobots[] = [];
  /**
   * The bot last replaced on each symbol, keyed by that symbol.
   */
  private _preRobots: Record<string, VORobots | undefined> = {};
  private _myHistory: HistoryRobot[] = [];

  constructor() {
    // Every instance registers, so an account change resets `forSeveral` too.
    onAccountChange(() => this.dispose());
  }

  get marginMin(): number {
    // A stored 0 reads as 0.1, so a missing minimum doesn't let the margin range start at zero.
    return this._marginMin || 0.1;
  }

  set marginMin(min: number) {
    this._marginMin = min;
  }

  /** Highest leverage first. */
  get brackets(): LeverageBracket[] {
    return this._brackets;
  }

  set brackets(brackets: LeverageBracket[]) {
    this._brackets = (entriesOf(brackets) as LeverageBracket[]).sort((a, b) => b.initialLeverage - a.initialLeverage);
  }

  get multiplyLimitsTips(): string {
    return `${this.multiplyMin}~${this.multiplyMax}`;
  }

  get profitLimitsTips(): string {
    return `${this.profitMin}~${this.profitMax}`;
  }

  get totalUSDTLimitsTips(): string {
    return `${this.totalUSDTMin}~${this.totalUSDTMax}`;
  }

  get thresholdLimitsTips(): string {
    return `${this.thresholMin}~${this.thresholMax}`;
  }

  getMarginLimitsTips(isSpot: boolean): string {
    return `${this.marginMin}~${this.marginMax(isSpot)}`;
  }

  isValidMultiply(value: number): number {
    // Gives back a number within the range, not a verdict: from 1 to 4, a 6 becomes 4 and a 0.5
    // becomes 1. NaN passes through as NaN. The other `isValid` methods work the same way.
    return clamp(value, this.multiplyMin, this.multiplyMax);
  }

  isValidProfit(value: number): number {
    return clamp(value, this.profitMin, this.profitMax);
  }

  isValidTotalUSDT(value: number): number {
    return clamp(value, this.totalUSDTMin, this.totalUSDTMax);
  }

  isValidMargin(value: number, isSpot: boolean): number {
    return clamp(value, this.marginMin, this.marginMax(isSpot));
  }

  getRobotName(leverage: number): string {
    return leverage > 0 ? `${leverage}X` : '';
  }

  get myRobots(): VORobots[] {
    return this._myRobots;
  }

  parseMyRobots(list: unknown): VORobots[] {
    // Nothing is stored here; the caller passes the result to `setMyRobots` when it is to become
    // the current list.
    return entriesOf(list).map((entry) => {
      const robot = new VORobots();
      robot.clone(entry);
      return robot;
    });
  }

  /** Keeps the list before, with which the screens tell what has changed. */
  setMyRobots(list: VORobots[]) {
    // Must run before the new list is put in place. Of two bots on one symbol the later one is
    // kept, and symbols missing from the old list keep their entry from an earlier call.
    for (const robot of this._myRobots) this._preRobots[robot.symbol] = robot;
    this._myRobots = list;
  }

  getPreRobots(symbol: string): VORobots | undefined {
    return this._preRobots[symbol]?.cloneTo();
  }

  get myHistory(): HistoryRobot[] {
    return this._myHistory;
  }

  parseMyHistoryRobots(list: unknown) {
    this._myHistory = entriesOf(list).map((entry) => {
      const robot = new HistoryRobot();
      robot.clone(entry);
      // Comes after `clone`, so the bot's own exchange replaces whatever the reply's strategy
      // held.
      robot.strategy.exchange = robot.exchange;
      return robot;
    });
  }

  getRunningRobotsCount(kind: number, isAI = false): number {
    // `isAI` is compared strictly: a strategy without a true or false there is counted in neither
    // group.
    return this._myRobots.filter(({strategy}) => looselyEqual(strategy.kind, kind) && strategy.isAI === isAI).length;
  }

  calcFutureCountByVol(symbol: string, volume: number): number {
    // Rounds up, so a part of a step counts as a whole one: a volume of 0.025 at a step of 0.01
    // gives 3. `getStep` gives 0 for an unknown symbol, so the symbols must be loaded first.
    return Math.ceil(div(Number(volume), NIM_APPMODEL.CommonState.getStep(symbol)));
  }

  getLevageArray(): number[] {
    // A maximum of 20 gives 1 to 20, and 3.7 gives 1, 2, 3. `leverageMin` plays no part.
    return Array.from({length: Math.max(0, Math.floor(this.leverageMax))}, (_, index) => index + 1);
  }

  /** Repeats the last entry of each per-order list until every order has its own. */
  fillMultiplyProfitmargin(record: VOStrategy) {
    // The lists are the record's own and grow in place. With 4 orders, a profit of [1.5] grows to
    // four entries, but a multiply of [2] to three, since that list and `margin` are one shorter
    // than the orders.
    const {orderCount, profit, multiply, margin} = record;
    extend(profit, orderCount);
    extend(multiply, orderCount - 1);
    extend(margin, orderCount - 1);
  }

  /** The quantity step of the page's pair. */
  getVal(): number {
    if (!this.symInfo) return 0;
    const val = Number(this.symInfo.val);
    const smallest = Number(this.symInfo.minqty);
    // The smaller of the two wins, unless `minqty` is 0: 0.01 with a `minqty` of 0.001 gives
    // 0.001, and with 0 it stays 0.01.
    return smallest !== 0 && val > smallest ? smallest : val;
  }

  getValPrice(): number {
    return priceOf(this.getVal(), this.currNewPrice);
  }

  getAccuracy(): number {
    return this.symInfo?.accuracy ?? 0;
  }

  getSpotStep(): number {
    // An accuracy of 3 gives 0.001. Without a pair the accuracy is 0 and the step 1.
    return div(1, 10 ** Number(this.getAccuracy()));
  }

  getSpotStepPrice(): number {
    return priceOf(this.getSpotStep(), this.currNewPrice);
  }

  getOpenSymbolCount(amount: number): number {
    return Math.floor(div(Number(this.available), Number(amount)));
  }

  get userBalance(): number {
    return Math.floor(this.available);
  }

  static getActionSheetCompItems(withNone = false) {
    return riskPreferenceItems(withNone);
  }

  static compareStrageInfo(before?: object, after?: object) {
    return changedFields(before, after);
  }

  /** The limits stay: each page sets its own. */
  dispose() {
    this.available = 0;
    // A large balance raises these two, which would tell it to the next account.
    this.USDTMax = MOST_USDT;
    this.totalUSDTMax = MOST_TOTAL_USDT;
    this._brackets = [];
    this._myRobots = [];
    this._preRobots = {};
    this._myHistory = [];
  }

  private marginMax(isSpot: boolean): number {
    return isSpot ? this.marginSpotMax : this.marginFutureMax;
  }
}

function extend(list: number[], length: number) {
  // An empty list has no last entry to repeat and stays empty. A list that is already longer isn't
  // cut.
  if (list.length === 0) return;
  const last = list[list.length - 1];
  while (list.length < length) list.push(last);
}

function priceOf(step: number, price: number): number {
  // A step of 0.001 at a price of 50000 is worth 50. While the price or the step is still 0, the
  // result is 1.
  const value = mul(Number(price), step);
  return value > 0 ? value : 1;
}
