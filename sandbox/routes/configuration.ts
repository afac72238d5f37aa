import {ok, result, type Routes} from '../api';
import {RESULT} from '../world/codes';
import {coinsOf, EXCHANGES, symbolRecord} from '../world/coins';

/** Level by level: own commission, referrals and peers needed to rise, shares on peers and on everyone. */
const LEVELS = [
  [0.1, 3, 0, 0, 0],
  [0.2, 10, 0, 0, 0],
  [0.3, 20, 2, 0.01, 0],
  [0.4, 30, 3, 0.02, 0],
  [0.5, 40, 3, 0.03, 0.01],
  [0.55, 50, 4, 0.04, 0.02],
  [0.6, 0, 0, 0.05, 0.03],
];

const GUIDES: Record<string, string> = {
  tutorials: 'start',
  frequently: 'faq',
  about: 'about',
  privacyAgreement: 'privacy',
  startupBot: 'start',
  fearAndGreed: 'market-index',
  depositUsdt_TRC20: 'deposit',
  depositUsdt_Polygon: 'deposit',
  binance: 'bind-key',
  ok: 'bind-key',
  bybit: 'bind-key',
  bitget: 'bind-key',
  huobi: 'bind-key',
  kucoin: 'bind-key',
  gateio: 'bind-key',
  kraken_spot: 'bind-key',
  kraken_future: 'bind-key',
  okx_reauthorize: 'bind-key',
  modifyAPIKey: 'bind-key',
  symbolWhiteList: 'bind-key',
  shareFollow: 'copy-trading',
  followDoc: 'copy-trading',
  packageDoc: 'copy-trading',
  dca: 'martingale',
  aigrid: 'grid',
  dualgrid: 'grid',
  rebalancing: 'rebalancing',
  relativeValue: 'convergence',
  SignalBot: 'signals',
  SignalBotSpot: 'signals',
  trade_bot_tutorials: 'start',
  grid: 'grid',
  infiniteGrid: 'grid',
  supertrend: 'signals',
  dkama: 'signals',
  aibeta: 'signals',
  momentum: 'signals',
};

export function addConfiguration(routes: Routes): void {
  routes.open('v2/nas/auth/common/cfg', (_body, {origin}) => {
    const page = (name: string) => `${origin}/docs/en/${name}`;
    return ok({
      exchange: EXCHANGES.map((name) => ({
        name,
        url: `${page('exchange')}?name=${name}`,
        spot: true,
        future: true,
        dualFuture: name !== 'kraken',
      })),
      vip: LEVELS.map(
        ([commission, upgradeNeedChildren, upgradeNeedPeer, peerCommission, globalCommission], level) => ({
          level,
          commission,
          upgradeNeedChildren,
          upgradeNeedPeer,
          peerCommission,
          globalCommission,
          energyReward: level * 10,
        }),
      ),
      atrRatio: 1.2,
      withdrawMin: 2,
      withdrawFee: 0.2,
      withdrawMinTron: 20,
      withdrawFeeTron: 2,
      payChannelList: [
        {name: 'Polygon', channel: 'Polygon', min: 2, fee: 0.2, state: 1},
        {name: 'Tron', channel: 'Tron', min: 20, fee: 2, state: 1},
      ],
      polygonChannel: 1,
      tronChannel: 1,
      docUrlEn: Object.fromEntries(Object.entries(GUIDES).map(([key, name]) => [key, page(name)])),
      telegramBotId: 7000000001,
    });
  });

  for (const path of ['v2/as/auth/account/symbols', 'v2/nas/auth/common/symbols']) {
    routes.post(path, ({exchange}) => {
      const wanted = exchange ? [String(exchange)] : [...EXCHANGES];
      return ok({
        data: Object.fromEntries(wanted.map((id) => [id, coinsOf(id).map((coin) => symbolRecord(id, coin))])),
      });
    });
  }

  routes.member('v1/t/a/timezone/get', (_body, {account}) => ok({zone_name: account.zone}));
  routes.member('v1/t/a/timezone/set', ({zone_name}, {account}) => {
    if (!/^UTC[+-]\d{1,2}(:\d\d)?$/.test(String(zone_name))) return result(RESULT.BAD_PARAMETER);
    account.zone = String(zone_name);
    return ok({zone_name: account.zone});
  });

  routes.member('v1/setNick', ({nick}, {account}) => {
    const name = String(nick ?? '').trim();
    if (name === '' || name.length > 30) return result(RESULT.BAD_PARAMETER);
    account.nickname = name;
    return ok({nick: name});
  });
  routes.member('v1/setContect', ({contect, kind, visible}, {account}) => {
    Object.assign(account, {
      contect: String(contect ?? ''),
      contectType: String(kind ?? 'phone'),
      contectVisible: Number(visible) || 0,
    });
    return ok();
  });

  routes.post('push/subscribelist', (_body, {account}) => ok({data: account?.subscriptions ?? {}}));
  for (const [path, value] of [
    ['push/subscribe', 0],
    ['push/unsubscribe', 1],
  ] as const) {
    routes.member(path, ({kind}, {account}) => {
      account.subscriptions[String(kind)] = value;
      return ok();
    });
  }
}
