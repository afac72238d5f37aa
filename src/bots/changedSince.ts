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

/** Whether nobody has changed this field of the running bot himself, but AI Mode or his leader for him. */
export function isMovedForHim(key: RecordKey, opened: VOStrategy, newest: VOStrategy): boolean {
  const isAdjusted = means(key, 'adjusted');
  if (newest.followId > 0) return isAdjusted || !means(key, 'own', 'terms', 'amount', 'bought', 'size', 'limit');
  // A trend bot's take-profit and stop-loss are typed in AI Mode, too.
  const isTyped = (newest.isCTA || newest.isSpotCTA) && means(key, 'trendLimit');
  return isAdjusted && !isTyped && opened.isAI && newest.isAI;
}

/** `all` that has changed but by the market, and what `people` have changed. A leader's changes aren't among either. */
function changesOf(opened: VOStrategy, newest: VOStrategy, tried: readonly RecordKey[]) {
  const all = changedKeys(opened, newest).filter((key) => !means(key, 'moving'));
  const people = all.filter((key) => !isMovedForHim(key, opened, newest));
  if (newest.followId > 0) {
    const own = all.filter((key) => people.includes(key) || tried.includes(key));
    return {all: own, people: own};
  }
  // What AI Mode has fitted to their change belongs to it.
  return {all, people: people.some((key) => means(key, 'reach')) ? all : people};
}

/**
 * Call it before an update goes out. Its form shows the bot as it was when the form opened, and another phone may have
 * changed that since, or an update whose answer was lost: `tried` names what that has sent. Where the changes `concern`
 * this update, the person is asked whether the bot is to be as the form says. If so, `opened` takes them over, and all in
 * which the form now differs from the bot is given back, but for what a leader sets for his followers. An empty list says
 * that there was nothing to ask, and `undefined` that the update must not go out.
 */
export async function changedSince(
  opened: VORobots,
  mask: PageMask,
  concerns: (changes: RecordKey[]) => boolean,
  tried: readonly RecordKey[] = [],
): Promise<RecordKey[] | undefined> {
  const isAnswered = await mask.during(runningBots.renew);
  if (mask.isClosed) return undefined;
  const newest = getRobotsById(opened.id)?.strategy;
  if (!isAnswered || !newest) {
    Toast.show(LANAGER_STR(isAnswered ? 'trade_bot_gone' : 'trade_bot_not_loaded'));
    return undefined;
  }
  const {all, people} = changesOf(opened.strategy, newest, tried);
  if (!concerns(people)) return [];
  const question = Alert.alert({
    message: LANAGER_STR('trade_bot_changed_since'),
    confirmText: LANAGER_STR('trade_bot_save_params'),
    movesMoney: true,
  });
  if ((await forThisAccount(question)) !== ALERT_BTN_TYPE.OK || mask.isClosed) return undefined;
  opened.strategy = newest.cloneTo();
  return all;
}
