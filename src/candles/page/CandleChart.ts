import {init, type Chart, type KLineData, type Period} from 'klinecharts';

import {CANDLESTICK_CHARTTYPE} from '../../core/tables/markets';
import type {StudyReport} from '../protocol/messages';
import {CLOUD_AHEAD} from '../studies/overlays';
import type {Candle} from '../studies/series';
import {CandleFeed, type Trouble} from './CandleFeed';
import {candleService, type CandleMarket} from './candleService';
import {ChartStudies} from './ChartStudies';
import {priceDecimals, shortNumber, standardHours, timeText} from './figures';
import {chartStyles, type Palette} from './styles';

interface ChartChoice extends CandleMarket {
  pricescale: number;
  timezone: string;
  /** The hours by which the exchange's day begins before that of UTC. */
  utcoffset: number;
}

interface ChartOwner {
  apiUrl: string;
  palette: Palette;
  showState(hasCandles: boolean, trouble?: Trouble): void;
  reportStudy(report: StudyReport): void;
}

const CANDLE_WIDTH = 7;
const ROOM_AT_RIGHT = 24;

function periodOf(interval: string): Period {
  if (Number(interval)) return {type: 'minute', span: Number(interval)};
  return {type: interval.endsWith('W') ? 'week' : 'day', span: 1};
}

const asData = (candles: Candle[]): KLineData[] => candles.map((candle) => ({...candle}));
const marketKey = ({exchange, kind, symbol, interval}: CandleMarket) => [exchange, kind, symbol, interval].join(' ');

/** The library's chart, fed with the candles of one market at a time. */
export class CandleChart {
  readonly chart: Chart;
  readonly studies: ChartStudies;
  private feed: CandleFeed | undefined;
  private firstCandles: Candle[] = [];
  private takeLive: ((candle: KLineData) => void) | undefined;
  private zoneHours: number;
  private isPaused = false;

  constructor(
    box: HTMLElement,
    private choice: ChartChoice,
    private readonly owner: ChartOwner,
  ) {
    // The request is on its way while the chart is set up, which takes about as long.
    this.openFeed();
    this.zoneHours = standardHours(choice.timezone);
    this.chart = init(box, {
      styles: chartStyles(owner.palette),
      formatter: {
        formatBigNumber: shortNumber,
        formatDate: ({timestamp, type}) => {
          const {utcoffset, interval} = this.choice;
          return timeText(timestamp, {user: this.zoneHours, exchange: utcoffset}, interval, type === 'xAxis');
        },
      },
      decimalFold: {format: String},
      hotkey: {enabled: false},
      layout: {pane: {dragEnabled: false}, yAxis: {scrollZoomEnabled: false, gap: {top: 68, bottom: 0.12}}},
    })!;
    this.studies = new ChartStudies(this.chart, owner.palette, owner.reportStudy);
    const resize = this.chart.resize.bind(this.chart);
    // The library calls it at each new size. Behind another screen the page has none, so the chart keeps its last one.
    this.chart.resize = () => {
      if (box.clientHeight === 0) return;
      resize();
      this.studies.fitPane();
    };
    // The first candles are handed over only when they are there, so the library never waits for a market that was left.
    this.chart.setDataLoader({
      getBars: ({type, timestamp, callback}) => {
        if (type === 'init') callback(asData(this.firstCandles), {forward: this.firstCandles.length > 0});
        else if (type !== 'forward' || timestamp === null) callback([], false);
        else this.feed?.older(timestamp, (candles) => callback(asData(candles), {forward: candles.length > 0}));
      },
      subscribeBar: ({callback}) => (this.takeLive = callback),
    });
    this.resetTimeScale();
  }

  /** Loads other candles only if the change asks for them. */
  change(change: Partial<ChartChoice>): void {
    const before = marketKey(this.choice);
    this.choice = {...this.choice, ...change};
    this.zoneHours = standardHours(this.choice.timezone);
    if (marketKey(this.choice) === before) return;
    this.openFeed();
    this.draw([]);
  }

  setType(type: number): void {
    this.chart.setStyles({candle: {type: type === CANDLESTICK_CHARTTYPE.TIMELINE ? 'area' : 'candle_solid'}});
  }

  setPaused(isPaused: boolean): void {
    this.isPaused = isPaused;
    if (isPaused) this.feed?.pause();
    else this.feed?.resume();
  }

  resetTimeScale(): void {
    const forCloud = Math.min(CLOUD_AHEAD * CANDLE_WIDTH, window.innerWidth / 4);
    this.chart.setBarSpace(CANDLE_WIDTH);
    this.chart.setOffsetRightDistance(this.studies.looksAhead ? forCloud : ROOM_AT_RIGHT);
  }

  private openFeed(): void {
    this.feed?.close();
    this.owner.showState(false);
    this.feed = new CandleFeed(candleService(this.owner.apiUrl, this.choice), {
      first: (candles) => this.draw(candles),
      live: (candle) => this.takeLive?.({...candle}),
      trouble: (trouble) => this.owner.showState(this.firstCandles.length > 0, trouble),
    });
    this.setPaused(this.isPaused);
  }

  private draw(candles: Candle[]): void {
    const {symbol, interval, pricescale} = this.choice;
    const decimals = priceDecimals(pricescale, candles[candles.length - 1]?.close ?? 0);
    // Either call asks for the first candles.
    this.firstCandles = [];
    this.chart.setPeriod(periodOf(interval));
    this.firstCandles = candles;
    this.chart.setSymbol({ticker: symbol, pricePrecision: decimals});
  }
}
