import {rootNavigate} from '../../core/navigation';
import {NIM_APPMODEL} from '../../core/registry';
import {CTAGainLostType, StrategyID, StrategyWindowType} from '../../core/tables/enums';
import type {StrategyConfig} from '../../model/strategyConfig';
import {ServerInterfaceManager} from '../../net/ServerInterfaceManager';
import {openForm, settled} from '../testing';
import {TradeBotCTASpotController} from './TradeBotCTASpotController';

jest.mock('../../core/navigation', () => ({rootNavigate: jest.fn()}));

type Form = TradeBotCTASpotController;
const {SuperTrendSpot, DKAMASpot, AIBetaSpot, MOMENTUMSpot} = StrategyID;

const BOT = {kind: 51, kindId: SuperTrendSpot, symbols: ['BTCUSDT'], profit: [0], margin: [0], orderCount: 3};
const EDIT = {type: StrategyWindowType.EDIT, detailInfo: {id: 7}};
const SUGGESTED = {usdt: 99.6, orderCount: 3, USDTLimit: 300, state: 1, direction: 0};
const RANGES = {
  defaultConfig: {klcount: 42, orderCountLimit: {min: 2, max: 7}},
  rangeParam: {countRange: {min: 20, max: 5000}},
} as Partial<StrategyConfig>;

async function open(params = {}, record: object = {}, values: object = SUGGESTED) {
  const chart = jest.spyOn(ServerInterfaceManager.ins, 'getSymbolsPrice').mockClear();
  const {form, desk} = openForm(TradeBotCTASpotController, {...BOT, ...record}, params);
  const early = chart.mock.calls.length;
  await desk.answer(values, RANGES);
  return {form, desk, chart, early};
}

test.each([
  ['a new bot', {}],
  ['a running bot', EDIT],
])('%s gets its chart after the first answer, which tells its candles', async (_, params) => {
  const {chart, early, form} = await open(params);
  expect([early, chart.mock.calls]).toEqual([0, [[['BTCUSDT', 'USDT'], 42, true]]]);
  form.usdt.commit('150');
  await settled();
  expect(chart).toHaveBeenCalledTimes(1);
  // The first try has failed.
  chart.mockResolvedValue({data: [{t: 1, c: 2}], chg: 1.234, atr: 2} as never);
  form.reloadPrices!();
  await settled();
  const loaded = [{candles: [{t: 1, c: 2}], chg: 1.23, atr: 2}, undefined];
  expect([form.prices, form.reloadPrices]).toEqual(loaded);
  chart.mockRejectedValue(new Error('The network is gone'));
  form.focused();
  await settled();
  expect([form.prices, form.reloadPrices]).toEqual(loaded);
});

test('indicators start from their defaults, but those of a copy and a running bot stay', async () => {
  const trend = {trendPeriod: 9, interval: '1h'};
  const shown = async (params: Record<string, unknown>) => {
    const {form, desk} = openForm(TradeBotCTASpotController, {...BOT, trend: trend as never}, params);
    await desk.answer(SUGGESTED, RANGES);
    return {form, desk, texts: [form.record.trend.interval, form.indicators[0]!.field.text]};
  };
  expect((await shown({isCopyInfo: true})).texts).toEqual(['1h', '9']);
  expect((await shown(EDIT)).texts).toEqual(['1h', '9']);
  const {form, desk, texts} = await shown({});
  expect([texts, desk.asked[0]]).toEqual([['30m', '7'], {kind: 51, symbols: ['BTCUSDT'], exchange: 'binance'}]);
  form.indicators[0]!.field.commit('12');
  form.orderCount.commit('4');
  await desk.answer({...SUGGESTED, orderCount: 4}, RANGES);
  expect([form.record.trend.trendPeriod, desk.asked[1]!.trendStrategy.trendPeriod]).toEqual([12, 12]);
});

test('after a failed first question, a number of orders asks without amounts that the form doesn’t have', async () => {
  const {form, desk} = openForm(TradeBotCTASpotController, {...BOT, orderCount: 0});
  await desk.answer();
  void form.orderCount.addOrderCount(1);
  await settled();
  const trendStrategy = expect.objectContaining({trendPeriod: 7});
  expect(desk.asked[1]).toEqual({orderCount: 1, trendStrategy, kind: 51, symbols: ['BTCUSDT'], exchange: 'binance'});
});

test.each<[string, (form: Form) => unknown, object]>([
  ['as suggested', () => {}, {usdt: 100, USDTLimit: 300}],
  ['another amount', ({usdt}) => usdt.type('25'), {usdt: 25, USDTLimit: 75}],
  ['a percentage after an ATR', (form) => stopAt(form, '2', '5'), {margin: [5], trend: {atrMult: 0, lossType: 1}}],
  ['the old stop for a type without a number', (form) => stopAt(form, '2'), {trend: {atrMult: 2, lossType: 2}}],
])('a launch sends what the screen shows: %s', async (_, edit, sent) => {
  const {form, desk} = await open();
  edit(form);
  await desk.answering(form.__confirmBtn(), RANGES);
  expect(desk.sent).toEqual([['v1/createRobot', expect.objectContaining(deep(sent))]]);
  expect([desk.toasts, desk.routeCalls.mock.calls]).toEqual([['launched'], [['goBack']]]);
});

