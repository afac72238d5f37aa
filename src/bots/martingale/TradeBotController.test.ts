/*
 * Drives the martingale forms for one coin and for several through a test desk that stands in for
 * the service. A test opens a form, types or taps as a person would, lets the desk answer, and
 * compares the texts, the questions asked, the toasts and the requests sent. Much of it rests on
 * one sum: the total is the first order times a factor that the multipliers, the count and a
 * doubled opening decide. `type` changes a field key by key, while `commit` ends the entry and may
 * ask the service. The order of edits and answers matters, because a late answer must not undo a
 * newer edit.
 */
import {NIM_APPMODEL} from '../../core/registry';
import {StrategyGainLostType, StrategyWindowType} from '../../core/tables/enums';
import type {VORobots} from '../../model/VORobots';
import type {VOStrategy} from '../../model/VOStrategy';
import {AlertEx} from '../../ui/AlertEx';
import type {FirstPrice, ParamsType} from '../custom/CustomParams';
import type {NumberField} from '../NumberField';
import {runningBots} from '../runningBots';
import {openForm, settled} from '../testing';
import type {FormDesk} from '../testing';
import {TradeBotBatchController} from './TradeBotBatchController';
import {TradeBotSpotController} from './TradeBotSpotController';

type Form = TradeBotSpotController;

/** Three orders of 1, 2 and 6 times the first: the total is nine times the first. */
const BOT = {
  kind: 1,
  symbols: ['BTCUSDT'],
  usdt: 20,
  USDTLimit: 180,
  orderCount: 3,
  multiply: [2, 3],
  margin: [8, 9],
  profit: [3, 3, 3],
  profitCall: 0.2,
  marginCall: 0.1,
};
/**
 * A running bot whose first position has a price of 90, which the "Custom" sheet takes as its
 * first price.
 */
const EDIT = {type: StrategyWindowType.EDIT, detailInfo: {id: 7, pcs: [{p: 90}]}};
const FOLLOW = {type: StrategyWindowType.FOLLOW};
/**
 * The ranges that arrive with the first answer. The least amount of 16 and the highest count of 20
 * return in many of the messages below.
 */
const RANGES = {orderCountLimit: {min: 1, max: 20}, marginCallLimit: {min: 0, max: 10}, usdtRange: {min: 16, max: 500}};

/**
 * Opens the form and answers its first question with BOT, even where `record` differs from it.
 * `desk.asked[0]` is therefore the question of the opening, and the edits of a test start at index
 * 1.
 */
async function open(params = {}, record: Partial<VOStrategy> = {}) {
  const {form, desk} = openForm(TradeBotSpotController, {...BOT, ...record}, params);
  await desk.answer(BOT, {rangeParam: RANGES});
  return {form, desk};
}

/**
 * The second item of a sent entry is its body.
 */
const bodies = (desk: FormDesk) => desk.sent.map(([, body]) => body);

/** Plays the user in the "Custom" sheet. Gives what the sheet was opened with. */
async function custom(form: Form, list: ParamsType, entries: number[]) {
  // Writes the entries over the first rows of the list in place and leaves later rows alone. With
  // no entries it is a mere look that changes nothing. The mock is new on each call, so an empty
  // result means that this tap didn't open the sheet.
  const sheet = jest.fn(async (info: VOStrategy) => void info[list].splice(0, entries.length, ...entries));
  jest.spyOn(AlertEx, 'ShowCustomParamsPnl').mockImplementation(sheet as never);
  await form.ladder.__custom(list);
  await settled();
  return sheet.mock.calls as unknown[][];
}

