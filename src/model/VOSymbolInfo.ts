/** A pair's trading rules as the parameter suggestions bring them. */
export class VOSymbolInfo {
  price = 0;
  atr = 0;
  /** Decimals of the quantity. */
  accuracy = 0;
  symbol = '';
  /** The smallest order quantity. */
  minqty = 0;
  /** The quantity step. */
  val = 0;
}
