import {CfgVO, ConfigServiceInfo, isNewer} from './ConfigServiceInfo';
import {NIM_CFG} from './config';
import {fillRegistry} from './registry';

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
  record.fill({code: 0, ver: '99.0.0'});
  ConfigServiceInfo.showCheckVersion(record);
  ConfigServiceInfo.showCheckVersion(record);
  expect(offers).toBe(1);
  close();
  await Promise.resolve();
  ConfigServiceInfo.showCheckVersion(record);
  expect(offers).toBe(2);
});
