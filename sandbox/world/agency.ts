import type {Account, Accounts} from './accounts';
import {money, sum} from './numbers';

/** Level by level: own commission, referrals and peers needed to rise, shares on peers and on everyone. */
export const LEVELS = [
  [0.1, 3, 0, 0, 0],
  [0.2, 10, 0, 0, 0],
  [0.3, 20, 2, 0.01, 0],
  [0.4, 30, 3, 0.02, 0],
  [0.5, 40, 3, 0.03, 0.01],
  [0.55, 50, 4, 0.04, 0.02],
  [0.6, 0, 0, 0.05, 0.03],
].map(([commission, upgradeNeedChildren, upgradeNeedPeer, peerCommission, globalCommission], level) => ({
  level,
  commission,
  upgradeNeedChildren,
  upgradeNeedPeer,
  peerCommission,
  globalCommission,
  energyReward: level * 10,
}));

/** What an agent may do to the members; the two add up. */
export const RIGHT = {COMMISSION: 1, UPGRADE: 2} as const;
export const REWARD_KIND = {TEAM: 3, PEER: 6} as const;

/** An agent's share of what a member spent. */
export interface Reward {
  id: number;
  member: Account;
  /** What the member spent. */
  money: number;
  commission: number;
  kind: number;
  time: number;
  /** When the agent collected it; 0 while it is pending. */
  settled: number;
}

/** A person's place in the agency. */
export class Agent {
  rights = 0;
  /** The rate that the inviter has set, as a fraction; without one the level's holds. */
  commission: number | undefined = undefined;
  /** 0 rises by itself, 1 stays on the level. */
  upgradeStatus = 0;
  /** When the level was reached: direct referrals count from then on. */
  start = 0;
  readonly rewards: Reward[] = [];
}

export const commissionOf = ({agent, vip}: Account) => agent.commission ?? LEVELS[vip].commission;

/** A member who has reached the agent's level brings the peer bonus in place of the team's. */
export const isPeer = (member: Account, {vip}: Account) => vip > 0 && member.vip >= vip;

export const worthOf = (rewards: Reward[]) => money(sum(rewards.map((each) => each.money * each.commission)));
export const pendingOf = (rewards: Reward[]) => rewards.filter(({settled}) => settled === 0);

/** The people from the agent down to the member, or nothing when the member isn't of the agent's team. */
export function chainTo(member: Account, agent: Account, accounts: Accounts): Account[] | undefined {
  const chain = [member];
  for (;;) {
    const inviter = accounts.byInvite(chain[0].inviter);
    // Two people can name each other as their inviter.
    if (!inviter || chain.includes(inviter)) return undefined;
    chain.unshift(inviter);
    if (inviter === agent) return chain;
  }
}
