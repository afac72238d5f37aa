/** For tests of the inbox's controllers: a signed-in member, a store, and a service that the test answers. */
import {configureStore} from '@reduxjs/toolkit';

import {fillRegistry} from '../core/registry';
import chat from '../core/store/slices/chat';
import {showTextKeys} from '../i18n/testing';
import {NetManager} from '../net/NetManager';
import {FakeHttp} from '../net/testing/fakeHttp';
import {Alert, ALERT_BTN_TYPE, type AlertOptions} from '../ui/Alert';
import {catchToasts} from '../ui/toastTesting';
import {InfoModelState} from './InfoModelState';

export const ME = 7;

export const pass = (milliseconds = 0) => jest.advanceTimersByTimeAsync(milliseconds);

export const sentTo = (path: string): FakeHttp[] => FakeHttp.sent.filter(({url}) => url.endsWith(path));

export const bodiesOf = (path: string) => sentTo(path).map(({json}) => json);

/** Answers the latest request of the path; without a reply its connection is lost. */
export async function answer(path: string, reply?: object): Promise<void> {
  await pass();
  const request = sentTo(path).at(-1)!;
  if (reply) request.reply({code: 0, ...reply});
  else request.loseConnection();
  await pass();
}

/** Call it before each test. Every dialog is confirmed; `told` gathers the toasts and the dialogs' messages. */
export function startInbox() {
  jest.useFakeTimers();
  jest.clearAllTimers();
  jest.spyOn(console, 'log').mockImplementation(() => {});
  FakeHttp.install();
  showTextKeys();
  const told: string[] = [];
  const toasts = catchToasts((text) => told.push(text));
  jest.spyOn(Alert, 'alert').mockImplementation(async ({message}: AlertOptions = {}) => {
    told.push(String(message));
    return ALERT_BTN_TYPE.OK;
  });
  const store = configureStore({reducer: {chat}});
  const info = new InfoModelState();
  const userInfo = {id: ME, nickname: 'Me', photo: '', inviteId: 'COACH1'};
  fillRegistry({
    Alert,
    store: store as never,
    NIM_APPMODEL: {apiUrl: 'http://service/', isLogin: true, AuthState: {userInfo}, InfoModelState: info} as never,
    NIM_COMMONMANAGER: {getUUID: () => 'device', getSystem: () => 'test'} as never,
  });
  NetManager.setCookie('');
  return {told, toasts, store, info};
}