test.each<[string, (form: Form) => unknown, string[]]>([
  ['an amount with a comma', ({usdt}) => usdt.type('20,5'), ['20.5', '185']],
  ['an amount over its maximum', ({usdt}) => usdt.type('2000'), ['2000', '18000']],
  ['a total, which stays as typed', ({total}) => total.type('300'), ['33.33', '300']],
  ['a total too small for a first order', ({total}) => total.type('50'), ['5.55', '50']],
  ['more orders than multipliers', ({ladder}) => ladder.orderCount.type('4'), ['20', '540']],
  ['the first multiplier alone', ({ladder}) => ladder.multiply.type('1'), ['20', '100']],
  ['a doubled opening', (form) => form.toggleFirst(), ['20', '200']],
])('first order and total follow %s', async (_name, edit, texts) => {
  // Nothing is awaited after the edit, so the texts have to follow at once, without the service. A
  // total of 300 over the factor 9 gives 33.33, cut and not rounded up. A fourth order repeats the
  // last multiplier: 1 + 2 + 6 + 18 = 27, times 20 is 540. The doubled opening counts the first
  // order twice, so the factor is 10 and the total 200.
  const {form} = await open();
  edit(form);
  expect([form.usdt.text, form.total.text]).toEqual(texts);
});

/** Each key joins what stands there. */
const typeKeys = (field: NumberField, text: string) => [...text].forEach((_, at) => field.type(text.slice(0, at + 1)));

test.each<[string, (form: Form, desk: FormDesk) => unknown]>([
  ['another multiplier', ({ladder}) => typeKeys(ladder.multiply, '1.5')],
  ['more orders', ({ladder}) => typeKeys(ladder.orderCount, '12')],
  ['"Custom"', (form) => custom(form, 'multiply', [2, 1])],
  ['a doubled opening', (form) => form.toggleFirst()],
  ['an answer with other orders', (form, desk) => [form.__actionClick(2), desk.answer({usdt: 16, multiply: [4, 4]})]],
])('of first order and total, the one typed last stays with %s, and the other follows', async (_name, edit) => {
  // Both fields are typed, in either order, so that it's the later one that decides and not the
  // one that was typed at all.
  for (const last of ['total', 'usdt'] as const) {
    const {form, desk} = await open();
    typeKeys(form[last === 'total' ? 'usdt' : 'total'], '700');
    typeKeys(form[last], '350');
    await edit(form, desk);
    await settled();
    expect(form[last].text).toBe('350');
    // A cent more, and the orders would exceed it.
    expect(form.calcTotalUsdt()).toBeLessThanOrEqual(form.total.value);
    // The first order is rounded down to a cent. With the multiplier 1.5 the factor is 1 + 1.5 +
    // 4.5 = 7, so a total of 350 gives 50, and 50.01 would come to 350.07.
    expect(form.calcTotalUsdt(form.usdt.value + 0.01)).toBeGreaterThanOrEqual(form.total.value);
  }
});

test('a running bot’s own total that is typed again after more orders stays, and isn’t that of its old first order', async () => {
  const {form} = await open(EDIT);
  // The total of 150 with four orders first replaces the bot's own values. Typing 180 again then
  // has to be divided by the new factor: 180 / 27 is 6.66, not the 20 that once belonged to it.
  form.total.commit('150');
  form.ladder.orderCount.commit('4');
  form.total.commit('180');
  expect([form.usdt.text, form.total.text]).toEqual(['6.66', '180']);
});

test('whoever taps a choice while he types a total, and types the old one again then, gets that', async () => {
  const {form} = await open();
  form.total.type('300');
  // The tap comes in the middle of an entry and changes the factor from 9 to 10. The 180 typed
  // afterwards equals the total at the opening, and must still count as a new entry.
  form.toggleFirst();
  typeKeys(form.total, '180');
  expect([form.total.text, form.record.USDTLimit]).toEqual(['180', 180]);
});

test('what was emptied stays so, whatever is answered to other edits, until it is typed anew', async () => {
  // Each field is emptied and committed, then another edit brings an answer with values for all of
  // them. The launch is refused with the reason of the emptied field.
  for (const [name, reason] of [
    ['usdt', 'trade_bot_usdt_spot_morethan 16'],
    ['total', 'trade_bot_totalusdt_noinput'],
    ['orderCount', 'trade_bot_count_morethan 1'],
  ] as const) {
    const {form, desk} = await open();
    const field = name === 'orderCount' ? form.ladder.orderCount : form[name];
    field.commit('');
    form.ladder.margin.commit('5');
    await desk.answer({...BOT, orderCount: 7});
    await form.__confirmBtn();
    expect([field.text, desk.toasts, desk.sent]).toEqual(['', [reason], []]);
  }
});

