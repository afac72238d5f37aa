import {useEffect, useRef} from 'react';
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Touchable} from '../../ui/kit/Touchable';
import {TextInput} from '../../ui/TextInput';
import {useColours} from '../../ui/theme/useColours';
import type {NumberField} from '../NumberField';
import {useWatched} from '../Watched';
import type {Watched} from '../Watched';
import {RangeHint} from './AmountField';
import {FieldLabel} from './FieldLabel';
import type {LabelProps} from './FieldLabel';

interface StepperFieldProps extends LabelProps {
  form: Watched;
  field: NumberField;
  maxLength?: number;
}

/** Several taps are one edit: it is committed when no further one comes. */
const PAUSE = 600;

/** A whole number between a minus and a plus button. */
export function StepperField({form, field, label, help, maxLength = 3}: StepperFieldProps) {
  const colours = useColours();
  const text = useWatched(form, () => field.text);
  const isWrong = useWatched(form, () => field.isWrong);
  const commit = useCommitAfterPause(field);
  const step = (change: number) => {
    const next = (Number.isFinite(field.value) ? field.value : 0) + change;
    if (!field.accepts(next)) return;
    field.type(String(next));
    commit();
  };
  const button = (icon: 'minus' | 'plus', change: number) => (
    <Touchable
      aria-label={`${LANAGER_STR(label)} ${change > 0 ? '+' : '−'}1`}
      onPress={() => step(change)}
      style={[styles.button, {backgroundColor: colours.block}]}>
      <Picture source={getImgByName(icon)} style={styles.icon} />
    </Touchable>
  );
  return (
    <View style={styles.row}>
      <View style={styles.names}>
        <FieldLabel label={label} help={help} />
        <RangeHint form={form} field={field} />
      </View>
      <View style={[styles.box, {borderColor: isWrong ? colours.textinput_error_color : colours.input_border}]}>
        {button('minus', -1)}
        <TextInput
          ref={field.input}
          aria-label={LANAGER_STR(label)}
          aria-invalid={isWrong}
          value={text}
          keyboardType="number-pad"
          inputMode="numeric"
          returnKeyType="done"
          autoComplete="off"
          maxLength={maxLength}
          onChangeText={field.type}
          onBlur={() => field.commit()}
          style={[styles.input, {color: colours.lv1_title}]}
        />
        {button('plus', 1)}
      </View>
    </View>
  );
}

function useCommitAfterPause(field: NumberField): () => void {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  return () => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => field.commit(), PAUSE);
  };
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', minHeight: 56, gap: 12},
  names: {flex: 1, alignItems: 'flex-start', gap: 2},
  box: {flexDirection: 'row', width: 164, height: 44, borderWidth: 1, borderRadius: 8, overflow: 'hidden'},
  button: {width: 44, alignItems: 'center', justifyContent: 'center'},
  icon: {width: 16, height: 16},
  input: {flex: 1, minWidth: 0, padding: 0, fontSize: 16, fontWeight: '600', textAlign: 'center', outlineStyle: 'solid', outlineColor: 'transparent'},
});
