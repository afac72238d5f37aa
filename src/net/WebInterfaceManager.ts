import {errorcodeHandler} from '../core/errorcodeHandler';
import {Common} from '../core/helpers/Common';
import {Logger} from '../core/helpers/Logger';
import {LANAGER_STR, NIM_APPMODEL, NIM_ERRORHANDLEMANAGER, store, Toast} from '../core/registry';
import {setApi} from '../core/store/slices/user';
import {ErrorCode} from '../core/tables/errorCodes';
import {PlatformApi} from '../core/tables/platformApi';
import {takeFields} from '../model/VOBase';
import {VOMyAssets} from '../model/VOMyAssets';
import type {VOStrategy} from '../model/VOStrategy';
import {Action} from './Action';
import {gotNoAnswer} from './NetFailure';
import {NetManager} from './NetManager';
import type {Reply} from './NetManager';
import {
  PriceChange,
  RespAddKey,
  RespApiKeys,
  RespBotStrategy,
  RespEnergy,
  RespFund,
  RespMessage,
  RespNotice,
  RespProfit,
  RespUserInfo,
  RespViewNotice,
  RespVOBase,
  RespVOEnergyLog,
  RespVOInvite,
  RespVORobotData,
  RespVORobots,
  RespVOSimulate,
  RespVVUziriraLog,
  RespWallet,
} from './replies';
import {ReqAction} from './ReqAction';
import {answerInto, showCode, showFailure} from './standardCourse';

export {ReqAction} from './ReqAction';

const PAUSE = 'v2/t/a/robot/pause';
const SILENT_FAILURES = 6;
/** The code with which the service refuses to send to an address. */
const ADDRESS_REFUSED = 20012;

const boundExchange = (): string => NIM_APPMODEL.AuthState.userInfo.api;

const send = (path: string, body: unknown) => NetManager.httpService(path, JSON.stringify(body));

const silently = () => {};

/** For methods whose caller may prefer to speak himself. */
const spoken = (showError: boolean) => (showError ? {} : {onRefused: silently, onFailed: silently});

/**
 * The older requests. Their methods show what went wrong and resolve with a record whose `code` tells
 * the outcome; those that hand out the raw reply say so.
 */
export class WebInterfaceManager {
  /** Failures in a row of the polls: the robot list and the price lists together. */
  static errorCount = 0;

  /** A poll's failed request is shown only after several in a row, and never one without an answer. */
  static pollFailed(error: unknown) {
    if (gotNoAnswer(error)) return;
    this.errorCount += 1;
    if (this.errorCount <= SILENT_FAILURES) return;
    this.errorCount = 0;
    showFailure(error);
  }

  static async getStrategies(): Promise<RespBotStrategy> {
    const record = new RespBotStrategy();
    const home = NIM_APPMODEL.HomeState;
    const refill = (reply: Reply) => {
      try {
        home.parseStrategyList(reply);
      } catch (error) {
        Logger.Warn(`The catalogue was not refilled: ${error}`);
      }
    };
    return answerInto(record, ReqAction.Strategies, {}, {
      onOk: reply => {
        refill(reply);
        if (reply.data) record.data = home.strategyList;
      },
    });
  }

  /** Creates the bot on the bound exchange. */
  static getCreateRobot(strategy: VOStrategy, showError = true): Promise<RespVOBase> {
    strategy.exchange = boundExchange();
    return answerInto(new RespVOBase(), ReqAction.CreateRobot, strategy.toString(), {
      onRefused: code => {
        if (code === undefined) showCode(code);
        else errorcodeHandler({code, isGrid: strategy.isGrid, isNoErrorToast: !showError});
      },
      onFailed: showError ? showFailure : silently,
    });
  }

  static getUpdateStrategy(bodyText: string, showError = true): Promise<RespVOBase> {
    return answerInto(new RespVOBase(), ReqAction.UpdateStrategy, bodyText, spoken(showError));
  }

  /** `enable` 1 pauses the robots, 0 lets them run again. */
  static getRobotPause(ids: number[], enable: number, showError = true): Promise<RespVOBase> {
    return answerInto(new RespVOBase(), PAUSE, {ids, enable}, spoken(showError));
  }

