/** A grid lies around its coin's price, so several coins can't share one record: each is launched on its own. */
import {boundExchange} from '../../core/helpers/userExchange';
import {LANAGER_STR} from '../../i18n/lookup';
import {StrategyManager} from '../../model/StrategyManager';
import type {VOStrategy} from '../../model/VOStrategy';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {Answer} from '../Answer';
import {launchCoins} from '../batch/launchCoins';
import {boundChecks, type BoundsKey, type Check} from '../checks';
import type {RecordPart} from '../recordKeys';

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

/** The checks of a value against the range that the answer gives for the coin. */
export function coinRangeChecks(value: number, answer: Answer, name: string, key: BoundsKey): Check[] {
  const range = answer.range(name);
  return range ? boundChecks(value, range, key) : [];
}

/** Launches one coin after the other, and gives whether all have started. Else the panel stays and tells which not. */
export const launchEachCoin = (symbols: string[], {order: record, question, fit, sent}: CoinLaunch): Promise<boolean> =>
  launchCoins(symbols, {
    ...{record, sent},
    async create(symbol, run) {
      const order = record.cloneTo();
      order.symbols = [symbol];
      const body = {...question, kind: order.kind, symbols: order.symbols, exchange: boundExchange()};
      const data = await StrategyManager.ins.AIStrategy(body as never);
      if (run.isOver || run.isStopping) return LANAGER_STR('trade_launch_called_off');
      if (!data) return LANAGER_STR('trade_launch_no_suggestion');
      const broken = fit(order, new Answer(data, order, () => false)).find(({fails}) => fails());
      return broken ? LANAGER_STR(...broken.text()) : WebInterfaceManager.getCreateRobot(order, false);
    },
  });
