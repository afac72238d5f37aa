/** The parameters with which a trend strategy was tested, as the overview lists them. */
import {mul, NO_FIGURE, plainDecimal} from '../../core/helpers/decimals';
import {UtilsManager} from '../../core/UtilsManager';
import {FilterDirType, StrategyID, StrategyWindowType} from '../../core/tables/enums';
import type {TrendStrategyID} from '../../core/tables/strategyKinds';
import {LANAGER_STR, textOr, unknownWord} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import type {BackTestBody} from '../../model/backTestRecords';
import {fitted} from '../../model/fitting';
import type {VOStrategy} from '../../model/VOStrategy';
import {money} from '../result/figures';

/**
 * `label` and `help` are text keys, while `value` is finished text. A row without `help` has
 * nothing more to explain.
 */
interface ParameterRow {
  label: TextKey;
  help?: TextKey;
  value: string;
}

/** The `display` of a published bot whose parameters are private. */
const PRIVATE = 2;

/**
 * NaN is the fallback, so a value that yields no finite number is written as NO_FIGURE and can't
 * be mistaken for a tested 0.
 */
const numberText = (value: unknown): string => {
  const number = fitted(NaN, value);
  return Number.isFinite(number) ? plainDecimal(number) : NO_FIGURE;
};
/**
 * Takes a fraction, not a percentage: a fee rate of 0.0005 is multiplied by 100 and written as
 * "0.05%".
 */
const shareText = (value: unknown): string => {
  const share = fitted(NaN, value);
  return Number.isFinite(share) ? `${plainDecimal(mul(share, 100))}%` : NO_FIGURE;
};

/** `cover` stands in place of a private parameter. */
type Source = (info: VOStrategy, tested: BackTestBody, cover?: string) => string;
/**
 * One row of a strategy kind. `read` runs only when parameterRows builds the list, so the tables
 * below can be constants that hold no values.
 */
type KindRow = [label: TextKey, help: TextKey, read: Source];

/**
 * Makes the reader of one field of the tested body. It reads the body and not the record, so the
 * row fits the result that is shown. A cover wins before the value is even written.
 */
const field =
  (name: string, write = numberText): Source =>
  (_info, tested, cover) =>
    cover ?? write(tested[name]);

const DKAMA: KindRow[] = [
  ['trade_bot_Fast_KAMA', 'trade_bot_Fast_KAMA_des', field('fastPeriod')],
  ['backTest_slow_kama', 'backTest_slow_kama_des', field('slowPeriod')],
];
/**
 * The order count is the exception here: it comes from the record instead of the tested body, and
 * it ignores the cover, so it stays readable where the indicators are private.
 */
const AI_BETA: KindRow[] = [
  ['bars_resistance', 'bars_resistance_des', field('longBarLeft')],
  ['bars_support', 'bars_support_des', field('shortBarLeft')],
  ['volume_threshold', 'volume_threshold_des', field('volumeThreshold', shareText)],
  ['trade_bot_ordercount', 'trade_strategy_count_desc', ({orderCount}) => numberText(orderCount)],
];
/**
 * `dataSrc` is written with String, since numberText would show NO_FIGURE for a source that is a
 * word.
 */
const SUPER_TREND: KindRow[] = [
  ['source', 'source_desc', field('dataSrc', String)],
  ['trend_peroid', 'trend_peroid_des', field('trendPeriod')],
  ['trend_multiplier', 'trend_multiplier_desc', field('trendMult')],
];
const MOMENTUM: KindRow[] = [
  ['bands_peroid', 'bands_peroid_desc', field('periodBB')],
  ['bands_multFactor', 'bands_multFactor_desc', field('multBB')],
  ['keltner_peroid', 'keltner_peroid_desc', field('periodKC')],
  ['keltner_multiplier', 'keltner_multiplier_desc', field('multKC')],
];
/**
 * Futures and spot kinds share their rows. `satisfies` makes the compiler ask for an entry for
 * each TrendStrategyID, while the declared type admits that a lookup by another number finds
 * nothing; parameterRows then adds no rows of a kind.
 */
