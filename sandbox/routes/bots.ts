import {listOf, numberOf, ok, result, type Body, type MemberCall, type Routes} from '../api';
import {runningRecord, stoppedRecord} from '../world/botRecords';
import {STATE, type Bot} from '../world/bots';
import {RESULT} from '../world/codes';
import {launch, stopBot} from '../world/launch';

/** The named bots of the account; null when one of them isn't there. */
function chosen({ids, id}: Body, {account}: MemberCall): Bot[] | null {
  const wanted = listOf(ids ?? id).map(Number);
  const bots = wanted.map((number) => account.bots.find((bot) => bot.id === number));
  return bots.every((bot) => bot !== undefined) ? (bots as Bot[]) : null;
}

/** Keys of an update that name the bot and are no parameters of it. */
const NOT_PARAMETERS = new Set(['id', 'ids', 'symbols', '_className']);

function update(body: Body, call: MemberCall) {
  const bots = chosen({ids: body.ids}, call);
  if (!bots) return result(RESULT.NO_SUCH_BOT);
  const changes = Object.entries(body).filter(([key]) => !NOT_PARAMETERS.has(key));
  // A number that the app could not read arrives as null; a running bot must not take it over.
  if (changes.some(([, value]) => value === null)) return result(RESULT.BAD_PARAMETER);
  for (const bot of bots) Object.assign(bot.strategy, Object.fromEntries(changes));
  return ok();
}

/** One bot for each symbol: entries name an exchange and its symbols, or one symbol. */
function launchEach(body: Body, {world, account}: MemberCall) {
  const entries = listOf<Body>(body.assets).flatMap((entry) => {
    return listOf<string>(entry.symbols ?? entry.symbol).map((symbol) => ({symbol, exName: entry.exName}));
  });
  if (entries.length === 0) entries.push(...listOf<string>(body.symbols).map((symbol) => ({symbol, exName: ''})));
  const codes = entries.map((entry) => launch(world, account, {...body, assets: [entry]}, [entry.symbol]));
  const count = codes.filter((code) => code === RESULT.OK).length;
  return result(count > 0 ? RESULT.OK : (codes[0] ?? RESULT.BAD_PARAMETER), {count});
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

  routes.member('v1/createRobot', (body, {world, account}) =>
    result(launch(world, account, body, listOf<string>(body.symbols))),
  );
  routes.member('v1/createRobotBatch', launchEach);
  routes.member('v1/createRobots', ({strategies}, {world, account}) => {
    const codes = listOf<Body>(strategies).map((record) =>
      launch(world, account, record, listOf<string>(record.symbols)),
    );
    return result(codes.find((code) => code !== RESULT.OK) ?? RESULT.OK);
  });
  routes.member('v1/cloneRobots', ({ids, symbols}, call) => {
    const {world, account} = call;
    const originals = account.allBots.filter(({id}) => listOf(ids).map(Number).includes(id));
    if (originals.length === 0) return result(RESULT.NO_SUCH_BOT);
    const codes = originals.map(({strategy}) =>
      launch(world, account, strategy, symbols ? listOf<string>(symbols) : strategy.symbols),
    );
    return result(codes.find((code) => code !== RESULT.OK) ?? RESULT.OK, {data: codes});
  });

  routes.member('v1/updateStrategy', update);

  routes.member('v2/t/a/robot/pause', (body, call) => {
    const bots = chosen(body, call);
    if (!bots) return result(RESULT.NO_SUCH_BOT);
    const paused = numberOf(body.enable) === 1;
    if (!paused && bots.some((bot) => call.world.commissions.dueOf(bot) > 0)) return result(RESULT.COMMISSION_DUE);
    for (const bot of bots) bot.pause(paused);
    return ok();
  });

  // Without flags the bots stop and sell; `onlySell` closes the position and lets them run on.
  routes.member('v2/t/a/robot/withdraw/stop', (body, call) => {
    const bots = chosen(body, call);
    if (!bots) return result(RESULT.NO_SUCH_BOT);
    for (const bot of bots) {
      if (body.onlySell) bot.close(call.world.clock.seconds);
      else stopBot(call.world, call.account, bot, Boolean(body.remain));
    }
    return ok();
  });

  routes.member('v1/t/a/manual/position', ({id, volume, side}, call) => {
    const [bot] = chosen({ids: id}, call) ?? [];
    if (!bot) return result(RESULT.NO_SUCH_BOT);
    const amount = numberOf(volume);
    if (amount === 0 || !bot.adjust(amount, call.world.clock.seconds, numberOf(side) === 1))
      return result(RESULT.BAD_PARAMETER);
    return ok({volume: bot.volume});
  });

  routes.member('v1/historyRobots', ({exchange}, {world, account}) =>
    ok({
      data: account.history
        .filter((bot) => !exchange || bot.exchange === exchange)
        .map((bot) => stoppedRecord(bot, world.market)),
    }),
  );
  routes.member('v1/deleteHistoryRobots', ({ids}, {account}) => {
    const wanted = listOf(ids).map(Number);
    const gone = account.history.filter(({id}) => wanted.includes(id));
    if (gone.length !== wanted.length) return result(RESULT.NO_SUCH_BOT);
    for (const bot of gone) account.forgotten.push(...account.history.splice(account.history.indexOf(bot), 1));
    return ok();
  });

  // Bots that rested because of a refused key go on as soon as the exchange takes it again.
  routes.member('v1/t/a/available/key', (_body, {account}) => {
    if (!account.exchange) return result(RESULT.NO_KEY);
    if (!account.keyWorks) return result(RESULT.KEY_INVALID);
    for (const bot of account.bots) if (bot.state === STATE.KEY_INVALID) bot.pause(false);
    return ok();
  });
}
