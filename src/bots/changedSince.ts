import {forThisAccount} from '../core/accountGuard';
import {LANAGER_STR} from '../i18n/lookup';
import {changedFields} from '../model/strategyChanges';
import type {VORobots} from '../model/VORobots';
import {Alert, ALERT_BTN_TYPE} from '../ui/Alert';
import {Toast} from '../ui/Toast';
import type {PageMask} from './PageMask';
import {movingSizes} from './recordKeys';
import type {RecordKey} from './recordKeys';
import {getRobotsById, runningBots} from './runningBots';

/**
 * For an update, whose form shows the running bot as it was when the form opened. Another phone may have changed it
 * since, or an update whose answer was lost: where that `concerns` this one, the person decides whether the bot is to be
 * as the form says. Then it gives the fields in which the bot has changed, and takes them over into `opened`. It gives
 * nothing when the update must not go out.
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
  const moving = movingSizes(newest);
  if (changes.every((key) => moving.includes(key)) || !concerns(changes)) return [];
  const question = Alert.alert({
    message: LANAGER_STR('trade_bot_changed_since'),
    confirmText: LANAGER_STR('trade_bot_save_params'),
  });
  if ((await forThisAccount(question)) !== ALERT_BTN_TYPE.OK || mask.isClosed) return undefined;
  opened.strategy = newest.cloneTo();
  return changes;
}
