import {render, screen} from '@testing-library/react-native';
import {I18nManager} from 'react-native';

import {Text} from './Text';

test.each([
  ['-$2.40', true],
  [['1', '~', 100], true],
  // Written for those who read from the right.
  ['$2.40-', false],
  ['2.40 USDT', false],
  ['الربح: -2.40', false],
  ['--', false],
])('right to left, %j is kept in order: %j', async (children, isKept) => {
  const flag = jest.replaceProperty(I18nManager, 'isRTL', true);
  await render(<Text testID="text">{children}</Text>);
  const shown = [children].flat().join('');
  expect(screen.getByTestId('text')).toHaveTextContent(isKept ? `\u200E${shown}` : shown);
  flag.restore();
});
