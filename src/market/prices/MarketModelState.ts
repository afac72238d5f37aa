import {ExStorage} from '../../core/ExStorage';
import {NIM_APPMODEL} from '../../core/registry';
import {MarketPricePageType} from '../../core/tables/markets';
import {entriesOf} from '../../model/parsing';
import {applicationName} from '../../platform/appInfo';
import {VOMarketPrice} from './VOMarketPrice';

export {MarketPricePageType, VOMarketPrice};

const DEFAULT_FAVOURITES = ['BTCUSDT', 'ETHUSDT', 'BNBUSDT', 'DOTUSDT', 'SOLUSDT'];
const MAX_MOVERS = 15;

const coinOf = (symbol: string) => symbol.replace('USDT', '');
const sameCoin = (symbol: string, coin: string) => coinOf(symbol.toUpperCase()) === coin;
const toTickers = (rows: unknown) =>
  entriesOf(rows)
    .map((row) => new VOMarketPrice(row))
    .filter(({s}) => s !== '');

/**
 * Prices of the user's exchange: the tickers, the hot convergence pairs and the boards. The lists given out
 * hold the model's own entries (but for a single board), so a mark that a page sets on an entry is kept.
 */
export class MarketModelState {
  /** Each symbol's figures before the last fill, for the change marks. */
  private _preMarketPrice: Record<string, VOMarketPrice> = {};
  private _catMarketPriceTitle: Record<string, VOMarketPrice> = {};
  private _catMarketPriceDetail: Record<string, VOMarketPrice[]> = {};
  private _marketPrice: VOMarketPrice[] = [];
  private _marketHotPrice: VOMarketPrice[] = [];

  get marketPrice(): VOMarketPrice[] {
    return this._marketPrice;
  }

  setMarketPrice(tickers: VOMarketPrice[]): void {
    // The old entries leave the list, so they need no copies.
    for (const entry of this._marketPrice) this._preMarketPrice[entry.s] = entry;
    this._marketPrice = tickers;
  }

  /** Takes a list of the service and marks the favourites in it. */
  parsePricesServicee(rows?: unknown): void {
    if (!rows) return;
    this.setMarketPrice(toTickers(rows));
    this.readMyMarketPrice();
  }

  private keepSnapshot(entries: VOMarketPrice[]): void {
    for (const entry of entries) this._preMarketPrice[entry.s] = entry.cloneTo();
  }

  get preMarketPrice(): Record<string, VOMarketPrice> {
    return this._preMarketPrice;
  }

  get myMarketPrice(): VOMarketPrice[] {
    return this._marketPrice.filter(({isCollection}) => isCollection);
  }

  /** Favourites are kept per user; 0 stands for nobody. */
  private get favouritesKey(): string {
    return `${applicationName}myMarketPrice${NIM_APPMODEL.AuthState.userInfo?.id ?? 0}`;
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
    const entry = this.getMarketPriceBySymbol(s);
    if (entry) entry.isCollection = isCollection;
    this.writeMyMarketPrice();
  }

  /** The list may hold only some symbols (one board, one price range): favourites outside it stay. */
  writeMyMarketPrice(): void {
    const listed = new Set(this._marketPrice.map(({s}) => s));
    const symbols = [...this.myMarketPrice.map(({s}) => s), ...this.favourites.filter((s) => !listed.has(s))];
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
    return this._marketPrice.find(({s}) => s === symbol);
  }

  getCurrMakePrice(pageType?: string, searchText?: string, board?: string | number): VOMarketPrice[] {
    switch (pageType) {
      case MarketPricePageType.MyMarket:
        return this.myMarketPrice;
      case MarketPricePageType.Hot:
        return this.hotMarketPrice;
      case MarketPricePageType.Search:
        return this.fuzzyQuery(this._marketPrice, searchText);
      case MarketPricePageType.ConvergenceHot:
        return this._marketHotPrice;
      case MarketPricePageType.AllBoard:
        return this.allBoardPriceTitle;
      case MarketPricePageType.Board:
        return this.getBoardPriceList(board ?? '');
      case MarketPricePageType.Gainer:
        return this.gainerMarketPrice;
      case MarketPricePageType.Loser:
        return this.loserMarketPrice;
      default:
        return this._marketPrice;
    }
  }

  get gainerMarketPrice(): VOMarketPrice[] {
    return this._marketPrice.sort((a, b) => Number(b.P) - Number(a.P)).slice(0, MAX_MOVERS);
  }

  get loserMarketPrice(): VOMarketPrice[] {
    return this._marketPrice.sort((a, b) => Number(a.P) - Number(b.P)).slice(0, MAX_MOVERS);
  }

  fuzzyQuery(list: VOMarketPrice[], text?: string): VOMarketPrice[] {
    const wanted = (text ?? '').toLowerCase();
    return list.filter(({s}) => s.toLowerCase().includes(wanted));
  }

  /** Whether a coin or pair is known, on the ticker list or on a board. */
  fullQuery(symbol: string): boolean {
    const coin = coinOf(symbol.toUpperCase());
    return [this._marketPrice, ...Object.values(this._catMarketPriceDetail)].some((list) =>
      list.some(({s}) => sameCoin(s, coin)),
    );
  }

  get hotMarketPrice(): VOMarketPrice[] {
    return this._marketPrice.filter(({s}) => NIM_APPMODEL.CommonState.getHotSymbol(coinOf(s)));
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
    this._marketHotPrice = [];
    this._preMarketPrice = {};
  }
}
