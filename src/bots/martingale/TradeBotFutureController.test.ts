import {suggest} from '../../../sandbox/world/suggestions';
import {NIM_APPMODEL} from '../../core/registry';
import {FutureSideType, StrategyWindowType} from '../../core/tables/enums';
import type {StrategyConfig} from '../../model/strategyConfig';
import {shown, valuesOf} from '../detail/testing';
import {openForm, settled} from '../testing';
import {martingaleParameters} from './detail/martingaleParameters';
import {TradeBotFutureController} from './TradeBotFutureController';

type Form = TradeBotFutureController;

/** Three orders of 1, 2 and 6 times the first: the total is nine times the first. */
const BOT = {
  kind: 101,
  symbols: ['BTCUSDT'],
  qty: 0.002,
  usdt: 100,
  USDTLimit: 900,
  orderCount: 3,
  multiply: [2, 3],
  margin: [8, 8],
  profit: [3, 3, 3],
  leverage: 5,
  side: 2,
};
/**
 * Opens the form for the running bot with id 7 rather than for a new one, so that confirming goes
 * to the update call and brings in the checks that hold for updates alone.
 */
const EDIT = {type: StrategyWindowType.EDIT, detailInfo: {id: 7}};

/**
 * At a price of 50000 and a step of 0.001, the smallest order is 2 steps, 0.002. Ten steps would
 * be 0.01, but the balance of 1020 pays for 0.0204, cut to 0.02. The total's range is in USDT: 120
 * / 50000 = 0.0024 goes up to 0.003, and 10020 / 50000 = 0.2004 down to 0.2. The facts replace
 * whole entries of systemParam, so a new asset or symInfo isn't merged with the one here.
 */
const market = (facts: object = {}) =>
  ({
    rangeParam: {countRange: {min: 2, max: 10}, totalContRange: {min: 120, max: 10020}},
    systemParam: {lastPrice: 50000, asset: {freeFutures: 1020}, symInfo: [{val: '0.001'}], maxLeverage: 50, ...facts},
  }) as unknown as Partial<StrategyConfig>;

/**
 * The opening question is answered before a test gets the form, so asked[0] is that question and
 * asked[1] is the first one that the test itself causes.
 */
async function open(params = {}, facts = {}) {
  const {form, desk} = openForm(TradeBotFutureController, BOT, params);
  await desk.answer(BOT, market(facts));
  return {form, desk};
}

test('an answer gives quantities and ranges in coins; the balance raises the largest order', async () => {
  const {form} = await open();
  expect([form.quantity.text, form.quantity.hint]).toEqual(['0.002', '0.002~0.02']);
  expect([form.total.text, form.total.hint]).toEqual(['0.018', '0.003~0.2']);
});

test.each([
  ['0,003', '0.003', 150, '0.027', 1350],
  ['0.00359', '0.003', 150, '0.027', 1350],
  ['0.07', '0.07', 3500, '0.63', 31500],
])('the quantity %s reads %s, is worth %d, and the total follows', async (typed, text, usdt, total, USDTLimit) => {
  const {form} = await open();
  form.quantity.type(typed);
  expect([form.quantity.text, form.total.text]).toEqual([text, total]);
  expect(form.record).toMatchObject({qty: Number(text), usdt, USDTLimit});
});

test('quantities that are typed before the coin’s step is known are cut to it, too', async () => {
  for (const [key, typed, cut] of [
    ['quantity', '0.00359', '0.003'],
    ['total', '0.02791', '0.0279'],
  ] as const) {
    // No answer has come yet, so the form can't know the step while this is typed. The total keeps
    // one digit more than the step, 0.0279, and 0.0279 / 9 = 0.0031 is cut to an order of 0.003.
    // Both answers carry 0.002, which must not replace it.
    const {form, desk} = openForm(TradeBotFutureController, BOT, EDIT);
    form[key].commit(typed);
    for (let answers = 0; answers < 2; answers++) await desk.answer(BOT, market());
    expect([form[key].text, form.record.qty]).toEqual([cut, 0.003]);
  }
});

test('a typed total gives the first order, asks without it, and outlasts a move of the price', async () => {
  const {form, desk} = await open();
  // 0.05 / 9 = 0.00555 is cut to 0.005. The typed total stays 0.05 although such orders come to
  // 0.045, and the question carries it as 0.05 * 50000 = 2500 USDT.
  form.total.commit('0.05');
  expect([form.quantity.text, form.total.text]).toEqual(['0.005', '0.05']);
  await desk.answer({USDTLimit: 2500, qty: 0.006}, market({lastPrice: 50010}));
  expect(desk.asked[1]).toMatchObject({USDTLimit: 2500, leverage: 5, side: 2, multiply: [2, 3]});
  expect(Object.keys(desk.asked[1]!)).not.toEqual(expect.arrayContaining(['qty']));
  expect([form.quantity.text, form.total.text]).toEqual(['0.005', '0.05']);
});

