import {errorText} from '../../i18n/lookup';
import {langMaps} from '../../i18n/languages';
import {NetFailure} from '../../net/NetFailure';
import {openURL} from '../../platform/linking';
import {NIM_CFG} from '../config';
import {navigationRef, type RootNavigation} from '../navigation';
import {fillRegistry} from '../registry';
import {
  checkInvalidVal,
  getHintKey,
  getLangKey,
  isValidURL,
  maxLengthIntegerInput,
  parseScanData,
  symbolName,
  valStep,
} from './utils';

jest.mock('../../platform/linking', () => ({openURL: jest.fn(async () => true)}));

test.each([
  ['https://api.example.com/v1/', true],
  ['http://a.bc', true],
  ['example.com/Some Path_1.png', true],
  ['https://Example.com', false],
  ['https://example.com?x=1', false],
  ['ftp://example.com', false],
  ['https://localhost', false],
  ['https://10.0.0.1', false],
])('%s is a valid address: %p', (address, valid) => {
  expect(isValidURL(address)).toBe(valid);
});

test('a long address is tested as quickly as a short one', () => {
  const start = performance.now();
  expect(isValidURL(`${'a.1'.repeat(200_000)}!`)).toBe(false);
  expect(isValidURL(`https://a.bc/${'a/ '.repeat(200_000)}!`)).toBe(false);
  expect(performance.now() - start).toBeLessThan(1000);
});

test.each([
  ['1.2345', 2, '1.23'],
  ['1.2', 2, '1.2'],
  ['12', 2, '12'],
  ['20,5', 0, '20.5'],
  ['1,234', 0, '1.234'],
  [' 12 ', 2, '12'],
  ['٢٠٫٥', 2, '20.5'],
  ['２０。５', 2, '20.5'],
  ['٫', 2, '.'],
  // What is no number stays as it was typed.
  ['1,2.3', 2, '1,2.3'],
  ['1e3', 0, '1e3'],
  ['0x10', 2, '0x10'],
  ['$50', 2, '$50'],
  ['1 000', 0, '1 000'],
])('an input keeps of %j with %p decimals %j', (text, decimals, kept) => {
  expect(checkInvalidVal(text, decimals)).toBe(kept);
});

test('reads the decimals of a step', () => {
  expect([0.001, 5, 0, '', '0.01', 1e-8].map(valStep)).toEqual([3, 0, 0, 0, 2, 8]);
  expect(maxLengthIntegerInput(0.001)).toBe(14);
});

test.each([
  ['trade_strategy_hint_14', 4, '-2|4|5|6|106-korvane'],
  ['trade_strategy_hint_14', 1, ''],
  ['trade_strategy_hint_1', 4, ''],
  ['trade_strategy_hint_help_16', 101, '-1|101-korvane'],
  ['trade_stop_history_kind_112', undefined, '--korvane'],
  ['trade_stop_history_kind_1', undefined, ''],
])('the variant of %s for the kind %p ends in %j', (base, kind, ending) => {
  expect(getHintKey(base, kind)).toBe(base + ending);
});

test('finds the text keys of the edition', () => {
  langMaps['zh-Hans'] = Object.fromEntries(
    ['hint_14', 'hint_14-2|4-korvane', 'hint_14-2|6-other', 'stop_112--korvane', 'stop_11', 'stop_1--other'].map(
      (key) => [key, ''],
    ),
  );
  expect([getLangKey('stop_11'), getLangKey('hint'), getLangKey('none')]).toEqual([
    'stop_112--korvane',
    'hint_14-2|4-korvane',
    'none',
  ]);
});

test('shows a symbol as its kind of bot writes it', () => {
  expect(symbolName('1000PEPEUSDT', 1)).toBe('PEPE');
  expect(symbolName('1000PEPEUSDT', 101)).toBe('1000PEPE');
  expect(symbolName('BTCUSDT/ETHUSDT/SOLUSDT', 7)).toBe('BTC|ETH|...');
});

