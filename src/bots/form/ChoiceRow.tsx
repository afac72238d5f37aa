import {StyleSheet} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Switch, SwitchSign} from '../../ui/kit/Switch';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';
import type {LabelProps} from './FieldLabel';
import {FormRow} from './FormRow';

interface ChoiceButtonProps {
  /** The key of what a screen reader calls it. */
  label: TextKey;
  /** The choice as it is shown. */
  value: string;
  onPress: () => void;
  /** The key of the text that says why it can't be chosen; a tap shows it. */
  lock?: TextKey;
}

/** A button that shows a choice and opens the sheet or picker to change it. */
export function ChoiceButton({label, value, onPress, lock}: ChoiceButtonProps) {
  const colours = useColours();
  const backgroundColor = lock ? colours.block : colours.background;
  return (
    <Touchable
      aria-label={`${LANAGER_STR(label)}: ${value}`}
      onPress={lock ? () => Toast.show(LANAGER_STR(lock)) : onPress}
      style={[styles.box, {borderColor: colours.input_border, backgroundColor}]}>
      <Text numberOfLines={2} style={[styles.value, {color: lock ? colours.lv2_title : colours.lv1_title}]}>
        {value}
      </Text>
      <Picture source={getImgByName('icon_message_down')} style={styles.arrow} />
    </Touchable>
  );
}

/** A row of a form with a choice at its end. */
export function ChoiceRow({help, ...choice}: LabelProps & ChoiceButtonProps) {
  return (
    <FormRow label={choice.label} help={help}>
      <ChoiceButton {...choice} />
    </FormRow>
  );
}

interface SwitchRowProps extends LabelProps {
  value: boolean;
  onChange: (value: boolean) => void;
  /** As with `ChoiceButton`. */
  lock?: TextKey;
}

export function SwitchRow({label, help, value, onChange, lock}: SwitchRowProps) {
  const name = LANAGER_STR(label);
  return (
    <FormRow label={label} help={help} width="auto">
      {lock ? (
        <Touchable
          role="switch"
          aria-label={name}
          aria-checked={value}
          onPress={() => Toast.show(LANAGER_STR(lock))}
          style={styles.locked}>
          <SwitchSign value={value} />
        </Touchable>
      ) : (
        <Switch aria-label={name} value={value} onValueChange={onChange} />
      )}
    </FormRow>
  );
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: 44,
    borderWidth: 1,
    borderRadius: 8,
    paddingHorizontal: 10,
    gap: 6,
  },
  value: {flex: 1, fontSize: 14, lineHeight: 18, fontWeight: '500'},
  arrow: {width: 14, height: 14},
  locked: {opacity: 0.5},
});