test('a typed quantity keeps its worth, too, where the service suggests a smaller order', async () => {
  const {form, desk} = await open();
  form.quantity.commit('0.004');
  await desk.answer({qty: 0.002, usdt: 100}, market());
  expect(form.record).toMatchObject({qty: 0.004, usdt: 200});
});

// The answer changes the multipliers to 2 and 2.5, so the orders are 1, 2 and 5 times the first,
// eight in all. A quantity typed last gives 0.007 * 8 = 0.056; a total typed last gives 0.1 / 8 =
// 0.0125, cut to 0.012.
test.each<[string, (form: Form) => unknown, string[]]>([
  ['the quantity', ({quantity, total}) => [total.type('0.1'), quantity.type('0.007')], ['0.007', '0.056']],
  ['the total', ({quantity, total}) => [quantity.type('0.007'), total.type('0.1')], ['0.012', '0.1']],
])('when both were typed during a question, %s as the later one decides', async (_name, edit, texts) => {
  const {form, desk} = await open();
  form.quantity.commit('0.003');
  edit(form);
  await desk.answer({qty: 0.003, USDTLimit: 1200, first: 0, multiply: [2, 2.5]}, market());
  expect([form.quantity.text, form.total.text]).toEqual(texts);
});

// An undefined level means that no second question went out, and the record then stays at 5. That
// holds for the level already set, for a warning that the user declines, and for 51, which exceeds
// the coin's 50 and is dropped without a toast.
test.each([
  ['3', true, 3, []],
  ['5', true, undefined, []],
  ['10', true, 10, ['leverage warning']],
  ['10', false, undefined, ['leverage warning']],
  ['51', true, undefined, []],
])('picking the leverage %s, agreeing: %s', async (level, agrees, asked, toasts) => {
  const {form, desk} = await open();
  desk.agrees = agrees;
  await form.terms._handelLeverage(level);
  await settled();
  expect([form.record.leverage, desk.asked[1]?.leverage, desk.toasts]).toEqual([asked ?? 5, asked, toasts]);
});

test('a side asks nothing and outlasts an answer under way; only a hedge opens with its own', async () => {
  const {form, desk} = await open();
  form.quantity.commit('0.003');
  form.terms.updateFutureSide(FutureSideType.DOWN);
  await desk.answer({side: 2}, market());
  // The list has two entries, the opening question without a side and the one for the quantity,
  // which still carries 2. A third entry would mean that picking the side had asked something.
  expect([form.record.side, desk.asked.map(({side}) => side)]).toEqual([1, [undefined, 2]]);
  expect((await open({isHedge: true})).desk.asked[0]!.side).toBe(2);
});

// The needed margin is the whole series divided by the leverage: 0.1 * 50000 * 9 / 5 = 9000, and
// 900 / 5 = 180 for the untouched bot. In the last row a step of 1 makes coins whole, and there
// 20.5 is refused instead of being cut; its upper bound is 1020 / 2 = 510.
test.each<[string, object, (form: Form) => void, string]>([
  ['too small an order', {}, ({quantity}) => quantity.type('0.001'), 'trade_bot_usdt_future_morethan 0.002 BTC'],
  ['an unreadable order', {}, ({quantity}) => quantity.type('0.1.2'), 'trade_bot_usdt_future_morethan 0.002 BTC'],
  ['no total', {}, ({total}) => total.type(''), 'trade_bot_totalusdt_noinput'],
  ['both sides on Kraken', {}, () => void (NIM_APPMODEL.AuthState.userInfo.api = 'kraken'), 'trade_bot_side_needed'],
  ['a leverage that the coin lacks', {maxLeverage: 3}, () => {}, 'trade_bot_leverage_notvalid'],
  ['an order over the highest', {}, ({quantity}) => quantity.type('0.1'), 'not covered 9000/204'],
  ['a balance that rounds to no margin', {asset: {freeFutures: 2}}, () => {}, 'not covered 180/0'],
  [
    'a part of a coin that is traded whole',
    {lastPrice: 2, symInfo: [{val: 1}]},
    ({quantity}) => [quantity.commit('20'), quantity.type('20.5')],
    'trade_bot_value_whole 2~510',
  ],
])('refuses to launch with %s', async (_name, facts, edit, message) => {
  const {form, desk} = await open({}, facts);
  edit(form);
  await form.__confirmBtn();
  expect([desk.toasts, desk.sent]).toEqual([[message], []]);
});

