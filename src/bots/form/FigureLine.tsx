import {StyleSheet, View, type StyleProp, type TextStyle} from 'react-native';

import {NO_FIGURE} from '../../core/helpers/decimals';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {AskAgain} from '../../ui/kit/AskAgain';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched, type Watched} from '../../ui/Watched';
import type {AccountBalance} from '../AccountBalance';
import type {RecordKey} from '../recordKeys';
import {Place} from './Place';

interface FigureLineProps {
  form: Watched & {readonly isReady: boolean};
  /** What stands before the figure. */
  name: string;
  /** The figure as it is shown; read again after each change. */
  read: () => string;
  /** Whether the figure warns, such as a balance that doesn't cover the bot. */
  warns?: () => boolean;
  color?: string;
  style?: StyleProp<TextStyle>;
}

/** A figure that follows from the form, at the end of its line. Until the coin's own answer is there it has none. */
export function FigureLine({form, name, read, warns, color, style}: FigureLineProps) {
  const colours = useColours();
  const value = useWatched(form, () => (form.isReady ? read() : NO_FIGURE));
  const isWarning = useWatched(form, () => form.isReady && warns?.() === true);
  const own = isWarning ? colours.textinput_error_color : color;
  return (
    <Text style={[styles.line, {color: own ?? colours.lv2_title}, style]}>
      {name}
      <Text style={[styles.value, {color: own ?? colours.lv1_title}]}>{value}</Text>
    </Text>
  );
}

interface NamedFigureProps extends Omit<FigureLineProps, 'name'> {
  label: TextKey;
  /** The field of the record, where an answer to an edit can change it. */
  shows?: RecordKey;
}

/** "Max Decline: 40.00%"; `label` is the key of the name. */
export function NamedFigure({label, shows, ...line}: NamedFigureProps) {
  const figure = <FigureLine {...line} name={`${LANAGER_STR(label)}: `} />;
  return shows ? <Place shows={shows}>{figure}</Place> : figure;
}

interface AvailableLineProps extends Omit<FigureLineProps, 'name' | 'style'> {
  /** Without a balance of its own, the figure comes with the suggestions. */
  form: FigureLineProps['form'] & {readonly balance?: AccountBalance};
}

/** The account's free balance, over the input that spends it. */
export function AvailableLine({read, warns, ...line}: AvailableLineProps) {
  const {form} = line;
  const {balance} = form;
  const isMissing = useWatched(form, () => form.isReady && balance?.isMissing === true);
  const isKnown = () => balance?.isKnown !== false;
  return (
    <View style={styles.available}>
      {balance && isMissing && <AskAgain onPress={balance.askAgain} />}
      <FigureLine
        {...line}
        name={LANAGER_STR('common_can_use')}
        read={() => (isKnown() ? read() : NO_FIGURE)}
        warns={() => isKnown() && warns?.() === true}
        style={styles.shrinks}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  line: {alignSelf: 'flex-end', fontSize: 13, lineHeight: 18},
  value: {fontWeight: '600'},
  shrinks: {flexShrink: 1},
  available: {flexDirection: 'row', justifyContent: 'flex-end', columnGap: 12, marginTop: 14, marginBottom: -4},
});
