import {onAccountChange} from '../core/accountGuard';
import {isKORVEX} from '../core/config';
import {ExEventEmitter} from '../core/ExEventEmitter';
import {UtilTimeEx} from '../core/helpers/UtilTimeEx';
import {ownExchange} from '../core/helpers/userExchange';
import {LANAGER_STR, NIM_ERRORHANDLEMANAGER, Toast} from '../core/registry';
import {RISK_LEVEL, SIGNAL_PEROID} from '../core/tables/enums';
import {ErrorCode} from '../core/tables/errorCodes';
import {TimeZone_Change} from '../core/tables/eventNames';
import {runningBotsHint} from '../i18n/lookup';
import {entriesOf, fitted, isRecord, shapedLike, textsOf} from '../model/fitting';
import type {BeckTestOV} from '../model/backTestRecords';
import {Action} from './Action';
import type {Reply} from './NetManager';
import {post} from './post';
import {RespVOBaceTest, RespVOBase} from './replies';
import {answerInto, codedReply, showCode, showFailure} from './standardCourse';
import {WebInterfaceManager} from './WebInterfaceManager';
import type {RespWrite} from './writes';

/** Resolves with the reply of a success. Anything else is shown, and gives nothing. */
async function replyOrNothing<Fields = object>(
  path: string,
  body: unknown,
  onRefused: (code: number) => void = showCode,
): Promise<(Reply & Fields) | undefined> {
  const reply = await codedReply<Fields>(path, body);
  if (reply.code === ErrorCode.OK) return reply;
  onRefused(reply.code);
  return undefined;
}

const signInRefused = (code: number) => {
  if (code === ErrorCode.UNABLE_TO_REGISTER) NIM_ERRORHANDLEMANAGER.__UNABLE_TO_REGISTER();
  else showCode(code);
};

/** The default count of candles. */
const KL_COUNT = 42;

/** Three answers of the service that are kept: the addresses for the process, the others for the account. */
class Answers {
  _currRiskLevel: RISK_LEVEL = RISK_LEVEL.LOW;
  _IPs: string[] = [];
  private _timeZone = '';

  constructor() {
    onAccountChange(() => {
      this._currRiskLevel = RISK_LEVEL.LOW;
      this.TimeZone = '';
    });
  }

  get currRiskLv(): RISK_LEVEL {
    return this._currRiskLevel;
  }

  /** The user's zone, such as "UTC+8"; the device's while the service has named none. */
  get TimeZone(): string {
    this._timeZone ||= UtilTimeEx.getSystemUtcHourStr();
    return this._timeZone;
  }

  set TimeZone(zone: string) {
    this._timeZone = zone;
    ExEventEmitter.emit(TimeZone_Change, this.TimeZone);
  }

  /** The service's addresses, which exchange keys are to trust. */
  getIps(separator = ','): string {
    return this._IPs.join(separator);
  }
}

const answers = () => ServerInterfaceManager.ins;

