/*
 * Hands notifications to pushJump and compares what it opens with a table. The navigator, the
 * chart and the server calls are replaced: the first two write into "went", and the calls for bots
 * and notices fill the shared model as a reply would. Timers are fake, because pushJump delays
 * some of its steps and clears the waiting message after a second.
 */
import type {PushMessage} from '../core/AppModel';
import {UtilsManager} from '../core/UtilsManager';
import {navigationRef} from '../core/navigation';
import {fillRegistry} from '../core/registry';
import {showTextKeys} from '../i18n/testing';
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import {pushJump} from './pushJump';

/**
 * Each entry starts with how something was opened ("open", "back" or "chart"), followed by what
 * the call was given.
 */
const went: unknown[][] = [];
/**
 * kind and kindId differ on purpose here: the page and the title go by kind 13, while the trade
 * log is asked for with kindId 5.
 */
const running = {id: 7, strategy: {kind: 13, kindId: 5, smart: 1, symbols: ['BTCUSDT']}};
/**
 * Its kind has no detail page in the fake manager, so a message about it opens nothing.
 */
const strange = {id: 8, strategy: {kind: 3, kindId: 3, smart: 1, symbols: []}};
const model = {
  isLogin: true,
  onNotificationOpenedAppmessage: undefined as PushMessage | undefined,
  BotModelState: {myRobots: [] as object[]},
  InfoModelState: {noticeList: [{title: 'old', content: 'x', time: 1}], messageList: [] as object[]},
  CommonState: {
    allSymbols: [{symbol: 'BTC'}],
    // Finds exact names alone. "BTCUSDT" and "BTC/USDT" are found because pushJump cuts them down
    // to "BTC" first.
    getBySymbol: (name: string) => model.CommonState.allSymbols.find(({symbol}) => symbol === name),
  },
};
let current = 'Home';

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'log').mockImplementation(() => {});
  went.length = 0;
  current = 'Home';
  model.isLogin = true;
  model.BotModelState.myRobots = [];
  const go =
    (how: string) =>
    (...to: unknown[]) =>
      void went.push([how, ...to]);
  navigationRef.current = {
    // A getter, so that a test can change "current" after the navigator has been set up.
    get state() {
      return {routes: [{name: current}]};
    },
    navigate: go('open'),
    goBack: go('back'),
  } as never;
  showTextKeys((key) => key);
  fillRegistry({
    NIM_APPMODEL: model as never,
    NIM_COMMONMANAGER: {
      getKindName: (kind: number) => `kind ${kind}`,
      getKindDetailPage: (kind: number) => (kind === 13 ? 'TradeGridBotDetail' : ''),
    } as never,
  });
  jest
    .spyOn(UtilsManager.ins, 'gotoKLines')
    .mockImplementation((params) => void went.push(['chart', params?.symbol, params?.title]));
  // The model starts with no bots, so bot 7 can be found only if pushJump asks for a fresh list.
  jest.spyOn(WebInterfaceManager, 'getRobots').mockImplementation(async () => {
    model.BotModelState.myRobots = [running, strange];
    return {} as never;
  });
  jest.spyOn(WebInterfaceManager, 'getNotice').mockImplementation(async () => {
    // The model holds the notice "old" until this call. A case that expects "new" proves that the
    // list was loaded before it was read.
    model.InfoModelState.noticeList = [{title: 'new', content: '<b>y</b>', time: 2}];
    return {} as never;
  });
  // This reply leaves the list of messages empty, so the case of admin.push.message expects that
  // nothing opens.
  jest.spyOn(WebInterfaceManager, 'getMessage').mockResolvedValue({} as never);
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

const log = {
  symbol: 'BTCUSDT',
  strategy: 7,
  kind: 5,
  info: running.strategy,
  logId: '31',
  title: 'trade_history_log(kind 13)',
};
const notice = {
  isHtml: true,
  contentTitle: 'new',
  formatContent: '<b>y</b>',
  content: '<b>y</b>',
  time: 2,
  title: 'info_notice',
};

