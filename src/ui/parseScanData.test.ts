/*
 * Runs scanned texts through `parseScanData` and looks at where they lead: a screen, a dialog, a
 * request, a toast or an address outside the app. The `scan` helper sets the login state afresh
 * for each text, and the mocks shared by the tests record the outcome.
 */
import {NIM_CFG} from '../core/config';
import {navigationRef, type RootNavigation} from '../core/navigation';
import {fillRegistry} from '../core/registry';
import {errorText} from '../i18n/lookup';
import {showTextKeys} from '../i18n/testing';
import {NetFailure} from '../net/NetFailure';
import {NetManager} from '../net/NetManager';
import {openURL} from '../platform/linking';
import {parseScanData} from './parseScanData';
import {catchToasts} from './toastTesting';

jest.mock('../platform/linking', () => ({openURL: jest.fn(async () => true)}));

describe('a scanned code', () => {
  const push = jest.fn();
  const navigate = jest.fn();
  const help = jest.fn();
  const toast = jest.fn();
  const httpService = jest.spyOn(NetManager, 'httpService');
  const isFocused = jest.fn(() => true);

  // Also holds the rule that `done` runs exactly once, whether the scan succeeds, fails or ends as
  // an outside link.
  async function scan(text: string, isLogin: boolean): Promise<void> {
    const done = jest.fn();
    fillRegistry({
      NIM_APPMODEL: {apiUrl: 'https://api.korvane.test/', isLogin},
      NIM_COMMONMANAGER: {
        __help: help,
        // Gives the decoded parameters as a plain object; a text without a question mark gives an
        // empty one.
        getQueryParam: (address: string) => Object.fromEntries(new URLSearchParams(address.split('?')[1])),
      },
    } as never);
    await parseScanData(text, {push, isFocused}, done);
    expect(done).toHaveBeenCalledTimes(1);
  }

  beforeEach(() => {
    jest.clearAllMocks();
    showTextKeys();
    catchToasts(toast);
    jest.replaceProperty(NIM_CFG.pro, 'inviteUrl', 'https://korvane.test/share?code=');
    // The scan screen lies one navigator deeper. Its params, `{from: 'Home'}`, are what the login
    // screen is expected to receive.
    navigationRef.current = {
      navigate,
      state: {routes: [{name: 'Stack', state: {routes: [{name: 'Home'}, {name: 'Scan', params: {from: 'Home'}}]}}]},
    } as unknown as RootNavigation;
  });

  // The second address counts as the same host because URL parsing trims the space, lowers the
  // case of the host and drops port 443, the usual one for https.
  test('of an invitation opens the registration, or shows the code', async () => {
    await scan('https://api.korvane.test/x?code=ABC123', false);
    expect(push).toHaveBeenCalledWith('Register', {invite_code: 'ABC123'});
    await scan(' HTTPS://API.Korvane.test:443/x?code=ABC123', true);
    expect(help).toHaveBeenCalledWith('ABC123', 'my_up_id');
  });

  // Parts that aren't all digits drop out, so `1,,2,x` asks for 1 and 2. The parameter may be
  // called `ids` or `id`.
  test('of shared bots asks for them once signed in', async () => {
    await scan('https://korvane.test/x?ids=1,,2', false);
    expect(push).toHaveBeenCalledWith('Login', {from: 'Home'});

    httpService.mockResolvedValue({code: 0, data: [{}], share_kind: 3});
    await scan('https://korvane.test/x?id=1,,2,x', true);
    expect(JSON.parse(httpService.mock.calls[0][1]!)).toEqual({ids: [1, 2], duration: 30, kind: 0});
    expect(navigate).toHaveBeenCalledWith('ReleaseTradeList', {infos: [{}], share_kind: 3});
    // The person has left the scan screen before the reply came, so the count of navigations stays
    // at one.
    isFocused.mockReturnValueOnce(false);
    await scan('https://korvane.test/x?id=1', true);
    expect(navigate).toHaveBeenCalledTimes(1);

    // A refusal shows the text for its own code, 7, while a successful reply with an empty list
    // shows the one for 10001.
    for (const reply of [{code: 7}, {code: 0, data: []}]) {
      httpService.mockResolvedValue(reply);
      await scan('https://korvane.test/x?id=1', true);
    }
    expect(toast.mock.calls).toEqual([[errorText(7)], [errorText(10001)]]);
  });

  // Hosts are compared whole, port included, so a longer name, a name before an @ or port 8443
  // doesn't match. The two korvane.test addresses do match, but hold neither a code nor a usable
  // id, and the error thrown for that turns them into ordinary links.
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
    // A network failure shows its own message and doesn't fall back to opening the link, hence the
    // single call of `openURL`.
    httpService.mockRejectedValue(new NetFailure('No connection', false));
    await scan('https://korvane.test/x?id=1', true);
    expect(toast.mock.calls).toEqual([['my_scan_fail'], ['No connection']]);
    expect(openURL).toHaveBeenCalledTimes(1);
  });
});
