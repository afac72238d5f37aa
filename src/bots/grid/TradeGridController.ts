import {add, mul} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {NIM_APPMODEL} from '../../core/registry';
import {SMART_TYPE} from '../../core/tables/enums';
import {StrategyManager} from '../../model/StrategyManager';
import type {VOStrategy} from '../../model/VOStrategy';
import {optionalText} from '../amounts';
import type {Answer} from '../Answer';
import {BaseController} from '../BaseController';
import type {FormNavigation} from '../BaseController';
import {allHold} from '../checks';
import type {Purpose} from '../checks';
import type {NumberField} from '../NumberField';
import {aiGridBatchChecks, aiGridChecks} from './aiGridChecks';
import {GridLayout} from './GridModelState';
import type {GridModelState} from './GridModelState';
import {__totalUsdt, declineOf, reachesMinimum, takeAmount, takeGridLimits} from './gridRules';
import type {RangeRow} from './gridRules';

const RANGES: RangeRow[] = [
  ['gridsRange', 'gridsMin', 'gridsMax'],
  ['equidifference', 'equidifferenceMin', 'equidifferenceMax'],
  ['equiratio', 'equiratioMin', 'equiratioMax'],
  ['firstGrids', 'minFirstGrids', 'maxFirstGrids'],
];

/** What the service suggests afresh for another risk level. */
const BY_RISK = {interval: undefined, firstLoss: undefined, firstUSDT: undefined, low: undefined};

/** The form of an AI grid: a spot bot that buys and sells on lines under and over the price. */
export class TradeGridController extends BaseController {
  private readonly model: GridModelState = NIM_APPMODEL.GridModelState;

  gridModeType: GridLayout = this.record.equiratio > 0 ? GridLayout.Geometric : GridLayout.Arithmetic;
  /** How far the price may fall until every grid is bought, in percent. */
  riskRateValue = 0;
  /** Under this price the bot buys nothing more. */
  lowValue = 0;

  /** USDT for one grid. */
  readonly usdt = this.field({
    keys: ['usdt'],
    range: () => ({min: this.model.USDTMin, max: this.model.USDTMax}),
    write: (record, usdt) => {
      record.usdt = usdt;
      __totalUsdt(record);
    },
    formulas: () => this.keepEdit('usdt'),
    ask: () => this.editBot(),
  });

  readonly orderCount = this.field({
    keys: ['orderCount'],
    whole: true,
    inRangeOnly: true,
    range: () => ({min: this.model.gridsMin, max: this.model.gridsMax}),
    formulas: () => this.countAll(),
    ask: () => {
      this.keepEdit('firstLoss');
      return this.editBot();
    },
  });

  readonly interval = this.field({
    keys: ['interval'],
    range: () => ({min: this.model.profitMin, max: this.model.profitMax}),
    formulas: () => this.countDepth(),
    ask: () => this.editBot(),
  });

  /** The ratio of a geometric layout, or the growth of an arithmetic one in percent. */
  readonly spread = this.field({
    keys: ['equiratio', 'equidifference'],
    inRangeOnly: true,
    range: () => this.model.gridModeRange(this.gridModeType),
    read: ({equiratio, equidifference}) => String(this.isGeometric ? equiratio : equidifference),
    write: (record, value) => void Object.assign(record, layoutFields(this.gridModeType, value)),
    formulas: () => this.countAll(),
    ask: () => this.editBot(),
  });

  /** The initial position, in grids. */
  readonly firstGrids: NumberField = this.field({
    keys: ['firstUSDT'],
    // No answer tells a batch the range: it can start with none of its grids, or with all.
    range: () =>
      this.isBatch
        ? {min: 0, max: this.record.orderCount}
        : {min: this.model.minFirstGrids, max: this.model.maxFirstGrids},
    formulas: () => this.countAll(),
    ask: () => this.editBot(),
  });

  /** The stop-loss of each grid in percent. Only one that the user has seen is launched. */
  readonly firstLoss = this.field({
    keys: ['firstLoss'],
    optional: true,
    read: ({firstLoss}) => (Number(this.editParams.firstLoss) > 0 ? optionalText(firstLoss) : ''),
    formulas: () => this.keepEdit('firstLoss'),
  });

  constructor(navigation: FormNavigation) {
    super(navigation);
    // The form shows one coin, and each of the record's coins would get a bot.
    if (!this.isBatch) this.record.symbols.splice(1);
  }

  get isGeometric(): boolean {
    return this.gridModeType !== GridLayout.Arithmetic;
  }

  get userBalance(): number {
    return Math.round(this.model.available);
  }

  /** The smallest amount of a grid. */
  get USDTMin(): number {
    return this.model.USDTMin;
  }

