/*
 * Checks the texts that the parameter pages of the AI, classic and funnel grids show for given
 * records. Each record becomes a shown bot, a row builder turns it into labelled rows, and
 * valuesOf makes these comparable by label. Rows that a case doesn't name are not checked.
 */
import {averageCost, totalRate} from '../detail/figures';
import {shown, valuesOf} from '../detail/testing';
import {aiGridParameters, classicGridParameters, funnelGridParameters} from './gridParameters';

/**
 * The amount has a fraction on purpose: 20.1 must appear as $21, rounded up.
 */
const AI_GRID = {interval: 0.5, equiratio: 1.02, orderCount: 50, firstUSDT: 3, usdt: 20.1, gainPrice: 5};

test.each([
  [
    aiGridParameters,
    AI_GRID,
    {
      'Positions/Grid': '$21',
      'Max Decline': '25.50%',
      Layout: '1.02X(Geo)',
      'Grid Stop Loss': 'Not filled',
      'Take Profit(Percent)': '5%',
    },
  ],
  [
    aiGridParameters,
    {...AI_GRID, followId: 7, display: 2},
    {Risk: 'Non public', 'Grid Interval': 'Non public', 'Max Decline': '25.50%', 'Follow Stop': 'On'},
  ],
  [
    classicGridParameters,
    {profit: [0.8], interval: 2, orderCount: 10, high: 110.129, lostPrice2: 50},
    {'Grid Interval': '0.80%', 'Max Decline': '20.00%', 'Price Ceiling': '$110.12', 'Stop Loss(Price)': '50u'},
  ],
  [
    funnelGridParameters,
    {USDTLimit: 830.2, margin: [100], threshold: 1.5, low: 60.129},
    {'Max Positions': '$831', USDT: '0.00%($0.00)', 'Next Increase Price': '$98.50', 'Price Floor': '$60.13'},
  ],
])('%p writes %j', (parametersOf, strategy, expected) => {
  // The market price is 100 and no last trade is given, so the funnel case steps from 100: 1.5%
  // below is $98.50.
  expect(valuesOf(parametersOf(shown(strategy, {c: 100})))).toMatchObject(expected);
});

test('a bot that holds nothing has no cost and no return', () => {
  const {robot: empty} = shown({}, {gains: 5, usdtTotal: 1});
  const {robot} = shown({}, {gains: 5, i: 3, m: 80});
  expect([averageCost(empty), totalRate(empty), totalRate(robot)]).toEqual(['$0.00', 0, 10]);
});

test('a funnel grid names the prices one step from its last trade, wherever the market is now', () => {
  // A step is 1.5% of 200, which is 3. Taken from 201 the prices would be about 204.02 and 197.99
  // instead.
  const values = valuesOf(funnelGridParameters(shown({threshold: 1.5}, {t: 200, c: 201})));
  expect(values).toMatchObject({'Next Decrease Price': '$203.00', 'Next Increase Price': '$197.00'});
});
