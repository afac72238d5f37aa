import {onAccountChange} from '../../core/accountGuard';
import {ExStorage} from '../../core/ExStorage';
import {typedSymbol} from '../../core/helpers/copiedTexts';
import {knownUser} from '../../core/helpers/userExchange';
import {NIM_APPMODEL} from '../../core/registry';
import {MarketPricePageType} from '../../core/tables/markets';
import {otherSeat} from '../../core/tables/thousandCoins';
import {entriesOf} from '../../model/parsing';
import {applicationName} from '../../platform/appInfo';
import {VOMarketPrice} from '../../model/VOMarketPrice';

export {MarketPricePageType, VOMarketPrice};

const DEFAULT_FAVOURITES = ['BTCUSDT', 'ETHUSDT', 'BNBUSDT', 'DOTUSDT', 'SOLUSDT'];
const MAX_MOVERS = 15;

const coinOf = (symbol: string) => symbol.replace('USDT', '');
const sameCoin = (symbol: string, coin: string) => coinOf(symbol.toUpperCase()) === coin;
const toTickers = (rows: unknown) =>
  entriesOf(rows)
    .map((row) => new VOMarketPrice(row))
    .filter(({s}) => s !== '');

const favouritesOf = (tickers: VOMarketPrice[]) => tickers.filter(({isCollection}) => isCollection);
const hotOf = (tickers: VOMarketPrice[]) => tickers.filter(({s}) => NIM_APPMODEL.CommonState.getHotSymbol(coinOf(s)));
const gainersOf = (tickers: VOMarketPrice[]) => tickers.sort((a, b) => Number(b.P) - Number(a.P)).slice(0, MAX_MOVERS);
const losersOf = (tickers: VOMarketPrice[]) => tickers.sort((a, b) => Number(a.P) - Number(b.P)).slice(0, MAX_MOVERS);

/**
 * Prices of the user's exchange: the tickers, the hot convergence pairs and the boards. The lists given out
 * hold the model's own entries (but for a single board), so a mark that a page sets on an entry is kept.
 */
export class MarketModelState {
  /** Each symbol's figures before the last fill, for the change marks. */
  private _preMarketPrice: Record<string, VOMarketPrice> = {};
  private _catMarketPriceTitle: Record<string, VOMarketPrice> = {};
  private _catMarketPriceDetail: Record<string, VOMarketPrice[]> = {};
  /** The tickers that came last, of whichever market. */
  private _marketPrice: VOMarketPrice[] = [];
  private _spotPrice: VOMarketPrice[] = [];
  private _futurePrice: VOMarketPrice[] = [];
  private _marketHotPrice: VOMarketPrice[] = [];

  constructor() {
    onAccountChange(() => this.dispose());
  }

  get marketPrice(): VOMarketPrice[] {
    return this._marketPrice;
  }

  /** The last tickers of one market: some coins trade on the other only, and all at other prices. */
  tickersOf(isFuture: boolean): VOMarketPrice[] {
    return isFuture ? this._futurePrice : this._spotPrice;
  }

  /** A pair's last price on one market: 0 while it isn't known. */
  priceOf(pair: string, isFuture: boolean): number {
    const tickers = this.tickersOf(isFuture);
    const named = (name: string) => tickers.find(({s}) => s === name)?.c;
    return Number(named(pair) || named(otherSeat(pair))) || 0;
  }

  setMarketPrice(tickers: VOMarketPrice[], isFuture = true): void {
    // The old entries leave the list, so they need no copies.
    for (const entry of this._marketPrice) this._preMarketPrice[entry.s] = entry;
    this._marketPrice = tickers;
    if (isFuture) this._futurePrice = tickers;
    else this._spotPrice = tickers;
  }

  /** Takes a list of the service and marks the favourites in it. */
  parsePricesServicee(rows?: unknown, isFuture = true): void {
    if (!rows) return;
    this.setMarketPrice(toTickers(rows), isFuture);
    this.readMyMarketPrice();
  }

  private keepSnapshot(entries: VOMarketPrice[]): void {
    for (const entry of entries) this._preMarketPrice[entry.s] = entry.cloneTo();
  }

  get preMarketPrice(): Record<string, VOMarketPrice> {
    return this._preMarketPrice;
  }

  get myMarketPrice(): VOMarketPrice[] {
    return favouritesOf(this._marketPrice);
  }

  /** Favourites are kept per user; 0 stands for nobody. */
  private get favouritesKey(): string {
    return `${applicationName}myMarketPrice${knownUser()?.id ?? 0}`;
  }

  /** The symbols that the device keeps; the default ones while it keeps none. */
  private get favourites(): string[] {
    const stored = ExStorage.instance.getSSDValue<string>(this.favouritesKey);
    try {
      const kept = entriesOf(JSON.parse(stored ?? '[]')).filter((entry) => entry?.isCollection);
      if (kept.length) return kept.map(({s}) => s);
    } catch {
      // An unreadable text holds none.
    }
    return DEFAULT_FAVOURITES;
  }

  setMyMarketPrice({s, isCollection}: Pick<VOMarketPrice, 's' | 'isCollection'>): void {
    for (const entry of this.allTickers) if (entry.s === s) entry.isCollection = isCollection;
    this.writeMyMarketPrice();
  }

