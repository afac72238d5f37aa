import {storage} from '../platform/storage';
import {ExStorage} from './ExStorage';

const mockDisk = new Map<string, string>();
jest.mock('../platform/storage', () => ({
  storage: {
    getItem: async (key: string) => mockDisk.get(key) ?? null,
    setItem: async (key: string, value: string) => void mockDisk.set(key, value),
  },
}));

/** A store as the next launch makes it. */
const launch = () => new ExStorage();
const settle = () => new Promise((resolve) => setTimeout(resolve, 0));

beforeEach(() => mockDisk.clear());

test('values come back at the next launch as they were stored', async () => {
  const first = launch();
  first.setSSDValue('flag', false);
  first.setSSDValue('record', {time: 1, nums: [1, 2]});
  first.setSSDValue('text', '7');
  first.setSSDValue('gone', 'x');
  await settle();
  first.setSSDValue('gone', undefined);
  await settle();

  const second = launch();
  expect([second.isInitzation, second.getSSDValue('text')]).toEqual([false, undefined]);
  await second.init();
  expect(['flag', 'record', 'text', 'gone'].map((key) => second.getSSDValue(key))).toEqual([
    false,
    {time: 1, nums: [1, 2]},
    '7',
    undefined,
  ]);
  expect([second.hasSSDKey('flag'), second.hasSSDKey('gone')]).toEqual([true, false]);
});

test('what is written while the old settings load wins over them', async () => {
  mockDisk.set('settings', '{"language": "en", "kept": 1}');
  const store = launch();
  const finished = jest.fn();
  store.addOnceEventListener(ExStorage.EX_STORAGE_INIT_HAS_FINISH, finished);
  const loading = store.init();
  store.setSSDValue('language', 'de');
  await loading;
  expect([store.getSSDValue('language'), store.getSSDValue('kept')]).toEqual(['de', 1]);
  expect(finished).toHaveBeenCalledTimes(1);
  await settle();
  expect(JSON.parse(mockDisk.get('settings') ?? '')).toEqual({language: 'de', kept: 1});
});

test('unreadable settings are no reason not to start', async () => {
  jest.spyOn(console, 'log').mockImplementation(() => {});
  mockDisk.set('settings', '{broken');
  const store = launch();
  await store.init();
  expect([store.isInitzation, store.isDamaged]).toEqual([true, true]);
});

test('settings that the device fails to hand out once are not written over', async () => {
  mockDisk.set('settings', '{"session": "kept"}');
  jest.spyOn(storage, 'getItem').mockRejectedValueOnce(new Error('locked'));
  const store = launch();
  await store.init();
  store.setSSDValue('language', 'de');
  await settle();
  expect(JSON.parse(mockDisk.get('settings') ?? '')).toEqual({session: 'kept', language: 'de'});
});

test('the start waits five seconds for a store that doesn’t answer', async () => {
  jest.useFakeTimers();
  jest.spyOn(storage, 'getItem').mockReturnValueOnce(new Promise(() => {}));
  const wentOn = jest.fn();
  void launch().initInTime().then(wentOn);
  await jest.advanceTimersByTimeAsync(4999);
  expect(wentOn).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  jest.useRealTimers();
  expect(wentOn).toHaveBeenCalled();
});

test('a record that was read can be changed without changing the setting', async () => {
  const store = launch();
  const record = {count: 1};
  store.setSSDValue('record', record);
  record.count = 2;
  store.getSSDValue('record').count = 3;
  expect(store.getSSDValue('record')).toEqual({count: 1});
});