const requests = {
  getTwiceAuthLogin(body: object) {
    return replyOrNothing(Action.loginTwice, body, signInRefused);
  },

  getAppleLogin(body: object) {
    return replyOrNothing(Action.loginApple, body, signInRefused);
  },

  async timezoneSet(zone_name: string) {
    return keepZone(await replyOrNothing(Action.TimezoneSet, {zone_name}));
  },

  async timezoneGet() {
    return keepZone(await replyOrNothing(Action.TimezoneGet, {}));
  },

  inflowAsset(symbols: string[]) {
    return replyOrNothing(Action.inflowAsset, {symbols});
  },

  /** Candles with their time `t` and close `c`; `atr` and `chg`, the change over all of them, are percentages. */
  async getSymbolsPrice(symbols: string[], kl?: number, future?: boolean | null, interval?: string) {
    const reply = await replyOrNothing(Action.symbolsPrice, {
      exchange: ownExchange(),
      kl: kl || KL_COUNT,
      interval: interval || SIGNAL_PEROID.H4,
      future: future ?? true,
      symbols,
    });
    if (!reply) return undefined;
    const candles = entriesOf(reply.data).map((candle) => shapedLike({t: 0, c: 0}, candle));
    return {...shapedLike({code: reply.code, atr: 0, chg: 0}, reply), data: candles};
  },

  async getRisk(): Promise<Reply | undefined> {
    const reply = await codedReply<{data?: {level?: RISK_LEVEL}}>(Action.risk, {exchange: ownExchange()});
    if (reply.code === ErrorCode.INVALID_API_BINDING) return reply;
    if (reply.code !== ErrorCode.OK) {
      showCode(reply.code);
      return undefined;
    }
    answers()._currRiskLevel = fitted(answers().currRiskLv, reply.data?.level);
    return reply;
  },

  /** Asked once in a process: the addresses don't change. */
  async proxies(): Promise<{code: number; IPs: string[]} | undefined> {
    const kept = answers();
    if (kept._IPs.length > 0) return {code: ErrorCode.OK, IPs: kept._IPs};
    const reply = await replyOrNothing(Action.proxies, {});
    if (!reply) return undefined;
    kept._IPs = textsOf(reply.IPs);
    return {...reply, IPs: kept._IPs};
  },

  /** True when the bound exchange key is no longer valid. Bots are paused for it, so only a refusal counts. */
  async checkAPIBindingValidity(): Promise<boolean> {
    return (await codedReply(Action.checkeAPIValidity, {})).code !== ErrorCode.OK;
  },

  async recommendRobots() {
    return (await replyOrNothing(Action.recommendRobots, {}))?.data;
  },

  async createRecommendRobots(strategies: object[]): Promise<Reply> {
    const reply = await codedReply(Action.createRecommendRobots, {strategies});
    if (reply.code !== ErrorCode.OK) showCode(reply.code);
    return reply;
  },

  getDelKey(id: number, symbolKind?: string): Promise<RespVOBase> {
    return answerInto(
      new RespVOBase(),
      Action.DelKey,
      {id, symbolKind},
      {
        onRefused: (code) => {
          if (code === ErrorCode.DEL_API_BINDING) Toast.show(runningBotsHint());
          else showCode(code);
        },
        // The caller tells of a missing answer: the key may be gone.
        onFailed: () => {},
      },
    );
  },

  /** Runs a back-test on one of the "simulate/" paths; only a success changes the code of -1. */
  async getBackTest(path: string, params: object): Promise<RespVOBaceTest> {
    const record = new RespVOBaceTest();
    try {
      const reply = await post<Reply & {Code?: number; simulate?: BeckTestOV}>(path, {body: {...params}});
      const code = isKORVEX() ? reply.code : (reply.Code ?? reply.code);
      if (code !== ErrorCode.OK) showCode(code);
      else if (isRecord(reply.simulate)) Object.assign(record, {code, data: reply.simulate});
      else Toast.show(LANAGER_STR('backtest_no_result'));
    } catch (error) {
      showFailure(error);
    }
    return record;
  },

  /** `enable` 1 pauses, 0 lets run again; nothing is shown. */
  pauseRunRobot(ids: number[], enable: number): Promise<RespWrite> {
    return WebInterfaceManager.getRobotPause(ids, enable, false);
  },
};

/** The newer requests, on the class and on its one instance alike. */
export type ServerInterfaceManager = Answers & typeof requests;

let instance: ServerInterfaceManager | undefined;

export const ServerInterfaceManager = {
  ...requests,
  KL_COUNT,
  get ins(): ServerInterfaceManager {
    return (instance ??= Object.assign(new Answers(), requests));
  },
};

function keepZone(reply: Reply | undefined): Reply | undefined {
  const zone = reply?.zone_name;
  if (typeof zone === 'string' && /^UTC([+-]?\d|$)/.test(zone)) answers().TimeZone = zone;
  return reply;
}
