/*
 * Tests the controller against a fake server and a fake clock. Each test starts with a fresh,
 * connected controller, sends requests through it, answers them by hand or through
 * FakeHttp.answer, and then compares the rows, the selection and the totals.
 */
import {runningBots} from '../bots/runningBots';
import {changeAccount} from '../core/accountGuard';
import {ReqAction} from '../net/ReqAction';
import {FakeHttp} from '../net/testing/fakeHttp';
import {botReply, sentTo, startTest} from './testing';
import {TradeSpotController} from './TradeSpotController';

let list: TradeSpotController;
let disconnect: () => void;
const shownIds = () => list.listTradeSpot.map(({id}) => id);
const pass = (milliseconds = 0) => jest.advanceTimersByTimeAsync(milliseconds);
/**
 * Answers the latest request for the bots. Each bot's usdtTotal equals its id, so the ids alone
 * show the order by size.
 */
const answerLast = async (...ids: number[]) => {
  sentTo(ReqAction.Robots)
    .at(-1)!
    .reply({code: 0, data: ids.map((id) => botReply({id, usdtTotal: id}))});
  await pass();
};

// The running bots are shared between tests, and connect reads them at once; they have to be
// forgotten before the new controller connects.
beforeEach(() => {
  jest.useFakeTimers();
  startTest();
  runningBots.forget();
  list = new TradeSpotController();
  disconnect = list.connect();
});
afterEach(() => {
  disconnect();
  jest.useRealTimers();
});

// The second answer lacks 3 and brings 4. The remaining rows keep their order, 2 before 1, and 4
// goes to the end although its total is the largest; 3 also leaves the selection.
test('each answer keeps the order of the rows and the selection, and an empty one ends it', async () => {
  void list.renew();
  await answerLast(1, 2, 3);
  expect(shownIds()).toEqual([3, 2, 1]);
  list.startSelection();
  list.__toggleRadio(2);
  list.__toggleRadio(3);
  void list.renew();
  await answerLast(1, 2, 4);
  expect([shownIds(), [...list.selected.keys], list.isMutiplie]).toEqual([[2, 1, 4], [2], true]);
  void list.renew();
  await answerLast();
  expect([shownIds(), list.isMutiplie]).toEqual([[], false]);
});

// The day with time 9 beats the one with time 5, so today is 7 on spot and -2 on futures; the
// floating total that wasn't sent counts as 0.
test('a sign-out empties everything, also under another screen, and answers on their way change nothing', async () => {
  FakeHttp.answer = ({url}) =>
    url.endsWith(ReqAction.Profit)
      ? {
          code: 0,
          data: [
            {spot: 1, future: 1, time: 5},
            {spot: 7, future: -2, time: 9},
          ],
          totalSpotUsdt: 50,
        }
      : undefined;
  void list.refreshData();
  await answerLast(1, 2);
  expect(list.totals).toMatchObject({spot: {today: 7, positions: 50, floating: 0}, futures: {today: -2}});
  FakeHttp.answer = undefined;
  void list.refreshData();
  const late = FakeHttp.sent.slice(-2);
  changeAccount();
  expect([shownIds(), list.totals?.spot.positions, list.refreshing]).toEqual([[], 0, false]);
  late.forEach((request) => request.reply({code: 0, data: [botReply({id: 1})], totalSpotUsdt: 50}));
  await pass();
  expect([shownIds(), list.totals?.spot.positions]).toEqual([[], 0]);
});

test('the sign of a refresh ends without an answer too', async () => {
  void list.refreshData();
  expect(list.refreshing).toBe(true);
  await pass(15000);
  expect(list.refreshing).toBe(false);
});

// The floating total is the number of profit requests so far. It is 1 at 14 seconds and 2 at 16,
// stays 2 while the bots' answers fail, becomes 3 as the list empties, and then rests.
test('the totals follow the rows while these come, and are loaded once more as the last bot ends', async () => {
  let rows: object = {code: 0, data: [botReply({id: 1})]};
  FakeHttp.answer = ({url}) => {
    if (url.endsWith(ReqAction.Robots)) return rows;
    return {code: 0, data: [{spot: 0, future: 0, time: 1}], totalSpotFloating: sentTo(ReqAction.Profit).length};
  };
  const stopFollowing = list.changeData()!;
  const shown: unknown[] = [];
  const see = async (seconds: number) => {
    await pass(seconds * 1000);
    shown.push(list.totals?.spot.floating);
  };
  await see(14);
  await see(2);
  rows = {code: 10001};
  await see(30);
  rows = {code: 0, data: []};
  await see(60);
  await see(60);
  stopFollowing();
  expect(shown).toEqual([1, 2, 2, 3, 3]);
});
