/*
 * Checks how typed commas and points are understood, by playing single keys into an input and
 * comparing what is shown, what amount it parses to and which tip appears. The locale's decimal
 * mark is a variable that each test can set. A number that could be meant in two ways must parse
 * to NaN and bring a tip, not be guessed.
 */
import {parseAmount} from '../core/helpers/amounts';
import {checkInvalidVal} from '../core/helpers/utils';
import {commaTip, shownNumber, TypedMarks} from './typedComma';

/**
 * Jest lets a lifted mock factory use an outside variable only if its name starts with "mock". It
 * is read at each call, so a test may change it.
 */
let mockSeparator: string;
jest.mock('../platform/locale', () => ({getLocales: () => [{decimalSeparator: mockSeparator}]}));
beforeEach(() => void (mockSeparator = '.'));

/**
 * Types into an input that keeps so many decimals, and gives its owner's text. "<" takes the last sign back, "^" puts the
 * next one in front.
 */
function type(keys: string, decimals = 0, text = '', most = 0): string {
  // One instance for the whole run of keys, as it must follow them from one to the next.
  const marks = new TypedMarks();
  for (const [, isInFront, key] of keys.matchAll(/(\^?)(.)/g)) {
    // Keys act on what the user sees, which can differ from the text the owner holds.
    const shown = shownNumber(text)!;
    const typed = key === '<' ? shown.slice(0, -1) : isInFront ? key + shown : shown + key;
    // With 0 decimals nothing is cut: "20,5" still gives "20.5".
    text = checkInvalidVal(marks.next(text, typed, true, most), decimals);
  }
  return text;
}

// Three digits after the comma leave it a thousands mark. Take one away, as in "1,000<", or add a
// fourth, and it can only be a decimal mark, so it turns into a point.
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
  ['a thousand', '', '1.000', 0, '1.000', NaN, '1000 or 1?'],
  ['with fewer decimals', '', '12.500', 1, '12.500', NaN, '12500 or 12.5?'],
  ['after a slip', '', '1.0005<', 0, '1.000', NaN, '1000 or 1?'],
  ['in place of another number', '20.00', '<<<<<2.000', 0, '2.000', NaN, '2000 or 2?'],
  ['without the decimals typed first', '', '2.000,50<<<', 0, '2.000', NaN, '2000 or 2?'],
  ['erased and typed anew', '', '2.000,50<<<<<<<<2.500', 2, '2.500', NaN, '2500 or 2.5?'],
  ['in place of a refused number', '3.000,5', '<<<<<<<2.000', 0, '2.000', NaN, '2000 or 2?'],
  ['a digit more', '', '1.000^2', 0, '21.000', NaN, '21000 or 21?'],
  ['a digit less', '', '1.000<', 0, '1.00', 1, ''],
  ['on its way to more decimals', '', '1.0005', 0, '1.0005', 1.0005, ''],
  ['with a comma', '', '1,000', 0, '1.000', 1, ''],
  ['what may be meant', '', '1.125', 0, '1.125', 1.125, ''],
  ['a part of one', '', '0.120', 0, '0.120', 0.12, ''],
  ['decimals of the app', '1.000', '^2', 0, '21.000', 21, ''],
  ['a price like that of the app', '4.123', '<<<<<4.500', 0, '4.500', 4.5, ''],
  ['a comma taken back', '4.120', ',<', 0, '4.120', 4.12, ''],
  ['a digit of it corrected', '4.123', '<0', 0, '4.120', 4.12, ''],
  ['millions', '', '1.234.567', 0, '1.234.567', NaN, 'Without point: 1234567'],
  ['both marks', '', '1.234,5', 0, '1.234,5', NaN, 'Without point: 1234.5'],
])('where people write a decimal comma: %s', (_case, before, keys, decimals, shown, value, tip) => {
  mockSeparator = ',';
  const text = type(keys, decimals, before);
  // The typed "1,000" and "1.000" both show as "1.000", yet the first is 1 and the second NaN, so
  // the shown text alone would not tell them apart.
  expect([shownNumber(text), parseAmount(text), commaTip(text)]).toEqual([shown, value, tip]);
});

// The limit settles the doubt: 2345 fits below 26000, so "2.345" is asked about, but it exceeds
// 2344, which leaves only the decimal reading.
test.each([
  ['2.345', 26000, '2345 or 2,345?'],
  ['999.125', 1e6, '999125 or 999,125?'],
  ['2.345', 2344, ''],
  ['2,345', 26000, ''],
  ['0.345', 26000, ''],
  ['2.3456', 26000, ''],
])('where people write a decimal comma, %s in an input for up to %d is answered by "%s"', (keys, most, tip) => {
  mockSeparator = ',';
  const text = type(keys, 0, '', most);
  expect([commaTip(text), Number.isNaN(parseAmount(text))]).toEqual([tip, tip !== '']);
});

test('what was typed with a comma counts as the app has shortened it, once the input is left', () => {
  mockSeparator = ',';
  const marks = new TypedMarks();
  const next = (before: string, text: string) => checkInvalidVal(marks.next(before, text, true));
  expect([...'0,10'].reduce((text, key) => next(text, text + key), '')).toBe('0.10');
  marks.leave();
  // The text before is "0.1", not the "0.10" typed: the trailing zero went while the input was
  // left.
  expect(next('0.1', '0.15')).toBe('0.15');
});

test('where people write a decimal comma, a pasted "1.000" is no 1 either', () => {
  mockSeparator = ',';
  expect(parseAmount(new TypedMarks().next('', '1.000\u00a0', true))).toBe(NaN);
});

// The decimal mark is a point again here. A tip needs proper groups of three, so "1,00" and
// "0,125" get none, while full-width and Arabic digits are named in plain ones.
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
