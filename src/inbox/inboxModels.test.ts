/*
 * Tests the state and the requests behind the inbox: lists, market warnings, chats, previews,
 * feedback and videos. The network functions are replaced by one stub that records what is sent
 * and takes its replies from a queue, so the replies must be queued in the order in which the code
 * asks for them. The registry is filled with a small app model, through which the tests set the
 * signed-in user and read what was stored.
 */
import {navigationRef} from '../core/navigation';
import {NIM_CFG} from '../core/config';
import {fillRegistry} from '../core/registry';
import {SetManager} from '../core/SetManager';
import {showTextKeys} from '../i18n/testing';
import {NetManager} from '../net/NetManager';
import {catchToasts} from '../ui/toastTesting';
import {coachesChat, isSelfUnRead, otherNickName, otherUserInfo} from './chat/chatPartners';
import type {ChatRecord} from './chat/chatRecords';
import {getBindNewInvite, req_v2_chats_new} from './chat/chatRequests';
import {CRASH_REPORT, FeedBackType} from './feedback/feedbackRecords';
import {InfoModelState} from './InfoModelState';
import {MyFeedBackController} from './feedback/MyFeedBackController';
import {MyFeedBackStateState} from './feedback/MyFeedBackStateState';
import {previewOf} from './notices/InfoController';
import {ServiceData} from './ServiceData';

/**
 * These three lists are shared by the stubs and the tests. The stubs hold on to the arrays
 * themselves, so they are emptied in place before each test and never replaced.
 */
const sent: [string, unknown][] = [];
const answers: unknown[] = [];
const toasts: string[] = [];

/**
 * Serves service calls, plain fetches and uploads alike. A queued Error rejects, any other value
 * resolves, and an empty queue resolves with undefined. Bodies are parsed so that they can be
 * compared as objects.
 */
function answer<T>(path: string, body?: string): Promise<T> {
  sent.push([path, body && JSON.parse(body)]);
  const reply = answers.shift();
  return reply instanceof Error ? Promise.reject(reply) : Promise.resolve(reply as T);
}

/**
 * Created once for the whole file. Of its values, beforeEach resets isLogin alone, so the lists,
 * counts and pay type that a test sets are still there in the next one.
 */
const model = {
  isLogin: true,
  AuthState: {userInfo: {id: 7, inviteId: 'COACH1', api: '', paytype: 0}},
  InfoModelState: new InfoModelState(),
  MyFeedBackModelState: new MyFeedBackStateState(),
};

beforeEach(() => {
  for (const list of [sent, answers, toasts]) list.length = 0;
  jest.spyOn(console, 'log').mockImplementation(() => {});
  jest.spyOn(NetManager, 'httpService').mockImplementation(answer as never);
  model.isLogin = true;
  showTextKeys((key) => key);
  catchToasts((text) => toasts.push(text));
  fillRegistry({
    NIM_APPMODEL: model as never,
    NIM_COMMONMANAGER: {getUUID: () => 'device'} as never,
  });
  jest.spyOn(NetManager, 'httpGet').mockImplementation(answer);
  jest.spyOn(NetManager, 'uploadImage').mockImplementation((path) => answer(path));
  // Vietnamese is the language in all of these tests; the video lists depend on it.
  jest.spyOn(SetManager.instance, 'lang', 'get').mockReturnValue('vi');
});

describe('paged lists', () => {
  const ids = (list: {id: number}[]) => list.map(({id}) => id);

  // A missing list on page 0 changes nothing, whereas an empty one clears what was there. An empty
  // later page appends nothing.
  test('page 0 replaces, later pages are appended', () => {
    const info = new InfoModelState();
    info.parseNotice([{id: 1}], 0);
    info.parseNotice([{id: 2}], 1);
    info.parseNotice(undefined, 0);
    info.parseNotice([], 2);
    expect(ids(info.noticeList)).toEqual([1, 2]);
    info.parseNotice([], 0);
    expect(info.noticeList).toEqual([]);
  });

  // The empty second page marks the end of the list, and its counts replace those of the first.
  // The list, the end mark and the counts must all outlast dispose.
  test('mails keep their own end and their counts', () => {
    const info = new InfoModelState();
    info.parseMessage({sumUnRead: 2, sum: 9, data: [{id: 1}]}, 0);
    info.parseMessage({sumUnRead: 1, sum: 8, data: []}, 1);
    info.dispose();
    expect([ids(info.messageList), info.isMessageFinishLoaded, info.sumUnRead, info.sum]).toEqual([[1], true, 1, 8]);
  });
});

