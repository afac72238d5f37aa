import {hidePicker, showWheels} from './ExPicker';
import type {PickedRows, WheelValue} from './ExPicker';
import {withValidDay} from './wheelData';

interface ExPickerTimerOptions {
  /** Day, month, year (or year, month, day), hour, minute and second. */
  pickerData: WheelValue[][];
  selectedValue: WheelValue[];
  pickerTitleText?: string;
  /** Gets every change of a wheel, the first one too. */
  callback?: (picked: PickedRows) => void;
}

/**
 * Wheels for a date and a time, without buttons: every turn counts. The promise resolves at the first one.
 * A day that the month doesn't have moves to its last day.
 */
export function ExPickerTimer({
  pickerData,
  selectedValue,
  pickerTitleText,
  callback,
}: ExPickerTimerOptions): Promise<PickedRows> {
  return new Promise((resolve) =>
    showWheels({
      data: pickerData,
      selectedValue,
      title: pickerTitleText,
      confirmText: '',
      cancelText: '',
      onConfirm(picked) {
        hidePicker();
        resolve(picked);
      },
      onSelect({pickedValue, pickedIndex}) {
        const values = withValidDay(pickedValue, pickerData);
        const picked = {pickedValue: values, pickedIndex};
        resolve(picked);
        callback?.(picked);
        return values === pickedValue ? undefined : values;
      },
    }),
  );
}
