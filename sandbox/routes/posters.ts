/*
 * Makes up to 40 poster bots for one smart strategy of the catalogue, one for each coin, with
 * figures drawn from the coin's name and the strategy's id.
 */
import {numberOf, ok, result, type Routes} from '../api';
import {RESULT} from '../world/codes';
import {coinsOf} from '../world/coins';
import {between, hashText} from '../world/random';
import {CATALOGUE} from './strategies';

const BOTS = 40;

/** The bots that an AI strategy offers for a poster. */
export function addPosters(routes: Routes): void {
  routes.member('v1/genPoster', ({kind_id}) => {
    // An unknown strategy, or one that isn't smart, leaves id undefined through the empty list.
    const [id, kind] = CATALOGUE.find(([listed, , smart]) => listed === numberOf(kind_id) && smart === 1) ?? [];
    if (!id) return result(RESULT.BAD_PARAMETER);
    const data = coinsOf('binance')
      .filter(({markets}) => markets === 1)
      .slice(0, BOTS)
      .map(({name}, place) => {
        // Four numbers are set aside for each strategy, so fields 0 to 3 don't overlap: id 3 uses
        // 12 to 15, id 4 starts at 16.
        const drawn = (low: number, high: number, field: number) => between(low, high, hashText(name), id * 4 + field);
        // Places stay below 40, so id 3 yields bots 300 to 339 and can't run into those of id 4.
        return {
          id: id * 100 + place,
          symbols: [`${name}USDT`],
          usdt: Number(drawn(10, 60, 0).toFixed(2)),
          kind,
          partiality: Math.floor(drawn(0, 4, 1)),
          orderCount: Math.floor(drawn(5, 10, 2)),
          multiply: [1, Number(drawn(1.2, 2, 3).toFixed(1))],
        };
      });
    return ok({data});
  });
}
