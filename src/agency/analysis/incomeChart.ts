/*
 * Turns the service's income lists into options for line charts. `incomePoints` checks, shapes and
 * sorts a raw list; the two exported option functions pass its result to `lineOption` with their
 * own axis name and title size. The title shows the last point, so the points must come in sorted.
 */
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {UtilTime} from '../../core/helpers/UtilTime';
import {LANAGER_STR} from '../../i18n/lookup';
import {entriesOf, isList, shapedLike} from '../../model/fitting';
import {quietDays} from '../../personal/profit/quietDays';
import {axisTooltip} from '../../ui/charts/axisTooltip';
import type {ChartOption} from '../../ui/charts/protocol';
import type {Colours} from '../../ui/theme/colours';

interface IncomePoint {
  /** Seconds. */
  time: number;
  /**
   * Dollars; below zero for a loss.
   */
  money: number;
}

/** The points of a list of the service, oldest first. */
export function incomePoints(list: unknown): IncomePoint[] {
  // A missing list is an error, while null passes as an empty one and later becomes a flat line.
  if (!isList(list)) throw new Error('The analysis lacks a list');
  // Each entry is fitted to the two fields, and `map` makes a new array, so the sorting leaves the
  // reply's list in its order.
  return entriesOf(list)
    .map((entry) => shapedLike({time: 0, money: 0}, entry))
    .sort((one, other) => one.time - other.time);
}

function lineOption(given: IncomePoint[], name: string, titleSize: number, colours: Colours): ChartOption {
  // Without points there would be no last one to read for the title, so quiet days with zero
  // income stand in.
  const points = given.length > 0 ? given : quietDays().map((time) => ({time, money: 0}));
  // The amount before rounding decides on the plus: 1.005 gives "+1.01$", zero "0.00$", and a loss
  // brings its own minus.
  const latest = points[points.length - 1].money;
  // Shared by the labels of both axes. The x axis widens its interval with the number of points:
  // 15 give 2, fewer than 7 give 0.
  const small = {color: colours.lv3_title, fontSize: 10};
  return {
    title: {
      text: `${latest > 0 ? '+' : ''}${UtilsEx.roundToFixed(latest, 2)}$`,
      left: 'center',
      textStyle: {color: colours.mode_bgcolor, fontSize: titleSize},
    },
    // A long name of the axis stays clear of the title.
    grid: {top: 75, bottom: 30},
    xAxis: {
      data: points.map(({time}) => UtilTime.DateToStringShort(new Date(time * 1000))),
      axisLabel: {...small, interval: Math.floor(points.length / 7)},
    },
    yAxis: {
      name: `${name}($)`,
      nameLocation: 'end',
      nameTextStyle: {
        color: colours.lv2_title,
        fontSize: 10,
        fontWeight: 'bold',
        align: 'left',
        verticalAlign: 'middle',
        padding: [0, 0, 0, -26],
      },
      axisLabel: {...small, interval: 1},
      splitLine: {lineStyle: {color: colours.echart_income_xcolor, width: 0.7}},
    },
    tooltip: axisTooltip(colours),
    series: [
      {
        type: 'line',
        data: points.map(({money}) => UtilsEx.roundToFixed(money, 2)),
        stack: 'x',
        symbol: 'circle',
        smooth: true,
        itemStyle: {
          color: {colorStops: [colours.primary, colours.hundred_line_color].map((color) => ({offset: 0, color}))},
        },
        lineStyle: {color: colours.primary},
        areaStyle: {color: colours.area_style_color, shadowColor: 'rgba(255, 255, 255, 0)', shadowBlur: 10},
      },
    ],
  };
}

export const parseLineOption = (daily: IncomePoint[], colours: Colours): ChartOption =>
  lineOption(daily, LANAGER_STR('my_agent_profit_daily'), 32, colours);

/**
 * Nothing is added up here: the points must already be running sums, and the title shows the last
 * of them.
 */
export const parseLineTotalOption = (accumulative: IncomePoint[], colours: Colours): ChartOption =>
  lineOption(accumulative, LANAGER_STR('my_agent_profit_total'), 30, colours);
