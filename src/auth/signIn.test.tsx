import {act, fireEvent, screen} from '@testing-library/react-native';
import {Keyboard} from 'react-native';
import {Provider} from 'react-redux';

import {fillAppRegistry} from '../core/fillAppRegistry';
import {navigationRef, type RootNavigation} from '../core/navigation';
import {NIM_APPMODEL, store, ZIVERI} from '../core/registry';
import {setAuthSet, updateHistoryUserInfos} from '../core/store/slices/user';
import {FakeHttp} from '../net/testing/fakeHttp';
import * as biometrics from '../platform/biometrics';
import * as clipboard from '../platform/clipboard';
import type {RouteParams, ScreenNavigation} from '../ui/navigationTypes';
import {pass, renderScreen} from '../ui/testing';
import {Toast} from '../ui/Toast';
import LoginPage from './LoginPage';
import {twiceDigested} from './passwordDigest';
import SafeAuthPage from './SafeAuthPage';
import SafegooglePage from './SafegooglePage';
import {askForInviter} from './askForInviter';

jest.mock('../platform/biometrics');
jest.mock('../platform/clipboard');

const push = jest.fn();
const goBack = jest.fn();
const openWith = (params: RouteParams = {}) =>
  ({
    getParam: (name: string, fallback?: unknown) => params[name] ?? fallback,
    setOptions: jest.fn(),
    push,
    goBack,
  }) as unknown as ScreenNavigation;

const settled = () => act(async () => {});
const sentTo = (path: string) => FakeHttp.sent.filter(({url}) => url.endsWith(`/${path}`));
const field = (label: string, place = 0) => screen.getAllByLabelText(label)[place]!;
const type = (label: string, text: string, place = 0) => fireEvent.changeText(field(label, place), text);
const press = (name: string) => fireEvent.press(screen.getByRole('button', {name}));
const MAIL = 'Please enter your e-mail';
const PASSWORD = 'Please enter your password';

let accepted: jest.SpyInstance;
let said: jest.SpyInstance;

beforeEach(() => {
  jest.useFakeTimers();
  fillAppRegistry();
  NIM_APPMODEL.setApiUrl('https://service.test/');
  FakeHttp.install();
  accepted = jest.spyOn(ZIVERI, 'AUTH_SUCCESS').mockImplementation(() => {});
  said = jest.spyOn(Toast, 'show').mockImplementation(() => {});
  jest.mocked(clipboard.readClipboard).mockResolvedValue('');
  store.dispatch(setAuthSet({authSet: {isNotSavePassword: true}}));
  store.dispatch(updateHistoryUserInfos({historyUserInfos: null}));
  push.mockClear();
  goBack.mockClear();
});

afterEach(() => {
  navigationRef.current = null;
  jest.restoreAllMocks();
  jest.useRealTimers();
});

const openLogin = (params?: RouteParams) =>
  renderScreen(
    <Provider store={store}>
      <LoginPage navigation={openWith(params)} />
    </Provider>,
  );

async function signIn(params?: RouteParams) {
  openLogin(params);
  type(MAIL, 'a@b.test');
  type(PASSWORD, ' Secret1! ');
  press('Sign in');
  await settled();
  return sentTo('v2/auth/login')[0]!;
}

