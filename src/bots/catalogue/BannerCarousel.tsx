import {useMemo, useState} from 'react';
import {Animated, StyleSheet, View} from 'react-native';

import {viewportWidth} from '../../core/helpers/screen';
import {LANAGER_STR} from '../../i18n/lookup';
import {Carousel} from '../../ui/images/Carousel';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Button} from '../../ui/kit/Button';
import {Text} from '../../ui/Text';

interface BannerCarouselProps {
  /** The names of the pictures. */
  data?: readonly string[];
  width?: number;
  height?: number;
  /** The banners fill the whole width: the owner rounds their corners. */
  isFlush?: boolean;
  /** Gets the place of the banner that was tapped. */
  cb?: (index: number) => void;
  /** What stands on the banners: text keys in their order. */
  titles: readonly string[];
  notes: readonly string[];
  /** They rest while nobody sees them. */
  isShown?: boolean;
}

const WIDTH = viewportWidth - 20;
const TURN_TIME = 3000;

/** Banners that turn by themselves, with a dot for each. */
export function BannerCarousel({data = [], width = WIDTH, height = 110, isFlush, ...props}: BannerCarouselProps) {
  const {titles, notes, cb, isShown = true} = props;
  const [position] = useState(() => new Animated.Value(0));
  if (data.length === 0) return null;
  return (
    <View style={[styles.box, {width}]}>
      <Carousel
        count={data.length}
        width={width}
        height={height}
        autoPlay={isShown ? TURN_TIME : undefined}
        position={position}
        renderPage={(index) => (
          <Button
            activeOpacity={1}
            aria-label={LANAGER_STR(titles[index]!)}
            onPress={() => cb?.(index)}
            style={[styles.banner, isFlush && styles.flush]}>
            <Picture source={getImgByName(data[index]!)} resizeMode="stretch" style={[styles.picture, isFlush && styles.plain]}>
              <View style={styles.words}>
                <Text numberOfLines={2} style={styles.title}>
                  {LANAGER_STR(titles[index]!)}
                </Text>
                <Text numberOfLines={2} style={styles.note}>
                  {LANAGER_STR(notes[index]!)}
                </Text>
              </View>
            </Picture>
          </Button>
        )}
      />
      {data.length > 1 && (
        <View style={styles.dots}>
          {data.map((name, index) => (
            <Dot key={name} index={index} count={data.length} position={position} />
          ))}
        </View>
      )}
    </View>
  );
}

const DOT = 4;

/** White slides out of one dot and into the next, as the banners move. */
function Dot({index, count, position}: {index: number; count: number; position: Animated.Value}) {
  const translateX = useMemo(() => {
    const place = Animated.modulo(position, count);
    // After the last banner comes the first one again: its dot fills from the other side.
    return index === 0
      ? place.interpolate({inputRange: [0, 1, count - 1, count], outputRange: [0, DOT, -DOT, 0]})
      : place.interpolate({inputRange: [index - 1, index, index + 1], outputRange: [-DOT, 0, DOT]});
  }, [index, count, position]);
  return (
    <View style={styles.dot}>
      <Animated.View style={[styles.white, {transform: [{translateX}]}]} />
    </View>
  );
}

const styles = StyleSheet.create({
  box: {alignSelf: 'center'},
  banner: {flex: 1, paddingHorizontal: 4},
  picture: {width: '100%', height: '100%', borderRadius: 8},
  flush: {paddingHorizontal: 0},
  plain: {borderRadius: 0},
  // The right side belongs to the drawing.
  words: {width: '58%', height: '100%', justifyContent: 'center', gap: 4, paddingStart: 20, paddingBottom: 8},
  title: {fontSize: 19, fontWeight: 'bold', color: '#FFFFFF'},
  note: {fontSize: 12, color: '#FFFFFF', opacity: 0.82},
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
  white: {width: DOT, height: DOT, backgroundColor: '#FFFFFF'},
});
