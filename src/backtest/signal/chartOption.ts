import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {sellKind} from '../../model/signals/indicatorTables';
import type {SignalBackTestSimulate} from '../../signals/backTestResult';
import {pageFunction, type ChartOption} from '../../ui/charts/protocol';
import type {Colours} from '../../ui/theme/colours';
import {resultOption} from '../result/resultChart';

/** How long a tooltip stays after the finger has left it, so that it can be tapped. */
const TOOLTIP_STAYS = 5000;

/** Only closing orders are points. */
export function chartOption({orders}: SignalBackTestSimulate, colours: Colours): ChartOption {
  const closing = orders.filter(({o}) => sellKind.includes(o));
  const series = {
    labels: closing.map(({index}) => index),
    profit: closing.map(({c}) => c),
    drawdown: closing.map(({d}) => d),
  };
  // The labels lie over the line and the bars, so they stand out from both.
  const inside = (color: string) => ({inside: true, color, textBorderColor: colours.background, textBorderWidth: 3});
  return resultOption(series, colours, {
    profitName: LANAGER_STR('backtest_order_surplus'),
    drawdownName: LANAGER_STR('backtes_drawdown'),
    barColour: colours.primary,
    grid: {left: 0, right: 0},
    tooltip: {enterable: true, hideDelay: TOOLTIP_STAYS, formatter: pageFunction('orderTip')},
    profitAxis: {z: 3, offset: -3, axisLabel: {...inside(NIM_COMMONMANAGER.getUpDownColor(1)), showMinLabel: false}},
    // In the bars' own colour nobody could read them on the bars.
    drawdownAxis: {z: 3, offset: -5, axisLabel: inside(colours.lv1_title)},
  });
}
