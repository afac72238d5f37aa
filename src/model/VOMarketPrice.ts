import {fitted, type ServerObject} from './fitting';
import {VOBase} from './VOBase';

/** The figures of one symbol. */
export interface Ticker {
  /** A pair written together ("BTCUSDT"), or the coins of a convergence pair ("BTC/ETH"). */
  s: string;
  c: number;
  /** The change over 24 hours in percent. */
  P: number;
  /** The volume over 24 hours in the quote unit. */
  q: number;
  /** Ordering figures of the hot convergence pairs. */
  hp: string | number;
  tp: string | number;
  /** The board of the symbol; shown when above 0. */
  ty: number;
  /** The board under which a board entry arrived. */
  board: string;
  isCollection: boolean;
  /** Flips each time the figures change between two polls; it doesn't say that they changed. */
  isChange: boolean;
}

export class VOMarketPrice extends VOBase implements Ticker {
  s = '';
  c = 0;
  P = 0;
  q = 0;
  hp: string | number = '';
  tp: string | number = '';
  ty = -1;
  board = '';
  isCollection = false;
  isChange = false;

  constructor(row?: ServerObject) {
    super();
    this.setClassName('VOMarketPrice');
    if (!row) return;
    // Field by field: hundreds of tickers are read every few seconds, and `fill` takes several times as long.
    this.s = fitted(this.s, row.s);
    this.c = fitted(this.c, row.c);
    this.P = fitted(this.P, row.P);
    this.q = fitted(this.q, row.q);
    this.hp = fitted(this.hp, row.hp);
    this.tp = fitted(this.tp, row.tp);
    this.ty = fitted(this.ty, row.ty);
    this.board = fitted(this.board, row.board);
    this.isCollection = fitted(this.isCollection, row.isCollection);
    this.isChange = fitted(this.isChange, row.isChange);
  }

  cloneTo(): VOMarketPrice {
    const copy = new VOMarketPrice();
    this.copyTO(copy);
    return copy;
  }
}

/** What a chooser of coins answers with. */
export interface ChosenSymbol {
  /** The coin, without "USDT". */
  result: string;
  /** Its last price. */
  price: number;
  marketInfo: VOMarketPrice;
}
