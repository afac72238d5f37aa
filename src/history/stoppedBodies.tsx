/** What the page of a stopped bot tells, by the bot's kind. */
import type {Cell} from '../bots/detail/ParameterCard';
import {LegSides} from '../bots/convergence/LegSides';
import {limitsOf, openText, parameter, percentText, type Parameter} from '../bots/detail/figures';
import {cutPrice} from '../bots/grid/gridParameters';
import {percentOf} from '../bots/grid/prices';
import {exitSignal} from '../bots/indicators/detail/trendFigures';
import {mostOf} from '../bots/orderSize';
import {dollars, numberText, roundedDollars} from '../core/helpers/amounts';
import {minus} from '../core/helpers/decimals';
import {CTAGainLostType, FutureSideType, StrategyType} from '../core/tables/enums';
import type {BotKind} from '../core/tables/strategyKinds';
import {LANAGER_STR} from '../i18n/lookup';
import type {TextKey} from '../i18n/textKey';
import {StrategyManager} from '../model/StrategyManager';
import type {VOStrategy} from '../model/VOStrategy';
import {NONE, orderPlace, percentOr, settingText, type ShownRecord} from './stoppedTexts';

/** Covers a value that the publisher of a copied bot keeps private. */
type Cover = (value: string) => string;
const openly: Cover = (value) => value;

/**
 * One entry of the table at the end. The flags steer StoppedPanel, where a missing one counts as
 * false; the cells of the card come from parameters().
 */
export interface StoppedBody {
  /** The name of the row that tells why the bot stopped. */
  cause?: TextKey;
  /** Long and short stand beside the title: in the colours that the user chose for rises and falls, or in fixed ones. */
  side?: 'chosen' | 'fixed';
  /**
   * Adds a row with the risk to the figures at the top. The bodies that list the risk among their
   * parameters leave this out, so that it isn't told twice.
   */
  hasRisk?: boolean;
  /** A gain carries a plus. */
  hasPlus?: boolean;
  /** The largest position is rounded, where others cut it. */
  isRounded?: boolean;
  /** Without a cover of its own, all parameters of a private copy are covered. */
  hasCover?: boolean;
  /**
   * Each inner array is one row of the card, and a single row of more than 2 cells makes the whole
   * card 3 columns wide. Where hasCover is set, a value that isn't passed through the cover is
   * readable in a private copy too.
   */
  parameters(record: ShownRecord, cover: Cover): Cell[][];
}

const inBrackets = (text: string): string => (text ? `(${text})` : '');
/**
 * A leverage of 5 gives 5X, and 0 gives an empty text, which inBrackets() then leaves without
 * brackets.
 */
const leverageSide = ({leverage}: VOStrategy): string => (leverage > 0 ? `${leverage}X` : '');

/** With the leverage, where there is one. */
const riskText = (strategy: VOStrategy): string =>
  settingText(`trade_bot_partiality${strategy.partiality}`) + inBrackets(leverageSide(strategy));

const ordersOf = ({count, strategy}: ShownRecord): Parameter =>
  parameter('trade_bot_ordercount', `${count}/${strategy.orderCount}`);

/**
 * One cover serves both ends; a second one lets the low end differ, as funnelGrid does with
 * openly.
 */
const bandOf = ({high, low}: VOStrategy, coverHigh: Cover, coverLow = coverHigh): Parameter[] => [
  parameter('trade_bot_high', coverHigh(cutPrice(high))),
  parameter('trade_bot_low', coverLow(cutPrice(low))),
];

// Grids

