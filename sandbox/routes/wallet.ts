import {numberOf, ok, pageOf, result, type Routes} from '../api';
import {PAYMENT, type Account} from '../world/accounts';
import {RESULT} from '../world/codes';
import {hashText} from '../world/random';

/** Addresses that look right and lead nowhere. */
function depositAddresses({id}: Account) {
  const hex = Array.from({length: 5}, (_, part) => hashText(`${id}/${part}`).toString(16).padStart(8, '0')).join('');
  const polygon = `0x${hex}`;
  return {
    walletAddr: polygon,
    polygon_addr: polygon,
    tron_addr: `T${hex.toUpperCase().replace(/0/g, 'N').slice(0, 33)}`,
  };
}

export function addWallet(routes: Routes): void {
  routes.member('v1/wallet', (_body, {account}) => ok({walletBalance: account.wallet, ...depositAddresses(account)}));

  routes.member('v1/t/a/withdraw', ({amount, address, type}, {world, account}) => {
    const value = numberOf(amount);
    if (value < 2 || !address) return result(RESULT.BAD_PARAMETER);
    if (value > account.wallet) return result(RESULT.WALLET_TOO_LOW);
    const now = world.clock.seconds;
    account.pay(value, PAYMENT.WITHDRAWAL, now);
    account.transfers.unshift({
      action: 'Withdraw',
      address,
      amount: value,
      confirms: 0,
      time: now,
      txhash: '',
      type: type ?? 'Polygon',
      status: 'Pending',
      fee: 0.2,
    });
    return ok();
  });
  routes.member('v1/t/a/tokenCallLog', ({pageNum, action}, {account}) =>
    ok({
      data: pageOf(
        account.transfers.filter((transfer) => !action || transfer.action === action),
        pageNum,
      ),
    }),
  );
  routes.member('v1/orderLog', ({pageNum}, {account}) => ok({data: pageOf(account.payments, pageNum)}));

  routes.member('v1/energy', (_body, {account}) => ok({energy: account.energy}));
  routes.member('v1/energyLog', ({pageNum, startTime, endTime}, {account}) => {
    const wanted = account.energyLog.filter(
      ({time}) => time >= numberOf(startTime) && time <= (numberOf(endTime) || Infinity),
    );
    return ok({data: pageOf(wanted, pageNum)});
  });
}
