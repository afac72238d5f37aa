import {useEffect, useImperativeHandle, useRef, useState, type ReactNode} from 'react';
import {View} from 'react-native';

import {PullScrollView} from '../../ui/lists/PullScrollView';
import {useColours} from '../../ui/theme/useColours';
import type {MarketTabPageProps} from '../marketTabPage';
import {refreshControl} from '../../ui/lists/refreshControl';

interface OverviewPageProps extends MarketTabPageProps {
  isLoading: boolean;
  onReload: () => void;
  children: ReactNode;
}

/** A market tab with statistics instead of a price list: new prices and sort orders don't concern it. */
export function OverviewPage({ref, pageType, isLoading, onReload, children, ...host}: OverviewPageProps) {
  const {isShown, initFinish, onLayout, isScrollEnabled} = host;
  const colours = useColours();
  const [isPulled, setPulled] = useState(false);
  if (isPulled && !isLoading) setPulled(false);
  const waiting = useRef<(() => void)[]>([]);

  // The page shows something at once, so the tab's spinner can go, also the new one after a change of account.
  useEffect(() => {
    if (isShown) initFinish(pageType);
  }, [isShown, initFinish, pageType]);
  useEffect(() => {
    if (isLoading) return;
    waiting.current.splice(0).forEach((done) => done());
  }, [isLoading]);
  useImperativeHandle(ref, () => ({
    loadingData(done) {
      waiting.current.push(done);
      onReload();
    },
  }));

  const content = <View onLayout={({nativeEvent}) => onLayout?.(nativeEvent.layout.height, pageType)}>{children}</View>;
  if (!isScrollEnabled) return content;
  const pull = () => {
    onReload();
    setPulled(true);
  };
  return (
    <PullScrollView refreshControl={refreshControl(colours, {refreshing: isPulled, onRefresh: pull})}>
      {content}
    </PullScrollView>
  );
}
