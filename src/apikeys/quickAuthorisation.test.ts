/*
 * Tests how a key is made by way of the exchange: the service gives a guard and an address, the
 * person leaves the app for the exchange, and at the return the service is asked once whether
 * there is a key. The tests send the app states in by hand, since the question hangs on leaving
 * first and coming back after. Replies, toasts and the mocks are shared by the tests, so they are
 * set anew before each one, and a test changes the replies before it starts.
 */
import {AppModel} from '../core/AppModel';
import {fillAppRegistry} from '../app/fillAppRegistry';
import {navigationRef} from '../core/navigation';
import {ZIVERI} from '../core/registry';
import {settings} from '../platform/settings';
import type {PlatformApi} from '../core/tables/platformApi';
import {NetManager} from '../net/NetManager';
import {FakeHttp, stateOf} from '../net/testing/fakeHttp';
import type {ForegroundState} from '../platform/appState';
import {openURL} from '../platform/linking';
import {okxModule} from '../platform/okxAuth';
import {Toast} from '../ui/Toast';
import {mayOpen, QuickAuthorisation} from './QuickAuthorisation';

// The notice is accepted at once, so that doConfirm goes straight on to the service.
jest.mock('./riskNotice/BindRiskNoticePanel', () => ({showBindRiskNoticePanel: async () => 'confirm'}));
jest.mock('../platform/linking', () => ({openURL: jest.fn(async () => true)}));
jest.mock('../platform/okxAuth', () => ({okxModule: jest.fn()}));

const signIn = jest.fn();
const navigate = jest.fn();
let toasts: string[];
/**
 * What the service answers, by the last part of the request's address.
 */
let replies: Record<string, object>;

beforeEach(() => {
  // This forgets the calls but keeps the implementations, so openURL goes on resolving to true.
  jest.clearAllMocks();
  fillAppRegistry();
  FakeHttp.install();
  NetManager.ReqActionListCallFun = {};
  replies = {state: {code: 0, state: 'guard', url: 'https://exchange.test/allow'}, code: {code: -1}};
  // An address that ends in 'fast/code' gets the reply under 'code'. For other endings the lookup
  // gives undefined, and the request stays open.
  FakeHttp.answer = ({url}) => replies[url.split('/').pop()!];
  navigationRef.current = {navigate} as never;
  toasts = [];
  jest.spyOn(Toast, 'show').mockImplementation((text) => void toasts.push(text));
  jest.spyOn(ZIVERI, 'SYNC_EXCHANGE_SYMBOLS').mockImplementation();
  signIn.mockResolvedValue(undefined);
  jest.mocked(okxModule).mockReturnValue({signin: signIn});
  AppModel.instance.CommonState.parseExchange([]);
});

/**
 * Goes through a whole start, checks that the spinner was turned on once and off once, and gives a
 * function that feeds in app states one after another, each awaited before the next.
 */
async function start(exchange: PlatformApi) {
  const loading = jest.fn();
  const authorisation = new QuickAuthorisation(exchange, loading);
  await authorisation.doConfirm();
  expect(loading.mock.calls).toEqual([[true], [false]]);
  return async (...states: ForegroundState[]) => {
    for (const state of states) await authorisation.handleAppStateChange(state);
  };
}
const questions = () => FakeHttp.sent.filter(({url}) => url.endsWith('fast/code')).length;

// The second return on Android and the brief 'inactive' on iOS must not ask again. A mere 'active'
// without leaving asks nothing.
test.each<[string, ForegroundState[], number]>([
  ['Android', ['background', 'active', 'background', 'active'], 1],
  ['iOS', ['inactive', 'background', 'active', 'inactive', 'active'], 1],
  ['someone who stays', ['active'], 0],
])('each start is asked about once, at the return: %s', async (_, states, times) => {
  const pass = await start('bybit');
  expect(openURL).toHaveBeenCalledWith('https://exchange.test/allow', ['https']);
  await pass(...states);
  expect(questions()).toBe(times);
  expect(toasts).toEqual([]);
});

test('leaving again before the answer brings no second question', async () => {
  const pass = await start('bybit');
  // From here on requests stay open, so the app can leave and return while the question is under
  // way.
  FakeHttp.answer = () => undefined;
  const first = pass('background', 'active');
  await pass('background');
  const second = pass('active');
  // Gives the second return a turn, so that a question it wrongly sent would be counted before the
  // reply.
  await Promise.resolve();
  FakeHttp.last.reply({code: -1});
  await Promise.all([first, second]);
  expect(questions()).toBe(1);
});