test('an AI entry stays one, and its total counts the doubled opening that the first question left out', async () => {
  const {form, desk} = await open({type: StrategyWindowType.NEW_AI}, {smart: 1, first: 1});
  // The opening question names just the coin and the exchange, so the service can't know of the
  // doubled opening. The form adds it itself: 20 times 10 is 200.
  expect(desk.asked).toEqual([{kind: 1, symbols: ['BTCUSDT'], exchange: 'binance'}]);
  expect([form.isAI, form.total.text]).toEqual([true, '200']);
  // Returning to the app asks again, and that answer must not lose the doubling or the mode.
  form.focused();
  await desk.answer(BOT);
  expect(form.total.text).toBe('200');
});

/**
 * The keys that each question after an edit carries, whatever was edited. LADDER holds those of
 * the orders, which are left out where the service is to suggest them anew.
 */
const ALWAYS = 'exchange filter first free kind partiality side smart state symbols';
const LADDER = 'orderCount multiply margin marginCall profit profitCall high low';

test.each<[string, (form: Form) => unknown, string | undefined]>([
  ['the amount', ({usdt}) => usdt.commit('30'), `usdt ${LADDER}`],
  ['the total', ({total}) => total.commit('900'), `USDTLimit leverage ${LADDER}`],
  ['the interval', ({ladder}) => ladder.margin.commit('5'), `usdt qty leverage ${LADDER}`],
  ['a step of the count', ({ladder}) => ladder.orderCount.addOrderCount(1), `usdt qty leverage ${LADDER}`],
  ['the take-profit mode', (form) => form.freeChange(2), `usdt qty leverage ${LADDER}`],
  ['the risk level', (form) => form.__actionClick(2), 'usdt qty leverage orderCount multiply'],
  ['AI mode', (form) => form.setAI(true), 'usdt qty leverage'],
  ['2X Opening', (form) => form.toggleFirst(), `usdt qty leverage ${LADDER}`],
  ['the take-profit', ({ladder}) => ladder.profit.commit('5'), undefined],
  ['a count out of range', ({ladder}) => ladder.orderCount.commit('25'), undefined],
])('%s asks with its own set of fields, or not at all', async (_name, edit, fields) => {
  const {form, desk} = await open();
  // The edit isn't awaited, since the test reads the question and leaves it unanswered.
  void edit(form);
  await settled();
  // Drops the question of the opening. The keys are sorted on both sides, so their order doesn't
  // count.
  const asked = desk.asked.slice(1).map((body) => Object.keys(body).sort());
  expect(asked).toEqual(fields ? [`${ALWAYS} ${fields}`.split(' ').sort()] : []);
});

test.each<[string, object, (form: Form) => unknown, string[]]>([
  ['a running bot', EDIT, () => {}, ['orderCount', 'multiply']],
  ['a copy', {isCopyInfo: true}, () => {}, ['orderCount', 'multiply']],
  ['a new bot with another count', {}, ({ladder}) => ladder.orderCount.type('4'), ['orderCount']],
  ['a new bot with another multiplier', {}, ({ladder}) => ladder.multiply.type('1.2'), ['multiply']],
])('AI mode leaves the orders of %s alone, on and off', async (_name, params, edit, kept) => {
  // Starts once in each mode, so the switch is tried in both directions. The question carries the
  // new mode, `1 - smart`, and of the orders just the kept keys. `margin` is missing in every
  // case, so its intervals are left to the service.
  for (const smart of [0, 1]) {
    const {form, desk} = await open(params, {smart});
    edit(form);
    form.setAI(!form.isAI);
    await settled();
    const asked = desk.asked.at(-1)!;
    expect([asked.smart, ...['orderCount', 'multiply', 'margin'].filter((key) => key in asked)]).toEqual([
      1 - smart,
      ...kept,
    ]);
  }
});

