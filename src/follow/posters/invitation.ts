import {NIM_CFG} from '../../core/config';
import {NIM_APPMODEL} from '../../core/registry';

/** The user's own code, and the link that brings others in with it. Without a user the code is empty. */
export function ownInvitation(): {ownInvite: string; inviteUrl: string} {
  const ownInvite = NIM_APPMODEL.AuthState.userAllInfo.ownInvite ?? '';
  return {ownInvite, inviteUrl: `${NIM_CFG.pro.inviteUrl}${ownInvite}`};
}
