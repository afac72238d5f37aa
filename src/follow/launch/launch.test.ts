/*
 * Drives packages of shared bots from the form to the requests that leave the app, and checks the
 * bodies sent, the result rows and the texts shown. `shared` and `signalBot` build the records,
 * `batchOf` puts them into a `TradeBatch`, and `launched` types an amount, opens the trades and
 * waits until the run is over. Answers come from `FakeHttp`, either by a function set before the
 * launch or by hand for the request sent last. Free money, prices and running bots are shared
 * state that `beforeEach` resets or a test sets before it opens the trades. Tests of updates go on
 * from there: rows are prepared, stand for a while, and are sent at a tap.
 */
import {launchOfItsForm, proposeAsItsForm, refused} from '../../bots/batch/ownForm';
import {changeAccount} from '../../core/accountGuard';
import {AppModel} from '../../core/AppModel';
import {sharedBotOf} from '../market/records';
import {StrategyManager} from '../../model/StrategyManager';
import {routes_path} from '../../net/routes';
import {FakeHttp} from '../../net/testing/fakeHttp';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {RespWrite} from '../../net/writes';
import {VOStrategy} from '../../model/VOStrategy';
import {botOf, sentTo, shownTexts, startTest} from '../../trades/testing';
import {mostOf} from '../../bots/orderSize';
import {Alert, ALERT_BTN_TYPE} from '../../ui/Alert';
import {read} from '../../ui/tapTesting';
import {BatchAmounts, FundSplitMode} from './BatchAmounts';
import {getConverSymbol, scaleOf} from './symbols';
import {TradeBatch} from './TradeBatch';

/** What a bot's own form makes of the shared parameters has tests of its own. */
jest.mock('../../bots/batch/ownForm', () => ({
  ...jest.requireActual<object>('../../bots/batch/ownForm'),
  launchOfItsForm: jest.fn(),
  proposeAsItsForm: jest.fn(),
}));
/**
 * Jest lifts the mock above the imports, so this imported name is the mock function already, and
 * `jest.mocked` only adds its type. `refused` stays the real one through `requireActual`.
 */
const asked = jest.mocked(proposeAsItsForm);
const formOfNew = jest.mocked(launchOfItsForm);

/**
 * Stands for the write that a proposal of a bot's own form carries, so its calls count the updates
 * sent that way. Signal bots don't pass here: theirs are counted by the bodies sent to
 * `MODIFY_SIGNAL`.
 */
const send = jest.fn<Promise<RespWrite>, []>();

const CREATE = 'v1/createRobot';
const CREATE_SIGNAL = 'v2/as/signal/robot/create';
const MODIFY_SIGNAL = 'v2/as/signal/robot/modify';

/** The exchange's rules, so that the smallest order is worth 5 USDT. */
const RULES = {min_qty: 0.001, valSpot: 0.001, notional: 5, min_qty_future: 0.001, val: 0.001, notional_future: 5};

// Running bots, free money and mocked answers outlive a test, so each one begins with no bot
// running and plenty of money. A test that needs something else sets it before it builds or opens
// its batch.
beforeEach(() => {
  startTest();
  // The reset also drops what a test has set with `mockResolvedValue`. By default the form gives
  // back the parameters it was asked with as the edited record, so a test can read in the calls
  // what the package made of them.
  asked.mockReset().mockImplementation(async (_robot, {parameters}) => ({edited: parameters, send}));
  // A floor of 90 and a ceiling of 110 differ from the band in the test of grids, 40 to 160, so it
  // shows there whose limits were sent.
  formOfNew.mockReset().mockImplementation(async (order) => Object.assign(order.cloneTo(), {high: 110, low: 90}));
  send.mockReset().mockResolvedValue(Object.assign(new RespWrite(), {code: 0}));
  jest.spyOn(WebInterfaceManager, 'getRobots').mockResolvedValue({code: 0, tradingPairData: []} as never);
  // A coin outside this list, such as SOL, has no rules and gets undefined. PEPE is there with and
  // without its thousand, because a pair may be renamed before its rules are looked up.
  jest.spyOn(AppModel.instance.CommonState, 'getBySymbol').mockImplementation((coin) => {
    return (/^(BTC|ETH|(1000)?PEPE|XRP)$/.test(String(coin)) ? RULES : undefined) as never;
  });
  AppModel.instance.BotModelState.setMyRobots([]);
  // A million on either side, so that a launch meets missing money just where a test calls
  // `setFree` itself.
  setFree(1e6, 1e6);
});

/** What the accounts have free, on spot and in futures. */
const setFree = (usdt: number, available: number, code = 0) =>
  jest.spyOn(WebInterfaceManager, 'getAssets').mockResolvedValue({code, usdt, available} as never);

/**
 * A timer of 0 ms fires after the promises that are ready have run on, so one call lets a chain of
 * answered steps finish. Where a chain waits for further timers or requests, the tests call it in
 * a loop on a flag.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve, 0));
const setExchange = (api: string) => Object.assign(AppModel.instance.AuthState.userInfo, {api});
const bodies = (path: string) => sentTo(path).map(({json}) => json);

/**
 * The leader trades on another exchange than the ones the tests set for the user. An order that
 * copied the leader's would therefore show.
 */
const LEADER = {followId: 77, exchange: 'huobi', playerID: 5};

/** A shared bot as the service sends it. */
function shared(kind: number, symbol = 'BTCUSDT', strategy: object = {}, fields: object = {}) {
  // A pair such as 'BTCUSDT/ETHUSDT' becomes two symbols in the strategy, while the record itself
  // keeps the name with the slash. In the strategy below, later spreads win: a test's own
  // `followId` replaces that of `LEADER`.
  const symbols = symbol.split('/');
  return sharedBotOf({
    symbol,
    strategyKind: kind,
    price: 100,
    minUsdt: 5,
    strategy: {...{id: 9, kind, side: 0, smart: 1, usdt: 100, symbols}, ...LEADER, ...strategy},
    ...fields,
  });
}

/**
 * These are the publisher's conditions and his money together. Launching must replace the 300 USDT
 * by the user's part, and updating must leave the money of the running bot as it is.
 */
const CONDITIONS = {
  usdt: 300,
  leverage: 5,
  period: '1h',
  kind: 219,
  orderCount: 1,
  state: 1,
  enterExpr: 'in',
  exitExpr: 'out',
  enterParams: {a: {length: 3}},
  exitParams: {},
};
/**
 * The exchange name of the assets is the publisher's as well. The test of a launched signal bot
 * expects 'bnf' in its place.
 */
const signalBot = (symbol = 'XRPUSDT', kind = 219) =>
  shared(kind, symbol, {side: 2, op: {...CONDITIONS, kind, assets: [{exName: 'hbf', symbol}]}});

