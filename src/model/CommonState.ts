import type {StatusBarStyle} from 'react-native';
import {onAccountChange} from '../core/accountGuard';
import {div, mul} from '../core/helpers/decimals';
import {Logger} from '../core/helpers/Logger';
import {UtilTime} from '../core/helpers/UtilTime';
import {boundExchange} from '../core/helpers/userExchange';
import {NIM_APPMODEL} from '../core/registry';
import {RobotsStopKind} from '../core/tables/enums';
import {otherSeat} from '../core/tables/thousandCoins';
import {setStatusBar} from '../platform/statusBar';
import {OVBasic, OVPerf} from './backTestRecords';
import type {OVOrders} from './backTestRecords';
import {countPopup, dayRecordOfToday, KEY_EMAIL_NOWDAY_CFG, KEY_NOWDAY_CFG, readDayRecord} from './dayRecords';
import {Exchange} from './Exchange';
import {entriesOf, isRecord, shapedLike} from './fitting';
import {toRecords} from './parsing';
import type {PayChannel} from './payChannel';
import {Symbol} from './SymbolInfo';
import {looselyEqual} from './VOBase';
import type {ServerObject} from './VOBase';
import type {VORobots} from './VORobots';
import {VOVIP} from './VOVIP';

export {KEY_EMAIL_NOWDAY_CFG, KEY_NOWDAY_CFG, NowDayCfgVO} from './dayRecords';

const DEFAULT_LEVERAGE = 20;
/** The status hint of a running futures bot that is out of risk control. */
const HINT_OUT_OF_RISK_CONTROL = 6;

/** What every area shares: exchanges, symbols, agency levels, withdrawal settings, the last back-test. */
export class CommonState {
  /** The factor under which futures markets list coins of very small price. */
  static readonly PRE_FUTURE_MIN = 1000;

  allVIP: VOVIP[] = [];
  allExchange: Exchange[] = [];
  _allExchangeSymbols: Record<string, Symbol[] | undefined> = {};
  /** The symbols of the current exchange. */
  allSymbols: Symbol[] = [];
  isAllLoadingSymbol = false;
  /** Absent until the configuration arrives. */
  atrRatio: number | undefined = undefined;
  withdrawList: PayChannel[] = [];
  docUrlEn: Record<string, string> = {};
  withdrawFee = 0.2;
  withdrawMin = 2;
  withdrawFeeTron = 2;
  withdrawMinTron = 20;
  /** What the user pays on `feeExchange`, as fractions. Absent until it is known: ask `net/feeRequests`. */
  exFuturefee: number | undefined = undefined;
  exSpotfee: number | undefined = undefined;
  feeExchange = '';

  /** The last back-test: its charts in the order of the orders, and its orders, newest first. */
  backtesDrawdown: string[] = [];
  backtesTime: string[] = [];
  backtesOders: string[] = [];
  cumProfit: string[] = [];
  cumProfitMin = 0;
  basic = new OVBasic();
  perf = new OVPerf();
  oders: OVOrders[] = [];

  private _statusBarColor: StatusBarStyle = 'light-content';

  constructor() {
    onAccountChange(() => this.dispose());
  }

  get statusBarColor(): StatusBarStyle {
    return this._statusBarColor;
  }

  set statusBarColor(style: StatusBarStyle) {
    this._statusBarColor = style;
    setStatusBar({light: style === 'light-content'});
  }

  parseVIP(list: unknown) {
    this.allVIP = toRecords(list, VOVIP);
  }

  parseExchange(list: unknown) {
    this.allExchange = toRecords(list, Exchange);
  }

  getExchangeUrl(name: string): string {
    return this.allExchange.find((exchange) => exchange.name === name)?.url ?? '';
  }

  getExchangeCfg(name: string): Exchange {
    return this.allExchange.find((exchange) => exchange.name === name) ?? new Exchange();
  }

  /** Adds the symbols that their exchange's list lacks; those it holds stay as they are. */
  parseSymbols(byExchange: unknown) {
    for (const [exchange, entries] of Object.entries(isRecord(byExchange) ? byExchange : {})) {
      const known = new Set(this._allExchangeSymbols[exchange]?.map(({symbol}) => symbol));
      for (const record of toRecords(entries, Symbol)) {
        if (!record.symbol || known.has(record.symbol)) continue;
        known.add(record.symbol);
        (this._allExchangeSymbols[exchange] ??= []).push(record);
      }
    }
  }

  _getisExitSymbol(symbol: string, exchange: string): boolean {
    return this._allExchangeSymbols[exchange]?.some((record) => record.symbol === symbol) ?? false;
  }

  /** Makes an exchange's list the current one, by default the bound exchange's; false without a list. */
  updateSymbolsByExchange(exchange?: string): boolean {
    const wanted = exchange || boundExchange();
    const list = this._allExchangeSymbols[wanted];
    if (!list?.length) {
      Logger.Warn(`No symbols of the exchange "${wanted}"`);
      return false;
    }
    this.setSymbols(list);
    return true;
  }

  setSymbols(list: Symbol[]) {
    this.allSymbols = list;
    if (list.length === 0) Logger.Warn('The list of symbols is empty');
  }

