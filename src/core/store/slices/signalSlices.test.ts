/*
 * Checks the slice reducers as plain functions, without a store: a test passes a state and an
 * action and compares what comes back. First states come from calling a reducer with an undefined
 * state. The cases centre on which empty, false or zero values an update takes or ignores, on
 * copies that must not be shared, and on what a change of account resets.
 */
import {BacktestOrders} from '../../../signals/backTest/backTestRecords';
import type {IndicatorSignalChanges} from '../../../signals/formMirror';
import {TradeData} from '../../../model/signals/signalRecords';
import {accountChanged} from '../accountChanged';
import chat, {removeUnReadId, setChatsDataList, setUnReadids} from './chat';
import indicatorFactor, {getDefaultParams, setIndicatorFactorList} from './indicatorFactor';
import signal, {setOders, updateIndicatorSignalParams} from './signal';
import signalBackTest, {updateSignalBackTestData} from './signalBackTest';
import signalRobot, {updateSignalRobotParams} from './signalRobot';

/**
 * Gives a new plain object at each call, so a test may alter its order without touching another's.
 * The index of 1 makes a later change visible.
 */
const order = () => ({...new BacktestOrders(), index: 1});

/**
 * No reducer has a case for this type, so an undefined state yields the slice's first state.
 */
const start = {type: 'start'};

describe('the form mirror of the signals', () => {
  // Shared by the tests of this block, so no reducer may alter it in place.
  const before = signal(undefined, start);

  test("shows the next account nothing of the last one's signal", () => {
    const opened = {indicatorSymbol: 'SOLUSDT', entryFactorIds: '{}', DMAFastest: '3'};
    expect(signal(signal(before, updateIndicatorSignalParams(opened)), accountChanged())).toEqual(before);
  });

  // Each row holds a title, the changes sent, and the fields expected to hold afterwards over the
  // prepared state.
  test.each<[string, IndicatorSignalChanges, object]>([
    ['the later of two symbols', {symbol: 'A', indicatorSymbol: 'B'}, {indicatorSymbol: 'B'}],
    ['a configured percentage as text', {factorConf: {trailingLoss: 2.5}}, {trailingLoss: '2.5'}],
    [
      'a flag set to false',
      {enterSideNot: false, UltMomentumExtreme: false},
      {enterSideNot: false, UltMomentumExtreme: false},
    ],
    ['a configured false', {factorConf: {UltMacd: {extreme: false} as never}}, {UltMacdExtreme: false}],
    ['not a false UltMacdExtreme', {UltMacdExtreme: false}, {UltMacdExtreme: true}],
    [
      'not a side of 0, nor what is empty',
      {factorConf: {side: 0}, entryFactorIds: '', stopLoss: ''},
      {side: 1, stopLoss: '1'},
    ],
    [
      'the form before the configuration',
      {DMAFastest: '7', factorConf: {DMA: {fastest: 5} as never}},
      {DMAFastest: '7'},
    ],
  ])('takes %s', (_what, changes, expected) => {
    // The flags start as true and the side as 1, so that a false that is taken, or a 0 that is
    // ignored, shows in the result. The '1' expected for `stopLoss` is the first state's own
    // value.
    const flags = {enterSideNot: true, UltMomentumExtreme: true, UltMacdExtreme: true, side: 1};
    // The later spread wins, so a row names just its own fields, and any other field that changed
    // fails the comparison.
    expect(signal({...before, ...flags}, updateIndicatorSignalParams(changes))).toEqual({
      ...before,
      ...flags,
      ...expected,
    });
  });

  test('new orders leave the rest of a result', () => {
    const {backTestDatas} = signal(before, setOders([order()]));
    expect(backTestDatas).toMatchObject({symbol: 'BTCUSDT', orders: [{index: 1}]});
    // The state passed in must keep its empty list; the new orders belong to the returned state
    // alone.
    expect(before.backTestDatas.orders).toEqual([]);
  });

  test('a stored state keeps plain statistics', () => {
    // The round trip through JSON does what saving does: the statistics must survive it as
    // ordinary fields.
    expect(JSON.parse(JSON.stringify(before)).selectedIndicatorSignal.tradeData).toEqual({...new TradeData()});
  });
});

