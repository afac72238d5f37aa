/*
 * Checks that `downloadFile` gives the file's address only for an https address answered with
 * status 200; even 204 is refused.
 */
import {downloadFile} from './packageInstall';

/**
 * Jest lifts the mocks above this line and lets them use outer variables only if their names begin
 * with "mock". It is read at download time, so each row can set its own status.
 */
let mockStatus = 200;
jest.mock('expo-file-system', () => ({Paths: {}, File: class {}}));
jest.mock('expo-file-system/legacy', () => ({
  createDownloadResumable: () => ({downloadAsync: async () => ({uri: 'file:///package', status: mockStatus})}),
}));

test.each([
  ['https://files.test/app.apk', 200, 'file:///package'],
  ['https://files.test/app.apk', 204, 'refused'],
  ['https://files.test/app.apk', 404, 'refused'],
  ['http://files.test/app.apk', 200, 'refused'],
])('a package from %s with status %i: %s', async (address, status, expected) => {
  mockStatus = status;
  const {finished} = downloadFile(address, {onBegin() {}, onProgress() {}});
  expect(await finished.catch(() => 'refused')).toBe(expected);
});
