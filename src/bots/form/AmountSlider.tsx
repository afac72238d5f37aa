import {numberText} from '../../core/helpers/amounts';
import type {TextKey} from '../../i18n/textKey';
import {Slider} from '../../ui/kit/Slider';
import {LANAGER_STR} from '../../i18n/lookup';
import type {NumberField} from '../NumberField';
import {useWatched} from '../../ui/Watched';
import type {Watched} from '../../ui/Watched';

interface AmountSliderProps {
  form: Watched;
  field: NumberField;
  label: TextKey;
  /** Read while drawing: answers and the balance move them. */
  min: number;
  max: number;
  step?: number;
  disabled?: boolean;
  /** False where letting go asks the service nothing: the next question, or the launch, carries the value. */
  commits?: boolean;
}

/** The slider of a typed number: dragging types, letting go commits. */
export function AmountSlider({form, field, label, step = 1, commits = true, ...range}: AmountSliderProps) {
  const value = useWatched(form, () => field.value);
  return (
    <Slider
      {...range}
      step={step}
      label={LANAGER_STR(label)}
      value={value}
      onChange={(next) => field.type(numberText(next))}
      onComplete={commits ? (next) => field.commit(numberText(next)) : undefined}
    />
  );
}
