/*
 * Draws the spread of the day's changes as bars, and below them a strip and two totals that set
 * falls against rises. The counts arrive with the largest rise first; they are split at RISES,
 * drawn in that order and reversed at the end. Nothing is kept between renders, so the parent's
 * next render brings new counts and colours.
 */
import {StyleSheet, View} from 'react-native';

import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {Text} from '../../ui/Text';
import {barLabel, isRise, RISES, sumOf} from './changeBands';

/** The height of a bar that held every pair. */
const BAR_SPACE = 200;

/** How many pairs stand in each band of the day's change, the largest fall on the left. */
export function ChangeChart({counts}: {counts: number[]}) {
  const rise = {color: NIM_COMMONMANAGER.getUpDownColor(1)};
  const fall = {color: NIM_COMMONMANAGER.getUpDownColor(-1)};
  const total = sumOf(counts);
  // Bands 0 to 5 are the rises, so the falls are whatever remains of the total.
  const rises = sumOf(counts.slice(0, RISES));
  const falls = total - rises;
  // With 40 pairs in all, a band of 10 gets a bar 10 / 40 * 200 = 50 high. A total of 0 draws no
  // bars, as 0 / 0 would give NaN for a height. The reversal comes after the mapping because
  // colour, label and key depend on the band's own number.
  return (
    <View style={styles.box}>
      <View style={styles.bars}>
        {counts
          .map((count, band) => {
            const {color} = isRise(band) ? rise : fall;
            return (
              <View key={band} style={styles.place}>
                {total > 0 && (
                  <>
                    <Text style={[styles.small, {color}]}>{count}</Text>
                    <View style={[styles.bar, {backgroundColor: color, height: (count / total) * BAR_SPACE}]} />
                    <Text style={[styles.small, {color}]}>{barLabel(band)}</Text>
                  </>
                )}
              </View>
            );
          })
          .reverse()}
      </View>
      <View style={styles.ratio}>
        <View style={{flex: falls, backgroundColor: fall.color}} />
        <View style={{flex: rises, backgroundColor: rise.color}} />
      </View>
      <View style={styles.totals}>
        <Text style={[styles.total, fall]}>{`${LANAGER_STR('market_fall')} ${falls}`}</Text>
        <Text style={[styles.total, rise]}>{`${LANAGER_STR('market_rise')} ${rises}`}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {paddingHorizontal: 15, paddingTop: 16},
  bars: {flexDirection: 'row', alignItems: 'flex-end', minHeight: 80},
  place: {flex: 1, alignItems: 'center'},
  bar: {width: 10, marginVertical: 3, borderTopLeftRadius: 2, borderTopRightRadius: 2},
  small: {fontSize: 9, lineHeight: 12},
  ratio: {flexDirection: 'row', height: 10, marginTop: 14, borderRadius: 5, overflow: 'hidden'},
  totals: {flexDirection: 'row', justifyContent: 'space-between', marginTop: 6},
  total: {fontSize: 13, fontWeight: '500'},
});
