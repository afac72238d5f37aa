import {numberText} from '../../core/helpers/amounts';
import {mul} from '../../core/helpers/decimals';
import {SMART_TYPE} from '../../core/tables/enums';
import type {TextKey} from '../../i18n/textKey';
import {totalOfFutures} from '../../model/orderSeries';
import type {Range} from '../../model/strategyConfig';
import type {VOStrategy} from '../../model/VOStrategy';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import type {RespWrite} from '../../net/writes';
import type {Answer} from '../Answer';
import {BaseController} from '../BaseController';
import {rangeChecks} from '../checks';
import type {Check, Purpose} from '../checks';
import {FuturesTerms} from '../futures/FuturesTerms';
import {Ladder} from '../ladder/Ladder';
import type {LadderKey} from '../ladder/Ladder';
import type {NumberField} from '../NumberField';
import {firstOfPair, firstOfRunningPair, type PricedCoin} from '../orderSize';
import type {RecordKey} from '../recordKeys';
import {calcFutureUnits, legName, quotedName, TradetConvergenceDCAState} from './TradetConvergenceDCAState';

// A question carries a fixed set of fields. What it leaves out, the service suggests anew.
const CHOICES = ['side', 'usdt', 'smart', 'leverage', 'partiality', 'state', 'orderCount'] as const;
const LISTS = ['multiply', 'margin', 'profit'] as const;

/** Of a price, as a fraction: whole units are no more exact. */
const SMALL_MOVE = 0.01;

/** One coin of the pair, with the quantity that the first order buys or sells of it. */
interface Leg {
  name: string;
  price: number;
  quantity: string;
  /** In USDT. */
  worth: number;
}

/**
 * The form of a bot on two futures coins, long in one and short in the other. It adds to both in a ladder of orders,
 * as the first coin's price in the second moves against it.
 */
export class TradeConvergenceDCAController extends BaseController {
  protected readonly leastCoins = 2;
  private readonly model = new TradetConvergenceDCAState();
  /** The coins' prices by which the form reckons: it follows only larger moves. None until the first answer. */
  private splitAt: number[] = [];
  private readonly ranges: Record<LadderKey | 'usdt', Range> = {
    usdt: {min: 55, max: 25000},
    orderCount: {min: 1, max: 99},
    multiply: {min: 1, max: 4},
    margin: {min: 0.1, max: 50},
    profit: {min: 0.2, max: 500},
  };

  readonly terms = new FuturesTerms(this, {askLeverage: () => this.editBot()});

  readonly ladder: Ladder = new Ladder(this, (rule) => this.field(rule), {
    range: (key) => this.ranges[key],
    lock: (list) => (list === 'profit' ? this.profitLock : this.lock),
    countTotal: () => this.calcTotalUsdt(),
    ask: {orderCount: () => this.editBot(), multiply: () => this.editBot()},
    priceUnit: () => ` ${this.coins[1]}`,
  });

  /** Initial Positions: the first order in USDT, for both coins together. */
  readonly usdt: NumberField = this.field({
    keys: ['usdt', 'qtys'],
    whole: true,
    range: () => this.ranges.usdt,
    // Also for an amount out of range, so that the total and the quantities are never those of an older one.
    write: (record, usdt) => {
      record.usdt = usdt;
      this.calcQtys();
      this.calcTotalUsdt();
    },
    ask: () => this.editBot(),
  });

  // Reading

  /** A follower may change the take-profit that his leader has set. */
  private get profitLock(): TextKey | undefined {
    return this.isAI ? 'trade_bot_ai_noedit' : undefined;
  }

  get userBalance(): number {
    return Math.floor(this.terms.available);
  }

  /** "BTC/ETH". */
  get currSymbolName(): string {
    return this.record.symbols.map(legName).join('/');
  }

  get legs(): Leg[] {
    const {model, record} = this;
    return record.symbols.map((symbol, place) => {
      const units = model.unitsOf(symbol, record.qtys[place] ?? 0);
      return {
        name: quotedName(symbol),
        price: model.getPriceSymbol(symbol),
        quantity: model.quantityText(symbol, units),
        worth: mul(units, model.getValPrice(symbol)),
      };
    });
  }

  protected readonly setByAI: readonly RecordKey[] = ['margin', 'profit'];
  protected readonly withoutRow: readonly RecordKey[] = ['profitCall', 'marginCall'];

  private get legPrices(): number[] {
    return this.record.symbols.map((symbol) => this.model.getPriceSymbol(symbol));
  }

  /**
   * The quantities stay while their prices move little, so they are reckoned at the prices of their day. Those of a running
   * bot are of another day, while its amount stays.
   */
  protected get pricedCoins(): PricedCoin[] {
    return this.keepsAmount ? [] : this.reckonedCoins;
  }

  private get reckonedCoins(): PricedCoin[] {
    const {coins, splitAt} = this;
    return coins.map((coin, place) => ({
      coin,
      price: splitAt[place] ?? 0,
      step: this.model.getVal(this.record.symbols[place]!),
    }));
  }

  private get hasMoved(): boolean {
    return this.legPrices.some((price, place) => Math.abs(price / (this.splitAt[place] ?? 0) - 1) > SMALL_MOVE);
  }

  // Formulas

  private calcQtys(): void {
    const {model, record} = this;
    const [first = '', second = ''] = record.symbols;
    const units = calcFutureUnits(record.usdt, model.getValPrice(first), model.getValPrice(second));
    record.qtys = [first, second].map((symbol, place) => mul(units[place]!, model.getVal(symbol)));
    this.splitAt = this.legPrices;
  }

