/*
 * Tests the action sheet in two steps: first the rule for what a tap does to a selection, as a
 * plain function, then the sheet on screen with faked timers. There the helpers open a sheet or
 * tap a row and let 300 ms pass, so the callback can be checked after the animations.
 */
import {act, fireEvent, screen} from '@testing-library/react-native';

import {ActionSheet, type ActionSheetConfig} from './ActionSheet';
import {tapRow, type TapOutcome} from './overlay/sheetSelection';
import {back, pass, renderOverlays} from './testing';

/**
 * The list of selected indexes, even an empty one, is what makes a sheet one of several
 * selections; the single cases leave it out.
 */
const several = (config: Partial<ActionSheetConfig> = {}): ActionSheetConfig => ({
  options: [],
  selectButtonIndexs: [],
  ...config,
});

// Columns are the tapped row, the selection before, the settings and the outcome, with row 9 as
// cancel. Two may stay by default, so tapping 2 with [0, 1] drops the oldest and gives [1, 2].
// Closing with -1 means cleared, and undefined means that nothing changes.
test.each<[string, number, number[], ActionSheetConfig, TapOutcome]>([
  ['a row of a single selection ends the sheet', 1, [0], {options: []}, {close: 1}],
  ['so does the selected row', 1, [1], {options: []}, {close: 1}],
  ['which is cleared when none has to stay', 1, [1], {options: [], minSelect: 0}, {close: -1}],
  ['the cancel row reports the selection', 9, [1], several(), {close: 9, selection: [1]}],
  ['a third row pushes out the first selected', 2, [0, 1], several(), {selection: [1, 2]}],
  ['three may stay', 2, [0, 1], several({maxSelect: 3}), {selection: [0, 1, 2]}],
  ['or only one', 2, [0, 1], several({maxSelect: 1}), {selection: [2]}],
  ['a selected row is taken off', 0, [0, 1], several(), {selection: [1]}],
  ['but not the last one', 0, [0], several(), undefined],
  ['the caller may give another selection', 2, [0], several({selectInvalid: () => [1, NaN, 2]}), {selection: [1, 2]}],
  ['or let it be', 2, [0], several({selectInvalid: () => false}), {selection: [0, 2]}],
])('%s', (_, index, selected, config, outcome) => {
  expect(tapRow(index, selected, 9, config)).toEqual(outcome);
});

describe('on screen', () => {
  beforeEach(() => {
    jest.useFakeTimers();
    renderOverlays();
  });

  const open = async (config: Partial<ActionSheetConfig> = {}) => {
    const callback = jest.fn();
    act(() => ActionSheet.showActionSheetWithOptions({options: ['Camera', 'Gallery', 'Close'], ...config}, callback));
    await pass(300);
    return callback;
  };
  const tap = async (text: string) => {
    fireEvent.press(screen.getByText(text));
    await pass(300);
  };

  test('one sheet at a time; its result comes when the next one may open', async () => {
    const first = await open({cancelButtonIndex: 2});
    // Asked for while the first is still up, so it is dropped, not queued: its callback never
    // runs.
    const dropped = await open({options: ['Other']});
    expect(screen.queryByText('Other')).toBeNull();
    await tap('Gallery');
    expect(first.mock.calls).toEqual([[1, undefined]]);
    expect(dropped).not.toHaveBeenCalled();
    expect(screen.queryByText('Gallery')).toBeNull();
  });

  test('the back button reports the cancel row, and nothing without one', async () => {
    const withCancel = await open({cancelButtonIndex: 2, selectButtonIndex: 0});
    back();
    await pass(300);
    expect(withCancel.mock.calls).toEqual([[2, [0]]]);
    const without = await open();
    back();
    await pass(300);
    expect(without).not.toHaveBeenCalled();
    expect(screen.queryByText('Camera')).toBeNull();
  });

  test('a tab shows its rows, keeps the selection and moves the cancel row to the end', async () => {
    const callback = await open({
      cancelButtonIndex: 2,
      selectButtonIndexs: [1],
      menuGroup: ['In', 'Out'],
      // Four rows replace three, so cancel moves from index 2 to 3, while the selection stays [1].
      // The other tab gets null, yet the four rows are there after both taps.
      getMenuOptionsData: (tab) => (tab === 1 ? ['Profit', 'Loss', 'Time', 'Leave'] : null),
    });
    await tap('Out');
    await tap('In');
    expect(screen.queryByText('Camera')).toBeNull();
    await tap('Leave');
    expect(callback.mock.calls).toEqual([[3, [1]]]);
  });
});
