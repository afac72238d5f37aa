/*
 * Draws the block above an upright chart: a row of selectors, the last price, and a lower part
 * whose content depends on the crosshair. What it shows is watched on `kLine` and its parts, while
 * taps leave through the callbacks, `choices` or the symbol menu. It keeps nothing itself but the
 * handle of that menu.
 */
import {useRef} from 'react';
import {StyleSheet, View, type TextStyle} from 'react-native';

import {viewportWidth} from '../../core/helpers/screen';
import {exchangeName} from '../../i18n/names';
import {SlideSymbolsMenu, type SlideSymbolsHandle} from '../../market/choosers/SlideSymbolsMenu';
import {Glyph} from '../../ui/kit/Glyph';
import {Touchable} from '../../ui/kit/Touchable';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {kindName, type ChartChoices} from '../settings/useKlineChart';
import {FigureColumns, LastPrice, useCandleFigures, useDayFigures, useDisplayPair, type OfChart} from './figures';
import {IntervalTabs} from './IntervalTabs';
import {PictureButton} from './PictureButton';

interface PortraitHeaderProps extends OfChart {
  navigation: ScreenNavigation;
  choices: ChartChoices;
  onMore: () => void;
  onSettings: () => void;
  /** The tab has neither of these two. */
  onBack?: () => void;
  onTurn?: () => void;
}

/**
 * The back button, 44 wide round a 20-point picture, brings 12 points of room at its left. Without
 * `onBack` the title row takes the side inset instead.
 */
export function PortraitHeader({kLine, navigation, choices, onBack, onMore, onSettings, onTurn}: PortraitHeaderProps) {
  // Null until the menu at the end of the tree has mounted; the `?.` at the press lets an earlier
  // tap do nothing.
  const chooseSymbols = useRef<SlideSymbolsHandle>(null);
  const pair = useDisplayPair(kLine);
  const exchange = useWatched(kLine, () => kLine.exchangeName);
  const kind = useWatched(kLine, () => kLine.symbolKind);
  // While this is true the interval bar is unmounted too, so its tabs and the settings button come
  // back only when the crosshair goes.
  const showsCandle = useWatched(kLine.crosshair, (crosshair) => crosshair.isShowOHLC());
  return (
    <View>
      <View style={[styles.title, !onBack && styles.inset]}>
        {onBack && <PictureButton picture="goback" size={20} label="common_back" onPress={onBack} />}
        <Selector text={pair} style={styles.pair} onPress={() => chooseSymbols.current?.__choose()} />
        <Selector text={exchangeName(exchange)} style={styles.exchange} onPress={choices.__chooseExchange} />
        <Selector text={kindName(kind)} style={styles.kind} onPress={choices.__chooseSymbolKind} />
      </View>
      <View style={[styles.inset, styles.price]}>
        <LastPrice kLine={kLine} changeSize={14} />
      </View>
      <View style={styles.lower}>
        {showsCandle ? (
          <CandleBox kLine={kLine} />
        ) : (
          <>
            <DayBox kLine={kLine} />
            <View style={styles.intervals}>
              <IntervalTabs kLine={kLine} onMore={onMore} />
              <View style={styles.space} />
              <PictureButton picture="kline_indra" size={16} label="chart_settings" onPress={onSettings} />
              {onTurn && <PictureButton picture="zoomOut" size={16} label="kline_landscape" onPress={onTurn} />}
            </View>
          </>
        )}
      </View>
      <SlideSymbolsMenu
        ref={chooseSymbols}
        navigation={navigation}
        selectedSymbol={kLine.symbol}
        onMenuItemSelected={kLine.onMenuItemSelected}
      />
    </View>
  );
}

/**
 * Both the selector and its text may shrink, so a long pair is cut to one line instead of pushing
 * its neighbours out. The theme colour stands last in the array and wins over one in `style`.
 */
function Selector({text, style, onPress}: {text: string; style: TextStyle; onPress: () => void}) {
  const {lv1_title, lv3_title} = useColours();
  return (
    <Touchable onPress={onPress} style={styles.selector}>
      <Text numberOfLines={1} style={[styles.selected, style, {color: lv1_title}]}>
        {text}
      </Text>
      <Glyph name="menu-down" size={14} color={lv3_title} />
    </Touchable>
  );
}

/**
 * Each inner array is one column, read from top to bottom.
 */
function DayBox({kLine}: OfChart) {
  const {high, low, volume, turnover} = useDayFigures(kLine);
  const columns = [
    [high, low],
    [volume, turnover],
  ];
  return <FigureColumns columns={columns} fontSize={12} style={[styles.box, styles.dayBox]} />;
}

/**
 * Rows are matched by position alone. The blank figure in the second column keeps high and low
 * level with open and close, as the time fills the first row.
 */
function CandleBox({kLine}: OfChart) {
  const {time, open, close, high, low, volume, change, rising} = useCandleFigures(kLine);
  const columns = [
    [time, open, close],
    [{label: '', value: ''}, high, low],
    [volume, change, rising],
  ];
  // A small phone has no room for a label and a long price side by side.
  const isStacked = viewportWidth < 380;
  // Stacked, a column holds three figures of two 14-point lines, 84 in all, which is more than the
  // 70 of `box`. `space` then lets the box fill the whole lower part, 106.
  return (
    <FigureColumns
      columns={columns}
      fontSize={10}
      isStacked={isStacked}
      style={[styles.box, isStacked && styles.space]}
    />
  );
}

/**
 * The day's box and the interval bar together fill the lower part exactly: 70 + 36 = 106. An
 * unstacked candle box is centred in it, with 18 above and below.
 */
const BOX_HEIGHT = 70;
const BAR_HEIGHT = 36;

const styles = StyleSheet.create({
  title: {height: 32, marginTop: 6, flexDirection: 'row', alignItems: 'center'},
  inset: {paddingHorizontal: 14},
  selector: {flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 2, marginRight: 14},
  selected: {flexShrink: 1, textDecorationLine: 'underline'},
  pair: {fontSize: 14, fontWeight: 'bold'},
  exchange: {fontSize: 12, fontWeight: 'bold'},
  kind: {fontSize: 12},
  price: {marginTop: 6},
  // Of one height whatever it holds, so that the chart doesn't jump under the finger.
  lower: {height: BOX_HEIGHT + BAR_HEIGHT, justifyContent: 'center'},
  box: {height: BOX_HEIGHT, paddingHorizontal: 14, gap: 10},
  dayBox: {gap: 24},
  intervals: {height: BAR_HEIGHT, flexDirection: 'row', paddingHorizontal: 4},
  space: {flex: 1},
});
