/*
 * Draws one chart in a web page at the app's word. Each message is parsed and handed to the entry
 * of `answers` for its type: an option makes or updates the chart, while actions and calls work on
 * the one that is there. Results and touches go back through `send`. `chart` and `drawnTheme`
 * change only when an option is drawn.
 */
import {BarChart, GaugeChart, LineChart, TreemapChart} from 'echarts/charts';
import {
  AxisPointerComponent,
  DataZoomComponent,
  GridComponent,
  LegendComponent,
  MarkLineComponent,
  TitleComponent,
  ToolboxComponent,
  TooltipComponent,
  VisualMapComponent,
} from 'echarts/components';
import {init, use as register} from 'echarts/core';
import type {EChartsType} from 'echarts/core';
import {CanvasRenderer} from 'echarts/renderers';

import {DARK_COLOURS, LIGHT_COLOURS} from '../../theme/colourTables';
import type {FromPage, ToPage} from '../protocol';
import {hearApp, tellApp} from './appLink';
import {withFunctions} from './functions';

// The core build knows only what is registered: a series type or component missing from this list
// isn't drawn.
register([
  BarChart,
  GaugeChart,
  LineChart,
  TreemapChart,
  AxisPointerComponent,
  DataZoomComponent,
  GridComponent,
  LegendComponent,
  MarkLineComponent,
  TitleComponent,
  ToolboxComponent,
  TooltipComponent,
  VisualMapComponent,
  CanvasRenderer,
]);

const send = (message: FromPage) => tellApp(message);

const box = document.getElementById('chart') as HTMLDivElement;
let chart: EChartsType | undefined;
let drawnTheme: string | undefined;

/** The app's colours for whatever a chart leaves open. */
function schemeOf(name?: string) {
  const isDark = name === 'dark';
  const {lv1_title, lv3_title, assist_line, block} = isDark ? DARK_COLOURS : LIGHT_COLOURS;
  const axis = {
    axisLabel: {color: lv3_title},
    axisLine: {lineStyle: {color: assist_line}},
    splitLine: {lineStyle: {color: assist_line}},
  };
  return {
    darkMode: isDark,
    textStyle: {color: lv1_title},
    title: {textStyle: {color: lv1_title}},
    legend: {textStyle: {color: lv3_title}},
    tooltip: {backgroundColor: block, borderColor: assist_line, textStyle: {color: lv1_title}},
    categoryAxis: axis,
    valueAxis: axis,
  };
}

const answers = {
  option({option, settings, variables, themeName, backgroundColor}: Extract<ToPage, {type: 'option'}>) {
    // A chart gets its theme when it is made, so another theme needs a new chart. The old one goes
    // first, since `init` would give back a chart that still lives in the box.
    if (chart && drawnTheme !== themeName) {
      chart.dispose();
      chart = undefined;
    }
    chart ??= init(box, schemeOf(themeName));
    drawnTheme = themeName;
    box.style.backgroundColor = backgroundColor ?? 'transparent';
    const revived = withFunctions(option, {variables}) as object;
    // An option's own background wins over the transparent one. `notMerge` drops what the last
    // option drew, unless `settings` turns it off.
    chart.setOption({backgroundColor: 'transparent', ...revived}, {notMerge: true, ...settings});
  },
  action({action}: Extract<ToPage, {type: 'action'}>) {
    chart?.dispatchAction(action as {type: string});
  },
  call({id, name, args}: Extract<ToPage, {type: 'call'}>) {
    const method = chart?.[name as keyof EChartsType];
    // Before the first option, or for an unknown name, the answer is null, so the app's promise
    // still settles.
    const value = typeof method === 'function' ? (method as (...args: unknown[]) => unknown).apply(chart, args) : null;
    // Some methods answer with the chart itself, which is no message.
    send({type: 'result', id, value: isData(value) ? value : null});
  },
};

function isData(value: unknown): boolean {
  try {
    // Functions and undefined have no JSON text, and a cycle throws: both end as false.
    return value !== chart && JSON.stringify(value) !== undefined;
  } catch {
    return false;
  }
}

hearApp((text) => {
  const message = JSON.parse(text) as ToPage;
  answers[message.type]?.(message as never);
});

box.addEventListener('click', ({target}) => {
  // A touch may land on an element inside the marked one, so the search goes upwards.
  const touched = (target as Element).closest?.<HTMLElement>('[data-event]');
  if (touched) send({type: 'event', data: {name: touched.dataset.event, value: touched.dataset.value}});
});
// A finger moves the chart sideways, and scrolls the screen around it upright.
box.style.touchAction = 'pan-y pinch-zoom';
// A chart that is drawn while its screen is covered has no size yet.
new ResizeObserver(() => chart?.resize()).observe(box);

// This comes last: the app answers it with the option, and the listener must be there to catch
// that.
send({type: 'ready'});
