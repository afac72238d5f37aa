import type {Price24hVo} from '../model/Price24h';
import {NetManager} from './NetManager';
import type {Call, Reply} from './NetManager';
import {newestAnswer} from './newestAnswer';
import {routes_path} from './routes';

interface PostOptions {
  /** A text is sent as it is, anything else as its JSON text. */
  body?: unknown;
  /** Another base address for this request alone. */
  apiUrl?: string;
}

const bodyText = (body: unknown): string | undefined => (typeof body === 'string' ? body : JSON.stringify(body));

/** Sends a request; settles as `NetManager.httpService` does. */
export async function post<T = Reply>(path: string, {body, apiUrl}: PostOptions): Promise<T> {
  return NetManager.httpService<T>(path, bodyText(body), apiUrl);
}

/** As `post`, for a reader that may end its own request. */
export const openPost = <T = Reply>(path: string, body: object): Call<T> =>
  NetManager.open<T>(path, JSON.stringify(body));

/**
 * Sends a request of which only the newest answer counts. An older one of the same `owner` (by default
 * the path) is ended, and its promise settles with the newer one's outcome. For reading only: what
 * launches, pays or writes may not be ended on the way.
 */
export async function postNewest<T = Reply>(
  path: string,
  {body, apiUrl}: PostOptions,
  owner: string | object = path,
): Promise<T> {
  return newestAnswer(owner, () => NetManager.open<T>(path, bodyText(body), apiUrl));
}

export {post as http_post};

/** A symbol's figures of the last 24 hours. */
export const V2_NAS_AUTH_MARKET_24HR_REQ = (body: {exchange: string; future: boolean; symbol: string}) =>
  post<Reply & {data: Price24hVo}>(routes_path.v2_nas_auth_market_24hr, {body});

/** Tells the service of a start without a sign-in. */
export const V2_AUTH_VISITOR = (body: {
  device: string;
  ver: string;
  system: string;
  channel: string;
  push?: string | null;
}) => post<Reply & {registered?: boolean}>(routes_path.v2_auth_visitor, {body});

/** The invitation code for a sign-up form that was opened without one. */
export const V2_AUTH_INVITATION_CODE = (body: Record<string, never> = {}) =>
  post<Reply & {inviteId: string}>(routes_path.v2_auth_invitation_code, {body});

export const ACCOUNT_CANCEL = (body: {authCode: string}) => post(routes_path.account_cancel, {body});
