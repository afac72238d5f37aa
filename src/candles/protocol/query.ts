/** The values that the charting page finds in its address. */

/** What our page takes beyond the values that every copy does. Colours stand without their "#". */
export interface PageLook {
  riseColor: string;
  fallColor: string;
  lineColor: string;
  failedText: string;
  unknownText: string;
  emptyText: string;
  /** Sizes with their short words, as JSON; empty for English, whose words the page knows. */
  volumeUnits: string;
}

type Name =
  | 'exchange'
  | 'isFrozen'
  | 'language'
  | 'minmov'
  | 'pricescale'
  | 'platform'
  | 'kind'
  | 'symbol'
  | 'interval'
  | 'candlestickSet'
  | 'symbolinfo'
  | 'timezone'
  | 'utcoffset'
  | 'theme'
  | 'name'
  | 'apiUrl'
  | 'time';

export type PageQuery = Record<Name, string> & PageLook & {debug?: 'debug'};

/** A value's own "&" or "#" would end it. */
const encoded = (value: string) => encodeURI(value).replace(/[&#]/g, encodeURIComponent);

/** What follows the "?": each value behind an "&", the first one too. */
export const writeQuery = (query: PageQuery): string =>
  Object.entries(query)
    .map(([name, value]) => `&${name}=${encoded(value)}`)
    .join('');

/** A "+" is no space here: zones such as "Etc/GMT+5" have one. */
export const readQuery = (search: string): Partial<PageQuery> =>
  Object.fromEntries(new URLSearchParams(search.replaceAll('+', '%2B')));
