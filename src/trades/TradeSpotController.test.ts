import {changeAccount} from '../core/accountGuard';
import {AppModel} from '../core/AppModel';
import {ExEventEmitter} from '../core/ExEventEmitter';
import {EVENT_BOTS_CHANGED} from '../core/tables/eventNames';
import {ReqAction} from '../net/ReqAction';
import {FakeHttp} from '../net/testing/fakeHttp';
import {botReply, sentTo, startTest} from './testing';
import {POLL_TIME, TradeSpotController} from './TradeSpotController';

let list: TradeSpotController;
const shownIds = () => list.listTradeSpot.map(({id}) => id);
const pass = (milliseconds = 0) => jest.advanceTimersByTimeAsync(milliseconds);
const asked = () => sentTo(ReqAction.Robots);
const answerLast = async (...ids: number[]) => {
  asked()
    .at(-1)!
    .reply({code: 0, data: ids.map((id) => botReply({id, usdtTotal: id}))});
  await pass();
};

beforeEach(() => {
  jest.useFakeTimers();
  startTest();
  list = new TradeSpotController();
});
afterEach(() => {
  list.dispose();
  jest.useRealTimers();
});

test('the list learns of bots that started behind it, also when it is empty or out of sight', async () => {
  const stopFollowing = list.followLaunches();
  list.changeData();
  await answerLast();
  ExEventEmitter.emit(EVENT_BOTS_CHANGED);
  await answerLast(1);
  list.dispose();
  ExEventEmitter.emit(EVENT_BOTS_CHANGED);
  await answerLast(1, 2);
  await pass(POLL_TIME);
  stopFollowing();
  expect([shownIds(), asked().length]).toEqual([[1, 2], 3]);
});

test('asks at once and every 5 seconds, waits for a slow answer, and keeps the selection', async () => {
  list.changeData();
  await answerLast(1, 2, 3);
  expect(shownIds()).toEqual([3, 2, 1]);
  list.startSelection();
  list.__toggleRadio(2);
  list.__toggleRadio(3);

  await pass(POLL_TIME);
  expect(asked()).toHaveLength(2);
  await pass(POLL_TIME);
  expect(asked()).toHaveLength(2);
  await answerLast(1, 2, 4);
  expect([shownIds(), [...list.selected.keys]]).toEqual([[2, 1, 4], [2]]);
  await pass(POLL_TIME);
  expect(asked()).toHaveLength(3);
});

test('an empty list is not followed, not even after a pull; out of sight nothing is asked nor taken', async () => {
  list.changeData();
  list.startSelection();
  await answerLast();
  expect([list.isLoaded, list.isMutiplie]).toEqual([true, false]);
  list.refreshData();
  await answerLast(1);
  await pass(3 * POLL_TIME);
  expect(asked()).toHaveLength(2);

  list.changeData();
  const [late] = asked().slice(-1);
  list.dispose();
  late!.reply({code: 0, data: []});
  await pass(3 * POLL_TIME);
  expect([shownIds(), asked().length]).toEqual([[1], 3]);
});

test('a sign-out empties everything, and answers on their way change nothing', async () => {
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
  list.changeData();
  await answerLast(1, 2);
  expect(list.totals).toMatchObject({spot: {today: 7, positions: 50, floating: 0}, futures: {today: -2}});
  FakeHttp.answer = undefined;
  list.refreshData();
  const late = FakeHttp.sent.slice(-2);
  AppModel.instance.AuthState.userInfo.id = 0;
  changeAccount();
  list.__logout();
  late.forEach((request) => request.reply({code: 0, data: [botReply({id: 1})], totalSpotUsdt: 50}));
  await pass(2 * POLL_TIME);
  expect([shownIds(), list.totals?.spot.positions, list.refreshing]).toEqual([[], 0, false]);
});

test('the sign of a refresh ends without an answer too', async () => {
  list.changeData();
  await answerLast(1);
  list.refreshData();
  expect(list.refreshing).toBe(true);
  await pass(15000);
  expect(list.refreshing).toBe(false);
});
