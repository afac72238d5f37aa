import type {Account} from '../world/accounts';
import type {World} from '../world/world';

export const DEMO_PASSWORD = 'Demo1234!';
export const HOUR = 3600;
export const DAY = 86400;

/** Adds the account NAME@korvane.test. */
export function addPerson({accounts}: World, name: string, traits: Partial<Account> = {}): Account {
  return Object.assign(accounts.add(`${name}@korvane.test`, DEMO_PASSWORD), traits);
}

/** The same with a key of an exchange. */
export function addTrader(world: World, name: string, traits: Partial<Account>, api = 'binance'): Account {
  const account = addPerson(world, name, traits);
  const apikey = `${name}****************`;
  account.keys.push({id: world.nextId(), api, apikey, expire: world.clock.seconds + 300 * DAY, state: 1, kind: 0});
  return account;
}

/** The accounts that several features give their test data to. One that only a feature needs is added in its file. */
export function addCast(world: World) {
  const demo = addTrader(world, 'demo', {
    nickname: 'Demo',
    vip: 1,
    energyGranted: 100,
    deposit: {spot: 12000, futures: 8000},
  });
  demo.keys[0].apikey = 'k7Qe********************mV2x';
  addPerson(world, 'new', {nickname: 'Newcomer'});

  // One address for each answer that a sign-in can get.
  addPerson(world, 'twostep', {secondStep: 'mail'});
  addPerson(world, 'sentcode', {secondStep: 'sentCode'});
  addPerson(world, 'authenticator', {secondStep: 'authenticator'});
  addPerson(world, 'region', {secondStep: 'region'});
  addPerson(world, 'uninvited', {activated: 2});

  const funded = (nickname: string, spot: number) =>
    addTrader(world, nickname, {nickname, energyGranted: 500, deposit: {spot, futures: 2000}});
  return {
    demo,
    idle: funded('Idle', 2000),
    trader: funded('Trader', 8000),
    many: funded('Many', 102_000),
    follower: addTrader(world, 'follower', {nickname: 'Follower', deposit: {spot: 5000, futures: 3000}}),
  };
}

export type Cast = ReturnType<typeof addCast>;
