/*
 * Serves two lists: the catalogue of strategies and a ranking of coins. Catalogue entries are
 * completed per request with the number of bots that the caller's account runs, which is 0 for a
 * visitor without one. Coin scores are derived from the coin's name, so no state is kept for them.
 * The ranking is sorted as a whole before a page is cut from it.
 */
import {listOf, numberOf, ok, pageOf, type Body, type Routes, type VisitorCall} from '../api';
import {coinsOf} from '../world/coins';
import {chance, hashText} from '../world/random';
import {isSpot, MARTINGALES} from '../world/strategy';

/** The catalogue: id, kind, AI, yearly yield, labels (0 new, 1 hot, 3 trend, 4 sideways, 5 up, 6 down, 7 one-sided, 8 all). */
export const CATALOGUE: [number, number, number, number, number[]][] = [
  [24, 219, 0, 0.86, [0, 1, 7]],
  [13, 6, 1, 0.42, [1, 4]],
  [9, 101, 1, 0.74, [1, 4]],
  [16, 107, 1, 0.31, [8]],
  [25, 61, 0, 0.45, [0, 7]],
  [8, 1, 1, 0.38, [4, 5]],
  [15, 106, 1, 0.52, [4]],
  [12, 5, 0, 0.27, [5]],
  [2, 2, 0, 0.24, [4]],
  [1, 1, 0, 0.33, [4, 5]],
  [5, 101, 0, 0.61, [4]],
  [14, 7, 0, 0.19, [8]],
  [4, 4, 0, 0.22, [5]],
  [17, 205, 0, 0.57, [3]],
  [7, 201, 0, 0.48, [3]],
  [11, 204, 0, 0.44, [3]],
  [18, 206, 0, 0.4, [3]],
  [19, 51, 0, 0.3, [3, 5]],
  [21, 54, 0, 0.28, [3, 5]],
  [22, 55, 0, 0.34, [3, 5]],
  [23, 56, 0, 0.26, [3, 5]],
];

function catalogue({account}: VisitorCall) {
  // A martingale is listed twice, with and without AI.
  const running = (kind: number, smart: number) =>
    (account?.bots ?? []).filter(
      ({strategy}) => strategy.kind === kind && (!MARTINGALES.has(kind) || Number(strategy.smart ?? 0) === smart),
    ).length;
  // The place in the table decides the order shown, as the first entry gets the highest sort
  // value. Labels become 16 flags by position: [0, 1, 7] sets flags 0, 1 and 7 and leaves the
  // others false.
  return CATALOGUE.map(([id, kind, smart, apy, labels], place) => ({
    id,
    kind,
    type: isSpot(kind) ? 1 : 2,
    smart,
    apy,
    sort: CATALOGUE.length - place,
    my_robot_num: running(kind, smart),
    sys_robot_num: 100 + place * 7,
    flags: Array.from({length: 16}, (_, label) => labels.includes(label)),
  }));
}

/**
 * The order matters: a key's place is part of what its score is drawn from. A key inserted in the
 * middle would change the scores of those after it, and more than ten keys would reach the number
 * 30, which ls uses.
 */
const FIT_KEYS = [
  'dca_spot',
  'grid_spot',
  'infinite_grid',
  'smart_grid',
  'cta_spot',
  'dca_futures',
  'dual_grid',
  'cta_futures',
];

function rankedCoins({platform, keyword, sort}: Body, {world: {market}}: VisitorCall) {
  const wanted = String(keyword ?? '')
    .trim()
    .toUpperCase();
  // The cut to 150 comes before sorting, so coins beyond it are never ranked, however high they
  // would score.
  const rows: Record<string, string | number>[] = coinsOf(String(platform ?? ''))
    .filter(({name, markets}) => markets === 1 && `${name}USDT`.includes(wanted))
    .slice(0, 150)
    .map(({name}) => {
      const seed = hashText(name);
      // A chance of 0.5 gives a score of 70.
      const fits = FIT_KEYS.map((key, place) => [key, Math.round(40 + 60 * chance(seed, 20 + place))]);
      return {
        symbol: `${name}USDT`,
        atr: market.atr(name),
        ls: Math.round(200 * chance(seed, 30) - 100),
        ...Object.fromEntries(fits),
      };
    });
  // -1 puts the largest first, 1 the smallest. Without an order the first field, the coin's fitness, ranks.
  const fields = listOf<{field: string; desc: number}>(sort);
  // A field with desc 0 is one without a wish and takes no part.
  const wishes = fields.filter(({desc}) => desc !== 0);
  // With no fields sent at all, the orders are empty and the rows keep the order of the coin list.
  const orders = wishes.length > 0 ? wishes : fields.slice(0, 1).map(({field}) => ({field, desc: -1}));
  const compare = (one: string | number, other: string | number) =>
    typeof one === 'number' && typeof other === 'number' ? one - other : String(one).localeCompare(String(other));
  return rows.sort((one, other) => {
    // The first field that differs decides; later ones only break ties. A field that a row lacks
    // counts as 0.
    for (const {field, desc} of orders) {
      const difference = compare(one[field] ?? 0, other[field] ?? 0);
      if (difference !== 0) return desc < 0 ? -difference : difference;
    }
    return 0;
  });
}

export function addStrategies(routes: Routes): void {
  routes.post('v2/as/auth/robot/strategies', (_body, call) => ok({data: catalogue(call)}));

  routes.post('v2/as/auth/ai_coin', (body, call) => {
    const rows = rankedCoins(body, call);
    // The count covers all matching rows, not just the page.
    return ok({data: pageOf(rows, body.pageNum, numberOf(body.quantity, 15)), count: rows.length});
  });
}
