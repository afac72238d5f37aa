/*
 * Fills a new world with accounts to sign in to. `settlePeople` gives the demo account its money
 * and a key, launches DEMO_BOTS at moments in the past, and then adds logs, a deposit and a
 * signal. A newcomer and one account for each special answer of the sign-in follow, and the
 * traders and the follower come last. Past events are dated back from the world's clock.
 */
import {PAYMENT} from './accounts';
import {settleFollower} from './followers';
import {launch} from './launch';
import {Signal} from './signals';
import {GRIDS} from './strategy';
import {gridOn} from './suggestions';
import {settleTraders} from './traders';
import type {World} from './world';

export const DEMO_PASSWORD = 'Demo1234!';

/**
 * `days` is the age of the bot and is split off together with `symbol` before the launch; the
 * other fields form the strategy record.
 */
const DEMO_BOTS = [
  {days: 6, symbol: 'BTCUSDT', kind: 6, kindId: 13, usdt: 60, orderCount: 20, interval: 0.8, firstUSDT: 6, smart: 1},
  {days: 3, symbol: 'ETHUSDT', kind: 2, kindId: 2, usdt: 50, orderCount: 15, low: 2300, high: 2670},
  {
    days: 2,
    symbol: 'SOLUSDT',
    kind: 101,
    kindId: 9,
    usdt: 200,
    orderCount: 7,
    leverage: 5,
    side: 0,
    smart: 1,
    USDTLimit: 13000,
    multiply: [1.8, 1.8, 1.8, 1.8, 1.8, 1.8],
    margin: [2, 3, 4, 6, 8, 8],
    profit: [1.2, 1.2, 1.2, 1.2, 1.2, 1.2, 1.2],
  },
  {days: 1, symbol: 'LINKUSDT', kind: 5, kindId: 12, USDTLimit: 830, margin: [50], threshold: 1.2},
];

/** The accounts that exist from the start. */
export function settlePeople(world: World): void {
  const {accounts, clock} = world;
  const demo = accounts.add('demo@korvane.test', DEMO_PASSWORD);
  demo.nickname = 'Demo';
  demo.wallet = 250;
  demo.energyGranted = 100;
  demo.vip = 1;
  demo.deposit = {spot: 12000, futures: 3000};
  // Comes before the bots, since `launch` refuses an account without an exchange or a working key.
  demo.keys.push({
    id: world.nextId(),
    api: 'binance',
    apikey: 'k7Qe********************mV2x',
    expire: clock.seconds + 300 * 86400,
    state: 1,
    kind: 0,
  });
  demo.mails.push({
    id: 1,
    time: clock.seconds - 3600,
    read: false,
    title: 'Your first week',
    content: '<p>Your bots closed their first orders. The trade log lists each of them.</p>',
  });

  const DAY = 86400;
  for (const {days, symbol, ...strategy} of DEMO_BOTS) {
    const created = clock.seconds - days * DAY;
    // Grid kinds go through `gridOn` with the pair and the time of launch; the others are launched
    // as they stand. The code that `launch` answers is not read here, so an entry that it refuses
    // is simply absent from the account.
    const record = GRIDS.has(strategy.kind) ? gridOn(world.market, symbol, created, strategy) : strategy;
    launch(world, demo, record, [symbol], created);
  }

  // The two amounts add up to the 100 of `energyGranted`.
  demo.energyLog.push(
    {amount: 70, kind: 3, time: clock.seconds - 2 * DAY},
    {amount: 30, kind: 1, time: clock.seconds - 6 * DAY},
  );
  // Wallet, transfer and payment tell of the same 250, the latter two with the same time, so they
  // change together.
  demo.transfers.push({
    action: 'Deposit',
    address: '0x5aa9c1b2',
    amount: 250,
    confirms: 64,
    time: clock.seconds - 5 * DAY,
    txhash: '0x9f1c22',
    type: 'Polygon',
    status: 'Success',
    fee: 0,
  });
  demo.payments.push({id: 1, kind: PAYMENT.DEPOSIT, money: 250, time: clock.seconds - 5 * DAY});
  // Each key has to be spelled alike in the expression and in its parameters. The first number in
  // it matches the `signal_id` of the indicator: 8 for SuperTrend, 6 for TrailingLoss.
  const conditions = {
    assets: [{exName: 'bnf', symbol: 'BTCUSDT'}],
    period: '30m',
    leverage: 5,
    orderCount: 1,
    state: 1,
    qty: 0.002,
    enterExpr: 'open(L_8_2_FALSE_0_0_SuperTrend) != ""',
    enterParams: {L_8_2_FALSE_0_0_SuperTrend: {length: 10, mult: 3, des: 'SuperTrend'}},
    exitExpr: 'close(L_6_2_FALSE_0_0_TrailingLoss) != ""',
    exitParams: {L_6_2_FALSE_0_0_TrailingLoss: {percentage: 2, percentage2: 0, des: 'TrailingLoss'}},
  };
  demo.signals.push(new Signal(world, conditions, 'BTCUSDT', 'bnf', clock.seconds - DAY));

  accounts.add('new@korvane.test', DEMO_PASSWORD).nickname = 'Newcomer';

  // One address for each answer that a sign-in can get.
  accounts.add('twostep@korvane.test', DEMO_PASSWORD).secondStep = 'mail';
  accounts.add('sentcode@korvane.test', DEMO_PASSWORD).secondStep = 'sentCode';
  accounts.add('authenticator@korvane.test', DEMO_PASSWORD).secondStep = 'authenticator';
  accounts.add('region@korvane.test', DEMO_PASSWORD).secondStep = 'region';
  // This account is set apart by `activated`, not by a second step.
  accounts.add('uninvited@korvane.test', DEMO_PASSWORD).activated = 2;

  settleTraders(world, DEMO_PASSWORD);
  settleFollower(world, DEMO_PASSWORD);
}
