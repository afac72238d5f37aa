/*
 * Checks the path from the server's reply to the chart option, with the server call and the colour
 * lookup replaced before each test. The candles stand newest first, the order that the loader
 * returns and the chart functions expect. Colours are plain words, which shows by what sign each
 * part was coloured.
 */
import {fillRegistry} from '../core/registry';
import {ServerInterfaceManager} from '../net/ServerInterfaceManager';
import {getCurrPriceStep, getDayNLineUpDown, loadPrices, parseSymbolsPriceOption} from './priceChart';

const candles = [
  {t: 1766700000, c: 110},
  {t: 1766685600, c: 99.5},
  {t: 1766671200, c: 100},
];

beforeEach(() => {
  fillRegistry({
    NIM_COMMONMANAGER: {
      getUpDownColor: (change: number) => (change > 0 ? 'rise' : change < 0 ? 'fall' : 'none'),
    } as never,
  });
  // Out of order, so the expected candles match only once they are sorted by time.
  const reply = {data: [candles[2], candles[0], candles[1]], chg: '9.876', atr: 2};
  jest.spyOn(ServerInterfaceManager.ins, 'getSymbolsPrice').mockResolvedValue(reply as never);
});

test.each([
  [650, '0.01', 2],
  [0.1234, '0.000001', 6],
  [0, '0.01', 2],
])('the chart of a price of %d is drawn in steps of %s', (price, step, digits) =>
  expect(getCurrPriceStep(price)).toEqual([step, digits]),
);

test('the curve runs from the oldest to the newest close, in the colour of its change', async () => {
  expect(await loadPrices(['BTCUSDT'])).toEqual({candles, chg: 9.88, atr: 2});
  // (110 - 100) / 110 gives 9.09; divided by the oldest close it would be 10.
  expect(getDayNLineUpDown(candles)).toBeCloseTo(9.09, 2);
  const option = parseSymbolsPriceOption(candles, 110, 42, 9.88) as any;
  expect(option.series[0]).toMatchObject({data: [100, 99.5, 110], lineStyle: {color: 'rise'}});
  expect(option.yAxis).toMatchObject({min: 99.5, max: 110, axisLabel: {formatter: '${value}'}});
  const empty = parseSymbolsPriceOption([], 110, 42) as any;
  expect([empty.xAxis.data.length, new Set(empty.series[0].data), empty.yAxis.max]).toEqual([42, new Set(['0.00']), 0]);
});

// At 0.05123 the step follows from the price shortened to 0.05: its two decimals and two more give
// 0.0001.
test.each([
  [0.05123, '0.0512(ETH)', 0.0001],
  [16, '16(ETH)', 0.01],
  [0, '', 0.01],
])('the axis of a pair at %d names its price in the second coin', (price, name, minInterval) => {
  const {yAxis} = parseSymbolsPriceOption(candles, price, 42, 1, 'light', {unit: 'ETH'}) as any;
  const axisLabel = {formatter: '{value} ETH', showMinLabel: false, showMaxLabel: false};
  expect(yAxis).toMatchObject({name, minInterval, axisLabel});
});

// The change of -1 colours the axis line as a fall, while the curve takes the colour of +1.
test('a trend bot has its curve in the colour of a rise, and no points without candles', () => {
  const falling = parseSymbolsPriceOption(candles, 99.5, 0, -1, 'dark', {isTrend: true}) as any;
  expect([falling.series[0].lineStyle.color, falling.xAxis.axisLine.lineStyle.color]).toEqual(['rise', 'fall']);
  expect((parseSymbolsPriceOption([], 0, 0, 0, 'dark', {isTrend: true}) as any).xAxis.data).toEqual([]);
});
