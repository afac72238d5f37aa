/** One launch on several coins, where each gets a bot of its own. */
import {needsRemedy, refusalText} from '../../core/errorcodeHandler';
import {ErrorCode} from '../../core/tables/errorCodes';
import {LANAGER_STR} from '../../i18n/lookup';
import type {VOStrategy} from '../../model/VOStrategy';
import type {RespWrite} from '../../net/writes';
import {noteStartedBots} from '../launchOutcome';
import {runningBots} from '../runningBots';
import {outcomeOf, type ChangeBot} from './BatchRun';
import {runInTurn} from './runInTurn';

interface CoinLaunches {
  /** Tells the kind of the bots. */
  record: VOStrategy;
  /** Gets the coins whose bots have started, or may have. */
  sent: Set<string>;
  /** Sends the launch for one coin, or gives the reason why none goes out. */
  create(symbol: string, run: Parameters<ChangeBot<string>>[1]): Promise<RespWrite | string>;
}

export const coinName = (symbol: string): string => symbol.replace('USDT', '');

/** Launches one coin after the other, and gives whether all have started. Else the panel stays and tells which not. */
export async function launchCoins(symbols: string[], {record, sent, create}: CoinLaunches): Promise<boolean> {
  let hasStarted = false;
  const launchOne: ChangeBot<string> = async (symbol, run) => {
    const result = await create(symbol, run);
    if (typeof result === 'string') return {kind: 'refused', reason: result};
    const {code, isUnanswered} = result;
    if (code !== ErrorCode.OK && !isUnanswered) {
      return {kind: 'refused', reason: refusalText(code, record), endsRun: needsRemedy(code)};
    }
    sent.add(symbol);
    if (isUnanswered) void runningBots.renew();
    else hasStarted = true;
    return outcomeOf(result);
  };
  const isComplete = await runInTurn(symbols, launchOne, {
    working: LANAGER_STR('trade_launch_working'),
    result: 'trade_launch_result',
    nameOf: coinName,
    left: (left) => LANAGER_STR('trade_launch_left', left.map(coinName).join(', ')),
  });
  if (hasStarted) void noteStartedBots();
  return isComplete;
}
