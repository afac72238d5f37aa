import {Logger} from '../../core/helpers/Logger';
import {ownExchange} from '../../core/helpers/userExchange';
import {store} from '../../core/registry';
import type {ChartParams} from '../../core/routeParams';
import {SetManager} from '../../core/SetManager';
import {setCandlestickSet, setCurrIntervalList, setExchangeType} from '../../core/store/slices/candlestick';
import {setIntervalType, setSymbolType} from '../../core/store/slices/candlestick';
import type {CandlestickSet, KLineInterval} from '../../core/store/slices/candlestick';
import {getCurrentTheme} from '../../core/store/slices/theme';
import {TRADE_TYPE} from '../../core/tables/enums';
import {OHLC_STATUS} from '../../core/tables/markets';
import type {ChosenSymbol} from '../../model/VOMarketPrice';
import {isIOS} from '../../platform/appInfo';
import {Watched} from '../../ui/Watched';
import type {ChartHandle} from '../host/ChartHost';
import {pageLook} from '../host/pageAddress';
import type {FromPage, ToPage} from '../protocol/messages';
import {actionScript, createStudyScript} from '../protocol/scripts';
import {baseCoin, QUOTE, symbolInfoOf} from '../protocol/symbols';
import {Timers} from '../Timers';
import {Crosshair, parseOPLC} from './Crosshair';
import {DayFigures} from './DayFigures';
import {marketSymbol} from './marketSymbol';
import {minmove, priceAccuracy, priceScale} from './precision';
import {namedLevels, StudyBook} from './StudyBook';
import {exchangeUtcOffset, getTimeZoneTV} from './timeZones';

/** The last interval tab takes whatever is chosen under "More". */
export const MORE_TAB = 4;
const FIRST_SELECTED_TAB = 3;

const LOCK_TIME = 5000;
const STUDY_WAIT = 10000;
const RELOAD_DELAY = 100;
const LONG_ABSENCE = 120000;

/** The market of what the chart is opened from. Else what was last chosen on a chart; else where the user trades. */
function marketOf({exchange, symbolKind}: ChartParams) {
  const chosen = store.getState().candlestick;
  return {
    exchangeName: exchange || chosen.exchangeName || ownExchange(),
    symbolKind: symbolKind || chosen.symbolKind || TRADE_TYPE.SPOT,
  };
}

const hasParams = (route: ChartParams) => Object.values(route).some((value) => value !== undefined);

/** The user's settings that a page reads only when it loads. */
const currentLook = () => JSON.stringify([getCurrentTheme(store.getState()), getTimeZoneTV(), pageLook()]);

/** What the chart screen shows, and what it tells the charting page of it. */
export class KLineState extends Watched {
  readonly kLineRefRef: {current: ChartHandle | null} = {current: null};
  readonly crosshair = new Crosshair();
  readonly day = new DayFigures(() => this.dayQuestion());

  symbol: string;
  exchangeName!: string;
  symbolKind!: string;
  /** Only decides how many decimals are shown; 0 leaves that to the live price, which is in `day`. */
  price: number;
  klineIntervalList: KLineInterval[];
  intervalIndex: number;

  private candlestickSet: CandlestickSet;
  private routeRow: ChartParams['marketInfo'];
  private isChartReady = false;
  private isIntervalLocked = false;
  private isFocused = true;
  private backgroundTime: number | undefined;
  private loadedLook = '';
  private readonly timers = new Timers<'lock' | 'studies' | 'market' | 'route'>();
  private readonly studies = new StudyBook((indicatorsCfg) =>
    this.saveCandlestickSetCfg({chartType: this.candlestickSet.chartType, indicatorsCfg}),
  );

  constructor(route: ChartParams) {
    super();
    const saved = store.getState().candlestick;
    this.symbol = route.symbol ?? (hasParams(route) ? '' : 'BTC');
    Object.assign(this, marketOf(route));
    this.price = Number(route.price) || 0;
    this.routeRow = route.marketInfo;
    this.klineIntervalList = saved.currIntervalList;
    this.intervalIndex = Math.min(saved.intervalType?.index ?? FIRST_SELECTED_TAB, MORE_TAB);
    this.candlestickSet = saved.candlestickSet;
  }

  get interval(): KLineInterval {
    return this.klineIntervalList[this.intervalIndex];
  }

  /** The pair under the name that goes with the shown prices: "1000PEPEUSDT" of the futures is "PEPEUSDT" on spot. */
  get quotedSymbol(): string {
    return marketSymbol(this.symbol, this.exchangeName, this.symbolKind);
  }

