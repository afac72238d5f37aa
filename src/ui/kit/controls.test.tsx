/*
 * Checks when presses and taps count, what a re-enabled button reports, and what a count-down
 * shows. The button tests send events with finger positions by hand. The timing tests run on fake
 * timers and use pass to move from one moment to the next.
 */
import {fireEvent, render, screen} from '@testing-library/react-native';

import {pass} from '../testing';
import {Button} from './Button';
import {HandlerOnceTap} from './HandlerOnceTap';
import {KitButton} from './KitButton';
import {ZKTimeCountDownView} from './ZKTimeCountDownView';

beforeEach(() => jest.useFakeTimers());

// The limit lies between the rows: 2 points of movement still count as a press, 3 no longer do.
test.each([
  [2, 1],
  [3, 0],
])('a press whose finger moved %i points fires %i times', (distance, times) => {
  const onPress = jest.fn();
  render(<Button testID="button" onPress={onPress} />);
  const at = (pageX: number) => ({nativeEvent: {pageX, pageY: 50}});
  fireEvent(screen.getByTestId('button'), 'pressIn', at(100));
  fireEvent(screen.getByTestId('button'), 'press', at(100 + distance));
  expect(onPress).toHaveBeenCalledTimes(times);
});

test('a press counts in a browser that has dropped its press-in', () => {
  const onPress = jest.fn();
  render(<Button testID="button" onPress={onPress} />);
  for (const event of ['pointerDown', 'press']) {
    fireEvent(screen.getByTestId('button'), event, {nativeEvent: {pageX: 100, pageY: 50}});
  }
  expect(onPress).toHaveBeenCalledTimes(1);
});

test('a button that was disabled says that it no longer is, as Android keeps the last thing it was told', () => {
  render(<KitButton disabled>Go</KitButton>);
  screen.rerender(<KitButton disabled={false}>Go</KitButton>);
  expect(screen.getByRole('button').props.accessibilityState.disabled).toBe(false);
});

// The third tap comes 500 + 100 = 600 ms after the first, so the dropped one must not start the
// lock anew.
test('taps anywhere in the app share one lock of 600 ms', async () => {
  const tap = (result: string) => HandlerOnceTap(() => result);
  const results = [tap('first')];
  await pass(500);
  results.push(tap('dropped'));
  await pass(100);
  results.push(tap('third'));
  expect(results).toEqual(['first', undefined, 'third']);
});

// With 2400 ms to go, the ticks see 1.4, 0.4, -0.6 and -1.6 seconds, which round to 1, 0, -1 and
// -2.
test('the count-down shows the nearest second and goes on below 0', async () => {
  const told: number[] = [];
  render(<ZKTimeCountDownView timeDiff={Date.now() + 2400} countDownDidFinished={(seconds) => told.push(seconds)} />);
  expect(screen.getByText('Loading...')).toBeTruthy();
  await pass(1000);
  expect(screen.getByText(/^1 /)).toBeTruthy();
  await pass(3000);
  // Math.round can give -0, which toEqual tells apart from 0; adding 0 evens that out.
  expect(told.map((seconds) => seconds + 0)).toEqual([1, 0, -1, -2]);
});
