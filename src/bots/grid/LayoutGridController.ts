import {add, mul} from '../../core/helpers/decimals';
import {SMART_TYPE} from '../../core/tables/enums';
import type {VOStrategy} from '../../model/VOStrategy';
import type {Answer} from '../Answer';
import {BaseController} from '../BaseController';
import type {FormNavigation} from '../BaseController';
import {FirstOrders} from '../batch/FirstOrders';
import type {Purpose} from '../checks';
import type {NumberField} from '../NumberField';
import type {RecordKey, RecordPart} from '../recordKeys';
import {GridLayout} from './GridModelState';
import type {GridModelState} from './GridModelState';
import {declineOf} from './gridRules';
import {priceText} from './prices';

/** What makes the lines of a grid, seen from the price. */
const LINES = ['side', 'orderCount', 'interval', 'equiratio', 'equidifference', 'firstUSDT'] as const;

/** What the forms of the AI grid and the dual grid share: lines that follow from a count, an interval and a layout. */
export abstract class LayoutGridController extends BaseController {
  abstract readonly model: GridModelState;
  /** The order of one grid. */
  abstract readonly usdt: NumberField;
  /**
   * What the service suggests afresh where the lines of the grid move, as keys without a value. It gives back a floor and a
   * ceiling that it is sent.
   */
  private readonly byLines: RecordPart = {low: undefined, high: undefined};
  /** The same for another risk level. */
  private readonly byRisk: RecordPart = {
    ...this.byLines,
    interval: undefined,
    firstLoss: undefined,
    firstUSDT: undefined,
  };

  /** How far the price may move until every grid is filled, in percent. */
  riskRateValue = 0;
  /** Under this price the bot buys nothing more. */
  lowValue = 0;
  /** How far the lines of the last answer reach. */
  private suggestedDecline: number | undefined;
  /** No answer has brought the floor and the ceiling of these lines yet. */
  private lacksBand = false;

  readonly orderCount: NumberField = this.field({
    keys: ['orderCount'],
    whole: true,
    inRangeOnly: true,
    range: () => ({min: this.gridsMin, max: this.model.gridsMax}),
    formulas: () => this.countAll(),
    ask: () => {
      this.keepEdit('firstLoss');
      // Initial grids that were refused as too many may be right for this count.
      const fit = this.firstGridFields.every(({value}) => value < this.record.orderCount);
      if (fit && this.edits.has('firstUSDT')) this.keepEdit('firstUSDT');
      return this.askForLines();
    },
  });

  readonly interval: NumberField = this.field({
    keys: ['interval'],
    range: () => ({min: this.model.profitMin, max: this.model.profitMax}),
    formulas: () => this.countDepth(),
    ask: () => this.askForLines(),
  });

  /** The ratio of a geometric layout, or the growth of an arithmetic one in percent. */
  readonly spread: NumberField = this.field({
    keys: ['equiratio', 'equidifference'],
    unit: () => this.gridModeType,
    inRangeOnly: true,
    range: () => this.model.gridModeRange(this.gridModeType),
    read: ({equiratio, equidifference}) => String(this.isGeometric ? equiratio : equidifference),
    write: (record, value) => void Object.assign(record, layoutFields(this.gridModeType, value)),
    formulas: () => this.countAll(),
    ask: () => this.askForLines(),
  });

  constructor(navigation: FormNavigation) {
    super(navigation);
    // The form shows one coin, and each of the record's coins would get a bot.
    if (!this.isBatch) this.record.symbols.splice(1);
  }

  /** The inputs of the initial positions that the form shows. */
  abstract get firstGridFields(): NumberField[];
  /** The fewest grids that it can start with. */
  protected abstract get firstGridsMin(): number;
  protected readonly setByAI: readonly RecordKey[] = ['interval', 'equiratio', 'equidifference'];
  /** The floor or the ceiling, where the form has no row for it. */
  protected abstract readonly hiddenPrices: readonly ('high' | 'low')[];
  /** Puts Max Positions into the record. */
  protected abstract __totalUsdt(): void;
  /** Works out the prices at which the last grid is filled. */
  protected abstract showPrice(): void;

