/*
 * Draws the header of the sideways chart in two rows: the exchange, the pair, the last price and
 * the day's figures above, the intervals below. The values are watched on kLine, so each follows
 * the chart by itself. While the crosshair rests on a candle, that candle's figures are laid over
 * the right end of the intervals.
 */
import {StyleSheet, useWindowDimensions, View} from 'react-native';

import {getImgByName, getImgThemeName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Text} from '../../ui/Text';
import type {ThemeName} from '../../ui/theme/colours';
import {useColours, useThemeName} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {kindName} from '../settings/useKlineChart';
import {FigureColumns, LastPrice, useCandleFigures, useDayFigures, useDisplayPair, type OfChart} from './figures';
import {IntervalTabs} from './IntervalTabs';
import {PictureButton} from './PictureButton';

/**
 * These exchanges have a logo for each theme; the others have one picture for all.
 */
const THEMED_LOGOS = ['ok', 'bybit', 'huobi'];

function getIconSource(exchange: string, theme: ThemeName) {
  const name = `apikey_logo_${exchange}`;
  return THEMED_LOGOS.includes(exchange) ? getImgThemeName(name, theme) : getImgByName(name);
}

export function LandscapeHeader({kLine, onTurn}: OfChart & {onTurn: () => void}) {
  const {lv1_title, lv3_title} = useColours();
  const theme = useThemeName();
  // The longer side is taken because in an upright browser window this header is drawn turned, and
  // its width is then the window's height. With 800 by 360 the price has size 24, with 720 by 360
  // it has 15.
  const {width, height} = useWindowDimensions();
  // On a short phone the row must still hold five long prices.
  const isShort = Math.max(width, height) < 740;
  const pair = useDisplayPair(kLine);
  const exchange = useWatched(kLine, () => kLine.exchangeName);
  const kind = useWatched(kLine, () => kLine.symbolKind);
  // FigureColumns takes a list of columns, so each figure of the day is wrapped as a column of its
  // own.
  const day = Object.values(useDayFigures(kLine)).map((figure) => [figure]);
  // The crosshair is watched by itself, apart from kLine.
  const showsCandle = useWatched(kLine.crosshair, (crosshair) => crosshair.isShowOHLC());
  return (
    <View>
      <View style={styles.title}>
        <Picture source={getIconSource(exchange, theme)} resizeMode="contain" style={styles.logo} />
        <Text style={[styles.pair, {color: lv1_title}]}>{pair}</Text>
        <Text style={[styles.kind, {color: lv3_title}]}>{kindName(kind)}</Text>
        <LastPrice kLine={kLine} size={isShort ? 15 : 24} changeSize={12} />
        <FigureColumns columns={day} fontSize={isShort ? 9 : 10} isStacked style={styles.day} />
        <PictureButton picture="enlarge" size={24} label="kline_portrait" onPress={onTurn} />
      </View>
      <View style={styles.intervals}>
        <IntervalTabs kLine={kLine} />
        {showsCandle && <CandleBox kLine={kLine} />}
      </View>
    </View>
  );
}

/**
 * A component of its own, so that the candle's figures are read only while it is mounted; a hook
 * can't be called under a condition in the header.
 */
function CandleBox({kLine}: OfChart) {
  const {block} = useColours();
  const {time, open, close, high, low, volume, change, rising} = useCandleFigures(kLine);
  // Each inner list is one column, so the open stands with the close and the high with the low.
  const columns = [
    [open, close],
    [high, low],
    [change, rising],
    [volume, time],
  ];
  return <FigureColumns columns={columns} fontSize={10} style={[styles.candle, {backgroundColor: block}]} />;
}

/**
 * The candle box is taken out of the row's flow, so its coming and going doesn't move the tabs. It
 * covers at most three quarters of their row.
 */
const styles = StyleSheet.create({
  title: {height: 32, marginTop: 4, paddingLeft: 14, flexDirection: 'row', alignItems: 'center', gap: 8},
  logo: {width: 20, height: 20},
  pair: {fontSize: 14, fontWeight: 'bold'},
  kind: {fontSize: 12},
  day: {flex: 1, marginLeft: 10, gap: 8, overflow: 'hidden'},
  intervals: {height: 34, flexDirection: 'row', paddingHorizontal: 4},
  candle: {position: 'absolute', right: 0, bottom: 0, maxWidth: '75%', minHeight: 32, paddingHorizontal: 12, gap: 14},
});