test('market warnings: defaults, and what the user subscribed to', () => {
  const info = new InfoModelState();
  // Five indicators come preset in this order, which makes KDJ the entry at index 1 further down.
  expect(info.interval_warning.map(({name, period, symbol}) => `${name} ${period} ${symbol}`)).toEqual(
    ['MACD', 'KDJ', 'MA', 'BOLL', 'RSI'].map((name) => `${name} 4h BTCUSDT`),
  );
  info.parseSubscribeWarning({
    data: [
      {type: 1, name: 'KDJ', period: '1h', symbol: 'ETHUSDT', switch: 1},
      {type: 3, symbol: 'UNIUSDT', atr: 2},
    ],
  });
  expect(info.interval_warning[1]).toMatchObject({period: '1h', symbol: 'ETHUSDT', switch: 1});
  expect(info.symbols_updown.map(({atr}) => atr)).toEqual([...Array(9).fill(0), 2]);
  // Chart periods are translated: 240 becomes 4h and 1D becomes 1d, while 15 comes back unchanged.
  expect(['240', '1D', '15'].map((period) => info.tvperiodToPeriod(period))).toEqual(['4h', '1d', '15']);
});

describe('chats', () => {
  // An unread chat as user 7 sees it: the last message is from partner 9 and has status 0. Each
  // case changes what it needs and keeps the rest.
  const chat = (changes: object): ChatRecord =>
    ({
      last_reply_id: 9,
      status: 0,
      from_player_id: 7,
      user: {_id: 7},
      other_user: {_id: 9},
      lastChatDetail: {user: {_id: 9}},
      ...changes,
    }) as never;

  // Ids may arrive as text, so '7' has to count as user 7. A missing message or author means read,
  // not an error.
  test.each([
    ['a message of the partner', {}, true],
    ['one that was read', {status: 1}, false],
    ["the user's own message, its id as text", {lastChatDetail: {user: {_id: '7'}}}, false],
    ["the user's own reply", {last_reply_id: 7}, false],
    ['no message', {lastChatDetail: undefined}, false],
    ['a message without author', {lastChatDetail: {}}, false],
  ])('%s: unread %s', (_what, changes, expected) => {
    expect(isSelfUnRead(chat(changes))).toBe(expected);
  });

  test('the partner is the other one, and the coach has a title', () => {
    expect(otherUserInfo(chat({}))._id).toBe(9);
    expect(otherUserInfo(chat({from_player_id: 9, user: {_id: 9}}))._id).toBe(9);
    // COACH1 is the invite code in the model's user info, so Ann appears under the coach's title
    // instead of her name. Bob gets his code in brackets, and a missing user gives an empty text.
    const names = [undefined, {name: 'Ann', inviteCode: 'COACH1'}, {name: 'Bob', inviteCode: 'B'}].map(otherNickName);
    expect(names).toEqual(['', 'my_coaches', 'Bob (B)']);
  });

  test('requests without an answer resolve with nothing; polls stay silent', async () => {
    // The queue serves the three requests in turn. The first failure is a poll and shows nothing,
    // the second shows its own message, and the refusal with code 3 is told and also returned to
    // the caller.
    answers.push(new Error('no net'), new Error('no net'), {code: 3});
    expect(await req_v2_chats_new({playerIds: []})).toBeUndefined();
    expect(await getBindNewInvite({newInvite: 'ABCDEF'})).toBeUndefined();
    expect(await getBindNewInvite({newInvite: 'ABCDEF'})).toEqual({code: 3});
    expect(toasts).toEqual(['no net', 'The operation failed, please try again later']);
  });

  // An empty code brings the request to enter one. With a code but no sign-in nothing is shown,
  // and in neither case is anything sent.
  test('nobody without a code or a sign-in reaches a coach', async () => {
    await coachesChat('');
    model.isLogin = false;
    await coachesChat('COACH1');
    expect([sent, toasts]).toEqual([[], ['auth_pls_input_invite']]);
  });

  test.each([
    ['MySocialService', [['ChatPage', {other_id: 9, chat_id: 3, to_player_name: 'my_coaches'}]]],
    ['Home', []],
  ])("the coach's chat is asked for on the community page, and %s shows at the answer", async (name, opened) => {
    const root = {state: {routes: [{name: 'MySocialService'}]}, navigate: jest.fn()};
    navigationRef.current = root as never;
    answers.push({code: 0, data: {otherId: 9, chatId: 3, name: 'Coach', inviteCode: 'COACH1'}});
    const asked = coachesChat('COACH1');
    // The route changes while the request is still pending, which is why the call above isn't
    // awaited at once. The chat opens if the community page is still in front when the answer
    // arrives, and doesn't if the user has gone to Home.
    root.state = {routes: [{name}]};
    await asked;
    expect(root.navigate.mock.calls).toEqual(opened);
  });
});

