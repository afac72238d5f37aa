/*
 * Holds the number, symbol, query, direction and mail helpers to tables of inputs and expected
 * results. The registry is filled once with a text lookup only, and no clock or zone is involved.
 */
import {fillRegistry} from '../registry';
import {DIRECTION} from '../tables/enums';
import {UtilsEx} from './UtilsEx';

// The lookup answers with the key behind a blank, as seen in "1.23 ten_thousand".
beforeAll(() => fillRegistry({LANAGER_STR: (key) => ` ${key}`}));

// Zeros right after the point don't count while the integer part is 0: 0.000123456 keeps five
// decimals to show two digits, and 0.01 padded to three becomes 0.0100. From 1 upwards they do
// count, so 1.0012 gives 1.00.
test.each([
  [1.23456, 2, false, '1.23'],
  [1.0012, 2, false, '1.00'],
  [0.000123456, 2, false, '0.00012'],
  [-1.0012, 2, false, '-1.0012'],
  ['1.50', 3, false, '1.5'],
  [0.1, 3, true, '0.100'],
  [0.01, 3, true, '0.0100'],
  [5, 2, true, '5.00'],
  [5, 0, true, '5'],
  [12.5, 0, false, '13'],
  [12.49, 0, false, '12'],
  [1.05, 0, false, '1.0'],
  [0.0456, 0, false, '0.04'],
  [0.00000012345, 2, false, '0.00000012'],
  ['no number', 2, false, '0'],
])('cuts %p to %p significant decimals (padded: %p)', (value, n, pad, text) => {
  expect(UtilsEx.converToValidFixed(value, n, pad)).toBe(text);
});

// Digits are dropped, never rounded, and missing ones filled with zeros. JavaScript writes
// 0.0000005 as 5e-7, so that row covers exponents too.
test.each([
  [1.239, 2, '1.23'],
  [1.2, 3, '1.200'],
  [7, 2, '7.00'],
  [1.99, 0, '1'],
  // As a binary fraction these two lie a little below what is written.
  [1.15, 2, '1.15'],
  [8.41, 2, '8.41'],
  [0.0000005, 2, '0.00'],
])('cuts %p to exactly %p decimals', (value, n, text) => {
  expect(UtilsEx.converToFixed(value, n)).toBe(text);
});

// Raising goes away from 0, as -1.239 shows, and may carry into the integer part: 9.996 becomes
// 10.00.
test.each([
  [0.1234, 3, false, '0.124'],
  [0.1298, 3, false, '0.130'],
  [9.996, 2, false, '10.00'],
  [-1.239, 2, false, '-1.24'],
  [0.12, 3, false, '0.12'],
  [0.12, 3, true, '0.120'],
  [7, 2, true, '7.00'],
])('raises %p to %p decimals (padded: %p)', (value, n, pad, text) => {
  expect(UtilsEx.convertToValidCeilFixed(value, n, pad)).toBe(text);
});

// 0.1 + 0.2 is 0.30000000000000004 and must come out as 0.3. Rounding would turn the second value
// into 1.12345679.
test('float8 cuts at eight decimals, and forgives floating point', () => {
  expect([0.1 + 0.2, 1.123456789, NaN, undefined].map(UtilsEx.float8)).toEqual([0.3, 1.12345678, 0, 0]);
});

// Very small values stop at twenty decimals. Empty, zero, unreadable or infinite input gives the
// number 0, not a text.
test('transferToNumber writes numbers without an exponent', () => {
  const values = [1e-7, 0.0000005, 123.45, 1e21, 1e-25, '', 0, 'text', Infinity];
  expect(values.map(UtilsEx.transferToNumber)).toEqual([
    '0.0000001',
    '0.0000005',
    '123.45',
    '1000000000000000000000',
    '0.00000000000000000000',
    0,
    0,
    0,
    0,
  ]);
});

test('groups thousands in the integer part only', () => {
  expect(['1234567.89', '0.00012345', '999', '-123456'].map(UtilsEx.getThoundsStr)).toEqual([
    '1,234,567.89',
    '0.00012345',
    '999',
    '-123,456',
  ]);
  expect(UtilsEx.getThoundsStrEx(-1234.5678)).toBe('-1,234.5678');
  expect(UtilsEx.getThoundsStrEx('1234.50 USDT')).toBe('1,234.50 USDT');
});

// The same word stands for different sizes: unitConvert divides by 10,000 for "ten_thousand",
// unitConvertEn by 1,000,000. 100000 itself is still written in full by the latter.
test.each([
  ['unitConvert', 9999, '9999.00'],
  ['unitConvert', 12345, '1.23 ten_thousand'],
  ['unitConvert', 123456789, '1.23 one_million'],
  ['unitConvert', 1234567890123, '12345.68 one_million'],
  ['unitConvertEn', 12345, '12345.00'],
  ['unitConvertEn', 100000, '100000.00'],
  ['unitConvertEn', -100000, '-0.10 ten_thousand'],
  ['unitConvertEn', 1234567, '1.23 ten_thousand'],
  ['unitConvertEn', 1234567890, '1.23 one_million'],
] as const)('%s(%p) is %p', (operation, value, text) => {
  expect(UtilsEx[operation](value)).toBe(text);
});

// Each side of a slash loses its coin separately, so "BTC/USDT" keeps only "BTC/".
test('takes the quote coin off a symbol', () => {
  const symbols = ['BTCUSDT', 'BTCUSDT/ETHUSDT', 'BTC/USDT', 'btcusdt/ETHUSDT'];
  expect(symbols.map(UtilsEx.getSymbolName)).toEqual(['BTC', 'BTC/ETH', 'BTC/', 'btc/ETH']);
});

test('reads query parameters', () => {
  const address = 'https://a.b/c?code=1+2%26&list[]=x#code=3';
  // "ode" must not match the end of "code", the brackets count literally, and the query wins over
  // the fragment.
  expect(['code', 'list[]', 'ode', 'other'].map((name) => UtilsEx.getParameterByName(name, address))).toEqual([
    '1 2&',
    'x',
    '',
    '',
  ]);
  // A lone percent sign is no valid escape, and decodeURIComponent throws on it; the raw text is
  // expected instead.
  expect(UtilsEx.getParameterByName('rate', '?rate=5%')).toBe('5%');
});

// The longer axis decides, positive y is up, and a move as short as 5 has no direction.
test.each([
  [20, 5, DIRECTION.RIGHT],
  [-20, 5, DIRECTION.LEFT],
  [5, 20, DIRECTION.UP],
  [5, -20, DIRECTION.DOWN],
  [5, 0, 0],
])('a move by %p, %p has the direction %p', (x, y, direction) => {
  expect(UtilsEx.getDirection(0, 0, x, y)).toBe(direction);
});

// Without a known shortcut the address comes back unchanged, with an empty type.
test('completes a mail address from its shortcut', () => {
  expect(UtilsEx.fastMail('ann@g')).toEqual({mail: 'ann@gmail.com', type: '@g'});
  for (const mail of ['a', 'ann@x', 'ann@gmail.com']) expect(UtilsEx.fastMail(mail)).toEqual({mail, type: ''});
});