  protected get unseen(): readonly RecordKey[] {
    return [...super.unseen, ...this.hiddenPrices];
  }

  protected get forAnyCoin(): readonly RecordKey[] {
    return [...super.forAnyCoin, 'firstLoss'];
  }

  protected coinChosen(): void {
    this.record.firstLoss = this.editParams.firstLoss ?? 0;
  }

  /** The service may suggest a grid stop-loss, but takes none away: with another risk, it suggests all anew. */
  protected takeGridStop(answer: Answer): void {
    answer.put('firstLoss', (suggested) => suggested || this.record.firstLoss);
  }

  get isGeometric(): boolean {
    return this.record.equiratio > 0;
  }

  get gridModeType(): GridLayout {
    return this.isGeometric ? GridLayout.Geometric : GridLayout.Arithmetic;
  }

  /** The smallest amount of a grid, in USDT. */
  get USDTMin(): number {
    return this.model.USDTMin;
  }

  /** One line is left to trade on after the initial positions. Also without these, a single one is no grid. */
  protected get gridsMin(): number {
    return Math.max(this.model.gridsMin, this.firstGridsMin + 1, 2);
  }

  protected get high(): number {
    return this.record.high;
  }

  /** It always lies over the floor. */
  get ceiling(): number {
    return this.lowValue >= this.high ? add(this.lowValue, 1) : this.high;
  }

  /** For the family's `firstOrders`. */
  protected ordersForSeveral(): FirstOrders | undefined {
    if (!this.isBatch) return undefined;
    return new FirstOrders({
      form: this,
      record: this.record,
      order: this.usdt,
      least: () => this.USDTMin,
      total: (usdt) => mul(usdt, this.record.orderCount),
    });
  }

  protected initzationBatch(): void {
    this.balance.load();
    this.firstOrders?.load();
    this.__totalUsdt();
  }

  protected askForLines(): Promise<void> {
    this.lacksBand = true;
    return this.editBot();
  }

  /** Where the question about the lines has failed, the next one makes up for it. */
  protected editBot(body?: object, extra?: RecordPart): Promise<void> {
    return super.editBot(body, this.lacksBand ? {...this.byLines, ...extra} : extra);
  }

  /** What was typed before the answer that allows it has asked for nothing yet. */
  protected askForLastEdit(): boolean {
    if (super.askForLastEdit()) return true;
    if (this.lacksBand) {
      for (const key of LINES) if (this.edits.has(key)) this.keepEdit(key);
      void this.askForLines();
    }
    return this.isSuggesting;
  }

  /** No input holds its last prices: they follow from the lines, around the price of now. */
  protected repeated(body: RecordPart): RecordPart {
    const {high: _high, low: _low, ...others} = super.repeated(body);
    return others;
  }

  /**
   * For the form's `takeValues`, after the lines. A running bot whose lines nobody has changed stays where it is,
   * wherever the price has gone since.
   */
  protected takeBand(answer: Answer): void {
    // An answer sets no layout, unless AI Mode has locked one that its range refuses.
    if (this.outdatedByAI.length > 0) answer.fill('equiratio', 'equidifference');
    this.suggestedDecline = declineOf(this.record);
    this.lacksBand = LINES.some((key) => answer.isOutdated(key));
    const own = this.isEdit ? this.orginInfo : undefined;
    if (own?.high && this.hasLinesOf(own)) Object.assign(this.record, {high: own.high, low: own.low});
    else answer.fill('high', 'low');
  }

  private hasLinesOf(bot: VOStrategy): boolean {
    return LINES.every((key) => bot[key] === this.record[key]);
  }

  // Formulas

