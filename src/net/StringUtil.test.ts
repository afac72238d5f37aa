/*
 * Pins the edge cases of the text helpers by example: signs, negative decimals, odd numeric texts
 * and markers without a value.
 */
import {StringUtil} from './StringUtil';

test.each<[number | string, number | string, boolean, string]>([
  [1234.5, 2, true, '1,234.50'],
  [-1234567, 0, true, '-1,234,567'],
  [5, -1, false, '5'],
  [-0.001, 2, false, '-0.00'],
  ['abc', 2, false, 'abc'],
])('FormatDecimal(%j, %j, %j) is %s', (value, decimals, thousands, text) => {
  expect(StringUtil.FormatDecimal(value, decimals, thousands)).toBe(text);
});

test('numeric texts', () => {
  // The method is passed bare, so it must not rely on `this`.
  expect(['12', '-0.5', '.5', '1e5', '+3'].every(StringUtil.isNumeric)).toBe(true);
  expect(['1.', ' 1', '', '  ', '1,5', 'e5', null, undefined].some(StringUtil.isNumeric)).toBe(false);
});

test('replacing and filling in', () => {
  // Matches are taken from the left without overlap: the first two letters become 'b', the third
  // stays.
  expect(StringUtil.replace('aaa', 'aa', 'b')).toBe('ba');
  expect(StringUtil.replace('a', '', 'b')).toBe('a');
  expect(StringUtil.substitute('{0}-{1}-{0}-{2}', [3, 7])).toBe('3-7-3-{2}');
  expect(StringUtil.trim('\t a b\u00a0 \n')).toBe('a b\u00a0');
});
