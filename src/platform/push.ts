import * as Notifications from 'expo-notifications';

import {isAndroid} from './appInfo';

/** A push message; `data` is what the service sent along with the visible text. */
export interface PushMessage {
  id: string;
  title: string;
  body: string;
  data: Record<string, unknown>;
}

export type PushPermission = 'granted' | 'denied' | 'undecided';

const CHANNEL = 'default';

export async function requestPushPermission(): Promise<PushPermission> {
  // Android shows its question only to an app that has a channel.
  if (isAndroid) {
    await Notifications.setNotificationChannelAsync(CHANNEL, {
      name: 'Messages',
      importance: Notifications.AndroidImportance.HIGH,
    });
  }
  const {status} = await Notifications.requestPermissionsAsync();
  return status === 'undetermined' ? 'undecided' : status;
}

/** The token under which this device gets messages; null where the build has no key file for them. */
export async function getPushToken(): Promise<string | null> {
  try {
    const token = await Notifications.getDevicePushTokenAsync();
    return String(token.data);
  } catch (error) {
    console.warn('This device has no push token:', error);
    return null;
  }
}

/** Reports messages that arrive while the app is open. The system shows none of them then. */
export function watchReceivedNotifications(listener: (message: PushMessage) => void): () => void {
  Notifications.setNotificationHandler({
    handleNotification: async () => ({
      shouldShowBanner: false,
      shouldShowList: false,
      shouldPlaySound: false,
      shouldSetBadge: false,
    }),
  });
  const subscription = Notifications.addNotificationReceivedListener((received) => listener(toMessage(received)));
  return () => subscription.remove();
}

/** Reports each notification whose tap brought the app back. */
export function watchOpenedNotifications(listener: (message: PushMessage) => void): () => void {
  const subscription = Notifications.addNotificationResponseReceivedListener(({notification}) => {
    const message = toMessage(notification);
    if (message.id !== launchId) listener(message);
  });
  return () => subscription.remove();
}

/** The system may report the launching notification to the watcher too: it counts once. */
let launchId = '';

/** The notification whose tap started the app; told once. */
export async function getLaunchNotification(): Promise<PushMessage | null> {
  const response = Notifications.getLastNotificationResponse();
  if (!response) return null;
  Notifications.clearLastNotificationResponse();
  const message = toMessage(response.notification);
  launchId = message.id;
  return message;
}

function toMessage({request}: Notifications.Notification): PushMessage {
  const {content, identifier, trigger} = request;
  // Android keeps the sender's fields in the remote message, iOS in the payload.
  const sent = trigger && 'type' in trigger && trigger.type === 'push' ? trigger : undefined;
  const remote = sent as
    {payload?: Record<string, unknown>; remoteMessage?: {data?: Record<string, unknown>}} | undefined;
  return {
    id: identifier,
    title: content.title ?? '',
    body: content.body ?? '',
    data: {...remote?.payload, ...remote?.remoteMessage?.data, ...content.data},
  };
}
