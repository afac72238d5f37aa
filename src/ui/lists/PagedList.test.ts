/*
 * Drives a `PagedList` against a source that replies only when a test says so, so that answers can
 * come late, out of order or not at all. `openList` notes the page of each request in `pages` and
 * keeps its resolver, and `answer` settles one of them and waits until the list has dealt with it.
 * Comparing `pages` as well as the rows shows requests that were sent twice or for the wrong page.
 */
import {showTextKeys} from '../../i18n/testing';
import {numbersOf} from '../../model/fitting';
import {NetFailure} from '../../net/NetFailure';
import type {Reply} from '../../net/NetManager';
import {catchToasts} from '../toastTesting';
import {PagedList} from './PagedList';
import {RefreshState} from './RefreshState';

let toasts: string[];

beforeEach(() => {
  toasts = [];
  showTextKeys((key) => key);
  catchToasts((text) => toasts.push(text));
});

function openList(pageSize?: number, keyOf?: (row: number) => unknown, isLog?: boolean) {
  const pages: number[] = [];
  // Resolvers stay after use, so a place counts all requests since the list was opened: 1 is the
  // second one sent, even if it was replaced.
  const waiting: ((outcome: Reply | Promise<never>) => void)[] = [];
  const list = new PagedList({
    ask: (page) => {
      pages.push(page);
      return new Promise<Reply>((resolve) => waiting.push(resolve));
    },
    read: ({data}) => numbersOf(data),
    pageSize,
    keyOf,
    isLog,
  });
  /** Settles the newest request, or the one at `place`: with rows, a refusal's code, or a lost connection. */
  const answer = async (outcome: number[] | number | 'lost', place = -1) => {
    const reply = Array.isArray(outcome) ? {code: 0, data: outcome} : {code: Number(outcome)};
    // Resolving with a rejected promise makes the request itself reject, which takes the list
    // through its `catch`.
    waiting.at(place)!(outcome === 'lost' ? Promise.reject(new NetFailure('lost', false)) : reply);
    // Lets the list run on after its `await`. It may send its next request in that time, which is
    // then the newest.
    await new Promise((resolve) => setTimeout(resolve, 0));
  };
  return {list, pages, answer};
}

test('pages follow one another, one at a time, and a failed one is told and asked for again', async () => {
  const {list, pages, answer} = openList();
  list.reload();
  // Page 0 is still out, so this is only noted, and page 1 is asked for once page 0 has come.
  list.loadMore();
  await answer([1, 2]);
  for (const failure of [540002, 'lost'] as const) {
    list.loadMore();
    // Does nothing, as the state is `FooterRefreshing` by now: each round adds a single 1 to
    // `pages`.
    list.loadMore();
    await answer(failure);
    expect([list.rows, list.refreshState]).toEqual([[1, 2], RefreshState.Failure]);
  }
  list.loadMore();
  await answer([3]);
  expect([pages, list.rows, toasts.length]).toEqual([[0, 1, 1, 1], [1, 2, 3], 2]);
});

test.each([
  [undefined, [[]], RefreshState.EmptyData],
  [undefined, [[1], []], RefreshState.NoMoreData],
  [2, [[1, 2], [3]], RefreshState.NoMoreData],
])('with pages of %s rows the list ends after %j', async (pageSize, replies, state) => {
  const {list, pages, answer} = openList(pageSize);
  for (const rows of replies) {
    list.loadMore();
    await answer(rows);
  }
  list.loadMore();
  expect([list.refreshState, list.isLoaded, pages.length]).toEqual([state, true, replies.length]);
});

test('a row that comes again on a later page stands once, and a page without new rows ends the list', async () => {
  const {list, answer} = openList(2, (row) => row);
  for (const rows of [
    [1, 2],
    [2, 3],
    [3, 1],
  ]) {
    // A page counts as full by the rows sent, not by the new ones: [2, 3] adds only 3, yet the
    // list goes on.
    list.loadMore();
    await answer(rows);
  }
  expect([list.rows, list.refreshState]).toEqual([[1, 2, 3], RefreshState.NoMoreData]);
});

test('starting over replaces the request that is out, also when the new first page fails', async () => {
  const {list, pages, answer} = openList();
  list.refresh();
  await answer([1]);
  list.loadMore();
  list.refresh();
  // Settles the request for page 1, which `refresh` has replaced; its row 2 must not show up.
  await answer([2], 1);
  expect([list.rows, list.refreshState]).toEqual([[1], RefreshState.HeaderRefreshing]);
  await answer('lost');
  // Asks for page 0, not 1: the failed refresh has left the old rows outdated.
  list.loadMore();
  await answer([8]);
  expect([pages, list.rows]).toEqual([[0, 1, 0, 0], [8]]);
});

