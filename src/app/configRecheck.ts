import {ConfigServiceInfo} from '../core/ConfigServiceInfo';
import {ExStorage} from '../core/ExStorage';

const KEY = 'versionData';
const MOST_A_DAY = 2;

const today = (): string => {
  const now = new Date();
  const two = (part: number) => String(part).padStart(2, '0');
  return `${now.getFullYear()}-${two(now.getMonth() + 1)}-${two(now.getDate())}`;
};

/** Counts the returns to the app; true when this day has seen enough requests. */
export function checkUpdateNumbers(record: {time?: string; nums?: number}): boolean {
  const date = today();
  const sameDay = record.time === date;
  const count = sameDay ? (record.nums ?? 0) : 0;
  ExStorage.instance.setSSDValue(KEY, {time: date, nums: count + 1});
  return count >= MOST_A_DAY;
}

/** Asks for the install configuration again after a return from the background, at most twice a day. */
export function checkUpdate(): void {
  const record = (ExStorage.instance.getSSDValue(KEY) ?? {}) as {time?: string; nums?: number};
  if (!checkUpdateNumbers(record)) ConfigServiceInfo.requestAppPage();
}
