/** What an update replaces in a running bot beside its money, in the words of the bot's own form. */
import {means} from '../fieldMeanings';
import {looksSame} from '../followed';
import {trendStrategyOf} from '../indicators/trendStrategies';
import {changedKeys, valueAt, type RecordKey} from '../recordKeys';
import {dollars, numberText} from '../../core/helpers/amounts';
import {botKinds, FITTED_BAND} from '../../core/tables/strategyKinds';
import {UtilsManager} from '../../core/UtilsManager';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {changedFields} from '../../model/strategyChanges';
import type {VOStrategy} from '../../model/VOStrategy';

type Show = (value: unknown) => string;
/** With how its value is written; without that the name alone is told. */
type Name = readonly [label: TextKey, show?: Show];
/**
 * A key is a field of the record, or `trend.` and a part of its trend. A key without an entry
 * isn't dropped in silence: `replacedParts` sums such keys up in one line.
 */
type Names = Partial<Record<string, Name>>;

const plain: Show = (value) => (typeof value === 'number' ? numberText(value) : String(value));
const percent: Show = (value) => `${numberText(Number(value))}%`;
/**
 * Zero, a negative number and a missing value all fail the comparison, the last because it becomes
 * NaN, so each of them reads as unset.
 */
const price: Show = (value) => (Number(value) > 0 ? dollars(Number(value), 4) : LANAGER_STR('common_unset'));

/**
 * One label for several fields: where two of them change by the same values, their texts are equal
 * and `replacedParts` tells them once.
 */
const GRID_INTERVAL: Name = ['trade_bot_grid_interval', percent];

/**
 * What holds for a kind unless its family says otherwise. An entry without a `Show` is told by its
 * label alone, whatever its values are.
 */
const NAMES: Names = {
  orderCount: ['trade_bot_maxordercount', plain],
  profit: ['trade_bot_profit_title', percent],
  margin: ['trade_bot_margin_title', percent],
  multiply: ['trade_bot_multiply_title', plain],
  profitCall: ['trade_bot_profitCall_title', percent],
  marginCall: ['trade_bot_marginCall', percent],
  high: ['trade_bot_high', price],
  low: ['trade_bot_low', price],
  state: ['trade_bot_state'],
  free: ['trade_bot_free'],
  first: ['trade_strategy_first'],
  smart: ['my_set_space_future_smart'],
  partiality: ['trade_strategy_partiality_title'],
  status: ['trade_price_protect'],
  direction: ['strategy_trend_dir'],
  'trend.interval': ['trade_bot_KPeroid', plain],
};

/** Where a family means something else by a field. */
const OF_GRIDS: Names = {
  orderCount: ['trade_bot_grid_ordercount', plain],
  interval: GRID_INTERVAL,
  equiratio: ['trade_bot_grid_model'],
  equidifference: ['trade_bot_grid_model'],
  profit: GRID_INTERVAL,
};
const OF_FUNNELS: Names = {threshold: GRID_INTERVAL, profit: GRID_INTERVAL, margin: ['trade_bot_coin_share', percent]};
const OF_BASKETS: Names = {
  threshold: ['trade_rebalancing_threshold', percent],
  margin: ['trade_rebalancing_smooth'],
  partiality: ['trade_rebalancing_smooth'],
};

/** Today's price moves them a little each time that they are worked out: nobody has to read that again. */
const nearPrice: Show = (value) => price(Number(Number(value).toPrecision(3)));
/**
 * Three significant digits are kept: 61234 and 61249 both round to 61200, so a small shift leaves
 * the text as it was.
 */
const OF_FITTED: Names = {high: ['trade_bot_high', nearPrice], low: ['trade_bot_low', nearPrice]};

/** It is told as the bot's money, or goes with the market. */
const isUntold = (key: string): boolean =>
  means(key as RecordKey, 'amount', 'bought', 'moving') || key === 'trend._className';

/**
 * Puts the names together for one kind of bot. A kind that `botKinds` doesn't hold has neither
 * family nor orders, and gets the general names and those of its indicators.
 */
