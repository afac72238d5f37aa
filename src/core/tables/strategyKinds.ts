/**
 * What the app knows of each kind of bot: its strategy id, the page that creates or edits it,
 * and the page that shows a running one.
 */
import type {BotDetailRoute, BotFormRoute} from '../routeParams';
import {StrategyID, StrategyType} from './enums';

/** The families of kinds that screens treat alike. */
export const futuresTrendKinds: readonly number[] = [
  StrategyType.StrategyFuturesSuperTrend,
  StrategyType.StrategyFuturesAIBeta,
  StrategyType.StrategyFuturesRBreak,
  StrategyType.StrategyFuturesDKama,
  StrategyType.StrategyFuturesMOMENTUM,
];
export const spotTrendKinds: readonly number[] = [
  StrategyType.StrategySpotSuperTrend,
  StrategyType.StrategySpotAIBeta,
  StrategyType.StrategySpotDKAMA,
  StrategyType.StrategySpotMomentum,
];
export const gridKinds: readonly number[] = [
  StrategyType.StrategyGrid,
  StrategyType.StrategyAIGrid,
  StrategyType.StrategyFunnelGrid,
  StrategyType.StrategyFuturesGrid,
  StrategyType.StrategyInfiniteGrid,
];

/** One bot on several coins: a basket, or a pair of two. */
export const severalCoinKinds: readonly number[] = [
  StrategyType.StrategyRebalancing,
  StrategyType.StrategyConvergenceDCA,
];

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
};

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

interface KindPages {
  /** The page that creates or edits such a bot; a kind that can't be made any more has none. */
  edit?: BotFormRoute;
  /** The page of a running bot. */
  detail: BotDetailRoute;
}

const martingale: KindPages = {edit: 'TradeMartingaleBot', detail: 'TradeMartingaleSpotDetail'};
const funnelGrid: KindPages = {edit: 'TradeFunnelGridBot', detail: 'TradeFunnelGridBotDetail'};
const spotTrend: KindPages = {edit: 'TradeSpotCTABot', detail: 'TradeSpotCTABotDetail'};
const futuresTrend: KindPages = {edit: 'TradeBetaBot', detail: 'TradeBetaBotDetail'};
const signalBot: KindPages = {edit: 'CreateSignalRobot', detail: 'SignalBotDetail'};

/** Route names by bot kind. The two shock kinds of old records have no pages. */
export const strategyKindPages: Readonly<Record<number, KindPages | undefined>> = {
  [StrategyType.StrategyMartin]: martingale,
  [StrategyType.StrategyGrid]: {edit: 'TradeClassicGridBot', detail: 'TradeClassicGridBotDetail'},
  [StrategyType.StrategyInfiniteGrid]: funnelGrid,
  [StrategyType.StrategyFunnelGrid]: funnelGrid,
  [StrategyType.StrategyAIGrid]: {edit: 'TradeGridBot', detail: 'TradeGridBotDetail'},
  [StrategyType.StrategyRebalancing]: {edit: 'Rebalancing', detail: 'RebalancingDetail'},
  [StrategyType.StrategySpotSuperTrend]: spotTrend,
  [StrategyType.StrategySpotRBreaker]: {detail: spotTrend.detail},
  [StrategyType.StrategySpotDKAMA]: spotTrend,
  [StrategyType.StrategySpotAIBeta]: spotTrend,
  [StrategyType.StrategySpotMomentum]: spotTrend,
  [StrategyType.StrategySignalBotSpot]: signalBot,
  [StrategyType.StrategyFuturesMartin]: martingale,
  [StrategyType.StrategyFuturesGrid]: {edit: 'TradeDualGridBot', detail: 'TradeDualGridBotDetail'},
  [StrategyType.StrategyConvergenceDCA]: {edit: 'TradeConvergenceDCA', detail: 'TradeConvergenceDCADetail'},
  [StrategyType.StrategyFuturesSuperTrend]: futuresTrend,
  [StrategyType.StrategyFuturesRBreak]: futuresTrend,
  [StrategyType.StrategyFuturesDKama]: futuresTrend,
  [StrategyType.StrategyFuturesAIBeta]: futuresTrend,
  [StrategyType.StrategyFuturesMOMENTUM]: futuresTrend,
  [StrategyType.StrategySignalBot]: signalBot,
};

/** Keys of the guide links by strategy id; every other strategy is sent to the "dca" guide. */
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
};
