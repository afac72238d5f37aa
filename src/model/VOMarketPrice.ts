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

  constructor(row?: object) {
    super();
    this.setClassName('VOMarketPrice');
    if (row) this.fill(row, this);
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
