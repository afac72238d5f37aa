import {PAYMENT} from '../world/accounts';
import type {World} from '../world/world';
import {DAY, type Cast} from './cast';

export function settleWallets({clock}: World, {demo, follower}: Cast): void {
  follower.wallet = 40;
  demo.wallet = 250;
  demo.energyLog.push(
    {amount: 70, kind: 3, time: clock.seconds - 2 * DAY},
    {amount: 30, kind: 1, time: clock.seconds - 6 * DAY},
  );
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
}
