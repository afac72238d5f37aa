import {useLayoutEffect, type ReactNode} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';

import {motionTime} from '../overlay/motion';
import {useLatest} from '../useLatest';
import type {LiveFigure} from './RowFeed';

export interface FlashProps<T> extends LiveFigure<T> {
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

export const FLASH_TIME = 800;
export const FLASH_OPACITY = 0.5;

/** Runs `fade` when a new record moves the figure while its row is in sight. Nothing is drawn again for it. */
export function useFlash<T>({feed, id, read}: LiveFigure<T>, fade: () => void): void {
  const latest = useLatest({read, fade});
  useLayoutEffect(() => {
    let before = latest.current.read(feed.get(id));
    return feed.onRow(id, () => {
      const figure = latest.current.read(feed.get(id));
      if (figure !== before && motionTime(FLASH_TIME) > 0 && feed.isInSight(id)) latest.current.fade();
      before = figure;
    });
  }, [feed, id, latest]);
}
