/*
 * Plays two browser tabs that share one saved state: `savedState` is the tab under test, and
 * direct writes to `mockDisk` stand for the other tab.
 */
import {ExStorage} from '../ExStorage';

/**
 * Jest lifts `jest.mock` above the imports and lets its factory name outside variables only if
 * they begin with `mock`.
 */
const mockDisk = new Map<string, string>();
jest.mock('../../platform/storage', () => ({
  storage: {
    getItem: async (key: string) => mockDisk.get(key) ?? null,
    // All keys are read, but only the first is written; undefined leaves the disk alone.
    async changeItem(keys: string[], change: (stored: (string | null)[]) => string | undefined) {
      const changed = change(keys.map((key) => mockDisk.get(key) ?? null));
      if (changed !== undefined) mockDisk.set(keys[0]!, changed);
    },
  },
}));
jest.mock('../../platform/otherTabs', () => ({
  hasOtherTabs: true,
  watchOtherTabs() {},
  notedSignIn: () => null,
}));

/**
 * `require` runs here in order, after `mockDisk` exists; an import would be lifted above it.
 */
const {savedState} = require('./savedState') as typeof import('./savedState');
const onDisk = (slices: object) => mockDisk.set('root', JSON.stringify(slices));

test('a tab writes the slices that it has changed, and none for the next person', async () => {
  mockDisk.set('settings', '{"session": "ann"}');
  await ExStorage.instance.init();
  onDisk({home: '1', theme: '1', chat: '1'});
  // This read is the baseline for later writes.
  await savedState.getItem('root');
  onDisk({home: '1', theme: '2', chat: '2'});
  // Only `home` differs from the baseline, so the other tab's 2s survive.
  await savedState.setItem('root', JSON.stringify({home: '3', theme: '1', chat: '1'}));
  expect(JSON.parse(mockDisk.get('root')!)).toEqual({home: '3', theme: '2', chat: '2'});

  // At a change of account the other tab's chats go too.
  savedState.writeAnew(['chat']);
  await savedState.setItem('root', JSON.stringify({home: '3', theme: '1', chat: '1'}));
  expect(JSON.parse(mockDisk.get('root')!)).toEqual({home: '3', theme: '2', chat: '1'});

  // The session is no longer the one this tab began with, so its `home` of 4 isn't written.
  mockDisk.set('settings', '{"session": "bob", "signIn": "2"}');
  await savedState.setItem('root', JSON.stringify({home: '4'}));
  expect(JSON.parse(mockDisk.get('root')!)).toMatchObject({home: '3'});
});
