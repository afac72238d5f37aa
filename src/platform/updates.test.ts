/*
 * Checks which request headers stay set after an update check under another deployment key. The
 * mock stands for an app running its embedded code, the case in which a step without a result must
 * reset the override to null.
 */
import * as Updates from 'expo-updates';

jest.mock('expo-updates', () => ({
  isEnabled: true,
  isEmbeddedLaunch: true,
  channel: 'self',
  setUpdateRequestHeadersOverride: jest.fn(),
  checkForUpdateAsync: jest.fn(),
  fetchUpdateAsync: jest.fn(),
  addUpdatesStateChangeListener: () => ({remove() {}}),
}));

const {checkForUpdate} = (() => {
  const scope = globalThis as unknown as {__DEV__: boolean};
  // The updates module reads `__DEV__` once, while it loads, and with true it would skip every
  // check. Hence the late `require` between the two assignments.
  scope.__DEV__ = false;
  const updates = require('./updates') as typeof import('./updates');
  scope.__DEV__ = true;
  return updates;
})();

const found = async () => ({isAvailable: true});
const nothing = async () => ({});
const down = () => Promise.reject(new Error('down'));
const otherKey = {'deployment-key': 'other', 'expo-channel-name': 'self'};

test.each([
  ['finds nothing', nothing, nothing, null],
  ['fails', down, nothing, null],
  ['finds what can’t be fetched', found, down, null],
  ['brings an update', found, async () => ({isNew: true}), otherKey],
])('after a check under another key that %s, the next launch has code to run', async (_, check, fetch, kept) => {
  jest.mocked(Updates.checkForUpdateAsync).mockImplementation(check as never);
  jest.mocked(Updates.fetchUpdateAsync).mockImplementation(fetch as never);
  // A failed check or download rejects, but only the headers left behind matter here.
  await checkForUpdate('other')
    .then((update) => update?.download(() => {}))
    .catch(() => {});
  expect(Updates.setUpdateRequestHeadersOverride).toHaveBeenLastCalledWith(kept);
});
