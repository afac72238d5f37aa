import {onAccountChange} from '../core/accountGuard';
import {Common} from '../core/helpers/Common';
import {LANAGER_STR, NIM_APPMODEL} from '../core/registry';
import type {KeyRoute} from '../core/routeParams';
import {Lang} from '../core/SetManager';
import {CONTECT_TYPE} from '../core/tables/enums';
import {PlatformApi} from '../core/tables/platformApi';
import {languageName} from '../i18n/names';
import {VOTopProfit, VOTopProfitDetail, VOUnderProfit, VOUnderstrapper} from './agencyRecords';
import {toRecords, withPage} from './parsing';
import {API} from './VOApiKey';
import {looselyEqual} from './VOBase';
import type {ServerObject} from './VOBase';
import {VOOrderLog, withDrawalRecord} from './walletRecords';

type Reply = ServerObject | null | undefined;

/** The page on which an exchange's key is entered. */
const keyPages: Record<string, KeyRoute | undefined> = {
  binance: 'BinanceAPIEdit',
  ok: 'OkAPIEdit',
  bybit: 'BybitAPIEdit',
  huobi: 'HuobiAPIEdit',
  kucoin: 'KucoinAPIEdit',
  gateio: 'GateioAPIEdit',
  bitget: 'BitgetAPIEdit',
  kraken: 'KrakenFutureAPIEdit',
  kraken_spot: 'KrakenSpotAPIEdit',
  kraken_future: 'KrakenFutureAPIEdit',
};

const noRewards = () => ({
  sum: 0,
  money: 0,
  /** Collected so far. */
  moneyed: 0,
  isPeer: false,
});

/**
 * The user's own lists: wallet statement, deposits and withdrawals, agency rewards, exchange keys.
 * The screens set `AppModel.currentPage` before they ask for a page.
 */
export class MyModelState {
  private _orderLogList: VOOrderLog[] = [];
  private _withDrawalLogList: withDrawalRecord[] = [];
  private _underProfitList: VOUnderProfit[] = [];
  private _underProfitSum = 0;
  private _understrapperList: VOUnderstrapper[] = [];
  private _understrapperSum = 0;
  private _understrappersumActivated = 0;
  private _topProfitList: VOTopProfit[] = [];
  private _topProfitDetailList: VOTopProfitDetail[] = [];
  private _rewards = noRewards();
  private _APIList: API[] = [];

  constructor() {
    onAccountChange(() => this.dispose());
  }

  get orderLogList() {
    return this._orderLogList;
  }

  parseOrderLog(list: unknown) {
    if (!list) return;
    const held = this._orderLogList.length;
    const rows = toRecords(list, VOOrderLog);
    rows.forEach((row, index) => {
      row.id = held + index + row.time;
    });
    this._orderLogList = withPage(this._orderLogList, rows);
  }

  get withDrawalLogList() {
    return this._withDrawalLogList;
  }

  parseWithDrawalLog(list: unknown) {
    if (!list) return;
    // The lists are keyed by `id`: the ids go on from page to page.
    const held = NIM_APPMODEL.currentPage === 0 ? 0 : this._withDrawalLogList.length;
    const rows = toRecords(list, withDrawalRecord);
    rows.forEach((row, index) => {
      row.id = held + index;
    });
    this._withDrawalLogList = withPage(this._withDrawalLogList, rows);
  }

  get underProfitList() {
    return this._underProfitList;
  }

  get underProfitSum() {
    return this._underProfitSum;
  }

  setUnderProfitSum(sum: number) {
    this._underProfitSum = sum;
  }

  parseUnderProfit(reply: Reply) {
    if (!reply?.data) return;
    this._underProfitSum = Number(reply.sum) || 0;
    this._underProfitList = withPage(this._underProfitList, toRecords(reply.data, VOUnderProfit));
  }

  get understrapperList() {
    return this._understrapperList;
  }

