/*
 * Runs batches of bot changes against a fake HTTP layer and checks which requests go out, which
 * bots fail and with what reason. A test sets the fake answer, lists the bots as they are now, and
 * starts a run over the bots as they were chosen. Where the two sets differ, the test is about
 * what happened while a panel was open. The run is awaited through its finished promise, and then
 * the recorded requests are compared with worked numbers.
 */
import {AppModel} from '../../core/AppModel';
import {LANAGER_STR} from '../../i18n/lookup';
import {Symbol as ExchangeSymbol} from '../../model/SymbolInfo';
import {FakeHttp} from '../../net/testing/fakeHttp';
import {signal} from '../../net/signalPaths';
import {botOf, listBots, sentTo, startTest} from '../testing';
import {BatchRun, type ChangeBot} from '../../bots/batch/BatchRun';
import {
  changeOrderSize,
  changePosition,
  changeSignalOrderCount,
  changeSignalOrderSize,
  changeSignalState,
  positionVolume,
} from './botChanges';

/**
 * Spot and futures limits are equal here, with steps of 0.01 and a smallest order of 5 USDT, so a
 * test that needs the two markets to differ brings its own coin.
 */
const COIN = {
  symbol: 'BTC',
  ...{min_qty: 0.01, valSpot: 0.01, notional: 5, min_qty_future: 0.01, val: 0.01, notional_future: 5},
};
/**
 * Spread into the top level of a reply, beside its code. With a leverage of 2 the 1000 available
 * pay for a position of at most 2000 USDT.
 */
const ASSETS = {usdt: 1000, available: 1000};

// The symbols are set anew for each test, because the steps and smallest orders of the changes are
// reckoned from them.
beforeEach(() => {
  startTest();
  AppModel.instance.CommonState.setSymbols([Object.assign(new ExchangeSymbol(), COIN)]);
});

/**
 * The fields are spread last and shallowly: a test that passes a strategy replaces the whole one
 * given here, with its followId and op.
 */
const signalBot = (id: number, fields: object = {}) =>
  botOf({
    id,
    kind: 219,
    strategy: {followId: 4, op: {usdt: 50, leverage: 2, period: '1h', enterParams: {a: {length: 1}}}},
    ...fields,
  });

/**
 * Lists the very bots that it runs over, so nothing has changed since they were chosen. Tests
 * about such changes build their BatchRun themselves, with one set of bots for the list and
 * another for the run.
 */
async function run(ids: number[], change: ChangeBot, fields?: object) {
  const bots = ids.map((id) => signalBot(id, fields));
  listBots(bots);
  const batch = new BatchRun(bots, change);
  void batch.start();
  await batch.finished;
  return batch;
}
const failedIds = ({failures}: BatchRun) => failures.map(({bot}) => bot.id);

test('one refusal is told and the others go on; each bot is asked once', async () => {
  FakeHttp.answer = ({json}) => ({code: json.id === 2 ? 540002 : 0, ...ASSETS});
  const batch = await run([1, 2, 3], changePosition({percent: 10, isReduction: false, side: 1}));
  expect([batch.done, failedIds(batch), batch.isComplete]).toEqual([3, [2], false]);
  expect(sentTo(signal.v2_signal_manual_position).map(({json}) => json)).toEqual([
    {id: 1, volume: 0.05, side: 1},
    {id: 2, volume: 0.05, side: 1},
    {id: 3, volume: 0.05, side: 1},
  ]);
});

