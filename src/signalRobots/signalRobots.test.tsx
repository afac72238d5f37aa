/** Signal robots and their global strategy in the whole app, against the local service. */
import {act, fireEvent, screen} from '@testing-library/react-native/pure';
import {AppState} from 'react-native';

import {takeExchange} from '../apikeys/boundExchange';
import {control, faults, fill, pass, press, startApp} from '../app/testing/phone';
import {v1_robots} from '../bots/robotRequests';
import {getCurrentRouteName, rootNavigate, rootNavigation} from '../core/navigation';
import {NIM_APPMODEL, store} from '../core/registry';
import type {RouteParams} from '../core/routeParams';
import {updateSignalBackTestData} from '../core/store/slices/signalBackTest';
import {initialRobotParams} from '../signals/signalRobotParams';
import {updateSignalRobotParams} from '../core/store/slices/signalRobot';
import {StrategyID, StrategyType, StrategyWindowType} from '../core/tables/enums';
import {catalogueEntry, getInitDefaultStrategyInfo} from '../market/botLauncher';
import {VORobots} from '../model/VORobots';
import {post} from '../net/post';
import {FakeHttp} from '../net/testing/fakeHttp';
import {pressBack} from '../ui/overlay/backButton';

/**
 * These ids serve both inside expressions, as in `open(id)`, and as keys of the parameter sets, so
 * one constant builds a condition and finds what was sent for it.
 */
const TREND = 'L_8_2_FALSE_0_0_SuperTrend';
const SAR = 'L_13_2_FALSE_0_0_StopAndReverse';
const PROFIT = 'L_4_2_FALSE_0_0_Profit';

jest.setTimeout(180000);
/**
 * The answers of the local service, kept because `intercept` replaces `FakeHttp.answer`. Tests put
 * it back to end an interception, or call it with a held request to have that answered late.
 */
let service: typeof FakeHttp.answer;
/**
 * The account stays signed in for the tests that follow, since `beforeEach` doesn't sign in again.
 * A test that needs certain robots or balances therefore depends on the last sign-in above it, and
 * moving it can change its outcome.
 */
const signIn = async (name: string) => {
  await act(() => (globalThis as any).__signIn(`${name}@korvane.test`, 'Demo1234!'));
  await pass(3000);
};
beforeAll(async () => {
  await startApp();
  service = FakeHttp.answer;
  await signIn('conditions');
});
// The app is started once for all tests, so whatever one leaves behind has to be undone here:
// interceptions, recorded requests, open screens and the remembered choices from which a new form
// starts.
beforeEach(async () => {
  FakeHttp.answer = service;
  FakeHttp.sent = [];
  act(() => {
    rootNavigation()!.popToTop();
    store.dispatch(updateSignalRobotParams({...initialRobotParams, ctaAlerted: true}));
  });
  await pass(1000);
});

/**
 * The bodies sent to a path, oldest first, whether or not an answer came. As the record is emptied
 * before each test, an index or a length counts within that test.
 */
const sent = (path: string) => FakeHttp.sent.filter(({url}) => url.endsWith(path)).map(({json}) => json);
const shownRoute = () => getCurrentRouteName(rootNavigation()?.state);
/**
 * Several elements can have this label; the input is the one with a `value`.
 */
const amount = () => screen.getAllByLabelText('Initial Positions').find(({props}) => props.value !== undefined)!;

/** The service leaves this path to `answer`, or without one waiting. */
function intercept(path: string, answer?: (request: FakeHttp) => unknown) {
  // Taken at the time of the call, so interceptions stack and the latest one for a path wins. An
  // `answer` that returns undefined leaves its request open, which is why many tests store the
  // request in `late` and reply to it later.
  const others = FakeHttp.answer!;
  FakeHttp.answer = (request) => (request.url.endsWith(path) ? answer?.(request) : others(request));
}

/**
 * A robot record as the launcher would hand it to the form. `op` is laid over the default terms
 * one level deep, so given `enterParams` or `exitParams` replace the default sets whole.
 */
const record = (symbols: string[], op: object = {}) => {
  const info = getInitDefaultStrategyInfo(
    catalogueEntry({id: StrategyID.SignalBot, kind: StrategyType.StrategySignalBot}),
  );
  Object.assign(info.op, op);
  return Object.assign(info, {symbols});
};

/**
 * The three seconds let the form's first requests be answered. Tests that hold one back find the
 * form open and still waiting.
 */
async function openForm(params: RouteParams<'CreateSignalRobot'>) {
  act(() => rootNavigate('CreateSignalRobot', params));
  await pass(3000);
}

/**
 * Loads the list first, so the result is the app's own current object. Tests that play a change on
 * the service alter a `cloneTo()` of it instead, as otherwise the app would already know the
 * change.
 */
async function robotOf(coin: string) {
  await act(() => v1_robots());
  return NIM_APPMODEL.BotModelState.myRobots.find(({symbol}) => symbol === `${coin}USDT`)!;
}

async function openRobot(coin: string) {
  const info = await robotOf(coin);
  act(() => rootNavigate('SignalBotDetail', {info, title: 'Futures CTA'}));
  await pass(3000);
  return info;
}

// Goes through two failures on one form: figures that can't be loaded for the new pair, and then a
// create request whose connection is lost. After the second nobody knows whether a robot exists,
// so the form has to stay open and say so.
test('a new pair is launched only with its own figures, and a launch without an answer is told', async () => {
  await openForm({info: record(['BTCUSDT'])});
  expect(amount()).toHaveDisplayValue('0.002');
  intercept('ind/default', () => ({code: 10001}));
  await press('BTC/USDT');
  await press(screen.getAllByText('DOGE/USDT').at(-1)!);
  await press('Launch');
  expect([sent('ind/default').length, sent('robot/create')]).toEqual([3, []]);

  // The service answers again, but this tap still only tells that the figures are on their way.
  // The launch needs another tap, after the quantity could be read.
  FakeHttp.answer = service;
  await press('Launch');
  screen.getByText(/parameters for DOGE are still being loaded/);
  await pass(2000);
  // The 0.002 of BTC must have been replaced: for DOGE the quantity lies above 500.
  const quantity = Number(amount().props.value);
  expect(quantity).toBeGreaterThan(500);
  intercept('robot/create', (request) => request.loseConnection());
  const launch = control('Launch');
  // Two taps with no time between them. The list of sent requests below must hold one robot and
  // not two.
  fireEvent.press(launch);
  fireEvent.press(launch);
  await pass(1000);
  expect(faults()).toEqual([expect.stringContaining('No connection')]);
  expect(sent('robot/create')).toMatchObject([{qty: quantity, assets: [{exName: 'bnf', symbol: 'DOGEUSDT'}]}]);
  screen.getByText(/may have started/);
  expect(shownRoute()).toBe('CreateSignalRobot');
  await press('Got it');
});

// Nothing is tapped or typed between the failure and the return, so coming back to the form is
// what has to cause the new request. A single tap then launches.
test('a form whose first answer has failed asks again when people come back to it', async () => {
  intercept('ind/default', () => ({code: 10001}));
  await openForm({info: record(['SOLUSDT'])});
  FakeHttp.answer = service;
  act(() => rootNavigate('APIManagered'));
  await pass(1000);
  act(() => rootNavigation()!.goBack());
  await pass(3000);
  expect(Number(amount().props.value)).toBeGreaterThan(0);
  await press('Launch');
  expect(sent('robot/create')).toHaveLength(1);
});

