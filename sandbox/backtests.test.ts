/** @jest-environment node */
import {startTestService, type TestService} from './testService';

const DAY = 86400;
/**
 * Midnight UTC on 5 January 2026, as months count from 0. Windows are given in seconds, hence the
 * division.
 */
const END = Date.UTC(2026, 0, 5) / 1000;
const WINDOW = {start: END - 30 * DAY, end: END};
const SIGNAL = 'v2/as/signal/backtesting';

let service: TestService;
beforeAll(async () => void (service = await startTestService()));
afterAll(() => service.server.close());

const ask = async (path: string, body: object) => (await service.post(path, body)).body;

/**
 * The keys are the last part of the path. The first field of each entry is the one that the test
 * below halves, so it has to be a number that influences the result.
 */
const FAMILIES = {
  dkama: {fastPeriod: 120, slowPeriod: 250, fastest: 2, slowest: 30},
  aibeta: {longBarLeft: 16, longBarRight: 16, shortBarLeft: 10, shortBarRight: 10, volumeThreshold: 0.2},
  supertrend: {trendPeriod: 7, trendMult: 6, dataSrc: 'hl2', changeAtr: true},
  momentum: {periodBB: 20, multBB: 2, periodKC: 20, multKC: 1.5},
};

/**
 * Later spreads win, so a test names only what differs. A field given as undefined replaces its
 * default too, which is how the spot test drops leverage and direction.
 */
const trendBody = (own: object, kline: object = {}, simulate: object = {}) => ({
  ...{atrPeriod: 24, atrMult: 3, lossType: 2, ...own},
  simulate: {
    ...{USDT: 100, maxCount: 4, exFeeRate: 0.0001, direction: 0, leverage: 5, ...simulate},
    kline: {...WINDOW, exchange: 'binance', interval: '30m', kind: 'futures', symbol: 'BTCUSDT', ...kline},
  },
});

test.each(Object.entries(FAMILIES))('%s: whatever is changed moves the result', async (family, own) => {
  // The first setting is halved in the second body: 120 becomes 60 for dkama, and 7 becomes 3.5
  // for supertrend.
  const [name, value] = Object.entries(own)[0]!;
  const bodies = [
    trendBody(own),
    trendBody({...own, [name]: Number(value) / 2}),
    trendBody(own, {interval: '1h'}),
    trendBody(own, {symbol: 'ETHUSDT'}),
    trendBody(own, {}, {maxCount: 1}),
    trendBody(own, {}, {direction: 2}),
  ];
  const results = await Promise.all(bodies.map((body) => ask(`simulate/${family}`, body)));
  // Six different profits from six bodies: a setting that the service ignored would give the same
  // profit twice and make the set smaller.
  expect(new Set(results.map(({simulate}) => simulate.basic.netProfit)).size).toBe(bodies.length);
  for (const {basic, orders} of results.map(({simulate}) => simulate)) {
    // "Max Drawdown" stands over a chart with the drawdown after each closed order.
    const deepest = Math.max(...orders.filter(({exit}: any) => exit.time > 0).map(({drawdown}: any) => drawdown));
    // The figure is the largest drawdown with its sign turned: drawdowns of 3, 12 and 7 give -12.
    // Orders without an exit don't count.
    expect(basic.maxLoss).toBe(-deepest);
  }
  const spot = trendBody(own, {kind: 'spot'}, {leverage: undefined, direction: undefined});
  const {code, Code, simulate} = await ask(`simulate/${family}/spot`, spot);
  // A spot test must give no order with side 1, while it still answers under both spellings of the
  // code.
  expect([code, Code, simulate.orders.some(({side}: any) => side === 1)]).toEqual([0, 0, false]);
});

test('an order that is still open has no exit, and earned nothing yet', async () => {
  const {orders} = (await ask('simulate/dkama', trendBody(FAMILIES.dkama, {interval: '4h'}))).simulate;
  const closed = orders.filter(({exit}: any) => exit.time > 0);
  expect(closed.length).toBeGreaterThan(0);
  // Twenty windows with the same start, each ending a day earlier than the one before. Whether an
  // order is open at the end depends on the moment, and one of these ends has to cut through one.
  const ends = Array.from({length: 20}, (_, days) => END - days * DAY);
  const answers = await Promise.all(ends.map((end) => ask('simulate/dkama', trendBody(FAMILIES.dkama, {end}))));
  const open = answers.flatMap(({simulate}) => simulate.orders).find(({exit}) => exit.time === 0);
  // This fails as well when no open order was found, since `open` would be undefined.
  expect(open).toMatchObject({exit: {time: 0, price: 0}, gains: 0});
});

