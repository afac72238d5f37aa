/*
 * Tests the logic behind the price lists without drawing anything: the sort order per page and
 * key, the cycle of header presses, the change marks, and which listeners a PriceFeed tells about
 * a delivery. Small hand-made records stand in for market data, with figures chosen so that
 * competing sort rules give different orders.
 */
import {MarketPricePageType as Page} from '../../core/tables/markets';
import {markChanges} from '../prices/changeMarks';
import {headerColumns, randmSort} from './headerColumns';
import {PriceFeed} from './PriceFeed';
import {_sortMarketPriceList} from './priceOrder';
import {enumMarketPriceSort as Key} from './sortKeys';
import {VOMarketPrice} from '../../model/VOMarketPrice';

const record = (s: string, fields: Partial<VOMarketPrice> = {}) => new VOMarketPrice({s, c: 1, ...fields});

test.each<[what: string, page: string, key: number, order: string]>([
  ['volume, the largest first', Page.UsdtMarket, Key.InitValue, 'B C A'],
  ['the largest loss of losers', Page.Loser, Key.InitValue, 'A C B'],
  ['the smallest price first', Page.UsdtMarket, Key.NewPriceDown, 'A B C'],
  ['the scaled price of pairs', Page.ConvergenceHot, Key.NewPriceDown, 'C B A'],
  ['the rank of pairs, equal ones by their second figure', Page.ConvergenceHot, Key.InitValue, 'A C B'],
  ['the largest volume for a key of other lists', Page.UsdtMarket, Key.ATR_UP, 'B C A'],
  ['boards upwards, the others last', Page.AllBoard, Key.BOARDNAMEDOWN, 'B C A'],
  ['boards downwards, the others last', Page.AllBoard, Key.BOARDNAMEUP, 'C B A'],
])('sorts by %s', (_what, page, key, order) => {
  // Each field ranks the three differently: c rises from A to C, while tp falls 100, 5, 4. Boards
  // 2 and 16 would swap places if compared as text, and board 0 goes last in both directions.
  const records = [
    record('A', {c: 9, P: -3, q: 1, tp: 100, hp: 1, board: '0'}),
    record('B', {c: 10, P: 2, q: 30, tp: 5, hp: 1, board: '2'}),
    record('C', {c: 11, P: 0, q: 4, tp: 4, hp: 7, board: '16'}),
  ];
  // Makes the tp of B equal to that of C, 4, so hp has to decide: C with 7 comes before B with 1.
  if (key === Key.InitValue && page === Page.ConvergenceHot) records[1]!.tp = records[2]!.tp;
  expect(
    _sortMarketPriceList(records, page, key)
      .map(({s}) => s)
      .join(' '),
  ).toBe(order);
});

test('presses lead a column through both orders and back; another column starts anew', () => {
  const keys = [Key.NewPriceDown, Key.NewPriceUp] as const;
  // Each step presses once more from the last key seen, so three presses from -1 must end at -1
  // again.
  const presses = [0, 1, 2].reduce((seen, _press) => [...seen, randmSort(seen.at(-1)!, keys)], [-1]);
  expect(presses).toEqual([-1, Key.NewPriceDown, Key.NewPriceUp, -1]);
  expect(randmSort(Key.OneDayUp, keys)).toBe(Key.NewPriceDown);
  expect(headerColumns(Page.AllBoard)?.left[0]?.keys[0]).toBe(Key.BOARDNAMEUP);
  expect([headerColumns(Page.Index), headerColumns(Page.AllBoard, true)]).toEqual([null, null]);
});

test('a change mark flips when a figure moved, however often the delivery is read', () => {
  const previous = {A: record('A', {isChange: true}), B: record('B', {isChange: true})};
  const records = [record('A'), record('B', {c: 2}), record('C')];
  markChanges(records, previous);
  // The second call must change nothing. B flips from the previous true to false because c went
  // from 1 to 2; flipping its own mark again would give true.
  markChanges(records, previous);
  expect(records.map(({isChange}) => isChange)).toEqual([true, false, false]);
});

test('a delivery is told to the rows that moved, and to the list when the order changed', () => {
  const feed = new PriceFeed([record('A'), record('B'), record('C')]);
  const told: string[] = [];
  feed.onOrder(() => told.push('order'));
  for (const id of ['A', 'B', 'C']) feed.onRow(id, () => told.push(id));
  // Kept to check below that an unchanged order leaves the very same array in place.
  const {ids} = feed;

  // B moves from 1 to 2. The 0 of C counts as a dropped price, so its row isn't told.
  feed.show([record('A'), record('B', {c: 2}), record('C', {c: 0})]);
  expect(told).toEqual(['B']);
  expect(feed.ids).toBe(ids);
  expect(feed.get('B').c).toBe(2);

  told.length = 0;
  // One row fewer always takes the path that tells the list, while B stays at 2 and its row hears
  // nothing.
  feed.show([record('B', {c: 2}), record('A')]);
  expect(told).toEqual(['order']);
  expect(feed.ids).toEqual(['B', 'A']);

  // Rows that aren't drawn change places without a word, until one of them comes among those that are.
  const show = (symbols: string) => feed.show([...symbols].map((s) => record(s, {c: s === 'B' ? 2 : 1})));
  // X and Y have no row listener, so they count as out of sight.
  show('BAXY');
  told.length = 0;
  show('BAYX');
  expect([told, feed.ids.join('')]).toEqual([[], 'BAYX']);
  // Y now takes the place of A, which has a listener, so the list must be told.
  show('BYAX');
  expect(told).toEqual(['order']);
});
