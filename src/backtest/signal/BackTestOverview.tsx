/*
 * Lays out the overview of a back-test: the next run's settings on top, and under them one of
 * three bodies. While the controller gives no result, a prompt to run takes the place of the
 * figures; a result with orders fills the summary, the chart and the statistics; one without
 * orders shows the empty notice. Settings are read from the controller through useWatched and
 * changed through its methods, so no copy of them is kept here. A tap on an order in the chart
 * goes up through orderClick, which the parent answers by changing tabs.
 */
import {useEffect, useMemo, useRef, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {NO_FIGURE} from '../../core/helpers/decimals';
import {wp} from '../../core/helpers/screen';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {UtilTime} from '../../core/helpers/UtilTime';
import {useAppSelector} from '../../core/store/hooks';
import {getSymbolUnit} from '../../core/store/slices/common';
import {LANAGER_STR, textOr} from '../../i18n/lookup';
import {selectTimeArr, signalPeriodArr} from '../../model/signals/indicatorTables';
import type {SignalBackTestSimulate} from '../../signals/backTestResult';
import {ActionSheet} from '../../ui/ActionSheet';
import type {ChartHandle} from '../../ui/charts/ChartView';
import {ScrollView} from '../../ui/kit/ScrollView';
import {Touchable} from '../../ui/kit/Touchable';
import {NoData} from '../../ui/lists/NoData';
import {launchPopup} from '../../ui/overlay/launchPopup';
import {useColourRule} from '../../ui/screenState';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';
import {useLatest} from '../../ui/useLatest';
import {useWatched} from '../../ui/Watched';
import {PairChooser} from '../result/PairChooser';
import {ResultChart} from '../result/ResultChart';
import {StatisticsTable} from '../result/StatisticsTable';
import {SummaryGrid} from '../result/SummaryGrid';
import {chartOption} from './chartOption';
import {FeeChange} from './FeeChange';
import {SeparateLine} from './SeparateLine';
import type {SignalBackTestController} from './SignalBackTestController';
import {performance, summary} from './statistics';
import {Untested} from './Untested';

interface OverviewProps {
  test: SignalBackTestController;
  /** Opens the list of pairs. */
  choose: () => void;
  /** Opens the orders at the one of this number. */
  orderClick: (order: number) => void;
  /**
   * True while the overview is the selected tab. The chart starts afresh each time this turns
   * true.
   */
  isShown: boolean;
}

/** The figures and the chart of the last result, under the settings that it is of. */
export function BackTestOverview({test, choose, orderClick, isShown}: OverviewProps) {
  const colours = useColours();
  // Undefined as soon as the pair, the period or the fee differs from what was tested, and back
  // again when the old settings are restored, since the controller compares the settings and keeps
  // the result.
  const result = useWatched(test, () => test.result);
  return (
    <ScrollView
      style={{backgroundColor: colours.background}}
      contentContainerStyle={styles.page}
      showsVerticalScrollIndicator={false}>
      <Settings test={test} result={result} choose={choose} />
      {!result ? (
        <Untested test={test} />
      ) : result.orders.length > 0 ? (
        <>
          <SeparateLine opacity={1} />
          <SummaryGrid figures={summary(result)} mark="line" />
          <SeparateLine />
          <Chart result={result} orderClick={orderClick} isShown={isShown} />
          <SeparateLine />
          <StatisticsTable rows={performance(result)} mark="line" />
        </>
      ) : (
        <NoData marginTop={60} />
      )}
    </ScrollView>
  );
}

/** The days and hours that the service really tested. */
function getRealBackTestTime({startTime, endTime}: SignalBackTestSimulate): string {
  // Both times are in seconds, and a begun hour is dropped. A span of 266400 s is 74 hours, which
  // gives 3 days and 2 hours.
  const hours = Math.floor((endTime - startTime) / 3600);
  // A count of zero gives an empty array, which the spread below drops: 48 hours reads as 2 days
  // with no hours after it. A span under one hour leaves an empty string.
  const part = (count: number, unit: 'date_day2' | 'timer_hour') =>
    count > 0 ? [`${count} ${LANAGER_STR(unit)}`] : [];
  return [...part(Math.floor(hours / 24), 'date_day2'), ...part(hours % 24, 'timer_hour')].join(' ');
}

/**
 * A time of zero or less counts as missing and shows the placeholder, not a day in 1970.
 */
const dayOf = (seconds: number) => (seconds > 0 ? UtilTime.getDayStrByTimeNum(seconds, 1000, '/') : NO_FIGURE);

/** A sheet of values, of which the current one is marked. */
function choose<Value>(
  values: readonly Value[],
  current: Value,
  label: (value: Value) => string,
  done: (value: Value) => void,
) {
  // The cancel button comes after the values, so its index equals their count. With four values
  // they take 0 to 3 and cancel is 4. indexOf gives -1 for a current value that isn't in the list.
  ActionSheet.showActionSheetWithOptions(
    {
      options: [...values.map(label), LANAGER_STR('common_cancel')],
      cancelButtonIndex: values.length,
      selectButtonIndex: values.indexOf(current),
    },
    (index: unknown) => {
      // Cancel's index lies just past the end of the values, so the lookup gives undefined and
      // `done` isn't called. The test is against undefined so that a value such as 0 or an empty
      // string would still count as chosen.
      const value = values[index as number];
      if (value !== undefined) done(value);
    },
  );
}

/**
 * For 30 the key is `backtest_30day`, and "30" goes along as the alternative text.
 */
const daysText = (days: number) => textOr(`backtest_${days}day`, String(days));

const periodText = (period: string) => textOr(`period_${period}`, period);

interface SettingsProps {
  test: SignalBackTestController;
  /** Nothing before these settings have been tested. */
  result: SignalBackTestSimulate | undefined;
  /**
   * Opens the list of pairs. Settings takes it under the name choosePair, because `choose` in this
   * module is the function that opens a sheet.
   */
  choose: () => void;
}

/** The pair, the candle period, the length and the fee of the next run. */
function Settings({test, result, choose: choosePair}: SettingsProps) {
  const unit = useAppSelector(getSymbolUnit);
  // Drops the quote currency for display: BTCUSDT becomes BTC. The controller keeps the full
  // symbol.
  const coin = useWatched(test, () => test.symbol).replace('USDT', '');
  const KPeroid = useWatched(test, () => test.period);
  const exFeeRate = useWatched(test, () => test.exFeeRate);
  // The length isn't among the settings that the controller compares. Another choice therefore
  // leaves the present result and its dates on show until the next run; this number appears while
  // there is no result.
  const backTestDays = useWatched(test, () => test.backTestDays);

  // With hidden parameters the period can be neither changed nor read: the press ends in a toast,
  // and the label below is replaced too.
  const showKPeroidPick = () => {
    if (test.isHideParams) Toast.show(LANAGER_STR('follow_bot_noedit'));
    else choose<string>(signalPeriodArr, KPeroid, periodText, test._handelKPeroid);
  };
  const shownPeriod = test.isHideParams ? LANAGER_STR('follow_param_unpublic') : periodText(KPeroid);
  const showTimeSelector = () => choose<number>(selectTimeArr, test.backTestDays, daysText, test.handleTimeSelected);
  // The popup gets the rate of the moment it is opened and edits a copy. It closes first, and then
  // the new rate goes to the controller, which withdraws the result if the rate differs in value
  // from the tested one.
  const onFeePress = () =>
    void launchPopup((close) => (
      <FeeChange
        exFeeRate={exFeeRate}
        onRequestClose={close}
        onBackTest={(rate) => {
          close();
          test.changeFee(rate);
        }}
      />
    ));

  return (
    <View style={styles.settings}>
      <View style={styles.line}>
        <PairChooser coin={coin} unit={unit} onPress={choosePair} />
        <Setting isEnd onPress={showKPeroidPick}>{`${LANAGER_STR('kline_period')}: ${shownPeriod}`}</Setting>
      </View>
      <View style={styles.line}>
        <Setting
          onPress={showTimeSelector}
          below={result && `(${LANAGER_STR('actual_backtest_time')} ${getRealBackTestTime(result)})`}>
          {result ? `${dayOf(result.startTime)}-${dayOf(result.endTime)}` : daysText(backTestDays)}
        </Setting>
        <Setting isEnd onPress={onFeePress}>
          {`${LANAGER_STR('exchange_fees')}: ${UtilsEx.roundToFixed(exFeeRate, 2)}%`}
        </Setting>
      </View>
    </View>
  );
}

interface SettingProps {
  onPress: () => void;
  isEnd?: boolean;
  /** A second line in small type. */
  below?: string;
  children: ReactNode;
}

function Setting({onPress, isEnd, below, children}: SettingProps) {
  const colours = useColours();
  return (
    <Touchable onPress={onPress} style={[styles.setting, isEnd && styles.end]}>
      <Text style={[styles.settingText, isEnd && styles.endText, {color: colours.lv1_title}]}>{children}</Text>
      {below && <Text style={[styles.small, {color: colours.lv2_title}]}>{below}</Text>}
    </Touchable>
  );
}

function Chart({
  result,
  orderClick,
  isShown,
}: {result: SignalBackTestSimulate} & Pick<OverviewProps, 'orderClick' | 'isShown'>) {
  const colours = useColours();
  const rule = useColourRule();
  const chart = useRef<ChartHandle>(null);
  // The colours of rises and falls are read inside.
  // oxlint-disable-next-line react-hooks/exhaustive-deps
  const option = useMemo(() => chartOption(result, colours), [result, colours, rule]);
  // Lets the effect below read the newest option without depending on it. Were `option` a
  // dependency, a mere change of colours would also clear the chart and throw away the window that
  // the user had moved to.
  const latest = useLatest(option);
  // A new result, and every return to this tab, begins without a tooltip and at the first window.
  useEffect(() => {
    // Nothing is done on a hidden tab. The effect runs again when isShown turns true and then uses
    // the option of that time.
    if (!isShown) return;
    void chart.current?.getInstance('clear');
    chart.current?.setNewOption(latest.current);
  }, [isShown, result, latest]);
  // The chart's messages are untyped and may be empty, hence the fallback to an empty object.
  // Messages with another name are ignored. The order's number is converted, so "12" reaches
  // orderClick as 12.
  const tooltipEvent = (data: unknown) => {
    const {name, value} = (data ?? {}) as {name?: string; value?: string};
    if (name === 'ORDER_CLICK') orderClick(Number(value));
  };
  return (
    <ResultChart
      ref={chart}
      option={option}
      width={wp(100)}
      profitLabel="backtest_order_surplus"
      barColour={colours.primary}
      tooltipEvent={tooltipEvent}
    />
  );
}

/**
 * `setting` may shrink, so that two long texts in one line share the width and wrap instead of
 * pushing each other out.
 */
const styles = StyleSheet.create({
  page: {padding: 16, paddingTop: 8},
  settings: {gap: 8},
  line: {flexDirection: 'row', alignItems: 'flex-start', justifyContent: 'space-between', gap: 12},
  setting: {flexShrink: 1},
  end: {alignItems: 'flex-end'},
  endText: {textAlign: 'right'},
  settingText: {fontSize: 14, fontWeight: 'bold', textDecorationLine: 'underline'},
  small: {fontSize: 10, lineHeight: 14},
});
