/*
 * Turns the running sum of profitLog into the option of a line chart, and supplies what its axis
 * formatter needs. The two parts belong together: the option only names the function 'moneyAxis',
 * and the values from moneyVariables have to be handed to the chart beside it, as ProfitHead does.
 * The dates and sums are matched by their place, so both arrays must be equally long.
 */
import {NIM_COMMONMANAGER} from '../../core/registry';
import {SetManager} from '../../core/SetManager';
import {LANAGER_STR} from '../../i18n/lookup';
import type {ProfitLineOption} from '../../model/ProfitLineOption';
import {axisTooltip} from '../../ui/charts/axisTooltip';
import {pageFunction, type ChartOption, type ChartVariables} from '../../ui/charts/protocol';
import type {Colours} from '../../ui/theme/colours';

/** The chart of the running sum. */
export function parseLineOption({xAxisData, seriesData}: ProfitLineOption, colours: Colours): ChartOption {
  // The colour of a gain, asked for with a fixed 1: the line keeps it even when the sum falls
  // below zero.
  const rising = NIM_COMMONMANAGER.getUpDownColor(1);
  // Shared by both axes; the y axis spreads it and adds its own placement.
  const label = {interval: 'auto', color: colours.lv3_title, fontSize: 10};
  // `scale` frees the y axis from starting at zero, so a sum that moves between 1000 and 1010
  // still fills the height instead of looking flat.
  return {
    xAxis: {
      data: xAxisData,
      animation: true,
      animationDuration: 3000,
      axisLabel: label,
      axisLine: {lineStyle: {color: colours.lv1_title, width: 0.5}},
    },
    yAxis: {
      name: `${LANAGER_STR('home_top_rank_total_revenue')}($)`,
      nameLocation: 'end',
      nameTextStyle: {
        fontWeight: 'bold',
        fontSize: 10,
        color: colours.lv1_title,
        align: 'left',
        verticalAlign: 'middle',
      },
      show: true,
      animation: false,
      scale: true,
      axisLabel: {
        ...label,
        inside: false,
        align: 'left',
        verticalAlign: 'top',
        showMinLabel: false,
        showMaxLabel: true,
        backgroundColor: 'transparent',
        formatter: pageFunction('moneyAxis'),
      },
      splitLine: {lineStyle: {color: colours.echart_income_xcolor, width: 0.7}},
    },
    grid: {left: 15, top: 40, right: 15, bottom: 20, width: 'auto', height: 'auto'},
    tooltip: axisTooltip(colours),
    series: [
      {
        type: 'line',
        data: seriesData,
        stack: 'x',
        symbol: 'circle',
        symbolSize: 2,
        smooth: true,
        itemStyle: {
          color: {colorStops: [colours.searchfor, colours.hundred_line_color].map((color) => ({offset: 0, color}))},
        },
        lineStyle: {color: rising, opacity: 1},
        areaStyle: {color: rising, opacity: 0.3, shadowColor: colours.echart_shadow_bgcolor, shadowBlur: 10},
      },
    ],
  };
}

/** What the axis' labels are written with. */
export const moneyVariables = (): ChartVariables => ({
  isCn: SetManager.instance.isCn,
  moneyUnits: ['', LANAGER_STR('ten_thousand'), LANAGER_STR('one_million')],
});
