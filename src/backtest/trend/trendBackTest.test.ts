/*
 * Tests the trend back-test from the request to the texts on the screen. The real controller and
 * model run; only the network, the toasts, the brand switch and the colour lookup are replaced. A
 * test queues answers in `replies`, starts a run on a TrendTest, then checks `sent`, `toasts` and
 * the result. Texts appear as their keys, so the expectations don't depend on a language.
 */
import {isKORVEX} from '../../core/config';
import {fillRegistry} from '../../core/registry';
import {StrategyID, StrategyType} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import {showTextKeys} from '../../i18n/testing';
import {OVBasic, OVPerf, type BackTestBody} from '../../model/backTestRecords';
import {CommonState} from '../../model/CommonState';
import {VOStrategy} from '../../model/VOStrategy';
import {NetManager} from '../../net/NetManager';
import {catchToasts} from '../../ui/toastTesting';
import {chartOption} from './chartOption';
import {parameterRows} from './parameterRows';
import {performance, summary} from './statistics';
import {checkInputInvalid, RangeFault, TrendTest} from './TrendTest';

// Only `isKORVEX` is replaced, the rest of the config stays real. True by default, which makes 90
// days the longest range.
jest.mock('../../core/config', () => ({...jest.requireActual('../../core/config'), isKORVEX: jest.fn(() => true)}));

const DAY = 86_400_000;
/**
 * Emptied in place before each test, as a constant can't be given a new list.
 */
const toasts: string[] = [];
/**
 * Answers of the service, taken from the front, one for each request.
 */
let replies: object[];
/**
 * The parsed bodies of the requests, in the order they went out.
 */
let sent: any[];

beforeEach(() => {
  showTextKeys();
  toasts.length = 0;
  [replies, sent] = [[], []];
  catchToasts((text) => toasts.push(text));
  const getUpDownColor = (change: number) => (change === 0 ? 'grey' : change > 0 ? 'up' : 'down');
  fillRegistry({LANAGER_STR, NIM_COMMONMANAGER: {getUpDownColor} as never});
  const AuthState = {userInfo: {api: 'binance'}};
  // A new state for each test, because results are written into this shared model and would
  // otherwise reach the next test.
  const state = Object.assign(new CommonState(), {exFuturefee: 0.0004, exSpotfee: 0.001, feeExchange: 'binance'});
  fillRegistry({NIM_APPMODEL: {CommonState: state, AuthState, isLogin: true} as never});
  // Once `replies` is empty, a request resolves to undefined, so a test must queue an answer for
  // each run that it starts.
  jest.spyOn(NetManager, 'httpService').mockImplementation(((_path: string, body: string) => {
    sent.push(JSON.parse(body));
    return Promise.resolve(replies.shift());
  }) as never);
});

/**
 * With an exit time of 0 an order is still listed in `oders` but gets no label on the chart.
 */
const order = (ID: number, time = 1) => ({ID, cumProfit: ID, drawdown: 0, exit: {time, price: time}});
/**
 * The net profit equals the number of orders, which tells one result from another.
 */
const success = (...orders: object[]) => ({code: 0, simulate: {orders, basic: {netProfit: orders.length}}});

function recordOf(changes: Partial<VOStrategy> = {}): VOStrategy {
  const kind = {kind: StrategyType.StrategyFuturesDKama, kindId: StrategyID.DKAMA};
  return Object.assign(new VOStrategy(), {...kind, symbols: ['BTCUSDT'], usdt: 150.75, leverage: 5, ...changes});
}

/**
 * Thirty days, well inside the longest range.
 */
const kline = {start: 30 * DAY, end: 60 * DAY, interval: '30m', kind: 'futures', symbol: 'BTCUSDT'};
/**
 * Shared by the tests. This works because a run puts a new object in place of `backTestParms` and
 * doesn't write into the old one.
 */
const BODY: BackTestBody = {
  ...{windowType: 0, atrPeriod: 24, fastPeriod: 120, slowPeriod: 250, longBarLeft: 16, shortBarLeft: 10},
  volumeThreshold: 0.2,
  simulate: {exFeeRate: 0.0005, leverage: 5, direction: 0, kline},
};

test('another timeframe replaces figures, orders and parameters together; a failed run replaces nothing', async () => {
  const test = new TrendTest(recordOf(), BODY);
  replies = [success(order(1), order(2, 0)), {code: 20206}];
  test._handelKPeroid('1h');
  // The handler gives no promise to wait for, so this lets the pending callbacks of the run finish
  // first.
  await new Promise(setImmediate);
  expect(test).toMatchObject({KPeroid: '1h', backTestParms: {windowType: 0, simulate: {kline: {start: 30 * DAY}}}});
  // The newest order comes first, and only the one with an exit time has a label.
  expect(test.result).toMatchObject({basic: {netProfit: 2}, backtesOders: ['#1'], oders: [{ID: 2}, {ID: 1}]});
  const {result} = test;
  test._handelKPeroid('4h');
  await new Promise(setImmediate);
  // The very same result object shows that the failed run didn't read the model again.
  expect([test.KPeroid, test.result === result, toasts.length]).toEqual(['1h', true, 1]);
});

test('the chart draws a single trade as a point, as one value makes no line', () => {
  const {result} = new TrendTest(recordOf(), BODY);
  // Only the first series, the profit, is looked at, so the colours can be empty.
  const symbolOf = (...cumProfit: string[]) =>
    (chartOption({...result, cumProfit}, {} as never).series as {symbol: string}[])[0]!.symbol;
  expect([symbolOf('5'), symbolOf('5', '7')]).toEqual(['circle', 'none']);
});

