/*
 * Shows messages, notices and loading masks under fake timers and looks at the screen shortly
 * before and after each deadline. Plain messages have a holder of their own, while notices and
 * masks share a slot; the tests check how these replace, outlast or end one another. Both holders
 * live as long as the module, so each test has to leave them empty for the next.
 */
import {act, fireEvent, screen} from '@testing-library/react-native';
import {View} from 'react-native';

import {addBackListener} from './overlay/backButton';
import {notesTouches} from './taps';
import {pass, renderOverlays, renderScreen, watch} from './testing';
import {Toast, ToastTip} from './Toast';

beforeEach(() => {
  jest.useFakeTimers();
  renderOverlays();
});
afterEach(async () => {
  // This empties only the slot. The ten seconds after it outlast any plain message, which stays
  // for 6000 ms at most.
  Toast.hidden();
  await pass(10000);
});

const shows = (text: string) => screen.queryByText(text) !== null;

test('a notice takes the place of the loading mask, which then times out no more', async () => {
  const onTimeOut = jest.fn();
  let first!: {value: unknown};
  act(() => {
    first = watch<unknown>(Toast.showLoading('loading', 1000, onTimeOut));
  });
  act(() => ToastTip.showFail('refused'));
  expect([shows('loading'), shows('refused')]).toEqual([false, true]);
  // A failure notice stays for 3000 ms: it is looked for at 2900 and again at 3100, well after the
  // 1000 ms of the mask it replaced.
  await pass(2900);
  expect(shows('refused')).toBe(true);
  await pass(200);
  expect(shows('refused')).toBe(false);
  expect(onTimeOut).not.toHaveBeenCalled();
  // Being replaced doesn't settle the promise of a mask; only its close button does.
  expect(first.value).toBe('pending');
});

test('the mask goes after 15 seconds, tells its caller, then the user', async () => {
  const order: string[] = [];
  // `void` keeps the promise from `act`, which would otherwise take the call for an asynchronous
  // one and have to be awaited, though nobody closes this mask.
  act(
    () =>
      void Toast.showLoading('loading', undefined, () =>
        order.push(shows('Network connection timed out') ? 'late' : 'first'),
      ),
  );
  await pass(14900);
  expect(shows('loading')).toBe(true);
  await pass(200);
  expect([shows('loading'), shows('Network connection timed out'), order]).toEqual([false, true, ['first']]);
});

test('closing the mask gives "CANCEL", and no time-out follows', async () => {
  let mask!: {value: unknown};
  act(() => {
    mask = watch<unknown>(Toast.showLoading('loading', 1000, undefined, {showHidden: true}));
  });
  fireEvent.press(screen.getByRole('button', {name: 'Close'}));
  // Twice the time-out of 1000 ms, so a timer left running would have shown its message by now.
  await pass(2000);
  expect([mask.value, shows('Network connection timed out')]).toEqual(['CANCEL', false]);
});

test('a refusal goes with the outcome of the next try, but not at once', async () => {
  const tap = () => fireEvent(screen.getByTestId('below'), 'touchStart', {nativeEvent: {timestamp: performance.now()}});
  const answer = () => act(() => void Toast.showLoading('loading'));
  // The screen from `beforeEach` gives way to one that notes touches, which the taps of this test
  // need.
  screen.unmount();
  renderScreen(
    <View {...notesTouches}>
      <View testID="below" />
    </View>,
  );
  act(() => Toast.show('refused'));
  tap();
  answer();
  await pass(1100);
  expect(shows('refused')).toBe(true);
  tap();
  answer();
  act(() => Toast.show('done'));
  await pass(1100);
  expect([shows('refused'), shows('done')]).toEqual([false, true]);
  tap();
  answer();
  await pass(0);
  // By itself "done" would stay for 2000 + 4 × 40 = 2160 ms. Only about 1100 have passed, so it is
  // the answer to the last tap that removes it.
  expect(shows('done')).toBe(false);
});

test('plain messages replace one another and stay when the slot is emptied', async () => {
  // The 10 is no duration: `show` ignores all arguments after the text.
  act(() => Toast.show('one', 10));
  act(() => Toast.show('two'));
  act(() => Toast.hidden());
  expect([shows('one'), shows('two')]).toEqual([false, true]);
  await pass(6000);
  expect(shows('two')).toBe(false);
});

test('a mask that lasts long offers the way of the back button', async () => {
  const left = jest.fn(() => true);
  const stop = addBackListener(left);
  act(() => void Toast.showLoading('', undefined, undefined, {canLeave: true}));
  // The button is absent at 4900 ms and present at 5100, so a short wait never offers it.
  await pass(4900);
  expect(screen.queryByRole('button')).toBeNull();
  await pass(200);
  fireEvent.press(screen.getByRole('button', {name: 'Back'}));
  stop();
  expect(left).toHaveBeenCalledTimes(1);
});