// Bot 1 holds nothing and needs the chosen side, so the second run, without one, fails it. Bot 2
// has a position and is sent no side. Bot 3, of kind 61, is sent side 0 whatever was chosen.
test('a bot that holds nothing opens on the side that was chosen for it, or on none', async () => {
  FakeHttp.answer = () => ({code: 0, ...ASSETS});
  const bots = [signalBot(1), signalBot(2, {usdtTotal: 40, volume: 2, side: 1}), signalBot(3, {kind: 61})];
  listBots(bots);
  const failures = [];
  for (const side of [1, undefined]) {
    const batch = new BatchRun(bots, changePosition({percent: 10, isReduction: false, side}));
    await Promise.all([batch.start(), batch.finished]);
    failures.push(batch.failures.map(({bot, reason}) => [bot.id, reason]));
  }
  // Holds the requests of both runs, one after the other: three from the first and two from the
  // second.
  expect(sentTo(signal.v2_signal_manual_position).map(({json: {id, side}}) => [id, side])).toEqual([
    ...[[1, 1], [2, undefined], [3, 0]], // prettier-ignore
    ...[[2, undefined], [3, 0]], // prettier-ignore
  ]);
  expect(failures).toEqual([
    [],
    [[1, expect.stringMatching(/^This robot holds no position. Open one with 'Position'/)]],
  ]);
});

// Bot 1 has another side now, bot 2 has come to hold a position, bot 3 is no longer listed and bot
// 4 has grown from 2 to 20. Only bot 5 is as it was chosen, and half of its 2 is sent as -1: a
// reduction has a negative volume.
test('a bot that has turned, opened, grown or ended since it was chosen is left alone', async () => {
  FakeHttp.answer = () => ({code: 0, ...ASSETS});
  const held = {usdtTotal: 40, volume: 2};
  const chosen = [signalBot(1, held), signalBot(2), signalBot(3, held), signalBot(4, held), signalBot(5, held)];
  const turned = signalBot(1, held);
  turned.strategy.side = 1;
  listBots([turned, signalBot(2, held), signalBot(4, {...held, volume: 20}), signalBot(5, held)]);
  const batch = new BatchRun(chosen, changePosition({percent: 50, isReduction: true}));
  await Promise.all([batch.start(), batch.finished]);
  const changed = LANAGER_STR('trade_bot_position_changed');
  expect(batch.failures.map(({reason}) => reason)).toEqual([changed, changed, LANAGER_STR('trade_bot_gone'), changed]);
  expect(sentTo(signal.v2_signal_manual_position).map(({json}) => json)).toEqual([{id: 5, volume: -1}]);
});

// Bot 2 may or may not have been changed, as its answer never came. So it is sent just once and
// counts as failed, while bots 3 and 4 are left: two requests in total.
test('a lost connection ends the run: nothing is sent again, nor to the bots after it', async () => {
  FakeHttp.answer = (request) => (request.json.id === 2 ? void request.loseConnection() : {code: 0, ...ASSETS});
  const batch = await run([1, 2, 3, 4], changePosition({percent: 10, isReduction: false, side: 0}));
  const {length} = sentTo(signal.v2_signal_manual_position);
  expect([failedIds(batch), batch.left, length]).toEqual([[2], 2, 2]);
  expect(batch.failures[0]!.reason).toMatch(/may have been made/);
});

// Both changes first ask the service something, and the run ends while that question is open. The
// replies arrive afterwards and must not set off the request that would have followed.
test.each([
  ['the bot whose limits were being read', changePosition({percent: 5, isReduction: false, side: 0})],
  ['the bot whose parameters were being read', changeSignalOrderCount(3)],
])('a run that is ended, as by a sign-out, resolves at once and sends nothing for %s', async (_which, change) => {
  const batch = new BatchRun([signalBot(1), signalBot(2)], change);
  void batch.start();
  batch.end();
  await batch.finished;
  // A copy, so that a request sent after the late replies would show as a difference.
  const asked = [...FakeHttp.sent];
  for (const question of asked) question.reply({code: 0, data: {}, ...ASSETS});
  // A timer fires after the pending promise callbacks, which gives the late replies time to do
  // what they would do.
  await new Promise((resolve) => setTimeout(resolve, 0));
  expect([FakeHttp.sent, batch.done]).toEqual([asked, 0]);
});

// The question about the limits is answered after the stop, and still no position request follows.
// The bot that was being asked about counts as left, not as failed, hence 2 left and no failures.
test('a stop leaves alone the bot whose limits are still being read, and those after it', async () => {
  const batch = new BatchRun([signalBot(1), signalBot(2)], changePosition({percent: 5, isReduction: false, side: 0}));
  void batch.start();
  batch.stop();
  for (const question of FakeHttp.sent) question.reply({code: 0, data: {}, ...ASSETS});
  await batch.finished;
  expect([failedIds(batch), batch.left, sentTo(signal.v2_signal_manual_position)]).toEqual([[], 2, []]);
});