  /** The running robots of the user, or of the player with the id. */
  static getRobots(playerId = 0): Promise<RespVORobots> {
    const record = new RespVORobots();
    return answerInto(record, ReqAction.Robots, {playerId, exchange: boundExchange()}, {
      onOk: reply => {
        this.errorCount = 0;
        const bots = NIM_APPMODEL.BotModelState;
        record.tradingPairData = bots.parseMyRobots(reply.data);
        if (playerId === 0) bots.setMyRobots(record.tradingPairData);
      },
      onFailed: error => this.pollFailed(error),
    });
  }

  /** Raw reply. */
  static getRobotsByids(ids: number[]): Promise<Reply> {
    return send('v1/robotsByids', {ids});
  }

  static getHistoryRobots(): Promise<RespVORobotData> {
    const record = new RespVORobotData();
    return answerInto(record, ReqAction.HistoryRobots, {exchange: boundExchange()}, {
      onOk: reply => {
        const bots = NIM_APPMODEL.BotModelState;
        bots.parseMyHistoryRobots(reply.data);
        record.data = bots.myHistory;
      },
    });
  }

  static deleteHistoryRobots(ids: number[]): Promise<RespVOBase> {
    return answerInto(new RespVOBase(), ReqAction.DeleteHistoryRobots, {ids});
  }

  /** Raw reply. */
  static cloneRobots(body: object): Promise<Reply> {
    return send('v1/cloneRobots', body);
  }

  static getSimulate(strategy: VOStrategy | string): Promise<RespVOSimulate> {
    const record = new RespVOSimulate();
    return answerInto(record, ReqAction.Simulate, strategy.toString(), {
      onOk: reply => takeFields(record, reply, 'profit'),
    });
  }

  /** Raw reply; rejects with it when its code is a refusal. */
  static async support(symbol: string, kind?: number | string, interval = '4h'): Promise<Reply> {
    const exchange = boundExchange() || PlatformApi.BINANCE;
    const reply = await send('v1/support', {exchange, interval, symbol, kind});
    return reply.code === ErrorCode.OK || reply.code === undefined ? reply : Promise.reject(reply);
  }

  /** Raw reply; rejects with it unless its code is 0. */
  static async supports(
    symbols: string[],
    kind?: number | string,
    interval = '4h',
    exchange = boundExchange(),
  ): Promise<Reply> {
    const reply = await send('v1/supports', {exchange, interval, symbols, kind});
    return reply.code === ErrorCode.OK ? reply : Promise.reject(reply);
  }

  static getTradingLog(
    pageNum: number,
    strategyKindIDs?: number[],
    symbol?: string,
    startTime?: number,
    endTime?: number,
    direction?: unknown,
    exchange?: unknown,
    strategy?: unknown,
    futures?: unknown,
  ): Promise<RespVVUziriraLog> {
    const record = new RespVVUziriraLog();
    const body = {pageNum, symbol, startTime, endTime, strategyKindIDs, exchange, direction, strategy, futures};
    return answerInto(record, ReqAction.TradingLog, body, {
      onOk: reply => {
        takeTradingLog(record, reply);
        takeFields(record, reply, 'count', 'pnl');
      },
    });
  }

  static getFeeLog(
    pageNum: number,
    startTime?: number,
    endTime?: number,
    direction?: unknown,
    futures?: unknown,
    strategyKindIDs?: number[],
    exchange?: unknown,
  ): Promise<RespVVUziriraLog> {
    const record = new RespVVUziriraLog();
    const body = {pageNum, startTime, endTime, exchange, direction, futures, strategyKindIDs};
    return answerInto(record, ReqAction.FeeLog, body, {
      onOk: reply => {
        takeTradingLog(record, reply);
        takeFields(record, reply, 'count', 'energy');
      },
    });
  }

