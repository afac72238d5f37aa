/*
 * Serves the trading and fee logs of an account, and its settings for exchange fees and fund
 * shares. Both logs run through the same filter over the orders of all its bots, and cut a page
 * only after that. Totals are therefore taken from every order that the filter leaves. Orders on
 * several coins are split into legs just for the page shown, with prices from the time of the
 * order.
 */
import {numberOf, ok, pageOf, result, type Body, type Routes} from '../api';
import type {Account} from '../world/accounts';
import {RESULT} from '../world/codes';
import {isTether} from '../world/coins';
import type {Market} from '../world/market';
import type {Order} from '../world/orders';
import {isSpot, REBALANCING} from '../world/strategy';

/**
 * Rounding to four decimals removes the small errors that adding fractions leaves.
 */
const sum = (numbers: number[]) => Number(numbers.reduce((total, value) => total + value, 0).toFixed(4));

/** The orders that a filter leaves, newest first. An absent or empty text filter leaves all; an empty list, none. */
function ordersOf(
  account: Account,
  {exchange, symbol, startTime, endTime, strategyKindIDs, direction, strategy, futures}: Body,
) {
  // Null means no filter, while an empty array stays a filter that nothing passes.
  const kinds = Array.isArray(strategyKindIDs) ? strategyKindIDs.map(Number) : null;
  const directions = Array.isArray(direction) ? direction.map(Number) : null;
  // Orders made at the same time are put in falling order of id, so that pages don't depend on the
  // order of the bots.
  return account.allBots
    .flatMap((bot) => bot.orders)
    .filter((order) => !exchange || order.exchange === exchange)
    .filter((order) => !symbol || order.symbol.split('/').includes(symbol))
    .filter((order) => order.time >= numberOf(startTime) && order.time <= numberOf(endTime, Infinity))
    .filter((order) => !kinds || kinds.includes(order.strategy_kind_id))
    .filter((order) => !directions || directions.includes(order.direction))
    .filter((order) => !strategy || order.strategy === Number(strategy))
    .filter((order) => !futures || (futures === 'spot') === isSpot(order.strategy_kind_id))
    .sort((one, other) => other.time - one.time || other.id - one.id);
}

const REBALANCING_BUY = 14;
const REBALANCING_SELL = 15;

/** Each coin of a basket by its own quantity; the gains go by its part in the order. */
function withBasketLegs({legs = [], ...order}: Order, market: Market) {
  // The tether leg is the other side of the trades and gets no line of its own.
  const traded = legs.filter(({symbol}) => !isTether(symbol));
  // The worth of each leg at the time of the order sets its part of the gains and fee. Legs worth
  // 300 and 100 take 0.75 and 0.25, so gains of 8 become 6 and 2.
  const moved = traded.map(({symbol, quantity}) => Math.abs(quantity) * market.price(symbol, order.time));
  const list = traded.map(({symbol, quantity}, place) => {
    const price = market.price(symbol, order.time);
    // With direction 0 a positive quantity is bought and a negative one sold. With any other
    // direction the signs are turned round: a quantity of -2 is then bought.
    const isBought = (order.direction === 0) === quantity > 0;
    const share = moved[place] / sum(moved);
    return {
      ...order,
      symbol,
      price,
      org_price: price,
      quantity: Number(Math.abs(quantity).toPrecision(6)),
      org_quantity: Number(Math.abs(quantity).toPrecision(6)),
      gains: order.gains * share,
      exchange_fee: order.exchange_fee * share,
      direction: isBought ? 0 : 2,
      kind: isBought ? REBALANCING_BUY : REBALANCING_SELL,
    };
  });
  return {...order, list};
}

/** A bot on several coins places an order for each, which the log lists as one group. A pair's legs are opposed. */
function withLegs(order: Order, market: Market) {
  const symbols = order.symbol.split('/');
  if (symbols.length === 1) return order;
  const share = (value: number) => Number((value / symbols.length).toPrecision(6));
  // Baskets take their own path, because their legs are matched by symbol and may go either way,
  // whereas the legs below are matched by place.
  if (order.strategy_kind_id === REBALANCING) return withBasketLegs(order, market);
  const list = symbols.map((symbol, place) => {
    const price = market.price(symbol, order.time);
    // The legs must stand in the same order as the symbols in the order's name, and there must be
    // one for each.
    const {quantity, gains = 0} = order.legs![place];
    const leg = {
      ...order,
      symbol,
      price,
      org_price: price,
      quantity,
      org_quantity: quantity,
      gains,
      exchange_fee: share(order.exchange_fee),
    };
    // The kinds and directions of a long order and of its short twin are neighbours.
    const turn = place === 0 ? 0 : 1 - 2 * (order.direction % 2);
    // The first leg keeps the order's kind and direction; later ones take the neighbour's. An even
    // direction turns by 1 and an odd one by -1, so 0 becomes 1, 3 becomes 2, and the kind moves
    // by the same step.
    return {...leg, kind: order.kind + turn, direction: order.direction + turn};
  });
  return {...order, list};
}

export function addTrades(routes: Routes): void {
  routes.member('v1/tradingLog', (body, {world, account}) => {
    const orders = ordersOf(account, body);
    const data = pageOf(orders, body.pageNum).map((order) => withLegs(order, world.market));
    // The pnl is net of exchange fees and, like the count, covers the whole selection, so it stays
    // the same from page to page.
    return ok({data, count: orders.length, pnl: sum(orders.map(({gains, exchange_fee}) => gains - exchange_fee))});
  });

  routes.member('v1/feeLog', (body, {account}) => {
    // Orders without a fee are dropped before paging, so the count and the energy agree with the
    // rows.
    const orders = ordersOf(account, body).filter(({fee}) => fee > 0);
    return ok({data: pageOf(orders, body.pageNum), count: orders.length, energy: sum(orders.map(({fee}) => fee))});
  });

  routes.member('v2/t/a/robot/exFeeRate', (_body, {account}) =>
    ok({exSpotRate: account.fees.spot, exFutureRate: account.fees.futures}),
  );
  routes.member('v2/t/a/robot/setExFeeRate', ({spot, exRate}, {account}) => {
    // Only the numbers 0 and 1 pass; true or a text would be refused. The value also picks the
    // upper limit below, 0.1 for spot and 0.2 for futures.
    if (spot !== 0 && spot !== 1) return result(RESULT.BAD_PARAMETER);
    // In percent: a fraction lies below every rate that an exchange takes.
    if (typeof exRate !== 'number' || exRate < 0.01 || exRate > (spot ? 0.1 : 0.2)) return result(20201);
    account.fees[spot ? 'spot' : 'futures'] = exRate;
    return ok();
  });

  routes.member('v1/fund', (_body, {account}) => ok({spot: account.shares.spot, future: account.shares.futures}));
  routes.member('v1/shareFund', ({share, spot}, {account}) => {
    account.shares[spot ? 'spot' : 'futures'] = numberOf(share);
    return ok();
  });
}
