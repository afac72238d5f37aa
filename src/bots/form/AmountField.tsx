import {useState, type ReactNode} from 'react';
import {Pressable, StyleSheet, View} from 'react-native';

import {LANAGER_STR, Toast} from '../../core/registry';
import {Text} from '../../ui/Text';
import {TextInput} from '../../ui/TextInput';
import {useColours} from '../../ui/theme/useColours';
import type {NumberField} from '../NumberField';
import {useWatched} from '../Watched';
import type {Watched} from '../Watched';
import {FieldLabel} from './FieldLabel';
import type {LabelProps} from './FieldLabel';

interface AmountInputProps {
  form: Watched;
  field: NumberField;
  /** What a screen reader calls the input: the key of a text. */
  label: string;
  unit?: string;
  /** Stands before the number: "$". */
  prefix?: string;
  placeholder?: string;
  maxLength?: number;
  /** The key of the text that says why the value can't be edited; a tap shows it. */
  lock?: string;
  /** Takes the place of the value. */
  cover?: string;
  isReadOnly?: boolean;
}

/** The box in which a number is typed. It draws alone at each keystroke. */
export function AmountInput({form, field, label, unit, prefix, placeholder, maxLength, ...guards}: AmountInputProps) {
  const colours = useColours();
  const text = useWatched(form, () => field.text);
  const isWrong = useWatched(form, () => field.isWrong);
  const hint = useWatched(form, () => field.hint);
  const [focused, setFocused] = useState(false);
  const {lock, cover, isReadOnly = false} = guards;
  const isFixed = isReadOnly || lock !== undefined || cover !== undefined;
  const frame = isWrong ? colours.textinput_error_color : focused ? colours.searchfor : colours.input_border;
  const sign = [styles.sign, {color: colours.lv2_title}];
  const box = (
    <View
      style={[
        styles.box,
        {borderColor: frame, backgroundColor: isFixed ? colours.block : colours.background},
        isFixed && styles.untouched,
      ]}>
      {prefix && !cover ? <Text style={sign}>{prefix}</Text> : null}
      <TextInput
        ref={field.input}
        aria-label={LANAGER_STR(label)}
        aria-invalid={isWrong}
        value={cover ?? text}
        editable={!isFixed}
        tabIndex={isFixed ? -1 : 0}
        placeholder={placeholder ?? hint}
        placeholderTextColor={colours.textinput_placeholder_color}
        keyboardType="numeric"
        inputMode="decimal"
        returnKeyType="done"
        autoCorrect={false}
        autoComplete="off"
        maxLength={maxLength}
        onChangeText={field.type}
        onFocus={() => setFocused(true)}
        onBlur={() => {
          setFocused(false);
          field.commit();
        }}
        style={[styles.input, {color: isFixed ? colours.lv2_title : colours.lv1_title}]}
      />
      {unit && !cover ? (
        <Text numberOfLines={1} style={sign}>
          {unit}
        </Text>
      ) : null}
    </View>
  );
  if (!lock) return box;
  return (
    <Pressable role="button" aria-label={LANAGER_STR(label)} onPress={() => Toast.show(LANAGER_STR(lock))}>
      {box}
    </Pressable>
  );
}

interface AmountFieldProps extends AmountInputProps, LabelProps {
  /** Under the label, in place of the range. */
  note?: ReactNode;
}

/** A row of a form: the setting's name at the left, its number at the right, its range under the name. */
export function AmountField({help, note, ...props}: AmountFieldProps) {
  return (
    <View style={styles.row}>
      <View style={styles.names}>
        <FieldLabel label={props.label} help={help} />
        {note ?? (!props.lock && !props.cover && <RangeHint form={props.form} field={props.field} />)}
      </View>
      <View style={styles.value}>
        <AmountInput {...props} />
      </View>
    </View>
  );
}

/** The allowed range, marked once a value leaves it. */
export function RangeHint({form, field}: {form: Watched; field: NumberField}) {
  const colours = useColours();
  const hint = useWatched(form, () => field.hint);
  const isWrong = useWatched(form, () => field.isWrong);
  if (!hint) return null;
  return (
    <Text
      role={isWrong ? 'alert' : undefined}
      style={[styles.hint, {color: isWrong ? colours.textinput_error_color : colours.lv2_title}]}>
      {hint}
    </Text>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', minHeight: 56, gap: 12},
  names: {flex: 1, alignItems: 'flex-start', gap: 2},
  value: {width: 164},
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 44,
    borderWidth: 1,
    borderRadius: 8,
    paddingHorizontal: 10,
    gap: 6,
  },
  untouched: {pointerEvents: 'none'},
  input: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    padding: 0,
    fontSize: 16,
    fontWeight: '600',
    textAlign: 'right',
    outlineStyle: 'solid', outlineColor: 'transparent',
  },
  sign: {fontSize: 13},
  hint: {fontSize: 12},
});
