/*
 * Supplies the starting parameters of a new bot as a partial record, which the caller lays over
 * its own. The kind selects a function from a table, and calling it builds the values. Martingale,
 * grid and trend kinds share one builder each, with single figures passed in or added. An unlisted
 * kind above 200 is treated as a futures trend bot, another unlisted kind yields undefined and so
 * changes nothing.
 */
import {FutureSideType, SMART_TYPE, StrategyType, TradeStrategyState} from '../core/tables/enums';
import type {BotKind} from '../core/tables/strategyKinds';
import type {VOStrategy} from './VOStrategy';

type Defaults = Partial<VOStrategy>;

const MIN_USDT = 16;

const sevenTimes = (value: number): number[] => Array.from({length: 7}, () => value);

/**
 * `multiply` has as many entries as `orderCount`, so the two counts belong together. With a
 * multiplier of 1.6 the first order of 16 USDT is followed by 25.6 and then 40.96.
 */
const martingale = (multiplier: number): Defaults => ({
  orderCount: 7,
  smart: SMART_TYPE.ADVANCED,
  state: TradeStrategyState.Loop,
  usdt: MIN_USDT,
  multiply: sevenTimes(multiplier),
  profit: [3],
  margin: [8],
  profitCall: 0.2,
  marginCall: 0.1,
});

/**
 * An `equiratio` of 1 keeps all steps equally wide: at an interval of 2 percent, 20 steps cover 40
 * percent of the price.
 */
const grid = (): Defaults => ({
  orderCount: 20,
  usdt: MIN_USDT,
  profitCall: 0,
  marginCall: 0,
  equiratio: 1,
  interval: 2,
});

/**
 * The zeros are written out because they must also replace figures that the record already holds.
 */
const trend = (orderCount: number): Defaults => ({
  usdt: 100,
  profit: [0],
  margin: [0],
  gainLimit: 0,
  lostLimit: 0,
  profitCall: 0,
  state: TradeStrategyState.Loop,
  orderCount,
});
const spotTrend = () => trend(3);
const futuresTrend = () => trend(5);

/** The forms of the first two fill everything by themselves, and nobody can create the others. */
type KindWithoutDefaults =
  | StrategyType.StrategyInfiniteGrid
  | StrategyType.StrategySignalBotSpot
  | StrategyType.StrategySpotRBreaker
  | StrategyType.StrategyShock
  | StrategyType.StrategyFuturesShock;

/** Made anew for each record, which edits its lists. */
const DEFAULTS: Readonly<Record<number, (() => Defaults) | undefined>> = {
  [StrategyType.StrategyMartin]: () => martingale(1.6),
  [StrategyType.StrategyGrid]: grid,
  [StrategyType.StrategyFunnelGrid]: () => ({
    orderCount: 20,
    usdt: MIN_USDT,
    profitCall: 0.001,
    marginCall: 0.001,
    USDTLimit: 830,
  }),
  [StrategyType.StrategyAIGrid]: grid,
  [StrategyType.StrategyRebalancing]: () => ({threshold: 1}),
  [StrategyType.StrategySpotSuperTrend]: spotTrend,
  [StrategyType.StrategySpotDKAMA]: spotTrend,
  [StrategyType.StrategySpotAIBeta]: spotTrend,
  [StrategyType.StrategySpotMomentum]: spotTrend,
  [StrategyType.StrategyFuturesMartin]: () => martingale(1.8),
  [StrategyType.StrategyFuturesGrid]: () => ({...grid(), state: TradeStrategyState.Loop}),
  // VOStrategy.setInitDefault assigns these after its general futures values, so the leverage of
  // 10 replaces 5. There is no `orderCount` here, which leaves the record's own in place.
  [StrategyType.StrategyConvergenceDCA]: () => ({
    smart: SMART_TYPE.AI,
    state: TradeStrategyState.Loop,
    usdt: 100,
    multiply: sevenTimes(2),
    profit: [3],
    margin: [8],
    side: FutureSideType.UPDOWN,
    leverage: 10,
  }),
  [StrategyType.StrategyFuturesSuperTrend]: futuresTrend,
  [StrategyType.StrategyFuturesRBreak]: futuresTrend,
  [StrategyType.StrategyFuturesDKama]: futuresTrend,
  [StrategyType.StrategyFuturesAIBeta]: futuresTrend,
  [StrategyType.StrategyFuturesMOMENTUM]: futuresTrend,
  [StrategyType.StrategySignalBot]: futuresTrend,
} satisfies Record<Exclude<BotKind, KindWithoutDefaults>, () => Defaults>;

/** The parameters of a new bot that depend on its kind. Above 200 the service may offer trend strategies unknown here. */
export const kindDefaults = (kind: number): Defaults | undefined =>
  (DEFAULTS[kind] ?? (kind > 200 ? futuresTrend : undefined))?.();
