import {SMALLEST_ORDER, tradesWholeSteps} from '../families/amounts';
import {familyOf, planOf} from '../families/families';
import type {Account} from './accounts';
import {Bot, STATE} from './bots';
import {RESULT} from './codes';
import {coinOf, EXCHANGE_CODES, holdsBothSides, isInMarket, isTether, listedCoin, type ExchangeId} from './coins';
import {legsOf} from './positions';
import {SHARE} from './shares';
import {at, CYCLE, isSpot, SIGNAL_BOTS, type Strategy} from './strategy';
import type {World} from './world';

const NOT_SUPPORTED = 1002;

/** Amounts that a record without a value carries as null. */
const AMOUNTS = ['usdt', 'qty', 'orderCount', 'USDTLimit', 'interval', 'threshold'];

/** Whether a bot of the kind can trade the pair there. One of the past may have begun with a coin that is gone today. */
export function isTradable(symbol: string, {kind}: Strategy, exchange: string, wasListed = false): boolean {
  if (isTether(symbol)) return familyOf(kind).takesTether === true;
  const isFuture = !isSpot(kind);
  const old = wasListed ? coinOf(symbol) : undefined;
  return (old !== undefined && isInMarket(old, isFuture)) || listedCoin(symbol, exchange, isFuture) !== undefined;
}

/** Whether all that names a market means that of the bot's kind, on the exchange of its owner. */
function isAtHome(account: Account, {kind, exchange, assets = []}: Strategy & {assets?: {exName?: string}[]}): boolean {
  const market = EXCHANGE_CODES[account.exchange as ExchangeId] + (isSpot(kind) ? 's' : 'f');
  return (!exchange || exchange === account.exchange) && assets.every(({exName}) => !exName || exName === market);
}

function checked(account: Account, strategy: Strategy, price: number, wasListed: boolean): number {
  if (!account.exchange) return RESULT.NO_KEY;
  if (!account.keyWorks) return RESULT.KEY_INVALID;
  if (!isAtHome(account, strategy)) return RESULT.BAD_PARAMETER;
  if (strategy.symbols.length === 0 || AMOUNTS.some((field) => strategy[field] === null)) return RESULT.BAD_PARAMETER;
  if (!strategy.symbols.every((symbol) => isTradable(symbol, strategy, account.exchange, wasListed))) {
    return NOT_SUPPORTED;
  }
  const makesSense =
    familyOf(strategy.kind).makesSense(strategy) &&
    tradesWholeSteps(strategy, account.exchange) &&
    (holdsBothSides(account.exchange) || !takesBothSides(strategy));
  if (!makesSense) return RESULT.BAD_PARAMETER;
  if (isSpot(strategy.kind) && planOf(strategy).amount(0, price) < SMALLEST_ORDER) return RESULT.AMOUNT_TOO_SMALL;
  const isTwin = account.refusesTwins ? sameTrade : sameSignals;
  return account.bots.some(({strategy: other}) => isTwin(other, strategy)) ? RESULT.DUPLICATE_BOT : RESULT.OK;
}

/** The bots that follow the market hold one side at a time, whatever their `side` says. */
const takesBothSides = ({kind, side}: Strategy) =>
  !isSpot(kind) && !SIGNAL_BOTS.has(kind) && !familyOf(kind).side && Number(side) === 2;

/** Two signal bots on the same conditions would place every order twice. */
function sameSignals(one: Strategy, other: Strategy): boolean {
  if (!SIGNAL_BOTS.has(one.kind)) return false;
  const trait = ({kind, symbols, op}: Strategy) => JSON.stringify([kind, symbols, op]);
  return trait(one) === trait(other);
}

/** Two bots of a kind on the same first coin, for futures that keep to a side also on the same one. */
function sameTrade(one: Strategy, other: Strategy): boolean {
  const hasSide = !isSpot(one.kind) && !SIGNAL_BOTS.has(one.kind) && !familyOf(one.kind).side;
  const trait = ({kind, symbols, side}: Strategy) => [kind, symbols[0], (hasSide && Number(side)) || 0].join();
  return trait(one) === trait(other);
}

/**
 * A follower takes the terms under which its leader's bot is shared, whatever its own record says. Those that the
 * account once agreed to hold on for a bot that is shared no more.
 */
function followerTerms({shares}: World, account: Account, {followId}: Record<string, unknown>) {
  const leader = Number(followId);
  if (!(leader > 0)) return undefined;
  const share = shares.all.find(({bot, kind}) => bot.id === leader && kind === SHARE.FOLLOW);
  const terms = share ?? account.allBots.find(({strategy}) => Number(strategy.followId) === leader)?.strategy;
  return terms && {commission_rate: terms.commission_rate, display: terms.display};
}

/** Starts a bot with the parameters that the app sent; answers a result code. */
export function launch(
  world: World,
  account: Account,
  record: Record<string, unknown>,
  symbols: string[],
  created = world.clock.seconds,
): number {
  const {_className, ids: _ids, ...fields} = record;
  const strategy: Strategy = {
    ...fields,
    ...followerTerms(world, account, fields),
    kind: Number(record.kind) || 0,
    state: Number(record.state) || CYCLE,
    symbols: [...symbols],
  };
  const price = world.market.price(symbols[0] ?? '', created);
  const code = checked(account, strategy, price, created < world.clock.seconds);
  if (code !== RESULT.OK) return code;
  if (Array.isArray(strategy.volumes) && strategy.volumes.length > 0 && !handOver(world, account, strategy)) {
    return RESULT.BAD_PARAMETER;
  }
  Object.assign(strategy, familyOf(strategy.kind).completed?.(strategy, price, world.market, created));
  const fee = (isSpot(strategy.kind) ? account.fees.spot : account.fees.futures) / 100;
  const bot = new Bot(world, account.exchange, strategy, created, fee);
  account.bots.push(bot);
  bot.advance(created);
  return RESULT.OK;
}

/** Takes the coins that a bot is launched with out of the account's own. False when it has fewer. */
function handOver({market}: World, account: Account, {symbols, volumes}: Strategy): boolean {
  const taken = symbols.map((symbol, place) => ({coin: symbol.replace('USDT', ''), volume: at(volumes, place, 0)}));
  // The list of positions rounds.
  if (taken.some(({coin, volume}) => volume > (account.coins.get(coin) ?? 0) * 1.00001)) return false;
  for (const {coin, volume} of taken) {
    account.coins.set(coin, Math.max(0, account.coins.get(coin)! - volume));
    // What a bot holds counts as bought from the free USDT.
    account.deposit.spot += volume * market.price(coin);
  }
  return true;
}

/** Stops a bot; its coins are sold unless the person keeps them. */
export function stopBot(world: World, account: Account, bot: Bot, keepCoins: boolean): void {
  if (keepCoins && bot.spot) {
    account.deposit.spot -= bot.cost;
    for (const {symbol, amount} of legsOf(bot, world.market)) {
      const coin = symbol.replace('USDT', '');
      if (isTether(coin)) account.deposit.spot += amount;
      else account.coins.set(coin, (account.coins.get(coin) ?? 0) + amount / world.market.price(symbol));
    }
  }
  bot.stop(world.clock.seconds, STATE.MANUAL, keepCoins);
  account.retire(bot);
}
