/*
 * Runs the back-test controller against a spied `NetManager.httpService` and checks what is sent,
 * what the callback gets and what is left in shared state. `run` builds a filled strategy, starts
 * one test and returns the request beside the callback's arguments; the fee tests use `runSpot`,
 * which lists the requests in order. The registry's `CommonState`, the `userInfo` object and the
 * static start time outlive a single test, so `beforeEach` sets them again.
 */
import {changeAccount} from '../core/accountGuard';
import {isKORVEX} from '../core/config';
import {fillRegistry} from '../core/registry';
import {StrategyID} from '../core/tables/enums';
import {LANAGER_STR} from '../i18n/lookup';
import {showTextKeys} from '../i18n/testing';
import type {BackTestBody} from '../model/backTestRecords';
import {VOStrategy} from '../model/VOStrategy';
import {setExFeeRate} from '../net/feeRequests';
import {NetManager} from '../net/NetManager';
import {catchToasts} from '../ui/toastTesting';
import {backTestRequest} from './backTestRequest';
import {TradeBackTestController} from './TradeBackTestController';
import {TradeBackTestState} from './TradeBackTestState';

// Only `isKORVEX` is replaced, so each test can choose the edition while the rest of the
// configuration stays real.
jest.mock('../core/config', () => ({...jest.requireActual('../core/config'), isKORVEX: jest.fn()}));

/**
 * The odd milliseconds show the rounding: 1_700_000_000_999 is sent as 1_700_000_000 seconds,
 * while the body handed back keeps the full value.
 */
const [START, END] = [1_700_000_000_999, 1_702_000_000_500];
const SUCCESS = {code: 0, simulate: {}};
/**
 * `feeExchange` equals the `api` set before each test, so these fees count as known and no request
 * for rates comes before the test itself.
 */
const FEES = {exFuturefee: 0.0004, exSpotfee: 0.001, feeExchange: 'bybit'};
const CommonState: {[field: string]: unknown} = {_hnaldeBaceTestData: jest.fn()};
const userInfo = {api: ''};
let toasts: ReturnType<typeof catchToasts>;

beforeEach(() => {
  jest.clearAllMocks();
  jest.mocked(isKORVEX).mockReturnValue(true);
  showTextKeys((key) => key);
  toasts = catchToasts();
  Object.assign(CommonState, FEES);
  userInfo.api = 'bybit';
  fillRegistry({LANAGER_STR, NIM_APPMODEL: {CommonState, isLogin: true, AuthState: {userInfo}} as never});
  TradeBackTestState.backtestStartTime = 0;
});

/**
 * Nearly every field gets a number of its own, so a value sent under the wrong name shows up.
 * `reply` may be a promise, which lets a test decide when the answer comes.
 */
async function run(kindId: number, reply: object | Promise<object> = SUCCESS, optimize?: boolean) {
  const info = Object.assign(new VOStrategy(), {kindId, symbols: ['ETHUSDT'], exchange: 'bybit', usdt: 200});
  Object.assign(info, {direction: 2, leverage: 3, orderCount: 4, profit: [5], margin: [6], profitCall: 0.7});
  Object.assign(info.trend, {atrPeriod: 9, atrMult: 1.5, fastPeriod: 11, slowPeriod: 12, fastest: 8, slowest: 8});
  Object.assign(info.trend, {longBarLeft: 21, longBarRight: 22, shortBarLeft: 23, shortBarRight: 24});
  Object.assign(info.trend, {volumeThreshold: 25, trendPeriod: 31, trendMult: 32, dataSource: 'hl2'});
  Object.assign(info.trend, {periodBB: 41, multBB: 42, periodKC: 43, multKC: 44});
  const service = jest.spyOn(NetManager, 'httpService').mockReturnValue(Promise.resolve(reply) as never);
  const done = jest.fn();
  const running = TradeBackTestController.backTestSelectTime(START, END, info, undefined, done, '1h', optimize);
  await running;
  const [path, text] = service.mock.lastCall!;
  const [{code}, handedBack] = done.mock.lastCall as [{code: number}, BackTestBody];
  // `sent` is read back from the request's text, so it shows the body as it was then. `handedBack`
  // is the callback's object, whose candles the controller replaces after a success.
  return {path, sent: JSON.parse(String(text)), code, handedBack};
}