// The scale is what a shared price is multiplied by to be right on the user's exchange: a price
// for 1000 PEPE times 0.001 is that of one. Where the thousand only moves within the name, as with
// SHIB, it stays 1. The first and the last row share pair and exchange, and differ by kind alone:
// 101 is renamed, 6 isn't.
test.each([
  ['PEPEUSDT', 101, 'binance', '1000PEPEUSDT', 1000],
  ['1000PEPEUSDT', 101, 'ok', 'PEPEUSDT', 0.001],
  ['1000SHIBUSDT', 219, 'bybit', 'SHIB1000USDT', 1],
  ['10000LADYSUSDT', 201, 'ok', 'LADYSUSDT', 0.0001],
  ['BTCUSDT', 101, 'bybit', 'BTCUSDT', 1],
  ['PEPEUSDT', 6, 'binance', 'PEPEUSDT', 1],
])('%s of a bot of kind %d is on %s %s, at %d times the price', (symbol, kind, exchange, name, scale) => {
  expect([getConverSymbol(symbol, kind, exchange), scaleOf(symbol, kind, exchange)]).toEqual([name, scale]);
});

describe('an investment of 1000', () => {
  const divide = (mode: FundSplitMode, infos = [shared(6), shared(6, 'ETHUSDT', {usdt: 300})]) => {
    const amounts = new BatchAmounts(infos, false);
    // Going through SCALE first gives each case the same mode to start from, whichever one the
    // constructor has chosen.
    amounts.setMode(FundSplitMode.SCALE);
    amounts.setMode(mode);
    return amounts;
  };
  /** What each bot may hold. */
  const sizes = (amounts: BatchAmounts, amount = 1000) =>
    amounts.divide(amount).map((part, place) => part && mostOf(amounts.infos[place]!.strategy, part));

  // By scale the three count 60 (6 orders of 10), 160 and 300 of 520 in all. The grid gets 1000 ×
  // 60 / 520 = 115.384…, which makes 6 orders of 19.23 and so 115.38. Divided equally, its 500
  // make 6 orders of 83.33, thus 499.98. Orders are rounded down, so a part is never overspent
  // here.
  test('is divided by all that the publishers’ bots may hold, or equally', () => {
    const grid = shared(6, 'BTCUSDT', {usdt: 10, orderCount: 6});
    const ladder = shared(1, 'ETHUSDT', {usdt: 20, orderCount: 3, multiply: [2], first: 1});
    const signals = signalBot('XRPUSDT', 219);
    expect(sizes(divide(FundSplitMode.SCALE, [grid, ladder, signals]))).toEqual([115.38, 307.68, 576.9]);
    expect(sizes(divide(FundSplitMode.AVERAGE, [grid, shared(5, 'ETHUSDT')]))).toEqual([499.98, 500]);
  });

  // Names come in several shapes and a range may be text, yet 'eth' has to serve ETHUSDT and
  // '1000PEPEUSDT' has to serve PEPEUSDT. A part goes by the inverse of the range: 1/2, 1/4 and
  // 1/8 of 700 become 400, 200 and 100.
  const RANGES = [{s: 'BTCUSDT', a: 2}, {s: 'eth', a: '4'}, {s: '1000PEPEUSDT', a: 8}]; // prettier-ignore
  test.each([
    ['gives calmer coins more', ['BTCUSDT', 'ETHUSDT', 'PEPEUSDT'], [400, 200, 100]],
    ['counts several coins with their mean range', ['BTCUSDT', 'BTCUSDT/ETHUSDT/XRPUSDT'], [420, 280]],
    ['takes a coin without a range for an average one', ['BTCUSDT', 'ETHUSDT', 'XRPUSDT'], [311.11, 155.56, 233.33]],
  ])('%s', async (_what, pairs, expected) => {
    // In the second row the basket counts with a range of 3, the mean of 2 and 4, so 1/2 stands
    // against 1/3: 420 and 280. In the third, XRP has no range and gets the mean of the others'
    // weights, 3/8 between 1/2 and 1/4, which is a third of the 700.
    const infos = pairs.map((pair) => shared(pair.includes('/') ? 7 : 6, pair, {USDTLimit: 100}));
    const amounts = divide(FundSplitMode.ATR, infos);
    // Choosing the ATR mode has sent the request, so it is the last one now. The sizes may be read
    // only after the answer has been taken in, hence the wait that follows.
    FakeHttp.last.reply({code: 0, data: RANGES});
    await settle();
    expect(sizes(amounts, 700)).toEqual(expected);
  });

  // Without any range the bots count alike and get 500 each, although one has three times the
  // other's order. An empty answer counts as an answer: dividing again sends no second request,
  // and the list of bodies has one entry.
  test('asks once for the ranges, also when none come', async () => {
    const amounts = divide(FundSplitMode.ATR);
    FakeHttp.last.reply({code: 0, data: []});
    await settle();
    expect([sizes(amounts), bodies(routes_path.v1_s_klines_indicators)]).toEqual([
      [500, 500],
      [{exchange: 'binance', future: true}],
    ]);
  });

  test('is never less than a bot’s smallest orders, nor spent on a bot without a price', () => {
    const [pair, dear] = [0.02, 0.000001].map((qty) => shared(107, 'PEPEUSDT/BTCUSDT', {qtys: [40000, qty]}));
    // Four orders of 5 USDT, the smallest the rules allow, come to 20. So the bot counts with 20,
    // although 6 was typed and its publisher's orders are of 0.3.
    const few = shared(6, 'BTCUSDT', {usdt: 0.3, orderCount: 4});
    // With a price of 0 no quantity can be worked out, so the part is undefined rather than 0.
    const priceless = shared(6, 'ETHUSDT', {}, {price: 0});
    expect([pair, dear, few, priceless].map((info) => sizes(divide(FundSplitMode.SCALE, [info!]), 6))).toEqual([
      [10],
      [50000],
      [20],
      [undefined],
    ]);
    // The half of the bot without a price isn't handed on: the other one still gets 500, not 1000.
    expect(sizes(divide(FundSplitMode.AVERAGE, [priceless, shared(6)]))).toEqual([undefined, 500]);
  });

  test('goes to coins with large steps first, and the others divide what is left', () => {
    // The least step of 0.001 costs 60 USDT at this price, so the part of this coin has to be a
    // multiple of 60.
    const dearCoin = shared(101, 'BTCUSDT', {usdt: 100, orderCount: 1}, {price: 60000});
    // An equal half of 200 is 100, or 1.67 steps. It is rounded to 2 steps, 120, and the other bot
    // gets the 80 that are left.
    expect(sizes(divide(FundSplitMode.AVERAGE, [shared(6), dearCoin]), 200)).toEqual([80, 120]);
    // A second step would cost more than there is.
    expect(sizes(divide(FundSplitMode.SCALE, [shared(6, 'ETHUSDT', {usdt: 5}), dearCoin]), 111)).toEqual([5.29, 60]);
  });
});

/**
 * The last argument tells whether the new bots follow their leaders. With false an order goes out
 * with `followId` 0, with true it keeps the leader's 77.
 */
const batchOf = (...infos: ReturnType<typeof shared>[]) => new TradeBatch(infos, 10, false);

/**
 * `openTrades` isn't awaited, so the flag is polled. Afterwards the batch is either back at the
 * form or running, and if `FakeHttp.answer` isn't set, the first order is still waiting for a
 * reply by hand.
 */
async function begun(batch: TradeBatch) {
  batch.openTrades();
  while (batch.isChecking) await settle();
}

/**
 * Set `FakeHttp.answer` before calling this: a run whose order gets no answer would keep the
 * second loop going. If the check refuses, nothing runs and the batch comes back with its form.
 */
