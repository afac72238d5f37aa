/*
 * Runs the page of a running bot against a service, dialogs, toasts and navigation that are all
 * replaced by recorders, and compares what was sent, asked, said and left. A test puts answers
 * into `replies` by path, opens a page with `open` or `openListed`, calls the method behind a
 * button, and reads `sent`, `asked`, `dialogs` and `toasts`. Those recorders and `runningBots` are
 * shared by all tests, so `beforeEach` empties them, and `afterEach` closes the pages that watch
 * the list. Much of the page's work goes on after the awaited call has ended, and `settle` waits
 * for that before anything is compared.
 */
import {createElement} from 'react';

import {changeAccount} from '../core/accountGuard';
import {navigationRef} from '../core/navigation';
import {fillRegistry} from '../core/registry';
import {UtilsManager} from '../core/UtilsManager';
import {showTextKeys} from '../i18n/testing';
import {BotModelState} from '../model/BotModelState';
import {VORobots} from '../model/VORobots';
import {NetFailure} from '../net/NetFailure';
import {NetManager} from '../net/NetManager';
import {ActionSheet} from '../ui/ActionSheet';
import {Alert, ALERT_BTN_TYPE} from '../ui/Alert';
import {AlertEx} from '../ui/AlertEx';
import type {AlertResult} from '../ui/overlay/alertButtons';
import {isDialogOpen, showOverlay} from '../ui/overlay/overlayHost';
import {read} from '../ui/tapTesting';
import {catchToasts} from '../ui/toastTesting';
import {BaseBotDetail} from './BaseBotDetail';
import {showHedgePanel} from './hedge';
import {runningBots} from './runningBots';

const LIST = 'v2/t/a/robot/list';
const toasts: string[] = [];
const dialogs: string[] = [];
/** But the list, which stands in `asked`. */
const sent: [string, any][] = [];
const asked: unknown[] = [];
/**
 * The answer for a path, looked up when the request is made. It may be a promise, which holds the
 * request back or makes it fail, or an object whose `code` is a getter, which changes something at
 * the moment the page reads the answer.
 */
let replies: Record<string, object> = {};
const navigation = {getParam: jest.fn(), goBack: jest.fn(), setParams: jest.fn(), isFocused: jest.fn()};
const navigate = jest.fn();

/** Every question gets this answer. */
function answerDialogs(answer: (...texts: unknown[]) => Promise<AlertResult>): void {
  jest.spyOn(Alert, 'alert').mockImplementation(answer);
  jest.spyOn(AlertEx, 'ShowHelpTips').mockImplementation(answer);
}

beforeEach(() => {
  // Emptied in place: the recorders are constants that the mocks below keep writing to.
  toasts.length = dialogs.length = sent.length = asked.length = 0;
  replies = {};
  jest.clearAllMocks();
  runningBots.forget();
  // `clearAllMocks` forgets calls but keeps implementations, so a page that an earlier test put
  // out of sight would stay so without this.
  navigation.isFocused.mockReturnValue(true);
  navigationRef.current = {navigate} as never;
  // Texts appear as their key and values, such as "tradeing_sell_content BTC", so that a test can
  // compare them whatever the wording.
  const text = (key: string, ...values: unknown[]) => [key, ...values].join(' ');
  const agree = async (...texts: unknown[]) => {
    // `Alert.alert` gets an object, of which the message is kept; `ShowHelpTips` gets plain texts,
    // which are joined with "|".
    dialogs.push(texts.map((entry: any) => entry?.message ?? entry).join('|'));
    return ALERT_BTN_TYPE.OK;
  };
  showTextKeys(text);
  answerDialogs(agree);
  catchToasts((text) => toasts.push(text));
  fillRegistry({
    Alert,
    NIM_APPMODEL: {
      AuthState: {userInfo: {api: 'binance'}},
      BotModelState: new BotModelState(),
      CommonState: {allSymbols: [{}]},
    } as never,
    NIM_COMMONMANAGER: {getKindName: () => 'Grid', getKindNewEditPage: () => 'TradeGridBot'} as never,
  });
  jest.spyOn(NetManager, 'httpService').mockImplementation(async (path, body) => {
    // The page renews the list by itself after an action. Kept apart, those requests can't disturb
    // the order in `sent` or what `sent.at(-1)` finds.
    if (path === LIST) asked.push(path);
    else sent.push([path, JSON.parse(body!)]);
    // Whatever a test doesn't set succeeds, and a commission is then 12, the "$12" of the dialogs
    // below.
    return (replies[path] ?? {code: 0, pay: 12}) as never;
  });
});

