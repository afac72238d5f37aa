/*
 * Drives `KeyFormController` without rendering a form: a plain object stands for the view, mocks
 * stand for navigation, and the settings are those of the real exchange pages. `FakeHttp` records
 * the requests and gives the replies, either through a function set beforehand or by hand while a
 * request is open. The tests follow a key from typing or scanning through the local checks and the
 * risk notice to the request, and then to what its answer changes. The app model is shared by the
 * tests, so the setup puts back the parts they depend on.
 */
import {changeAccount} from '../core/accountGuard';
import {AppModel} from '../core/AppModel';
import {fillAppRegistry} from '../app/fillAppRegistry';
import {navigationRef} from '../core/navigation';
import {ZIVERI} from '../core/registry';
import {API} from '../model/VOApiKey';
import {NetManager} from '../net/NetManager';
import {ServerInterfaceManager} from '../net/ServerInterfaceManager';
import {FakeHttp, stateOf} from '../net/testing/fakeHttp';
import {botReply} from '../trades/testing';
import {Alert} from '../ui/Alert';
import {AlertEx} from '../ui/AlertEx';
import {Toast} from '../ui/Toast';
import {settings as binance} from './BinanceAPIEditPage';
import {settings as bybit} from './BybitAPIBindPage';
import {settings as gateio} from './GateioAPIEditPage';
import {emptyKeyForm, KeyFormController, type KeyFormState} from './KeyFormController';
import type {KeySettings} from './keySettings';
import {settings as krakenFutures} from './KrakenFutureAPIEditPage';
import {settings as krakenSpot} from './KrakenSpotAPIEditPage';
import {settings as kucoin} from './KucoinAPIEditPage';
import {settings as okx} from './OkexAPIBindPage';
import {showBindRiskNoticePanel} from './riskNotice/BindRiskNoticePanel';

// Jest lifts this above the imports, so the controller gets the mock as well.
jest.mock('./riskNotice/BindRiskNoticePanel', () => ({showBindRiskNoticePanel: jest.fn()}));

const notice = showBindRiskNoticePanel as jest.Mock;
/**
 * Stands for the app's root navigation, apart from the navigation that a form gets. The list of
 * keys and the guide are opened here.
 */
const root = {push: jest.fn(), navigate: jest.fn()};
let toasts: string[];

// `clearAllMocks` forgets calls but keeps implementations, so the notice is told again to accept.
// The lists kept by the managers and the own exchange would otherwise carry over from one test to
// the next.
beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  fillAppRegistry();
  FakeHttp.install();
  NetManager.ReqActionListCallFun = {};
  ServerInterfaceManager.ins._IPs = [];
  navigationRef.current = root as never;
  notice.mockResolvedValue('confirm');
  toasts = [];
  jest.spyOn(Toast, 'show').mockImplementation((text) => void toasts.push(text));
  // Taking an exchange calls this, which would go on to work that these tests don't cover.
  jest.spyOn(ZIVERI, 'SYNC_EXCHANGE_SYMBOLS').mockImplementation();
  AppModel.instance.AuthState.userInfo.api = '';
});

const keyOf = (fields: Partial<API>) => Object.assign(new API(), fields);

/**
 * Opens a form that passes the local checks as it stands, with a passphrase just where the
 * exchange has a label for one. `bound` is the key to be replaced.
 */
function openForm(settings: KeySettings, bound?: API) {
  const view = {
    state: {
      ...emptyKeyForm,
      apiKeyInput: 'public',
      secretKeyInput: 'secret',
      passphraseInput: settings.labels.passphrase ? 'phrase' : '',
    },
    // Applies a change at once and then runs the callback. The state object is replaced, so tests
    // must read `view.state` after the change and not hold on to an earlier one.
    change(part: Partial<KeyFormState>, applied?: () => void) {
      view.state = {...view.state, ...part};
      applied?.();
    },
    focus: jest.fn(),
  };
  const navigation = {navigate: jest.fn(), popToTop: jest.fn(), goBack: jest.fn(), isFocused: () => true};
  return {view, navigation, form: new KeyFormController(view, settings, navigation as never, bound)};
}

/**
 * Gives the same reply to whatever is requested from now on.
 */
const answer = (reply: object) => {
  FakeHttp.answer = () => reply;
};
/**
 * Keeps the requests that add or replace a key, as pairs of action and body. The match heeds case:
 * `addKey` counts, `available/key` doesn't.
 */
const sent = () =>
  FakeHttp.sent.filter(({url}) => url.endsWith('Key')).map((request) => [request.url.split('/').pop(), request.json]);

const pair = {apikey: 'public', secretkey: 'secret'};