const aiGrid: StoppedBody = {
  hasCover: true,
  parameters({strategy}, cover) {
    const {USDTLimit, usdt, orderCount, interval, equidifference, equiratio, high, low, firstUSDT, side} = strategy;
    // An equidifference above 0 decides for the arithmetic layout, whose step is shown in percent.
    // Otherwise equiratio is shown as a factor, so that 1.2 reads 1.2X.
    const isArithmetic = equidifference > 0;
    const layout = LANAGER_STR(isArithmetic ? 'trade_bot_equidifference' : 'trade_bot_equiratio');
    const grids = StrategyManager.getFirstGridsBySide(firstUSDT, side);
    // Only the end at which the last grid is filled is public.
    const [coverHigh, coverLow] = side === FutureSideType.DOWN ? [openly, cover] : [cover, openly];
    return [
      [
        parameter('trade_plan_expenditure', dollars(USDTLimit, 0)),
        parameter('trade_bot_firstusdt', grids + LANAGER_STR('common_grid_unit')),
        parameter('trade_strategy_partiality_title', cover(riskText(strategy))),
      ],
      [
        parameter('trade_bot_grid_usdt', dollars(usdt)),
        parameter('trade_bot_grid_ordercount', numberText(orderCount)),
        parameter('trade_bot_grid_interval', cover(percentOr(interval))),
      ],
      [
        {
          // Who may not see the layout doesn't learn its kind either.
          label: LANAGER_STR('trade_bot_grid_model') + (cover(layout) === layout ? `(${layout})` : ''),
          value: cover(isArithmetic ? percentOr(equidifference) : `${numberText(equiratio)}X`),
        },
      ],
      [
        parameter('trade_bot_resistance', coverHigh(cutPrice(high))),
        parameter('trade_bot_support', coverLow(cutPrice(low))),
        {label: '', value: ''},
      ],
      limitsOf(strategy),
    ];
  },
};

/** The interval of the last order's grid, in percent. */
const gridInterval = (record: ShownRecord): number | undefined =>
  record.strategy.profit[orderPlace(record)] ?? record.strategy.profit[0];

/**
 * The caller chooses the cover because the grids differ: classicGrid leaves both values open,
 * while funnelGrid hides them in a private copy.
 */
const trailingOf = ({profitCall, marginCall}: VOStrategy, cover: Cover): Parameter[] => [
  parameter('trade_bot_profitCall', cover(percentOr(profitCall))),
  parameter('trade_bot_marginCall', cover(percentOr(marginCall))),
];

const classicGrid: StoppedBody = {
  hasRisk: true,
  hasPlus: true,
  hasCover: true,
  parameters: (record, cover) => [
    [
      parameter('trade_bot_grid_usdt', roundedDollars(record.strategy.usdt)),
      parameter('trade_bot_grid_ordercount', numberText(record.strategy.orderCount)),
      parameter('trade_bot_grid_interval', cover(percentOr(gridInterval(record)))),
    ],
    trailingOf(record.strategy, openly),
    bandOf(record.strategy, cover),
    limitsOf(record.strategy),
  ],
};

const funnelGrid: StoppedBody = {
  hasRisk: true,
  hasCover: true,
  parameters(record, cover) {
    // Undefined if profit has no entry for the order's place and none at 0. The text for that case
    // is chosen inside the cover, so a private copy doesn't tell that the interval is missing.
    const interval = gridInterval(record);
    return [
      [
        parameter('trade_plan_expenditure', dollars(record.strategy.USDTLimit, 0)),
        parameter('trade_bot_grid_interval', cover(interval === undefined ? NONE : percentText(interval))),
      ],
      trailingOf(record.strategy, cover),
      bandOf(record.strategy, cover, openly),
      limitsOf(record.strategy),
    ];
  },
};

const infiniteGrid: StoppedBody = {
  isRounded: true,
  hasCover: true,
  parameters({strategy}, cover) {
    const {USDTLimit, threshold, margin} = strategy;
    // The first entry of margin is one share and the rest of 100 is the other: a base of 30 gives
    // 30 and 70. Without an entry both cells show NONE, since there is nothing to take the rest
    // from.
    const base = margin[0];
    const part = (share: number) => `${percentText(share)}(${roundedDollars(percentOf(USDTLimit, share))})`;
    return [
      [
        parameter('funnel_grid_total', dollars(USDTLimit, 0)),
        parameter('funnel_grid_interval', cover(percentText(threshold))),
      ],
      [
        parameter('funnel_grid_bottom', base === undefined ? NONE : part(base)),
        parameter('funnel_grid_margincall', base === undefined ? NONE : part(minus(100, base))),
      ],
      limitsOf(strategy),
    ];
  },
};

// Rebalancing

/** What others keep as their risk level is a basket's weighting. */
const rebalancing: StoppedBody = {
  hasCover: true,
  parameters: ({strategy}, cover) => [
    [parameter('trade_rebalancing_threshold', cover(percentOr(strategy.threshold)))],
    limitsOf(strategy),
  ],
};

// Bots that add orders on the way

/** The size and the distance of the order after the last one; empty once the lists have ended. */
function stepOf(record: ShownRecord, cover: Cover): [multiplier: Parameter, interval: Parameter] {
  const {multiply, margin} = record.strategy;
  const place = orderPlace(record);
  // Past the end of the list the entry is undefined. The empty text goes through the cover too, so
  // a private copy shows the notice there and doesn't give away that the list has ended.
  const multiplier = multiply[place];
  return [
    parameter('trade_bot_multiply', cover(multiplier === undefined ? '' : numberText(multiplier))),
    parameter('trade_bot_margin', cover(percentOr(margin[place]))),
  ];
}

