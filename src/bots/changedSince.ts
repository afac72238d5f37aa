import {forThisAccount} from '../core/accountGuard';
import {LANAGER_STR} from '../i18n/lookup';
import type {VORobots} from '../model/VORobots';
import type {VOStrategy} from '../model/VOStrategy';
import {Alert, ALERT_BTN_TYPE} from '../ui/Alert';
import {Toast} from '../ui/Toast';
import {means} from './fieldMeanings';
import type {PageMask} from './PageMask';
import {changedKeys} from './recordKeys';
import type {RecordKey} from './recordKeys';
import {getRobotsById, runningBots} from './runningBots';

/** In what somebody has changed the bot. */
function changesOf(opened: VOStrategy, newest: VOStrategy): RecordKey[] {
  const changesAlone = (key: RecordKey) =>
    means(key, 'moving') || (means(key, 'adjusted') && ((opened.isAI && newest.isAI) || newest.followId > 0));
  return changedKeys(opened, newest).filter((key) => !changesAlone(key));
}

/**
 * Call it before an update goes out. Its form shows the bot as it was when the form opened, and another phone may have
 * changed that since, or an update whose answer was lost. Where the changes `concern` this update, the person is asked
 * whether the bot is to be as the form says. If so, `opened` takes them over, and they are given back. An empty list says
 * that there was nothing to ask, and `undefined` that the update must not go out.
 */
export async function changedSince(
  opened: VORobots,
  mask: PageMask,
  concerns: (changes: RecordKey[]) => boolean,
): Promise<RecordKey[] | undefined> {
  const isAnswered = await mask.during(runningBots.renew);
  if (mask.isClosed) return undefined;
  const newest = getRobotsById(opened.id)?.strategy;
  if (!isAnswered || !newest) {
    Toast.show(LANAGER_STR(isAnswered ? 'trade_bot_gone' : 'trade_bot_not_loaded'));
    return undefined;
  }
  const changes = changesOf(opened.strategy, newest);
  if (!concerns(changes)) return [];
  const question = Alert.alert({
    message: LANAGER_STR('trade_bot_changed_since'),
    confirmText: LANAGER_STR('trade_bot_save_params'),
  });
  if ((await forThisAccount(question)) !== ALERT_BTN_TYPE.OK || mask.isClosed) return undefined;
  opened.strategy = newest.cloneTo();
  return changes;
}
