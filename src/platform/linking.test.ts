/*
 * Checks which addresses `openURL` hands to the system when the caller names the one app scheme
 * "shop", and that a refused address never gets there.
 */
import {Linking} from 'react-native';

import {openURL} from './linking';

// Schemes are compared whole and in lower case: "SHOP" passes, "shops" doesn't. Blanks and control
// characters are cut off at the ends only, so one inside "java\nscript" leaves no valid scheme.
test.each([
  ['https://exchange.test', true],
  ['HTTP://exchange.test', true],
  [' \u0000\thttps://exchange.test\n', true],
  ['mailto:a@b.test', true],
  ['shop://item', true],
  ['SHOP://item', true],
  ['shops://item', false],
  ['sms:+100?body=x', false],
  ['tel:100', false],
  ['market://details?id=x', false],
  ['itms-services://?action=download-manifest', false],
  ['javascript:alert(1)', false],
  ['java\nscript:alert(1)', false],
  ['\u0001javascript:https://exchange.test', false],
  ['intent://x#Intent;scheme=https;end', false],
  ['DATA:text/html,x', false],
  ['file:///etc/hosts', false],
  ['//exchange.test', false],
  ['only a text', false],
  ['', false],
])('the address %j is handed to the system: %s', async (url, isHanded) => {
  // Spying again gives back the same mock, so the calls of earlier rows have to be cleared.
  const system = jest.spyOn(Linking, 'openURL').mockClear().mockResolvedValue(true);
  expect(await openURL(url, ['shop'])).toBe(isHanded);
  // oxlint-disable-next-line no-control-regex
  expect(system.mock.calls).toEqual(isHanded ? [[url.replace(/[\u0000-\u0020]/g, '')]] : []);
});
