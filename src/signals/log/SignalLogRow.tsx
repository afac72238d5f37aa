/*
 * Draws one log entry as a tappable block with a separate button below it that unfolds the
 * details. The row keeps no state: whether it is unfolded or marked comes in through the props,
 * and both taps are reported to the owner. The wording comes from `entryTexts`, and the same small
 * helper draws the fixed figures and the unfolded ones. The component is memoised, so it is drawn
 * again when a prop changes identity or the theme does.
 */
import {memo} from 'react';
import {StyleSheet, View} from 'react-native';

import {UtilsEx} from '../../core/helpers/UtilsEx';
import {LANAGER_STR} from '../../i18n/lookup';
import {symbolName} from '../../market/list/priceTexts';
import type {SignalLogEntry} from '../../model/signals/SignalLogEntry';
import {CoinLogo} from '../../ui/images/CoinLogo';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Tag} from '../../ui/kit/Tag';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {chipGround} from '../../ui/theme/colours';
import {useColours} from '../../ui/theme/useColours';
import {detailsOf, exchangeText, timeText, typeText, type Detail} from './entryTexts';

interface SignalLogRowProps {
  entry: SignalLogEntry;
  /** The name of the factor that fired; empty while the catalogue doesn't tell it. */
  factor: string;
  /**
   * Shifts the time shown, not the entry: with "UTC+8", a `createdAt` of 1717243200 reads
   * 2024-06-01 20:00.
   */
  timeZone: string;
  /** The entry that a notification was about. */
  isMarked: boolean;
  detailVisible: boolean;
  onOpenDetail: (id: number) => void;
  /**
   * Should keep its identity between drawings, or `memo` saves nothing. `SignalLog.onItemPress`
   * does, being created once for each log.
   */
  onPress: (entry: SignalLogEntry) => void;
}

/** One entry of the log. A tap opens its signal; "More" unfolds the settings that it fired with. */
export const SignalLogRow = memo(function SignalLogRow(props: SignalLogRowProps) {
  const {entry, factor, timeZone, isMarked, detailVisible} = props;
  const colours = useColours();
  const coin = symbolName(entry.symbol);
  const strong = {color: isMarked ? colours.secondary : colours.lv1_title};
  // On the marked ground, labels and values share one colour; elsewhere the labels are fainter
  // than the values.
  const weak = isMarked ? strong : {color: colours.lv2_title};
  // Also serves as a callback of `map`, where the label is the key, so the two labels of a pair
  // must differ.
  const figure = ({label, value}: Detail) => (
    <Text key={label} style={[styles.text, weak]}>
      {`${LANAGER_STR(label)}: `}
      <Text style={[styles.text, strong]}>{value}</Text>
    </Text>
  );
  // A folded entry gets an empty list, which yields no pairs, so the lines below need no condition
  // of their own.
  const details = detailVisible ? detailsOf(entry) : [];
  // The unfolding button is a sibling of the entry's touchable, not a child, so a tap on it
  // doesn't open the signal as well. The unfolded details do lie inside the entry, and a tap on
  // them opens it.
  return (
    <View style={isMarked && {backgroundColor: colours.primary}}>
      <Touchable aria-selected={isMarked || undefined} onPress={() => props.onPress(entry)} style={styles.entry}>
        <View style={styles.head}>
          <CoinLogo coin={coin} size={20} />
          <Text style={[styles.coin, strong]}>{coin}</Text>
          <Text numberOfLines={1} style={[styles.factor, strong]}>
            {factor}
          </Text>
          <Text style={[styles.text, weak]}>{timeText(entry, timeZone)}</Text>
        </View>
        <View style={styles.line}>
          {figure({label: 'signal_type', value: typeText(entry, factor)})}
          {figure({label: 'backtest_order_price', value: `$${UtilsEx.transferToNumber(entry.p)}`})}
        </View>
        <View style={styles.line}>
          {figure({label: 'my_feedback_exchange', value: exchangeText(entry)})}
          {figure({label: 'indicator_signal_yield', value: `${entry.yield}%`})}
        </View>
        {detailVisible && factor !== '' && (
          <View style={styles.line}>
            <Tag text={factor} {...strong} backgroundColor={chipGround(colours)} />
          </View>
        )}
        {inPairs(details).map((pair) => (
          <View key={pair[0].label} style={styles.line}>
            {pair.map(figure)}
          </View>
        ))}
      </Touchable>
      <Touchable aria-expanded={detailVisible} onPress={() => props.onOpenDetail(entry.id)} style={styles.more}>
        <Text style={[styles.text, weak]}>{LANAGER_STR('backtest_result')}</Text>
        <Picture source={getImgByName('icon_message_down')} style={[styles.arrow, detailVisible && styles.turned]} />
      </Touchable>
    </View>
  );
});

/**
 * An odd place yields an empty array, which `flatMap` drops. An even one yields its pair inside a
 * further array, as `flatMap` removes one level. Seven details become three pairs and a last group
 * of one, so `pair[0]` exists in each group.
 */
const inPairs = (details: Detail[]) =>
  details.flatMap((_, place) => (place % 2 ? [] : [details.slice(place, place + 2)]));

/**
 * `factor` takes the width that the coin and the time leave, and its single line is cut when the
 * name is longer.
 */
const styles = StyleSheet.create({
  entry: {paddingHorizontal: 16, paddingTop: 14, gap: 8},
  head: {flexDirection: 'row', alignItems: 'center', gap: 6},
  coin: {fontSize: 15, fontWeight: 'bold'},
  factor: {flex: 1, fontSize: 13},
  line: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 12, rowGap: 8},
  text: {fontSize: 12, lineHeight: 17},
  more: {alignSelf: 'flex-end', flexDirection: 'row', alignItems: 'center', gap: 2, height: 36, paddingHorizontal: 16},
  arrow: {width: 14, height: 14},
  turned: {transform: [{rotate: '180deg'}]},
});
