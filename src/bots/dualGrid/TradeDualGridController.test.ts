/*
 * Drives the dual grid's form the way a user would and checks what it shows, asks and orders. A
 * fake desk stands in for the server: it collects questions in asked, orders in sent and refusals
 * in toasts, and a test decides when an answer arrives. Opening a single-coin form already asks
 * once, so asked[0] belongs to the opening and asked[1] to the first edit. A batch asks nothing,
 * so its figures must come from the form's own formulas.
 */
import {ExStorage} from '../../core/ExStorage';
import {NIM_APPMODEL} from '../../core/registry';
import {StrategyWindowType} from '../../core/tables/enums';
import type {StrategyConfig} from '../../model/strategyConfig';
import {StrategyManager} from '../../model/StrategyManager';
import {ALERT_BTN_TYPE} from '../../ui/Alert';
import {openForm, settled} from '../testing';
import {GridLayout} from '../grid/GridModelState';
import {TradeDualGridController} from './TradeDualGridController';

type Form = TradeDualGridController;

/**
 * The long side sits in the lower 16 bits and the short side above them: packed(3, 5) is 5 * 65536
 * + 3 = 327683.
 */
const packed = (long: number, short: number) => short * 65536 + long;
/**
 * The figures agree with each other at the price of 100 in MARKET: 0.2 coins are 20 USDT, and ten
 * such grids make the limit of 200. Floor and ceiling have a third decimal so that cutting them
 * for the screen can be told from sending them whole.
 */
const BOT = {
  kind: 106,
  symbols: ['BTCUSDT'],
  qty: 0.2,
  usdt: 20,
  USDTLimit: 200,
  orderCount: 10,
  interval: 2,
  equiratio: 1,
  firstUSDT: packed(3, 5),
  leverage: 5,
  side: 2,
  low: 86.129,
  high: 110.129,
};
const MARKET = {
  rangeParam: {countRange: {min: 16, max: 500}, gridsRange: {min: 1.2, max: 99.5}, firstGrids: {min: 1, max: 8}},
  systemParam: {lastPrice: 100, asset: {freeFutures: 1000.5}, symInfo: [{val: 0.01}]},
} as unknown as Partial<StrategyConfig>;
/**
 * The id comes back in the order of an edit, both as id and within ids.
 */
const EDIT = {type: StrategyWindowType.EDIT, detailInfo: {id: 7}};
const LAUNCH = 'v1/createRobotBatch';

const notice = jest.fn();
// The notice counts as accepted by default, so that a launch isn't held up by it. Tests about the
// notice clear the setting themselves.
beforeEach(() => {
  ExStorage.instance.setSSDValue('AlertTradeDualGrid', true);
  notice.mockReset();
});

/**
 * Opens a form for one coin and settles its first question. The record goes into the form and into
 * the answer alike, so an override such as side survives the answer.
 */
async function open(params = {}, record = {}) {
  const {form, desk} = openForm(TradeDualGridController, {...BOT, ...record}, params);
  jest.spyOn(StrategyManager.ins, 'profitLostTips').mockImplementation(notice);
  await desk.answer({...BOT, ...record}, MARKET);
  return {form, desk};
}

/**
 * Quantity, total, initial grids and band start at zero, so whatever a batch shows or sends for
 * them is the form's own work. The list of orders is emptied after the opening, which leaves only
 * launches in it.
 */
async function openBatch() {
  const record = {...BOT, symbols: ['BTCUSDT', 'ETHUSDT'], qty: 0, USDTLimit: 0, firstUSDT: 0, low: 0, high: 0};
  const {form, desk} = openForm(TradeDualGridController, record, {isBatch: true});
  NIM_APPMODEL.AuthState.myAssets.available = 490;
  await settled();
  desk.sent.length = 0;
  return {form, desk};
}

