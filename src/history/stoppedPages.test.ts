/*
 * Checks what the page of a stopped bot tells and where launching it again leads. A case turns a
 * few reply fields into a `HistoryRobot` with `stopped`, then reads the parameters through
 * `shown`, the dates through `periodLine`, or the route and parameters that `__againAction` handed
 * to `rootNavigate`. That function is mocked for the whole file, so its record of calls is state
 * the tests share and `beforeEach` has to empty.
 */
import {rootNavigate} from '../core/navigation';
import {HistoryRobot} from '../model/HistoryRobot';
import {ServerInterfaceManager} from '../net/ServerInterfaceManager';
import {botOf, botReply, startTest, type BotFields} from '../trades/testing';
import {__againAction} from './launchAgain';
import {bodyOf} from './stoppedBodies';
import {periodLine} from './stoppedTexts';

// The rest of the module stays real. Just `rootNavigate` is replaced, so a launch leaves its
// arguments behind and needs no mounted navigator.
jest.mock('../core/navigation', () => ({...jest.requireActual('../core/navigation'), rootNavigate: jest.fn()}));

// Without `mockClear` the calls of earlier cases would remain, and the kinds that can't be
// launched would fail on a call they didn't make.
beforeEach(() => {
  startTest();
  jest.mocked(rootNavigate).mockClear();
});

/**
 * `id` is left out of the type because each bot here gets 7; a case names just the fields it is
 * about.
 */
function stopped(fields: Omit<BotFields, 'id'>): HistoryRobot {
  const bot = new HistoryRobot();
  bot.clone(botReply({id: 7, ...fields}));
  return bot;
}

/** The parameters on the page, by their names. */
const shown = (bot: HistoryRobot, cover = (text: string) => text) =>
  Object.fromEntries(
    bodyOf(bot)
      .parameters(bot, cover)
      .flat()
      .map(({label, value}) => [label, value]),
  );

/**
 * The lists differ in length on purpose of the cases below. With `count: 2` the place is 1:
 * multiplier 2, interval 2%, and a profit of 0, for which the first entry, 1%, is expected. With
 * `count: 3` the place is 2: multiplier and interval have run out, while the profit is 3%.
 */
const LISTS = {multiply: [1.5, 2], margin: [1, 2], profit: [1, 0, 3], orderCount: 3};

// Each row holds a name, the reply's fields and the expected labels. In the infinite grid, 30% of
// 830 is 249 and the remaining 70% is 581. In the grid by differences, `firstUSDT` carries 2 above
// its lower 16 bits, which gives 2 grids; the 5 below them isn't shown. Its low price is cut, not
// rounded: 0.000123456 becomes 0.0001234.
test.each<[string, Omit<BotFields, 'id'>, Record<string, unknown>]>([
  [
    'the last order of a martingale',
    {kind: 1, count: 2, strategy: {...LISTS, state: 1, usdt: 12.5}},
    {Multipler: '2', 'Price Interval': '2%', 'Take Profit': '1%', 'Max Orders': '2/3', 'Initial Positions': '$12.50'},
  ],
  [
    'a martingale whose lists have ended, in a mode without a name',
    {kind: 101, count: 3, strategy: {...LISTS, leverage: 5, state: 77}},
    {
      Multipler: '',
      'Price Interval': '------',
      'Take Profit': '3%',
      'Running Mode': '------',
      Risk: 'Average Risk(5X)',
    },
  ],
  [
    'a classic grid with one interval for all',
    {kind: 2, count: 4, strategy: {profit: [0.8], usdt: 41.5}},
    {'Grid Interval': '0.8%', 'Positions/Grid': '$41.50'},
  ],
  ['a funnel grid without an interval', {kind: 5, strategy: {profit: []}}, {'Grid Interval': '------'}],
  [
    'the parts of an infinite grid',
    {kind: 4, strategy: {USDTLimit: 830, margin: [30], threshold: 1.5}},
    {'Base Ratio': '30.00%($249.00)', 'Increase Ratio': '70.00%($581.00)', 'Grid Interval': '1.50%'},
  ],
  [
    'a grid by differences, with two grids at the start of its short side',
    {kind: 106, side: 1, strategy: {equidifference: 0.3, firstUSDT: (2 << 16) + 5, low: 0.000123456, lostPrice2: 9}},
    {'Layout(Arith)': '0.3%', 'Initial Positions': '2Grids', 'Price Floor': '$0.0001234', 'Stop Loss(Price)': '9u'},
  ],
  [
    'a trend bot that its signal ends',
    {kind: 51, strategy: {kindId: 19, profit: [0], trend: {lossType: 2, atrMult: 3}}},
    {'Take Profit': 'Slump Beyond', 'Stop Loss': '3ATR'},
  ],
  [
    'a short trend bot that its signal ends',
    {kind: 205, strategy: {kindId: 17, side: 1, profit: [0], margin: [0], trend: {lossType: 1}}},
    {'Take Profit': 'New High', 'Stop Loss': 'New High'},
  ],
  [
    'a trend bot with a stop-loss in percent',
    {kind: 201, strategy: {kindId: 7, profit: [4], margin: [5], trend: {lossType: 1}, direction: 2}},
    {'Take Profit': '4%', 'Stop Loss': '5%', Directions: 'Short', Leverage: ''},
  ],
])('the page tells %s', (_name, fields, texts) => {
  // `toMatchObject` compares the labels that a row lists and lets the page have others.
  expect(shown(stopped(fields))).toMatchObject(texts);
});

