/*
 * Shows pictures as a full-screen carousel with a counter, opening at the one the caller picked.
 * The carousel reports page changes into state, and the counter is drawn from that state. A tap on
 * a page or on the strip above it, and the back button, run the same callback; the caller must
 * then remove the panel, as it doesn't hide itself.
 */
import type {ReactElement} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import type {ImageURISource, StyleProp, ViewStyle} from 'react-native';

import {Common} from '../../core/helpers/Common';
import {viewportHeight, viewportWidth, wp} from '../../core/helpers/screen';
import {LANAGER_STR} from '../../i18n/lookup';
import {Carousel} from '../carousel/Carousel';
import {ExView} from '../ExView';
import {Pressable} from '../kit/Pressable';
import {DialogView} from '../overlay/DialogView';
import {Text} from '../Text';
import {NimQColors} from '../theme/NimQColors';

export const sliderWidth = viewportWidth;
export const itemWidth = wp(45) + 2 * wp(2);

/** One picture, whole, on a dark page. */
export function FeedBackItem({image, style}: {image: ImageURISource; style?: StyleProp<ViewStyle>}) {
  return (
    <View style={[styles.page, style]}>
      <Image source={image} resizeMode="contain" style={styles.picture} />
    </View>
  );
}

interface FeedBackCarouseProps {
  images: ImageURISource[];
  /**
   * Counts from 0 and sets the opening page; later page changes live in the state.
   */
  selectIndex: number;
  onPress: () => void;
}

/**
 * Empty until the carousel first reports a page.
 */
interface FeedBackCarouseState {
  slider1ActiveSlide?: number;
}

/** The pictures of a feedback ticket, page by page. A tap anywhere closes them. */
export class FeedBackCarousePnl extends ExView<FeedBackCarouseProps, FeedBackCarouseState> {
  componentDidMount() {
    super.componentDidMount();
    // Lets the back button reach `goBack`, so it ends in the same callback as a tap.
    this.registerHardwareBackPress();
  }

  goBack() {
    this.__cancel();
  }

  __cancel = () => this.props.onPress();

  render() {
    const {images, selectIndex} = this.props;
    // `??` matters here: page 0 is a valid report, and `||` would replace it with `selectIndex`.
    const position = this.state.slider1ActiveSlide ?? selectIndex;
    // Each page takes its own taps: a press that began outside the carousel couldn't turn into a swipe.
    const closing = (content?: ReactElement) => (
      <Pressable role="button" aria-label={LANAGER_STR('common_close')} onPress={this.__cancel} style={styles.touch}>
        {content}
      </Pressable>
    );
    // The counter shows positions from 1: position 2 of 4 gives "3 / 4 ". The remainder brings a
    // position past the end back to the start, so 4 of 4 reads 1.
    return (
      <DialogView style={styles.screen}>
        <View style={styles.strip}>{closing()}</View>
        <Carousel
          count={images.length}
          initialIndex={selectIndex}
          width={viewportWidth}
          height={viewportHeight}
          renderPage={(index) => closing(<FeedBackItem image={images[index]} />)}
          onChange={(slider1ActiveSlide) => this.setState({slider1ActiveSlide})}
        />
        <Text style={styles.counter}>{`${(position % images.length) + 1} / ${images.length} `}</Text>
      </DialogView>
    );
  }
}

/**
 * The style sheet below calls this while the module loads, so the strip and the counter keep the
 * heights known at that moment.
 */
const top = () => Common.STATUSBARHEIGHT() + Common.TAB_BAROPTIONS_HEIGHT();

const styles = StyleSheet.create({
  screen: {flex: 1, overflow: 'hidden'},
  strip: {height: top()},
  touch: {flex: 1},
  page: {flex: 1, backgroundColor: '#1a1917', overflow: 'hidden'},
  picture: {width: viewportWidth - 32, height: viewportHeight - 52, marginHorizontal: 16},
  counter: {
    position: 'absolute',
    top: top() + 16,
    alignSelf: 'center',
    pointerEvents: 'none',
    fontSize: 16,
    color: NimQColors.MAIN_RED2,
  },
});
