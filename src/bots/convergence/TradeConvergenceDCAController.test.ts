/*
 * Checks the controller of the pair form by playing a user against a desk that records questions,
 * toasts and sent orders, and that answers when a test tells it to. The helper that opens a form
 * also gives it its first answer, since prices, units and ranges are unknown before that. Tests
 * then edit fields and compare the record, the next question or the launched order. The expected
 * numbers follow from the unit costs of 300 and 7, with which 1000 USDT buy 600 + 588 = 1188.
 */
import {StrategyGainLostType, StrategyWindowType} from '../../core/tables/enums';
import {CommonState} from '../../model/CommonState';
import type {VOStrategy} from '../../model/VOStrategy';
import {AlertEx} from '../../ui/AlertEx';
import {openForm, settled} from '../testing';
import {TradeConvergenceDCAController} from './TradeConvergenceDCAController';
import {calcFutureUnits} from './TradetConvergenceDCAState';

type Form = TradeConvergenceDCAController;

/**
 * Three orders need two multipliers and two intervals, but three take-profits. The total is 1000 *
 * (1 + 2 + 4) = 7000, by the amount itself and not by the 1188 that the quantities cost.
 */
const BOT = {
  kind: 107,
  symbols: ['BTCUSDT', '1000PEPEUSDT'],
  side: 0,
  usdt: 1000,
  USDTLimit: 7000,
  orderCount: 3,
  multiply: [2, 2],
  margin: [8, 9],
  profit: [3, 3, 3],
  leverage: 5,
  smart: 0,
  qtys: [0.02, 840],
};
/**
 * The form widens the amount's range to whole numbers: the minimum of 55.5 becomes 55, and the
 * maximum of 2000 gives way to the free balance of 9000.
 */
const RANGES = {
  rangeParam: {
    orderCountLimit: {min: 1, max: 20},
    usdtLimit: {min: 55.5, max: 2000},
    // Those of the last choices don't hold for the lists.
    marginLimit: {min: 9, max: 9},
  },
  defaultConfig: {
    multiplyLimit: {min: 1, max: 4},
    marginLimit: {min: 0.2, max: 50},
    profitLimit: {min: 0.2, max: 500},
  },
};
/** A unit of the first coin costs 300, one of the second 7. */
const FACTS = {
  lastPrice: 42857,
  maxLeverage: 20,
  asset: {freeFutures: 9000},
  symInfo: [
    {symbol: 'BTCUSDT', price: '30000', val: 0.01, minqty: 0},
    {symbol: '1000PEPEUSDT', price: 0.7, val: 50, minqty: 10},
  ],
};
/**
 * The id comes back in the update of a running bot, both as its id and in the list of ids.
 */
const EDIT = {type: StrategyWindowType.EDIT, detailInfo: {id: 7, pcs: [{p: 41000, q: 1000}]}};

/**
 * Opens a form and answers its first question with the bot's own values, so what differs
 * afterwards is the form's doing. The facts replace whole entries: a test that gives its own
 * symInfo has to list both coins.
 */
async function open(params = {}, record: Partial<VOStrategy> = {}, facts = {}) {
  const bot = {...BOT, ...record};
  const {form, desk} = openForm(TradeConvergenceDCAController, bot, params);
  jest.spyOn(CommonState, 'getUpgradeNeedPeer').mockReturnValue(true);
  await desk.answer(bot, {...RANGES, systemParam: {...FACTS, ...facts} as never});
  return {form, desk};
}

/** Plays the user in the "Custom" sheet. Gives what the sheet was opened with. */
async function custom(form: Form, list: 'multiply' | 'margin' | 'profit', entries: number[] = []) {
  // Overwrites the front of the list and leaves the rest. Without entries nothing changes, which
  // serves to look only at how the sheet was opened.
  const sheet = jest.fn(async (info: VOStrategy) => void info[list].splice(0, entries.length, ...entries));
  jest.spyOn(AlertEx, 'ShowCustomParamsPnl').mockImplementation(sheet as never);
  await form.ladder.__custom(list);
  await settled();
  return sheet.mock.calls[0] as unknown[] | undefined;
}

// In the first row half of 1000 gives 2 and 71 units, worth 600 and 497. The second coin is then
// filled up by 7, 3, 2 and 1 units to 84, where the gap of 12 is too small for another one. In the
// second row the gap is 500 - 497 = 3, under half of the cheaper unit, so nothing is added.
test.each([
  [1000, [300, 7], [2, 84]],
  [1000, [100, 7], [5, 71]],
  [1000, [7, 300], [84, 2]],
  [100, [30, 7], [2, 7]],
])('%d USDT on units of %j are %j of them', (usdt, [first, second], units) =>
  expect(calcFutureUnits(usdt, first!, second!)).toEqual(units),
);

