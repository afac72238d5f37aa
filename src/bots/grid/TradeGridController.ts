import {add, mul} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {LANAGER_STR, NIM_ACTIONSHEET, NIM_APPMODEL, Toast} from '../../core/registry';
import {SMART_TYPE} from '../../core/tables/enums';
import {riskPreferenceItems} from '../../model/riskPreferences';
import {StrategyManager} from '../../model/StrategyManager';
import type {VOStrategy} from '../../model/VOStrategy';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {optionalText} from '../amounts';
import type {Answer} from '../Answer';
import {BaseController} from '../BaseController';
import type {FormNavigation} from '../BaseController';
import type {Check, Purpose} from '../checks';
import type {NumberField, RecordKey} from '../NumberField';
import {aiGridChecks} from './aiGridChecks';
import {GridLayout} from './GridModelState';
import type {GridModelState} from './GridModelState';
import {amountCheck, countTotal, declineOf, takeAmount, takeGridLimits} from './gridRules';
import type {RangeRow} from './gridRules';

const RANGES: RangeRow[] = [
  ['gridsRange', 'gridsMin', 'gridsMax'],
  ['equidifference', 'equidifferenceMin', 'equidifferenceMax'],
  ['equiratio', 'equiratioMin', 'equiratioMax'],
  ['firstGrids', 'minFirstGrids', 'maxFirstGrids'],
];

/** What the service suggests afresh for another risk level. */
const BY_RISK: RecordKey[] = ['interval', 'firstLoss', 'firstUSDT', 'low'];

/** The form of an AI grid: a spot bot that buys and sells on lines under and over the price. */
export class TradeGridController extends BaseController {
  private readonly model: GridModelState = NIM_APPMODEL.GridModelState;

  layout: GridLayout = this.record.equiratio > 0 ? GridLayout.Geometric : GridLayout.Arithmetic;
  /** How far the price may fall until every grid is bought, in percent. */
  decline = 0;
  /** Under this price the bot buys nothing more. */
  floor = 0;
  /** The account's balance, where no suggestion brings it. */
  private assets: Promise<void> | undefined;

  /** USDT for one grid. */
  readonly usdt = this.field({
    keys: ['usdt'],
    range: () => ({min: this.model.USDTMin, max: this.model.USDTMax}),
    write: (record, usdt) => {
      record.usdt = usdt;
      countTotal(record);
    },
    formulas: () => this.keepEdit('usdt'),
    ask: () => this.suggest(),
  });

  readonly orderCount = this.field({
    keys: ['orderCount'],
    whole: true,
    inRangeOnly: true,
    range: () => ({min: this.model.gridsMin, max: this.model.gridsMax}),
    formulas: () => this.countAll(),
    ask: () => {
      this.keepEdit('firstLoss');
      return this.suggest();
    },
  });

  readonly interval = this.field({
    keys: ['interval'],
    range: () => ({min: this.model.profitMin, max: this.model.profitMax}),
    formulas: () => this.countAll(),
    ask: () => this.suggest(),
  });

