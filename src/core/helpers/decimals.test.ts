/*
 * Checks the decimal arithmetic, the patched JSON.parse and the reading of typed numbers.
 */
import {add, div, minus, mul, typedNumber} from './decimals';
import {installRuntimePatches} from './runtimePatches';

test('amounts are computed as they are written', () => {
  expect([add(0.1, 0.2), minus(1, 0.9), mul(3, 0.1), div('1', 3), mul(1.005, 100)]).toEqual([
    0.3, 0.1, 0.3, 0.3333333333333333, 100.5,
  ]);
  expect(add(NaN, 1)).toBeNaN();
  expect(() => add(1, 'x')).toThrow();
});

test('JSON.parse gives nothing for a bad text, logs none of it, and still takes a reviver', () => {
  // The patch replaces the global function, so the original is kept here and put back in
  // `finally`, even when an expectation fails.
  const parse = JSON.parse;
  const log = jest.spyOn(console, 'log').mockImplementation(() => {});
  try {
    installRuntimePatches();
    expect(JSON.parse('{"session": "secret')).toBeUndefined();
    expect(log).toHaveBeenCalledTimes(1);
    expect(JSON.stringify(log.mock.calls)).not.toContain('secret');
    expect(JSON.parse('{"a": 1}', (_, value) => (value === 1 ? 2 : value))).toEqual({a: 2});
  } finally {
    JSON.parse = parse;
  }
});

// A minus sign is fine here, though parseAmount refuses it. "1,234.5" fails because its comma
// becomes a point too, which leaves "1.234.5".
test.each([
  ['12,5', 12.5],
  ['٢٠٫٥', 20.5],
  ['-5', -5],
  ['.5', 0.5],
  ['', 0],
  ['.', NaN],
  ['1,234.5', NaN],
  ['1e3', NaN],
  ['0x10', NaN],
  ['$50', NaN],
  ['Infinity', NaN],
])('%j is read as %d', (text, value) => {
  expect(typedNumber(text)).toBe(value);
});