async function launched(batch: TradeBatch, amount = '1000') {
  batch.setAmount(amount);
  await begun(batch);
  while (batch.isRunning) await settle();
  return batch;
}

// The shared price of 8 is for 1000 coins, the user's exchange sells them singly at 0.008. So 1000
// USDT buy 125000, and the price limits shrink with it: 5 becomes 0.005 and 4 becomes 0.004.
test('a bot on futures by the thousand gets the pair, the prices and the quantity of the user’s exchange', async () => {
  setExchange('ok');
  FakeHttp.answer = () => ({code: 0});
  await launched(batchOf(shared(101, '1000PEPEUSDT', {low: 5, lostPrice2: 4}, {price: 8})));
  expect(bodies(CREATE)).toEqual([
    expect.objectContaining({symbols: ['PEPEUSDT'], usdt: 1000, qty: 125000, low: 0.005, lostPrice2: 0.004}),
  ]);
  expect(bodies(CREATE)[0]).toMatchObject({exchange: 'ok', followId: 0, qtys: []});
});

test('baskets and funnels invest the typed amount, each of their coins by its own name', async () => {
  FakeHttp.answer = () => ({code: 0});
  const basket = shared(7, 'BTCUSDT/ETHUSDT', {USDTLimit: 1000, volumes: [1, 2]});
  const funnel = shared(5, 'ETHUSDT', {USDTLimit: 1000, margin: [40]});
  const pair = shared(107, 'PEPEUSDT/BTCUSDT', {usdt: 1000, qtys: [40000, 0.5]});
  await launched(batchOf(basket, funnel, pair), '3000');
  // Bots go out one after another, so the bodies stand in the order of the package. Each gets 1000
  // of the 3000. The funnel's first order is its margin of 40% of that, 400, and 40000 PEPE become
  // 40 of the pair that counts by the thousand.
  const [first, second, third] = bodies(CREATE);
  expect(first).toMatchObject({symbols: ['BTCUSDT', 'ETHUSDT'], USDTLimit: 1000, volumes: []});
  expect(second).toMatchObject({USDTLimit: 1000, usdt: 400});
  expect(third).toMatchObject({symbols: ['1000PEPEUSDT', 'BTCUSDT'], usdt: 1000, qty: 0.01, qtys: [40, 0.5]});
});

test('a bot on two coins holds as much of either, however its publisher’s quantities were rounded', async () => {
  FakeHttp.answer = () => ({code: 0});
  // The publisher's quantities are worth 25 USDT of ETH and 50 of BTC at these prices. They are
  // not scaled up but worked out anew: 500 / 2500 = 0.2 and 500 / 50000 = 0.01.
  const tickers = [{s: 'ETHUSDT', c: 2500}, {s: 'BTCUSDT', c: 50000}]; // prettier-ignore
  AppModel.instance.MarketState.parsePricesServicee(tickers, true);
  await launched(batchOf(shared(107, 'ETHUSDT/BTCUSDT', {usdt: 55, qtys: [0.01, 0.001]})));
  expect(bodies(CREATE)[0]).toMatchObject({usdt: 1000, qtys: [0.2, 0.01]});
});

test('a grid starts with the floor and the ceiling that its own form would launch now, or not at all', async () => {
  FakeHttp.answer = () => ({code: 0});
  const band = {high: 160, low: 40};
  const [own, typed] = [shared(106, 'BTCUSDT', {...band, interval: 3}), shared(2, 'ETHUSDT', band)];
  await launched(batchOf(own, typed), '500');
  expect(bodies(CREATE)).toMatchObject([{high: 110, low: 90, interval: 3}, band]);
  // When the form yields nothing, the bot fails before any request. The count of 2 below is that
  // of the first launch.
  formOfNew.mockResolvedValue(undefined);
  const batch = await launched(batchOf(own), '500');
  expect([batch.results[0]!.text, bodies(CREATE).length]).toEqual([expect.stringMatching(/^Not launched/), 2]);
});

// The mocked orders come to 3000 for a part of 1000: 10 orders of 300 for the one kind, 3 of 1000
// for the other. A last comparison has to stop them before the request, whatever the method that
// builds the order returns.
test.each([
  [6, 'getOldParams', {usdt: 300}],
  [219, 'getParams', {usdt: 1000, qty: 10, orderCount: 3}],
] as const)('no bot of the kind %d starts whose orders come to more than its part', async (kind, made, excess) => {
  FakeHttp.answer = () => ({code: 0});
  const make = jest.spyOn(BatchAmounts.prototype, made);
  const info = kind === 219 ? signalBot() : shared(kind, 'BTCUSDT', {usdt: 20, orderCount: 10});
  make.mockImplementation(() => Object.assign(new VOStrategy(), info.strategy, excess) as never);
  const {results} = await launched(batchOf(info));
  // The spy sits on the prototype and would reach the batches of later tests. It is taken off
  // before the expectation, since a failing one would skip whatever stands behind it.
  make.mockRestore();
  expect([results[0]!.text, bodies(CREATE), bodies(CREATE_SIGNAL)]).toEqual([
    expect.stringMatching(/^Nothing was sent/),
    [],
    [],
  ]);
});

test.each([
  [6, {usdt: 20, orderCount: 10}],
  [1, {usdt: 40, orderCount: 3, multiply: [1.5, 1.5], first: 0}],
  [5, {USDTLimit: 300, margin: [50]}],
  [201, {usdt: 50, orderCount: 4}],
])('limits in dollars fit the money of a bot of kind %d, those in percent and by price stay', async (kind, money) => {
  FakeHttp.answer = () => ({code: 0});
  const limits = {gainLimit: 0.01, lostLimit: 40, gainPrice: 8, lostPrice2: 50};
  const info = shared(kind, 'BTCUSDT', {...money, ...limits});
  const size = mostOf(info.strategy);
  // Ten times the publisher's size, then half of it. For the first row that is 2000 and 100, as 10
  // orders of 20 make 200.
  for (const part of [10, 0.5]) await launched(batchOf(info), String(size * part));
  const rest = {gainPrice: 8, lostPrice2: 50};
  // The limits in dollars grow with the money: 0.01 becomes 0.1 and 40 becomes 400. At half the
  // size 0.005 is sent as 0.01, because a limit rounded to 0 would be lost. The loss limit is
  // rounded here, as rounded orders shift the size a little.
  expect(bodies(CREATE)).toMatchObject([{gainLimit: 0.1, ...rest}, {gainLimit: 0.01, ...rest}]); // prettier-ignore
  expect(bodies(CREATE).map(({lostLimit}) => Math.round(lostLimit))).toEqual([400, 20]);
});

test('a trend bot keeps its indicators and the take-profit that the service has chosen, and a follower its leader', async () => {
  FakeHttp.answer = () => ({code: 0});
  const info = shared(201, 'BTCUSDT', {trendStrategy: {trendPeriod: 7, atrMult: 3}, profit: [0], AIProfit: 4});
  await launched(new TradeBatch([info, signalBot()], 10, true));
  const [order] = bodies(CREATE);
  // The shared `profit` of 0 gives way to the 4 in `AIProfit`, which is then cleared. The
  // indicators travel under the name `trend`, though the shared record calls them `trendStrategy`.
  expect(order).toMatchObject({trend: {trendPeriod: 7, atrMult: 3}, profit: [4], AIProfit: 0, followId: 77});
  expect(bodies(CREATE_SIGNAL)[0]).toMatchObject({followId: 77, followClose: true, followUpdate: true});
});

