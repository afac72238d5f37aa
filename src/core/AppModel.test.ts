/*
 * Drives an AppModel through sign-ins, entries and changes of account, and checks what reaches the
 * navigation, the notices on screen, the model's states and the saved store. Requests end in
 * FakeHttp, which answers from `replies`, while the registry hands the model recorders for popups,
 * toasts and push messages. Each test gets a new model, emptied recorders and a fake clock that
 * moves through `pass`. The store is shared and the setup doesn't reset it, so a test has to put
 * in what it relies on.
 */
import {NetManager} from '../net/NetManager';
import {FakeHttp} from '../net/testing/fakeHttp';
import {changeAccount} from './accountGuard';
import {AppModel} from './AppModel';
import {ExStorage} from './ExStorage';
import {navigationRef} from './navigation';
import {fillRegistry} from './registry';
import {setUnReadids} from './store/slices/chat';
import {updateUser} from './store/slices/user';
import {persistor, store} from './store/store';

/**
 * Stands in the registry for the routing of push messages.
 */
const mockPushJump = jest.fn();
const nothing = async () => {};

/** Where the app went, in order. */
const went: unknown[][] = [];
const popups: string[] = [];
const toasts: string[] = [];
/**
 * The answer to each request for notices. It brings no list; the tests put their notices in
 * through `parseNotice`.
 */
const notices = {code: 0};
let model: AppModel;

/** The replies by the end of their path; the others stay away. */
const replies: Record<string, unknown> = {};

/**
 * Also lets promises settle, so `pass(0)` is enough for replies that come at once.
 */
const pass = (time: number) => jest.advanceTimersByTimeAsync(time);

// Writes out what the store still has queued for storage before the run ends.
afterAll(() => persistor.flush());

beforeEach(async () => {
  // A fixed noon in local time keeps the short waits of a test within one day, which matters for
  // what is counted by the day.
  jest.useFakeTimers({now: new Date(2026, 4, 10, 12)});
  jest.spyOn(console, 'log').mockImplementation(() => {});
  FakeHttp.install();
  // The first path that the address ends with wins. Without a match the result is undefined and
  // the request stays open, which tests use for replies still on their way.
  FakeHttp.answer = ({url}) => Object.entries(replies).find(([path]) => url.endsWith(path))?.[1];
  // Emptied in place, as the answer function above reads this very object. The lists below are
  // held by the recorders in the same way.
  for (const path of Object.keys(replies)) delete replies[path];
  for (const list of [went, popups, toasts]) list.length = 0;
  mockPushJump.mockClear();
  await ExStorage.instance.init();
  // Makes a recorder that notes the kind of move followed by its arguments, so one list shows the
  // order across all kinds.
  const go =
    (how: string) =>
    (...to: unknown[]) =>
      void went.push([how, ...to]);
  navigationRef.current = {
    state: undefined,
    navigate: go('navigate'),
    push: go('push'),
    popToTop: go('pop'),
    goBack: go('back'),
    canGoBack: () => false,
  };
  model = new AppModel();
  model.setApiUrl('https://service.test/');
  // The model is registered again for each test, otherwise code that looks it up would find the
  // one of the test before.
  fillRegistry({
    store,
    FEATURES: {
      loadFirstPrices: nothing,
      loadGuideVideos: nothing,
      loadNewFeedback: nothing,
      loadUnreadChats: nothing,
      delKey: nothing,
      openBoundKey: nothing,
      pushJump: mockPushJump,
    },
    NIM_APPMODEL: model,
    NIM_NETMANAGER: NetManager,
    LANAGER_STR: ((key: string) => key) as never,
    Toast: {show: (text: string) => toasts.push(text)} as never,
    AlertEx: {ShowNoticePopupPnl: async (content: string) => void popups.push(content)} as never,
    ZIVERI: {SYNC_USERINFO: () => {}} as never,
    NIM_SERVERINTERFACEMANAGER: {timezoneGet: async () => {}} as never,
    NIM_WEBINTERFACEMANAGER: {getMessage: async () => {}, getNotice: async () => notices} as never,
  });
});

afterEach(() => {
  // Has to run while the fake clock is still installed, as the timers to be dropped belong to it.
  jest.clearAllTimers();
  jest.useRealTimers();
  jest.restoreAllMocks();
});

