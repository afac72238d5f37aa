import {familyOf, planOf} from '../families/families';
import {mayTurn, STATE, type Bot} from './bots';
import {isDelisted} from './coins';
import {leastFunds} from './funds';
import type {Market} from './market';
import {firstPositive, SIGNAL_BOTS} from './strategy';

const HINT = {WAITS: 0, FINE: 1, OVER_CEILING: 7, ALL_ORDERS: 9, UNDER_FLOOR: 12, COIN_DELISTED: 17};

/** The fields that only a bot on two coins fills. */
const NO_LEGS = {hc: 0, tc: 0, hg: 0, tg: 0, hu: 0, tu: 0};

export function hintOf(bot: Bot): number {
  const {low, high, together, outside} = planOf(bot.strategy);
  const isEmpty = bot.volume === 0;
  if (bot.strategy.symbols.some(isDelisted)) return HINT.COIN_DELISTED;
  if (bot.price() < low && (isEmpty || !together || outside)) return HINT.UNDER_FLOOR;
  if (high > 0 && bot.price() > high && (isEmpty || outside)) return HINT.OVER_CEILING;
  if (isEmpty) return HINT.WAITS;
  return bot.filled.length >= Number(bot.strategy.orderCount || Infinity) ? HINT.ALL_ORDERS : HINT.FINE;
}

/** A bot's parameters as the lists of bots carry them. */
export function parametersOf({strategy, exchange}: Bot) {
  const {kind, profit, threshold, interval, trend, trendStrategy = trend} = strategy;
  return {
    ...strategy,
    exchange,
    trendStrategy,
    // A funnel grid tells its interval as `profit` too.
    ...(kind === 5 && {profit: [threshold]}),
    // A classic grid is told its interval as `profit`; its page reads both.
    interval: kind === 2 ? firstPositive(profit, interval) : interval,
  };
}

/** Bots that may go either way tell the side of what they hold or held; a trend bot also the one that it will take. */
function tellsItsSide({strategy: {kind}, volume, heldAtEnd}: Bot): boolean {
  return mayTurn(kind) && (!SIGNAL_BOTS.has(kind) || volume > 0 || heldAtEnd.volume > 0);
}

/** Figures that running and stopped bots share. */
function figures(bot: Bot, market: Market) {
  const price = bot.price(bot.stopped || undefined);
  const parameters = parametersOf(bot);
  return {
    id: bot.id,
    symbol: bot.symbol,
    exchange: bot.exchange,
    state: bot.state,
    strategy: tellsItsSide(bot) ? {...parameters, side: Number(bot.isShort)} : parameters,
    volume: bot.volume,
    usdtTotal: bot.cost,
    gains: bot.floating(bot.stopped || undefined),
    count: bot.filled.length,
    i: bot.realised,
    m: Number(bot.invested.toFixed(4)),
    c: price,
    createTime: bot.created,
    positions: [],
    firstPositions: [],
    ...familyOf(bot.strategy.kind).figures?.(bot, market),
  };
}

export function runningRecord(bot: Bot, market: Market) {
  const shared = figures(bot, market);
  const {symbols, AIProfit = 0, AIMargin = 0} = bot.strategy;
  const last = bot.orders.at(-1);
  const {margin} = bot;
  return {
    ...NO_LEGS,
    pcs: bot.filled,
    ...shared,
    sid: bot.id,
    gains_percent: margin > 0 ? Number((shared.gains / margin).toFixed(6)) : 0,
    AIProfit,
    AIMargin,
    hint: bot.state === STATE.RUNS ? hintOf(bot) : 0,
    P: market.day(symbols[0] ?? '').change,
    v: last?.quantity ?? 0,
    t: last?.price ?? 0,
    antiSlump: firstPositive(bot.strategy.antiSlump) || -1,
    tpcs: [],
  };
}

export function stoppedRecord(bot: Bot, market: Market) {
  return {
    ...figures(bot, market),
    strategyKind: bot.strategy.kind,
    minUsdt: leastFunds(bot.strategy, bot.exchange, market),
    stopTime: bot.stopped,
    ...bot.heldAtEnd,
  };
}
