/** The changes of several bots at once: what each bot is asked, in one request or one after the other. */
import {div, mul, round} from '../../core/helpers/decimals';
import {NIM_UTILSMANAGER} from '../../core/registry';
import {ErrorCode} from '../../core/tables/errorCodes';
import {errorText, LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import type {VORobots} from '../../model/VORobots';
import {failureText} from '../../net/NetFailure';
import {resultOfWrite} from '../../net/writes';
import {changePosition as moveBotPosition, updateBots} from '../../bots/botActions';
import {calcFutureMinQty, calcSpotMinQty} from '../../bots/quantities';
import {signal_ai_parameters, v2_as_signal_robot_update, type SignalSetup} from '../../signals/signalRequests';
import {outcomeOf, type ChangeBot, type Outcome} from '../../bots/batch/BatchRun';

export interface PositionChange {
  /** Of the investment when it adds, of what is held when it reduces. */
  percent: number;
  isReduction: boolean;
  /** For a bot that holds nothing: 0 opens long, 1 short, -1 leaves it to the service. */
  side: number;
}

const refused = (key: TextKey): Outcome => ({kind: 'refused', reason: LANAGER_STR(key)});

/** How quantities of signal bots are sent, and those of the others. */
const DECIMALS = 5;
const FINE_DECIMALS = 8;

/** The smallest order of the bot's coin. */
function smallestOrder({symbol, c}: VORobots, kind: number): number {
  const coin = symbol.replace('USDT', '');
  return NIM_UTILSMANAGER.isSpot(kind) ? calcSpotMinQty(coin, c) : calcFutureMinQty(coin, c);
}

/** The change of a position in the coin: nothing when there is nothing to reckon with. */
export function positionVolume({strategy, c, volume}: VORobots, {percent, isReduction}: PositionChange): number {
  const whole = isReduction ? volume : c > 0 ? div(strategy.op.usdt, c) : 0;
  if (!(whole > 0)) return 0;
  const part = round(mul(div(percent, 100), whole), DECIMALS);
  // Rounding must not ask for more than is held.
  return isReduction ? -Math.min(part, whole) : part;
}

export const changePosition =
  (change: PositionChange): ChangeBot =>
  async (bot) => {
    if (change.isReduction && !(bot.volume > 0)) return refused('trade_batch_no_position');
    if (!change.isReduction && !(bot.c > 0)) return refused('trade_batch_no_price');
    const volume = positionVolume(bot, change);
    if (volume === 0) return refused('trade_batch_too_small');
    const opensShort = !change.isReduction && bot.usdtTotal === 0 && change.side === 1;
    return outcomeOf(await moveBotPosition(bot.id, volume, opensShort ? 1 : undefined));
  };

/** What a change of a signal bot may replace. */
type SignalChange = Partial<Pick<SignalSetup, 'orderCount' | 'state' | 'qty'>>;

/** The whole record of a signal bot as its update wants it: the service's parameters and the bot's conditions. */
export function getUpdateParam(
  given: SignalSetup,
  {id, strategy}: VORobots,
  change: SignalChange,
): SignalSetup & {id: number} {
  const {op, followId} = strategy;
  return {
    leverage: given.leverage,
    kind: given.kind,
    period: given.period,
    qty: change.qty ?? given.qty,
    state: change.state ?? given.state,
    assets: given.assets,
    orderCount: change.orderCount ?? given.orderCount,
    openSide: op.openSide ?? [],
    followId,
    enterParams: {...op.enterParams} as SignalSetup['enterParams'],
    enterExpr: given.enterExpr,
    exitParams: {...op.exitParams} as SignalSetup['exitParams'],
    exitExpr: given.exitExpr,
    id,
  };
}

/** `changeFor` gets the kind that the service names, and gives what is to be replaced. */
const changeSignalBot =
  (changeFor: (kind: number, bot: VORobots) => SignalChange): ChangeBot =>
  async (bot, run) => {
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
    // Its user has gone: nobody would learn of the change, and it would go out in the name of the next one.
    if (run.isOver) return refused('auth_session_expired');
    const change = changeFor(Number(parameters.kind ?? bot.strategy.kind), bot);
    return outcomeOf(await resultOfWrite('change', v2_as_signal_robot_update(getUpdateParam(parameters, bot, change))));
  };

export const changeSignalOrderCount = (orderCount: number) => changeSignalBot(() => ({orderCount}));
export const changeSignalState = (state: number) => changeSignalBot(() => ({state}));

/** An amount in USDT, raised to the smallest order. */
export const changeSignalOrderSize = (usdt: number): ChangeBot => {
  const change = changeSignalBot((kind, bot) => ({
    qty: Math.max(round(div(usdt, bot.c), DECIMALS), smallestOrder(bot, kind)),
  }));
  return (bot, run) => (bot.c > 0 ? change(bot, run) : Promise.resolve(refused('trade_batch_no_price')));
};

/** The order size of the other bots from an amount in USDT; nothing while the price is unknown. */
export function getUpdateOldParam(bot: VORobots, usdt: number): {qty: number; usdt: number} | undefined {
  if (!(bot.c > 0)) return undefined;
  const smallest = smallestOrder(bot, bot.strategy.kind);
  return {qty: Math.max(round(div(usdt, bot.c), FINE_DECIMALS), smallest), usdt: Math.max(usdt, mul(smallest, bot.c))};
}

export const changeOrderSize =
  (usdt: number): ChangeBot =>
  async (bot) => {
    const size = getUpdateOldParam(bot, usdt);
    if (!size) return refused('trade_batch_no_price');
    return outcomeOf(await updateBots([bot.id], size), {endsRun: false});
  };
