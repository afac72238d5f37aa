import type {Account} from './accounts';
import {money, sum} from './numbers';

const DAY = 86400;

/**
 * Realised gains day by day, newest first, with the totals of the running bots. The days are the device's, each
 * stamped with the UTC midnight of its date, and the first one is whole, whenever `from` lies in it.
 */
export function profitOf(account: Account, now: number, minutesBehindUtc: number, from: number) {
  const dayOf = (time: number) => Math.floor((time - minutesBehindUtc * 60) / DAY);
  const days = new Map([[dayOf(now), {spot: 0, future: 0}]]);
  for (const bot of account.allBots) {
    for (const {time, gains, exchange_fee} of bot.orders) {
      if (dayOf(time) < dayOf(from)) continue;
      const day = days.get(dayOf(time)) ?? {spot: 0, future: 0};
      day[bot.spot ? 'spot' : 'future'] += gains - exchange_fee;
      days.set(dayOf(time), day);
    }
  }
  const data = [...days]
    .sort(([one], [other]) => other - one)
    .map(([day, {spot, future}]) => ({spot: money(spot), future: money(future), time: day * DAY}));
  const totals = (spot: boolean) => {
    const bots = account.bots.filter((bot) => bot.spot === spot);
    const immobilize = sum(bots.map(({realised}) => realised));
    const floating = sum(bots.map((bot) => bot.floating()));
    return {
      usdt: money(sum(bots.map(({cost}) => cost))),
      immobilize: money(immobilize),
      floating: money(floating),
      profit: money(immobilize + floating),
    };
  };
  const [spot, future] = [totals(true), totals(false)];
  return {
    data,
    total: {
      spot: money(sum(data.map((day) => day.spot))),
      future: money(sum(data.map((day) => day.future))),
      time: now,
    },
    totalSpotProfit: spot.profit,
    totalSpotUsdt: spot.usdt,
    totalSpotImmobilize: spot.immobilize,
    totalSpotFloating: spot.floating,
    totalFutureProfit: future.profit,
    totalFutureUsdt: future.usdt,
    totalFutureImmobilize: future.immobilize,
    totalFutureFloating: future.floating,
  };
}
