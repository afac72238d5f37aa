/*
 * Runs switchAccount against a fake service, a fake sensor and fake timers, and checks whose
 * session is in force afterwards. The cases cover acceptance, refusal, failed requests, a failed
 * biometric check and a page that was left. The setup always ends with the second account signed
 * in, and the tests try to move to the first.
 */
import {AccountsManage} from '../../core/AccountsManage';
import {sensor} from '../../auth/testing';
import {ExEventEmitter} from '../../core/ExEventEmitter';
import {ExStorage} from '../../core/ExStorage';
import {fillAppRegistry} from '../../app/fillAppRegistry';
import {navigationRef, type RootNavigation} from '../../core/navigation';
import {NIM_APPMODEL} from '../../core/registry';
import {LOGIN_TYPE} from '../../core/tables/enums';
import {NetManager} from '../../net/NetManager';
import {FakeHttp} from '../../net/testing/fakeHttp';
import {switchAccount} from './switchAccount';

// Jest lifts this call above the imports, so switchAccount already loads with the mock.
jest.mock('../../platform/biometrics');

const USER = 'v2/as/auth/account/user';
/**
 * Filters the sent requests anew at each call, so it must be called after the step it is to check.
 */
const asked = () => FakeHttp.sent.filter(({url}) => url.endsWith(USER));
const storedSession = () => ExStorage.instance.getSSDValue('session');

/** Two accounts signed in on this device; the second one is the current. */
beforeEach(async () => {
  jest.useFakeTimers();
  fillAppRegistry();
  await ExStorage.instance.init();
  NIM_APPMODEL.setApiUrl('https://service.test/');
  FakeHttp.install();
  sensor('touch', 'ok');
  // The cookie is set before the account is saved, because the saved entry takes its session from
  // it. The order of names matters too: the last one leaves its cookie in force.
  for (const name of ['first', 'second']) {
    NetManager.setCookie(`${name}-session`);
    AccountsManage.setUserItem({ownInvite: name, nickname: name});
  }
  NIM_APPMODEL.AuthState.parseLoginInfo({id: 2, ownInvite: 'second'});
});

afterEach(() => jest.useRealTimers());

const saved = (ID: string) => AccountsManage.getAccounts().find((account) => account.ID === ID)!;
const toFirst = async () => {
  // The promise can't be awaited straight away: the pauses between tries run on fake timers and
  // would never end. Three pauses of 0.5 seconds make 1.5, well within the 5 seconds advanced
  // here.
  const done = switchAccount(saved('first'), {});
  await jest.advanceTimersByTimeAsync(5000);
  await done;
};

test('the saved session takes over once the service has accepted it', async () => {
  const cleared = jest.fn();
  ExEventEmitter.addListener(LOGIN_TYPE.SWITCH_ACCOUNT, cleared);
  FakeHttp.answer = ({url}) => (url.endsWith(USER) ? {code: 0, id: 1, ownInvite: 'first'} : undefined);
  await toFirst();
  expect(asked()[0]!.headers.Authorization).toBe('Bearer first-session');
  expect(NetManager.cookie).toBe('first-session');
  expect(NIM_APPMODEL.AuthState.userInfo.id).toBe(1);
  expect(cleared).toHaveBeenCalledTimes(1);
  // The account that signed in moves to the front; the setup had left 'second' there.
  expect(AccountsManage.getAccounts().map(({ID}) => ID)).toEqual(['first', 'second']);
});

test("the former account's keys and funds are not left to the next one", async () => {
  const {AuthState, MyModelState} = NIM_APPMODEL;
  // Gives the second account a key and funds first, as empty values at the end would otherwise
  // prove nothing.
  MyModelState.parseApiKeys({data: [{id: 5, api: 'binance', apikey: 'second-key', state: 1}]});
  AuthState.parseAssets({available: 900});
  FakeHttp.answer = ({url}) => (url.endsWith(USER) ? {code: 0, id: 1, ownInvite: 'first'} : undefined);
  await toFirst();
  expect([MyModelState.APIList, AuthState.myAssets.available]).toEqual([[], 0]);
});

// In each of these cases the request itself fails and brings no reply code, so it isn't counted as
// a refusal.
test.each([
  ['expired session', (request: FakeHttp) => request.reply('', 401)],
  ['broken service', (request: FakeHttp) => request.reply('', 500)],
  ['lost connection', (request: FakeHttp) => request.loseConnection()],
])('after an %s the person stays signed in as before', async (_, answer) => {
  const before = storedSession();
  const done = switchAccount(saved('first'), {});
  // Advancing by zero lets the pending promises run, so the request has been sent and can be
  // answered by hand.
  await jest.advanceTimersByTimeAsync(0);
  answer(asked()[0]!);
  await jest.advanceTimersByTimeAsync(5000);
  await done;
  // A failed request isn't tried again, unlike a refusal.
  expect(asked()).toHaveLength(1);
  expect([NetManager.cookie, storedSession()]).toEqual(['second-session', before]);
  expect(NIM_APPMODEL.isLogin).toBe(true);
});

test('whoever left the page meanwhile stays signed in as before', async () => {
  const done = switchAccount(saved('first'), {});
  await jest.advanceTimersByTimeAsync(0);
  // The shown screen changes between the tap and the reply, so even an accepted session is
  // dropped.
  navigationRef.current = {state: {routes: [{name: 'Home'}]}} as RootNavigation;
  asked()[0]!.reply({code: 0, id: 1, ownInvite: 'first'});
  await done;
  // Reset before the check, so that a failing expectation can't leave the reference to later
  // tests.
  navigationRef.current = null;
  expect(NetManager.cookie).toBe('second-session');
});

test('a failed biometric check sends nothing', async () => {
  sensor('touch', 'cancelled');
  await toFirst();
  expect([asked(), NetManager.cookie]).toEqual([[], 'second-session']);
});

test('three refusals end signed out, with the account still listed', async () => {
  // The request succeeds but its code isn't OK, so the loop goes on: three requests, then the
  // sign-out.
  FakeHttp.answer = ({url}) => (url.endsWith(USER) ? {code: 20013} : undefined);
  await toFirst();
  expect(asked()).toHaveLength(3);
  expect([NetManager.cookie, storedSession(), NIM_APPMODEL.isLogin]).toEqual(['', '', false]);
  expect(saved('first')).toBeDefined();
});
