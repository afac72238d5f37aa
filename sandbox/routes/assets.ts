import {ok, result, type Routes} from '../api';
import {assetsOf} from '../world/assets';
import {RESULT} from '../world/codes';

/** What an account holds on its exchange. */
export function addAssets(routes: Routes): void {
  routes.member('v1/assets', (_body, {account}) => (account.exchange ? ok(assetsOf(account)) : result(RESULT.NO_KEY)));

  routes.member('v1/t/a/position/risk', (_body, {account}) => {
    if (!account.keyWorks) return result(RESULT.KEY_INVALID);
    const {futureBuyed, marginBalance} = assetsOf(account);
    const load = marginBalance > 0 ? futureBuyed / marginBalance : 0;
    return ok({data: {level: [1, 3, 5].filter((limit) => load > limit).length}});
  });
}
