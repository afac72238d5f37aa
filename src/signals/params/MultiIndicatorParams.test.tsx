/*
 * Draws the parameters of one indicator at a time from the test catalogue, works them by their
 * labels as a person would, and compares what is shown with what the handle's `getInfo` and
 * `inValid` give back. `open` is the way in for the tests of the component: it supplies the usual
 * inputs, which each test overrides, and returns the handle. The cases cover hidden rows, refused
 * texts, growing lists, locks and private parameters. Two tables at the end check the target price
 * and the rule language without drawing anything.
 */
import {fireEvent, screen} from '@testing-library/react-native';
import {createRef} from 'react';

import {StrategyWindowType} from '../../core/tables/enums';
import {pass} from '../../ui/testing';
import {OpenCloseType} from '../conditionTree';
import {CATALOGUE, DEFAULTS, draw, input, press, toasts, type} from '../editors/testing';
import {ruleHolds} from './descriptors';
import {MultiIndicatorParams, type ParamsHandle} from './MultiIndicatorParams';
import type {ParamsInputs} from './ParamsForm';
import {getTargetprice} from './paramTexts';

function open(indicatorName: string, inputs: Partial<ParamsInputs> = {}) {
  const ref = createRef<ParamsHandle>();
  // The name must be in the catalogue, or reading `signal_id` throws here before anything is
  // drawn.
  const indicatorID = CATALOGUE.find(({des}) => des === indicatorName)!.signal_id;
  const given = {indicatorName, indicatorID, defaultParams: DEFAULTS, openClose: OpenCloseType.OPEN, info: undefined};
  // `inputs` comes last so that a test can replace any of the usual values, `info` and `openClose`
  // included.
  draw(<MultiIndicatorParams ref={ref} isRefresh {...given} {...inputs} />);
  return ref.current!;
}

/**
 * Only ever switches on; it sends true whatever the switch shows.
 */
const flip = (name: string) => fireEvent(screen.getByLabelText(name), 'valueChange', true);

test('choices, presets and triggers are stored by their type; a rule hides rows, whose values are still sent', async () => {
  const aiParameters = jest.fn();
  const view = open('DMA', {aiParameters});
  await type('Fastest Smoothing', '4');
  // 4000 is refused, so 4 stays the stored value and is what `getInfo` gives as `fastest` below.
  await type('Fastest Smoothing', '4000');
  // The names work in pairs: the first opens a sheet and the second picks from it, so their order
  // matters.
  for (const name of [/^MA Type: /, /^EMA/, 'Slow Period: Options', '50', 'Open Trigger: Cross', 'Cross Up']) {
    await press(name);
  }
  expect(screen.queryByLabelText('Fastest Smoothing')).toBeNull();
  // `inValid` is false although 4000 was never corrected: the row has left the screen, and `hold`
  // drops the refused text of an input that goes.
  expect([input('Slow Period').props.value, view.inValid(), aiParameters.mock.calls.length]).toEqual(['50', false, 1]);
  // The input shows the text '50', but `slowLength` is the number 50, because `getInfo` converts
  // each value according to its parameter.
  expect(view.getInfo()).toEqual({
    des: 'DMA',
    type: 'EMA',
    fastLength: 12,
    slowLength: 50,
    fastest: 4,
    slowest: 30,
    trigger_enter: 11,
  });
});

test('an undrawn parameter is sent and a shown figure is not; a saved robot gets no defaults', () => {
  // Values that a saved robot lacks stay undefined and are left out of the set. `SAR` is given and
  // drawn as a price, but `getInfo` skips parameters whose `read` is 1.
  const info = {inMaximum: 0.3, inOffsetOnReverse: 0.1, SAR: 12.5};
  const view = open('StopAndReverse', {info, windowType: StrategyWindowType.EDIT, openClose: OpenCloseType.CLOSE});
  expect(view.getInfo()).toEqual({des: 'StopAndReverse', inMaximum: 0.3, inOffsetOnReverse: 0.1});
  expect(screen.queryByText('Reverse Offset')).toBeNull();
  for (const text of ['Exit Price', '$12.5000']) screen.getByText(text);
});

