/*
 * Checks the rows that explain a trend bot's settings, on spot and on futures. Each test describes
 * a bot by a few fields, read() builds it and hands it to the spot or the futures function, and
 * the expectations look up the resulting texts by the name of their row.
 */
import {spotTrendParameters} from '../../cta/spotTrendParameters';
import {shown, valuesOf} from '../../detail/testing';
import {futuresTrendParameters} from '../../trend/futuresTrendParameters';

/**
 * The trend settings are taken out and merged into the built bot's own, so a test names just those
 * that matter to it and the others keep what shown() gave them.
 */
function read(strategy: Record<string, unknown>, fields: object = {}, step?: number) {
  const {trend, ...others} = strategy;
  const bot = shown(others, fields, step);
  Object.assign(bot.strategy.trend, trend);
  return valuesOf((bot.strategy.isSpot ? spotTrendParameters : futuresTrendParameters)(bot));
}

/**
 * Take-profit and margin are 0 here, so a case that sets neither shows what stands in for them.
 */
const SPOT = {kind: 51, kindId: 19, profit: [0], margin: [0], trend: {lossType: 2, atrMult: 3, trendPeriod: 7}};

test.each([
  ['a set take-profit brings the trailing one', {profit: [3], profitCall: 1}, {}, ['3%', '1%', '3ATR', undefined]],
  ['else the service’s own holds', {AIProfit: 4}, {AIMargin: 5}, ['4%', undefined, '3ATR(5%)', undefined]],
  [
    'a stop in percent has its own name',
    {margin: [6], trend: {lossType: 1}},
    {AIMargin: 5},
    ['Slump Beyond', undefined, undefined, '6%'],
  ],
  [
    'without figures the signal ends it',
    {kindId: 21, trend: {lossType: 2, atrMult: 0}},
    {AIMargin: 5},
    ['Death Cross', undefined, 'Death Cross', undefined],
  ],
])('exits: %s', (_rule, strategy, fields, expected) => {
  // The spread is shallow: a case with its own trend replaces the whole of SPOT's, so its atrMult
  // of 3 doesn't reach the stop in percent.
  const values = read({...SPOT, ...strategy}, fields);
  expect(['Take Profit', 'Trailing Profit', 'Trailing Stop', 'Stop Loss'].map((name) => values[name])).toEqual(
    expected,
  );
});

// With one direction the signal is fixed, whatever the volume. With both, side counts only while
// there is volume: side 1 gives Golden Cross at volume 3, but Death Cross at 0.
test.each([
  ['only goes short', {direction: 2}, 0, 'Golden Cross'],
  ['goes both ways, and stands short', {direction: 0, side: 1}, 3, 'Golden Cross'],
  ['goes both ways, and stood short before', {direction: 0, side: 1}, 0, 'Death Cross'],
  ['only goes long', {direction: 1}, 3, 'Death Cross'],
])('a futures bot that %s leaves by the opposite of its opening signal', (_name, strategy, volume, signal) => {
  const bot = {kind: 204, kindId: 11, profit: [0], margin: [0], trend: {lossType: 1}, ...strategy};
  expect(read(bot, {volume})).toMatchObject({'Take Profit': signal, 'Stop Loss': signal});
});

const FUTURES = {kind: 201, kindId: 7, leverage: 5, qty: 0.3, orderCount: 3, direction: 2, state: 2};

test('positions on futures are worth whole dollars, rounded up without an error of floating point', () => {
  const values = read(FUTURES, {c: 100, count: 2}, 0.1);
  expect(values).toMatchObject({
    'Initial Positions': '0.3 BTC\n($30)',
    'Max Positions': '0.9 BTC\n($90)',
    'Max Orders': '2/3',
    Directions: 'Short',
    'Running Mode': 'Single',
  });
  // 0.3 × 100.1 is 30.03, which rounds up to 31.
  expect(read(FUTURES, {c: 100.1}, 0.1)['Initial Positions']).toBe('0.3 BTC\n($31)');
  expect(read({...FUTURES, kind: 204, kindId: 11})).not.toHaveProperty('Max Orders');
});

test.each([
  [51, 19, ['ATR Period', 'ATR Bandwidth']],
  [56, 23, ['Keltner Period']],
  [205, 17, ['Resistance Period', 'Support Period']],
  [206, 18, ['Keltner Period']],
])('a private copy of kind %i hides the values of its indicator', (kind, kindId, names) => {
  // The list must match in full and in order, so a further hidden row fails as much as a missing
  // one.
  const values = read({...FUTURES, kind, kindId, followId: 7, display: 2});
  expect(Object.keys(values).filter((name) => values[name] === 'Non public')).toEqual(names);
});