test('another pair is tested on a copy: the record takes it over only with its result', async () => {
  const info = recordOf();
  const test = new TrendTest(info, BODY);
  // The last success answers the run whose screen is closed before it arrives.
  replies = [{code: 20208}, success(order(1)), success(order(1))];
  const choose = (s: string) => test.onMenuItemSelected({marketInfo: {s} as never});
  await choose('ETHUSDT');
  // The request asked for the new pair, while the record and the title still have the old one.
  expect([sent[0].simulate.kline.symbol, info.symbols, test.symbolName]).toEqual(['ETHUSDT', ['BTCUSDT'], 'BTCUSDT']);
  await choose('ETHUSDT');
  expect([info.symbols, test.symbolName]).toEqual([['ETHUSDT'], 'ETHUSDT']);
  const close = test.open();
  // Not awaited here, so that the screen closes while the request is out. The callback then finds
  // `isOpen` false and `run` gives false.
  const late = choose('SOLUSDT');
  close();
  await late;
  expect(info.symbols).toEqual(['ETHUSDT']);
});

test('a range that is reversed or too long is told, and nothing is sent', () => {
  const {NONE, REVERSED, TOO_LONG} = RangeFault;
  // The start is DAY because 0 would stand for an unknown time and pass unchecked.
  const faults = () =>
    [-1, 0, 90 * DAY, 90 * DAY + 1000, 180 * DAY + 1000].map((length) => checkInputInvalid(DAY, DAY + length));
  // Exactly 90 days are still allowed; one second more is too long.
  expect(faults()).toEqual([REVERSED, NONE, NONE, TOO_LONG, TOO_LONG]);
  // Four times, as the reversed range returns before it asks for the limit and the other four
  // lengths ask once each. A spare `false` would reach `testRange` below, which expects the 90
  // days.
  jest
    .mocked(isKORVEX)
    .mockReturnValueOnce(false)
    .mockReturnValueOnce(false)
    .mockReturnValueOnce(false)
    .mockReturnValueOnce(false);
  expect(faults()).toEqual([REVERSED, NONE, NONE, NONE, TOO_LONG]);
  const test = new TrendTest(recordOf(), BODY);
  // `testRange` goes by the fault it is given and doesn't check the times again.
  test.testRange(2, 1, REVERSED);
  test.testRange(1, 2, TOO_LONG);
  expect([toasts, sent]).toEqual([['common_from_to_invalid_date', 'common_to_morethan_from_date 90'], []]);
});

const shown = (info: VOStrategy, body = BODY) => parameterRows(info, body).map(({label, value}) => `${label} ${value}`);

test('the parameters of a futures bot, and of a spot bot without leverage or direction', () => {
  expect(shown(recordOf())).toEqual([
    'first_order_amount $150.7',
    'exchange_fees 0.05%',
    'trade_bot_leverage_adjust 5X',
    'trade_bot_strategy_direction strategy_trend_dir_0',
    'range 30m',
    'trade_bot_Fast_KAMA 120',
    'backTest_slow_kama 250',
    'backTest_atr_peroid 24',
    'trade_cta_open_positions trade_take_profit_dkama',
    'trade_cta_close_positions trade_stop_losses_dkama',
  ]);
  // The first two rows are cut off below. That the interval follows at once proves that leverage
  // and direction are left out.
  const spot = {kind: StrategyType.StrategySpotAIBeta, kindId: StrategyID.AIBetaSpot, leverage: 0, orderCount: 3};
  expect(shown(recordOf({...spot, profit: [0]})).slice(2)).toEqual([
    'range 30m',
    'bars_resistance 16',
    'bars_support 10',
    'volume_threshold 20%',
    'trade_bot_ordercount 3',
    'backTest_atr_peroid 24',
    'trade_bot_profit_title trade_stop_losses_aibeta',
    'trade_cta_close_positions trade_stop_losses_aibeta',
  ]);
  // Without a fixed percentage the row names the closing signal, as above; with one it shows the
  // figure.
  expect(shown(recordOf(spot), {...BODY, gainPercent: 3})).toContain('trade_bot_profit_title 3%');
  expect(
    shown(recordOf({followId: 7, display: 2})).filter((row) => row.endsWith(' follow_param_unpublic')),
  ).toHaveLength(3);
});

test('figures are coloured as numbers, and one that the result lacks is no 0', () => {
  // The fields not set here stand for figures that the service didn't send, such as the count,
  // which must read "--".
  const basic = Object.assign(new OVBasic(), {netProfit: -12.34, yield: 0, profitFactor: 1, maxLoss: -0.046});
  const [net, count, , factor, loss] = summary(basic);
  expect([net, factor!.value, loss!.value, count!.value.text]).toMatchObject([
    {value: {text: '-$12.3', tone: 'down'}, second: {text: ' (0.00%)', tone: 'grey'}},
    {text: '1', tone: 'up'},
    {text: '-$0.04', tone: 'down'},
    '--',
  ]);
  const perf = Object.assign(new OVPerf(), {
    netProfitPercent: {total: '5', long: '-5', short: '0'},
    avgGains: {total: '12.46', long: '12.46', short: '12.46'},
  });
  // The eighth row, the average gain; its percentage isn't set above, hence the "--" beside each
  // amount.
  const [profit, , , , , , , win] = performance(perf);
  const sides = ['total', 'long', 'short'] as const;
  expect(sides.map((side) => profit!.cell(side)[1])).toEqual([
    {text: '+5.00%', tone: 'up'},
    {text: '-5.00%', tone: 'down'},
    {text: '0.00%', tone: 'grey'},
  ]);
  expect(sides.map((side) => win!.cell(side).map(({text}) => text))).toEqual([
    ['$12.4', '--'],
    ['$12', '--'],
    ['$12.4', '--'],
  ]);
});
