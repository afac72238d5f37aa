/*
 * Checks the launch chain of StartUp on fake time. The launch helper fills the registry with
 * recorders, stores a session and starts a real StartUp; each test then moves the clock and
 * compares the recorded events, mostly in their order. Storage and encryption are the real
 * modules, while the user request and the update check are mocks. A test must set the answers of
 * those mocks before it launches, and nothing happens until the clock is moved.
 */
import {changeAccount} from '../core/accountGuard';
import {AppConfigPage, ConfigServiceInfo} from '../core/ConfigServiceInfo';
import {ExStorage} from '../core/ExStorage';
import {fillRegistry} from '../core/registry';
import {showTextKeys} from '../i18n/testing';
import {AESTool} from '../net/AESTool';
import {NetFailure} from '../net/NetFailure';
import {V1_USER_REQUEST} from '../auth/requests';
import {checkForUpdate, type RemoteUpdate} from '../platform/updates';
import {catchToasts} from '../ui/toastTesting';
import {StartUp} from './StartUp';

// Jest lifts these calls above the imports, so StartUp and MCodePush already get the fakes when
// they load.
jest.mock('../auth/requests', () => ({V1_USER_REQUEST: jest.fn()}));
jest.mock('../platform/updates', () => ({
  checkForUpdate: jest.fn(),
  runningLabel: () => '',
  allowRestart: jest.fn(),
  disallowRestart: jest.fn(),
}));

const userRequest = jest.mocked(V1_USER_REQUEST);
const updateCheck = jest.mocked(checkForUpdate);

/** A launch with everything around it faked; the install configuration answers when told to. */
function launch({session = '', noHotUpdate = false} = {}) {
  const happened: string[] = [];
  const say =
    (name: string) =>
    (...values: unknown[]) => {
      // Keeps just the text arguments: a sign-out to Home is noted as "sign out to Home", and a
      // reply object leaves the bare name.
      happened.push([name, ...values.filter((value) => typeof value === 'string')].join(' ').trim());
    };
  // Texts come back as their keys, so the expected toasts don't depend on a language.
  showTextKeys((key) => key);
  catchToasts(say('toast'));
  const loadFirstPrices = jest.fn(async () => {});
  fillRegistry({
    FEATURES: {loadFirstPrices} as never,
    NIM_APPMODEL: {__handleNoLoginAfter: async () => say('visitor')()} as never,
    NIM_COMMONMANAGER: {
      isNoHotUpdate: noHotUpdate,
      getUUID: () => 'id',
      getFullVersion: () => 'v',
      getSystem: () => 's',
      clearLoginInfo: say('forget session'),
      deleAccountData: say('forget account'),
      exitLoginSceen: say('sign out to'),
    } as never,
    ZIVERI: {AUTH_SUCCESS: say('signed in')} as never,
  });
  ExStorage.instance.setSSDValue('session', session);
  let answerConfig = () => {};
  // Both spies keep the real service out. The callback is optional because _enterIn asks a second
  // time without one.
  jest.spyOn(ConfigServiceInfo, 'cancelRequest').mockImplementation(() => {});
  jest.spyOn(ConfigServiceInfo, 'requestAppPage').mockImplementation((callback) => {
    answerConfig = () => callback?.(ConfigServiceInfo.appCfgVO);
  });
  void new StartUp({setState: () => {}, pushToken: () => null}).start();
  // The variable is read at the call: start() asks for the configuration after an await, when this
  // object has already been returned.
  return {happened, loadFirstPrices, answerConfig: () => answerConfig()};
}

/**
 * The async variant also lets promise callbacks run between timers. The chain alternates between
 * the two and would stand still with the plain one.
 */
const pass = (time: number) => jest.advanceTimersByTimeAsync(time);

beforeEach(async () => {
  jest.useFakeTimers();
  jest.spyOn(console, 'log').mockImplementation(() => {});
  await ExStorage.instance.init();
  userRequest.mockReset();
  // Without other orders the check finds no update, which leads straight to the sign-in. The user
  // request has no default answer, so tests with a readable session set one.
  updateCheck.mockReset().mockResolvedValue(null);
});

afterEach(() => {
  // Has to come before the return to real timers, since it clears the fake ones that a launch left
  // waiting.
  jest.clearAllTimers();
  jest.useRealTimers();
  jest.restoreAllMocks();
});

// The two steps meet the limit of 2000 ms exactly: nothing at 1999, the visitor's start at 2000.
test('goes on after two seconds without an install configuration, and only once', async () => {
  const {happened, answerConfig} = launch();
  await pass(1999);
  expect(happened).toEqual([]);
  await pass(1);
  expect(happened).toEqual(['visitor']);
  answerConfig();
  await pass(60000);
  expect(happened).toEqual(['visitor']);
});

// The first request is made by start(), the second by _enterIn, because the launch timer marked
// the configuration as due. Three failed checks reach _enterIn without codepushNot, so that mark
// alone causes the repeat.
test.each([
  ['without hot updates', true],
  ['whose hot-update check fails', false],
])('a launch %s asks again for an install configuration that it gave up', async (_name, noHotUpdate) => {
  updateCheck.mockRejectedValue(new Error('down'));
  launch({noHotUpdate});
  await pass(2000);
  expect(ConfigServiceInfo.requestAppPage).toHaveBeenCalledTimes(2);
});

