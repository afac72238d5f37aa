/*
 * Sets up balances, transfers, payments and energy entries. The follower gets a balance and the
 * demo account a small, consistent history. A new account gets long lists from addRecords together
 * with grids and two opposite futures ladders, and two further accounts are added, one with a grid
 * and one whose granted energy is negative. Times are counted back from the world's clock, and
 * records are pushed newest first.
 */
import {PAYMENT, type Account, type EnergyEntry} from '../world/accounts';
import {addressOf, type Transfer} from '../world/transfers';
import type {World} from '../world/world';
import {addTrader, DAY, HOUR, type Cast} from './cast';
import {asSuggested, startBot} from './startBot';

/** More than a page. */
const ROWS = 26;
/**
 * The rows take these in turn, so neighbouring rows differ in network and withdrawal fee.
 */
const NETWORKS = [
  {type: 'Tron', fee: 2},
  {type: 'Polygon', fee: 0.2},
  {type: 'Arbitrum', fee: 0.5},
];
/**
 * The kinds run from 0 to 11, so 26 rows show each of them at least twice.
 */
const PAYMENT_KINDS = 12;
/**
 * Templates without a time: each row copies one and adds its own.
 */
const ENERGY_ENTRIES: Omit<EnergyEntry, 'time'>[] = [
  {kind: 0, amount: 125, money: 12.5},
  {kind: 1, amount: 30},
  {kind: 2, amount: 10},
  {kind: 3, amount: 70},
  {kind: 4, amount: 5},
  {kind: 0, amount: 0, money: 49, prop_kind: 1, strategies: '13', prop_name: 'Spot AI Grid'},
];

/** A ladder whose goal is far off, so that it always holds a position. */
const HOLDING = {kind: 101, kindId: 9, smart: 1, usdt: 300, orderCount: 3, multiply: [1.5], margin: [4], profit: [50]};

/** Long lists of every kind of transfer, payment and energy entry, newest first. */
function addRecords(world: World, account: Account): void {
  for (let row = 0; row < ROWS; row++) {
    // Row 0 is 2 hours old and each next one 17 hours older, up to 427 hours for the last.
    const time = world.clock.seconds - (row * 17 + 2) * HOUR;
    const {type, fee} = NETWORKS[row % NETWORKS.length];
    // The address is derived from the action and the row, so the deposit and the withdrawal of one
    // row ask for different ones. Rows 1 and 3 get a stuckAt of 12 and 36, for both actions.
    const transfer = (action: Transfer['action'], amount: number): Transfer => ({
      id: world.nextId(),
      action,
      address: addressOf(type, `${action}${row}`),
      amount,
      fee: action === 'Withdraw' ? fee : 0,
      type,
      time,
      stuckAt: row === 1 || row === 3 ? row * 12 : undefined,
    });
    account.transfers.push(transfer('Deposit', 100 + row * 12.5), transfer('Withdraw', 20 + row * 2.125));
    // Ids count down from 26 to 1, so the newest payment has the highest.
    account.payments.push({id: ROWS - row, kind: row % PAYMENT_KINDS, money: 5 + row * 7.25, time});
    account.energyLog.push({...ENERGY_ENTRIES[row % ENERGY_ENTRIES.length], time});
  }
}

function addGrid(world: World, account: Account, symbol: string): void {
  const grid = {kind: 6, kindId: 13, usdt: 80, orderCount: 20, interval: 0.4, firstUSDT: 6, smart: 1};
  startBot(world, account, asSuggested(world, {hours: 96, symbols: [symbol], ...grid}));
}

export function settleWallets(world: World, {demo, follower}: Cast): void {
  const {seconds} = world.clock;
  follower.wallet = 40;
  // The balance equals the one deposit below, which appears both as a transfer and as a payment
  // with the same amount and time. Change all three together.
  demo.wallet = 250;
  demo.energyLog.push({amount: 70, kind: 3, time: seconds - 2 * DAY}, {amount: 30, kind: 1, time: seconds - 6 * DAY});
  const time = seconds - 5 * DAY;
  const address = addressOf('Polygon', 'demo');
  demo.transfers.push({id: world.nextId(), action: 'Deposit', address, amount: 250, fee: 0, type: 'Polygon', time});
  demo.payments.push({id: 1, kind: PAYMENT.DEPOSIT, money: 250, time});

  // Shared by the three accounts added below.
  const deposit = {spot: 9000, futures: 2500};
  const wallet = addTrader(world, 'wallet', {nickname: 'Wallet', wallet: 1234.567, energyGranted: 1500, deposit});
  addRecords(world, wallet);
  for (const symbol of ['ETHUSDT', 'SOLUSDT', 'BTCUSDT']) addGrid(world, wallet, symbol);
  // This one and the next differ in side, so the account holds a long and a short on the same
  // pair.
  startBot(world, wallet, {hours: 20, symbols: ['BTCUSDT'], ...HOLDING, side: 0, leverage: 10});
  startBot(world, wallet, {hours: 9, symbols: ['BTCUSDT'], ...HOLDING, side: 1, leverage: 10});

  addGrid(world, addTrader(world, 'okx', {nickname: 'Okx', wallet: 60, deposit}, 'ok'), 'ETHUSDT');
  addTrader(world, 'debt', {nickname: 'Debt', energyGranted: -123.456, deposit});
}