const deep = (sent: object) =>
  Object.fromEntries(
    Object.entries(sent).map(([key, value]) => [key, key === 'trend' ? expect.objectContaining(value) : value]),
  );

function stopAt(form: Form, atr: string, percent?: string) {
  form.stop.commit(atr);
  form.chooseStopType(CTAGainLostType.PERCENT);
  expect(form.stop.text).toBe('');
  if (percent) form.stop.commit(percent);
}

test.each<[string, object, (form: Form) => unknown, string]>([
  ['no amount', {}, ({usdt}) => usdt.type(''), 'trade_bot_usdt_spot_morethan 20'],
  ['an amount under the lowest', {}, ({usdt}) => usdt.type('10'), 'trade_bot_usdt_spot_morethan 20'],
  ['such an amount in an update', EDIT, ({usdt}) => usdt.type('10'), 'trade_bot_value_range 20~5000'],
  ['an indicator on its bound', {}, ({indicators}) => indicators[0]!.field.type('0'), 'trade_bot_value_range >0'],
  ['no amount in an update', EDIT, ({usdt}) => usdt.type('0'), 'trade_bot_usdt_spot_morethan 20'],
  ['no orders in an update', EDIT, ({orderCount}) => orderCount.type(''), 'trade_bot_count_morethan 2'],
  ['too many orders', {}, ({orderCount}) => orderCount.type('8'), 'trade_bot_count_lessthan 7'],
  ['a broken amount', {}, ({usdt}) => usdt.type('20.5'), 'trade_bot_value_whole 20~5000'],
  ['an emptied indicator', EDIT, ({indicators}) => indicators[0]!.field.type(''), 'trade_bot_value_range >0'],
  ['more than the balance', {}, ({usdt}) => usdt.type('400'), 'not covered 1200/1000'],
  [
    'a trailing profit over the take-profit',
    {},
    ({takeProfit, trailing}) => [takeProfit.type('1,5'), trailing.type('2')],
    'trade_bot_profitcall_lessthan 1.5',
  ],
  [
    'a take-profit that is no number',
    {},
    ({takeProfit, trailing}) => [takeProfit.commit('3'), trailing.commit('2'), takeProfit.type('3x')],
    'trade_bot_value_number',
  ],
  [
    'a take-profit under its trailing',
    EDIT,
    ({takeProfit, trailing}) => [takeProfit.commit('3'), trailing.commit('2'), takeProfit.commit('1.5')],
    'trade_bot_value_range <1.5',
  ],
])('sends nothing with %s', async (_, params, edit, toast) => {
  const {form, desk} = await open(params);
  edit(form);
  await desk.answering(form.__confirmBtn(), RANGES);
  expect([desk.toasts, desk.sent]).toEqual([[toast], []]);
});

test('an update carries the edits alone, and never a total of 0', async () => {
  const {form, desk} = await open(EDIT, {usdt: 100, USDTLimit: 300, state: 1}, {});
  form.usdt.type('25');
  form.indicators[1]!.field.commit('5');
  await desk.answering(form.__confirmBtn());
  expect(desk.sent).toEqual([
    [
      'v1/updateStrategy',
      {ids: [7], id: 7, symbols: ['BTCUSDT'], usdt: 25, USDTLimit: 75, trend: expect.objectContaining({trendMult: 5})},
    ],
  ]);
});

test('a take-profit of the service is written only with what trails it; without one nothing trails', async () => {
  const {form} = await open(EDIT, {AIProfit: 3.5, profitCall: 0.5});
  expect([form.takeProfit.text, form.record.profit]).toEqual(['3.50', [0]]);
  form.trailing.type('1');
  expect([form.record.profit, form.record.profitCall]).toEqual([[3.5], 1]);
  form.takeProfit.type('');
  expect([form.record.profit, form.record.profitCall, form.trailing.text]).toEqual([[0], 0, '0']);
});

test('a trailing profit ends with its take-profit after other edits, too, and comes back with it', async () => {
  const {form, desk} = await open(EDIT, {usdt: 100, USDTLimit: 300, state: 1}, {});
  form.takeProfit.commit('5');
  form.trailing.commit('0.5');
  form.usdt.commit('150');
  form.takeProfit.commit('0');
  await desk.answering(form.__confirmBtn());
  const changed = {ids: [7], id: 7, symbols: ['BTCUSDT'], usdt: 150, USDTLimit: 450};
  expect([desk.toasts, desk.sent]).toEqual([['trade_bot_edit_succ'], [['v1/updateStrategy', changed]]]);
  form.takeProfit.commit('4');
  expect([form.record.profit, form.record.profitCall]).toEqual([[4], 0.5]);
});

