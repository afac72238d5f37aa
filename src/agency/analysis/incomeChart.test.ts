/*
 * Follows a raw list of the service through sorting and shaping to the options of the daily chart.
 */
import {fillAppRegistry} from '../../app/fillAppRegistry';
import {coloursOf} from '../../ui/theme/colours';
import {incomePoints, parseLineOption} from './incomeChart';

beforeAll(fillAppRegistry);

const chartOf = (list: unknown) => parseLineOption(incomePoints(list), coloursOf('dark'));

test('runs from the oldest UTC day to the newest, whose value is the title', () => {
  // The newest point comes first, to prove the sorting. 1700000000 is 22:13 UTC, when zones
  // further east already have the next day. Plain `toFixed` would turn 1.005 into 1.00.
  const points = [
    {time: 1700086400, money: 1.005},
    {time: 1700000000, money: -3},
  ];
  expect(chartOf(points)).toMatchObject({
    title: {text: '+1.01$'},
    xAxis: {data: ['14/11', '15/11']},
    series: [{data: ['-3.00', '1.01']}],
  });
});

test('an empty list, which may come as null, is a flat line, a missing one a failure', () => {
  for (const list of [[], null]) {
    expect(chartOf(list)).toMatchObject({title: {text: '0.00$'}, series: [{data: Array(15).fill('0.00')}]});
  }
  expect(() => chartOf(undefined)).toThrow('lacks');
});
