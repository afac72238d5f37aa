/*
 * Pins the figures, labels and colours that the market overview derives from raw replies, calling
 * the helpers directly without a screen or a request. The registry is filled once for all cases,
 * and texts appear as their keys, so expectations hold in any language.
 */
import {fillAppRegistry} from '../../app/fillAppRegistry';
import {showTextKeys} from '../../i18n/testing';
import {coloursOf} from '../../ui/theme/colours';
import {bandTitle, barLabel} from './changeBands';
import {heatTiles} from './heatTiles';
import {changeRate, fearGreedName, parseFluctuateOption, parseQuotaOption, pointsOf} from './indexCharts';

beforeAll(() => {
  fillAppRegistry();
  showTextKeys();
});

// Bands 0 to 5 are gains and 6 to 11 drops; a label names the edge further from zero.
test.each([
  [0, '≥10%', 'market_gain>10%(7)'],
  [1, '10%', 'market_gain10%~8%(7)'],
  [5, '2%', 'market_gain2%~0%(7)'],
  [6, '-2%', 'market_drop0%~-2%(7)'],
  [11, '≤-10%', 'market_drop<-10%(7)'],
])('band %i is labelled %s and opens as %s', (band, label, title) => {
  expect([barLabel(band), bandTitle(band, 7)]).toEqual([label, title]);
});

// Each name includes its upper bound; 0 and values above 100 fall back to `smooth`.
test.each([
  [0, 'smooth'],
  [25, 'extreme_fear'],
  [50, 'fear'],
  [75, 'greed'],
  [100, 'extreme_greed'],
  [100.5, 'smooth'],
])('an index of %d reads as %s', (value, name) => {
  expect(fearGreedName(value)).toBe(`market_fluctuate_${name}`);
});

test('every point of the volume is measured in the unit that its axis names', () => {
  const points = pointsOf([
    {t: 86400, v: 950e6},
    {t: 2 * 86400, v: '1100000000'},
  ]);
  const {series} = parseQuotaOption(points, coloursOf('dark')) as any;
  expect(series[0].data).toEqual(['0.95', '1.10']);
  // The rise is measured against the newer value: 150 / 1100 gives 13.64, where 150 / 950 would
  // give 15.79.
  expect(changeRate(points)).toBeCloseTo(13.64, 2);
});

test('without a record the chart shows thirty days at 0', () => {
  const {xAxis, series} = parseFluctuateOption([], coloursOf('dark')) as any;
  expect([new Set(xAxis.data).size, series[0].data]).toEqual([30, Array(30).fill(0)]);
  expect([changeRate([]), changeRate(pointsOf([{t: 1, v: 5}]))]).toEqual([0, 100]);
});

test('the largest share comes first, and a tile has the colour of its cut change', () => {
  const coin = (symbol: string, dominance: number, percentChange24h: number) => ({symbol, dominance, percentChange24h});
  const tiles = heatTiles([coin('A', 1.29, 9.09), coin('B', 60, -9), coin('C', 30, 0.04), coin('D', 8, 9.1)]);
  // Cutting keeps 9.09 below 9.1, so A shares C's colour; rounding would give it D's.
  expect(tiles.map(({name, dominance, itemStyle}) => [name, dominance, itemStyle.color])).toEqual([
    ['B', 60, '#BA363A'],
    ['C', 30, '#16C783'],
    ['D', 8, '#0C7C52'],
    ['A', 1.2, '#16C783'],
  ]);
});
