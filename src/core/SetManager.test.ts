/*
 * Runs the shared SetManager on the real ExStorage, over a device store that is empty and never
 * calls the change it is given. Each test therefore reads back at once what ExStorage holds in
 * memory.
 */
import {ExEventEmitter} from './ExEventEmitter';
import {ExStorage} from './ExStorage';
import {KEY_ISSHOWMONEY, key_currRedGreen, RedGreen, SetManager} from './SetManager';

jest.mock('../platform/storage', () => ({storage: {getItem: async () => null, changeItem: async () => {}}}));

const settings = SetManager.instance;

test('holds defaults until something else is stored', () => {
  expect([settings.currRedGreen, settings.initialRouteName, settings.isShowMoney]).toEqual([1, 'Home', true]);
  // Only the boolean `false` hides the amounts, so this text leaves them shown.
  ExStorage.instance.setSSDValue(KEY_ISSHOWMONEY, 'false');
  expect(settings.isShowMoney).toBe(true);
  settings.isShowMoney = false;
  expect(settings.isShowMoney).toBe(false);
});

test('a start tab that this edition lacks gives way to the first one', () => {
  // `Object.assign` runs the setter and returns `settings`, so the name is read back through the
  // getter.
  const afterChoosing = (tab: 'Trades' | 'Charts') => Object.assign(settings, {initialRouteName: tab}).initialRouteName;
  expect([afterChoosing('Trades'), afterChoosing('Charts')]).toEqual(['Trades', 'Home']);
});

test('a listener that reads the setting back sees the new value', () => {
  const seen: unknown[] = [];
  const subscription = ExEventEmitter.addListener(key_currRedGreen, (value) => seen.push(value, settings.currRedGreen));
  settings.currRedGreen = RedGreen.RedGreen;
  ExEventEmitter.removeListener(subscription);
  settings.currRedGreen = RedGreen.GreenRed;
  expect(seen).toEqual([2, 2]);
});

// Arabic is not in the notices' list: as the current language its -1 is raised to 0, but when
// forced it stays -1.
test.each([
  ['en', '', 0],
  ['jp', '', 6],
  ['ar', '', 0],
  ['en', 'tr', 9],
  ['en', 'ar', -1],
])('in the language %j, forced to %j, notices have the number %p', (lang, forced, order) => {
  settings.languageEngine = {lang, doChangeLang: () => false};
  settings.forceLang = forced;
  expect(settings.currlangOrder).toBe(order);
});
