/** The signal form in the whole app, against the local service. */
import {act, fireEvent, screen} from '@testing-library/react-native/pure';

import {faults, fill, pass, press, startApp} from '../../app/testing/phone';
import {getCurrentRouteName, getCurrentRoutes, rootNavigate, rootNavigation} from '../../core/navigation';
import {store} from '../../core/registry';
import {setSelectedIndicatorSignal, updateIndicatorSignalParams} from '../../core/store/slices/signal';
import {LANAGER_STR} from '../../i18n/lookup';
import {FakeHttp} from '../../net/testing/fakeHttp';
import {v2_as_signal_robot_update} from '../signalRequests';
import {initialSignalState} from '../signalState';
import {onEditPattern} from './openSignal';

// Two minutes for each test and hook, since they drive the whole app through many presses and
// waits.
jest.setTimeout(120000);
/**
 * The handler in place once the app has started. `intercept` falls back on it, and it is put back
 * before each test.
 */
let service: typeof FakeHttp.answer;
// Start and sign-in happen once, so the app and its store carry over from one test to the next. A
// test that leaves unusual settings in the store has to put them back itself.
beforeAll(async () => {
  await startApp();
  service = FakeHttp.answer;
  await act(() => (globalThis as any).__signIn('trader@korvane.test', 'Demo1234!'));
  await pass(3000);
});
// The handler is restored before the navigation, so that what the list page requests gets the
// ordinary answers and not those of the previous test.
beforeEach(async () => {
  FakeHttp.answer = service;
  FakeHttp.sent = [];
  act(() => rootNavigate('MySignal'));
  await pass(2000);
});

/**
 * The bodies sent to a path since the log was last emptied, in the order of sending. An empty
 * array proves that nothing went out.
 */
const sent = (path: string) => FakeHttp.sent.filter(({url}) => url.endsWith(path)).map(({json}) => json);
const shownRoute = () => getCurrentRouteName(rootNavigation()?.state);
const slice = () => store.getState().signal;
/**
 * Several screens can be mounted at once, so the last match is taken as the one on top.
 */
const countBox = () => screen.getAllByLabelText('Max Orders').at(-1)!;

/** The service leaves this path to `answer`, or without one waiting. */
function intercept(path: string, answer?: (request: FakeHttp) => unknown) {
  // Each call replaces the one before, because the fallback is `service` and not the current
  // handler. Without `answer` the request stays open, and a test can settle it later by passing it
  // to `service`.
  FakeHttp.answer = (request) => (request.url.endsWith(path) ? answer?.(request) : service!(request));
}

test('without a proposed quantity nothing is launched; what else isn’t proposed is sent as the constants', async () => {
  // An answer without defaults, so `unshown` in signalBodies.ts finds no quantity for a new
  // signal.
  intercept('ind/default', () => ({code: 10001}));
  // A selection that outlasted a restart.
  act(() => void store.dispatch(setSelectedIndicatorSignal(slice().indicatorSignalList[0])));
  await press('Create signal');
  await press('Launch');
  screen.getByText("'Max Orders' must be between 1~20");
  await fill(countBox(), '4');
  // 25 is above the limit of 20 that the message names.
  await fill(countBox(), '25');
  await press('Launch');
  expect(sent('robot/create')).toEqual([]);

  await fill(countBox(), '4');
  await press('Open Direction: Ultra MACD');
  await press('Super Trend');
  fireEvent(screen.getByLabelText('Reverse'), 'valueChange', true);
  // The form's own fields are filled by now, and the quantity is what still holds the launch back.
  await press('Launch');
  expect(sent('robot/create')).toEqual([]);
  // Now the quantity alone is proposed. Leverage 5 and state 1 therefore come from the constants,
  // and the fee of 0.0004 is the form's 0.04 percent divided by 100.
  intercept('ind/default', () => ({code: 0, defaults: {qty: 0.002}}));
  await press('Launch');
  expect(sent('robot/create')).toMatchObject([
    {
      ...{leverage: 5, state: 1, qty: 0.002, orderCount: 4, exFeeRate: 0.0004, initCapital: 1000, hasApp: false},
      assets: [{exName: 'bnf', symbol: 'BTCUSDT'}],
      enterSide: '!L_8_2_FALSE_0_0_SuperTrend',
    },
  ]);
  // This edition has no tab to go to.
  expect(shownRoute()).toBe('IndicatorsignalPage');
  await press('Launch');
  screen.getByText('A same signal is currently active');
});