/**
 * Doesn't call `open()` of the page, so it doesn't watch the list: a renewal that lacks the bot
 * neither tells that it is gone nor leaves. Tests of that use `openListed`.
 */
function open(fields: Partial<VORobots>, strategy: object = {}): BaseBotDetail {
  const robot = Object.assign(new VORobots(), {id: 7, ...fields});
  Object.assign(robot.strategy, {kind: 6, symbols: ['BTCUSDT'], ...strategy});
  navigation.getParam.mockImplementation((name: string) => (name === 'info' ? robot : undefined));
  return new BaseBotDetail(navigation);
}
/** What the service tells of the running bot from now on, or that it has ended. */
function tell(fields?: object, strategy: object = {}): void {
  const robot = {id: 7, strategy: {kind: 6, symbols: ['BTCUSDT'], ...strategy}, ...fields};
  // The page learns of this at the next renewal, not now.
  replies[LIST] = {code: 0, data: fields ? [robot] : []};
}

const opened: BaseBotDetail[] = [];
/** The page of a bot that the list has told. */
async function openListed(fields: object, strategy: object = {}): Promise<BaseBotDetail> {
  tell(fields, strategy);
  // Has to come before `detail.open()`: the page takes a bot for gone only after it has once found
  // it in a loaded list.
  await runningBots.renew();
  const detail = open(fields, strategy);
  detail.open();
  opened.push(detail);
  return detail;
}
// A page left open would go on watching `runningBots`, and would add its toasts and its `goBack`
// to those of later tests. `splice(0)` empties the array in the same step.
afterEach(() => opened.splice(0).forEach((detail) => detail.close()));
/**
 * A timer runs after the promise steps that are already due and those that follow from them, so it
 * also covers work that the page starts without awaiting it, such as the payment after a dialog.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve, 0));

test('pausing changes the record that the list shows, and the button then resumes', async () => {
  const detail = open({state: 0, hint: 1});
  expect(detail.hintMsg).toBe('trade_strategy_hint_1');
  await detail.__pauseRun();
  expect([detail.robot.state, detail.isPaused, detail.hintMsg]).toEqual([102, true, 'trade_stop_history_kind_102']);
  // The pause has turned the button into one that resumes. Until that has been read, a tap gets a
  // toast and sends nothing.
  await read();
  await detail.__pauseRun();
  await read();
  // `enable` is 1 for a pause and 0 for a resume.
  expect(sent.map(([, {enable}]) => enable)).toEqual([1, 0]);
  replies['v2/t/a/robot/pause'] = {code: 30004};
  await detail.__pauseRun();
  expect([detail.robot.state, toasts.at(-1)]).toEqual([0, 'This entry already exists']);
});

test('a tap on "Pause" resumes no bot that was paused just before it, by the first of two taps or by the service', async () => {
  const detail = await openListed({state: 0});
  tell({state: 102});
  await detail.__pauseRun();
  // The second half of a double tap: by now the button resumes, which nobody has read yet, so
  // nothing is sent.
  await detail.__pauseRun();
  await read();
  tell({state: 0});
  await detail.__pauseRun();
  await read();
  tell({state: 102});
  // The pause now comes from the service: the page takes the new record and notes that the button
  // has changed, and the tap that follows is held back like the second one above. Of four taps,
  // the first and the third are sent.
  await runningBots.renew();
  await detail.__pauseRun();
  expect(sent.map(([, {enable}]) => enable)).toEqual([1, 0]);
});

test.each([
  ['a bot that waits for its commission', 115, {}],
  ['a resume that the service refuses for it', 102, {code: 555007}],
])('%s is paid first, with the amount known, and then resumed', async (_name, state, refusal) => {
  const detail = open({state});
  // In the first case this answer is never used: the commission is settled before any resume is
  // sent, and the payment replaces it.
  replies['v2/t/a/robot/pause'] = refusal;
  replies['v1/follow/pay'] = {
    get code() {
      // The service lets the bot resume from the moment the payment is accepted.
      replies['v2/t/a/robot/pause'] = {code: 0};
      return 0;
    },
  };
  await detail.__pauseRun();
  await settle();
  expect(dialogs).toEqual([expect.stringContaining('$12')]);
  // The commission is asked for before the dialog and again after it, to see that the amount still
  // holds. The last three requests leave out the first question and, in the second case, the
  // refused resume before it.
  expect(sent.map(([path]) => path).slice(-3)).toEqual([
    'v2/as/auth/robot/commission',
    'v1/follow/pay',
    'v2/t/a/robot/pause',
  ]);
  expect(detail.robot.state).toBe(0);
});

test('a bot that runs again by the time of the payment is not paused by it', async () => {
  const detail = open({state: 115});
  replies['v1/follow/pay'] = {
    get code() {
      // The bot runs before the payment is answered. An action worked out from the state at that
      // point would be a pause; the page keeps the "resume" of the tap, and so sends 0.
      detail.robot.state = 0;
      return 0;
    },
  };
  await detail.__pauseRun();
  await settle();
  expect(sent.at(-1)).toEqual(['v2/t/a/robot/pause', {ids: [7], enable: 0}]);
});

test('a bot that stays refused after a payment is not paid for again', async () => {
  replies['v2/t/a/robot/pause'] = {code: 555007};
  // The resume after the payment is refused with the same code. It is marked as paid for, so the
  // refusal ends in a toast instead of a second dialog.
  await open({state: 102}).__pauseRun();
  await settle();
  expect([dialogs.length, toasts]).toEqual([1, [expect.stringContaining('pay the commission')]]);
});

test('a bot whose commission was paid goes on without another payment', async () => {
  replies['v2/as/auth/robot/commission'] = {code: 0, pay: 0};
  const detail = open({state: 115});
  detail.showHelpMsg();
  // `showHelpMsg` gives no promise to await. With nothing due it says that the commission is paid,
  // and the tap after it resumes the bot; neither opens a dialog.
  await settle();
  await detail.__pauseRun();
  expect([dialogs, toasts]).toEqual([[], ['follow_pay_succ', 'trade_bot_edit_succ']]);
  expect(sent.at(-1)).toEqual(['v2/t/a/robot/pause', {ids: [7], enable: 0}]);
});

test('a commission that nobody knows is not asked for', async () => {
  replies['v2/as/auth/robot/commission'] = {code: 30004};
  await open({state: 115}).__pauseRun();
  expect([dialogs, toasts]).toEqual([[], ['This entry already exists']]);
});

test.each([
  ['more than the dialog said is asked for again', '__pauseRun', 15, ['$12', '$15'], ['follow/pay', 'robot/pause']],
  ['what another phone has paid is not paid again', '__pauseRun', 0, ['$12'], ['robot/pause']],
  ['a payment from the status resumes nothing', 'showHelpMsg', 12, ['$12'], ['follow/pay']],
] as const)('%s', async (_name, tap, due, amounts, writes) => {
  answerDialogs(async (text) => {
    dialogs.push(String(text));
    // The amount changes while the dialog is open. In the first case $12 was agreed to but 15 is
    // due, so a second dialog says $15; the next question gives 15 again, which is what was
    // agreed, and it is paid. With 0 due there is nothing left to pay, and the bot resumes.
    replies['v2/as/auth/robot/commission'] = {code: 0, pay: due};
    return ALERT_BTN_TYPE.OK;
  });
  await open({state: 115})[tap]();
  await settle();
  expect(dialogs.map((text) => /\$\d+/.exec(text)?.[0])).toEqual(amounts);
  const paths = sent.map(([path]) => path.split('/').slice(-2).join('/'));
  expect(paths.filter((path) => path !== 'robot/commission')).toEqual(writes);
});

test('nobody is asked to pay after he has left the page', async () => {
  const detail = open({state: 115});
  const tapped = detail.__pauseRun();
  // The amount is still on its way. When it comes, the page is closed, and the dialog isn't
  // opened.
  detail.close();
  await tapped;
  expect(dialogs).toEqual([]);
});

test('a payment without an answer says that it may have been made, resumes nothing, and asks the list', async () => {
  replies['v1/follow/pay'] = Promise.reject(new NetFailure('no line', false));
  const detail = open({state: 115});
  await detail.__pauseRun();
  await settle();
  expect([dialogs.at(-1), detail.robot.state]).toEqual(['unanswered_payment', 115]);
  // `open` loads no list, so the one request in `asked` is the renewal after the failure, which
  // finds out what became of the bot.
  expect([sent.at(-1)![0], asked.length]).toEqual(['v1/follow/pay', 1]);
});

test('closing sells and keeps the bot, stopping ends it; both ask first and leave the page', async () => {
  const detail = open({state: 0});
  await detail.closePosition();
  // The mocked `goBack` leaves the page in focus, so the second action can run on the same page
  // and leaves it again.
  await detail.stop();
  expect(sent.map(([, body]) => body)).toEqual([{ids: [7], remain: false, onlySell: true}, {ids: [7]}]);
  expect(dialogs).toEqual(['tradeing_sell_any_content BTC', 'tradeing_sell_content BTC']);
  expect(navigation.goBack).toHaveBeenCalledTimes(2);
  expect([toasts, detail.isBusy]).toEqual([['trade_bot_sell_succ', 'trade_bot_stop_succ'], false]);
});

test('a futures position is closed, not sold: a short one is bought back', async () => {
  const detail = open({state: 0}, {kind: 106, side: 1});
  await detail.closePosition();
  await detail.stop();
  expect(dialogs).toEqual(['futures_close_content BTC', 'futures_stop_content BTC']);
  expect(toasts).toEqual(['futures_close_succ', 'trade_bot_stop_succ']);
});

test('a second tap finds the first one’s dialog; whoever leaves before the answer stays where he is', async () => {
  const dialog = showOverlay(createElement('view'));
  await open({state: 0}).stop();
  expect([dialogs, sent]).toEqual([[], []]);
  // While any overlay is open the buttons do nothing, and the second stop would be ignored, too.
  dialog.remove();
  navigation.isFocused.mockReturnValue(false);
  await open({state: 0}).stop();
  expect([toasts, navigation.goBack.mock.calls]).toEqual([['trade_bot_stop_succ'], []]);
});

test.each([
  ['a payment', '__pauseRun', ['v2/as/auth/robot/commission']],
  ['a stop', 'stop', []],
] as const)('%s that is agreed to after a change of account is not sent', async (_name, tap, paths) => {
  const agreeLate = async () => {
    // Lets the question be handed to the account guard first. Without this pause the account would
    // change while `Alert.alert` is still being called, and the guard would begin with the new
    // account.
    await Promise.resolve();
    changeAccount();
    return ALERT_BTN_TYPE.OK;
  };
  answerDialogs(agreeLate);
  void open({state: 115})[tap]();
  // The payment has asked for the amount once, before the dialog; the second question, which would
  // follow the agreement, isn't sent.
  await settle();
  expect(sent.map(([path]) => path)).toEqual(paths);
});

test('a list asked for before an action doesn’t undo it', async () => {
  const detail = await openListed({state: 0});
  let answer = (_reply: object) => {};
  replies[LIST] = new Promise((resolve) => (answer = resolve));
  const stopFollowing = runningBots.follow();
  // Serves later requests. One that is already out keeps the pending promise, and its old state 0
  // arrives after the pause has begun.
  tell({state: 102});
  const paused = detail.__pauseRun();
  answer({code: 0, data: [{id: 7, state: 0}]});
  await paused;
  await settle();
  stopFollowing();
  expect([detail.robot, detail.isPaused]).toEqual([runningBots.list[0], true]);
});

test.each([
  ['in sight says so and leaves', true, {code: 0}, ['trade_bot_gone']],
  ['under another page stays', false, {code: 0}, []],
  ['stays when the list fails', true, {}, []],
])('the page of a bot that is no longer listed %s', async (_name, isFocused, reply, told) => {
  await openListed({state: 0});
  // A basket asks there what becomes of its coins.
  ActionSheet.showActionSheetWithOptions({options: []});
  // A reply with code 0 and no bots means that the bot has ended; one without a code is a failure,
  // which says nothing about the bot.
  replies[LIST] = reply;
  navigation.isFocused.mockReturnValue(isFocused);
  await runningBots.renew();
  const hasLeft = told.length > 0;
  expect([toasts, navigation.goBack.mock.calls.length > 0, isDialogOpen()]).toEqual([told, hasLeft, !hasLeft]);
  // A sheet that stayed open would count as a dialog in later tests and block their buttons.
  ActionSheet.hide();
});

test('the page of a bot that ended by itself finds out when the service refuses an action', async () => {
  const detail = await openListed({state: 0});
  tell();
  replies['v2/t/a/robot/withdraw/stop'] = {code: 540002};
  await detail.stop();
  // The refusal is told first. The renewal that follows any failed action then lacks the bot, and
  // as the page is no longer busy, it says so and leaves.
  await settle();
  expect([toasts, navigation.goBack.mock.calls.length]).toEqual([['Bot not found', 'trade_bot_gone'], 1]);
});

test('a bot that is only read is neither followed nor missed', async () => {
  await openListed({state: 0});
  navigation.getParam.mockImplementation((name: string) => (name === 'isRead' ? 0 : undefined));
  // Needs no place in `opened`: for a bot that is only read, `open()` returns before it watches
  // the list, and `follow()` before it starts a timer.
  const detail = new BaseBotDetail(navigation);
  detail.open();
  asked.length = 0;
  detail.follow();
  tell();
  runningBots.changed();
  expect([asked, toasts]).toEqual([[], []]);
});

const TREND = {kind: 201, leverage: 5, symbols: ['TRXUSDT']};
test.each([
  ['changePosition', () => jest.mocked(AlertEx.ShowOverUnderWeightPnl).mock.lastCall?.[0]],
  ['__updateSetting', () => navigate.mock.lastCall?.[1].detailInfo],
  // It takes the other side.
  ['_showHedgePanel', () => navigate.mock.lastCall && {strategy: {side: 1 - navigate.mock.lastCall[1].info.side}}],
] as const)('%s begins with the bot as it is now, or says that it can’t', async (action, shown) => {
  jest.spyOn(AlertEx, 'ShowOverUnderWeightPnl').mockReset().mockResolvedValue(undefined);
  const detail = await openListed({volume: 3}, {...TREND, side: 1});
  replies[LIST] = Promise.reject(new NetFailure('no line', false));
  await detail[action]();
  expect([shown(), toasts]).toEqual([undefined, ['trade_bot_not_loaded']]);
  tell({volume: 2}, {...TREND, side: 0});
  // The page was opened with side 1 and the list now says 0, so a 0 below can only come from the
  // renewed record. The hedge opens with side 1, and 1 - 1 gives the bot's 0 again.
  await detail[action]();
  expect(shown()).toMatchObject({strategy: {side: 0}});
});

test('a stop doesn’t wait for the newest record, and calls off what does', async () => {
  const detail = await openListed({state: 0});
  let answer = (_reply: object) => {};
  replies[LIST] = new Promise((resolve) => (answer = resolve));
  const edited = detail.__updateSetting();
  // Waiting for the record doesn't make the page busy, which is why the stop can go ahead.
  expect([detail.waiting, detail.isBusy]).toEqual(['trade_bot_edit_params', false]);
  // Leaving takes the focus away, as in the app. The edit finds the page out of sight when its
  // answer comes, and ends without opening anything or complaining of the bot that is gone.
  navigation.goBack.mockImplementation(() => navigation.isFocused.mockReturnValue(false));
  await detail.stop();
  answer({code: 0, data: []});
  await edited;
  expect([toasts, navigate.mock.calls, detail.waiting]).toEqual([['trade_bot_stop_succ'], [], undefined]);
});

test('an edit works on a copy, and a saved one comes back into the record', async () => {
  const detail = await openListed({state: 0}, {usdt: 20});
  await detail.__updateSetting();
  const [page, params] = navigate.mock.lastCall!;
  // Typing in the form changes the copy: the page still says 20, until the callback brings the 30
  // back.
  params.info.usdt = 30;
  expect([page, detail.strategy.usdt]).toEqual(['TradeGridBot', 20]);
  params.callback({info: params.info});
  expect(detail.strategy.usdt).toBe(30);
});

test.each([
  [{kind: 1}, '', 'spot'],
  [{kind: 101, leverage: 5, side: 1}, '(tradeing_feelog_direction1)', 'futures'],
  [{kind: 106, leverage: 5, side: 2}, '', 'futures'],
  // Nothing is held, and the next position may go either way.
  [{kind: 201, leverage: 5, side: 1}, '', 'futures'],
])(
  '%j names its side in the title of an edit, and its market to the price page',
  async (strategy, side, symbolKind) => {
    const gotoKLines = jest.fn();
    jest.spyOn(UtilsManager.ins, 'gotoKLines').mockImplementation(gotoKLines);
    const detail = await openListed({}, strategy);
    await detail.__updateSetting();
    detail.openPrices();
    expect([navigate.mock.lastCall![1], gotoKLines.mock.lastCall[0]]).toMatchObject([
      {title: `bot_modify_title Grid${side}`},
      {symbolKind},
    ]);
  },
);

test.each([
  [0, 1],
  [1, 0],
  [2, 0],
])('the hedge of a bot on side %i starts on side %i, and leaves the bot as it is', (side, other) => {
  // Side 2 gives 0 and not 1 - 2, so the other side isn't a plain subtraction.
  const {robot} = open({}, {kind: 106, side, smart: 1});
  showHedgePanel(robot);
  expect([navigate.mock.lastCall![1], robot.strategy.side]).toMatchObject([{type: 1, info: {side: other}}, side]);
});

test.each([
  [{followId: 0, op: {followId: 7}, display: 2}, true, true],
  [{followId: 7, display: 1}, true, false],
  [{display: 2}, false, false],
])('of %j copied is %s and hidden %s', (strategy, isFollow, isHidden) => {
  const detail = open({}, strategy);
  // A bot counts as copied by its own `followId` or by the one in `op`. Parameters are hidden
  // where it is copied and `display` is 2: the second case lacks the 2, the third isn't copied.
  expect([detail.isFollow, detail.isHideParams]).toEqual([isFollow, isHidden]);
});
