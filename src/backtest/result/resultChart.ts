/** The chart of a back-test: the profit after each closed trade as a line, the drawdown as bars from the top. */
import {NIM_COMMONMANAGER} from '../../core/registry';
import type {ChartOption} from '../../ui/charts/protocol';
import type {Colours} from '../../ui/theme/colours';
import type {Figure} from './figures';

interface ResultSeries {
  /** The names of the closed trades. */
  labels: readonly (string | number)[];
  profit: readonly Figure[];
  drawdown: readonly Figure[];
}

interface ChartLook {
  profitName: string;
  drawdownName: string;
  barColour: string;
  /** The parts of the option in which the two results differ. */
  grid?: object;
  tooltip?: object;
  profitAxis?: object;
  drawdownAxis?: object;
}

const numbers = (figures: readonly Figure[]) => figures.map((figure) => Number(figure) || 0);

export function resultOption(series: ResultSeries, colours: Colours, look: ChartLook): ChartOption {
  const [up, down] = [1, -1].map((change) => NIM_COMMONMANAGER.getUpDownColor(change));
  const {barColour} = look;
  const bars = {color: barColour};
  const noSplit = {type: 'value', splitLine: {show: false}};
  return {
    grid: {bottom: 80, ...look.grid},
    tooltip: {
      trigger: 'axis',
      confine: true,
      axisPointer: {
        type: 'cross',
        animation: false,
        crossStyle: {color: colours.lv1_title},
        lineStyle: {color: colours.lv1_title},
        label: {backgroundColor: colours.lv3_title},
      },
      backgroundColor: colours.block,
      borderColor: colours.block,
      textStyle: {color: colours.lv2_title},
      ...look.tooltip,
    },
    xAxis: {type: 'category', data: series.labels, boundaryGap: false, axisLine: {onZero: false}},
    yAxis: [
      {...noSplit, ...look.profitAxis},
      {...noSplit, inverse: true, min: 0, ...look.drawdownAxis},
    ],
    visualMap: {
      type: 'piecewise',
      show: false,
      seriesIndex: 0,
      // The chart library gives a line no colour when fewer pieces, without a limit between them, cover it.
      pieces: [
        {lte: 0, color: `${down}CC`},
        {gt: 0, lte: 0.1, color: up},
        {gt: 0.1, color: up},
      ],
    },
    series: [
      {
        name: look.profitName,
        type: 'line',
        smooth: true,
        // One trade alone makes no line.
        symbol: series.profit.length === 1 ? 'circle' : 'none',
        symbolSize: 8,
        itemStyle: {color: up},
        areaStyle: {shadowColor: 'rgba(255, 255, 255, 0)', shadowBlur: 10},
        data: numbers(series.profit),
      },
      {
        name: look.drawdownName,
        type: 'bar',
        yAxisIndex: 1,
        itemStyle: bars,
        data: numbers(series.drawdown),
      },
    ],
  };
}
