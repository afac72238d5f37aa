import {add} from '../../core/helpers/decimals';
import {NIM_APPMODEL} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {loadTickers} from '../../market/prices/priceRequests';
import {ensureSymbols} from '../../market/symbolList';
import type {VOStrategy} from '../../model/VOStrategy';
import {Toast} from '../../ui/Toast';
import type {FirstFigures} from '../../ui/Unread';
import type {Watched} from '../../ui/Watched';
import {amountsFor, launchedOrder, leastAmount, type PricedCoin} from '../orderSize';
import {namesOfRaised} from './raisedOrders';

interface LaunchForCoins {
  form: Watched & {readonly openSymbols: readonly string[]; readonly opening: FirstFigures};
  /** Tells the kind of the bots. */
  record: VOStrategy;
  /** The input of an order's amount, in USDT. */
  order: {readonly value: number};
  /** The smallest amount that can be typed, where the service starts no bot with less. */
  least?: () => number;
  /** All that a bot may hold after a first order of this many USDT. */
  total: (usdt: number) => number;
}

/**
 * The first orders of a launch for several coins. It names one amount for all of them, but the exchange trades in whole
 * steps, and a step of a dear coin may cost more.
 */
export class FirstOrders {
  /** What has been worked out since the form's last change: several figures on the screen are made of it. */
  private readonly reckoned = new Map<string, unknown>();

  constructor(private readonly launch: LaunchForCoins) {
    let wasPriced = true;
    launch.form.watch(() => {
      this.reckoned.clear();
      const isPriced = this.unpriced.length === 0;
      // Only now the form tells what starts.
      if (isPriced && !wasPriced) launch.form.opening.come();
      wasPriced = isPriced;
    });
  }

  private once<T>(name: string, reckon: () => T): T {
    if (!this.reckoned.has(name)) this.reckoned.set(name, reckon());
    return this.reckoned.get(name) as T;
  }

  /** Asks for the coins' steps and their latest prices. Those that the app has already count until then. */
  load(): void {
    const {form, record} = this.launch;
    void ensureSymbols().then(form.changed);
    void loadTickers({future: !record.isSpot}, form.changed);
  }

  private get coins(): PricedCoin[] {
    const {form, record} = this.launch;
    const {MarketState, CommonState} = NIM_APPMODEL;
    // A price alone doesn't tell what a step costs.
    const hasSteps = CommonState.allSymbols.length > 0;
    return form.openSymbols.map((symbol) => ({
      coin: symbol.replace('USDT', ''),
      price: hasSteps ? MarketState.priceOf(symbol, !record.isSpot) : 0,
    }));
  }

  /** What the first coin's bot buys of it; nothing while that can't be told. */
  get ofFirst(): {coin: string; quantity: number} | undefined {
    const {record, order} = this.launch;
    const [first] = this.coins;
    const quantity = first && order.value > 0 && amountsFor(record, order.value, [first])?.qty;
    return quantity ? {coin: first.coin, quantity} : undefined;
  }

  private get least(): number {
    return this.launch.least?.() ?? 0;
  }

  /** By coin, in USDT: nothing for a coin without a price. */
  private get all(): [coin: string, usdt: number | undefined][] {
    const {record, order} = this.launch;
    return this.once('all', () =>
      this.coins.map((each) => [each.coin, launchedOrder(record, order.value, each, this.least)]),
    );
  }

  /** The coins without a price by which their orders go. */
  private get unpriced(): string[] {
    return this.all.flatMap(([coin, usdt]) => (usdt === undefined ? [coin] : []));
  }

  /** What the bots of all coins hold at most, in USDT: 0 while an amount or a price is missing. */
  get needOfAll(): number {
    const {form, order, total} = this.launch;
    return this.once('need', () => {
      const orders = this.all.flatMap(([, usdt]) => usdt ?? []);
      const isKnown = order.value > 0 && orders.length === form.openSymbols.length;
      return isKnown ? orders.reduce((sum, usdt) => add(sum, total(usdt)), 0) : 0;
    });
  }

  /** The coins that start with more than was typed, by a dollar at least: "BTC $60, BNB $56". */
  get raised(): string {
    const {value} = this.launch.order;
    if (!(value > 0 && value >= this.least)) return '';
    return namesOfRaised(this.all.flatMap(([coin, usdt = 0]) => (usdt - value >= 1 ? [[coin, usdt]] : [])));
  }

  /** The amount that no coin's smallest order exceeds. The service refuses a spot order that is too small. */
  get leastForAll(): number {
    return this.once('least', () => Math.max(0, ...this.coins.map((coin) => leastAmount(this.launch.record, [coin]))));
  }

  /**
   * False while a price is missing: nobody could tell what would start. It is asked for again, which is told. What is
   * compared with the prices needs them also where an order is an amount.
   */
  arePriced(isCompared = false): boolean {
    const unpriced = isCompared ? this.coins.flatMap(({coin, price}) => (price > 0 ? [] : [coin])) : this.unpriced;
    if (unpriced.length === 0) return true;
    Toast.show(LANAGER_STR('trade_batch_prices_missing', unpriced.join(', ')));
    this.load();
    return false;
  }
}
