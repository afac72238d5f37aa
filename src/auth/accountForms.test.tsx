import {act, fireEvent, screen} from '@testing-library/react-native';

import {fillAppRegistry} from '../core/fillAppRegistry';
import {NIM_APPMODEL} from '../core/registry';
import {FakeHttp} from '../net/testing/fakeHttp';
import type {RouteParams, ScreenNavigation} from '../ui/navigationTypes';
import {renderScreen} from '../ui/testing';
import CreateAccountPanel from './CreateAccountPanel';
import {twiceDigested} from './passwordDigest';
import ResetPasswordPage from './ResetPasswordPage';
import SetRefCodePage from './SetRefCodePage';

const goBack = jest.fn();
const openWith = (params: RouteParams = {}) =>
  ({
    getParam: (name: string, fallback?: unknown) => params[name] ?? fallback,
    setOptions: jest.fn(),
    goBack,
  }) as unknown as ScreenNavigation;

const settled = () => act(async () => {});
const sentTo = (path: string) => FakeHttp.sent.filter(({url}) => url.endsWith(`/${path}`));
const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);
const press = (label: string) => fireEvent.press(screen.getByRole('button', {name: label}));

beforeEach(() => {
  jest.useFakeTimers();
  fillAppRegistry();
  NIM_APPMODEL.setApiUrl('https://service.test/');
  FakeHttp.install();
  goBack.mockClear();
});

afterEach(() => jest.useRealTimers());

test('a suggested referral ID that comes late leaves the typed one alone', async () => {
  renderScreen(<SetRefCodePage navigation={openWith()} />);
  type('Referral ID', 'ab12cd');
  await act(async () => sentTo('v2/auth/invitation/code')[0]!.reply({code: 0, inviteId: 'OTHERS'}));
  press('Confirm');
  await settled();
  expect(sentTo('v2/agent/bind/newInvite')[0]!.json).toEqual({newInvite: 'ab12cd'});

  await act(async () => FakeHttp.last.reply({code: 20005}));
  expect(goBack).not.toHaveBeenCalled();
  press('Confirm');
  await act(async () => FakeHttp.last.reply({code: 0}));
  expect(goBack).toHaveBeenCalledTimes(1);
});

test('a reset sends the password as it was typed, and a failure frees the code button', async () => {
  FakeHttp.answer = ({url}) => (url.endsWith('mailCode') ? {code: 0} : undefined);
  renderScreen(<ResetPasswordPage navigation={openWith({userName: 'a@b.test', unEdit: true})} />);
  type('Please enter a new password', ' Abcdef1!');
  press('Get code');
  await settled();
  expect(screen.queryByRole('button', {name: 'Get code'})).toBeNull();
  type('Verification code', '123456');
  press('Reset');
  await settled();
  expect(sentTo('setPassword')[0]!.json).toMatchObject({
    mail: 'a@b.test',
    password: twiceDigested(' Abcdef1!'),
    verification: '123456',
  });
  expect(sentTo('setPassword')[0]!.json).not.toHaveProperty('push');
  await act(async () => FakeHttp.last.loseConnection());
  expect(screen.getByRole('button', {name: 'Get code'})).toBeTruthy();
  expect(goBack).not.toHaveBeenCalled();
});

test('an account gets its address only with a whole referral ID', async () => {
  FakeHttp.answer = ({url}) => (url.endsWith('invitation/code') ? {code: 1} : undefined);
  renderScreen(<CreateAccountPanel navigation={openWith({userName: 'a@b.test', unEdit: true})} />);
  await settled();
  type('Verification code', '123456');
  type('Referral ID', 'AB12C ');
  press('Confirm');
  expect(sentTo('v2/bind/account')).toEqual([]);
  type('Referral ID', 'AB12CD');
  press('Confirm');
  await settled();
  expect(sentTo('v2/bind/account')[0]!.json).toMatchObject({invitation: 'AB12CD', mail: 'a@b.test', authCode: '123456'});
  await act(async () => FakeHttp.last.reply({code: 0, mail: 'a@b.test'}));
  expect(NIM_APPMODEL.AuthState.userInfo.mail).toBe('a@b.test');
});
