import {StyleSheet, View} from 'react-native';

import {useColours} from '../theme/useColours';
import {APP, type ChartViewProps} from './ChartView';
import {useRevivedChart} from './useRevivedChart';

/** A chart straight on a page's background: covered until it has loaded, and loaded again after the background. */
export function PageChart(props: Pick<ChartViewProps, 'option' | 'width' | 'height' | 'formatterVariable'>) {
  const {background} = useColours();
  return (
    <APP
      {...props}
      ref={useRevivedChart()}
      webViewSettings={{
        scrollEnabled: true,
        androidLayerType: 'software',
        startInLoadingState: true,
        renderLoading: () => <View style={[StyleSheet.absoluteFill, {backgroundColor: background}]} />,
      }}
    />
  );
}
