/*
 * Checks a bot's strategy by itself and inside a `VORobots` record: the defaults of its kinds, the
 * take-profit choice, the JSON text, and what survives from well-formed or damaged input.
 * Strategies start from `ofKind` where defaults matter, and service data enters through `clone` of
 * the robot, which passes the nested part on to its strategy.
 */
import {VORobots} from './VORobots';
import {VOStrategy} from './VOStrategy';

/**
 * The kind is set before `setInitDefault`, since the defaults depend on it.
 */
const ofKind = (kind: number) => {
  const strategy = new VOStrategy();
  strategy.kind = kind;
  strategy.setInitDefault();
  return strategy;
};

test.each<[number, Partial<VOStrategy>]>([
  [1, {side: 0, leverage: 0, orderCount: 7, multiply: Array(7).fill(1.6), usdt: 16}],
  [101, {side: 2, leverage: 5, orderCount: 7, multiply: Array(7).fill(1.8), profit: [3], margin: [8]}],
  [107, {side: 2, leverage: 10, smart: 1, usdt: 100, orderCount: 0}],
  [5, {orderCount: 20, profitCall: 0.001, USDTLimit: 830, equiratio: 0}],
  [106, {side: 2, leverage: 5, equiratio: 1, state: 1}],
  [55, {orderCount: 3, usdt: 100, profit: [0]}],
  [219, {side: 0, leverage: 5, orderCount: 5, usdt: 100}],
  [7, {threshold: 1, usdt: 0}],
  [52, {usdt: 0, orderCount: 0, leverage: 0}],
])('the defaults of the kind %i', (kind, expected) => {
  expect(ofKind(kind)).toMatchObject(expected);
});

// `gainPrice` goes before `gainLimit`, and that before `gainPrice2`: with 50 and 3 in the last
// two, the type is 1 and the value 50. With none set, the type is still 1, with the value 0.
test.each([
  [{gainPrice: 2, gainLimit: 50}, 0, 2],
  [{gainLimit: 50, gainPrice2: 3}, 1, 50],
  [{gainPrice2: 3}, 2, 3],
  [{}, 1, 0],
])('the take-profit %j has the type %i', (fields, type, value) => {
  const strategy = Object.assign(new VOStrategy(), fields);
  expect(strategy.gainLimitType).toBe(type);
  expect(strategy.getGainValueType(String(type))).toBe(value);
});

test('the JSON text is the body of the requests', () => {
  const body = JSON.parse(ofKind(1).toString());
  expect(Object.keys(body).slice(0, 7)).toEqual(['id', 'kind', 'kindId', 'state', 'usdt', 'qty', 'symbols']);
  expect(Object.keys(body).at(-1)).toBe('_className');
  expect(body.trend).toMatchObject({atrPeriod: 24, lossType: 2, _className: 'VOTrendStrategy'});
  // The three must be missing as keys; one sent with null would fail here too.
  for (const absent of ['open', 'openSide', '_className']) expect(body.op).not.toHaveProperty(absent);
});

test('a record of the service brings its indicator parameters under another name', () => {
  const robot = new VORobots();
  robot.clone({
    id: '4',
    pcs: null,
    strategy: {
      usdt: '20',
      profit: [1, 2],
      margin: null,
      trendStrategy: {atrMult: 2},
      op: {enterExpr: 'a > b', openSide: ['Long'], enterParams: {a: 1}},
    },
  });
  // A null `pcs` leaves the robot's empty list in place, so readers can loop over it unchecked.
  expect(robot).toMatchObject({id: 4, pcs: [], strategy: {usdt: 20, profit: [1, 2], margin: []}});
  expect(robot.strategy.trend).toMatchObject({atrMult: 2, atrPeriod: 24});
  expect(robot.strategy.op).toMatchObject({
    enterExpr: 'a > b',
    openSide: ['Long'],
    enterParams: {a: 1},
    exitParams: {},
  });

  // The record's own name, `trend`, is accepted as well as `trendStrategy`.
  robot.clone({strategy: {trend: {atrMult: 3}}});
  expect(robot.strategy.trend.atrMult).toBe(3);
});

test('a damaged record of the service keeps the types that the screens compute with', () => {
  const robot = new VORobots();
  robot.clone({
    symbol: 7,
    gains: 'none',
    exchange: true,
    pcs: [null, {p: '2.5', q: {}}],
    positions: {0: {}},
    strategy: {
      usdt: '12.',
      profit: ['3', null],
      symbols: [null, 'BTCUSDT'],
      trend: [],
      op: {assets: [4], openSide: 'x'},
    },
  });
  // The null order is dropped, while the damaged one stays, with 0 for its unusable quantity.
  // `positions` is a map here, not a list, so it yields no holdings.
  expect(robot).toMatchObject({symbol: '7', gains: 0, exchange: '', pcs: [{p: 2.5, q: 0}], positions: []});
  // In `profit` the null becomes 0 and keeps its place, so later entries don't shift; in `symbols`
  // it is removed.
  expect(robot.strategy).toMatchObject({
    usdt: 12,
    profit: [3, 0],
    symbols: ['BTCUSDT'],
    trend: {atrPeriod: 24},
    op: {assets: [], openSide: undefined},
  });
});

test('an edited copy leaves the running bot alone', () => {
  // The lists are filled so that a copy that lost them would give a different text.
  const original = Object.assign(ofKind(101), {symbols: ['BTCUSDT'], volumes: [1], qtys: [2]});
  original.op.enterParams = {period: 5};
  const before = original.toString();
  const copy = original.cloneTo();
  expect(copy.toString()).toBe(before);
  // These edits change the nested values in place; assigning new ones would leave the original
  // alone even if the copy shared its lists and records.
  copy.profit[0] = 9;
  copy.symbols.push('ETHUSDT');
  copy.trend.atrMult = 9;
  copy.op.enterParams.period = 9;
  expect(original.toString()).toBe(before);
});
