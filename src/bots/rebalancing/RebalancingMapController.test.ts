/*
 * Tests how the account's holdings become a basket: which are chosen, what a lowered amount hands
 * over, and when a launch is refused. `open` loads made-up holdings into a real controller on a
 * fake desk, and the tests then compare the recorded launches and toasts. Time matters here,
 * because amounts that nobody could have read yet must not be launched.
 */
import {read} from '../../ui/tapTesting';
import {openForm, settled} from '../testing';
import {chosenHoldings, RebalancingMapController} from './RebalancingMapController';

/**
 * Each coin has a price of 100, so an amount of 1200 means a volume of 12.
 */
const held = (...amounts: number[]) =>
  amounts.map((amount, place) => ({
    symbol: `C${place}`,
    amount,
    volume: amount / 100,
    side: '',
    leverage: 0,
    profit: 0,
  }));

// 59.99 fails on its worth, not on its share. In the third case 60 of 1300 is 4.62% and 60 of 1240
// is 4.84%, so two coins go; 60 of 1180 is 5.08%, so the other three stay beside the large one. In
// the last case 60 of 1200 is exactly 5%, which is not enough.
test.each([
  [Array(11).fill(100), 10],
  [[100, 60, 59.99], 2],
  // Each dropped one shrinks what the next is weighed against.
  [[1000, 60, 60, 60, 60, 60], 4],
  [[1140, 60], 1],
])('of holdings worth %j the basket takes %d', (amounts, count) =>
  expect(chosenHoldings(held(...amounts))).toHaveLength(count),
);

async function open(amounts: number[], readingTime?: number) {
  const {form, desk} = openForm(RebalancingMapController, {kind: 7, threshold: 1});
  desk.replies['v1/getPositions'] = {code: 0, Positions: held(...amounts)};
  form.holdings.reload();
  await read(readingTime);
  const launches = () => desk.sent.filter(([path]) => path === 'v1/createRobot').map(([, body]) => body);
  return {form, desk, launches};
}

// Lowering 1200 to 600 hands over half of the volume, 6 of 12. The small holding accepts 200
// although it is worth 150, but its volume stays capped at the 1.5 that is held.
test('a lowered holding hands over its part, and never more than is held', async () => {
  const {form, desk, launches} = await open([1200, 834.44, 150]);
  const [first, second, small] = form.rows.map(({field}) => field);
  expect([second!.hint, small!.hint]).toEqual(['200~834.4', '200~150']);
  first!.commit('600');
  for (const amount of ['300', '834.4']) second!.commit(amount);
  small!.commit('200');
  await form.__confirmBtn();
  expect(launches()).toMatchObject([
    {symbols: ['C0USDT', 'C1USDT', 'C2USDT'], volumes: [6, 8.344, 1.5], margin: [36.4, 51.3, 12.3]},
  ]);
  // An emptied amount stops the launch with a toast, so the list still holds just the first one.
  second!.commit('');
  await form.__confirmBtn();
  expect([desk.toasts.at(-1), launches()]).toEqual(['trade_bot_value_range 200~834.4', [expect.anything()]]);
});

// Asking again empties the basket before the answer comes, so a failed answer leaves no old coins
// behind. Two quick reloads bring one toast.
test('the basket holds the coins of one answer only', async () => {
  const {form, desk} = await open([500, 400]);
  desk.replies['v1/getPositions'] = {code: 10001};
  form.holdings.reload();
  form.holdings.reload();
  await settled();
  expect([form.coins, form.rows, desk.toasts]).toEqual([[], [], [expect.stringMatching(/^Parameter/)]]);
});

test('the first holdings are launched only after they could be read', async () => {
  const {form, desk, launches} = await open([1200, 800], 300);
  await form.__confirmBtn();
  expect([launches(), desk.toasts]).toEqual([[], [expect.stringMatching(/^trade_bot_parameters_missing/)]]);
});

test('holdings that were loaded again are launched only after they could be read', async () => {
  const {form, desk, launches} = await open([1200, 800]);
  form.rows[0]!.field.commit('300');
  form.holdings.reload();
  await settled();
  await form.__confirmBtn();
  expect([launches(), desk.toasts]).toEqual([[], [expect.stringMatching(/^trade_bot_parameters_followed/)]]);
});

// C2 was removed by hand and C3 was never in the basket, so neither comes in with the new answer.
// C0 keeps the 300 that was set, while the untouched C1 follows its holding from 800 to 900.
test('a return brings today’s worth, and leaves coins and amounts as they were set', async () => {
  const {form, desk, launches} = await open([1200, 800, 500]);
  form.rows[0]!.field.commit('300');
  form.removeRow(form.rows[2]!);
  desk.replies['v1/getPositions'] = {code: 0, Positions: held(600, 900, 500, 700)};
  form.focused();
  await read(0);
  expect(form.rows.map(({orginAmount, field}) => [orginAmount, field.text])).toEqual([
    [600, '300'],
    [900, '900.0'],
  ]);
  await form.__confirmBtn();
  expect([launches(), desk.toasts]).toEqual([[], [expect.stringMatching(/^trade_bot_parameters_followed/)]]);
});