test('the first input out of range is named, and its last good value stays', async () => {
  const view = open('RSI');
  await type('Short Level', '101');
  await type('Long Level', '2.5');
  // `inValid` has to run before `toasts` is spread, since it is what adds the message. The one
  // message asks for a whole number, which fits 2.5 and not 101: the order of the parameters
  // decides, not the order of typing.
  expect([view.inValid(), ...toasts]).toEqual([true, 'Please enter a whole number (1~100)']);
  expect(view.getInfo()).toMatchObject({long: 30, short: 70});
});

// The upper bound is a multiple of the last price, here 2 × 300 = 600. An untouched input counts
// as 0, which is outside the range, so it is refused without a keystroke. A comma is taken as a
// decimal point, a tiny price keeps its eight decimals, and a last price of 0 counts as unknown
// and sets no upper bound.
test.each([
  [300, '', "'Trigger Price' must be between 0~600"],
  [300, '600.01', "'Trigger Price' must be between 0~600"],
  [300, '599,95', 599.95],
  [0.00001234, '0.00001301', 0.00001301],
  [0, '12.5', 12.5],
])('at a last price of %s the fixed price %j gives %s', async (c, text, expected) => {
  const view = open('Price', {selectedSymbolInfo: {c}});
  if (text) await type('Trigger Price', text);
  expect(view.inValid() ? toasts[0] : view.getInfo().price).toBe(expected);
});

test('lists grow and shrink at their end, and a removed entry is no longer refused', async () => {
  const view = open('ElliottWave', {info: {fib_levels: [1, 0, 2], direction: -1}});
  screen.getByText('Down');
  await type('Fibonacci Levels 3', '9');
  expect(view.inValid()).toBe(true);
  // The refused 9 goes with its input, leaving [1, 0]. Adding repeats the last entry, and 0 counts
  // as one, which makes [1, 0, 0].
  await press('Remove: Fibonacci Levels');
  await press('Add: Fibonacci Levels');
  await type('Fibonacci Levels 1', '0.25');
  expect([view.inValid(), view.getInfo().fib_levels]).toEqual([false, [0.25, 0, 0]]);
  // Nothing typed isn't 0.
  await type('Fibonacci Levels 1', '');
  expect([view.inValid(), view.getInfo().fib_levels]).toEqual([true, [0.25, 0, 0]]);
});

test('swings are summed, and fixed by their own switch or by the rule', async () => {
  const aiParameters = jest.fn();
  const view = open('PriceSwing', {aiParameters, info: {price_swing: [{swing: 1.25, auto_adjust: false}]}});
  // A single entry can't be removed.
  expect(screen.queryByLabelText('Remove: Price Swing')).toBeNull();
  await press('Add: Price Swing');
  await type('Order 2', '2.25');
  // The added order starts as a copy with 1.25 and is then set to 2.25, so the sum is 3.5.
  screen.getByText('Total Volatility 3.5%');
  flip('Order 2: Auto Adjust');
  // Lets the form's delay of 20 pass, so that the request made by the switch of order 2 goes out
  // and is counted below.
  await pass(20);
  expect([input('Order 1').props.editable, input('Order 2').props.editable]).toEqual([true, false]);
  flip('Auto Adjust');
  expect([input('Order 1').props.editable, aiParameters.mock.calls.length]).toEqual([false, 1]);
  // The rule locks order 1 without touching its own `auto_adjust`, which is sent as false.
  expect(view.getInfo().price_swing).toEqual([
    {swing: 1.25, auto_adjust: false},
    {swing: 2.25, auto_adjust: true},
  ]);
});

