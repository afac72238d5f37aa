/*
 * Draws the read-only views of an entry and an exit from one shared `info` and compares the
 * visible texts, in order, with what is expected. Tapping a chip switches the details below, so
 * the tests press a chip and read the texts again. The last test repeats this with hidden
 * parameters.
 */
import {screen} from '@testing-library/react-native';

import {DEFAULTS, draw, press} from '../editors/testing';
import {EntryIndicatorRead, ExitIndicatorRead} from './IndicatorRead';

const SWING = 'L_27_2_FALSE_0_0_PriceSwing';
const BANDS = 'L_9_2_FALSE_0_0_BollingerBands';
const CROWS = 'L_1013_2_FALSE_0_0_ThreeBlackCrows';
const PROFIT = 'L_4_2_FALSE_0_0_Profit';
const TIME = 'L_15_2_FALSE_0_0_StopByTime';

/**
 * The list has a null order and the bands have no lower price, to cover values the service leaves
 * out.
 */
const info = {
  defaultParams: DEFAULTS,
  robots: {strategy: {side: 1}, usdtTotal: 1000, volume: 10},
  indicatorInfo: {
    period: '4h',
    enterExpr: `( [ open(${SWING}) != open(${BANDS}) && open(${SWING}) == "Short" ] && open(${BANDS}) == "Long" ) || open(${CROWS}) != ""`,
    enterParams: {
      [SWING]: {trend_following: true, auto_adjust: false, price_swing: [{swing: 1.5}, null, {swing: 2}]},
      [BANDS]: {length: 20, mult: 2, source: 'hl2', trigger_enter: 31, upper: 101.5},
    },
    exitExpr: `close(${PROFIT}) != "" || close(${TIME}) != ""`,
    exitParams: {[PROFIT]: {percentage: 5, length: 14, mult: 3}, [TIME]: {timeout: 12}},
  },
};

/**
 * Bars between the texts let one string check both wording and order.
 */
const shown = () =>
  screen
    .queryAllByText(/./)
    .map(({children}) => children.join(''))
    .join('|');

test('an entry shows its chips, and the comparison and values of the tapped one', async () => {
  draw(<EntryIndicatorRead info={info} />);
  // The null order is skipped but still counts, so the third is "Order 3"; the total is 1.5 + 2 =
  // 3.5.
  expect(shown()).toBe(
    '(|Price Swing|AND|Bollinger|)|OR|Three Black Crows|Equivalence|≠ Bollinger, = Short|Trend Following|On|Auto Adjust|Off|' +
      'Price Swing|Order 1|1.5%|Order 3|2%|Total Volatility 3.5%',
  );
  await press('Bollinger');
  expect(shown()).toMatch(/= Long.*\(H\+L\)\/2.*Enter Channel\|Upper Band\|\$101.5000\|Lower Band\|--$/);
  await press('Three Black Crows');
  expect(shown()).not.toContain('Equivalence');
});

test('an exit shows its target price and its time', async () => {
  draw(<ExitIndicatorRead info={info} />);
  // The average price is 1000 / 10 = 100, and this position gains as the price falls, so 5 percent
  // gives 95.
  expect(shown()).toContain('Timed Stop|Take Profit|5 %|$95|');
  await press('Timed Stop');
  // Twelve candles of 4 hours make 48 hours, hence two days.
  expect(shown()).toContain('12 Candles = 2days 0hour 0minute');
});

test.each([
  [EntryIndicatorRead, ['Price Swing', 'Bollinger']],
  [ExitIndicatorRead, ['Take Profit', 'Timed Stop']],
])('private parameters show no value (%#)', async (View, chips) => {
  draw(<View info={info} isHideParams />);
  for (const chip of chips) {
    await press(chip);
    expect(shown()).toContain('Non public');
    // Not even a digit, a comparison or a switch's state may show.
    expect(shown()).not.toMatch(/\d|≠|Long|Channel|\|On\|/);
  }
});
