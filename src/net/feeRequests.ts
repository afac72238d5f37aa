import {Toast} from '../core/registry';
import {errorText} from '../i18n/lookup';
import {Action} from './Action';
import type {Reply} from './NetManager';
import {post} from './post';
import {resultOfWrite, tellFailure, type RespWrite} from './writes';

/** The user's exchange fees in percent; nothing when refused. */
export async function getExFeeRate() {
  const reply = await post<Reply & {exSpotRate: number; exFutureRate: number}>(Action.exFeeRate, {body: {}});
  if (reply.code === 0) return reply;
  Toast.show(errorText(reply.code));
  return undefined;
}

/** Sets a fee, in percent, of the spot or of the futures market. A failure is told. */
export async function setExFeeRate(exRate: number | string, spot: boolean | number): Promise<RespWrite> {
  const result = await resultOfWrite('setting', post(Action.setExFeeRate, {body: {spot, exRate}}));
  void tellFailure(result);
  return result;
}
