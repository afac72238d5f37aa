/*
 * Drives the code panel with a faked service and fake timers, once with a named account and once
 * with the signed-in user.
 */
import {fireEvent, screen} from '@testing-library/react-native';

import {fillRegistry, type Registry} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {pass, renderScreen} from '../testing';
import {SafeAuthPnl} from './SafeAuthPnl';

jest.useFakeTimers();

/**
 * `code` is the service's answer, where 0 means sent. The user's mail is empty, so the phone
 * number has to step in.
 */
function open(code: number, userAccount?: string) {
  const getAuthCode = jest.spyOn(WebInterfaceManager, 'getAuthCode').mockReset().mockResolvedValue({code});
  fillRegistry({
    NIM_APPMODEL: {AuthState: {userInfo: {mail: '', phone: '123'}}},
  } as unknown as Partial<Registry>);
  const close = jest.fn();
  renderScreen(<SafeAuthPnl userAccount={userAccount} onPress={close} />);
  return {getAuthCode, close};
}
const button = (key: TextKey) => screen.queryByRole('button', {name: LANAGER_STR(key)});

test('a named account gets its code at once, and may ask again after four minutes', async () => {
  const {getAuthCode} = open(0, 'a@b.c');
  await pass(50);
  expect(getAuthCode.mock.calls).toEqual([['a@b.c']]);
  // Just short of the four minutes neither label of the button may be there; two seconds later the
  // second one is.
  await pass(238_000);
  expect(button('auth_re_get_code') ?? button('auth_get_code')).toBeNull();
  await pass(2000);
  expect(button('auth_re_get_code')).not.toBeNull();
});

test('the signed-in user asks by the button, which a refusal gives back; only six signs are a code', async () => {
  const {getAuthCode, close} = open(7);
  // Time enough for an unasked request to show up as an extra call below.
  await pass(100);
  fireEvent.press(button('auth_get_code')!);
  await pass(0);
  expect(getAuthCode.mock.calls).toEqual([['123']]);
  expect(button('auth_get_code')).not.toBeNull();
  // Five digits are refused; the longer text loses its space and its seventh digit.
  for (const typed of ['12345', '12 34567']) {
    fireEvent.changeText(screen.getByPlaceholderText(LANAGER_STR('auth_code')), typed);
    fireEvent.press(button('confirmations')!);
  }
  expect(close.mock.calls).toEqual([['123456']]);
});