function namesFor({kind, kindId}: VOStrategy): Names {
  const {family, orders} = botKinds[kind] ?? {};
  // An indicator may own several keys, which then share its label: each key becomes an entry of
  // its own.
  const indicators = trendStrategyOf(kindId).indicators.flatMap(({keys, label}) =>
    keys.map((key) => [key, [label, plain]] as const),
  );
  // The order decides, as a later entry replaces an earlier one with the same key: `profit` is a
  // plain profit at first, and the grid interval for a grid. A condition that is false spreads
  // nothing. The indicators come last, so their labels win.
  return {
    ...NAMES,
    ...(family === 'grid' && OF_GRIDS),
    ...(orders === 'funnel' && OF_FUNNELS),
    ...(family === 'basket' && OF_BASKETS),
    ...(FITTED_BAND.includes(kind) && OF_FITTED),
    ...Object.fromEntries(indicators),
  };
}

/** A list of different numbers has no short text. */
const single = (value: unknown): unknown => (Array.isArray(value) && new Set(value).size === 1 ? value[0] : value);

/**
 * Gives the label, with the old and the new value where both can be written. Lists of equal
 * numbers count as that number: [3, 3] before and [2, 2, 2] after read as 3 → 2. With [1, 2] on
 * either side the label stands alone, as it does for an empty list or null.
 */
function textOf([label, show]: Name, before: unknown, after: unknown): string {
  const values = [before, after].map(single);
  const name = LANAGER_STR(label);
  if (!show || values.some((value) => typeof value === 'object')) return name;
  const [old, now] = values.map(show);
  return old && now ? `${name} ${old} → ${now}` : name;
}

/** The conditions of a signal bot, and what stands beside them. */
const CONDITIONS: readonly (readonly [fields: readonly string[], name: Name])[] = [
  [['period'], ['kline_period', plain]],
  [['enterExpr', 'enterParams', 'enterSide', 'openSide', 'open'], ['trade_batch_entries']],
  [['exitExpr', 'exitParams'], ['trade_batch_exits']],
  [['orderCount'], ['order_count', plain]],
  [['state'], ['trade_bot_state']],
];

/** Of a private bot the values are its publisher's secret. */
export function replacedParts(before: VOStrategy, after: VOStrategy, isPrivate: boolean): string[] {
  // Without its `Show` a name makes `textOf` leave out the values, so a private bot still tells
  // which parts change.
  const named = ([label, show]: Name): Name => [label, isPrivate ? undefined : show];
  // Signal bots keep what is compared here in `op`, and are done in this branch: neither the
  // family's names nor the line for other changes applies to them.
  if (UtilsManager.ins.isNewCTA(before.kind)) {
    const changed = Object.keys(changedFields(before.op, after.op) ?? {});
    // A group is told once, however many of its fields changed. Its values are read from the first
    // field alone, which is enough because the groups of several fields have no `Show`.
    return CONDITIONS.filter(([fields]) => fields.some((field) => changed.includes(field))).map(([[field], name]) =>
      textOf(named(name), before.op[field as 'period'], after.op[field as 'period']),
    );
  }
  const names = namesFor(before);
  // The order of the steps matters: `trend` has to be split into its parts before `isUntold` runs,
  // since that looks for `trend._className`, and before the names are looked up, since they are
  // listed by part.
  const keys = changedKeys(before, after)
    .filter((key) => !looksSame(key, before, after))
    .flatMap((key) =>
      key === 'trend'
        ? Object.keys(changedFields(before.trend, after.trend) ?? {}).map((part) => `trend.${part}`)
        : key,
    )
    .filter((key) => !isUntold(key));
  const texts = keys.flatMap((key) => {
    const name = names[key];
    return name ? textOf(named(name), valueAt(before, key as RecordKey), valueAt(after, key as RecordKey)) : [];
  });
  // However many changed keys lack a name, they add a single line, so the person still learns that
  // more is replaced.
  const hasOthers = keys.some((key) => !names[key]);
  // Two keys can give the same text: a grid that changes both `equiratio` and `equidifference`
  // names its model once. The list is empty when nothing worth telling has changed.
  return [...new Set([...texts, ...(hasOthers ? [LANAGER_STR('trade_batch_others')] : [])])];
}
