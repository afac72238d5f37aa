/*
 * Tests the futures trend form against a simulated service desk. Each form is opened with a bot
 * record, its first question is answered with fixed suggestions and market facts, and then fields
 * are typed or committed as a user would. The desk keeps the questions asked, the requests sent
 * and the toasts shown, and the tests compare these with the record. Since the opening question is
 * the first one asked, later questions are counted from the second on. Tests about pauses switch
 * to a fake clock after opening.
 */
import {rootNavigate} from '../../core/navigation';
import {NIM_APPMODEL} from '../../core/registry';
import {StrategyID, StrategyWindowType} from '../../core/tables/enums';
import type {StrategyConfig} from '../../model/strategyConfig';
import {openForm, settled} from '../testing';
import {TradeBotBetaController} from './TradeBotBetaController';

// Jest lifts this above the imports, so the controller gets the mocked function too, and the
// back-test shows up as a recorded call instead of a page change.
jest.mock('../../core/navigation', () => ({rootNavigate: jest.fn()}));

type Form = TradeBotBetaController;

const BOT = {kind: 201, kindId: StrategyID.SuperTrend, symbols: ['BTCUSDT'], profit: [0], margin: [0]};
/**
 * The amounts fit the market below: 0.002 coins at 50000 are the 100 dollars of one order.
 */
const SUGGESTED = {qty: 0.002, usdt: 100, USDTLimit: 100, orderCount: 5, leverage: 5, state: 1, direction: 0};
/**
 * The id 7 comes back in the update request, both as id and in ids.
 */
const EDIT = {type: StrategyWindowType.EDIT, detailInfo: {id: 7}};

/**
 * The given facts are spread last and replace whole entries, so a test that passes asset has to
 * give all of it. The quantity step is 0.001, larger than minqty, which makes 0.001 the least
 * quantity.
 */
const market = (facts: object = {}) =>
  ({
    defaultConfig: {klcount: 42, orderCountLimit: {min: 2, max: 7}},
    rangeParam: {countRange: {min: 1, max: 100}},
    systemParam: {
      lastPrice: 50000,
      asset: {freeFutures: 120},
      symInfo: [{val: 0.001, minqty: 0.0001}],
      maxLeverage: 20,
      ...facts,
    },
  }) as unknown as Partial<StrategyConfig>;

/**
 * Returns only when the opening question has been answered, so that limits and suggested values
 * are in place before a test edits anything.
 */
async function open(params = {}, record = {}, facts = {}) {
  const {form, desk} = openForm(TradeBotBetaController, {...BOT, ...record}, params);
  await desk.answer(SUGGESTED, market(facts));
  return {form, desk};
}

// Runs after a failed test as well, so a fake clock can't leak into the next one.
afterEach(() => jest.useRealTimers());

test('quantities go in steps of the coin; what the balance buys is cut, and can raise the most', async () => {
  const {form} = await open();
  // The hint spans 1 to 100 steps of 0.001. The free 120 dollars would buy 0.0024 coins at 50000,
  // which is cut to 0.002.
  expect([form.quantity.hint, form.steps.openSymbolCount]).toEqual(['0.001~0.1', 0.002]);
  form.quantity.type('0,00512');
  expect([form.quantity.text, form.total]).toEqual(['0.005', 0.025]);
  // One order is 0.005 × 50000 = 250 dollars, and USDTLimit repeats that instead of counting all
  // five orders.
  expect(form.record).toMatchObject({qty: 0.005, usdt: 250, USDTLimit: 250});
  // 12500 dollars buy 0.25 coins, which is over the 0.1 of the range and so becomes the upper end.
  const rich = await open({}, {}, {asset: {freeFutures: 12_500}});
  expect(rich.form.quantity.hint).toBe('0.001~0.25');
});

test('each number of orders asks a second later with the latest values, and a launch waits for the answers', async () => {
  const {form, desk} = await open();
  jest.useFakeTimers({doNotFake: ['performance']});
  // Moves the clock and awaits the work together, since work that itself waits for a timer would
  // never end if it were awaited first.
  const pass = (time: number, work?: Promise<unknown>) => Promise.all([jest.advanceTimersByTimeAsync(time), work]);
  void form.orderCount.addOrderCount(1);
  await pass(500);
  void form.orderCount.addOrderCount(1);
  // The taps fall at 0 and 500 ms, the launch right after the second. Their questions are due at
  // 1000 and 1500 ms, so at 999 ms the opening question is still the only one.
  const launching = form.__confirmBtn();
  await pass(499);
  expect([form.orderCount.text, desk.asked.length]).toEqual(['7', 1]);
  await pass(1);
  await pass(10, desk.answer({}, market()));
  // The first answer is in, but the launch also waits for the second tap's question.
  expect(desk.sent).toEqual([]);
  await pass(490);
  await pass(10, desk.answer({}, market()));
  await pass(10, launching);
  // The first question was caused by the tap to 6, yet it carries 7, because the record is read
  // when the pause ends.
  expect(desk.asked.slice(1).map(({orderCount, qty}) => [orderCount, qty])).toEqual([
    [7, 0.002],
    [7, 0.002],
  ]);
  expect(desk.sent).toEqual([['v1/createRobot', expect.objectContaining({orderCount: 7, skipRisk: false})]]);
});

