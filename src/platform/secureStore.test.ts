import {secureStore} from './secureStore';
import {storage} from './storage';

const mockPlain = new Map<string, string>();
const mockKeys = new Map<string, string>();

jest.mock('./storage', () => ({
  storage: {
    getItem: async (key: string) => mockPlain.get(key) ?? null,
    setItem: async (key: string, value: string) => void mockPlain.set(key, value),
    removeItem: async (key: string) => void mockPlain.delete(key),
  },
}));
jest.mock('expo-secure-store', () => ({
  getItemAsync: async (key: string) => mockKeys.get(key) ?? null,
  setItemAsync: async (key: string, value: string) => void mockKeys.set(key, value),
}));
jest.mock('expo-crypto', () => ({
  getRandomBytes: (length: number) => new Uint8Array(jest.requireActual('node:crypto').randomBytes(length)),
}));

beforeEach(() => {
  mockPlain.clear();
  mockKeys.clear();
});

test('keeps a long text readable for the app alone', async () => {
  const text = 'pässword 密码 '.repeat(500);
  await secureStore.setItem('accounts', text);

  expect(await secureStore.getItem('accounts')).toBe(text);
  expect([...mockPlain.values()].join()).not.toContain('ssword');
  expect([...mockKeys.values()].join().length).toBeLessThan(2048);

  await secureStore.removeItem('accounts');
  expect(await secureStore.getItem('accounts')).toBeNull();
});

test('two texts written at once, before there is a key, can both be read', async () => {
  await Promise.all([secureStore.setItem('a', 'first'), secureStore.setItem('b', 'second')]);
  expect([await secureStore.getItem('a'), await secureStore.getItem('b')]).toEqual(['first', 'second']);
});

test('a key store that fails for the moment is not taken for a missing entry', async () => {
  await secureStore.setItem('accounts', 'secret');
  jest.spyOn(mockKeys, 'get').mockImplementationOnce(() => {
    throw new Error('locked');
  });
  await expect(secureStore.getItem('accounts')).rejects.toThrow('locked');
  expect(await secureStore.getItem('accounts')).toBe('secret');
});

test.each([
  ['a changed entry', () => storage.setItem('protected:accounts', '00'.repeat(40))],
  ['an entry of another device', () => mockKeys.clear()],
])('%s counts as none', async (_case, spoil) => {
  await secureStore.setItem('accounts', 'secret');
  await spoil();
  expect(await secureStore.getItem('accounts')).toBeNull();
});
