/*
 * Runs back-tests against a faked service and compares what comes back in four places: the
 * returned reply, the record in the store, the target record and the toasts. Each test sets
 * FakeHttp.answer before it calls, and the list of toasts is renewed before each test. The last
 * test drives the count-down with fake timers.
 */
import {act, fireEvent, screen} from '@testing-library/react-native';
import {createRef} from 'react';

import {store} from '../../core/store/store';
import {errorText} from '../../i18n/lookup';
import {FakeHttp} from '../../net/testing/fakeHttp';
import {back, pass, renderScreen} from '../../ui/testing';
import type {SignalSetup} from '../signalRequests';
import {openSignalDesk} from '../testing';
import {Simulate} from './backTestRecords';
import {COUNTDOWN_TYPE, CountDownModal, type CountDownHandle} from './CountDownModal';
import {getBackTestDate} from './getBackTestDate';

/**
 * Shared by the tests and changed by them: once a call has written a fee into exFeeRate, later
 * calls no longer ask for one.
 */
const body = {} as SignalSetup;
const stored = () => store.getState().signalBackTest.backTestDatas;
const opening = (count: number) => Array.from({length: count}, () => ({o: 201}));
let toasts: string[];
beforeEach(() => void (toasts = openSignalDesk()));

// More than 10 orders suffice by number alone. Fewer need one whose kind is in sellKind, as 205 is
// and 201 isn't.
test.each([
  ['ten that only open', opening(10), 0],
  ['eleven that only open', opening(11), 11],
  ['three, of which one closes', [...opening(2), {o: 205}], 3],
  ['none', undefined, 0],
])('a result with these orders: %s', async (_name, orders, kept) => {
  FakeHttp.answer = () => ({code: 0, simulate: {orders, hash: 'key', qty: 2, basic: {yield: 1.5, sharpe: '2'}}});
  const target = new Simulate();
  const reply = await getBackTestDate(body, target);
  expect(stored().orders.map(({index}) => index)).toEqual(Array.from({length: kept}, (_, place) => place + 1));
  // The reply has no perf, so its figures stay NaN.
  expect(stored()).toMatchObject({hash: 'key', qty: 2, basic: {yield: '1.5', sharpe: '2'}, perf: {exFee: {long: NaN}}});
  expect(toasts).toEqual(kept ? [] : ['params_no_orders']);
  // Only the stored copy loses its orders.
  expect(target.orders).toHaveLength(orders?.length ?? 0);
  expect(reply?.simulate?.orders).toEqual(orders);
});

test('a refusal and a lost connection are told, an unwanted answer is not, and none is stored', async () => {
  const before = stored();
  FakeHttp.answer = () => ({code: 20204});
  expect(await getBackTestDate(body)).toMatchObject({code: 20204});
  FakeHttp.answer = (request) => request.loseConnection();
  expect(await getBackTestDate(body)).toBeUndefined();
  FakeHttp.answer = () => ({code: 0, simulate: {}});
  // Unwanted from the start, so the call ends after the fee, before the back-test is requested.
  expect(await getBackTestDate(body, undefined, () => false)).toBeUndefined();
  expect(toasts).toEqual([errorText(20204), 'common_net_error']);
  // Compares identity, as a dispatch would have put another object there.
  expect(stored()).toBe(before);
});

test('the count-down stays at 0 until it is hidden, and starts anew', async () => {
  jest.useFakeTimers();
  const panel = createRef<CountDownHandle>();
  const callBack = jest.fn();
  renderScreen(<CountDownModal ref={panel} kind={COUNTDOWN_TYPE.ANALISIS_AI} delayNum={9} callBack={callBack} />);
  act(() => panel.current!.showLoading());
  screen.getByText('backtest_ai_analysising...');
  // Eight steps of 1200 ms take 9 down to 1.
  await pass(8 * 1200);
  screen.getByText('(1)');
  await pass(60000);
  screen.getByText('(0)');
  fireEvent(screen.getAllByTestId('beside-count')[1]!, 'longPress');
  expect(callBack).toHaveBeenCalledTimes(1);
  expect(back()).toBe(true);
  expect(screen.queryByText('(0)')).toBeNull();
  act(() => panel.current!.showLoading());
  // Hiding has set the steps back to 0.
  screen.getByText('(9)');
  jest.useRealTimers();
});
