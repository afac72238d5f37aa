/*
 * Checks which requests the bot actions and a launch send, and what they give back for each sort
 * of reply. Nothing reaches the network: a spy on the HTTP service notes path and body in `sent`
 * and answers with what `reply` returns. Messages to the person land in `toasts`. A test that
 * needs another answer sets `reply` before it acts, and all three are reset before each test.
 */
import {fillRegistry} from '../core/registry';
import {showTextKeys} from '../i18n/testing';
import type {VORobots} from '../model/VORobots';
import {VOStrategy} from '../model/VOStrategy';
import {NetFailure} from '../net/NetFailure';
import {NetManager} from '../net/NetManager';
import {catchDialogs, catchToasts} from '../ui/toastTesting';
import {closePositions, pauseBots, resumeBots, stopBots, stopKeepingCoins, stopSellingCoins} from './botActions';
import {create_robot_new} from './robotRequests';
import {runningBots} from './runningBots';

const toasts: string[] = [];
const sent: [string, string | undefined][] = [];
let reply: () => object = () => ({code: 0, count: 2});

beforeEach(() => {
  // Emptied in place, because the callbacks and the spy push into these same arrays.
  toasts.length = sent.length = 0;
  reply = () => ({code: 0, count: 2});
  showTextKeys((key) => key);
  catchToasts((text) => toasts.push(text));
  // The prefix lets one list show both the order of the messages and which of them were dialogs.
  catchDialogs(({message}) => toasts.push(`dialog ${message}`));
  fillRegistry({
    NIM_APPMODEL: {AuthState: {userInfo: {api: 'ok'}}} as never,
  });
  jest.spyOn(NetManager, 'httpService').mockImplementation(async (path, body) => {
    // Noted before the reply is asked for, so a request that fails counts as sent, too.
    sent.push([path, body]);
    return reply() as never;
  });
});

test.each([
  [stopBots, 'v2/t/a/robot/withdraw/stop', {ids: [7]}],
  [stopKeepingCoins, 'v2/t/a/robot/withdraw/stop', {ids: [7], remain: true}],
  [stopSellingCoins, 'v2/t/a/robot/withdraw/stop', {ids: [7], remain: false}],
  [closePositions, 'v2/t/a/robot/withdraw/stop', {ids: [7], remain: false, onlySell: true}],
  [pauseBots, 'v2/t/a/robot/pause', {ids: [7], enable: 1}],
  [resumeBots, 'v2/t/a/robot/pause', {ids: [7], enable: 0}],
])('%p sends its own flags and no others', async (action, path, body) => {
  expect((await action([7])).failure).toBe('');
  // An exact comparison: a stray `remain` or `onlySell` fails here, where `toMatchObject` would
  // let it pass.
  expect(sent.map(([to, text]) => [to, JSON.parse(text!)])).toEqual([[path, body]]);
});

// Only a reply with a code settles what became of the action. Both sorts of `NetFailure` and an
// empty reply leave it unanswered.
test.each([
  ['a refusal is final', () => ({code: 30004}), false, 'This entry already exists'],
  ['a lost connection leaves it open', () => Promise.reject(new NetFailure('', false)), true, 'unanswered_stop'],
  ['an error status leaves it open', () => Promise.reject(new NetFailure('', true)), true, 'unanswered_stop'],
  ['a reply without a code leaves it open', () => ({}), true, 'unanswered_stop'],
])('what became of an action: %s', async (_name, answer, isUnanswered, failure) => {
  reply = answer;
  expect(await stopBots([7])).toMatchObject({isUnanswered, failure});
  expect(await pauseBots([7])).toMatchObject({isUnanswered});
  // The actions hand the failure back and show nothing themselves. Two requests for two actions
  // also prove that none is repeated.
  expect([toasts, sent.length]).toEqual([[], 2]);
});

test.each([
  ['the exchange still refuses', () => ({code: 30001}), 'Invalid API Key', 1],
  ['nobody knows about', () => Promise.reject(new NetFailure('No answer', false)), 'No answer', 1],
  ['works again', () => ({code: 0}), '', 2],
])('bots that rest for a key that %s: a resume says so, or lets them run', async (_name, answer, failure, requests) => {
  // Holds for one read of the list; later reads get the real one again.
  jest.spyOn(runningBots, 'list', 'get').mockReturnValueOnce([{state: 103} as VORobots]);
  reply = answer;
  // Each string contains the empty one, so `toMatch('')` would accept a failure as well: the
  // pattern demands that there is none.
  expect((await resumeBots([7])).failure).toMatch(failure || /^$/);
  // A refusal or a lost answer ends the resume after one request; code 0 lets a second one follow.
  expect(sent).toHaveLength(requests);
});

describe('a launch', () => {
  const record = () => Object.assign(new VOStrategy(), {kind: 106, symbols: ['BTCUSDT', 'ETHUSDT']});

  test('sends one asset entry for each symbol and leaves the record as it is', async () => {
    const info = record();
    expect(await create_robot_new(info)).toMatchObject({code: 0, count: 2});
    const body = JSON.parse(sent[0]![1]!);
    expect(body).toMatchObject({exchange: 'ok', symbols: []});
    expect(body.assets).toEqual([
      {exName: 'okf', symbols: ['BTCUSDT']},
      {exName: 'okf', symbols: ['ETHUSDT']},
    ]);
    // The body went out with `symbols` emptied; the caller's record must not lose its own.
    expect(info.symbols).toEqual(['BTCUSDT', 'ETHUSDT']);
  });

  test('never rejects: a refusal and a lost connection are shown, unless nobody wants to see them', async () => {
    reply = () => ({code: 540004});
    expect((await create_robot_new(record())).code).toBe(540004);
    await create_robot_new(record(), false);
    reply = () => {
      throw new NetFailure('no line', false);
    };
    expect((await create_robot_new(record())).code).toBe(-1);
    // Three launches, two messages: the refusal is a toast, the lost connection a dialog, and the
    // launch called with `false` stays silent.
    expect(toasts).toEqual([expect.stringContaining('Positions/Grid must be'), 'dialog unanswered_launch']);
  });
});
