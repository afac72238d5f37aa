import {listOf, numberOf, ok, result, type Body, type MemberCall, type Routes} from '../api';
import {RESULT} from '../world/codes';
import {launch} from '../world/launch';
import {isSpot} from '../world/strategy';

/** A signal bot carries its conditions whole, beside the figures that all bots have. */
export function launchSignalBots(body: Body, {world, account}: MemberCall) {
  const codes = listOf<Body>(body.assets).map((asset) => {
    const {leverage, kind, period, qty, usdt, state, orderCount, followId = 0, commission_rate = 0} = body;
    const op = {...body, assets: [asset]};
    const record = {
      leverage,
      kind,
      period,
      qty,
      usdt,
      state,
      orderCount,
      followId,
      commission_rate,
      side: isSpot(kind) ? 0 : 2,
      op,
      assets: [asset],
    };
    return launch(world, account, record, listOf<string>(asset.symbol ?? asset.symbols));
  });
  return result(codes.find((code) => code !== RESULT.OK) ?? (codes.length > 0 ? RESULT.OK : RESULT.BAD_PARAMETER));
}

export function modifySignalBot(id: number, changes: Body, {world, account}: MemberCall) {
  const bot = account.bots.find((entry) => entry.id === id);
  if (!bot) return result(RESULT.NO_SUCH_BOT);
  // The amount of an order follows its quantity: positions are increased by a part of it.
  if (changes.qty && changes.qty !== bot.strategy.qty) {
    changes.usdt ??= Number((numberOf(changes.qty) * world.market.price(bot.strategy.symbols[0])).toFixed(2));
  }
  const {leverage, period, qty, usdt, state, orderCount} = changes;
  const given = Object.entries({leverage, period, qty, usdt, state, orderCount}).filter(
    ([, value]) => value !== undefined && value !== null,
  );
  Object.assign(bot.strategy, Object.fromEntries(given), {op: {...(bot.strategy.op as object), ...changes}});
  return ok();
}

export function addSignalBots(routes: Routes): void {
  routes.member('v2/signal/trading/create', launchSignalBots);
}