test('a take-profit that is put back keeps its trailing, also right after another number of orders', async () => {
  const {form, desk} = await open(EDIT, {...SUGGESTED, profit: [3], profitCall: 0.5});
  jest.useFakeTimers();
  form.orderCount.commit('6');
  form.takeProfit.commit('4');
  await jest.advanceTimersByTimeAsync(1000);
  // The answer arrives between the two take-profits and must not make 4 the value that the
  // trailing of 0.5 belongs to.
  await Promise.all([jest.advanceTimersByTimeAsync(10), desk.answer({orderCount: 6}, market())]);
  form.takeProfit.commit('3');
  expect(form.record).toMatchObject({orderCount: 6, profit: [3], profitCall: 0.5});
});

test.each([
  ['another take-profit keeps its trailing', ['', '4', '4.2'], {profit: [4.2]}],
  ['one under its trailing ends that', ['0.4'], {profit: [0.4], profitCall: 0}],
  ['none ends it, too', [''], {profit: [0], profitCall: 0}],
  ['a corrected one keeps its trailing', ['0.4', '\n', '0.3', '\n', '4'], {profit: [4]}],
  ['so does one that was empty', ['', '\n', '4'], {profit: [4]}],
])('%s', async (_, typed, changes) => {
  const {form, desk} = await open(EDIT, {...SUGGESTED, profit: [3], profitCall: 0.5});
  // Both are called without their field here, so they have to work without this.
  const {type, commit} = form.takeProfit;
  // A line break stands for leaving the field, and the other entries for what the input holds
  // after a key.
  for (const text of typed) {
    if (text === '\n') commit();
    else type(text);
  }
  commit();
  await desk.answering(form.__confirmBtn());
  // An update holds just what differs from the running bot. Where profitCall is missing, the
  // trailing of 0.5 has been kept or restored, even after 0.4 had ended it for a while.
  expect(desk.sent).toEqual([['v1/updateStrategy', {...changes, id: 7, symbols: ['BTCUSDT'], ids: [7]}]]);
});

test.each<[string, (form: Form) => void, object[]]>([
  [
    'another coin is chosen',
    (form) => form.__onSetParams('ETH'),
    [{kind: 201, symbols: ['ETHUSDT'], exchange: 'binance'}],
  ],
  ['the page is closed', (form) => form.dispose(), []],
])('a number of orders asks nothing any more once %s', async (_, leave, asked) => {
  const {form, desk} = await open();
  jest.useFakeTimers();
  form.orderCount.commit('6');
  leave(form);
  // Twice the pause of 1000 ms, so a question that was still due would have been asked by now.
  await jest.advanceTimersByTimeAsync(2000);
  expect(desk.asked.slice(1)).toEqual(asked);
});

test('another coin gets the amounts suggested for it, with the leverage, side and mode that were chosen', async () => {
  const {form, desk} = await open();
  await desk.answering(form.terms._handelLeverage('2'));
  form.change({direction: 2});
  form.change({state: 2});
  form.quantity.type('0.05');
  form.__onSetParams('ETH');
  const chosen = {leverage: 2, direction: 2, state: 2};
  // The typed 0.05 was meant for the old coin, so the question leaves it out and the suggested
  // 0.04 takes its place.
  await desk.answer({...SUGGESTED, qty: 0.04, ...chosen}, market());
  expect(desk.asked.at(-1)).toEqual({kind: 201, symbols: ['ETHUSDT'], exchange: 'binance', ...chosen});
  expect(form.record).toMatchObject({qty: 0.04, ...chosen});
});

test('a leverage that the next coin doesn’t allow is lowered to its limit, and the form says so', async () => {
  const {form, desk} = await open({}, {}, {maxLeverage: 125});
  await desk.answering(form.terms._handelLeverage('90'));
  form.__onSetParams('ICX');
  await settled();
  // Nothing has been answered for the new coin yet, so the 90 is lowered before the question goes
  // out.
  expect(desk.asked.at(-1)).toMatchObject({symbols: ['ICXUSDT'], leverage: 20});
  expect(desk.toasts.at(-1)).toBe('trade_bot_leverage_maximum 20X');
});

