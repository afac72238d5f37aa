/** The parameters that the pages of spot and of futures trend bots share. */
import {numberText} from '../../../core/helpers/amounts';
import {NO_FIGURE} from '../../../core/helpers/decimals';
import {CTAGainLostType, FilterDirType, FutureSideType} from '../../../core/tables/enums';
import {UtilsManager} from '../../../core/UtilsManager';
import {textOr, unknownWord} from '../../../i18n/lookup';
import {parameter} from '../../detail/figures';
import type {Parameter} from '../../detail/figures';
import type {ShownBot} from '../../detail/ShownBot';
import {sureSide} from '../../detail/sureSide';
import {valueAt} from '../../recordKeys';
import {trendStrategyOf} from '../trendStrategies';

const percent = (value: number): string => `${numberText(value)}%`;

/** What the strategy's indicator is set to. A leader may keep it private. */
const indicatorsOf = (bot: ShownBot): Parameter[] =>
  trendStrategyOf(bot.strategy.kindId).indicators.map(({label, keys: [key]}) =>
    parameter(label, bot.ifPublic(numberText(Number(valueAt(bot.strategy, key))))),
  );

/** The row and the indicators: a single one ends the row, several get a row of their own. */
export function withIndicators(bot: ShownBot, row: Parameter[]): Parameter[][] {
  const indicators = indicatorsOf(bot);
  if (indicators.length < 2) return [[...row, ...indicators]];
  return [row, indicators];
}

export const runningModeOf = ({strategy}: ShownBot): Parameter =>
  parameter('trade_bot_state', textOr(`trade_bot_state_${strategy.state}`, unknownWord()));

export const timeframeOf = ({strategy}: ShownBot): Parameter =>
  parameter('trade_bot_KPeroid', strategy.trend.interval || NO_FIGURE);

export const ordersOf = ({robot, strategy}: ShownBot): Parameter =>
  parameter('trade_bot_ordercount', `${robot.count}/${strategy.orderCount}`);

/** The bot's take-profit, what it gives back of a profit before it sells, and its stop. */
export function exitsOf(bot: ShownBot): Parameter[] {
  const {profit, profitCall, trend} = bot.strategy;
  const stopLabel = trend.lossType === CTAGainLostType.PERCENT ? 'precent_loss' : 'atr_loss';
  return [
    parameter('trade_bot_profit_title', gainLimitTypeMsg(bot)),
    ...(profit[0] > 0 ? [parameter('trade_bot_profitCall_title', percent(profitCall))] : []),
    parameter(stopLabel, lostLimitTypeMsg(bot)),
  ];
}

/** The signal by which a bot on that side leaves the market where no figure is set. An open side counts as long. */
export const exitSignal = (kindId: number, side: FutureSideType | undefined): string =>
  UtilsManager.ins.getCTAClosePostion(kindId, side === FutureSideType.DOWN ? FilterDirType.SHORT : FilterDirType.LONG);

const exitSignalOf = ({robot, strategy}: ShownBot): string => exitSignal(strategy.kindId, sureSide(robot)) || NO_FIGURE;

function gainLimitTypeMsg(bot: ShownBot): string {
  const {profit, AIProfit} = bot.strategy;
  const limit = profit[0] || AIProfit;
  return limit > 0 ? percent(limit) : exitSignalOf(bot);
}

function lostLimitTypeMsg(bot: ShownBot): string {
  const {trend, margin} = bot.strategy;
  const {AIMargin} = bot.robot;
  if (trend.lossType === CTAGainLostType.PERCENT) return margin[0] > 0 ? percent(margin[0]) : exitSignalOf(bot);
  if (!(trend.atrMult > 0)) return exitSignalOf(bot);
  return `${numberText(trend.atrMult)}ATR${AIMargin > 0 ? `(${percent(AIMargin)})` : ''}`;
}
