/*
 * Drives a classic grid form whose confirm button is tapped while a suggestion is still due, and
 * checks what then goes out or is told. Mostly the first question is answered, an edit is made and
 * the button tapped; the test then answers, fails or calls off what is pending. The tap's promise
 * ends only after that, so awaiting it earlier would hang the test.
 */
import {changeAccount} from '../core/accountGuard';
import {StrategyWindowType} from '../core/tables/enums';
import {TradeClassicGridController} from './grid/classic/TradeClassicGridController';
import {openForm, settled} from './testing';
import type {FormDesk} from './testing';

const BOT = {kind: 2, symbols: ['BTCUSDT'], usdt: 20, qty: 0.2, orderCount: 4, profit: [0.8], high: 110, low: 70};
const FOR_200 = {usdt: 200, qty: 2, USDTLimit: 800};

/** A classic grid whose amount was changed from 20 to 200, with the confirm button tapped at once. */
async function tapAfterEdit(params = {}) {
  const {form, desk} = openForm(TradeClassicGridController, BOT, params);
  await desk.answer(BOT);
  form.usdt.type('200');
  const tapped = form.__confirmBtn();
  await settled();
  // `tapped` is returned inside an object, as an async function that returned the promise itself
  // would wait for it, and its answer comes only later.
  return {form, desk, tapped};
}

test.each([
  ['launch', {}],
  ['update', {type: StrategyWindowType.EDIT, detailInfo: {id: 7}}],
])('the %s waits, busy, for the suggestion of the last edit and sends what it leaves', async (_name, params) => {
  const {form, desk, tapped} = await tapAfterEdit(params);
  // This second tap is awaited before any answer, so it has to return at once; the single body
  // expected below shows that it launched nothing either.
  await form.__confirmBtn();
  expect([form.confirmLoading, desk.sent]).toEqual([true, []]);
  await desk.answer(FOR_200);
  await tapped;
  expect(desk.sent.map(([, body]) => body)).toEqual([expect.objectContaining(FOR_200)]);
});

test('the answer is checked like any other record', async () => {
  const {desk, tapped} = await tapAfterEdit();
  // The grid still has the 4 orders of `BOT`, below the minimum of 5 that this answer brings.
  await desk.answer(FOR_200, {rangeParam: {gridsRange: {min: 5, max: 100}}});
  await tapped;
  expect([desk.toasts, desk.sent]).toEqual([['trade_bot_grid_count_morethan 5'], []]);
});

test('after a failed suggestion nothing goes out; the next tap asks again', async () => {
  const {form, desk, tapped} = await tapAfterEdit();
  await desk.answer();
  await tapped;
  expect([desk.toasts, desk.sent, form.confirmLoading]).toEqual([['trade_bot_suggestion_needed'], [], false]);
  await Promise.all([form.__confirmBtn(), desk.answer(FOR_200)]);
  // Entry 0 is the opening question, 1 the one for the edit, and 2 its repetition with the same
  // content.
  expect(desk.asked[2]).toEqual(desk.asked[1]);
  expect(desk.sent).toEqual([['v1/createRobot', expect.objectContaining(FOR_200)]]);
});

test('an answer without parameters counts as failed', async () => {
  const {desk, tapped} = await tapAfterEdit();
  await desk.answer({}, {swicthParam: undefined});
  await tapped;
  expect([desk.toasts, desk.sent]).toEqual([['trade_bot_suggestion_needed'], []]);
});

test('an answer that lacks what was typed leaves it, whatever the usual value is', async () => {
  const {desk, tapped} = await tapAfterEdit();
  // The null counts as missing, so `withTold` puts back the 200 that the question carried before
  // the default of 20 can stand in.
  await desk.answer({...FOR_200, usdt: null}, {defaultParam: {usdt: 20}});
  await tapped;
  expect(desk.sent.map(([, body]) => body)).toEqual([expect.objectContaining(FOR_200)]);
});

test('an amount over the maximum, which a back-test may have, gets its quantity too', async () => {
  const {form, desk} = openForm(TradeClassicGridController, BOT);
  await desk.answer(BOT);
  form.usdt.commit('30000');
  await Promise.all([form.__backTestAIClick(), desk.answer({usdt: 30000, qty: 300})]);
  expect(desk.sent[0]![1]).toMatchObject({usdt: 30000, qty: 300});
});

describe('the interval and then the amount are edited before the first answer', () => {
  async function tapAfterBoth() {
    const {form, desk} = openForm(TradeClassicGridController, BOT);
    await desk.answer(BOT);
    form.interval.commit('1.6');
    form.usdt.commit('200');
    return {form, desk, tapped: form.__confirmBtn()};
  }

  test('the second question carries the count that the first answer has fitted to the interval', async () => {
    const {desk, tapped} = await tapAfterBoth();
    // The amount was edited after this question, so its 20 is ignored, while the 2 orders are
    // copied into the question that still waits.
    await desk.answer({usdt: 20, orderCount: 2, profit: [1.6]});
    expect(desk.asked[2]).toMatchObject({usdt: 200, orderCount: 2});
    await desk.answering(tapped);
  });

  test('nothing goes out when the first has failed and the second answer takes the interval back', async () => {
    const {form, desk, tapped} = await tapAfterBoth();
    await desk.answer();
    // The second question is still open, so this asks nothing, and the number of questions stays
    // at 3.
    form.askAgain();
    // An interval of 0.8 replaces the typed 1.6, whose own question failed. That counts as a lost
    // edit, so the launch is refused although the last answer succeeded.
    await desk.answer({...FOR_200, profit: [0.8]});
    await tapped;
    expect([desk.toasts, desk.sent, desk.asked.length]).toEqual([['trade_bot_suggestion_needed'], [], 3]);
  });
});

test('the wait ends with the page, without an answer', async () => {
  const {form, desk, tapped} = await tapAfterEdit();
  // Closing the mask resolves `closed`, which ends the wait in `lastEditAnswered` while the
  // question is still open.
  form.dispose();
  await tapped;
  expect([desk.toasts, desk.sent, form.confirmLoading]).toEqual([[], [], false]);
});

// `lastEditAnswered` checks page, account and edit count before it looks for a failure, so these
// launches end without a toast.
test.each<[string, (form: TradeClassicGridController, desk: FormDesk) => unknown]>([
  ['another page', (_form, desk) => (desk.isFocused = false)],
  ['another account', changeAccount],
  ['a further edit', (form) => form.orderCount.type('3')],
  ['another coin', (form) => form.__onSetParams('ETH')],
])('%s calls off a launch that waits', async (_name, meanwhile) => {
  const {form, desk, tapped} = await tapAfterEdit();
  meanwhile(form, desk);
  await desk.answering(tapped);
  expect([desk.toasts, desk.sent, form.confirmLoading]).toEqual([[], [], false]);
});
