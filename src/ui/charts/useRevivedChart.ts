import {useEffect, useRef} from 'react';

import {watchAppState} from '../../platform/appState';
import type {ChartHandle} from './ChartView';

/** The `ref` of a chart that loads again after the background, where phones drop the drawing of a web page. */
export function useRevivedChart() {
  const chart = useRef<ChartHandle>(null);
  useEffect(() => {
    let wasAway = false;
    return watchAppState((state) => {
      if (wasAway && state === 'active') chart.current?.reloadWebview();
      // An iPhone may pass through "inactive" on its way back.
      if (state !== 'inactive') wasAway = state === 'background';
    });
  }, []);
  return chart;
}
