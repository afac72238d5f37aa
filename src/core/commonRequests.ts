import {post, V2_NAS_AUTH_MARKET_24HR_REQ} from '../net/post';
import {routes} from '../net/routes';

import type {GlobalConfig, SymbolsInfo} from './store/slices/global';

/** A reply of the service: `code` 0 is success. */
export type Reply = {code: number};

export const V2_NAS_AUTH_COMMON_CFG_REQUEST = (body: object = {}): Promise<GlobalConfig & Record<string, unknown>> =>
  post(routes.v2_nas_auth_common_cfg, {body});

export const V2_AS_AUTH_ACCOUNT_SYMBOLS_REQUEST = (
  body: {exchange?: string} = {},
): Promise<Reply & {data: Record<string, SymbolsInfo[]>}> => post(routes.v2_as_auth_account_symbols, {body});

export const V2_NAS_AUTH_COMMON_SYMBOLS_REQUEST = (body: object = {}): Promise<Reply> =>
  post(routes.v2_nas_auth_common_symbols, {body});

/** The 24-hour figures of one symbol: `o` open, `c` close, `P` change and others. */
export const V2_NAS_AUTH_MARKET_24HR_REQUEST = V2_NAS_AUTH_MARKET_24HR_REQ;

/** Starts an exchange's own authorisation: `state` guards its answer against forgery. */
export const v1_t_a_okx_state_request = (body: {
  platform: 0 | 1;
  exchange: string;
}): Promise<Reply & {state?: string; url?: string}> => post(routes.v1_t_a_okx_state, {body});

export const v1_t_a_fast_code_request = (body: object = {}): Promise<Reply> => post(routes.v1_t_a_fast_code, {body});

export const push_subscribelist = (body: object = {}): Promise<Reply & {data: Record<string, number>}> =>
  post(routes.push_subscribelist, {body});
export const push_subscribe = (body: {kind: string | number}): Promise<Reply> => post(routes.push_subscribe, {body});
export const push_unsubscribe = (body: {kind: string | number}): Promise<Reply> =>
  post(routes.push_unsubscribe, {body});
