import {ok, type Routes} from '../api';
import {GUIDES} from '../documents/guides';
import {coinsOf, EXCHANGES, symbolRecord} from '../world/coins';
import {PAY_CHANNELS} from '../world/payChannels';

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
      ...PAY_CHANNELS,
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
}