describe('a sign-in leads', () => {
  test('to the start tab at once', () => {
    model.__handleLoginAfter();
    // Nothing is awaited before this check, so the move must happen within the call itself.
    expect(went).toEqual([['navigate', 'Home', {}]]);
  });

  test('back to the screen that asked for it, which then finishes its work', async () => {
    // The finishing function is what makes the difference: with it the app navigates to the
    // waiting screen and hands the options back, without it the next test expects a new screen.
    const options = {nextRouteName: 'Robots', handleFinishFun: () => {}} as const;
    model.__handleLoginAfter('', options);
    await pass(249);
    // Stops one millisecond short, then goes on by one, which pins the delay to exactly 250.
    expect(went).toEqual([]);
    await pass(1);
    expect(went).toEqual([['navigate', 'Robots', options]]);
  });

  test('to a screen of its own above the tabs', async () => {
    // Same route but no function to finish, so the tabs are brought to the top first and the
    // screen is pushed on them.
    model.__handleLoginAfter('', {nextRouteName: 'Robots'});
    await pass(250);
    expect(went).toEqual([['pop'], ['push', 'Robots', {nextRouteName: 'Robots'}]]);
  });
});

test('a waiting push message is routed once the configuration has answered, and not before', async () => {
  const message = {data: {event: 'admin.push.message'}};
  model.onNotificationOpenedAppmessage = message;
  // The refusal shows a toast with its code, and the message has to stay on the model for the next
  // entry.
  replies['common/cfg'] = {code: 500};
  model._handleEnter('welcome');
  await pass(0);
  expect([mockPushJump.mock.calls, toasts]).toEqual([[], [expect.stringContaining('code 500')]]);

  replies['common/cfg'] = {code: 0};
  model._handleEnter('welcome');
  await pass(0);
  expect(mockPushJump.mock.calls).toEqual([[message]]);
  // The greeting is the last toast, after the one about the refusal.
  expect(toasts.at(-1)).toBe('welcome');
});

test('a push message is not routed once its entry is over', async () => {
  model.AuthState.setUserInfo({id: 5} as never);
  model.onNotificationOpenedAppmessage = {data: {event: 'admin.push.message'}};
  replies['common/cfg'] = {code: 500};
  model._handleEnter();
  await pass(0);
  replies['common/cfg'] = {code: 0};
  // The configuration does arrive here, but through the later reload and not through an entry, so
  // the message stays unrouted.
  await model.loadMissingConfiguration();
  await pass(0);
  expect(mockPushJump).not.toHaveBeenCalled();
});

test('a waiting push message is routed after the sign-in has gone back to the tabs', async () => {
  model.onNotificationOpenedAppmessage = {data: {event: 'trading.push.robot_error'}};
  // Notes the jump in the same list as the moves, which makes their order visible. A jump before
  // the move to the tabs would be undone by it.
  mockPushJump.mockImplementationOnce(() => went.push(['jump']));
  replies['common/cfg'] = {code: 0};
  model.__handleLoginAfter('', {nextRouteName: 'Home'});
  await pass(250);
  expect(went.map(([how]) => how)).toEqual(['pop', 'push', 'jump']);
});

test('a configuration without some of its fields keeps the earlier values, but not the fee', async () => {
  replies['common/cfg'] = {code: 0, atrRatio: 2, withdrawMin: 10, withdrawFee: 3, payChannelList: []};
  model._handleEnter();
  await pass(0);
  // The second reply has none of the fields. The minimum stays at 10, while the fee falls to 0,
  // the list is empty and `atrRatio` ends at 1.2 although the first reply said 2.
  replies['common/cfg'] = {code: 0};
  model._handleEnter();
  await pass(0);
  const {atrRatio, withdrawMin, withdrawFee, withdrawList} = model.CommonState;
  expect([atrRatio, withdrawMin, withdrawFee, withdrawList]).toEqual([1.2, 10, 0, []]);
});

