import type {PushMessage} from '../core/AppModel';
import {Logger} from '../core/helpers/Logger';
import {AppModel} from '../core/AppModel';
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

async function register(): Promise<void> {
  watchReceivedNotifications((message) => Logger.Info(`A notification arrived: ${message.id}`));
  watchOpenedNotifications(open);
  const launching = await getLaunchNotification();
  if (launching) open(launching);
  const fcmToken = await getPushToken();
  if (fcmToken) store.dispatch(setFcmToken({fcmToken}));
}

/** Registers for push messages, after asking the user. */
export async function registerPushMessages(): Promise<void> {
  try {
    const permission = await requestPushPermission();
    if (permission === 'undecided') Logger.Warn('The question about notifications was not answered');
    // Android delivers to a refusing user too, only unseen: the screens still hear of it.
    if (isIOS && permission !== 'granted') return;
    await register();
  } catch (error) {
    Logger.Warn(`No push messages: ${String(error)}`);
  }
}