test('what AI mode suggests anew replaces typed and refused texts, which nobody could mend any more', async () => {
  const {form, desk} = await open();
  // An emptied interval, a trailing profit of 30 where 10 is the highest, and a total that isn't
  // whole: three texts that a launch would refuse.
  form.ladder.margin.type('');
  form.profitCall.type('30');
  form.total.type('100.5');
  form.setAI(true);
  await desk.answer({margin: [2, 3], profitCall: 0.5});
  // All three are replaced. The total is 180 again, from the first order of 20 and the factor 9,
  // and the fields are locked from now on.
  expect([form.ladder.margin.text, form.profitCall.text, form.total.text]).toEqual(['2.00', '0.5', '180']);
  expect(form.lock).toBe('trade_bot_ai_noedit');
});

test('plus at the highest count marks the field and asks nothing; a held button asks only when committed', async () => {
  const {form, desk} = await open();
  const {orderCount} = form.ladder;
  // Thirty presses stop at 20, the highest count. They ask nothing, so a held button doesn't send
  // a question for each step.
  for (let tick = 0; tick < 30; tick++) orderCount.orderCountPress(1);
  await orderCount.addOrderCount(1);
  expect([orderCount.text, orderCount.isWrong, orderCount.message, desk.asked.length]).toEqual(['20', true, '1~20', 1]);
  orderCount.commit();
  await settled();
  // Committing clears the mark and asks once, with 19 multipliers: one for each order after the
  // first.
  expect([orderCount.isWrong, desk.asked[1]!.orderCount, desk.asked[1]!.multiply.length]).toEqual([false, 20, 19]);
});

test.each<[string, (form: Form) => unknown, string]>([
  ['too small an amount, before all else', (f) => [f.usdt.type('5'), f.total.type('')], 'usdt_spot_morethan 16'],
  ['no total', ({total}) => total.type(''), 'totalusdt_noinput'],
  ['a total that the smallest orders exceed', ({total}) => total.commit('5'), 'total_too_small 144 USDT'],
  ['a total with a point', ({total}) => total.type('100.5'), 'value_whole 16~100000'],
  ['an emptied interval', ({ladder}) => [ladder.multiply.type('9'), ladder.margin.type('')], 'margin_morethan 0.1'],
  ['too high a multiplier', ({ladder}) => ladder.multiply.type('4.1'), 'multiply_lessthan 4'],
  ['too many orders', ({ladder}) => ladder.orderCount.type('25'), 'count_lessthan 20'],
  ['too low a take-profit', ({ladder}) => ladder.profit.type('0.1'), 'profit_morethan 0.2'],
  ['a trailing profit beyond the trailing buy’s range', (f) => f.profitCall.type('11'), 'profitcall_lessthan 10'],
  ['an emptied later interval', (form) => custom(form, 'margin', [8, 0]), 'margin_morethan 0.1'],
  ['an emptied later multiplier', (form) => custom(form, 'multiply', [2, 0]), 'multiply_morethan 1'],
  ['a ceiling on the floor', ({high, low}) => [high.type('90'), low.type('90')], 'price_high_low_tip'],
  [
    'a take-profit at the price',
    (f) => [f.chooseGainType(StrategyGainLostType.PRICE2), f.gain.type('100')],
    'profit_price_morethan 100 USDT',
  ],
])('refuses to launch with %s', async (_name, edit, message) => {
  const {form, desk} = await open();
  await edit(form);
  // One toast is expected even where two entries are wrong, which fixes the order of the checks:
  // the amount comes before the total, and the interval before the multiplier. The least total is
  // 16 times 9, or 144. Limits on prices are strict, so a ceiling equal to the floor and a
  // take-profit at the current price are refused.
  await desk.answering(form.__confirmBtn());
  expect([desk.toasts, desk.sent]).toEqual([[`trade_bot_${message}`], []]);
});

