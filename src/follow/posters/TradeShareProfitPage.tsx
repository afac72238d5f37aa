/*
 * Draws the user's profit over a time as a poster, with a tilted line chart above a band that
 * holds the invitation code, the best strategy's yield and a QR code. The navigation parameter
 * becomes a chart option at each render, and useChartPoster links the chart, the view to be
 * captured and the buttons. The band finds its own data: the invitation from the account, the
 * strategy from the shared HomeState, which is loaded first if its list is empty.
 */
import {useEffect, useState} from 'react';
import {ScrollView, StyleSheet, useWindowDimensions, View} from 'react-native';

import {viewportWidth} from '../../core/helpers/screen';
import {NIM_APPMODEL} from '../../core/registry';
import {useEnglish} from '../../i18n/useEnglish';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {useSafeAreaInsets} from '../../platform/safeArea';
import {AppStatusBar} from '../../platform/statusBar';
import {getImgByName, getImgThemeName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import type {ScreenProps} from '../../ui/navigationTypes';
import {QrCode} from '../../ui/share/QrCode';
import {Text} from '../../ui/Text';
import {coloursOf} from '../../ui/theme/colours';
import {useColours, useThemeName} from '../../ui/theme/useColours';
import {ownInvitation} from './invitation';
import {PosterBack, PosterButtons} from './PosterButtons';
import {PosterChart, useChartPoster} from './PosterChart';
import {apyLabel, apyText, parseLineOption} from './profitPoster';
import {useBackWithout} from '../../ui/useBackWithout';

const WIDTH = viewportWidth;
/**
 * Used twice, as the chart's own size and as the size of the box around it, so that the box turns
 * about the chart's middle.
 */
const CHART = {width: WIDTH - 30, height: 300};

/** The poster of the user's profit over a time. */
export default function TradeShareProfitPage({navigation}: ScreenProps<'ShareProfit'>) {
  const info = navigation.getParam('info');
  useBackWithout(info, navigation);
  // Colours the screen around the poster. The chart takes the dark palette whatever the theme is.
  const colours = useColours();
  const theme = useThemeName();
  // The poster is at least 0.9 of the window high, 720 of 800, and its parts spread over that.
  // When they need more it grows, and the page scrolls.
  const {height} = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const inEnglish = useEnglish();
  // Built at each drawing: the English words may come after the first one.
  const option = parseLineOption(info ?? {}, coloursOf('dark'), inEnglish);

  // One hook gives all three because they work together: the ref marks what is captured, make
  // starts it from a button, and drawing goes to the chart.
  const {poster, make, drawing} = useChartPoster();
  // The ref sits on the scrolled content, not on the ScrollView, so the poster takes in the part
  // below the screen's edge. The buttons and the way back stand outside it and stay out of the
  // picture.
  return (
    <View style={[styles.screen, {backgroundColor: colours.background}]}>
      <AppStatusBar light={theme !== 'light'} />
      <ScrollView showsVerticalScrollIndicator={false} style={styles.screen}>
        <View ref={poster} collapsable={false} style={[styles.poster, {minHeight: height * 0.9}]}>
          <Picture source={getImgByName('share_income_bg')} resizeMode="stretch" style={styles.ground} />
          <Picture
            source={getImgThemeName('share_bg_top', theme)}
            resizeMode="contain"
            style={[styles.top, {marginTop: insets.top + 8}]}
          />
          <View style={styles.chart}>
            <PosterChart {...CHART} option={option} drawing={drawing} />
          </View>
          <Band />
        </View>
      </ScrollView>
      <PosterButtons onPress={make} style={[styles.buttons, {marginBottom: 10 + insets.bottom}]} />
      <PosterBack onPress={() => navigation.goBack()} />
    </View>
  );
}

/** The catalogue entry with the highest yearly yield; an empty one while there is none. */
function useBestStrategy() {
  const {HomeState} = NIM_APPMODEL;
  // Read at once, so a list that is already loaded shows its yield in the first render.
  const [best, setBest] = useState(() => HomeState.getHighStrategyApy());
  useEffect(() => {
    if (HomeState.strategyList.length > 0) return;
    // What the call resolves to is not used: the best entry is looked up again in HomeState. Until
    // then the band reads "0.00%".
    void WebInterfaceManager.getStrategies().then(() => setBest(HomeState.getHighStrategyApy()));
  }, [HomeState]);
  return best;
}

/** The foot of the poster: the user's code, the best strategy's yield, and the invitation to scan. */
function Band() {
  const theme = useThemeName();
  const colours = useColours();
  const inEnglish = useEnglish();
  // The state lives in the band, so a strategy that comes late redraws the band and leaves the
  // chart alone.
  const best = useBestStrategy();
  const {ownInvite, inviteUrl} = ownInvitation();
  // Unlike the chart, the band follows the theme, in its picture and in these two strengths of
  // text.
  const [strong, soft] = [{color: colours.lv1_title}, {color: colours.lv2_title}];
  return (
    <Picture source={getImgThemeName('bg_bottom_img', theme)} resizeMode="stretch" style={styles.band}>
      <View style={styles.columns}>
        <View style={styles.words}>
          <View style={styles.own}>
            <Text style={[styles.label, soft]}>{`${inEnglish('my_up_id')}：`}</Text>
            <Text style={[styles.code, strong]}>{ownInvite}</Text>
          </View>
          <Text style={[styles.apy, strong]}>{apyText(best)}</Text>
          <Text numberOfLines={2} style={[styles.label, soft]}>
            {apyLabel(best, inEnglish)}
          </Text>
        </View>
        <View style={styles.scan}>
          <View style={styles.frame}>{inviteUrl !== '' && <QrCode value={inviteUrl} size={80} />}</View>
          <Text numberOfLines={2} style={[styles.hint, strong]}>
            {inEnglish('my_scan_download')}
          </Text>
        </View>
      </View>
    </Picture>
  );
}

/**
 * A turn does not change the layout, so the margins must hold the chart's corners. On a screen 390
 * wide the chart is 360 by 300, and turned by 8 degrees it spans about 398 by 347: some 24 more
 * above and below, within the margin of 30, while the poster's hidden overflow cuts the sides.
 */
const styles = StyleSheet.create({
  screen: {flex: 1},
  ground: {position: 'absolute', width: '100%', height: '100%'},
  poster: {width: '100%', justifyContent: 'space-between', overflow: 'hidden'},
  top: {alignSelf: 'center', width: WIDTH - 16, height: ((WIDTH - 16) * 470) / 1076},
  chart: {alignSelf: 'center', marginVertical: 30, ...CHART, transform: [{rotate: '-8deg'}]},
  band: {width: '100%'},
  columns: {flexDirection: 'row', alignItems: 'center', gap: 12, padding: 20, minHeight: 190},
  words: {flex: 1, gap: 6},
  // On a narrow phone the code goes under its label: cut, it would be another one.
  own: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline'},
  label: {fontSize: 14},
  code: {fontSize: 24, fontWeight: 'bold'},
  apy: {fontSize: 32, lineHeight: 40, fontWeight: 'bold'},
  scan: {width: 100, alignItems: 'center', gap: 6},
  frame: {
    width: 88,
    height: 88,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#FFFFFF',
  },
  hint: {fontSize: 10, fontWeight: 'bold', textAlign: 'center'},
  buttons: {marginTop: 10, marginHorizontal: 15},
});