// Adding takes a share of the 50 USDT: 5 / 200 is 0.025 and is cut to 0.02. At 500.2 it is
// 0.009996, which a plain cut would make 0, but so near to a step it counts as 0.01. Selling takes
// a share of the volume: half of 0.357 is 0.1785, cut to 0.17. Selling 100 percent keeps the exact
// volume, so that no remainder below a step stays behind.
test.each([
  ['adds whole steps', {c: 200}, 10, false, 0.02],
  ['adds what was one step before the price rose a little', {c: 500.2}, 10, false, 0.01],
  ['has no price to add at', {c: 0}, 10, false, 0],
  ['sells whole steps of what it holds', {volume: 0.357}, 50, true, 0.17],
  ['sells all of it', {volume: 0.123456}, 100, true, 0.123456],
  ['holds less than nothing', {volume: -3}, 50, true, 0],
])('a bot that %s changes by %#', (_what, fields, percent, isReduction, volume) => {
  expect(positionVolume(signalBot(1, fields), {percent, isReduction})).toBe(volume);
});

// At 1700 the 50 USDT make 0.029, cut to 0.02. At 1600 they would make 0.031 and so 0.03, one step
// more than the panel could have shown.
test('a price that has fallen since the panel told its total brings no further step', async () => {
  FakeHttp.answer = () => ({code: 0, ...ASSETS});
  listBots([signalBot(1, {c: 1600})]);
  const batch = new BatchRun([signalBot(1, {c: 1700})], changePosition({percent: 100, isReduction: false, side: 0}));
  await Promise.all([batch.start(), batch.finished]);
  expect(sentTo(signal.v2_signal_manual_position).map(({json}) => json.volume)).toEqual([0.02]);
});

// At a price of 100 the smallest order of 5 USDT is 0.05. Nine percent of 50 USDT makes 0.045, and
// 20 percent of 0.2 makes 0.04, both too little. In the second row 2500 is asked for, but 1000
// available at leverage 2 allow 2000.
test.each([
  [{c: 100}, 9, false, 'Min increase of 0.05 BTC'],
  [{c: 1, strategy: {op: {usdt: 5000, leverage: 2}}}, 50, false, 'Max  increase  of 2000 BTC'],
  [{c: 100, volume: 0.2}, 20, true, 'Min decrease of 0.05 BTC'],
])('%j changes by %d percent no more than by its own panel: %s', async (fields, percent, isReduction, reason) => {
  FakeHttp.answer = () => ({code: 0, ...ASSETS});
  const batch = await run([1], changePosition({percent, isReduction, side: 0}), fields);
  expect([batch.failures, sentTo(signal.v2_signal_manual_position)]).toMatchObject([[{reason, kind: 'refused'}], []]);
});

// The parameters read from the service go back whole, expressions included, with only the order
// count replaced. The reply has no enterParams, so those expected here are the ones of the bot's
// own strategy.
test('a signal bot gets its own conditions back with the changed number', async () => {
  const given = {
    leverage: 3,
    kind: 219,
    period: '1h',
    qty: 2,
    state: 1,
    assets: [],
    orderCount: 1,
    enterExpr: 'in',
    exitExpr: 'out',
  };
  FakeHttp.answer = ({url}) => (url.endsWith(signal.signal_ai_parameters) ? {code: 0, data: given} : {code: 0});
  const batch = await run([5], changeSignalOrderCount(7), {
    strategy: {followId: 4, op: {qty: 2, usdt: 50, leverage: 2, enterParams: {a: {length: 1}}}},
  });
  expect(batch.isComplete).toBe(true);
  expect(FakeHttp.last.json).toEqual({
    ...given,
    orderCount: 7,
    id: 5,
    followId: 4,
    openSide: [],
    enterParams: {a: {length: 1}},
    exitParams: {},
    followClose: true,
    followUpdate: true,
  });
});

