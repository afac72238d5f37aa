/*
 * Draws a banner carousel, the sample charts and shelves of pictures with their names underneath.
 * The glyph, vector and bitmap shelves take their names from the keys of the picture tables, so a
 * new entry there appears without a change here. Shelf does the layout and leaves the drawing to
 * the function it is given.
 */
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {viewportWidth} from '../../core/helpers/screen';
import {BannerCarousel} from '../carousel/BannerCarousel';
import {BITMAP_PICTURES} from '../images/bitmapNames';
import {CoinLogo} from '../images/CoinLogo';
import {GLYPHS} from '../images/glyphs';
import {Picture} from '../images/Picture';
import {SvgImg} from '../images/SvgImg';
import {VECTOR_PICTURES} from '../images/vectorNames';
import {Glyph} from '../kit/Glyph';
import {Text} from '../Text';
import {useColours} from '../theme/useColours';
import {ChartSamples} from './ChartSamples';
import {GalleryPage, Section, tell} from './parts';

/**
 * `as const` keeps each name as its literal type rather than string, and makes the lists readonly.
 */
const BANNERS = {
  data: ['trade_bot_tutorials', 'trade_bot_FAQ', 'banner6'],
  titles: ['trade_bot_tutorials', 'trade_bot_FAQ', 'trade_bot_strategy'],
  notes: ['banner_tutorials', 'banner_questions', 'banner_signals'],
} as const;

/** Every kind of chart, and every picture by its name. To look at while working, no part of the app. */
export default function PicturePage() {
  return (
    <GalleryPage>
      <BannerCarousel {...BANNERS} width={viewportWidth - 32} cb={tell} />
      <ChartSamples />
      <Shelf title="Coins" names={['BTC', 'ETH', 'NOCOIN']} draw={(coin) => <CoinLogo coin={coin} size={32} />} />
      <Shelf title="Glyphs" names={Object.keys(GLYPHS)} draw={(name) => <Glyph name={name} size={32} />} />
      <Shelf title="Vectors" names={Object.keys(VECTOR_PICTURES)} draw={vector} />
      <Shelf title="Bitmaps" names={Object.keys(BITMAP_PICTURES)} draw={bitmap} />
    </GalleryPage>
  );
}

const vector = (name: string) => <SvgImg source={name} style={styles.icon} />;

function bitmap(name: string) {
  const drawing = BITMAP_PICTURES[name];
  // A drawing with a scene or a file gets the box of 80 by 38, any other the square of 32. `??`
  // looks at `file` only when `scene` is null or undefined.
  const isWide = Boolean(drawing.scene ?? drawing.file);
  return <Picture source={drawing} resizeMode="contain" style={isWide ? styles.wide : styles.icon} />;
}

/**
 * The name serves as key, label and argument of `draw`, so names must be unique within a shelf.
 */
function Shelf({title, names, draw}: {title: string; names: string[]; draw: (name: string) => ReactNode}) {
  const colours = useColours();
  return (
    <Section title={title}>
      {names.map((name) => (
        <View key={name} style={styles.cell}>
          {draw(name)}
          <Text numberOfLines={2} style={[styles.name, {color: colours.lv2_title}]}>
            {name}
          </Text>
        </View>
      ))}
    </Section>
  );
}

/**
 * A cell is just wider than the widest picture, 82 against 80, and its height of 60 leaves 22
 * below a wide one for two lines of small text.
 */
const styles = StyleSheet.create({
  cell: {width: 82, height: 60, alignItems: 'center', justifyContent: 'center'},
  icon: {width: 32, height: 32},
  wide: {width: 80, height: 38},
  name: {maxWidth: '100%', fontSize: 8, textAlign: 'center'},
});
