import {Logger} from '../core/helpers/Logger';
import {LANAGER_STR, Toast} from '../core/registry';
import {ErrorCode} from '../core/tables/errorCodes';
import {errorText} from '../i18n/lookup';
import {isNetFailure} from './NetFailure';
import {NetManager} from './NetManager';
import type {Reply} from './NetManager';
import type {RespVOBase} from './replies';

/** The user's text for a result code; a reply without one counts as a failed request. */
export const codeText = (code: number | undefined): string =>
  code === undefined ? LANAGER_STR('common_net_error') : errorText(code);

export const showCode = (code: number | undefined) => Toast.show(codeText(code));

/** Shows why a request failed; what isn't the transport's own text goes to the log instead. */
export function showFailure(error: unknown) {
  if (!isNetFailure(error)) Logger.Error(`A reply could not be read: ${error}`);
  Toast.show(isNetFailure(error) ? error.message : LANAGER_STR('common_net_error'));
}

export interface Course {
  /** Another base address. */
  apiUrl?: string;
  /** Takes the payload of a success. */
  onOk?(reply: Reply): void;
  /** In place of the toast for a refusal. */
  onRefused?(code: number | undefined): void;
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
  {apiUrl, onOk, onRefused = showCode, onFailed = showFailure}: Course = {},
): Promise<T> {
  try {
    const text = typeof body === 'string' ? body : JSON.stringify(body);
    const reply = await NetManager.httpService(path, text, true, true, apiUrl);
    if (reply.code === ErrorCode.OK) onOk?.(reply);
    else onRefused(reply.code);
    record.code = reply.code ?? record.code;
  } catch (error) {
    onFailed(error);
  }
  return record;
}
