import {signedDollars} from '../../core/helpers/amounts';
import {NIM_COMMONMANAGER} from '../../core/registry';
import type {LANAGER_STR_EN} from '../../i18n/lookup';
import {isTextKey} from '../../i18n/lookup';
import type {ProfitLineOption} from '../../model/ProfitLineOption';
import type {VOBotStrategy} from '../../model/VOBotStrategy';
import {axisTooltip} from '../../ui/charts/axisTooltip';
import type {ChartOption} from '../../ui/charts/protocol';
import type {Colours} from '../../ui/theme/colours';

/** About as many dates as fit under the chart. */
const SHOWN_DATES = 7;

/** The running sum of the profit, with its total as the title. It stands still, so that a picture has all of it. */
export function parseLineOption(
  {xAxisData = [], seriesData = [], totalGains = 0}: Partial<ProfitLineOption>,
  colours: Colours,
  inEnglish: typeof LANAGER_STR_EN,
): ChartOption {
  const color = NIM_COMMONMANAGER.getUpDownColor(1);
  const label = {fontSize: 10, color: colours.lv1_title};
  return {
    animation: false,
    title: {
      text: signedDollars(totalGains),
      left: 'center',
      textStyle: {fontSize: 32, color: colours.lv1_title},
    },
    grid: {left: 15, right: 25, top: 75, bottom: 10, containLabel: true},
    xAxis: {
      data: xAxisData,
      axisLabel: {...label, interval: Math.floor(xAxisData.length / SHOWN_DATES)},
      axisLine: {lineStyle: {width: 0.5, color: colours.lv1_title}},
    },
    yAxis: {
      name: `${inEnglish('home_top_rank_total_revenue')}($)`,
      nameTextStyle: {...label, align: 'center', verticalAlign: 'bottom', fontWeight: 'bold'},
      axisLabel: {...label, interval: 1},
      splitLine: {lineStyle: {width: 0.7, color: colours.echart_income_xcolor}},
    },
    tooltip: axisTooltip(colours),
    series: [
      {
        type: 'line',
        data: seriesData,
        stack: 'x',
        symbol: 'circle',
        symbolSize: 3,
        smooth: true,
        itemStyle: {color},
        lineStyle: {color},
        areaStyle: {color, opacity: 0.4, shadowBlur: 10},
      },
    ],
  };
}

/** "Spot AI Grid Annualized"; without a best strategy there is no name to tell. */
export function apyLabel({id}: VOBotStrategy, inEnglish: typeof LANAGER_STR_EN): string {
  const name = `trade_strategy_name_${id}`;
  return `${isTextKey(name) ? inEnglish(name) : ''} ${inEnglish('home_strategy_apy')}`.trim();
}

export const apyText = ({apy}: VOBotStrategy): string => `${((Number(apy) || 0) * 100).toFixed(2)}%`;
