import {div, mul} from '../../../core/helpers/decimals';
import {UtilsEx} from '../../../core/helpers/UtilsEx';
import {NIM_APPMODEL} from '../../../core/registry';
import type {Range} from '../../../model/strategyConfig';
import type {VOStrategy} from '../../../model/VOStrategy';
import type {Answer} from '../../Answer';
import {optionalText} from '../../BaseController';
import type {Check} from '../../BaseController';
import type {NumberField} from '../../NumberField';
import type {GridModelState} from '../GridModelState';
import {GuidedGridController} from '../GuidedGridController';
import {priceText} from '../prices';

/** The form of a classic grid: equal amounts on evenly spread lines between a floor and a ceiling. */
export class TradeClassicGridController extends GuidedGridController {
  private readonly model: GridModelState = NIM_APPMODEL.GridModelState;

  /** How far the price may fall until every grid is bought, in percent. */
  decline = 0;

  // Each edit asks with its own fields: what it leaves out, the service fits to it.

  /** USDT for one grid. */
  readonly usdt = this.field({
    keys: ['usdt'],
    range: () => ({min: this.model.USDTMin, max: this.model.USDTMax}),
    write: (record, usdt) => {
      record.usdt = usdt;
      if (usdt > 0) this.countTotal();
    },
    ask: () =>
      this.suggest(
        this.pick('usdt', 'smart', 'partiality', 'orderCount', 'interval', 'high', 'low', 'profitCall', 'marginCall'),
      ),
  });

  readonly orderCount = this.field({
    keys: ['orderCount'],
    whole: true,
    range: () => ({min: this.model.orderCountMin, max: this.model.orderCountMax}),
    formulas: () => {
      this.countTotal();
      this.countDecline();
    },
    ask: () =>
      this.suggest(this.pick('usdt', 'smart', 'orderCount', 'high', 'low', 'profitCall', 'profit', 'marginCall')),
  });

  /** The price move from one grid to the next, in percent. */
  readonly interval: NumberField = this.field({
    keys: ['profit'],
    range: () => ({min: this.model.profitMin, max: this.model.profitMax}),
    read: ({profit}) => (profit.length > 0 ? Number(profit[0]).toFixed(2) : ''),
    write: (record, interval) => {
      if (interval > 0) record.profit = [interval, ...record.profit.slice(1)];
    },
    asksAnyway: true,
    ask: () => {
      if (this.interval.text) void this.suggest(this.pick('usdt', 'low', 'high', 'profit', 'profitCall', 'marginCall'));
    },
  });

  readonly high = this.bound('high', () => ({min: this.model.highMin, max: this.model.highMax}));
  readonly low = this.bound('low', () => ({min: this.model.lowMin, max: this.model.lowMax}));

  /** How far the price must turn before a grid is sold or bought, in percent; empty for at once. */
  readonly profitCall = this.trail('profitCall', () => ({min: this.model.profitCallMin, max: this.model.profitCallMax}));
  readonly marginCall = this.trail('marginCall', () => ({min: this.model.marginCallMin, max: this.model.marginCallMax}));

  /** The ceiling or the floor, between which the bot trades. */
  private bound(key: 'high' | 'low', range: () => Range): NumberField {
    const field: NumberField = this.field({
      keys: [key],
      range,
      required: true,
      read: ({[key]: price}) => {
        if (!(price > 0)) return '';
        // Cut for the screen, but never what was typed.
        return field.value === price ? field.text : priceText(price);
      },
      formulas: () => this.countDecline(),
      ask: () => this.suggest(this.pick('usdt', 'smart', 'orderCount', 'low', 'high', 'profitCall', 'marginCall')),
    });
    return field;
  }

  private trail(key: 'profitCall' | 'marginCall', range: () => Range): NumberField {
    return this.field({keys: [key], range, optional: true, read: (record) => optionalText(record[key])});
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
    model.currNewPrice = answer.lastPrice ?? model.currNewPrice;
    model.currNewAtr = answer.atr ?? model.currNewAtr;
    model.available = answer.freeSpot ?? model.available;
    model.riskRate = answer.riskRate ?? model.riskRate;
    model.highPrice = answer.number('high') ?? model.highPrice;
    model.lowPrice = answer.number('low') ?? model.lowPrice;
    const usdt = answer.range('usdtRange');
    if (usdt) Object.assign(model, {USDTSpotMin: usdt.min, USDTMax: Math.round(Math.max(usdt.max, model.available))});
    for (const [key, min, max, cut] of RANGES) {
      const range = answer.range(key);
      if (range) Object.assign(model, {[min]: cut(range.min), [max]: cut(range.max)});
    }
  }

  protected takeValues(answer: Answer): void {
    // Suggestions come in whole dollars; what was typed stays.
    answer.put('usdt', (usdt) => (usdt === this.record.usdt ? usdt : Math.round(usdt)));
    answer.fill('qty', 'orderCount', 'partiality', 'USDTLimit', 'profit', 'profitCall', 'marginCall');
    if (!this.isForSeveral) answer.fill('high', 'low');
  }

  /** The service's own figure, until the next edit. */
  protected refreshFigures(): void {
    this.decline = mul(this.model.riskRate, 100);
  }

  protected coinChosen(): void {
    super.coinChosen();
    this.model.currNewPrice = 0;
  }

  // Formulas

  private countTotal(): void {
    this.record.USDTLimit = mul(this.record.usdt, this.record.orderCount);
  }

  private countDecline(): void {
    const {orderCount, profit} = this.record;
    const fraction = div(mul(orderCount, profit[0] ?? 0), 100);
    this.decline = mul(UtilsEx.converToFixed(fraction, 3), 100);
  }

  // Checks and orders

  protected checks(purpose: 'launch' | 'update' | 'backTest'): Check[] {
    const {low, high, opened, record} = this;
    // A running bot may stay under a minimum that has risen since.
    const least = purpose === 'update' ? Math.min(this.leastUsdt, opened?.usdt ?? 0) : this.leastUsdt;
    return [
      {
        fails: () => !(this.usdt.value > 0 && this.usdt.value >= least),
        text: () => ['trade_bot_grid_usdt_morethan', least],
        focus: this.usdt,
      },
      ...this.intervalChecks(this.interval, {below: 'trade_bot_grid_profit_morethan', above: 'trade_bot_grid_profit_lessthan'}),
      ...this.rangeChecks(this.orderCount, {below: 'trade_bot_grid_count_morethan', above: 'trade_bot_grid_count_lessthan'}),
      ...this.rangeChecks(this.profitCall, {below: 'trade_bot_profitcall_morethan', above: 'trade_bot_profitcall_lessthan'}),
      ...this.rangeChecks(this.marginCall, {below: 'trade_bot_margincall_morethan', above: 'trade_bot_margincall_lessthan'}),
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

  protected prepareOrder(order: VOStrategy): void {
    order.skipRisk = false;
  }
}

const asIs = (value: number): number => value;
const asPrice = (value: number): number => Number(priceText(value));

const RANGES = [
  ['gridsRange', 'orderCountMin', 'orderCountMax', asIs],
  ['intervalRange', 'profitMin', 'profitMax', asIs],
  ['profitCallMin', 'profitCallMin', 'profitCallMax', asIs],
  ['marginCall', 'marginCallMin', 'marginCallMax', asIs],
  ['highRange', 'highMin', 'highMax', asPrice],
  ['lowRange', 'lowMin', 'lowMax', asPrice],
] as const;
