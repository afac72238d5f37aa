import {navigationRef} from '../../core/navigation';
import type {SignalBackTestChange, SignalBackTestInfo} from '../../core/routeParams';
import {store} from '../../core/store/store';
import {errorText} from '../../i18n/lookup';
import {NetFailure} from '../../net/NetFailure';
import {FakeHttp} from '../../net/testing/fakeHttp';
import {openSignalDesk} from '../../signals/testing';
import {SignalBackTestController} from './SignalBackTestController';

const BTC = {exName: 'bnf', symbol: 'BTCUSDT'};
const BODY = {assets: [BTC], period: '30m', exFeeRate: 0.0004, kind: 219, start: 1, end: 2};
const orders = [{o: 201}, {o: 207}];
const success = (hash: string) => ({code: 0, simulate: {symbol: 'BTCUSDT', orders, hash}});

let toasts: string[];
let opened: unknown[];
let told: SignalBackTestChange[];
beforeEach(() => {
  toasts = openSignalDesk();
  [opened, told] = [[], []];
  navigationRef.current = {navigate: (...where: unknown[]) => opened.push(where)} as never;
  jest.useFakeTimers({now: new Date(2026, 0, 5, 15)});
});
afterEach(() => void jest.useRealTimers());

function openTest(info: Partial<SignalBackTestInfo> = {}, quantityFor?: (symbol: string) => Promise<number>) {
  const start = {symbol: 'BTCUSDT', period: '30m', backTestDays: 30, backTestParams: BODY, ...info};
  const test = new SignalBackTestController({
    info: start as SignalBackTestInfo,
    quantityFor,
    callBack: (change) => told.push(change),
  });
  const close = test.open();
  return {test, close};
}

const settle = () => jest.advanceTimersByTimeAsync(10);

test('whole days until midnight are tested with the fee as a fraction; an unchanged run is refused until it changes', async () => {
  FakeHttp.answer = () => success('first');
  const {test} = openTest({backTestDays: '30' as never});
  await test.onBackTest();
  const end = new Date(2026, 0, 5).getTime() / 1000;
  expect(FakeHttp.last.json).toEqual({...BODY, end, start: end - 30 * 86400});
  expect(told).toEqual([{backTestParams: FakeHttp.last.json, paramsChanged: false, backTestDays: 30}]);
  expect(test).toMatchObject({hash: 'first', backTestDatas: {orders: [{index: 1}, {index: 2}]}});

  await test.onBackTest();
  expect([FakeHttp.sent.length, toasts]).toEqual([1, ['trade_strategy_mutiplie_must_op']]);
  jest.setSystemTime(new Date(2026, 0, 6, 1));
  await test.onBackTest();
  test.changeFee('0.05');
  expect(told.at(-1)).toMatchObject({exFeeRate: '0.05', backTestParams: {exFeeRate: 0.0005}});
  expect(store.getState().signalBackTest.exFeeRate).toBe('0.05');
  await test.onBackTest();
  expect(FakeHttp.sent.length).toBe(3);
});

test('a setting that is changed during the run counts as untested', async () => {
  const {test} = openTest();
  void test.onBackTest();
  test._handelKPeroid('1h');
  FakeHttp.last.reply(success('half hours'));
  await settle();
  expect(told).toEqual([{backTestParams: expect.objectContaining({period: '1h'}), period: '1h'}]);
  void test.onBackTest();
  expect(FakeHttp.last.json).toMatchObject({period: '1h'});
  expect(toasts).toEqual([]);
});

test('of two runs only the newer one counts, and after a refusal the same run can be tried again', async () => {
  const {test} = openTest();
  void test.onBackTest();
  test.cancel();
  test.handleTimeSelected(60);
  void test.onBackTest();
  const [older, newer] = FakeHttp.sent;
  newer!.reply(success('newer'));
  await settle();
  older!.reply(success('older'));
  await settle();
  expect([test.hash, store.getState().signalBackTest.backTestDatas.hash]).toEqual(['newer', 'newer']);

  FakeHttp.answer = () => ({code: 20204});
  test.handleTimeSelected(360);
  await test.onBackTest();
  await test.onBackTest();
  expect([FakeHttp.sent.length, test.hash, toasts]).toEqual([4, 'newer', [errorText(20204), errorText(20204)]]);
});

