import {fillRegistry} from '../../core/registry';
import {catalogueEntry} from '../../market/botLauncher';
import {NetFailure} from '../../net/NetFailure';
import {RefreshState} from '../../ui/lists/RefreshState';
import {catchToasts} from '../../ui/toastTesting';
import {CoinChoice} from './CoinChoice';
import {ai_coin_request} from './coinRequest';

// Jest lifts this call above the imports, so `CoinChoice` gets the mocked request as well.
jest.mock('./coinRequest', () => ({ai_coin_request: jest.fn()}));

type Body = Parameters<typeof ai_coin_request>[0];
interface Sent {
  body: Body;
  /** Answers with coins of these names. */
  answer(names: string[]): Promise<void>;
  fail(): Promise<void>;
}
let sent: Sent[] = [];
let toasts: string[] = [];
const last = () => sent[sent.length - 1]!;
/**
 * Promise handlers run as microtasks and `setImmediate` fires after them, so the list has taken an
 * answer in by the time `answer` or `fail` is awaited.
 */
const settled = () => new Promise<void>((resolve) => setImmediate(resolve));
/**
 * The second number is a count, not an end: `coins(5, 3)` gives C5, C6 and C7.
 */
const coins = (from: number, count: number) => Array.from({length: count}, (_, place) => `C${from + place}`);

beforeEach(() => {
  sent = [];
  toasts = [];
  catchToasts((text) => toasts.push(text));
  jest.mocked(ai_coin_request).mockImplementation(
    (body) =>
      new Promise((resolve, reject) => {
        // A request stays pending until its own `answer` or `fail` is called, even when newer ones
        // have been sent.
        sent.push({
          body,
          answer: (names) => (resolve({code: 0, data: names.map((symbol) => ({symbol})), count: 0}), settled()),
          fail: () => (reject(new NetFailure('lost', false)), settled()),
        });
      }),
  );
  fillRegistry({NIM_APPMODEL: {isLogin: true, AuthState: {userInfo: {api: ''}}} as never});
});

/**
 * Leaves C0 to C14 listed and C0 to C6 ticked as the app's proposal, which no person has touched
 * yet.
 */
async function open(): Promise<CoinChoice> {
  const choice = new CoinChoice(catalogueEntry({kind: 6}));
  choice.list.refresh();
  await last().answer(coins(0, 15));
  return choice;
}

test('the best seven are a proposal: another order drops what it lacks, and a search all', async () => {
  const choice = await open();
  expect(last().body).toMatchObject({
    platform: 'binance',
    pageNum: 0,
    quantity: 15,
    sort: [{field: 'smart_grid', desc: 0}, {}, {}],
  });
  expect([...choice.selected.keys]).toEqual(coins(0, 7));
  choice.handleSortClick('atr');
  await last().answer(coins(5, 15));
  // The new page runs from C5 to C19. Of the proposed C0 to C6 it holds two, and no other coins
  // move up to make seven again.
  expect([...choice.selected.keys]).toEqual(['C5', 'C6']);
  choice.setPair(' c5 ');
  // The proposal is dropped as soon as the search is typed, before its answer comes.
  expect([last().body.keyword, choice.selected.size]).toEqual(['c5', 0]);
  choice.toggleToken('C5');
  await last().answer(['C5', 'C50']);
  choice.setPair('');
  await last().answer(coins(0, 15));
  expect([...choice.selected.keys]).toEqual(['C5']);
});

