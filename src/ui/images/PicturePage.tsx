/*
 * Builds a scrolling sheet for checking pictures by eye. PicturePage holds a theme of its own and
 * hands it down through the context, and Sheet reads its colours from there and draws a chart,
 * coin logos and the two picture tables. The buttons switch the theme or open the popups.
 */
import {useState} from 'react';
import type {ReactNode} from 'react';
import {Pressable, ScrollView, StyleSheet, View} from 'react-native';

import {AlertEx} from '../AlertEx';
import {APP} from '../charts/ChartView';
import {pageFunction} from '../charts/protocol';
import {ExPicker} from '../pickers/ExPicker';
import {Text} from '../Text';
import {THEMES} from '../theme/colours';
import {DarkLightContext, useColours} from '../theme/useColours';
import {BITMAP_PICTURES} from './bitmapNames';
import {CoinLogo} from './CoinLogo';
import {Picture} from './Picture';
import {SvgImg} from './SvgImg';
import {VECTOR_PICTURES} from './vectorNames';

/**
 * The values lie between 60800 and 64100; scale frees the axis from starting at zero, which would
 * flatten the line.
 */
const MARKET = {
  grid: {left: 10, right: 10, top: 20, bottom: 20, containLabel: true},
  tooltip: {trigger: 'axis'},
  xAxis: {type: 'category', data: ['Mon', 'Tue', 'Wed', 'Thu', 'Fri']},
  yAxis: {type: 'value', scale: true, axisLabel: {formatter: pageFunction('moneyAxis')}},
  series: [{type: 'line', smooth: true, data: [61200, 60800, 62900, 64100, 63800]}],
};
/**
 * The index starts at 0, so the labels run from 1X to 20X and include the 3X that the wheel has
 * selected.
 */
const LEVERAGES = Array.from({length: 20}, (_, at) => `${at + 1}X`);

/** Every picture by its name in both themes, a chart, wheels and posters. To look at while working, no part of the app. */
export default function PicturePage() {
  // Starts dark whatever the app's theme is, and changes nothing outside this page.
  const [theme, setTheme] = useState<'light' | 'dark'>(THEMES.DARK);
  return (
    <DarkLightContext value={theme}>
      <Sheet onTurn={() => setTheme(theme === 'dark' ? 'light' : 'dark')} />
    </DarkLightContext>
  );
}

/**
 * A component of its own because useColours must run beneath the provider; called in PicturePage
 * itself, it would miss the theme chosen there.
 */
function Sheet({onTurn}: {onTurn: () => void}) {
  const colours = useColours();
  // The name is also the key, so it must be unique within its list. The three lists below are
  // separate arrays, so a name may occur in more than one of them.
  const cell = (name: string, picture: ReactNode) => (
    <View key={name} style={styles.cell}>
      {picture}
      <Text style={[styles.name, {color: colours.lv2_title}]}>{name}</Text>
    </View>
  );
  const button = (label: string, onPress: () => void) => (
    <Pressable role="button" onPress={onPress} style={[styles.button, {backgroundColor: colours.block}]}>
      <Text style={{color: colours.lv1_title}}>{label}</Text>
    </Pressable>
  );
  // Scenes and packaged files get the wide box, since many are banners; icons, badges and charts
  // get the square one. With contain, an upright scene is shown whole and leaves space at its
  // sides.
  return (
    <ScrollView style={{backgroundColor: colours.background}}>
      <View style={styles.row}>
        {button('Other theme', onTurn)}
        {button('Wheels', () => void ExPicker({pickerData: LEVERAGES, selectedValue: ['3X'], pickerTitleText: 'Leverage'}))}
        {button('Notice', () => void AlertEx.ShowNoticePopupPnl('<p>A <b>new</b> bot is here.</p>'))}
        {button('Poster', () => void AlertEx.ShowCarousePnl())}
      </View>
      <APP option={MARKET} height={220} />
      <View style={styles.row}>
        {['BTC', 'ETH', 'NOCOIN'].map((coin) => cell(coin, <CoinLogo coin={coin} size={32} />))}
        {Object.keys(VECTOR_PICTURES).map((name) => cell(name, <SvgImg source={name} style={styles.icon} />))}
        {Object.entries(BITMAP_PICTURES).map(([name, drawing]) =>
          cell(name, <Picture source={drawing} resizeMode="contain" style={drawing.scene || drawing.file ? styles.wide : styles.icon} />),
        )}
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', flexWrap: 'wrap', padding: 8},
  button: {minHeight: 44, padding: 12, margin: 4, borderRadius: 8},
  cell: {width: 86, height: 76, alignItems: 'center', justifyContent: 'center'},
  icon: {width: 32, height: 32},
  wide: {width: 80, height: 40},
  name: {fontSize: 8, textAlign: 'center'},
});
