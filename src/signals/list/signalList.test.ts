/*
 * Tests the loaders against a fake server, looking at what they leave in the store, and tests the
 * sorting as plain functions. Requests wait in FakeHttp until the test replies, so replies can
 * arrive in another order than the requests were sent. Each test starts from a newly opened signal
 * desk.
 */
import {store} from '../../core/store/store';
import {SIGNAL_SORT_TYPE} from '../../model/signals/indicatorTables';
import {FakeHttp} from '../../net/testing/fakeHttp';
import {get24HPrice, get_v2_as_signal_robot_list, INDICATOR_SIGNALS, toSignalRecord} from '../signalLoaders';
import {openSignalDesk} from '../testing';
import {randmSort, SORT_COLUMNS, sortMarketPriceList} from './signalOrder';

beforeEach(() => void openSignalDesk());

test('the newest list is stored by symbol, with 0 for what a row lacks', async () => {
  // The second request is answered first. The late reply to the first, with OLDUSDT, must then
  // leave the stored list alone.
  const loads = [get_v2_as_signal_robot_list(INDICATOR_SIGNALS), get_v2_as_signal_robot_list(INDICATOR_SIGNALS)];
  FakeHttp.last.reply({
    code: 0,
    data: [{symbol: 'ETHUSDT', tradeData: {roi: '', winPercent: '50.5'}}, {symbol: 'BTCUSDT'}],
  });
  FakeHttp.sent[0].reply({code: 0, data: [{symbol: 'OLDUSDT'}]});
  await Promise.all(loads);
  // BTCUSDT comes first although the reply had it second. The empty `roi` became 0 and the text
  // '50.5' a number, which the subtraction in the sorting relies on.
  expect(store.getState().signal.indicatorSignalList).toMatchObject([
    {symbol: 'BTCUSDT', factorConf: {side: 0, enterParams: {}}, tradeData: {closeCount: 0}},
    {symbol: 'ETHUSDT', tradeData: {roi: 0, winPercent: 50.5}},
  ]);
});

test('the figures of the day are those of the coin that was asked for last', async () => {
  const loads = [get24HPrice({symbol: 'BTC'}), get24HPrice({symbol: 'ETH'})];
  // The request carries the bare coin, while the stored record has the whole pair, ETHUSDT.
  expect(FakeHttp.last.json).toEqual({exchange: 'binance', future: false, symbol: 'ETH'});
  FakeHttp.last.reply({code: 0, data: {h: 2700}});
  FakeHttp.sent[0].reply({code: 0, data: {h: 61000}});
  await Promise.all(loads);
  expect(store.getState().signal.todayKline).toMatchObject({s: 'ETHUSDT', h: 2700});
});

test('a coin without a spot market gets the figures of its futures', async () => {
  // The spot request fails with a code, and only one with `future` set gets figures, so the stored
  // value shows that a second request went out.
  FakeHttp.answer = ({json}) => (json.future ? {code: 0, data: {h: 0.009}} : {code: 10001});
  await get24HPrice({symbol: '1000PEPE'});
  expect(store.getState().signal.todayKline).toMatchObject({s: '1000PEPEUSDT', h: 0.009});
});

test('taps on the columns sort lowest first, then highest, and another column first restores the order', () => {
  const signals = [
    ['A', 50, 9],
    ['B', 9, -2],
    ['C', 50, 10],
  ].map(([symbol, winPercent, roi]) => toSignalRecord({symbol, tradeData: {winPercent, roi}}));
  // The gap skips the drawdown column.
  const [winRate, , roi] = SORT_COLUMNS;
  let kind = SIGNAL_SORT_TYPE.InitValue;
  const orders = [winRate, winRate, winRate, winRate, roi, roi, roi].map((column) => {
    kind = randmSort(kind, column);
    return sortMarketPriceList(signals, kind).reduce((text, {symbol}) => text + symbol, '');
  });
  // By win rate B has 9 while A and C tie at 50, so highest first gives ACB: the tie keeps its
  // order and isn't reversed. The fifth tap, the first on ROI, only restores ABC. Then -2, 9, 10
  // give BAC, where a comparison as text would put 10 before 9.
  expect(orders).toEqual(['BAC', 'ACB', 'ABC', 'BAC', 'ABC', 'BAC', 'CAB']);
});