// Futures keys go out without a `kind`, while spot keys carry 1; both name the exchange `kraken`.
test.each<[string, KeySettings, object]>([
  ['Binance', binance, {api: 'binance', ...pair}],
  ['Kraken spot', krakenSpot, {api: 'kraken', ...pair, kind: 1}],
  ['Kraken futures', krakenFutures, {api: 'kraken', ...pair}],
  ['KuCoin', kucoin, {api: 'kucoin', ...pair, passphrase: 'phrase'}],
])('%s keys are sent as that exchange wants them, new or in place of another', async (_, settings, body) => {
  answer({code: 0, api: settings.exchange});
  await openForm(settings).form.doConfirm();
  // The bound key lends its id alone: its `api` is `kraken_spot`, yet the body names the exchange
  // of the settings. An id of -1 below counts as no key, so that form adds.
  await openForm(settings, keyOf({id: 7, api: 'kraken_spot'})).form.doConfirm();
  await openForm(settings, keyOf({id: -1})).form.doConfirm();
  expect(sent()).toEqual([
    ['addKey', body],
    ['updateKey', {id: 7, ...body}],
    ['addKey', body],
  ]);
});

test('a bound key makes its exchange the own one and leads to the list of keys', async () => {
  answer({code: 0, api: 'kraken'});
  const {form, navigation} = openForm(krakenSpot);
  await form.doConfirm();
  // `gotoAPIManagered` waits 100 ms between `popToTop` and the push.
  jest.advanceTimersByTime(100);
  expect(AppModel.instance.AuthState.userInfo.api).toBe('kraken');
  expect(navigation.popToTop).toHaveBeenCalled();
  expect(root.push).toHaveBeenCalledWith('APIManagered');
  expect(ZIVERI.SYNC_EXCHANGE_SYMBOLS).toHaveBeenCalled();
  expect(toasts).toEqual(['Binding completed']);
});

test('nothing is sent before the notice is accepted, nor twice at a time', async () => {
  // Holds for the first confirmation; the second falls back to the accepting answer of the setup.
  notice.mockResolvedValueOnce(undefined);
  const {form, view} = openForm(binance);
  await form.doConfirm();
  expect(sent()).toEqual([]);

  const first = form.doConfirm();
  // Two turns of the promise queue let the accepted notice through and the request out. The
  // request itself stays open, as no reply is set.
  await Promise.resolve();
  await Promise.resolve();
  expect(view.state.dataLoading).toBe(true);
  await form.doConfirm();
  expect(sent()).toHaveLength(1);
  // A refusal ends the loading state but keeps what was typed, so the person can correct it.
  FakeHttp.last.reply({code: 30004});
  await first;
  expect(view.state).toMatchObject({dataLoading: false, apiKeyInput: 'public', secretKeyInput: 'secret'});
});

test("an answer that comes after another person's sign-in changes nothing", async () => {
  const {AuthState} = AppModel.instance;
  const {form, navigation} = openForm(binance);
  const sending = form.doConfirm();
  // Lets the form get as far as its request before the account changes.
  await stateOf(sending);
  changeAccount();
  AuthState.parseLoginInfo({id: 99, api: 'ok'});
  FakeHttp.last.reply({code: 0, api: 'binance'});
  // The promise of the former account stays pending, so its state is asked for; awaiting it would
  // hang the test.
  expect([await stateOf(sending), AuthState.userInfo.api, toasts]).toEqual(['pending', 'ok', []]);
  expect(navigation.popToTop).not.toHaveBeenCalled();
});

// The order of the checks shows where two faults meet: with both fields empty the key is asked for
// first, and equal keys are told before a missing passphrase. The secret `public` equals the key
// that `openForm` fills in.
test.each<[string, KeySettings, Partial<KeyFormState>, string, string]>([
  ['no key', binance, {apiKeyInput: '', secretKeyInput: ''}, 'apiKey', 'Please enter API Key'],
  ['no secret', gateio, {secretKeyInput: ''}, 'secretKey', 'Please enter Secret'],
  [
    'twice the same',
    okx,
    {secretKeyInput: 'public', passphraseInput: ''},
    'secretKey',
    "API Key and Secret Key can't be the same",
  ],
  ['no passphrase', okx, {passphraseInput: ''}, 'passphrase', 'Please enter Passphrase'],
])('%s is refused at its field', async (_, settings, typed, field, text) => {
  const {form, view} = openForm(settings);
  view.change(typed);
  await form.doConfirm();
  expect(view.focus).toHaveBeenCalledWith(field);
  expect(toasts).toEqual([text]);
  expect(notice).not.toHaveBeenCalled();
});

const LACKS = 'or insufficient permissions, please authorize spot and futures trading permissions';

// One code can have two meanings: 30042 blames the passphrase at an exchange that has one, and the
// key at one that hasn't.
test.each<[KeySettings, number, string]>([
  [okx, 30042, 'Incorrect Passphrase'],
  [bybit, 30042, 'Incorrect API Key'],
  [okx, 30043, 'Invalid IP address'],
  [gateio, 30004, 'Key already exists'],
  [gateio, 30001, `Invalid Key ${LACKS}`],
])('a refusal is told in the words of its cause: %#', async (settings, code, text) => {
  answer({code});
  await openForm(settings).form.doConfirm();
  expect(toasts).toEqual([text]);
});

