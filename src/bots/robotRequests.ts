/** The requests that the bot screens share. */
import {boundExchange} from '../core/helpers/userExchange';
import {ErrorCode} from '../core/tables/errorCodes';
import {platformMap, spot_future_map, type STRATEGY_TYPEACTION} from '../core/tables/markets';
import type {VOStrategy} from '../model/VOStrategy';
import type {Reply} from '../net/NetManager';
import {post} from '../net/post';
import {global, routes_path} from '../net/routes';
import {tellLaunchFailure} from '../net/web/robots';
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import {RespWrite, resultOfWrite} from '../net/writes';
import {numberOf} from './Answer';

/** What became of a launch: `code` stays -1 when the service gave no answer. */
export class RespCreateRobot extends RespWrite {
  /** The bots that started, and those that were asked for. */
  count = 0;
  total = 0;
  kind = 0;
  /** The pairs that were asked for. */
  symbols: readonly string[] = [];
}

/** A copy of the record as the launch sends it: on the bound exchange, with one asset entry for each symbol. */
export function converCreateRobot(info: VOStrategy, isSpot: boolean): VOStrategy {
  const order = info.cloneTo();
  order.exchange = boundExchange();
  if (order.symbols.length === 0) return order;
  const exName = `${platformMap[order.exchange] ?? ''}${spot_future_map[isSpot ? 'spot' : 'futures'] ?? ''}`;
  order.assets = order.symbols.map((symbol) => ({exName, symbols: [symbol]}));
  order.symbols = [];
  return order;
}

/**
 * Launches the bot on each of its symbols. Never rejects: a refusal and a missing answer have been shown when
 * the result arrives. Without toasts the dialogs that need an answer open all the same.
 */
export async function create_robot_new(info: VOStrategy, showToast = true): Promise<RespCreateRobot> {
  const order = converCreateRobot(info, info.isSpot);
  const result = Object.assign(
    new RespCreateRobot(),
    await resultOfWrite('launch', create_robot_batch({param: order})),
  );
  Object.assign(result, {total: order.assets.length || 1, kind: info.kind, symbols: info.symbols});
  const count = numberOf(result.reply?.count) ?? result.total;
  // A success that names no number has started all. A refusal may have started some, but never all.
  result.count = result.code === ErrorCode.OK || count < result.total ? count : 0;
  tellLaunchFailure(result, order, showToast);
  return result;
}

export const create_robot_batch = ({param}: {param: object}): Promise<Reply> =>
  post(routes_path.create_robot_batch, {body: JSON.stringify(param)});

/** The user's own running bots. `runningBots` asks for them: screens read that list. */
export const v1_robots = (isWanted?: () => boolean) => WebInterfaceManager.getRobots(0, isWanted);

// The functions below show nothing: they give the reply whatever its code, and reject when there is none.

/** Reads shared bots. `duration` in days; `kind` 0 from a scanned link, 1 for one bot's page. */
export const getFollow = (body: {ids: number[]; duration: number; kind: number}): Promise<Reply> =>
  post(routes_path.follow, {body});

/** The terms of a link. `display` 1 shows the parameters, 2 hides them; the rate is a fraction. */
export interface LinkBody {
  robotIDs: number[];
  see_count: number;
  commission_rate?: number;
  display?: number;
  /** For several bots under one link: 0 to follow them, 1 to take over their parameters. */
  type?: number;
  id?: number;
}

/** Changes the terms of a link. */
export const getFollowLink = (body: LinkBody): Promise<Reply> => post(routes_path.followLink, {body});

/** Makes the link of one bot or of several, or finds it again. */
export const getFollowLinkQrcode = (body: LinkBody): Promise<Reply> => post(routes_path.followLinkQrcode, {body});

/** Pays the commission that a copied bot owes. */
export const getFollowPay = (body: {id: number}): Promise<Reply> => post(routes_path.follow_pay, {body});

/** What a copied bot owes: `pay`. */
export const getFollowCommission = (body: {id: number}): Promise<Reply & {pay?: number}> =>
  post(routes_path.commission, {body});

/** The global strategy of a kind of signal robots for one side. */
export const getGlobalStrategyGet = (body: {
  kind: number;
  type_action: STRATEGY_TYPEACTION;
}): Promise<Reply & {strategy?: string; action?: string; action_value?: number}> =>
  post(global.v2_signal_global_strategy_get, {body});

export const getSetupGlobalStrategy = (body: object): Promise<Reply> =>
  post(global.v2_signal_robot_setup_global_strategy, {body});