test('a damaged configuration or symbol list reaches neither the model nor the saved state', async () => {
  const channel = {label: 'TRC20'};
  // Damage that can be mended: the text '10' becomes the number 10 and the empty entry leaves the
  // list. The same goes for the symbols, where '0.1' becomes 0.1 and two of three entries are
  // dropped.
  replies['common/cfg'] = {code: 0, withdrawMin: '10', payChannelList: [channel, null], exchange: [{name: 'ok'}]};
  replies['account/symbols'] = {code: 0, data: {ok: [{symbol: 'BTC', val: '0.1'}, null, {symbol: null}]}};
  model._handleEnter();
  await pass(0);
  // Values of the wrong kind altogether. The good ones of the first reply must survive them, and a
  // document address that is a number is left out.
  replies['common/cfg'] = {code: 0, withdrawMin: null, payChannelList: {}, exchange: 7, docUrlEn: {faq: 5}};
  replies['account/symbols'] = {code: 0, data: {ok: null}};
  model._handleEnter();
  await pass(0);
  // Model and saved state are filled separately, so both are compared.
  const {globalConfig, allSymbolsInfo} = store.getState().global;
  expect(model.CommonState).toMatchObject({withdrawMin: 10, withdrawList: [channel], allExchange: [{name: 'ok'}]});
  expect(globalConfig).toMatchObject({withdrawMin: 10, payChannelList: [channel], exchange: [{name: 'ok'}]});
  expect([model.CommonState.docUrlEn, globalConfig.docUrlEn]).toEqual([{}, {}]);
  expect(allSymbolsInfo.ok).toMatchObject([{symbol: 'BTC', val: 0.1}]);
});

test('a warning pops up three times a day, a newer one begins again', async () => {
  const calm = {id: 9, warn: 0, content: 'calm'};
  // Puts the notices in, asks for them, and waits until a popup has had its time. Taking the
  // popups out of the list makes each call report its own.
  const show = async (...list: object[]) => {
    model.InfoModelState.parseNotice(list, 0);
    await model.getNotice(0);
    await pass(800);
    return popups.splice(0);
  };
  const storm = {id: 5, warn: 1, content: 'storm'};
  expect(await show(calm)).toEqual([]);
  // Of two warnings the one with the higher id is shown, once a call. After three calls its share
  // is used up, and the next line expects silence.
  for (let time = 0; time < 3; time++) expect(await show(calm, storm, {...storm, id: 4})).toEqual(['storm']);
  expect(await show(calm, storm)).toEqual([]);
  // A higher id has a count of its own, so it appears although the storm has used up its three.
  expect(await show({...storm, id: 6, content: 'flood'}, storm)).toEqual(['flood']);

  jest.setSystemTime(new Date(2026, 4, 11, 1));
  expect(await show({...storm, id: 6, content: 'flood'})).toEqual(['flood']);
});

test('a sign-in while the warning is due or open doesn’t lay it on itself', async () => {
  // Replaces the popup alone. Its promise never settles, which is a warning that the user leaves
  // open.
  fillRegistry({AlertEx: {ShowNoticePopupPnl: (text: string) => new Promise(() => popups.push(text))} as never});
  model.InfoModelState.parseNotice([{id: 70, warn: 1, content: 'storm'}], 0);
  // The short first wait lets the second call come while the warning is still due; the third comes
  // when it is open.
  for (const wait of [100, 900, 900]) {
    await model.getNotice(0);
    await pass(wait);
  }
  expect(popups).toEqual(['storm']);
});

test('a visitor’s late symbols don’t take the place of the member’s', async () => {
  // Nothing is answered by itself here, so that the test can reply in the reverse order.
  FakeHttp.answer = () => undefined;
  const asVisitor = model.getSymbols();
  model.AuthState.userInfo.api = 'bybit';
  const asMember = model.getSymbols();
  FakeHttp.sent[1]!.reply({code: 0, data: {bybit: [{symbol: 'ETHUSDT'}]}});
  await asMember;
  // The visitor's reply arrives last. It may not replace the list that belongs to the exchange
  // chosen in the meantime.
  FakeHttp.sent[0]!.reply({code: 0, data: {binance: [{symbol: 'BTCUSDT'}]}});
  await asVisitor;
  expect(model.CommonState.allSymbols.map(({symbol}) => symbol)).toEqual(['ETHUSDT']);
});