test('a signal bot is launched with its conditions, and nothing that says nothing', async () => {
  FakeHttp.answer = () => ({code: 0});
  await launched(batchOf(signalBot()));
  // Compared with `toEqual`, so a field too many fails the test as well as a missing one. The
  // quantity is 1000 USDT at the price of 100.
  expect(bodies(CREATE_SIGNAL)).toEqual([
    {
      ...CONDITIONS,
      assets: [{exName: 'bnf', symbol: 'XRPUSDT'}],
      usdt: 1000,
      qty: 10,
      side: 2,
      alert: 1,
    },
  ]);
});

test('a fixed price among the conditions is that of the user’s pair', async () => {
  setExchange('ok');
  FakeHttp.answer = () => ({code: 0});
  // Both parameters hold a 9. Only the one of the fixed price is scaled, to 0.009; the length of
  // the average and the trigger are plain numbers and stay.
  const [price, average] = ['L_35_2_FALSE_0_0_Price', 'L_1_2_FALSE_0_0_DMA'];
  const info = signalBot('1000PEPEUSDT');
  info.strategy.op.exitParams = {[price]: {price: 9, trigger_exit: 10}, [average]: {length: 9}};
  await launched(batchOf(info));
  expect(bodies(CREATE_SIGNAL)).toMatchObject([
    {assets: [{symbol: 'PEPEUSDT'}], exitParams: {[price]: {price: 0.009, trigger_exit: 10}, [average]: {length: 9}}},
  ]);
});

// '9.99' reads as a number and still launches nothing, while '10,5' is taken in spite of its
// comma.
test.each([
  ['1.2.3', 0],
  ['', 0],
  ['9.99', 0],
  ['10,5', 1],
])('the amount %j launches %d bots', async (typed, count) => {
  FakeHttp.answer = () => ({code: 0});
  await launched(batchOf(shared(6)), typed);
  expect(sentTo(CREATE)).toHaveLength(count);
});

const rows = ({results}: TradeBatch) => results.map(({symbol, status}) => `${symbol} ${status}`);

// The run goes on after each kind of trouble. An order without an answer may have gone through, so
// it counts towards the progress of 5, but neither as a success nor as a failure. The bot without
// a price fails without a request, hence 4 sent for 5 bots.
test('bots go out one after another; refusals and a missing price fail alone, silence is no failure', async () => {
  FakeHttp.answer = (request) => {
    if (request.json.symbols[0] === 'XRPUSDT') return void request.loseConnection();
    return {code: request.json.symbols[0] === 'ETHUSDT' ? 540004 : 0};
  };
  const priceless = shared(6, 'BTCUSDT', {}, {price: 0});
  const batch = await launched(batchOf(shared(6), shared(6, 'ETHUSDT'), shared(6, 'XRPUSDT'), priceless, shared(6)));
  expect(rows(batch)).toEqual(['BTC success', 'ETH fail', 'XRP unanswered', 'BTC fail', 'BTC success']);
  expect([batch.progress, batch.successes, batch.failures, sentTo(CREATE).length]).toEqual([5, 2, 2, 4]);
  expect(batch.results[2]!.text).toMatch(/may have started/);
});

test('a lost network ends the run with the bot at hand, and its end stays when the network returns', async () => {
  const batch = batchOf(shared(6), shared(6, 'ETHUSDT'));
  await begun(batch);
  // The first order is still out when the network goes. Its late answer is entered as a success,
  // the second bot is never sent, and the row that tells the lost network stands on top with no
  // symbol. Coming back online doesn't resume the run.
  batch.setConnected(false);
  FakeHttp.last.reply({code: 0});
  await settle();
  batch.setConnected(true);
  await settle();
  expect([batch.isRunning, rows(batch), sentTo(CREATE).length]).toEqual([false, [' fail_network', 'BTC success'], 1]);
});

test('a launch by the coins’ ranges waits for them, and a closed dialog’s run tells its end', async () => {
  const batch = batchOf(shared(6), shared(6, 'ETHUSDT', {usdt: 300}));
  batch.setAmount('1000');
  batch.setMode(FundSplitMode.ATR);
  batch.openTrades();
  // The last request is the one for the ranges. Its refusal leads back to the form with one text,
  // and the next `openTrades` asks for them again. Taking the texts out with `splice` keeps them
  // from the later expectations.
  FakeHttp.last.reply({code: 10001});
  await settle();
  expect([batch.view, batch.isChecking, shownTexts.splice(0).length]).toEqual(['form', false, 1]);
  batch.openTrades();
  FakeHttp.last.reply({code: 0, data: [{s: 'BTCUSDT', a: 1}, {s: 'ETHUSDT', a: 1}]}); // prettier-ignore
  while (batch.isChecking) await settle();
  batch.leave();
  expect(shownTexts.splice(0)).toEqual([expect.stringMatching(/^The launch goes on/)]);
  // The function serves the orders still to come. The first one has been sent already and needs
  // its reply by hand on the next line.
  FakeHttp.answer = () => ({code: 0});
  FakeHttp.last.reply({code: 0});
  while (batch.isRunning) await settle();
  // The flag falls before the closing text is shown, so one more round is needed.
  await settle();
  expect([bodies(CREATE).map(({usdt}) => usdt), shownTexts]).toEqual([[500, 500], ['2 of 2 robots started']]);
});

test('whoever closes the dialog and launches the same bots again sees the run that goes on', async () => {
  // Each call makes new records, so a run can only be recognized by the ids of its bots, not by
  // the objects. One id in common is enough: 102 finds the run of 101 and 102, and 103 begins a
  // batch of its own.
  const scanned = (...ids: number[]) => ids.map((followId) => shared(6, 'ETHUSDT', {followId}));
  const batch = TradeBatch.for(scanned(101, 102), 10, false);
  await begun(batch);
  const again = () => TradeBatch.for(scanned(102), 10, false);
  expect(again()).toBe(batch);
  expect(TradeBatch.for(scanned(103), 10, false)).not.toBe(batch);
  FakeHttp.answer = () => ({code: 0});
  FakeHttp.last.reply({code: 0});
  while (batch.isRunning) await settle();
  expect(again().view).toBe('form');
});

test.each([
  ['who then reads how far it came', 0, ['1 of 3 robots started']],
  ['and the next one reads nothing of it', 2, []],
])('a run ends with its user, %s', async (_name, nextUser, told) => {
  const notice = jest.spyOn(Alert, 'alert').mockResolvedValue(ALERT_BTN_TYPE.OK);
  const batch = batchOf(shared(6), shared(6, 'ETHUSDT'), shared(6, 'SOLUSDT'));
  await begun(batch);
  FakeHttp.last.reply({code: 0});
  // The account has to change while the second order is out. Its answer then comes too late: the
  // progress stays 1 and the third bot isn't sent.
  while (FakeHttp.sent.length < 2) await settle();
  changeAccount();
  expect(TradeBatch.for(batch.infos, 10, false)).not.toBe(batch);
  // The user who is there when the end is told decides on the notice: with 0 it appears, with 2 it
  // must not, since the run was somebody else's.
  AppModel.instance.AuthState.userInfo.id = nextUser;
  FakeHttp.last.reply({code: 0});
  // It is checked that nothing more happens, and for that no flag can be polled. A few
  // milliseconds give a wrongly continued run the time to show itself.
  await new Promise((resolve) => setTimeout(resolve, 5));
  expect([batch.isRunning, batch.progress, FakeHttp.sent.length]).toEqual([false, 1, 2]);
  expect(notice.mock.calls.map(([options]) => options?.title)).toEqual(told);
  notice.mockRestore();
});

