/*
 * Checks the helpers for addresses, typed numbers, step sizes and symbol names, with the phone's
 * locale replaced by a mock.
 */
import {getLocales} from '../../platform/locale';
import {checkInvalidVal, isValidURL, maxLengthIntegerInput, symbolName, valStep} from './utils';

test.each([
  ['https://api.example.com/v1/', true],
  ['http://a.bc', true],
  ['example.com/Some Path_1.png', true],
  ['https://Example.com', false],
  ['https://example.com?x=1', false],
  ['ftp://example.com', false],
  ['https://localhost', false],
  ['https://10.0.0.1', false],
])('%s is a valid address: %p', (address, valid) => {
  expect(isValidURL(address)).toBe(valid);
});

// Both texts have about 600,000 characters and turn out invalid only at the final "!", where a
// backtracking pattern could take far longer than a second.
test('a long address is tested as quickly as a short one', () => {
  const start = performance.now();
  expect(isValidURL(`${'a.1'.repeat(200_000)}!`)).toBe(false);
  expect(isValidURL(`https://a.bc/${'a/ '.repeat(200_000)}!`)).toBe(false);
  expect(performance.now() - start).toBeLessThan(1000);
});

// Jest lifts this call above the imports, so the helpers get the mock; by default it reports a
// decimal point.
jest.mock('../../platform/locale', () => ({getLocales: jest.fn(() => [{decimalSeparator: '.'}])}));

// "0,125" and "1,2345" can't be grouped thousands, so their comma becomes a point; "1,000" could
// be, and stays as typed.
test.each([
  ['1.2345', 2, '1.23'],
  ['1.2', 2, '1.2'],
  ['12', 2, '12'],
  ['20,5', 0, '20.5'],
  ['0,125', 0, '0.125'],
  ['1,2345', 0, '1.2345'],
  [' 12 ', 2, '12'],
  ['٢٠٫٥', 2, '20.5'],
  ['２０。５', 2, '20.5'],
  ['\u2068150.5\u2069', 2, '150.5'],
  ['٫', 2, '.'],
  // What is no number stays as it was typed.
  ['1,2.3', 2, '1,2.3'],
  ['1,000', 2, '1,000'],
  ['１２，０００', 0, '１２，０００'],
  ['1,000,000', 0, '1,000,000'],
  ['1e3', 0, '1e3'],
  ['0x10', 2, '0x10'],
  ['$50', 2, '$50'],
  ['1 000', 0, '1 000'],
])('an input keeps of %j with %p decimals %j', (text, decimals, kept) => {
  expect(checkInvalidVal(text, decimals)).toBe(kept);
});

test('where people write a decimal comma, three decimals are some', () => {
  // Holds for one call only, so later tests see the decimal point again.
  jest.mocked(getLocales).mockReturnValueOnce([{decimalSeparator: ','} as ReturnType<typeof getLocales>[number]]);
  expect(checkInvalidVal('1,125')).toBe('1.125');
});

test('reads the decimals of a step', () => {
  expect([0.001, 5, 0, '', '0.01', 1e-8].map(valStep)).toEqual([3, 0, 0, 0, 2, 8]);
  expect(maxLengthIntegerInput(0.001)).toBe(14);
});

// Kind 1 drops the leading 1000 and kind 101 keeps it; of three coins, kind 7 names two.
test('shows a symbol as its kind of bot writes it', () => {
  expect(symbolName('1000PEPEUSDT', 1)).toBe('PEPE');
  expect(symbolName('1000PEPEUSDT', 101)).toBe('1000PEPE');
  expect(symbolName('BTCUSDT/ETHUSDT/SOLUSDT', 7)).toBe('BTC|ETH|...');
});
