import {listOf, numberOf, ok, result, type Body, type MemberCall, type Routes} from '../api';
import {tradesWholeSteps} from '../families/amounts';
import {familyOf} from '../families/families';
import {runningRecord} from '../world/botRecords';
import {STATE, type Bot} from '../world/bots';
import {RESULT} from '../world/codes';
import {endingWith, passOn, passPositionOn} from '../world/following';
import {isTradable, stopBot} from '../world/launch';
import {REBALANCING} from '../world/strategy';

/** The named bots of the account; null when one of them isn't there. */
function chosen({ids}: Body, {account}: MemberCall): Bot[] | null {
  const wanted = listOf(ids).map(Number);
  const bots = wanted.map((number) => account.bots.find((bot) => bot.id === number));
  return bots.every((bot) => bot !== undefined) ? (bots as Bot[]) : null;
}

/** Keys of an update that name the bot and are no parameters of it. */
const NOT_PARAMETERS = new Set(['id', 'ids', '_className']);

/** Only a basket can change its coins, and only for others that are traded today. */
const takesCoins = ({strategy, exchange}: Bot, symbols: string[]) =>
  strategy.kind === REBALANCING &&
  symbols.every((symbol) => strategy.symbols.includes(symbol) || isTradable(symbol, strategy, exchange));

function update(body: Body, call: MemberCall) {
  const bots = chosen({ids: body.ids}, call);
  if (!bots) return result(RESULT.NO_SUCH_BOT);
  const changes = Object.entries(body).filter(([key]) => !NOT_PARAMETERS.has(key));
  const symbols = listOf<string>(body.symbols);
  const hasOtherCoins = ({strategy}: Bot) => symbols.length > 0 && symbols.join() !== strategy.symbols.join();
  if (bots.some((bot) => hasOtherCoins(bot) && !takesCoins(bot, symbols))) return result(RESULT.BAD_PARAMETER);
  // A number that the app could not read arrives as null; a running bot must not take it over.
  if (changes.some(([, value]) => value === null)) return result(RESULT.BAD_PARAMETER);
  const changed = Object.fromEntries(changes);
  // Nor does it take what a launch would be refused for, such as an interval of 0 or a part of a coin's step.
  const takes = ({strategy, exchange}: Bot) =>
    familyOf(strategy.kind).makesSense({...strategy, ...changed}) &&
    tradesWholeSteps({...strategy, qty: 0, qtys: [], ...changed}, exchange);
  if (!bots.every(takes)) return result(RESULT.BAD_PARAMETER);
  const {market, clock} = call.world;
  for (const bot of bots) {
    const before = {...bot.strategy};
    Object.assign(bot.strategy, changed);
    familyOf(before.kind).updated?.(bot, before, market, clock.seconds);
    passOn(call.world, bot, before);
  }
  return ok();
}

export function addBots(routes: Routes): void {
  routes.member('v2/t/a/robot/list', ({playerId, exchange}, {world, account}) => {
    const owner = numberOf(playerId) > 0 ? world.accounts.byId(numberOf(playerId)) : account;
    owner?.settle(world.clock.seconds);
    const bots = (owner?.bots ?? []).filter((bot) => !exchange || bot.exchange === exchange);
    return ok({data: bots.map((bot) => runningRecord(bot, world.market))});
  });

  routes.member('v1/robotsByids', ({ids}, {world, account}) => {
    const wanted = listOf(ids).map(Number);
    return ok({
      data: account.bots.filter(({id}) => wanted.includes(id)).map((bot) => runningRecord(bot, world.market)),
    });
  });

  routes.member('v1/updateStrategy', update);

  routes.member('v2/t/a/robot/pause', (body, call) => {
    const bots = chosen(body, call);
    if (!bots) return result(RESULT.NO_SUCH_BOT);
    if (body.enable !== 0 && body.enable !== 1) return result(RESULT.BAD_PARAMETER);
    const paused = body.enable === 1;
    if (!paused && bots.some((bot) => call.world.commissions.dueOf(bot) > 0)) return result(RESULT.COMMISSION_DUE);
    for (const bot of bots) bot.pause(paused);
    return ok();
  });

  // Without flags the bots stop and sell; `onlySell` closes the position and lets them run on.
  routes.member('v2/t/a/robot/withdraw/stop', (body, call) => {
    const bots = chosen(body, call);
    if (!bots) return result(RESULT.NO_SUCH_BOT);
    const {remain = false, onlySell = false} = body;
    // Coins can't be sold and kept.
    const makesSense = typeof remain === 'boolean' && typeof onlySell === 'boolean' && !(remain && onlySell);
    if (!makesSense) return result(RESULT.BAD_PARAMETER);
    for (const bot of bots) {
      if (onlySell) {
        bot.close(call.world.clock.seconds);
        continue;
      }
      stopBot(call.world, call.account, bot, remain);
      for (const follower of endingWith(call.world, bot)) stopBot(call.world, follower.user, follower.bot, remain);
    }
    return ok();
  });

  routes.member('v1/t/a/manual/position', ({id, volume, side}, call) => {
    const [bot] = chosen({ids: id}, call) ?? [];
    if (!bot) return result(RESULT.NO_SUCH_BOT);
    const amount = numberOf(volume);
    const wanted = side === undefined ? side : numberOf(side);
    const whole = amount > 0 ? Number(bot.strategy.qty) : bot.volume;
    if (amount === 0 || !bot.adjust(amount, call.world.clock.seconds, wanted)) return result(RESULT.BAD_PARAMETER);
    passPositionOn(call.world, bot, amount / whole, wanted);
    return ok({volume: bot.volume});
  });

  // Bots that rested because of a refused key go on as soon as the exchange takes it again.
  routes.member('v1/t/a/available/key', (_body, {account}) => {
    if (!account.exchange) return result(RESULT.NO_KEY);
    if (!account.keyWorks) return result(RESULT.KEY_INVALID);
    for (const bot of account.bots) if (bot.state === STATE.KEY_INVALID) bot.pause(false);
    return ok();
  });
}
