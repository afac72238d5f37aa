/*
 * Tests `RangeList` with the network replaced: what each kind of tab asks for, how the rows are
 * ordered, and what a failed or empty answer leaves. `answer` sets the reply for the loads that
 * follow it, and `coins` reads the order back from the feed.
 */
import {fillRegistry, LANAGER_STR} from '../../core/registry';
import {NetManager} from '../../net/NetManager';
import {enumMarketPriceSort as Key} from '../list/sortKeys';
import {RangeList} from './RangeList';

/**
 * No column, in either direction, sorts these rows as BTC, ADA, ETH, so that order shows that
 * nothing was sorted.
 */
const ROWS = [
  {s: 'BTCUSDT', p: '60000', a: 2, e: -1, r: 64000, u: 59000},
  {s: 'ADAUSDT', p: 0.4, a: 5, e: 1, r: 0.5, u: 0.3},
  {s: 'ETHUSDT', p: 2600, a: 3, e: 0, r: 2700, u: 2500},
];

const open = jest.spyOn(NetManager, 'open');
/**
 * The promise is made at each call of `open`, so a rejection doesn't exist before a load is there
 * to handle it.
 */
const answer = (reply: object | Error) =>
  open.mockImplementation(
    () =>
      ({
        answer: reply instanceof Error ? Promise.reject(reply) : Promise.resolve(reply),
        isOut: () => false,
        end: () => {},
      }) as never,
  );
const coins = (list: RangeList) => list.feed.ids.map((id) => id.replace('USDT', '')).join();

beforeAll(() =>
  fillRegistry({LANAGER_STR, NIM_APPMODEL: {isLogin: true, AuthState: {userInfo: {api: 'ok'}}} as never}),
);

test.each([
  ['Atr', 'v1/s/klines/indicators', {exchange: 'ok', future: false}],
  ['ConvergenceRange', 'v2/nas/auth/market/supportsRelative', {exchange: 'ok', future: true}],
])('%s asks %s', async (pageType, path, body) => {
  answer({code: 0, data: ROWS});
  await new RangeList(pageType).load(() => Key.InitValue);
  // The body is compared as text, so the order of its keys counts as well.
  expect(open).toHaveBeenLastCalledWith(path, JSON.stringify(body));
});

test('a load keeps the order of the answer unless a column is chosen; the third tap sorts by price', async () => {
  const list = new RangeList('Atr');
  answer({code: 0, data: ROWS});
  await list.load(() => Key.InitValue);
  const orders = [coins(list)];
  // `ATR_UP` puts `a` in falling order, 5, 3, 2, which is ADA, ETH, BTC. `InitValue` has no column
  // and falls back to the highest price first: 60000, 2600, 0.4.
  for (const key of [Key.ATR_UP, Key.RANAGE_DOWN, Key.SymbolNameDown, Key.UPRICE_DOWN, Key.InitValue]) {
    list.sort(key);
    orders.push(coins(list));
  }
  await list.load(() => Key.NewPriceDown);
  orders.push(coins(list));
  expect(orders).toEqual([
    ...['BTC,ADA,ETH', 'ADA,ETH,BTC', 'BTC,ETH,ADA', 'ADA,BTC,ETH', 'ADA,ETH,BTC', 'BTC,ETH,ADA', 'ADA,ETH,BTC'],
  ]);
});

test('only a first load that fails leaves nothing to show', async () => {
  const list = new RangeList('Range');
  answer(new Error('no network'));
  expect([await list.load(() => Key.InitValue), list.failure]).toEqual(['no network', 'no network']);
  answer({code: 0, data: ROWS});
  await list.load(() => Key.InitValue);
  // An accepted answer without rows must leave the three earlier ones in place, and so must the
  // failure after it.
  answer({code: 0, data: null});
  await list.load(() => Key.InitValue);
  answer(new Error('no network'));
  await list.load(() => Key.InitValue);
  expect([list.failure, coins(list)]).toEqual(['', 'BTC,ADA,ETH']);
});
