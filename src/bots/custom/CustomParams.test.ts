import {showTextKeys} from '../../i18n/testing';
import {VOStrategy} from '../../model/VOStrategy';
import {catchToasts} from '../../ui/toastTesting';
import {CustomParams} from './CustomParams';
import type {ListLimits, ParamsType} from './CustomParams';

const toasts: string[] = [];
beforeEach(() => {
  toasts.length = 0;
  showTextKeys();
  catchToasts((text) => toasts.push(text));
});

function open(type: ParamsType, fields: Partial<VOStrategy>, limits: Partial<ListLimits> = {}) {
  const info = Object.assign(new VOStrategy(), {kind: 1}, fields);
  const all = {range: {min: 0.2, max: 500}, isReadOnly: false, ...limits};
  return {info, params: new CustomParams(info, type, {now: () => 100}, all)};
}

test('price intervals: the list is filled up, and each price follows from the one before it', () => {
  const {info, params} = open('margin', {orderCount: 5, margin: [2, 3], side: 0});
  expect([info.margin, params.texts, params.total]).toEqual([
    [2, 3, 3, 3],
    ['2', '3', '3', '3'],
    'trade_bot_total_down: 11.00%',
  ]);
  expect([params.priceAfter(0), params.priceAfter(1)]).toEqual([98, 95.06]);
  const short = open('margin', {orderCount: 3, margin: [2, 3], side: 1}).params;
  expect([short.priceAfter(0), short.priceAfter(1)]).toEqual([102, 105.06]);
});

test('the slider widens intervals from order to order, and sets all multipliers alike', () => {
  const {params} = open('margin', {orderCount: 5, margin: [1]});
  params.moveSlider(1.5);
  expect(params.texts).toEqual(['1.5', '2', '2.5', '3']);
  const {info, params: multiply} = open('multiply', {orderCount: 4, multiply: [1, 1, 1, 1, 1, 1, 1]});
  multiply.moveSlider(2);
  expect(info.multiply[0]).toBe(1);
  expect([multiply.__ok(), info.multiply]).toEqual([true, [2, 2, 2, 2, 2, 2, 2]]);
});

const setApart = (params: CustomParams, ...rows: number[]) => {
  params.moveSlider(4);
  for (const row of rows) params.valuseChangeOrder(row, '5');
};

test.each<[string, ParamsType, (params: CustomParams) => void, number[]]>([
  ['the slider of the take-profits', 'profit', (params) => params.moveSlider(4), [4, 4, 4, 4, 4, 4]],
  ['"Same as first"', 'margin', (params) => params.takeFirst(), [7, 7, 7, 7, 7, 7]],
  ['the slider of the intervals', 'margin', (params) => params.moveSlider(8), [8, 9, 9, 9, 9, 9]],
  ['one row', 'margin', (params) => params.valuseChangeOrder(0, '5'), [5, 8, 8, 8, 8, 8]],
  ['the slider, but for two rows,', 'profit', (params) => setApart(params, 0, 2), [5, 4, 5, 4, 4, 4]],
  ['the slider, but for all rows,', 'profit', (params) => setApart(params, 0, 1, 2), [5, 5, 5, 5, 5, 5]],
])('%s sets the orders that are added later as it sets the others', (_name, type, set, list) => {
  const {info, params} = open(type, {orderCount: 3, [type]: [7, 8, 8, 8, 8, 8]});
  set(params);
  expect([params.__ok(), info[type]]).toEqual([true, list]);
});

test('a last row that was set apart isn’t what later orders go on with', () => {
  const {info, params} = open('profit', {orderCount: 3, profit: [7]});
  setApart(params, 2);
  expect([params.__ok(), info.profit]).toEqual([true, [4, 4, 5, 4]]);
});

test('a row that was changed to what is out of range is refused, and what a bot has isn’t', () => {
  const {info, params} = open(
    'margin',
    {orderCount: 5, margin: [60, 3, 70, 3]},
    {
      range: {min: 1, max: 50},
      own: [60, 80, 70, 3],
    },
  );
  params.valuseChangeOrder(3, '16');
  params.valuseChangeOrder(1, '0,5');
  expect([params.__ok(), info.margin, toasts]).toEqual([
    false,
    [60, 3, 70, 3],
    ['trade_bot_order_content 2: trade_bot_value_range 1~50'],
  ]);
  params.valuseChangeOrder(1, '');
  expect(params.__ok()).toBe(false);
  params.valuseChangeOrder(1, '80');
  expect([params.__ok(), info.margin]).toEqual([true, [60, 80, 70, 16]]);
  params.takeFirst();
  expect(params.__ok()).toBe(false);
});

test('what is no number never reaches the record, and an emptied later take-profit is 0', () => {
  const {info, params} = open('profit', {orderCount: 3, profit: [3]});
  expect([0, 1].map((row) => params.label(row))).toEqual(['trade_bot_usdt_profit', 'trade_bot_order_content 1']);
  params.valuseChangeOrder(1, '4');
  expect([params.message(0), params.message(1)]).toEqual(['', '0.2~500']);
  params.valuseChangeOrder(1, '1.2.3');
  expect([params.isWrong(1), params.__ok(), toasts]).toEqual([true, false, ['trade_bot_value_number']]);
  params.valuseChangeOrder(1, '90,5');
  params.valuseChangeOrder(2, '.');
  expect([params.isWrong(1), params.__ok(), info.profit]).toEqual([false, true, [3, 90.5, 0]]);
});

test('a list that the service sets stays as it is', () => {
  const {info, params} = open('margin', {orderCount: 3, margin: [1, 2]}, {isReadOnly: true});
  params.valuseChangeOrder(0, '5');
  expect([params.__ok(), info.margin]).toEqual([true, [1, 2]]);
});
