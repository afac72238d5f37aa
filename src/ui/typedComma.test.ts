import {checkInvalidVal} from '../core/helpers/utils';
import {commaTip, withTypedComma} from './typedComma';

jest.mock('../platform/locale', () => ({getLocales: () => [{decimalSeparator: '.'}]}));

/** Types into an input that keeps so many decimals; "<" takes the last sign back, "^" puts the next one in front. */
function type(keys: string, decimals = 0): string {
  let [before, shown] = ['', ''];
  for (const [, isInFront, key] of keys.matchAll(/(\^?)(.)/g)) {
    before = withTypedComma(before, shown, key === '<' ? shown.slice(0, -1) : isInFront ? key + shown : shown + key);
    shown = checkInvalidVal(before, decimals);
  }
  return shown;
}

test.each([
  ['1,000', 0, '1,000'],
  ['1,000', 1, '1,000'],
  ['1,000<', 0, '1.00'],
  ['0,000^1', 0, '10,000'],
  ['1,00<<<.000', 0, '1.000'],
  ['1.000', 0, '1.000'],
  ['20,5', 0, '20.5'],
  ['0,125', 0, '0.125'],
  ['1,0005', 0, '1.0005'],
])('the keys %s with %d decimals give %s', (keys, decimals, shown) => {
  expect(type(keys, decimals)).toBe(shown);
});

test.each([
  ['1,000', '1000'],
  ['-1，２３４', undefined],
  ['1，２３４', '1234'],
  ['1,234,567', '1234567'],
  ['88,123.45', '88123.45'],
  ['١٬٠٠٠٫٥', '1000.5'],
  ['0,125', undefined],
  ['1,00', undefined],
  ['1.000', undefined],
])('the tip for %s names %s', (text, named) => {
  expect(commaTip(text)).toBe(named ? `Without comma: ${named}` : '');
});