  /** What the first order costs, in USDT. */
  private get firstCost(): number {
    const {record, orginInfo: own} = this;
    return own && this.keepsAmount
      ? firstOfRunningPair(own, this.reckonedCoins, record)
      : firstOfPair(record, this.reckonedCoins);
  }

  private get seriesTotal(): number {
    return Math.round(totalOfFutures(this.firstCost, this.record.orderCount, this.ladder.multipliers));
  }

  private calcTotalUsdt(): void {
    this.record.USDTLimit = this.seriesTotal;
    // No longer the user's own edit, or a later question would send the old total.
    this.derived(['USDTLimit']);
  }

  // Questions and answers

  /** Once the pair has had its answer, a question carries the full set unless it names another. */
  protected editBot(body: object = this.isReady ? this.pick(...CHOICES, ...LISTS) : this.editParams): Promise<void> {
    return super.editBot(body);
  }

  /**
   * The lists are suggested anew: what was typed there is given up, refused texts too. Multipliers that a person has set
   * stay, as do those that the bot had before: others would make it many times larger.
   */
  private suggestLists(): void {
    const {multiply} = this.ladder;
    const isOwn = this.edits.has('multiply') ? multiply.isInRange : this.hasGivenValues;
    for (const list of LISTS) this.ladder[list].reset();
    this.changed();
    void this.editBot(this.pick(...CHOICES, ...(isOwn ? (['multiply'] as const) : [])));
  }

  readonly setAI = (isAI: boolean): void => {
    this.change({smart: isAI ? SMART_TYPE.AI : SMART_TYPE.ADVANCED}, () => this.suggestLists());
  };

  /** The risk level. */
  readonly __actionClick = (partiality: number): void => {
    this.change({partiality}, () => this.suggestLists());
  };

  protected takeLimits(answer: Answer): void {
    this.model.take(answer, this.record.symbols);
    this.terms.take(answer);
    const {ranges} = this;
    for (const list of LISTS) ranges[list] = answer.range(`${list}Limit`, true) ?? ranges[list];
    ranges.orderCount = answer.range('orderCountLimit') ?? ranges.orderCount;
    const {min, max} = answer.range('usdtLimit') ?? ranges.usdt;
    ranges.usdt = {min: Math.floor(min), max: Math.ceil(Math.max(max, this.terms.available))};
  }

  protected takeValues(answer: Answer): void {
    const amount = this.record.usdt;
    answer.put('usdt', Math.round);
    answer.fill('orderCount', ...LISTS, 'profitCall', 'marginCall', 'leverage');
    answer.fill('smart', 'partiality', 'state', 'side');
    if (!this.hasBothLegs || this.record.usdt !== amount) {
      answer.fill('qtys');
      this.splitAt = this.legPrices;
    } else if (this.hasMoved) {
      // An amount that stays keeps its quantities, which the service may split a little differently each time, until the
      // prices have moved: then it buys others. Those of a copied bot are of its own day. A running one keeps its own.
      if (this.keepsAmount) this.splitAt = this.legPrices;
      else this.calcQtys();
    }
    // An amount that was typed before the prices were known has no quantities yet.
    if (!this.hasBothLegs && !this.keepsAmount) this.calcQtys();
    this.record.USDTLimit = this.seriesTotal;
  }

  /** Here both the amount and the total are shown in dollars. */
  protected get otherSizes(): readonly RecordKey[] {
    return [];
  }

  protected _getSymbolsPrice(): Promise<void> {
    return this.getSymbolsPrice(undefined, true);
  }

  // Checks and orders

  /** A running bot keeps an amount that its pair no longer allows. */
  private get keepsAmount(): boolean {
    return this.isEdit && this.record.usdt === this.orginInfo?.usdt;
  }

  private get hasBothLegs(): boolean {
    const {qtys} = this.record;
    return qtys.length === this.leastCoins && qtys.every((quantity) => quantity > 0);
  }

  protected checkMinBalance(purpose: Purpose): boolean {
    return this.allHold([
      {
        fails: () => purpose === 'launch' && this.legs.some(({price}) => !(price > 0)),
        text: () => ['trade_bot_price_error'],
      },
      ...this.terms.checks(purpose),
      ...rangeChecks(this.usdt, 'trade_bot_usdt_spot'),
      this.bothLegsCheck,
    ]);
  }

  /** With an amount that buys nothing of one coin, the bot would only bet on the other. */
  private get bothLegsCheck(): Check {
    const {record, model} = this;
    const least = Math.ceil(Math.max(...record.symbols.map((symbol) => model.getValPrice(symbol))));
    return {
      fails: () => !this.hasBothLegs,
      text: () => ['trade_bot_usdt_spot_morethan', numberText(least)],
      focus: this.usdt,
    };
  }

  protected checkInputParams(): boolean {
    const {ladder} = this;
    return this.allHold([...ladder.checksOf('orderCount', 'multiply', 'margin', 'profit'), ladder.stopLossCheck]);
  }

  protected isCovered(order: VOStrategy): Promise<boolean> {
    return this.terms.covers(order);
  }

  protected prepareOrder(order: VOStrategy, purpose: Purpose): void {
    this.ladder.prepareOrder(order, purpose);
  }

  /** One bot for both coins. */
  protected create(order: VOStrategy): Promise<RespWrite> {
    return WebInterfaceManager.getCreateRobot(order);
  }
}
