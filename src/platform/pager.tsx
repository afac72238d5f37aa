import {Children, type ReactNode, useEffect, useRef} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import {View} from 'react-native';
import PagerView from 'react-native-pager-view';

export interface PagerProps {
  /** The page to show; another number moves there. */
  page: number;
  /** A page has come to rest after a swipe. */
  onPageSelected?(page: number): void;
  swipeEnabled?: boolean;
  style?: StyleProp<ViewStyle>;
  /** One child a page. */
  children: ReactNode;
}

export function Pager({page, onPageSelected, swipeEnabled = true, style, children}: PagerProps) {
  const view = useRef<PagerView>(null);
  const shown = useRef(page);
  useEffect(() => {
    if (shown.current !== page) view.current?.setPage(page);
    shown.current = page;
  }, [page]);

  return (
    <PagerView
      ref={view}
      style={style}
      initialPage={page}
      scrollEnabled={swipeEnabled}
      onPageSelected={({nativeEvent: {position}}) => {
        if (position === shown.current) return;
        shown.current = position;
        onPageSelected?.(position);
      }}>
      {Children.map(children, (child, index) => (
        <View key={index} collapsable={false}>
          {child}
        </View>
      ))}
    </PagerView>
  );
}
