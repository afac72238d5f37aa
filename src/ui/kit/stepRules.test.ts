/*
 * Tables for the pure rules of the stepper: the text that one step leads to, and whether a number
 * lies outside its range.
 */
import {isOutOfRange, stepText, type StepRange} from './stepRules';

// For 2.5 + 0.1 with max 2.56, the sum 2.6 is clamped to 2.56, rounds up to 2.6, and is then cut
// down to 2.5. With min 8 above max 2, the lower bound is applied last and wins.
test.each<[string, number, StepRange, number, string]>([
  ['20', 1, {min: 1, max: 20}, 0, '20'],
  ['1', -1, {min: 1, max: 20}, 0, '1'],
  ['0.2', 0.1, {min: 0, max: 1}, 1, '0.3'],
  ['4.9', 1, {min: 0, max: 10}, 1, '5.9'],
  ['0.00001234', 1e-8, {min: '0', max: '1'}, 8, '0.00001235'],
  // Cut towards the inside: rounding would leave the range.
  ['2.5', 0.1, {min: 0, max: 2.56}, 1, '2.5'],
  ['0.1', -0.1, {min: 0.04, max: 1}, 1, '0.1'],
  ['9', 1, {min: 0, max: 10, maxop: '>='}, 0, '9'],
  ['1', -1, {min: 0, max: 10, minop: '<='}, 0, '1'],
  // What is no number steps from 0.
  ['-', 1, {min: 5, max: 10}, 0, '5'],
  ['1-2', 1, {min: 0, max: 10}, 0, '1'],
  ['5', 1, {min: 8, max: 2}, 0, '8'],
])('from %j by %d in %j with %i decimals: %s', (text, change, range, decimals, next) => {
  expect(stepText(text, change, range, decimals)).toBe(next);
});

test.each<[number, StepRange, boolean]>([
  [10, {min: 0, max: 10}, false],
  [10, {min: 0, max: '10', maxop: '>='}, true],
  [-1, {min: 0, max: 10}, true],
  [NaN, {min: 0, max: 10}, true],
])('%d in %j is out of range: %s', (value, range, isOut) => {
  expect(isOutOfRange(value, range)).toBe(isOut);
});
