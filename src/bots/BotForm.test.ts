/** What the families of bots need of a form, on the smallest one that has it all. */
import {StrategyWindowType} from '../core/tables/enums';
import type {VOStrategy} from '../model/VOStrategy';
import type {Answer} from './Answer';
import {BaseController} from './BaseController';
import {Basket} from './Basket';
import type {RecordKey} from './recordKeys';
import {openForm, settled} from './testing';

class Form extends BaseController {
  readonly fast = this.field({keys: ['trend.fastPeriod'], ask: () => this.editBot()});
  readonly slow = this.field({keys: ['trend.slowPeriod'], bound: () => ['>', this.record.trend.fastPeriod]});
  readonly multiply = this.field({keys: ['multiply'], ask: () => this.editBot(this.pick('multiply'))});
  readonly orderCount = this.field({keys: ['orderCount'], ask: () => settled().then(() => this.editBot())});
  readonly tested: VOStrategy[] = [];

  protected takeLimits() {}
  protected takeValues = (answer: Answer) => answer.fill('trend', 'multiply', 'USDTLimit');
  protected checkInputParams = () => true;
  protected backTest = async (order: VOStrategy) => void this.tested.push(order);
}

class PairForm extends Form {
  protected readonly leastCoins = 2;
}

class BasketForm extends Form {
  readonly basket = new Basket(this);
  readonly secondWeight = this.field({
    keys: ['margin'],
    read: ({margin}) => String(margin[1] ?? ''),
    write: ({margin}, weight) => void (margin[1] = weight),
  });
  readonly dropWeight = () => this.dropField(this.secondWeight);
  protected readonly updateKeys: RecordKey[] = ['symbols', 'threshold'];
  protected checkInputParams = () => this.allHold([this.basket.hasEnough]);
  get hasSuggestions() {
    return false;
  }
}

const BOT = {kind: 204, symbols: ['BTCUSDT']};
const EDIT = {type: StrategyWindowType.EDIT, detailInfo: {id: 7}};

async function open(params = {}) {
  const {form, desk} = openForm(Form, BOT, params);
  await desk.answer({trend: {fastPeriod: 120, slowPeriod: 250}, multiply: [2, 3]});
  return {form, desk};
}

test('an edited indicator stays through a late answer, which sets the others by their types', async () => {
  const {form, desk} = await open();
  form.fast.commit('100');
  form.fast.type('90');
  form.change({'trend.interval': '4h'});
  await desk.answer({trend: {fastPeriod: 100, slowPeriod: '200', interval: '1h', atrMult: 'x', unknown: 1}});
  expect(desk.asked[1]!.trend).toEqual({fastPeriod: 100});
  expect([form.fast.text, form.slow.text]).toEqual(['90', '200']);
  expect(form.record.trend).toMatchObject({fastPeriod: 90, slowPeriod: 200, interval: '4h', atrMult: 0, atrPeriod: 24});
  expect(form.record.trend).not.toHaveProperty('unknown');
});

test('an indicator at its open bound is marked, and stored all the same', async () => {
  const {form} = await open();
  form.slow.commit('120');
  expect([form.slow.message, form.record.trend.slowPeriod]).toEqual(['>120', 120]);
  form.slow.commit('121');
  expect(form.slow.message).toBe('');
});

test('an update sees an edited indicator', async () => {
  const {form, desk} = openForm(Form, BOT, EDIT);
  await desk.answer({});
  form.slow.commit('30');
  await form.__confirmBtn();
  expect(desk.sent[0]![1].trend).toMatchObject({slowPeriod: 30, atrPeriod: 24});
});

test('a field for a list shows and changes its first entry, and takes a change of a later one', async () => {
  const {form, desk} = await open();
  expect(form.multiply.text).toBe('2');
  form.multiply.commit('1,5');
  form.record.multiply[1] = 4;
  form.multiply.commitRecord();
  await desk.answer({multiply: [1.5, 3]});
  expect(form.record.multiply).toEqual([1.5, 4]);
  expect(desk.asked.slice(1).map(({multiply}) => multiply)).toEqual([
    [1.5, 3],
    [1.5, 4],
  ]);
});