test('several pairs get the service’s conditions whole, and an amount in USDT with its decimals', async () => {
  await openForm({info: record(['BTCUSDT', 'ETHUSDT']), isBatch: true});
  expect(amount()).toHaveDisplayValue('100');
  // A comma is taken as the decimal sign, so 25.5 is what has to be sent.
  await fill(amount(), '25,5');
  // What starts is named: a step of BTC costs more than the typed amount.
  const price = NIM_APPMODEL.MarketState.tickersOf(true).find(({s}) => s === 'BTCUSDT')!.c;
  // The smallest step is 0.001 BTC. At a price of 60000, for example, that is $60.00, which is
  // more than the typed 25.5, so the order is raised to it.
  screen.getByText(`Raised to the smallest order: BTC $${(0.001 * Number(price)).toFixed(2)}`);
  await press('Launch');
  // What both requests have in common. The expression is the service's own, with an `||` between
  // its groups, and not the single condition with which the form would start.
  const shared = {
    ...{usdt: 25.5, period: '1h', orderCount: 2, openSide: [TREND]},
    enterExpr: expect.stringMatching(/^\[ open\(L_2\w+\) == open\(L_8\w+\) && open\(L_2\w+\) == "Long" \] \|\| /),
    enterParams: {[TREND]: {length: 14}},
  };
  expect(sent('robot/create')).toMatchObject([
    {...shared, assets: [{symbol: 'BTCUSDT'}]},
    {...shared, assets: [{symbol: 'ETHUSDT'}]},
  ]);
  // A launch of several pairs sends its amount as `usdt`. A quantity beside it would be a second
  // statement of the same size.
  expect(sent('robot/create')[0]).not.toHaveProperty('qty');
  expect(shownRoute()).toBe('Home');
});

test('the first figures of a new robot are launched only after they could be read', async () => {
  let late: FakeHttp | undefined;
  // The arrow returns undefined because of `void`, so the request stays open until it is passed to
  // the service below.
  intercept('ind/default', (request) => void (late = request));
  await openForm({info: record(['ADAUSDT', 'XRPUSDT']), isBatch: true});
  FakeHttp.answer = service;
  void service!(late!);
  // Long enough for the answer to be drawn, but too short for a person to have read it. The tap is
  // therefore refused although the 100 is already on the screen.
  await pass(400);
  expect(amount()).toHaveDisplayValue('100');
  await press('Launch');
  screen.getByText('The parameters for ADA, XRP are still being loaded. Please try again in a moment.');
  expect(sent('robot/create')).toEqual([]);
});

// The first answer fails, so the form opens with an ATR Period of 10, and the first tap asks
// again. The answer puts another row in front, which hides the indicator whose period has become
// 14. The second tap has to bring that one forward and send nothing; the third, a second later,
// launches it.
test('what the first answer changes behind another chip after a tap on "Launch" comes forward before it goes out', async () => {
  intercept('ind/default', () => ({code: 10001}));
  await openForm({info: record(['ADAUSDT', 'XRPUSDT']), isBatch: true});
  expect(screen.getAllByLabelText('ATR Period').at(-1)).toHaveDisplayValue('10');
  FakeHttp.answer = service;
  await press('Launch');
  await pass(2000);
  expect(screen.queryByLabelText('ATR Period')).toBeNull();
  await press('Launch');
  expect(sent('robot/create')).toEqual([]);
  expect(screen.getAllByLabelText('ATR Period').at(-1)).toHaveDisplayValue('14');
  await pass(1000);
  await press('Launch');
  expect(sent('robot/create')[0]).toMatchObject({enterParams: {[TREND]: {length: 14}}});
});

test('conditions that people have changed before the first answer came are those of several pairs', async () => {
  intercept('ind/default', () => ({code: 10001}));
  await openForm({info: record(['ADAUSDT', 'XRPUSDT']), isBatch: true});
  // Typed while the form still has its own starting condition. The answer would bring the longer
  // expression of the service, but the edit makes the plain one count: `enterExpr` stays a single
  // comparison, with the typed 33.
  await fill(screen.getAllByLabelText('ATR Period').at(-1)!, '33');
  FakeHttp.answer = service;
  await press('Launch');
  await pass(2000);
  await press('Launch');
  expect(sent('robot/create')[0]).toMatchObject({
    enterExpr: `open(${TREND}) != ""`,
    enterParams: {[TREND]: {length: 33}},
  });
});

test('the first sum of several pairs is read before it is invested, also where people have tapped before it came', async () => {
  intercept('ind/default', () => ({code: 10001}));
  // The same sum, count and period that the service suggests for several pairs. Its answer thus
  // changes none of these figures, and what remains to be tested is whether they have been seen at
  // all.
  const asSuggested = {usdt: 100, orderCount: 2, period: '1h'};
  await openForm({info: record(['ADAUSDT', 'XRPUSDT'], asSuggested), isBatch: true});
  await fill(screen.getAllByLabelText('ATR Period').at(-1)!, '34');
  let late: FakeHttp | undefined;
  // Stacked on the failing interception above. The first request has already failed, and the one
  // that the tap causes is held back here.
  intercept('ind/default', (request) => void (late = request));
  await press('Launch');
  // It comes while another app is in front.
  AppState.currentState = 'background';
  void service!(late!);
  await pass(1000);
  // In front again before the tap. Time that passed in the background doesn't count as reading, so
  // the first tap sends nothing and the second one sends a request for each of the two pairs.
  AppState.currentState = 'active';
  await press('Launch');
  expect(sent('robot/create')).toEqual([]);
  await press('Launch');
  expect(sent('robot/create')).toHaveLength(2);
});

test('of several pairs those that the service refuses are named, and only they are launched again', async () => {
  const symbols = ['BTCUSDT', 'DOGEUSDT', 'LINKUSDT'];
  await openForm({info: record(symbols), isBatch: true});
  // The lowest limit of all holds.
  const limits = symbols.map((pair) => NIM_APPMODEL.CommonState.getBySymbol(pair.replace('USDT', ''))!.leverage);
  await press(/^Leverage/);
  expect(screen.queryByText(`${Math.max(...limits)} X`)).toBeNull();
  screen.getByText(`${Math.min(...limits)} X`);
  await press('Cancel');
  intercept('robot/create', (request) =>
    request.json.assets[0].symbol === 'DOGEUSDT' ? {code: 20001} : service!(request),
  );
  // Both sums end on whole steps of 0.001 BTC. At a price of 60000, for example, 25 would buy
  // 0.0004 and is raised to 0.001, while 150 would buy 0.0025 and is cut to 0.002.
  for (const [usdt, quantity] of [
    ['25', 0.001],
    ['150', 0.002],
  ] as const) {
    await fill(amount(), usdt);
    screen.getByText(`= ${quantity} BTC`);
  }
  await press('Launch');
  await pass(2000);
  screen.getByText('2 of 3 robots started');
  expect(screen.getAllByText('DOGE').length).toBeGreaterThan(0);
  await press('Got it');
  expect(shownRoute()).toBe('CreateSignalRobot');
  FakeHttp.answer = service;
  await press('Launch');
  await pass(2000);
  // Three requests from the first launch and one from the second. BTC and LINK must not appear
  // again, since their robots have already started.
  expect(sent('robot/create').map(({assets}) => assets.map(({symbol}: {symbol: string}) => symbol).join())).toEqual([
    ...symbols,
    'DOGEUSDT',
  ]);
  expect(shownRoute()).toBe('Home');
});

