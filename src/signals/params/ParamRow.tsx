import {useLayoutEffect, useRef, type ReactNode} from 'react';

import {LANAGER_STR} from '../../i18n/lookup';
import {
  OrderCountInput,
  type OrderCountInputProps,
  type StepperEvent,
  type StepperHandle,
} from '../../ui/ParameterStepper';
import {Switch} from '../../ui/kit/Switch';
import {Touchable} from '../../ui/kit/Touchable';
import {Toast} from '../../ui/Toast';
import {useLatest} from '../../ui/useLatest';
import type {IndicatorParams} from '../factors';
import type {ParamsForm, ParamsInputs} from './ParamsForm';
import {catalogueText} from './paramTexts';
import {LabelledRow} from './rowParts';

/** What every kind of row is given. */
export interface RowProps {
  form: ParamsForm;
  inputs: ParamsInputs;
  param: IndicatorParams;
  value: unknown;
}

/** A parameter's name with its help, and its control. */
export const ParamRow = ({form, param, children}: Pick<RowProps, 'form' | 'param'> & {children?: ReactNode}) => (
  <LabelledRow label={form.labelOf(param)} help={catalogueText(`${form.keyOf(param)}_desc`, '')}>
    {children}
  </LabelledRow>
);

interface ParamInputProps extends Pick<RowProps, 'form' | 'param'>, Partial<Omit<OrderCountInputProps, 'ref'>> {
  text: string;
  /** Of an entry in a list. */
  index?: number;
  /** An accepted text; `isFinished` at the end of typing and after a step. */
  onAccept: (text: string, isFinished: boolean) => void;
}

/** A number of the form. It keeps what was typed until the form asks for its values to be shown again. */
export function ParamInput({form, param, text, index, onAccept, isRead = false, ...more}: ParamInputProps) {
  const inputKey = `${form.keyOf(param)}${index ?? ''}`;
  const input = useRef<StepperHandle>(null);
  const isLocked = isRead || form.isLocked;
  const held = useLatest(text);
  useLayoutEffect(() => {
    const refused = form.refused.get(inputKey);
    input.current?.show(refused ?? held.current);
    input.current?.setIsValid(refused !== undefined);
  }, [form, form.revision, inputKey, held]);
  // An input that gets locked drops a refused text, which nobody could correct.
  useLayoutEffect(() => {
    form.hold(inputKey, input.current ?? undefined);
    return () => form.hold(inputKey, undefined);
  }, [form, inputKey, isLocked]);
  useLayoutEffect(() => {
    if (isLocked) input.current?.show(text);
  }, [isLocked, text]);

  const take = (event: StepperEvent) => {
    // An emptied input isn't 0, also where 0 is in its range.
    if (event.type === 'countError') form.judge(inputKey, event.text, event.value || event.text === '');
    else if (event.value !== '') onAccept(event.value, event.type === 'countEnd');
  };
  const tellLock = () => {
    const {isFollow, isRead: isReadOnly} = form.inputs;
    if (isFollow || isReadOnly) Toast.show(LANAGER_STR(isFollow ? 'follow_bot_noedit' : 'signal_bind_bot_noedit'));
  };
  return (
    <OrderCountInput
      ref={input}
      aria-label={form.labelOf(param)}
      range={form.rangeOf(param)}
      count={text}
      isRead={isLocked}
      showControlBtns={!isLocked}
      isAiParameters={Boolean(param.autoAiParameters && form.inputs.aiParameters)}
      refreshCall={take}
      onContainerPress={tellLock}
      {...more}
    />
  );
}

interface ParamSwitchProps {
  form: ParamsForm;
  label: string;
  value: boolean;
  onChange: (value: boolean) => void;
}

export function ParamSwitch({form, label, value, onChange}: ParamSwitchProps) {
  if (!form.isLocked) return <Switch aria-label={label} value={value} onValueChange={onChange} />;
  // A disabled switch hears no tap, and a follower is to be told why.
  return (
    <Touchable role="none" accessible={false} tabIndex={-1} activeOpacity={1} onPress={() => form.mayEdit()}>
      <Switch aria-label={label} value={value} disabled style={{pointerEvents: 'none'}} />
    </Touchable>
  );
}
