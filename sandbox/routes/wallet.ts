/*
 * Serves an account's wallet: balance, deposit addresses, withdrawals, and the logs of transfers,
 * payments and energy. A withdrawal passes all its checks before anything changes, then is entered
 * as a payment and as a transfer with the same time.
 */
import {numberOf, ok, pageOf, result, type Answer, type Body, type MemberCall, type Routes} from '../api';
import {PAYMENT, type Account} from '../world/accounts';
import {RESULT} from '../world/codes';
import {CHANNEL, PAY_CHANNELS} from '../world/payChannels';
import {addressOf, isAddress, transferRecord} from '../world/transfers';

const NETWORK_UNAVAILABLE = 30030;
const BELOW_MINIMUM = 30032;
const WRONG_ADDRESS = 30033;

function depositAddresses({id}: Account) {
  // Each channel's address is made from its value and the account's id, and is listed under the
  // channel's key.
  const addresses = PAY_CHANNELS.payChannelList.map(({channelKey, value}) => [channelKey, addressOf(value, `${id}`)]);
  return {walletAddr: addressOf('Polygon', `${id}`), ...Object.fromEntries(addresses)};
}

/** `money` leaves the wallet; the network's fee is taken from it on the way. */
function withdraw({to, network, money, verification, telegramCode}: Body, {world, account}: MemberCall): Answer {
  if (typeof money !== 'number' || !network) return result(RESULT.BAD_PARAMETER);
  // An account with a mail address confirms with the code sent as verification, any other with
  // telegramCode.
  const code = account.mail ? verification : telegramCode;
  if (!world.codes.accept(account.codeAddress, code)) return result(RESULT.CODE_EXPIRED);
  const channel = PAY_CHANNELS.payChannelList.find((entry) => entry.network === network);
  // A network that isn't in the list has no status and is refused like one out of use.
  if (channel?.status !== CHANNEL.USABLE) return result(NETWORK_UNAVAILABLE);
  if (!isAddress(channel.value, to)) return result(WRONG_ADDRESS);
  // Both limits are inclusive: exactly the minimum or the whole balance may be withdrawn.
  if (money < channel.minWithdraw) return result(BELOW_MINIMUM);
  if (money > account.wallet) return result(RESULT.WALLET_TOO_LOW);

  const time = world.clock.seconds;
  account.pay(money, PAYMENT.WITHDRAWAL, time);
  const {value: type, networkFee: fee} = channel;
  // The amount is noted before the fee: with 50 withdrawn and a fee of 1, the record holds 50 and
  // 1.
  account.transfers.unshift({id: world.nextId(), action: 'Withdraw', address: to, amount: money, fee, type, time});
  return ok();
}

export function addWallet(routes: Routes): void {
  routes.member('v1/wallet', (_body, {account}) => ok({walletBalance: account.wallet, ...depositAddresses(account)}));
  routes.member('v1/t/a/withdraw', withdraw);
  routes.member('v1/t/a/tokenCallLog', ({pageNum, action}, {world, account}) => {
    const wanted = account.transfers.filter((transfer) => !action || transfer.action === action);
    return ok({data: pageOf(wanted, pageNum).map((transfer) => transferRecord(transfer, world.clock.seconds))});
  });
  routes.member('v1/orderLog', ({pageNum}, {account}) => ok({data: pageOf(account.payments, pageNum)}));

  routes.member('v1/energy', (_body, {account}) => ok({energy: account.energy}));
  routes.member('v1/energyLog', ({pageNum, startTime, endTime}, {account}) => {
    // An endTime of 0 counts as none, so the range stays open.
    const wanted = account.energyLog
      .filter(({time}) => time >= numberOf(startTime) && time <= (numberOf(endTime) || Infinity))
      .map((entry) => ({prop_kind: 0, money: 0, strategies: '', prop_name: '', ...entry}));
    return ok({data: pageOf(wanted, pageNum)});
  });
}