test('a typed stop-loss and a typed acceleration are launched, whatever is suggested after them', async () => {
  const STOP = 'L_5_2_FALSE_0_0_StopLoss';
  // Typed values that have to survive a change of the timeframe, a change of the pair, and the
  // start of the next form.
  const typed = {exitParams: {[STOP]: {percentage: 1}, [SAR]: {inAcceleration: 0.05}}};
  // The pair's button is found by its pattern, as its text differs from call to call. The last
  // match is the entry in the list that has been opened, since the button may show the same text.
  const choose = async (coin: string) => {
    await press(/^\w+\/USDT$/);
    await press(screen.getAllByText(`${coin}/USDT`).at(-1)!);
    await pass(2000);
  };
  const add = async (editor: 'Open' | 'Close', name: string) => {
    await press(`Add: ${editor}`);
    await press(screen.getAllByText(name).at(-1)!);
    await pass(1000);
  };
  /** What was suggested for the exits out of sight comes forward first. */
  const launched = async () => {
    // Counts first and then taps until one more request has gone out, four times at most. If none
    // does, the result is undefined and the caller's expectation fails.
    const {length} = sent('robot/create');
    for (let taps = 0; taps < 4 && sent('robot/create').length === length; taps++) await press('Launch');
    return sent('robot/create')[length];
  };
  await openForm({info: record(['BTCUSDT'])});
  await fill(screen.getAllByLabelText('Long Acceleration').at(-1)!, '0.05');
  await add('Close', 'Stop Loss');
  await fill(screen.getAllByLabelText('Stop Loss').at(-1)!, '1');
  await add('Close', 'Take Profit');
  await add('Open', 'RSI');
  await press(/^Timeframe/);
  await press('4 hours');
  await choose('ETH');
  expect(await launched()).toMatchObject({...typed, period: '4h'});

  // The next form starts as this one was left.
  await openForm({info: record(['DOGEUSDT'])});
  expect(await launched()).toMatchObject(typed);

  // Resetting the stop-loss may change that one alone. The typed acceleration belongs to another
  // exit and stays at 0.05, while the percentage must no longer be the typed 1.
  await openForm({info: record(['SOLUSDT'])});
  await press('Stop Loss');
  await press(screen.getAllByLabelText('Reset parameters').at(-1)!);
  const {exitParams} = await launched();
  expect(exitParams).toMatchObject({[SAR]: {inAcceleration: 0.05}});
  expect(exitParams[STOP].percentage).not.toBe(1);
});

test('a new robot starts as the last one was launched, without what has been delisted since', async () => {
  const PVT = 'L_33_2_FALSE_0_0_PVT';
  // What the store remembers of the last launch. PVT stands for the indicator that has been
  // delisted: it occurs in the open direction, the expression and the parameters, and has to
  // vanish from them. Here the parameters are a JSON text called `entryParams`, while a request
  // has them as an object called `enterParams`.
  const last = {
    ...{period: '4h', leverage: 7, orderCount: 3, openSide: [`!${PVT}`, TREND]},
    enterExpr: `open(${TREND}) != "" || open(${PVT}) != ""`,
    entryParams: JSON.stringify({
      [TREND]: {length: 21, mult: 3, des: 'SuperTrend'},
      [PVT]: {fastLength: 10, slowLength: 30, des: 'PVT'},
    }),
  };
  act(() => void store.dispatch(updateSignalRobotParams(last)));
  await openForm({info: record(['BTCUSDT'])});
  await press('Launch');
  expect(sent('robot/create')).toMatchObject([
    {
      ...{period: '4h', leverage: 7, orderCount: 3, openSide: [TREND], enterExpr: `open(${TREND}) != ""`},
      enterParams: {[TREND]: {length: 21}},
    },
  ]);
  // The launch also writes the cleaned choice back, so the delisted indicator doesn't return with
  // the next form.
  expect(store.getState().signalRobot).toMatchObject({openSide: [TREND], enterExpr: `open(${TREND}) != ""`});
});

test('only what was chosen or launched is kept for the next new robot', async () => {
  // The form for several pairs shows a timeframe of 1 hour that came as a suggestion, and on it
  // "Single" is chosen by hand. Leaving without a launch may keep the second and not the first:
  // the next robot has `state` 2, but a timeframe of 30 minutes and one order.
  await openForm({info: record(['BTCUSDT', 'ETHUSDT']), isBatch: true});
  control('Timeframe: 1 hour');
  await press(control('Single', 'radio'));
  act(() => rootNavigation()!.popToTop());
  await pass(1000);
  await openForm({info: record(['BTCUSDT'])});
  await press('Launch');
  expect(sent('robot/create')).toMatchObject([{period: '30m', orderCount: 1, state: 2}]);
});

test('whatever is wrong stops the launch and says why, one thing after the other', async () => {
  // Starts with a broken rule, a slow period of 26 below a fast one of 50. The amount of 100 is
  // then also too much for the balance, yet the rule is named first. Each step below repairs just
  // what was told, so that the next obstacle shows.
  const [DMA, dma] = ['L_1_2_FALSE_0_0_DMA', {type: 'SMA', fastLength: 50, slowLength: 26, des: 'DMA'}];
  await openForm({info: record(['BTCUSDT'], {enterExpr: `open(${DMA}) != ""`, enterParams: {[DMA]: dma}})});
  const refuses = async (reason: RegExp) => {
    await press('Launch');
    screen.getByText(reason);
  };
  await fill(amount(), '100');
  await refuses(/Slow Period must be greater than Fast Period/);
  await fill(screen.getAllByLabelText('Slow Period').at(-1)!, '60');
  await refuses(/insufficient|not enough|balance/i);
  await press('Got it');
  await fill(amount(), '0.0001');
  await refuses(/'Initial Positions' must be between 0.001~/);
  await fill(amount(), '0.002');
  await fill(screen.getAllByLabelText('Max Orders').at(-1)!, '99');
  await refuses(/'Max Orders' must be between 1~10/);
  await fill(screen.getAllByLabelText('Max Orders').at(-1)!, '2');
  // Takes away the last open condition, without which there is nothing to launch. None of the
  // refusals on the way may have sent a request.
  await press('Remove: DMA');
  await refuses(/at least one open/i);
  expect(sent('robot/create')).toEqual([]);
});

test('what an answer has changed just before the tap waits for another one', async () => {
  const exit = {inStartValue: 0.02, inAcceleration: 0.02, inMaximum: 0.2, des: 'StopAndReverse'};
  await openForm({info: record(['BTCUSDT'], {exitExpr: `close(${SAR}) != ""`, exitParams: {[SAR]: exit}})});
  let late: FakeHttp | undefined;
  // Set up only after the form has opened, so the request held here is the one that the new
  // timeframe causes.
  intercept('ai_parameters', (request) => void (late = request));
  await press(/^Timeframe/);
  await press('4 hours');
  // Moves the start value from 0.02 to 0.06 a quarter of a second before the tap. The first tap
  // has to point to the change, and the second one launches with it.
  late!.reply({code: 0, data: {exitParams: {[SAR]: {...exit, inStartValue: 0.06}}}});
  await pass(250);
  await press('Launch');
  screen.getByText(/have followed your change/);
  expect(sent('robot/create')).toEqual([]);
  await press('Launch');
  expect(sent('robot/create')).toMatchObject([{period: '4h', exitParams: {[SAR]: {inStartValue: 0.06}}}]);
});

