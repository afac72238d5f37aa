/*
 * Drives the funnel grid form against a test desk that records questions, requests and toasts, and
 * answers when told to. A test opens the form, answers its first question, edits fields, and then
 * compares the record with what was asked or sent. Questions go out asynchronously, so a test
 * awaits settled() before it looks for one or answers it. The desk's account holds 1000 USDT,
 * which bounds a launch and the growth of a running bot.
 */
import {StrategyGainLostType, StrategyWindowType} from '../../../core/tables/enums';
import {openForm, settled} from '../../testing';
import {TradeFunnelGridController} from './TradeFunnelGridController';

/**
 * The uneven figures show the rounding: usdt becomes 400, while low stays 60.127 in the record and
 * is only cut to 60.12 on the screen.
 */
const SUGGESTED = {USDTLimit: 800, margin: [50], usdt: 400.4, low: 60.127};
/**
 * SUGGESTED names no threshold, so the interval of 1.5 comes from these defaults.
 */
const REST = {
  defaultParam: {threshold: 1.5},
  rangeParam: {USDTLimitRange: {min: 100, max: 5000}, thresholdRange: {min: 0.2, max: 10}},
};
/**
 * It has no margin, so the share stays unknown until an answer brings one. Its total of 830
 * differs from the suggested 800, which shows whether an answer was taken.
 */
const record = {kind: 5, symbols: ['BTCUSDT'], USDTLimit: 830, usdt: 16, orderCount: 20, profitCall: 0.001};
/**
 * All that a new form asks with at first: the record's own amounts are left out.
 */
const common = {kind: 5, symbols: ['BTCUSDT'], exchange: 'binance'};

/**
 * Leaves the first question open, for tests that need an answer of their own or a failure.
 */
async function openGrid(params = {}, fields = {}) {
  const opened = openForm(TradeFunnelGridController, {...record, ...fields}, params);
  await settled();
  return opened;
}
async function openAnswered(params = {}, fields = {}) {
  const {form, desk} = await openGrid(params, fields);
  await desk.answer(SUGGESTED, REST);
  return {form, desk};
}
/**
 * An empty list means that nothing was sent to that path.
 */
const bodies = ({sent}: {sent: [string, any][]}, path: string) =>
  sent.filter(([to]) => to === path).map(([, body]) => body);

test('the first answer fills the form', async () => {
  const {form, desk} = await openAnswered();
  expect(desk.asked).toEqual([common]);
  expect([form.total.text, form.share.text, form.interval.text, form.lowValue]).toEqual(['800', '50', '1.5', '60.12']);
  expect(form.record).toMatchObject({usdt: 400, threshold: 1.5, low: 60.127});
});

// The last column is 100 USDT as a percentage of the total: 10 for 1000. For 101 that would be
// 99.01, so it stops at 80, which also holds for a total that is empty or under the least.
test.each([
  ['1000', '25', 'BTC: 25.00% = $250', '75.00% = $750', 10],
  ['3000', '33', 'BTC: 33.00% = $990', '67.00% = $2010', 3.33],
  ['101', '50', 'BTC: 50.00% = $50', '50.00% = $51', 80],
  ['99', '50', 'BTC: 50.00% = $49', '50.00% = $50', 80],
  ['', '50', 'BTC: 50.00% = $0', '50.00% = $0', 80],
])('a total of %j with %s %% in the coin', async (total, share, coinPart, usdtPart, leastShare) => {
  const {form} = await openAnswered();
  form.total.type(total);
  form.share.type(share);
  expect([form.coinPart, form.slideMarginMin]).toEqual([coinPart, leastShare]);
  expect(form.usdtPart).toContain(usdtPart);
  // The record keeps the cents that the texts cut: 101 at 50% is 50.5.
  expect(form.record.usdt).toBe((Number(total) * Number(share)) / 100);
});

test('what the edits ask: nothing for the total, the split for the share, its own number for the interval', async () => {
  const {form, desk} = await openAnswered();
  form.total.commit('2000');
  form.share.commit('30');
  await settled();
  expect(desk.asked[1]).toEqual({...common, margin: [30], USDTLimit: 2000, threshold: 1.5});
  await desk.answer({...SUGGESTED, margin: [30], USDTLimit: 2000, usdt: 1}, REST);
  // Counted again after the answer, 30% of 2000, so the answered usdt of 1 does not stay.
  expect(form.record.usdt).toBe(600);
  form.interval.type('2');
  form.interval.commit('2,5');
  // Waits behind the question for 2.5, which is still unanswered. An emptied interval then asks
  // with 0, and the default comes back.
  form.interval.commit('');
  await settled();
  expect(desk.asked.slice(2)).toEqual([{...common, margin: [30], USDTLimit: 2000, threshold: 2.5}]);
  await desk.answer(SUGGESTED, REST);
  expect(desk.asked[3]).toMatchObject({threshold: 0});
  await desk.answer(SUGGESTED, REST);
  expect(form.interval.text).toBe('1.5');
});

