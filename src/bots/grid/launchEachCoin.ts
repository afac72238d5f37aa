/** A grid lies around its coin's price, so several coins can't share one record: each is launched on its own. */
import {needsRemedy, refusalText} from '../../core/errorcodeHandler';
import {boundExchange} from '../../core/helpers/userExchange';
import {ErrorCode} from '../../core/tables/errorCodes';
import {LANAGER_STR} from '../../i18n/lookup';
import {StrategyManager} from '../../model/StrategyManager';
import type {VOStrategy} from '../../model/VOStrategy';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {Answer} from '../Answer';
import {outcomeOf, type ChangeBot, type Outcome} from '../batch/BatchRun';
import {runInTurn} from '../batch/runInTurn';
import {boundChecks, type BoundsKey, type Check} from '../checks';
import {noteStartedBots} from '../launchOutcome';
import type {RecordPart} from '../recordKeys';
import {runningBots} from '../runningBots';

interface CoinLaunch {
  /** What the form shows. Every coin gets it as it is. */
  order: VOStrategy;
  /** What of it the question about each coin carries. */
  question: RecordPart;
  /** Puts what hangs on the coin's price into its copy of the order, and gives the checks that this must pass. */
  fit(order: VOStrategy, answer: Answer): Check[];
  /** Gets the coins whose bots have started, or may have. */
  sent: Set<string>;
}

export const coinName = (symbol: string): string => symbol.replace('USDT', '');

/** The checks of a value against the range that the answer gives for the coin. */
export function coinRangeChecks(value: number, answer: Answer, name: string, key: BoundsKey): Check[] {
  const range = answer.range(name);
  return range ? boundChecks(value, range, key) : [];
}

const refused = (reason: string): Outcome => ({kind: 'refused', reason});

const launchCoin =
  ({order: shared, question, fit, sent}: CoinLaunch, onStarted: () => void): ChangeBot<string> =>
  async (symbol, run) => {
    const order = shared.cloneTo();
    order.symbols = [symbol];
    const body = {...question, kind: order.kind, symbols: order.symbols, exchange: boundExchange()};
    const data = await StrategyManager.ins.AIStrategy(body as never);
    if (run.isOver || run.isStopping) return refused(LANAGER_STR('trade_launch_called_off'));
    if (!data) return refused(LANAGER_STR('trade_launch_no_suggestion'));
    const broken = fit(order, new Answer(data, order, () => false)).find(({fails}) => fails());
    if (broken) return refused(LANAGER_STR(...broken.text()));

    const result = await WebInterfaceManager.getCreateRobot(order, false);
    const {code, isUnanswered} = result;
    if (code !== ErrorCode.OK && !isUnanswered) {
      return {kind: 'refused', reason: refusalText(code, order), endsRun: needsRemedy(code)};
    }
    sent.add(symbol);
    if (isUnanswered) void runningBots.renew();
    else onStarted();
    return outcomeOf(result);
  };

/** Launches one coin after the other, and gives whether all have started. Else the panel stays and tells which not. */
export async function launchEachCoin(symbols: string[], launch: CoinLaunch): Promise<boolean> {
  let hasStarted = false;
  const launchOne = launchCoin(launch, () => (hasStarted = true));
  const isComplete = await runInTurn(symbols, launchOne, {
    working: LANAGER_STR('trade_launch_working'),
    result: 'trade_launch_result',
    nameOf: coinName,
    left: (left) => LANAGER_STR('trade_launch_left', left.map(coinName).join(', ')),
  });
  if (hasStarted) void noteStartedBots();
  return isComplete;
}
