/*
 * Shows the leverage and its maximum, and opens the picker. A picked level goes through
 * `FuturesTerms`, which checks it and changes the form; the watched values then bring it back into
 * this row.
 */
import {StyleSheet} from 'react-native';

import {NO_FIGURE} from '../../core/helpers/decimals';
import {LANAGER_STR} from '../../i18n/lookup';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {ChoiceRow} from '../form/ChoiceRow';
import {MESSAGE_HEIGHT} from '../form/NumberBox';
import {Place} from '../form/Place';
import type {FuturesTerms} from './FuturesTerms';

/** The leverage, under the highest that the coin allows. Nothing where it can't be chosen. */
export function LeverageRow({terms}: {terms: FuturesTerms}) {
  const {form} = terms;
  const colours = useColours();
  const isOffered = useWatched(form, () => terms.offersLeverage);
  const leverage = useWatched(form, () => form.record.leverage);
  // `leverageMax` holds a default of 20 before any answer, which must not pass for the coin's own
  // limit, so a form that isn't ready shows `NO_FIGURE`.
  const most = useWatched(form, () => (form.isReady ? `${terms.leverageMax}X` : NO_FIGURE));
  // This has to stay below the hooks, which React needs in the same order at each render.
  if (!isOffered) return null;
  return (
    <Place shows="leverage">
      <Text style={[styles.most, {color: colours.lv2_title}]}>
        {LANAGER_STR('trade_bot_leverage_maximum')} {most}
      </Text>
      <ChoiceRow
        label="trade_bot_leverage_adjust"
        help="trade_bot_leverage_desc"
        value={`${leverage}X`}
        onPress={terms.showLevagePick}
      />
    </Place>
  );
}

const styles = StyleSheet.create({
  // Uses the space that the row keeps free for a message.
  most: {textAlign: 'right', fontSize: 11, lineHeight: MESSAGE_HEIGHT, marginBottom: -MESSAGE_HEIGHT},
});
