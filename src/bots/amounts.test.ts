/*
 * Checks the text kept of a typed amount and the number read from that text, where NaN marks a
 * refusal and whole numbers allow no point.
 */
import {cleanAmount, parseAmount} from './amounts';

test.each([
  ['12,5', '12.5', 12.5],
  ['20。5', '20.5', 20.5],
  ['٢٠٫٥', '20.5', 20.5],
  ['$ 12', '12', 12],
  ['', '', 0],
  ['.5', '.5', 0.5],
  ['1.2.3', '1.2.3', NaN],
  ['1,000,000', '1.000.000', NaN],
  ['1a2b', '12b', NaN],
  ['.', '.', NaN],
])('%j stands as %j and is read as %d', (typed, text, value) => {
  expect(cleanAmount(typed)).toBe(text);
  expect(parseAmount(text)).toBe(value);
});

test.each(['12.', '12.5'])('%j is no whole number', (text) => {
  expect(parseAmount(text, true)).toBe(NaN);
});