test('a launch waits for what the service works out of the last edit, and goes out only with that', async () => {
  // The percentage follows from the other two values, so an edited multiplier makes the shown 3
  // outdated until the service has answered.
  const profit = {percentage: 3, length: 14, mult: 3, des: 'Profit'};
  await openForm({info: record(['BTCUSDT'], {exitExpr: `close(${PROFIT}) != ""`, exitParams: {[PROFIT]: profit}})});
  intercept('ai_parameters', () => ({code: 10001}));
  // The last percentage on the page as a number; `parseFloat` stops at the blank before the sign.
  const shown = () => parseFloat(screen.getAllByText(/^[\d.]+ %$/).at(-1)!.props.children);
  const before = shown();
  const multiplier = screen.getAllByLabelText('ATR Multiplier').at(-1)!;
  // Typing and leaving the field are fired directly, and the tap on "Launch" follows at once, so
  // the form has to ask for the new figure before it may send anything.
  fireEvent.changeText(multiplier, '6');
  fireEvent(multiplier, 'blur', {});
  await press('Launch');
  screen.getByText(/Nothing was sent. Please try again.$/);
  // With the service back, the second tap gets the figure but still sends nothing, because the
  // percentage has just changed under the person's eyes. The third tap sends the multiplier of 6
  // together with the percentage that was read.
  FakeHttp.answer = service;
  await press('Launch');
  screen.getByText(/have followed your change/);
  expect(sent('robot/create')).toEqual([]);
  const percentage = shown();
  expect(percentage).toBeGreaterThan(before);
  await press('Launch');
  expect(sent('robot/create')).toMatchObject([{exitParams: {[PROFIT]: {mult: 6, percentage}}}]);
});

test('the answer for another pair is also that to an edit made before, and the launch goes out', async () => {
  await openForm({info: record(['SOLUSDT'])});
  // Collects the requests instead of keeping the last one: the first is for the edited period, the
  // second for the new pair.
  const held: FakeHttp[] = [];
  intercept('ai_parameters', (request) => void held.push(request));
  await fill(screen.getAllByLabelText('ATR Period').at(-1)!, '12');
  await press('SOL/USDT');
  await press(screen.getAllByText('ETH/USDT').at(-1)!);
  await press('Launch');
  expect([held.length, sent('robot/create')]).toEqual([2, []]);
  // Only the later request is answered, and with no suggestion in it. The launch that was tapped
  // before has to go out by itself then, without waiting for the first, and with the typed 12 for
  // the new pair.
  await act(async () => held.at(-1)!.reply({code: 0, data: {}}));
  await pass(1000);
  expect(sent('robot/create')).toMatchObject([{assets: [{symbol: 'ETHUSDT'}], enterParams: {[TREND]: {length: 12}}}]);
});

