/*
 * Taps a screen inside the shield, opens an overlay after a set delay and checks whether the
 * tapped spot is covered.
 */
import {act, fireEvent, render, screen} from '@testing-library/react-native';
import {View} from 'react-native';

import {showOverlay} from './overlayHost';
import {TapShield} from './tapShield';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const shields = () => screen.UNSAFE_queryAllByProps({testID: 'tapShield'});

test.each([
  ['a dialog right after a tap', 50, false, true],
  ['a short message', 50, true, false],
  ['a dialog long after the last tap', 3000, false, false],
])('on a phone, %s', (_name, delay, onTop, isShielded) => {
  render(
    <TapShield>
      <View testID="screen" />
    </TapShield>,
  );
  fireEvent(screen.getByTestId('screen'), 'touchStart', {nativeEvent: {pageX: 100, pageY: 700}});
  // Of the delays, 50 falls within the 1000 ms in which a change counts as the tap's result, 3000
  // does not.
  jest.advanceTimersByTime(delay);
  let remove = () => {};
  act(() => void ({remove} = showOverlay(<View />, {onTop})));
  expect(shields().length > 0).toBe(isShielded);
  // Outlasts the shield's 400 ms.
  act(() => void jest.advanceTimersByTime(1000));
  remove();
  expect(shields()).toEqual([]);
});
