import {Children, useEffect, useRef, useState} from 'react';
import {type NativeScrollEvent, type NativeSyntheticEvent, ScrollView, View} from 'react-native';

import type {PagerProps} from './pager';

export type {PagerProps};

/** How long a browser must be silent before a swipe counts as over: it doesn't tell the end itself. */
const REST = 80;

/** A row that snaps to its pages, as the browser does it by itself. */
export function Pager({page, onPageSelected, swipeEnabled = true, style, children}: PagerProps) {
  const row = useRef<ScrollView>(null);
  const shown = useRef(-1);
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined);
  /** Set while the row slides to the page that was asked for, unless the person scrolls it elsewhere. */
  const isSliding = useRef(false);
  const letGo = () => (isSliding.current = false);
  /** None before the first layout, and while another screen covers this one. */
  const [width, setWidth] = useState(0);
  const [pageWidth, setPageWidth] = useState(0);

  useEffect(() => {
    if (!width) return;
    // The first page, and each after a changed width, is there at once.
    const animated = shown.current !== -1 && shown.current !== page;
    shown.current = page;
    isSliding.current = animated;
    row.current?.scrollTo({x: page * width, animated});
  }, [page, width]);
  useEffect(() => () => clearTimeout(rest.current), []);

  const onScroll = ({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) => {
    if (!width) return;
    const position = Math.round(nativeEvent.contentOffset.x / width);
    clearTimeout(rest.current);
    // A busy browser may fall silent half-way too.
    if (Math.abs(nativeEvent.contentOffset.x - position * width) >= 1) return;
    rest.current = setTimeout(() => {
      const isStopped = isSliding.current;
      letGo();
      if (position === shown.current) return;
      // Typing into a field stops the slide, and the browser returns to the page before.
      if (isStopped) {
        row.current?.scrollTo({x: shown.current * width, animated: false});
        return;
      }
      shown.current = position;
      onPageSelected?.(position);
    }, REST);
  };

  return (
    <View
      style={style}
      onLayout={({nativeEvent: {layout}}) => {
        setWidth(layout.width);
        if (layout.width) setPageWidth(layout.width);
      }}
      onTouchMove={letGo}
      {...{onWheel: letGo}}>
      <ScrollView
        ref={row}
        horizontal
        pagingEnabled
        scrollEnabled={swipeEnabled}
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={onScroll}>
        {/* Of pages without a width, which all begin at the same place, a browser might hold on to any. */}
        {pageWidth > 0 &&
          Children.map(children, (child, index) => (
            <View key={index} style={{width: pageWidth}} {...{inert: index !== page}}>
              {child}
            </View>
          ))}
      </ScrollView>
    </View>
  );
}
