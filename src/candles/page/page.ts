/** The charting page. After a change here, or in what it imports: node scripts/build-chart-page.mjs */
import type {CandlestickSet} from '../../core/store/slices/candlestick';
import {readMessage, STUDY_LEVELS, type FromPage, type StudyLevel, type SymbolChange} from '../protocol/messages';
import type {ToPage} from '../protocol/messages';
import {readQuery} from '../protocol/query';
import {followScript, FONT_SIZE, type Widget} from '../protocol/scripts';
import {hearApp, tellApp} from '../../ui/charts/page/appLink';
import {CandleChart} from './CandleChart';
import {setVolumeUnits} from './figures';
import {stateView} from './stateView';
import {paletteOf, priceScaleFont} from './styles';
import {watchCrosshair} from './watchCrosshair';

const query = readQuery(window.location.search);
const palette = paletteOf(query);
setVolumeUnits(query.volumeUnits);
const box = document.getElementById('chart')!;
// At a height of 0 the library stops for good, and with hardly any width it moves the newest candles out of sight.
Object.assign(box.style, {minWidth: '200px', minHeight: '80px'});
const post = (message: FromPage) => tellApp({params: {}, ...message});

function startSettings(): Partial<CandlestickSet> {
  try {
    return JSON.parse(query.candlestickSet ?? '') ?? {};
  } catch {
    return {};
  }
}

const scaleOf = (given: unknown) => Math.min(1e16, Math.max(1, Number(given) || 100));

const candles = new CandleChart(
  box,
  {
    exchange: query.exchange ?? '',
    kind: query.kind ?? 'spot',
    symbol: query.symbol ?? '',
    interval: query.interval || '30',
    pricescale: scaleOf(query.pricescale),
    timezone: query.timezone ?? '',
    utcoffset: Number(query.utcoffset) || 0,
  },
  {
    apiUrl: query.apiUrl ?? '',
    palette,
    showState: stateView(box, palette, query),
    reportStudy: (params) => post({type: 'STUDY_EVENT', params}),
  },
);
const hideCrosshair = watchCrosshair(candles.chart, box, post);

function addStudy(name: string, level?: StudyLevel) {
  candles.studies.add(name, level);
  if (candles.studies.looksAhead) candles.resetTimeScale();
}

/** `level` is what the studies that it creates are reported with. */
const widgetFor = (level?: StudyLevel): Widget => ({
  // The chart is ready before any other script can run.
  onChartReady: (callback) => callback(),
  applyOverrides({[FONT_SIZE]: size}) {
    if (typeof size === 'number') candles.chart.setStyles(priceScaleFont(size));
  },
  activeChart: () => ({
    createStudy: (name) => addStudy(name, level),
    removeEntity: (id) => candles.studies.remove(id),
    executeActionById(action) {
      if (action === 'chartReset') hideCrosshair();
      else if (action === 'timeScaleReset') candles.resetTimeScale();
    },
  }),
});

const marketOf = ({symbol, interval, pricescale}: SymbolChange) => ({
  symbol: String(symbol),
  interval: String(interval),
  pricescale: scaleOf(pricescale),
});

function webviewCallback(message: ToPage): void {
  if (!message?.params) return;
  switch (message.type) {
    case 'eval':
      return followScript(String(message.params), widgetFor());
    case 'STUDY_EVENT':
      return followScript(String(message.params), widgetFor(message.lv));
    case 'RELOAD_DATA': {
      const {timezone, utcoffset} = message.params;
      const times = {timezone: timezone ?? '', utcoffset: Number(utcoffset) || 0};
      return candles.change({...marketOf(message.params), ...times});
    }
    case 'CHANGE_SYMBOL':
      candles.change(marketOf(message.params));
      return post({type: 'ON_SYMBOL_CHANGED'});
    case 'CHANGE_INTERVAL':
      candles.setType(message.params.type);
      candles.change({interval: String(message.params.period), utcoffset: Number(message.params.utcoffset) || 0});
      return post({type: 'ON_INTERVAL_CHANGED'});
    case 'CHANGE_APPSTATE':
      return candles.setPaused(message.params.appState === 'background');
  }
}

Object.assign(window, {tvWidget: widgetFor(), webviewCallback});
// No script can be put into a browser's frame, so there the messages come as texts.
hearApp((text) => {
  const message = readMessage<ToPage>(text);
  if (message) webviewCallback(message);
});
// Every drag and pinch is the chart's, not the browser's.
box.style.touchAction = 'none';
// A click would take the keyboard into this frame, and Escape would not reach the app.
window.addEventListener('mousedown', (event) => event.preventDefault(), true);

post({type: 'onload'});
const {chartType = 1, indicatorsCfg} = startSettings();
candles.setType(chartType);
for (const level of STUDY_LEVELS) addStudy(indicatorsCfg?.[level]?.params?.name ?? '', level);
post({type: 'onChartReady'});
