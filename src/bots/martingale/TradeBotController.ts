import {numberText, optionalText} from '../../core/helpers/amounts';
import {div} from '../../core/helpers/decimals';
import {NIM_APPMODEL} from '../../core/registry';
import {SMART_TYPE} from '../../core/tables/enums';
import type {StrategyFreeType} from '../../core/tables/enums';
import type {TextKey} from '../../i18n/textKey';
import type {BotModelState} from '../../model/BotModelState';
import {StrategyManager} from '../../model/StrategyManager';
import type {Range} from '../../model/strategyConfig';
import type {VOStrategy} from '../../model/VOStrategy';
import type {Answer} from '../Answer';
import {BaseController} from '../BaseController';
import type {FormNavigation} from '../BaseController';
import {rangeChecks, wholeCheck} from '../checks';
import type {Check, Purpose} from '../checks';
import type {ParamsType} from '../custom/CustomParams';
import {Ladder} from '../ladder/Ladder';
import type {NumberField} from '../NumberField';
import type {RecordKey, RecordPart} from '../recordKeys';
import {limitOf, takeParameterLimits} from './martingaleLimits';
import type {LimitKey} from './martingaleLimits';

// A question carries a fixed set of fields. What it leaves out, the service suggests anew.
const ORDER = ['usdt', 'qty', 'leverage'] as const;
const CHOICES = ['side', 'smart', 'partiality', 'state', 'first', 'filter', 'free'] as const;
const SIZES = ['orderCount', 'multiply'] as const;
/** What makes the total out of the first order. */
const SERIES = ['first', ...SIZES] as const;
const DISTANCES = ['margin', 'marginCall', 'profit', 'profitCall'] as const;
const LIMITS = ['high', 'low'] as const;

/** All that a question can carry besides the first order, the total and the leverage. */
export const PARAMETERS = [...CHOICES, ...SIZES, ...DISTANCES, ...LIMITS];
const FULL_SET = [...ORDER, ...PARAMETERS];
const RISK_SET = [...ORDER, ...CHOICES, ...SIZES];
const SHORT_SET = [...ORDER, ...CHOICES];

/**
 * The form of a martingale: a bot that adds ever larger orders as the price moves against it, until one take-profit
 * closes them all. The forms for spot, for futures and for several coins add the first order and the total.
 */
export abstract class TradeBotController extends BaseController {
  protected readonly model: BotModelState = this.shared(NIM_APPMODEL.BotModelState);

  readonly ladder: Ladder = new Ladder(this, (rule) => this.field(rule), {
    range: (key) => this.limit(key),
    lock: (list) => this.lockOf(list),
    countTotal: () => this.countTotal(),
    ask: {orderCount: () => this.editBot(), multiply: () => this.editBot(), margin: () => this.editBot()},
  });

  /** Trailing buy and trailing profit, in percent. */
  readonly marginCall = this.field({keys: ['marginCall'], range: () => this.limit('marginCall'), optional: true});
  readonly profitCall = this.field({
    keys: ['profitCall'],
    range: () => this.limit('profitCall'),
    optional: true,
    inRangeOnly: true,
  });

  /** Price ceiling and price floor. */
  readonly high = this.limitPrice('high');
  readonly low = this.limitPrice('low');

  constructor(navigation: FormNavigation) {
    super(navigation);
    // The form shows one coin, and each of the record's coins would get a bot.
    if (!this.isBatch) this.record.symbols.splice(1);
  }

  protected readonly setByAI: readonly RecordKey[] = [...DISTANCES, ...LIMITS];
  protected readonly withoutRow: readonly RecordKey[] = ['filter', 'direction'];

  /** Max Positions, where it can be typed. */
  abstract readonly total: NumberField | undefined;
  /** Sets Max Positions to what follows from the first order. */
  protected abstract followFirst(): void;
  /** Sets the first order to what follows from a typed Max Positions. */
  protected followTotal(): void {}

  private limitPrice(key: 'high' | 'low'): NumberField {
    return this.field({
      keys: [key],
      optional: true,
      most: () => this.mostPrice,
      read: (record) => optionalText(record[key]),
    });
  }

  private limit(key: LimitKey): Range {
    return limitOf(this.model, key, this.record.isSpot);
  }

  /** The lock of what the service sets in AI mode, and a follower may change. */
  get aiLock(): TextKey | undefined {
    return this.isAI ? 'trade_bot_ai_noedit' : undefined;
  }

  private lockOf(list: ParamsType): TextKey | undefined {
    if (list === 'profit') return this.aiLock;
    // AI mode leaves the multipliers to the user.
    return list === 'margin' || this.isFollow ? this.lock : undefined;
  }

  // Formulas

  /** All orders together, in USDT, after a first one of this amount. */
  protected seriesTotal(usdt: number): number {
    const {first, orderCount} = this.record;
    return StrategyManager.caclUSDTLimitByUSDT(first, orderCount, usdt, this.ladder.multipliers);
  }

  /** The same in whole USDT. */
  calcTotalUsdt(usdt = this.record.usdt): number {
    return Math.ceil(this.seriesTotal(usdt));
  }

  /** The first order of a series that takes up Max Positions, in USDT. */
  protected get firstOfTotal(): number {
    return div(this.record.USDTLimit, this.seriesTotal(1));
  }

  /** Max Positions was typed after the first order, which follows from it, and in red tells why that is refused. */
  protected get keepsTotal(): boolean {
    return this.edits.has('USDTLimit') && this.total!.value > 0;
  }

