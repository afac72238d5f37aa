/*
 * Checks which order a tap on a column head leads to, how the orders arrange bots, and how a fresh
 * answer is merged into the shown list. The bots come from one builder with zeroed figures, so a
 * case spells out just the fields that matter to it, and nearly all results are compared as lists
 * of ids.
 */
import {enumRunningBotSort, getKindCompareUp, mergeBots, randmSort, SORT_HEADS, _sortTradeSpotList} from './botOrder';

const bot = (id: number, fields: object = {}) => ({
  id,
  symbol: 'BTCUSDT',
  strategy: {kind: 1, side: 0},
  i: 0,
  gains: 0,
  gains_percent: 0,
  usdtTotal: 0,
  ...fields,
});
const idsOf = (bots: {id: number}[]) => bots.map(({id}) => id);

test.each([
  [
    'symbol',
    [enumRunningBotSort.KindDown, enumRunningBotSort.KindUp, enumRunningBotSort.unInit, enumRunningBotSort.KindDown],
  ],
  [
    'floating',
    [
      enumRunningBotSort.GainsDown,
      enumRunningBotSort.GainsUp,
      enumRunningBotSort.GainsPercentDown,
      enumRunningBotSort.GainsPercentUp,
      enumRunningBotSort.unInit,
    ],
  ],
] as const)('taps on the head "%s" step through its orders', (head, steps) => {
  // Another column's order counts as none.
  let sort = enumRunningBotSort.UsdtUp;
  // The assignment feeds each result into the next tap, so the steps form one chain. UsdtUp is in
  // neither head: indexOf gives -1, and -1 + 1 picks the first step.
  expect(steps.map(() => (sort = randmSort(sort, SORT_HEADS[head])))).toEqual(steps);
});

test('"Down" puts the smallest first; without an order the most valuable position leads', () => {
  const bots = [
    bot(1, {i: 3, gains: -5, usdtTotal: 100}),
    bot(2, {i: -1, gains: 1, usdtTotal: 90}),
    bot(3, {i: 9, usdtTotal: 94}),
  ];
  expect(idsOf(_sortTradeSpotList(bots, enumRunningBotSort.UsdtDown))).toEqual([2, 1, 3]);
  expect(idsOf(_sortTradeSpotList(bots, enumRunningBotSort.UsdtUp))).toEqual([3, 1, 2]);
  // Here gains count too: 100 - 5 = 95, 94 + 0 = 94 and 90 + 1 = 91.
  expect(idsOf(_sortTradeSpotList(bots, enumRunningBotSort.unInit))).toEqual([1, 3, 2]);
});

test('from Z to A, the bots of one symbol keep the order of their kinds and sides', () => {
  const bots = [
    bot(1, {strategy: {kind: 101, side: 1}}),
    bot(2, {symbol: 'ETHUSDT'}),
    bot(3, {strategy: {kind: 101, side: 0}}),
    bot(4, {strategy: {kind: 2, side: 1}}),
  ];
  // Reversing the list from A to Z would give 2, 1, 3, 4 instead.
  expect(idsOf([...bots].sort(getKindCompareUp))).toEqual([2, 4, 3, 1]);
});

test('an answer leaves the bots in their places: ended ones go, new ones come last, an empty list is sorted', () => {
  const shown = [bot(5), bot(2), bot(3), bot(9)];
  const fresh = [bot(1, {i: 1}), bot(9, {i: 7}), bot(5, {i: 2})];
  const merged = mergeBots(shown, fresh, enumRunningBotSort.UsdtUp);
  expect(idsOf(merged)).toEqual([5, 9, 1]);
  // Identity matters: the place comes from the shown list, but the object with its new figures
  // comes from the answer.
  expect(merged[1]).toBe(fresh[1]);
  // Bot 4 has ended, so nothing is kept and the answer is sorted as for an empty list, by i: 7, 2,
  // 1.
  expect(idsOf(mergeBots([bot(4)], fresh, enumRunningBotSort.UsdtUp))).toEqual([9, 5, 1]);
});
