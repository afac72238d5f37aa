/** Several bots are changed as the panel has told. What else becomes of one is told first, and waits for another tap. */
import type {Outcome} from '../../bots/batch/BatchRun';
import {replacedParts} from '../../bots/batch/replaced';
import {isPrivateCopy} from '../../bots/detail/privateCopy';
import {looksSame} from '../../bots/followed';
import {isAbove} from '../../bots/lastLook';
import {coinsOf, costOfRunning, type PricedCoin} from '../../bots/orderSize';
import {changedKeys, copyValue} from '../../bots/recordKeys';
import {roundedDollars} from '../../core/helpers/amounts';
import {UtilsManager} from '../../core/UtilsManager';
import {LANAGER_STR} from '../../i18n/lookup';
import type {VORobots} from '../../model/VORobots';
import type {VOStrategy} from '../../model/VOStrategy';

/** As far as this a price moves in no time. */
export const SMALL_MOVE = 0.01;

/**
 * The bot whose prices a change reckons with: as its panel has shown it, unless its coins cost something else by now. Who
 * comes back after a night can confirm a panel before it has heard of that.
 */
export function pricedAsRead(bot: VORobots, chosen: VORobots): VORobots {
  const shown = coinsOf(chosen);
  const hasMoved = coinsOf(bot).some(({price}, at) => Math.abs(price - (shown[at]?.price ?? 0)) > price * SMALL_MOVE);
  return hasMoved ? bot : chosen;
}

/** A running bot, the record that a change gives it, and the prices at which that was worked out. */
interface Change {
  bot: VORobots;
  edited: VOStrategy;
  coins: PricedCoin[];
}

const costOf = ({bot, edited, coins}: Change): number => costOfRunning(bot.strategy, coins, edited);

/** Whether another phone has changed the size of the bot since. */
function isResized(bot: VORobots, before: VOStrategy): boolean {
  const {strategy} = bot;
  const coins = coinsOf(bot);
  const [now, then] = [strategy, before].map((record) => costOfRunning(record, coins)) as [number, number];
  return isAbove(strategy, then, coins, now) || isAbove(before, now, coins, then);
}

/** Whether the bot may hold more than has been read, or less for another reason than that its coin has become cheaper. */
function isOtherSize(change: Change, read: Change): boolean {
  const {edited, coins} = change;
  const [now, then] = [costOf(change), costOf(read)];
  // What was read is in whole steps already: one less can be half of the order.
  const isLess = isAbove(read.edited, now, [], Math.min(then, costOf({...read, coins})));
  return isLess || isAbove(edited, then, coins, now);
}

/** In lines: what the change makes of the bot beside what has been read, also where another phone has changed it since. */
function newsOf(change: Change, read: Change): string[] {
  const {bot, edited, coins} = change;
  const own = bot.strategy;
  const isNewSize = isResized(bot, read.bot.strategy) || isOtherSize(change, read);
  const money = [costOfRunning(own, coins), costOf(change)].map((usdt) => roundedDollars(usdt, 0));
  const news = isNewSize ? [`${LANAGER_STR('trade_plan_expenditure')} ${[...new Set(money)].join(' → ')}`] : [];
  // The conditions of a signal bot go back as they came.
  if (UtilsManager.ins.isNewCTA(own.kind)) return news;
  const before = edited.cloneTo();
  for (const key of changedKeys(own, edited)) {
    const isRead = looksSame(key, read.edited, edited) && looksSame(key, read.bot.strategy, own);
    if (!isRead) copyValue(own, before, key);
  }
  const replaced = replacedParts(before, edited, isPrivateCopy(own));
  if (replaced.length === 0) return news;
  return [...news, LANAGER_STR('trade_batch_replaces', LANAGER_STR('trade_bot_save_params'), replaced.join(', '))];
}

/** A change that has been worked out. Without `edited` the bot is as wished already. */
interface Prepared {
  edited?: VOStrategy;
  send: () => Promise<Outcome>;
}

/** What a person has read of one bot's change: its panel at first, and then what the last run has told. */
export class Reading {
  private told: Change | undefined;

  /** The bot as its panel knew it. */
  constructor(readonly chosen: VORobots) {}

  /** Sends the change if it comes to the `expected` record of the chosen bot, or to what has been told since. */
  async send(bot: VORobots, expected: VOStrategy, {edited = bot.strategy, send}: Prepared): Promise<Outcome> {
    const {chosen} = this;
    const change = {bot, edited, coins: coinsOf(pricedAsRead(bot, chosen))};
    const news = newsOf(change, this.told ?? {bot: chosen, edited: expected, coins: coinsOf(chosen)});
    if (news.length === 0) return send();
    this.told = change;
    return {kind: 'unread', reason: news.join('\n')};
  }
}
