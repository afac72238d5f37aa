/*
 * Runs the scenes of Home and Markets without drawing them: lists are mocks, requests go to a
 * fake, and the clock is moved by hand. Each test gets a new, already opened HomeScene over four
 * tabs and calls what the screen would call. The expectations then look at what the scene told its
 * lists and at how many requests it sent.
 */
import {fillAppRegistry} from '../app/fillAppRegistry';
import {NIM_APPMODEL} from '../core/registry';
import {FakeHttp} from '../net/testing/fakeHttp';
import {HomeScene} from './HomeScene';
import {MarketsScene} from './MarketsScene';
import {getCurrSelectIndex} from './marketTabs';

const tabsOf = (...keys: string[]) => keys.map((key) => ({key, name: 'Markets' as const}));
const TABS = tabsOf('MyMarket', 'UsdtMarket', 'Gainer', 'Loser');
const listOf = () => ({pricesService: jest.fn(), onSort: jest.fn(), showFrom: jest.fn()});

let scene: HomeScene;
let close: () => void;

beforeEach(() => {
  jest.useFakeTimers();
  fillAppRegistry();
  NIM_APPMODEL.setApiUrl('https://service.test/');
  FakeHttp.install();
  FakeHttp.answer = () => ({code: 0, data: []});
  // Has to come before the scene is made, which looks for stored prices while it is constructed.
  NIM_APPMODEL.MarketState.dispose();
  scene = new HomeScene(TABS);
  close = scene.open();
});

afterEach(() => {
  close();
  jest.useRealTimers();
});

// Place 2 is Gainer, which the new list has at 1. UsdtMarket at 1 is gone, so 1 now means Loser.
// Place 3 lies beyond a list of two, so its last place, 1, is taken.
test.each([
  ['follows its tab to another place', 2, ['MyMarket', 'Gainer'], 1],
  ['keeps the place of a tab that is gone', 1, ['MyMarket', 'Loser', 'Gainer'], 1],
  ['goes to the last tab when the list is shorter', 3, ['MyMarket', 'UsdtMarket'], 1],
])('the selection %s', (_name, index, keys, expected) => {
  expect(getCurrSelectIndex(index, TABS, tabsOf(...keys))).toBe(expected);
});

test('each tab keeps its own order, and a list that comes back shows the newest prices', () => {
  const lists = TABS.map(({key}) => {
    const list = listOf();
    scene.lists.ref(key)(list);
    return list;
  });
  // Marks prices as present. Without it, select would not pass any to the list that comes into
  // sight.
  scene.pricesService();
  scene.sort(4);
  scene.select(1);
  // -1 stands for a tab that hasn't been sorted. The one call comes from select, as the prices
  // before it went to MyMarket alone.
  expect([scene.sortTypeid, lists[1]!.pricesService.mock.calls.length]).toEqual([-1, 1]);
  scene.sort(7);
  scene.select(0);
  expect([scene.sortTypeid, lists[0]!.onSort.mock.calls, lists[1]!.onSort.mock.calls]).toEqual([4, [[4]], [[7]]]);
  // There is no tab 9, so the choice is ignored.
  scene.select(9);
  expect(scene.tab.key).toBe('MyMarket');
});

test('the list is told which of its rows show, and another one is read from its beginning', () => {
  const [first, second] = [listOf(), listOf()];
  // Answers like a real scroller, which reports the place it was sent to.
  scene.scrollTo = jest.fn((top: number) => scene.scrolled(top));
  scene.setHeights({header: 300, view: 700});
  scene.lists.ref('MyMarket')(first);
  scene.lists.ref('UsdtMarket')(second);

  // 3000 less the header of 300 leaves 2700 of the list above the edge.
  scene.scrolled(3000);
  expect(first.showFrom).toHaveBeenLastCalledWith(2700);

  scene.select(1);
  expect(scene.scrollTo).toHaveBeenCalledWith(300);
  expect([first.showFrom.mock.lastCall, second.showFrom.mock.lastCall]).toEqual([[0], [0]]);
});

// Three rows make 174, less than the view without its tab bar, so the view decides. Forty rows
// make 2320 and decide themselves.
test('a short list is high enough for the header to scroll away', () => {
  scene.setHeights({header: 377, view: 790});
  scene.updateTabContentHeight(3 * 58, 'MyMarket');
  expect(scene.pageHeight).toBeGreaterThanOrEqual(790 - scene.state.tabBarHeight);
  scene.updateTabContentHeight(40 * 58, 'MyMarket');
  expect(scene.pageHeight).toBe(40 * 58);
});

test('a tab that has loaded never waits, also after one that still did', () => {
  const markets = new MarketsScene(TABS);
  markets.visit();
  expect(markets.initLoading).toBe(true);
  markets.hideInitLoading('MyMarket');
  markets.select(1);
  expect(markets.initLoading).toBe(true);
  markets.select(0);
  expect(markets.initLoading).toBe(false);
  markets.dispose();
});

// The table is built before beforeEach runs, so it holds functions that fetch the scene later.
test.each([
  ['Home', () => scene],
  ['Markets', () => new MarketsScene(TABS)],
])('%s polls only while it is in front, and tells of a failure only while it has no prices', async (_name, create) => {
  const tab = create();
  const hasFailed = () => (tab instanceof HomeScene ? tab.state.hasFailed : tab.hasFailed);
  const polls = () => FakeHttp.sent.filter(({url}) => url.endsWith('prices')).length;
  const refuse = (request: FakeHttp) => request.reply('', 500);
  FakeHttp.answer = refuse;
  expect(hasFailed()).toBe(false);
  const leave = tab.visit();
  await jest.advanceTimersByTimeAsync(0);
  expect(hasFailed()).toBe(true);

  for (const answer of [() => ({code: 0, data: [{s: 'BTCUSDT'}]}), refuse]) {
    FakeHttp.answer = answer;
    await jest.advanceTimersByTimeAsync(5000);
    expect(hasFailed()).toBe(false);
  }
  leave();
  await jest.advanceTimersByTimeAsync(20000);
  // One request at the start of the visit and one in each of the two steps of 5000; the 20000
  // after leaving add none.
  expect(polls()).toBe(3);
});