describe('the money for a package', () => {
  const SPOT = shared(6, 'ETHUSDT', {usdt: 300});
  const FUTURES = shared(101, 'BTCUSDT', {usdt: 300, orderCount: 1, leverage: 5});
  const SIGNALS = signalBot();
  let missing: unknown[];
  beforeEach(() => {
    missing = [];
    // Records account, free money and need for each call that `tellMissing` makes, spot before
    // futures. Even the answer that the person is sure launches nothing: the batch goes back to
    // its form with the typed amount kept.
    jest.spyOn(StrategyManager.ins, 'checkRiskStatus').mockImplementation(async (free, need, isFuture) => {
      missing.push([isFuture ? 'futures' : 'spot', free, need]);
      return {value: 1, isSure: true};
    });
    FakeHttp.answer = () => ({code: 0});
  });

  // 300 on spot, and 600 in futures, of which a fifth is the margin.
  test.each([
    [300, 120, []],
    [299, 120, [['spot', 299, 300]]],
    [300, 100, [['futures', 100, 120]]],
    [0, 0, [['spot', 0, 300], ['futures', 0, 120]]], // prettier-ignore
  ])('with %d and %d free it is compared with what either account has', async (usdt, available, told) => {
    setFree(usdt, available);
    const batch = await launched(batchOf(SPOT, FUTURES, SIGNALS), '900');
    const sent = sentTo(CREATE).length + sentTo(CREATE_SIGNAL).length;
    expect([missing, sent, batch.amount, batch.view]).toEqual(
      told.length > 0 ? [told, 0, '900', 'form'] : [[], 3, '900', 'launch'],
    );
  });

  test('is not taken for known when its answer fails, and a closed dialog launches nothing', async () => {
    // The failing answer carries 5000 as well. `freeFunds` goes by the code and returns undefined,
    // so these amounts must not let the launch through.
    setFree(5000, 5000, 540012);
    const failed = await launched(batchOf(SPOT));
    setFree(5000, 5000);
    const closed = batchOf(SPOT);
    closed.openTrades();
    // Closed while the balance is still being asked for. The check has to look again after its
    // answer, or the order would go out from a dialog that is gone.
    closed.isClosed = true;
    while (closed.isChecking) await settle();
    expect([failed.view, closed.view, missing, sentTo(CREATE).length]).toEqual(['form', 'form', [], 0]);
  });

  test('is not needed for bots that run already: they can be updated without any', async () => {
    AppModel.instance.BotModelState.setMyRobots([botOf({id: 31, kind: 6, symbol: 'ETHUSDT'})]);
    // Nothing is free on spot, yet no money is reported missing: the shortage is told in the row
    // of the bot that already runs, and the futures bot starts with its own account's money.
    setFree(0, 1000);
    const batch = await launched(batchOf(SPOT, FUTURES), '600');
    expect([missing, bodies(CREATE).map(({kind}) => kind), rows(batch), batch.canUpdate]).toEqual([
      [],
      [101],
      ['ETH fail', 'BTC success'],
      true,
    ]);
    expect(batch.results[0]!.text).toMatch(/^You already run .* the money for a second one is missing/);
  });
});

test('an exchange that holds one side of a coin gets no bot on both, and none that names both', async () => {
  FakeHttp.answer = () => ({code: 0});
  AppModel.instance.CommonState.parseExchange([{name: 'kraken', dualFuture: false}]);
  setExchange('kraken');
  const both = shared(106, 'ETHUSDT', {side: 2});
  const trend = shared(201, 'BTCUSDT', {side: 2, trendStrategy: {trendPeriod: 7}});
  // Four bots, three ways with side 2: the first is refused, the trend bot goes out with side 0,
  // and the signal bot is sent without the field.
  const batch = await launched(batchOf(both, shared(101, 'XRPUSDT', {side: 1}), trend, signalBot()));
  expect([batch.results[0]!.text, rows(batch).length]).toEqual(['Please choose Long or Short', 4]);
  expect(bodies(CREATE).map(({kind, side}) => [kind, side])).toEqual([[101, 1], [201, 0]]); // prettier-ignore
  expect(bodies(CREATE_SIGNAL)[0]).not.toHaveProperty('side');
});

