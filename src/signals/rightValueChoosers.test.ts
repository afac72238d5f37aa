/*
 * Tests the sheets that give a condition row its right value, and the one that sets the joiner
 * between conditions. A mock of the action sheet keeps the configuration in `sheet` and the
 * callback in `finish`. A test opens a sheet, taps rows through `tapRow` and closes it by calling
 * `finish`. Both variables hold the sheet opened last, so a chooser has to run before they are
 * read.
 */
import {showTextKeys} from '../i18n/testing';
import {ActionSheet, type ActionSheetCallback, type ActionSheetConfig} from '../ui/ActionSheet';
import {tapRow} from '../ui/overlay/sheetSelection';
import {showMultiContitionOp} from './conditionSheets';
import {INIT_ROW_VALUES, OpenCloseType, stringSignalID, type ConditionRowValues} from './conditionTree';
import {
  showIndicatorMultiRightValue,
  showIndicatorRightValue,
  showIndicatorRightValueEx,
  type RightValueChoice,
} from './rightValueChoosers';

let sheet: ActionSheetConfig;
let finish: ActionSheetCallback;

beforeEach(() => {
  const words: Record<string, string> = {
    signal_equal: 'Equal ',
    signal_not_equal: 'Not Equal ',
    strategy_trend_dir_0: 'Auto',
    strategy_trend_dir_1: 'Long',
    strategy_trend_dir_2: 'Short',
  };
  // `signal_equal` with Long reads "Equal Long"; a key not listed shows as itself, without
  // `cta_factor_`.
  showTextKeys((key, ...values) => (words[key] ?? key.replace('cta_factor_', '')) + values.join());
  jest.spyOn(ActionSheet, 'showActionSheetWithOptions').mockImplementation((config, callback) => {
    sheet = config;
    finish = callback!;
  });
});

const row = (id: number, childId = 0): ConditionRowValues => ({
  ...INIT_ROW_VALUES,
  leftValue: {...INIT_ROW_VALUES.leftValue, value: id, childId, id: stringSignalID({id, childId})},
});
const told = (choices: RightValueChoice[]) => choices.map(({op, value}) => op + value).join(' ');
const SUPERTREND = row(8);
const MACD = row(2);
const STOP_LOSS = row(5);
const PATTERN = row(1002);

test('a lone row chooses among the sides; the one in force tells nothing', () => {
  const chosen: string[] = [];
  showIndicatorRightValue(SUPERTREND, [SUPERTREND], (choice) => chosen.push(told([choice])));
  expect(sheet.options).toEqual(['Equal Long', 'Equal Short', 'Equal Auto', 'common_cancel']);
  expect(sheet.selectButtonIndex).toBe(2);
  // 2 is the side in force, 3 the cancel row and -1 no row, so only 1, Short, is told.
  for (const index of [2, 3, -1, 1]) finish(index);
  expect(chosen).toEqual(['==1001']);
});

test('an exit row compares with another indicator or, cleared, with the automatic side', () => {
  const chosen: string[] = [];
  // Only MACD gives options, two besides the cancel row: an exit drops the stop loss, and patterns
  // are dropped in either scene.
  const rows = [SUPERTREND, MACD, STOP_LOSS, PATTERN];
  showIndicatorRightValueEx(SUPERTREND, rows, OpenCloseType.CLOSE, (choices) => chosen.push(told(choices)));
  expect(sheet.options).toHaveLength(3);
  // 1 takes "Not Equal" MACD and adds the automatic side, 2 is the cancel row, and -1, a cleared
  // choice, leaves `!=1002` alone.
  for (const index of [1, 2, -1]) finish(index);
  expect(chosen).toEqual(['!=2 !=1002', '!=1002']);
});

const LONG = 'Equal Long';
const SAME = 'Equal UltMACD';

// Each case starts from Long and "Equal UltMACD", and gives the taps, the labels left selected and
// the number of change reports. Taking the side away makes none, as the previous selection is put
// back.
test.each([
  ['another side', ['Equal Short'], ['Equal Short', SAME], 1],
  ['another comparison', ['Not Equal UltMACD'], [LONG, 'Not Equal UltMACD'], 1],
  ['the side away', [LONG], [LONG, SAME], 0],
  ['the indicator away', [SAME], [LONG], 1],
  ['one side after the other', ['Equal Short', 'Equal Auto'], [SAME, 'Equal Auto'], 2],
])('one side and at most one indicator stay after taking %s', (_what, taps, expected, changes) => {
  const reports: string[] = [];
  const edited = {...SUPERTREND, op: '==', rightValue: {...SUPERTREND.rightValue, value: '1000'}};
  const detail = {...edited, rightValue: {...MACD.leftValue, parentId: MACD.leftValue.id}};
  const rows = [edited, MACD, PATTERN];
  showIndicatorMultiRightValue(edited, rows, [detail], OpenCloseType.OPEN, (kind) => reports.push(kind));
  expect(sheet.options).toEqual([SAME, 'Not Equal UltMACD', LONG, 'Equal Short', 'Equal Auto', 'common_cancel']);

  let selection = sheet.selectButtonIndexs!;
  for (const label of taps) {
    selection = tapRow(sheet.options.indexOf(label), selection, sheet.cancelButtonIndex, sheet)!.selection!;
    // The mock never calls `changeData`, so the test does it after each tap.
    sheet.changeData?.(selection);
  }
  expect(selection.map((index) => sheet.options[index]).sort()).toEqual(expected.sort());
  // Two MACD options and three sides put the cancel row at 5.
  finish(5, selection);
  expect(reports).toEqual([...Array(changes).fill('change'), '5']);
});

test('a row that was stored without a side gets one with its next indicator', () => {
  const edited = {...SUPERTREND, op: '==', rightValue: {...MACD.leftValue, parentId: MACD.leftValue.id}};
  showIndicatorMultiRightValue(edited, [edited, MACD], undefined, OpenCloseType.OPEN, () => {});
  // Option 0 alone is selected at first. Tapping 1 leaves no side, so `selectInvalid` gives [4,
  // 1], where 4 is the automatic side.
  const {selection} = tapRow(1, sheet.selectButtonIndexs!, sheet.cancelButtonIndex, sheet)!;
  expect(selection!.map((index) => sheet.options[index])).toEqual(['Equal Auto', 'Not Equal UltMACD']);
});

// An op of 1 is AND, 2 is OR, and -1 is what remains once AND is tapped away. OR and then AND ends
// where it began, so `onChange` isn't called and the expected value is undefined.
test.each([
  [false, ['OR'], {op: 2, priority: false}],
  [true, ['OR'], {op: 2, priority: true}],
  [true, ['OR', 'AND'], undefined],
  [true, ['AND'], {op: -1, priority: true}],
  [true, ['signal_priority'], {op: 1, priority: false}],
  [false, ['signal_priority', 'OR'], {op: 2, priority: true}],
])('a joiner AND with brackets %s, after taps on %j, reports %j', (priority, taps, expected) => {
  const onChange = jest.fn();
  showMultiContitionOp(1, {priority}, onChange);
  let selection = sheet.selectButtonIndexs!;
  for (const label of taps) selection = tapRow(sheet.options.indexOf(label), selection, -1, sheet)!.selection!;
  finish('confirm', selection);
  expect(onChange.mock.lastCall?.[0]).toEqual(expected);
});