  /** Max Positions: what the bot holds when every grid is bought. */
  get totalUsdtFutureValue(): number {
    return Math.round(this.record.USDTLimit);
  }

  /** What the bot buys at once, in USDT. */
  get firstAmount(): number {
    return mul(this.record.firstUSDT, this.record.usdt);
  }

  /** It always lies over the floor. */
  get ceiling(): number {
    return this.lowValue >= this.record.high ? add(this.lowValue, 1) : this.record.high;
  }

  // Answers

  protected takeLimits(answer: Answer): void {
    takeGridLimits(this.model, answer, RANGES);
  }

  protected takeValues(answer: Answer): void {
    takeAmount(answer, this.record.usdt, this.editParams.usdt);
    answer.fill('orderCount', 'partiality', 'smart', 'high', 'low', 'interval', 'firstUSDT');
    answer.fill('profitCall', 'marginCall', 'USDTLimit', 'firstLoss');
    if (Number(this.editParams.firstLoss) > 0) this.keepEdit('firstLoss');
  }

  /** The service's own figures, until the next edit. */
  protected refreshFigures(): void {
    this.riskRateValue = mul(this.model.riskRate, 100);
    this.lowValue = floorOf(this.record);
    // They hold for the layout that it was told of, or else for the usual one.
    const {equiratio = 1, equidifference = 0} = this.editParams;
    const isOtherLayout = equiratio !== this.record.equiratio || equidifference !== this.record.equidifference;
    if (this.hasSuggestions && isOtherLayout) this.countDepth();
  }

  protected coinChosen(): void {
    this.record.firstLoss = 0;
  }

  protected initzationBatch(): void {
    const {model, record} = this;
    this.balance.load((available) => {
      model.available = available;
      model.USDTMax = Math.max(model.USDTMax, available);
    });
    __totalUsdt(record);
  }

  // Formulas

  private countAll(): void {
    __totalUsdt(this.record);
    this.countDepth();
  }

  /** How far down the grid reaches. */
  private countDepth(): void {
    this.riskRateValue = declineOf(this.record);
    this.lowValue = StrategyManager.getCalcLowPrice(this.record, this.price);
  }

  // Choices

  /** Another layout starts with its neutral value. */
  readonly chooseLayout = (layout: GridLayout): void => {
    this.gridModeType = layout;
    this.change(layoutFields(layout, layout === GridLayout.Geometric ? 1 : 0));
    this.spread.reset();
    this.countAll();
    this.changed();
    void this.editBot();
  };

  /** The service chooses interval and layout, or the user does. */
  readonly setAI = (isAI: boolean): void => {
    this.change({smart: isAI ? SMART_TYPE.AI : SMART_TYPE.ADVANCED});
    if (this.usdt.isInRange) this.keepEdit('usdt');
    // A refused text couldn't be mended any more.
    this.interval.reset();
    this.spread.reset();
    this.changed();
    void this.editBot();
  };

  __actionClick(partiality: number): void {
    this.change({partiality});
    this.interval.reset();
    this.firstGrids.reset();
    void this.editBot(this.editParams, BY_RISK);
  }

  // Checks and orders

  protected checkMinBalance(purpose: Purpose): boolean {
    return reachesMinimum(this.usdt, this.model, purpose === 'update' ? this.orginInfo : undefined);
  }

  protected checkInputParams(): boolean {
    return allHold((this.isBatch ? aiGridBatchChecks : aiGridChecks)(this, this.model));
  }

  /** The bot works with the floor and the grid stop-loss that the screen shows. */
  protected prepareOrder(order: VOStrategy, purpose: Purpose): void {
    if (!this.isBatch) Object.assign(order, {high: this.ceiling, low: Math.max(0, this.lowValue)});
    order.firstLoss = this.firstLoss.value;
    if (purpose === 'launch') {
      order.skipRisk = false;
      // Not-a-number is written as null, which stands for no stop-loss.
      order.firstLoss ||= Number.NaN;
    } else if (purpose === 'update' && this.orginInfo && order.low === floorOf(this.orginInfo)) {
      // Cutting the floor for the screen is no edit.
      order.low = this.orginInfo.low;
    }
  }

  protected isCovered(order: VOStrategy): Promise<boolean> {
    return this.hasBalance(this.userBalance, order);
  }
}

const layoutFields = (layout: GridLayout, value: number): Pick<VOStrategy, 'equiratio' | 'equidifference'> =>
  layout === GridLayout.Arithmetic ? {equiratio: 0, equidifference: value} : {equiratio: value, equidifference: 0};

/** The floor as the screen shows it. */
const floorOf = ({low}: VOStrategy): number => Number(UtilsEx.converToValidFixed(low, 2));