/** An entry of 0 stands for the first one. */
function takeProfitOf(record: ShownRecord): Parameter {
  // The || matters here, where gridInterval() uses ??: with a profit of [1.5, 0, 2] and place 1
  // this takes 1.5, while ?? would keep the 0. A place past the end falls back to the first entry
  // as well.
  const {profit} = record.strategy;
  return parameter('trade_bot_profit_title', percentOr(profit[orderPlace(record)] || profit[0]));
}

const aiModeOf = ({isAI}: VOStrategy, cover: Cover): Parameter =>
  parameter('my_set_space_future_smart', cover(openText(isAI)));

/**
 * Serves both StrategyMartin and StrategyFuturesMartin. The side is asked for in either case, and
 * the panel leaves the mark out where the leverage is 0.
 */
const martingale: StoppedBody = {
  side: 'chosen',
  isRounded: true,
  hasCover: true,
  parameters(record, cover) {
    const {strategy} = record;
    const {state, free, USDTLimit, usdt, first, marginCall, profitCall} = strategy;
    // The sums, the order count, first, the take profit, profitCall and the limits are passed
    // without the cover; the other values are hidden in a private copy.
    return [
      [
        parameter('trade_bot_state', cover(settingText(`trade_strategy_state_${state}`))),
        parameter('trade_bot_free', cover(settingText(`trade_bot_free${free}`))),
        parameter('trade_strategy_partiality_title', cover(riskText(strategy))),
      ],
      [
        parameter('trade_plan_expenditure', dollars(USDTLimit)),
        parameter('trade_bot_usdt', roundedDollars(usdt)),
        ordersOf(record),
      ],
      [aiModeOf(strategy, cover), parameter('trade_strategy_first', openText(first === 1)), {label: '', value: ''}],
      [...stepOf(record, cover), parameter('trade_bot_marginCall', cover(percentOr(marginCall)))],
      [takeProfitOf(record), parameter('trade_bot_profitCall', percentOr(profitCall))],
      bandOf(strategy, cover),
      limitsOf(strategy),
    ];
  },
};

const convergence: StoppedBody = {
  isRounded: true,
  hasCover: true,
  parameters(record, cover) {
    const {strategy} = record;
    const {USDTLimit, usdt, symbols, side, state} = strategy;
    // BTCUSDT and ETHUSDT give BTC and ETH, and a leg that is missing becomes NONE. In the text
    // below, the zero-width space after the slash lets a narrow cell break the line there.
    const [first = NONE, second = NONE] = symbols.map((symbol) => symbol.replace('USDT', ''));
    return [
      [
        parameter('trade_plan_expenditure', dollars(USDTLimit)),
        parameter('trade_strategy_partiality_title', cover(riskText(strategy))),
      ],
      [parameter('trade_bot_usdt', dollars(usdt)), ordersOf(record)],
      [...stepOf(record, cover), takeProfitOf(record)],
      [
        {
          label: LANAGER_STR('trade_strategy_relative_side_title'),
          value: (
            <>
              {`${first}/\u200b${second}\n(`}
              <LegSides side={side} />)
            </>
          ),
        },
        parameter('trade_bot_state', settingText(`trade_strategy_state_${state}`)),
        aiModeOf(strategy, cover),
      ],
      limitsOf(strategy),
    ];
  },
};

// Bots that follow an indicator

const above0 = (value: number | undefined, unit: string): string =>
  value && value > 0 ? `${numberText(value)}${unit}` : '';

/** In percent, else the indicator's own signal ends the position. */
const trendGainText = ({profit, AIProfit, kindId, side}: VOStrategy): string =>
  above0(profit[0] || AIProfit, '%') || exitSignal(kindId, side);

function trendStopText({trend: {lossType, atrMult}, margin, kindId, side}: VOStrategy): string {
  // A loss type other than these two gets an empty text, without falling back to the indicator's
  // signal.
  if (lossType !== CTAGainLostType.ATR && lossType !== CTAGainLostType.PERCENT) return '';
  // An atrMult of 2 reads 2ATR, and a margin[0] of 5 reads 5%. above0() gives an empty text for 0
  // or a missing value, and then the indicator's exit signal is named instead.
  const own = lossType === CTAGainLostType.ATR ? above0(atrMult, 'ATR') : above0(margin[0], '%');
  return own || exitSignal(kindId, side);
}