describe('the bots that run already', () => {
  const run = (...bots: ReturnType<typeof botOf>[]) => AppModel.instance.BotModelState.setMyRobots(bots);
  const LIMITS = {gainPrice: 8, lostPrice: 4, firstLoss: 2};
  // What an update must leave alone in the running bot. Its `followId` equals the shared one, so
  // the bot doesn't count as following somebody else.
  const MONEY = {id: 3, usdt: 20, qty: 0.2, USDTLimit: 200, followId: 77, exchange: 'binance', playerID: 1, display: 2};
  // Same conditions as the shared signal bot but for the timeframe, and other money. A note on it
  // therefore names just 5m → 1h unless a test changes more.
  const SIGNALS = {...CONDITIONS, usdt: 50, qty: 2, leverage: 3, period: '5m'};
  const signals = (changes: object = {}) =>
    botOf({
      id: 32,
      kind: 219,
      symbol: 'XRPUSDT',
      strategy: {op: {...SIGNALS, assets: [{symbol: 'XRPUSDT'}], ...changes}},
    });
  /** The record that a bot's own form makes of it. */
  const editedTo = (bot: ReturnType<typeof botOf>, changes: object) => Object.assign(bot.strategy.cloneTo(), changes);
  const notes = ({results, updates}: TradeBatch) => results.map(({info}) => info && updates.of(info)?.note);

  beforeEach(() => {
    // New bots are refused here and changes accepted, so the rows end as failures, and those with
    // a running twin can be updated.
    FakeHttp.answer = ({url}) => ({code: /create/.test(url) ? 540001 : 0});
  });

  // The updates are worked out after the run has ended and keep their own flag, so `launched`
  // alone would return too early for the notes.
  async function prepared(...infos: ReturnType<typeof shared>[]): Promise<TradeBatch> {
    const batch = await launched(batchOf(...infos));
    while (batch.updates.isBusy) await settle();
    return batch;
  }

  /** Taps "Update" once the rows have stood there for so many milliseconds. */
  async function updated(batch: TradeBatch, after = 1000): Promise<TradeBatch> {
    await read(after);
    batch.copyParamters();
    // Waits once before it looks at the flags, as the tap is not awaited. Both are needed:
    // `isBusy` covers the second look at the bots, `isRunning` the sending.
    do await settle();
    while (batch.isRunning || batch.updates.isBusy);
    return batch;
  }

  test('take a package’s parameters, and keep their money, their limits and their leader', async () => {
    run(botOf({id: 31, kind: 6, strategy: {...MONEY, ...LIMITS, orderCount: 10, interval: 2, profit: [2]}}), signals());
    const grid = {interval: 1.5, orderCount: 12, lostLimit: 50, profit: [1]};
    const batch = await prepared(shared(6, 'BTCUSDT', grid), signalBot(), shared(6, 'ETHUSDT'));
    expect([batch.failures, batch.duplicates.length, batch.canUpdate, send.mock.calls.length]).toEqual([3, 2, true, 0]);
    await updated(batch);
    // One call, though the bots are looked at twice: at the tap the proposal is younger than a
    // minute and the bot unchanged, so it still holds. Interval and number of orders come from the
    // package; the take-profit of 2 stays, and the shared loss limit of 50 isn't taken over.
    expect(asked.mock.calls.map(([{id}, {parameters}]) => [id, parameters])).toMatchObject([
      [31, {...MONEY, ...LIMITS, interval: 1.5, orderCount: 12, lostLimit: 0, profit: [2]}],
    ]);
    expect(bodies(MODIFY_SIGNAL)).toMatchObject([
      {id: 32, usdt: 50, qty: 2, leverage: 3, period: '1h', exitExpr: 'out'},
    ]);
    // Both updates succeed, but `send` is called once: the signal bot's change goes out as a
    // request of its own.
    expect([batch.successes, batch.progress, send.mock.calls.length, batch.canUpdate]).toEqual([2, 2, 1, false]);
  });

  test('keep the take-profit and the stop-loss that belong to a trend or to signals', async () => {
    const own = {profit: [5], profitCall: 1, margin: [3]};
    const exits = {
      exitExpr: 'close(L_5_2_FALSE_0_0_StopLoss) != ""',
      exitParams: {L_5_2_FALSE_0_0_StopLoss: {percentage: 2}},
    };
    run(
      botOf({id: 31, kind: 201, strategy: {...own, trendStrategy: {trendPeriod: 9, atrMult: 2, lossType: 1}}}),
      signals(exits),
    );
    await updated(
      await prepared(shared(201, 'BTCUSDT', {profit: [0], margin: [0], trendStrategy: {trendPeriod: 7}}), signalBot()),
    );
    expect(asked.mock.lastCall![1].parameters).toMatchObject({
      ...own,
      trend: {trendPeriod: 7, atrMult: 2, lossType: 1},
    });
    // The shared exit is 'out', which the test before sees taken over. Here the bot's own exit is
    // a stop-loss and stays, while the timeframe still changes.
    expect(bodies(MODIFY_SIGNAL)).toMatchObject([{...exits, period: '1h'}]);
  });

  test('get no stop-loss or take-profit of a package’s signals that they have reached already', async () => {
    // A loss of 5 on 100 is 5%. A stop-loss of 2% would close the bot at once and is refused, one
    // of 6% is still ahead and goes through.
    run(Object.assign(signals(), {c: 100, gains: -5, usdtTotal: 100}));
    const info = signalBot();
    const stop = (percentage: number) => ({L_5_2_FALSE_0_0_StopLoss: {percentage}});
    info.strategy.op.exitParams = stop(2);
    const batch = await updated(await prepared(info));
    const refusal = 'The loss is 5% now. Please enter a greater Stop Loss.';
    expect([batch.view, notes(batch), bodies(MODIFY_SIGNAL)]).toEqual(['launch', [refusal], []]);
    info.strategy.op.exitParams = stop(6);
    // Two taps. A failed update never holds, so the first one works it out anew from the changed
    // record; its note is new then and has to be read. The second finds the note known and sends
    // it.
    await updated(await updated(batch));
    expect(bodies(MODIFY_SIGNAL)).toMatchObject([{exitParams: stop(6)}]);
  });

  test('tell before a tap what they may hold then, and a tap that comes too soon sends nothing', async () => {
    const grid = botOf({id: 31, kind: 6, strategy: {USDTLimit: 367, interval: 1, partiality: 1, low: 51611}});
    run(grid, signals({...CONDITIONS, assets: [{symbol: 'XRPUSDT'}]}));
    const edited = editedTo(grid, {USDTLimit: 895, interval: 1.5, partiality: 2, low: 56335.47});
    asked.mockResolvedValue({edited, send});
    const batch = await prepared(shared(6), signalBot());
    expect(notes(batch)).toEqual([
      "Max Positions $367 → $895\n'Update' replaces: Price Floor $51600 → $56300, Risk, Grid Interval 1% → 1.5%",
      'It has these parameters already.',
    ]);
    // After 300 ms the rows don't count as read yet, so the tap shows a text and sends nothing.
    // The next one, after a second, sends the change of the grid alone, since the signal bot has
    // the parameters already.
    await updated(batch, 300);
    expect([batch.view, shownTexts.at(-1), send.mock.calls.length]).toEqual([
      'launch',
      "Some figures are new. Please check them and tap 'Update' again.",
      0,
    ]);
    await updated(batch);
    expect([batch.view, send.mock.calls.length, bodies(MODIFY_SIGNAL)]).toEqual(['update', 1, []]);
    expect(batch.results.map(({text}) => text)).toEqual(['Modify completed', 'It has these parameters already.']);
  });

  test('hold no more only because their coin has become dearer, and get nothing that can’t be read', async () => {
    const trend = botOf({id: 31, kind: 201, strategy: {usdt: 45, qty: 400, orderCount: 5, profit: [1, 1]}});
    run(trend);
    // The quantity is the same and only its price has risen. `sizeBefore` values the old orders at
    // the new price: 49 × 5 × 2000 / 2000 = 245, equal to the new size. So there is no change to
    // tell, and the proposal is dropped.
    const edited = editedTo(trend, {usdt: 49});
    asked.mockResolvedValue({edited, send});
    const same = await updated(await prepared(shared(201)));
    expect([same.results[0]!.text, send.mock.calls.length]).toEqual(['It has these parameters already.', 0]);
    // Changes the object that the mock keeps returning. With 4 orders the new size is 196 and the
    // old one 196 × 2000 / 1600 = 245. The shorter list of take-profits isn't named, as its value
    // is still 1%.
    Object.assign(edited, {orderCount: 4, profit: [1]});
    expect(notes(await prepared(shared(201)))).toEqual([
      "Max Positions $245 → $196\n'Update' replaces: Max Orders 5 → 4",
    ]);
    edited.profit = [1.5, 1.5];
    expect(notes(await prepared(shared(201)))[0]).toMatch(/, Take Profit 1% → 1.5%$/);
  });

  describe('are those that fit best', () => {
    const [OWN, COPY] = [31, 32];
    // Gives the id of the running bot that is chosen, or -1 if none will do.
    const fitting = (info: ReturnType<typeof shared>, ...bots: ReturnType<typeof botOf>[]) => {
      run(...bots);
      return new BatchAmounts([info], false).findRunBotInfo(info).id;
    };
    const conditions = (names: string[], period: string, length = 3) => ({
      period,
      enterExpr: names.join(' && '),
      enterParams: Object.fromEntries(names.map((name) => [name, {length, des: name}])),
    });
    const robot = (id: number, op: object, fields: object = {}) =>
      botOf({id, kind: 219, symbol: 'XRPUSDT', strategy: {op: {...signalBot().strategy.op, ...op}}, ...fields});
    const own = robot(OWN, {...conditions(['Trend', 'RSI'], '1h'), exitExpr: 'mine'});
    const leader = (op: object) => {
      const info = signalBot();
      Object.assign(info.strategy.op, op);
      return info;
    };

    // The person's own bot shares the indicator Trend, and in one row the timeframe. By
    // `likenessOfConditions` a copy with equal entries and exits has 3 points even on another
    // timeframe; the own bot gets under 2 for its entries, nothing for its exits and at most 0.5
    // for the timeframe.
    test.each([
      ['has changed nothing', conditions(['Trend'], '30m')],
      ['takes the timeframe of the own one', conditions(['Trend'], '1h')],
      ['has set his indicator anew', conditions(['Trend'], '4h', 9)],
      ['has added an indicator', conditions(['Trend', 'MACD'], '30m')],
    ])('not the person’s own signal bot on the coin, when the leader %s', (_what, now) => {
      const copy = robot(COPY, conditions(['Trend'], '30m'));
      // The second half shows that there is no least likeness: where it is the only one on the
      // coin, the person's own bot is chosen.
      expect([fitting(leader(now), own, copy), fitting(leader(now), own)]).toEqual([COPY, OWN]);
    });

    test('not the person’s own bot, when the leader changes just what differs in it, too', () => {
      const grid = (id: number, orderCount: number, interval: number) =>
        botOf({id, kind: 6, strategy: {orderCount, interval}});
      // Both bots differ in both numbers, so the distance decides. From 10 and 1.2 the own bot is
      // 5/15 and 0.3/1.5 away, 0.27 on average, the copy 2/12 and 0.2/1.2, or 0.17.
      const now = shared(6, 'BTCUSDT', {orderCount: 10, interval: 1.2});
      expect(fitting(now, grid(OWN, 15, 1.5), grid(COPY, 12, 1))).toBe(COPY);
      const trend = (id: number, length: number) => robot(id, conditions(['Trend'], '30m', length));
      // A length of 4 lies 1/4 from the copy's 3 and 16/20 from the own bot's 20. This distance
      // weighs a mere 0.01, enough where the rest is equal.
      expect(fitting(leader(conditions(['Trend'], '30m', 4)), trend(OWN, 20), trend(COPY, 3))).toBe(COPY);
    });

    test('a copy with exits of its own, one that isn’t paused, and none that follows somebody else', () => {
      const now = conditions(['Trend'], '30m');
      const sold = robot(COPY, {...now, exitExpr: 'mine'});
      const stranger = robot(33, now, {});
      stranger.strategy.followId = 4;
      // The stranger has the very conditions of the leader but follows number 4, so it is out. The
      // copy gets 2 for its entries and 0.5 for the timeframe, more than a bot with another
      // indicator gets for equal exits.
      expect(fitting(leader(now), robot(OWN, conditions(['MACD'], '30m')), stranger, sold)).toBe(COPY);
      expect(fitting(leader(now), robot(OWN, now, {state: 102}), robot(COPY, now))).toBe(COPY);
      // A follower gets the same leader's changes by himself.
      const follower = robot(33, now);
      follower.strategy.followId = 77;
      expect([fitting(leader(now), follower, robot(COPY, now)), fitting(leader(now), follower, own)]).toEqual([
        COPY,
        33,
      ]);
    });

    test('a copy that follows nobody rather than a follower with the same parameters, however long their records are', () => {
      const follower = botOf({id: 31, kind: 1, strategy: {followId: 77, margin: [1, 1]}});
      const copy = botOf({id: 32, kind: 1, strategy: {margin: [1, 1], qtys: []}});
      const longer = botOf({id: 33, kind: 1, strategy: {followId: 77, margin: [1, 1], qtys: [3, 4, 5]}});
      // All three are equally far from the shared margins. An empty list adds no leaves to compare
      // and a longer one adds several, yet neither may tip the choice. The copy stands last, so it
      // isn't chosen for its place.
      expect(fitting(shared(1, 'BTCUSDT', {margin: [2, 2]}), follower, longer, copy)).toBe(32);
    });

    test('of the same side, unless the side is only what the bot holds', () => {
      const [long, short] = [0, 1].map((side) => botOf({id: 31 + side, kind: 101, side}));
      expect([0, 1].map((side) => fitting(shared(101, 'BTCUSDT', {side}), long!, short!))).toEqual([31, 32]);
      expect(fitting(shared(101, 'BTCUSDT', {side: 0}), short!)).toBe(-1);
      const trend = botOf({id: 35, kind: 201, side: 1, strategy: {direction: 0}});
      const onlyShort = botOf({id: 36, kind: 201, side: 0, strategy: {direction: 2}});
      // For this kind `direction` is compared and not `side`: the bot with side 1 is chosen for a
      // shared side of 0. Its own side must then survive the update, which the next lines check.
      expect(fitting(shared(201, 'BTCUSDT', {side: 0}), onlyShort, trend)).toBe(35);
      const {side} = new BatchAmounts([], false).getOldEditParams(shared(201, 'BTCUSDT', {side: 0}), trend);
      expect(side).toBe(1);
    });
  });

  test('say what of their conditions is replaced, which of several is meant, and whether they follow somebody else', async () => {
    run(signals({enterExpr: 'mine', orderCount: 2}));
    expect(notes(await prepared(signalBot()))).toEqual([
      "Max Positions $100 → $50\n'Update' replaces: Timeframe 5m → 1h, open conditions, Max Orders 2 → 1",
    ]);
    // The two differ in their money alone, so the row names the amount of the one that is meant,
    // although it doesn't change.
    run(signals(), signals({usdt: 80}));
    expect(notes(await prepared(signalBot()))).toEqual([
      "Your robot: Max Positions $50\n'Update' replaces: Timeframe 5m → 1h",
    ]);
    const hidden = signalBot();
    // For a bot shared with hidden parameters the note names what is replaced, but not the values.
    hidden.strategy.display = 2;
    run(signals());
    expect(notes(await prepared(hidden))).toEqual(["'Update' replaces: Timeframe"]);
    run(botOf({id: 31, kind: 6, strategy: {followId: 4}}));
    // The refusal comes before the form is asked, so the mock has no calls.
    expect([notes(await prepared(shared(6))), asked.mock.calls]).toEqual([
      ['Your robot follows another one, which sets its parameters.'],
      [],
    ]);
  });

  test('can be updated also once the price has passed the shared take-profit', async () => {
    run(botOf({id: 31, kind: 1}));
    // The price of 100 is beyond the take-profit of 90, so no order is sent. The row still counts
    // as a duplicate, as an update doesn't buy at that price.
    const batch = await prepared(shared(1, 'BTCUSDT', {gainPrice2: 90}));
    expect([batch.duplicates.length, batch.canUpdate, bodies(CREATE)]).toEqual([1, true, []]);
  });

  test('take the parameters of one bot where several of the package are like them', async () => {
    run(botOf({id: 31, kind: 6, strategy: {orderCount: 10, interval: 2}}));
    // Each record differs from the bot in one number: 1 against 2 lies 0.5 apart, 30 against 10
    // lies 0.67. `robotsFor` gives the bot to the nearer one and leaves the other without an
    // update, or the second would overwrite the first. Both rows count as done.
    const infos = [
      shared(6, 'BTCUSDT', {orderCount: 10, interval: 1}),
      shared(6, 'BTCUSDT', {orderCount: 30, interval: 2}),
    ];
    const batch = await updated(await prepared(...infos));
    expect(asked.mock.calls.map(([, {parameters}]) => parameters)).toMatchObject([{orderCount: 10, interval: 1}]);
    expect([rows(batch), batch.progress, send.mock.calls.length]).toEqual([['BTC success'], 2, 1]);
  });

  test('stay to be tried again while nothing can be worked out', async () => {
    run(botOf({id: 31, kind: 6}));
    asked.mockResolvedValue(refused('No answer'));
    // While every update fails, the tap shows the failure and stays with the launch rows, so that
    // it can be repeated. Once the form answers, the first tap brings a new note and the second
    // sends it.
    const batch = await updated(await prepared(shared(6)));
    expect([batch.view, notes(batch), shownTexts.at(-1)]).toEqual(['launch', ['No answer'], 'No answer']);
    asked.mockResolvedValue({edited: new VOStrategy(), send});
    await updated(await updated(batch));
    expect([batch.view, rows(batch), send.mock.calls.length]).toEqual(['update', ['BTC success'], 1]);
  });

  test('are worked out anew when they have changed since, and left alone once they are stopped', async () => {
    run(botOf({id: 31, kind: 6, strategy: {USDTLimit: 367}}), botOf({id: 33, kind: 6, symbol: 'ETHUSDT'}));
    const batch = await prepared(shared(6, 'BTCUSDT', {USDTLimit: 5}), shared(6, 'ETHUSDT'));
    const grid = botOf({id: 31, kind: 6, strategy: {USDTLimit: 400}});
    // Replaces the whole list: bot 31 has another limit now and 33 is gone. The tap works out a
    // new note for the one, which has to be read first, and drops the update of the other, so a
    // single change is sent in the end.
    run(grid);
    asked.mockResolvedValue({edited: editedTo(grid, {USDTLimit: 895}), send});
    await updated(batch);
    expect([batch.view, notes(batch)]).toEqual(['launch', ['Max Positions $400 → $895', undefined]]);
    await updated(batch);
    expect([rows(batch), batch.progress, send.mock.calls.length]).toEqual([['BTC success'], 2, 1]);
  });
});

