/*
 * Draws the chart's settings as a group of chart types, a switch for the volume and two grids of
 * studies. The choice itself lives in `useKLineSet`: a press calls its `setChartType` or
 * `toggleStudy`, which reports through `onChange`, and the buttons are then drawn again from
 * `chosen`.
 */
import {StyleSheet} from 'react-native';

import type {CandlestickSet} from '../../core/store/slices/candlestick';
import {CANDLESTICK_ADVANCED_INDICATORS, CANDLESTICK_BASIC_INDICATORS} from '../../core/tables/markets';
import {CANDLESTICK_CHARTTYPE} from '../../core/tables/markets';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {SwitchSign} from '../../ui/kit/Switch';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import type {StudyLevel} from '../protocol/messages';
import {Choices, PanelFrame} from './panelParts';
import {useKLineSet} from './useKLineSet';

interface KLineSetPanelProps {
  /** Without `apply` the settings are to be saved, with it to be shown on the chart. */
  onChange: (settings: CandlestickSet, apply: boolean) => void;
  /**
   * Nothing is undone by this: each change has been reported for saving by then.
   */
  onCancel: () => void;
}

/**
 * The volume has a level and a switch of its own. Left among the basic studies, it would also get
 * a button there and be stored as the basic one.
 */
const {VOLUME, ...BASIC} = CANDLESTICK_BASIC_INDICATORS;

/** The other buttons are labelled with their keys in the tables of studies. */
const LABELS: Record<string, string | undefined> = {ICHIMOKU: 'Ichimoku', STOCHASTICRSI: 'StochRSI'};

/**
 * `as const` keeps each text a literal key instead of widening it to `string`.
 */
const CHART_TYPES = [
  ['kline_type_candles', CANDLESTICK_CHARTTYPE.CANDLESTICKLINE],
  ['line', CANDLESTICK_CHARTTYPE.TIMELINE],
] as const;

function Heading({text}: {text: TextKey}) {
  const {lv1_title} = useColours();
  return <Text style={[styles.heading, {color: lv1_title}]}>{LANAGER_STR(text)}</Text>;
}

/** Candles or a line, the volume, and one basic and one advanced study. */
export function KLineSetPanel({onChange, onCancel}: KLineSetPanelProps) {
  const {chosen, setChartType, toggleStudy} = useKLineSet(onChange);
  const types = CHART_TYPES.map(([text, type]) => ({
    label: LANAGER_STR(text),
    isSelected: chosen.chartType === type,
    // A press on the current type is ignored, whereas a press on the current study turns it off.
    onPress: () => setChartType(type),
  }));
  // A table's key gives the label and its value the study's name, which is what is compared and
  // stored: the button "RSI" stands for "Connors RSI".
  const studies = (level: StudyLevel, names: Record<string, string>) =>
    Object.entries(names).map(([key, name]) => ({
      label: LABELS[key] ?? key,
      isSelected: chosen[level] === name,
      onPress: () => toggleStudy(level, name),
    }));
  // An empty name is how a level without a study is stored.
  const hasVolume = chosen.volume !== '';
  return (
    <PanelFrame onCancel={onCancel}>
      <Heading text="chart_type" />
      <Choices choices={types} columns={2} />
      <Touchable
        role="switch"
        aria-checked={hasVolume}
        onPress={() => toggleStudy('volume', VOLUME)}
        style={styles.volume}>
        <Heading text="kline_volum" />
        <SwitchSign value={hasVolume} />
      </Touchable>
      <Heading text="basic_indicators" />
      <Choices choices={studies('basic', BASIC)} columns={3} />
      <Heading text="advanced_indicators" />
      <Choices choices={studies('advanced', CANDLESTICK_ADVANCED_INDICATORS)} columns={4} />
    </PanelFrame>
  );
}

const styles = StyleSheet.create({
  heading: {fontSize: 15, fontWeight: '600', marginVertical: 3},
  volume: {minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
});
