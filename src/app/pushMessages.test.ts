/*
 * Checks when an opened notification is routed. The platform calls are mocked, so the test plays
 * both roles: a launch message that must wait in AppModel while nobody is signed in, then a later
 * one that must reach pushJump directly. AppModel and the store are the real shared singletons, so
 * the order of the steps matters.
 */
import {AppModel} from '../core/AppModel';
import {store} from '../core/store/store';
import {getLaunchNotification, getPushToken, watchOpenedNotifications} from '../platform/push';
import {registerPushMessages} from './pushMessages';

const mockPushJump = jest.fn(async () => {});
jest.mock('../platform/appInfo', () => ({isAndroid: true, isIOS: false}));
// The factory reads mockPushJump when pushJump is first imported, which handleOpened does
// dynamically, after the constant above is set.
jest.mock('./pushJump', () => ({pushJump: mockPushJump}));
jest.mock('../platform/push', () => ({
  // The question about notifications stays open.
  requestPushPermission: () => new Promise(() => {}),
  watchReceivedNotifications: jest.fn(),
  watchOpenedNotifications: jest.fn(),
  getLaunchNotification: jest.fn(),
  getPushToken: jest.fn(),
}));

const message = (event: string) => ({id: event, title: '', body: '', data: {event}});
const settle = () => new Promise((resolve) => setTimeout(resolve, 10));

test('a notification that starts the app waits for the sign-in, a later one opens at once', async () => {
  const model = AppModel.instance;
  jest.mocked(getLaunchNotification).mockResolvedValue(message('first'));
  jest.mocked(getPushToken).mockResolvedValue('push-token');
  // Not awaited: the permission promise never resolves, so neither does this call.
  void registerPushMessages();
  await settle();
  expect([model.onNotificationOpenedAppmessage, mockPushJump.mock.calls]).toEqual([{data: {event: 'first'}}, []]);
  expect(store.getState().user.fcmToken).toBe('push-token');

  model.AuthState.userInfo.id = 5;
  // Calls the handler that registerCloundMessage passed in, as a tap would.
  jest.mocked(watchOpenedNotifications).mock.lastCall![0](message('second'));
  await settle();
  expect([model.onNotificationOpenedAppmessage, mockPushJump.mock.calls]).toEqual([
    undefined,
    [[{data: {event: 'second'}}]],
  ]);
});