test('a package takes the prices of the moment in which people come back to its dialog', async () => {
  const infos = [shared(101, 'BTCUSDT', {leverage: 1}), shared(6, 'ETHUSDT'), shared(6, 'XRPUSDT')];
  const batch = new TradeBatch(infos, 0, false);
  batch.setAmount('700');
  FakeHttp.answer = ({json: {future}}) => ({
    code: 0,
    data: future ? [{s: 'BTCUSDT', c: 20_000}] : [{s: 'ETHUSDT', c: 300}],
  });
  const {minMoney} = batch;
  batch.renew();
  // `renew` isn't awaited, and the least amount changes once the prices are in. XRP is in neither
  // answer and keeps its 100. The typed 700 stays even though the least amount has risen.
  while (batch.minMoney === minMoney) await settle();
  expect(infos.map(({price}) => price)).toEqual([20_000, 300, 100]);
  expect([batch.amount, batch.minMoney > minMoney]).toEqual(['700', true]);
});

test('the least amount of a package rises with the prices, and is read before it is invested', async () => {
  const batch = new TradeBatch([shared(101, 'BTCUSDT', {leverage: 1})], 0, false);
  const {minMoney} = batch;
  jest.spyOn(AppModel.instance.MarketState, 'priceOf').mockReturnValue(20_000);
  FakeHttp.answer = () => ({code: 0});
  batch.renew();
  // Nothing was typed, so the amount follows the least one. It rises during the check, and the
  // batch returns to the form to let the new figure be read. After 900 has been typed the same tap
  // launches.
  batch.openTrades();
  await settle();
  await settle();
  expect([batch.amount, batch.view, batch.isChecking]).toEqual([String(batch.minMoney), 'form', false]);
  expect(batch.minMoney).toBeGreaterThan(minMoney);
  expect(shownTexts).toContainEqual(expect.stringMatching(/^Some figures are new/));
  batch.setAmount('900');
  batch.openTrades();
  while (batch.isChecking) await settle();
  expect(batch.view).toBe('launch');
});

