/*
 * Drives the classic grid controller without a screen, through a form and a desk that records
 * questions, sent orders and toasts. A test opens the form, lets it settle so that its question
 * goes out, answers through the desk, then edits or confirms and compares what was recorded. The
 * shared fixtures hold values that rounding or cutting would change, so the tests can tell the raw
 * value, the shown text and the launched value apart.
 */
import {StrategyGainLostType, StrategyWindowType} from '../../../core/tables/enums';
import {openForm, settled} from '../../testing';
import {TradeClassicGridController} from './TradeClassicGridController';

/**
 * The limit is 19.6 × 20 = 392. The amount and both prices carry more digits than the form shows,
 * which makes rounding visible in the expectations.
 */
const SUGGESTED = {
  usdt: 19.6,
  qty: 0.2,
  orderCount: 20,
  partiality: 0,
  profit: [0.8],
  high: 110.129,
  low: 70.555,
  profitCall: 0,
  marginCall: 0.1,
  USDTLimit: 392,
};
/**
 * The bounds 100.119 and 99.999 also have a digit too many: they appear as 100.11 and 99.99 in
 * hints and messages.
 */
const REST = {
  dynamicParam: {riskRate: 0.1612},
  rangeParam: {
    usdtRange: {min: 16, max: 500},
    gridsRange: {min: 2, max: 100},
    intervalRange: {min: 0.2, max: 5},
    profitCallMin: {min: 0, max: 20},
    marginCall: {min: 0, max: 20},
    highRange: {min: 100.119, max: 500},
    lowRange: {min: 5, max: 99.999},
  },
};
/**
 * Amount and interval differ from the suggestion on purpose, so a test can see whether the answer
 * replaced them.
 */
const record = {kind: 2, symbols: ['BTCUSDT'], usdt: 16, orderCount: 20, interval: 2, equiratio: 1};
const common = {kind: 2, symbols: ['BTCUSDT'], exchange: 'binance'};

/**
 * Returns with the question asked but not answered, for tests that need an answer of their own or
 * a failed one.
 */
async function openGrid(params = {}, fields = {}) {
  const opened = openForm(TradeClassicGridController, {...record, ...fields}, params);
  await settled();
  return opened;
}
async function openAnswered(params = {}, fields = {}) {
  const {form, desk} = await openGrid(params, fields);
  await desk.answer(SUGGESTED, REST);
  return {form, desk};
}

// The amount goes up from 19.6 to 20, which makes the total 20 × 20 = 400 instead of the suggested
// 392, while prices are cut: 110.129 becomes 110.12. A trailing profit of 0 is shown as empty. The
// amount's hint ends at 1000, not at the 500 of `usdtRange`.
test('the first answer fills the form and sets its ranges', async () => {
  const {form, desk} = await openAnswered();
  expect(desk.asked).toEqual([common]);
  const {usdt, orderCount, interval, high, low, profitCall, marginCall} = form;
  expect([usdt, orderCount, interval, high, low, profitCall, marginCall].map(({text, hint}) => [text, hint])).toEqual([
    ['20', '16~1000'],
    ['20', '2~100'],
    ['0.80', '0.2~5'],
    ['110.12', '100.11~500'],
    ['70.55', '5~99.99'],
    ['', '0~20'],
    ['0.1', '0~20'],
  ]);
  expect([form.totalUsdtFutureValue, form.riskRateValue]).toEqual([400, 16.12]);
});

// Once the count is edited, the decline is count times interval and no longer the answered 16.12:
// 20 × 0.8 = 16, and 7 × 0.33 = 2.31, given as 2.3. The count of 3 is committed first because the
// answer already holds 20, and typing 20 alone would change nothing.
test.each([
  [20, [0.8], 16],
  [7, [0.33], 2.3],
])('%i grids at %j % decline by %d', async (orderCount, profit, decline) => {
  const {form, desk} = await openGrid();
  await desk.answer({...SUGGESTED, profit}, REST);
  form.orderCount.commit('3');
  form.orderCount.type(String(orderCount));
  expect(form.riskRateValue).toBe(decline);
});

test('Max Positions follow the amount and the count, and outlast an emptied amount', async () => {
  const {form} = await openAnswered();
  form.usdt.type('25');
  form.orderCount.type('10');
  expect([form.record.USDTLimit, form.totalUsdtFutureValue]).toEqual([250, 250]);
  form.usdt.type('');
  expect([form.record.usdt, form.totalUsdtFutureValue]).toEqual([0, 250]);
});

