/*
 * Drives the pickers as a person would, through an OverlayHost: wheels are turned by accessibility
 * actions, and buttons or the back button end the choice. The tests hold when a promise settles,
 * which rows it gives and how a date's day is corrected.
 */
import {act, fireEvent, render, screen} from '@testing-library/react-native';

import {pressBack} from '../overlay/backButton';
import {OverlayHost} from '../overlay/overlayHost';
import {ExPicker} from './ExPicker';
import {ExPickerTimer} from './ExPickerTimer';

jest.mock('../../platform/safeArea', () => ({useSafeAreaInsets: () => ({bottom: 0})}));
jest.useFakeTimers();

/**
 * Finds the wheels from left to right by their role, so an empty list means that no picker is
 * shown.
 */
const wheels = () => screen.getAllByRole('slider');
const push = (wheel: number, actionName = 'increment') =>
  fireEvent(wheels()[wheel], 'accessibilityAction', {nativeEvent: {actionName}});
/**
 * Lets a second pass, more than the 500 ms that limit a wheel's motion, so that it has come to
 * rest.
 */
const turn = (wheel: number) => {
  push(wheel);
  act(() => void jest.advanceTimersByTime(1000));
};

test('a second picker takes the place of the first; only a confirmation settles', async () => {
  render(<OverlayHost />);
  const first = jest.fn();
  const second = jest.fn();
  act(
    () => void ExPicker({pickerData: ['1X', '2X', '3X'], selectedValue: ['1X'], pickerTitleText: 'First'}).then(first),
  );
  act(
    () =>
      void ExPicker({
        pickerData: [
          ['a', 'b'],
          [10, 20],
        ],
        selectedValue: ['b', 10],
      }).then(second),
  );
  expect(screen.queryByText('First')).toBeNull();
  // Moves the second wheel from 10 to 20; the first stays on b, hence the rows 1 and 1.
  turn(1);
  await act(async () => fireEvent.press(screen.getByText('Ok')));
  expect(second).toHaveBeenCalledWith({pickedValue: ['b', 20], pickedIndex: [1, 1]});
  expect(first).not.toHaveBeenCalled();
  expect(screen.queryAllByRole('slider')).toEqual([]);
});

test('the back button closes the wheels once and is free again', async () => {
  render(<OverlayHost />);
  const picked = jest.fn();
  act(() => void ExPicker({pickerData: ['1X', '2X']}).then(picked));
  act(() => expect(pressBack()).toBe(true));
  expect(screen.queryAllByRole('slider')).toEqual([]);
  // Closing has also taken away the back answer, so this press is left for others.
  expect(pressBack()).toBe(false);
  expect(picked).not.toHaveBeenCalled();
});

// April has no 31st, so the first turn reports the number 30 in place of the text. The turn to May
// reads the day from its row again, as the text '30'.
test('date wheels tell every turn, and settle at the first', async () => {
  render(<OverlayHost />);
  const settled = jest.fn();
  const callback = jest.fn();
  const pickerData = [['30', '31'], ['03', '04', '05'], [2024, 2025], ['07'], ['30'], ['00']];
  act(
    () => void ExPickerTimer({pickerData, selectedValue: ['31', '03', 2024, '07', '30', '00'], callback}).then(settled),
  );
  turn(1);
  turn(1);
  await act(async () => {});
  expect(callback.mock.calls.map(([{pickedValue}]) => pickedValue.slice(0, 3))).toEqual([
    [30, 4, 2024],
    ['30', '05', 2024],
  ]);
  expect(settled).toHaveBeenCalledTimes(1);
});

// No time passes between the pushes: the second counts on from the first one's goal, and the row
// is told as the wheel sets off, so 0 becomes 2.
test('a confirmation while the wheel still turns gives the row that it turns to', async () => {
  render(<OverlayHost />);
  const picked = jest.fn();
  act(() => void ExPicker({pickerData: ['1X', '2X', '3X']}).then(picked));
  push(0);
  push(0);
  await act(async () => fireEvent.press(screen.getByText('Ok')));
  expect(picked).toHaveBeenCalledWith({pickedValue: ['3X'], pickedIndex: [2]});
});

// The 29th isn't in February 2025, so the wheel returns to 28 and one step back shows 27. Had its
// goal stayed on 29, that step would end on 28.
test('a day wheel that is turned past the end of the month goes back', () => {
  render(<OverlayHost />);
  const pickerData = [['27', '28', '29', '30', '31'], ['02'], [2025], ['07'], ['30'], ['00']];
  act(() => void ExPickerTimer({pickerData, selectedValue: ['28', '02', 2025, '07', '30', '00']}));
  turn(0);
  push(0, 'decrement');
  expect(wheels()[0].props['aria-valuetext']).toBe('27');
});