  /** The list may hold only some symbols (one board, one price range): favourites outside it stay. */
  writeMyMarketPrice(): void {
    const tickers = this.allTickers;
    const listed = new Set(tickers.map(({s}) => s));
    const symbols = [
      ...new Set(favouritesOf(tickers).map(({s}) => s)),
      ...this.favourites.filter((s) => !listed.has(s)),
    ];
    ExStorage.instance.setSSDValue(this.favouritesKey, JSON.stringify(symbols.map((s) => ({s, isCollection: true}))));
  }

  /** Marks the favourites, or the default ones while none of the user's own is listed. */
  readMyMarketPrice(): void {
    const mark = (symbols: string[]) => {
      const entries = this._marketPrice.filter(({s}) => symbols.includes(s));
      for (const entry of entries) entry.isCollection = true;
      return entries.length;
    };
    if (!mark(this.favourites)) mark(DEFAULT_FAVOURITES);
  }

  getMarketPriceBySymbol(symbol: string): VOMarketPrice | undefined {
    const isWanted = ({s}: VOMarketPrice) => s === symbol;
    return this._marketPrice.find(isWanted) ?? this.allTickers.find(isWanted);
  }

  private get allTickers(): VOMarketPrice[] {
    return [...this._futurePrice, ...this._spotPrice];
  }

  /** The rows of a list. One that doesn't name its market gets the tickers that came last. */
  getCurrMakePrice(
    pageType?: string,
    searchText?: string,
    board?: string | number,
    isFuture?: boolean,
  ): VOMarketPrice[] {
    const tickers = isFuture === undefined ? this._marketPrice : this.tickersOf(isFuture);
    switch (pageType) {
      case MarketPricePageType.MyMarket:
        return favouritesOf(tickers);
      case MarketPricePageType.Hot:
        return hotOf(tickers);
      case MarketPricePageType.Search:
        return this.fuzzyQuery(tickers, searchText);
      case MarketPricePageType.ConvergenceHot:
        return this._marketHotPrice;
      case MarketPricePageType.AllBoard:
        return this.allBoardPriceTitle;
      case MarketPricePageType.Board:
        return this.getBoardPriceList(board ?? '');
      case MarketPricePageType.Gainer:
        return gainersOf(tickers);
      case MarketPricePageType.Loser:
        return losersOf(tickers);
      default:
        return tickers;
    }
  }

  get gainerMarketPrice(): VOMarketPrice[] {
    return gainersOf(this._marketPrice);
  }

  get loserMarketPrice(): VOMarketPrice[] {
    return losersOf(this._marketPrice);
  }

  fuzzyQuery(list: VOMarketPrice[], text?: string): VOMarketPrice[] {
    const wanted = typedSymbol(text ?? '').toLowerCase();
    return list.filter(({s}) => s.toLowerCase().includes(wanted));
  }

  /** Whether a coin or pair is known: on the market's ticker list, by default the one that came last, or on a board. */
  fullQuery(symbol: string, isFuture?: boolean): boolean {
    const coin = coinOf(symbol.toUpperCase());
    const tickers = isFuture === undefined ? this._marketPrice : this.tickersOf(isFuture);
    return [tickers, ...Object.values(this._catMarketPriceDetail)].some((list) =>
      list.some(({s}) => sameCoin(s, coin)),
    );
  }

  get hotMarketPrice(): VOMarketPrice[] {
    return hotOf(this._marketPrice);
  }

  get hotSymbolArray(): string[] {
    return this.hotMarketPrice.map(({s}) => coinOf(s));
  }

  parseHotPricesServices(rows?: unknown): void {
    if (rows) this._marketHotPrice = toTickers(rows);
  }

  get marketHotPrice(): VOMarketPrice[] {
    return this._marketHotPrice;
  }

  /** Merges a reply that lists tickers by board. A symbol that leaves a board keeps its last entry there. */
  parseCatPricesServices(reply?: {data?: unknown} | null): void {
    Object.values(this._catMarketPriceDetail).forEach((entries) => this.keepSnapshot(entries));
    for (const [board, rows] of Object.entries(reply?.data ?? {})) {
      const entries = (this._catMarketPriceDetail[board] ?? []).slice();
      for (const entry of toTickers(rows)) {
        entry.board = board;
        const place = entries.findIndex(({s}) => s === entry.s);
        entries.splice(place < 0 ? entries.length : place, 1, entry);
      }
      if (!entries.length) continue;
      this._catMarketPriceDetail[board] = entries;
      this._catMarketPriceTitle[board] = entries[0];
    }
  }

  get allBoardPriceTitle(): VOMarketPrice[] {
    return Object.values(this._catMarketPriceTitle).sort((a, b) => Number(a.board) - Number(b.board));
  }

  getBoardPriceList(board: string | number): VOMarketPrice[] {
    return (this._catMarketPriceDetail[board] ?? []).map((entry) => entry.cloneTo());
  }

  /** The boards stay: they are the same for every user. */
  dispose(): void {
    this._marketPrice = [];
    this._spotPrice = [];
    this._futurePrice = [];
    this._marketHotPrice = [];
    this._preMarketPrice = {};
  }
}