// Each edit leaves out what it may change in return: the interval asks without a count, the
// ceiling without an interval. The rounded amount of 20 is sent, yet an untouched price goes out
// uncut as 110.129. A comma is read as a decimal point. An interval of 9 still asks although it is
// over 5, but a floor of 1 under its range does not.
test.each<[string, (form: TradeClassicGridController) => void, object | undefined]>([
  [
    'the amount',
    ({usdt}) => usdt.commit('30'),
    {
      usdt: 30,
      smart: 0,
      partiality: 0,
      orderCount: 20,
      profit: [0.8],
      high: 110.129,
      low: 70.555,
      profitCall: 0,
      marginCall: 0.1,
    },
  ],
  [
    'the count',
    ({orderCount}) => orderCount.commit('10'),
    {usdt: 20, smart: 0, orderCount: 10, high: 110.129, low: 70.555, profitCall: 0, profit: [0.8], marginCall: 0.1},
  ],
  [
    'the interval, also out of range',
    ({interval}) => interval.commit('9'),
    {usdt: 20, low: 70.555, high: 110.129, profit: [9], profitCall: 0, marginCall: 0.1},
  ],
  [
    'the ceiling',
    ({high}) => high.commit('120,5'),
    {usdt: 20, smart: 0, orderCount: 20, low: 70.555, high: 120.5, profitCall: 0, marginCall: 0.1},
  ],
  ['an emptied interval', ({interval}) => interval.commit(''), undefined],
  ['a floor out of range', ({low}) => low.commit('1'), undefined],
  ['a trailing value', ({profitCall}) => profitCall.commit('0.2'), undefined],
])('an edit asks with its own fields: %s', async (_name, edit, fields) => {
  const {form, desk} = await openAnswered();
  edit(form);
  await settled();
  // The question from opening the form is skipped, so an empty list means that the edit asked
  // nothing.
  expect(desk.asked.slice(1)).toEqual(fields ? [{...fields, ...common}] : []);
});

const {PRICE2} = StrategyGainLostType;
// One toast is expected even where several rules are broken, so these cases also fix the order of
// the checks. A ceiling of 70.55 is under its range too, but the comparison with the floor is told
// first. That comparison uses the shown 70.55, not the suggested 70.555. The balance must cover
// the whole grid: 51 × 20 = 1020 is over 1000.
test.each<[string, (form: TradeClassicGridController) => void, string]>([
  ['no amount', ({usdt}) => usdt.type(''), 'trade_bot_grid_usdt_morethan 16'],
  ['an unreadable interval', ({interval}) => interval.type('1.2.3'), 'trade_bot_grid_profit_morethan 0.2'],
  ['no interval', ({interval}) => interval.type(''), 'trade_bot_grid_profit_morethan 0.2'],
  ['a count over the highest', ({orderCount}) => orderCount.type('101'), 'trade_bot_grid_count_lessthan 100'],
  ['a trailing profit over the highest', ({profitCall}) => profitCall.type('20.1'), 'trade_bot_profitcall_lessthan 20'],
  ['an unreadable trailing buy', ({marginCall}) => marginCall.type('1..2'), 'trade_bot_margincall_morethan 0'],
  [
    'a take-profit at the price, before the band is looked at',
    (form) => {
      // The ceiling of 60 is under the floor as well, so the expected message proves that the
      // take-profit is checked earlier.
      form.chooseGainType(PRICE2);
      form.gain.type('100');
      form.high.type('60');
    },
    'trade_bot_profit_price_morethan 100 USDT',
  ],
  ['an unreadable floor', ({low}) => low.type('1.2.3'), 'trade_bot_price_high_low_morethan 0'],
  ['a ceiling on the floor', ({high}) => high.type('70.55'), 'trade_bot_price_high_low_tip'],
  ['a floor on the ceiling as it is shown', ({low}) => low.type('110.12'), 'trade_bot_price_high_low_tip'],
  ['more than the balance', ({usdt}) => usdt.type('51'), 'not covered 1020/1000'],
  ['an amount over the highest', ({usdt}) => usdt.type('1001'), 'not covered 20020/1000'],
  ['no ceiling', ({high}) => high.type(''), 'trade_bot_value_range 100.11~500'],
  ['a ceiling under the price', ({high}) => high.type('99'), 'trade_bot_value_range 100.11~500'],
  ['a floor of 0', ({low}) => low.type('0'), 'trade_bot_value_range 5~99.99'],
])('refuses to launch with %s', async (_name, edit, message) => {
  const {form, desk} = await openAnswered();
  edit(form);
  await desk.answering(form.__confirmBtn());
  expect(desk.toasts).toEqual([message]);
  expect(desk.sent).toEqual([]);
});

// Amount 16 and count 2 sit on their lowest bounds and the ceiling of 500 on its highest, which
// gives a limit of 32. The floor is launched as shown, 70.55, and a `skipRisk` of true in the
// record goes out as false.
test('launches the whole record; values on a bound pass', async () => {
  const {form, desk} = await openAnswered({}, {skipRisk: true});
  form.usdt.type('16');
  form.orderCount.type('2');
  form.high.type('500');
  await desk.answering(form.__confirmBtn());
  expect(desk.sent).toEqual([
    [
      'v1/createRobot',
      expect.objectContaining({
        ...common,
        usdt: 16,
        orderCount: 2,
        USDTLimit: 32,
        profit: [0.8],
        high: 500,
        low: 70.55,
        skipRisk: false,
      }),
    ],
  ]);
  expect(desk.toasts).toEqual(['launched']);
});

