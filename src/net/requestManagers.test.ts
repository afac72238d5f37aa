/*
 * Runs the request managers against a fake HTTP layer and a small model put into the registry. A
 * test chooses how requests are answered, calls a manager method and then checks the request sent,
 * the record it resolves with, the model and the messages shown. Messages land in the shared list
 * `shown`, in order, so a test can prove silence as well as speech. The setup before each test
 * renews the model and clears what the managers and mocks keep between calls.
 */
import {changeAccount} from '../core/accountGuard';
import {fillRegistry} from '../core/registry';
import type {Registry} from '../core/registry';
import {AuthModelState} from '../model/AuthModelState';
import {BotModelState} from '../model/BotModelState';
import {MyModelState} from '../model/MyModelState';
import {VOStrategy} from '../model/VOStrategy';
import {NetManager} from './NetManager';
import {ServerInterfaceManager} from './ServerInterfaceManager';
import {FakeHttp, stateOf} from './testing/fakeHttp';
import {WebInterfaceManager} from './WebInterfaceManager';

// Jest moves this call above the imports, so the managers load with the replacement. A refusal's
// text then carries its code, as in 'errorcode.30007'.
jest.mock('../i18n/lookup', () => ({errorText: (code: number) => `errorcode.${code}`}));

const shown: string[] = [];
const dialogs = {__UNABLE_TO_REGISTER: jest.fn()};
const dispatch = jest.fn();
let model: {AuthState: AuthModelState; BotModelState: BotModelState; MyModelState: MyModelState; apiUrl: string};

beforeEach(() => {
  FakeHttp.install();
  shown.length = 0;
  // Clears the recorded calls only; the mocks stay the same functions, so the registry can be
  // given them again.
  jest.clearAllMocks();
  model = {
    AuthState: new AuthModelState(),
    BotModelState: new BotModelState(),
    MyModelState: new MyModelState(),
    apiUrl: 'https://service.test/',
  };
  model.AuthState.userInfo.api = 'bybit';
  fillRegistry({
    NIM_APPMODEL: model,
    NIM_ERRORHANDLEMANAGER: dialogs,
    // Gives back the key itself, so expected messages don't depend on a language.
    LANAGER_STR: (key: string) => key,
    Toast: {show: (text: string) => shown.push(text), hidden: jest.fn()},
    store: {dispatch},
  } as unknown as Partial<Registry>);
  // The managers are loaded once for all these tests, so their counters and callbacks would carry
  // over.
  NetManager.ReqActionListCallFun = {};
  WebInterfaceManager.errorCount = 0;
});

const replyWith = (reply: object) => {
  FakeHttp.answer = () => reply;
};

const failBy = (how: 'loseConnection' | 'reply') => {
  // 'reply' is an answer of status 500 without content, 'loseConnection' no answer at all. The
  // robot list treats the two differently.
  FakeHttp.answer = (request) => void (how === 'reply' ? request.reply('', 500) : request.loseConnection());
};

test.each<[string, () => unknown, string, object]>([
  ['getRobots', () => WebInterfaceManager.getRobots(), 'v2/t/a/robot/list', {playerId: 0, exchange: 'bybit'}],
  ['getRobotPause', () => WebInterfaceManager.getRobotPause([7], 1), 'v2/t/a/robot/pause', {ids: [7], enable: 1}],
  [
    'withdrawAndStop',
    () => WebInterfaceManager.withdrawAndStop([7], false, true),
    'v2/t/a/robot/withdraw/stop',
    {ids: [7], remain: false, onlySell: true},
  ],
  ['getAuthCode by mail', () => WebInterfaceManager.getAuthCode('a@b.c'), 'mailCode', {mail: 'a@b.c'}],
  ['getAuthCode by phone', () => WebInterfaceManager.getAuthCode('123'), 'authCode', {phone: '123'}],
  [
    'getAddKey without a passphrase',
    () => WebInterfaceManager.getAddKey('public', 'secret', 'bybit'),
    'v1/addKey',
    {api: 'bybit', apikey: 'public', secretkey: 'secret'},
  ],
  [
    'getProfit',
    () => WebInterfaceManager.getProfit(),
    'v1/profit',
    {exchange: 'bybit', timeOffset: new Date().getTimezoneOffset(), from_time: 0},
  ],
  [
    'getSymbolsPrice',
    () => ServerInterfaceManager.getSymbolsPrice(['BTCUSDT'], 0, false),
    'v1/t/na/symbolsPrice',
    {exchange: 'bybit', kl: 42, interval: '4h', future: false, symbols: ['BTCUSDT']},
  ],
])('%s sends its body', (_name, send, path, body) => {
  // Nothing is awaited before the checks: these methods must send their request during the call
  // itself.
  void send();
  expect(FakeHttp.last.url).toBe('https://service.test/' + path);
  expect(FakeHttp.last.json).toEqual(body);
});