// Ten grids of 0.2 coins give the total of 2. The prices lose their third decimal by cutting:
// 86.129 becomes 86.12, where rounding would give 86.13.
test('an answer is shown in coins and by side; what the balance buys is cut', async () => {
  const {form} = await open();
  expect([form.usdt.text, form.usdt.hint, form.orderCount.hint]).toEqual(['0.2', '0.16~10', '2~100']);
  expect([form.totalUsdtFutureValue, form.lowValue, form.highValue]).toEqual([2, 86.12, 110.12]);
  expect(form.firstGridFields.map(({text}) => text)).toEqual(['3', '5']);
});

// Fifteen grids of 0.2 coins are 3 coins, worth 300 at 100. The new ends fit an interval of 2 and
// the grids left after the initial ones: 100 - 2 * (15 - 3) = 76 and 100 + 2 * (15 - 5) = 120. A
// side that isn't traded keeps the price of the answer.
test.each([
  [2, [76, 120]],
  [0, [76, 110.12]],
  [1, [86.12, 120]],
])('on side %i, total, Max Decline and the traded sides’ prices follow a typed count', async (side, band) => {
  const {form} = await open({}, {side});
  form.orderCount.type('15');
  expect([form.totalUsdtFutureValue, form.record.USDTLimit, form.riskRateValue]).toEqual([3, 300, 30]);
  expect([form.lowValue, form.highValue]).toEqual(band);
});

// The comparison is exact, so a field too many fails as well as a missing one. The last row is
// below the minimum of 0.16 and asks all the same, since the quantity has asksAnyway; its decimal
// comma is read as a point, and 0.05 coins at 100 give 5 USDT.
test.each<[string, (form: Form) => unknown, object]>([
  ['a side', ({terms}) => terms.updateFutureSide(1), {side: 1, usdt: 20, smart: 0}],
  ['a leverage', ({terms}) => terms._handelLeverage('3'), {leverage: 3, usdt: 20, qty: 0.2}],
  ['AI Mode', (form) => form.setAI(true), {smart: 1, usdt: 20}],
  ['a count', ({orderCount}) => orderCount.commit('12'), {orderCount: 12, firstLoss: 0}],
  ['initial grids', ({firstGrids}) => firstGrids[1].commit('7'), {firstUSDT: packed(3, 7), smart: 0}],
  ['a quantity out of range', ({usdt}) => usdt.commit('0,05'), {qty: 0.05, usdt: 5}],
])('%s asks with its own fields', async (_name, edit, fields) => {
  const {form, desk} = await open();
  await edit(form);
  await settled();
  expect(desk.asked[1]).toEqual({kind: 106, symbols: ['BTCUSDT'], exchange: 'binance', ...fields});
});

// Opened as a copy, the form would otherwise send these three parameters along. The answer's plain
// 4 has nothing in its upper half, and is then shown for both sides.
test('a risk level has interval, grid stop-loss and initial grids suggested afresh', async () => {
  const {form, desk} = await open({isCopyInfo: true});
  form.__actionClick(4);
  await desk.answer({interval: 3, firstLoss: 9, firstUSDT: 4}, MARKET);
  expect(['interval', 'firstLoss', 'firstUSDT'].filter((key) => key in desk.asked[1]!)).toEqual([]);
  expect([form.interval, form.firstLoss, ...form.firstGridFields].map(({text}) => text)).toEqual([
    '3',
    '9.00',
    '4',
    '4',
  ]);
});

// Both questions are checked, the one of the opening and the one after the edit, because a band
// left in either would tie the copy to old prices.
test('a copy asks with its parameters, but for a floor and a ceiling around today’s price', async () => {
  const {form, desk} = await open({isCopyInfo: true});
  form.usdt.commit('0.3');
  await settled();
  const {low: _low, high: _high, ...parameters} = BOT;
  expect(desk.asked[0]).toMatchObject(parameters);
  expect(desk.asked.map((body) => 'low' in body || 'high' in body)).toEqual([false, false]);
});

