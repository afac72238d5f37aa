/** The path and the body with which each kind of bot is tested. */
import {ownExchange} from '../core/helpers/userExchange';
import {StrategyID} from '../core/tables/enums';
import type {TrendStrategyID} from '../core/tables/strategyKinds';
import type {BackTestBody} from '../model/backTestRecords';
import type {VOStrategy} from '../model/VOStrategy';
import type {VOTrendStrategy} from '../model/VOTrendStrategy';
import {Action} from '../net/Action';
import {signal} from '../net/signalPaths';

/**
 * Picks out of a trend strategy the indicator settings that one kind of test takes. The result is
 * spread into the body ahead of the settings that all trend kinds share.
 */
type Indicators = (trend: VOTrendStrategy) => object;

/**
 * The two limits 2 and 30 are fixed and not read from the strategy; futures and spot share this
 * picker.
 */
const dkama: Indicators = ({atrPeriod, fastPeriod, slowPeriod}) => ({
  atrPeriod,
  fastPeriod,
  slowPeriod,
  fastest: 2,
  slowest: 30,
});

const aiBeta: Indicators = ({longBarLeft, longBarRight, shortBarLeft, shortBarRight, volumeThreshold}) => ({
  atrPeriod: 24,
  longBarLeft,
  longBarRight,
  shortBarLeft,
  shortBarRight,
  volumeThreshold,
});

/**
 * The strategy's `dataSource` goes out under another name, `dataSrc`, so a plain spread of the
 * strategy would not do.
 */
const superTrend: Indicators = ({trendPeriod, trendMult, dataSource}) => ({
  atrPeriod: 24,
  changeAtr: true,
  trendPeriod,
  trendMult,
  dataSrc: dataSource,
});

const momentum: Indicators = ({periodBB, multBB, periodKC, multKC, UseTrKC, useExtremeOrders}) => ({
  atrPeriod: 12,
  periodBB,
  multBB,
  periodKC,
  multKC,
  UseTrKC,
  useExtremeOrders,
});

type TrendTest = [path: string, kind: 'futures' | 'spot', Indicators];

/**
 * `satisfies` makes the compiler demand an entry for each trend kind, while the wider declared
 * type lets any number be looked up and forces the check for undefined. A spot kind shares its
 * picker with the futures kind and differs in path and market.
 */
const TREND_TESTS: Record<number, TrendTest | undefined> = {
  [StrategyID.DKAMA]: [Action.backtest, 'futures', dkama],
  [StrategyID.AIBeta]: [Action.backtestAibeta, 'futures', aiBeta],
  [StrategyID.SuperTrend]: [Action.backtestSupertrend, 'futures', superTrend],
  [StrategyID.MOMENTUM]: [Action.backtestMomentum, 'futures', momentum],
  [StrategyID.DKAMASpot]: [Action.backtestSpotDkama, 'spot', dkama],
  [StrategyID.AIBetaSpot]: [Action.backtestSpotAibeta, 'spot', aiBeta],
  [StrategyID.SuperTrendSpot]: [Action.backtestSpotSupertrend, 'spot', superTrend],
  [StrategyID.MOMENTUMSpot]: [Action.backtestSpotMomentum, 'spot', momentum],
} satisfies Record<TrendStrategyID, TrendTest>;

/**
 * `start` and `end` are in seconds. A kind that is no trend strategy is tested as a signal robot. The body lacks only the
 * fee, `simulate.exFeeRate`, which may have to be asked for.
 */
export function backTestRequest(
  info: VOStrategy,
  candles: {start: number; end: number; interval: string},
): {path: string; isSpot: boolean; body: BackTestBody} {
  // In the branch for signal robots `info.toString()` has to give JSON, or the parse throws.
  // `start`, `end` and `simulate` are written after the record and replace its fields of those
  // names.
  const test = TREND_TESTS[info.kindId];
  if (!test) {
    const simulate = {kline: {...candles, kind: 'spot'}};
    const record = JSON.parse(info.toString()) as object;
    const body = {...record, start: candles.start, end: candles.end, simulate};
    return {path: signal.v2_as_signal_simulate, isSpot: false, body};
  }
  const [path, kind, indicators] = test;
  const isSpot = kind === 'spot';
  const {trend, direction, leverage} = info;
  // Without a key the record names no exchange.
  const exchange = info.exchange || ownExchange();
  // Later keys win, so a shared setting would replace an indicator of the same name. `||` also
  // passes over a number 0: a first profit of 0 with an `AIProfit` of 3 sends 3. For spot the
  // spread of `false` adds nothing, so the body then has neither `direction` nor `leverage`.
  const body = {
    ...indicators(trend),
    gainPercent: info.profit[0] || info.AIProfit,
    lossPercent: info.margin[0],
    profitCall: info.profitCall,
    atrMult: trend.atrMult,
    lossType: trend.lossType,
    simulate: {
      USDT: info.usdt,
      maxCount: info.orderCount,
      ...(!isSpot && {direction, leverage}),
      kline: {...candles, kind, exchange, symbol: info.symbols[0]},
    },
  };
  return {path, isSpot, body};
}