test('a Binance key that lacks permissions is explained, with a way to the guide', async () => {
  // `confirm` stands for the button that opens the guide, hence the `WebView` route below.
  const help = jest.spyOn(AlertEx, 'ShowHelpTips').mockResolvedValue('confirm');
  answer({code: 30001});
  await openForm(binance).form.doConfirm();
  expect(help).toHaveBeenCalledWith(`Invalid API Key ${LACKS}`, 'Tips', 'Check', true);
  expect(root.navigate).toHaveBeenCalledWith('WebView', {url: expect.stringMatching(/\?time=\d+$/)});
  expect(toasts).toEqual([]);
});

// The last column is the code in the reply to the key request; undefined makes a reply without a
// code, which leaves the outcome open.
test.each([
  ['new', undefined, 0],
  ['replaced', keyOf({id: 7}), 0],
  ['unconfirmed', keyOf({id: 7}), undefined],
])('bots that rest for want of a valid key go on with a %s one', async (_, bound, code) => {
  jest.spyOn(Alert, 'alert').mockResolvedValue('confirm');
  const data = [botReply({id: 1, state: 103}), botReply({id: 2, state: 102})];
  // Bodies of the question about usable keys and of the order to the bots, in the order they were
  // sent.
  const asked = () => FakeHttp.sent.filter(({url}) => /available\/key|robot\/pause/.test(url)).map(({json}) => json);
  FakeHttp.answer = (request) => {
    if (request.url.endsWith('Key')) return {code};
    // The first question gets no answer.
    return request.url.endsWith('available/key') && asked().length === 1
      ? void request.loseConnection()
      : {code: 0, data};
  };
  await openForm(binance, bound).form.doConfirm();
  // The async variant also settles promises between timers, which the repeated question needs.
  await jest.advanceTimersByTimeAsync(60_000);
  // The lost question, its repetition, then the order for bot 1. Bot 2 has state 102 instead of
  // 103 and is left alone.
  expect(asked()).toEqual([{}, {}, {ids: [1], enable: 0}]);
});

// Holds for a new key and a replaced one: one alert, no toast, and a form that can be used again.
test.each([undefined, keyOf({id: 7})])('without an answer the key may be bound, which is told once', async (bound) => {
  const told = jest.spyOn(Alert, 'alert').mockResolvedValue('confirm');
  FakeHttp.answer = (request) => void request.loseConnection();
  const {form, view} = openForm(binance, bound);
  await form.doConfirm();
  expect([told.mock.calls.length, told.mock.lastCall![0]!.message, toasts]).toEqual([
    1,
    expect.stringContaining('Check your API keys'),
    [],
  ]);
  expect(view.state.dataLoading).toBe(false);
});

test('a key that is bound after its form was left leads nowhere', async () => {
  const {form, navigation} = openForm(binance);
  const sending = form.doConfirm();
  await stateOf(sending);
  // Closing the form drops the navigation but not the result: the exchange is still taken and the
  // toast still shown.
  form.close();
  FakeHttp.last.reply({code: 0, api: 'binance'});
  await sending;
  expect([AppModel.instance.AuthState.userInfo.api, toasts]).toEqual(['binance', ['Binding completed']]);
  expect(navigation.popToTop).not.toHaveBeenCalled();
});

// The form starts with `public`, so an empty result means that an unusable scan clears the old
// key. A secret in the scanned text is ignored.
test.each([
  ['{"apiKey":"scanned","secretKey":"other"}', 'scanned'],
  ['{"secretKey":"other"}', ''],
  ['{"apiKey":5}', ''],
  ['null', ''],
  ['bare key', ''],
])('the scanned text %s gives the key %j', (text, key) => {
  const {form, view, navigation} = openForm(binance);
  form.__scan('apiKey');
  // `setParams` is the callback that the scanner page calls with its result.
  const [route, {setParams}] = navigation.navigate.mock.calls[0];
  setParams({result: text});
  expect([route, view.state.apiKeyInput, view.state.secretKeyInput]).toEqual(['Scanner', key, 'secret']);
  expect(view.focus.mock.calls).toEqual(key ? [] : [['apiKey']]);
});

// Blanks inside a key go as well. The passphrase keeps its spaces and line break, but loses the
// zero-width space.
test('a pasted key loses the blanks around it, a passphrase keeps its own', () => {
  const {form, view} = openForm(okx);
  for (const field of ['apiKey', 'secretKey', 'passphrase'] as const) form.enter(field, ' my \u200bkey\n');
  const {apiKeyInput, secretKeyInput, passphraseInput} = view.state;
  expect([apiKeyInput, secretKeyInput, passphraseInput]).toEqual(['mykey', 'mykey', ' my key\n']);
});

test.each([
  [binance, '10.0.0.1 10.0.0.2'],
  [gateio, '10.0.0.1,10.0.0.2'],
])('the trusted addresses are written as the exchange takes them', async (settings, text) => {
  answer({code: 0, IPs: ['10.0.0.1', '10.0.0.2']});
  const {form} = openForm(settings);
  // `getIps` formats what this has fetched, joined by a space or a comma according to the
  // settings.
  await form.loadingData();
  expect(form.getIps()).toBe(text);
});
