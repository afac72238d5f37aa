import {fillRegistry} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {catchToasts} from '../toastTesting';
import {openLink, openOutside} from './openOutside';

jest.mock('../../platform/linking', () => ({openURL: async (url: string) => !url.startsWith('mailto:')}));

const toast = jest.fn();
beforeEach(() => {
  toast.mockClear();
  catchToasts(toast);
  fillRegistry({LANAGER_STR});
});

test.each([
  ['https://example.com/app.apk', true],
  ['market://details?id=com.korvane.app', true],
  [' javascript:alert(1)', false],
  ['intent://x#Intent;end', false],
  ['file:///data/app.apk', false],
])('the address %j of the service is opened: %s', async (url, isOpened) => {
  expect(await openOutside(url)).toBe(isOpened);
  expect(toast.mock.calls).toEqual(isOpened ? [] : [['Not available']]);
});

test('a link that nothing can open says so', async () => {
  await openLink('mailto:support@korvane.test');
  expect(toast.mock.calls).toEqual([['Not available']]);
});
