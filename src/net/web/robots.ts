import {errorcodeHandler} from '../../core/errorcodeHandler';
import {boundExchange, ownExchange} from '../../core/helpers/userExchange';
import {NIM_APPMODEL} from '../../core/registry';
import {ErrorCode} from '../../core/tables/errorCodes';
import {isRecord, numbersOf, takeFields, type ServerObject} from '../../model/fitting';
import type {VOStrategy} from '../../model/VOStrategy';
import {netFailure} from '../NetFailure';
import {signal} from '../signalPaths';
import type {Reply} from '../NetManager';
import {post} from '../post';
import {PriceChange, RespBotStrategy, RespVORobotData, RespVORobots, RespVOSimulate} from '../replies';
import type {RespVOSupport} from '../replies';
import {ReqAction} from '../ReqAction';
import {answerInto, showCode} from '../standardCourse';
import {resultOfWrite, tellFailure, type RespWrite} from '../writes';
import {pollFailed, polls} from './polls';

async function change(path: string, body: unknown, showError: boolean): Promise<RespWrite> {
  const result = await resultOfWrite('change', post(path, {body}));
  if (showError) void tellFailure(result);
  return result;
}

/** Without `showError` only the dialogs open that lead to a remedy, such as for an invalid key. */
export function tellLaunchFailure(result: RespWrite, {isGrid, kind}: VOStrategy, showError: boolean): void {
  const {code, isUnanswered} = result;
  if (isUnanswered) {
    if (showError) void tellFailure(result);
  } else if (code !== ErrorCode.OK) errorcodeHandler({code, isGrid, kind, isNoErrorToast: !showError});
}

/** A bot that is missing has ended, so that a garbled list must not pass for an empty or shorter one. */
const isBotList = (data: unknown): boolean => {
  if (!Array.isArray(data)) return !data;
  const entries = data.filter((entry) => entry !== null);
  return entries.every((entry) => isRecord(entry) && Number(entry.id) > 0) && (entries.length > 0 || data.length === 0);
};

/** The catalogue, the life of bots, and the market figures that they are set up by. */
export const robotMethods = {
  /** Every answer refills the catalogue, so that a refusal empties it. */
  getStrategies(): Promise<RespBotStrategy> {
    const record = new RespBotStrategy();
    const refill = (reply: Reply) => {
      NIM_APPMODEL.HomeState.parseStrategyList(reply);
      record.data = NIM_APPMODEL.HomeState.strategyList;
    };
    return answerInto(
      record,
      ReqAction.Strategies,
      {},
      {
        onOk: refill,
        onRefused: (code, reply) => {
          refill(reply);
          showCode(code);
        },
      },
    );
  },

  /** Creates the bot on the bound exchange. */
  async getCreateRobot(strategy: VOStrategy, showError = true): Promise<RespWrite> {
    strategy.exchange = boundExchange();
    const result = await resultOfWrite('launch', post(ReqAction.CreateRobot, {body: strategy.toString()}));
    tellLaunchFailure(result, strategy, showError);
    return result;
  },

  getUpdateStrategy(bodyText: string, showError = true): Promise<RespWrite> {
    return change(ReqAction.UpdateStrategy, bodyText, showError);
  },

  /** `enable` 1 pauses the robots, 0 lets them run again. */
  getRobotPause(ids: number[], enable: number, showError = true): Promise<RespWrite> {
    return change(signal.v2_signal_trading_pause, {ids, enable}, showError);
  },

  /**
   * Raw reply. With `remain` the robots' coins are kept, else they are sold; with `onlySell` the robots run on,
   * else they stop.
   */
  withdrawAndStop(ids: number[], remain?: boolean, onlySell?: boolean): Promise<Reply> {
    return post(signal.v2_signal_trading_stop, {body: {ids, remain, onlySell}});
  },

  /** The running robots of the user, or of the player with the id. */
  getRobots(playerId = 0, isWanted?: () => boolean): Promise<RespVORobots> {
    const record = new RespVORobots();
    return answerInto(
      record,
      ReqAction.Robots,
      {playerId, exchange: boundExchange()},
      {
        isWanted,
        onOk: (reply) => {
          if (!isBotList(reply.data)) throw netFailure({gotAnswer: true});
          polls.errorCount = 0;
          const bots = NIM_APPMODEL.BotModelState;
          record.tradingPairData = bots.parseMyRobots(reply.data);
          if (playerId === 0) bots.setMyRobots(record.tradingPairData);
        },
        onFailed: pollFailed,
      },
    );
  },

  /** Raw reply. */
  getRobotsByids(ids: number[]): Promise<Reply & {data?: ServerObject[]}> {
    return post('v1/robotsByids', {body: {ids}});
  },

  getHistoryRobots(): Promise<RespVORobotData> {
    const record = new RespVORobotData();
    return answerInto(
      record,
      ReqAction.HistoryRobots,
      {exchange: boundExchange()},
      {
        onOk: (reply) => {
          const bots = NIM_APPMODEL.BotModelState;
          bots.parseMyHistoryRobots(reply.data);
          record.data = bots.myHistory;
        },
      },
    );
  },

  deleteHistoryRobots(ids: number[]): Promise<RespWrite> {
    return change(ReqAction.DeleteHistoryRobots, {ids}, true);
  },

  /** Raw reply. */
  cloneRobots(body: object): Promise<Reply> {
    return post('v1/cloneRobots', {body});
  },

  getSimulate(strategy: VOStrategy | string): Promise<RespVOSimulate> {
    const record = new RespVOSimulate();
    return answerInto(record, ReqAction.Simulate, strategy.toString(), {
      onOk: (reply) => takeFields(record, reply, 'profit'),
    });
  },

  /** Raw reply; rejects with it when its code is a refusal. */
  async support(symbol: string, kind?: number | string, interval = '4h') {
    const exchange = ownExchange();
    const reply = await post<Reply & Partial<RespVOSupport>>('v1/support', {body: {exchange, interval, symbol, kind}});
    return reply.code === ErrorCode.OK || reply.code === undefined ? reply : Promise.reject(reply);
  },

  /** Raw reply; rejects with it unless its code is 0. */
  async supports(symbols: string[], kind?: number | string, interval = '4h', exchange = boundExchange()) {
    const body = {exchange, interval, symbols, kind};
    const reply = await post<Reply & {data?: Partial<RespVOSupport>[]}>('v1/supports', {body});
    return reply.code === ErrorCode.OK ? reply : Promise.reject(reply);
  },

  priceChange(): Promise<PriceChange> {
    const record = new PriceChange();
    return answerInto(
      record,
      ReqAction.PriceChange,
      {exchange: boundExchange()},
      {
        onOk: (reply) => {
          record.PriceChange = numbersOf(isRecord(reply.data) && reply.data.count);
        },
      },
    );
  },
};