const endsOf = (strategy: VOStrategy): Parameter[] => [
  parameter('trade_bot_profit_title', trendGainText(strategy)),
  parameter('trade_bot_loss_title', trendStopText(strategy)),
];
/**
 * Reads the trade_bot_state_ texts, where martingale and convergence read trade_strategy_state_
 * under the same label, so the two sets aren't interchangeable.
 */
const runModeOf = ({state}: VOStrategy): Parameter =>
  parameter('trade_bot_state', settingText(`trade_bot_state_${state}`));

/**
 * Has no hasCover, which is why parameters() can ignore the cover: StoppedPanel doesn't call it
 * for a private copy and shows the notice alone. Setting hasCover without wrapping the values
 * would make all of them readable there. The same holds for futuresTrend.
 */
const spotTrend: StoppedBody = {
  cause: 'trade_bot_voume_status',
  parameters: (record) => [
    [parameter('trade_bot_usdt', dollars(record.strategy.usdt)), runModeOf(record.strategy)],
    [parameter('trade_plan_expenditure', dollars(record.strategy.USDTLimit)), ordersOf(record)],
    endsOf(record.strategy),
  ],
};

const futuresTrend: StoppedBody = {
  cause: 'trade_bot_voume_status',
  side: 'fixed',
  parameters: (record) => [
    [
      parameter('trade_bot_usdt', dollars(record.strategy.usdt)),
      parameter('trade_bot_leverage_adjust', leverageSide(record.strategy)),
    ],
    // The record's own total is that of one order.
    [parameter('trade_plan_expenditure', dollars(mostOf(record.strategy))), ordersOf(record)],
    [
      runModeOf(record.strategy),
      parameter('strategy_trend_dir', settingText(`strategy_trend_dir_${record.strategy.direction}`)),
    ],
    endsOf(record.strategy),
  ],
};

/** A kind that can't be made any more tells how it ended, but no parameters. */
const retired: StoppedBody = {hasCover: true, parameters: () => []};

/** Signal bots have a panel of their own. */
type KindWithBody = Exclude<BotKind, StrategyType.StrategySignalBot | StrategyType.StrategySignalBotSpot>;

/**
 * The two types do different work: satisfies makes the compiler demand an entry for each kind but
 * the signal bots, while the declared type lets any number be looked up and yields undefined where
 * there is none. A new kind therefore has to be added here, if only as retired.
 */
const BODIES: Readonly<Record<number, StoppedBody | undefined>> = {
  [StrategyType.StrategyMartin]: martingale,
  [StrategyType.StrategyGrid]: classicGrid,
  [StrategyType.StrategyShock]: retired,
  [StrategyType.StrategyInfiniteGrid]: infiniteGrid,
  [StrategyType.StrategyFunnelGrid]: funnelGrid,
  [StrategyType.StrategyAIGrid]: aiGrid,
  [StrategyType.StrategyRebalancing]: rebalancing,
  [StrategyType.StrategySpotSuperTrend]: spotTrend,
  [StrategyType.StrategySpotRBreaker]: retired,
  [StrategyType.StrategySpotDKAMA]: spotTrend,
  [StrategyType.StrategySpotAIBeta]: spotTrend,
  [StrategyType.StrategySpotMomentum]: spotTrend,
  [StrategyType.StrategyFuturesMartin]: martingale,
  [StrategyType.StrategyFuturesShock]: retired,
  [StrategyType.StrategyFuturesGrid]: {...aiGrid, side: 'fixed'},
  [StrategyType.StrategyConvergenceDCA]: convergence,
  [StrategyType.StrategyFuturesSuperTrend]: futuresTrend,
  [StrategyType.StrategyFuturesRBreak]: futuresTrend,
  [StrategyType.StrategyFuturesDKama]: futuresTrend,
  [StrategyType.StrategyFuturesAIBeta]: futuresTrend,
  [StrategyType.StrategyFuturesMOMENTUM]: futuresTrend,
} satisfies Record<KindWithBody, StoppedBody>;

/**
 * A kind outside the table gets retired, so the figures still appear and the card merely has no
 * rows. Since retired sets hasCover, a private copy shows no notice in the card either.
 */
export const bodyOf = ({strategy}: ShownRecord): StoppedBody => BODIES[strategy.kind] ?? retired;