// The panel closes while the guard is still being fetched. The reply that comes afterwards holds a
// good address, and it must not be opened all the same.
test('whoever has left the panel is not sent to the exchange', async () => {
  FakeHttp.answer = () => undefined;
  const authorisation = new QuickAuthorisation('bybit' as PlatformApi, () => {});
  const starting = authorisation.doConfirm();
  await stateOf(starting);
  authorisation.close();
  FakeHttp.last.reply(replies.state!);
  await starting;
  expect(openURL).not.toHaveBeenCalled();
});

// Success has to set the person's exchange, lead to the list of keys, tell of it once and load the
// robots again.
test('a key that the exchange made is taken over', async () => {
  replies.code = {code: 0};
  await (
    await start('bitget')
  )('background', 'active');
  expect(AppModel.instance.AuthState.userInfo.api).toBe('bitget');
  expect(navigate.mock.calls[0][0]).toBe('APIManagered');
  expect(toasts).toEqual(['Binding completed']);
  // The bots that rest for want of it go on.
  expect(FakeHttp.last.url).toMatch(/robot\/list$/);
});

test('OKX gets the guard of the service, and its refusal is told with its code', async () => {
  replies.code = {code: 30001};
  await (
    await start('ok')
  )('background', 'active');
  expect(signIn).toHaveBeenCalledWith(expect.objectContaining({state: 'guard', scope: 'fast_api'}));
  expect(toasts).toEqual(['Creating OKX API failed. Please contact customer service\n(Error Code:30001)']);
});

// A guard counts only with code 0 and a state: the first case lacks the state, the second has one
// with an error code, the third has neither. Leaving and returning afterwards asks nothing, and
// the message may not show an unfilled placeholder.
test.each([{code: 0}, {code: 30009, state: 'guard'}, {}])(
  'without a valid guard nobody is sent to OKX: %j',
  async (reply) => {
    replies.state = reply;
    await (
      await start('ok')
    )('background', 'active');
    expect(signIn).not.toHaveBeenCalled();
    expect(toasts).toEqual([expect.not.stringMatching(/errorcode|%s/)]);
    expect(questions()).toBe(0);
  },
);

// Each case makes the person leave in its own way; the return that follows must then ask exactly
// once.
test.each<[string, (authorisation: QuickAuthorisation) => Promise<void>]>([
  [
    'follows a failed one',
    async (authorisation) => {
      // Only the first sign-in fails. The second falls back to the resolved value from the setup,
      // so the failure must not block the new start.
      signIn.mockRejectedValueOnce(new Error('Cancelled'));
      await authorisation.doConfirm();
      await authorisation.doConfirm();
      await authorisation.handleAppStateChange('background');
    },
  ],
  [
    'succeeds when the app has left the foreground already',
    async (authorisation) => {
      // Here 'background' arrives while the sign-in is still running, before doConfirm has ended,
      // and must count as leaving.
      signIn.mockImplementationOnce(() => authorisation.handleAppStateChange('background'));
      await authorisation.doConfirm();
    },
  ],
])('a start that %s is asked about too', async (_, leave) => {
  const authorisation = new QuickAuthorisation('ok', jest.fn());
  await leave(authorisation);
  await authorisation.handleAppStateChange('active');
  expect(questions()).toBe(1);
});

test("with neither OKX's module nor its consent page, its site opens, or the reason is told", async () => {
  jest.mocked(okxModule).mockReturnValue(undefined);
  jest.replaceProperty(settings, 'okxAuthUrl', '');
  await start('ok');
  expect(toasts).toEqual([expect.stringMatching(/^Quick authorization is not available/)]);
  // The exchange's address is known from here on, so the second start opens the site. The toast
  // count stays at 1, and the return asks nothing, because no guard was handed to the site.
  AppModel.instance.CommonState.parseExchange([{name: 'ok', url: 'https://ok.test'}] as never);
  await (
    await start('ok')
  )('background', 'active');
  expect(openURL).toHaveBeenCalledWith('https://ok.test');
  expect([toasts.length, questions()]).toEqual([1, 0]);
});

// For Bybit, https and its own app scheme pass. Plain http is refused in capitals too, and so are
// an address without a scheme, another exchange's app and schemes such as mailto.
test.each([
  ['https://exchange.test', true],
  ['bybitapp://oauth?x=1', true],
  ['HTTP://exchange.test', false],
  ['//exchange.test', false],
  ['bitget://oauth?x=1', false],
  ['market://details?id=x', false],
  ['mailto:a@b.test', false],
])('a release sends people to %s: %s', (url, allowed) => {
  jest.replaceProperty(settings, 'isRelease', true);
  expect(mayOpen(url, 'bybit')).toBe(allowed);
});
