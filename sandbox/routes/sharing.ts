/*
 * Lets accounts share bots, follow the shares of others and settle the commission for it. A share
 * ties a bot to its owner and terms; links open it, viewing it uses up its count, and publishing
 * sets a flag on it. Earnings run the other way, from a share to its followers' bots and their
 * closed orders, a part of which goes to the owner. Requests that change several bots or shares
 * check the whole list before the first change.
 */
import {listOf, numberOf, ok, pageOf, result, type Body, type MemberCall, type Routes} from '../api';
import {PAYMENT} from '../world/accounts';
import {hintOf, parametersOf} from '../world/botRecords';
import {STATE, type Bot} from '../world/bots';
import {RESULT} from '../world/codes';
import {followersOf} from '../world/following';
import {leastFunds, mostFunds} from '../world/funds';
import {money, round, sum} from '../world/numbers';
import {legsOf} from '../world/positions';
import {qualityOf} from '../world/quality';
import {SHARE, type Share, type ShareKind, type Terms} from '../world/shares';
import {isSpot} from '../world/strategy';
import type {World} from '../world/world';

const DAY = 86400;
const MOST_FOLLOWERS = 100;

/**
 * Keeps the first two characters and everything from the last at sign on, so the name grace shows
 * as gr***.
 */
const mask = (mail: string) => mail.replace(/^(.{2}).*(@.*)$/, '$1***$2');

/**
 * Followers whose bots have stopped no longer take up a place.
 */
const countFollowers = (world: World, bot: Bot) =>
  followersOf(world, bot).filter((follower) => follower.bot.stopped === 0).length;

/** How much of each coin it holds, on whatever side. */
function volumesOf(bot: Bot, {market}: World): Record<string, number> {
  const volumes: Record<string, number> = {};
  for (const {symbol, amount} of legsOf(bot, market)) {
    // Amounts are in money and are divided by the price: 200 at a price of 50 is 4 coins. Legs of
    // the same symbol add up, whichever side they are on.
    volumes[symbol] = round((volumes[symbol] ?? 0) + amount / market.price(symbol), 8);
  }
  return volumes;
}

/** A bot as others see it, with how it did over the last days. */
function sharedRecord({id, bot, owner, commission_rate, display, see_count}: Share, days: number, world: World) {
  const now = world.clock.seconds;
  const closed = bot.orders.filter(({direction, time}) => direction >= 2 && time >= now - days * DAY);
  // Stays in step with closed, one gain for each order in the same order, because the curve below
  // pairs the two by place.
  const gains = closed.map((order) => order.gains - order.exchange_fee);
  const {sumGains, roi, profitFactor, winPercent, maxDrawdownPercent} = qualityOf(gains, bot.invested);
  // The trend field is taken out here, so it doesn't reach the strategy that is sent.
  const {trend: _sentAsTrendStrategy, ...parameters} = parametersOf(bot) as Body;
  const price = bot.price();
  return {
    id: bot.id,
    shareStrategyID: id,
    strategy: {...parameters, followId: bot.id, playerID: owner.id, commission_rate, display},
    symbol: bot.symbol,
    strategyKind: bot.strategy.kind,
    side: bot.isShort ? 'short' : 'long',
    commission_rate,
    display,
    seeCount: see_count,
    createTime: bot.created,
    marketKind: 1,
    totalReturn: sumGains,
    immobilizeTotal: money(sumGains),
    roi,
    profitFactor,
    winPercent,
    maxDrawdown: maxDrawdownPercent,
    position: bot.cost,
    avaliable: money(bot.cost / bot.leverage),
    investmentToal: mostFunds(bot.strategy),
    investment: bot.invested,
    floatGains: bot.floating(),
    positions: volumesOf(bot, world),
    maxFollow: MOST_FOLLOWERS,
    countFollow: countFollowers(world, bot),
    price,
    minUsdt: leastFunds(bot.strategy, bot.exchange, world.market),
    curve: closed.map(({time}, place) => ({time, gains: money(gains[place])})),
    email: mask(owner.mail),
    nickName: owner.nickname,
    photo: owner.photo,
    isUrlPhoto: false,
    ownInvite: owner.ownInvite,
  };
}

/** What a follower's bot has brought the person it follows since then. */
function earnedFrom({orders, strategy}: Bot, since: number): {time: number; gains: number}[] {
  // The rate is read from the follower's own strategy, not from the share, whose terms may have
  // been edited since.
  const rate = numberOf(strategy.commission_rate);
  // Gains of 12 with a fee of 2 at a rate of 0.1 bring 1. Losses stay in as negative entries, so
  // that they can offset gains when totalled.
  return orders
    .filter(({direction, time}) => direction >= 2 && time >= since)
    .map(({time, gains, exchange_fee}) => ({time, gains: (gains - exchange_fee) * rate}));
}

/**
 * The floor applies to the sum and not to single entries: 5 and -3 give 2, while 5 and -8 give 0.
 */