// The count in the expected question shows that the bot's other parameters still go along; only
// the two prices are dropped.
test.each<[string, (form: Form) => unknown]>([
  ['the ratio of the layout', ({spread}) => spread.commit('1.2')],
  ['another layout', (form) => form.chooseLayout(GridLayout.Arithmetic)],
  ['initial grids', ({firstGrids}) => firstGrids[0].commit('4')],
  ['the risk', (form) => form.__actionClick(4)],
])('a running bot’s old band doesn’t go with a question about %s', async (_name, edit) => {
  const {form, desk} = await open(EDIT);
  edit(form);
  await settled();
  expect(desk.asked[1]).toMatchObject({symbols: ['BTCUSDT'], orderCount: 10});
  expect(['low', 'high'].filter((key) => key in desk.asked[1]!)).toEqual([]);
});

// These cases need their own last price, so they don't use open, which fixes it at 100. In the
// first one the screen shows 0.1047 while the order carries 0.1047875.
test.each([
  ['is cut on the screen only', 0.101, {equiratio: 1.5, interval: 0.5}, [0.1047, 0.1047875]],
  ['lies over the floor on the screen too', 100, {low: 100, high: 100}, [101, 101]],
])('a ceiling that the form has worked out %s', async (_name, lastPrice, record, expected) => {
  const {form, desk} = openForm(TradeDualGridController, {...BOT, ...record});
  const market = {...MARKET, systemParam: {...MARKET.systemParam!, lastPrice}};
  await desk.answer({...BOT, ...record}, market);
  await desk.answering(form.__confirmBtn(), market);
  expect([form.highValue, desk.sent[0]![1].high]).toEqual(expected);
});

// The first entry is the question of the opening, the second that of the edit.
test('a hedge names its side in every question', async () => {
  const {form, desk} = await open({isHedge: true}, {side: 1});
  form.interval.commit('1');
  await settled();
  expect(desk.asked.map(({side}) => side)).toEqual([1, 1]);
});

// The accepted 8 becomes the smallest count, above the usual 2, so 5 is refused. The answer clears
// the typed grids, the minimum falls back to 2, and the 5 still standing in its input is stored
// and goes with the next question.
test('initial grids raise the smallest count until the next answer, which then takes the count that it allows', async () => {
  const {form, desk} = await open();
  form.firstGrids[0].type('9');
  form.firstGrids[0].commit('8');
  form.orderCount.commit('5');
  await form.__confirmBtn();
  expect(desk.toasts).toEqual(['trade_bot_grid_count_morethan 8']);
  await desk.answer({}, MARKET);
  expect([form.orderCount.hint, form.record.orderCount]).toEqual(['2~100', 5]);
  await desk.answer({}, MARKET);
  expect(desk.asked.at(-1)).toMatchObject({orderCount: 5});
});

// Each row expects a single toast, so where several inputs are wrong it also fixes which check
// speaks first. With both sides traded, the larger one may have what the smaller leaves: a count
// of 5 against 3 and 5 grids allows 5 - 3 = 2, and a count of 7 allows 4. A typed 0 counts as one
// grid in that sum, so 1 + 9 fits into 10 and the field's own range refuses it. In the last row
// 1.01 * 10 * 100 = 1010 USDT at leverage 5 need 202.
test.each<[(form: Form) => unknown, string]>([
  [({usdt, interval}) => [interval.type('9'), usdt.type('0.1')], 'trade_bot_grid_usdt_future_morethan 0.16 BTC'],
  [({interval, orderCount}) => [orderCount.type('101'), interval.type('0.3')], 'trade_bot_grid_profit_morethan 0.45'],
  [({orderCount}) => orderCount.type('101'), 'trade_bot_grid_count_lessthan 100'],
  [({orderCount}) => orderCount.type('5'), 'trade_bot_grid_firstusdt_lessthan 2'],
  [({firstGrids}) => firstGrids[0].type('99'), 'trade_bot_grid_firstusdt_lessthan 5'],
  [({orderCount}) => orderCount.type('7'), 'trade_bot_grid_firstusdt_lessthan 4'],
  [({spread}) => spread.type('2.5'), 'trade_bot_grid_equiratio_lessthan 2'],
  [({firstGrids}) => [firstGrids[1].type('9'), firstGrids[0].type('0')], 'trade_bot_grid_firstusdt_morethan 1'],
  [({firstGrids}) => firstGrids[1].type('2,5'), 'trade_bot_value_whole 1~8'],
  [({firstLoss}) => firstLoss.type('1.2.3'), 'trade_bot_value_number'],
  [(form) => [form.chooseLostType(0), form.lost.type('1')], 'trade_lost_greater_funnel_grid 2'],
  [({usdt}) => usdt.type('1.01'), 'not covered 202/200'],
])('launch %# is refused', async (edit, text) => {
  const {form, desk} = await open();
  edit(form);
  await desk.answering(form.__confirmBtn(), MARKET);
  expect([desk.toasts, desk.sent]).toEqual([[text], []]);
});

