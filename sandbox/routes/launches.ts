/*
 * Turns launch requests into calls of launch and boils the codes that come back down to one
 * answer. A batch is content with a single success, while lists of strategies and clones report
 * the first failure.
 */
import {listOf, result, type Body, type MemberCall, type Routes} from '../api';
import {RESULT} from '../world/codes';
import {launch} from '../world/launch';

/** One bot for each symbol: entries name an exchange and its symbols, or one symbol. */
function launchEach(body: Body, {world, account}: MemberCall) {
  const entries = listOf<Body>(body.assets).flatMap((entry) => {
    return listOf<string>(entry.symbols ?? entry.symbol).map((symbol) => ({symbol, exName: entry.exName}));
  });
  // The plain symbols count only when assets names nothing, and then go with an empty exchange
  // name.
  if (entries.length === 0) entries.push(...listOf<string>(body.symbols).map((symbol) => ({symbol, exName: ''})));
  const codes = entries.map((entry) => launch(world, account, {...body, assets: [entry]}, [entry.symbol]));
  const count = codes.filter((code) => code === RESULT.OK).length;
  // One failure and one success give OK with count 1. Without a success the first code tells why,
  // and an empty request is a bad parameter.
  return result(count > 0 ? RESULT.OK : (codes[0] ?? RESULT.BAD_PARAMETER), {count});
}

export function addLaunches(routes: Routes): void {
  routes.member('v1/createRobot', (body, {world, account}) =>
    result(launch(world, account, body, listOf<string>(body.symbols))),
  );
  routes.member('v1/createRobotBatch', launchEach);
  routes.member('v1/createRobots', ({strategies}, {world, account}) => {
    const codes = listOf<Body>(strategies).map((record) =>
      launch(world, account, record, listOf<string>(record.symbols)),
    );
    // The codes are gathered first, so a failure doesn't keep later records from launching; an
    // empty list is OK.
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
}
