import type {SystemName} from './appInfo';

export type {SystemName};

const DISPLAY: Record<string, string> = {Korvex: 'Korvane', nimbra: 'Nimbra', nimvespra: 'Nimvespra'};

export const systemName: SystemName = 'web';
export const isAndroid = false as boolean;
export const isIOS = false as boolean;
export const isWeb = true as boolean;

export const applicationName = DISPLAY[process.env.EXPO_PUBLIC_PROJECT_NAME || 'Korvex'] ?? 'app';
export const version = '3.2.0';
export const buildNumber = '320';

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
  id = localStorage.getItem('deviceId') ?? '';
  if (id) return;
  id = Array.from(crypto.getRandomValues(new Uint8Array(16)), (byte) => byte.toString(16).padStart(2, '0')).join('');
  localStorage.setItem('deviceId', id);
}
