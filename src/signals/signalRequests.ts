/**
 * The signal requests. Each posts the body as it is and gives the reply back untouched; without an answer
 * it rejects with the text to show. Two kinds of objects share paths: signals, and the robots that trade on them.
 */
import type {Reply} from '../net/NetManager';
import {post, postNewest} from '../net/post';
import {signal} from '../net/signalPaths';
import type {SignalBackTestSimulate} from './backTestResult';
import type {Factor} from './factors';
import type {Asset, ParamsMap, Res_data_v2_as_signal_robot_list} from '../model/signals/signalRecords';

/** The fields that signals, robots and back-tests are made with. */
export interface SignalSetup {
  assets: Asset[];
  leverage: number;
  state: number;
  orderCount: number;
  period: string;
  /** The base quantity, or for a robot over several symbols the amount of each. */
  qty?: number;
  usdt?: number;
  enterParams: ParamsMap;
  enterExpr: string;
  exitParams: ParamsMap;
  exitExpr: string;
  /** Fields that only signals, only robots or only back-tests have. */
  [field: string]: unknown;
}

/** What the service proposes for a symbol. */
export interface SignalDefaults {
  leverage: number;
  state: number;
  qty: number;
  orderCount: number;
  min: number;
  price: number;
  orderCountLimit: {max: number; min: number; step: number};
  /** For several symbols. */
  factorsBatch?: Partial<SignalSetup>;
}

const request =
  <Body extends object, Fields = object>(path: string) =>
  (body: Body): Promise<Reply & Fields> =>
    post<Reply & Fields>(path, {body});

/** Of the questions for one kind of list only the newest is answered. */
export const v2_as_signal_robot_list = (body: {kind: number; factorKind: number}) =>
  postNewest<Reply & {data?: Res_data_v2_as_signal_robot_list[]}>(
    signal.v2_as_signal_robot_list,
    {body},
    `${signal.v2_as_signal_robot_list} ${body.factorKind}`,
  );

export const v2_as_auth_factor_list = request<
  {pageNum: number; kind?: number; quantity?: number},
  {data?: Partial<Factor>[]}
>(signal.v2_as_auth_factor_list);

export const v2_as_signal_robot_launch = request<SignalSetup>(signal.v2_as_signal_robot_launch);
export const v2_as_signal_robot_update = request<SignalSetup & {id: number}>(signal.v2_as_signal_robot_update);
export const v2_signal_trading_update = request<SignalSetup & {id: number}>(signal.v2_signal_trading_update);

/** Of signals, `enable` 2 pauses, 0 resumes and 1 deletes. */
interface SignalPause {
  ids: number[];
  enable: 0 | 1 | 2;
  factorKind?: number;
}
export const v2_signal_trading_pause = request<SignalPause>(signal.v2_signal_robot_pause);
export const v2_as_signal_robot_pause = request<SignalPause>(signal.v2_as_signal_robot_pause);

/** One signal, its fields at the top of the reply. */
export const v2_as_signal_robot_info = request<{id: number}, Partial<Res_data_v2_as_signal_robot_list>>(
  signal.v2_as_signal_robot_info,
);

export const v2_as_signal_robot_alertCreate = request(signal.v2_as_signal_robot_alertCreate);

export interface SignalLogQuery {
  robotKind: number;
  factorKind: number;
  /** Unix seconds. */
  startTime: number;
  /** Each of these narrows the log down. */
  robotID?: number;
  factorIDs?: number[];
  symbol?: string;
  orderKinds?: number[];
}

/** A page of the signal log; a reply without `data` is its end. */
export const v2_as_auth_signal_log = request<SignalLogQuery & {pageNum: number}, {data?: unknown}>(
  signal.v2_as_auth_signal_log,
);

export const v2_nas_auth_signal_ind_default = request<
  {exName: string; symbol?: string; symbols?: string[]; factors?: string[]},
  {defaults: SignalDefaults}
>(signal.v2_nas_auth_signal_ind_default);

export const v2_nas_auth_signal_price_default = request(signal.v2_nas_auth_signal_price_default);

/** A back-test; `start` and `end` are unix seconds. */
export const v2_as_signal_simulate = request<SignalSetup, {simulate?: SignalBackTestSimulate}>(
  signal.v2_as_signal_simulate,
);

type Suggestion = Reply & {data: SignalSetup & {openSide?: string[]}};

/**
 * The service's suggestion for the parameters of a robot. With an `owner`, such as the screen's controller, only its
 * newest question is answered: the older ones get the same answer.
 */
export const signal_ai_parameters = (body: Partial<SignalSetup>, owner?: object): Promise<Suggestion> =>
  owner
    ? postNewest<Suggestion>(signal.signal_ai_parameters, {body}, owner)
    : post<Suggestion>(signal.signal_ai_parameters, {body});

/** Of robots, `enable` 1 pauses and 0 resumes. */
export const v2_signal_trading_bot_pause = request<{ids: number[]; enable: 0 | 1}>(signal.v2_signal_trading_pause);

/** Stops robots, or with `onlySell` closes their positions only. */
export const v2_signal_trading_stop = request<{ids: number[]; onlySell: boolean}>(signal.v2_signal_trading_stop);

/** Adds to a position, or with a negative volume reduces it. */
export const v2_signal_manual_position = request<{id: number; volume: number; side?: number}>(
  signal.v2_signal_manual_position,
);

export const v2_signal_trading_create = request(signal.v2_signal_trading_create);
