import {ownExchange} from '../../core/helpers/userExchange';
import {ErrorCode} from '../../core/tables/errorCodes';
import {MarketPricePageType} from '../../core/tables/markets';
import {errorText} from '../../i18n/lookup';
import {entriesOf, shapedLike} from '../../model/fitting';
import {firstAnswer} from '../../net/firstAnswer';
import {failureText} from '../../net/NetFailure';
import {routes_path} from '../../net/routes';
import {RowFeed} from '../../ui/live/RowFeed';
import {Watched} from '../../ui/Watched';
import {enumMarketPriceSort as Key} from '../list/sortKeys';

export const RANGE_ROW_HEIGHT = 48;

/** The last 7 days of a coin, or of a pair such as "ETH/BTC", which is priced in its second coin. */
const NO_RANGE = {
  s: '',
  /** The price. */
  p: 0,
  /** The average true range in percent of the price. */
  a: 0,
  /** Where the price stands: -1 low, 0 in the middle, 1 high. */
  e: 0,
  /** The levels above and below the price. */
  r: 0,
  u: 0,
};
export type RangeRow = typeof NO_RANGE;

class RangeFeed extends RowFeed<RangeRow> {
  constructor() {
    super(RANGE_ROW_HEIGHT);
  }

  protected idOf({s}: RangeRow): string {
    return s;
  }

  /** A price that dropped out leaves the last one standing. */
  protected hasMoved(drawn: RangeRow | undefined, next: RangeRow): boolean {
    return (
      next.p !== 0 && (!drawn || (Object.keys(NO_RANGE) as (keyof RangeRow)[]).some((key) => drawn[key] !== next[key]))
    );
  }
}

const SORTED_BY: Partial<Record<number, [field: keyof RangeRow, direction: 1 | -1]>> = {
  [Key.SymbolNameDown]: ['s', 1],
  [Key.SymbolNameUp]: ['s', -1],
  [Key.NewPriceDown]: ['p', 1],
  [Key.ATR_DOWN]: ['a', 1],
  [Key.ATR_UP]: ['a', -1],
  [Key.RANAGE_DOWN]: ['e', 1],
  [Key.RANAGE_UP]: ['e', -1],
  [Key.UPRICE_DOWN]: ['u', 1],
  [Key.UPRICE_UP]: ['u', -1],
};

/** Rows by a key of the header; without one, the highest price first. */
function sortedRanges(rows: readonly RangeRow[], key: number): RangeRow[] {
  const [field, direction] = SORTED_BY[key] ?? ['p', -1];
  const compare = (one: string | number, other: string | number) =>
    typeof one === 'string' ? one.localeCompare(String(other)) : one - Number(other);
  return [...rows].sort((one, other) => direction * compare(one[field], other[field]));
}

const {ConvergenceAtr, ConvergenceRange, Range} = MarketPricePageType;

/** The coins or pairs of a market tab, by how far they move or where they stand in the range of 7 days. */
export class RangeList extends Watched {
  readonly feed = new RangeFeed();
  readonly isOfPairs: boolean;
  /** The levels are shown, in place of the average range. */
  readonly hasLevels: boolean;
  /** Why there are no rows yet, after a load that failed. */
  failure = '';
  isLoaded = false;

  constructor(pageType: string) {
    super();
    this.isOfPairs = pageType === ConvergenceAtr || pageType === ConvergenceRange;
    this.hasLevels = pageType === Range || pageType === ConvergenceRange;
  }

  /** The rows come in the service's order unless a key is chosen by then. Gives the text of a failure. */
  async load(sortKey: () => number): Promise<string | undefined> {
    const path = this.isOfPairs ? routes_path.v2_nas_auth_market_supportsRelative : routes_path.v1_s_klines_indicators;
    let failure: string | undefined;
    try {
      const {code, data} = await firstAnswer(path, {exchange: ownExchange(), future: this.isOfPairs});
      const rows = entriesOf(data).map((entry) => shapedLike(NO_RANGE, entry));
      if (code !== ErrorCode.OK) failure = errorText(code);
      // An empty answer says nothing of the rows that are shown.
      else if (rows.length > 0) this.feed.show(sortKey() === Key.InitValue ? rows : sortedRanges(rows, sortKey()));
    } catch (error) {
      failure = failureText(error);
    }
    this.isLoaded ||= !failure;
    this.failure = this.isLoaded ? '' : failure!;
    this.changed();
    return failure;
  }

  sort(key: number): void {
    this.feed.show(sortedRanges(this.feed.list, key));
  }
}
