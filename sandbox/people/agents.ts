/*
 * Fills the world with agents, the members they invited and the rewards that those members'
 * purchases brought. One agent gets a team of 45 and a chat; three more differ in their rights and
 * have one member each. Members are tied to an agent by its invitation code, and each purchase
 * adds an entry to the inviter's `rewards`. Amounts are drawn from a hash of the member's name, so
 * a renamed member gets other figures.
 */
import type {Account} from '../world/accounts';
import {commissionOf, isPeer, LEVELS, REWARD_KIND, RIGHT} from '../world/agency';
import {Chat} from '../world/chats';
import {round} from '../world/numbers';
import {between, hashText} from '../world/random';
import type {World} from '../world/world';
import {addPerson, DAY, HOUR} from './cast';

const NAMES = ['Alexandria', 'Ben', 'Chloe', 'Dmitri', 'Esra', 'Farid', 'Grace', 'Hiro', 'Ines'];

interface Member {
  /** What stands before the "@". */
  name: string;
  nickname: string;
  vip: number;
  /** Seconds since the sign-up. */
  age: number;
  /** How often the member has bought gas since. */
  purchases: number;
}

function addMember(world: World, inviter: Account, {name, nickname, vip, age, purchases}: Member): Account {
  const now = world.clock.seconds;
  const seed = hashText(name);
  // The last sign-in may not lie before the sign-up: a member one hour old signed in one hour ago,
  // not five. Draw 0 of the seed is the wallet's; the purchases use the draws from 1 on.
  const member = addPerson(world, name, {
    nickname,
    vip,
    inviter: inviter.ownInvite,
    registered: now - age,
    lastSignIn: {at: now - Math.min(age, 5 * HOUR), device: `${seed.toString(16)}c0de7a41`},
    wallet: round(between(0, 200, seed, 0)),
  });
  // A peer brings the fixed rate of the inviter's level; for others the inviter gets the
  // difference between the two commissions.
  const kind = isPeer(member, inviter) ? REWARD_KIND.PEER : REWARD_KIND.TEAM;
  const commission =
    kind === REWARD_KIND.PEER
      ? LEVELS[inviter.vip].peerCommission
      : round(commissionOf(inviter) - commissionOf(member));
  for (let place = 1; place <= purchases; place++) {
    // Spreads purchases evenly, the newest first; the `+ 1` keeps them after the sign-up. With an
    // age of 10 days and 3 purchases they lie 2.5, 5 and 7.5 days back. Only the last is older
    // than 7 days and gets a settling time; the others keep 0.
    const time = now - Math.floor((age * place) / (purchases + 1));
    const settled = time < now - 7 * DAY ? now - 7 * DAY : 0;
    const money = round(between(5, 60, seed, place), 1);
    inviter.agent.rewards.push({id: world.nextId(), member, money, commission, kind, time, settled});
  }
  return member;
}

function addAgent(world: World, name: string, vip: number, rights: number): Account {
  const account = addPerson(world, name, {nickname: name[0].toUpperCase() + name.slice(1), vip});
  account.agent.rights = rights;
  return account;
}

export function settleAgents(world: World): void {
  const now = world.clock.seconds;
  const agent = addAgent(world, 'agent', 3, RIGHT.COMMISSION + RIGHT.UPGRADE);
  agent.agent.start = now - 24 * DAY;
  // The newest has bought nothing, the second often, and the third has the agent's own level.
  const team = Array.from({length: 45}, (_, place) =>
    addMember(world, agent, {
      name: `member${place + 1}`,
      nickname: `${NAMES[place % NAMES.length]}${place < NAMES.length ? '' : place + 1}`,
      vip: place === 2 ? 3 : place % 3,
      age: place === 0 ? HOUR : (18 + place) * DAY + HOUR,
      purchases: [0, 45][place] ?? 2 + (place % 4),
    }),
  );
  const chat = new Chat(world.nextId(), team[1], agent);
  const text = 'Could you raise my commission?';
  chat.messages.push({uuid: 'commission', author: team[1], text, time: now - HOUR, read: false, delivered: false});
  world.chats.push(chat);

  // The names differ, so the three members also get different amounts.
  for (const [name, rights] of [
    ['rates', RIGHT.COMMISSION],
    ['upgrades', RIGHT.UPGRADE],
    ['norights', 0],
  ] as const) {
    const member = {name: `${name}-member`, nickname: 'Jo', vip: 0, age: 10 * DAY, purchases: 3};
    addMember(world, addAgent(world, name, 2, rights), member);
  }
}
