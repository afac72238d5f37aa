import type {SystemName} from './appInfo';
import {BUILD_NUMBER, displayName, VERSION} from './product';

export type {SystemName};

export const systemName: SystemName = 'web';
export const isAndroid = false as boolean;
export const isIOS = false as boolean;
export const isWeb = true as boolean;

export const applicationName = displayName;
export const version = VERSION;
export const buildNumber = String(BUILD_NUMBER);

const agent = typeof navigator === 'undefined' ? '' : navigator.userAgent;
const browser = /(Firefox|Edg|Chrome|Safari)\/(\d+)/.exec(agent);
export const deviceModel = browser?.[1] ?? 'Browser';
export const deviceBrand = 'web';
export const systemVersion = browser?.[2] ?? '';

let id = '';

/** The browser's own id, once `loadUniqueId` has run. */
export const uniqueId = (): string => id;

/** A browser tells no device id, so the first visit makes one and keeps it. */
export async function loadUniqueId(): Promise<void> {
  id = Array.from(crypto.getRandomValues(new Uint8Array(16)), (byte) => byte.toString(16).padStart(2, '0')).join('');
  try {
    id = localStorage.getItem('deviceId') || id;
    localStorage.setItem('deviceId', id);
  } catch {
    // A browser that lets pages keep nothing is a new device at each visit.
  }
}
