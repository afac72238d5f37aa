/*
 * Checks the texts that `martingaleParameters` gives for small made-up bots. `read` builds a shown
 * bot from a strategy and a robot and turns the rows into values by their English names, so a
 * renamed label fails here as well as a wrong figure.
 */
import {shown, valuesOf} from '../../detail/testing';
import {martingaleParameters} from './martingaleParameters';

const SPOT = {
  kind: 1,
  usdt: 16.2,
  USDTLimit: 145.8,
  orderCount: 3,
  multiply: [2, 3],
  margin: [2, 5],
  profit: [1, 0, 4],
};
const FUTURES = {...SPOT, kind: 101, leverage: 5, qty: 0.5, multiply: [2, 2]};
const read = (...bot: Parameters<typeof shown>) => valuesOf(martingaleParameters(shown(...bot)));

// In the second row the order costs 16.2 / 100 × 2 × 98 = 31.752, and `v: 9` must not count yet.
// Later rows multiply `v`: 0.4 × 3 × 95 = 114.
test.each([
  ['before any order, without a price', SPOT, {count: 0, t: 0}, ['2', '$0.00', '$0.00', '2%', '1%']],
  ['after the first on spot', SPOT, {count: 1, t: 100, v: 9}, ['2', '$98', '$31.75', '2%', '1%']],
  [
    'after the first of a short bot',
    {...FUTURES, side: 1},
    {count: 1, t: 100, v: 9},
    ['2', '$102', '$102', '2%', '1%'],
  ],
  ['where the take-profit is 0', SPOT, {count: 2, t: 100, v: 0.4}, ['3', '$95', '$114', '5%', '1%']],
  ['after the last', SPOT, {count: 3, t: 100, v: 1}, ['3', '$95', '$285', '------', '4%']],
])('the next order %s', (_when, strategy, robot, expected) => {
  const values = read(strategy, robot);
  const names = ['Multipler', 'Price Increase', 'Increase Amount', 'Price Interval', 'Take Profit'];
  expect(names.map((name) => values[name])).toEqual(expected);
});

// Three orders of 0.5, 1 and 2 make 3.5. With `first: 1` the first is doubled but the second
// isn't: 1 + 1 + 2 = 4.
test.each([
  [SPOT, 0.01, ['$17', '$146', undefined]],
  [FUTURES, 0.01, ['0.5 BTC\n($50)', '3.5 BTC\n($350)', '5X']],
  [{...FUTURES, first: 1}, 0.01, ['0.5 BTC\n($50)', '4 BTC\n($400)', '5X']],
  [FUTURES, 0, ['0.5 BTC\n($50)', '3.5 BTC\n($350)', '5X']],
])('the positions of %j with a step of %d', (strategy, step, expected) => {
  const values = read(strategy, {c: 100}, step);
  expect([values['Initial Positions'], values['Max Positions'], values.Leverage]).toEqual(expected);
});

// Status 1 still reads "No Increase": its bit matters only together with the other, as in 3.
test('Risk Protect is read from the bits of the status', () => {
  const texts = [0, 1, 2, 3].map((status) => read({...SPOT, status})['Risk Protect']);
  expect(texts).toEqual(['No Increase', 'No Increase', 'Off', 'Close']);
});

test('a private copy hides all that its form hides, ceiling and floor too', () => {
  const values = read({...FUTURES, followId: 7, display: 2, followClose: false});
  expect(Object.keys(values).filter((name) => values[name] === 'Non public')).toEqual([
    ...['Running Mode', 'T/P Mode', 'Multipler', 'Price Increase', 'Increase Amount', 'AI Mode', 'Risk'],
    ...['Price Interval', 'Trailing Buy', 'Price Ceiling', 'Price Floor'],
  ]);
  expect(values).toMatchObject({'Follow Updates': 'On', 'Follow Stop': 'Off'});
});