const total = (entries: {gains: number}[]) => money(Math.max(0, sum(entries.map(({gains}) => gains))));
/**
 * A hint is worked out only for a bot that runs; in other states it is 0.
 */
const hintAndState = (bot: Bot) => ({hint: bot.state === STATE.RUNS ? hintOf(bot) : 0, state: bot.state});

/** A row of what the shared bots earn. */
function earningsRecord({id, bot, commission_rate, display, show_market}: Share, since: number, world: World) {
  // The row's gains add up totals already floored at zero for each follower, so one follower's
  // loss doesn't reduce what another brought.
  const followers = followersOf(world, bot);
  return {
    shareStrategyID: id,
    robotID: bot.id,
    symbol: bot.symbol,
    strategyKind: bot.strategy.kind,
    strategy: parametersOf(bot),
    commission_rate,
    display,
    countFollow: countFollowers(world, bot),
    maxFollow: MOST_FOLLOWERS,
    createTime: bot.created,
    showMarket: show_market,
    gains: money(sum(followers.map((follower) => total(earnedFrom(follower.bot, since))))),
    detailList: followers.map((follower) => ({
      inviteID: follower.user.ownInvite,
      gains: total(earnedFrom(follower.bot, since)),
      commission_rate: numberOf(follower.bot.strategy.commission_rate),
      ...hintAndState(follower.bot),
    })),
    ...hintAndState(bot),
  };
}

function earnings(body: Body, {world, account}: MemberCall) {
  const {assetKind, duration, pageNum, quantity, runKind, strategyKinds} = body;
  const now = world.clock.seconds;
  // Without a duration the last 90 days count.
  const since = now - numberOf(duration, 90) * DAY;
  const kinds = listOf(strategyKinds).map(Number);
  // An absent filter lets everything through. For runKind, 0 takes all bots, 1 the stopped ones
  // and any other number those still running.
  const shares = world.shares.all.filter(({owner, kind, bot}) => {
    const market = isSpot(bot.strategy.kind) ? 'spot' : 'futures';
    return (
      owner === account &&
      kind === SHARE.FOLLOW &&
      (!assetKind || assetKind === market) &&
      (numberOf(runKind) === 0 || (numberOf(runKind) === 1) === bot.stopped > 0) &&
      (kinds.length === 0 || kinds.includes(bot.strategy.kind))
    );
  });
  const followers = shares.flatMap(({bot}) => followersOf(world, bot));
  // Settling comes before any orders are read, so that whatever it books is seen by the curve, the
  // totals and the rows alike.
  for (const {user} of followers) user.settle(now);
  // The curve depends on this sort: a Map keeps the order of insertion, so days come out oldest
  // first.
  const entries = followers.flatMap(({bot}) => earnedFrom(bot, since)).sort((a, b) => a.time - b.time);
  const days = new Map<number, {gains: number}[]>();
  for (const entry of entries) {
    // Entries are grouped by the start of their UTC day: a time of 90000 belongs to 86400.
    const day = Math.floor(entry.time / DAY) * DAY;
    days.set(day, [...(days.get(day) ?? []), entry]);
  }
  const today = Math.floor(now / DAY) * DAY;
  // The list holds one page of shares, but the curve and both totals cover all the shares that
  // passed the filters.
  return ok({
    data: {
      list: pageOf(shares, pageNum, numberOf(quantity, 10)).map((share) => earningsRecord(share, since, world)),
      curve: [...days].map(([time, list]) => ({time, gains: total(list)})),
      totalGains: total(entries),
      todayGains: total(entries.filter(({time}) => time >= today)),
    },
  });
}

/**
 * Whatever isn't a package is treated as a share to follow, a missing type included.
 */
const kindOf = (type: unknown): ShareKind => (numberOf(type) === SHARE.PACKAGE ? SHARE.PACKAGE : SHARE.FOLLOW);

/** The terms that a body names; null when one of them makes no sense. */
function termsOf({commission_rate, display, see_count}: Body): Partial<Terms> | null {
  // The ranges are written as a negated condition so that NaN and text that isn't a number fail
  // too. Terms left out aren't wrong.
  const isWrong =
    (commission_rate !== undefined && !(commission_rate >= 0 && commission_rate <= 1)) ||
    (display !== undefined && display !== 1 && display !== 2) ||
    (see_count !== undefined && !(Number.isInteger(see_count) && see_count >= 0));
  if (isWrong) return null;
  // Undefined terms are dropped because the result is assigned onto a share, where they would wipe
  // out the values it has. A body that names no terms gives an empty object, which differs from
  // null.
  return Object.fromEntries(
    Object.entries({commission_rate, display, see_count}).filter(([, value]) => value !== undefined),
  );
}