  getBySymbol(symbol: string): Symbol | undefined {
    const named = (name: string) => this.allSymbols.find((record) => record.symbol === name);
    return named(symbol) ?? named(otherSeat(symbol));
  }

  /** The futures quantity step. */
  getStep(symbol: string): number {
    return this.getBySymbol(symbol)?.val ?? 0;
  }

  getVal(symbol: string): number {
    return this.getStep(symbol);
  }

  getSpotAccuracy(symbol: string): number {
    return this.getBySymbol(symbol)?.accuracy ?? 0;
  }

  getSpotStep(symbol: string): number {
    return div(1, 10 ** this.getSpotAccuracy(symbol));
  }

  getSpotStepPrice(symbol: string, price: number): number {
    return positiveOrOne(mul(Number(price), this.getSpotStep(symbol)));
  }

  getStepPrice(symbol: string, price: number): number {
    return positiveOrOne(mul(Number(price), this.getStep(symbol)));
  }

  getLeverage(symbol: string): number {
    return this.getBySymbol(symbol)?.MaxLeverage ?? DEFAULT_LEVERAGE;
  }

  getHotSymbol(symbol: string): Symbol | undefined {
    return this.allSymbols.find((record) => record.symbol === symbol && record.hot);
  }

  /**
   * Whether futures of the coin (without its quote unit) are traded: 0 under its own name, 1000 under
   * its name with that prefix, -1 not at all.
   */
  getIsFutureSymbol(coin: string): number {
    const wanted = coin.toUpperCase();
    return futuresPrefix(this.allSymbols, (symbol) => symbol.toUpperCase(), wanted);
  }

  getIsSpotSymbol(coin: string): boolean {
    const wanted = coin.toUpperCase();
    return this.allSymbols.some(
      ({symbol, future}) => symbol.toUpperCase() === wanted && (future === 0 || future === 1),
    );
  }

  /** As `getIsFutureSymbol`, on a named exchange and with the coin as it is written. */
  isFutureSymbolExchange(coin: string, exchange: string): number {
    return futuresPrefix(this._allExchangeSymbols[exchange] ?? [], (symbol) => symbol, coin);
  }

  get nowDayCfg() {
    return readDayRecord(KEY_NOWDAY_CFG);
  }

  get nowEmailDayCfg() {
    return readDayRecord(KEY_EMAIL_NOWDAY_CFG);
  }

  initNowDayCfg() {
    return dayRecordOfToday(KEY_NOWDAY_CFG);
  }

  initNowEmailDayCfg() {
    return dayRecordOfToday(KEY_EMAIL_NOWDAY_CFG);
  }

  setNowDayCfgPopuNotice(id: number, count: number) {
    countPopup(KEY_NOWDAY_CFG, id, count);
  }

  setNowEmailDayCfgPopuNotice(id: number, count: number) {
    countPopup(KEY_EMAIL_NOWDAY_CFG, id, count);
  }

  /** Takes a back-test's result apart for the charts, in which only closed orders appear. */
  _hnaldeBaceTestData(reply: {data?: ServerObject} | null | undefined) {
    const data = reply?.data;
    if (!data) return;
    const orders = entriesOf(data.orders) as OVOrders[];
    const closed = orders.filter((order) => order.exit?.time > 0);
    this.cumProfit = closed.map((order) => order.cumProfit);
    this.backtesDrawdown = closed.map((order) => order.drawdown);
    this.backtesOders = closed.map((order) => '#' + order.ID);
    this.backtesTime = closed.map((order) => UtilTime.getTimeFullStrByTimeNum(order.exit.time));
    this.cumProfitMin = Math.min(0, ...closed.map((order) => Number(order.cumProfit) || 0));
    this.basic = shapedLike(new OVBasic(), data.basic);
    this.perf = shapedLike(new OVPerf(), data.perf);
    this.oders = orders.sort((a, b) => b.ID - a.ID);
  }

  /** Whether a running futures bot has got out of risk control and its position needs a manager. */
  static isOutRiskControl(robot: Pick<VORobots, 'state' | 'strategy' | 'hint'>): boolean {
    return (
      looselyEqual(robot.state, RobotsStopKind.StopKindOK) &&
      !robot.strategy.isSpot &&
      robot.hint === HINT_OUT_OF_RISK_CONTROL
    );
  }

  /** Whether the bound exchange allows long and short at once. */
  static getUpgradeNeedPeer(): boolean {
    return NIM_APPMODEL.CommonState.getExchangeCfg(boundExchange()).dualFuture;
  }

  /** The fee rates and the last back-test are the user's. The rest belongs to the service, and stays. */
  dispose() {
    this.exFuturefee = undefined;
    this.exSpotfee = undefined;
    this._hnaldeBaceTestData({data: {}});
  }
}

const positiveOrOne = (value: number) => (value > 0 ? value : 1);

function futuresPrefix(list: Symbol[], nameOf: (symbol: string) => string, coin: string): number {
  for (const {symbol, future} of list) {
    if (future === 0) continue;
    if (nameOf(symbol) === coin) return 0;
    if (nameOf(symbol) === CommonState.PRE_FUTURE_MIN + coin) return CommonState.PRE_FUTURE_MIN;
  }
  return -1;
}