test("another pair is the next run's, and the result of the first one no longer stands under it", async () => {
  FakeHttp.answer = () => success('btc');
  const {test} = openTest();
  await test.onBackTest();
  test.onMenuItemSelected({marketInfo: {s: 'ETHUSDT'} as never});
  expect([test.symbol, test.result, told.at(-1)]).toEqual(['ETHUSDT', undefined, {symbol: 'ETHUSDT'}]);
  expect(store.getState()).toMatchObject({
    signalRobot: {symbol: 'ETHUSDT'},
    signalBackTest: {backTestParams: {assets: [{symbol: 'ETHUSDT'}]}},
  });
  // The opener's own record is left alone.
  expect(BTC.symbol).toBe('BTCUSDT');
  FakeHttp.answer = () => ({code: 20204});
  await test.onBackTest();
  expect(test.result).toBeUndefined();
  test.onMenuItemSelected({marketInfo: {s: 'BTCUSDT'} as never});
  expect(test.result).toMatchObject({symbol: 'BTCUSDT', hash: 'btc'});
});

test('another pair is tested with its own quantity, and not without one', async () => {
  const asked: [symbol: string, answer: (quantity: number) => void, fail: (why: Error) => void][] = [];
  const quantityFor = (symbol: string) => new Promise<number>((...answer) => asked.push([symbol, ...answer]));
  const {test} = openTest({backTestParams: {...BODY, qty: 0.002, usdt: 126} as never}, quantityFor);
  const choose = (s: string) => test.onMenuItemSelected({marketInfo: {s} as never});
  const tested = () => FakeHttp.sent.map(({json}) => [json.assets[0].symbol, json.qty, json.usdt]);
  choose('ETHUSDT');
  choose('SOLUSDT');
  void test.onBackTest();
  asked[0]![2](new NetFailure('no quantity', true));
  await settle();
  expect([tested(), toasts]).toEqual([[], ['no quantity']]);

  void test.onBackTest();
  // The person has uncovered the page and gone on while the answer was on its way.
  test.cancel();
  choose('DOGEUSDT');
  asked[1]![1](0.7);
  await settle();
  void test.onBackTest();
  asked[2]![1](900);
  await settle();
  expect(asked.map(([symbol]) => symbol)).toEqual(['SOLUSDT', 'SOLUSDT', 'DOGEUSDT']);
  expect(tested()).toEqual([
    ['SOLUSDT', 0.7, undefined],
    ['DOGEUSDT', 900, undefined],
  ]);
});

test('what is answered after the screen has closed changes nothing', async () => {
  const {test, close} = openTest({hash: 'key'});
  void test.onBackTest();
  void test.onAIAnazay();
  const before = store.getState().signalBackTest;
  close();
  const [run, analysis] = FakeHttp.sent;
  run!.reply(success('late'));
  analysis!.reply({code: 0, data: 'late'});
  await settle();
  expect([analysis!.isAborted, told, toasts, opened]).toEqual([true, [], [], []]);
  expect(store.getState().signalBackTest).toBe(before);
});

test('an analysis wants a result; a long press ends it, and not the run beside it', async () => {
  const {test} = openTest({hash: undefined});
  await test.onAIAnazay();
  expect([FakeHttp.sent, toasts]).toEqual([[], ['my_api_key_noempty HASH']]);
  test.hash = 'key';
  void test.onBackTest();
  void test.onAIAnazay();
  const [run, analysis] = FakeHttp.sent;
  test.cancel();
  expect([run!.isAborted, analysis!.isAborted]).toEqual([false, true]);
  run!.reply(success('new'));
  await settle();
  expect(test.hash).toBe('new');
});