  /** The service's own figures, until the next edit. */
  protected refreshFigures(): void {
    const decline = declineOf(this.record);
    // The service's figure is about the lines that it has suggested, and a running bot may have kept its own.
    const hasOwnLines = this.isEdit && this.suggestedDecline !== decline;
    this.riskRateValue = hasOwnLines ? decline : mul(this.model.riskRate, 100);
    this.lowValue = shownPrice(this.record.low);
    // The answer's figures are for the layout that the question named, or else for the usual one.
    const {equiratio = 1, equidifference = 0} = this.editParams;
    const isOtherLayout = equiratio !== this.record.equiratio || equidifference !== this.record.equidifference;
    if (this.hasSuggestions && isOtherLayout) this.countDepth();
  }

  protected remember(): () => void {
    const undo = super.remember();
    const {riskRateValue, lowValue} = this;
    return () => {
      undo();
      Object.assign(this, {riskRateValue, lowValue});
    };
  }

  protected countAll(): void {
    this.__totalUsdt();
    this.countDepth();
  }

  /** How far the grid reaches. */
  private countDepth(): void {
    this.riskRateValue = declineOf(this.record);
    this.showPrice();
  }

  // Choices

  /** Another layout starts with its neutral value. */
  readonly chooseLayout = (layout: GridLayout): void => {
    if (layout === this.gridModeType) return this.chosenAgain();
    this.change(layoutFields(layout, layout === GridLayout.Geometric ? 1 : 0), () => {
      this.spread.reset();
      this.countAll();
      return this.askForLines();
    });
  };

  /** The service chooses interval and layout, or the user does. */
  readonly setAI = (isAI: boolean): void => {
    this.change({smart: isAI ? SMART_TYPE.AI : SMART_TYPE.ADVANCED}, () => {
      if (this.usdt.isInRange) this.keepEdit('usdt');
      // On a phone the switch takes the tap while the input keeps the focus, and the layout stays as it was typed.
      for (const key of this.spread.isPending ? this.spread.rule.keys : []) this.keepEdit(key);
      // Both inputs are locked now: a text that they have refused couldn't be corrected any more.
      this.interval.reset();
      this.spread.reset();
      return this.askForLines();
    });
  };

  readonly __actionClick = (partiality: number): void => {
    this.change({partiality}, () => {
      for (const field of [this.interval, ...this.firstGridFields]) field.reset();
      return this.editBot(this.editParams, this.byRisk);
    });
  };

  // Orders

  /** For several coins, the row of the amount is called "Initial Positions". */
  protected hasBalance(balance: number, order: VOStrategy, need?: number): Promise<boolean> {
    return super.hasBalance(balance, order, need, ...(this.isBatch ? ['trade_bot_usdt' as const] : []));
  }

  /** The bot works with the floor that the screen shows. A batch has none: each coin has its own. */
  protected prepareOrder(order: VOStrategy, purpose: Purpose): void {
    if (!this.isBatch) Object.assign(order, {high: this.ceiling, low: Math.max(0, this.lowValue)});
    if (purpose === 'launch') order.skipRisk = false;
    const own = purpose === 'update' ? this.orginInfo : undefined;
    if (!own) return;
    // Cutting the floor for the screen is no edit.
    if (order.low === shownPrice(own.low)) order.low = own.low;
    // Other lines lie around the price of now, with both their ends.
    if (!this.hasLinesOf(own)) return;
    // Nobody has seen another than the running bot's own: it stays, unless the limit that is shown has passed it.
    const band = {high: order.high, low: order.low};
    for (const key of this.hiddenPrices) band[key] = own[key];
    if (band.high > band.low) Object.assign(order, band);
  }
}

const layoutFields = (layout: GridLayout, value: number): Pick<VOStrategy, 'equiratio' | 'equidifference'> =>
  layout === GridLayout.Arithmetic ? {equiratio: 0, equidifference: value} : {equiratio: value, equidifference: 0};

/** A floor or a ceiling as the screen shows it. */
export const shownPrice = (price: number): number => Number(priceText(price));
