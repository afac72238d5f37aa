import {minus, mul, round} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {UtilsManager} from '../../core/helpers/UtilsManager';
import {LANAGER_STR, NIM_ACTIONSHEET, NIM_APPMODEL, Toast} from '../../core/registry';
import {SMART_TYPE, StrategyGainLostType} from '../../core/tables/enums';
import {riskPreferenceItems} from '../../model/riskPreferences';
import {StrategyManager} from '../../model/StrategyManager';
import type {VOStrategy} from '../../model/VOStrategy';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import type {Answer} from '../Answer';
import {BaseController, optionalText} from '../BaseController';
import type {Check, FormNavigation} from '../BaseController';
import type {RecordKey} from '../NumberField';
import {GridLayout, GridModelState} from './GridModelState';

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
      this.countTotal();
    },
    ask: () => this.suggest(),
  });

  readonly orderCount = this.field({
    keys: ['orderCount'],
    whole: true,
    inRangeOnly: true,
    range: () => ({min: this.model.gridsMin, max: this.model.gridsMax}),
    formulas: () => this.countAll(),
    ask: () => {
      this.edits.firstLoss = this.record.firstLoss;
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
  readonly firstGrids = this.field({
    keys: ['firstUSDT'],
    range: () => ({min: this.model.minFirstGrids, max: this.model.maxFirstGrids}),
    formulas: () => this.countAll(),
    ask: () => this.suggest(),
  });

  /** The stop-loss of each grid in percent. Only one that the user has seen is launched. */
  readonly firstLoss = this.field({
    keys: ['firstLoss'],
    optional: true,
    read: ({firstLoss}) => (Number(this.edits.firstLoss) > 0 ? optionalText(firstLoss) : ''),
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

  /** What the bot buys at once. */
  get firstAmount(): string {
    return UtilsManager.addTokenBeforeNumber(mul(this.record.firstUSDT, this.record.usdt), '$', 0, true, false);
  }

  // Answers

  protected takeLimits(answer: Answer): void {
    const {model} = this;
    model.currNewPrice = answer.lastPrice ?? model.currNewPrice;
    model.currNewAtr = answer.atr ?? model.currNewAtr;
    model.available = answer.freeSpot ?? model.available;
    model.riskRate = answer.riskRate ?? model.riskRate;
    const usdt = answer.range('usdtRange');
    if (usdt) {
      model.USDTSpotMin = usdt.min;
      model.USDTMax = Math.max(usdt.max, model.available);
    }
    for (const [key, min, max] of RANGES) {
      const range = answer.range(key);
      if (range) Object.assign(model, {[min]: range.min, [max]: range.max});
    }
  }

  protected takeValues(answer: Answer): void {
    // The user's own amount comes back with its cents.
    answer.put('usdt', (usdt) => (usdt === this.edits.usdt ? usdt : Math.round(usdt)));
    answer.fill(
      'orderCount',
      'partiality',
      'smart',
      'high',
      'low',
      'interval',
      'firstUSDT',
      'profitCall',
      'marginCall',
      'USDTLimit',
      'firstLoss',
    );
  }

  /** The service's own figures, until the next edit. */
  protected refreshFigures(): void {
    this.decline = mul(this.model.riskRate, 100);
    this.floor = floorOf(this.record);
    // It has suggested for the usual layout when it wasn't told of another one.
    const {equiratio} = this.record;
    if (this.hasSuggestions && equiratio !== 1 && this.edits.equiratio !== equiratio) this.countAll();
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
    // No answer tells the range: more grids than there are can't be bought at the start.
    model.maxFirstGrids = Math.max(model.maxFirstGrids, record.orderCount);
    this.countTotal();
    this.assets = WebInterfaceManager.getAssets().then(() => {
      takeBalance();
      this.changed();
    });
  }

  // Formulas

  private countTotal(): void {
    this.record.USDTLimit = mul(this.record.usdt, this.record.orderCount);
  }

  private countAll(): void {
    const {interval, equidifference, equiratio, orderCount} = this.record;
    this.countTotal();
    this.decline = mul(round(StrategyManager.calcpriceRate(interval, equidifference, equiratio, orderCount), 3), 100);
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
    this.change({smart: isAI ? SMART_TYPE.AI : SMART_TYPE.ADVANCED, usdt: this.record.usdt});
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

  private setRisk(partiality: number): void {
    this.change({partiality});
    this.interval.reset();
    this.firstGrids.reset();
    void this.suggest(this.edits, {without: BY_RISK});
  }

  // Checks and orders

  protected checks(purpose: 'launch' | 'update' | 'backTest'): Check[] {
    const {model, record} = this;
    // A running bot may stay under a minimum that has risen since.
    const leastUsdt = purpose === 'update' ? Math.min(model.USDTMin, this.opened?.usdt ?? 0) : model.USDTMin;
    const least: Check = {
      fails: () => !(this.usdt.value > 0 && this.usdt.value >= leastUsdt),
      text: () => ['trade_bot_grid_usdt_morethan', leastUsdt],
      focus: this.usdt,
    };
    if (this.isBatch) return [least];
    const spreadKey = this.isGeometric ? 'equiratio' : 'equidifference';
    const within = (value: number, min: number, max: number, below: string, above: string): Check[] => [
      {fails: () => !(value >= min), text: () => [below, min]},
      {fails: () => value > max, text: () => [above, max]},
    ];
    return [
      least,
      ...this.rangeChecks(this.interval, {below: 'trade_bot_grid_profit_morethan', above: 'trade_bot_grid_profit_lessthan'}),
      ...this.rangeChecks(this.orderCount, {below: 'trade_bot_grid_count_morethan', above: 'trade_bot_grid_count_lessthan'}),
      {
        fails: () => !(this.spread.value >= model.getGridModeMin(this.layout)),
        text: () => [`trade_bot_grid_${spreadKey}_morethan`, model.getGridModeMin(this.layout)],
        focus: this.spread,
      },
      {
        fails: () => this.spread.value > model.getGridModeMax(this.layout),
        text: () => [`trade_bot_grid_${spreadKey}_lessthan`, model.getGridModeMax(this.layout)],
        focus: this.spread,
      },
      {
        fails: () => !(this.firstGrids.value >= GridModelState.MIN_FIRST_GRID),
        text: () => ['trade_bot_grid_firstusdt_morethan', GridModelState.MIN_FIRST_GRID],
        focus: this.firstGrids,
      },
      {
        fails: () => this.firstGrids.value > model.maxFirstGrids,
        text: () => ['trade_bot_grid_firstusdt_lessthan', model.maxFirstGrids],
        focus: this.firstGrids,
      },
      // These came with the record or the answer: the form has no inputs for them.
      ...(record.price === 0
        ? []
        : within(
            record.price,
            this.floor,
            Number(highOver(this.floor, record.high).toFixed(2)),
            'trade_bot_grid_price_morethan',
            'trade_bot_grid_price_lessthan',
          )),
      ...within(
        record.profitCall,
        model.profitCallMin,
        model.profitCallMax,
        'trade_bot_profitcall_morethan',
        'trade_bot_profitcall_lessthan',
      ),
      ...within(
        record.marginCall,
        model.marginCallMin,
        model.marginCallMax,
        'trade_bot_margincall_morethan',
        'trade_bot_margincall_lessthan',
      ),
      {
        fails: () =>
          this.lostType === StrategyGainLostType.PRICE &&
          this.lost.value > 0 &&
          minus(this.interval.value, this.lost.value) > 0,
        text: () => ['trade_lost_greater_funnel_grid', this.interval.text],
        focus: this.lost,
      },
    ];
  }

  /** The bot works with the floor that the screen shows. */
  private takeFloor(order: VOStrategy): void {
    if (this.isBatch) return;
    order.high = highOver(this.floor, order.high);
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
    if (this.opened && edited.low === floorOf(this.opened)) edited.low = this.opened.low;
    edited.firstLoss = this.firstLoss.value;
  }

  protected async isCovered(order: VOStrategy): Promise<boolean> {
    await this.assets;
    return this.hasBalance(this.balance, order);
  }
}

const RANGES = [
  ['gridsRange', 'gridsMin', 'gridsMax'],
  ['intervalRange', 'profitMin', 'profitMax'],
  ['equidifference', 'equidifferenceMin', 'equidifferenceMax'],
  ['equiratio', 'equiratioMin', 'equiratioMax'],
  ['firstGrids', 'minFirstGrids', 'maxFirstGrids'],
  ['profitCallMin', 'profitCallMin', 'profitCallMax'],
  ['marginCall', 'marginCallMin', 'marginCallMax'],
] as const;

const layoutFields = (layout: GridLayout, value: number): Pick<VOStrategy, 'equiratio' | 'equidifference'> =>
  layout === GridLayout.Arithmetic ? {equiratio: 0, equidifference: value} : {equiratio: value, equidifference: 0};

/** The floor as the screen shows it. */
const floorOf = ({low}: VOStrategy): number => Number(UtilsEx.converToValidFixed(low, 2));

/** The ceiling always lies over the floor. */
const highOver = (floor: number, high: number): number => (floor >= high ? floor + 1 : high);
