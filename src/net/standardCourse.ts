import {Logger} from '../core/helpers/Logger';
import {LANAGER_STR, Toast} from '../core/registry';
import {ErrorCode} from '../core/tables/errorCodes';
import {errorText} from '../i18n/lookup';
import {isNetFailure, netFailure} from './NetFailure';
import type {Reply} from './NetManager';
import {post} from './post';
import type {RespVOBase} from './replies';

export const showCode = (code: number | undefined) => Toast.show(errorText(code));

/** Shows why a request failed; what isn't the transport's own text goes to the log instead. */
export function showFailure(error: unknown) {
  if (!isNetFailure(error)) Logger.Error(`A reply could not be read: ${error}`);
  Toast.show(isNetFailure(error) ? error.message : LANAGER_STR('common_net_error'));
}

/** Posts the body; a reply without a result code rejects like any other that can't be read. */
export async function codedReply<Fields = object>(path: string, body: unknown, apiUrl?: string) {
  const reply = await post<Reply & Fields>(path, {body, apiUrl});
  if (reply.code === undefined) throw netFailure({gotAnswer: true});
  return reply;
}

const silently = () => {};

/** For methods whose caller may prefer to speak himself. */
export const spoken = (showError: boolean): Course => (showError ? {} : {onRefused: silently, onFailed: silently});

interface Course {
  /** Another base address. */
  apiUrl?: string;
  /** Asked when the answer comes: one that is no longer wanted is neither taken nor told. */
  isWanted?(): boolean;
  /** Takes the payload of a success. */
  onOk?(reply: Reply): void;
  /** In place of the toast for a refusal. */
  onRefused?(code: number, reply: Reply): void;
  /** In place of the toast for a failed request. */
  onFailed?(error: unknown): void;
}

/**
 * The course of the older request methods: the reply's code, and on success its payload, go into the
 * record; everything else is shown. It never rejects: without a readable reply the code stays -1.
 */
export async function answerInto<T extends RespVOBase>(
  record: T,
  path: string,
  body: unknown,
  {apiUrl, isWanted = () => true, onOk, onRefused = showCode, onFailed = showFailure}: Course = {},
): Promise<T> {
  try {
    const reply = await codedReply(path, body, apiUrl);
    if (!isWanted()) return record;
    if (reply.code === ErrorCode.OK) onOk?.(reply);
    else onRefused(reply.code, reply);
    record.code = reply.code;
  } catch (error) {
    if (isWanted()) onFailed(error);
  }
  return record;
}
