/*
 * Checks what a `FeeLog` sends and what it shows, with a fake connection in place of the service.
 * Each test drives the filter or the log, reads the latest request from `FakeHttp.last`, and
 * answers it by hand where the result matters.
 */
import {AppModel} from '../../core/AppModel';
import {FakeHttp} from '../../net/testing/fakeHttp';
import {startTest} from '../../trades/testing';
import {RefreshState} from '../../ui/lists/RefreshState';
import {FeeLog} from './FeeLog';

const DAY = 86400;
/**
 * Kind 1 stands twice, under two ids, so the tests show that full lists keep duplicates and that
 * one tap removes both.
 */
const CATALOGUE = [6, 1, 2, 1].map((kind, id) => ({id, kind, sort: -id}));
/**
 * Lets the promise callbacks that wait on a reply run before the test looks at the result.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve, 0));

beforeEach(() => {
  startTest();
  // The catalogue comes before any log is made, so a new filter starts with every kind chosen.
  AppModel.instance.HomeState.parseStrategyList({data: CATALOGUE});
});

/**
 * Works without waiting because `search` sends its request before it returns.
 */
function searched(log: FeeLog) {
  log.search(log.filter.query);
  return FakeHttp.last.json;
}

test('the filter sends full lists with the latest choice first, and one market or none', () => {
  const log = new FeeLog();
  const {filter} = log;
  expect(searched(log)).toMatchObject({direction: [0, 1, 2, 3], strategyKindIDs: [6, 1, 2, 1]});
  // From 0, 1, 2, 3 the first tap removes 1, the second puts it back in front, and the last
  // removes 3: 1, 0, 2.
  for (const direction of [1, 1, 3]) filter.__btnOrderClick(direction);
  // Kind 1 goes; kind 2 goes and returns. Being the latest tapped, 2 precedes the untouched 6.
  for (const kind of [1, 2, 2]) filter.__btnTypeClick(kind);
  filter.__btntradeClick(1);
  expect(searched(log)).toMatchObject({direction: [1, 0, 2], strategyKindIDs: [2, 6], futures: 'spot'});
  filter.__btntradeClick(2);
  filter.allCheckox();
  expect(searched(log)).not.toHaveProperty('futures');
  expect(FakeHttp.last.json.strategyKindIDs).toEqual([6, 1, 2, 1]);
  // The second tap clears all kinds, which goes out as an empty list and not as an absent field.
  filter.allCheckox();
  expect(searched(log).strategyKindIDs).toEqual([]);

  log.search(filter.resetParams());
  expect(Object.keys(FakeHttp.last.json)).toEqual(['pageNum', 'startTime', 'endTime', 'exchange']);
});

test("a period is reckoned by the service's clock, and keeps the restrictions", () => {
  const now = Date.now() / 1000;
  AppModel.instance.AuthState.userInfo.serverTime = Math.round(now) + 5000;
  const log = new FeeLog();
  log.filter.__btntradeClick(2);
  searched(log);
  log.setDays(7);
  // The start may be off by an hour's clock change and 100 seconds more, hence 3700.
  const {startTime, endTime, futures} = FakeHttp.last.json;
  // A change of summer time may lie in between.
  expect(Math.abs(now + 5000 - 7 * DAY - startTime)).toBeLessThan(3700);
  expect(Math.abs(now + 5000 - endTime)).toBeLessThan(100);
  expect([futures, log.filter.selectedDays]).toEqual(['futures', 7]);
});

test('neither rows nor totals of the former period stand under a new one, and no `data` is an empty page', async () => {
  const log = new FeeLog();
  log.pages.refresh();
  FakeHttp.last.reply({code: 0, data: [{id: 4}], count: 30, energy: 2});
  await settle();
  log.pages.loadMore();
  // This request for the second page is held back and answered only after the period has changed;
  // its row and totals must be ignored.
  const late = FakeHttp.last;
  log.setDays(3);
  late.reply({code: 0, data: [{id: 5}], count: 30, energy: 2});
  FakeHttp.last.loseConnection();
  await settle();
  expect([log.pages.rows, log.totals, log.pages.refreshState]).toEqual([[], undefined, RefreshState.Failure]);

  log.pages.refresh();
  // Zero totals are an answer and differ from the undefined ones after a failure.
  FakeHttp.last.reply({code: 0, count: 0, energy: 0});
  await settle();
  expect([log.totals, log.pages.refreshState]).toEqual([{count: 0, energy: 0}, RefreshState.EmptyData]);
});
