import {add} from '../core/helpers/decimals';

/** What the orders look at: running and stopped bots alike have it. */
interface ComparableBot {
  symbol: string;
  strategy: {kind: number; side: number};
}

interface RankedBot extends ComparableBot {
  /** Realised profit. */
  i: number;
  /** Unrealised profit, and its ratio. */
  gains: number;
  gains_percent: number;
  usdtTotal: number;
}

/** The order of the running bots. Names with "Down" put the smallest value first, those with "Up" the largest. */
export enum enumRunningBotSort {
  unInit = -1,
  UsdtDown = 0,
  UsdtUp = 1,
  GainsUsdtTotalDown = 2,
  GainsUsdtTotalUp = 3,
  GainsPercentDown = 4,
  GainsPercentUp = 5,
  KindDown = 6,
  KindUp = 7,
  GainsDown = 8,
  GainsUp = 9,
}

/** Of one symbol the lower kind comes first, of one kind the lower side. */
export const getSameSymbol = (a: ComparableBot, b: ComparableBot): number =>
  a.strategy.kind - b.strategy.kind || a.strategy.side - b.strategy.side;

/** Symbols from A to Z. */
export const getKindCompareDown = (a: ComparableBot, b: ComparableBot): number =>
  a.symbol === b.symbol ? getSameSymbol(a, b) : a.symbol.localeCompare(b.symbol);

/** Symbols from Z to A; the bots of one symbol stay in their order. */
export const getKindCompareUp = (a: ComparableBot, b: ComparableBot): number =>
  a.symbol === b.symbol ? getSameSymbol(a, b) : b.symbol.localeCompare(a.symbol);

/** What the position is worth now. */
const worth = ({gains, usdtTotal}: RankedBot): number => add(Number(gains) || 0, Number(usdtTotal) || 0);

export type Compare<Bot> = (a: Bot, b: Bot) => number;
export const smallestFirst =
  <Bot>(value: (bot: Bot) => number): Compare<Bot> =>
  (a, b) =>
    value(a) - value(b);
export const largestFirst =
  <Bot>(value: (bot: Bot) => number): Compare<Bot> =>
  (a, b) =>
    value(b) - value(a);

const COMPARISONS: Record<enumRunningBotSort, Compare<RankedBot>> = {
  [enumRunningBotSort.unInit]: largestFirst(worth),
  [enumRunningBotSort.UsdtDown]: smallestFirst(({i}) => i),
  [enumRunningBotSort.UsdtUp]: largestFirst(({i}) => i),
  [enumRunningBotSort.GainsUsdtTotalDown]: smallestFirst(worth),
  [enumRunningBotSort.GainsUsdtTotalUp]: largestFirst(worth),
  [enumRunningBotSort.GainsPercentDown]: smallestFirst(({gains_percent}) => gains_percent),
  [enumRunningBotSort.GainsPercentUp]: largestFirst(({gains_percent}) => gains_percent),
  [enumRunningBotSort.KindDown]: getKindCompareDown,
  [enumRunningBotSort.KindUp]: getKindCompareUp,
  [enumRunningBotSort.GainsDown]: smallestFirst(({gains}) => gains),
  [enumRunningBotSort.GainsUp]: largestFirst(({gains}) => gains),
};

export const _sortTradeSpotList = <T extends RankedBot>(bots: readonly T[], sort: enumRunningBotSort): T[] =>
  [...bots].sort(COMPARISONS[sort]);

/** One column of a list of bots: the orders that its head steps through. */
export type SortHead<Order = enumRunningBotSort> = readonly (readonly [down: Order, up: Order])[];

export const SORT_HEADS = {
  symbol: [[enumRunningBotSort.KindDown, enumRunningBotSort.KindUp]],
  positions: [[enumRunningBotSort.GainsUsdtTotalDown, enumRunningBotSort.GainsUsdtTotalUp]],
  realised: [[enumRunningBotSort.UsdtDown, enumRunningBotSort.UsdtUp]],
  floating: [
    [enumRunningBotSort.GainsDown, enumRunningBotSort.GainsUp],
    [enumRunningBotSort.GainsPercentDown, enumRunningBotSort.GainsPercentUp],
  ],
} as const satisfies Record<string, SortHead>;

/** The order after a tap on a head: through its own ones, then the list's usual one, then from the start. */
export function nextOrder<Order>(current: Order, head: SortHead<Order>, usual: Order): Order {
  const steps = head.flat() as Order[];
  return steps[steps.indexOf(current) + 1] ?? usual;
}

export const randmSort = (current: enumRunningBotSort, head: SortHead): enumRunningBotSort =>
  nextOrder(current, head, enumRunningBotSort.unInit);

/**
 * The shown bots after an answer of the service: each keeps its place, new ones come last. A list that was empty
 * starts in the chosen order.
 */
export function mergeBots<T extends RankedBot & {id: number}>(
  shown: readonly T[],
  fresh: readonly T[],
  sort: enumRunningBotSort,
): T[] {
  const waiting = new Map(fresh.map((bot) => [bot.id, bot]));
  const kept = shown.flatMap(({id}) => {
    const bot = waiting.get(id);
    waiting.delete(id);
    return bot ? [bot] : [];
  });
  return kept.length > 0 ? [...kept, ...waiting.values()] : _sortTradeSpotList(fresh, sort);
}
