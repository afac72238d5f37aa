/*
 * Checks that codes and addresses come out clean from text as people paste it.
 */
import {codeOf, digitCodeOf, withoutBlanks} from './copiedTexts';

// "3453187" has seven digits, so no six stand alone and the first six are kept.
test.each([
  ['Valid for 10 minutes: 345318.', '345318'],
  ['Korvane 2FA\n345 318', '345318'],
  ['٣٤٥٣١٨', '345318'],
  ['3453187', '345318'],
])('%j holds a code', (text, code) => {
  expect([codeOf(text), digitCodeOf(text)]).toEqual([code, code]);
});

test('a code with letters stays as it was typed', () => {
  expect(codeOf(' 8xK\u200b2Pq ')).toBe('8xK2Pq');
  expect(codeOf('８ｘＫ２Ｐｑ')).toBe('8xK2Pq');
});

test('a mail typed with full-width letters is an address', () => {
  expect(withoutBlanks('ｊｏｅ１＠ｂｏｘ．ｔｅｓｔ\u3000')).toBe('joe1@box.test');
});