// The same refusal names the interval, 2, for an own bot. Here a text takes its place, as the
// number would give the hidden parameter away.
test('a refusal doesn’t tell the interval of a private copy', async () => {
  const {form, desk} = await open({type: StrategyWindowType.FOLLOW}, {followId: 7, display: 2});
  form.chooseLostType(0);
  form.lost.commit('1');
  await form.__confirmBtn();
  expect(desk.toasts).toEqual(['trade_lost_greater_funnel_grid follow_param_unpublic']);
});

// The refused 50 is reset when the long side goes. Left in its invisible input, it would keep the
// answer's 6 from reaching the short side.
test('initial grids that were refused on a side which is gone hold up no suggestion for the other', async () => {
  const {form, desk} = await open();
  form.firstGrids[0].commit('50');
  form.terms.updateFutureSide(1);
  await desk.answer({side: 1}, MARKET);
  form.__actionClick(4);
  await desk.answer({firstUSDT: packed(4, 6)}, MARKET);
  expect(form.firstGrids[1].text).toBe('6');
});

// The unreadable long text and the empty short one each stand for one grid, which packs to 65537.
test('a launch packs both sides, and the side that isn’t traded holds nothing up', async () => {
  const {form, desk} = await open({}, {firstUSDT: 7});
  form.firstGrids[0].commit('1.2.3');
  form.firstGrids[1].commit('');
  form.terms.updateFutureSide(1);
  // The answers bring no band for the typed grids: the form shows the old one, and waits for a second tap.
  await desk.answering(form.__confirmBtn(), MARKET);
  await form.__confirmBtn();
  expect(desk.sent).toMatchObject([[LAUNCH, {side: 1, firstUSDT: packed(1, 1), low: 86.12, high: 110.129}]]);
});

// Five coins per grid fail on the balance, so the notice isn't opened. A refusal of the notice
// stores nothing and it returns; once accepted, the fourth launch passes without it, although the
// mock would now cancel.
test('the notice comes after the balance, and again until it is accepted', async () => {
  ExStorage.instance.setSSDValue('AlertTradeDualGrid', undefined);
  const {form, desk} = await open();
  const launch = async (quantity: string, answer: string) => {
    notice.mockResolvedValue(answer);
    form.usdt.type(quantity);
    await desk.answering(form.__confirmBtn(), MARKET);
    return [notice.mock.calls.length, desk.sent.length];
  };
  expect(await launch('5', ALERT_BTN_TYPE.OK)).toEqual([0, 0]);
  expect(await launch('0.2', 'cancel')).toEqual([1, 0]);
  expect(await launch('0.2', ALERT_BTN_TYPE.OK)).toEqual([2, 1]);
  expect(await launch('0.2', 'cancel')).toEqual([2, 2]);
});

