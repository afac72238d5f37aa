/*
 * Plays the service for StoppedBots and checks its order, selection and deletions. Requests are
 * caught by sentTo, and a test answers them by their place, in whatever order it needs. The setup
 * has already loaded the list once, so the requests of a test itself begin at loads()[1].
 */
import {NIM_APPMODEL} from '../core/registry';
import {ReqAction} from '../net/ReqAction';
import {botReply, sentTo, startTest} from '../trades/testing';
import {HistorySortType} from './historyOrder';
import {StoppedBots} from './StoppedBots';

/**
 * Bots 1 and 3 share their coin and their i, so sorting by either shows how ties end: the later
 * stop, 500 before 300, comes first in both directions.
 */
const BOTS = [
  {id: 1, symbol: 'ETHUSDT', stopTime: 300, i: 5, m: 5},
  {id: 2, symbol: 'BTCUSDT', stopTime: 400, i: -3, m: 10},
  {id: 3, symbol: 'ETHUSDT', stopTime: 500, i: 5, m: 0},
].map((bot) => botReply(bot));

let list: StoppedBots;
const ids = () => list.bots.map(({id}) => id);
const loads = () => sentTo(ReqAction.HistoryRobots);
const deletions = () => sentTo(ReqAction.DeleteHistoryRobots);
/**
 * Moves no time, but lets the waiting promises run, so that the list has taken in an answer before
 * the test looks.
 */
const pass = () => jest.advanceTimersByTimeAsync(0);
const answer = async (request: ReturnType<typeof loads>[number], reply: unknown, status?: number) => {
  request.reply(reply, status);
  await pass();
};

beforeEach(async () => {
  jest.useFakeTimers();
  startTest();
  list = new StoppedBots();
  // Not awaited: the promise settles only with the answer on the next line.
  void list.loadingData();
  await answer(loads()[0]!, {code: 0, data: BOTS});
});
afterEach(() => jest.useRealTimers());

const {KindDown, KindUp, GainsDown, GainsUp, UsdtDown, UsdtUp, GainsPercentDown, GainsPercentUp} = HistorySortType;
test.each<[string, [down: HistorySortType, up: HistorySortType], number[], number[]]>([
  ['coin', [KindDown, KindUp], [2, 3, 1], [3, 1, 2]],
  ['profit', [GainsDown, GainsUp], [2, 3, 1], [3, 1, 2]],
  ['position', [UsdtDown, UsdtUp], [3, 1, 2], [2, 1, 3]],
  // Without a position there is no rate: it counts as 0.
  ['rate', [GainsPercentDown, GainsPercentUp], [2, 3, 1], [1, 3, 2]],
])('a column sorts by %s, the other way, and not any more', (_name, pair, first, second) => {
  const latestFirst = ids();
  // Three taps on one column: down, which puts the lowest value first, then up, then back to the
  // latest stop.
  const orders = [first, second, latestFirst].map(() => {
    list.sortColumn([pair]);
    return ids();
  });
  expect(latestFirst).toEqual([3, 2, 1]);
  expect(orders).toEqual([first, second, latestFirst]);
});

test('bots that were deleted don’t come back with an older answer', async () => {
  // This sends loads()[1], which stays open during the deletion. The deletion then sends
  // loads()[2].
  list.onRefresh();
  list.startSelection();
  list.__toggleRadio(list.bots[0]!);
  void list.deleteTradeHistory();
  await answer(deletions()[0]!, {code: 0});
  expect([deletions()[0]!.json, list.isMutiplie]).toEqual([{ids: [3]}, false]);
  // The newer request is answered first. The older answer still contains bot 3, but its number is
  // no longer the latest, so it is dropped.
  await answer(loads()[2]!, {code: 0, data: [BOTS[0], BOTS[1]]});
  await answer(loads()[1]!, {code: 0, data: BOTS});
  expect([ids(), list.refreshing]).toEqual([[2, 1], false]);
});

test('a refused deletion leaves the selection; one without an answer loads the list anew', async () => {
  list.startSelection();
  list.__mutiplieClick();
  void list.deleteTradeHistory();
  await answer(deletions()[0]!, {code: 10001});
  // All three stay selected, 2 being the mark for all, and the only load is still that of the
  // setup.
  expect([list.selected.size, list.mutiplieState, list.refreshing, loads().length]).toEqual([3, 2, false, 1]);
  void list.deleteTradeHistory();
  await answer(deletions()[1]!, '', 502);
  expect(loads()).toHaveLength(2);
});

test('deleted bots are gone, even if the list doesn’t load again; a closed page asks for nothing more', async () => {
  list.startSelection();
  list.__toggleRadio(list.bots[0]!);
  void list.deleteTradeHistory();
  await answer(deletions()[0]!, {code: 0});
  await answer(loads()[1]!, '', 500);
  // A failed reload counts as a failure only when nothing was loaded before, so the shortened list
  // stays without an error.
  expect([ids(), list.hasFailed, list.refreshing]).toEqual([[2, 1], false, false]);

  list.__toggleRadio(list.bots[0]!);
  void list.deleteTradeHistory();
  // Closed before the answer comes, the list ignores it. The second load is the one after the
  // first deletion.
  list.close();
  await answer(deletions()[1]!, {code: 0});
  expect(loads()).toHaveLength(2);
});

test('the mark tells whether some or all are selected, and selects all or none', () => {
  const marks = [0, 1, 2].map((place) => {
    list.__toggleRadio(list.bots[place]!);
    return list.mutiplieState;
  });
  list.__toggleRadio(list.bots[0]!);
  marks.push(list.mutiplieState);
  list.__mutiplieClick();
  // One and two of three are some, three are all, and taking one away is some again. A click on
  // that mark clears the selection.
  expect([marks, list.selected.size]).toEqual([[1, 1, 2, 1], 0]);
  list.__mutiplieClick();
  expect(list.selectedBots).toEqual(list.bots);
});

test('a new answer keeps the selection, and another exchange begins without bots; a first load that fails says so', async () => {
  list.startSelection();
  list.__toggleRadio(list.bots[0]!);
  void list.loadingData();
  // The answer brings new objects, so the selection has to be carried over by id.
  await answer(loads()[1]!, {code: 0, data: [...BOTS, botReply({id: 4, symbol: 'ETHUSDT', stopTime: 600})]});
  expect([ids(), list.selectedBots.map(({id}) => id), list.isMutiplie]).toEqual([[4, 3, 2, 1], [3], true]);

  NIM_APPMODEL.AuthState.userInfo.api = '';
  void list.loadingData();
  // The bots go at once, before any answer, and no third request is sent.
  expect([loads().length, ids(), list.isMutiplie]).toEqual([2, [], false]);
  NIM_APPMODEL.AuthState.userInfo.api = 'ok';
  void list.loadingData();
  expect(loads()[2]!.json).toEqual({exchange: 'ok'});
  await answer(loads()[2]!, '', 500);
  // The change of exchange also reset isLoaded, so this failure counts as that of a first load.
  expect([list.hasFailed, list.isLoaded]).toEqual([true, false]);
});
