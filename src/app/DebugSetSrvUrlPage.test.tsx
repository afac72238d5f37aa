import {act, fireEvent, render, screen} from '@testing-library/react-native';

import {NIM_CFG} from '../core/config';
import {fillRegistry} from '../core/registry';
import {NetManager} from '../net/NetManager';
import {FakeHttp} from '../net/testing/fakeHttp';
import DebugSetSrvUrlPage from './DebugSetSrvUrlPage';

/**
 * Emptied before each test, since it outlives them all.
 */
const happened: unknown[][] = [];
const say =
  (name: string) =>
  (...values: unknown[]) =>
    void happened.push([name, ...values]);

beforeEach(() => {
  jest.spyOn(console, 'log').mockImplementation(() => {});
  happened.length = 0;
  FakeHttp.install();
  fillRegistry({
    NIM_CFG,
    NIM_APPMODEL: {apiUrl: 'https://own.test/', setDebugSetCfg: say('choose'), setApiUrl: say('address')} as never,
    NIM_COMMONMANAGER: {exitLoginSceen: say('sign out to'), getAuthInitRouteName: () => 'Login'} as never,
    LANAGER_STR: ((key: string) => key) as never,
    Toast: {show: () => {}} as never,
  });
  // A session exists beforehand, so the test can prove that it isn't sent to the server being
  // tried.
  NetManager.setCookie('secret-token');
  render(<DebugSetSrvUrlPage />);
});
afterEach(() => jest.restoreAllMocks());

const save = () => act(async () => void fireEvent.press(screen.getByText('Save')));
const type = (address: string) => fireEvent.changeText(screen.getByPlaceholderText('API add:'), address);
const signedOut = [
  ['address', ''],
  ['sign out to', 'Login'],
];

// Code 20006 is on the page's list of accepted answers, so the address is stored and the session
// left. Code 500 isn't, and nothing at all may change.
test.each([
  [20006, [['choose', 'https://other.test/', 0], ...signedOut]],
  [500, []],
])('a typed server that answers %s to a sign-in is tried without the session', async (code, expected) => {
  type('https://other.test/');
  await save();
  expect(FakeHttp.last.url).toBe('https://other.test/login');
  expect(JSON.stringify([FakeHttp.last.headers, FakeHttp.last.body])).not.toContain('secret-token');
  await act(async () => FakeHttp.last.reply({code}));
  expect(happened).toEqual(expected);
});

// The second box replaces the first, so only the restoring runs and no sign-in is tried.
test('the address of the build comes back without a request', async () => {
  fireEvent.press(screen.getByLabelText('Use realse Add.'));
  fireEvent.press(screen.getByLabelText('Restore config add.'));
  await save();
  expect(happened).toEqual([['choose', '', 1], ...signedOut]);
  expect(FakeHttp.sent).toEqual([]);
});
