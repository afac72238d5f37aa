import {listOf, numberOf, ok, result, type Body, type MemberCall, type Routes} from '../api';
import {PAYMENT} from '../world/accounts';
import type {Bot} from '../world/bots';
import {RESULT} from '../world/codes';
import {qualityOf} from '../world/quality';

const mask = (mail: string) => mail.replace(/^(.{2}).*(@.*)$/, '$1***$2');

/** A bot as others see it, with how it did over the last days. */
function sharedRecord(bot: Bot, owner: MemberCall['account'], days: number, now: number) {
  const closed = bot.orders.filter(({direction, time}) => direction >= 2 && time >= now - days * 86400);
  const {sumGains, roi, profitFactor, winPercent, maxDrawdownPercent} = qualityOf(
    closed.map((order) => order.gains - order.exchange_fee),
    bot.invested,
  );
  const {commission_rate = 0, display = 1, see_count = 100} = bot.strategy;
  return {
    id: bot.id,
    shareStrategyID: bot.id,
    strategy: {...bot.strategy, followId: bot.id},
    symbol: bot.symbol,
    strategyKind: bot.strategy.kind,
    side: bot.isShort ? 'short' : 'long',
    commission_rate,
    display,
    seeCount: see_count,
    createTime: bot.created,
    marketKind: 1,
    totalReturn: sumGains,
    immobilizeTotal: Number(sumGains.toFixed(4)),
    roi,
    profitFactor,
    winPercent,
    maxDrawdown: maxDrawdownPercent,
    position: bot.cost,
    avaliable: 0,
    investmentToal: bot.invested,
    investment: bot.invested,
    floatGains: bot.floating(),
    positions: {[bot.symbol]: bot.volume},
    maxFollow: 100,
    countFollow: 0,
    price: bot.price(),
    minUsdt: 5,
    curve: closed.map(({time}, place) => ({
      t: time,
      v: closed.slice(0, place + 1).reduce((sum, order) => sum + order.gains, 0),
    })),
    email: mask(owner.mail),
    nickName: owner.nickname,
    photo: owner.photo,
    isUrlPhoto: false,
    ownInvite: owner.ownInvite,
  };
}

export function addSharing(routes: Routes): void {
  routes.member('v1/follow', ({ids, duration}, {world}) => {
    const found = listOf(ids)
      .map(Number)
      .flatMap((id) => world.accounts.owning(id));
    const data = found.map(({account, bot}) => {
      account.settle(world.clock.seconds);
      return sharedRecord(bot, account, numberOf(duration, 30), world.clock.seconds);
    });
    return ok({data, share_kind: 0});
  });

  const owned = ({robotIDs}: Body, {account}: MemberCall) =>
    listOf(robotIDs)
      .map(Number)
      .flatMap((id) => account.allBots.filter((bot) => bot.id === id));

  routes.member('v1/follow/link', (body, call) => {
    const bots = owned(body, call);
    if (bots.length === 0) return result(RESULT.NO_SUCH_BOT);
    const {commission_rate = 0, display = 1, see_count = 100} = body;
    for (const bot of bots) Object.assign(bot.strategy, {commission_rate, display, see_count});
    return ok();
  });

  routes.member('v1/follow/link/qrcode', (body, call) => {
    const bots = owned(body, call);
    if (bots.length === 0) return result(RESULT.NO_SUCH_BOT);
    const URL = `share?ids=${bots.map(({id}) => id).join(',')}`;
    const data = bots.map(({id, strategy, invested}) => ({
      id,
      URL,
      charge: 0,
      show_market: 0,
      see_count: strategy.see_count ?? numberOf(body.see_count, 100),
      commission_rate: strategy.commission_rate ?? 0,
      display: strategy.display || 1,
      min_usdt: 5,
      usdt: strategy.usdt ?? 0,
      usdt_limit: invested,
    }));
    return ok({URL, data, see_count: numberOf(body.see_count, 100)});
  });

  // What the copied bot owes its leader; it is paid from the wallet.
  routes.member('v2/as/auth/robot/commission', ({id}, {world, account}) => {
    const bot = account.bots.find((entry) => entry.id === numberOf(id));
    return bot ? ok({pay: world.commissions.dueOf(bot)}) : result(RESULT.NO_SUCH_BOT);
  });
  routes.member('v1/follow/pay', ({id}, {world, account}) => {
    const bot = account.bots.find((entry) => entry.id === numberOf(id));
    if (!bot) return result(RESULT.NO_SUCH_BOT);
    const due = world.commissions.dueOf(bot);
    if (due > account.wallet) return result(RESULT.WALLET_TOO_LOW);
    account.pay(due, PAYMENT.COMMISSION_PAID, world.clock.seconds);
    world.commissions.pay(bot);
    return ok();
  });
}
