/*
 * Pins down `StrategyManager`: its lookups in a configuration, its request for parameters, its
 * risk check and its static sums. Before each test the fake HTTP layer and the registry are set up
 * anew and `shown` is emptied. The manager and `user` are shared, so a change to `user` lasts into
 * later tests. The static sums are called straight with numbers, and their expected values can be
 * worked out by hand.
 */
import {fillRegistry} from '../core/registry';
import type {Registry} from '../core/registry';
import {FakeHttp} from '../net/testing/fakeHttp';
import {AuthModelState} from './AuthModelState';
import type {StrategyConfig} from './strategyConfig';
import {StrategyManager} from './StrategyManager';
import {VOStrategy} from './VOStrategy';

const shown: string[] = [];
/**
 * Answers with `isSure` false, so a result with true shows that the question was skipped.
 */
const askRisk = jest.fn(async (value: number) => ({value, isSure: false}));
const user = new AuthModelState();

beforeEach(() => {
  FakeHttp.install();
  shown.length = 0;
  fillRegistry({
    NIM_APPMODEL: {AuthState: user, apiUrl: 'https://service.test/'},
    NIM_ERRORHANDLEMANAGER: {__CHECK_FUTRUE_OPENPOS_RISK: askRisk},
    LANAGER_STR: (key: string) => key,
    Toast: {show: (text: string) => shown.push(text)},
  } as unknown as Partial<Registry>);
});

const manager = StrategyManager.ins;

describe('the lookups of the suggested parameters', () => {
  const config = {
    swicthParam: {usdt: 0, skipRisk: false, high: null, trend: {}},
    defaultParam: {usdt: 50, high: 9, trend: {atrPeriod: 12}},
    defaultConfig: {low: 3, usdtRange: {min: 1, max: 2}},
    rangeParam: {countRange: {min: 5, max: 6}},
    dynamicParam: {riskRate: 0.2},
  } as unknown as StrategyConfig;

  // In the first section 0 and false end the search, while null passes it on: `usdt` is 0 and not
  // 50, but `high` is 9. `trend.atrPeriod` is a path, missed in the first section's empty `trend`
  // and found in the second.
  test.each<[string, unknown]>([
    ['usdt', 0],
    ['skipRisk', false],
    ['high', 9],
    ['low', 3],
    ['trend.atrPeriod', 12],
    ['orderCount', 'fallback'],
    ['trend.atrMult', 'fallback'],
  ])('%s is %j', (key, expected) => {
    expect(manager.getSwicthField<unknown>(key, config, 'fallback')).toBe(expected);
  });

  test('a missing section ends the search', () => {
    // The 50 is there, yet 16 comes back, because `swicthParam`, which is searched before it, is
    // missing.
    const partial = {defaultParam: {usdt: 50}} as unknown as StrategyConfig;
    expect(manager.getSwicthField('usdt', partial, 16)).toBe(16);
    expect(manager.getSwicthField('usdt', undefined, 16)).toBe(16);
    expect(manager.getRangeField('usdtRange', partial)).toBeUndefined();
  });

  test('ranges and changing values have their own first place', () => {
    expect(manager.getRangeField('countRange', config)).toEqual({min: 5, max: 6});
    expect(manager.getRangeField('usdtRange', config)).toEqual({min: 1, max: 2});
    expect([manager.getDynamicField('riskRate', config), manager.getDynamicField('high', config)]).toEqual([0.2, 9]);
  });
});

test('asking for parameters never rejects, and shows a refusal only to a user with an exchange', async () => {
  const ask = (owner?: object) => manager.AIStrategy({kind: 1, symbols: ['BTCUSDT'], usdt: 120}, owner);
  FakeHttp.answer = () => ({code: 0, data: {dynamicParam: {}}});
  expect(await ask()).toEqual({dynamicParam: {}});
  expect(FakeHttp.last.json).toEqual({kind: 1, symbols: ['BTCUSDT'], usdt: 120});
  FakeHttp.answer = () => ({code: 5});
  user.userInfo.api = '';
  expect(await ask()).toBeUndefined();
  expect(shown).toEqual([]);
  user.userInfo.api = 'ok';
  await ask();
  // The timeout also ends in undefined but adds no message: the one in `shown` comes from the
  // refusal before it.
  FakeHttp.answer = (request) => void request.timeOut();
  expect(await ask()).toBeUndefined();
  expect(shown).toEqual(['Insufficient balance']);

  // With no answer set, both requests stay open, and the one reply goes to the last. Both promises
  // resolve with it, since the two share an owner.
  FakeHttp.answer = undefined;
  const page = {};
  const edits = [ask(page), ask(page)];
  FakeHttp.last.reply({code: 0, data: {newest: true}});
  expect(await Promise.all(edits)).toEqual([{newest: true}, {newest: true}]);
});

