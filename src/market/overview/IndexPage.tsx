/*
 * Shows the mood index with its history, the traded volume and a heat map of coins, all as charts
 * in one scrolling column. Two readings feed it: the analysis gives the index and the volume, the
 * turnover gives the tiles. Each is drawn or fails by itself, but a retry or a pull asks for both.
 * The option builders turn the readings into chart options at each render, and OverviewPage deals
 * with scrolling, refreshing and the calls to the surrounding screen.
 */
import {StyleSheet, View} from 'react-native';

import {viewportWidth} from '../../core/helpers/screen';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import type {ChartHandle} from '../../ui/charts/ChartView';
import {PageChart} from '../../ui/charts/PageChart';
import {SvgImg} from '../../ui/images/SvgImg';
import {Touchable} from '../../ui/kit/Touchable';
import {LoadFailure} from '../../ui/lists/LoadFailure';
import {openGuidePage} from '../../ui/openGuidePage';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useReading} from '../../ui/useReading';
import type {MarketTabPageProps} from '../marketTabPage';
import {LEGEND} from './heatTiles';
import {
  bandNames,
  changeRate,
  fearGreedOptionNim,
  parseFluctuateOption,
  parseQuotaOption,
  turnoverHeatOption,
} from './indexCharts';
import {indexAnalysis, turnover} from './marketReadings';
import {OverviewPage} from './OverviewPage';

/** Hands the picture of the heat map to the share sheet. Only the chart itself can draw what lies in its page. */
export async function catching_24h_turnover_heat_Pic(map: ChartHandle): Promise<void> {
  // The chart answers with a data URL such as "data:image/png;base64,iVBO...", while sharePic gets
  // only the part after the comma.
  const picture = await map.getInstance('getDataURL', {type: 'png'});
  const [, base64] = String(picture).split('base64,');
  // An answer without "base64,", such as undefined turned into text, leaves no second part, and
  // then nothing is shared.
  if (base64) await NIM_COMMONMANAGER.sharePic(base64);
}

/**
 * The address of the guide is looked up at the tap, not when the module loads.
 */
const openGuide = () => openGuidePage('market_index_fluctuate_title', NIM_COMMONMANAGER.guideDocs('fearAndGreed'));