// Each row pairs a message with the calls it must cause. The empty results cover a missing bot
// number, bot 9 that isn't in the list, an id that isn't a number, an event without a case and a
// message without data.
test.each<[PushMessage['data'], unknown[][]]>([
  [{event: 'trading.push.trading_log', robot: '7', id: '31'}, [['open', 'TradeLog', log]]],
  [{event: 'trading.push.trading_log'}, []],
  [
    {event: 'trading.push.robot_error', robot: '7'},
    [['open', 'TradeGridBotDetail', {info: running, title: 'kind 13'}]],
  ],
  [{event: 'trading.push.robot_paused', robot: '8'}, []],
  [{event: 'trading.push.robot_paused', robot: '9'}, []],
  [{event: 'admin.push.upgrade'}, [['open', 'InfoNewsDetail', notice]]],
  [{event: 'admin.push.message'}, []],
  ...['BTC', 'BTCUSDT', 'BTC/USDT'].map((symbol): [PushMessage['data'], unknown[][]] => [
    {event: 'candle.push.fast_unilateral_market', symbol},
    [['chart', 'BTCUSDT', 'BTC/USDT']],
  ]),
  [
    {event: 'candle.push.fast_unilateral_market', symbol: 'GONE/USDT'},
    [['open', 'Markets', {initialRouteName: 'UsdtMarket'}]],
  ],
  [{event: 'trading.push.close_to_liquidation'}, [['open', 'Assets', {initialRouteName: 'Fueture'}]]],
  [{event: 'admin.feedback.reply', id: '12'}, [['open', 'FeedBackDetailPage', {info: {id: 12}}]]],
  [{event: 'signal.push.indicator', id: '12'}, [['open', 'MyIndicatorSignalRecord', {info: {id: 12}}]]],
  [{event: 'signal.push.indicator', id: 'x'}, []],
  [{event: 'signal.push.price', id: '12'}, []],
  [undefined, []],
])('%j opens %j', async (data, expected) => {
  await pushJump({data});
  // Markets opens from a timer of 0 ms when the coin is unknown, so the timers that are due have
  // to run before the check.
  await jest.advanceTimersByTimeAsync(0);
  expect(went).toEqual(expected);
});

test('an open trade log closes before that of another bot opens', async () => {
  current = 'TradeLog';
  await pushJump({data: {event: 'trading.push.trading_log', robot: '7', id: '31'}});
  // Right after the call just the step back has happened. The new log follows 10 ms later.
  expect(went).toEqual([['back']]);
  await jest.advanceTimersByTimeAsync(10);
  expect(went[1]).toEqual(['open', 'TradeLog', log]);
});

test('a routed message no longer waits, one that came since still does', async () => {
  // Two equal but separate objects: the waiting message is compared by identity, so the timer of
  // the first must not clear the second.
  const [first, second]: PushMessage[] = [{}, {}];
  model.onNotificationOpenedAppmessage = first;
  await pushJump(first!);
  await jest.advanceTimersByTimeAsync(1000);
  expect(model.onNotificationOpenedAppmessage).toBeUndefined();

  await pushJump(first!);
  model.onNotificationOpenedAppmessage = second;
  await jest.advanceTimersByTimeAsync(1000);
  expect(model.onNotificationOpenedAppmessage).toBe(second);
});

test('a message about a bot waits for the sign-in, one for everybody doesn’t', async () => {
  const message = {data: {event: 'trading.push.robot_paused', robot: '7'}};
  model.isLogin = false;
  model.onNotificationOpenedAppmessage = message;
  await pushJump(message);
  // Far longer than the second after which a routed message is cleared. This one must still wait,
  // and no list of bots may have been requested for it.
  await jest.advanceTimersByTimeAsync(5000);
  expect([went, model.BotModelState.myRobots, model.onNotificationOpenedAppmessage]).toEqual([[], [], message]);

  await pushJump({data: {event: 'admin.push.upgrade'}});
  expect(went.map(([, route]) => route)).toEqual(['InfoNewsDetail']);
});