// The columns are the balance, the amount required, the resulting risk and the arguments of the
// question. 99 for 100 asks with risk 2; 100 for 100 is enough, so nothing is asked and `isSure`
// is true.
test.each([
  [0, 0, 1, [1, 0, 0, true]],
  [99, 100, 2, [2, 100, 99, true, false]],
  [100, 100, 0, undefined],
])('a balance of %i for %i has the risk %i', async (available, required, value, asked) => {
  // Without this, `calls[0]` would still be the question of an earlier row.
  askRisk.mockClear();
  expect(await manager.checkRiskStatus(available, required)).toEqual({value, isSure: asked === undefined});
  expect(askRisk.mock.calls[0]).toEqual(asked);
});

test('an edit gives the changed fields alone', () => {
  const before = Object.assign(new VOStrategy(), {usdt: 16, profit: [3], multiply: [1.6, 2]});
  const after = before.cloneTo();
  // The text '16' counts as equal to 16, and without a change the result is undefined, not an
  // empty object.
  Object.assign(after, {usdt: '16'});
  expect(StrategyManager.compareStrageInfo(before, after)).toBeUndefined();
  after.profit = [4];
  after.skipRisk = true;
  expect(StrategyManager.compareStrageInfo(before, after)).toEqual({profit: [4], skipRisk: true});
  // A change deep inside brings in `op` as a whole. It also shows that `cloneTo` gave the copy its
  // own `enterParams`, or both sides would have changed.
  after.op.enterParams.length = 9;
  expect(Object.keys(StrategyManager.compareStrageInfo(before, after)!)).toEqual(['profit', 'skipRisk', 'op']);
  expect(StrategyManager.compareStrageInfo(undefined, after)).toBeUndefined();
});

test('totals of a series', () => {
  const {caclUSDTLimitByUSDT, caclUSDTByLimit, calcFutureTotal} = StrategyManager;
  // Three orders that double cost 10 + 20 + 40 = 70. A first argument of 1 adds the first order
  // once more, which makes 80.
  expect([caclUSDTLimitByUSDT(0, 3, 10, [2, 2, 2]), caclUSDTLimitByUSDT(1, 3, 10, [2, 2, 2])]).toEqual([70, 80]);
  // Plain floating-point addition would give 0.30000000000000004.
  expect(caclUSDTLimitByUSDT(0, 3, 0.1, [1, 1])).toBe(0.3);
  // The way back divides by 7 shares and rounds up: 70 gives 10, and 71 gives 11.
  expect([70, 71].map((limit) => caclUSDTByLimit(0, 3, limit, [2, 2, 2]))).toEqual([10, 11]);
  expect(caclUSDTByLimit('1', 3, 80, [2, 2, 2])).toBe(10);
  expect([calcFutureTotal(10, 3, [2]), calcFutureTotal(10, 3, [2], 1), calcFutureTotal(10, 1, [2])]).toEqual([
    70, 80, 10,
  ]);
});

test('prices that a grid reaches', () => {
  expect(StrategyManager.calcpriceRate(2, 0, 1, 10)).toBe(0.2);
  // The steps grow by 0.5 from 2 to 6.5, and the ten of them add up to 42.5 percent.
  expect(StrategyManager.calcpriceRate(2, 0.5, 0, 10)).toBe(0.425);
  const grid = Object.assign(new VOStrategy(), {
    interval: 2,
    equiratio: 1,
    orderCount: 10,
    firstUSDT: 5,
    low: 7,
    high: 8,
  });
  // Five steps of 2 percent below 100 give 90. With `firstUSDT` at 0, the next call returns the
  // grid's own `low`.
  expect(StrategyManager.getCalcLowPrice(grid, 100)).toBe(90);
  expect(StrategyManager.getCalcLowPrice(Object.assign(grid, {firstUSDT: 0}), 100)).toBe(7);
  // `firstUSDT` is still 0, since the call above wrote to `grid` itself; the steps come from the
  // last two arguments.
  expect(StrategyManager.getDualCalcPrice(grid, 100, 0, 5, 5)).toEqual({low: 90, high: 8});
  expect(StrategyManager.getDualCalcPrice(grid, 100, 1, 5, 5)).toEqual({low: 7, high: 110});
  expect(StrategyManager.getDualCalcPrice(grid, 100, 2, 5, 0)).toEqual({low: 90, high: 8});
});

// One number carries two counts: 3 * 65536 + 5 holds 5 for side 0 and 3 for side 1. Without an
// upper part, side 1 gets the lower one, and 0 gives 1.
test.each([
  [3 * 65536 + 5, 0, 5],
  [3 * 65536 + 5, 1, 3],
  [5, 1, 5],
  [0, 0, 1],
])('the initial grids packed in %i for the side %i are %i', (packed, side, grids) => {
  expect(StrategyManager.getFirstGridsBySide(packed, side)).toBe(grids);
});
