import {isNarrow} from '../../core/helpers/screen';
import {MarketPricePageType} from '../../core/tables/markets';
import type {TextKey} from '../../i18n/textKey';
import {enumMarketPriceSort as Key} from './sortKeys';

export interface HeaderColumn {
  title: TextKey;
  /** Follows the title. */
  period?: TextKey;
  /** The sort keys in the order of presses. */
  keys: readonly [first: number, second: number];
  minWidth?: number;
  /** The column shows a title only. */
  isFixed?: boolean;
}

interface HeaderColumns {
  left: HeaderColumn[];
  right: HeaderColumn[];
}

const NAME: HeaderColumn = {title: 'common_symbol_name', keys: [Key.SymbolNameDown, Key.SymbolNameUp]};
const VOLUME: HeaderColumn = {title: 'marke_24h_volume', keys: [Key.VOLUME_TRADINGDOWN, Key.VOLUME_TRADINGUP]};
const BOARD: HeaderColumn = {title: 'trade_strategy_board', keys: [Key.BOARDDOWN, Key.BOARDUP]};
const PRICE: HeaderColumn = {title: 'trade_latest_price', keys: [Key.NewPriceDown, Key.NewPriceUp]};
const CHANGE: HeaderColumn = {title: 'home_marke_24h_updown', keys: [Key.OneDayDown, Key.OneDayUp], minWidth: 72};
const BOARD_NAME: HeaderColumn = {title: 'trade_strategy_board_name', keys: [Key.BOARDNAMEUP, Key.BOARDNAMEDOWN]};
const GAINERS: HeaderColumn = {...CHANGE, title: 'trade_strategy_up_crypto'};
const ATR: HeaderColumn = {
  title: 'trade_strategy_relative_atr',
  period: 'trade_strategy_relative_day7',
  keys: [Key.ATR_DOWN, Key.ATR_UP],
  minWidth: 82,
};
const LEVELS: HeaderColumn = {title: 'market_7d_High/Low', keys: [Key.UPRICE_DOWN, Key.UPRICE_UP]};
const RANGE: HeaderColumn = {
  title: 'market_range',
  keys: [Key.RANAGE_DOWN, Key.RANAGE_UP],
  minWidth: isNarrow ? undefined : 72,
};
const FIXED_PRICE: HeaderColumn = {...PRICE, isFixed: true};

const ALL: HeaderColumns = {left: [NAME, VOLUME], right: [PRICE, CHANGE]};
const SMALL: HeaderColumns = {left: [NAME], right: [PRICE, CHANGE]};
/** In a panel the four titles need all the room. */
const SMALL_PAIRS: HeaderColumns = {left: [NAME, BOARD], right: [PRICE, {...CHANGE, minWidth: undefined}]};

const COLUMNS: Partial<Record<string, HeaderColumns | null>> = {
  [MarketPricePageType.ConvergenceHot]: {left: [NAME, BOARD], right: [PRICE, {...CHANGE, minWidth: 115}]},
  [MarketPricePageType.AllBoard]: {left: [BOARD_NAME], right: [GAINERS]},
  [MarketPricePageType.Atr]: {left: [NAME], right: [PRICE, ATR]},
  [MarketPricePageType.ConvergenceAtr]: {left: [NAME], right: [FIXED_PRICE, ATR]},
  [MarketPricePageType.Range]: {left: [NAME, PRICE], right: [LEVELS, RANGE]},
  [MarketPricePageType.ConvergenceRange]: {left: [NAME, FIXED_PRICE], right: [LEVELS, RANGE]},
  [MarketPricePageType.Index]: null,
  [MarketPricePageType.Fluctuate]: null,
};

/** The columns above a list of the page type; nothing for a list without a header. */
export function headerColumns(pageType: string, isSmallMarket = false): HeaderColumns | null {
  if (isSmallMarket && pageType === MarketPricePageType.AllBoard) return null;
  if (isSmallMarket && pageType === MarketPricePageType.ConvergenceHot) return SMALL_PAIRS;
  const own = COLUMNS[pageType];
  if (own !== undefined) return own;
  return isSmallMarket ? SMALL : ALL;
}

/** A column goes from no order to its first key, its second, and back. A key of another column counts as none. */
export function randmSort(current: number, [first, second]: readonly [number, number]): number {
  if (current === first) return second;
  return current === second ? Key.InitValue : first;
}