// A failed check is repeated at once, so all three fall within the same step of the clock. The key
// is read from storage anew for each.
test('uses the stored deployment key, and gives up the check after three errors', async () => {
  ExStorage.instance.setSSDValue(AppConfigPage, '{"pushkey":"stored-key","ver":"9"}');
  updateCheck.mockRejectedValue(new Error('down'));
  const {happened} = launch();
  await pass(2000);
  expect(updateCheck.mock.calls).toEqual([['stored-key'], ['stored-key'], ['stored-key']]);
  expect(happened).toEqual(['visitor']);
});

// The first report comes 7000 ms into the download, within its 8000, and starts a wait of 30000.
// The second, 29000 later, starts that wait again, so another 29000 pass quietly and the last 1000
// end it.
test('a download that stands still is given up, also after its beginning', async () => {
  let report = (_: number) => {};
  updateCheck.mockResolvedValue({
    description: '',
    label: 'v2',
    download: (onProgress) => {
      report = onProgress;
      return new Promise(() => {});
    },
  });
  const {happened} = launch();
  await pass(2000 + 7000);
  report(0.1);
  await pass(29000);
  report(0.2);
  await pass(29000);
  expect(happened).toEqual([]);
  await pass(1000);
  expect(happened).toEqual(['visitor', 'toast common_timeout']);
});

// Giving up clears the download field. When the promise resolves later, counts() is false and the
// method returns before install().
test('a download that was given up neither restarts the app nor starts it twice', async () => {
  const install = jest.fn(async () => {});
  let finish = (_: {install: () => Promise<void>}) => {};
  const update: RemoteUpdate = {
    description: '',
    label: 'v2',
    download: () => new Promise((resolve) => (finish = resolve)),
  };
  updateCheck.mockResolvedValue(update);
  const {happened} = launch();
  await pass(2000 + 8000);
  expect(happened).toEqual(['visitor', 'toast common_timeout']);
  finish({install});
  await pass(10);
  expect(install).not.toHaveBeenCalled();
  expect(happened).toEqual(['visitor', 'toast common_timeout']);
});

// Decryption yields no token here, so the session is cleared and no user request is sent.
test('a stored session that this build can’t read starts a visitor', async () => {
  const {happened} = launch({session: 'not enciphered', noHotUpdate: true});
  await pass(2000);
  expect(happened).toEqual(['forget session', 'toast auth_session_expired', 'visitor']);
  expect(userRequest).not.toHaveBeenCalled();
});

// The columns are the answer, the wait after the launch and the number of requests. Each answered
// failure waits 500 ms before it is counted, the third too, which makes 1500. Without any answer
// just the time limit of 15000 ends the wait, after a single request. A lost connection belongs to
// that group: its rejection is logged and the limit runs on.
test.each([
  ['the service refuses three times', () => Promise.resolve({code: 20006}), 1500, 3],
  ['the answers are broken', () => Promise.reject(new NetFailure('broken', true)), 1500, 3],
  ['the answers are empty', () => Promise.resolve(null), 1500, 3],
  ['the service never answers', () => new Promise<never>(() => {}), 15000, 1],
  ['the connection is lost', () => Promise.reject(new NetFailure('no network', false)), 15000, 1],
])('signs out when %s', async (_, answer, wait, tries) => {
  userRequest.mockImplementation(answer as never);
  const {happened} = launch({session: AESTool.encrypt('token'), noHotUpdate: true});
  await pass(2000 + wait - 1);
  expect(happened).not.toContain('sign out to Home');
  await pass(1);
  // Toasts are left out here because their text differs by case; the next check wants at least
  // one.
  expect(happened.filter((event) => !event.startsWith('toast'))).toEqual(['forget account', 'sign out to Home']);
  expect(happened).toContainEqual(expect.stringMatching(/^toast/));
  expect(userRequest).toHaveBeenCalledTimes(tries);
});

// The account changes 3000 ms into the wait. When the limit fires at 15000, isSameAccount() is
// false, so there is neither a sign-out nor a toast.
test('the wait for the stored session doesn’t end a session that was made since', async () => {
  userRequest.mockReturnValue(new Promise(() => {}));
  const {happened} = launch({session: AESTool.encrypt('token'), noHotUpdate: true});
  await pass(5000);
  changeAccount();
  await pass(60000);
  expect(happened).toEqual([]);
});

// The request never settles, so the prices can't have been waiting for it.
test('a stored session asks for the prices without waiting for the user’s record', async () => {
  userRequest.mockReturnValue(new Promise(() => {}));
  const {loadFirstPrices} = launch({session: AESTool.encrypt('token'), noHotUpdate: true});
  await pass(2000);
  expect(loadFirstPrices).toHaveBeenCalledTimes(1);
});

// The stored token changes while the request is under way. A renewed token isn't a change of
// account, so the reply still counts.
test('signs in with the stored session, which another tab may renew meanwhile', async () => {
  userRequest.mockImplementation(async () => {
    ExStorage.instance.setSSDValue('session', AESTool.encrypt('renewed'));
    return {code: 0, activated: 1} as never;
  });
  const {happened} = launch({session: AESTool.encrypt('token'), noHotUpdate: true});
  await pass(2000);
  expect(happened).toEqual(['signed in']);
});