test('a typed total that the smallest orders exceed isn’t launched, though the service has kept it', async () => {
  const {form, desk} = await open();
  // Three orders that start at the minimum of 0.002 come to 0.018, so a total of 0.004 can't hold
  // them. The service answers with the same worth, 0.004 * 50000 = 200, and that must not count as
  // consent.
  form.total.commit('0.004');
  await desk.answer({USDTLimit: 200, qty: 0.002}, market());
  await form.__confirmBtn();
  expect([desk.toasts, desk.sent]).toEqual([['trade_bot_total_too_small 0.018 BTC'], []]);
  // It tells why.
  expect([form.quantity.isWrong, form.quantity.message]).toEqual([true, '0.002~0.02']);
  // The bound named in the toast has to be accepted exactly as it reads: 0.018 / 9 gives the
  // smallest order, 0.002.
  form.total.commit('0.018');
  await desk.answering(form.__confirmBtn(), market());
  expect(desk.sent).toMatchObject([['v1/createRobotBatch', {qty: 0.002, USDTLimit: 900}]]);
});

test('a total above the highest is refused in coins', async () => {
  // The upper bound of the total is checked for updates only, hence a running bot. Its total isn't
  // typed here but follows from the number of orders.
  const {form, desk} = await open(EDIT);
  form.ladder.orderCount.type('9');
  await form.__confirmBtn();
  expect([desk.toasts, desk.sent]).toEqual([['trade_bot_total_too_large 0.2 BTC'], []]);
});

test('the total counts from the quantity, not from its worth in whole dollars', async () => {
  // The quantity is worth 0.002 * 50200 = 100.4, which the record holds as 100. With a first
  // multiplier of 1 the orders are 1, 1 and 3 times the first, so the total is 0.01; counted from
  // 100 USDT it would be 500 / 50200 = 0.00996 and fall short.
  const {form} = await open({}, {lastPrice: 50200});
  form.ladder.multiply.type('1');
  expect(form.total.text).toBe('0.01');
});

test('another coin has no quantity until an answer tells its step', async () => {
  const {form, desk} = await open();
  form.__onSetParams('ETH');
  // Without symInfo the step stays 0. The quantity in the answer must then not be shown or
  // launched, as it couldn't be cut to a valid size.
  await desk.answer(BOT, market({symInfo: []}));
  await form.__confirmBtn();
  expect([form.quantity.text, form.steps.step, desk.sent]).toEqual(['', 0, []]);
  expect(desk.toasts).toEqual(['trade_bot_parameters_again ETH']);
});

test('an update takes a changed quantity, but none under the minimum', async () => {
  const {form, desk} = await open(EDIT);
  form.quantity.commit('');
  await form.__confirmBtn();
  form.quantity.commit('0.001');
  await form.__confirmBtn();
  expect(desk.toasts).toEqual(['trade_bot_usdt_future_morethan 0.002 BTC', 'trade_bot_value_range 0.002~0.02']);
  expect(desk.sent).toEqual([]);
  form.quantity.commit('0.003');
  await desk.answering(form.__confirmBtn(), market());
  // Compared with toEqual, so the update holds the changed amounts and the bot's identity and
  // nothing else.
  expect(desk.sent).toEqual([
    ['v1/updateStrategy', {qty: 0.003, usdt: 150, USDTLimit: 1350, id: 7, ids: [7], symbols: ['BTCUSDT']}],
  ]);
});

test.each([40000, 62000])(
  'a running bot opens with its own coins at a price of %d, and scales from there',
  async (lastPrice) => {
    // 500 USDT for 0.01 coins implies a price of 50000, so neither tested price matches. Dividing
    // the stored worth by the current price would alter the quantity of a bot that nobody has
    // edited.
    const {form, desk} = openForm(TradeBotFutureController, {...BOT, qty: 0.01, usdt: 500, USDTLimit: 4500}, EDIT);
    await desk.answer({...BOT, usdt: 640}, market({lastPrice}));
    expect([form.quantity.text, form.total.text]).toEqual(['0.01', '0.09']);
    await form.__confirmBtn();
    expect([desk.toasts, desk.sent]).toEqual([['trade_strategy_mutiplie_must_op'], []]);
    form.total.commit('0.089');
    expect(form.quantity.text).toBe('0.009');
    await desk.answering(form.__confirmBtn(), market({lastPrice}));
    // 0.089 / 9 is cut to 0.009, and nine of these are 0.081. The update sends the worth of these
    // orders, not that of the typed 0.089.
    expect(desk.sent).toMatchObject([['v1/updateStrategy', {qty: 0.009, USDTLimit: 0.081 * lastPrice}]]);
  },
);