  get fixed(): number {
    return priceAccuracy(this.price || this.day.todayKline.c || 0);
  }

  get pricescale(): number {
    return priceScale(this.price, this.fixed);
  }

  private get utcoffset(): number {
    return exchangeUtcOffset(this.interval.interval_tv, this.exchangeName);
  }

  private get isWatched(): boolean {
    return this.isFocused && this.backgroundTime === undefined;
  }

  open(): void {
    this.updateKlineChart(false);
    this.restartDay(this.routeRow);
  }

  close(): void {
    this.timers.stopAll();
    this.day.stop();
  }

  // The page

  /** Every load takes the values that the screen has at that moment. */
  updateKlineChart(isreload = true): void {
    const options = {
      exchange: this.exchangeName,
      kind: this.symbolKind,
      symbol: baseCoin(this.symbol),
      interval: this.interval,
      pricescale: this.pricescale,
      minmov: minmove,
      candlestickSet: this.candlestickSet,
      isFrozen: false,
      utcoffset: this.utcoffset,
      timezone: getTimeZoneTV(),
      language: SetManager.instance.lang === 'zh-Hans' ? 'zh' : 'en',
      platform: isIOS ? 'ios' : 'android',
    } as const;
    this.kLineRefRef.current?.updateKlineChart({isreload, options});
    this.loadedLook = currentLook();
    this.isIntervalLocked = false;
    this.timers.stop('studies');
    this.studies.forget();
    this.studies.expect(this.candlestickSet.indicatorsCfg);
    this.crosshair.updateOHLC(OHLC_STATUS.UNINIT);
    if (!this.isWatched) this.sendAppState();
  }

  /** Loads the page anew if the theme, the time zone, the colours or the language have changed since it was loaded. */
  followSettings(): void {
    if (this.isFocused && this.loadedLook !== currentLook()) this.updateKlineChart();
  }

  sendMessage(message: ToPage): void {
    this.kLineRefRef.current?.sendMessage(message);
  }

  __message(message: FromPage): void {
    switch (message.type) {
      case 'ON_INTERVAL_CHANGED':
        this.isIntervalLocked = false;
        return this.resetKLine();
      case 'ON_SYMBOL_CHANGED':
        return this.resetKLine();
      case 'onChartReady':
        this.isChartReady = true;
        return undefined;
      case 'mouse_up':
        return this.crosshair.updateOHLC(OHLC_STATUS.UP);
      case 'crossHairMoved':
        return this.crosshair.updateOHLC(OHLC_STATUS.MOVE, parseOPLC(message.params, this.utcoffset));
      case 'STUDY_EVENT':
        return this.studies.take(message.params);
    }
  }

  /** Scrolls and zooms back to the start. This removes the crosshair, so the box with its candle's figures goes too. */
  resetKLine(): void {
    this.sendMessage({type: 'eval', params: actionScript('chartReset')});
    this.sendMessage({type: 'eval', params: actionScript('timeScaleReset')});
    this.crosshair.updateOHLC(OHLC_STATUS.UNINIT);
  }

  // Settings and intervals

  saveCandlestickSetCfg(settings: CandlestickSet): void {
    this.candlestickSet = settings;
    store.dispatch(setCandlestickSet(settings));
  }

  updateCandlestickSet({chartType, indicatorsCfg}: CandlestickSet): void {
    if (!this.isChartReady) return;
    this.sendInterval(chartType);
    if (!indicatorsCfg) return Logger.Warn('指标参数异常');
    this.studies.expect(indicatorsCfg);
    this.kLineRefRef.current?.removeAllStudies();
    for (const lv of namedLevels(indicatorsCfg)) {
      const {name, forceOverlay} = indicatorsCfg[lv].params;
      this.sendMessage({type: 'STUDY_EVENT', params: createStudyScript(name, forceOverlay), name, lv});
    }
    this.timers.start('studies', STUDY_WAIT, this.studies.stopExpecting);
  }

  setKlineIntervalList(list: KLineInterval[]): void {
    this.klineIntervalList = list;
    store.dispatch(setCurrIntervalList(list));
    this.changed();
  }

  /** Selects the tab that holds the interval. Until the page has answered, only a forced choice counts. */
  __isSelectCycle(interval: KLineInterval, index: number, force = false): void {
    if (!force && (index === this.intervalIndex || this.isIntervalLocked)) return;
    this.isIntervalLocked = true;
    this.timers.start('lock', LOCK_TIME, () => (this.isIntervalLocked = false));
    this.intervalIndex = index;
    this.sendInterval(this.candlestickSet.chartType);
    store.dispatch(setIntervalType({index, ...interval}));
    this.changed();
  }

