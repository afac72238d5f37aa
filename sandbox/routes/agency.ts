/*
 * Answers what an agent sees of the people they invited, and lets the agent collect rewards and
 * change terms further down the team. Rewards are stored with the agent who earns them, each
 * pointing at the member it came from and at the time it was settled, so lists and totals are
 * filters over that one array. Routes about a single member go through ofMember, which checks the
 * chain of invitations and the right before the handler runs.
 */
import {numberOf, ok, pageOf, result, type Answer, type Body, type MemberCall, type Routes} from '../api';
import {PAYMENT, type Account} from '../world/accounts';
import {chainTo, commissionOf, isPeer, LEVELS, pendingOf, REWARD_KIND, RIGHT, worthOf} from '../world/agency';
import {RESULT} from '../world/codes';
import {money, round, sum} from '../world/numbers';
import {userRecord} from '../world/userRecord';

const DAY = 86400;

/**
 * Compares members by identity, not by id. The filter makes a new array, so callers may sort it
 * without disturbing the agent's own list.
 */
const rewardsFrom = (member: Account, {agent}: Account) => agent.rewards.filter((each) => each.member === member);

function teamRow(member: Account, {world, account}: MemberCall) {
  const rewards = rewardsFrom(member, account);
  return {
    id: member.id,
    nick: member.nickname,
    own_invite: member.ownInvite,
    vip: member.vip,
    is_invite: true,
    kind: isPeer(member, account) ? REWARD_KIND.PEER : REWARD_KIND.TEAM,
    energy: member.energy,
    money: worthOf(pendingOf(rewards)),
    total_money: worthOf(rewards),
    commision: commissionOf(member),
    regist_time: member.registered,
    is_new: world.clock.seconds - member.registered < DAY,
  };
}

type TeamRow = ReturnType<typeof teamRow>;

/**
 * Each comparison is in rising order; team turns it round for "desc". With commisionvip, equal
 * commissions are ordered by vip.
 */
const RISING: Record<string, (one: TeamRow, other: TeamRow) => number> = {
  regist_time: (one, other) => one.regist_time - other.regist_time,
  total_money: (one, other) => one.total_money - other.total_money,
  commisionvip: (one, other) => one.commision - other.commision || one.vip - other.vip,
  money: (one, other) => one.money - other.money,
};

function team({pageNum, ownInvite, sort}: Body, call: MemberCall): Answer {
  const {world, account} = call;
  // "money desc" gives the column money and the direction desc. Text that doesn't fit leaves both
  // undefined, which the next line refuses if a sort was asked for.
  const [, column, direction] = /^(\w+) (asc|desc)$/.exec(String(sort)) ?? [];
  // Object.hasOwn keeps inherited names such as "constructor" from passing as a column.
  if (sort && !Object.hasOwn(RISING, column)) return result(RESULT.BAD_PARAMETER);
  const all = world.accounts.invitedBy(account).map((member) => teamRow(member, call));
  // The invite code narrows only the rows of the page; the sum and isPeer below still cover the
  // whole team.
  const rows = all.filter((row) => !ownInvite || row.own_invite === String(ownInvite).toUpperCase());
  if (sort) rows.sort((one, other) => RISING[column](one, other) * (direction === 'asc' ? 1 : -1));
  const {rewards} = account.agent;
  return ok({
    data: pageOf(rows, pageNum),
    sum: all.length,
    money: worthOf(pendingOf(rewards)),
    moneyed: worthOf(rewards.filter(({settled}) => settled > 0)),
    isPeer: all.some(({kind}) => kind === REWARD_KIND.PEER),
    peer_commision: round(LEVELS[account.vip].peerCommission * 100),
  });
}

/** The income of each UTC day from the first reward until today, and its running sum. */
function analysis({agent: {rewards}}: Account, now: number) {
  const dayOf = (time: number) => Math.floor(time / DAY);
  // Without rewards the minimum is Infinity, the length below becomes 0 and both series are empty.
  const first = Math.min(...rewards.map(({time}) => dayOf(time)));
  // Days without income are included: a first reward on day 100 and today being day 102 give 100,
  // 101 and 102.
  const days = Array.from({length: Math.max(0, dayOf(now) - first + 1)}, (_, passed) => first + passed);
  const points = (counts: (rewardDay: number, day: number) => boolean) =>
    days.map((day) => ({time: day * DAY, money: worthOf(rewards.filter(({time}) => counts(dayOf(time), day)))}));
  // Rewards worth 5, 0 and 3 on three days read 5, 0, 3 daily and 5, 5, 8 accumulated.
  return {daily: points((its, day) => its === day), accumulative: points((its, day) => its <= day)};
}