test('a total between two steps says what its orders come to, and leaves a running bot with the same ones as it is', async () => {
  const {form, desk} = await open();
  form.total.commit('0.035');
  // In spite of its name, the method returns coins here: 0.035 / 9 is cut to 0.003, and nine times
  // that is 0.027. At 50000 and leverage 5 this needs the 270 of margin in the toast below.
  expect([form.quantity.text, form.calcFutureTotalUsdt()]).toEqual(['0.003', 0.027]);
  await desk.answering(form.__confirmBtn(), market());
  // What the balance has to cover is what the bot may hold.
  expect([desk.toasts, desk.sent]).toMatchObject([['not covered 270/204'], []]);
  const running = await open(EDIT);
  // 0.02 / 9 is cut to 0.002, the quantity that the bot already has, so the update would change no
  // order.
  running.form.total.commit('0.02');
  await running.desk.answering(running.form.__confirmBtn(), market({lastPrice: 50100}));
  expect([running.desk.toasts, running.desk.sent]).toEqual([['trade_bot_total_same_orders'], []]);
});

// Four multipliers of 1.5 make the series 13.1875 times the first: 292 gives 3850.75, shown as
// 3851, and 0.001 gives 0.0131875, shown as 0.0131. Retyping the second is the hard case, as
// 0.0131 / 13.1875 lies just under 0.001 and plain cutting would leave no order.
test.each([
  ['1', 292, 0.1, '3851'],
  ['0.001', 0.001, 62000, '0.0131'],
])('in steps of %s, the form names the total of a running bot as its page does', async (val, qty, price, total) => {
  const ladder = {...BOT, qty, orderCount: 5, multiply: [1.5, 1.5, 1.5, 1.5]};
  const page = Object.values(valuesOf(martingaleParameters(shown(ladder, {c: price}, Number(val)))));
  const {form, desk} = openForm(TradeBotFutureController, ladder, EDIT);
  await desk.answer(ladder, market({lastPrice: price, symInfo: [{val}]}));
  expect([page.some((text) => text.startsWith(`${total} BTC`)), form.total.text]).toEqual([true, total]);
  // With its last digit erased and typed again, nothing has changed.
  for (const text of [total.slice(0, -1), total]) form.total.type(text);
  expect([form.total.text, form.record.qty]).toEqual([total, qty]);
});

test('a running bot and a Kraken account have no choice of leverage', async () => {
  expect((await open(EDIT)).form.terms.offersLeverage).toBe(false);
  const {terms} = (await open()).form;
  expect(terms.offersLeverage).toBe(true);
  Object.assign(NIM_APPMODEL.AuthState.userInfo, {api: 'kraken'});
  // The same terms object changes its reply, so the account is looked up on each read and not kept
  // from when the form opened.
  expect(terms.offersLeverage).toBe(false);
});

test('a leverage that was chosen before a Kraken key was bound is no longer sent, as no row shows it', async () => {
  const {form, desk} = await open();
  form.change({leverage: 20});
  Object.assign(NIM_APPMODEL.AuthState.userInfo, {api: 'kraken'});
  form.focused();
  await settled();
  expect([form.record.leverage, desk.asked.at(-1)!.leverage]).toEqual([5, 5]);
});

test.each([
  ['BTCUSDT', 61234.5],
  ['DOGEUSDT', 0.12345],
])('with the local service’s answers, a slid quantity of %s is launched with its own worth', async (symbol, price) => {
  const {form, desk} = openForm(TradeBotFutureController, {kind: 101, symbols: [symbol]});
  // Builds each answer from the latest question, as the local service would. Waiting first lets a
  // question that an edit or a confirmation has just caused reach the desk.
  const answer = async () => {
    await settled();
    const facts = {
      exchange: 'binance',
      symbols: [symbol],
      prices: [price],
      price,
      atr: 2,
      freeSpot: 0,
      freeMargin: 50000,
    };
    const data = suggest(101, desk.asked.at(-1)!, facts);
    await desk.answer(data.swicthParam, data as never);
  };
  await answer();
  const {quantity, total, steps} = form;
  expect([quantity.isInRange, total.isInRange]).toEqual([true, true]);
  const qty = quantity.value * 2;
  quantity.type(String(qty));
  const ownTotal = total.value;
  // The answer has to arrive while the confirmation is pending, so the two run side by side. It
  // may shift the total slightly, which is why the check below allows one percent.
  await Promise.all([form.__confirmBtn(), answer()]);
  expect(Math.abs(total.value - ownTotal) / ownTotal).toBeLessThan(0.01);
  const launched = {qty, usdt: Math.round(qty * price), USDTLimit: steps.worth(total.value), leverage: 5};
  expect(desk.sent).toEqual([['v1/createRobotBatch', expect.objectContaining(launched)]]);
});