test('an amount is split between the coins, and the total follows from what they cost; a copied number keeps its point', async () => {
  const {form} = await open();
  expect(form.legs).toEqual([
    {name: 'BTC', price: 30000, quantity: '0.02', worth: 600},
    {name: '1000PEPE', price: 0.7, quantity: '840', worth: 588},
  ]);
  // Half of 300 is half a unit of the first coin, which rounds up to 1. The second coin grows from
  // 21 units to 41, worth 287, so the first order costs 587 and three orders 7 times that.
  form.usdt.commit('300');
  expect([form.record.qtys, form.record.USDTLimit]).toEqual([[0.01, 410], 7 * 587]);
  // Without its point the text would read 205, an amount within the range. It has to stay as typed
  // and be marked wrong, while the record keeps the last good amount.
  form.usdt.type('20.5');
  expect([form.usdt.text, form.usdt.isWrong, form.usdt.message, form.record.usdt]).toEqual([
    '20.5',
    true,
    '55~9000',
    300,
  ]);
});

/**
 * The names are sorted, as the test sorts the keys of each question. The short set lacks the three
 * lists, so that they are suggested anew; the full one sends them along, so that they stay.
 */
const FULL = 'exchange kind leverage margin multiply orderCount partiality profit side smart state symbols usdt';
const SHORT = 'exchange kind leverage orderCount partiality side smart state symbols usdt';

test.each<[string, (form: Form) => unknown, string | undefined]>([
  ['the amount', ({usdt}) => usdt.commit('300'), FULL],
  ['the count', ({ladder}) => ladder.orderCount.addOrderCount(1), FULL],
  ['a multiplier', ({ladder}) => ladder.multiply.commit('3'), FULL],
  ['the leverage', ({terms}) => terms._handelLeverage('3'), FULL],
  ['AI mode', (form) => form.setAI(true), SHORT],
  ['the risk level', (form) => form.__actionClick(2), SHORT],
  ['the interval', ({ladder}) => ladder.margin.commit('5'), undefined],
  ['the take-profit', ({ladder}) => ladder.profit.commit('5'), undefined],
  ['the side', ({terms}) => terms.updateFutureSide(1), undefined],
])('%s asks with its own set of fields, or not at all', async (_name, edit, fields) => {
  const {form, desk} = await open();
  void edit(form);
  await settled();
  // The first question is the one asked on opening, so it is left out.
  expect(desk.asked.slice(1).map((body) => Object.keys(body).sort().join(' '))).toEqual(fields ? [fields] : []);
});

test('a hedge asks with its side, a copy with its whole record, and another pair with what is chosen for any', async () => {
  const hedge = await open({isHedge: true}, {side: 1});
  expect(hedge.desk.asked).toEqual([{kind: 107, symbols: BOT.symbols, side: 1, exchange: 'binance'}]);
  const {form, desk} = await open({isCopyInfo: true});
  expect(desk.asked[0]).toMatchObject({usdt: 1000, qtys: [0.02, 840], margin: [8, 9]});
  form.__onSetParams('ETH', 'SOL');
  await settled();
  expect(Object.keys(desk.asked[1]!).sort().join(' ')).toBe(
    'direction exchange first free kind leverage partiality smart state symbols',
  );
  // Until the new pair has its answer, further edits ask with the opening set of fields instead of
  // the full one.
  expect(form.isReady).toBe(false);
});

// The leverage of 50 is within the 125 that the first pair allows. It falls to 20 before any
// answer for the new pair has come.
test('another pair lowers the leverage to what both of its coins allow', async () => {
  const {form, desk} = await open({}, {leverage: 50}, {maxLeverage: 125});
  form.__onSetParams('BTC', 'ICX');
  await settled();
  expect([form.record.leverage, desk.toasts]).toEqual([20, ['trade_bot_leverage_maximum 20X']]);
});

test.each([
  ['a running bot', EDIT],
  ['a copy', {isCopyInfo: true}],
])('an amount that is typed before the first answer keeps its total and quantities, for %s', async (_name, params) => {
  const {form, desk} = openForm(TradeConvergenceDCAController, BOT, params);
  form.usdt.commit('2000');
  await settled();
  // Looks up the last question only when it is called, because the failed one is followed by
  // another.
  const answer = () => desk.answer(desk.asked.at(-1), {...RANGES, systemParam: FACTS as never});
  // The first question fails, and the next one knows no price yet.
  await desk.answer();
  await answer();
  // The amount buys 3 and 143 units, worth 900 + 1001 = 1901. The total still counts the full
  // amount: 2000 * 7.
  expect([form.record.usdt, form.record.USDTLimit, form.record.qtys]).toEqual([2000, 14000, [0.03, 1430]]);
});