test.each([
  [6, 2, 5, 4],
  [106, 0, 5, 4],
  [106, 2, 3 * 65536 + 3, 2],
])('no grid of kind %d on side %d starts with more lines than leave it some to trade on', async (...grid) => {
  const [kind, side, firstUSDT, most] = grid;
  // The second bot differs by its single grid at the start and is opened, so a refusal concerns
  // one bot and not the package.
  const infos = [firstUSDT, 1].map((grids) => shared(kind, 'BTCUSDT', {side, orderCount: 5, firstUSDT: grids}));
  const batch = new TradeBatch(infos, 0, false);
  FakeHttp.answer = () => ({code: 0});
  batch.setAmount('2000');
  batch.openTrades();
  while (batch.isChecking || batch.isRunning) await settle();
  expect(batch.results.map(({text}) => text)).toEqual([
    `'Initial Positions'must be less than ${most} Grids`,
    'Open completed',
  ]);
});

test('a package buys nothing at old prices, and no bot whose take-profit or range they have left', async () => {
  const grid = shared(2, 'XRPUSDT', {low: 90, high: 130});
  const batch = new TradeBatch([shared(1, 'BTCUSDT', {gainPrice2: 130}), grid, shared(6, 'ETHUSDT')], 0, false);
  FakeHttp.answer = () => ({code: 10001});
  batch.setAmount('700');
  // The prices can't be had, so the launch stops for the whole package and names each coin, rather
  // than buy at the shared price.
  batch.renew();
  batch.openTrades();
  while (batch.isChecking) await settle();
  expect([batch.view, shownTexts]).toEqual([
    'form',
    expect.arrayContaining([expect.stringMatching(/^The price of BTC, XRP, ETH isn't known yet/)]),
  ]);
  // At 140 the price is past the take-profit of 130 and above the range from 90 to 130. Each of
  // these bots is refused in its own row, and the third one starts.
  jest.spyOn(AppModel.instance.MarketState, 'priceOf').mockReturnValue(140);
  FakeHttp.answer = () => ({code: 0});
  batch.openTrades();
  while (batch.isChecking || batch.isRunning) await settle();
  expect(batch.results.map(({text}) => text)).toEqual([
    expect.stringMatching(/^The Take Profit price setting should be greater than 140/),
    expect.stringMatching(/^The price has left the range/),
    'Open completed',
  ]);
  expect(bodies(CREATE)).toMatchObject([{symbols: ['ETHUSDT']}]);
  // The same grid starts when it follows its leader, although the price is still outside its
  // range.
  const following = new TradeBatch([grid], 0, true);
  following.setAmount('700');
  following.openTrades();
  while (following.isChecking || following.isRunning) await settle();
  expect(following.successes).toBe(1);
});
