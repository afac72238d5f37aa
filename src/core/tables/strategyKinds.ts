/**
 * What the app knows of each kind of bot: its family, the page that creates or edits it, the page that shows a running
 * one, and its strategy id.
 */
import type {BotDetailRoute, BotFormRoute} from '../routeParams';
import {StrategyID, StrategyType, type SMART_TYPE} from './enums';

/**
 * A kind of bot. Tables by kind are typed with it: whoever adds a member to `StrategyType` is told by the type check
 * which of them lack it.
 */
export type BotKind = Exclude<StrategyType, StrategyType.FUTURE_VALUE>;

/** Most screens treat the kinds of a family alike. A basket and a pair are one bot on several coins. */
type BotFamily = 'dca' | 'grid' | 'basket' | 'pair' | 'spotTrend' | 'futuresTrend' | 'signalBot' | 'retired';

interface GridTerms {
  /** Its floor and ceiling: people type them, or they follow from the lines and today's price. */
  band: 'typed' | 'fitted';
  /** The field in which it may still have the interval of another day. Its form neither shows nor changes that. */
  staleInterval: 'interval' | 'profit' | undefined;
}

interface KindOfBot extends Partial<GridTerms> {
  family: BotFamily;
  /**
   * What its amount means: the size of each of its equal orders, that of the first order of a ladder, or the total that
   * a funnel or a basket divides.
   */
  orders: 'equal' | 'ladder' | 'funnel' | 'basket';
  /** The page that creates or edits such a bot. */
  edit: BotFormRoute | undefined;
  /** The page of a running bot. */
  detail: BotDetailRoute | undefined;
  /** The field by which the list of coins ranks them for a launch on several. */
  fitness: string;
}

/** Only a kind that can't be made any more may lack a page. Each grid has its terms. */
type KindWithPages = KindOfBot &
  ({family: 'retired'} | {edit: BotFormRoute; detail: BotDetailRoute}) &
  ({family: Exclude<BotFamily, 'grid'>} | ({family: 'grid'} & GridTerms));

const martingale = {
  family: 'dca',
  orders: 'ladder',
  edit: 'TradeMartingaleBot',
  detail: 'TradeMartingaleSpotDetail',
} as const;
const funnelGrid = {
  family: 'grid',
  orders: 'funnel',
  edit: 'TradeFunnelGridBot',
  detail: 'TradeFunnelGridBotDetail',
  band: 'fitted',
  staleInterval: undefined,
} as const;
const signalBot = {
  family: 'signalBot',
  orders: 'equal',
  edit: 'CreateSignalRobot',
  detail: 'SignalBotDetail',
} as const;
const spotTrend: KindWithPages = {
  family: 'spotTrend',
  orders: 'equal',
  edit: 'TradeSpotCTABot',
  detail: 'TradeSpotCTABotDetail',
  fitness: 'dca_spot',
};
const futuresTrend: KindWithPages = {
  family: 'futuresTrend',
  orders: 'equal',
  edit: 'TradeBetaBot',
  detail: 'TradeBetaBotDetail',
  fitness: 'dca_spot',
};
/** Named in old records alone. */
const shock: KindWithPages = {
  family: 'retired',
  orders: 'equal',
  edit: undefined,
  detail: undefined,
  fitness: 'dca_spot',
};

