import {isVESPRA, NIM_CFG} from '../core/config';
import {NIM_COMMONMANAGER, store} from '../core/registry';
import type {VOUserInfo} from '../model/VOUserInfo';
import type {Reply} from '../net/NetManager';
import {post} from '../net/post';
import {routes} from '../net/routes';

/** What the service learns of the installation at each sign-in. */
interface DeviceFields {
  device: string;
  ver: string;
  system: string;
  channel: string;
  push: string | null;
}

export const deviceFields = (): DeviceFields => ({
  device: NIM_COMMONMANAGER.getUUID(),
  ver: NIM_COMMONMANAGER.getFullVersion(),
  system: NIM_COMMONMANAGER.getSystem(),
  channel: NIM_CFG.CHANNEL,
  push: store.getState().user.fcmToken,
});

/** A successful sign-in answers with the user's record at its top level. */
export type UserReply = Reply & Partial<VOUserInfo>;

type Provider = {invitation: string} & DeviceFields;

export const login_request = (body: {mail: string; password: string} & DeviceFields) =>
  post<UserReply>(routes.login, {body});
export const login_google_request = (body: {accessToken: string} & Provider) =>
  post<UserReply>(routes.login_google, {body});
export const login_apple_request = (body: {accessToken: string} & Provider) =>
  post<UserReply>(isVESPRA() ? routes.login_apple2 : routes.login_apple, {body});
export const login_telegram_request = (body: {tgAuthResult: string} & Provider) =>
  post<UserReply>(routes.login_telegram, {body});

export const mailCode_request = (body: {mail: string}) => post(routes.mailCode, {body});
export const telegramCode_request = (body: Record<string, never> = {}) => post(routes.telegramCode, {body});

export const authLogin_request = (body: {mail: string; authCode: string} & DeviceFields) =>
  post<UserReply>(routes.authLogin, {body});
export const signin_code_request = (body: {mail: string; password: string; authCode: string} & DeviceFields) =>
  post<UserReply>(routes.signin_code, {body});
export const signin_code2_request = (body: {mail: string; password: string; authCode: number}) =>
  post<UserReply>(routes.signin_code2, {body});

export const regist_request = (
  body: {verification: string; invitation: string; mail: string; password: string} & DeviceFields,
) => post<UserReply>(routes.regist, {body});
export const setPassword_request = (
  body: {mail: string; password: string; verification: string} & Omit<DeviceFields, 'push'>,
) => post(routes.setPassword, {body});

/** Code 0: no account holds the address. */
export const search_account_request = (body: {mail: string}) => post(routes.search_account, {body});
/** With a password it joins an existing account, with an invitation it makes a new address. */
export const bind_account_request = (
  body: {authCode: string; mail: string; telegram_id: number; password?: string; invitation?: string} & DeviceFields,
) => post<UserReply>(routes.bind_account, {body});
export const edit_account_request = (body: {authCode: string; authCodeNew: string; mail: string}) =>
  post<Reply & {mail: string}>(routes.edit_account, {body});

export const google_binding = (body: {mail: string; googleCode: string; verification: string}) =>
  post(routes.googleBinding, {body});
export const add_google_binding = (body: Record<string, never> = {}) =>
  post<Reply & {data: {playerSecret: string; uri: string}}>(routes.add_google, {body});

export const V1_USER_REQUEST = (body: Omit<DeviceFields, 'push'> & {push?: string | null}) =>
  post<UserReply>(routes.v1_user, {body});