test('edits made just before closing are kept for the next signal', async () => {
  await press('Create signal');
  fireEvent.changeText(countBox(), '9');
  fireEvent.press(screen.getAllByLabelText(/^Remove: /).at(-1)!);
  await pass(250);
  act(() => rootNavigation()!.goBack());
  // Checked straight after going back, without a wait, so both edits have to be in the store by
  // then. '{}' is the tree without any close condition.
  expect(slice()).toMatchObject({indicatorOrderCount: '9', exitFactorIds: '{}'});
  await pass(1000);
  await press('Create signal');
  await press('Launch');
  screen.getByText(/at least one close/);
  expect(sent('robot/create')).toEqual([]);
  act(() => rootNavigation()!.goBack());
  await pass(1000);
  // The store outlives this test, and with an empty exit tree later new signals couldn't be
  // launched.
  act(() => void store.dispatch(updateIndicatorSignalParams({exitFactorIds: initialSignalState.exitFactorIds})));
});

test('the quantity that was proposed for one coin is neither launched nor tested with another, whose own doesn’t come', async () => {
  await press('Create signal');
  await fill(countBox(), '3');
  // The form has had its proposal for the first coin by now. From here on a proposal for another
  // coin fails.
  intercept('ind/default', () => ({code: 10001}));
  const {indicatorSymbol} = slice();
  act(() => void store.dispatch(updateIndicatorSignalParams({indicatorSymbol: 'XRPUSDT'})));
  await pass(1000);
  await press('Launch');
  await press('Backtest');
  await press(/^30 ?days/i);
  expect([...sent('robot/create'), ...sent('backtesting')]).toEqual([]);
  // Puts the pair back for the tests that follow.
  act(() => void store.dispatch(updateIndicatorSignalParams({indicatorSymbol})));
  act(() => rootNavigation()!.goBack());
  await pass(1000);
});

test('a back-test counts down, and hands the result page this signal', async () => {
  await press(/^DOGE /);
  // The back-test is left open, so that the countdown can run out before any result is there.
  intercept('backtesting');
  await press('Backtest');
  await press(/^30 ?days/i);
  const request = FakeHttp.sent.find(({url}) => url.endsWith('backtesting'))!;
  // `backTestBody` counts in seconds: 30 days are 30 * 86400 = 2592000.
  expect(request.json.end - request.json.start).toBe(30 * 86400);
  await pass(5000);
  // At zero the button stays disabled for as long as the answer is out.
  expect(screen.getByText('(0)')).toBeDisabled();
  // Settles the held request by hand. The result page must then get the very body that was sent,
  // as `params`.
  service!(request);
  await pass(1000);
  expect(getCurrentRoutes(rootNavigation()?.state).at(-1)).toMatchObject({
    name: 'SignalBackTest',
    params: {
      info: {symbol: 'DOGEUSDT', period: '30m', backTestDays: 30, params: request.json, hash: expect.any(String)},
    },
  });
});

test('a delisted signal sends nothing', async () => {
  // 109 is the stop kind that the form's head labels as delisted.
  const delisted = slice().indicatorSignalList.find(({stopKind}) => stopKind === 109)!;
  act(() => onEditPattern(delisted));
  await pass(2000);
  screen.getByText(/WAVES\/USDT\s+Delisted/);
  for (const button of ['Resume', 'Backtest', 'Timeframe: 30m']) await press(button);
  screen.getByText(/No more signals after delisting/);
  expect([...sent('robot/pause'), ...sent('robot/modify'), ...sent('backtesting')]).toEqual([]);
  // Nothing with a Cancel button may have opened, the choice of timeframes included.
  expect(screen.queryByText('Cancel')).toBeNull();
});

test('a slow period below the fast one is told, and neither saved nor tested', async () => {
  act(() => onEditPattern(slice().indicatorSignalList.find(({factorConf}) => factorConf.enterExpr.includes('_DMA'))!));
  await pass(2000);
  const slow = () => screen.getAllByLabelText('Slow Period').at(-1)!;
  await fill(slow(), '5');
  for (const button of ['Update', 'Backtest']) {
    await press(button);
    screen.getByText('Slow Period must be greater than Fast Period');
    // Without this wait, the message still shown for Update could pass for the one that Backtest
    // must bring up itself.
    await pass(5000);
  }
  expect([...sent('robot/modify'), ...sent('backtesting')]).toEqual([]);
  expect(screen.queryByText(/^30 ?days/i)).toBeNull();
  await fill(slow(), '44');
  await press('Update');
  // The parameters are keyed by the row's identifier, and the corrected 44 arrives there as a
  // number.
  expect(sent('robot/modify')).toMatchObject([{enterParams: {L_1_2_FALSE_0_0_DMA: {slowLength: 44}}}]);
});