test('a bot is created on the bound exchange', () => {
  const strategy = new VOStrategy();
  // Differs from the user's 'bybit' on purpose, so the test fails if the strategy's own exchange
  // is sent.
  strategy.exchange = 'binance';
  void WebInterfaceManager.getCreateRobot(strategy);
  expect(FakeHttp.last.json).toMatchObject({exchange: 'bybit', _className: 'VOStrategy'});
});

test('a refusal and a failed request are shown, and resolve', async () => {
  replyWith({code: 30007});
  expect(await WebInterfaceManager.getActiveKey(1)).toEqual({code: 30007});
  failBy('loseConnection');
  // Without an answer there is no code from the service, and the record has -1 instead of
  // rejecting.
  expect(await WebInterfaceManager.getActiveKey(1)).toEqual({code: -1});
  expect(shown).toEqual(['errorcode.30007', 'common_net_error']);
});

test('a success whose payload cannot be read is no success', async () => {
  // The service reports success, yet the caller must not see 0 when the payload was not taken
  // over.
  replyWith({code: 0});
  // There is no model state for notices here, so that taking the payload fails.
  expect((await WebInterfaceManager.getNotice(0, 1)).code).toBe(-1);
  expect(shown).toEqual(['common_net_error']);
});

test('binding a key stays silent unless asked, and tells the store', async () => {
  replyWith({code: 30041});
  expect((await WebInterfaceManager.getAddKey('public', 'secret', 'ok')).code).toBe(30041);
  failBy('reply');
  await WebInterfaceManager.getAddKey('public', 'secret', 'ok');
  expect(shown).toEqual([]);
  // The sixth argument asks for messages; the same failure was silent without it.
  await WebInterfaceManager.getAddKey('public', 'secret', 'ok', undefined, undefined, true);
  expect(shown).toEqual(['common_net_error']);
  replyWith({code: 0, api: 'ok'});
  await WebInterfaceManager.getAddKey('public', 'secret', 'ok');
  // The first dispatch since the setup, so one made by the refusal or the failures above would
  // turn up here.
  expect(dispatch.mock.calls[0][0].payload).toBe('ok');
});

test('a mail address that cannot be reached has its own text', async () => {
  replyWith({code: 20012});
  await WebInterfaceManager.getAuthCode('a@b.c');
  // The same code for a phone number gets the general text, so the address decides and not the
  // code alone.
  await WebInterfaceManager.getAuthCode('123');
  expect(shown).toEqual(['auth_send_email_invalid', 'errorcode.20012']);
});

test('the robot list speaks at the seventh failure in a row, and never without an answer', async () => {
  const poll = async (times: number) => {
    for (let i = 0; i < times; i++) await WebInterfaceManager.getRobots();
  };
  failBy('loseConnection');
  // Twenty lost connections count for nothing: six answered failures after them are still silent,
  // and the seventh speaks.
  await poll(20);
  failBy('reply');
  await poll(6);
  expect(shown).toEqual([]);
  await poll(1);
  expect(shown).toEqual(['common_net_error']);
  await poll(6);
  replyWith({code: 5});
  await poll(1);
  // Six failures since the message make 6, so the message has started the count anew. The refusal
  // after them is shown at once and leaves the count alone.
  expect(WebInterfaceManager.errorCount).toBe(6);
  // A success ends the row even with null as its data; otherwise the next failure would be the
  // seventh.
  replyWith({code: 0, data: null});
  await poll(1);
  failBy('reply');
  await poll(6);
  expect(shown).toEqual(['common_net_error', 'errorcode.5']);
});

test("another player's robots are not the user's", async () => {
  replyWith({code: 0, data: [{id: 3, symbol: 'BTCUSDT', strategy: {kind: 101}}]});
  const mine = await WebInterfaceManager.getRobots();
  replyWith({code: 0, data: []});
  expect((await WebInterfaceManager.getRobots(8)).tradingPairData).toEqual([]);
  // Compares identity: the list of player 8 is handed to the caller, while the model keeps the
  // very array of the user's own request.
  expect(model.BotModelState.myRobots).toBe(mine.tradingPairData);
});

test('what one account asked for is not handed to the next', async () => {
  const answers = [WebInterfaceManager.getRobots(), WebInterfaceManager.getAssets(), WebInterfaceManager.getApiKeys()];
  changeAccount();
  // The replies come after the change of account and hold data that would fill the model if they
  // were delivered.
  for (const request of FakeHttp.sent) request.reply({code: 0, usdt: 900, data: [{id: 1}]});
  // A race settles with the first of its promises, so 'pending' proves that none of the three has
  // settled, not even by rejecting.
  expect(await stateOf(Promise.race(answers))).toBe('pending');
  expect(model).toMatchObject({
    AuthState: {myAssets: {usdt: 0}},
    BotModelState: {myRobots: []},
    MyModelState: {APIList: []},
  });
  expect(shown).toEqual([]);
});