test('candles are told as a time, and a fixed trigger refuses a change', async () => {
  open('StopByTime', {period: '1h', openClose: OpenCloseType.CLOSE});
  await type('Timed Stop', '90');
  // 90 candles of one hour are 90 hours: 3 × 24 + 18.
  screen.getByText('= 3days 18hour 0minute');
  const view = open('Keltner', {triggerStatus: 1, info: {trigger_enter: 31}});
  await press('Open Trigger: Cross');
  expect([...toasts, view.getInfo().trigger_enter]).toEqual(['Modification Not Supported', 31]);
});

const ALL_KINDS = ['DMA', 'Profit', 'StopByTime', 'PriceSwing', 'Price', 'ElliottWave'];
/**
 * 1000 / 10 gives the price of 100 from which the target prices below are reckoned.
 */
const robots = {strategy: {side: 0}, usdtTotal: 1000, volume: 10};

test.each([{isFollow: true}, {isRead: true}])('with %j no control of any kind changes a value', async (mode) => {
  const [refreshCall, resetParameters] = [jest.fn(), jest.fn()];
  for (const name of ALL_KINDS) {
    // A `percentage2` that differs from the current value makes `PercentageRow` offer its
    // take-over button, so that this is pressed too.
    const info = {...DEFAULTS[name]!.parameters, percentage2: 9};
    const view = open(name, {...mode, info, refreshCall, resetParameters});
    for (const button of screen.queryAllByRole('button', {name: /: |^Use|^[+-]\d/})) fireEvent.press(button);
    view.handleResetParameters();
    // Longer than the form's reset limit of 500, so a reset that had started would be over by now.
    await pass(600);
    expect(screen.queryByText('Cancel')).toBeNull();
    expect(screen.queryAllByDisplayValue(/.*/).filter(({props}) => props.editable)).toEqual([]);
    expect(screen.queryAllByRole('switch').filter(({props}) => !props.disabled)).toEqual([]);
  }
  // Only a follower is told why a pressed control does nothing; `mayEdit` refuses in silence when
  // the form is merely read-only.
  expect([refreshCall.mock.calls, resetParameters.mock.calls, toasts.length > 0]).toEqual([[], [], 'isFollow' in mode]);
});

test.each(ALL_KINDS)('private parameters of %s show no value, but are sent', (name) => {
  const info = DEFAULTS[name]!.parameters;
  const view = open(name, {isFollow: true, isHideParams: true, robots, info: {...info, percentage2: 9}});
  const shown = [screen.queryAllByText(/\d|KAMA|Smoothing|Cross|Neutral/), screen.queryAllByDisplayValue(/.*/)];
  expect([...shown, screen.queryAllByRole('switch')].flat()).toEqual([]);
  expect(screen.getAllByText('Non public').length).toBeGreaterThan(0);
  // More than one key means that values are sent besides `des`, which is there in any case.
  expect(Object.keys(view.getInfo()).length).toBeGreaterThan(1);
});

// The price rises when side and axis differ and falls when they are equal: 100 × 1.15 = 115, 100 ×
// 0.85 = 85. An empty percentage gives '0' rather than the starting price.
test.each([
  [0, 1, 15, '115'],
  [0, 0, 15, '85'],
  [1, 1, 15, '85'],
  [1, 0, 15, '115'],
  [0, 1, '', '0'],
])('side %s, axis %s and %j percent from 100 give %s', (side, axis, percent, price) => {
  expect(getTargetprice({...robots, strategy: {side}}, percent, axis)).toBe(price);
});

// Names in a rule are looked up with the indicator's name in front, hence `X_mode`. A quoted
// operand is compared as text, so "1.0" isn't '1'. A value that isn't there doesn't equal 0, but
// does equal false.
test.each([
  ['mode == 1', '1', true],
  ['mode != 1', 1, true],
  ['mode == true', 1, true],
  ['mode == "1.0"', '1', false],
  ['mode == 0', undefined, false],
  ['isOpen == false', undefined, true],
])('the rule %s with the value %j: %s', (rule, value, holds) => {
  expect(ruleHolds(rule, 'X', {X_mode: value})).toBe(holds);
});
