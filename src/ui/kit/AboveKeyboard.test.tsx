/*
 * Fakes the keyboard's events and the view's measured place, then checks the bottom padding that
 * AboveKeyboard sets and takes away again.
 */
import {act, render, screen} from '@testing-library/react-native';
import {DeviceEventEmitter, Keyboard, View} from 'react-native';

import {AboveKeyboard} from './AboveKeyboard';

const keyboard = (event: 'Show' | 'Hide', screenY: number) =>
  act(() => DeviceEventEmitter.emit(`keyboardDid${event}`, {endCoordinates: {screenY}}));

// It listens from its first use on.
beforeAll(() => void Keyboard.isVisible());

// The mocked page starts at 80. With height 700 it ends at 780, 280 below the keyboard's top at
// 500; with 420 it ends exactly there, so it gets no padding.
test.each([
  ['reaches under the keyboard', 700, 280],
  ['was shrunk by the system', 420, undefined],
])('a view that %s keeps free what is covered, also when it comes after the keyboard', (_, height, padding) => {
  jest.mocked(View.prototype.measure).mockImplementation((tell: any) => tell(0, 0, 390, height, 0, 80));
  const covered = () => Object.assign({}, ...screen.getByTestId('page').props.style).paddingBottom;
  keyboard('Show', 500);
  render(<AboveKeyboard testID="page" />);
  expect(covered()).toBe(padding);
  keyboard('Hide', 844);
  expect(covered()).toBeUndefined();
});
