/*
 * Checks the menu's place by numbers: the field ends at 350 + 48 = 398, so the menu starts at 402.
 */
import {I18nManager} from 'react-native';

import {menuPlace} from './menuPlace';

const layer = {x: 100, y: 0, width: 390, height: 800};
const field = {x: 120, y: 350, width: 350, height: 48};

// Room below is 394, 154 and 14. The first is capped at 242; the last is under the least height of
// 110, so the menu goes above.
test.each([
  ['without a keyboard', undefined, {top: 402, maxHeight: 242}],
  ['above a low keyboard', 560, {top: 402, maxHeight: 154}],
  ['over the field when the keyboard reaches up to it', 420, {bottom: 454, maxHeight: 242}],
])("a field's menu stays in sight %s", (_, keyboardTop, expected) => {
  expect(menuPlace(field, layer, keyboardTop)).toEqual({left: 20, width: 350, ...expected});
});

// The field's right edge is at 220 and the layer's at 490, hence 270.
test('right to left, a phone counts the place of the menu from the right edge', () => {
  const flag = jest.replaceProperty(I18nManager, 'isRTL', true);
  expect(menuPlace({...field, width: 100}, layer)).toMatchObject({left: 270, width: 100});
  flag.restore();
});
