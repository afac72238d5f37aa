/*
 * Checks the texts that a running dual grid shows for its parameters, by turning the rows into
 * values looked up by their label. Each test varies one bot, its side, price, size or privacy.
 */
import {shown, valuesOf} from '../detail/testing';
import {dualGridParameters} from './dualGridParameters';

/**
 * Five grids are long and three short. The stored total of 59.8 differs on purpose from 0.05 * 12
 * * 100 = 60, which tells a computed total from a stored one.
 */
const GRID = {kind: 106, qty: 0.05, orderCount: 12, USDTLimit: 59.8, firstUSDT: 3 * 65536 + 5, low: 80.1239, high: 120};
const read = (strategy: object, c = 100) => valuesOf(dualGridParameters(shown({...GRID, ...strategy}, {c})));

test.each([
  [0, ['5Grids', '$80.123', undefined]],
  [1, ['3Grids', undefined, '$120']],
  [2, ['3Grids', undefined, undefined]],
])('side %i shows its own initial grids and price', (side, expected) => {
  const values = read({side});
  expect([values['Initial Positions'], values['Price Floor'], values['Price Ceiling']]).toEqual(expected);
});

// Without a price the worth is left out.
test('positions are quantities with their worth, whatever the price was at the launch', () => {
  expect(read({})).toMatchObject({'Positions/Grid': '0.05 BTC\n($5)', 'Max Positions': '0.6 BTC\n($60)'});
  expect(read({}, 0)['Max Positions']).toBe('0.6 BTC');
  // What the screen has no room for counts too.
  expect(read({qty: 0.123, orderCount: 20})['Max Positions']).toBe('2.46 BTC\n($246)');
});

test('a private copy hides what its form hides', () => {
  const values = read({followId: 7, display: 2});
  const hidden = Object.keys(values).filter((name) => values[name] === 'Non public');
  expect(hidden).toEqual(['Risk', 'Grid Interval', 'Layout', 'Grid Stop Loss', 'AI Mode']);
});
