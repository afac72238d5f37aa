/** The changes of several bots at once: what each bot is asked, in one request or one after the other. */
import {Decimal} from 'decimal.js';

import {rangeText} from '../../core/helpers/amounts';
import {div, mul} from '../../core/helpers/decimals';
import {StrategyType} from '../../core/tables/enums';
import {ErrorCode} from '../../core/tables/errorCodes';
import {botKinds, gridKinds, strategyIdOfKind} from '../../core/tables/strategyKinds';
import {UtilsManager} from '../../core/UtilsManager';
import {errorText, LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {ensureSymbols} from '../../market/symbolList';
import {entriesOf, fitted} from '../../model/fitting';
import type {Range} from '../../model/strategyConfig';
import type {Op} from '../../model/Op';
import type {VORobots} from '../../model/VORobots';
import type {VOStrategy} from '../../model/VOStrategy';
import {failureText} from '../../net/NetFailure';
import {NO_ANSWER} from '../../net/replies';
import {resultOfWrite} from '../../net/writes';
import {AccountBalance} from '../../bots/AccountBalance';
import {changePosition as moveBotPosition, resumeBots} from '../../bots/botActions';
import {sureSide} from '../../bots/detail/sureSide';
import {trendStrategyOf} from '../../bots/indicators/trendStrategies';
import {
  amountsFor,
  coinsOf,
  costOfChanged,
  isTotal,
  leastAmount,
  sizeKeyOf,
  stepOf,
  type Amounts,
} from '../../bots/orderSize';
import {PositionLimits} from '../../bots/position/PositionLimits';
import {WeightKind} from '../../bots/position/WeightKind';
import {wholeStepsFor} from '../../bots/quantities';
import {getRobotsById, runningBots} from '../../bots/runningBots';
import {refusalText} from '../../signals/refusalText';
import {signal_ai_parameters, v2_as_signal_robot_update, type SignalSetup} from '../../signals/signalRequests';
import {outcomeOf, type ChangeBot, type Outcome} from '../../bots/batch/BatchRun';
import {proposeAsItsForm, type Wish} from '../../bots/batch/ownForm';
import {PERCENT} from './amountInput';
import {pricedAsRead, Reading, SMALL_MOVE} from './Reading';

export interface PositionChange {
  /** Of the investment when it adds, of what is held when it reduces. */
  percent: number;
  isReduction: boolean;
  /** For futures bots that hold nothing: 0 opens long, 1 short. Nobody is asked while one of the chosen holds something. */
  side?: number;
}

const refused = (key: TextKey): Outcome => ({kind: 'refused', reason: LANAGER_STR(key)});

/** A futures bot that holds nothing opens on the side that it is told. */
export const isOpenSided = (bot: VORobots): boolean => sureSide(bot) === undefined;

const tradedStep = (bot: VORobots): number => stepOf(bot.strategy, coinsOf(bot)[0]!) || 1;

/** Whole steps of the bot's coin for an amount. What was whole before the price moved a little stays so. */
function stepsFor(bot: VORobots, usdt: number): number {
  const steps = (rounding: Decimal.Rounding) => wholeStepsFor(usdt, bot.c, tradedStep(bot), rounding);
  const nearest = steps(Decimal.ROUND_HALF_UP);
  return mul(nearest, bot.c) <= mul(usdt, 1 + SMALL_MOVE) ? nearest : steps(Decimal.ROUND_DOWN);
}

/** How many coins the change comes to, in whole steps: 0 when there is nothing to reckon with. */
export function positionVolume(bot: VORobots, {percent, isReduction}: PositionChange): number {
  const part = div(percent, 100);
  if (!isReduction) return stepsFor(bot, mul(part, bot.strategy.op.usdt));
  const held = Math.max(0, bot.volume);
  // All that is held can be sold, also where it is no multiple of the step.
  return percent === PERCENT.max ? held : wholeStepsFor(mul(part, held), 1, tradedStep(bot), Decimal.ROUND_DOWN);
}

/** The same in USDT: what is bought at its price, and what is sold as the part of the position that it is. */
export function positionWorth(bot: VORobots, change: PositionChange): number {
  const volume = positionVolume(bot, change);
  if (volume === 0) return 0;
  return change.isReduction ? mul(bot.usdtTotal, div(volume, bot.volume)) : mul(volume, bot.c);
}

type Run = Parameters<ChangeBot>[1];

/** Why nothing is sent any more, though it has been prepared. */
function callOff({isOver, isStopping}: Run): Outcome | undefined {
  // Its user has gone: nobody would learn of the change, and it would go out in the name of the next one.
  if (isOver) return refused('auth_session_expired');
  return isStopping ? {kind: 'left'} : undefined;
}

/** Loads what bounds an order of the bot, or gives why that isn't known. */
async function limitsOf(bot: VORobots, run: Run, needsBalance: boolean): Promise<PositionLimits | Outcome> {
  const isWanted = () => !run.isOver;
  const balance = new AccountBalance({record: bot.strategy, changed: () => {}, isWanted, tell: () => {}});
  const limits = new PositionLimits(bot, balance);
  if (needsBalance) balance.load();
  const [knowsSteps] = await Promise.all([ensureSymbols(), limits.load(), balance.loading]);
  const end = callOff(run);
  if (end) return end;
  if (!knowsSteps) return refused('common_symbols_not_loaded');
  return balance.isKnown ? limits : refused('common_net_error');
}

/**
 * Begins with the bot as it is now: its panel may have been open for hours, and the run takes minutes. What the panel has
 * shown is reckoned from the bot as it was chosen.
 */
function asItIsNow(change: (bot: VORobots, run: Run, reading: Reading) => Promise<Outcome>): ChangeBot {
  const readings = new Map<number, Reading>();
  return async (chosen, run) => {
    const isAnswered = await runningBots.renew();
    const end = callOff(run);
    if (end) return end;
    if (!isAnswered) return {...refused('trade_bot_not_loaded'), endsRun: true};
    const bot = getRobotsById(chosen.id);
    const reading = readings.get(chosen.id) ?? new Reading(chosen);
    readings.set(chosen.id, reading);
    return bot ? change(bot, run, reading) : refused('trade_bot_gone');
  };
}

/**
 * Sends what the panel for a single bot would, and refuses in its words what that refuses. A bot that has turned since it
 * was chosen is left alone, and so is one that holds more or less than the part was reckoned from.
 */
export const changePosition = (change: PositionChange): ChangeBot =>
  asItIsNow(async (bot, run, {chosen}) => {
    const {isReduction} = change;
    const hasChanged = sureSide(bot) !== sureSide(chosen) || (isReduction && bot.volume !== chosen.volume);
    if (hasChanged) return refused('trade_bot_position_changed');
    if (isReduction && !(bot.volume > 0)) return refused('trade_batch_no_position');
    const side = !isReduction && !(bot.volume > 0) ? (sureSide(bot) ?? change.side) : undefined;
    if (!isReduction && isOpenSided(bot) && side === undefined) {
      const reason = LANAGER_STR('trade_batch_side_open', LANAGER_STR('trade_over_under_weight_manual'));
      return {kind: 'refused', reason};
    }
    if (!isReduction && !(bot.c > 0 && chosen.c > 0)) return refused('trade_batch_no_price');
    const kind = isReduction ? WeightKind.Under : WeightKind.Over;
    const limits = await limitsOf(bot, run, !isReduction);
    if (!(limits instanceof PositionLimits)) return limits;
    const quantity = isReduction ? positionVolume(bot, change) : stepsFor(bot, positionWorth(chosen, change));
    if (quantity === 0 || !limits.accepts(kind, quantity)) return {kind: 'refused', reason: limits.tip(kind, quantity)};
    return outcomeOf(await moveBotPosition(bot.id, isReduction ? -quantity : quantity, side));
  });

/**
 * A paused bot trades again. Each is asked for alone: a copy that owes its leader a commission stays paused, and the
 * service would refuse it together with all that are named beside it.
 */
export const resumeBot: ChangeBot = async ({id}) => outcomeOf(await resumeBots([id]));

const outOfRange = (name: TextKey, range: Range, unit = ''): Outcome => ({
  kind: 'refused',
  reason: refusalText(LANAGER_STR(name), `${rangeText(range)} ${unit}`.trim(), '', false),
});

/** What a change of a signal bot may replace. */
type SignalChange = Partial<Pick<SignalSetup, 'orderCount' | 'state' | 'qty'>>;

/**
 * The whole record of a signal bot as its update wants it: the service's parameters and the bot's conditions. What the
 * service leaves out stays as the bot has it.
 */
export function getUpdateParam(
  answer: SignalSetup,
  {id, strategy}: VORobots,
  change: SignalChange,
): SignalSetup & {id: number} {
  const {op, followId} = strategy;
  const given = <K extends keyof Op>(key: K): Op[K] => fitted(op[key], answer[key]) || op[key];
  const assets = entriesOf(answer.assets);
  return {
    leverage: given('leverage'),
    kind: given('kind'),
    period: given('period'),
    qty: change.qty ?? given('qty'),
    state: change.state ?? given('state'),
    assets: (assets.length > 0 ? assets : op.assets) as SignalSetup['assets'],
    orderCount: change.orderCount ?? given('orderCount'),
    openSide: op.openSide ?? [],
    followId,
    enterParams: {...op.enterParams} as SignalSetup['enterParams'],
    enterExpr: given('enterExpr'),
    exitParams: {...op.exitParams} as SignalSetup['exitParams'],
    exitExpr: given('exitExpr'),
    // A copied bot goes on following its leader as before.
    ...(followId > 0 && {followClose: op.followClose, followUpdate: op.followUpdate}),
    id,
  };
}

const withOp = ({strategy}: VORobots, change: Partial<Op>): VOStrategy => {
  const record = strategy.cloneTo();
  Object.assign(record.op, change);
  return record;
};

async function changeSignalBot(
  change: SignalChange,
  bot: VORobots,
  run: Run,
  reading: Reading,
  read = change,
): Promise<Outcome> {
  let parameters: SignalSetup;
  try {
    const {code, data} = await signal_ai_parameters({...bot.strategy.op} as Partial<SignalSetup>);
    if (code === undefined) return refused('common_net_error');
    if (code !== ErrorCode.OK) return {kind: 'refused', reason: errorText(code)};
    if (!data) return refused('errorcode.10001');
    parameters = data;
  } catch (error) {
    // Only read so far: the bot is as it was.
    return {kind: 'lost', reason: failureText(error), endsRun: true};
  }
  const end = callOff(run);
  if (end) return end;
  const body = getUpdateParam(parameters, bot, change);
  return reading.send(bot, withOp(reading.chosen, read), {
    edited: withOp(bot, {qty: body.qty, orderCount: body.orderCount}),
    send: async () => outcomeOf(await resultOfWrite('change', v2_as_signal_robot_update(body))),
  });
}

export const changeSignalOrderCount = (orderCount: number): ChangeBot =>
  asItIsNow(async (bot, run, reading) => {
    const limits = await limitsOf(bot, run, false);
    if (!(limits instanceof PositionLimits)) return limits;
    const {min, max} = limits.orderCounts ?? {min: 1, max: Infinity};
    const isOwn = orderCount === bot.strategy.op.orderCount;
    if (isOwn || (orderCount >= min && orderCount <= max)) return changeSignalBot({orderCount}, bot, run, reading);
    return outOfRange('trade_bot_ordercount', {min, max});
  });
/** It reckons with no size, which another phone may have changed. */
export const changeSignalState = (state: number): ChangeBot =>
  asItIsNow((bot, run) => changeSignalBot({state}, bot, run, new Reading(bot)));

/** In USDT. Exchanges take less, the forms don't. */
const LEAST_ORDER = 16;
const LEAST_OF_PAIR = 55;

/** The smallest order, or total, that the bot can be given, in USDT; 0 while the price is unknown. */
export function leastSizeOf(bot: VORobots): number {
  const {strategy} = bot;
  const coins = coinsOf(bot);
  const least = leastAmount(strategy, coins);
  if (isTotal(strategy.kind) || UtilsManager.ins.isNewCTA(strategy.kind)) return least;
  const usual = coins.length > 1 ? LEAST_OF_PAIR : LEAST_ORDER;
  return Math.max(least, amountsFor(strategy, usual, coins, Decimal.ROUND_UP)?.usdt ?? 0);
}

/** The bot's money for an order size, or a total, of this many USDT; nothing while the price is unknown. */
export const orderSizeOf = (bot: VORobots, usdt: number): Amounts | undefined =>
  amountsFor(bot.strategy, Math.max(usdt, leastSizeOf(bot)), coinsOf(bot));

/** What an order comes to in whole steps of its coin, in USDT. Nothing for a bot that is given dollars, or has no price. */
export const stepsWorthOf = (bot: VORobots, usdt: number): number | undefined =>
  sizeKeyOf(bot.strategy) === 'qty' ? orderSizeOf(bot, usdt)?.usdt : undefined;

/** Whether the bot has this order size, or total, already. */
export function hasSize(bot: VORobots, usdt: number): boolean {
  const {strategy} = bot;
  const key = sizeKeyOf(strategy);
  const own = UtilsManager.ins.isNewCTA(strategy.kind) ? strategy.op : strategy;
  return orderSizeOf(bot, usdt)?.[key] === own[key as 'qty'];
}

/** All that the bot may hold then: 0 while the price is unknown. */
export function costOfSize(bot: VORobots, usdt: number): number {
  const amounts = orderSizeOf(bot, usdt);
  return amounts ? costOfChanged(bot, amounts) : 0;
}

/** Whole steps are those that the panel has reckoned with. */
const sizeNow = (bot: VORobots, chosen: VORobots, usdt: number): Amounts | undefined =>
  orderSizeOf(pricedAsRead(bot, chosen), usdt);

/** Refused, as by its form, for less than the service's smallest order, or more than the free balance opens. */
export const changeSignalOrderSize = (usdt: number): ChangeBot =>
  asItIsNow(async (bot, run, reading) => {
    const {qty} = sizeNow(bot, reading.chosen, usdt) ?? {};
    if (qty === undefined) return refused('trade_batch_no_price');
    const own = bot.strategy.op.qty;
    const limits = await limitsOf(bot, run, qty > own);
    if (!(limits instanceof PositionLimits)) return limits;
    const {min, max} = limits.rangeOf(WeightKind.Over);
    const range = {min, max: Math.max(min, max, own)};
    if (qty === own || (qty >= min && qty <= range.max)) {
      return changeSignalBot({qty}, bot, run, reading, {qty: orderSizeOf(reading.chosen, usdt)?.qty ?? 0});
    }
    // Its panel asks for dollars, and the range is one of coins.
    return outOfRange('trade_bot_usdt_count', range, limits.coin);
  });

// The other bots

const hasForm = (kind: number): boolean => botKinds[kind]?.edit !== undefined;

/** Whether people set the size of such a bot's orders, or its total. */
export const takesOrderSize = hasForm;

/** Whether it has a running mode: grids and baskets end no cycle. */
export const takesRunMode = (kind: number): boolean => ![...gridKinds, StrategyType.StrategyRebalancing].includes(kind);

/** Whether people set the number of its orders. */
export const takesOrderCount = (kind: number): boolean =>
  hasForm(kind) &&
  !isTotal(kind) &&
  kind !== StrategyType.StrategyFuturesGrid &&
  !trendStrategyOf(strategyIdOfKind(kind) ?? 0).hasFixedOrders;

/** `read` is what the panel has made of the chosen bot. */
async function change(
  bot: VORobots,
  wish: Wish,
  run: Run,
  reading: Reading,
  read: Pick<Wish, 'orderCount'> & Amounts,
): Promise<Outcome> {
  const {edited, failure, send} = await proposeAsItsForm(bot, wish, () => !callOff(run));
  const sendNow = async (): Promise<Outcome> => {
    const result = await send();
    const wasSent = result.isUnanswered || result.code !== NO_ANSWER;
    // One that gets no answer is alone: the next bot has its turn.
    return run.isStopping && result.failure && !wasSent ? {kind: 'left'} : outcomeOf(result, {endsRun: false});
  };
  if (failure) return sendNow();
  return reading.send(bot, Object.assign(reading.chosen.strategy.cloneTo(), read), {edited, send: sendNow});
}

export const changeOrderSize = (usdt: number): ChangeBot =>
  asItIsNow(async (bot, run, reading) => {
    const {chosen} = reading;
    const amounts = sizeNow(bot, chosen, usdt);
    if (!amounts) return refused('trade_batch_no_price');
    return change(bot, {amounts}, run, reading, {...orderSizeOf(chosen, usdt)});
  });

export const changeOrderCount = (orderCount: number): ChangeBot =>
  asItIsNow((bot, run, reading) => change(bot, {orderCount}, run, reading, {orderCount}));
