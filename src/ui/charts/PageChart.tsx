import {StyleSheet, View} from 'react-native';

import {useColours} from '../theme/useColours';
import {APP, type ChartViewProps} from './ChartView';
import {useRevivedChart} from './useRevivedChart';

type PageChartProps = Pick<ChartViewProps, 'option' | 'width' | 'height' | 'formatterVariable' | 'themeName'> & {
  /** False where a drag on the chart scrolls the screen. */
  scrollEnabled?: boolean;
};

/** A chart straight on a page's background: covered until it has loaded, and loaded again after the background. */
export function PageChart({scrollEnabled = true, ...chart}: PageChartProps) {
  const {background} = useColours();
  return (
    <APP
      {...chart}
      ref={useRevivedChart()}
      webViewSettings={{
        scrollEnabled,
        androidLayerType: 'software',
        startInLoadingState: true,
        renderLoading: () => <View style={[StyleSheet.absoluteFill, {backgroundColor: background}]} />,
      }}
    />
  );
}