  /** Of the first order and Max Positions, the one that was typed last stays, and the other follows it. */
  protected countTotal(): void {
    if (this.keepsTotal) this.followTotal();
    // Whoever has emptied it, or typed what it refuses, has yet to type another one.
    else if (!this.edits.has('USDTLimit')) this.followFirst();
  }

  // Questions and answers

  /** Once the coin has had its answer, a question carries the full set unless it names another. */
  protected editBot(body: object = this.isReady ? this.pick(...FULL_SET) : this.editParams): Promise<void> {
    return super.editBot(body);
  }

  /** A ceiling or a floor that nobody has typed is the service's own. */
  protected repeated(body: RecordPart): RecordPart {
    const same = super.repeated(body);
    for (const key of LIMITS) if (this.editParams[key] === undefined) delete same[key];
    return same;
  }

  /**
   * Asks with these fields alone, so that the service suggests the others anew. What was typed into the others is
   * dropped.
   */
  private suggestAnew(sent: RecordKey[]): void {
    const isLeftOut = ({rule}: NumberField) => PARAMETERS.some((key) => rule.keys[0] === key && !sent.includes(key));
    for (const field of this.fields.filter(isLeftOut)) field.reset();
    this.changed();
    void this.editBot(this.pick(...sent));
  }

  protected takeLimits(answer: Answer): void {
    takeParameterLimits(this.model, answer, this.record.isSpot);
  }

  /** Takes the first order and the total, after the parameters. */
  protected takeAmounts(_answer: Answer): void {}

  protected takeValues(answer: Answer): void {
    answer.fill('smart', 'partiality', 'first', 'filter', 'free', 'direction', ...SIZES, ...DISTANCES);
    // An answer without a ceiling or a floor takes none away, except in AI mode, where nobody could correct it.
    for (const key of LIMITS) answer.put(key, (limit) => limit || (!this.isAI && this.editParams[key]) || 0);
    this.takeAmounts(answer);
    // The first question about a new bot doesn't say that its first order is doubled, nor does it when it is repeated:
    // the answer's total is too small.
    if (this.record.first === 1 && this.latest?.body.first === undefined) this.countTotal();
  }

  // Choices

  /** The orders and multipliers that a person has set, or that the bot had before. AI mode leaves them alone. */
  private get ownSizes(): RecordKey[] {
    return SIZES.filter((key) => this.hasGivenValues || this.edits.has(key));
  }

  readonly setAI = (isAI: boolean): void => {
    this.change({smart: isAI ? SMART_TYPE.AI : SMART_TYPE.ADVANCED}, () => {
      // AI mode locks the total: a text that it has refused couldn't be corrected any more.
      if (!this.keepsTotal) this.followFirst();
      this.suggestAnew([...SHORT_SET, ...this.ownSizes]);
    });
  };

  /** 2X Opening: the first order counts twice, and only the total follows. */
  readonly toggleFirst = (): void => {
    this.change({first: this.record.first ? 0 : 1}, () => {
      this.countTotal();
      void this.editBot();
    });
  };

  /** The risk level. */
  readonly __actionClick = (partiality: number): void => {
    this.change({partiality}, () => this.suggestAnew(RISK_SET));
  };

  /** The take-profit mode. */
  readonly freeChange = (free: StrategyFreeType): void => {
    this.change({free}, () => this.editBot());
  };

  // Checks and orders

  /**
   * The checks of Max Positions. A running bot may lack it, in a field that is locked. `least` is the total of a series
   * of the smallest orders: it can be typed as it is named.
   */
  protected totalChecks(purpose: Purpose, total: NumberField, least: number, unit: string): Check[] {
    // A ladder that is out of range has no total to go by, and has its own checks.
    const hasSeries = this.ladder.orderCount.isInRange && this.ladder.multiply.isInRange;
    const isTyped = this.edits.has('USDTLimit');
    const {max} = total.rule.range!();
    return [
      {
        fails: () => total.value === 0 && (purpose !== 'update' || isTyped),
        text: () => ['trade_bot_totalusdt_noinput'],
        focus: total,
      },
      wholeCheck(total),
      {
        // Where AI mode locks the total, the check of the first order tells what can be done.
        fails: () => hasSeries && isTyped && !this.isAI && total.value < least,
        text: () => ['trade_bot_total_too_small', numberText(least), unit],
        focus: total,
        // A running bot's total is that of its own orders, not of more or larger ones.
        of: ['USDTLimit', ...SERIES],
      },
      {
        // It may follow from another row, so its range alone would say nothing.
        fails: () => purpose === 'update' && total.value > max,
        text: () => ['trade_bot_total_too_large', numberText(max), unit],
        focus: total,
        isRange: true,
      },
    ];
  }

  protected checkInputParams(): boolean {
    const {ladder} = this;
    return this.allHold([
      ...ladder.checksOf('margin', 'multiply', 'orderCount', 'profit'),
      ...rangeChecks(this.profitCall, 'trade_bot_profitcall'),
      ...rangeChecks(this.marginCall, 'trade_bot_margincall'),
      ladder.stopLossCheck,
    ]);
  }

  protected checkInputParams2(purpose: Purpose): boolean {
    const {high, low} = this.record;
    return (
      super.checkInputParams2(purpose) &&
      this.allHold([
        {fails: () => high < 0 || low < 0, text: () => ['trade_bot_price_high_low_morethan', 0], of: ['high', 'low']},
        {fails: () => high > 0 && high <= low, text: () => ['trade_bot_price_high_low_tip'], of: ['high', 'low']},
      ])
    );
  }

  protected prepareOrder(order: VOStrategy, purpose: Purpose): void {
    this.ladder.prepareOrder(order, purpose);
  }
}
