import {optionalText} from '../../core/helpers/amounts';
import {mul} from '../../core/helpers/decimals';
import {NIM_APPMODEL} from '../../core/registry';
import {StrategyWindowType} from '../../core/tables/enums';
import {StrategyManager} from '../../model/StrategyManager';
import type {VOStrategy} from '../../model/VOStrategy';
import type {Answer} from '../Answer';
import {aboveBalance} from '../checks';
import type {Purpose} from '../checks';
import type {NumberField} from '../NumberField';
import type {RecordKey} from '../recordKeys';
import {aiGridBatchChecks, aiGridChecks} from './aiGridChecks';
import {GridModelState} from './GridModelState';
import {__totalUsdt, LAYOUT_RANGES, leastAmountCheck, takeAmount, takeGridLimits} from './gridRules';
import type {RangeRow} from './gridRules';
import {LayoutGridController, shownPrice} from './LayoutGridController';

const RANGES: RangeRow[] = [['gridsRange', 'gridsMin', 'gridsMax'], ...LAYOUT_RANGES];

const isNew = (type: StrategyWindowType) => type === StrategyWindowType.NEW || type === StrategyWindowType.NEW_AI;

/** The form of an AI grid: a spot bot that buys and sells on lines under and over the price. */
export class TradeGridController extends LayoutGridController {
  readonly model: GridModelState = this.isBatch ? GridModelState.forSeveral : this.shared(NIM_APPMODEL.GridModelState);

  /** USDT for one grid. */
  readonly usdt = this.field({
    keys: ['usdt'],
    range: () => ({min: Math.max(this.model.USDTMin, this.firstOrders?.leastForAll ?? 0), max: this.model.USDTMax}),
    alsoAllows: aboveBalance,
    write: (record, usdt) => {
      record.usdt = usdt;
      __totalUsdt(record);
    },
    formulas: () => this.keepEdit('usdt'),
    ask: () => this.editBot(),
  });

  protected readonly firstOrders = this.ordersForSeveral();

  /** The initial position, in grids. */
  readonly firstGrids: NumberField = this.field({
    keys: ['firstUSDT'],
    judgedBy: ['orderCount'],
    // No answer tells a batch the range.
    range: () => ({
      min: this.firstGridsMin,
      max: Math.min(this.isBatch ? Infinity : this.model.maxFirstGrids, this.record.orderCount - 1),
    }),
    formulas: () => this.countAll(),
    ask: () => this.askForLines(),
  });

  /** The stop-loss of each grid in percent. Only one that the user has seen is launched. */
  readonly firstLoss = this.field({
    keys: ['firstLoss'],
    optional: true,
    read: ({firstLoss}) => (Number(this.editParams.firstLoss) > 0 ? optionalText(firstLoss) : ''),
    formulas: () => this.keepEdit('firstLoss'),
  });

  /**
   * A launch for several coins may leave the initial position at 0. Such a bot can be edited, copied and launched again as
   * it is.
   */
  readonly mayStartEmpty =
    this.record.firstUSDT === 0 && (!isNew(this.windowType) || this.navigation.getParam('isCopyInfo') === true);

  get firstGridFields(): NumberField[] {
    return [this.firstGrids];
  }

  protected get firstGridsMin(): number {
    return this.isBatch || this.mayStartEmpty ? 0 : this.model.minFirstGrids;
  }

  get userBalance(): number {
    return Math.floor((this.isBatch ? this.balance : this.model).available);
  }

  /** Max Positions: what the bot holds when every grid is bought. */
  get totalUsdtFutureValue(): number {
    return Math.round(this.record.USDTLimit);
  }

  /** What the bot buys at once, in USDT. */
  get firstAmount(): number {
    return mul(this.record.firstUSDT, this.record.usdt);
  }

  // Answers

  protected takeLimits(answer: Answer): void {
    takeGridLimits(this.model, answer, RANGES);
  }

  protected takeValues(answer: Answer): void {
    takeAmount(answer, this.record.usdt, this.editParams.usdt);
    answer.fill('orderCount', 'partiality', 'smart', 'interval', 'firstUSDT');
    this.takeBand(answer);
    answer.fill('profitCall', 'marginCall');
    __totalUsdt(this.record);
    this.takeGridStop(answer);
    if (Number(this.editParams.firstLoss) > 0) this.keepEdit('firstLoss');
  }

  protected readonly withoutRow: readonly RecordKey[] = ['profitCall', 'marginCall'];

  /** The form has no row for the ceiling. */
  protected readonly hiddenPrices = ['high'] as const;

  // Formulas

  protected __totalUsdt(): void {
    __totalUsdt(this.record);
  }

  protected showPrice(): void {
    this.lowValue = shownPrice(StrategyManager.getCalcLowPrice(this.record, this.price));
  }

  // Checks and orders

  protected checkMinBalance(purpose: Purpose): boolean {
    const running = purpose === 'update' ? this.orginInfo : undefined;
    // For several coins, the row is called "Initial Positions".
    const text = this.isBatch ? 'trade_bot_usdt_spot_morethan' : undefined;
    return this.allHold([leastAmountCheck(this.usdt, this.model, running, text)]);
  }

  protected checkInputParams(): boolean {
    return this.allHold((this.isBatch ? aiGridBatchChecks : aiGridChecks)(this));
  }

  /** The bot works with the grid stop-loss that the screen shows. */
  protected prepareOrder(order: VOStrategy, purpose: Purpose): void {
    super.prepareOrder(order, purpose);
    // A running bot without a stop-loss may say so in more than one way.
    if (purpose !== 'update' || this.firstLoss.value || this.orginInfo?.firstLoss) {
      order.firstLoss = this.firstLoss.value;
    }
    // Not-a-number is written as null, which stands for no stop-loss.
    if (purpose === 'launch') order.firstLoss ||= Number.NaN;
  }

  protected isCovered(order: VOStrategy): Promise<boolean> {
    return this.hasBalance(this.userBalance, order);
  }
}