test('robot parameters ignore 0 and empty texts in some fields and take them in others', () => {
  // Starts from 30 days, ETHUSDT and a true flag, so that a wrongly taken 0 or empty text, or a
  // wrongly ignored false, can be told from the stored value.
  const before = signalRobot(
    undefined,
    updateSignalRobotParams({backTestDays: 30, symbol: 'ETHUSDT', ctaAlerted: true}),
  );
  expect(before).toMatchObject({
    enterExpr: 'open(L_8_2_FALSE_0_0_SuperTrend) != ""',
    exitExpr: 'close(L_13_2_FALSE_0_0_StopAndReverse) != ""',
  });
  // Taken although they are false, empty or 0.
  const given = {open: false, openSide: [], enterExpr: '', selectedEntryTabIndex: 0, ctaAlerted: false};
  // Left out of the result: in these fields 0 and the empty text count as not given, and so does
  // '{}' for the factor ids.
  const ignored = {backTestDays: 0, leverage: 0, symbol: '', entryFactorIds: '{}'};
  expect(signalRobot(before, updateSignalRobotParams({...given, ...ignored}))).toEqual({...before, ...given});

  // The next account sees nothing of this one's.
  expect(signalRobot(before, accountChanged())).toEqual(signalRobot(undefined, accountChanged()));
});

test('a back-test keeps copies, and its orders may be emptied alone', () => {
  const result = {...signalBackTest(undefined, start).backTestDatas, symbol: 'ETHUSDT', orders: [order()]};
  let state = signalBackTest(
    undefined,
    updateSignalBackTestData({backTestDatas: result, backTestDays: 0, exFeeRate: ''}),
  );
  // Alters the caller's order after it was stored; the state must still show index 1.
  result.orders[0]!.index = 2;
  expect(state).toMatchObject({backTestDays: 0, exFeeRate: '', backTestDatas: {orders: [{index: 1}]}});
  // An empty list is a given value, unlike null: the orders go, while the symbol of the result
  // stays.
  state = signalBackTest(state, updateSignalBackTestData({backTestOrders: []}));
  expect(state.backTestDatas).toMatchObject({symbol: 'ETHUSDT', orders: []});
});

test('default parameters leave out unreadable factors and find names with blanks', () => {
  const factor = (des: string, default_parameters: string) =>
    ({des, default_parameters, parameters_range: '[]'}) as never;
  // One readable text, one JSON text that is cut off, and one empty text: only the first can give
  // parameters.
  const list = [factor('Two Crows', '{"length":1}'), factor('RSI', '{"length"'), factor('DMA', '')];
  const state = {indFactorReducer: indicatorFactor(undefined, setIndicatorFactorList(list))};
  expect(getDefaultParams(state).TwoCrows?.parameters).toEqual({length: 1});
  // The readable factor is listed under its name with and without the blank; RSI and DMA are
  // absent.
  expect(Object.keys(getDefaultParams(state)).sort()).toEqual(['Two Crows', 'TwoCrows']);
  // Screens select it: the same catalogue must give the same object.
  expect(getDefaultParams(state)).toBe(getDefaultParams({...state}));
});

test('unread chats go by number, and the later of two rows of a chat stays', () => {
  let state = chat(undefined, setUnReadids([5, 6, 5]));
  // The text '5' removes nothing, whereas the number 5 below removes both of its entries and
  // leaves [6].
  expect(chat(state, removeUnReadId('5' as never)).unReadids).toEqual([5, 6, 5]);
  expect(chat(state, removeUnReadId(5)).unReadids).toEqual([6]);
  state = chat(
    state,
    setChatsDataList([
      {id: 1, time: 1},
      {id: 1, time: 2},
    ] as never),
  );
  // An undefined list leaves the stored chats alone. They are keyed by id, so the two rows of chat
  // 1 became one, with time 2.
  expect(chat(state, setChatsDataList(undefined)).chatsDataList).toEqual({1: {id: 1, time: 2}});
});
