import {Common} from '../../core/helpers/Common';
import {LANAGER_STR, NIM_APPMODEL, NIM_ERRORHANDLEMANAGER, store, Toast} from '../../core/registry';
import {setApi} from '../../core/store/slices/user';
import {ErrorCode} from '../../core/tables/errorCodes';
import {fitted} from '../../model/fitting';
import {Action} from '../Action';
import {NetManager, type Reply} from '../NetManager';
import {post} from '../post';
import {RespAddKey, RespApiKeys, RespUserInfo, RespVOBase} from '../replies';
import {ReqAction} from '../ReqAction';
import {answerInto, showCode, spoken} from '../standardCourse';

/** The code with which the service refuses to send to an address. */
const ADDRESS_REFUSED = 20012;

/** Signing in, and exchange keys. */
export const accountMethods = {
  /** Signs in with a name and a password, with `apiUrl` on a server that is being tried out. */
  loginByName(body: object, apiUrl?: string): Promise<RespUserInfo> {
    const record = new RespUserInfo();
    return answerInto(record, Action.Login, body, {
      apiUrl,
      onOk: (reply) => {
        const {AuthState} = NIM_APPMODEL;
        AuthState.parseLoginInfo(reply);
        record.userInfo = AuthState.userInfo;
        NetManager.setCookie(AuthState.userInfo.session);
      },
      onRefused: (code) => {
        if (code === ErrorCode.UNABLE_TO_REGISTER) NIM_ERRORHANDLEMANAGER.__UNABLE_TO_REGISTER();
        else if (code !== ErrorCode.USER_TWICE_AUTH) showCode(code);
      },
    });
  },

  /** Sends a verification code to a phone number or a mail address. */
  getAuthCode(account: string): Promise<RespVOBase> {
    const isPhone = Common.checkPhone(account);
    const path = isPhone ? ReqAction.AuthCode : ReqAction.MailCode;
    return answerInto(new RespVOBase(), path, isPhone ? {phone: account} : {mail: account}, {
      onRefused: (code) => {
        if (code === ADDRESS_REFUSED && Common.checkMail(account)) Toast.show(LANAGER_STR('auth_send_email_invalid'));
        else showCode(code);
      },
    });
  },

  getApiKeys(showError = true): Promise<RespApiKeys> {
    const record = new RespApiKeys();
    return answerInto(
      record,
      ReqAction.ApiKeys,
      {},
      {
        ...spoken(showError),
        onOk: (reply) => {
          record.apis = NIM_APPMODEL.MyModelState.parseApiKeys(reply);
        },
      },
    );
  },

  /** Binds an exchange key. The key pages show their own messages. */
  getAddKey(
    apikey: string,
    secretkey: string,
    api: string,
    passphrase?: string,
    kind?: number,
    showError = false,
  ): Promise<RespAddKey> {
    const record = new RespAddKey();
    return answerInto(
      record,
      ReqAction.AddKey,
      {api, apikey, secretkey, passphrase, kind},
      {
        ...spoken(showError),
        onOk: (reply) => {
          record.api = fitted('', reply.api) || api;
          store.dispatch(setApi(record.api));
        },
      },
    );
  },

  getUpdateKey(
    id: number,
    api: string,
    apikey: string,
    secretkey: string,
    passphrase?: string,
    kind?: number,
  ): Promise<RespVOBase> {
    const body = {id, api, apikey, secretkey, passphrase, kind};
    // The key pages tell of a missing answer: the key may have been replaced.
    return answerInto(new RespVOBase(), ReqAction.UpdateKey, body, {onFailed: () => {}});
  },

  getActiveKey(id: number): Promise<RespVOBase> {
    return answerInto(new RespVOBase(), ReqAction.ActiveKey, {id});
  },

  /** Raw reply, whose `state` starts an exchange's own authorisation; `platform` 1 Android, 2 iOS. */
  getState(platform = 1): Promise<Reply & {state?: string}> {
    return post(Action.getState, {body: {platform}});
  },
};
