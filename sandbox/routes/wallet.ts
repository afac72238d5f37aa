import {listOf, numberOf, ok, pageOf, result, type Routes} from '../api';
import {PAYMENT, type Account} from '../world/accounts';
import {RESULT} from '../world/codes';
import {hashText, wander} from '../world/random';

const DAY = 86400;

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

  routes.member('v1/inviteReward', (_body, {world, account}) => {
    const invited = world.accounts.invitedBy(account);
    return ok({invitedNum: invited.length, activatedNum: invited.filter(({keys}) => keys.length > 0).length});
  });
  routes.member('v1/topProfit', ({pageNum, ownInvite}, {world, account}) => {
    const team = world.accounts.invitedBy(account).filter((member) => !ownInvite || member.ownInvite === ownInvite);
    const data = team.map((member) => ({
      id: member.id,
      nick: member.nickname,
      own_invite: member.ownInvite,
      vip: member.vip,
      is_invite: true,
      kind: 3,
      energy: member.energy,
      money: 0,
      total_money: 0,
      commision: 0.1,
      is_new: world.clock.seconds - member.registered < DAY,
    }));
    return ok({data: pageOf(data, pageNum), sum: team.length, money: 0, moneyed: 0, isPeer: false, peer_commision: 0});
  });
  routes.member('v1/topDetail', () => ok({data: []}));

  const points = (name: string, size: number, now: number) =>
    Array.from({length: 90}, (_, day) => {
      const t = (Math.floor(now / DAY) - day) * DAY;
      return {t, v: Math.round(size * Math.exp(wander(hashText(name), t, 0.05)))};
    });
  routes.open('b/inflowAsset', ({symbols}, {world}) =>
    ok({
      data: Object.fromEntries(
        listOf(symbols)
          .map(String)
          .map((coin) => [coin, {USD: points(coin, 4e8, world.clock.seconds)}]),
      ),
    }),
  );
  routes.open('bigdata/indexAnalysis', (_body, {world}) => {
    const now = world.clock.seconds;
    const mood = points('mood', 50, now).map(({t, v}) => ({t, v: Math.max(5, Math.min(95, v))}));
    return ok({data: {quota: points('quota', 9e10, now), capital: points('capital', 2.3e12, now), fluctuate: mood}});
  });
  routes.open('b/news', () => ok({data: []}));
}
