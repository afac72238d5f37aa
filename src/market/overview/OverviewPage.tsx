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

/** A page of figures among the market tabs, which neither prices nor their order change. */
export function OverviewPage({ref, pageType, isLoading, onReload, children, ...host}: OverviewPageProps) {
  const {isShown, initFinish, onLayout, isScrollEnabled} = host;
  const colours = useColours();
  const [isPulled, setPulled] = useState(false);
  if (isPulled && !isLoading) setPulled(false);
  const waiting = useRef<(() => void)[]>([]);

  // There are figures from the start. After a change of account the screen waits for its tabs anew.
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
