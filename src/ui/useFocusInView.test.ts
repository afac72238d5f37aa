/*
 * Renders the hook over a fake scroll view, emits the keyboard's event by hand and compares the
 * calls of `scrollTo` with the one expected, or with none. The fakes answer their measuring
 * callbacks at once, so the outcome can be read right after the event.
 */
import {renderHook} from '@testing-library/react-native';
// oxlint-disable-next-line no-restricted-imports
import {DeviceEventEmitter, Keyboard, TextInput} from 'react-native';

import {useFocusInView} from './useFocusInView';

// It listens from its first use on.
beforeAll(() => void Keyboard.isVisible());

/** A view 300 high at 100 down the window, whose content is scrolled by 200: it shows 200 to 500 of that. */
test.each([
  ['at its end', 600, {y: 600 + 40 + 16 - 300}],
  ['half covered', 470, {y: 470 + 40 + 16 - 300}],
  ['in sight', 300, undefined],
  ['of another view', undefined, undefined],
])('an input %s is scrolled into sight when the keyboard has come', (_, top, target) => {
  const scrollTo = jest.fn();
  // The content begins at -100 in the window, so the hook finds the lower edge in sight at 100 +
  // 300 + 100 = 500. An input at 470 ends at 526 with its margin, and is scrolled to.
  const content = {measureInWindow: (tell: (...place: number[]) => void) => tell(0, 100 - 200, 390, 900)};
  const frame = {measureInWindow: (tell: (...place: number[]) => void) => tell(0, 100, 390, 300)};
  const input = {
    measureLayout: (_content: unknown, tell: (...place: number[]) => void, fail: () => void) =>
      top === undefined ? fail() : tell(0, top, 390, 40),
  };
  jest.spyOn(TextInput.State, 'currentlyFocusedInput').mockReturnValue(input as never);
  const view = {scrollTo, getInnerViewRef: () => content, getNativeScrollRef: () => frame};
  renderHook(() => useFocusInView({current: view as never}));
  DeviceEventEmitter.emit('keyboardDidShow', {endCoordinates: {screenY: 400}});
  expect(scrollTo.mock.calls).toEqual(target ? [[target]] : []);
});