test('who comes back keeps the old rows until the new ones reach down to the place, also after a failure', async () => {
  const {list, pages, answer} = openList();
  for (const row of [1, 2, 3]) {
    list.loadMore();
    await answer([row]);
  }
  // The first row in sight has index 1, so the place is kept: renewed pages must hold more than
  // one row, and row 2 among them.
  list.see({viewableItems: [{item: 2, index: 1}]});
  list.renew();
  await answer([8]);
  expect(list.rows).toEqual([1, 2, 3]);
  await answer('lost');
  expect([list.rows, list.refreshState]).toEqual([[1, 2, 3], RefreshState.Failure]);

  pages.length = 0;
  list.loadMore();
  // With [9, 1] there are enough rows but not yet row 2, so a third page is fetched before
  // anything is shown.
  for (const row of [9, 1, 2]) await answer([row]);
  expect([list.rows, list.refreshState, pages]).toEqual([[9, 1, 2], RefreshState.Idle, [0, 1, 2]]);

  list.see({viewableItems: [{item: 9, index: 0}]});
  list.renew();
  await answer([10]);
  expect(list.rows).toEqual([10]);
});

test('a log keeps its later pages unless something new has come', async () => {
  const {list, pages, answer} = openList(2, undefined, true);
  for (const rows of [[5, 4], [3, 2], [1]]) {
    list.loadMore();
    await answer(rows);
  }
  list.see({viewableItems: [{item: 2, index: 3}]});
  pages.length = 0;
  list.renew();
  // Equal to the first two rows held, so the old five stay, along with the end that was reached,
  // after one request.
  await answer([5, 4]);
  expect([list.rows, list.refreshState, pages]).toEqual([[5, 4, 3, 2, 1], RefreshState.NoMoreData, [0]]);

  list.renew();
  for (const rows of [
    [6, 5],
    [4, 3],
    [2, 1],
  ])
    await answer(rows);
  expect([list.rows, pages]).toEqual([
    [6, 5, 4, 3, 2, 1],
    [0, 0, 1, 2],
  ]);
});

test('a log that newer entries have moved by a whole page goes on below, and one that only repeats itself ends', async () => {
  const {list, pages, answer} = openList(2, (row) => row, true);
  // Two new entries push 6 and 5 onto page 1. That page adds nothing, so the list asks for page 2
  // by itself, and the third `loadMore` is ignored.
  for (const rows of [
    [6, 5],
    [6, 5],
    [4, 3],
  ]) {
    list.loadMore();
    await answer(rows);
  }
  expect([list.rows, list.refreshState, pages]).toEqual([[6, 5, 4, 3], RefreshState.Idle, [0, 1, 2]]);
  list.loadMore();
  // Three pages are held and five more may bring nothing new, so pages 3 to 7 go on and page 8
  // ends the list.
  while (list.refreshState === RefreshState.FooterRefreshing) await answer([4, 3]);
  expect([list.rows.length, list.refreshState]).toEqual([4, RefreshState.NoMoreData]);
});

test('what happens while the pages are renewed counts: the end that was reached, and a deleted row', async () => {
  const {list, pages, answer} = openList();
  list.reload();
  await answer([1, 2]);
  list.renew();
  list.loadMore();
  list.setRows([2]);
  await answer([1, 2], 1);
  expect(list.rows).toEqual([2]);
  // `setRows` has started the request over and so dropped the end noted before; it has to be
  // reached again for page 1 to follow.
  list.loadMore();
  await answer([2]);
  await answer([3]);
  expect([list.rows, pages]).toEqual([
    [2, 3],
    [0, 0, 0, 1],
  ]);
});

test.each([
  ['stop', [1], RefreshState.Idle],
  ['clear', [], RefreshState.EmptyData],
] as const)('after %s a late outcome changes nothing and says nothing', async (how, rows, state) => {
  const {list, answer} = openList();
  list.refresh();
  await answer([1]);
  for (const late of [[2], 'lost' as const]) {
    list.refresh();
    list[how]();
    // The request is no longer the current one, so the list returns before it touches rows or
    // state, or shows the failure.
    await answer(late);
  }
  expect([list.rows, list.refreshState, toasts]).toEqual([rows, state, []]);
});
