/**
 * What people do with running bots. Selling coins hangs on two flags of one request: they are set here and
 * nowhere else. None of these shows anything, and none rejects.
 */
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import {resultOfWrite, RespWrite} from '../net/writes';
import {v2_signal_manual_position} from '../signals/signalRequests';
import {whyBotsRest} from './keyCheck';

/** Ends the bots and sells what they hold. */
export const stopBots = (ids: number[]): Promise<RespWrite> =>
  resultOfWrite('stop', WebInterfaceManager.withdrawAndStop(ids));

/** Ends rebalancing bots, whose coins stay in the account. */
export const stopKeepingCoins = (ids: number[]): Promise<RespWrite> =>
  resultOfWrite('stop', WebInterfaceManager.withdrawAndStop(ids, true));

/** Ends rebalancing bots and sells their coins for USDT. */
export const stopSellingCoins = (ids: number[]): Promise<RespWrite> =>
  resultOfWrite('stop', WebInterfaceManager.withdrawAndStop(ids, false));

/** Sells what the bots hold; they run on. */
export const closePositions = (ids: number[]): Promise<RespWrite> =>
  resultOfWrite('sale', WebInterfaceManager.withdrawAndStop(ids, false, true));

/** The bots trade no more until they are resumed; what they hold stays. */
export const pauseBots = (ids: number[]): Promise<RespWrite> => WebInterfaceManager.getRobotPause(ids, 1, false);

/**
 * Paused bots trade again, unless the exchange still refuses their key. Answers with `USER_UN_FOLLOW_PAY` while a copied
 * bot owes its commission.
 */
export async function resumeBots(ids: number[]): Promise<RespWrite> {
  const failure = await whyBotsRest();
  return failure ? Object.assign(new RespWrite(), {failure}) : WebInterfaceManager.getRobotPause(ids, 0, false);
}

/** Buys more of the bot's coin, or with a negative quantity sells. The side is told for a first order alone. */
export const changePosition = (id: number, volume: number, side?: number): Promise<RespWrite> =>
  resultOfWrite('change', v2_signal_manual_position({id, volume, ...(side !== undefined && {side})}));

/** Changes settings of the bots, in one request. */
export const updateBots = (ids: number[], settings: object): Promise<RespWrite> =>
  WebInterfaceManager.getUpdateStrategy(JSON.stringify({...settings, ids}), false);
