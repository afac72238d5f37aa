/*
 * Counts the configuration requests that a number of returns causes, with a set clock and a mocked
 * request.
 */
import {ConfigServiceInfo} from '../core/ConfigServiceInfo';
import {checkUpdate} from './configRecheck';

test('returns to the app ask for the configuration twice a day, and each time while the service is paused', () => {
  jest.useFakeTimers({now: new Date(2026, 4, 10, 23, 30)});
  const request = jest.spyOn(ConfigServiceInfo, 'requestAppPage').mockImplementation(() => {});
  const askedAfter = (returns: number) => {
    request.mockClear();
    for (let turn = 0; turn < returns; turn++) checkUpdate();
    return request.mock.calls.length;
  };
  expect(askedAfter(4)).toBe(2);
  // An hour later, but past midnight, so the count starts again.
  jest.setSystemTime(new Date(2026, 4, 11, 0, 30));
  expect(askedAfter(3)).toBe(2);
  // The day's two requests are used up by now, so all three come from the pause.
  ConfigServiceInfo.appCfgVO.serviceType = 1;
  expect(askedAfter(3)).toBe(3);
});
