import {familyOf} from '../families/families';
import type {Account} from './accounts';
import type {Bot} from './bots';
import {isTether} from './coins';
import type {Market} from './market';
import {money, sum} from './numbers';
import {CONVERGENCE} from './strategy';

/** What an account or one of its bots holds of one pair. */
interface Leg {
  symbol: string;
  isShort: boolean;
  leverage: number;
  amount: number;
  profit: number;
}

/** What a bot holds of each coin: as it says, or an equal share. On the futures market the coins are opposed. */
export function legsOf(bot: Bot, market: Market): Leg[] {
  const sides = bot.sides();
  if (sides.length === 0) return [];
  const {kind, symbols} = bot.strategy;
  const quantities = familyOf(kind).quantities?.(bot, market);
  const pair = kind === CONVERGENCE ? bot.legs() : [];
  return sides.flatMap(({isShort, volume, gains}) =>
    symbols.map((symbol, place) => ({
      symbol,
      isShort: !bot.spot && isShort === (place === 0),
      leverage: bot.leverage,
      amount: volume * (quantities ? quantities[place] * market.price(symbol) : bot.price() / symbols.length),
      profit: pair[place]?.gains ?? gains / symbols.length,
    })),
  );
}

/** The coins that no bot holds. */
const ownCoins = ({coins}: Account, market: Market): Leg[] =>
  [...coins]
    .filter(([, volume]) => volume > 0)
    .map(([coin, volume]) => {
      const amount = volume * market.price(coin);
      return {symbol: `${coin}USDT`, isShort: false, leverage: 1, amount, profit: 0};
    });

export const worthOfCoins = (account: Account, market: Market): number =>
  sum(ownCoins(account, market).map(({amount}) => amount));

/**
 * What the account holds on one market, as the exchange lists it: one row for each coin and side. Without `showAll`
 * only what is free for a new bot.
 */
export function positionsOf(account: Account, market: Market, future: boolean, showAll: boolean) {
  const groups = new Map<string, Leg[]>();
  const held = showAll || future ? account.bots.filter(({spot}) => spot !== future) : [];
  const legs = held.flatMap((bot) => legsOf(bot, market)).filter(({symbol}) => !isTether(symbol));
  for (const leg of future ? legs : [...legs, ...ownCoins(account, market)]) {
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