export function addAgency(routes: Routes): void {
  /** A path whose `playerId` names somebody of the caller's team, and which may ask for a right. */
  const ofMember = (path: string, right: number, handle: (member: Account, body: Body, call: MemberCall) => Answer) =>
    routes.member(path, (body, call) => {
      const {accounts} = call.world;
      const member = accounts.byId(numberOf(body.playerId));
      // Every bit of the right must be set; a right of 0 asks for none. An unknown player, one
      // outside the team and a lacking right all get the same answer.
      const mayAsk = member && chainTo(member, call.account, accounts) && (call.account.agent.rights & right) === right;
      return mayAsk ? handle(member, body, call) : result(RESULT.BAD_PARAMETER);
    });

  routes.member('v1/inviteReward', (_body, {world, account}) => {
    const invited = world.accounts.invitedBy(account);
    return ok({invitedNum: invited.length, activatedNum: invited.filter(({keys}) => keys.length > 0).length});
  });

  routes.member('v1/topProfit', team);
  routes.member('v1/profitAnalysis', (_body, {world, account}) => ok({data: analysis(account, world.clock.seconds)}));

  routes.member('v1/settleTopProfit', (_body, {world: {clock}, account}) => {
    // Fetched once, so that exactly the rewards that are paid out get marked as settled below.
    const pending = pendingOf(account.agent.rewards);
    if (pending.length > 0) account.earn(worthOf(pending), PAYMENT.COMMISSION_EARNED, clock.seconds);
    for (const reward of pending) reward.settled = clock.seconds;
    return ok();
  });

  routes.member('v1/vip', (_body, {world: {accounts}, account}) =>
    ok({
      peer: accounts.all.filter((other) => isPeer(other, account) && chainTo(other, account, accounts)).length,
      children: accounts.invitedBy(account).filter(({registered}) => registered >= account.agent.start).length,
    }),
  );

  ofMember('v1/topDetail', 0, (member, {pageNum, type}, {account}) => {
    if (type !== REWARD_KIND.TEAM) return result(RESULT.BAD_PARAMETER);
    const records = rewardsFrom(member, account)
      .sort((one, other) => other.time - one.time)
      .map(({member: _, settled, ...record}) => ({...record, draw_time: settled}));
    return ok({data: pageOf(records, pageNum)});
  });

  ofMember('v2/agent/playerInfo', 0, (member, {from_time}, {world, account}) => {
    // Can't be missing, since ofMember has already found this chain. It runs from the caller to
    // the member: caller, A, member has three links, so the level is 2 and the inviter, at(-2), is
    // A.
    const chain = chainTo(member, account, world.accounts)!;
    // The session is taken out of the record, as the caller is looking at somebody else's account.
    const {session: _, ...userInfo} = userRecord(member, world, '');
    // Whoever invited the member holds the records of what was spent.
    const spent = rewardsFrom(member, chain.at(-2)!).filter(({time}) => time >= numberOf(from_time));
    return ok({
      userInfo,
      consumption4gas: money(sum(spent.map((reward) => reward.money))),
      relationLevel: chain.length - 1,
      relationShipChain: chain.map(({nickname, ownInvite}) => `${nickname}(${ownInvite})`).join('=>'),
      chatId: world.chats.find((chat) => chat.partnerOf(account) === member)?.id ?? 0,
    });
  });

  ofMember('v2/agent/upgradeStatus', RIGHT.UPGRADE, (member, {upgradeStatus}) => {
    if (upgradeStatus !== 0 && upgradeStatus !== 1) return result(RESULT.BAD_PARAMETER);
    member.agent.upgradeStatus = upgradeStatus;
    return ok();
  });

  ofMember('v2/agent/setCommision', RIGHT.COMMISSION, (member, {commision}, {account}) => {
    // The client sends whole percents: 25 becomes 0.25. Nobody can grant more than their own
    // commission.
    const rate = commision / 100;
    if (!Number.isInteger(commision) || rate < 0 || rate > commissionOf(account)) return result(RESULT.BAD_PARAMETER);
    member.agent.commission = rate;
    return ok();
  });
}
