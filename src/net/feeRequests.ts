import {Toast} from '../core/registry';
import {errorText} from '../i18n/lookup';
import {Action} from './Action';
import type {Reply} from './NetManager';
import {post} from './post';

/** The user's exchange fees in percent; nothing when refused. */
export const getExFeeRate = () =>
  requestFeeRate<Reply & {exSpotRate: number; exFutureRate: number}>(Action.exFeeRate, {});

/** Sets a fee, in percent, of the spot or of the futures market. */
export const setExFeeRate = (exRate: number | string, spot: boolean | number) =>
  requestFeeRate(Action.setExFeeRate, {spot, exRate});

async function requestFeeRate<T extends Reply>(path: string, body: object): Promise<T | undefined> {
  const reply = await post<T>(path, {body});
  if (reply.code === 0) return reply;
  Toast.show(errorText(reply.code));
  return undefined;
}