describe('a scanned code', () => {
  const push = jest.fn();
  const navigate = jest.fn();
  const help = jest.fn();
  const toast = jest.fn();
  const httpService = jest.fn();
  const isFocused = jest.fn(() => true);

  async function scan(text: string, isLogin: boolean): Promise<void> {
    const done = jest.fn();
    fillRegistry({
      LANAGER_STR: (key: string) => key,
      ToastTip: {show: toast},
      NIM_APPMODEL: {apiUrl: 'https://api.korvane.test/', isLogin},
      NIM_NETMANAGER: {httpService},
      NIM_COMMONMANAGER: {
        __help: help,
        getQueryParam: (address: string) => Object.fromEntries(new URLSearchParams(address.split('?')[1])),
      },
    } as never);
    await parseScanData(text, {push, isFocused}, done);
    expect(done).toHaveBeenCalledTimes(1);
  }

  beforeEach(() => {
    jest.clearAllMocks();
    jest.replaceProperty(NIM_CFG.pro, 'inviteUrl', 'https://korvane.test/share?code=');
    navigationRef.current = {
      navigate,
      state: {routes: [{name: 'Stack', state: {routes: [{name: 'Home'}, {name: 'Scan', params: {from: 'Home'}}]}}]},
    } as unknown as RootNavigation;
  });

  test('of an invitation opens the registration, or shows the code', async () => {
    await scan('https://api.korvane.test/x?code=ABC123', false);
    expect(push).toHaveBeenCalledWith('Register', {invite_code: 'ABC123'});
    await scan(' HTTPS://API.Korvane.test:443/x?code=ABC123', true);
    expect(help).toHaveBeenCalledWith('ABC123', 'my_up_id');
  });

  test('of shared bots asks for them once signed in', async () => {
    await scan('https://korvane.test/x?ids=1,,2', false);
    expect(push).toHaveBeenCalledWith('Login', {from: 'Home'});

    httpService.mockResolvedValue({code: 0, data: [{}], share_kind: 3});
    await scan('https://korvane.test/x?id=1,,2,x', true);
    expect(JSON.parse(httpService.mock.calls[0][1])).toEqual({ids: [1, 2], duration: 30, kind: 0});
    expect(navigate).toHaveBeenCalledWith('ReleaseTradeList', {infos: [{}], share_kind: 3});
    isFocused.mockReturnValueOnce(false);
    await scan('https://korvane.test/x?id=1', true);
    expect(navigate).toHaveBeenCalledTimes(1);

    for (const reply of [{code: 7}, {code: 0, data: []}]) {
      httpService.mockResolvedValue(reply);
      await scan('https://korvane.test/x?id=1', true);
    }
    expect(toast.mock.calls).toEqual([[errorText(7)], [errorText(10001)]]);
  });

  test.each([
    'https://other.test/?code=ABC123',
    'https://korvane.test/about',
    'https://korvane.test/x?ids=x',
    'https://api/?code=ABC123',
    'https://api.korvane.test.evil.test/?code=ABC123',
    'https://api.korvane.test@evil.test/?code=ABC123',
    'https://api.korvane.test:8443/?code=ABC123',
    'https://xn--korvne-jta.test/?code=ABC123',
    'korvex://api.korvane.test/?code=ABC123',
    'mailto:a@b.c',
  ])('with the link %s opens it outside the app', async (link) => {
    await scan(link, true);
    expect(openURL).toHaveBeenCalledWith(link);
  });

  test('that leads nowhere says so', async () => {
    jest.mocked(openURL).mockResolvedValueOnce(false);
    await scan('only a text', true);
    httpService.mockRejectedValue(new NetFailure('No connection', false));
    await scan('https://korvane.test/x?id=1', true);
    expect(toast.mock.calls).toEqual([['my_scan_fail'], ['No connection']]);
    expect(openURL).toHaveBeenCalledTimes(1);
  });
});
