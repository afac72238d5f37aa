import {NIM_APPMODEL} from '../../core/registry';
import {TRADE_TYPE} from '../../core/tables/enums';
import {baseCoin, futuresSymbol, withoutThousand} from '../protocol/symbols';

/** `future` of a coin that only the futures market has. */
const FUTURES_ONLY = 2;

/**
 * A coin or pair as that market of the exchange names it. "1000" is the futures' prefix, unless the spot market lists
 * the coin with it, as it does 1000SATS. Until a list is known nothing is cut.
 */
export function marketSymbol(symbol: string, exchange: string, kind: string): string {
  if (kind === TRADE_TYPE.FUTURES) return futuresSymbol(symbol, exchange);
  const {_allExchangeSymbols, allSymbols} = NIM_APPMODEL.CommonState;
  const list = _allExchangeSymbols[exchange] ?? allSymbols;
  const isListed = list.some((record) => record.symbol === baseCoin(symbol) && record.future !== FUTURES_ONLY);
  return isListed || list.length === 0 ? symbol : withoutThousand(symbol);
}
