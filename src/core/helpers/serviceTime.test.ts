/*
 * Checks that running times and log ranges follow the service's clock, even when the device's
 * clock is an hour off.
 */
import {VOUserInfo} from '../../model/VOUserInfo';
import {fillRegistry} from '../registry';
import {UtilsManager} from '../UtilsManager';
import {lastDays} from './serviceTime';

const NOW = 1_700_000_000;
const HOUR = 3600;

afterEach(() => jest.useRealTimers());

test.each([
  ['right', 0],
  ['an hour behind', -HOUR],
  ['an hour ahead', HOUR],
])('with a clock that is %s, a new bot has run for 0 minutes, and its first order is in the log', (_, off) => {
  jest.useFakeTimers({now: (NOW + off) * 1000});
  // The answer took two seconds.
  const userInfo = Object.assign(new VOUserInfo(), {serverTime: NOW - 2});
  fillRegistry({NIM_APPMODEL: {AuthState: {userInfo}} as never, LANAGER_STR: (key) => key});
  expect(UtilsManager.ins.getMinute(NOW)).toBe('0timer_minute_short');
  const {startTime, endTime} = lastDays(1);
  expect(startTime).toBe(NOW - 2 - 24 * HOUR);
  // The service's clock stands at NOW - 2 and lastDays adds 15 seconds, so endTime is NOW + 13 and
  // an order made at NOW falls inside.
  expect(endTime - NOW).toBeGreaterThanOrEqual(0);
  expect(endTime - NOW).toBeLessThan(60);
});
