import {StyleSheet, View} from 'react-native';

import {FutureSideType} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import type {FuturesTerms} from './FuturesTerms';

const CHOSEN_COLOUR = {
  [FutureSideType.UP]: 'mode_bgcolor',
  [FutureSideType.DOWN]: 'mode2_bgcolor',
  [FutureSideType.UPDOWN]: 'searchfor',
} as const;

const sideName = (side: FutureSideType): string => LANAGER_STR(`trade_future_side_${side}`);

/** A pair's name that is too long for its button breaks between the coins, not inside one. */
const breakingAtSlash = (label: string): string => label.replace('/', '/\u200B');

interface SideButtonsProps {
  terms: FuturesTerms;
  /** A button's label, and a smaller line under it. Without it a button names its side. */
  textsOf?: (side: FutureSideType) => [label: string, note?: string];
}

/** Long, Short and, where the exchange allows it, Hedge. A running bot keeps its side, and gets no buttons. */
export function SideButtons({terms, textsOf = (side) => [sideName(side)]}: SideButtonsProps) {
  const {form} = terms;
  const colours = useColours();
  const chosen = useWatched(form, () => form.record.side);
  // Binding a key, with the form still open, can bring another exchange.
  useWatched(form, () => terms.sides.length);
  if (form.isEdit) return null;
  return (
    <View role="radiogroup" style={styles.row}>
      {terms.sides.map((side) => {
        const isChosen = side === chosen;
        const [label, note] = textsOf(side);
        const color = isChosen ? colours.secondary : colours.lv2_title;
        return (
          <Touchable
            key={side}
            role="radio"
            aria-checked={isChosen}
            onPress={() => terms.updateFutureSide(side)}
            style={[styles.button, {backgroundColor: colours[isChosen ? CHOSEN_COLOUR[side] : 'block']}]}>
            <Text numberOfLines={2} style={[styles.label, note ? styles.overNote : null, {color}]}>
              {breakingAtSlash(label)}
            </Text>
            {note ? <Text style={[styles.note, {color}]}>{note}</Text> : null}
          </Touchable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', gap: 8, marginTop: 12},
  button: {flex: 1, minHeight: 44, borderRadius: 8, alignItems: 'center', justifyContent: 'center', padding: 4},
  label: {fontSize: 14, fontWeight: '600', textAlign: 'center'},
  overNote: {fontSize: 12},
  note: {fontSize: 11, textAlign: 'center'},
});
