/*
 * Lays out a notice as a poster: a dark band with the brand and main title, then the time, the
 * title and the HTML text. The words come from the navigation parameters, and the theme picks the
 * band's picture and the colours below it. InvitingPoster wraps the whole and gets the way back.
 */
import {ScrollView, StyleSheet, useWindowDimensions, View} from 'react-native';

import {EDITION_CFG} from '../../core/config';
import {UtilTime} from '../../core/helpers/UtilTime';
import {useSafeAreaInsets} from '../../platform/safeArea';
import {HtmlView} from '../../ui/html/HtmlView';
import {getImgByName, getImgThemeName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import type {ScreenProps} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {useColours, useThemeName} from '../../ui/theme/useColours';
import {InvitingPoster} from './InvitingPoster';

/**
 * Pads the body at both sides and also sets the width of the HTML, so the two change together.
 */
const MARGIN = 15;

/** The poster of a notice. The picture holds the part of a long one that is in sight. */
export default function ShareNoticePage({navigation}: ScreenProps<'ShareNotice'>) {
  // These colours serve the body alone. The words on the band have fixed white in the styles,
  // since the band does not turn light with the theme.
  const colours = useColours();
  const theme = useThemeName();
  // The inset is added to the band's height and to its padding alike, so the room for the words
  // stays the same: with an inset of 47 the band is 247 high, 64 of it padding, which leaves 183,
  // just as with no inset.
  const {top} = useSafeAreaInsets();
  const {width} = useWindowDimensions();
  // A parameter may be missing: the texts then become empty, and a time that is absent or not a
  // number becomes 0, so the formatter below gets a number in each case.
  const [mainTitle, title, content, time] = [
    navigation.getParam('mainTitle') ?? '',
    navigation.getParam('title') ?? '',
    navigation.getParam('content') ?? '',
    Number(navigation.getParam('time')) || 0,
  ];
  const name = EDITION_CFG.DISPLAY_NAME;
  // The HTML is laid out to a width capped at 480 less four margins: a window of 390 gives 330,
  // one of 800 gives 420.
  return (
    <InvitingPoster goBack={() => navigation.goBack()}>
      <Picture
        source={getImgThemeName('notice_background_img', theme)}
        resizeMode="stretch"
        style={[styles.band, {height: 200 + top, paddingTop: top + 17}]}>
        <View style={styles.brand}>
          <Picture source={getImgByName('login_logo')} resizeMode="contain" style={styles.logo} />
          <Text style={styles.name}>{name}</Text>
        </View>
        <Text numberOfLines={1} adjustsFontSizeToFit style={styles.mainTitle}>
          {mainTitle}
        </Text>
        <Text style={styles.from}>{`From ${name} APP`}</Text>
      </Picture>
      <View style={styles.body}>
        <View style={styles.time}>
          <Picture source={getImgByName('notice_icon_time_normal')} style={styles.clock} />
          <Text style={[styles.date, {color: colours.lv2_title}]}>{UtilTime.getTimeFullStrByTimeNum(time)}</Text>
        </View>
        <Text style={[styles.title, {color: colours.lv1_title}]}>{title}</Text>
        <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.text}>
          <HtmlView html={content} lineHeight={22} contentWidth={Math.min(width, 480) - 4 * MARGIN} />
        </ScrollView>
      </View>
    </InvitingPoster>
  );
}

// The band is dark in every theme.
const styles = StyleSheet.create({
  band: {width: '100%', alignItems: 'center'},
  brand: {flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-end', gap: 8, marginEnd: 18},
  logo: {width: 30, height: 34},
  name: {fontSize: 16, fontWeight: 'bold', color: '#FFFFFF'},
  mainTitle: {marginTop: 22, fontSize: 32, lineHeight: 40, fontWeight: 'bold', color: '#FFFFFF'},
  from: {
    marginTop: 13,
    width: 130,
    fontSize: 10,
    lineHeight: 18,
    textAlign: 'center',
    borderRadius: 9,
    overflow: 'hidden',
    color: '#FFFFFF',
    backgroundColor: 'rgba(255, 255, 255, 0.2)',
  },
  body: {flex: 1, paddingHorizontal: MARGIN},
  time: {flexDirection: 'row', alignItems: 'center', gap: 5, marginTop: 15},
  clock: {width: 15, height: 15},
  date: {fontSize: 12},
  title: {marginVertical: 10, fontSize: 20, lineHeight: 28, fontWeight: 'bold'},
  text: {paddingBottom: 20},
});