// Writing 0 leaves the record's threshold at 1.5, and a range from 0 would let 0 pass. The check
// must therefore look at the field itself.
test('no interval is launched on the one before it, even where the range begins at 0', async () => {
  const {form, desk} = await openGrid();
  await desk.answer(SUGGESTED, {...REST, rangeParam: {...REST.rangeParam, thresholdRange: {min: 0, max: 10}}});
  form.interval.type('0');
  await form.__confirmBtn();
  expect(desk.toasts).toEqual(['trade_bot_grid_threshold_morethan 0']);
});

test('a total typed with a point stays as it was typed, and is refused', async () => {
  const {form, desk} = await openAnswered();
  form.total.type('');
  // Key by key, since the text must also survive the halfway state "40." without being cut to 40.
  for (const key of '40.5') form.total.type(form.total.text + key);
  await form.__confirmBtn();
  expect([form.total.text, form.total.isWrong, bodies(desk, 'v1/createRobot')]).toEqual(['40.5', true, []]);
  expect(desk.toasts).toEqual(['trade_bot_value_whole 100~5000']);
});

// The total is floored as it enters the record. Flooring only the text would show 800 and send
// 800.7.
test('a suggested total with cents is launched as it is shown', async () => {
  const {form, desk} = await openGrid();
  await desk.answer({...SUGGESTED, USDTLimit: 800.7}, REST);
  await form.__confirmBtn();
  expect([form.total.text, bodies(desk, 'v1/createRobot')[0].USDTLimit]).toEqual(['800', 800]);
});

// The total is typed while the interval's answer is under way. The suggested 800 and 400 must both
// give way, as usdt has to remain 50% of 1000.
test('an answer leaves a newer total alone, with the part that follows from it', async () => {
  const {form, desk} = await openAnswered();
  form.interval.commit('2');
  await settled();
  form.total.type('1000');
  await desk.answer(SUGGESTED, {...REST, defaultParam: {threshold: 2}});
  expect([form.total.text, form.record.USDTLimit, form.record.usdt]).toEqual(['1000', 1000, 500]);
});

// Ranges are checked before the balance, so each case yields a single toast. The 1001 lies within
// 100 to 5000 and fails only on the funds.
test.each<[string, (form: TradeFunnelGridController) => void, string]>([
  ['a total below the least', ({total}) => total.commit('99'), 'trade_bot_total_usdt_morethan 100'],
  ['no total', ({total}) => total.commit(''), 'trade_bot_total_usdt_morethan 100'],
  ['an unreadable total', ({total}) => total.commit('1.2.3'), 'trade_bot_value_whole 100~5000'],
  ['more than the balance', ({total}) => total.commit('1001'), 'help trade_bot_totalusdt_spot_notenough'],
  ['an unreadable interval', ({interval}) => interval.commit('1.2.3'), 'trade_bot_grid_threshold_morethan 0.2'],
  ['a wide interval', ({interval}) => interval.commit('11'), 'trade_bot_grid_threshold_lessthan 10'],
  [
    'a take-profit at the price',
    (form) => {
      form.chooseGainType(StrategyGainLostType.PRICE2);
      form.gain.type('100');
    },
    'trade_bot_profit_price_morethan 100 USDT',
  ],
])('refuses to launch with %s', async (_name, edit, message) => {
  const {form, desk} = await openAnswered();
  edit(form);
  await form.__confirmBtn();
  expect(desk.toasts).toEqual([message]);
  expect(bodies(desk, 'v1/createRobot')).toEqual([]);
});