// An amount of 60 is within the range, but its half of 30 is only a tenth of the first coin's unit
// and rounds to none. The least amount named is then the dearer unit, 300.
test.each<[string, (form: Form) => unknown, string]>([
  ['an amount under its minimum', ({usdt}) => usdt.type('54'), 'usdt_spot_morethan 55'],
  ['an emptied amount', ({usdt}) => usdt.type(''), 'usdt_spot_morethan 55'],
  ['an amount over its maximum', ({usdt}) => usdt.type('9001'), 'usdt_spot_lessthan 9000'],
  ['an amount that buys only one of the coins', ({usdt}) => usdt.type('60'), 'usdt_spot_morethan 300'],
  ['an emptied later interval', (form) => custom(form, 'margin', [8, 0]), 'margin_morethan 0.2'],
  ['an emptied later multiplier', (form) => custom(form, 'multiply', [2, 0]), 'multiply_morethan 1'],
])('refuses to launch with %s', async (_name, edit, message) => {
  const {form, desk} = await open();
  await edit(form);
  await desk.answering(form.__confirmBtn());
  // An amount of 54 also buys nothing of the first coin, yet there is one toast: the range check
  // comes first and ends the checks.
  expect([desk.toasts, desk.sent]).toEqual([[`trade_bot_${message}`], []]);
});

// Half of 500 buys 2275 units at 0.1099. At a price cut to 0.11 it would be 2273.
test('quantities are worth what the coins cost, not what the screen cuts of their prices', async () => {
  const symInfo = [
    {symbol: 'BTCUSDT', price: 30000, val: 0.001, minqty: 0},
    {symbol: '1000PEPEUSDT', price: 0.1099, val: 1, minqty: 0},
  ];
  const {form} = await open({}, {}, {symInfo});
  form.usdt.type('500');
  expect(form.record.qtys).toEqual([0.008, 2275]);
  expect(form.legs[1]).toMatchObject({price: 0.1099, worth: 250.0225});
});

// Before the first answer no prices are held to compare with, so they count as moved and a copy's
// quantities are reckoned anew. For a running bot with its amount unchanged only the prices are
// noted.
test('a copied bot buys for its amount what that buys today, and a running one keeps what it has', async () => {
  const old = {qtys: [0.04, 400]};
  expect((await open({isCopyInfo: true}, old)).form.record.qtys).toEqual([0.02, 840]);
  expect((await open(EDIT, old)).form.record.qtys).toEqual([0.04, 400]);
});

test.each([
  ['a running bot', EDIT],
  ['a copy', {isCopyInfo: true}],
  ['a follower', {type: StrategyWindowType.FOLLOW}],
])('what no row shows stays as it is, for %s', async (_name, params) => {
  const own = {profitCall: 0.5, marginCall: 0.4};
  const {form, desk} = await open(params, own);
  form.usdt.commit('2000');
  await settled();
  // The answer suggests other values for the two fields without a row. Taking them would change
  // the bot unseen by the user.
  await desk.answer({...desk.asked.at(-1), profitCall: 0.2, marginCall: 0.1}, {...RANGES, systemParam: FACTS as never});
  expect(form.record).toMatchObject({...own, usdt: 2000});
});

// A unit without a price counts as costing 1, so quantities still come out and the amount's own
// checks hold. Only the check of the prices stops this launch.
test('refuses to launch while one of the coins has no price', async () => {
  const [btc, pepe] = FACTS.symInfo;
  const {form, desk} = await open({}, {}, {symInfo: [btc, {...pepe, price: 0}]});
  await form.__confirmBtn();
  expect([desk.toasts, desk.sent]).toEqual([['trade_bot_price_error'], []]);
});

test('a stop-loss in percent lies beyond the first interval', async () => {
  const {form, desk} = await open();
  form.chooseLostType(StrategyGainLostType.PRICE);
  form.lost.type('5');
  await form.__confirmBtn();
  expect(desk.toasts).toEqual(['trade_lost_greater_trade_bot 8.00']);
});