  private sendInterval(type: number): void {
    const params = {period: this.interval.interval_tv, type, utcoffset: this.utcoffset};
    this.sendMessage({type: 'CHANGE_INTERVAL', params});
  }

  // The market

  readonly onMenuItemSelected = ({result, price, marketInfo}: ChosenSymbol): void => {
    this.symbol = result + QUOTE;
    this.price = Number(price) || 0;
    this.marketChanged(marketInfo);
    const symbolinfo = symbolInfoOf(result, this.exchangeName);
    const {pricescale, interval} = this;
    this.sendMessage({
      type: 'CHANGE_SYMBOL',
      params: {pricescale, minmov: minmove, symbolinfo, symbol: symbolinfo.full_name, interval: interval.interval_tv},
    });
  };

  /** A choice of the person, which the next charts begin with. */
  updateChartByExchange(exchange: string): void {
    store.dispatch(setExchangeType(exchange));
    this.showMarket({exchangeName: exchange});
  }

  /** As above. */
  updateChartBySymbolKind(kind: string): void {
    store.dispatch(setSymbolType(kind));
    this.showMarket({symbolKind: kind});
  }

  /** Shows this coin on another market, and leaves what was chosen for others. */
  showMarket({exchangeName = this.exchangeName, symbolKind = this.symbolKind}): void {
    if (exchangeName === this.exchangeName && symbolKind === this.symbolKind) return;
    Object.assign(this, {exchangeName, symbolKind});
    this.marketChanged();
    this.timers.start('market', RELOAD_DELAY, () => this.updateKlineChart());
  }

  get shownMarket(): string {
    return [this.symbol, this.symbolKind, this.exchangeName].join();
  }

  /** What would open the chart as it is shown now. */
  get route(): ChartParams {
    const {symbol, symbolKind, exchangeName, price} = this;
    const own = marketOf({});
    return {
      symbol,
      price,
      marketInfo: undefined,
      symbolKind: symbolKind === own.symbolKind ? undefined : (symbolKind as TRADE_TYPE),
      exchange: exchangeName === own.exchangeName ? undefined : exchangeName,
    };
  }

  /** Shows the route's pair when the screen is opened again with another one. */
  takeRoute(route: ChartParams): void {
    if (!hasParams(route)) return;
    const {shownMarket, pricescale} = this;
    this.symbol = route.symbol || this.symbol;
    Object.assign(this, marketOf(route));
    const isOther = this.shownMarket !== shownMarket;
    // Another pair without a price mustn't keep the decimals of the last one.
    this.price = Number(route.price) || (isOther ? 0 : this.price);
    // The row that the screen was opened with has long been out of date.
    if (isOther) this.marketChanged(route.marketInfo === this.routeRow ? undefined : route.marketInfo);
    else this.changed();
    this.routeRow = route.marketInfo;
    if (isOther || this.pricescale !== pricescale) this.timers.start('route', 0, () => this.updateKlineChart());
  }

  private marketChanged(row?: ChartParams['marketInfo']): void {
    this.restartDay(row);
    this.crosshair.updateOHLC(OHLC_STATUS.UNINIT);
    this.changed();
  }

  /**
   * The row may be the other market's: 1000PEPE costs a thousand times PEPE. Or it is a bot's or a pair's, whose price
   * is a ratio, and the chart shows one of the coins.
   */
  private restartDay(row?: ChartParams['marketInfo']): void {
    const name = row && ('s' in row ? row.s : row.symbol).replace('/', '');
    const isOwn = name !== undefined && baseCoin(name) === baseCoin(this.quotedSymbol);
    this.day.restart(isOwn ? row : undefined);
  }

  private dayQuestion() {
    const {exchangeName: exchange, symbolKind: kind, quotedSymbol: symbol} = this;
    if (!this.isWatched) return undefined;
    return {exchange, future: kind === TRADE_TYPE.FUTURES, symbol};
  }

  // Focus and background

  setFocused(isFocused: boolean): void {
    this.isFocused = isFocused;
    this.sendAppState();
  }

  leaveForeground(): void {
    this.backgroundTime = Date.now();
    this.sendAppState();
  }

  enterForeground(): void {
    const absence = Date.now() - (this.backgroundTime ?? Date.now());
    this.backgroundTime = undefined;
    this.sendAppState();
    this.resetKLine();
    if (absence > LONG_ABSENCE) this.updateKlineChart();
  }

  private sendAppState(): void {
    const appState = this.isWatched ? 'active' : 'background';
    this.sendMessage({type: 'CHANGE_APPSTATE', params: {isFrozen: false, appState}});
  }
}