/** By the kind's number, which the service may know and the app not. */
export const botKinds: Readonly<Record<number, KindOfBot | undefined>> = {
  [StrategyType.StrategyMartin]: {...martingale, fitness: 'dca_spot'},
  [StrategyType.StrategyGrid]: {
    family: 'grid',
    orders: 'equal',
    edit: 'TradeClassicGridBot',
    detail: 'TradeClassicGridBotDetail',
    fitness: 'grid_spot',
    band: 'typed',
    staleInterval: 'interval',
  },
  [StrategyType.StrategyShock]: shock,
  [StrategyType.StrategyInfiniteGrid]: {...funnelGrid, fitness: 'infinite_grid'},
  [StrategyType.StrategyFunnelGrid]: {...funnelGrid, fitness: 'dca_spot'},
  [StrategyType.StrategyAIGrid]: {
    family: 'grid',
    orders: 'equal',
    edit: 'TradeGridBot',
    detail: 'TradeGridBotDetail',
    fitness: 'smart_grid',
    band: 'fitted',
    staleInterval: 'profit',
  },
  [StrategyType.StrategyRebalancing]: {
    family: 'basket',
    orders: 'basket',
    edit: 'Rebalancing',
    detail: 'RebalancingDetail',
    fitness: 'rebalance',
  },
  [StrategyType.StrategySpotSuperTrend]: spotTrend,
  [StrategyType.StrategySpotRBreaker]: {...spotTrend, family: 'retired', edit: undefined},
  [StrategyType.StrategySpotDKAMA]: spotTrend,
  [StrategyType.StrategySpotAIBeta]: spotTrend,
  [StrategyType.StrategySpotMomentum]: spotTrend,
  [StrategyType.StrategySignalBotSpot]: {...signalBot, fitness: 'cta_spot'},
  [StrategyType.StrategyFuturesMartin]: {...martingale, fitness: 'dca_futures'},
  [StrategyType.StrategyFuturesShock]: shock,
  [StrategyType.StrategyFuturesGrid]: {
    family: 'grid',
    orders: 'equal',
    edit: 'TradeDualGridBot',
    detail: 'TradeDualGridBotDetail',
    fitness: 'dual_grid',
    band: 'fitted',
    staleInterval: 'profit',
  },
  [StrategyType.StrategyConvergenceDCA]: {
    family: 'pair',
    orders: 'ladder',
    edit: 'TradeConvergenceDCA',
    detail: 'TradeConvergenceDCADetail',
    fitness: 'relative_value',
  },
  [StrategyType.StrategyFuturesSuperTrend]: futuresTrend,
  [StrategyType.StrategyFuturesRBreak]: futuresTrend,
  [StrategyType.StrategyFuturesDKama]: futuresTrend,
  [StrategyType.StrategyFuturesAIBeta]: futuresTrend,
  [StrategyType.StrategyFuturesMOMENTUM]: futuresTrend,
  [StrategyType.StrategySignalBot]: {...signalBot, fitness: 'cta_futures'},
} satisfies Record<BotKind, KindWithPages>;

const kindsWith = (isMeant: (kind: KindOfBot) => boolean): readonly number[] =>
  Object.keys(botKinds)
    .map(Number)
    .filter((kind) => isMeant(botKinds[kind]!));
const kindsOf = (...families: BotFamily[]) => kindsWith(({family}) => families.includes(family));

export const dcaKinds = kindsOf('dca');
export const gridKinds = kindsOf('grid');
export const spotTrendKinds = kindsOf('spotTrend');
export const futuresTrendKinds = kindsOf('futuresTrend');
export const signalBotKinds = kindsOf('signalBot');
export const severalCoinKinds = kindsOf('basket', 'pair');

/** Nobody types the floor and the ceiling of these grids. */
export const FITTED_BAND = kindsWith(({band}) => band === 'fitted');

type KindWithAI = StrategyType.StrategyMartin | StrategyType.StrategyFuturesMartin;
/** The spot R-Breaker has no strategy of its own. */
type KindWithId = Exclude<BotKind, KindWithAI | StrategyType.StrategySpotRBreaker>;

