/*
 * Renders the notice and the picture panel and checks what a user can see and dismiss. The tests
 * cover the order of dismissing and closing, plain text against markup, and the counter's first
 * value.
 */
import {fireEvent, render, screen} from '@testing-library/react-native';

import {closeApp} from '../../platform/closeApp';
import {pressBack} from '../overlay/backButton';
import {FeedBackCarousePnl} from './FeedBackCarousePnl';
import {NoticePopupPnl} from './NoticePopupPnl';

// Replaced so that the tests can observe the call without ending anything.
jest.mock('../../platform/closeApp', () => ({closeApp: jest.fn()}));

// Forgets earlier calls, which the check for no call to `closeApp` relies on.
beforeEach(() => jest.clearAllMocks());

test('a notice after which the app is of no use closes it, by button and by back', () => {
  const order: string[] = [];
  // `push` returns the new length, which `!!` turns into the boolean that is expected.
  jest.mocked(closeApp).mockImplementation(() => !!order.push('closed'));
  render(<NoticePopupPnl htmlContent="<b>down</b>" isNormalText autoClose onPress={() => order.push('dismissed')} />);
  expect(screen.getByText('<b>down</b>')).toBeTruthy();
  fireEvent.press(screen.getByText('Got it'));
  // The handler here doesn't remove the notice, so it can be dismissed a second time, by the back
  // button.
  expect(pressBack()).toBe(true);
  expect(order).toEqual(['dismissed', 'closed', 'dismissed', 'closed']);
});

test('any other notice leaves the app open and draws its markup', () => {
  const onPress = jest.fn();
  render(<NoticePopupPnl htmlContent="<b>up</b><script>x</script>" btnName="Check" onPress={onPress} />);
  expect(screen.getByText('up')).toBeTruthy();
  fireEvent.press(screen.getByText('Check'));
  expect(onPress).toHaveBeenCalledTimes(1);
  expect(closeApp).not.toHaveBeenCalled();
});

test.each([
  [2, 4, '3 / 4 '],
  [0, 1, '1 / 1 '],
])('pictures open at position %i of %i as "%s"', (selectIndex, count, text) => {
  const images = Array.from({length: count}, (_, at) => ({uri: `https://a.b/${at}.png`}));
  render(<FeedBackCarousePnl images={images} selectIndex={selectIndex} onPress={() => {}} />);
  expect(screen.getByText(text)).toBeTruthy();
});
