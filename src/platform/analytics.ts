import {systemName, uniqueId, version} from './appInfo';
import {settings} from './settings';

const {analyticsKey: key, analyticsUrl: address} = settings;

let enabled = false;

export async function enableAnalytics(): Promise<void> {
  enabled = true;
}

/**
 * Reports what happened in the app. Without a key and address of the analytics service the event only
 * goes to the log. It never fails its caller: a lost event is no reason to stop anything.
 */
export async function logEvent(event: string, data: Record<string, unknown> = {}): Promise<void> {
  if (!enabled) return;
  if (!key || !address) {
    console.info('[event]', event, data);
    return;
  }
  try {
    const properties = {...data, system: systemName, version};
    const body = JSON.stringify({api_key: key, event, distinct_id: uniqueId(), properties});
    await fetch(address, {method: 'POST', headers: {'Content-Type': 'application/json'}, body});
  } catch (error) {
    console.warn('An event was not delivered:', event, error);
  }
}
