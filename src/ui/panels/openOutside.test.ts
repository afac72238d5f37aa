/*
 * Checks which addresses may leave the app, and that a refusal shows one toast. The platform's
 * `openURL` is replaced, so the results show what the functions here decide and pass on to it.
 */
import {fillRegistry} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {openURL} from '../../platform/linking';
import {catchToasts} from '../toastTesting';
import {openInApp, openLink, openOutside} from './openOutside';

// Opens everything but mail addresses, so the refusal of the file and intent rows comes from the
// scheme list in `openOutside`.
jest.mock('../../platform/linking', () => ({openURL: jest.fn(async (url: string) => !url.startsWith('mailto:'))}));

const toast = jest.fn();
// Clearing forgets the calls but keeps the implementation of `openURL`.
beforeEach(() => {
  jest.clearAllMocks();
  catchToasts(toast);
  fillRegistry({LANAGER_STR});
});

test.each([
  ['https://example.com/app.apk', true],
  ['market://details?id=com.korvane.app', true],
  [' javascript:alert(1)', false],
  ['intent://x#Intent;end', false],
  ['file:///data/app.apk', false],
  ['mailto:support@korvane.test', false],
])('the address %j of the service is opened: %s', async (url, isOpened) => {
  expect(await openOutside(url)).toBe(isOpened);
  expect(toast.mock.calls).toEqual(isOpened ? [] : [['Not available']]);
});

test('a link that nothing can open says so', async () => {
  await openLink('mailto:support@korvane.test');
  expect(toast.mock.calls).toEqual([['Not available']]);
});

test('a page opens as a web page where its app is missing', async () => {
  // The app's scheme fails once; the second call, without a list of schemes, then opens the plain
  // page.
  jest.mocked(openURL).mockResolvedValueOnce(false);
  expect(await openInApp('shop', 'https://shop.test')).toBe(true);
  expect(jest.mocked(openURL).mock.calls).toEqual([['shop://https://shop.test', ['shop']], ['https://shop.test']]);
});
