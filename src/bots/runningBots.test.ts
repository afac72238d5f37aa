/*
 * Checks how the shared list of running bots is polled, on fake time and with replies that the
 * tests hand out. A question goes out through `follow` or `renew`, `answer` replies to the newest
 * one unless told otherwise, and the tests then compare the list with the number of questions
 * sent. As `runningBots` is one object for all tests, its state and its followers have to be
 * cleared between them.
 */
import {changeAccount} from '../core/accountGuard';
import {ReqAction} from '../net/ReqAction';
import {FakeHttp} from '../net/testing/fakeHttp';
import {botReply, sentTo, startTest} from '../trades/testing';
import {POLL_TIME, runningBots} from './runningBots';

const ids = () => runningBots.list.map(({id}) => id);
const pass = (milliseconds = 0) => jest.advanceTimersByTimeAsync(milliseconds);
const asked = () => sentTo(ReqAction.Robots);
const answer = async (question = asked().at(-1), reply: object = {code: 0, data: [botReply({id: 1})]}) => {
  question!.reply(reply);
  await pass();
};

let stopFollowing = () => {};
beforeEach(() => {
  jest.useFakeTimers();
  startTest();
  // Also marks whatever an earlier test asked as told, so a late answer to it can't fill this
  // list.
  runningBots.forget();
});
afterEach(() => {
  // Runs while the fake timers still stand, as the pending poll is one of them. Stopping twice
  // does no harm.
  stopFollowing();
  jest.useRealTimers();
});

test('one question goes out for all who follow, at once and every 5 seconds, and waits for a slow answer', async () => {
  stopFollowing = runningBots.follow();
  const stopOther = runningBots.follow();
  await answer();
  expect(ids()).toEqual([1]);
  const {length} = asked();
  await pass(POLL_TIME);
  stopOther();
  await pass(2 * POLL_TIME);
  // Three poll times bring one question only: the next timer is set when an answer arrives, not
  // when a question leaves.
  expect(asked()).toHaveLength(length + 1);
  await answer();
  await pass(POLL_TIME);
  expect(asked()).toHaveLength(length + 2);
  stopFollowing();
  await answer();
  await pass(9 * POLL_TIME);
  expect(asked()).toHaveLength(length + 2);
});

test('an empty list is polled again once a bot has started', async () => {
  stopFollowing = runningBots.follow();
  await answer(undefined, {code: 0, data: []});
  await pass(3 * POLL_TIME);
  expect([runningBots.isLoaded, asked().length]).toEqual([true, 1]);
  void runningBots.renew();
  await answer();
  await pass(POLL_TIME);
  expect(asked()).toHaveLength(3);
});

test('refusals make the polls rare, and the first answer after them brings the pace back', async () => {
  stopFollowing = runningBots.follow();
  await answer();
  FakeHttp.answer = () => ({code: 10001});
  // After 5, 10 and 20 seconds more, and then after 40.
  await pass(74000);
  // Polls went out at 5, 15 and 35 seconds, and the next is due at 75.
  expect([ids(), runningBots.hasFailed, asked().length]).toEqual([[1], true, 4]);
  FakeHttp.answer = () => ({code: 0, data: [botReply({id: 2})]});
  await pass(1000 + POLL_TIME);
  expect([ids(), runningBots.hasFailed, asked().length]).toEqual([[2], false, 6]);
});

test.each([['oops'], [[null]], [[{id: 'x'}]]])('the garbled list %j ends no bot', async (data) => {
  void runningBots.renew();
  await answer();
  const isAnswered = runningBots.renew();
  await answer(undefined, {code: 0, data});
  expect([await isAnswered, ids(), runningBots.hasFailed]).toEqual([false, [1], true]);
});

test('what was asked for before a change tells nothing, and its asker waits for the newer answer', async () => {
  const before = runningBots.renew();
  const after = runningBots.renew();
  const [older, newer] = asked();
  // `renew` has moved `told` to 1, so this answer is dropped and `before` resolves with the newer
  // promise.
  await answer(older, {code: 0, data: [botReply({id: 9})]});
  expect(ids()).toEqual([]);
  await answer(newer);
  expect([await before, await after, ids()]).toEqual([true, true, [1]]);
});

test('nothing stays of a person who has left, nor comes in late', async () => {
  stopFollowing = runningBots.follow();
  await answer();
  void runningBots.renew();
  changeAccount();
  await answer();
  await pass(9 * POLL_TIME);
  expect([ids(), runningBots.isLoaded, asked().length]).toEqual([[], false, 2]);
});