/** Strategy ids by bot kind; the martingale kinds are looked up as kind, "_" and smart type. */
export const strategyKindIdMap: Readonly<Record<string | number, number | undefined>> = {
  '1_0': StrategyID.Martin,
  '1_1': StrategyID.MartinAI,
  2: StrategyID.ClassicGrid,
  3: StrategyID.Shock,
  4: StrategyID.InfiniteGrid,
  5: StrategyID.Grid12,
  6: StrategyID.GridAI,
  7: StrategyID.Rebalancing,
  51: StrategyID.SuperTrendSpot,
  54: StrategyID.DKAMASpot,
  55: StrategyID.AIBetaSpot,
  56: StrategyID.MOMENTUMSpot,
  61: StrategyID.SignalBotSpot,
  '101_0': StrategyID.MartinFutrue,
  '101_1': StrategyID.MartinFutrueAI,
  103: StrategyID.ShockFutrue,
  106: StrategyID.DualGridAI,
  107: StrategyID.RelativeValue,
  201: StrategyID.SuperTrend,
  202: StrategyID.RBreaker,
  204: StrategyID.DKAMA,
  205: StrategyID.AIBeta,
  206: StrategyID.MOMENTUM,
  219: StrategyID.SignalBot,
} satisfies Record<KindWithId | `${KindWithAI}_${SMART_TYPE}`, StrategyID>;

/** Strategies that follow no trend indicator. */
type StrategyWithoutTrend =
  | StrategyID.Martin
  | StrategyID.MartinAI
  | StrategyID.MartinFutrue
  | StrategyID.MartinFutrueAI
  | StrategyID.ClassicGrid
  | StrategyID.InfiniteGrid
  | StrategyID.Grid12
  | StrategyID.GridAI
  | StrategyID.DualGridAI
  | StrategyID.Rebalancing
  | StrategyID.RelativeValue
  | StrategyID.RBreaker
  | StrategyID.Shock
  | StrategyID.ShockFutrue
  | StrategyID.SignalBot
  | StrategyID.SignalBotSpot;

/** Tables of trend indicators are typed with it. */
export type TrendStrategyID = Exclude<StrategyID, StrategyWithoutTrend>;

/** True for the kinds whose strategy id depends on who chose the parameters. */
export function kindHasAI(kind: number): boolean {
  return kind === StrategyType.StrategyMartin || kind === StrategyType.StrategyFuturesMartin;
}

/** The strategy id of a bot kind; nothing for a kind without one. */
export function strategyIdOfKind(kind: number, smart = 1): number | undefined {
  return strategyKindIdMap[kindHasAI(kind) ? `${kind}_${smart}` : kind];
}

/** What stands between the coins of a bot. */
export const coinSeparatorOfKind = (kind: number): string => (kind === StrategyType.StrategyRebalancing ? '|' : '/');

/** The DCA strategies, and those that nobody can choose any more, are sent to the "dca" guide. */
type StrategyWithoutGuide =
  | StrategyID.Martin
  | StrategyID.MartinAI
  | StrategyID.MartinFutrue
  | StrategyID.MartinFutrueAI
  | StrategyID.Shock
  | StrategyID.ShockFutrue
  | StrategyID.RBreaker;

/** Keys of the guide links by strategy id. */
export const strategyGuideKeys: Readonly<Record<number, string | undefined>> = {
  [StrategyID.ClassicGrid]: 'grid',
  [StrategyID.Grid12]: 'grid',
  [StrategyID.InfiniteGrid]: 'infiniteGrid',
  [StrategyID.GridAI]: 'aigrid',
  [StrategyID.Rebalancing]: 'rebalancing',
  [StrategyID.DualGridAI]: 'dualgrid',
  [StrategyID.RelativeValue]: 'relativeValue',
  [StrategyID.SuperTrend]: 'supertrend',
  [StrategyID.SuperTrendSpot]: 'supertrend',
  [StrategyID.DKAMA]: 'dkama',
  [StrategyID.DKAMASpot]: 'dkama',
  [StrategyID.AIBeta]: 'aibeta',
  [StrategyID.AIBetaSpot]: 'aibeta',
  [StrategyID.MOMENTUM]: 'momentum',
  [StrategyID.MOMENTUMSpot]: 'momentum',
  [StrategyID.SignalBot]: 'SignalBot',
  [StrategyID.SignalBotSpot]: 'SignalBotSpot',
} satisfies Record<Exclude<StrategyID, StrategyWithoutGuide>, string>;
