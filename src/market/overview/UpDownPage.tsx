/*
 * Shows how many pairs fall into each band of the day's change, first as a chart and then as rows
 * that open the pairs of their band. One array of counts feeds both, and its index is the band
 * number that changeBands turns into words, ranges and titles. Until the first answer a
 * placeholder stands in for the counts, and a failure replaces the content only while that
 * placeholder is still in use.
 */
import {Fragment} from 'react';
import {StyleSheet, View} from 'react-native';

import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {SvgImg} from '../../ui/images/SvgImg';
import {Touchable} from '../../ui/kit/Touchable';
import {LoadFailure} from '../../ui/lists/LoadFailure';
import {useColourRule} from '../../ui/screenState';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useReading} from '../../ui/useReading';
import type {MarketTabPageProps} from '../marketTabPage';
import {bandTitle, bandWord, rangeTexts} from './changeBands';
import {ChangeChart} from './ChangeChart';
import {changeCounts} from './marketReadings';
import {OverviewPage} from './OverviewPage';

/**
 * One entry for each band: 11 bounds make 12 bands. With 1 in each, all bars are equally high, 200
 * / 12 or about 17. It must stay a single shared array, because the page recognises it by
 * identity.
 */
const UNKNOWN = Array<number>(12).fill(1);

/** How the pairs of the exchange have moved over a day. */
export default function UpDownPage(props: MarketTabPageProps) {
  const {navigation, isShown} = props;
  const colours = useColours();
  // The colours for rise and fall are read from NIM_COMMONMANAGER while drawing, so a new rule
  // shows only with a new render.
  useColourRule();
  const {value: counts = UNKNOWN, ...reading} = useReading(changeCounts, undefined, isShown);
  // Counts from an earlier answer are another array, so they stay on screen when a reload fails.
  const isMissing = reading.hasFailed && counts === UNKNOWN;
  // The target counts its ranges from 1. Band 6 with 40 pairs opens range 7 under the title
  // "Decline0%~-2%(40)".
  const open = (band: number) =>
    navigation.navigate('UpAndDonw', {rangeIndex: band + 1, title: bandTitle(band, counts[band]!)});
  return (
    <OverviewPage {...props} isLoading={reading.isLoading} onReload={reading.reload}>
      {isMissing ? (
        <View style={styles.failure}>
          <LoadFailure onRetry={reading.reload} />
        </View>
      ) : (
        <>
          <ChangeChart counts={counts} />
          <Text style={[styles.heading, {color: colours.lv1_title}]}>{LANAGER_STR('market_rise_fall')}</Text>
          {counts.map((count, band) => (
            <Touchable
              key={band}
              onPress={() => open(band)}
              style={[styles.row, {borderTopColor: colours.assist_line}]}>
              <Text style={[styles.range, {color: colours.lv1_title}]}>
                {`${bandWord(band)} `}
                {rangeTexts(band).map(({text, bound}, place) => (
                  <Fragment key={bound}>
                    {place > 0 && '~'}
                    <Text style={{color: NIM_COMMONMANAGER.getUpDownColor(bound)}}>{text}</Text>
                  </Fragment>
                ))}
              </Text>
              <Text style={{color: colours.lv2_title}}>{count}</Text>
              <SvgImg source="me_icon_right" style={styles.arrow} />
            </Touchable>
          ))}
        </>
      )}
    </OverviewPage>
  );
}

const styles = StyleSheet.create({
  failure: {paddingVertical: 120},
  heading: {marginTop: 24, marginBottom: 8, paddingHorizontal: 15, fontSize: 15, fontWeight: '500'},
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 44,
    marginHorizontal: 15,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  range: {flex: 1, fontSize: 14},
  arrow: {width: 14, height: 14, marginLeft: 6},
});
