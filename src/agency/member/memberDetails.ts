import {NIM_APPMODEL} from '../../core/registry';
import {fitted, isRecord, shapedLike} from '../../model/fitting';
import {VOUserInfo} from '../../model/VOUserInfo';
import type {Reply} from '../../net/NetManager';
import {openPost} from '../../net/post';
import {ReqAction} from '../../net/ReqAction';

export interface MemberDetails {
  userinfo: VOUserInfo;
  upgradeStatus: number;
  loginTime: number;
  /** What the member spent on gas in the period, in dollars. */
  consumption4gas: number;
  /** How many referrals lie between the agent and the member. */
  relationLevel: number;
  /** The people on that way, joined by "=>". */
  relationShipChain: string;
  chatId: number;
}

/** The details of a member, for a period of so many days. */
export const memberDetails = (playerId: number) => ({
  ask: (days: number) =>
    openPost(ReqAction.PlayerInfo, {playerId, from_time: NIM_APPMODEL.AuthState.userInfo.timestamp - 86400 * days}),
  read(reply: Reply): MemberDetails {
    if (!isRecord(reply.userInfo)) throw new Error('The details lack the member');
    const userinfo = new VOUserInfo();
    userinfo.fill(reply.userInfo, userinfo);
    return {
      ...shapedLike({consumption4gas: 0, relationLevel: 0, relationShipChain: '', chatId: 0}, reply),
      userinfo,
      upgradeStatus: userinfo.upgradeStatus,
      loginTime: fitted(0, reply.userInfo.loginTime),
    };
  },
});

/** The first characters of a longer text, with dots for the rest. An emoji counts as one and stays whole. */
export function shortened(text: string, most: number): string {
  const characters = Array.from(text);
  return characters.length > most ? `${characters.slice(0, most).join('')}...` : text;
}

export const maskedDevice = (code: string): string =>
  code.length >= 8 ? `${code.slice(0, 4)}****${code.slice(-4)}` : code;