  static getProfit(options?: {from_time?: number}): Promise<RespProfit> {
    const record = new RespProfit();
    const body = {
      exchange: boundExchange(),
      timeOffset: new Date().getTimezoneOffset(),
      from_time: options?.from_time ?? 0,
    };
    return answerInto(record, ReqAction.Profit, body, {
      onOk: reply => {
        const home = NIM_APPMODEL.HomeState;
        home.parseProfitList(reply);
        record.total = home.totalProfit;
        record.data = home.profitList;
        takeFields(record, reply, ...totals);
      },
    });
  }

  /** Without a bound exchange nothing is asked. After a failed request the code is `NET_ERROR`. */
  static async getAssets(): Promise<VOMyAssets> {
    const record = new VOMyAssets();
    const exchange = boundExchange();
    if (!Common.isNotEmpty(exchange)) {
      record.code = ErrorCode.ACCOUNT_NOT_SET_EXCHAGE;
      return record;
    }
    let held: VOMyAssets | undefined;
    await answerInto(record, ReqAction.Assets, {exchange}, {
      onOk: reply => {
        NIM_APPMODEL.AuthState.parseAssets(reply);
        held = NIM_APPMODEL.AuthState.myAssets;
      },
      onRefused: code => {
        if (code !== ErrorCode.ACCOUNT_NOT_SET_YET) showCode(code);
        if (code === undefined) record.code = ErrorCode.NET_ERROR;
      },
      onFailed: error => {
        record.code = ErrorCode.NET_ERROR;
        showFailure(error);
      },
    });
    return held ?? record;
  }

  static getWallet(): Promise<RespWallet> {
    const record = new RespWallet();
    return answerInto(record, ReqAction.Wallet, {}, {
      onOk: reply => {
        NIM_APPMODEL.AuthState.parseWallet(reply);
        record.wallet = NIM_APPMODEL.AuthState.myWallet;
      },
    });
  }

  static getEnergy(): Promise<RespEnergy> {
    const record = new RespEnergy();
    return answerInto(record, ReqAction.Energy, {}, {
      onOk: reply => takeFields(record, reply, 'energy'),
    });
  }

  static getEnergyLog(pageNum: number, startTime?: number, endTime?: number): Promise<RespVOEnergyLog> {
    const record = new RespVOEnergyLog();
    return answerInto(record, ReqAction.EnergyLog, {pageNum, startTime, endTime}, {
      onOk: reply => {
        NIM_APPMODEL.HomeState.parseEnergyLogg(reply.data);
        record.data = NIM_APPMODEL.HomeState.EnergyLogList;
      },
    });
  }

  static getFund(): Promise<RespFund> {
    const record = new RespFund();
    return answerInto(record, ReqAction.Fund, {}, {
      onOk: reply => takeFields(record, reply, 'future', 'spot'),
    });
  }

  static getShareFund(share: unknown, spot: unknown): Promise<RespVOBase> {
    return answerInto(new RespVOBase(), ReqAction.ShareFund, {share, spot});
  }

  static inviteReward(): Promise<RespVOInvite> {
    const record = new RespVOInvite();
    return answerInto(record, ReqAction.InviteReward, {}, {
      onOk: reply => takeFields(record, reply, 'invitedNum', 'activatedNum'),
    });
  }

  static priceChange(): Promise<PriceChange> {
    const record = new PriceChange();
    return answerInto(record, ReqAction.PriceChange, {exchange: boundExchange()}, {
      onOk: reply => {
        takeFields(record, {PriceChange: reply.data?.count}, 'PriceChange');
      },
    });
  }

  /** `kind` is the language's number. */
  static getNotice(pageNum: number, kind: number): Promise<RespNotice> {
    const record = new RespNotice();
    return answerInto(record, ReqAction.Notice, {pageNum, kind}, {
      onOk: reply => {
        NIM_APPMODEL.InfoModelState.parseNotice(reply.data, pageNum);
        record.noticeList = NIM_APPMODEL.InfoModelState.noticeList;
      },
    });
  }

  /** Resolves whatever the code, without a message; rejects when the request fails. */
  static async ViewNotice(id: number): Promise<RespViewNotice> {
    const record = new RespViewNotice();
    record.code = (await send(ReqAction.ViewNotice, {id})).code;
    return record;
  }

