import {quantityWithin} from '../families/amounts';
import {familyOf, planOf} from '../families/families';
import {numberIn, numbersIn, type Values} from '../families/family';
import type {Account} from './accounts';
import type {Bot} from './bots';
import {round, sum} from './numbers';
import {SIGNAL_BOTS, type Strategy} from './strategy';
import type {World} from './world';

/** What each person sets for his own bot, also where it follows another: money, side, limits, and the terms. */
const OWN = new Set([
  ...['usdt', 'qty', 'qtys', 'USDTLimit', 'firstUSDT', 'volumes', 'leverage', 'side'],
  ...['gainLimit', 'gainPrice', 'gainPrice2', 'lostLimit', 'lostPrice', 'lostPrice2', 'firstLoss'],
  ...['id', 'exchange', 'playerID', 'followId', 'followUpdate', 'followClose', 'display', 'commission_rate'],
  // Coins can be named otherwise elsewhere. The conditions of signal bots are compared one by one.
  ...['assets', 'op'],
]);

/** The bots that copy this one, with their users. */
export const followersOf = ({accounts}: World, {id}: Bot): {user: Account; bot: Bot}[] =>
  accounts.all.flatMap((user) =>
    user.allBots.filter(({strategy}) => Number(strategy.followId) === id).map((bot) => ({user, bot})),
  );

/** Those that still run, and have agreed to this. A signal bot keeps its terms among its conditions. */
function running(world: World, leader: Bot, agreed: 'followUpdate' | 'followClose') {
  const followers = followersOf(world, leader);
  for (const user of new Set(followers.map(({user}) => user))) user.settle(world.clock.seconds);
  return followers.filter(({bot: {stopped, strategy}}) => {
    const terms = SIGNAL_BOTS.has(strategy.kind) ? (strategy.op as Values) : strategy;
    return stopped === 0 && terms[agreed] !== false;
  });
}

const changesOf = (before: Values, after: Values): Values =>
  Object.fromEntries(
    Object.entries(after).filter(([key, now]) => !OWN.has(key) && JSON.stringify(now) !== JSON.stringify(before[key])),
  );

/** Floor and ceiling, as the follower's exchange states them: futures quote some coins by the thousand, but not everywhere. */
function pricesFor(follower: Strategy, leader: Strategy, changes: Values, {market}: World): Values {
  const ratio = market.price(follower.symbols[0]) / market.price(leader.symbols[0]);
  const scale = 10 ** Math.round(Math.log10(ratio));
  const changed = ['low', 'high'].filter((key) => changes[key] !== undefined);
  return Object.fromEntries(changed.map((key) => [key, Number((numberIn(changes, key) * scale).toPrecision(12))]));
}

/** All orders together, in USDT. */
function totalOf(strategy: Strategy, price: number): number {
  const {lots, amount} = planOf(strategy);
  return sum(Array.from({length: lots}, (_, place) => amount(place, price)));
}

/** The size of an order with which a bot holds no more and no less than before, though it places others now. */
function resized(before: Strategy, after: Strategy, exchange: string, {market}: World): Values {
  const {kind, symbols, qty, qtys, usdt, USDTLimit} = before;
  const price = market.price(symbols[0]);
  const share = totalOf(before, price) / totalOf(after, price);
  if (Math.abs(share - 1) < 1e-6) return {};
  const steps = (quantity: number, place = 0) => {
    const quote = {kind, exchange, symbols: symbols.slice(place), price: market.price(symbols[place])};
    return quantity > 0 ? quantityWithin(quantity * share * quote.price, quote) : quantity;
  };
  const amount = round(Number(usdt) * share);
  // Some trend bots name a single order as their total.
  const isSingle = USDTLimit === usdt;
  return {
    usdt: amount,
    ...(isSingle && {USDTLimit: amount}),
    ...(qty !== undefined && {qty: steps(Number(qty))}),
    ...(qtys !== undefined && {qtys: numbersIn(qtys).map(steps)}),
  };
}

/** What a leader has changed of his bot holds for those who follow his changes. Their money stays what it was. */
export function passOn(world: World, leader: Bot, before: Strategy): void {
  const isSignal = SIGNAL_BOTS.has(before.kind);
  const changes = changesOf(before, leader.strategy);
  const conditions = isSignal ? changesOf(before.op as Values, leader.strategy.op as Values) : {};
  if (Object.keys({...changes, ...conditions}).length === 0) return;
  for (const {bot} of running(world, leader, 'followUpdate')) {
    const own = {...bot.strategy};
    const next = {...own, ...changes, ...pricesFor(own, leader.strategy, changes, world)};
    const size = resized(own, next, bot.exchange, world);
    Object.assign(next, size, isSignal && {op: {...(own.op as Values), ...conditions, ...size}});
    // Where not even one step of the coin fits into an order, the bot would hold more than its person gave it.
    const price = world.market.price(own.symbols[0]);
    if (!familyOf(next.kind).makesSense(next) || totalOf(next, price) > totalOf(own, price) * 1.01) continue;
    Object.assign(bot.strategy, next);
    familyOf(next.kind).updated?.(bot, own, world.market, world.clock.seconds);
  }
}

/** A signal bot's followers open as much of their own orders as it does, or close as much of what they hold. */
export function passPositionOn(world: World, leader: Bot, share: number, side?: number): void {
  if (!SIGNAL_BOTS.has(leader.strategy.kind)) return;
  for (const {bot} of running(world, leader, 'followUpdate')) {
    const volume = share * (share > 0 ? numberIn(bot.strategy, 'qty') : bot.volume);
    if (volume !== 0) bot.adjust(volume, world.clock.seconds, side);
  }
}

/** The followers of a bot that its leader has stopped, apart from those who wanted to go on alone. */
export const endingWith = (world: World, leader: Bot) => running(world, leader, 'followClose');
