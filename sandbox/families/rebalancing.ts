import type {Bot} from '../world/bots';
import {isDelisted, isTether} from '../world/coins';
import type {Market} from '../world/market';
import {round, sum} from '../world/numbers';
import {firstPositive, type Strategy} from '../world/strategy';
import {numbersIn, type Family} from './family';

/** What one of each quantity is worth together. */
const worthOf = (coins: Record<string, number>, market: Market, second?: number) =>
  sum(Object.entries(coins).map(([symbol, quantity]) => quantity * market.price(symbol, second)));

/** The quantities that an amount buys by the target weights. */
function boughtFor(worth: number, {symbols, margin}: Strategy, market: Market, second: number) {
  const weights = numbersIn(margin);
  const all = sum(weights);
  return Object.fromEntries(
    symbols.map((symbol, place) => [symbol, (worth * weights[place]) / all / market.price(symbol, second)]),
  );
}

/** One unit of a new basket is worth 1 USDT: bought by the weights, or made of the coins that were handed over. */
function firstContent({strategy, created}: Bot, market: Market): Record<string, number> {
  const volumes = numbersIn(strategy.volumes);
  if (volumes.length === 0) return boughtFor(1, strategy, market, created);
  const taken = Object.fromEntries(strategy.symbols.map((symbol, place) => [symbol, volumes[place]]));
  const worth = worthOf(taken, market, created);
  return Object.fromEntries(Object.entries(taken).map(([symbol, volume]) => [symbol, volume / worth]));
}

function contentsOf(bot: Bot, market: Market) {
  if (bot.contents.length === 0) bot.contents.push({time: bot.created, coins: firstContent(bot, market), units: 0});
  return bot.contents;
}

function coinsAt(bot: Bot, market: Market, second = Infinity): Record<string, number> {
  const contents = contentsOf(bot, market);
  return (contents.findLast(({time}) => time <= second) ?? contents[0]).coins;
}

/** Trades back to the target weights, or over to other coins. */
function restore(bot: Bot, market: Market, second: number): void {
  const before = coinsAt(bot, market);
  const coins = boughtFor(worthOf(before, market, second), bot.strategy, market, second);
  const units = bot.volume;
  const moved = [...new Set([...Object.keys(before), ...Object.keys(coins)])]
    .filter((symbol) => !isTether(symbol))
    .map((symbol) => ({symbol, quantity: units * ((coins[symbol] ?? 0) - (before[symbol] ?? 0))}));
  bot.exchangeCoins(moved, second);
  bot.contents.push({time: second, coins, units});
}

const holding = (s: string, v: number, price: number) => ({s, v: round(v, 8), q: v * price});

function withShares(holdings: ReturnType<typeof holding>[]) {
  const total = sum(holdings.map(({q}) => q));
  return holdings.map((each) => ({...each, r: total > 0 ? round((each.q / total) * 100) : 0}));
}

/** Two to ten coins held at target weights. Its price is that of a unit, which begins at 1. */
export const rebalancing: Family = {
  takesTether: true,
  makesSense({symbols, margin, threshold, USDTLimit, volumes}) {
    const weights = numbersIn(margin);
    const isFunded = firstPositive(USDTLimit) > 0 || numbersIn(volumes).length === symbols.length;
    return (
      symbols.length >= 2 &&
      symbols.length <= 10 &&
      new Set(symbols).size === symbols.length &&
      weights.length === symbols.length &&
      weights.every((weight) => weight > 0) &&
      Math.abs(sum(weights) - 100) < 1 &&
      firstPositive(threshold) > 0 &&
      isFunded
    );
  },
  // Coins that are handed over are the bot's funds.
  completed({symbols, volumes}, _price, market, second) {
    const taken = numbersIn(volumes).map((volume, place) => volume * market.price(symbols[place], second));
    return taken.length > 0 ? {USDTLimit: round(sum(taken))} : {};
  },
  plan: ({USDTLimit}) => ({
    amount: () => firstPositive(USDTLimit, 100),
    step: () => 1,
    target: () => Infinity,
    stop: 0,
    rebound: 0,
    pullback: 0,
    lots: 1,
    atStart: 1,
    together: true,
    low: 0,
    high: 0,
  }),
  price: (bot, market, second) => worthOf(coinsAt(bot, market, second), market, second),
  quantities(bot, market, second) {
    const coins = coinsAt(bot, market, second);
    return bot.strategy.symbols.map((symbol) => coins[symbol] ?? 0);
  },
  keep(bot, market, second) {
    if (bot.strategy.symbols.some(isDelisted)) return;
    const coins = coinsAt(bot, market, second);
    const worth = worthOf(coins, market, second);
    const weights = numbersIn(bot.strategy.margin);
    // Rounded weights add up to a little more or less than 100.
    const all = sum(weights);
    const drift = bot.strategy.symbols.map((symbol, place) => {
      const share = (coins[symbol] * market.price(symbol, second)) / worth;
      return Math.abs(share - weights[place] / all) * 100;
    });
    if (Math.max(...drift) > firstPositive(bot.strategy.threshold)) restore(bot, market, second);
  },
  updated(bot, before, market, second) {
    if (bot.volume === 0) return;
    const more = firstPositive(bot.strategy.USDTLimit) - firstPositive(before.USDTLimit);
    if (more !== 0) bot.adjust(Math.max(more / bot.price(second), -bot.volume * 0.99), second, 0);
    restore(bot, market, second);
  },
  figures(bot, market) {
    if (bot.orders.length === 0) return {positions: [], firstPositions: []};
    const {symbols} = bot.strategy;
    const contents = contentsOf(bot, market);
    const second = bot.stopped || undefined;
    const now = coinsAt(bot, market, second);
    // A coin that an update brought counts from then on.
    const first = symbols.map((symbol) => {
      const {coins, units, time} = contents.find((content) => symbol in content.coins) ?? contents[0];
      const held = (units || bot.orders[0].quantity) * (coins[symbol] ?? 0);
      return holding(symbol, held, market.price(symbol, time));
    });
    // What it began with is told also once the coins are sold.
    const present = (bot.volume > 0 ? symbols : []).map((symbol) =>
      holding(symbol, bot.volume * (now[symbol] ?? 0), market.price(symbol, second)),
    );
    return {positions: withShares(present), firstPositions: withShares(first)};
  },
};