// The rows give the expected code, a name, and changes to the settings, the window and the
// simulation. The window of one day, for example, has just 48 candles of 30 minutes.
test.each([
  [10001, 'a band of nothing', {...FAMILIES.supertrend, trendMult: 0}, {}, {}],
  [10001, 'a coin of the spot market', FAMILIES.supertrend, {symbol: 'PEPEUSDT'}, {}],
  [10001, 'milliseconds for seconds', FAMILIES.supertrend, {start: 0}, {}],
  [20208, 'a window in the future', FAMILIES.supertrend, {start: END + 5 * DAY, end: END + 40 * DAY}, {}],
  [20206, 'too few candles', FAMILIES.supertrend, {start: END - DAY}, {}],
  [20218, 'no orders at all', FAMILIES.supertrend, {}, {maxCount: 0}],
])('refuses with %i: %s', async (code, _name, own, kline, simulate) => {
  // The whole answer is compared, so a refusal may not carry a result beside its two codes.
  expect(await ask('simulate/supertrend', trendBody(own, kline, simulate))).toEqual({code, Code: code});
});

/**
 * The same key names the condition in `openSide`, in `enterExpr` and in `enterParams`; the three
 * have to agree.
 */
const TREND = 'L_8_2_FALSE_0_0_SuperTrend';

/**
 * `changes` replaces whole fields and doesn't merge into them: new `enterParams` drop the trend's
 * own, while `enterExpr` and `openSide` go on naming it.
 */
const signalBody = (changes: object = {}) => ({
  ...{assets: [{exName: 'bnf', symbol: 'BTCUSDT'}], ...WINDOW, period: '30m', kind: 219, orderCount: 3},
  ...{qty: 0.01, leverage: 5, openSide: [TREND]},
  ...{exFeeRate: 0.0004, initCapital: 1000, enterExpr: `open(${TREND}) != ""`},
  enterParams: {[TREND]: {length: 21, mult: 2.5}},
  exitParams: {L_4_2_FALSE_0_0_Profit: {percentage: 6}, L_5_2_FALSE_0_0_StopLoss: {percentage: 3}},
  ...changes,
});

test("a signal's conditions, period and coin move the result, which has every figure", async () => {
  const bodies = [
    signalBody(),
    signalBody({period: '1h'}),
    signalBody({enterParams: {L_16_2_FALSE_0_0_RSI: {length: 50}}}),
    signalBody({exitParams: {L_5_2_FALSE_0_0_StopLoss: {percentage: 1}}}),
    signalBody({assets: [{exName: 'bnf', symbol: 'ETHUSDT'}]}),
    signalBody({qty: 0.02}),
    signalBody({leverage: 50}),
    signalBody({openSide: [`!${TREND}`]}),
  ];
  const results = await Promise.all(bodies.map((body) => ask(SIGNAL, body)));
  expect(new Set(results.map(({simulate}) => simulate.basic.netProfit)).size).toBe(bodies.length);
  const {basic, perf, qty, hash} = results[0].simulate;
  expect([basic.sharpe, basic.calmar].map(Number)).not.toContain(NaN);
  expect(Number(perf.avgLoss.total)).toBeGreaterThan(0);
  // The quantity is sent as a number and comes back as text.
  expect(qty).toBe('0.01');
  // The hash from the result is all that is needed to ask for the written comment on it.
  const {data} = await ask('v2/openai/backtest', {hash});
  // Looks for a first numbered point with something in backticks, and for a link on a later line.
  // `[^]*` runs across line breaks, as a dot wouldn't.
  expect(data).toMatch(/^1\. .*`[^`]+`.*\n[^]*\[.+\]\(https?:/m);
});

// A quantity must be a number and not text, and the leverage whole and within bounds. `openSide`
// must be a list, and the RSI named there has no entry in `enterParams`.
test.each([
  {qty: 0},
  {qty: '0.01'},
  {qty: undefined},
  {leverage: 0},
  {leverage: 2.5},
  {leverage: 500},
  {openSide: TREND},
  {openSide: ['L_16_2_FALSE_0_0_RSI']},
  {assets: [{exName: 'bns', symbol: 'BTCUSDT'}]},
])('refuses the test of a signal with %j', async (change) => {
  expect((await ask(SIGNAL, signalBody(change))).code).toBe(10001);
});

test('a long window of short candles gives thousands of orders, and long averages in a short one none', async () => {
  // Thirty days have 43,200 candles of one minute.
  const many = await ask(SIGNAL, signalBody({period: '1m'}));
  expect(many.simulate.orders.length).toBeGreaterThan(3000);
  // Seven days have 168 candles of one hour, fewer than the 200 that the average needs. That gives
  // an empty list of orders and not a refusal.
  const none = {enterParams: {L_16_2_FALSE_0_0_RSI: {length: 200}}, start: END - 7 * DAY, period: '1h'};
  expect((await ask(SIGNAL, signalBody(none))).simulate.orders).toEqual([]);
  expect((await ask(SIGNAL, signalBody({enterParams: {}}))).code).toBe(20219);
  // With 180 days the window would have 259,200 candles of one minute, and is refused.
  expect((await ask(SIGNAL, signalBody({period: '1m', start: END - 180 * DAY}))).code).toBe(20204);
});
