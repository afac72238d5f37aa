import {StyleSheet, View} from 'react-native';

import {TradeStrategyState} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {Radio} from '../../ui/kit/Radio';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import type {BotForm} from '../BotForm';
import {FieldLabel} from './FieldLabel';
import type {LabelProps} from './FieldLabel';

type RadioChoice<T> = readonly [value: T, name: TextKey];

interface RadioRowProps<T> extends LabelProps {
  choices: readonly RadioChoice<T>[];
  isChosen: (value: T) => boolean;
  onChoose: (value: T) => void;
}

/** A setting with a few choices, all in sight. Where they don't fit beside its name they stand under it. */
export function RadioRow<T>({label, help, ...radios}: RadioRowProps<T>) {
  return (
    <View style={styles.row}>
      <FieldLabel label={label} help={help} />
      <Radios label={label} {...radios} />
    </View>
  );
}

/** The choices alone, for a row with a name of its own. */
export function Radios<T>({label, choices, isChosen, onChoose}: Omit<RadioRowProps<T>, 'help'>) {
  const colours = useColours();
  return (
    <View role="radiogroup" aria-label={LANAGER_STR(label)} style={styles.choices}>
      {choices.map(([value, name]) => {
        const isOn = isChosen(value);
        return (
          <Radio
            key={name}
            status={isOn ? 'checked' : 'unchecked'}
            color={colours.searchfor}
            onPress={() => onChoose(value)}
            style={styles.choice}>
            <Text style={[styles.name, {color: isOn ? colours.searchfor : colours.lv2_title}]}>
              {LANAGER_STR(name)}
            </Text>
          </Radio>
        );
      })}
    </View>
  );
}

export const RUNNING_MODES = [
  [TradeStrategyState.Loop, 'trade_bot_state_1'],
  [TradeStrategyState.Signal, 'trade_bot_state_2'],
] as const;

/** Whether the bot begins anew after a take-profit, or stops. The choice asks the service nothing. */
export function RunningModeRow({form}: {form: BotForm}) {
  const chosen = useWatched(form, () => form.record.state);
  return (
    <RadioRow
      label="trade_bot_state"
      help="trade_bot_state_desc"
      choices={RUNNING_MODES}
      isChosen={(state) => state === chosen}
      onChoose={(state) => form.change({state})}
    />
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12, paddingTop: 12},
  choices: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    columnGap: 12,
    flexGrow: 1,
    flexShrink: 1,
  },
  // Puts the ring before the name.
  choice: {flexDirection: 'row-reverse', gap: 5},
  name: {fontSize: 13},
});
