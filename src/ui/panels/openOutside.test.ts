import {openOutside} from './openOutside';

jest.mock('../../platform/linking', () => ({openURL: async () => true}));

test.each([
  ['https://example.com/app.apk', true],
  ['market://details?id=com.korvane.app', true],
  [' javascript:alert(1)', false],
  ['intent://x#Intent;end', false],
  ['file:///data/app.apk', false],
])('the address %j of the service is opened: %s', async (url, isOpened) => {
  expect(await openOutside(url)).toBe(isOpened);
});
