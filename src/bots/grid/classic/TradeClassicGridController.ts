import {optionalText, twoDecimalsText} from '../../../core/helpers/amounts';
import {div, mul} from '../../../core/helpers/decimals';
import {UtilsEx} from '../../../core/helpers/UtilsEx';
import {NIM_APPMODEL} from '../../../core/registry';
import type {Range} from '../../../model/strategyConfig';
import type {VOStrategy} from '../../../model/VOStrategy';
import type {Answer} from '../../Answer';
import {aboveBalance, filledChecks, rangeChecks} from '../../checks';
import type {Check, Purpose} from '../../checks';
import type {NumberField} from '../../NumberField';
import type {RecordKey, RecordPart} from '../../recordKeys';
import {GridModelState} from '../GridModelState';
import {__totalUsdt, leastAmountCheck, takeAmount, takeGridLimits} from '../gridRules';
import type {RangeRow} from '../gridRules';
import {GuidedGridController} from '../GuidedGridController';
import {coinRangeChecks} from '../launchEachCoin';
import {priceText} from '../prices';

const cutPrice = (price: number): number => Number(priceText(price));

const RANGES: RangeRow[] = [
  ['gridsRange', 'orderCountMin', 'orderCountMax'],
  ['highRange', 'highMin', 'highMax', cutPrice],
  ['lowRange', 'lowMin', 'lowMax', cutPrice],
];

/** The form of a classic grid: equal amounts on evenly spread lines between a floor and a ceiling. */
export class TradeClassicGridController extends GuidedGridController {
  private readonly model: GridModelState = this.isForSeveral
    ? GridModelState.forSeveral
    : this.shared(NIM_APPMODEL.GridModelState);

  protected readonly launchText = 'common_loading';
  protected readonly withoutRow: readonly RecordKey[] = ['partiality'];
  /** How far the price may fall until every grid is bought, in percent. */
  riskRateValue = 0;
  /** The amount that the last question carried: the record's quantity is that of this amount. */
  private askedAmount = this.record.usdt;

  // Each edit asks with its own fields: what it leaves out, the service fits to it.

  /** USDT for one grid. */
  readonly usdt = this.field({
    keys: ['usdt'],
    range: () => ({min: this.model.USDTMin, max: this.model.USDTMax}),
    alsoAllows: aboveBalance,
    write: (record, usdt) => {
      record.usdt = usdt;
      if (usdt > 0) __totalUsdt(record);
    },
    ask: () =>
      this.askWith(
        // Without its interval, the service would work out another one of the band and the count.
        this.pick('usdt', 'smart', 'partiality', 'orderCount', 'profit', 'high', 'low', 'profitCall', 'marginCall'),
      ),
  });

  readonly orderCount = this.field({
    keys: ['orderCount'],
    whole: true,
    range: this.rangeOf('orderCount'),
    formulas: () => {
      __totalUsdt(this.record);
      this.__riskRateValue();
    },
    ask: () =>
      this.askWith(this.pick('usdt', 'smart', 'orderCount', 'high', 'low', 'profitCall', 'profit', 'marginCall')),
  });

  /** The price move from one grid to the next, in percent. */
  readonly interval: NumberField = this.field({
    keys: ['profit'],
    range: this.rangeOf('profit'),
    read: ({profit}) => twoDecimalsText(profit[0] ?? 0),
    write: (record, interval) => {
      if (interval > 0) record.profit = [interval, ...record.profit.slice(1)];
    },
    asksAnyway: true,
    ask: () => {
      if (this.interval.text) void this.askWith(this.pick('usdt', 'low', 'high', 'profit', 'profitCall', 'marginCall'));
    },
  });

  readonly high = this.bound('high');
  readonly low = this.bound('low');

  /** How far the price must turn before a grid is sold or bought, in percent; empty for at once. */
  readonly profitCall = this.trail('profitCall');
  readonly marginCall = this.trail('marginCall');

  /** The ceiling or the floor, between which the bot trades. */
  private bound(key: 'high' | 'low'): NumberField {
    const field: NumberField = this.field({
      keys: [key],
      range: this.rangeOf(key),
      // A form for several coins has no input for it: each coin gets a band of its own.
      alsoAllows: () => this.isForSeveral,
      required: true,
      read: ({[key]: price}) => {
        if (!(price > 0)) return '';
        // Cut for the screen, but never what was typed.
        return field.value === price ? field.text : priceText(price);
      },
      write: (record, price) => {
        record[key] = price;
        this.__riskRateValue();
      },
      ask: () => this.askWith(this.pick('usdt', 'smart', 'orderCount', 'low', 'high', 'profitCall', 'marginCall')),
    });
    return field;
  }

  /** For several coins the question carries all their common values, so that the answer changes none of them. */
  private askWith(values: RecordPart): Promise<void> {
    this.askedAmount = this.record.usdt;
    return this.editBot(this.isForSeveral ? this.sharedValues : values);
  }

  /**
   * A band that nobody has set follows the price: it is made anew of its lines. Once its ceiling or its floor is typed,
   * the other one was fitted to it, and stays as well.
   */
  protected repeated(body: RecordPart): RecordPart {
    const {high, low} = this.editParams;
    if (!('high' in body) || high !== undefined || low !== undefined) return super.repeated(body);
    const {high: _high, low: _low, ...lines} = super.repeated(body);
    return {...lines, ...this.pick('orderCount', 'profit')};
  }

  /**
   * An amount out of range asks for no suggestion when it is typed. The checks may let it pass all the same, and then
   * its quantity is still missing.
   */
  protected askForLastEdit(): boolean {
    if (!this.usdt.isInRange && this.record.usdt !== this.askedAmount) this.usdt.rule.ask?.();
    return super.askForLastEdit();
  }