test('a refusal empties the catalogue, a failed request leaves it', async () => {
  const HomeState = {strategyList: [], parseStrategyList: jest.fn()};
  Object.assign(model, {HomeState});
  failBy('reply');
  await WebInterfaceManager.getStrategies();
  replyWith({code: 7});
  await WebInterfaceManager.getStrategies();
  // One call, with the refusal: the failed request before it never reached the catalogue.
  expect(HomeState.parseStrategyList.mock.calls).toEqual([[{code: 7}]]);
  expect(shown).toEqual(['common_net_error', 'errorcode.7']);
});

describe('the assets', () => {
  test('are not asked for without an exchange', async () => {
    model.AuthState.userInfo.api = '';
    expect((await WebInterfaceManager.getAssets()).code).toBe(540012);
    // The code above is therefore made on the spot, without asking the service.
    expect(FakeHttp.sent).toEqual([]);
  });

  test.each<[string, () => void, number, string[]]>([
    ['are kept', () => replyWith({code: 0, usdt: 12}), 0, []],
    ['of an account without a key pass in silence', () => replyWith({code: 30003}), 30003, []],
    ['refused', () => replyWith({code: 7}), 7, ['errorcode.7']],
    ['not reached', () => failBy('loseConnection'), 99999, ['common_net_error']],
  ])('%s', async (_name, prepare, code, messages) => {
    // Runs here and not in the table, which is built before the setup has installed the fake.
    prepare();
    const assets = await WebInterfaceManager.getAssets();
    expect(assets.code).toBe(code);
    // Only a success is the model's own record; the others resolve with a separate one and leave
    // the known assets alone.
    expect(assets === model.AuthState.myAssets).toBe(code === 0);
    expect(shown).toEqual(messages);
  });
});

test('signing in keeps the session; a region refused gets its dialog, a second step no message', async () => {
  replyWith({code: 0, id: 5, session: 'token', nickname: null});
  const {userInfo} = await WebInterfaceManager.loginByName({mail: 'a@b.c'});
  // The null nickname of the reply has become an empty text, so readers get a string.
  expect(userInfo).toMatchObject({id: 5, nickname: ''});
  expect(NetManager.cookie).toBe('token');
  replyWith({code: 21014});
  await WebInterfaceManager.loginByName({});
  replyWith({code: 20101});
  await WebInterfaceManager.loginByName({});
  await ServerInterfaceManager.getTwiceAuthLogin({});
  expect(shown).toEqual([]);
  // 20101 is answered twice, once to each step of signing in, and opens the dialog both times;
  // 21014 passes without dialog or message.
  expect(dialogs.__UNABLE_TO_REGISTER).toHaveBeenCalledTimes(2);
});

test('a reply without a code satisfies support, but not supports', async () => {
  replyWith({price: 1});
  expect(await WebInterfaceManager.support('BTCUSDT')).toEqual({price: 1});
  // Rejects with the reply itself, not with an Error.
  await expect(WebInterfaceManager.supports(['BTCUSDT'])).rejects.toEqual({price: 1});
});

test('the addresses of the service are asked once', async () => {
  replyWith({code: 0, IPs: ['10.0.0.1', '10.0.0.2']});
  await ServerInterfaceManager.proxies();
  expect(await ServerInterfaceManager.proxies()).toEqual({code: 0, IPs: ['10.0.0.1', '10.0.0.2']});
  // The second call is served from what the first one kept.
  expect(FakeHttp.sent).toHaveLength(1);
  expect(ServerInterfaceManager.ins.getIps('\n')).toBe('10.0.0.1\n10.0.0.2');
});

test('an unbound key is silent for the risk level, and invalid', async () => {
  replyWith({code: 30001});
  expect(await ServerInterfaceManager.getRisk()).toEqual({code: 30001});
  // True means that the key is invalid, contrary to what the method's name suggests.
  expect(await ServerInterfaceManager.checkAPIBindingValidity()).toBe(true);
  expect(shown).toEqual([]);
  replyWith({code: 0, data: {level: 2}});
  await ServerInterfaceManager.getRisk();
  expect(ServerInterfaceManager.ins.currRiskLv).toBe(2);
});

test('a damaged reply neither declares the key invalid nor changes the time zone', async () => {
  replyWith({});
  await expect(ServerInterfaceManager.checkAPIBindingValidity()).rejects.toThrow('common_net_error');
  // The good zone comes first, so that a number or a name without an offset would overwrite it if
  // it were accepted.
  for (const zone_name of ['UTC+8', 8, 'Paris']) {
    replyWith({code: 0, zone_name});
    await ServerInterfaceManager.timezoneGet();
  }
  expect(ServerInterfaceManager.ins.TimeZone).toBe('UTC+8');
});

test('a failed back-test keeps the code of -1', async () => {
  replyWith({code: 0, simulate: {orders: [{ID: 1}]}});
  expect(await ServerInterfaceManager.getBackTest('simulate/dkama', {})).toMatchObject({
    code: 0,
    data: {orders: [{ID: 1}]},
  });
  replyWith({code: 9});
  // The 9 reaches the user as a message only; the caller's record stays as it was created.
  expect((await ServerInterfaceManager.getBackTest('simulate/dkama', {})).code).toBe(-1);
  expect(shown).toEqual(['errorcode.9']);
});