// The form gets focus while the notice is open and asks again, so agreement arrives before the new
// band does. The first tap must not launch with the old prices; the second does, after the answer
// is read. The ceiling is compared loosely because the screen cuts it and the order doesn't.
test.each([
  ['', false],
  [', also when it had to ask twice', true],
])('whoever agrees to the notice a night later launches what the form shows by then%s', async (_, hasFailed) => {
  ExStorage.instance.setSSDValue('AlertTradeDualGrid', undefined);
  const {form, desk} = await open();
  let read: Promise<void> | undefined;
  notice.mockImplementation(async () => {
    form.focused();
    if (hasFailed) await desk.answer();
    // It is on its way when he agrees.
    read = desk.answer(
      {...BOT, low: 106, high: 134},
      {...MARKET, systemParam: {...MARKET.systemParam!, lastPrice: 120}},
    );
    return ALERT_BTN_TYPE.OK;
  });
  await form.__confirmBtn();
  expect([desk.sent, desk.toasts]).toEqual([[], ['trade_bot_parameters_followed trade_bot_start']]);
  await read;
  await form.__confirmBtn();
  expect(desk.sent).toMatchObject([[LAUNCH, {low: form.lowValue, high: expect.closeTo(form.highValue, 1)}]]);
  expect(form.highValue).toBeGreaterThan(130);
});

// Retyping 0.2 restores the old quantity, so it isn't a change. The count is, and takes the total
// with it: 0.2 * 100 * 11 = 220. The exact comparison also proves that no price is sent.
test('an edit leaves floor and ceiling out of the question only, and sends what has changed', async () => {
  const {form, desk} = await open(EDIT);
  form.usdt.type('');
  await form.__confirmBtn();
  expect(desk.toasts).toEqual(['trade_bot_grid_usdt_future_morethan 0.16 BTC']);
  form.usdt.type('0.2');
  form.orderCount.commit('11');
  await desk.answering(form.__confirmBtn(), MARKET);
  await form.__confirmBtn();
  expect(['low', 'high', 'leverage'].filter((key) => key in desk.asked[1]!)).toEqual(['leverage']);
  expect(desk.sent).toEqual([
    ['v1/updateStrategy', {orderCount: 11, USDTLimit: 220, id: 7, ids: [7], symbols: ['BTCUSDT']}],
  ]);
});

// The answer's band lies wholly above the old one. Even a bot with one side must send both prices,
// or one end would stay at the old level.
test.each([0, 1, 2])('a running grid on side %i that the price has left follows it with both ends', async (side) => {
  const {form, desk} = await open(EDIT, {side});
  form.orderCount.commit('11');
  await settled();
  await desk.answer({...BOT, side, orderCount: 11, low: 186, high: 212}, MARKET);
  await form.__confirmBtn();
  expect(desk.sent).toMatchObject([['v1/updateStrategy', {orderCount: 11, low: 186, high: 212}]]);
});

// The total is that of one coin, 30.5 * 12 = 366, however many coins are launched. Initial grids
// of 0 go out as one for each side.
test('a batch asks nothing, and launches all coins with one coin’s total', async () => {
  const {form, desk} = await openBatch();
  expect(form.record.USDTLimit).toBe(200);
  form.terms.updateFutureSide(0);
  form.orderCount.commit('12');
  form.usdt.type('30,5');
  await form.__confirmBtn();
  const order = {usdt: 30.5, qty: 0, USDTLimit: 366, side: 0, firstUSDT: packed(1, 1), low: 0, assets: {length: 2}};
  expect([desk.asked, desk.sent]).toMatchObject([[], [[LAUNCH, order]]]);
});

// Emptied inputs are refused with the lower limit of their range. In the last row the long side
// counts as one grid, which leaves 10 - 1 = 9 for the short side.
test.each<[(form: Form) => unknown, string]>([
  [({usdt}) => usdt.type('15'), 'trade_bot_usdt_future_morethan 16 USDT'],
  [({usdt}) => usdt.type('130'), 'not covered 500/490'],
  [({interval}) => interval.type(''), 'trade_bot_grid_profit_morethan 0'],
  [({orderCount}) => orderCount.type(''), 'trade_bot_grid_count_morethan 2'],
  [({firstGrids}) => firstGrids[1].type('10'), 'trade_bot_grid_firstusdt_lessthan 9'],
])('batch %# is refused', async (edit, text) => {
  const {form, desk} = await openBatch();
  edit(form);
  await form.__confirmBtn();
  expect([desk.toasts, desk.sent]).toEqual([[text], []]);
});
