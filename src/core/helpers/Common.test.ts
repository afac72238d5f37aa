/*
 * Pins the edge cases of the static text and number helpers, mostly as tables of input and
 * expected result.
 */
import {Common} from './Common';

test('tells a phone number from a mail address by the "@"', () => {
  const kinds = ['', '13800000000', 'a@b.c'].map((text) => [Common.checkPhone(text), Common.checkMail(text)]);
  expect(kinds).toEqual([
    [false, false],
    [true, false],
    [false, true],
  ]);
});

// Seven characters are too few, and a line break at the end is refused because `$` without the `m`
// flag matches only at the very end.
test.each([
  ['abcdefg1', true],
  ['abcdefgh', false],
  ['12345678', false],
  ['abcdef1', false],
  ['abcdefg1!', false],
  ['abcdefg1\n', false],
])('the password %j is accepted: %p', (password, accepted) => {
  expect(Common.checkPwd(password)).toBe(accepted);
});

// A run of points goes as a whole, so "1..2" becomes "12"; of separate points the first stays, so
// "1.2.3" becomes "1.23".
test.each([
  ['.5', '5'],
  ['1..2', '12'],
  ['1.2.3', '1.23'],
  ['a1b.2c', '1.2'],
  ['', ''],
  [null, null],
])('keeps of the typed number %j only %j', (typed, kept) => {
  expect(Common.clearNoNum(typed)).toBe(kept);
});

test('takes the tags out of a text, however long and broken it is', () => {
  expect(Common.delHtmlTag('a<p\nclass="x">b</p> 1 < 2 <b>c</b>')).toBe('ab 1 c');
  expect(Common.delHtmlTag('a < b')).toBe('a < b');
  // Half a million openings without a close: a search that started anew at each would take
  // quadratic time.
  const broken = '<'.repeat(500_000);
  const start = performance.now();
  expect(Common.delHtmlTag(broken)).toBe(broken);
  expect(performance.now() - start).toBeLessThan(1000);
});

// "$&" and "$$" are special in a replacement string, but not in what a replacer function returns.
test('fills only the "%s" places, with the values as they are', () => {
  expect(Common.format("%s and %s can't be the same", 'A$&', '$$')).toBe("A$& and $$ can't be the same");
  expect(Common.format('100% of Williams %R: %s', 0)).toBe('100% of Williams %R: 0');
  expect(Common.format('Hi %s')).toBe('Hi %s');
});

test('packs two counts into one number', () => {
  expect(Common.uint16ToInt32(3, 5)).toBe(5 * 65536 + 3);
  expect(Common.int32ToUint16(5 * 65536 + 3)).toEqual([3, 5]);
});
