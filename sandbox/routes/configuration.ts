/*
 * Tells the app what it can choose from: exchanges, levels, payment channels, guide addresses and
 * the coins of each exchange. Nothing is stored here; the answers are put together from constants
 * of other modules on each request.
 */
import {ok, type Routes} from '../api';
import {GUIDES} from '../documents/guides';
import {LEVELS} from '../world/agency';
import {coinsOf, EXCHANGES, holdsBothSides, symbolRecord} from '../world/coins';
import {PAY_CHANNELS} from '../world/payChannels';

export function addConfiguration(routes: Routes): void {
  routes.open('v2/nas/auth/common/cfg', (_body, {origin}) => {
    // Links are built on the origin of the request, so they lead back to the host that the app has
    // reached.
    const page = (name: string) => `${origin}/docs/en/${name}`;
    return ok({
      exchange: EXCHANGES.map((name) => ({
        name,
        url: `${page('exchange')}?name=${name}`,
        spot: true,
        future: true,
        dualFuture: holdsBothSides(name),
      })),
      vip: LEVELS,
      atrRatio: 1.2,
      ...PAY_CHANNELS,
      docUrlEn: Object.fromEntries(Object.entries(GUIDES).map(([key, name]) => [key, page(name)])),
      telegramBotId: 7000000001,
    });
  });

  for (const path of ['v2/as/auth/account/symbols', 'v2/nas/auth/common/symbols']) {
    routes.post(path, ({exchange}) => {
      // Without an exchange the answer covers all of them. Either way it is keyed by exchange id,
      // even for a single one.
      const wanted = exchange ? [String(exchange)] : [...EXCHANGES];
      return ok({
        data: Object.fromEntries(wanted.map((id) => [id, coinsOf(id).map((coin) => symbolRecord(id, coin))])),
      });
    });
  }
}