test('a private grid tells neither its steps nor its layout', () => {
  const bot = stopped({kind: 6, strategy: {interval: 2, equiratio: 1.5, high: 90, low: 80, usdt: 40}});
  // The cover writes x over whatever it is given, so the expected x marks a hidden value. Here the
  // ceiling is hidden and the floor of 80 stays readable; for the short grid below it is the other
  // way round.
  expect(shown(bot, () => 'x')).toMatchObject({
    ...{'Grid Interval': 'x', Layout: 'x', 'Price Ceiling': 'x', Risk: 'x'},
    ...{'Price Floor': '$80', 'Positions/Grid': '$40'},
  });
  // The last grid of a short one is filled at its upper end.
  const short = stopped({kind: 106, side: 1, strategy: {high: 0.10937, low: 0.08}});
  expect(shown(short, () => 'x')).toMatchObject({'Price Ceiling': '$0.1093', 'Price Floor': 'x'});
});

test('a time that is missing is left out, and with it the length', () => {
  // The expected texts depend on this zone: midnight UTC reads 08:00, and 02:30 reads 10:30.
  ServerInterfaceManager.ins.TimeZone = 'UTC+8';
  const times = {createTime: Date.UTC(2024, 2, 5) / 1000, stopTime: Date.UTC(2024, 2, 7, 2, 30) / 1000};
  expect(periodLine(stopped(times))).toBe('05/03/2024 08:00 - 07/03/2024 10:30\n(2days 2Hr 30Min) (UTC+8)');
  // Twenty seconds don't fill a minute, so the length has to fall back to 0Min instead of an empty
  // pair of brackets.
  expect(periodLine(stopped({...times, stopTime: times.createTime + 20}))).toContain('\n(0Min) (UTC+8)');
  // A stop time of 0 counts as unknown. The second record is given a stop time too, yet its line
  // must show the start alone.
  for (const bot of [stopped({...times, stopTime: 0}), botOf({id: 1, ...times})]) {
    expect(periodLine(bot)).toBe('05/03/2024 08:00\n(UTC+8)');
  }
});

// The columns are route, reply fields, expected symbols and expected `type`. In the first row the
// bot's own symbol wins over the one in its strategy. `type` follows `smart` where that is given,
// and is 1 for the rebalancing bot, which has none.
test.each([
  ['TradeGridBot', {kind: 6, symbol: 'ETHUSDT', strategy: {symbols: ['OLDUSDT'], smart: 1}}, ['ETHUSDT'], 1],
  ['Rebalancing', {kind: 7, symbol: 'AUSDT/BUSDT', strategy: {symbols: ['AUSDT', 'BUSDT']}}, ['AUSDT', 'BUSDT'], 1],
  [
    'TradeConvergenceDCA',
    {kind: 107, symbol: 'AUSDT/BUSDT', strategy: {symbols: ['AUSDT', 'BUSDT'], smart: 0}},
    ['AUSDT', 'BUSDT'],
    0,
  ],
])('%s begins with a copy of the stopped bot', (route, fields, symbols, type) => {
  // Adds an array and an object three levels deep, so that a copy of the upper level alone would
  // be caught by the writes below.
  const bot = stopped({...fields, strategy: {...fields.strategy, profit: [1], op: {enterParams: {a: {length: 3}}}}});
  // The bot is kept as text, because a second reference to it would change along with it and the
  // comparison at the end would prove nothing.
  const before = JSON.stringify(bot);
  __againAction(bot);
  const [opened, params] = jest.mocked(rootNavigate).mock.lastCall as unknown as [string, Record<string, any>];
  expect([opened, params.info.symbols, params.type, params.isCopyInfo]).toEqual([route, symbols, type, true]);
  params.info.profit[0] = 9;
  params.info.symbols[0] = 'X';
  params.info.op.enterParams.a.length = 9;
  expect(JSON.stringify(bot)).toBe(before);
});

test.each([3, 52, 103])('a bot of kind %i can’t be launched again', (kind) => {
  __againAction(stopped({kind}));
  expect(rootNavigate).not.toHaveBeenCalled();
});