test('an updated signal opens as it was saved while the next list is still out', async () => {
  await press(/^ATOM /);
  await fill(countBox(), '6');
  // List requests are answered until an update has been sent and then stay open. The 6 in the
  // reopened form can't come from a fresh list.
  intercept('robot/ls', (request) => (sent('robot/modify').length ? undefined : service!(request)));
  await press('Update');
  act(() => rootNavigation()!.goBack());
  await pass(1000);
  await press(/^ATOM /);
  expect(countBox()).toHaveDisplayValue('6');
});

test('an update without an answer may have been carried out, and the list is loaded anew', async () => {
  await press(/^DOT /);
  intercept('robot/modify', (request) => request.loseConnection());
  fireEvent.press(screen.getByRole('button', {name: 'Update'}));
  await pass(1000);
  expect(faults()).toEqual([expect.stringContaining('No connection')]);
  screen.getByText(/may have been carried out/);
  await press(LANAGER_STR('common_iknow'));
  // One update and no second try, since the first may have taken effect. The last request is the
  // one for the list.
  expect([sent('robot/modify').length, FakeHttp.last.url]).toEqual([1, expect.stringMatching('robot/ls')]);
});

/** Another phone changes the signal on a coin. */
async function changeElsewhere(coin: string, changes: object) {
  const {id, factorConf} = slice().indicatorSignalList.find(({symbol}) => symbol === `${coin}USDT`)!;
  // Goes out by the request function and not through the form, so an open form isn't told of it.
  await v2_as_signal_robot_update({...factorConf, ...changes, id});
  // Emptied so that the tests count only the updates that the form sends.
  FakeHttp.sent = [];
}

test('what another phone has changed is shown, and an update undoes it only if the person says so', async () => {
  await changeElsewhere('LINK', {orderCount: 8});
  await press(/^LINK /);
  expect(countBox()).toHaveDisplayValue('8');
  // The form is open with period 30m while the signal is set to 4h elsewhere.
  await changeElsewhere('LINK', {orderCount: 8, period: '4h'});
  await fill(countBox(), '9');
  await press('Update');
  screen.getByText(/has been changed since/);
  await press('Cancel');
  expect(sent('robot/modify')).toEqual([]);
  await press('Update');
  // The form and the question each have an Update button, and the last one belongs to the
  // question.
  await press(screen.getAllByRole('button', {name: 'Update'}).at(-1)!);
  // The form sends all its settings, so the 30m it opened with replaces the other phone's 4h.
  expect(sent('robot/modify')).toMatchObject([{orderCount: 9, period: '30m'}]);
});

test('bands that move with the market are read as they are now, and are nobody’s change', async () => {
  const BANDS = 'L_9_2_FALSE_0_0_BollingerBands';
  const dot = slice().indicatorSignalList.find(({symbol}) => symbol === 'DOTUSDT')!;
  let upper = 100;
  // Each call moves the upper band by one, starting at 101, which makes `upper` a counter of how
  // often the signal was read.
  const now = () => {
    const bands = {
      length: 20,
      mult: 2,
      source: 'c',
      trigger_enter: 10,
      upper: ++upper,
      lower: 4,
      des: 'BollingerBands',
    };
    const changes = {enterExpr: `open(${BANDS}) != ""`, enterParams: {[BANDS]: bands}};
    return {...dot, factorConf: {...dot.factorConf, ...changes}};
  };
  intercept('robot/ls', () => ({code: 0, data: [now()]}));
  act(() => onEditPattern(now()));
  await pass(2000);
  const opened = upper;
  await pass(3000);
  // An unchanged counter shows that the open form doesn't keep loading the list.
  expect(upper).toBe(opened);
  screen.getByText(`$${upper}.0000`);
  await fill(countBox(), '7');
  await press('Update');
  // The update goes through without a question, although the upper band has moved between
  // readings.
  expect(sent('robot/modify')).toMatchObject([{orderCount: 7, enterParams: {[BANDS]: {length: 20}}}]);
});

