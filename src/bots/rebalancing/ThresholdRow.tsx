/*
 * Shows the form's threshold as a row that opens a picker, and writes the picked percentage back
 * through form.change.
 */
import {numberText} from '../../core/helpers/amounts';
import {ExPicker} from '../../ui/pickers/ExPicker';
import {useWatched} from '../../ui/Watched';
import {ChoiceRow} from '../form/ChoiceRow';
import type {RebalancingController} from './RebalancingController';

/** In percent. */
const THRESHOLDS = [0.25, 0.5, 0.75, ...Array.from({length: 20}, (_, index) => index + 1)];

/** How far a weight may drift before the bot trades back. */
export function ThresholdRow({form}: {form: RebalancingController}) {
  // Has to read like the picker's entries, such as "0.5%", or the current value isn't found among
  // them.
  const value = useWatched(form, () => `${numberText(form.record.threshold)}%`);
  const pick = async () => {
    const pickerData = THRESHOLDS.map((threshold) => `${threshold}%`);
    const {pickedIndex} = await ExPicker({pickerData, selectedValue: [value], isLoop: false});
    // Without a picked index this looks up place -1, gets undefined, and the record stays as it
    // is.
    const threshold = THRESHOLDS[pickedIndex[0] ?? -1];
    if (threshold) form.change({threshold});
  };
  // A cover set by the form is shown in place of the value.
  return (
    <ChoiceRow
      label="trade_rebalancing_threshold"
      help="trade_rebalancing_threshold_help"
      value={form.cover ?? value}
      lock={form.lock}
      onPress={() => void pick()}
    />
  );
}