test('the symbols of the last account’s exchange don’t serve the next one while its own are on their way', async () => {
  replies['account/symbols'] = {code: 0, data: {binance: [{symbol: 'BTCUSDT'}]}};
  await model.getSymbols();
  // From here on requests for symbols stay open, so a count can come from nothing but what was
  // loaded earlier.
  delete replies['account/symbols'];
  // Counts directly after the entry, with no wait. Bybit has nothing loaded and gives 0, while
  // binance still has its one symbol and gives 1.
  const countAtEntry = (api: string) => {
    model.AuthState.parseLoginInfo({id: 7, api});
    model._handleEnter();
    return model.CommonState.allSymbols.length;
  };
  expect([countAtEntry('bybit'), countAtEntry('binance')]).toEqual([0, 1]);
});

test('a visitor’s start clears what a lost session left in the saved state', async () => {
  // Written straight to the store, past the model, as a state restored from storage would be.
  store.dispatch(updateUser({userInfo: {id: 7}}));
  store.dispatch(setUnReadids([4]));
  await model.__handleNoLoginAfter({device: '', ver: '', system: '', channel: ''});
  expect(store.getState()).toMatchObject({user: {userInfo: {id: 0}}, chat: {unReadids: []}});
});

test('symbols of a second exchange join those of the first', async () => {
  const symbol = (name: string) => ({symbol: name, leverage: 50, future: 1});
  replies['account/symbols'] = {code: 0, data: {binance: [symbol('BTCUSDT')]}};
  await model.getSymbols();
  replies['account/symbols'] = {code: 0, data: {bybit: [symbol('ETHUSDT')]}};
  await model.getSymbols('bybit');
  // The store keeps the symbols by exchange, while the model's list holds those of the exchange
  // asked for last.
  expect(store.getState().global.allSymbolsInfo).toMatchObject({binance: [{}], bybit: [{}]});
  expect(model.CommonState.allSymbols.map((entry) => entry.symbol)).toEqual(['ETHUSDT']);
  expect(FakeHttp.sent.map(({json}) => json)).toEqual([{exchange: 'binance'}, {exchange: 'bybit'}]);
});

test('a failed request that nobody waits for disturbs nobody', async () => {
  // Replies by itself with status 500; `void` makes the result undefined, so nothing is answered a
  // second time.
  FakeHttp.answer = (request) => void request.reply('', 500);
  const done = jest.fn();
  // The failure must not reject, because callers leave this promise unhandled. The callback is not
  // called either.
  await expect(model.getSymbols('binance', false, done)).resolves.toBeUndefined();
  model._handleEnter();
  await pass(0);
  expect([done.mock.calls, toasts]).toEqual([[], []]);
});

test("a change of account empties every state of what was the account's", () => {
  // One value from each state. A new state needs a line here and a value in the block below, since
  // an unfilled one would pass without being emptied.
  const held = () => [
    model.AuthState.userInfo.id,
    model.MyFeedBackModelState.sumUnRead,
    model.InfoModelState.messageList.length,
    model.MyModelState.APIList.length,
    model.MarketState.marketPrice.length,
    model.HomeState.profitLineOption.totalGains,
    model.GridModelState.available,
    model.BotModelState.available,
    model.CommonState.exSpotfee,
  ];
  // Measured and not written out, so the test holds for any starting values.
  const atFirst = held();
  model.AuthState.parseLoginInfo({id: 7});
  model.MyFeedBackModelState.sumUnRead = 2;
  model.InfoModelState.parseMessage({data: [{id: 1}]}, 0);
  model.MyModelState.parseApiKeys({data: [{id: 1}]});
  model.MarketState.parsePricesServicee([{s: 'BTCUSDT'}]);
  model.HomeState.profitLineOption = {xAxisData: [], seriesData: [], totalGains: 5};
  model.GridModelState.available = model.BotModelState.available = 900;
  model.CommonState.exSpotfee = 0.01;
  changeAccount();
  expect(held()).toEqual(atFirst);
});

test('what an expired session was refused is asked for again after the sign-out', () => {
  model._handleEnter();
  // Sets the requests of the entry apart, so that the list shows those of the sign-out. The
  // earlier ones are still open and must not count as already under way.
  FakeHttp.install();
  model.enterAsVisitor();
  expect(FakeHttp.sent.map(({url}) => url.split('/').at(-1))).toEqual(['symbols', 'cfg']);
});
