/*
 * Checks how a strategy's yield, kinds of market and number of running bots are put into words or
 * numbers.
 */
import {runStr, strategyFlagsType, apyStr} from './TradeRobotItem';

test.each([
  [{apy: 0.3549, isMock: false}, '35%'],
  [{apy: 0.285, isMock: false}, '29%'],
  [{apy: -0.126, isMock: false}, '-13%'],
  [{apy: 0.5, isMock: true}, '--'],
])('%j yields %s', (entry, text) => {
  expect(apyStr(entry)).toBe(text);
});

test('a strategy without a kind of market is for all of them', () => {
  const flagsAt = (...places: number[]) => ({flags: Array.from({length: 16}, (_, place) => places.includes(place))});
  // Places 5, 4 and 0 give 4 and 5, in rising order; 0, 1 and 12 name no market.
  expect([flagsAt(1), flagsAt(5, 4, 0), flagsAt(12)].map(strategyFlagsType)).toEqual([[8], [4, 5], [8]]);
});

test('the count of running bots shows only when there are some', () => {
  const counts = [0, 3].map((my_robot_num) => runStr({isMock: false, my_robot_num}));
  expect(counts).toEqual(['', 'Run(3)']);
});
