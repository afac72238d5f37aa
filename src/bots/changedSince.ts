import {forThisAccount} from '../core/accountGuard';
import {LANAGER_STR} from '../i18n/lookup';
import {changedFields} from '../model/strategyChanges';
import type {VORobots} from '../model/VORobots';
import type {VOStrategy} from '../model/VOStrategy';
import {Alert, ALERT_BTN_TYPE} from '../ui/Alert';
import {Toast} from '../ui/Toast';
import type {PageMask} from './PageMask';
import type {RecordKey} from './recordKeys';
import {getRobotsById, runningBots} from './runningBots';

/** What the orders are worth, or come to, moves with the price. */
const worthKeys = ({isSpot}: VOStrategy): RecordKey[] => (isSpot ? ['qty'] : ['usdt', 'USDTLimit']);

/**
 * For an update, whose form shows the running bot as it was when the form opened. Another phone may have changed it since,
 * or an update whose answer was lost: where that `concerns` the update, the person decides whether the bot is to be as the form
 * says. Gives the fields in which it has changed then, and takes them over into `opened`; nothing when the update must not
 * go out.
 */
export async function changedSince(
  opened: VORobots,
  mask: PageMask,
  concerns: (changes: RecordKey[]) => boolean = () => true,
): Promise<RecordKey[] | undefined> {
  const isAnswered = await mask.during(runningBots.renew);
  if (mask.isClosed) return undefined;
  const newest = getRobotsById(opened.id)?.strategy;
  if (!isAnswered || !newest) {
    Toast.show(LANAGER_STR(isAnswered ? 'trade_bot_gone' : 'trade_bot_not_loaded'));
    return undefined;
  }
  // The service tells the side on which the bot stands.
  const changes = Object.keys(changedFields(opened.strategy, newest) ?? {}).filter(
    (key) => key !== 'side',
  ) as RecordKey[];
  const worth = worthKeys(newest);
  if (changes.every((key) => worth.includes(key)) || !concerns(changes)) return [];
  const question = Alert.alert({
    message: LANAGER_STR('trade_bot_changed_since'),
    confirmText: LANAGER_STR('trade_bot_save_params'),
  });
  if ((await forThisAccount(question)) !== ALERT_BTN_TYPE.OK || mask.isClosed) return undefined;
  opened.strategy = newest.cloneTo();
  return changes;
}
