import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {Switch} from '../../ui/kit/Switch';
import {useWatched} from '../../ui/Watched';
import type {BotForm} from '../BotForm';
import {FieldLabel} from './FieldLabel';

interface AISwitchProps {
  form: BotForm;
  /** The key of the text that says what the service sets for this family. */
  help: TextKey;
  onChange: (isAI: boolean) => void;
}

/** AI Mode, for the heading of the parameters. A followed bot has none. */
export function AISwitch({form, help, onChange}: AISwitchProps) {
  const isAI = useWatched(form, () => form.isAI);
  if (form.isFollow) return null;
  return (
    <View style={styles.row}>
      <FieldLabel label="my_set_space_future_smart" help={help} />
      <Switch aria-label={LANAGER_STR('my_set_space_future_smart')} value={isAI} onValueChange={onChange} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: 16, flexShrink: 1},
});