// Four orders cost (1 + 2 + 4 + 8) * 1188 = 17820, within the balance of 18000. Lists that are too
// short are filled up with their last value.
test('one bot is launched for both coins, with an entry for each order and within the balance', async () => {
  const {form, desk} = await open({}, {orderCount: 4}, {asset: {freeFutures: 18000}});
  await form.__confirmBtn();
  const [[path, body]] = desk.sent as [[string, Record<string, unknown>]];
  expect([path, desk.toasts]).toEqual(['v1/createRobot', ['launched']]);
  expect(body).toMatchObject({symbols: BOT.symbols, qtys: [0.02, 840], margin: [8, 9, 9], profit: [3, 3, 3, 3]});
  // Three orders cost 7 * 1188 = 8316, which at a leverage of 5 takes 1663.
  const poor = await open({}, {}, {asset: {freeFutures: 1000}});
  await poor.form.__confirmBtn();
  expect([poor.desk.toasts, poor.desk.sent]).toEqual([['not covered 1663/200'], []]);
});

test('a running bot keeps an amount that its pair no longer allows, and gets only what was changed', async () => {
  const {form, desk} = await open(EDIT, {usdt: 40, qtys: [0.01, 50]});
  form.ladder.profit.type('5');
  await form.__confirmBtn();
  expect(desk.sent).toEqual([['v1/updateStrategy', {profit: [5, 5, 5], id: 7, ids: [7], symbols: BOT.symbols}]]);
  // The amount of 40 passed as the bot's own. Any other one, such as 39, has to keep to the
  // minimum of 55.
  form.usdt.type('39');
  await desk.answering(form.__confirmBtn());
  expect([desk.toasts.at(-1), desk.sent.length]).toEqual(['trade_bot_usdt_spot_morethan 55', 1]);
});

test('more orders of a running pair are reckoned at what its coins cost by now, and its own ones by its own total', async () => {
  const {form, desk} = await open(EDIT);
  const {orderCount} = form.ladder;
  expect(form.record.USDTLimit).toBe(7000);
  // A fourth order makes 15 times the first one, now at 1188 and no longer at the bot's own 1000.
  // Going back to three orders has to restore 7000 exactly.
  orderCount.type('4');
  expect(form.record.USDTLimit).toBe(15 * 1188);
  orderCount.type('3');
  expect(form.record.USDTLimit).toBe(7000);
  orderCount.type('4');
  await desk.answering(form.__confirmBtn());
  expect(desk.sent).toMatchObject([['v1/updateStrategy', {orderCount: 4, USDTLimit: 17820}]]);
});

test('further orders count with the last multiplier, as they are sent, though another risk was answered late for fewer', async () => {
  const {form, desk} = await open(EDIT);
  form.__actionClick(2);
  form.ladder.orderCount.commit('5');
  await settled();
  await desk.answer({multiply: [1, 2]});
  await desk.answering(form.__confirmBtn());
  // Five orders need four multipliers, so the last one, 2, is repeated. The orders are 1, 1, 2, 4
  // and 8 times the first, 19008 in all.
  const order = {orderCount: 5, multiply: [1, 2, 2, 2], USDTLimit: (1 + 1 + 2 + 4 + 8) * 1188};
  expect(desk.sent).toMatchObject([['v1/updateStrategy', order]]);
});

// The typed 1.2 is within 1 to 4; a text out of range would be given up with the other lists.
test.each<[string, object, (form: Form) => void]>([
  ['that a running bot has', EDIT, () => {}],
  ['that a person has typed', {}, ({ladder}) => ladder.multiply.type('1.2')],
])('AI mode and another risk leave the multipliers %s', async (_name, params, edit) => {
  const {form, desk} = await open(params);
  edit(form);
  const {multiply} = form.record;
  // The second round shows that the multipliers are still sent after the first one has reset the
  // lists and been answered.
  for (const choose of [() => form.setAI(true), () => form.__actionClick(2)]) {
    choose();
    await settled();
    expect([desk.asked.at(-1)!.multiply, desk.asked.at(-1)!.margin]).toEqual([multiply, undefined]);
    await desk.answer({multiply, margin: [4, 4]});
  }
});

test('AI mode locks all three lists, and a followed bot its leader’s two', async () => {
  const {form} = await open(EDIT, {smart: 1});
  // The first argument, the record, is skipped. A locked list still opens its sheet, but
  // read-only.
  const [, ...sheet] = (await custom(form, 'multiply'))!;
  expect(sheet).toMatchObject(['multiply', {}, {isReadOnly: true}, ' 1000PEPE', false]);
  const followed = (await open({type: StrategyWindowType.FOLLOW})).form;
  const locks = (['multiply', 'margin', 'profit'] as const).map((list) => followed.ladder.terms.lock(list));
  expect(locks).toEqual(['follow_bot_noedit', 'follow_bot_noedit', undefined]);
});
