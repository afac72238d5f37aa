/*
 * Answers the balances, positions and risk level of an account, worked out from the account and
 * the market on each request.
 */
import {ok, result, type Routes} from '../api';
import {assetsOf} from '../world/assets';
import {RESULT} from '../world/codes';
import {positionsOf} from '../world/positions';

/** What an account holds on its exchange. */
export function addAssets(routes: Routes): void {
  routes.member('v1/assets', ({exchange}, {world, account}) => {
    if (!account.exchange) return result(RESULT.NO_KEY);
    return exchange === account.exchange ? ok(assetsOf(account, world.market)) : result(RESULT.BAD_PARAMETER);
  });

  routes.member('v1/getPositions', ({future, showAll}, {world, account}) => {
    if (!account.exchange) return result(RESULT.NO_KEY);
    if (!account.keyWorks) return result(RESULT.KEY_INVALID);
    const positions = positionsOf(account, world.market, future === true, showAll === true);
    // The client gets null, not an empty list, when there are no positions.
    return ok({Positions: positions.length > 0 ? positions : null});
  });

  routes.member('v1/t/a/position/risk', (_body, {world, account}) => {
    if (!account.keyWorks) return result(RESULT.KEY_INVALID);
    const {futureBuyed, marginBalance} = assetsOf(account, world.market);
    // Without a positive margin balance the load counts as 0, which avoids a division by zero.
    const load = marginBalance > 0 ? futureBuyed / marginBalance : 0;
    // Counts the limits exceeded: a load of 4 passes 1 and 3, so the level is 2; exactly 1 gives
    // 0.
    return ok({data: {level: [1, 3, 5].filter((limit) => load > limit).length}});
  });
}