describe('sign-in by password', () => {
  const typed = {email: 'a@b.test', password: ' Secret1! '};

  test.each([
    [21014, 'SafeAuth', typed],
    [20309, 'SafeAuth', {...typed, kind: 20309}],
    [20307, 'SafegooglePage', typed],
  ])('the answer %i opens the second step %s', async (code, route, params) => {
    const request = await signIn({nextRouteName: 'Assets'});
    expect(request.json).toMatchObject({mail: 'a@b.test', password: twiceDigested(' Secret1! '), push: null});
    await act(async () => request.reply({code}));
    expect(push).toHaveBeenCalledWith(route, expect.objectContaining({...params, nextRouteName: 'Assets'}));
    expect(accepted).not.toHaveBeenCalled();
  });

  test('leads to where the person wanted to go, also when the answer comes after the time-out', async () => {
    const handleFinishFun = jest.fn();
    const request = await signIn({nextRouteName: 'Assets', handleFinishFun});
    act(() => jest.advanceTimersByTime(15000));
    expect(said.mock.calls).toEqual([['Network connection timed out']]);
    expect(screen.getByRole('button', {name: 'Sign in'})).toBeEnabled();

    const reply = {code: 0, id: 7, mail: 'a@b.test', session: 'token'};
    await act(async () => request.reply(reply));
    expect(accepted).toHaveBeenCalledWith(reply, undefined, {nextRouteName: 'Assets', handleFinishFun});
  });

  test('a lost connection is told once and frees the button', async () => {
    const request = await signIn();
    expect(screen.getByRole('button', {name: 'Sign in'})).toBeDisabled();
    await act(async () => request.loseConnection());
    act(() => jest.advanceTimersByTime(20000));
    expect(said).toHaveBeenCalledTimes(1);
    expect(screen.getByRole('button', {name: 'Sign in'})).toBeEnabled();
  });

  test('nothing is sent without the agreement, and the box shows itself ticked while it shakes', () => {
    openLogin();
    const box = () => screen.getAllByRole('checkbox')[0]!;
    type(MAIL, 'a@b.test');
    type(PASSWORD, 'Secret1!');
    fireEvent.press(box());
    press('Sign in');
    press('Sign in');
    expect(box()).toBeChecked();
    expect(said).toHaveBeenCalledTimes(1);
    act(() => jest.advanceTimersByTime(600));
    expect(box()).not.toBeChecked();
    expect(sentTo('v2/auth/login')).toEqual([]);
  });

  test('a saved password is shown only after the biometric check, and an edit drops it', async () => {
    store.dispatch(updateHistoryUserInfos({historyUserInfos: [{id: 7, username: 'a@b.test', password: 'Secret1!'}]}));
    jest.mocked(biometrics.sensorKind).mockResolvedValue('touch');
    jest.mocked(biometrics.prompt).mockResolvedValue('cancelled');
    openLogin();
    fireEvent(field(MAIL), 'focus');
    // Putting the keyboard away takes the focus before the filled field is drawn.
    jest.spyOn(Keyboard, 'dismiss').mockImplementation(() => fireEvent(field(MAIL), 'blur'));
    fireEvent.press(screen.getByText('a@b.test'));
    expect(field(PASSWORD)).toHaveProp('value', 'Secret1!');
    expect(screen.queryByRole('alert')).toBeNull();

    press('Account password');
    await settled();
    expect(field(PASSWORD)).toHaveProp('secureTextEntry', true);
    type(PASSWORD, 'Secret1!x');
    expect(field(PASSWORD)).toHaveProp('value', 'x');
    press('Account password');
    await settled();
    expect(field(PASSWORD)).toHaveProp('secureTextEntry', false);
  });
});

test('the saved accounts are offered only while the empty field has the focus', () => {
  store.dispatch(updateHistoryUserInfos({historyUserInfos: [{id: 7, username: 'a@b.test', password: 'Secret1!'}]}));
  openLogin();
  const offer = () => screen.queryByText('Password management');
  type(MAIL, 'x');
  fireEvent.press(screen.getAllByRole('button', {name: 'Clear'})[0]!);
  expect(offer()).toBeNull();
  fireEvent(field(MAIL), 'focus');
  expect(offer()).not.toBeNull();
  fireEvent(field(MAIL), 'blur');
  expect(offer()).toBeNull();
});

