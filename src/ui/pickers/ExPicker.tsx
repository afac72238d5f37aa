import {Keyboard} from 'react-native';

import {onAccountChange} from '../../core/accountGuard';
import {LANAGER_STR} from '../../i18n/lookup';
import {registerBackAnswer, removeBackAnswer} from '../overlay/backAnswer';
import {showOverlay} from '../overlay/overlayHost';
import type {OverlayHandle} from '../overlay/overlayHost';
import {WheelPanel} from './WheelPanel';
import type {WheelPanelProps} from './WheelPanel';
import type {PickedRows, PickerData, WheelValue} from './wheelData';

export type {PickedRows, PickerData, WheelValue};

interface ExPickerOptions {
  pickerData: PickerData;
  /** The value shown at the start on each wheel. */
  selectedValue?: WheelValue[];
  pickerTitleText?: string;
  /** Whether the wheels wrap around; without it, longer ones do. */
  isLoop?: boolean;
}

/** One picker shows at a time. */
let shown: OverlayHandle | undefined;

/** Takes the picker off the screen. Its promise stays as it is. */
export function hidePicker() {
  if (!shown) return;
  shown.remove();
  shown = undefined;
  removeBackAnswer();
}

onAccountChange(hidePicker);

/** Opens wheels in place of those that are shown. The back button cancels them. */
export function showWheels(panel: Omit<WheelPanelProps, 'loop' | 'onCancel'> & {loop?: boolean}) {
  hidePicker();
  Keyboard.dismiss();
  shown = showOverlay(<WheelPanel {...panel} loop={panel.loop ?? panel.data.length > 4} onCancel={hidePicker} />);
  registerBackAnswer(hidePicker);
}

/** Lets the user pick one value on each wheel. Stays pending when the picker is closed without a confirmation. */
export function ExPicker({pickerData, selectedValue, pickerTitleText, isLoop}: ExPickerOptions): Promise<PickedRows> {
  return new Promise((resolve) =>
    showWheels({
      data: pickerData,
      selectedValue,
      title: pickerTitleText,
      loop: isLoop,
      confirmText: LANAGER_STR('common_ok'),
      cancelText: LANAGER_STR('common_cancel'),
      onConfirm(picked) {
        hidePicker();
        resolve(picked);
      },
    }),
  );
}
