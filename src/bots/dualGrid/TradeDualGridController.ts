import {numberText, rangeText, twoDecimalsText} from '../../core/helpers/amounts';
import {Common} from '../../core/helpers/Common';
import {mul} from '../../core/helpers/decimals';
import {NIM_APPMODEL} from '../../core/registry';
import {FutureSideType} from '../../core/tables/enums';
import {StrategyManager} from '../../model/StrategyManager';
import type {VOStrategy} from '../../model/VOStrategy';
import type {Answer} from '../Answer';
import type {FormNavigation} from '../BaseController';
import {aboveBalance} from '../checks';
import type {Purpose} from '../checks';
import {CoinSteps} from '../futures/CoinSteps';
import {FuturesTerms} from '../futures/FuturesTerms';
import {LAYOUT_RANGES, takeGridRanges} from '../grid/gridRules';
import type {RangeRow} from '../grid/gridRules';
import {LayoutGridController, shownPrice} from '../grid/LayoutGridController';
import type {FieldRule, NumberField} from '../NumberField';
import type {RecordKey} from '../recordKeys';
import {amountChecks, limitsCheck, parameterChecks} from './dualGridChecks';
import {DualGridModelState} from './DualGridModelState';
import {acceptsNotice} from './firstLaunchNotice';

const {UP, DOWN} = FutureSideType;
const {MIN_FIRST_GRID} = StrategyManager;
const RANGES: RangeRow[] = [['gridsRange', 'gridsMin', 'gridsMax', Math.ceil], ...LAYOUT_RANGES];

/** One of the two grids that a bot can hold. */
export type GridSide = typeof UP | typeof DOWN;

/** The form of a dual grid: a futures bot with a grid on the long side, on the short side, or on both. */
export class TradeDualGridController extends LayoutGridController {
  readonly model: DualGridModelState = this.isBatch
    ? DualGridModelState.forSeveral
    : this.shared(NIM_APPMODEL.DualGridModelState);
  readonly steps = new CoinSteps(this);
  readonly terms = new FuturesTerms(this, {
    askLeverage: () => this.askWith('usdt', 'qty'),
    askSide: () => this.sideChosen(),
  });

  /** Counts the refusals of a too small order: each one opens the parameters again. */
  refusedAmounts = 0;
  /** The initial grids typed since the last answer: the grid count can't go below them. */
  private typedGrids: Partial<Record<GridSide, number>> = {};
  /** The ceiling that the form has worked out since the last answer. */
  private ownHigh: number | undefined;

  /** The order of one grid: a quantity of the coin, or in a batch an amount in USDT. */
  readonly usdt: NumberField = this.field(this.isBatch ? this.amountRule() : this.quantityRule());

  protected readonly firstOrders = this.ordersForSeveral();

  /** The initial position of each side, in grids. */
  readonly firstGrids: Record<GridSide, NumberField> = {
    [UP]: this.field(this.firstGridsRule(UP)),
    [DOWN]: this.field(this.firstGridsRule(DOWN)),
  };

  /** The stop-loss of each grid in percent. It goes with the next question. */
  readonly firstLoss = this.field({
    keys: ['firstLoss'],
    optional: true,
    read: ({firstLoss}) => twoDecimalsText(firstLoss) || '0.00',
    formulas: () => this.keepEdit('firstLoss'),
  });

  constructor(navigation: FormNavigation) {
    super(navigation);
    this.price = this.robot?.c ?? 0;
  }

  // Fields

  private quantityRule(): FieldRule {
    return {
      ...this.steps.quantityRule(() => this.__totalUsdt()),
      asksAnyway: true,
      ask: () => (this.usdt.text === '' ? undefined : this.askWith('usdt', 'qty')),
    };
  }

  private amountRule(): FieldRule {
    return {
      keys: ['usdt'],
      range: () => ({min: this.USDTMin, max: this.model.USDTMax}),
      alsoAllows: aboveBalance,
      hint: () =>
        rangeText({min: this.USDTMin, max: Math.max(this.USDTMin, Math.min(this.userBalance, this.model.USDTMax))}),
      write: (record, usdt) => {
        record.usdt = usdt;
        this.__totalUsdt();
      },
    };
  }

  private firstGridsRule(side: GridSide): FieldRule {
    return {
      keys: ['firstUSDT'],
      judgedBy: ['orderCount'],
      whole: true,
      // No answer tells a batch the range.
      range: () => ({
        min: this.firstGridsMin,
        max: Math.min(this.isBatch ? Infinity : this.model.maxFirstGrids, this.record.orderCount - 1),
      }),
      // An empty input stands for one grid, and that of a side which the bot doesn't trade can't be seen.
      alsoAllows: () => this.firstGrids[side].text === '' || !this.firstGridFields.includes(this.firstGrids[side]),
      read: ({firstUSDT}) => numberText(StrategyManager.getFirstGridsBySide(firstUSDT, side)),
      write: (record) => {
        this.setInfoFirstUsdt(record);
        // It stands for one grid, and no further formula runs.
        if (this.firstGrids[side].text === '') this.countAll();
      },
      formulas: () => {
        this.typedGrids = {...this.typedGrids, [side]: this.firstGridsOf(side)};
        this.countAll();
      },
      ask: () => {
        this.keepEdit('smart');
        return this.askForLines();
      },
    };
  }

  // Reading

  /** The sides that the bot trades, long first. */
  get gridSides(): GridSide[] {
    const {side} = this.record;
    return side === UP || side === DOWN ? [side] : [UP, DOWN];
  }

