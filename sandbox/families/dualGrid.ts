import {round} from '../world/numbers';
import {firstPositive} from '../world/strategy';
import {launchedOrder, quantityNear, stepsRange} from './amounts';
import {hasAll, hasOrderSize, numberIn, type Family, type Question, type Values} from './family';
import {gridDecline, gridDefaults, gridPlan, layoutRanges, reach, sentBand, usualLots} from './grid';

const [LONG, SHORT, BOTH] = [0, 1, 2];

/** `firstUSDT` packs the initial lots of both sides, one in each half of its bits. */
export const packedLots = (long: number, short: number) => (short << 16) | long;

/**
 * None for a side that the bot doesn't trade, whatever is packed for it. An old record holds a single count, which stands
 * for both sides.
 */
function initialLots(values: Values) {
  const packed = numberIn(values, 'firstUSDT');
  const side = Number(values.side ?? LONG);
  return {long: side === SHORT ? 0 : packed & 0xffff, short: side === LONG ? 0 : packed >> 16 || packed};
}

/** Each side reaches as far from the price as the lots that it has left after its initial ones. */
function bandOf(values: Values, price: number) {
  const {long, short} = initialLots(values);
  const beyond = (lots: number) => reach(values, Math.max(0, numberIn(values, 'orderCount') - lots));
  return {low: round(Math.max(0, price * (1 - beyond(long))), 8), high: round(price * (1 + beyond(short)), 8)};
}

/** AI mode has no default: the form keeps that of its catalogue entry. */
function defaults(question: Question): Values {
  const {smart: _smart, ...grid} = gridDefaults(question);
  const lots = usualLots(question, 2);
  return {...grid, firstUSDT: packedLots(lots, lots), side: question.exchange === 'kraken' ? LONG : BOTH};
}

export const dualGrid: Family = {
  suggestions: {
    defaults,
    derived(values, question) {
      const qty = numberIn(question.edits, 'qty') || quantityNear(numberIn(values, 'usdt'), question);
      const worth = qty * question.price;
      return {
        qty,
        usdt: round(worth),
        USDTLimit: round(worth * numberIn(values, 'orderCount'), 10),
        ...sentBand(question, bandOf(values, question.price)),
      };
    },
    ranges: (question) => ({countRange: stepsRange(question), ...layoutRanges(question)}),
    decline: gridDecline,
  },
  makesSense(strategy) {
    const {long, short} = initialLots(strategy);
    const count = numberIn(strategy, 'orderCount');
    const leavesLines = Math.max(long, short) < count && long + short <= count;
    return hasOrderSize(strategy) && hasAll(strategy, 'orderCount', 'interval') && leavesLines;
  },
  // One launch for several coins can name neither the quantity nor the band of each.
  completed(strategy, price) {
    const band = firstPositive(strategy.low, strategy.high) === 0 ? bandOf(strategy, price) : {};
    if (numberIn(strategy, 'qty') > 0) return band;
    const order = launchedOrder(strategy, price);
    return {...band, ...order, USDTLimit: round(order.qty * price * numberIn(strategy, 'orderCount'))};
  },
  plan(strategy) {
    const {long, short} = initialLots(strategy);
    return gridPlan(strategy, firstPositive(strategy.interval, 2), Math.max(1, long, short));
  },
  holdsBothSides: true,
};
