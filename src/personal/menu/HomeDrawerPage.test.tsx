/*
 * Drives the personal menu through a fake navigation object, a fake host and faked HTTP answers,
 * and checks what is shown along with the calls that reach navigation and host. Each test draws
 * the menu, lets faked time pass so that requests and timers settle, then fires focus or blur
 * handlers or presses texts. The mocks are shared between the tests, so the setup wipes their
 * recorded calls each time.
 */
import {act, fireEvent, screen} from '@testing-library/react-native';

import {AccountsManage} from '../../core/AccountsManage';
import {ExStorage} from '../../core/ExStorage';
import {fillAppRegistry} from '../../app/fillAppRegistry';
import {NIM_APPMODEL, NIM_COMMONMANAGER} from '../../core/registry';
import {NetManager} from '../../net/NetManager';
import {FakeHttp} from '../../net/testing/fakeHttp';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {pass, renderScreen} from '../../ui/testing';
import {HomeDrawerPage} from './HomeDrawerPage';

/**
 * Handlers by event name, as the menu registers them. Nothing empties this between tests and the
 * remove below does nothing, so handlers of menus drawn earlier stay; a test after the first has
 * to take the last one.
 */
const listeners: Record<string, (() => void)[]> = {};
const navigation = {
  addListener: (event: string, handler: () => void) => {
    (listeners[event] ??= []).push(handler);
    return {remove: () => {}};
  },
  navigate: jest.fn(),
} as unknown as ScreenNavigation;
const host = {slideMenuShow: jest.fn(), slideMenuHide: jest.fn(), slideMenuClose: jest.fn()};

const energyAsked = () => FakeHttp.sent.filter(({url}) => url.endsWith('v1/energy')).length;

beforeEach(async () => {
  jest.useFakeTimers();
  fillAppRegistry();
  await ExStorage.instance.init();
  NIM_APPMODEL.setApiUrl('https://service.test/');
  FakeHttp.install();
  FakeHttp.answer = ({url}) => (url.endsWith('v1/energy') ? {code: 0, energy: 2.996} : undefined);
  NetManager.setCookie('session');
  NIM_APPMODEL.AuthState.parseLoginInfo({id: 1, ownInvite: 'MINE11', nickname: 'Ann'});
  AccountsManage.setUserItem({ownInvite: 'MINE11'});
  jest.clearAllMocks();
});

afterEach(() => jest.useRealTimers());

const draw = () => renderScreen(<HomeDrawerPage isLogin navigation={navigation} {...host} />);

test('asks for the gas whenever people come to see it, and once for another account', async () => {
  draw();
  await pass(2000);
  // The answer 2.996 is rounded to two places before it is shown.
  expect(screen.getByText('Gas: 3.00')).toBeTruthy();
  expect(energyAsked()).toBe(1);
  FakeHttp.answer = () => ({code: 0, energy: 1});
  act(() => listeners.willFocus!.forEach((listener) => listener()));
  await pass(100);
  expect(screen.getByText('Gas: 1.00')).toBeTruthy();
  expect(host.slideMenuShow).toHaveBeenCalled();

  // For another account the focus handler does not renew the figure. Its state change leads to
  // componentDidUpdate, which finds OTHER2 where the state still has MINE11 and asks through a
  // zero timer. That makes three requests: mount, first focus, new account.
  NIM_APPMODEL.AuthState.parseLoginInfo({id: 2, ownInvite: 'OTHER2', nickname: 'Bob'});
  act(() => listeners.willFocus!.forEach((listener) => listener()));
  await pass(100);
  expect(energyAsked()).toBe(3);
  expect(screen.getByText('ID: OTHER2')).toBeTruthy();
});

test('gives way to a page that opens unasked, and opens no guide without an address', async () => {
  jest.spyOn(NIM_COMMONMANAGER, 'guideDocs').mockReturnValueOnce('');
  draw();
  await pass(100);
  fireEvent.press(screen.getByText('FAQ'));
  expect(screen.getByText('Not available')).toBeTruthy();
  expect([navigation.navigate, host.slideMenuHide].map((call) => jest.mocked(call).mock.calls)).toEqual([[], []]);
  act(() => listeners.blur!.at(-1)!());
  expect(host.slideMenuHide).toHaveBeenCalledTimes(1);
});

test('hides for a page, and closes only after a confirmed sign-out, which forgets the account', async () => {
  draw();
  await pass(100);
  fireEvent.press(screen.getByText('Settings'));
  expect(navigation.navigate).toHaveBeenCalledWith('MySet', {});
  expect(host.slideMenuHide).toHaveBeenCalledTimes(1);

  fireEvent.press(screen.getByText('Logout'));
  fireEvent.press(screen.getByText('Cancel'));
  await pass(100);
  expect([host.slideMenuClose.mock.calls.length, AccountsManage.getAccounts().length]).toEqual([0, 1]);

  fireEvent.press(screen.getByText('Logout'));
  // The menu's button and the confirmation carry the same text; the last match is the one in the
  // dialog.
  fireEvent.press(screen.getAllByText('Logout').at(-1)!);
  await pass(100);
  expect(host.slideMenuClose).toHaveBeenCalledTimes(1);
  expect(AccountsManage.getAccounts()).toEqual([]);
  expect([NetManager.cookie, NIM_APPMODEL.isLogin]).toEqual(['', false]);
});
