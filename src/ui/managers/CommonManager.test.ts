/*
 * Drives the one shared manager and checks what it does to navigation, session, pictures, colours
 * and dialogs. The fakes for navigation, toasts and models write their names into `happened`, so a
 * test can compare the order of calls across modules. That list is emptied before each test, while
 * the manager keeps its own fields from one test to the next.
 */
import {changeAccount, onAccountChange} from '../../core/accountGuard';
import {ExEventEmitter} from '../../core/ExEventEmitter';
import {ExStorage} from '../../core/ExStorage';
import {navigationRef} from '../../core/navigation';
import {fillRegistry} from '../../core/registry';
import {SetManager} from '../../core/SetManager';
import {LOGIN_TYPE} from '../../core/tables/enums';
import {showTextKeys} from '../../i18n/testing';
import {NetManager} from '../../net/NetManager';
import {closeApp} from '../../platform/closeApp';
import {ActionSheet} from '../ActionSheet';
import {ExPickerTimer} from '../pickers/ExPickerTimer';
import {catchToasts} from '../toastTesting';
import {CommonManager} from './CommonManager';

jest.mock('../../platform/closeApp', () => ({closeApp: jest.fn()}));
jest.mock('../pickers/ExPickerTimer', () => ({ExPickerTimer: jest.fn()}));
/**
 * Each sign-out puts its own `resolve` here, so the test decides when Google answers. Jest's
 * hoisted factory may use this outer variable because its name begins with `mock`.
 */
let mockGoogle: {answer(): void} = {answer() {}};
jest.mock('../../platform/googleSignIn', () => ({
  signOutOfGoogle: () => new Promise<void>((resolve) => (mockGoogle = {answer: resolve})),
}));

jest.mock('../../platform/viewCapture', () => ({
  captureView: async ({current}: {current: string}) => {
    if (current === 'broken') throw new Error();
    return `picture of ${current}`;
  },
  captureScreen: async () => 'whole screen',
}));

const happened: string[] = [];
const say = (name: string) => () => void happened.push(name);
const manager = CommonManager.instance;
let routes: {name: string}[] = [];

beforeEach(() => {
  jest.useFakeTimers();
  happened.length = 0;
  jest.mocked(closeApp).mockClear();
  navigationRef.current = {
    get state() {
      return {routes: [{name: 'AppRootStack', state: {routes}}]};
    },
    navigate: (name: string) => void happened.push(`open ${name}`),
    goBack: say('back'),
    popToTop: say('pop'),
  } as never;
  showTextKeys();
  catchToasts(say('toast'));
  fillRegistry({
    NIM_APPMODEL: {enterAsVisitor: say('enter')} as never,
    ZIVERI: {SYNC_USERINFO: say('empty user')} as never,
  });
});
afterEach(() => jest.useRealTimers());

test('the back button closes screens first, and the app only when it comes twice within two seconds', () => {
  routes = [{name: 'DrawerStack'}, {name: 'Login'}];
  manager.onBackAndroid();
  expect(happened).toEqual(['back']);

  routes = [{name: 'DrawerStack'}];
  const press = (after: number, key?: string) => {
    jest.advanceTimersByTime(after);
    manager.onBackAndroid(key);
    return jest.mocked(closeApp).mock.calls.length;
  };
  // The second press comes 1 ms too late. The third is in time but on another route, which starts
  // the count anew. The fourth comes exactly 2000 ms after the third on the same route, and that
  // still counts as in time.
  expect([press(0), press(2001), press(1000, 'Robots')]).toEqual([0, 0, 0]);
  expect(happened).toEqual(['back', 'toast', 'toast', 'toast']);
  expect(press(2000, 'Robots')).toBe(1);
});

onAccountChange(say('empty models'));

test('a sign-out empties everything of the user, and then tells the screens', () => {
  const told = ExEventEmitter.addListener('LOGIN_OUT', say('told'));
  NetManager.setCookie('token');
  manager.exitLoginSceen();
  // With no provider to wait for, `logout` runs to its end before `exitLoginSceen` goes on, so
  // 'empty user' comes last.
  expect(happened).toEqual(['empty models', 'pop', 'open Login', 'enter', 'told', 'empty user']);
  expect([ExStorage.instance.getSSDValue('session'), NetManager.cookie]).toEqual(['', '']);
  // Otherwise the sign-out of the next test would write 'told' as well.
  told.remove();
});

test.each([
  ['and then the sign-out goes on', false, ['open Home', 'enter']],
  ['and then nobody who has signed in meanwhile is led away', true, []],
])("session and member's pages are gone before Google has answered, %s", async (_, hasFollower, later) => {
  ExStorage.instance.setSSDValue('loginChannel', LOGIN_TYPE.GOOGLE);
  NetManager.setCookie('token');
  manager.exitLoginSceen('Home');
  // Lets the pending import finish, so that `mockGoogle` holds the answer of this sign-out before
  // the test calls it.
  await jest.advanceTimersByTimeAsync(0);
  expect([NetManager.cookie, happened]).toEqual(['', ['empty models', 'pop', 'empty user']]);
  // A change of account during the wait stands for the next sign-in: `logout` must then not go on
  // to open its route. The change itself writes 'empty models', which the next line drops.
  if (hasFollower) changeAccount();
  happened.length = 0;
  mockGoogle.answer();
  await jest.advanceTimersByTimeAsync(0);
  expect(happened).toEqual(later);
});

test.each([
  ['a view', 'poster', 'picture of poster'],
  ['a view that can’t be drawn', 'broken', 'whole screen'],
  ['no view', null, ''],
])('a picture of %s', async (_, current, expected) => {
  const pictures: string[] = [];
  await manager.screenShot({current} as never, (picture) => pictures.push(picture));
  expect(pictures).toEqual([expected]);
});

test('rises and falls have the colours of the charts', () => {
  const colours = () => [1, -1, 0].map((change) => manager.getUpDownColor(change));
  // Zero has a colour of its own, as `change > 0` alone would count it as a fall.
  expect(colours()).toEqual(['#31bb88', '#F4485C', '#333']);
  SetManager.instance.currentTheme = 'dark';
  expect(colours()).toEqual(['#31bb88', '#F4485C', '#BAC2CF']);
});

test('the sheet of days marks the current one, and its last row picks none', () => {
  const sheet = jest.spyOn(ActionSheet, 'showActionSheetWithOptions').mockImplementation(() => {});
  const picked = jest.fn();
  manager.showDaySheet([7, 30], 30, picked);
  const [config, answer] = sheet.mock.lastCall!;
  expect(config).toEqual({
    options: ['7 date_day2', '30 date_day2', 'common_cancel'],
    cancelButtonIndex: 2,
    selectButtonIndex: 1,
  });
  // Row 2 is the cancel row and must not reach `picked`; row 0 gives 7, the only call left.
  [2, 0].forEach((row) => answer?.(row));
  expect(picked.mock.calls).toEqual([[7]]);
});

test('the wheels of a moment start in the chosen zone, not in the device’s', async () => {
  // Eight hours after 23:30 it is 07:30 on 1 January 2024, so day, month and year all differ from
  // those in UTC.
  await manager.showTimeZonePicker(Date.UTC(2023, 11, 31, 23, 30), 'Start', 'UTC+8', 2023, 2025);
  expect(jest.mocked(ExPickerTimer).mock.lastCall![0]).toMatchObject({
    selectedValue: ['01', '01', 2024, '07', '30', '00'],
    pickerTitleText: 'Start(UTC+8)',
  });
});