test('the take-profit of a new signal follows its multiplier, its timeframe and its pair', async () => {
  const PROFIT = 'L_4_2_FALSE_0_0_Profit';
  // Matches texts made up of a number and " %" alone, and takes the last one on screen.
  const shown = () => parseFloat(screen.getAllByText(/^[\d.]+ %$/).at(-1)!.props.children);
  const sol = slice().indicatorSignalList.find(({symbol}) => symbol === 'SOLUSDT')!;
  // Opening a signal writes its settings to the store, and a new signal clears only the selection.
  // That is how the new form starts with this one's take-profit.
  act(() => onEditPattern(sol));
  await pass(1000);
  act(() => rootNavigation()!.goBack());
  await pass(1000);
  await press('Create signal');
  await fill(countBox(), '5');
  const figures = [shown()];
  const setMultiplier = (text: string) => {
    const multiplier = screen.getAllByLabelText('ATR Multiplier').at(-1)!;
    fireEvent.changeText(multiplier, text);
    // Leaving the field ends the edit, as it would on a phone.
    fireEvent(multiplier, 'blur', {});
  };
  setMultiplier('6');
  // This launch sends nothing: the take-profit has just moved with the multiplier, and the person
  // is told so first.
  await press('Launch');
  screen.getByText(/have followed your change/);
  expect(sent('robot/create')).toEqual([]);
  figures.push(shown());
  await press('Timeframe: 1h');
  await press('4h');
  figures.push(shown());
  act(() => void store.dispatch(updateIndicatorSignalParams({indicatorSymbol: 'DOGEUSDT'})));
  await pass(1000);
  figures.push(shown());
  // Four different figures mean that the multiplier, the timeframe and the pair each had an
  // effect.
  expect(new Set(figures).size).toBe(4);

  // Without an answer the old one stays.
  intercept('ai_parameters', () => ({code: 10001}));
  setMultiplier('5');
  await press('Launch');
  // The new multiplier of 5 goes out together with the percentage that was already shown.
  expect(sent('robot/create')).toMatchObject([{exitParams: {[PROFIT]: {mult: 5, percentage: shown()}}}]);
});

test('whoever comes back to the form reads the price and the figures of now', async () => {
  await press(/^LINK /);
  await press('Signal Records');
  // Emptied after the form has been left, so the request for the 24-hour figures found below must
  // come from the return to it.
  FakeHttp.sent = [];
  intercept('market/prices', () => ({code: 0, data: [{s: 'LINKUSDT', c: 77.5, P: 1}]}));
  act(() => rootNavigation()!.goBack());
  await pass(1000);
  screen.getByText('$77.5');
  expect(sent('market/24hr')).toMatchObject([{symbol: 'LINK'}]);
});

test('a changed signal that is resumed says so, and keeps its changes for the update', async () => {
  await press(/^ADA /);
  await fill(countBox(), '6');
  await press('Resume');
  screen.getByText("The signal is active again with its earlier settings. To save your changes, tap 'Update'.");
  // Resuming sends no update, and the box keeps the unsaved 6.
  expect([sent('robot/modify'), countBox().props.value]).toEqual([[], '6']);
  await press('Update');
  expect(sent('robot/modify')).toMatchObject([{orderCount: 6}]);
});

test('a new signal begins with the last one’s indicators, their numbers and all their comparisons', async () => {
  const last = slice().indicatorSignalList.find(({symbol}) => symbol === 'SOLUSDT')!;
  const {enterExpr, enterParams, enterSide, exitExpr, exitParams} = last.factorConf;
  act(() => onEditPattern(last));
  await pass(1000);
  act(() => rootNavigation()!.goBack());
  await pass(1000);
  await press('Create signal');
  await fill(countBox(), '5');
  await press('Launch');
  expect(sent('robot/create')).toMatchObject([{enterParams, enterSide, exitExpr, exitParams, orderCount: 5}]);
  // The form rebuilds the expression from its tree, so spacing and brackets may differ. Stripped
  // of both, "a && (b)" and "a && b" compare as equal.
  const plain = (text: string) => text.replace(/[\s()]/g, '');
  expect(plain(sent('robot/create')[0].enterExpr)).toBe(plain(enterExpr));
});

test('a notification above the form leads to another signal, and the form starts anew with it', async () => {
  await press(/^DOT /);
  await press('Signal Records');
  // Opened from the form, the log is requested for the selected signal only.
  expect(sent('signal/log').at(-1)).toMatchObject({robotID: slice().selectedIndicatorSignal.id});
  const doge = slice().indicatorSignalList.find(({symbol}) => symbol === 'DOGEUSDT')!;
  intercept('signal/log', () => ({code: 0, data: [{id: 5, robotID: doge.id, symbol: 'DOGEUSDT'}]}));
  // The form for DOT is still open beneath this page.
  act(() => rootNavigate('MyIndicatorSignalRecord', {info: {id: 5}}));
  await pass(1000);
  // A notification may concern any signal, so its log request mustn't be narrowed to the selected
  // one.
  expect(sent('signal/log').at(-1)).not.toHaveProperty('robotID');
  await press(screen.getByRole('button', {name: /DOGE/, selected: true}));
  await press('Update');
  const {enterExpr, enterParams, exitParams, orderCount, qty} = doge.factorConf;
  // The id and all the settings have to be those of DOGE. A value left over from the DOT form
  // would be saved into the wrong signal.
  expect(sent('robot/modify')).toMatchObject([{id: doge.id, enterExpr, enterParams, exitParams, orderCount, qty}]);
  expect(faults()).toEqual([]);
});