function addLinks(routes: Routes): void {
  /** The account's own bots; none unless all of them are. */
  const owned = ({robotIDs}: Body, {account}: MemberCall) => {
    const wanted = listOf(robotIDs).map(Number);
    const bots = wanted.flatMap((id) => account.allBots.filter((bot) => bot.id === id));
    // One foreign or unknown id empties the whole list, and callers answer an empty list with
    // NO_SUCH_BOT.
    return bots.length === wanted.length ? bots : [];
  };

  routes.member('v1/follow', ({ids, duration}, {world, account}) => {
    // Ids without a share vanish here instead of failing the request.
    const found = listOf(ids).flatMap((id) => world.shares.byId(Number(id)) ?? []);
    // Only others use up the views of a link.
    const open = found.filter(({owner, see_count}) => owner === account || see_count > 0);
    // The views are counted down before the records are built, so a visitor who finds 3 left is
    // told 2.
    for (const share of open) {
      share.owner.settle(world.clock.seconds);
      if (share.owner !== account) share.see_count -= 1;
    }
    // The kind is taken from the found shares rather than the open ones, so it is still known when
    // the views have run out.
    return ok({
      data: open.map((share) => sharedRecord(share, numberOf(duration, 30), world)),
      share_kind: found[0]?.kind ?? SHARE.FOLLOW,
    });
  });

  routes.member('v1/follow/link', (body, call) => {
    const terms = termsOf(body);
    const bots = owned(body, call);
    if (bots.length === 0) return result(RESULT.NO_SUCH_BOT);
    const shares = bots.map((bot) => call.world.shares.of(bot, kindOf(body.type)));
    // The terms and all shares are checked before the first is changed, so a refused request
    // leaves every share as it was.
    if (!terms || shares.includes(undefined)) return result(RESULT.BAD_PARAMETER);
    for (const share of shares) Object.assign(share!, terms);
    return ok();
  });

  routes.member('v1/follow/link/qrcode', (body, call) => {
    const {world, account} = call;
    const terms = termsOf(body);
    const bots = owned(body, call);
    if (bots.length === 0) return result(RESULT.NO_SUCH_BOT);
    if (!terms) return result(RESULT.BAD_PARAMETER);
    // Shares are opened only after the terms proved valid. Unlike the route above, this one
    // doesn't need them to exist already.
    const shares = bots.map((bot) => world.shares.open(account, bot, kindOf(body.type), world.clock.seconds, terms));
    const data = shares.map(({id, bot, commission_rate, display, see_count, show_market}) => ({
      id: bot.id,
      URL: `share?ids=${id}`,
      charge: 0,
      show_market,
      see_count,
      commission_rate,
      display,
      min_usdt: leastFunds(bot.strategy, bot.exchange, world.market),
      usdt: numberOf(bot.strategy.usdt),
      usdt_limit: mostFunds(bot.strategy),
    }));
    // Besides a link for each bot there is one for the whole set: shares 4 and 7 give
    // share?ids=4,7. The common count of views is that of the first share.
    return ok({URL: `share?ids=${shares.map(({id}) => id).join(',')}`, data, see_count: shares[0].see_count});
  });

  routes.member('v1/follow/publish', (body, call) => {
    const {world, account} = call;
    const bots = owned(body, call);
    if (bots.length === 0) return result(RESULT.NO_SUCH_BOT);
    // No terms are passed here; publishing is just the flag on the share.
    for (const bot of bots) world.shares.open(account, bot, SHARE.FOLLOW, world.clock.seconds).show_market = 1;
    return ok();
  });
  routes.member('v1/follow/unPublish', ({ids}, {world, account}) => {
    const shares = listOf(ids).map((id) => world.shares.byId(Number(id)));
    // These ids name shares, not bots. An unknown one has no owner, so it fails the same test as
    // someone else's, and nothing is hidden unless all pass.
    if (shares.length === 0 || shares.some((share) => share?.owner !== account)) return result(RESULT.NO_SUCH_BOT);
    for (const share of shares) share!.show_market = 0;
    return ok();
  });
  routes.member('v1/follow/profit', earnings);
  // No screen asks for the market itself.
  for (const path of ['v1/follow/market', 'v1/follow/community/market']) routes.member(path, () => ok({data: []}));
}

export function addSharing(routes: Routes): void {
  addLinks(routes);

  // What the copied bot owes its leader; it is paid from the wallet.
  routes.member('v2/as/auth/robot/commission', ({id}, {world, account}) => {
    const bot = account.bots.find((entry) => entry.id === numberOf(id));
    return bot ? ok({pay: world.commissions.dueOf(bot)}) : result(RESULT.NO_SUCH_BOT);
  });
  routes.member('v1/follow/pay', ({id}, {world, account}) => {
    const bot = account.bots.find((entry) => entry.id === numberOf(id));
    if (!bot) return result(RESULT.NO_SUCH_BOT);
    // The amount is read once, so the check, the charge to the wallet and the payment record rest
    // on the same figure.
    const due = world.commissions.dueOf(bot);
    // A wallet that holds exactly the amount due is enough.
    if (due > account.wallet) return result(RESULT.WALLET_TOO_LOW);
    // The wallet is charged before the commission is marked as paid; both come after the last
    // check that can refuse.
    account.pay(due, PAYMENT.COMMISSION_PAID, world.clock.seconds);
    world.commissions.pay(bot);
    return ok();
  });
}
