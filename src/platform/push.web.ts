import type {PushMessage, PushPermission} from './push';

export type {PushMessage, PushPermission};

/** The service sends its messages to phones only. */
export const requestPushPermission = async (): Promise<PushPermission> => 'denied';
export const getPushToken = async (): Promise<string | null> => null;

type Watch = (listener: (message: PushMessage) => void) => () => void;
export const watchReceivedNotifications: Watch = () => () => undefined;
export const watchOpenedNotifications: Watch = () => () => undefined;
export const getLaunchNotification = async (): Promise<PushMessage | null> => null;
