/** A symbol's figures of the last 24 hours. */
export class Price24hVo {
  s = '';
  /** The last price and the opening price. */
  c = 0;
  o = 0;
  /** The change in percent. */
  P = 0;
  h = 0;
  l = 0;
  ml = 0;
  /** The turnover in the quote coin, and the volume. */
  q = 0;
  v = 0;
}

export class Price24hVO extends Price24hVo {}
