import {APP, type ChartViewProps} from './ChartView';
import {useRevivedChart} from './useRevivedChart';

type PageChartProps = Pick<ChartViewProps, 'option' | 'width' | 'height' | 'formatterVariable' | 'themeName'> & {
  /** False where a drag on the chart scrolls the screen. */
  scrollEnabled?: boolean;
};

/** A chart straight on a page's background, which loads again after the background. */
export function PageChart({scrollEnabled = true, ...chart}: PageChartProps) {
  return <APP {...chart} ref={useRevivedChart()} webViewSettings={{scrollEnabled, androidLayerType: 'software'}} />;
}
