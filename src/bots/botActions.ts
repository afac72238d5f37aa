/**
 * What people do with running bots. Selling coins hangs on two flags of one request: they are set here and
 * nowhere else.
 */
import {ErrorCode} from '../core/tables/errorCodes';
import {errorText, LANAGER_STR} from '../i18n/lookup';
import {failureText} from '../net/NetFailure';
import type {Reply} from '../net/NetManager';
import {WebInterfaceManager} from '../net/WebInterfaceManager';

/** What became of an action: nothing is shown yet. `failure` is the text of a request without an answer. */
export interface ActionResult {
  code: number;
  failure?: string;
}

/** A request's reply as a result, which it also is when the request got no answer. */
export async function resultOf(request: Promise<Reply>): Promise<ActionResult & {reply?: Reply}> {
  try {
    const reply = await request;
    return {code: reply.code ?? ErrorCode.NET_ERROR, reply};
  } catch (error) {
    return {code: ErrorCode.NET_ERROR, failure: failureText(error)};
  }
}

/** Ends the bots and sells what they hold. */
export const stopBots = (ids: number[]): Promise<ActionResult> => resultOf(WebInterfaceManager.withdrawAndStop(ids));

/** Sells what the bots hold; they run on. */
export const closePositions = (ids: number[]): Promise<ActionResult> =>
  resultOf(WebInterfaceManager.withdrawAndStop(ids, false, true));

/** The bots trade no more until they are resumed; what they hold stays. */
export const pauseBots = (ids: number[]): Promise<ActionResult> => WebInterfaceManager.getRobotPause(ids, 1, false);

/** Paused bots trade again. Answers with `USER_UN_FOLLOW_PAY` while a copied bot owes its commission. */
export const resumeBots = (ids: number[]): Promise<ActionResult> => WebInterfaceManager.getRobotPause(ids, 0, false);

/** Why an action failed, ready to be shown; nothing when it succeeded. */
export function failureOf({code, failure}: ActionResult): string {
  if (code === ErrorCode.OK) return '';
  if (failure) return failure;
  return code === ErrorCode.NET_ERROR || code === -1 ? LANAGER_STR('common_net_error') : errorText(code);
}