// The last column holds what must be sent, which isn't always what `run` filled in: `fastest` and
// `slowest` are 8 in the form but go out as 2 and 30, and `atrPeriod` 9 survives only for `dkama`.
test.each([
  [
    'dkama',
    StrategyID.DKAMA,
    StrategyID.DKAMASpot,
    {atrPeriod: 9, fastPeriod: 11, slowPeriod: 12, fastest: 2, slowest: 30},
  ],
  [
    'aibeta',
    StrategyID.AIBeta,
    StrategyID.AIBetaSpot,
    {atrPeriod: 24, longBarLeft: 21, longBarRight: 22, shortBarLeft: 23, shortBarRight: 24, volumeThreshold: 25},
  ],
  [
    'supertrend',
    StrategyID.SuperTrend,
    StrategyID.SuperTrendSpot,
    {atrPeriod: 24, changeAtr: true, trendPeriod: 31, trendMult: 32, dataSrc: 'hl2'},
  ],
  [
    'momentum',
    StrategyID.MOMENTUM,
    StrategyID.MOMENTUMSpot,
    {atrPeriod: 12, periodBB: 41, multBB: 42, periodKC: 43, multKC: 44, UseTrKC: true, useExtremeOrders: false},
  ],
])('%s is tested with its own fields, on futures and on spot', async (name, futuresKind, spotKind, own) => {
  const shared = {...own, gainPercent: 5, lossPercent: 6, profitCall: 0.7, atrMult: 1.5, lossType: 2};
  const kline = {start: 1_700_000_000, end: 1_702_000_000, exchange: 'bybit', interval: '1h', symbol: 'ETHUSDT'};
  // One after the other on purpose: side by side, the second run would overtake the first, and
  // both would read the same last call of the spy.
  const [futures, spot] = [await run(futuresKind), await run(spotKind)];
  expect([futures.path, spot.path]).toEqual([`simulate/${name}`, `simulate/${name}/spot`]);
  expect(futures.sent).toEqual({
    ...shared,
    simulate: {
      USDT: 200,
      maxCount: 4,
      exFeeRate: 0.0004,
      direction: 2,
      leverage: 3,
      kline: {...kline, kind: 'futures'},
    },
  });
  // `toEqual` also fails on extra fields, so this proves that a spot test carries no `direction`
  // or `leverage`, and that it takes the spot fee 0.001 instead of 0.0004.
  expect(spot.sent).toEqual({
    ...shared,
    simulate: {USDT: 200, maxCount: 4, exFeeRate: 0.001, kline: {...kline, kind: 'spot'}},
  });
});

test('another kind goes whole to the signal test, whose code every edition reads', async () => {
  jest.mocked(isKORVEX).mockReturnValue(false);
  const {path, sent, code} = await run(StrategyID.SignalBot, SUCCESS, true);
  const window = {start: 1_700_000_000, end: 1_702_000_000};
  expect([path, code]).toEqual(['v2/as/signal/backtesting', 0]);
  expect(sent).toMatchObject({...window, symbols: ['ETHUSDT'], optimize: true});
  // The fee follows `isSpot` from `backTestRequest`, not the `kind` of the candles, hence the
  // futures rate beside 'spot'.
  expect(sent.simulate).toEqual({exFeeRate: 0.0004, kline: {...window, interval: '1h', kind: 'spot'}});
});

test('a success is stored, and its start is where later tests of the same person begin', async () => {
  const {handedBack} = await run(StrategyID.DKAMA);
  // The reply's `simulate` is empty; the controller adds the empty `orders` list before it stores
  // the result.
  expect(CommonState._hnaldeBaceTestData).toHaveBeenCalledWith({code: 0, data: {orders: []}});
  expect(handedBack.simulate.kline).toMatchObject({
    start: START,
    end: END,
    startTime: 1_700_000_000,
    endTime: 1_702_000_000,
  });
  expect(TradeBackTestState.getBackTestActionStartTime()).toBe(1_700_000_000_000);
  changeAccount();
  // The account change resets the stored start to 0, so the getter falls back to 30 days before
  // now, which is later than `END`.
  expect(TradeBackTestState.getBackTestActionStartTime()).toBeGreaterThan(1_702_000_000_000);
});

