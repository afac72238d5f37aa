/*
 * Tests the signal helpers: labels, parameter records, back-test comparison, help pages, the
 * factor catalogue and delayed updates. Before each test the registry gets a fake store and the
 * shared `docUrlEn`, texts are shown as their keys, and toasts go to a mock, so results can be
 * compared with plain keys. Requests pass through a spy on `httpService`, for which a test has to
 * queue a reply before it starts one.
 */
import {fillRegistry} from '../core/registry';
import {errorText} from '../i18n/lookup';
import {showTextKeys} from '../i18n/testing';
import {NetManager} from '../net/NetManager';
import {catchToasts} from '../ui/toastTesting';
import {checkBackTestParamsChanged, AdvancedSerializer, getMD5} from './backTestDigest';
import {parseIndicatorArr, INIT_DATA} from './conditionTree';
import {Factor, type DefaultParamsMap} from './factors';
import {get_online_factor_list} from './factorCatalogue';
import {get_MA_GuildUrl, getFactorGuildUrl, guideOfFactor, signal_factor_guild_url, signal_MA_kind} from './helpPages';
import {genOpenSide, getIndicatorNameStr, getSceneByName, isInLostPropitEx} from './indicatorNames';
import {checkIndParamsInvalid, delIndDetailContition, filterDelistedInd, saveIndParams} from './indicatorParams';
import {SignalTools} from './useSignalTools';

/**
 * One object for all tests: what a test puts in stays there for those after it.
 */
const docUrlEn: Record<string, string> = {};
const toast = jest.fn();
const dispatch = jest.fn();
const httpService = jest.spyOn(NetManager, 'httpService');

beforeEach(() => {
  // Forgets earlier calls, so that counts such as `toHaveBeenCalledTimes(1)` hold for one test
  // alone.
  jest.clearAllMocks();
  showTextKeys((key) => key);
  catchToasts(toast);
  fillRegistry({
    NIM_APPMODEL: {CommonState: {docUrlEn}} as never,
    store: {dispatch} as never,
  });
});

test('labels identifiers and names alike', () => {
  // 8 and '8' are looked up by number, while 'SuperTrend' isn't a number and is taken as the name
  // itself. The object is neither, and gives the empty label.
  expect([8, '8', 'SuperTrend', {}].map(getIndicatorNameStr)).toEqual([...Array(3).fill('cta_factor_SuperTrend'), '']);
  const sides = ['!L_8_2_FALSE_0_0_SuperTrend', '-1'];
  // The `!` in the first entry makes its sign ≠. The identifier -1 stands for the automatic
  // direction.
  expect(genOpenSide(sides)).toBe('≠cta_factor_SuperTrend\n=backtest_dir_auto');
  expect(genOpenSide(sides, false)).toBe('cta_factor_SuperTrend\nbacktest_dir_auto');
});

test('tells where parameters and exit-only factors belong', () => {
  // Only the second of exactly two parts counts: `price_swing` names no scene there, and
  // `a_b_enter` has a third part, so both give 0.
  expect(['trigger_enter', 'trigger_exit', 'price_swing', 'length', 'a_b_enter'].map(getSceneByName)).toEqual([
    1, 2, 0, 0, 0,
  ]);
  const rows = parseIndicatorArr(INIT_DATA);
  // Without known rows an exit-only factor is held back. With them it depends on use: the initial
  // tree has a row of 8 but none of 5. Factors with another `adapt` are not restricted.
  expect(isInLostPropitEx({adapt: 2, signal_id: 8})).toBe(true);
  expect(isInLostPropitEx({adapt: 2, signal_id: 8}, rows)).toBe(true);
  expect(isInLostPropitEx({adapt: 2, signal_id: 5}, rows)).toBe(false);
  expect(isInLostPropitEx({adapt: 0, signal_id: 8}, rows)).toBe(false);
});

// In the first case `percentage` comes from the defaults, `old` is dropped because no descriptor
// names it, and the text '3' becomes a number. `percentage2` has no descriptor either, yet stays
// for the stop loss and goes for the timed stop.
test.each([
  [
    'fills what is missing and drops what is unknown',
    'L_5_2_FALSE_0_0_StopLoss',
    {old: 1, percentage2: '3'},
    {percentage: 2, des: 'StopLoss', percentage2: 3},
  ],
  ['keeps 0 and false', 'L_5_2_FALSE_0_0_StopLoss', {percentage: 0}, {percentage: 0, des: 'StopLoss'}],
  [
    'drops a second percentage of other rules',
    'L_15_2_FALSE_0_0_StopByTime',
    {percentage2: 3},
    {percentage: 2, des: 'StopByTime'},
  ],
  ['leaves an indicator without descriptors', 'L_16_2_FALSE_0_0_RSI', {any: 1}, {any: 1}],
  ['leaves a side', '1002', {any: 1}, {any: 1}],
])('a parameter record: %s', (_what, id, params, expected) => {
  // Both rules share one entry. RSI has none, so its record comes back as it was.
  const entry = {parameters: {percentage: 2}, range: [{name: 'percentage'}]};
  const defaults: DefaultParamsMap = {StopLoss: entry, StopByTime: entry};
  expect(checkIndParamsInvalid(id, params, defaults)).toEqual(expected);
});

test('takes delisted indicators out, blanks in names or not', () => {
  const factors = [new Factor({des: 'Two Crows', status: 1}), new Factor({des: 'RSI'})];
  const removed: string[] = [];
  const map = {a: {des: 'TwoCrows'}, b: {des: 'RSI'}};
  // 'TwoCrows' matches the delisted 'Two Crows', and its key goes into `removed`.
  expect(filterDelistedInd(JSON.stringify(map), factors, removed)).toEqual({b: map.b});
  expect(removed).toEqual(['a']);
  expect(filterDelistedInd('null', factors, removed)).toEqual({});
  // The result is keyed by `des`, not by `a` and `b`, and the new RSI record replaces the stored
  // one with its `length`.
  expect(saveIndParams(map, '{"RSI":{"des":"RSI","length":1}}')).toEqual({TwoCrows: map.a, RSI: map.b});
});

