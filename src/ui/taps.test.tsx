import {fireEvent, render, screen} from '@testing-library/react-native';
import {View} from 'react-native';

import {Touchable} from './kit/Touchable';
import {couldRead, newInSight, notesTouches} from './taps';
import {pass} from './testing';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/** By the touch's own time, after a new screen was drawn. A slow phone reports each of these two seconds later. */
test.each([
  ['before it was drawn', -500, 'nothing'],
  ['before anybody can have aimed', 250, 'nothing'],
  ['before it could be read', 550, 'unread'],
  ['after that', 650, 'read'],
  ['by a clock that stood still overnight', -3e7, 'read'],
])('on a phone, a finger that comes down %s', async (_when, time, outcome) => {
  let pressed = 'nothing';
  render(
    <View {...notesTouches}>
      <Touchable testID="button" onPress={() => (pressed = couldRead() ? 'read' : 'unread')} />
    </View>,
  );
  const button = screen.getByTestId('button');
  newInSight();
  const start = performance.now();
  await pass(2000);
  fireEvent(button, 'touchStart', {nativeEvent: {timestamp: start + time}});
  fireEvent.press(button);
  expect(pressed).toBe(outcome);
  fireEvent(button, 'touchEnd');

  // Screen readers press without a finger.
  newInSight();
  fireEvent.press(button);
  expect(pressed).toBe('unread');
});