test.each([
  ['a refusal', {code: 20204}],
  ['a success without a result', {code: 0}],
])('%s is told, and leaves nothing behind', async (_, reply) => {
  expect((await run(StrategyID.DKAMA, reply)).code).toBe(-1);
  expect(toasts.show).toHaveBeenCalledTimes(1);
  expect(CommonState._hnaldeBaceTestData).not.toHaveBeenCalled();
  // The start time is still 0, so the fallback of 30 days applies. `toBeCloseTo` allows 0.005 of a
  // day, about seven minutes.
  expect((Date.now() - TradeBackTestState.getBackTestActionStartTime()) / 86_400_000).toBeCloseTo(30);
});

test("a late answer doesn't replace the result of a newer run", async () => {
  let answer = (_reply: object) => {};
  // The controller numbers a run before its first `await`, so this one already has the lower
  // number when the next starts, and its answer is swapped for an empty reply with code -1.
  const older = run(StrategyID.DKAMA, new Promise((resolve) => (answer = resolve)));
  await run(StrategyID.AIBeta);
  answer(SUCCESS);
  expect((await older).code).toBe(-1);
  expect(CommonState._hnaldeBaceTestData).toHaveBeenCalledTimes(1);
});

test('without an exchange key a strategy is tested on the default exchange', () => {
  userInfo.api = '';
  const info = Object.assign(new VOStrategy(), {kindId: StrategyID.DKAMASpot, exchange: ''});
  const {body} = backTestRequest(info, {start: 1, end: 2, interval: '1h'});
  expect(body.simulate.kline).toMatchObject({exchange: 'binance'});
});

describe('the fees', () => {
  // The service gives percentages and the tests send fractions: 0.08 becomes 0.0008.
  const RATES = {code: 0, exSpotRate: 0.08, exFutureRate: 0.05};
  const SPOT = Object.assign(new VOStrategy(), {kindId: StrategyID.DKAMASpot, symbols: ['ETHUSDT']});
  let sent: [path: string, fee: unknown][];
  let rates: object | Error;
  beforeEach(() => {
    sent = [];
    jest.spyOn(NetManager, 'httpService').mockImplementation(((path: string, text: string) => {
      const isTest = path.startsWith('simulate');
      // Requests for rates are recorded with `undefined` as their fee, so one list shows both the
      // order of the calls and the fee that each test carried.
      sent.push([path, isTest ? JSON.parse(text).simulate.exFeeRate : undefined]);
      if (isTest) return Promise.resolve(SUCCESS);
      return rates instanceof Error ? Promise.reject(rates) : Promise.resolve(rates);
    }) as never);
  });
  const runSpot = async () => {
    sent = [];
    const done = jest.fn();
    await TradeBackTestController.backTestSelectTime(START, END, SPOT, undefined, done, '1h');
    return [...sent, done.mock.lastCall![0].code];
  };

  test('are asked for before the first test, and again once another exchange is bound', async () => {
    const ASKED = ['v2/t/a/robot/exFeeRate', undefined];
    const tested = (fee: number) => ['simulate/dkama/spot', fee];
    rates = RATES;
    userInfo.api = 'ok';
    expect(await runSpot()).toEqual([ASKED, tested(0.0008), 0]);
    expect(await runSpot()).toEqual([tested(0.0008), 0]);
    // A rate set by hand replaces the fetched one without a new request: 0.07 percent is sent as
    // 0.0007.
    await setExFeeRate(0.07, 1);
    expect(await runSpot()).toEqual([tested(0.0007), 0]);
    // The known rates now belong to 'ok', so going to 'bybit' asks again, and the fetched 0.0008
    // takes the place of the 0.0007 set by hand.
    userInfo.api = 'bybit';
    expect(await runSpot()).toEqual([ASKED, tested(0.0008), 0]);
  });

  test.each([
    ['lost', new Error('lost')],
    ['refused', {code: 7}],
    ['without the rate', {code: 0}],
  ])('are told when they are %s, and nothing is tested', async (_name, answer) => {
    rates = answer;
    // An exchange other than `feeExchange` forces the request; with 'bybit' the fees from `FEES`
    // would be used and the failure never met.
    userInfo.api = 'ok';
    // No `simulate` path follows the request for rates, yet the callback still runs and gets -1.
    expect(await runSpot()).toEqual([['v2/t/a/robot/exFeeRate', undefined], -1]);
    expect(toasts.show.mock.calls).toEqual([['backtest_no_fee']]);
  });
});
