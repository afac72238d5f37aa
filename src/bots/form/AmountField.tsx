import {StyleSheet} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {Pressable} from '../../ui/kit/Pressable';
import {Toast} from '../../ui/Toast';
import {useWatched} from '../../ui/Watched';
import type {Watched} from '../../ui/Watched';
import type {NumberField} from '../NumberField';
import type {RecordKey} from '../recordKeys';
import type {LabelProps} from './FieldLabel';
import {FormRow} from './FormRow';
import {NumberBox} from './NumberBox';
import type {NumberBoxProps} from './NumberBox';
import {Place} from './Place';

export interface AmountInputProps extends Pick<
  NumberBoxProps,
  'prefix' | 'unit' | 'placeholder' | 'maxLength' | 'buttons' | 'aria-label'
> {
  form: Watched;
  field: NumberField;
  /** What a screen reader calls the input: the key of a text. */
  label: TextKey;
  /** The key of the text that says why the value can't be edited; a tap shows it. */
  lock?: TextKey;
  /** Takes the place of the value. */
  cover?: string;
  /** Its range doesn't stand over it: the row leaves no room for that. */
  isQuiet?: boolean;
}

/** The input of a typed number. It draws alone at each keystroke. */
export function AmountInput({form, field, label, prefix, unit, lock, cover, isQuiet, ...box}: AmountInputProps) {
  const text = useWatched(form, () => field.text);
  const isWrong = useWatched(form, () => field.isWrong);
  const message = useWatched(form, () => (isQuiet ? '' : field.message));
  const hint = useWatched(form, () => field.hint);
  const isWhole = useWatched(form, () => field.isWhole);
  const most = useWatched(form, () => field.most);
  const name = box['aria-label'] ?? LANAGER_STR(label);
  if (lock) {
    return (
      <Place shows={field.rule.keys}>
        <NumberBox
          isFixed
          aria-label={name}
          value={cover ?? text}
          {...(cover ? {isText: true} : {prefix, unit, placeholder: box.placeholder})}
        />
        <Pressable
          role="button"
          aria-label={name}
          onPress={() => Toast.show(LANAGER_STR(lock))}
          style={StyleSheet.absoluteFill}
        />
      </Place>
    );
  }
  return (
    <Place shows={field.rule.keys}>
      <NumberBox
        ref={field.input}
        aria-label={name}
        value={text}
        prefix={prefix}
        unit={unit}
        message={message}
        isWrong={isWrong}
        placeholder={hint}
        inputMode={isWhole ? 'numeric' : 'decimal'}
        most={most}
        onChangeText={field.type}
        onBlur={() => field.commit()}
        {...box}
      />
    </Place>
  );
}

/** A row with a typed number. */
export function AmountField({help, ...input}: AmountInputProps & LabelProps) {
  return (
    <FormRow label={input.label} help={help}>
      <AmountInput {...input} />
    </FormRow>
  );
}

interface FixedFieldProps extends LabelProps, Pick<NumberBoxProps, 'prefix' | 'unit'> {
  form: Watched;
  /** Read again after each change. */
  read: () => string;
  /** The field of the record, where an answer to an edit can change it. */
  shows?: RecordKey;
}

/** A row with a number that follows from the others. */
export function FixedField({form, read, shows, label, help, ...signs}: FixedFieldProps) {
  const value = useWatched(form, read);
  const box = <NumberBox isFixed aria-label={LANAGER_STR(label)} value={value} {...signs} />;
  return (
    <FormRow label={label} help={help}>
      {shows ? <Place shows={shows}>{box}</Place> : box}
    </FormRow>
  );
}
