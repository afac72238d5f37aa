/** What shared bots cost on the user's exchange. The poster, the scanned list and the launch name the same amounts. */
import {add, div, mul} from '../../core/helpers/decimals';
import {ownExchange} from '../../core/helpers/userExchange';
import {NIM_APPMODEL} from '../../core/registry';
import {StrategyType} from '../../core/tables/enums';
import {UtilsManager} from '../../core/UtilsManager';
import {loadTickers} from '../../market/prices/priceRequests';
import type {VOStrategy} from '../../model/VOStrategy';
import {amountsFor, costOf, mostOf, type PricedCoin} from '../../bots/orderSize';
import type {Res_Data_V1_Follow} from '../market/records';
import {coinOfPair, convertedFor, scaleOf} from './symbols';

/** A shared bot as it would run on the user's exchange. */
export interface SharedOrder {
  order: VOStrategy;
  coins: PricedCoin[];
  /** All that the publisher's own bot may hold, in USDT. */
  size: number;
  /** All that the bot may hold after the smallest first order. */
  least: number;
}

export function sharedOrderOf(info: Res_Data_V1_Follow): SharedOrder {
  const order = convertedFor(info, ownExchange());
  const coins = coinsOf(info, order);
  const smallest = amountsFor(order, 0, coins);
  const least = smallest ? costOf(order, coins, smallest) : 0;
  return {order, coins, size: sizeOf(order), least: Math.max(info.minUsdt, least)};
}

/**
 * The coins have moved on since the bots were shared. Where the market doesn't tell a price, the last one stays. Gives
 * whether it has answered.
 */
export async function renewPrices(infos: readonly Res_Data_V1_Follow[]): Promise<boolean> {
  let hasCome = true;
  const failed = () => void (hasCome = false);
  // One market after the other: a question about prices takes the place of the one that is out. A launch needs both.
  for (const future of [false, true]) {
    const bots = infos.filter(({strategy}) => strategy.isSpot !== future);
    if (hasCome && bots.length > 0) await loadTickers({future}, () => bots.forEach(renewPrice), failed);
  }
  return hasCome;
}

function renewPrice(info: Res_Data_V1_Follow): void {
  const exchange = ownExchange();
  const {kind, isSpot, symbols} = convertedFor(info, exchange);
  const price = NIM_APPMODEL.MarketState.priceOf(symbols[0] ?? '', !isSpot);
  const isPair = kind === StrategyType.StrategyConvergenceDCA;
  if (price > 0 && !isPair) info.price = div(price, scaleOf(info.symbol, kind, exchange));
}

/** These records name one order as their total. */
const isCounted = ({isCTA, kind}: VOStrategy): boolean => isCTA || UtilsManager.ins.isNewCTA(kind);

/** Max Positions: all that a bot may hold, in USDT. */
export const sizeOf = (order: VOStrategy): number => (!isCounted(order) && order.USDTLimit) || mostOf(order);

/**
 * The coins that the bot would trade, with their prices. The publisher's first order stands in for the price of one
 * coin of a pair, where the market doesn't tell it.
 */
function coinsOf({symbol, strategy, price}: Res_Data_V1_Follow, order: VOStrategy): PricedCoin[] {
  const {kind, symbols, usdt, qtys} = order;
  if (kind !== StrategyType.StrategyConvergenceDCA) {
    const own = mul(price, scaleOf(symbol, strategy.kind, ownExchange()));
    return symbols.map((pair) => ({coin: coinOfPair(pair), price: own}));
  }
  return symbols.map((pair, place) => {
    const shared = qtys[place] ? div(usdt, mul(2, qtys[place])) : 0;
    return {coin: coinOfPair(pair), price: NIM_APPMODEL.MarketState.priceOf(pair, true) || shared};
  });
}

/** The least that starts all of these bots, in whole dollars. */
export const leastInvestment = (orders: readonly SharedOrder[]): number =>
  Math.ceil(orders.reduce((sum, {least}) => add(sum, least), 0));

/** What the bots come to if their publishers' amounts are kept, in whole dollars. */
export const fullInvestment = (orders: readonly SharedOrder[]): number =>
  Math.round(orders.reduce((sum, {size, least}) => add(sum, Math.max(size, least)), 0));
