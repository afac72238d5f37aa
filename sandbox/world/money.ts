/*
 * Adds up an account's money from its deposits and its bots, split into spot and futures. Nothing
 * is stored: both functions read the bots afresh on each call. Holdings and floating gains come
 * from `account.bots`, earnings and daily gains from `account.allBots`, so the two sorts of
 * figures can cover different bots. `assetsOf` rounds only its results, while the totals over the
 * days in `profitOf` add up figures that are already rounded.
 */
import type {Account} from './accounts';
import type {Bot} from './bots';

const sum = (numbers: number[]) => numbers.reduce((total, value) => total + value, 0);
/**
 * Keeps four decimals, not two: 1.23456 becomes 1.2346.
 */
const cents = (value: number) => Number(value.toFixed(4));

/** The exchange account: what came in, what the bots earned, what they hold. */
export function assetsOf(account: Account) {
  const of = (spot: boolean, bots: Bot[]) => bots.filter((bot) => bot.spot === spot);
  const earned = (spot: boolean) => sum(of(spot, account.allBots).map(({realised}) => realised));
  const spotHeld = sum(of(true, account.bots).map(({cost}) => cost));
  const futures = of(false, account.bots);
  const long = sum(futures.filter(({isShort}) => !isShort).map(({cost}) => cost));
  const short = sum(futures.filter(({isShort}) => isShort).map(({cost}) => cost));
  // A position that cost 500 at leverage 5 ties up 100 of the margin.
  const margin = sum(futures.map(({cost, leverage}) => cost / leverage));
  const marginBalance = account.deposit.futures + earned(false);
  // `handOver` in launch.ts raises the spot deposit by the value of the coins that a bot starts
  // with, because what bots hold is taken off here. With 12000 deposited, 50 earned and 2000 held,
  // 10050 is left.
  const usdt = Math.max(0, account.deposit.spot + earned(true) - spotHeld);
  return {
    balance: cents(usdt),
    balanceLock: 0,
    usdt: cents(usdt),
    marginBalance: cents(marginBalance),
    available: cents(Math.max(0, marginBalance - margin)),
    totalUnrealized: cents(sum(futures.map((bot) => bot.floating()))),
    spotBuyed: cents(spotHeld),
    spotTotal: cents(usdt + sum(of(true, account.bots).map((bot) => bot.cost + bot.floating()))),
    futureBuyed: cents(long + short),
    futureTotal: cents(marginBalance),
    futuresLongBuyed: cents(long),
    futuresShortBuyed: cents(short),
    cny: 0,
  };
}

const DAY = 86400;

/** Realised gains day by day, newest first, with the totals of the running bots. */
export function profitOf(account: Account, now: number, minutesBehindUtc: number, from: number) {
  // With -120 minutes, two hours ahead of UTC, 23:00 UTC on day 0 counts as day 1, and
  // `startOf(1)` gives 79200, which is 22:00 UTC or local midnight.
  const dayOf = (time: number) => Math.floor((time - minutesBehindUtc * 60) / DAY);
  const startOf = (day: number) => day * DAY + minutesBehindUtc * 60;
  // Today is there from the start, so `data` has a row even without orders.
  const days = new Map([[dayOf(now), {spot: 0, future: 0}]]);
  for (const bot of account.allBots) {
    for (const {time, gains, exchange_fee} of bot.orders) {
      if (time < from) continue;
      const day = days.get(dayOf(time)) ?? {spot: 0, future: 0};
      // The order's own `fee` is energy, not USDT, and stays out of the gains.
      day[bot.spot ? 'spot' : 'future'] += gains - exchange_fee;
      days.set(dayOf(time), day);
    }
  }
  const data = [...days]
    .sort(([one], [other]) => other - one)
    .map(([day, {spot, future}]) => ({spot: cents(spot), future: cents(future), time: startOf(day)}));
  const totals = (spot: boolean) => {
    const bots = account.bots.filter((bot) => bot.spot === spot);
    const immobilize = sum(bots.map(({realised}) => realised));
    const floating = sum(bots.map((bot) => bot.floating()));
    return {
      usdt: cents(sum(bots.map(({cost}) => cost))),
      immobilize: cents(immobilize),
      floating: cents(floating),
      profit: cents(immobilize + floating),
    };
  };
  const [spot, future] = [totals(true), totals(false)];
  return {
    data,
    total: {
      spot: cents(sum(data.map((day) => day.spot))),
      future: cents(sum(data.map((day) => day.future))),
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