test('a refused multiplier stays in red, and neither an answer nor another edit counts the total with it', async () => {
  const {form, desk} = await open();
  const {multiply, orderCount} = form.ladder;
  multiply.commit('16');
  form.focused();
  await desk.answer(BOT, {rangeParam: RANGES});
  // The refused 16 isn't used for the sum. With two orders the last accepted multiplier gives 1 +
  // 2 = 3, and 3 times 20 is 60.
  orderCount.commit('2');
  await desk.answer({});
  expect([multiply.text, multiply.isWrong, form.total.text]).toEqual(['16', true, '60']);
});

test.each(['orderCount', 'multiply', 'margin', 'profit'] as const)(
  'a running bot’s own %s can be put back, also where today’s range refuses it',
  async (key) => {
    // Values beyond today's ranges, such as 30 orders where 20 are allowed.
    const own = {orderCount: 30, multiply: [6, 6], margin: [60, 60], profit: [600, 600, 600]}[key];
    const {form, desk} = await open(EDIT, {[key]: own});
    const field = form.ladder[key];
    const {text} = field;
    // First a different value that is out of range too, then the bot's own text again. The second
    // has to clear the mark that the first one set.
    for (const typed of [String(field.value - 1), text]) {
      field.commit(typed);
      await desk.answering(Promise.resolve());
    }
    await desk.answering(form.__confirmBtn());
    expect([field.text, field.isWrong, desk.toasts]).toEqual([text, false, ['trade_strategy_mutiplie_must_op']]);
  },
);

test('an amount over its maximum is checked against the balance with its own total', async () => {
  const {form, desk} = await open();
  form.usdt.commit('2000');
  await form.__confirmBtn();
  // The total shown is that of the typed amount, 2000 times 9, and not the old 180 that the
  // balance of 1000 would cover.
  expect([desk.toasts, desk.sent]).toEqual([['not covered 18000/1000'], []]);
});

test('a launch pads the lists, and keeps a later take-profit of 0 and an unused interval of 0', async () => {
  const {form, desk} = await open();
  form.freeChange(2);
  // Three orders need two multipliers and three take-profits, so the last value fills `multiply`
  // up to [2, 2] and `profit` to [3, 0, 0]. The third interval has no order to serve, so its 0 is
  // no reason to refuse.
  await desk.answer({multiply: [2], margin: [8, 9, 0], profit: [3, 0]});
  await form.__confirmBtn();
  expect(bodies(desk)).toMatchObject([{free: 2, multiply: [2, 2], margin: [8, 9, 0], profit: [3, 0, 0]}]);
});

test('"Custom" asks also when only a later row changed, and an older answer doesn’t undo it', async () => {
  const {form, desk} = await open(EDIT);
  form.usdt.commit('30');
  await custom(form, 'multiply', [2, 1]);
  // This answer belongs to the amount of 30 and still has the old multipliers. The total has to
  // come from the sheet's: 1 + 2 + 2 = 5, times 30 is 150.
  await desk.answer({multiply: [2, 3], USDTLimit: 270});
  expect([form.total.text, desk.asked[2]!.multiply]).toEqual(['150', [2, 1]]);
});

test('the prices in "Custom" follow a running bot that begins anew, and the price of a new one', async () => {
  // Opens the sheet without changing anything and returns the third argument of its first call,
  // the source of the first price.
  const sheet = async ({form}: {form: Form}) =>
    ((await custom(form, 'margin', [])) as [[VOStrategy, string, FirstPrice]])[0][2];
  const running = await sheet(await open(EDIT));
  const changed = jest.fn();
  // Stubbed, so the test starts no real following and can count how often it is asked for.
  const follow = jest.spyOn(runningBots, 'follow').mockReturnValue(() => {});
  const stop = running.watch(changed);
  expect([running.now(), follow.mock.calls.length]).toEqual([90, 1]);
  NIM_APPMODEL.BotModelState.setMyRobots([{id: 7, pcs: [{p: 70}, {p: 60}]}] as VORobots[]);
  // The bot now has other positions, and the price is that of the first one, 70. The change after
  // `stop` must not reach the listener, so the count stays at 1.
  runningBots.changed();
  stop();
  runningBots.changed();
  expect([running.now(), changed.mock.calls.length]).toEqual([70, 1]);

  const fresh = await open();
  const price = await sheet(fresh);
  price.watch(changed);
  fresh.form.focused();
  await fresh.desk.answer(BOT, {
    systemParam: {lastPrice: 120, atr: 2, asset: {freeSpot: 1000, freeFutures: 0}} as never,
  });
  // A new form takes its price from the answer instead, 120 here. It has no running bot to follow,
  // so `follow` isn't called a second time.
  expect([price.now(), changed.mock.calls.length > 1, follow.mock.calls.length]).toEqual([120, true, 1]);
});