// Only the launch compares the total with the balance, so 2000 passes the back-test. The floor
// price goes out uncut, and profitCall, which has no input here, is carried over from the opened
// record.
test('launches the whole record with the values on the screen; a back-test may exceed the balance', async () => {
  const {form, desk} = await openAnswered();
  desk.replies['v1/simulate'] = {code: 0, profit: 2.5};
  form.total.type('2000');
  await form.__backTestAIClick();
  expect([bodies(desk, 'v1/simulate')[0].USDTLimit, form.backTestName]).toEqual([2000, 'trade_bot_roi_month 2.5%']);
  form.total.type('900');
  await form.__confirmBtn();
  expect(bodies(desk, 'v1/createRobot')).toEqual([
    expect.objectContaining({
      ...common,
      USDTLimit: 900,
      usdt: 450,
      margin: [50],
      threshold: 1.5,
      low: 60.127,
      profitCall: 0.001,
    }),
  ]);
});

// Half of 901 is 450.5, which the answer's rounding turns into 451. The form lists usdt among its
// unseen values, so that difference does not hold up the launch.
test('the coin’s part, which the service rounds and no row shows, asks for no second tap', async () => {
  const {form, desk} = await openAnswered();
  form.total.commit('901');
  form.interval.type('2');
  // Not awaited yet: the tap first asks for the typed interval and goes on only after the answer
  // below.
  const tapped = form.__confirmBtn();
  await desk.answer({usdt: 450.5}, {...REST, defaultParam: {threshold: 2}});
  await tapped;
  expect([desk.toasts, bodies(desk, 'v1/createRobot')]).toEqual([
    ['launched'],
    [expect.objectContaining({USDTLimit: 901, threshold: 2})],
  ]);
});

// An answer without arguments counts as a failed suggestion, and the tap then asks again instead
// of launching. Changing the coin clears the floor price to 0, and the new question carries none
// of the old coin's amounts.
test('nothing is launched on a failed suggestion, nor on the figures of another coin', async () => {
  const {form, desk} = await openGrid();
  await desk.answer();
  expect(form.suggestionFailed).toBe(true);
  await form.__confirmBtn();
  await desk.answer(SUGGESTED, REST);
  form.__onSetParams('ETH');
  await form.__confirmBtn();
  expect(desk.toasts).toEqual(['trade_bot_parameters_again BTC', 'trade_bot_parameters_missing ETH']);
  expect(desk.asked.at(-1)).toEqual({...common, symbols: ['ETHUSDT']});
  expect([form.record.low, bodies(desk, 'v1/createRobot')]).toEqual([0, []]);
});

// Only the followed bot sends its own total of 830 with the first question.
test.each([
  [StrategyWindowType.NEW_AI, 'trade_bot_ai_noedit', undefined],
  [StrategyWindowType.FOLLOW, 'follow_bot_noedit', 830],
])('opened as %i it loads its figures, and its interval is locked', async (type, lock, askedTotal) => {
  const {form, desk} = await openAnswered({type});
  expect([form.share.text, form.lock, desk.asked[0]!.USDTLimit]).toEqual(['50', lock, askedTotal]);
});

test('an edit may grow by the balance, and sends only the difference', async () => {
  const bot = {...record, USDTLimit: 800, margin: [50], usdt: 400, threshold: 1.5, low: 60.127};
  const {form, desk} = await openAnswered({type: StrategyWindowType.EDIT, detailInfo: {id: 7}}, bot);
  expect(desk.asked[0]).toMatchObject({...bot, exchange: 'binance'});
  form.total.commit('1801');
  // The same number as 1.5, so no question follows.
  form.interval.commit('1.50');
  expect(desk.asked).toHaveLength(1);
  await form.__confirmBtn();
  expect(desk.toasts).toEqual(['trade_bot_total_usdt_lessthan 1800']);
  form.total.commit('1800');
  await form.__confirmBtn();
  // Only what changed is sent: the interval, share and floor equal the running bot's and are left
  // out.
  expect(bodies(desk, 'v1/updateStrategy')).toEqual([
    {USDTLimit: 1800, usdt: 900, id: 7, symbols: ['BTCUSDT'], ids: [7]},
  ]);
});

// Flooring 800.7 to 800 would change a running bot's total without any edit.
test('a running total keeps its cents, whatever the first answer suggests', async () => {
  const bot = {...record, USDTLimit: 800.7, margin: [50], usdt: 400, threshold: 1.5, low: 60.127};
  const {form, desk} = await openGrid({type: StrategyWindowType.EDIT, detailInfo: {id: 7}}, bot);
  await desk.answer({...SUGGESTED, USDTLimit: 900.7}, REST);
  await form.__confirmBtn();
  expect([desk.toasts, form.record.USDTLimit]).toEqual([['trade_strategy_mutiplie_must_op'], 800.7]);
});
