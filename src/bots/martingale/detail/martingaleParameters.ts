/** The parameters on the page of a running martingale, row by row. */
import {dollars, numberText} from '../../../core/helpers/amounts';
import {mul} from '../../../core/helpers/decimals';
import {STRATEGY_STATUS, strategyStatusHas} from '../../../core/tables/markets';
import {LANAGER_STR, textOr, unknownWord} from '../../../i18n/lookup';
import type {TextKey} from '../../../i18n/textKey';
import {StrategyManager} from '../../../model/StrategyManager';
import type {VORobots} from '../../../model/VORobots';
import type {VOStrategy} from '../../../model/VOStrategy';
import {
  aiModeOf,
  followSettingsOf,
  leverageOf,
  limitsOf,
  openText,
  parameter,
  ratio,
  riskOf,
} from '../../detail/figures';
import type {Parameter} from '../../detail/figures';
import {beginNum, cutToStep, quantityText} from '../../detail/futuresFigures';
import type {ShownBot} from '../../detail/ShownBot';
import {entryAt, levelOf, nextMarginPrice, nextProfit} from '../../ladder/nextOrder';

/** In place of what only a further order would need. */
const NO_FURTHER_ORDER = '------';

/**
 * Each inner array is one group of rows. Values given to `hidden` pass through `bot.ifPublic`,
 * while those given straight to `parameter` are shown as they are, so a new row has to choose
 * between the two.
 */
export function martingaleParameters(bot: ShownBot): Parameter[][] {
  const {robot, strategy} = bot;
  const level = levelOf(robot);
  const hidden = (key: TextKey, value: string) => parameter(key, bot.ifPublic(value));
  // With 2 of 3 orders done the percentage is shown; with 3 of 3 the condition is false and the
  // dashes take its place.
  const further = (value: number) => (robot.count < strategy.orderCount ? percent(value) : NO_FURTHER_ORDER);
  return [
    [
      hidden('trade_bot_state', textOr(`trade_strategy_state_${strategy.state}`, unknownWord())),
      hidden('trade_bot_free', textOr(`trade_bot_free${strategy.free}`, unknownWord())),
      ...(bot.isFuture ? [leverageOf(bot)] : []),
    ],
    [...positionsOf(bot), parameter('trade_bot_ordercount', `${robot.count}/${strategy.orderCount}`)],
    [
      hidden('trade_bot_multiply', numberText(entryAt(strategy.multiply, level))),
      hidden('trade_bot_marginPrice', dollars(nextMarginPrice(robot), 4)),
      hidden('trade_bot_marginAmount', dollars(nextMarginAmount(robot))),
    ],
    [aiModeOf(bot), parameter('trade_strategy_first', openText(strategy.first === 1)), riskOf(bot)],
    [
      parameter('trade_bot_profit_title', percent(nextProfit(robot))),
      parameter('trade_bot_profitCall_title', percent(strategy.profitCall)),
      parameter('trade_price_protect', protectedPriceDesc(strategy)),
    ],
    [
      hidden('trade_bot_margin', further(entryAt(strategy.margin, level))),
      hidden('trade_bot_marginCall', further(strategy.marginCall)),
    ],
    [hidden('trade_bot_high', dollars(strategy.high, 4)), hidden('trade_bot_low', dollars(strategy.low, 4))],
    ...followSettingsOf(bot),
    limitsOf(strategy),
  ];
}

const percent = (value: number): string => `${numberText(value)}%`;

/** Max Positions and Initial Positions: whole dollars on spot, quantities of the coin on futures. */
function positionsOf(bot: ShownBot): Parameter[] {
  const {isSpot, USDTLimit, usdt, qty, orderCount, multiply, first} = bot.strategy;
  // Both amounts are rounded up, so 16.2 reads as $17 and 145.8 as $146.
  if (isSpot) {
    return [
      parameter('trade_plan_expenditure', dollars(Math.ceil(USDTLimit))),
      parameter('trade_bot_usdt', dollars(Math.ceil(usdt))),
    ];
  }
  // The total is worked out from the orders, not read from `USDTLimit`, and then cut to the step
  // of the coin. A first order of 0.5 with multipliers 2 and 2 gives 0.5 + 1 + 2 = 3.5.
  const totalNum = cutToStep(bot, StrategyManager.calcFutureTotal(qty, orderCount, multiply, first));
  return [
    parameter('trade_plan_expenditure', quantityText(bot, totalNum, 2)),
    parameter('trade_bot_futrue_usdt', quantityText(bot, beginNum(bot), 2)),
  ];
}

/** What the next order costs, in USDT. The second one grows out of the first as it was set: that may be doubled. */
function nextMarginAmount(robot: VORobots): number {
  const {isSpot, usdt, qty, multiply} = robot.strategy;
  const level = levelOf(robot);
  // A spot bot has its first order in USDT, so it is divided by `robot.t` to get a quantity: 16.2
  // at 100 makes 0.162. Futures have theirs in coins already.
  const firstQuantity = isSpot ? ratio(usdt, robot.t) : qty;
  // Level 1 passes over `robot.v`; other levels multiply it. On spot that gives 0.162 × 2 × 98 =
  // 31.752 at first, and later, with `v` at 0.4, a factor of 3 and a price of 95, 114.
  return mul(mul(level === 1 ? firstQuantity : robot.v, entryAt(multiply, level)), nextMarginPrice(robot));
}

/** What the bot does once the price has left its band. */
function protectedPriceDesc({status}: VOStrategy): string {
  // The text about holding belongs to a status without this bit. The liquidation bit is looked at
  // only after that, so it changes nothing on its own.
  if (!strategyStatusHas(status, STRATEGY_STATUS.STATUS_BREAKTHROUGH_HOLDING)) {
    return LANAGER_STR('trade_breakthrough_holding');
  }
  const closes = strategyStatusHas(status, STRATEGY_STATUS.STATUS_BREAKTHROUGH_LIQUIDATION);
  return LANAGER_STR(closes ? 'trade_breakthrough_clean' : 'common_no');
}
