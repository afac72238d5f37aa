/*
 * Pins down which texts parseAmount takes: a minus sign gives NaN, and whole-number mode still
 * accepts decimals of at most two zeros.
 */
import {parseAmount} from './amounts';

test.each([
  ['12,5', 12.5],
  ['', 0],
  ['-5', NaN],
  ['1e3', NaN],
])('the amount %j is read as %d', (text, value) => {
  expect(parseAmount(text)).toBe(value);
});

test.each([
  ['12,5', NaN],
  ['٢٠٫٥', NaN],
  ['1.000', NaN],
  ['12.01', NaN],
  ['100,00', 100],
  ['100.0', 100],
])('where only whole numbers are allowed, %j is read as %d', (text, value) => {
  expect(parseAmount(text, true)).toBe(value);
});
