import {div, mul} from '../../../core/helpers/decimals';
import {UtilsEx} from '../../../core/helpers/UtilsEx';
import {NIM_APPMODEL} from '../../../core/registry';
import type {Range} from '../../../model/strategyConfig';
import type {VOStrategy} from '../../../model/VOStrategy';
import {WebInterfaceManager} from '../../../net/WebInterfaceManager';
import {optionalText, twoDecimalsText} from '../../amounts';
import type {Answer} from '../../Answer';
import {filledChecks, rangeChecks} from '../../checks';
import type {Check, Purpose} from '../../checks';
import type {NumberField} from '../../NumberField';
import {create_robot_new} from '../../robotRequests';
import type {GridModelState} from '../GridModelState';
import {amountCheck, countTotal, takeAmount, takeGridLimits} from '../gridRules';
import type {RangeRow} from '../gridRules';
import {GuidedGridController} from '../GuidedGridController';
import {priceText} from '../prices';

const cutPrice = (price: number): number => Number(priceText(price));

const RANGES: RangeRow[] = [
  ['gridsRange', 'orderCountMin', 'orderCountMax'],
  ['highRange', 'highMin', 'highMax', cutPrice],
  ['lowRange', 'lowMin', 'lowMax', cutPrice],
];

/** The form of a classic grid: equal amounts on evenly spread lines between a floor and a ceiling. */
export class TradeClassicGridController extends GuidedGridController {
  private readonly model: GridModelState = NIM_APPMODEL.GridModelState;

  protected readonly launchText = 'common_loading';
  /** How far the price may fall until every grid is bought, in percent. */
  decline = 0;

  // Each edit asks with its own fields: what it leaves out, the service fits to it.

  /** USDT for one grid. */
  readonly usdt = this.field({
    keys: ['usdt'],
    range: () => ({min: this.model.USDTMin, max: this.model.USDTMax}),
    write: (record, usdt) => {
      record.usdt = usdt;
      if (usdt > 0) countTotal(record);
    },
    ask: () =>
      this.suggest(
        this.pick('usdt', 'smart', 'partiality', 'orderCount', 'interval', 'high', 'low', 'profitCall', 'marginCall'),
      ),
  });

  readonly orderCount = this.field({
    keys: ['orderCount'],
    whole: true,
    range: this.rangeOf('orderCount'),
    formulas: () => {
      countTotal(this.record);
      this.countDecline();
    },
    ask: () =>
      this.suggest(this.pick('usdt', 'smart', 'orderCount', 'high', 'low', 'profitCall', 'profit', 'marginCall')),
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
      if (this.interval.text) void this.suggest(this.pick('usdt', 'low', 'high', 'profit', 'profitCall', 'marginCall'));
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
      required: true,
      read: ({[key]: price}) => {
        if (!(price > 0)) return '';
        // Cut for the screen, but never what was typed.
        return field.value === price ? field.text : priceText(price);
      },
      write: (record, price) => {
        record[key] = price;
        this.countDecline();
      },
      ask: () => this.suggest(this.pick('usdt', 'smart', 'orderCount', 'low', 'high', 'profitCall', 'marginCall')),
    });
    return field;
  }

  private trail(key: 'profitCall' | 'marginCall'): NumberField {
    const range = this.rangeOf(key);
    return this.field({keys: [key], range, optional: true, read: (record) => optionalText(record[key])});
  }

  private rangeOf(key: 'orderCount' | 'profit' | 'high' | 'low' | 'profitCall' | 'marginCall'): () => Range {
    return () => ({min: this.model[`${key}Min`], max: this.model[`${key}Max`]});
  }

  get price(): number {
    return this.model.currNewPrice;
  }

  get balance(): number {
    return Math.round(this.model.available);
  }

  get leastUsdt(): number {
    return this.model.USDTMin;
  }

  /** Max Positions: what the bot holds when every grid is bought. */
  get total(): number {
    return Math.round(this.record.USDTLimit);
  }

  // Answers

  protected takeLimits(answer: Answer): void {
    const {model} = this;
    takeGridLimits(model, answer, RANGES);
    model.USDTMax = Math.round(model.USDTMax);
    model.highPrice = answer.number('high') ?? model.highPrice;
    model.lowPrice = answer.number('low') ?? model.lowPrice;
  }

  protected takeValues(answer: Answer): void {
    takeAmount(answer, this.record);
    answer.fill('qty', 'orderCount', 'partiality', 'USDTLimit', 'profit', 'profitCall', 'marginCall');
    if (!this.isForSeveral) answer.fill('high', 'low');
  }

  /** The service's own figure, until the next edit. */
  protected refreshFigures(): void {
    this.decline = mul(this.model.riskRate, 100);
  }

  protected coinChosen(): void {
    this.model.currNewPrice = 0;
  }

  // Formulas

  private countDecline(): void {
    const {orderCount, profit} = this.record;
    const fraction = div(mul(orderCount, profit[0] ?? 0), 100);
    this.decline = mul(UtilsEx.converToFixed(fraction, 3), 100);
  }

  // Checks and orders

  protected checks(purpose: Purpose): Check[] {
    const {low, high, record} = this;
    return [
      amountCheck(this.usdt, this.model, purpose === 'update' ? this.orginInfo : undefined),
      ...filledChecks(this.interval, 'trade_bot_grid_profit'),
      ...rangeChecks(this.orderCount, 'trade_bot_grid_count'),
      ...rangeChecks(this.profitCall, 'trade_bot_profitcall'),
      ...rangeChecks(this.marginCall, 'trade_bot_margincall'),
      {fails: () => !this.limitsHold()},
      ...[low, high].map((field) => ({
        fails: () => !(field.value >= 0),
        text: (): [string, number] => ['trade_bot_price_high_low_morethan', 0],
        focus: field,
      })),
      {
        fails: () => record.low > 0 && record.high > 0 && record.high <= record.low,
        text: () => ['trade_bot_price_high_low_tip'],
        focus: high,
      },
    ];
  }

  protected isCovered(order: VOStrategy): Promise<boolean> {
    return this.hasBalance(this.balance, order);
  }

  /** The bot works in the band that the inputs show. */
  protected prepareOrder(order: VOStrategy): void {
    Object.assign(order, {high: this.high.value, low: this.low.value, skipRisk: false});
  }

  protected create(order: VOStrategy): Promise<{code: number}> {
    return this.isForSeveral ? create_robot_new(order) : WebInterfaceManager.getCreateRobot(order);
  }
}