/** The state of the crypto market as a whole: its mood, its volume, and the coins by size and change. */
export default function IndexPage(props: MarketTabPageProps) {
  const colours = useColours();
  const analysis = useReading(indexAnalysis, undefined, props.isShown);
  const coins = useReading(turnover, undefined, props.isShown);
  // Both failure notices call this too, so a retry under the heat map also renews the analysis.
  const reload = () => {
    analysis.reload();
    coins.reload();
  };
  // Until the first answer both histories are empty. The charts are drawn all the same: the gauge
  // stands at 0 and the curves run flat over 30 days.
  const {fluctuate = [], quota = []} = analysis.value ?? {};
  // Both the sign and the colour of the line under the volume come from this one number. A fall
  // brings its own minus, so only a rise needs a "+" put before it.
  const rate = changeRate(quota);
  const small = {color: colours.lv3_title};
  // On Home the page scrolls as one with the header, so a chart must not take the drag for itself.
  const charts = {scrollEnabled: props.isScrollEnabled};
  // A failure notice appears only while there is no value: after a failed reload the earlier
  // charts stay. The spinner of a pull follows the analysis alone, so the map may still be loading
  // when it goes. The heat map lies outside the first condition and shows even if the analysis
  // failed. Its box keeps a height of 300 with or without tiles, so the legend below doesn't jump
  // when they arrive.
  return (
    <OverviewPage {...props} isLoading={analysis.isLoading} onReload={reload}>
      {analysis.hasFailed && !analysis.value ? (
        <View style={styles.failure}>
          <LoadFailure onRetry={reload} />
        </View>
      ) : (
        <>
          <Touchable onPress={openGuide} style={styles.title}>
            <Text style={[styles.heading, {color: colours.lv1_title}]}>
              {LANAGER_STR('market_index_fluctuate_title')}
            </Text>
            <SvgImg source="description" style={styles.info} />
          </Touchable>
          <View style={styles.gauge}>
            <PageChart
              {...charts}
              option={fearGreedOptionNim(fluctuate, colours)}
              formatterVariable={bandNames()}
              width={viewportWidth - 30}
              height={260}
            />
          </View>
          <View style={styles.history}>
            <PageChart
              {...charts}
              option={parseFluctuateOption(fluctuate, colours)}
              width={viewportWidth}
              height={300}
            />
          </View>
          <Text style={[styles.tips, styles.historyTips, small]}>{LANAGER_STR('market_index_tips')}</Text>
          <Divider />
          <Heading text="market_index_quota_title" />
          <Text style={[styles.volume, {color: colours.lv1_title}]}>
            {`$${NIM_COMMONMANAGER.getUnitConvert(quota[0]?.v ?? 0)}`}
          </Text>
          <Text style={[styles.rate, {color: NIM_COMMONMANAGER.getUpDownColor(rate)}]}>
            {`${rate > 0 ? '+' : ''}${UtilsEx.roundToFixed(rate, 2)}%(${LANAGER_STR('common_today')})`}
          </Text>
          <View style={styles.quota}>
            <PageChart {...charts} option={parseQuotaOption(quota, colours)} width={viewportWidth} height={300} />
          </View>
        </>
      )}
      <Divider />
      <Heading text="24h_turnover_heat" />
      <View style={styles.map}>
        {coins.hasFailed && !coins.value && <LoadFailure onRetry={reload} />}
        {coins.value && coins.value.tiles.length > 0 && (
          <PageChart {...charts} option={turnoverHeatOption(coins.value.tiles)} height={300} themeName="dark" />
        )}
      </View>
      <View style={styles.legend}>
        {LEGEND.map(({step, color}) => (
          <View key={step} style={[styles.step, {backgroundColor: color}]}>
            <Text style={[styles.stepText, {color: colours.secondary}]}>{`${step}%`}</Text>
          </View>
        ))}
      </View>
      <Text style={[styles.tips, small]}>{LANAGER_STR('24h_turnover_heat_tips')}</Text>
    </OverviewPage>
  );
}

const Divider = () => <View style={[styles.divider, {backgroundColor: useColours().upmode_downmode_color}]} />;

/**
 * Takes the key of a text, not the text itself, so that it is looked up at each render.
 */
const Heading = ({text}: {text: TextKey}) => (
  <Text style={[styles.heading, styles.below, {color: useColours().lv1_title}]}>{LANAGER_STR(text)}</Text>
);

/**
 * The volume chart is 30 wider and 30 higher than the box `quota`, which cuts off the surplus.
 * parseQuotaOption leaves 45 free on the right, so 15 of that remain in view and the curve isn't
 * cut. A change to one of these sizes needs a look at the others.
 */
const styles = StyleSheet.create({
  failure: {paddingVertical: 120},
  title: {flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', minHeight: 44, paddingHorizontal: 15},
  heading: {fontSize: 16, fontWeight: '500'},
  below: {paddingHorizontal: 15, paddingTop: 16},
  info: {width: 16, height: 16, marginLeft: 6},
  gauge: {alignItems: 'center'},
  // The gauge is a half circle: the history begins in the empty half.
  history: {marginTop: -134},
  tips: {paddingHorizontal: 15, fontSize: 11, lineHeight: 15},
  historyTips: {marginTop: -30, marginBottom: 14},
  divider: {height: 8},
  volume: {marginTop: 18, textAlign: 'center', fontSize: 24, fontWeight: '600'},
  rate: {marginTop: 4, textAlign: 'center', fontSize: 13},
  quota: {height: 270, width: viewportWidth - 30, marginHorizontal: 15, marginBottom: 14, overflow: 'hidden'},
  map: {height: 300, marginTop: 12, justifyContent: 'center'},
  legend: {flexDirection: 'row', marginTop: 8, marginBottom: 10, marginHorizontal: 15},
  step: {flex: 1, height: 16, alignItems: 'center', justifyContent: 'center'},
  stepText: {fontSize: 10, lineHeight: 14},
});