test('a deleted indicator leaves the details of other rows too', () => {
  const row = (parentId: string) => ({rightValue: {parentId}}) as never;
  // The entry of x goes as a whole; from y goes only the row whose right value names x.
  expect(delIndDetailContition('x', {x: [row('')], y: [row('x'), row('z')]})).toEqual({y: [row('z')]});
});

test('sees each change of a back-test, and writes cyclic values', () => {
  const params = {length: 10};
  const body: Record<string, unknown> = {period: '1h', enterParams: params, exitParams: params};
  expect(checkBackTestParamsChanged(undefined, body)).toBe(true);
  // `body` holds one object in two places, its JSON copy two equal ones. That must not count as a
  // change.
  expect(checkBackTestParamsChanged(JSON.parse(JSON.stringify(body)), body)).toBe(false);
  expect(checkBackTestParamsChanged({...body, period: '4h'}, body)).toBe(true);
  const shared = {};
  body.self = body;
  // Objects are numbered as they are met: the outer one is 1 and `shared` is 2, so its second
  // place is written as a reference to 2. `body.self` below points to the outermost object, hence
  // 1.
  expect(AdvancedSerializer.stringify({shared, again: shared, body: {a: body}}, 0)).toContain('"again":"[Ref@2]"');
  expect(JSON.parse(AdvancedSerializer.stringify(body)).self).toBe('[Ref@1]');
  expect(getMD5('')).toBe('d41d8cd98f00b204e9800998ecf8427e');
});

test('help pages: the built-in ones, replaced by web addresses of the service only', () => {
  // Of the 62 pages, 32 are indicators, 2 have folders of their own, and patterns make up the
  // other 28. A pattern added to the identifier table changes this number.
  expect([Object.keys(signal_factor_guild_url).length, Object.keys(signal_MA_kind).length]).toEqual([62, 14]);
  expect(getFactorGuildUrl('ThreeStarsInSouth')).toMatch(
    /\/korvane-en\/candlestick-patterns\/weak-reversal\/three-stars-in-south$/,
  );
  expect(getFactorGuildUrl('CandlePattern')).toBeUndefined();
  // The address for MACD replaces the built-in page. The one for EMA is not http or https, so the
  // built-in page stays.
  Object.assign(docUrlEn, {MACD: 'https://docs.example/macd', EMA: 'javascript:alert(1)'});
  expect(getFactorGuildUrl('MACD')).toBe('https://docs.example/macd');
  expect(get_MA_GuildUrl('EMA')).toMatch(/exponential-moving-average-ema$/);
  expect(guideOfFactor({des: 'Two Crows', image: 'https://docs.example/crows'})).toBe('https://docs.example/crows');
  expect(guideOfFactor({des: 'Two Crows', image: 'file:///crows'})).toMatch(/two-crows$/);
});

describe('the factor catalogue', () => {
  const load = async (reply: object) => {
    httpService.mockResolvedValueOnce(reply as never);
    const loaded = jest.fn();
    get_online_factor_list(loaded);
    // `get_online_factor_list` is not awaited. `setImmediate` lets the waiting promise callbacks
    // run before the mocks are looked at.
    await new Promise(setImmediate);
    return loaded;
  };

  test('keeps patterns and indicators', async () => {
    // The null entry and the one of kind 1 are left out, without losing the rest.
    const loaded = await load({code: 0, data: [{id: 1, kind: 1}, null, {id: 2, kind: 2}, {id: 3, kind: 3}]});
    expect(loaded.mock.lastCall[0].map(({id}: Factor) => id)).toEqual([2, 3]);
    expect(dispatch).toHaveBeenCalledTimes(1);
  });

  // An empty list is treated like an error: no callback, no dispatch, only a toast. The texts are
  // functions because this table is built before `beforeEach` sets up how texts are shown.
  test.each<[object, () => string]>([
    [{code: 0, data: []}, () => 'common_nodata_more'],
    [{code: 7}, () => errorText(7)],
  ])('stays as it was after %j', async (reply, text) => {
    expect(await load(reply)).not.toHaveBeenCalled();
    expect(dispatch).not.toHaveBeenCalled();
    expect(toast).toHaveBeenCalledWith(text());
  });
});

test('delays run the last action only, and steps stay exact and within limits', () => {
  jest.useFakeTimers();
  const tools = new SignalTools();
  const [first, second, stored] = [jest.fn(), jest.fn(), jest.fn()];
  tools.debounceUpdateData(first);
  tools.debounceUpdateStore(stored);
  jest.advanceTimersByTime(300);
  tools.debounceUpdateData(second);
  // `second` replaced `first` at 300 ms and is due 1000 ms later, so at 1299 ms it is still
  // waiting. `stored` has run by then: the two delays don't cancel each other.
  jest.advanceTimersByTime(999);
  expect([first, second, stored].map((action) => action.mock.calls.length)).toEqual([0, 0, 1]);
  jest.advanceTimersByTime(1);
  expect(second).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
  // The arguments are value, step, upper and lower limit. The text '1.5' is added as a number and
  // gives 1.6; 1.95 + 0.1 is cut to 2, and 1 - 0.5 is raised to 1.
  expect([
    tools.getRestrictVal('1.5', 0.1, 2, 1),
    tools.getRestrictVal(1.95, 0.1, 2, 1),
    tools.getRestrictVal(1, -0.5, 2, 1),
  ]).toEqual([1.6, 2, 1]);
});