test.each([
  [
    [2, 2, 2],
    [3.5, 3.5, 3.5],
    [2, 2, 2, 2],
    [3.5, 3.5, 3.5, 3.5],
  ],
  [
    [2, 3, 3],
    [3.5, 3, 3],
    [2, 4],
    [3.5, 4],
  ],
  [
    [2, 2, 3],
    [3.5, 3.5, 3],
    [4, 5, 4],
    [3.5, 5, 3.5],
  ],
])('the input of the list %j is for all orders but those that were set apart', async (own, typed, late, end) => {
  const {form, desk} = openForm(Form, BOT);
  await desk.answer({multiply: own});
  form.fast.commit('100');
  form.multiply.commit('3');
  form.multiply.commit('2');
  expect(form.record.multiply).toEqual(own);
  for (const text of ['3', '3,', '3,5']) form.multiply.type(text);
  expect(form.record.multiply).toEqual(typed);
  await desk.answer({multiply: late});
  expect([form.multiply.text, form.record.multiply]).toEqual(['3.5', end]);
});

test('a family’s own back-test gets the record, after a delayed question too', async () => {
  const {form, desk} = await open();
  form.orderCount.commit('4');
  const tested = form.__backTestAIClick();
  await settled();
  await desk.answer({USDTLimit: 400});
  await tested;
  expect([form.tested, desk.sent]).toEqual([[expect.objectContaining({orderCount: 4, USDTLimit: 400})], []]);
});

test.each([
  ['', 'trade_bot_value_range 2~5'],
  ['0', 'trade_bot_value_range 2~5'],
  ['5,1', 'trade_bot_value_range 2~5'],
  ['3e0', 'trade_bot_value_range 2~5'],
  ['4', undefined],
])('a field with nothing but a range sends %j neither in a launch nor in a back-test', async (text, toast) => {
  class RangeForm extends Form {
    readonly threshold = this.field({keys: ['threshold'], range: () => ({min: 2, max: 5})});
  }
  const {form, desk} = openForm(RangeForm, {...BOT, threshold: 3});
  await desk.answer({trend: {fastPeriod: 120, slowPeriod: 250}});
  form.threshold.commit(text);
  await form.__backTestAIClick();
  await form.__confirmBtn();
  expect(desk.toasts).toEqual(toast ? [toast, toast] : ['launched']);
  expect([form.tested.length, desk.sent.length]).toEqual(toast ? [0, 0] : [1, 1]);
});

test('a form for two coins asks and launches nothing until it has both', async () => {
  const {form, desk} = openForm(PairForm, BOT);
  await form.__confirmBtn();
  form.__onSetParams('ETH', 'BTC');
  await settled();
  await form.__confirmBtn();
  expect(desk.asked.map(({symbols}) => symbols)).toEqual([['ETHUSDT', 'BTCUSDT']]);
  expect(desk.toasts).toEqual(['trade_bot_pls_choose_symbols', 'trade_bot_parameters_missing ETH/BTC']);
});

test('a basket holds two to ten different coins', () => {
  const {form, desk} = openForm(BasketForm, BOT);
  const added = ['USDT', 'BTC', ...'ABCDEFGHI'].map((coin) => form.basket.add(coin));
  expect(added).toEqual([true, false, ...Array(8).fill(true), false]);
  const removed = [...'HGFEDCB', 'BTC', 'A'].map((coin) => form.basket.remove(coin));
  expect([removed, form.record.symbols]).toEqual([
    [9, 8, 7, 6, 5, 4, 3, 0, undefined],
    ['USDTUSDT', 'AUSDT'],
  ]);
  expect(desk.toasts).toEqual([
    'trade_rebalancing_duplicate_symbol',
    'trade_bot_coins_most 10',
    'trade_rebalancing_lessthan_symbol',
  ]);
});

test('a row’s field steps its own entry exactly, and holds nothing up once its row has gone', async () => {
  const {form, desk} = openForm(BasketForm, {kind: 7, symbols: ['BTCUSDT', 'ETHUSDT'], margin: [66.7, 33.2]});
  form.slow.commit('2');
  await form.secondWeight.addOrderCount(0.1);
  expect(form.record.margin).toEqual([66.7, 33.3]);
  form.secondWeight.commit('1.2.3');
  form.dropWeight();
  await form.__confirmBtn();
  expect(desk.sent).toHaveLength(1);
});

test('a form without suggestions updates its bot, and asks nothing', async () => {
  const {form, desk} = openForm(BasketForm, {kind: 7, symbols: ['BTCUSDT', 'ETHUSDT'], threshold: 1}, EDIT);
  form.basket.add('SOL');
  await form.__confirmBtn();
  expect(desk.asked).toEqual([]);
  expect(desk.sent).toEqual([
    ['v1/updateStrategy', {id: 7, ids: [7], symbols: ['BTCUSDT', 'ETHUSDT', 'SOLUSDT'], threshold: 1}],
  ]);
});
