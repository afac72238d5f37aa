/*
 * Checks how the published install file turns into actions: which versions count as an update,
 * which server address may replace the own one, and when an offer or a pause notice opens. The
 * tests share the one `ConfigServiceInfo`, so its flags and last record carry over from test to
 * test.
 */
import {FakeHttp} from '../net/testing/fakeHttp';
import {CfgVO, ConfigServiceInfo, isNewer} from './ConfigServiceInfo';
import {NIM_CFG} from './config';
import {fillRegistry} from './registry';

// Pins the installed version, so that the expectations below don't move with each release.
jest.mock('../platform/appInfo', () => ({
  ...jest.requireActual('../platform/appInfo'),
  version: '3.2.0',
  buildNumber: '320',
}));

// Parts are compared as numbers and a missing one counts as 0, so 3.2 equals 3.2.0. `beta` becomes
// NaN, which no part exceeds, and so passes for newer.
test.each([
  ['3.1.1', '3.1.0', true],
  ['3.1.0', '3.1.1', false],
  ['3.2.0', '3.1.10', true],
  ['3.1.9', '3.2', false],
  ['3.2', '3.2.0', false],
  ['beta', '3.2.0', true],
])('version %s offered to %s: %s', (offered, installed, expected) => {
  expect(isNewer(offered, installed)).toBe(expected);
});

// An offer of digits alone is held against build 320, any other against 3.2.0.
test.each([
  ['3.3.0', true],
  ['3.2.0', false],
  ['321', true],
  ['320', false],
])('build 320 of version 3.2.0 takes %s for an update: %s', (ver, expected) => {
  expect(ConfigServiceInfo.chekckUpdate({ver})).toBe(expected);
});

test.each([
  ['https://api.example.com/', 1, 'https://api.example.com/'],
  ['https://api.example.com', 1, ''],
  ['https://api.example.com/', 0, ''],
  ['http://api.example.com/', 1, ''],
  ['api.example.com/', 1, ''],
])('a forced address %s (%s) leads to %j', (apiUrl, apiUrlForce, expected) => {
  let taken = '';
  fillRegistry({NIM_APPMODEL: {setApiUrl: (url: string) => (taken = url)} as never});
  const own = NIM_CFG.pro.httpUrl;
  // With an https address of its own the build refuses a forced http one; an own http address
  // would let it through.
  NIM_CFG.pro.httpUrl = 'https://own.example.com/';
  ConfigServiceInfo.__forceAPIURL({apiUrl, apiUrlForce});
  NIM_CFG.pro.httpUrl = own;
  expect(taken).toBe(expected);
});

test('one offer at a time, and the next one after it was closed', async () => {
  let close = () => {};
  let offers = 0;
  fillRegistry({
    AlertEx: {
      hideAlertEx: () => {},
      ShowAlertUpdatePnl: () => {
        offers += 1;
        return new Promise<void>((resolve) => (close = resolve));
      },
    } as never,
  });
  const record = new CfgVO();
  // The code must be set, as a new record has -1 and is never offered.
  record.fill({code: 0, ver: '99.0.0'});
  ConfigServiceInfo.showCheckVersion(record);
  ConfigServiceInfo.showCheckVersion(record);
  expect(offers).toBe(1);
  close();
  // The flag falls in a `then`, one microtask after the promise resolves, so the next offer has to
  // wait for it.
  await Promise.resolve();
  ConfigServiceInfo.showCheckVersion(record);
  expect(offers).toBe(2);
});

describe('the published file', () => {
  // This promise never settles: the notice stays open, and the second launch must stay silent.
  const [notice, toast] = [jest.fn(() => new Promise(() => {})), jest.fn()];
  const publish = (file: object | string) => {
    ConfigServiceInfo.requestAppPage();
    FakeHttp.last.reply(file);
    (FakeHttp.last as unknown as {onloadend(): void}).onloadend();
  };
  beforeEach(() => {
    FakeHttp.install();
    fillRegistry({
      LANAGER_STR: (key) => key,
      AlertEx: {ShowNoticePopupPnl: notice} as never,
      Toast: {show: toast} as never,
    });
  });

  test('is read as it is meant, and a broken one changes nothing', () => {
    // The unquoted 0 becomes '0' and the quoted 1 a number, while null, the object and 'yes' leave
    // the defaults. As a build number 0 is below 320, so nothing is offered.
    publish({ver: 0, code: '1', hotupdate: null, url: {}, updatetype: 'yes'});
    publish('<html>');
    expect(ConfigServiceInfo.appCfgVO).toEqual({...new CfgVO(), ver: '0', code: 1});
    expect(toast.mock.calls).toEqual([['app_update_package_error']]);
  });

  test('tells of a pause once, however often a launch asks', () => {
    for (let turn = 0; turn < 2; turn++) publish({ver: '3.2.0', serviceType: 1});
    expect(notice.mock.calls).toEqual([
      ['service_pause_content', 'service_pause_title', {isNormalText: true, autoClose: true}],
    ]);
  });
});
