import {ConfigServiceInfo} from '../core/ConfigServiceInfo';
import {ExStorage} from '../core/ExStorage';
import {UtilTime} from '../core/helpers/UtilTime';

const KEY = 'versionData';
const MOST_A_DAY = 2;

/** Counts the returns to the app; true when this day has seen enough requests. */
export function checkUpdateNumbers(record: {time?: string; nums?: number}): boolean {
  const date = UtilTime.getDayStrByTimeNum(Date.now());
  const sameDay = record.time === date;
  const count = sameDay ? (record.nums ?? 0) : 0;
  ExStorage.instance.setSSDValue(KEY, {time: date, nums: count + 1});
  return count >= MOST_A_DAY;
}

/**
 * Asks for the install configuration again after a return from the background, at most twice a day. While the service
 * is paused it asks at each return: Android keeps an app that has ended itself, and brings it back without a launch.
 */
export function checkUpdate(): void {
  const record = (ExStorage.instance.getSSDValue(KEY) ?? {}) as {time?: string; nums?: number};
  const isPaused = ConfigServiceInfo.appCfgVO.serviceType === 1;
  if (!checkUpdateNumbers(record) || isPaused) ConfigServiceInfo.requestAppPage();
}
