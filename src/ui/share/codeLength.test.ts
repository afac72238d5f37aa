/*
 * Holds the byte limits against the QR library itself, and checks the count of ids that rests on
 * them.
 */
import qrcode from 'qrcode-generator';

import {fitsCode, idsThatFit} from './codeLength';

test.each([
  ['M', 2331],
  ['Q', 1663],
  ['H', 1273],
] as const)('a code of the level %s holds %i bytes and no more', (level, bytes) => {
  // Type 0 lets the library pick the size, so `make` throws only when even the largest is too
  // small.
  const make = (text: string) => {
    const code = qrcode(0, level);
    code.addData(text, 'Byte');
    code.make();
  };
  const longest = 'a'.repeat(bytes);
  expect(() => make(longest)).not.toThrow();
  expect(() => make(`${longest}a`)).toThrow();
  // The last text has as many characters as fit, but its é takes two bytes.
  expect([fitsCode(longest, level), fitsCode(`${longest}a`, level), fitsCode(`${longest.slice(1)}é`, level)]).toEqual([
    true,
    false,
    false,
  ]);
});

test('tells how many ids fit into a link', () => {
  const ids = Array.from({length: 1000}, (_, place) => 1000 + place);
  const most = idsThatFit('https://service.test/share?ids=', ids);
  const link = (count: number) => `https://service.test/share?ids=${ids.slice(0, count).join()}`;
  // The start takes 31 bytes, the first id 4 and each further one 5 with its comma: 460 ids make
  // 2330 of 2331.
  expect([most, fitsCode(link(most)), fitsCode(link(most + 1))]).toEqual([460, true, false]);
  expect(idsThatFit('https://service.test/share?ids=', ids.slice(0, 9))).toBe(9);
});
