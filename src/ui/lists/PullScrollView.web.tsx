/*
 * Takes `refreshControl` out of the props, so that `ScrollView` never gets it, and hands it to
 * `useBrowserPull`. What that returns is drawn after the scroll view, inside a frame that clips
 * both.
 */
import {useImperativeHandle, useRef} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';

import type {PullScrollViewProps} from './PullScrollView';
import {useBrowserPull} from './useBrowserPull';

export function PullScrollView({ref, refreshControl, ...props}: PullScrollViewProps) {
  const view = useRef<ScrollView>(null);
  useImperativeHandle(ref, () => view.current!);
  const mark = useBrowserPull({scroller: () => view.current?.getScrollableNode(), refreshControl});
  return (
    <View style={styles.frame}>
      <ScrollView ref={view} showsVerticalScrollIndicator={false} {...props} />
      {mark}
    </View>
  );
}

const styles = StyleSheet.create({frame: {flex: 1, overflow: 'hidden'}});
