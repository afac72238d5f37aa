/*
 * Lists an account's stopped bots and takes chosen ones out of that list. Removed bots move to
 * `forgotten` instead of being dropped.
 */
import {listOf, ok, result, type Routes} from '../api';
import {stoppedRecord} from '../world/botRecords';
import {RESULT} from '../world/codes';

/** The bots that have stopped. */
export function addHistory(routes: Routes): void {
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
    // All or nothing: one unknown id refuses the request before anything moves. So does a repeated
    // one, as 4 and 4 find one bot for two ids.
    if (gone.length !== wanted.length) return result(RESULT.NO_SUCH_BOT);
    for (const bot of gone) account.forgotten.push(...account.history.splice(account.history.indexOf(bot), 1));
    return ok();
  });
}