  static getMessage(pageNum: number): Promise<RespMessage> {
    const record = new RespMessage();
    return answerInto(record, ReqAction.Mails, {pageNum}, {
      onOk: reply => {
        const info = NIM_APPMODEL.InfoModelState;
        info.parseMessage(reply, pageNum);
        record.sum = info.sum;
        record.sumUnRead = info.sumUnRead;
        record.data = info.messageList;
      },
    });
  }

  /** Signs in with a name and a password, with `apiUrl` on a server that is being tried out. */
  static async loginByName(body: object, apiUrl?: string): Promise<RespUserInfo> {
    const record = new RespUserInfo();
    return answerInto(record, Action.Login, body, {
      apiUrl,
      onOk: reply => {
        const {AuthState} = NIM_APPMODEL;
        AuthState.parseLoginInfo(reply);
        record.userInfo = AuthState.userInfo;
        NetManager.setCookie(AuthState.userInfo.session);
      },
      onRefused: code => {
        if (code === ErrorCode.UNABLE_TO_REGISTER) NIM_ERRORHANDLEMANAGER.__UNABLE_TO_REGISTER();
        else if (code !== ErrorCode.USER_TWICE_AUTH) showCode(code);
      },
    });
  }

  /** Sends a verification code to a phone number or a mail address. */
  static getAuthCode(account: string): Promise<RespVOBase> {
    const isPhone = Common.checkPhone(account);
    const path = isPhone ? ReqAction.AuthCode : ReqAction.MailCode;
    return answerInto(new RespVOBase(), path, isPhone ? {phone: account} : {mail: account}, {
      onRefused: code => {
        if (code === ADDRESS_REFUSED && Common.checkMail(account)) Toast.show(LANAGER_STR('auth_send_email_invalid'));
        else showCode(code);
      },
    });
  }

  static getApiKeys(): Promise<RespApiKeys> {
    const record = new RespApiKeys();
    return answerInto(record, ReqAction.ApiKeys, {}, {
      onOk: reply => {
        record.apis = NIM_APPMODEL.MyModelState.parseApiKeys(reply);
      },
    });
  }

  /** Binds an exchange key. The key pages show their own messages. */
  static getAddKey(
    apikey: string,
    secretkey: string,
    api: string,
    passphrase?: string,
    kind?: number,
    showError = false,
  ): Promise<RespAddKey> {
    const record = new RespAddKey();
    const {id} = NIM_APPMODEL.AuthState.userInfo;
    return answerInto(record, ReqAction.AddKey, {api, apikey, secretkey, passphrase, kind}, {
      ...spoken(showError),
      onOk: reply => {
        record.api = reply.api || api;
        // Another person may have signed in since.
        if (id === NIM_APPMODEL.AuthState.userInfo.id) store.dispatch(setApi(record.api));
      },
    });
  }

  static getUpdateKey(
    id: number,
    api: string,
    apikey: string,
    secretkey: string,
    passphrase?: string,
    kind?: number,
  ): Promise<RespVOBase> {
    return answerInto(new RespVOBase(), ReqAction.UpdateKey, {id, api, apikey, secretkey, passphrase, kind});
  }

  static getActiveKey(id: number): Promise<RespVOBase> {
    return answerInto(new RespVOBase(), ReqAction.ActiveKey, {id});
  }

  /** Raw reply, whose `state` starts an exchange's own authorisation; `platform` 1 Android, 2 iOS. */
  static getState(platform = 1): Promise<Reply> {
    return send(Action.getState, {platform});
  }
}

const totals = [
  'totalSpotProfit',
  'totalSpotUsdt',
  'totalSpotImmobilize',
  'totalSpotFloating',
  'totalFutureProfit',
  'totalFutureUsdt',
  'totalFutureImmobilize',
  'totalFutureFloating',
] as const;

function takeTradingLog(record: RespVVUziriraLog, reply: Reply) {
  const info = NIM_APPMODEL.InfoModelState;
  info.parseTradingLog(reply.data);
  record.tradingLogList = info.tradingLogList;
}