test('a look at "Custom" doesn’t keep out the intervals of the risk level just chosen', async () => {
  const {form, desk} = await open();
  form.__actionClick(2);
  // Closing the sheet without an edit must not count as an entry. Otherwise the answer to the risk
  // level would find the intervals taken and leave them as they were.
  await custom(form, 'margin', []);
  await desk.answer({margin: [4, 4]});
  expect(form.record.margin).toEqual([4, 4]);
});

test('a followed bot’s private ladder is neither shown nor replaced', async () => {
  const {form, desk} = await open(FOLLOW, {display: 2});
  // Both taps end in a toast and the sheet stays shut. The take-profit isn't private, so its sheet
  // opens on the next line.
  expect([await custom(form, 'margin', [1]), await custom(form, 'multiply', [1])]).toEqual([[], []]);
  expect(await custom(form, 'profit', [4])).toHaveLength(1);
  form.toggleFirst();
  await desk.answer({});
  // The question still carries the hidden intervals and multipliers unchanged, though the person
  // can't see them. Just the first take-profit is the typed 4.
  expect(desk.asked[1]).toMatchObject({first: 1, margin: [8, 9], multiply: [2, 3], profit: [4, 3, 3]});
  form.chooseLostType(StrategyGainLostType.PRICE);
  // This stop-loss is refused because of the hidden ladder. The toast says that the value isn't
  // public instead of naming it, which would give it away.
  form.lost.type('5');
  await form.__confirmBtn();
  expect(desk.toasts).toEqual([
    'follow_bot_noedit',
    'follow_bot_noedit',
    'trade_lost_greater_trade_bot follow_param_unpublic',
  ]);
});

test('an update sends what changed, but no amount under the minimum', async () => {
  const {form, desk} = await open(EDIT);
  form.usdt.commit('');
  await form.__confirmBtn();
  form.usdt.commit('10');
  await form.__confirmBtn();
  // An emptied amount and one under the minimum get different messages, and neither sends a
  // request.
  expect([desk.toasts, desk.sent]).toEqual([['trade_bot_usdt_spot_morethan 16', 'trade_bot_value_range 16~1000'], []]);
  form.usdt.commit('17');
  form.change({status: 3});
  await desk.answering(form.__confirmBtn());
  // An exact match: the amount, the total that follows from it (17 times 9), the status and what
  // identifies the bot. Any untouched parameter in the body would fail here.
  expect(bodies(desk)).toEqual([{usdt: 17, USDTLimit: 153, status: 3, id: 7, ids: [7], symbols: ['BTCUSDT']}]);
});

test('an update names Max Positions when another row has led beyond its highest', async () => {
  const {form, desk} = await open(EDIT);
  // A count of 20 is within its own range. With each further order three times the one before, the
  // factor grows to 3 to the power of 19, so it's the total that is refused.
  form.ladder.orderCount.type('20');
  await form.__confirmBtn();
  expect([desk.toasts, desk.sent]).toEqual([[expect.stringMatching(/^trade_bot_total_too_large \d+ USDT$/)], []]);
});

test('a balance that has raised the ranges isn’t shown to the next account', async () => {
  const {form, desk} = openForm(TradeBotSpotController, BOT);
  await desk.answer(BOT, {systemParam: {lastPrice: 100, asset: {freeSpot: 123456}} as never});
  expect([form.usdt.hint, form.total.hint]).toEqual(['16~123456', '16~123456']);
  // The balance of 123456 had lifted both maxima. Disposing of the model has to bring the hints
  // back to the defaults, even on a form that is still open.
  NIM_APPMODEL.BotModelState.dispose();
  expect([form.usdt.hint, form.total.hint]).toEqual(['16~25000', '16~100000']);
});