// At a price of 30, 100 USDT make 3.33, cut to the futures step: 3.3. One USDT is raised to the
// smallest order, rounded up: 20 / 30 gives 0.7 for kind 219, and 5 / 30 gives 0.17 for kind 61
// with the spot limits. The most is 1000 * 2 / 30, cut to 66.6.
test.each([
  [219, 100, 3.3],
  [219, 1, 0.7],
  [61, 1, 0.17],
  [219, 9000, "'Initial Positions' must be between 0.7~66.6 BTC"],
])(
  'a signal bot of the kind %d gets for %d USDT %j: at least its market’s smallest order, at most what is free',
  async (kind, usdt, result) => {
    const coin = {min_qty: 0.01, valSpot: 0.01, notional: 5, min_qty_future: 0.1, val: 0.1, notional_future: 20};
    jest.spyOn(AppModel.instance.CommonState, 'getBySymbol').mockReturnValue(coin as never);
    FakeHttp.answer = () => ({code: 0, data: {kind, qty: 2}, ...ASSETS});
    const {failures} = await run([5], changeSignalOrderSize(usdt), {kind, c: 30});
    // A refused bot yields its reason, a changed one the quantity in the last request.
    expect(failures[0]?.reason ?? FakeHttp.last.json.qty).toEqual(result);
  },
);

// The panel reckoned at 25, where 100 USDT make 4. A price of 25.1 is within one percent of that,
// so 4 stays. At 20 it has moved too far, and 100 / 20 makes 5.
test.each([
  ['the size is the one that the panel has shown', 25.1, 4],
  ['the size of a night ago is reckoned anew', 20, 5],
])('what another phone has changed while the panel was open is read first and stays, and %s', async (_what, c, qty) => {
  FakeHttp.answer = ({url, json}) =>
    url.endsWith(signal.signal_ai_parameters) ? {code: 0, data: json} : {code: 0, ...ASSETS};
  const chosen = signalBot(5, {c: 25});
  listBots([signalBot(5, {c, strategy: {op: {usdt: 50, leverage: 2, orderCount: 4, enterParams: {a: {length: 9}}}}})]);
  const change = changeSignalOrderSize(100);
  // Both runs share one change, which remembers what the first run has told. That is why the
  // second, over the same chosen bot, may send.
  const [batch, agreed] = [new BatchRun([chosen], change), new BatchRun([chosen], change)];
  await Promise.all([batch.start(), batch.finished]);
  expect([batch.unread, sentTo(signal.v2_as_signal_robot_update)]).toEqual([[chosen], []]);
  // The other phone has set 4 orders: 4 times 50 USDT before, 4 times about 100 after.
  expect(batch.failures[0]!.reason).toMatch(/Max Positions \$200 → \$40[0-2]/);
  await Promise.all([agreed.start(), agreed.finished]);
  expect(FakeHttp.last.json).toMatchObject({qty, orderCount: 4, enterParams: {a: {length: 9}}});
});

// The size differs from the chosen bot as well, but a running mode doesn't touch it. So it goes
// out in the first run, and the order count of the other phone is kept.
test('a running mode is sent whatever another phone has made of the size', async () => {
  FakeHttp.answer = ({url, json}) =>
    url.endsWith(signal.signal_ai_parameters) ? {code: 0, data: json} : {code: 0, ...ASSETS};
  listBots([signalBot(5, {strategy: {op: {usdt: 50, orderCount: 4}}})]);
  const batch = new BatchRun([signalBot(5)], changeSignalState(2));
  await Promise.all([batch.start(), batch.finished]);
  expect([batch.failures, FakeHttp.last.json]).toMatchObject([[], {state: 2, orderCount: 4}]);
});

// The refusal comes before the first request, so not even a question reaches the service.
test('without a price no order size is sent', async () => {
  const batch = await run([1], changeOrderSize(100), {kind: 6, c: 0});
  expect([batch.failures[0]!.reason, FakeHttp.sent]).toEqual([LANAGER_STR('trade_batch_no_price'), []]);
});