test.each([
  ['an uninvited person', 2, 7, ['SetRefCode']],
  ['one who has signed out since', 2, 0, []],
  ['an invited person', 1, 7, []],
])('%s is asked for a referral ID: %i', (_, activated, id, opened) => {
  const navigate = jest.fn();
  navigationRef.current = {navigate} as unknown as RootNavigation;
  askForInviter({activated});
  NIM_APPMODEL.AuthState.parseLoginInfo({id});
  jest.advanceTimersByTime(1999);
  expect(navigate).not.toHaveBeenCalled();
  jest.advanceTimersByTime(1);
  expect(navigate.mock.calls.map(([route]) => route)).toEqual(opened);
});

describe('the second step', () => {
  const params = {email: 'a@b.test', password: ' Secret1! '};
  const code = (text: string) => type('Verification code', text);

  test('sends the sixth digit at once, and keeps the code after a refusal', async () => {
    renderScreen(<SafeAuthPage navigation={openWith(params)} />);
    expect(sentTo('mailCode')[0]!.json).toEqual({mail: 'a@b.test'});
    code('012345');
    await settled();
    expect(FakeHttp.last.json).toMatchObject({password: twiceDigested(' Secret1! '), authCode: '012345'});
    await act(async () => FakeHttp.last.reply({code: 20010}));
    expect(said).toHaveBeenCalledWith('The verification code has expired, please obtain it again');
    expect(field('Verification code')).toHaveProp('value', '012345');
  });

  test('a code that was sent already travels as a number; a pasted text stays here', async () => {
    jest.mocked(clipboard.readClipboard).mockResolvedValue('123 456');
    renderScreen(<SafeAuthPage navigation={openWith({...params, kind: 20309})} />);
    press('Paste');
    await settled();
    press('Confirm');
    expect(said).toHaveBeenCalledWith('Invalid verification code');
    expect(FakeHttp.sent).toEqual([]);
    code('012345');
    await settled();
    expect(FakeHttp.last.json).toEqual({mail: 'a@b.test', password: twiceDigested(' Secret1! '), authCode: 12345});
  });

  test('hands the code to the page that asked for it, after going back', () => {
    const setParams = jest.fn(() => expect(goBack).toHaveBeenCalledTimes(1));
    renderScreen(<SafeAuthPage navigation={openWith({telegramId: 5, setParams})} />);
    expect(sentTo('v2/telegram/code')).toHaveLength(1);
    code('012345');
    expect(setParams).toHaveBeenCalledWith('012345');
    expect(FakeHttp.sent).toHaveLength(1);
  });

  test.each([
    ['123456', '123456'],
    ['Secret1!', ''],
    ['1234567', ''],
  ])('the authenticator page takes from the clipboard %j: %j', async (copied, taken) => {
    jest.mocked(clipboard.readClipboard).mockResolvedValue(copied);
    renderScreen(<SafegooglePage navigation={openWith(params)} />);
    await settled();
    expect(field('Verification code')).toHaveProp('value', taken);
    expect(sentTo('v2/auth/signin/code')).toEqual([]);
  });
});

test('one return from Telegram makes one sign-in, and a refused one leads back to the form', async () => {
  const state = {routes: [{name: 'WebView2'}]};
  navigationRef.current = {state, goBack} as unknown as RootNavigation;
  openLogin({invite_code: 'AB12CD'});
  press('Telegram Sign-in');
  const {webViewProps} = push.mock.calls[0][1];
  expect(webViewProps.onShouldStartLoadWithRequest('https://telegram.test/auth')).toBe(true);
  const back = 'https://service.test/login/auth/telegramcall#tgAuthResult=a%3D';
  expect(webViewProps.onShouldStartLoadWithRequest(back)).toBe(false);
  webViewProps.onNavigationStateChange({url: back});
  await settled();
  expect(sentTo('v2/auth/login/telegram').map(({json}) => json)).toEqual([
    expect.objectContaining({invitation: 'AB12CD', tgAuthResult: 'a%3D'}),
  ]);
  await act(async () => FakeHttp.last.reply({code: 20006}));
  await pass(10);
  expect(said).toHaveBeenCalledWith('The account does not exist');
  expect(goBack).toHaveBeenCalledTimes(1);
});