test.each([
  ['the direction', (form: Form) => form.change({direction: 2}), 0],
  ['the take-profit', ({takeProfit}: Form) => takeProfit.commit('3'), 0],
  ['the stop-loss', ({stop}: Form) => stop.commit('3'), 0],
  ['the slider', ({quantity}: Form) => quantity.type('0.003'), 0],
  ['the quantity', ({quantity}: Form) => quantity.commit('0.003'), 1],
  ['the same leverage', ({terms}: Form) => terms._handelLeverage('5'), 0],
])('%s asks for new suggestions or not', async (_, edit, questions) => {
  const {form, desk} = await open();
  await edit(form);
  await settled();
  // The opening question is taken off. Typing alone asks nothing, while a committed quantity does.
  expect(desk.asked.length - 1).toBe(questions);
});

test('the leverage can be chosen on Kraken too, but not for a running bot', async () => {
  const [{form}, edit] = [await open(), await open(EDIT)];
  Object.assign(NIM_APPMODEL.AuthState.userInfo, {api: 'kraken'});
  expect([form.terms.offersLeverage, edit.form.terms.offersLeverage]).toEqual([true, false]);
});

test.each<[string, object, object, (form: Form) => unknown, string]>([
  ['too small a quantity', {}, {}, ({quantity}) => quantity.type('0'), 'trade_bot_usdt_future_morethan 0.001 BTC'],
  ['no quantity in an update', EDIT, {}, ({quantity}) => quantity.type(''), 'trade_bot_usdt_future_morethan 0.001 BTC'],
  ['no orders in an update', EDIT, {}, ({orderCount}) => orderCount.type(''), 'trade_bot_count_morethan 2'],
  ['a leverage that the coin lacks', {}, {maxLeverage: 3}, () => {}, 'trade_bot_leverage_notvalid'],
  ['a balance that is too small', {}, {}, ({quantity}) => quantity.type('0.02'), 'not covered 200/24'],
  [
    'a copied trailing profit over the take-profit',
    {isCopyInfo: true},
    {},
    ({record, takeProfit}) => [Object.assign(record, {profit: [1.5], profitCall: 2}), takeProfit.reset()],
    'trade_bot_profitcall_lessthan 1.5',
  ],
])('sends nothing with %s', async (_, params, facts, edit, toast) => {
  // The edits type without committing, so the checks on confirming have to catch the value as it
  // stands.
  const {form, desk} = await open(params, {}, facts);
  edit(form);
  // The same facts are given again, or an answer on the way would lift a lowered limit such as
  // maxLeverage 3 back to 20.
  await desk.answering(form.__confirmBtn(), market(facts));
  expect([desk.toasts, desk.sent]).toEqual([[toast], []]);
});

test('an indicator that counts candles asks for a whole number', async () => {
  const {form, desk} = openForm(TradeBotBetaController, {...BOT, kindId: StrategyID.AIBeta});
  await desk.answer(SUGGESTED, market());
  // The comma is read as a decimal point, so this is 12.5 and is refused for its fraction.
  form.indicators[0]!.field.commit('12,5');
  await form.__confirmBtn();
  expect([desk.toasts, desk.sent]).toEqual([['trade_bot_value_whole >1'], []]);
});

test('RBreaker takes its interval from the service, has no indicators, and no back-test', async () => {
  const {form, desk} = openForm(TradeBotBetaController, {...BOT, kind: 202, kindId: StrategyID.RBreaker});
  await desk.answer({...SUGGESTED, trend: {interval: '15m'}}, market());
  expect([form.record.trend.interval, form.indicators]).toEqual(['15m', []]);
  await form.__backTestAIClick();
  expect([desk.toasts, desk.sent]).toEqual([['common_noopen'], []]);
});

test('back from a result on another coin, the form asks for that coin with all parameters but the old quantity', async () => {
  const {form, desk} = await open();
  Object.assign(NIM_APPMODEL.CommonState, {_hnaldeBaceTestData: () => {}});
  desk.replies['simulate/supertrend'] = {code: 0, simulate: {}};
  form.indicators[0]!.field.commit('9');
  await form.__backTestAIClick();
  const [, {info}] = jest.mocked(rootNavigate).mock.lastCall as unknown as [string, {info: {symbols: string[]}}];
  // Changes the very object that was handed to the result page, as choosing another coin there
  // would. The form picks it up when it gets the focus back.
  info.symbols = ['ETHUSDT'];
  form.focused();
  await settled();
  expect(desk.asked[1]).toMatchObject({symbols: ['ETHUSDT'], orderCount: 5, trend: {trendPeriod: 9}});
  // The old quantity counts coins of BTC and would be a quite different amount in ETH.
  expect(desk.asked[1]).not.toHaveProperty('qty');
});
