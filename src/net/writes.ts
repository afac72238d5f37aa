/**
 * Requests that move money, or change a bot or an account. One that got no answer is no plain failure: the service may
 * have carried it out, and whoever isn't told so does it twice.
 */
import {Logger} from '../core/helpers/Logger';
import {Alert, LANAGER_STR, Toast} from '../core/registry';
import {ErrorCode} from '../core/tables/errorCodes';
import {errorText} from '../i18n/lookup';
import {isNetFailure} from './NetFailure';
import type {Reply} from './NetManager';
import {RespVOBase} from './replies';

/** What people are told when no answer came. */
const UNANSWERED = {
  launch: 'unanswered_launch',
  change: 'unanswered_change',
  signal: 'unanswered_signal',
  key: 'unanswered_key',
  stop: 'unanswered_stop',
  feedback: 'unanswered_feedback',
  mailDeletion: 'unanswered_mails',
  sale: 'unanswered_sale',
  payment: 'unanswered_payment',
  withdrawal: 'unanswered_withdrawal',
  collection: 'unanswered_collection',
  setting: 'unanswered_setting',
  deletion: 'unanswered_deletion',
} as const;

export type Write = keyof typeof UNANSWERED;

/** What became of a write. */
export class RespWrite extends RespVOBase {
  reply: Reply | undefined;
  /** Nobody knows whether it was carried out; the code is -1. */
  isUnanswered = false;
  /** Why it is no success, ready to be shown; empty for a success. */
  failure = '';
}

/**
 * Waits for a write, shows nothing and never rejects. Only a result code is an answer: an error status or a broken
 * text may come from a gateway behind which the service has done its work.
 */
export async function resultOfWrite(write: Write, request: Promise<Reply>): Promise<RespWrite> {
  const result = new RespWrite();
  const reply = await request.catch((error: unknown) => {
    if (!isNetFailure(error)) Logger.Error(`A ${write} failed: ${error}`);
    return undefined;
  });
  if (reply?.code === undefined) {
    return Object.assign(result, {isUnanswered: true, failure: LANAGER_STR(UNANSWERED[write])});
  }
  return Object.assign(result, {
    reply,
    code: reply.code,
    failure: reply.code === ErrorCode.OK ? '' : errorText(reply.code),
  });
}

/** Tells a refusal in passing, and a missing answer in a dialog, which can't be overlooked. Resolves when that closes. */
export async function tellFailure({isUnanswered, failure}: Pick<RespWrite, 'isUnanswered' | 'failure'>): Promise<void> {
  if (isUnanswered) {
    await Alert.alert({
      title: LANAGER_STR('unanswered_title'),
      message: failure,
      confirmText: LANAGER_STR('common_iknow'),
      cancelShown: false,
    });
  } else if (failure) Toast.show(failure);
}

/** The same for the older request methods, whose code stays -1 without an answer. */
export const tellUnanswered = (write: Write): Promise<void> =>
  tellFailure({isUnanswered: true, failure: LANAGER_STR(UNANSWERED[write])});
