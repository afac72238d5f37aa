import type {Account} from './accounts';
import type {Bot} from './bots';
import type {Market} from './market';
import {money, sum} from './numbers';

/** What one bot holds of one pair. */
interface Leg {
  symbol: string;
  isShort: boolean;
  leverage: number;
  amount: number;
  profit: number;
}

/** A bot on several coins holds an equal share of each; on the futures market they are opposed. */
function legsOf(bot: Bot): Leg[] {
  if (bot.volume === 0) return [];
  const {symbols} = bot.strategy;
  return symbols.map((symbol, place) => ({
    symbol,
    isShort: !bot.spot && bot.isShort === (place === 0),
    leverage: bot.leverage,
    amount: (bot.volume * bot.price()) / symbols.length,
    profit: bot.floating() / symbols.length,
  }));
}

/** What the bots hold on one market, as the exchange lists it: one row for each coin and side. */
export function positionsOf(account: Account, market: Market, future: boolean) {
  const groups = new Map<string, Leg[]>();
  for (const leg of account.bots.filter(({spot}) => spot !== future).flatMap(legsOf)) {
    const key = `${leg.symbol} ${leg.isShort}`;
    groups.set(key, [...(groups.get(key) ?? []), leg]);
  }
  return [...groups.values()].map((legs) => {
    const [{symbol, isShort, leverage}] = legs;
    const amount = money(sum(legs.map((leg) => leg.amount)));
    const volume = Number((amount / market.price(symbol)).toPrecision(6));
    if (!future) return {symbol: symbol.replace(/USDT$/, ''), volume, amount};
    const profit = money(sum(legs.map((leg) => leg.profit)));
    return {symbol, side: isShort ? 'SHORT' : 'LONG', leverage, volume: isShort ? -volume : volume, amount, profit};
  });
}