// Tags are removed before entities are decoded, or the decoded "<1" could be taken for the start
// of a tag. Comments, titles and styles vanish with their content. Paragraphs and line breaks
// leave a blank, but bold doesn't, so "<b>fail</b>s" becomes "fails".
test('a preview is the words of the text on one line', () => {
  expect(previewOf('\n<p>Fees &amp; gas:</p>\n<ul>\n  <li>&lt;1&nbsp;%</li>\n</ul>')).toBe('Fees & gas: <1%');
  expect(
    previewOf(
      '<!-- <b> --><title>News</title><style>\np {}\n</style><p>Paid from your gas.<br/>An order</p><p>that <b>fail</b>s</p>',
    ),
  ).toBe('Paid from your gas. An order that fails');
});

describe('feedback', () => {
  // Pictures are sent by their stored names alone. The crash report has no exchange, kind or
  // symbol in its body, and without pictures it sends an empty list.
  test('a ticket names only what its kind has', async () => {
    const picture = {uri: '', width: 1, height: 1, respuri: 'a.jpg'};
    await MyFeedBackController.addFeedbackNew(FeedBackType.trading, 'ok', 1, 'BTCUSDT', 'text', [picture]);
    await MyFeedBackController.addFeedbackNew(CRASH_REPORT, undefined, undefined, undefined, 'crash');
    expect(sent.map(([, body]) => body)).toEqual([
      {type: 1, exchange: 'ok', kind_id: 1, symbol: 'BTCUSDT', desc: 'text', screenshots: ['a.jpg'], device: 'device'},
      {type: 99, desc: 'crash', screenshots: [], device: 'device'},
    ]);
  });

  // The limit lies between the first two rows: 534773 bytes pass and 534774 are refused. An
  // unknown size isn't refused for its size. The callback runs once in every row, with undefined
  // after a failure, and the draft relies on that to end its loading state.
  test.each([
    [534774, {code: 0, url: 'x.jpg'}, undefined, ['my_info_max_img_size']],
    [534773, {code: 0, url: 'x.jpg'}, 'x.jpg', []],
    [undefined, {code: 4}, undefined, ["You don't have permission for this operation"]],
    [1, new Error('no net'), undefined, ['no net']],
  ])('a picture of %s bytes, answered %j', async (size, reply, name, texts) => {
    answers.push(reply);
    const done = jest.fn();
    await MyFeedBackController.uploadImage('file', done, size);
    expect([done.mock.calls, toasts]).toEqual([[[name]], texts]);
  });

  // The first reply sets the count to 3. Neither the 1 that comes with code 5 nor the network
  // failure may change it.
  test('the unread count changes with a good reply only', async () => {
    answers.push({code: 0, count: 3}, {code: 5, count: 1}, new Error('no net'));
    for (let times = 0; times < 3; times += 1) await MyFeedBackController.getNewFeedback();
    expect(model.MyFeedBackModelState.sumUnRead).toBe(3);
  });
});

describe('video lists', () => {
  // With 10 among the values the order has to be numeric: sorted downwards as text, 3 would come
  // before 10.
  const english = [3, 10, 1].map((sort) => ({sort}));

  // The reader's language is absent from the first file, so English steps in. In the second it is
  // present but empty, and that empty list is kept.
  test.each([
    ['the English entries, highest first', {en: english, 'zh-Hans': []}, [10, 3, 1]],
    ['an empty list of the language', {en: english, vi: []}, []],
    ['nothing without either', {fr: english}, undefined],
  ])('gives %s', async (_what, file, expected) => {
    answers.push(JSON.stringify(file));
    expect((await ServiceData.getVideosConfig())?.map(({sort}) => sort)).toEqual(expected);
  });

  // The separate Google list needs both the channel google and pay type 0; changing either leads
  // to the common file.
  test.each([
    ['google', 0, 'guides_google.json'],
    ['google', 1, 'guides.json'],
    ['web', 0, 'guides.json'],
  ])('in the channel %s with pay type %i reads %s', async (channel, paytype, file) => {
    // The channel is global configuration, so it is put back at the end for the tests that follow.
    const before = NIM_CFG.CHANNEL;
    NIM_CFG.CHANNEL = channel;
    model.AuthState.userInfo.paytype = paytype;
    // A file that can't be parsed gives undefined instead of an exception.
    answers.push('no JSON');
    expect(await ServiceData.getVideosConfig('guides')).toBeUndefined();
    expect(sent[0]![0]).toContain(`/video/${file}?time=`);
    NIM_CFG.CHANNEL = before;
  });

  // Three replies are queued for four videos, the last of which has an empty id. The failure of a
  // doesn't stop the others, c is dropped because its type isn't video, and b is stored under the
  // v parameter of its address.
  test('keeps what is known of each video, and goes on after a failure', async () => {
    answers.push(new Error('no net'), '{"type":"video","title":"B"}', '{"type":"photo"}');
    await ServiceData.getYoutubeMetas(['a', 'b', 'c', ''].map((id) => ({videoUrl: `https://y/watch?t=1&v=${id}`})));
    expect(model.InfoModelState.youtubeMetaVideos).toEqual({b: {type: 'video', title: 'B'}});
  });
});