  private trail(key: 'profitCall' | 'marginCall'): NumberField {
    const range = this.rangeOf(key);
    return this.field({keys: [key], range, optional: true, read: (record) => optionalText(record[key])});
  }

  private rangeOf(key: 'orderCount' | 'profit' | 'high' | 'low' | 'profitCall' | 'marginCall'): () => Range {
    return () => ({min: this.model[`${key}Min`], max: this.model[`${key}Max`]});
  }

  get userBalance(): number {
    return Math.floor(this.model.available);
  }

  get USDTMin(): number {
    return this.model.USDTMin;
  }

  /** Max Positions: what the bot holds when every grid is bought. */
  get totalUsdtFutureValue(): number {
    return Math.round(this.record.USDTLimit);
  }

  // Answers

  protected takeLimits(answer: Answer): void {
    const {model} = this;
    takeGridLimits(model, this.limitsOf(answer), RANGES);
    model.USDTMax = Math.round(model.USDTMax);
    model.highPrice = answer.number('high') ?? model.highPrice;
    model.lowPrice = answer.number('low') ?? model.lowPrice;
  }

  protected takeValues(answer: Answer): void {
    takeAmount(answer, this.record.usdt, this.editParams.usdt);
    answer.fill('orderCount', 'partiality', 'profit', 'profitCall', 'marginCall');
    __totalUsdt(this.record);
    if (!this.isForSeveral) answer.fill('qty', 'high', 'low');
  }

  /** The service's own figure, until the next edit. */
  protected refreshFigures(): void {
    this.riskRateValue = mul(this.model.riskRate, 100);
  }

  // Formulas

  protected remember(): () => void {
    const undo = super.remember();
    const {riskRateValue} = this;
    return () => {
      undo();
      this.riskRateValue = riskRateValue;
    };
  }

  private __riskRateValue(): void {
    const {orderCount, profit} = this.record;
    const fraction = div(mul(orderCount, profit[0] ?? 0), 100);
    this.riskRateValue = mul(UtilsEx.converToFixed(fraction, 3), 100);
  }

  // Checks and orders

  protected checkMinBalance(purpose: Purpose): boolean {
    return this.allHold([leastAmountCheck(this.usdt, this.model, purpose === 'update' ? this.orginInfo : undefined)]);
  }

  protected checkInputParams(): boolean {
    return this.allHold([
      ...filledChecks(this.interval, 'trade_bot_grid_profit'),
      ...rangeChecks(this.orderCount, 'trade_bot_grid_count'),
      ...rangeChecks(this.profitCall, 'trade_bot_profitcall'),
      ...rangeChecks(this.marginCall, 'trade_bot_margincall'),
    ]);
  }

  protected checkInputParams2(purpose: Purpose): boolean {
    return super.checkInputParams2(purpose) && this.checkInputHighLow();
  }

  /** Of the prices on the screen, which are those that are sent: the record may hold them uncut. */
  private checkInputHighLow(): boolean {
    const {low, high} = this;
    const isPrice = (field: NumberField): Check => ({
      fails: () => !(field.value >= 0),
      text: () => ['trade_bot_price_high_low_morethan', 0],
      focus: field,
    });
    return this.allHold([
      isPrice(low),
      isPrice(high),
      {
        fails: () => high.value > 0 && high.value <= low.value,
        text: () => ['trade_bot_price_high_low_tip'],
        focus: high,
        of: ['high', 'low'],
      },
    ]);
  }

  protected isCovered(order: VOStrategy): Promise<boolean> {
    return this.hasBalance(this.userBalance, order, this.needOfAll);
  }

  /** The bot works in the band that the inputs show. */
  protected prepareOrder(order: VOStrategy, purpose: Purpose): void {
    for (const key of ['high', 'low'] as const) {
      // Cutting a running bot's price for the screen is no edit.
      const isKept = purpose === 'update' && order[key] === this.orginInfo?.[key];
      if (!isKept) order[key] = this[key].value;
    }
    if (purpose === 'launch') order.skipRisk = false;
  }

  protected get sharedValues(): RecordPart {
    return this.pick('usdt', 'smart', 'partiality', 'orderCount', 'profit', 'profitCall', 'marginCall');
  }

  protected fitToCoin(order: VOStrategy, answer: Answer): Check[] {
    Object.assign(order, {qty: 0, high: 0, low: 0});
    answer.fill('qty');
    answer.put('high', cutPrice);
    answer.put('low', cutPrice);
    const {usdt, orderCount, profit, profitCall, marginCall, qty, high, low} = order;
    const least = answer.range('usdtRange')?.min ?? 0;
    // The answer's quantity and prices are only right for the amount and the count that it names.
    const isOtherGrid = (['usdt', 'orderCount'] as const).some(
      (key) => Math.round(answer.number(key) ?? order[key]) !== Math.round(order[key]),
    );
    return [
      {fails: () => usdt < least, text: () => ['trade_bot_grid_usdt_morethan', least]},
      ...coinRangeChecks(profit[0] ?? 0, answer, 'intervalRange', 'trade_bot_grid_profit'),
      ...coinRangeChecks(orderCount, answer, 'gridsRange', 'trade_bot_grid_count'),
      ...coinRangeChecks(profitCall, answer, 'profitCallMin', 'trade_bot_profitcall'),
      ...coinRangeChecks(marginCall, answer, 'marginCall', 'trade_bot_margincall'),
      {fails: () => isOtherGrid || !(qty > 0 && low > 0 && high > low), text: () => ['trade_launch_no_fit']},
    ];
  }
}