test('what a person has chosen stays through searches, orders and pulls, and stands first where the page lacks it', async () => {
  const choice = await open();
  const listed = () => choice.rows.map(({symbol}) => symbol);
  // Seven of 15 are ticked, so the first call adds the rest; the second finds all ticked and takes
  // them out.
  choice.handleSelectAll();
  choice.handleSelectAll();
  choice.toggleToken('C1');
  choice.setPair('c30');
  await last().answer(['C30', 'C300']);
  expect([listed(), choice.allSelected]).toEqual([['C30', 'C300'], false]);
  choice.handleSelectAll();
  // C1 isn't among the rows of this search, so it neither counts for `allSelected` nor gets lost.
  expect([[...choice.selected.keys], choice.allSelected]).toEqual([['C1', 'C30', 'C300'], true]);
  choice.toggleToken('C300');

  choice.setPair('');
  await last().answer(coins(0, 15));
  expect(listed()).toEqual(['C30', ...coins(0, 15)]);
  // It keeps its place, so that it can be taken back, and isn't listed twice.
  choice.toggleToken('C30');
  choice.list.loadMore();
  // These are C15 to C30, one more than a page, so that C30 turns up among the ranked coins too.
  await last().answer(coins(15, 16));
  expect(listed()).toEqual(['C30', ...coins(0, 30)]);

  choice.toggleToken('C20');
  choice.handleSortClick('atr');
  await last().answer(coins(3, 15));
  expect([listed(), choice.selected.size]).toEqual([['C1', 'C20', ...coins(3, 15)], 2]);
  choice.setPair('c');
  await last().answer(coins(3, 15));
  choice.handleSelectAll();
  choice.handleSelectAll();
  // The two calls add and remove C3 to C17, the rows of the search; C1 and C20 lie outside them.
  expect([...choice.selected.keys]).toEqual(['C1', 'C20']);
});

test.each([
  ['chooses none, and the whole list its best', [], coins(0, 7)],
  ['keeps what was tapped', ['C1'], ['C1']],
  ['keeps that nothing is wanted', ['C1', 'C1'], []],
])('a search before the first list has come %s', async (_case, taps, chosen) => {
  const choice = new CoinChoice(catalogueEntry({kind: 6}));
  choice.list.refresh();
  choice.setPair('c1');
  await last().answer(['C1', 'C10']);
  expect(choice.selected.size).toBe(0);
  taps.forEach(choice.toggleToken);
  choice.setPair('');
  await last().answer(coins(0, 15));
  // In the last case the selection is empty again, but the taps have made it a person's choice, so
  // the best seven aren't proposed.
  expect([...choice.selected.keys]).toEqual(chosen);
});

test('only the newest search fills the list, in whatever order the answers come', async () => {
  const choice = await open();
  choice.setPair('a');
  const older = last();
  choice.setPair('ab');
  await last().answer(['AB']);
  await older.answer(['A']);
  expect([choice.list.rows, choice.list.refreshState]).toEqual([[{symbol: 'AB'}], RefreshState.NoMoreData]);
});

test('a page that failed is asked for again, and none is left out', async () => {
  const choice = await open();
  choice.list.loadMore();
  await last().fail();
  expect([choice.list.refreshState, choice.list.rows.length]).toEqual([RefreshState.Failure, 15]);
  choice.list.loadMore();
  expect(last().body.pageNum).toBe(1);
  // One coin moved to the second page meanwhile.
  await last().answer(coins(14, 15));
  // C14 comes twice and is kept once: 15 + 15 - 1 = 29 rows.
  expect(choice.list.rows.map(({symbol}) => symbol)).toEqual(coins(0, 29));
  choice.list.loadMore();
  // The page number goes up by answered pages; 29 rows held don't make the list ask for page 1
  // again.
  expect(last().body.pageNum).toBe(2);
  await last().answer([]);
  expect(choice.list.refreshState).toBe(RefreshState.NoMoreData);
});

test('a list that is being ordered anew asks for no further page, and a failed one says so', async () => {
  const choice = await open();
  choice.handleSortClick('atr');
  choice.list.loadMore();
  expect(sent.map(({body}) => body.pageNum)).toEqual([0, 0]);
  await last().answer(coins(20, 15));
  expect(choice.list.rows.map(({symbol}) => symbol)).toEqual(coins(20, 15));
  choice.setPair('x');
  await last().fail();
  // The 15 rows from before the failed search stay, and the failure's own text is shown.
  expect([choice.list.rows.length, toasts]).toEqual([15, ['lost']]);
});

test('a column goes through both directions and back to the order of the service', async () => {
  const choice = await open();
  const asked = ['atr', 'atr', 'atr', 'symbol', 'ls'].map((field) => {
    choice.handleSortClick(field);
    return last()
      .body.sort.map(({field: name, desc}) => `${name} ${desc}`)
      .filter((order) => !order.endsWith(' 0'));
  });
  // `symbol` isn't among the fields sorted at first and is added by its first click. A click on
  // another column sets the former one back to 0.
  expect(asked).toEqual([['atr -1'], ['atr 1'], [], ['symbol -1'], ['ls -1']]);
});