test('a take-profit of the service that is typed again is no edit, another one is', async () => {
  const {form, desk} = await open(EDIT, {usdt: 100, USDTLimit: 300, state: 1, AIProfit: 3.5}, {});
  form.trailing.commit('1');
  form.trailing.commit('0');
  form.takeProfit.commit('4');
  form.takeProfit.commit('3.5');
  await form.__confirmBtn();
  expect([desk.toasts, desk.sent]).toEqual([['trade_strategy_mutiplie_must_op'], []]);
  form.takeProfit.commit('4');
  await form.__confirmBtn();
  expect(desk.sent).toEqual([['v1/updateStrategy', {ids: [7], id: 7, symbols: ['BTCUSDT'], profit: [4]}]]);
});

test('a take-profit of the service ends with a 0, and another bot is launched and tested with it as it is read', async () => {
  const record = {usdt: 100, USDTLimit: 300, state: 1, AIProfit: 3.5};
  const {form, desk} = await open(EDIT, record, {});
  form.takeProfit.commit('0');
  await form.__confirmBtn();
  expect(desk.sent).toEqual([['v1/updateStrategy', {ids: [7], id: 7, symbols: ['BTCUSDT'], AIProfit: 0}]]);
  form.takeProfit.commit('3.5');
  expect(form.record).toMatchObject({profit: [0], AIProfit: 3.5});

  const sentFor = async (text?: string) => {
    const trend = {trendPeriod: 7, trendMult: 6, interval: '30m'};
    const copy = await open({isCopyInfo: true}, {...record, trend});
    Object.assign(NIM_APPMODEL.CommonState, {_hnaldeBaceTestData: () => {}});
    if (text !== undefined) copy.form.takeProfit.commit(text);
    await copy.desk.answering(copy.form.__backTestAIClick(), RANGES);
    await copy.desk.answering(copy.form.__confirmBtn(), RANGES);
    return copy.desk.sent.map(([, {gainPercent, profit, AIProfit}]) => [gainPercent, profit, AIProfit]);
  };
  expect(await sentFor()).toEqual([
    [3.5, undefined, undefined],
    [undefined, [3.5], 0],
  ]);
  expect(await sentFor('0')).toEqual([
    [0, undefined, undefined],
    [undefined, [0], 0],
  ]);
});

test('the slider spends a share of the balance, rounded up, and asks once', async () => {
  const {form, desk} = await open();
  form.spend(33);
  form.available = 333;
  await desk.answer({usdt: 330}, RANGES);
  expect([form.record.usdt, form.percent, desk.asked.length]).toEqual([330, 33, 2]);
  form.available = 33;
  form.spend(50);
  await desk.answer({usdt: 20}, RANGES);
  expect([desk.asked[2]!.usdt, form.usdt.text]).toEqual([17, '20']);
});

test.each([
  [AIBetaSpot, 55, 0, '1', '>1', {longBarLeft: 1, longBarRight: 1}],
  [AIBetaSpot, 55, 1, '12', '', {shortBarLeft: 12, shortBarRight: 12}],
  [DKAMASpot, 54, 1, '100', '>120', {fastPeriod: 120, slowPeriod: 100}],
  [MOMENTUMSpot, 56, 0, '0', '>0', {periodKC: 0}],
])(
  'an indicator of strategy %d, kind %d, row %d: %j keeps the hint %j',
  async (kindId, kind, row, text, hint, trend) => {
    const {form, desk} = await open({}, {kind, kindId});
    const {field} = form.indicators[row]!;
    field.commit(text);
    form.usdt.commit('150');
    await desk.answer({usdt: 150}, RANGES);
    expect([field.message, field.isStored]).toEqual([hint, true]);
    expect(form.record.trend).toMatchObject(trend);
  },
);

test('a back-test opens its result, unless the form was left meanwhile', async () => {
  const {form, desk} = await open();
  Object.assign(NIM_APPMODEL.CommonState, {_hnaldeBaceTestData: () => {}});
  desk.replies['simulate/supertrend/spot'] = {code: 0, simulate: {}};
  form.change({'trend.interval': '2h'});
  await form.__backTestAIClick();
  const kline = expect.objectContaining({interval: '2h', symbol: 'BTCUSDT'});
  expect(jest.mocked(rootNavigate).mock.calls).toEqual([
    [
      'TrandingViewBackTest',
      {
        info: expect.objectContaining({usdt: 100}),
        backTestParms: expect.objectContaining({windowType: 0, simulate: expect.objectContaining({kline})}),
      },
    ],
  ]);
  const late = form.__backTestAIClick();
  desk.isFocused = false;
  await late;
  expect(rootNavigate).toHaveBeenCalledTimes(1);
});
