import {parseAmount} from './amounts';

test.each([
  ['12,5', 12.5],
  ['', 0],
  ['-5', NaN],
  ['1e3', NaN],
])('the amount %j is read as %d', (text, value) => {
  expect(parseAmount(text)).toBe(value);
});

test.each(['12.', '12,5', '٢٠٫٥'])('%j is no whole number', (text) => {
  expect(parseAmount(text, true)).toBe(NaN);
});
