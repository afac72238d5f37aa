import type {Check} from './checks';
import type {BotForm} from './BotForm';

const LEAST_COINS = 2;
const MOST_COINS = 10;

/**
 * The two to ten coins of one bot, chosen one at a time by their names without "USDT". What a family keeps for each
 * coin, such as its weight, it adds and removes itself, at the same index.
 */
export class Basket {
  constructor(private readonly form: BotForm) {}

  get isFull(): boolean {
    return this.form.coins.length >= MOST_COINS;
  }

  /** For a launch and an update. */
  readonly hasEnough: Check = {
    fails: () => this.form.coins.length < LEAST_COINS,
    text: () => ['trade_rebalancing_lessthan_symbol'],
  };

  /** Whether the coin may be added; else a toast says why not. */
  admits(coin: string): boolean {
    return this.form.allHold([
      {fails: () => this.form.coins.includes(coin), text: () => ['trade_rebalancing_duplicate_symbol']},
      {fails: () => this.isFull, text: () => ['trade_bot_coins_most', MOST_COINS]},
    ]);
  }

  /** Appends the coin, if the basket admits it at this moment. */
  add(coin: string): boolean {
    if (!this.admits(coin)) return false;
    this.form.change({symbols: [...this.form.record.symbols, `${coin}USDT`]});
    return true;
  }

  /** Gives the index that the coin had, or nothing when it stays: the last two can't be removed. */
  remove(coin: string): number | undefined {
    const {coins, record} = this.form;
    const index = coins.indexOf(coin);
    if (index < 0 || !this.form.allHold([{...this.hasEnough, fails: () => coins.length <= LEAST_COINS}]))
      return undefined;
    this.form.change({symbols: record.symbols.filter((_, at) => at !== index)});
    return index;
  }
}