  /** The ratio of a geometric layout, or the growth of an arithmetic one in percent. */
  readonly spread = this.field({
    keys: ['equiratio', 'equidifference'],
    inRangeOnly: true,
    range: () => this.model.gridModeRange(this.layout),
    read: ({equiratio, equidifference}) => String(this.isGeometric ? equiratio : equidifference),
    write: (record, value) => void Object.assign(record, layoutFields(this.layout, value)),
    formulas: () => this.countAll(),
    ask: () => this.suggest(),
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
    ask: () => this.suggest(),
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

  get price(): number {
    return this.model.currNewPrice;
  }

  get isGeometric(): boolean {
    return this.layout !== GridLayout.Arithmetic;
  }

  get balance(): number {
    return Math.round(this.model.available);
  }

  /** The smallest amount of a grid. */
  get leastUsdt(): number {
    return this.model.USDTMin;
  }

  /** Max Positions: what the bot holds when every grid is bought. */
  get total(): number {
    return Math.round(this.record.USDTLimit);
  }

  /** What the bot buys at once, in USDT. */
  get firstAmount(): number {
    return mul(this.record.firstUSDT, this.record.usdt);
  }

  /** It always lies over the floor. */
  get ceiling(): number {
    return this.floor >= this.record.high ? add(this.floor, 1) : this.record.high;
  }

  // Answers

  protected takeLimits(answer: Answer): void {
    takeGridLimits(this.model, answer, RANGES);
  }

  protected takeValues(answer: Answer): void {
    takeAmount(answer, this.record);
    answer.fill('orderCount', 'partiality', 'smart', 'high', 'low', 'interval', 'firstUSDT');
    answer.fill('profitCall', 'marginCall', 'USDTLimit', 'firstLoss');
    if (Number(this.editParams.firstLoss) > 0) this.keepEdit('firstLoss');
  }

  /** The service's own figures, until the next edit. */
  protected refreshFigures(): void {
    this.decline = mul(this.model.riskRate, 100);
    this.floor = floorOf(this.record);
    // It has suggested for the usual layout when it wasn't told of another one.
    const {equiratio} = this.record;
    if (this.hasSuggestions && equiratio !== 1 && this.editParams.equiratio !== equiratio) this.countAll();
  }

  protected coinChosen(): void {
    // The figures of the old coin tell nothing of the new one.
    this.record.firstLoss = 0;
    this.model.currNewPrice = 0;
  }

  protected openBatch(): void {
    const {model, record} = this;
    const takeBalance = () => {
      const {usdt, available} = NIM_APPMODEL.AuthState.myAssets;
      model.available = Number(record.isSpot ? usdt : available) || 0;
    };
    takeBalance();
    countTotal(record);
    this.assets = WebInterfaceManager.getAssets().then(() => {
      takeBalance();
      this.changed();
    });
  }

  // Formulas

  private countAll(): void {
    countTotal(this.record);
    this.decline = declineOf(this.record);
    this.floor = StrategyManager.getCalcLowPrice(this.record, this.price);
  }

  // Choices

  /** Another layout starts with its neutral value. */
  readonly chooseLayout = (layout: GridLayout): void => {
    this.layout = layout;
    this.change(layoutFields(layout, layout === GridLayout.Geometric ? 1 : 0));
    this.spread.reset();
    this.countAll();
    this.changed();
    void this.suggest();
  };

  /** The service chooses interval and layout, or the user does. */
  readonly setAI = (isAI: boolean): void => {
    this.change({smart: isAI ? SMART_TYPE.AI : SMART_TYPE.ADVANCED});
    if (this.usdt.isInRange) this.keepEdit('usdt');
    // A refused text couldn't be mended any more.
    this.interval.reset();
    this.spread.reset();
    this.changed();
    void this.suggest();
  };

  readonly chooseRisk = (): void => {
    if (!this.record.symbols[0]) {
      Toast.show(LANAGER_STR('trade_bot_pls_choose_symbols'));
      return;
    }
    const {name, value} = riskPreferenceItems();
    NIM_ACTIONSHEET.showActionSheetWithOptions(
      {options: name, cancelButtonIndex: value.length, selectButtonIndex: value.indexOf(this.record.partiality)},
      (index: unknown) => {
        const level = value[index as number];
        if (level !== undefined) this.setRisk(level);
      },
    );
  };

  setRisk(partiality: number): void {
    this.change({partiality});
    this.interval.reset();
    this.firstGrids.reset();
    void this.suggest(this.editParams, {without: BY_RISK});
  }

  // Checks and orders

  protected checks(purpose: Purpose): Check[] {
    const ranges = aiGridChecks(this, this.model);
    return [
      amountCheck(this.usdt, this.model, purpose === 'update' ? this.orginInfo : undefined),
      // No answer has told a batch its ranges: it refuses only what the record couldn't take.
      ...(this.isBatch ? ranges.filter(({focus}) => focus?.isStored === false) : ranges),
    ];
  }

  /** The bot works with the floor that the screen shows. */
  private takeFloor(order: VOStrategy): void {
    if (this.isBatch) return;
    order.high = this.ceiling;
    order.low = Math.max(0, this.floor);
  }

  protected prepareOrder(order: VOStrategy): void {
    this.takeFloor(order);
    // Not-a-number is written as null, which stands for no stop-loss.
    order.firstLoss = this.firstLoss.value > 0 ? this.firstLoss.value : Number.NaN;
    order.skipRisk = false;
  }

  protected prepareUpdate(edited: VOStrategy): void {
    this.takeFloor(edited);
    // Cutting the floor for the screen is no edit.
    if (this.orginInfo && edited.low === floorOf(this.orginInfo)) edited.low = this.orginInfo.low;
    edited.firstLoss = this.firstLoss.value;
  }

  protected async isCovered(order: VOStrategy): Promise<boolean> {
    await this.assets;
    return this.hasBalance(this.balance, order);
  }
}

const layoutFields = (layout: GridLayout, value: number): Pick<VOStrategy, 'equiratio' | 'equidifference'> =>
  layout === GridLayout.Arithmetic ? {equiratio: 0, equidifference: value} : {equiratio: value, equidifference: 0};

/** The floor as the screen shows it. */
const floorOf = ({low}: VOStrategy): number => Number(UtilsEx.converToValidFixed(low, 2));
