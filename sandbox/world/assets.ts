/*
 * Works out the figures of an exchange account afresh from its deposits, its coins and its bots.
 * Spot and futures are kept apart. Realised results count for all bots, ended ones too, while only
 * the current ones bind money.
 */
import type {Account} from './accounts';
import type {Bot} from './bots';
import type {Market} from './market';
import {money, sum} from './numbers';
import {worthOfCoins} from './positions';

/** The exchange account: what came in, what the bots earned, what they hold. */
export function assetsOf(account: Account, market: Market) {
  const of = (spot: boolean, bots: Bot[]) => bots.filter((bot) => bot.spot === spot);
  const earned = (spot: boolean) => sum(of(spot, account.allBots).map(({realised}) => realised));
  const spotHeld = sum(of(true, account.bots).map(({cost}) => cost));
  const futures = of(false, account.bots);
  const held = futures.flatMap((bot) => bot.sides());
  const [long, short] = [false, true].map((side) =>
    sum(held.filter(({isShort}) => isShort === side).map(({cost}) => cost)),
  );
  // A position that cost 1000 at a leverage of 5 binds 200.
  const margin = sum(futures.map(({cost, leverage}) => cost / leverage));
  const marginBalance = account.deposit.futures + earned(false);
  // A deposit of 1000 with 50 earned and 300 held by bots leaves 750 free.
  const usdt = Math.max(0, account.deposit.spot + earned(true) - spotHeld);
  const coins = worthOfCoins(account, market);
  // The bots' cost, taken off the free USDT above, returns here with its floating result, so
  // buying alone doesn't change the equity.
  const spotEquity = usdt + coins + sum(of(true, account.bots).map((bot) => bot.cost + bot.floating()));
  return {
    balance: money(spotEquity),
    balanceLock: 0,
    usdt: money(usdt),
    marginBalance: money(marginBalance),
    available: money(Math.max(0, marginBalance - margin)),
    totalUnrealized: money(sum(futures.map((bot) => bot.floating()))),
    spotBuyed: money(spotHeld),
    spotTotal: money(spotEquity),
    futureBuyed: money(long + short),
    futureTotal: money(marginBalance),
    futuresLongBuyed: money(long),
    futuresShortBuyed: money(short),
    cny: 0,
  };
}
