import {onAccountChange} from '../../core/accountGuard';
import {errorText} from '../../i18n/lookup';
import {entriesOf, isList, shapedLike} from '../../model/fitting';
import {failureText, netFailure} from '../../net/NetFailure';
import {codedReply} from '../../net/standardCourse';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';

const TETHER = 'USDT';

interface Support {
  /** The usual move in percent, and the price in USDT. 0 where the service knows none. */
  atr: number;
  price: number;
}

const coinOf = (pair: string): string => pair.replace(TETHER, '').toUpperCase();

/** Each coin with its entry in a reply. One that the reply lacks has no figures, and isn't asked for again. */
const byCoin = <T extends object>(coins: readonly string[], list: unknown, none: T): [string, T][] => {
  if (!isList(list)) throw netFailure({gotAnswer: true});
  const found = new Map(entriesOf(list).map((entry) => [coinOf(String(entry.symbol ?? '')), shapedLike(none, entry)]));
  return coins.map((coin) => [coin, found.get(coin) ?? none]);
};

/** What the pages of rebalancing bots know of the coins, whose names have no "USDT", and the tab that was shown last. */
export class RebalancingState {
  /** In USDT, for each coin. */
  static readonly MIN_TOTAL_USDT = 60;

  currPageType = '0';
  private readonly Atrs = new Map<string, Support>();
  private readonly MarketCapUsd = new Map<string, number>();

  constructor() {
    onAccountChange(() => {
      this.currPageType = '0';
      this.Atrs.clear();
      this.MarketCapUsd.clear();
    });
  }

  static getSymbolName(coin: string): string {
    return `${coin}${TETHER}`;
  }

  getAtr(coin: string): number {
    return this.Atrs.get(coin)?.atr ?? 0;
  }

  /** Nothing while it isn't known. */
  getPrice(coin: string): number | undefined {
    return coin === TETHER ? 1 : this.Atrs.get(coin)?.price || undefined;
  }

  getMarketCapUsd(coin: string): number {
    return this.MarketCapUsd.get(coin) ?? 0;
  }

  /** Whether the figures by which a coin is weighted have been loaded. */
  knows(coin: string): boolean {
    return this.Atrs.has(coin) && this.MarketCapUsd.has(coin);
  }

  /** Loads the coins' figures. Gives the text of a failure; what has arrived besides is kept. */
  async load(coins: readonly string[]): Promise<string | undefined> {
    const loads = await Promise.allSettled([this.loadAtrs(coins), this.loadMarketCaps(coins)]);
    const failed = loads.find((load) => load.status === 'rejected');
    if (!failed) return undefined;
    const {reason} = failed;
    return typeof reason?.code === 'number' ? errorText(reason.code) : failureText(reason);
  }

  private async loadAtrs(coins: readonly string[]): Promise<void> {
    const pairs = coins.map(RebalancingState.getSymbolName);
    const list =
      pairs.length === 1
        ? [{...(await WebInterfaceManager.support(pairs[0]!, 'spot')), symbol: pairs[0]}]
        : (await WebInterfaceManager.supports(pairs, 'spot')).data;
    for (const [coin, support] of byCoin(coins, list, {atr: 0, price: 0})) this.Atrs.set(coin, support);
  }

  private async loadMarketCaps(coins: readonly string[]): Promise<void> {
    const reply = await codedReply<{data?: unknown}>('v1/symbolDetail', {
      symbols: coins.map(RebalancingState.getSymbolName),
    });
    if (reply.code !== 0) throw reply;
    for (const [coin, {marketCapUsd}] of byCoin(coins, reply.data, {marketCapUsd: 0})) {
      this.MarketCapUsd.set(coin, marketCapUsd);
    }
  }
}
