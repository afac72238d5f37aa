import {AppModel, type PushMessage} from '../core/AppModel';
import {Logger} from '../core/helpers/Logger';
import {store} from '../core/store/store';
import {setFcmToken} from '../core/store/slices/user';
import {isIOS} from '../platform/appInfo';
import {
  getLaunchNotification,
  getPushToken,
  requestPushPermission,
  watchOpenedNotifications,
  watchReceivedNotifications,
} from '../platform/push';

/**
 * Routes an opened notification at once when signed in. Otherwise it waits for the end of the start-up or of the
 * sign-in, which would lead away from its screen. The newest counts.
 */
async function handleOpened(message: PushMessage): Promise<void> {
  const {isLogin} = AppModel.instance;
  AppModel.instance.onNotificationOpenedAppmessage = isLogin ? undefined : message;
  if (!isLogin) return;
  const {pushJump} = await import('./pushJump');
  await pushJump(message);
}

const open = (message: {data: Record<string, unknown>}): void => {
  handleOpened({data: message.data as Record<string, string>}).catch((error: unknown) =>
    Logger.Warn(`The notification led nowhere: ${String(error)}`),
  );
};

async function registerCloundMessage(): Promise<void> {
  watchReceivedNotifications((message) => Logger.Info(`A notification arrived: ${message.id}`));
  watchOpenedNotifications(open);
  const launching = await getLaunchNotification();
  if (launching) open(launching);
  const fcmToken = await getPushToken();
  if (fcmToken) store.dispatch(setFcmToken({fcmToken}));
}

async function requestUserPermission(): Promise<boolean> {
  const permission = await requestPushPermission();
  if (permission === 'undecided') Logger.Warn('The question about notifications was not answered');
  return permission === 'granted';
}

/** Registers for push messages: on iOS once the user has allowed them, elsewhere while the question is still open. */
export async function registerPushMessages(): Promise<void> {
  try {
    if (!isIOS) await Promise.all([registerCloundMessage(), requestUserPermission()]);
    else if (await requestUserPermission()) await registerCloundMessage();
  } catch (error) {
    Logger.Warn(`No push messages: ${String(error)}`);
  }
}