  get firstGridFields(): NumberField[] {
    return this.gridSides.map((side) => this.firstGrids[side]);
  }

  /** A side starts with one grid at least, also where its input is empty. */
  firstGridsOf(side: GridSide): number {
    return this.firstGrids[side].value || MIN_FIRST_GRID;
  }

  /** What a side opens at once, in the coin. */
  firstQuantity(side: GridSide): number {
    return mul(this.record.qty, this.firstGridsOf(side));
  }

  /** Free USDT in the futures account, which only several coins ask for; else what this can open. */
  get userBalance(): number {
    return Math.floor((this.isBatch ? this.balance : this.terms).available);
  }

  /** Max Positions, in the unit of the order. */
  get totalUsdtFutureValue(): number {
    const {USDTLimit, qty, orderCount} = this.record;
    return this.isBatch ? USDTLimit : mul(qty, orderCount);
  }

  protected get shownTotal(): number {
    return this.isBatch ? this.totalUsdtFutureValue : this.steps.worth(this.totalUsdtFutureValue);
  }

  protected get gridsMin(): number {
    return Math.max(super.gridsMin, ...Object.values(this.typedGrids));
  }

  protected get firstGridsMin(): number {
    return this.isBatch ? MIN_FIRST_GRID : this.model.minFirstGrids;
  }

  protected get high(): number {
    return this.ownHigh ?? this.record.high;
  }

  /**
   * Above this price the short side sells no more. It is cut for the screen only: a cut ceiling could lie below the
   * price.
   */
  get highValue(): number {
    return shownPrice(this.ceiling);
  }

  // Questions and answers

  /** Asks with all edits so far, and with these fields of the record. */
  private askWith(...keys: RecordKey[]): Promise<void> {
    for (const key of keys) this.keepEdit(key);
    return this.editBot();
  }

  private sideChosen(): Promise<void> {
    // A refused text couldn't be corrected once its input is gone.
    for (const field of Object.values(this.firstGrids)) {
      if (!field.isStored && !this.firstGridFields.includes(field)) field.reset();
    }
    return this.askWith('usdt', 'smart');
  }

  protected takeLimits(answer: Answer): void {
    this.steps.take(answer);
    this.terms.take(answer);
    takeGridRanges(this.model, answer, RANGES);
  }

  protected takeValues(answer: Answer): void {
    answer.put('usdt', Math.round);
    answer.fill('qty', 'orderCount', 'partiality', 'side', 'leverage');
    this.takeGridStop(answer);
    answer.fill('interval', 'USDTLimit', 'firstUSDT', 'smart');
    this.takeBand(answer);
  }

  /** A side that the bot doesn't trade has no row for its last price. */
  protected get hiddenPrices(): readonly ('high' | 'low')[] {
    const {side} = this.record;
    return {[UP]: ['high'] as const, [DOWN]: ['low'] as const, [FutureSideType.UPDOWN]: []}[side] ?? [];
  }

  protected _getSymbolsPrice(): Promise<void> {
    return this.getSymbolsPrice(undefined, true);
  }

  // Formulas

  protected refreshFigures(): void {
    this.ownHigh = undefined;
    this.typedGrids = {};
    super.refreshFigures();
  }

  protected remember(): () => void {
    const undo = super.remember();
    const {typedGrids, ownHigh} = this;
    return () => {
      undo();
      Object.assign(this, {typedGrids, ownHigh});
    };
  }

  protected __totalUsdt(): void {
    const {record} = this;
    record.USDTLimit = mul(this.isBatch ? record.usdt : this.steps.worth(record.qty), record.orderCount);
    this.renewEdit('USDTLimit');
  }

  protected showPrice(): void {
    const {record, price} = this;
    const band = StrategyManager.getDualCalcPrice(
      record,
      price,
      record.side,
      this.firstGridsOf(UP),
      this.firstGridsOf(DOWN),
    );
    this.lowValue = shownPrice(band.low);
    this.ownHigh = band.high;
  }

  /** Both sides go into the one field, also a side that the bot doesn't trade. */
  private setInfoFirstUsdt(record: VOStrategy): void {
    record.firstUSDT = Common.uint16ToInt32(this.firstGridsOf(UP), this.firstGridsOf(DOWN));
  }

  // Checks and orders

  protected checkInput(purpose: Purpose): boolean {
    return super.checkInput(purpose) && this.allHold(this.terms.checks(purpose));
  }

  protected checkMinBalance(purpose: Purpose): boolean {
    if (this.allHold(amountChecks(this, purpose))) return this.firstOrders?.arePriced() !== false;
    this.refusedAmounts += 1;
    this.changed();
    return false;
  }

  protected checkInputParams(): boolean {
    return this.allHold(parameterChecks(this));
  }

  protected checkInputParams2(): boolean {
    return this.allHold([limitsCheck(this)]);
  }

  protected prepareOrder(order: VOStrategy, purpose: Purpose): void {
    super.prepareOrder(order, purpose);
    // A running bot may name one number for both sides: naming it twice is no edit.
    const isKept = purpose === 'update' && order.firstUSDT === this.orginInfo?.firstUSDT;
    if (!isKept) this.setInfoFirstUsdt(order);
  }

  protected async isCovered(order: VOStrategy): Promise<boolean> {
    const isCovered = this.isBatch
      ? this.hasBalance(this.userBalance, order, this.marginOfAll)
      : this.terms.covers(order);
    return (await isCovered) && acceptsNotice();
  }
}
