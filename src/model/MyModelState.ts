/*
 * Turns replies about exchange keys and agency lists into records, and keeps the keys and the sums
 * between calls. The agency parsers return their rows and store the totals beside them, whereas
 * `parseApiKeys` stores the list and hands out that same array, so a caller that changes it
 * changes the state. An account change sets it all back. The static methods hold nothing and
 * compare exchanges with the bound one.
 */
import {onAccountChange} from '../core/accountGuard';
import {Common} from '../core/helpers/Common';
import {boundExchange} from '../core/helpers/userExchange';
import {LANAGER_STR} from '../core/registry';
import type {KeyRoute} from '../core/routeParams';
import {Lang} from '../core/SetManager';
import {CONTECT_TYPE} from '../core/tables/enums';
import {PlatformApi} from '../core/tables/platformApi';
import {languageName} from '../i18n/names';
import {VOTopProfit, VOUnderProfit, VOUnderstrapper} from './agencyRecords';
import {toRecords} from './parsing';
import {API} from './VOApiKey';
import {looselyEqual} from './VOBase';
import type {ServerObject} from './VOBase';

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

/**
 * A function, so that each reset gets an object of its own: `setTopProfitmoney` writes into it and
 * would otherwise alter shared defaults.
 */
const noRewards = () => ({
  sum: 0,
  money: 0,
  /** Collected so far. */
  moneyed: 0,
  isPeer: false,
});

/** The user's exchange keys, and the sums of the agency's lists. Their rows belong to each screen's `PagedList`. */
export class MyModelState {
  private _underProfitSum = 0;
  private _understrapperSum = 0;
  private _understrappersumActivated = 0;
  private _rewards = noRewards();
  private _APIList: API[] = [];

  constructor() {
    onAccountChange(() => this.dispose());
  }

  get underProfitSum() {
    return this._underProfitSum;
  }

  setUnderProfitSum(sum: number) {
    this._underProfitSum = sum;
  }

  parseUnderProfit(reply: Reply): VOUnderProfit[] {
    // A reply without rows leaves the known sum standing.
    if (!reply?.data) return [];
    // Here a missing or unreadable sum counts as 0, unlike in `parseTopProfit`.
    this._underProfitSum = Number(reply.sum) || 0;
    return toRecords(reply.data, VOUnderProfit);
  }

  get understrapperSum() {
    return this._understrapperSum;
  }

  get understrappersumActivated() {
    return this._understrappersumActivated;
  }

  parseUnderstrapper(reply: Reply): VOUnderstrapper[] {
    if (!reply?.data) return [];
    this._understrapperSum = Number(reply.sum) || 0;
    this._understrappersumActivated = Number(reply.sumActivated) || 0;
    return toRecords(reply.data, VOUnderstrapper);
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
  parseTopProfit(reply: Reply): VOTopProfit[] {
    if (!reply) return [];
    // If the first page tells a sum of 40 and the next sends 0, 40 stays. A reply therefore can't
    // bring a value down to 0: `dispose` does so, and for the money also `setTopProfitmoney`.
    // `isPeer` likewise stays true once it has been.
    const {sum, money, moneyed, isPeer} = this._rewards;
    this._rewards = {
      sum: Number(reply.sum) || sum,
      money: Number(reply.money) || money,
      moneyed: Number(reply.moneyed) || moneyed,
      isPeer: Boolean(reply.isPeer) || isPeer,
    };
    return toRecords(reply.data, VOTopProfit);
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
    // Without the check, an unknown id would give -1, and `splice` would remove the last key.
    if (index >= 0) this._APIList.splice(index, 1);
  }

  /** The key to renew. */
  get ApiExpire(): API | undefined {
    return this._APIList.find((key) => looselyEqual(key.state, 1));
  }

  /** The languages with their names, and a row to cancel. */
  getLangActionSheets(): {name: string[]; value: string[]} {
    const value = Object.values(Lang) as string[];
    // The names have one entry more than the values. A chosen row's index therefore fits `value`,
    // and the last row, cancel, finds nothing there.
    return {name: [...value.map(languageName), LANAGER_STR('common_cancel')], value};
  }

  getContectTypeActionSheets(): {name: string[]; value: string[]} {
    const value = Object.values(CONTECT_TYPE);
    // No cancel row is added here, so both lists have the same length.
    return {name: value.map((type) => LANAGER_STR(`my_contectType_${type}`)), value};
  }

  getAPIEditPageName(exchange: string): KeyRoute | undefined {
    return keyPages[exchange];
  }

  static exchaneIsOpen(exchange: string): boolean {
    // An exchange counts as open when `keyPages` has a page for it.
    return Common.isNotEmpty(keyPages[exchange]);
  }

  static isCurrUseAPI(exchange: string): boolean {
    return exchange === boundExchange();
  }

  /** The names of all exchanges, the bound one first. */
  static getAllExchange(): string[] {
    const names = Object.keys(PlatformApi).filter((name) => name !== 'EMPTY');
    // `names` holds the table's keys, but the bound exchange is one of its values, hence the
    // lookup.
    const isBound = (name: string) => MyModelState.isCurrUseAPI(PlatformApi[name as keyof typeof PlatformApi]);
    // The two filters keep the table's order within each part. With no exchange bound, the whole
    // list stays in that order.
    return [...names.filter(isBound), ...names.filter((name) => !isBound(name))];
  }

  dispose() {
    this._underProfitSum = 0;
    this._understrapperSum = 0;
    this._understrappersumActivated = 0;
    this._rewards = noRewards();
    this._APIList = [];
  }
}
