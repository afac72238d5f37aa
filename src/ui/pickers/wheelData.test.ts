/*
 * Checks how picked values and wheel rows are matched to each other, with date wheels in both
 * orders and with wheels that depend on one another.
 */
import {rowsOf, wheelsOf, withValidDay} from './wheelData';
import type {PickerData} from './wheelData';

const range = (from: number, to: number) => Array.from({length: to - from + 1}, (_, at) => from + at);
const two = (from: number, to: number) => range(from, to).map((number) => String(number).padStart(2, '0'));
const DAYS = two(1, 31);
const MONTHS = two(1, 12);
const YEARS = range(2021, 2030);
const TIME = [two(0, 23), two(0, 59), two(0, 59)];

// A number is expected where the day was cut, a string where it was left alone: in February 2024
// '31' becomes 29, while '29' stays text.
test.each([
  ['31', '02', 2024, 29],
  ['31', '02', 2025, 28],
  ['29', '02', 2024, '29'],
  ['31', '04', 2025, 30],
  ['31', '03', 2025, '31'],
])('day %s of month %s in %i stands at %s, whichever end holds the year', (day, month, year, expected) => {
  const time = ['07', '30', '00'];
  expect(withValidDay([day, month, year, ...time], [DAYS, MONTHS, YEARS, ...TIME])[0]).toBe(expected);
  expect(withValidDay([year, month, day, ...time], [YEARS, MONTHS, DAYS, ...TIME])[2]).toBe(expected);
});

test('a corrected date keeps the text of its hour, and its numbers find their rows', () => {
  const wheels = [DAYS, MONTHS, YEARS, ...TIME];
  const values = withValidDay(['31', '02', 2024, '07', '05', '00'], wheels);
  expect(values).toEqual([29, 2, 2024, '07', 5, 0]);
  // Rows count from 0, so day 29 stands in row 28, and the number 5 finds the padded '05'.
  expect(rowsOf(wheels, values)).toEqual([28, 1, 3, 7, 5, 0]);
});

test('linked wheels follow the rows before them', () => {
  const data = [{'2024': [{Jan: [1, 2]}, {Feb: [3]}]}, {'2025': [{Mar: [4, 5]}]}] as PickerData;
  // Row 0 opens 2024 and row 1 in it is Feb, so the last wheel holds just 3.
  expect(wheelsOf(data, [0, 1])).toEqual([['2024', '2025'], ['Jan', 'Feb'], [3]]);
  expect(rowsOf(data, ['2025', 'Mar', 5])).toEqual([1, 0, 1]);
});