// Without an answer the parameters are still usable, only not fitted to the pair. The first tap
// says this and sends nothing, so the person can decide with the second.
test('a condition for which the service suggests nothing is launched as it stands, after that was told', async () => {
  intercept('ai_parameters', () => ({code: 10001}));
  await openForm({info: record(['BTCUSDT'])});
  await press('Launch');
  screen.getByText(/suggested parameters couldn't be loaded.*Nothing was sent/);
  expect(sent('robot/create')).toEqual([]);
  await press('Launch');
  expect(sent('robot/create')).toHaveLength(1);
});

/**
 * Two exits of which the form shows one at a time. That makes it possible to change a value that
 * is out of sight.
 */
const TWO_EXITS = {
  exitExpr: `close(${SAR}) != "" || close(${PROFIT}) != ""`,
  exitParams: {
    [SAR]: {inStartValue: 0.02, inAcceleration: 0.02, inMaximum: 0.2, des: 'StopAndReverse'},
    [PROFIT]: {percentage: 3, length: 14, mult: 3, des: 'Profit'},
  },
};
/**
 * Differs in one value per exit: the start value goes from 0.02 to 0.06 and the percentage from 3
 * to 8. The rest is the same, so a mismatch points to one of these two.
 */
const SUGGESTED = {
  [SAR]: {...TWO_EXITS.exitParams[SAR], inStartValue: 0.06},
  [PROFIT]: {...TWO_EXITS.exitParams[PROFIT], percentage: 8},
};

// Nobody has read older values here, as the suggestion is what the form opens with. Hence nothing
// has to come forward, not even for the exit that isn't shown, in contrast to a change made by a
// new timeframe.
test('a new robot opens with what the service suggests for all its indicators, and one tap launches it', async () => {
  let late: FakeHttp | undefined;
  intercept('ai_parameters', (request) => void (late = request));
  await openForm({info: record(['BTCUSDT'], TWO_EXITS)});
  late!.reply({code: 0, data: {exitParams: SUGGESTED}});
  await pass(1000);
  await press('Launch');
  expect(sent('robot/create')).toMatchObject([{exitParams: SUGGESTED}]);
});

test('of several indicators that have changed together each can be read before the launch', async () => {
  await openForm({info: record(['BTCUSDT'], TWO_EXITS)});
  await press('Take Profit');
  let late: FakeHttp | undefined;
  intercept('ai_parameters', (request) => void (late = request));
  await press(/^Timeframe/);
  await press('4 hours');
  // Both exits change at once while only the take-profit is in view. The first tap comes too early
  // to have read its 8 %. The second, a second later, brings the other exit forward with 0.06, and
  // the third launches both.
  late!.reply({code: 0, data: {exitParams: SUGGESTED}});
  await pass(100);
  await press('Launch');
  screen.getByText('8 %');
  await pass(1000);
  await press('Launch');
  expect(screen.getAllByLabelText('Start Value').at(-1)).toHaveDisplayValue('0.06');
  expect(sent('robot/create')).toEqual([]);
  await press('Launch');
  expect(sent('robot/create')).toMatchObject([{exitParams: SUGGESTED}]);
});

test('a copy keeps its parameters and is nobody’s follower', async () => {
  // The terms of a robot that itself follows another one and has parameters unlike the suggested
  // ones. The same record is opened as a copy and as a follower.
  const op = {
    enterExpr: `open(${TREND}) != ""`,
    enterParams: {[TREND]: {length: 33, mult: 3, des: 'SuperTrend'}},
    exitExpr: `close(${SAR}) != ""`,
    exitParams: {[SAR]: {inStartValue: 0.11, inAcceleration: 0.02, inMaximum: 0.2, inOffsetOnReverse: 0, SAR: 0}},
    ...{period: '4h', followId: 12, display: 1},
  };
  await openForm({info: record(['SOLUSDT'], op), isCopyInfo: true});
  await press('Launch');
  // A copy gives up the `followId` of 12, while a follower sends it. Neither asks for suggestions,
  // so the start value of 0.11 goes out untouched.
  expect(sent('robot/create')).toMatchObject([
    {followId: 0, period: '4h', openSide: [], exitParams: {[SAR]: {inStartValue: 0.11}}},
  ]);
  await openForm({info: record(['SOLUSDT'], op), type: StrategyWindowType.FOLLOW});
  await press('Launch');
  expect(sent('robot/create')[1]).toMatchObject({followId: 12, exitParams: {[SAR]: {inStartValue: 0.11}}});
  expect(sent('ai_parameters')).toEqual([]);

  // Another pair has parameters of its own, and so has the first one after it.
  await openForm({info: record(['SOLUSDT'], op), isCopyInfo: true});
  // Away from the first pair and back again. Both steps have to ask, the second too, although the
  // form began with this pair. The list below holds just these two requests, as there was none
  // before.
  for (const [from, to] of [
    ['SOL/USDT', 'DOGE/USDT'],
    ['DOGE/USDT', 'SOL/USDT'],
  ] as const) {
    await press(from);
    await press(screen.getAllByText(to).at(-1)!);
    await pass(2000);
  }
  expect(sent('ai_parameters').map(({assets}) => assets[0].symbol)).toEqual(['DOGEUSDT', 'SOLUSDT']);
});

test.each([
  ['running', 'Update', 'robot/modify'],
  ['copied', 'Launch', 'robot/create'],
  ['new', 'Launch', 'robot/create'],
])(
  'what another timeframe changes out of sight on a %s robot comes forward before it is sent',
  async (kind, button, path) => {
    const STOP = 'L_5_2_FALSE_0_0_StopLoss';
    const op = {
      ...{qty: 0.01, orderCount: 1, period: '30m'},
      ...{enterExpr: `open(${TREND}) != ""`, enterParams: {[TREND]: {length: 10, mult: 3, des: 'SuperTrend'}}},
      exitExpr: `close(${SAR}) != "" || close(${STOP}) != ""`,
      exitParams: {
        [SAR]: {inStartValue: 0.03, inAcceleration: 0.02, inMaximum: 0.2, des: 'StopAndReverse'},
        [STOP]: {percentage: 2, des: 'StopLoss'},
      },
    };
    // Stands in for the running robot. The list also has to return it, as the form of a running
    // robot compares with what the service says.
    const detailInfo = Object.assign(new VORobots(), {id: 7});
    intercept('robot/list', () => ({code: 0, data: [detailInfo]}));
    // Only the running robot is opened for editing. A copied and a new one differ in `isCopyInfo`
    // alone, and all three have to behave alike.
    const task = kind === 'running' ? {type: StrategyWindowType.EDIT, detailInfo} : {isCopyInfo: kind === 'copied'};
    await openForm({info: record(['BTCUSDT'], op), ...task});
    // Puts the stop-loss in front, so the start value of the other exit is out of sight when the
    // timeframe changes it.
    await press('Stop Loss');
    await press(/^Timeframe/);
    await press('4 hours');
    await press(button);
    expect(sent(path)).toEqual([]);
    // The first tap has sent nothing but brought the changed value forward. It is read from the
    // field rather than fixed here, since the service works it out; what counts is that the second
    // tap sends exactly what was shown.
    const {value} = screen.getAllByLabelText('Start Value').at(-1)!.props;
    expect(value).not.toBe('0.03');
    await press(button);
    expect(sent(path)).toMatchObject([{period: '4h', exitParams: {[SAR]: {inStartValue: Number(value)}}}]);
  },
);

test('a back-test is opened again only while the store holds its result', async () => {
  await openForm({info: record(['BTCUSDT'])});
  // Gives the route that the tap led to and the number of tests requested so far. A count that
  // stays at 1 means that the earlier result was shown again.
  const tests = async () => {
    await press('Backtest');
    await pass(1000);
    const route = shownRoute();
    if (route === 'SignalBackTest') act(() => rootNavigation()!.goBack());
    await pass(1000);
    return [route, sent('backtesting').length];
  };
  await press('Backtest');
  // With nothing remembered, the number of days has to be chosen first. Other tests put
  // `backTestDays` into the store to get past this.
  await press(/^30 ?days/i);
  act(() => rootNavigation()!.goBack());
  await pass(1000);
  expect(await tests()).toEqual(['SignalBackTest', 1]);
  // Empties the stored orders, so there is no result left to show and the count has to go up to 2.
  act(() => void store.dispatch(updateSignalBackTestData({backTestOrders: []})));
  expect(await tests()).toEqual(['SignalBackTest', 2]);
});

test('a back-test has what follows from the last edit', async () => {
  act(() => void store.dispatch(updateSignalRobotParams({backTestDays: 30})));
  const profit = {percentage: 3, length: 14, mult: 3, des: 'Profit'};
  await openForm({info: record(['BTCUSDT'], {exitExpr: `close(${PROFIT}) != ""`, exitParams: {[PROFIT]: profit}})});
  let late: FakeHttp | undefined;
  intercept('ai_parameters', (request) => void (late = request));
  const multiplier = screen.getAllByLabelText('ATR Multiplier').at(-1)!;
  fireEvent.changeText(multiplier, '6');
  fireEvent(multiplier, 'blur', {});
  await press('Backtest');
  // Comes after the tap on "Backtest". The test may start only now, with the percentage of 5.1
  // that belongs to the multiplier of 6, and not with the old 3.
  late!.reply({code: 0, data: {exitParams: {[PROFIT]: {...profit, mult: 6, percentage: 5.1}}}});
  await pass(100);
  expect(sent('backtesting')).toMatchObject([{exitParams: {[PROFIT]: {mult: 6, percentage: 5.1}}}]);
});

test('the timeframe of the last test is that of the next robot', async () => {
  act(() => void store.dispatch(updateSignalRobotParams({backTestDays: 30})));
  await openForm({info: record(['BTCUSDT'])});
  await press('Backtest');
  // Changes the timeframe on the page of the test and not in the form. No robot is launched, and
  // the next form still has to start with 4 hours.
  await press(screen.getByText('Timeframe: 30 minutes'));
  await press('4 hours');
  act(() => rootNavigation()!.popToTop());
  await pass(1000);
  await openForm({info: record(['BTCUSDT'])});
  control('Timeframe: 4 hours');
});

test('a robot’s page keeps the values without a suggestion, also in what is modified', async () => {
  // Suggests a length of 77 for whatever is asked, so any place that took over the suggestion
  // would show or send a value that the robot never had.
  intercept('ai_parameters', ({json}) => ({
    code: 0,
    data: {enterParams: {[TREND]: {...json.enterParams[TREND], length: 77}}, exitParams: {}},
  }));
  const robot = await openRobot('SOL');
  // Copied before anything is edited, so the comparison at the end is with the values of the
  // start, even if the app has changed its own object meanwhile.
  const own = structuredClone({...robot.strategy.op}) as any;
  await act(() => v1_robots());
  await press('Modify');
  await pass(2000);
  // Opening the form and waiting for the suggestion is no edit. The update is refused with a hint
  // and sends nothing.
  await press('Update');
  expect(sent('robot/modify')).toEqual([]);
  screen.getByText('Select an operation option');
  screen.getByText('=Super Trend, ≠DMA');
  // Each timeframe has its own parameters.
  for (const [from, to] of [
    ['30 minutes', '4 hours'],
    ['4 hours', '30 minutes'],
  ] as const) {
    await press(`Timeframe: ${from}`);
    await press(to);
    await pass(1000);
  }
  await press('Update');
  expect(sent('robot/modify')).toEqual([]);
  // The first real change. Everything else in the request has to be as it was copied above, with
  // no 77 in it.
  await fill(screen.getAllByLabelText('Max Orders').at(-1)!, '3');
  await press('Update');
  const [DMA, RSI] = ['L_1_2_FALSE_0_0_DMA', 'L_16_2_FALSE_0_0_RSI'];
  expect(sent('robot/modify')).toMatchObject([
    {
      ...{orderCount: 3, enterExpr: own.enterExpr},
      openSide: [TREND, `!${DMA}`],
      enterParams: {[TREND]: own.enterParams[TREND], [DMA]: own.enterParams[DMA], [RSI]: {length: 7}},
      exitParams: own.exitParams,
    },
  ]);
  expect(shownRoute()).toBe('SignalBotDetail');
  screen.getByText('=Super Trend');
  await press(/^Open Direction/);
  screen.getByText('=Super Trend\n≠DMA');
});

test('a robot’s page shows and tests its own values, with the figures that follow from them', async () => {
  const BANDS = 'L_9_2_FALSE_0_0_BollingerBands';
  // The suggestion differs on purpose from what the robot has: a length of 77 against 33, and the
  // opposite open direction. The two price bounds occur only in the suggestion.
  const bands = {length: 33, mult: 2.5, source: 'c', trigger_enter: 10, upper: 0, lower: 0, des: 'BollingerBands'};
  intercept('ai_parameters', () => ({
    code: 0,
    data: {enterParams: {[BANDS]: {...bands, length: 77, upper: 150.5, lower: 140.5}}, openSide: [`!${BANDS}`]},
  }));
  const robot = (await robotOf('SOL')).cloneTo();
  // Leaves out the multiplier, so one value is missing from the robot's own set. The page has to
  // fill that gap with 2.5 from the service, take the bounds from there too, and keep the length
  // of 33 and the direction.
  const own = {
    enterExpr: `open(${BANDS}) != ""`,
    enterParams: {[BANDS]: {...bands, mult: undefined}},
    openSide: [BANDS],
  };
  Object.assign(robot.strategy.op, own);
  intercept('robot/list', () => ({code: 0, data: [robot]}));
  await openRobot('SOL');
  for (const shown of ['33', '2.5', /150\.5/, /140\.5/, '=Bollinger']) screen.getByText(shown);
  act(() => void store.dispatch(updateSignalRobotParams({backTestDays: 30})));
  await press('Backtest');
  expect(sent('backtesting')).toMatchObject([{openSide: [BANDS], enterParams: {[BANDS]: {length: 33}}}]);
  await press('Back');
  // The form shows the figures of now, too. They are no change.
  await press('Modify');
  await pass(3000);
  for (const shown of [/150\.5/, /140\.5/]) screen.getByText(shown);
  await press('Update');
  screen.getByText('Select an operation option');
  expect(sent('robot/modify')).toEqual([]);
});

test('a suggestion that comes after a change was saved doesn’t undo it', async () => {
  let late: FakeHttp | undefined;
  // Holds back only the first request, the one of the robot's page. Those of the form get their
  // answers at once.
  intercept('ai_parameters', (request) => (late ? service!(request) : void (late = request)));
  await openRobot('SOL');
  await press('Modify');
  await fill(screen.getAllByLabelText('Slow Period').at(-1)!, '40');
  await press('Update');
  expect(shownRoute()).toBe('SignalBotDetail');
  // The answer from before the change, with a slow period of 77. The form that is opened next must
  // show the saved 40 instead.
  late!.reply({code: 0, data: {enterParams: {L_1_2_FALSE_0_0_DMA: {slowLength: 77}}}});
  await press('Modify');
  expect(screen.getAllByLabelText('Slow Period').at(-1)).toHaveDisplayValue('40');
});

test('what another phone changes shows on the page, and is undone by an open form only after a question', async () => {
  const DMA = 'L_1_2_FALSE_0_0_DMA';
  const robot = (await openRobot('SOL')).cloneTo();
  // Belongs to the clone that the list returns. Writing to it plays a change made elsewhere, of
  // which the app learns only when it loads the list again.
  const set = robot.strategy.op.enterParams[DMA] as {slowLength: number};
  intercept('robot/list', () => ({code: 0, data: [robot]}));
  set.slowLength = 43;
  // Nothing is tapped in these six seconds; the page has to find the 43 by itself.
  await pass(6000);
  screen.getByText('43');
  await press('Modify');
  // Changes once more while the form is open with 43. Sending the form would turn 44 back into 43,
  // so the first tap sends nothing, and the last "Update" on the screen is the one that confirms.
  set.slowLength = 44;
  await fill(screen.getAllByLabelText('Max Orders').at(-1)!, '2');
  await press('Update');
  expect(sent('robot/modify')).toEqual([]);
  await press(screen.getAllByText('Update').at(-1)!);
  expect(sent('robot/modify')).toMatchObject([{orderCount: 2, enterParams: {[DMA]: {slowLength: 43}}}]);
});

test('a figure of the service that has moved since is no question', async () => {
  const robot = (await openRobot('SOL')).cloneTo();
  await press('Modify');
  // Adds a `percentage2` of 9 to each exit on the service's side. The person can't have set this
  // figure, so its change must not lead to the question that a changed period does: one tap sends
  // the new order count.
  robot.strategy.op.exitParams = Object.fromEntries(
    Object.entries(robot.strategy.op.exitParams).map(([row, set]) => [row, {...(set as object), percentage2: 9}]),
  );
  intercept('robot/list', () => ({code: 0, data: [robot]}));
  await fill(screen.getAllByLabelText('Max Orders').at(-1)!, '3');
  await press('Update');
  expect(sent('robot/modify')).toMatchObject([{orderCount: 3}]);
});

test('a robot takes no stop-loss that the price has reached since its form was opened', async () => {
  const robot = (await openRobot('SOL')).cloneTo();
  await press('Modify');
  await press('Stop Loss');
  // A loss of 4 % of the robot's money: with a total of 100, `gains` would be -4. The app learns
  // of it only through the list, after the form was opened.
  Object.assign(robot, {gains: -0.04 * robot.usdtTotal});
  intercept('robot/list', () => ({code: 0, data: [robot]}));
  const stop = () => screen.getAllByLabelText('Stop Loss').at(-1)!;
  // A stop-loss of 3.7 would already be passed by the loss of 4 and is refused. The next one, 4.7,
  // lies beyond it and goes through.
  await fill(stop(), '3.7');
  await press('Update');
  screen.getByText('The loss is 4% now. Please enter a greater Stop Loss.');
  expect(sent('robot/modify')).toEqual([]);
  await fill(stop(), '4.7');
  await press('Update');
  expect(sent('robot/modify')).toMatchObject([{exitParams: {L_5_2_FALSE_1_1_StopLoss: {percentage: 4.7}}}]);
});

// `exits` says how many of the leader's last exits remain, and `taps` how often "Update" has to be
// pressed until the request goes out. With `display` 2 the conditions aren't shown to the
// follower, so there is nothing to read first.
test.each([
  ['shows them before it sends them', {}, 1, 2],
  ['needs no further tap for what is private', {display: 2}, 2, 1],
])('the form of a followed robot takes over its leader’s conditions, and %s', async (_what, terms, exits, taps) => {
  const STOP = 'L_5_2_FALSE_1_1_StopLoss';
  const robot = (await openRobot('SOL')).cloneTo();
  Object.assign(robot.strategy, {followId: 5, ...terms});
  const {op} = robot.strategy;
  intercept('robot/list', () => ({code: 0, data: [robot]}));
  await pass(6000);
  await press('Modify');
  // The leader's new conditions. `slice(-1)` leaves the last exit alone and `slice(-2)` keeps two.
  // With one exit the spread gets `false`, which adds nothing, so only the stop-loss has
  // parameters.
  const now = {
    enterExpr: op.enterExpr,
    enterParams: {...op.enterParams, L_1_2_FALSE_0_0_DMA: {type: 'KAMA', fastLength: 20, slowLength: 44}},
    exitExpr: op.exitExpr.split(' || ').slice(-exits).join(' || '),
    exitParams: {...(exits > 1 && op.exitParams), [STOP]: {percentage: 2.5, des: 'StopLoss'}},
  };
  Object.assign(op, now);
  await fill(screen.getAllByLabelText('Max Orders').at(-1)!, '2');
  // Before each tap nothing may have been sent, so the request comes with the last tap and not
  // earlier.
  for (let tap = 1; tap <= taps; tap++) {
    expect(sent('robot/modify')).toEqual([]);
    await press('Update');
  }
  if (taps > 1) expect(screen.getAllByLabelText('Stop Loss').at(-1)).toHaveDisplayValue('2.5');
  expect(sent('robot/modify')).toMatchObject([{orderCount: 2, ...now}]);
});

// A typed quantity of 2 has to stay, while without one the form takes over the 0.3 of the service.
// The order count is the service's in both cases.
test.each([
  ['more money', () => fill(amount(), '2'), 2, 3],
  ['other terms', () => press(screen.getAllByRole('switch', {name: 'Follow Stop'}).at(-1)!), 0.3, 1],
])(
  'whoever gives a followed robot %s reads first what its leader has made of it',
  async (_name, edit, qty, orderCount) => {
    const DMA = 'L_1_2_FALSE_0_0_DMA';
    const robot = (await openRobot('SOL')).cloneTo();
    robot.strategy.followId = 5;
    intercept('robot/list', () => ({code: 0, data: [robot]}));
    await pass(6000);
    await press('Modify');
    await pass(2000);
    // The service fits the orders to the follower's money.
    Object.assign(robot.strategy.op, {orderCount, period: '4h', qty: 0.3});
    Object.assign(robot.strategy.op.enterParams[DMA] as object, {slowLength: 44});
    await edit();
    await press('Update');
    // The first tap only brings the new values into the form, where each of them has to be
    // visible. After a second for reading them, the next tap sends them with the person's own
    // edit.
    expect(sent('robot/modify')).toEqual([]);
    expect(screen.getAllByLabelText('Max Orders').at(-1)!.props.value).toBe(String(orderCount));
    expect(Number(amount().props.value)).toBe(qty);
    screen.getByText('4 hours');
    expect(screen.getAllByLabelText('Slow Period').at(-1)!.props.value).toBe('44');
    await pass(1000);
    await press('Update');
    expect(sent('robot/modify')).toMatchObject([{qty, orderCount, enterParams: {[DMA]: {slowLength: 44}}}]);
  },
);

test('the take-profit price on an open form is that of the position of now', async () => {
  const robot = (await openRobot('SOL')).cloneTo();
  await press('Modify');
  const price = () => screen.getAllByText(/^\$\d+\.\d{4}$/).at(-1)!.props.children as string;
  const before = price();
  // Twice the money doubles the distance that the shown price stands for, so the text has to
  // double as well, with the form left open and untouched.
  robot.usdtTotal *= 2;
  intercept('robot/list', () => ({code: 0, data: [robot]}));
  await pass(6000);
  // `slice(1)` drops the dollar sign. Both prices are rounded to four decimals, so they are
  // compared to two.
  expect(Number(price().slice(1))).toBeCloseTo(2 * Number(before.slice(1)), 2);
});

test('a robot whose money is in the market can be changed', async () => {
  // An account without a free balance. A change of the stop-loss alone has to pass, as the order
  // stays at 0.01 and needs no more money.
  await signIn('spent');
  const {id} = await openRobot('BTC');
  await press('Modify');
  await pass(2000);
  await press('Stop Loss');
  await fill(screen.getAllByLabelText('Stop Loss').at(-1)!, '2.5');
  await press('Update');
  expect(sent('robot/modify')).toMatchObject([
    {id, qty: 0.01, exitParams: {L_5_2_FALSE_1_1_StopLoss: {percentage: 2.5}}},
  ]);
  // A smaller order needs no free balance.
  await press('Modify');
  await pass(2000);
  // Scientific notation is refused, although as a number it would be the same 0.005 that is
  // accepted below with a comma.
  await fill(amount(), '5e-3');
  await press('Update');
  screen.getByText(/'Initial Positions' must be between/);
  await fill(amount(), '0,005');
  await press('Update');
  expect(sent('robot/modify').map(({qty}) => qty)).toEqual([0.01, 0.005]);
  await press('Modify');
  await pass(2000);
  // Five times the robot's order of 0.01, for which the money is missing. The count of requests
  // has to stay at two.
  await fill(amount(), '0.05');
  await press('Update');
  expect(sent('robot/modify').length).toBe(2);
  await press('Got it');

  // Another timeframe changes what is suggested beside its take-profit, and not that itself.
  const figures = () => screen.getAllByText(/^[\d.]+ %$/).map((text) => text.props.children);
  const [before, own] = figures();
  await press(/^Timeframe/);
  await press('4 hours');
  expect(figures()).toEqual([expect.not.stringMatching(before), own]);
});

test('a robot keeps what is out of its range or breaks a rule, until that is changed', async () => {
  const [DMA, PRICE] = ['L_1_2_FALSE_0_0_DMA', 'L_35_2_FALSE_0_0_Price'];
  // Breaks several limits at once: 12 orders where 10 is the most, a slow period below the fast
  // one, and a very high price. A robot that already runs like this may keep it all as long as the
  // person changes something else.
  const op = {
    enterExpr: `open(${DMA}) != "" && open(${PRICE}) != ""`,
    enterParams: {
      [DMA]: {type: 'SMA', fastLength: 50, slowLength: 26, des: 'DMA'},
      [PRICE]: {price: 9e6, des: 'Price'},
    },
    exitExpr: `close(${SAR}) != ""`,
    exitParams: {[SAR]: {inStartValue: 0.02, inAcceleration: 0.02, inMaximum: 0.2, des: 'StopAndReverse'}},
    ...{qty: 0.01, orderCount: 12, period: '1h'},
  };
  const detailInfo = Object.assign(new VORobots(), {id: 7});
  // Refuses the modification after recording it, so the form is still there for the second half of
  // the test.
  FakeHttp.answer = (request) => {
    if (request.url.endsWith('robot/list')) return {code: 0, data: [detailInfo]};
    return request.url.endsWith('robot/modify') ? {code: 10001} : service!(request);
  };
  await openForm({info: record(['BTCUSDT'], op), type: StrategyWindowType.EDIT, detailInfo});
  // Leaving the field without typing must not pull the 12 into its range.
  fireEvent(screen.getAllByLabelText('Max Orders').at(-1)!, 'blur', {});
  await press(control('Single', 'radio'));
  await press('Update');
  expect(sent('robot/modify')).toMatchObject([{id: 7, state: 2, orderCount: 12, enterParams: {[PRICE]: {price: 9e6}}}]);
  // Still below the fast period of 50. As the person has now touched the pair of values, the rule
  // holds, and no second request goes out.
  await fill(screen.getAllByLabelText('Slow Period').at(-1)!, '30');
  await press('Update');
  screen.getByText(/Slow Period must be greater than Fast Period/);
  expect(sent('robot/modify').length).toBe(1);
});

test('a robot has the orders that were set for it, until its price levels get more', async () => {
  const SWING = 'L_27_2_FALSE_0_0_PriceSwing';
  // One order although there are two price levels. Opening the form must not raise the count to
  // match them.
  const op = {
    ...{qty: 0.01, orderCount: 1, period: '1h', enterExpr: `open(${TREND}) != "" && open(${SWING}) != ""`},
    enterParams: {
      [TREND]: {length: 10, mult: 3, des: 'SuperTrend'},
      [SWING]: {price_swing: [{swing: 1.5}, {swing: 2}], des: 'PriceSwing'},
    },
  };
  const detailInfo = Object.assign(new VORobots(), {id: 7});
  await openForm({info: record(['BTCUSDT'], op), type: StrategyWindowType.EDIT, detailInfo});
  const count = () => screen.getAllByLabelText('Max Orders').at(-1)!;
  await press('Price Swing');
  expect(count()).toHaveDisplayValue('1');
  // A third level raises the count from 1 to 3, one order for each level.
  await press('Add: Price Swing');
  expect(count()).toHaveDisplayValue('3');

  // The first one belongs to the chip, the others to the levels.
  const remove = () => press(screen.getAllByRole('button', {name: 'Remove: Price Swing'})[0]!);
  // Without the levels it has its own count again, unless another one was typed meanwhile.
  await remove();
  expect(count()).toHaveDisplayValue('1');
  // Adding the indicator anew brings two levels, and the count follows them.
  const addLevels = async () => {
    await press('Add: Open');
    await press(screen.getAllByText('Price Swing').at(-1)!);
    await pass(1000);
    expect(count()).toHaveDisplayValue('2');
  };
  await addLevels();
  await remove();
  expect(count()).toHaveDisplayValue('1');
  await addLevels();
  // The same number that the levels have already set, but now typed. It is the person's own from
  // here on, so removing the levels leaves it at 2 instead of going back to 1.
  await fill(count(), '2');
  await remove();
  expect(count()).toHaveDisplayValue('2');
});

test('a follower changes only what is his own, and keeps a quantity that is finer than a step', async () => {
  await signIn('follower');
  const robot = await openRobot('BTC');
  // Makes the quantity finer than the step of 0.001. The object is the app's own and is also what
  // the list returns, so both sides agree and this doesn't count as a change.
  robot.strategy.op.qty += 0.0004;
  intercept('robot/list', () => ({code: 0, data: [robot]}));
  const {qty, enterParams} = robot.strategy.op;
  expect(screen.getAllByText('Non public').length).toBeGreaterThan(5);
  await press('Modify');
  await pass(2000);
  await press('Timeframe: Non public');
  screen.getByText(/no need to modify/);
  // The one thing that the follower changes. The quantity has to go out unrounded, and the
  // parameters unchanged although the page shows them as "Non public".
  act(() => void fireEvent(control('Follow Stop', 'switch'), 'valueChange', false));
  await press('Update');
  expect(sent('robot/modify')).toMatchObject([{qty, enterParams, followId: 903, followClose: false}]);
});

test('a follower stays on its pair, whatever pair is tested', async () => {
  act(() => void store.dispatch(updateSignalRobotParams({backTestDays: 30})));
  const info = Object.assign(record(['BTCUSDT']), {followId: 903});
  await openForm({info, type: StrategyWindowType.FOLLOW});
  await press('Backtest');
  await press('BTC/USDT');
  // Chosen on the page of the test. It decides what the second test is about, but the launch at
  // the end still has to name BTC, the pair of the robot that is followed.
  await press(screen.getAllByText('ETH/USDT').at(-1)!);
  await press('Backtest');
  expect(sent('backtesting')).toMatchObject([{assets: [{symbol: 'BTCUSDT'}]}, {assets: [{symbol: 'ETHUSDT'}]}]);
  act(() => rootNavigation()!.goBack());
  await pass(1000);
  await press('Launch');
  expect(sent('robot/create')).toMatchObject([{followId: 903, assets: [{symbol: 'BTCUSDT'}]}]);
});

test("the back button ends the wait for a running robot's back-test, and the next one begins at once", async () => {
  await signIn('follower');
  act(() => void store.dispatch(updateSignalRobotParams({backTestDays: 30})));
  await openRobot('BTC');
  // Given no answer, so both requests stay open until the test replies to them in its own order.
  intercept('backtesting');
  await press('Backtest');
  act(() => void pressBack());
  await press('Backtest');
  const [first, second] = FakeHttp.sent.filter(({url}) => url.endsWith('backtesting'));
  const answer = {code: 0, simulate: {orders: [{o: 205}], hash: 'key'}};
  // Answers the test that was given up. It must not open a page, as the person is waiting for the
  // second one; that answer leads on.
  await act(async () => first!.reply(answer));
  await pass(1000);
  expect(shownRoute()).toBe('SignalBotDetail');
  await act(async () => second!.reply(answer));
  await pass(1000);
  expect(shownRoute()).toBe('SignalBackTest');
});

// The orders of a test would otherwise tell by which indicator a position was opened, and with it
// the leader's hidden condition.
test("a private copy's back-test names no indicator", async () => {
  await signIn('follower');
  act(() => void store.dispatch(updateSignalRobotParams({backTestDays: 30})));
  await openRobot('BTC');
  await press('Backtest');
  await pass(1000);
  screen.getByText('Backtest BTC');
  await press(control('Orders', 'tab'));
  expect(screen.getAllByText(/^Open Long: /)[0]).toHaveTextContent('Open Long: Non public');
});

test('the global strategy is saved as it was loaded, and not before', async () => {
  const info = catalogueEntry({kind: StrategyType.StrategySignalBot, name: 'Futures CTA'});
  const strategy = {
    period: '4h',
    enterExpr: `[ open(${TREND}) != "" && open(${TREND}) == "Long" ]`,
    enterParams: {[TREND]: {length: 44, mult: 2.5, des: 'SuperTrend'}},
  };
  // Read by the interception on each request, so setting it to true lets the same path succeed on
  // "Try again". Both sides of the page get this same answer.
  let isReady = false;
  intercept('global_strategy_get', () =>
    isReady ? {code: 0, strategy: JSON.stringify(strategy), action: 'target', action_value: 150} : {code: 10001},
  );
  act(() => rootNavigate('GlobalStrategyPage', {info}));
  await pass(2000);
  expect(control('Save')).toBeDisabled();
  isReady = true;
  await press('Try again');
  await press('Save');
  // The loaded text is taken apart for the editor and written anew when it is saved. The brackets
  // and both comparisons have to come out as they went in.
  expect(sent('setup_global_strategy')).toMatchObject([
    {...strategy, kind: 219, type_action: 'same', action: 'target', action_value: 150},
  ]);
  // Above the greatest target of 5000, so the input refuses it. Choosing the action that is
  // already set must not clear this refusal, and the save after it sends nothing.
  await fill(screen.getByLabelText('Set Position'), '9999');
  await press(/^Position Control Modes/);
  await press('Position ±$');
  await press('Save');
  // Lies between 10 and 5000, but a target has a step of 1. The bounds alone wouldn't explain the
  // refusal, so the text asks for a whole number.
  await fill(screen.getByLabelText('Set Position'), '20,5');
  await press('Save');
  screen.getByText('Please enter a whole number (10~5000)');
  expect(sent('setup_global_strategy').length).toBe(1);
  await press('Reset');
  await press('Save');
  // The reset turns the action off and sets its value to 0 and the period to 30 minutes. The
  // condition stays, with its usual parameters of 10 and 3 in place of the loaded 44 and 2.5.
  expect(sent('setup_global_strategy')[1]).toMatchObject({
    ...{period: '30m', action: 'none', action_value: 0, enterExpr: strategy.enterExpr},
    enterParams: {[TREND]: {length: 10, mult: 3}},
  });

  // Leaves an unsaved change on the first side and saves the second. The request has the second
  // side's own action as loaded, `target`, and the text names the side on which something is left.
  await press(/^Position Control Modes/);
  await press('Pause After Close');
  await press(control('Contrarian Direction', 'tab'));
  await pass(2000);
  await press('Save');
  expect(sent('setup_global_strategy')[2]).toMatchObject({type_action: 'opposite', action: 'target'});
  screen.getByText(/changes under 'Trend Direction' aren't saved yet/);
});

test('a form that has led to a new key goes on with its market, and sends no leverage that nobody sees', async () => {
  await signIn('new');
  // Remembered from an earlier robot. The leverage must not be sent unseen for the new exchange,
  // and the fee belongs to the old one.
  act(() => void store.dispatch(updateSignalRobotParams({leverage: 20, exFeeRate: '0.5', ctaAlerted: true})));
  await openForm({info: record(['BTCUSDT'])});
  await fill(amount(), '0.003');
  await press('Launch');
  await press('Bind');
  const key = {api: 'kraken', apikey: 'key-of-kraken', secretkey: 'secret-of-kraken', kind: 2};
  // Plays what the key page does: the key is stored with the service, its exchange is taken over,
  // and the person goes back to the form that is still open below.
  await act(() => post('v1/addKey', {body: key}));
  act(() => takeExchange(key.api));
  act(() => rootNavigation()!.goBack());
  await pass(3000);
  expect(amount()).toHaveDisplayValue('0.003');
  await press('Launch');
  // The typed 0.003 has survived the detour, while the leverage is 5 and not the remembered 20.
  // The store keeps that 20 all the same, since nobody chose another one.
  expect(sent('robot/create')).toMatchObject([{qty: 0.003, leverage: 5, assets: [{exName: 'krf', symbol: 'BTCUSDT'}]}]);
  // The fee was tried for another exchange.
  expect(store.getState().signalRobot).toMatchObject({leverage: 20, exFeeRate: ''});
});
