import {listOf, numberOf, ok, result, type Body, type MemberCall, type Routes} from '../api';
import {quantityWithin, smallestOrder, tradesWholeSteps, type Quote} from '../families/amounts';
import {RESULT} from '../world/codes';
import {hasSides, makesSense} from '../world/conditions';
import {passOn} from '../world/following';
import {launch} from '../world/launch';
import {round} from '../world/numbers';
import {isSpot} from '../world/strategy';

/** The conditions hold together, on the bot's own market, and its open directions are among its entries. */
function isSound({kind, openSide, qty, usdt, ...body}: Body): boolean {
  return (
    makesSense(body) &&
    numberOf(qty ?? usdt) > 0 &&
    String(body.assets[0].exName).endsWith(isSpot(numberOf(kind)) ? 's' : 'f') &&
    hasSides(openSide, body.enterExpr)
  );
}

/** A bot over several pairs is given an amount. Of each it buys the whole steps that this pays for, or the smallest order. */
const quantityFor = (usdt: unknown, quote: Quote): number =>
  round(Math.max(quantityWithin(numberOf(usdt), quote), smallestOrder(quote) / quote.price), 8);

/** A signal bot carries its conditions whole, beside the figures that all bots have. */
export function launchSignalBots(body: Body, {world, account}: MemberCall) {
  const codes = listOf<Body>(body.assets).map((asset) => {
    const {leverage, kind, period, state, orderCount, followId = 0, commission_rate = 0} = body;
    if (!isSound({...body, assets: [asset]})) return RESULT.BAD_PARAMETER;
    const price = world.market.price(asset.symbol);
    const quote = {kind, exchange: account.exchange, symbols: [asset.symbol], price};
    const qty = body.qty ?? quantityFor(body.usdt, quote);
    const usdt = round(qty * price);
    const op = {...body, qty, usdt, assets: [asset]};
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
    return launch(world, account, record, listOf<string>(asset.symbol));
  });
  return result(codes.find((code) => code !== RESULT.OK) ?? (codes.length > 0 ? RESULT.OK : RESULT.BAD_PARAMETER));
}

export function modifySignalBot(id: number, changes: Body, {world, account}: MemberCall) {
  const bot = account.bots.find((entry) => entry.id === id);
  if (!bot) return result(RESULT.NO_SUCH_BOT);
  // The amount of an order follows its quantity: positions are increased by a part of it.
  if (changes.qty && changes.qty !== bot.strategy.qty) {
    changes.usdt ??= round(numberOf(changes.qty) * world.market.price(bot.strategy.symbols[0]));
  }
  const op = {...(bot.strategy.op as object), ...changes};
  // A copy's quantity may be finer than a step, as a part of its publisher's, and stays so.
  const isKept = changes.qty === bot.strategy.qty;
  const trades = isKept || tradesWholeSteps({...bot.strategy, qty: changes.qty}, bot.exchange);
  if (!isSound(op) || !trades) return result(RESULT.BAD_PARAMETER);
  const {leverage, period, qty, usdt, state, orderCount} = changes;
  const given = Object.entries({leverage, period, qty, usdt, state, orderCount}).filter(
    ([, value]) => value !== undefined && value !== null,
  );
  const before = {...bot.strategy};
  Object.assign(bot.strategy, Object.fromEntries(given), {op});
  passOn(world, bot, before);
  return ok();
}

export function addSignalBots(routes: Routes): void {
  routes.member('v2/signal/trading/create', launchSignalBots);
}
