/*
 * Requests for the user's profit, assets, wallet, energy, fund and invitation figures. Larger
 * replies are parsed into the shared HomeState or AuthState, from which the result is then read;
 * small ones are copied straight into a fresh record. answerInto sets the code last, so a payload
 * that throws while being taken never counts as a success.
 */
import {boundExchange} from '../../core/helpers/userExchange';
import {NIM_APPMODEL} from '../../core/registry';
import {ErrorCode} from '../../core/tables/errorCodes';
import {figureOf, takeFields} from '../../model/fitting';
import {VOMyAssets} from '../../model/VOMyAssets';
import {RespEnergy, RespFund, RespProfit, RespVOBase, RespVOInvite, RespWallet} from '../replies';
import {ReqAction} from '../ReqAction';
import {answerInto, showCode, spoken} from '../standardCourse';

/**
 * Copied by name from the reply into the record, so each must be spelt as in both.
 */
const PROFIT_TOTALS = [
  'totalSpotProfit',
  'totalSpotUsdt',
  'totalSpotImmobilize',
  'totalSpotFloating',
  'totalFutureProfit',
  'totalFutureUsdt',
  'totalFutureImmobilize',
  'totalFutureFloating',
] as const;

/** The body that asks for the bots' profit since a moment; without one, for all of it. */
export const profitQuery = (from_time = 0) => ({
  exchange: boundExchange(),
  timeOffset: new Date().getTimezoneOffset(),
  from_time,
});

/** What the user has, has earned and has paid. */
export const moneyMethods = {
  // The body carries the time offset in minutes, negative east of Greenwich: -480 at UTC+8.
  // Without `from_time` it sends 0.
  getProfit(options?: {from_time?: number}, showError = true): Promise<RespProfit> {
    const record = new RespProfit();
    return answerInto(record, ReqAction.Profit, profitQuery(options?.from_time), {
      onOk: (reply) => {
        const home = NIM_APPMODEL.HomeState;
        home.parseProfitList(reply);
        record.total = home.totalProfit;
        record.data = home.profitList;
        takeFields(record, reply, ...PROFIT_TOTALS);
      },
      ...spoken(showError),
    });
  },

  /** Without a bound exchange nothing is asked. Without a reply to take the code is `NET_ERROR`. */
  async getAssets(isWanted?: () => boolean, showError = true): Promise<VOMyAssets> {
    const {AuthState} = NIM_APPMODEL;
    const record = new VOMyAssets();
    if (!AuthState.isHasApi) {
      record.code = ErrorCode.ACCOUNT_NOT_SET_EXCHAGE;
      return record;
    }
    // Set before the request, because answerInto leaves the code alone when the request fails or
    // the answer is no longer wanted.
    record.code = ErrorCode.NET_ERROR;
    await answerInto(
      record,
      ReqAction.Assets,
      {exchange: boundExchange()},
      {
        isWanted,
        onOk: (reply) => AuthState.parseAssets(reply),
        // An account that isn't set yet is refused without a toast. `spoken` is spread after this
        // handler, so with `showError` false its silent one replaces this; with true it adds
        // nothing and this one stays.
        onRefused: (code) => {
          if (code !== ErrorCode.ACCOUNT_NOT_SET_YET) showCode(code);
        },
        ...spoken(showError),
      },
    );
    // Success hands out the shared assets of AuthState, not the record made here, which then
    // serves only to carry the code.
    return record.code === ErrorCode.OK ? AuthState.myAssets : record;
  },

  // Leaving out `isWanted` passes undefined, for which answerInto falls back to taking the answer.
  getWallet(isWanted?: () => boolean): Promise<RespWallet> {
    const record = new RespWallet();
    return answerInto(
      record,
      ReqAction.Wallet,
      {},
      {
        isWanted,
        onOk: (reply) => {
          NIM_APPMODEL.AuthState.parseWallet(reply);
          record.wallet = NIM_APPMODEL.AuthState.myWallet;
        },
      },
    );
  },

  getEnergy(isWanted?: () => boolean): Promise<RespEnergy> {
    const record = new RespEnergy();
    return answerInto(
      record,
      ReqAction.Energy,
      {},
      {
        isWanted,
        onOk: (reply) => void (record.energy = figureOf(reply.energy)),
      },
    );
  },

  getFund(): Promise<RespFund> {
    const record = new RespFund();
    return answerInto(
      record,
      ReqAction.Fund,
      {},
      {
        onOk: (reply) => takeFields(record, reply, 'future', 'spot'),
      },
    );
  },

  // Nothing is taken from the reply but its code, so a success has to be read from `code`.
  getShareFund(share: number, spot: boolean): Promise<RespVOBase> {
    return answerInto(new RespVOBase(), ReqAction.ShareFund, {share, spot});
  },

  inviteReward(): Promise<RespVOInvite> {
    const record = new RespVOInvite();
    return answerInto(
      record,
      ReqAction.InviteReward,
      {},
      {
        onOk: (reply) => takeFields(record, reply, 'invitedNum', 'activatedNum'),
      },
    );
  },
};
