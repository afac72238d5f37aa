import {VERSION} from '../../core/store/migrations';
import type {HistoryUser} from '../../core/store/slices/user';

jest.mock('../../platform/secureStore', () => {
  const entries = new Map<string, string>();
  return {
    secureStore: {
      getItem: async (name: string) => entries.get(name) ?? null,
      setItem: async (name: string, value: string) => void entries.set(name, value),
      removeItem: async (name: string) => void entries.delete(name),
    },
  };
});

// The store's own timers would outlive the tests.
beforeAll(() => void jest.useFakeTimers());
afterAll(() => void jest.useRealTimers());

const saved = (id: number): HistoryUser => ({id, username: `${id}@b.test`, password: `Secret${id}`});
const ids = (list?: HistoryUser[] | null) => list?.map(({id}) => id);

/** Starts the store with what earlier starts have left in the plain and in the protected storage. */
async function start({plain, kept}: {plain?: HistoryUser[]; kept?: HistoryUser[]}) {
  jest.resetModules();
  const {storage} = require('../../platform/storage') as typeof import('../../platform/storage');
  const {secureStore} = require('../../platform/secureStore') as typeof import('../../platform/secureStore');
  await storage.removeItem('persist:root');
  if (plain) {
    const user = JSON.stringify({fcmToken: null, historyUserInfos: plain, authSet: {isNotSavePassword: null}});
    await storage.setItem(
      'persist:root',
      JSON.stringify({user, _persist: JSON.stringify({version: VERSION, rehydrated: true})}),
    );
  }
  if (kept) await secureStore.setItem('historyUserInfos', JSON.stringify(kept));
  const {persistor, store} = require('../../core/store/store') as typeof import('../../core/store/store');
  const actions = require('../../core/store/slices/user') as typeof import('../../core/store/slices/user');
  const {keepSavedPasswords} = require('./savedPasswords') as typeof import('./savedPasswords');
  await keepSavedPasswords();
  return {
    store,
    actions,
    inStore: () => ids(store.getState().user.historyUserInfos),
    inProtected: async () => ids(JSON.parse((await secureStore.getItem('historyUserInfos')) ?? '[]')),
    plainText: async () => {
      await persistor.flush();
      return (await storage.getItem('persist:root')) ?? '';
    },
  };
}

test('a plain list of earlier versions moves into the protected storage', async () => {
  const app = await start({plain: [saved(1), saved(2)], kept: [saved(2), saved(3)]});
  expect(app.inStore()).toEqual([1, 2, 3]);
  expect(await app.inProtected()).toEqual([1, 2, 3]);
  const text = await app.plainText();
  expect(text).toContain('isNotSavePassword');
  expect(text).not.toContain('Secret');
});

test('every change is written to the protected storage, and to no other', async () => {
  const {actions, store, ...app} = await start({kept: [saved(1)]});
  expect(app.inStore()).toEqual([1]);
  store.dispatch(actions.addedHistoryUser({userInfo: saved(2)}));
  store.dispatch(actions.delHistoryUser({userInfo: saved(1)}));
  expect(await app.plainText()).not.toContain('Secret');
  expect(await app.inProtected()).toEqual([2]);
});
