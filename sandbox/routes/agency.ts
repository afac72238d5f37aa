import {ok, pageOf, type Routes} from '../api';

const DAY = 86400;

export function addAgency(routes: Routes): void {
  routes.member('v1/inviteReward', (_body, {world, account}) => {
    const invited = world.accounts.invitedBy(account);
    return ok({invitedNum: invited.length, activatedNum: invited.filter(({keys}) => keys.length > 0).length});
  });
  routes.member('v1/topProfit', ({pageNum, ownInvite}, {world, account}) => {
    const team = world.accounts.invitedBy(account).filter((member) => !ownInvite || member.ownInvite === ownInvite);
    const data = team.map((member) => ({
      id: member.id,
      nick: member.nickname,
      own_invite: member.ownInvite,
      vip: member.vip,
      is_invite: true,
      kind: 3,
      energy: member.energy,
      money: 0,
      total_money: 0,
      commision: 0.1,
      is_new: world.clock.seconds - member.registered < DAY,
    }));
    return ok({data: pageOf(data, pageNum), sum: team.length, money: 0, moneyed: 0, isPeer: false, peer_commision: 0});
  });
  routes.member('v1/topDetail', () => ok({data: []}));
}
