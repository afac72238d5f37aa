import {useState} from 'react';

import {hasDecimals} from '../../core/helpers/amounts';
import {typedNumber} from '../../core/helpers/decimals';
import {checkInvalidVal, valStep} from '../../core/helpers/utils';
import {useLatest} from '../useLatest';
import {isOutOfRange, plainText, stepOf, stepText, writeNumber, type StepRange} from './stepRules';

/**
 * What the stepper tells its owner: "countError" whether the `text` is out of range, "count" a value still being
 * typed, "countEnd" a finished one.
 */
export type StepperEvent =
  {type: 'countError'; value: boolean; text: string} | {type: 'count' | 'countEnd'; value: string};

export interface StepperValue {
  range: StepRange;
  count: number | string;
  /** Whether the field follows later changes of `count`. */
  isRefresh?: boolean;
  /** Its decimals are those of the field; without it, the step's. */
  fixCount?: number | string;
  refreshCall?: (event: StepperEvent) => void;
}

/** The text of a stepper: typed or stepped, checked against the range, and told to the owner. */
export function useStepper({range, count, isRefresh = false, fixCount, refreshCall}: StepperValue) {
  const decimals = valStep(fixCount ?? stepOf(range));
  const [text, setText] = useState(() =>
    typeof count === 'string' || isRefresh ? plainText(count) : writeNumber(count, decimals),
  );
  /** Only what was typed is judged at the end: a value may have left its range without anybody's doing. */
  const [isTyped, setTyped] = useState(false);
  const [followed, setFollowed] = useState(count);
  if (isRefresh && !Object.is(count, followed)) {
    setFollowed(count);
    // Somebody who types gets his own numbers back, and late. They would take "2." for 2, and so 2.5 for 25.
    if (!isTyped) setText(plainText(count));
  }
  const [invalid, setInvalid] = useState(false);
  const owner = useLatest(refreshCall);

  /** Events reach the owner after the input event that caused them. */
  const tell = (event: StepperEvent) => {
    if (refreshCall) setTimeout(() => owner.current?.(event), 0);
  };
  const take = (value: string, type: 'count' | 'countEnd') => {
    const isWrong = isOutOfRange(typedNumber(value), range) || (decimals === 0 && hasDecimals(value));
    setText(value);
    setInvalid(isWrong);
    tell({type: 'countError', value: isWrong, text: value});
    // Some owners keep the text: "100.00" is told as 100.
    if (!isWrong) tell({type, value: decimals === 0 ? value.replace(/\..*/, '') : value});
  };
  return {
    text,
    setText,
    /** Puts a value in the place of what was typed, unless that means the same: "1." may be on its way to 1.5. */
    show(value: number | string) {
      const shown = plainText(value);
      const isSame = isTyped && text !== '' && typedNumber(text) === typedNumber(shown);
      if (!isSame) setText(shown);
      setInvalid(false);
    },
    invalid,
    setInvalid,
    type(typed: string) {
      setTyped(true);
      take(checkInvalidVal(typed), 'count');
    },
    endEditing() {
      if (isTyped) take(text, 'countEnd');
      setTyped(false);
    },
    step: (change: number) => take(stepText(text, change, range, decimals), 'countEnd'),
  };
}

export type Stepper = ReturnType<typeof useStepper>;