const KIND_ROWS: Record<number, KindRow[] | undefined> = {
  [StrategyID.DKAMA]: DKAMA,
  [StrategyID.DKAMASpot]: DKAMA,
  [StrategyID.AIBeta]: AI_BETA,
  [StrategyID.AIBetaSpot]: AI_BETA,
  [StrategyID.SuperTrend]: SUPER_TREND,
  [StrategyID.SuperTrendSpot]: SUPER_TREND,
  [StrategyID.MOMENTUM]: MOMENTUM,
  [StrategyID.MOMENTUMSpot]: MOMENTUM,
} satisfies Record<TrendStrategyID, KindRow[]>;

/** What stands in place of a publisher's private indicators. */
function coverOf({followId, display}: VOStrategy, {windowType}: BackTestBody): string | undefined {
  // Either sign is enough: the record follows a bot, or the body was opened from the follow
  // window. TrendTest carries `windowType` over to the body of each new result, so a run with
  // other settings doesn't uncover the parameters.
  const isFollow = followId > 0 || windowType === StrategyWindowType.FOLLOW;
  // Undefined, not an empty text, means that nothing is covered: the readers fall back with `??`,
  // which would let an empty text through as the value.
  return isFollow && display === PRIVATE ? LANAGER_STR('follow_param_unpublic') : undefined;
}

/** With a fixed take-profit the percentage, else the signal that takes the profit. */
const takeProfit = ({kindId}: VOStrategy, {gainPercent}: BackTestBody): string =>
  fitted(0, gainPercent) > 0
    ? `${numberText(gainPercent)}%`
    : UtilsManager.ins.getCTAClosePostion(kindId, FilterDirType.LONG);

/**
 * Lists the rows in the order of the array below. Settings that a new run can change, such as the
 * interval, come from `tested`; the amount and the kind come from `info`.
 */
export function parameterRows(info: VOStrategy, tested: BackTestBody): ParameterRow[] {
  const {kindId, direction, isCTA, isSpotCTA} = info;
  const {simulate} = tested;
  // For a futures trend bot the leverage is the one that was tested, otherwise that of the record.
  // 0 leaves the row out, as with a spot bot.
  const leverage = fitted(0, isCTA ? simulate.leverage : info.leverage);
  // Worked out once for the indicators of the kind and the ATR period alike. A private DKAMA bot
  // thus has three covered rows: its two averages and the ATR.
  const cover = coverOf(info, tested);
  // A condition that doesn't hold leaves `false` in its place, so the order can be read straight
  // from this list.
  const rows: (ParameterRow | false)[] = [
    {label: 'first_order_amount', help: 'trade_strategy_usdt_desc', value: money(info.usdt)},
    {label: 'exchange_fees', help: 'exchange_fees_desc', value: shareText(simulate.exFeeRate)},
    leverage > 0 && {
      label: 'trade_bot_leverage_adjust',
      help: 'trade_bot_leverage_desc',
      value: `${numberText(leverage)}X`,
    },
    isCTA && {
      label: 'trade_bot_strategy_direction',
      help: 'strategy_trend_dir_desc',
      value: textOr(`strategy_trend_dir_${simulate.direction}`, unknownWord()),
    },
    {label: 'range', help: 'trade_bot_KPeroid_des', value: simulate.kline.interval},
    ...(KIND_ROWS[kindId] ?? []).map(([label, help, read]) => ({label, help, value: read(info, tested, cover)})),
    (isCTA || isSpotCTA) && {
      label: 'backTest_atr_peroid',
      help: 'backTest_atr_peroid_desc',
      value: cover ?? numberText(tested.atrPeriod),
    },
    isCTA && {label: 'trade_cta_open_positions', value: UtilsManager.ins.getCTAOpenPostion(kindId, direction)},
    isSpotCTA && {
      label: 'trade_bot_profit_title',
      help: 'trade_strategy_gain_percent_cta_desc',
      value: takeProfit(info, tested),
    },
    (isCTA || isSpotCTA) && {
      label: 'trade_cta_close_positions',
      value: UtilsManager.ins.getCTAClosePostion(kindId, direction),
    },
  ];
  // The compiler concludes from this comparison that no `false` is left, which the return type
  // relies on.
  return rows.filter((row) => row !== false);
}