describe('for several coins', () => {
  // The total starts at 0 and no answer will come, so the form has to count it by itself.
  const openBatch = (record: Partial<VOStrategy> = {}) =>
    openForm(
      TradeBotBatchController,
      {...BOT, USDTLimit: 0, symbols: ['BTCUSDT', 'ETHUSDT'], ...record},
      {isBatch: true},
    );

  test.each<[string, (form: TradeBotBatchController) => unknown, number]>([
    ['untouched', () => {}, 180],
    ['after the slider', ({usdt}) => usdt.type('100'), 900],
    ['with a further order', ({ladder}) => ladder.orderCount.addOrderCount(1), 540],
    ['with a doubled opening', (form) => form.toggleFirst(), 200],
  ])('one request carries the total %s, and nothing is asked', async (_name, edit, USDTLimit) => {
    const {form, desk} = openBatch();
    await edit(form);
    await form.__confirmBtn();
    const assets = [{symbols: ['BTCUSDT']}, {symbols: ['ETHUSDT']}];
    // The coins go out as separate `assets` in a single request. The total in it is that of one
    // coin: 180 for 20 times 9, not twice that.
    expect([bodies(desk), desk.asked]).toMatchObject([[{USDTLimit, assets}], []]);
  });

  test('the form of a single coin refuses a stop-loss that its price has passed', async () => {
    const {form, desk} = openBatch({symbols: ['BTCUSDT']});
    form.chooseLostType(2);
    form.lost.commit('59000');
    // Without a ticker there is no price to compare with, and the launch stops with that reason
    // instead of skipping the check.
    desk.tickers = [];
    await form.__confirmBtn();
    desk.tickers = [{s: 'BTCUSDT', c: 58_000}];
    await form.__confirmBtn();
    const reasons = ['trade_batch_prices_missing BTC', 'trade_bot_lost_price_lessthan 58000 USDT'];
    expect([desk.sent, desk.toasts]).toEqual([[], reasons]);
    // At 59,500 the stop of 59,000 lies below the price again, so the same entry is accepted
    // without being retyped.
    desk.tickers = [{s: 'BTCUSDT', c: 59_500}];
    await form.__confirmBtn();
    expect(bodies(desk)).toMatchObject([{lostPrice2: 59_000}]);
  });

  test('on futures the free margin has to cover that of all coins', async () => {
    const {form, desk} = openBatch({kind: 101, leverage: 5});
    NIM_APPMODEL.AuthState.myAssets.available = 400;
    // Four orders give the factor 27. The steps of both coins are 60 + 26 = 86, times 27 is 2322,
    // and a leverage of 5 leaves a margin of 464.
    form.ladder.orderCount.commit('4');
    await form.__confirmBtn();
    // A step of BTC costs 60 USDT, one of ETH 26, and the series comes to 27 times its first order.
    expect([desk.toasts, desk.sent]).toEqual([['not covered 464/400'], []]);
  });

  test('a balance that failed to load isn’t taken for 0: the launch asks for it again', async () => {
    const {form, desk} = openBatch({kind: 101, leverage: 5});
    await settled();
    Object.assign(desk.replies, {'v1/assets': {code: 500}});
    form.ladder.orderCount.commit('4');
    await form.__confirmBtn();
    // The failure is told as such, nothing is sent and the button is free again for another try.
    expect([desk.toasts, desk.sent, form.confirmLoading]).toEqual([[expect.stringContaining('500')], [], false]);
    desk.replies['v1/assets'] = {code: 0, available: 464};
    // The form is still the same one, so the launch must have loaded the balance anew. The 464 is
    // just what the margin needs.
    await form.__confirmBtn();
    expect(desk.toasts).toEqual([expect.anything(), 'launched']);
  });
});
