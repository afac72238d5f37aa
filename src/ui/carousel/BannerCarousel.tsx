import {StyleSheet, View} from 'react-native';

import {viewportWidth} from '../../core/helpers/screen';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {getImgByName} from '../images/getImgByName';
import {Picture} from '../images/Picture';
import {Touchable} from '../kit/Touchable';
import {ahead} from '../readingDirection';
import {Text} from '../Text';
import {Carousel, type CarouselPlace} from './Carousel';
import {TurningPages} from './TurningPages';

interface BannerCarouselProps {
  /** The names of the pictures. */
  data?: readonly string[];
  /** What stands on the banners: text keys in their order. */
  titles: readonly TextKey[];
  notes: readonly TextKey[];
  width?: number;
  height?: number;
  /** The banners fill the whole width: the owner rounds their corners. */
  isFlush?: boolean;
  /** False while they are out of sight: then they don't move. */
  isShown?: boolean;
  /** Gets the place of the banner that was tapped. */
  cb?: (index: number) => void;
}

const WIDTH = viewportWidth - 20;
const TURN_TIME = 3000;

/** Banners that turn by themselves, with a dot for each. */
export function BannerCarousel({data = [], width = WIDTH, height = 110, isFlush, ...props}: BannerCarouselProps) {
  const {titles, notes, cb, isShown = true} = props;
  if (data.length === 0) return null;
  const banner = (index: number) => (
    <Touchable
      activeOpacity={1}
      aria-label={LANAGER_STR(titles[index])}
      onPress={() => cb?.(index)}
      style={[styles.banner, !isFlush && styles.apart]}>
      <Picture source={getImgByName(data[index])} style={[styles.picture, !isFlush && styles.rounded]}>
        <View style={[styles.words, ahead() < 0 && styles.rightToLeft]}>
          <Text numberOfLines={2} style={styles.title}>
            {LANAGER_STR(titles[index])}
          </Text>
          <Text numberOfLines={2} style={styles.note}>
            {LANAGER_STR(notes[index])}
          </Text>
        </View>
      </Picture>
    </Touchable>
  );
  return (
    <Carousel
      count={data.length}
      width={width}
      height={height}
      autoPlay={isShown ? TURN_TIME : undefined}
      renderPage={banner}
      renderMarks={(place) => data.length > 1 && <Dots count={data.length} {...place} />}
      style={styles.box}
    />
  );
}

const DOT = 4;
/** The white of a dot leaves towards the next dot, against the movement of the banners. */
const DOT_STEP = {x: -DOT, y: 0};

/** White slides out of one dot and into the next, as the banners move. */
function Dots({count, ...place}: CarouselPlace & {count: number}) {
  return (
    <View style={styles.dots}>
      {Array.from({length: count}, (_, dot) => (
        <View key={dot} style={styles.dot}>
          <TurningPages {...place} count={count} step={DOT_STEP} renderPage={(page) => page === dot && WHITE} />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  box: {alignSelf: 'center'},
  banner: {flex: 1},
  apart: {paddingHorizontal: 4},
  picture: {width: '100%', height: '100%'},
  rounded: {borderRadius: 8},
  // The picture fills the right side, in every language.
  words: {width: '60%', height: '100%', justifyContent: 'center', gap: 4, paddingStart: 16, paddingBottom: 14},
  rightToLeft: {alignSelf: 'flex-end', paddingStart: 8, paddingEnd: 16},
  title: {fontSize: 19, lineHeight: 23, fontWeight: 'bold', color: '#FFFFFF'},
  note: {fontSize: 12, lineHeight: 16, color: '#FFFFFF', opacity: 0.85},
  dots: {
    position: 'absolute',
    bottom: 10,
    alignSelf: 'center',
    width: 50,
    flexDirection: 'row',
    justifyContent: 'space-evenly',
    pointerEvents: 'none',
  },
  dot: {width: DOT, height: DOT, borderRadius: 3, overflow: 'hidden', backgroundColor: '#999999'},
  white: {flex: 1, backgroundColor: '#FFFFFF'},
});

const WHITE = <View style={styles.white} />;