  get understrapperSum() {
    return this._understrapperSum;
  }

  get understrappersumActivated() {
    return this._understrappersumActivated;
  }

  parseUnderstrapper(reply: Reply) {
    if (!reply?.data) return;
    this._understrapperSum = Number(reply.sum) || 0;
    this._understrappersumActivated = Number(reply.sumActivated) || 0;
    this._understrapperList = withPage(this._understrapperList, toRecords(reply.data, VOUnderstrapper));
  }

  get topProfitList() {
    return this._topProfitList;
  }

  get topProfitSum() {
    return this._rewards.sum;
  }

  get topProfitmoney() {
    return this._rewards.money;
  }

  setTopProfitmoney(money: number) {
    this._rewards.money = money;
  }

  get cumulativeGetMoney() {
    return this._rewards.moneyed;
  }

  get isShowLevelReward() {
    return this._rewards.isPeer;
  }

  /** Later pages leave the sums out or send 0 for them, so only real values count. */
  parseTopProfit(reply: Reply) {
    if (!reply) return;
    const {sum, money, moneyed, isPeer} = this._rewards;
    this._rewards = {
      sum: Number(reply.sum) || sum,
      money: Number(reply.money) || money,
      moneyed: Number(reply.moneyed) || moneyed,
      isPeer: Boolean(reply.isPeer) || isPeer,
    };
    this._topProfitList = withPage(this._topProfitList, toRecords(reply.data, VOTopProfit));
  }

  get topProfitDetailList() {
    return this._topProfitDetailList;
  }

  parseTopProfitDetail(reply: Reply) {
    if (!reply?.data) return;
    this._topProfitDetailList = withPage(this._topProfitDetailList, toRecords(reply.data, VOTopProfitDetail));
  }

  get APIList() {
    return this._APIList;
  }

  parseApiKeys(reply: Reply): API[] {
    this._APIList = toRecords(reply?.data, API);
    return this._APIList;
  }

  delAPIById(id: number) {
    const index = this._APIList.findIndex((key) => key.id === id);
    if (index >= 0) this._APIList.splice(index, 1);
  }

  /** The key to renew. */
  get ApiExpire(): API | undefined {
    return this._APIList.find((key) => looselyEqual(key.state, 1));
  }

  /** The languages with their names, and a row to cancel. */
  getLangActionSheets(): {name: string[]; value: string[]} {
    const value = Object.values(Lang) as string[];
    return {name: [...value.map(languageName), LANAGER_STR('common_cancel')], value};
  }

  getContectTypeActionSheets(): {name: string[]; value: string[]} {
    const value = Object.values(CONTECT_TYPE);
    return {name: value.map((type) => LANAGER_STR(`my_contectType_${type}`)), value};
  }

  getAPIEditPageName(exchange: string): KeyRoute | undefined {
    return keyPages[exchange];
  }

  static exchaneIsOpen(exchange: string): boolean {
    return Common.isNotEmpty(keyPages[exchange]);
  }

  static isCurrUseAPI(exchange: string): boolean {
    return exchange === NIM_APPMODEL.AuthState.userInfo.api;
  }

  /** The names of all exchanges, the bound one first. */
  static getAllExchange(): string[] {
    const names = Object.keys(PlatformApi).filter((name) => name !== 'EMPTY');
    const isBound = (name: string) => MyModelState.isCurrUseAPI(PlatformApi[name as keyof typeof PlatformApi]);
    return [...names.filter(isBound), ...names.filter((name) => !isBound(name))];
  }

  dispose() {
    this._orderLogList = [];
    this._withDrawalLogList = [];
    this._underProfitList = [];
    this._underProfitSum = 0;
    this._understrapperList = [];
    this._understrapperSum = 0;
    this._understrappersumActivated = 0;
    this._topProfitList = [];
    this._topProfitDetailList = [];
    this._rewards = noRewards();
    this._APIList = [];
  }
}
