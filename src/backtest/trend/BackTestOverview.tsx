/*
 * Draws the overview page of a trend back-test around one shared TrendTest. The parts watch the
 * test and are drawn again when its result, parameters, pair or period change; what the user picks
 * goes back to the same test, which decides about a new run. The settings bar stands outside the
 * condition on the result, so pair and period can still be changed when there is nothing to show.
 * Everything below it needs at least one entry in backtesOders.
 */
import {useMemo, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {wp} from '../../core/helpers/screen';
import {UtilTimeEx} from '../../core/helpers/UtilTimeEx';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {useAppSelector} from '../../core/store/hooks';
import {getSymbolUnit} from '../../core/store/slices/common';
import {StrategyWindowType} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import {ServerInterfaceManager} from '../../net/ServerInterfaceManager';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Rule} from '../../ui/kit/Rule';
import {ScrollView} from '../../ui/kit/ScrollView';
import {Touchable} from '../../ui/kit/Touchable';
import {NoData} from '../../ui/lists/NoData';
import {launchPopup} from '../../ui/overlay/launchPopup';
import {hidePicker} from '../../ui/pickers/ExPicker';
import {useColourRule} from '../../ui/screenState';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {PairChooser} from '../result/PairChooser';
import {ResultChart} from '../result/ResultChart';
import {StatisticsTable} from '../result/StatisticsTable';
import {SummaryGrid} from '../result/SummaryGrid';
import {TradeBackTestState} from '../TradeBackTestState';
import {BackTestSelectTime} from './BackTestSelectTime';
import {chartOption} from './chartOption';
import {Parameters} from './Parameters';
import {performance, summary} from './statistics';
import type {TrendResult, TrendTest} from './TrendTest';

/**
 * Shared by the page and its settings bar, which passes choose on to the pair chooser.
 */
interface OverviewProps {
  test: TrendTest;
  /** Opens the list of pairs. */
  choose: () => void;
}

/** The figures, the chart and the parameters of a trend strategy's back-test. */
export function BackTestOverview({test, choose}: OverviewProps) {
  const colours = useColours();
  // Result and parameters are watched separately, because either can be replaced without the
  // other.
  const result = useWatched(test, () => test.result);
  const backTestParms = useWatched(test, () => test.backTestParms);
  return (
    <View style={[styles.screen, {backgroundColor: colours.background}]}>
      <Settings test={test} choose={choose} />
      <Rule />
      {result.backtesOders.length > 0 ? (
        <ScrollView contentContainerStyle={styles.page} showsVerticalScrollIndicator={false}>
          <Range test={test} />
          <SummaryGrid figures={summary(result.basic)} mark="icon" />
          <Statistics result={result} />
          <Chart result={result} />
          <Parameters info={test.info} backTestParms={backTestParms} />
        </ScrollView>
      ) : (
        <NoData marginTop={60} />
      )}
    </View>
  );
}

/** The pair and the candle period. A running bot keeps its pair. */
function Settings({test, choose}: OverviewProps) {
  const colours = useColours();
  const unit = useAppSelector(getSymbolUnit);
  const symbol = useWatched(test, () => test.symbolName);
  const KPeroid = useWatched(test, () => test.KPeroid);
  // Closes a picker that is still open before showing the next one. The handler is handed over as
  // a bare reference, so _handelKPeroid has to work without being called on the test.
  const showKPeroidPick = () => {
    hidePicker();
    NIM_COMMONMANAGER.showKPeroidPick(new TradeBackTestState().showKPeroidArr, KPeroid, test._handelKPeroid);
  };
  // When a running bot is edited, an empty view takes the place of the pair chooser. Without it
  // the period would be the only child, and space-between would move it to the left edge.
  return (
    <View style={styles.settings}>
      {test.backTestParms.windowType === StrategyWindowType.EDIT ? (
        <View />
      ) : (
        <PairChooser coin={symbol.replace('USDT', '')} unit={unit} onPress={choose} />
      )}
      <Touchable onPress={showKPeroidPick}>
        <Text style={[styles.link, {color: colours.lv1_title}]}>{`${LANAGER_STR('range')}: ${KPeroid}`}</Text>
      </Touchable>
    </View>
  );
}

/** The tested range. A tap picks another. */
function Range({test}: {test: TrendTest}) {
  const {lv1_title} = useColours();
  // Either end falls back to 0 while the parameters lack it. The simulate and kline records
  // themselves have to be there, as nothing guards against their absence.
  const {startTime = 0, endTime = 0} = useWatched(test, () => test.backTestParms).simulate.kline;
  const zone = ServerInterfaceManager.ins.TimeZone;
  // The dialog receives the popup's own close function as cancel, so leaving it starts no test.
  const pick = () =>
    void launchPopup((close) => (
      <BackTestSelectTime
        startTime={TradeBackTestState.backtestStartTime}
        cancel={close}
        confirm={(...range) => {
          // Closes the dialog first and then passes on start, end and fault in the order in which
          // confirm got them. A faulty range is not held back here: testRange gets the fault along
          // with it and has to deal with it.
          close();
          test.testRange(...range);
        }}
      />
    ));
  return (
    <Touchable onPress={pick} style={styles.range}>
      <Text style={[styles.link, styles.small, {color: lv1_title}]}>
        {`${UtilTimeEx.showUTCTimeStr(startTime, zone)} - ${UtilTimeEx.showUTCTimeStr(endTime, zone)}(${zone})`}
      </Text>
    </Touchable>
  );
}

/**
 * The table starts folded, and its rows are worked out only while it is open. The state outlives a
 * new result as long as this part stays mounted; a result without entries in backtesOders removes
 * it, and the table is folded again afterwards.
 */
function Statistics({result}: {result: TrendResult}) {
  const {lv2_title} = useColours();
  const [showResult, setShowResult] = useState(false);
  return (
    <View>
      <Touchable aria-expanded={showResult} onPress={() => setShowResult(!showResult)} style={styles.more}>
        <Text style={[styles.small, {color: lv2_title}]}>{LANAGER_STR('backtest_result')}</Text>
        <Picture source={getImgByName(showResult ? 'icon_message_up' : 'icon_message_down')} style={styles.arrow} />
      </Touchable>
      {showResult && <StatisticsTable rows={performance(result.perf)} mark="icon" />}
    </View>
  );
}

/**
 * The option is kept between draws, so the chart gets the same object until the result, the
 * theme's colours or the colour rule changes. The rule is watched only for that purpose and is not
 * passed on.
 */
function Chart({result}: {result: TrendResult}) {
  const colours = useColours();
  const rule = useColourRule();
  // The colours of rises and falls are read inside.
  // oxlint-disable-next-line react-hooks/exhaustive-deps
  const option = useMemo(() => chartOption(result, colours), [result, colours, rule]);
  return (
    <ResultChart option={option} width={wp(94)} profitLabel="backtes_drofit" barColour={colours.backtest_bgcolor} />
  );
}

/**
 * Range and fold-out button place themselves at the right edge with alignSelf, while the other
 * parts of the page take its full width.
 */
const styles = StyleSheet.create({
  screen: {flex: 1},
  settings: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    minHeight: 44,
    paddingHorizontal: 16,
  },
  link: {fontSize: 14, fontWeight: 'bold', textDecorationLine: 'underline'},
  small: {fontSize: 12},
  page: {paddingHorizontal: 16, paddingBottom: 24, gap: 12},
  range: {alignSelf: 'flex-end', paddingTop: 12},
  more: {alignSelf: 'flex-end', flexDirection: 'row', alignItems: 'center', gap: 4, paddingVertical: 6},
  arrow: {width: 13, height: 10},
});