// An answer without arguments stands for a failed request. The record's interval of 2 must not
// appear as if it had been suggested, and after the switch to ETH the band of BTC must be gone.
// Backtest and launch are then both refused, each with its own message.
test('a failed first suggestion leaves an empty interval, and no coin starts on the band of another', async () => {
  const {form, desk} = await openGrid();
  await desk.answer();
  expect([form.interval.text, form.suggestionFailed]).toEqual(['', true]);
  form.askAgain();
  await settled();
  await desk.answer(SUGGESTED, REST);
  form.__onSetParams('ETH');
  await settled();
  await desk.answer();
  expect([form.high.text, form.low.text]).toEqual(['', '']);
  await form.__backTestAIClick();
  await form.__confirmBtn();
  expect(desk.toasts).toEqual(['trade_bot_parameters_again ETH', 'trade_bot_parameters_missing ETH']);
  expect(desk.sent).toEqual([]);
});

// The amount of 12 is under the minimum of 16 and the free balance is 0, yet neither stops the
// edit. Confirming without a change only gives a toast; afterwards the changed field travels with
// just the identifying ones.
test('an edit sends only the difference, whatever the balance', async () => {
  const bot = {...record, ...SUGGESTED, usdt: 12};
  const {form, desk} = await openGrid({type: StrategyWindowType.EDIT, detailInfo: {id: 7}}, bot);
  await desk.answer({...SUGGESTED, usdt: 12}, {...REST, systemParam: {lastPrice: 100, asset: {freeSpot: 0}} as never});
  await form.__confirmBtn();
  expect(desk.toasts).toEqual(['trade_strategy_mutiplie_must_op']);
  form.profitCall.commit('0,3');
  await form.__confirmBtn();
  expect(desk.sent).toEqual([['v1/updateStrategy', {profitCall: 0.3, id: 7, symbols: ['BTCUSDT'], ids: [7]}]]);
});

// The ceiling of 95 is under the allowed 100.119 but belongs to the running bot, so it may stay.
// Emptying it or lowering it to 94 is refused.
test('a running grid keeps a band that the price has left, but gets no worse one', async () => {
  const bot = {...record, ...SUGGESTED, high: 95};
  const {form, desk} = await openGrid({type: StrategyWindowType.EDIT, detailInfo: {id: 7}}, bot);
  await desk.answer({...SUGGESTED, high: 95}, REST);
  for (const high of ['', '94']) {
    form.high.commit(high);
    await form.__confirmBtn();
  }
  expect([desk.toasts, desk.sent]).toEqual([Array(2).fill('trade_bot_value_range 100.11~500'), []]);
  form.high.commit('95');
  // Putting 95 back leaves no difference to send, so another field has to change before the update
  // can go out.
  form.profitCall.commit('0.3');
  await form.__confirmBtn();
  expect(desk.sent).toHaveLength(1);
});

// A suggested amount would be rounded and a suggested price cut, but 25.5 and 110.129 were typed
// by the user. The answer comes twice to show that a repeat does not alter them either; the total
// is 25.5 × 20 = 510.
test('what was typed stays through the answer to it: neither rounded nor cut', async () => {
  const {form, desk} = await openAnswered();
  form.usdt.commit('25.5');
  form.high.commit('110.129');
  for (const USDTLimit of [510, 510]) await desk.answer({...SUGGESTED, usdt: 25.5, USDTLimit, high: 110.129}, REST);
  expect([form.usdt.text, form.high.text, form.totalUsdtFutureValue, form.record.usdt, form.record.high]).toEqual([
    '25.5',
    '110.129',
    510,
    25.5,
    110.129,
  ]);
});

// The digits count from the first one that is not zero, and the rest is cut: 0.0000085199 becomes
// 0.000008519, where rounding would give 0.00000852. With two decimals, both prices would collapse
// to 0.
test('a cheap coin shows four digits of its prices', async () => {
  const {form, desk} = await openGrid();
  const rangeParam = {...REST.rangeParam, highRange: {min: 0.000008, max: 1}, lowRange: {min: 0.000001, max: 1}};
  await desk.answer({...SUGGESTED, high: 0.0000085912, low: 0.0000085199}, {rangeParam});
  expect([form.high.text, form.low.text]).toEqual(['0.000008591', '0.000008519']);
  await form.__confirmBtn();
  expect(desk.toasts).toEqual(['launched']);
});

// Two decimals are the least that is shown, as in 0.80, not a limit: cutting 0.125 would show
// another interval than the one launched.
test('an interval with three decimals is shown as it is launched', async () => {
  const {form, desk} = await openGrid();
  await desk.answer({...SUGGESTED, profit: [0.125]}, REST);
  expect(form.interval.text).toBe('0.125');
});

// Neither a second symbol in the record nor the batch flag alone turns this into a form for
// several coins. The question and the order both name BTCUSDT only.
test.each([
  [{}, ['BTCUSDT', 'ETHUSDT']],
  [{isBatch: true}, ['BTCUSDT']],
])('a form for one coin launches no other: %j with %j', async (params, symbols) => {
  const {form, desk} = await openAnswered(params, {symbols});
  expect(desk.asked).toEqual([common]);
  await form.__confirmBtn();
  expect(desk.sent).toEqual([['v1/createRobot', expect.objectContaining({symbols: ['BTCUSDT']})]]);
});
