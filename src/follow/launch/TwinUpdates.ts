import {asWished, proposeAsItsForm, refused, type Proposal} from '../../bots/batch/ownForm';
import {ordersOf} from '../../bots/orderSize';
import {runningBots} from '../../bots/runningBots';
import {Unread} from '../../ui/Unread';
import {forThisAccount} from '../../core/accountGuard';
import {roundedDollars} from '../../core/helpers/amounts';
import {div, mul} from '../../core/helpers/decimals';
import {Logger} from '../../core/helpers/Logger';
import {UtilsManager} from '../../core/UtilsManager';
import {errorText, LANAGER_STR} from '../../i18n/lookup';
import {changedFields} from '../../model/strategyChanges';
import type {VORobots} from '../../model/VORobots';
import type {VOStrategy} from '../../model/VOStrategy';
import {resultOfWrite} from '../../net/writes';
import {reachedExit} from '../../signalRobots/form/reachedExit';
import {v2_signal_trading_update, type SignalSetup} from '../../signals/signalRequests';
import {newUnderFinger} from '../../ui/taps';
import {Toast} from '../../ui/Toast';
import {Watched} from '../../ui/Watched';
import {HIDDEN, type Res_Data_V1_Follow} from '../market/records';
import type {BatchAmounts} from './BatchAmounts';
import {replacedParts} from '../../bots/batch/replaced';
import {sizeOf} from './sharedOrder';

/** Prices move: what was worked out longer ago, in milliseconds, is worked out anew at the tap. */
const LASTS = 60_000;

interface TwinUpdate extends Proposal {
  /** The running bot as it was then. */
  robot: VORobots;
  time: number;
  /** What its row says before anybody can tap "Update". */
  note: string;
}

/** What the service answers to parameters that make no sense. */
const UNREADABLE = 10001;

/** What is told of a shared record that can't be reckoned with. */
export function tellUnreadable(error: unknown): string {
  Logger.Error(`A shared bot can't be read: ${String(error)}`);
  return errorText(UNREADABLE);
}

type Updates = ReadonlyMap<Res_Data_V1_Follow, TwinUpdate>;

/** What the running bot may hold, in USDT. A futures order is a quantity, and counts with the price of the edited one. */
function sizeBefore(running: VOStrategy, edited: VOStrategy): number {
  const isQuantity = !running.isSpot && !UtilsManager.ins.isNewCTA(running.kind) && running.symbols.length === 1;
  const [before, after] = [running, edited].map((record) => mul(record.qty, ordersOf(record)));
  return isQuantity && before! > 0 && after! > 0 ? div(mul(sizeOf(edited), before!), after!) : sizeOf(running);
}

/** In what people can see the edited record differ: its money, old and new, and the parameters. */
function changesTo(strategy: VOStrategy, edited: VOStrategy, isPrivate: boolean) {
  const [before = '', after = ''] = [sizeBefore(strategy, edited), sizeOf(edited)].map((size) =>
    roundedDollars(size, 0),
  );
  const isResized = before !== after;
  return {
    isResized,
    money: `${LANAGER_STR('trade_plan_expenditure')} ${isResized ? `${before} → ${after}` : before}`,
    replaced: replacedParts(strategy, edited, isPrivate).join(', '),
  };
}

/** What becomes of the bot. Its money is named where that changes, and where it tells the bot from others of its kind. */
function noteOf(
  {edited, failure}: Proposal,
  {strategy}: VORobots,
  {isOneOfSeveral, isPrivate}: {isOneOfSeveral: boolean; isPrivate: boolean},
): string {
  if (failure) return failure;
  if (!edited) return LANAGER_STR('trade_batch_as_shared');
  const {isResized, money, replaced} = changesTo(strategy, edited, isPrivate);
  const lines = [
    isOneOfSeveral ? LANAGER_STR('trade_batch_which', money) : isResized && money,
    replaced && LANAGER_STR('trade_batch_replaces', LANAGER_STR('trade_bot_save_params'), replaced),
  ];
  return lines.filter(Boolean).join('\n');
}

/** Where only cents or the price have moved, there is nothing to read, and so nothing to send. */
function withoutTrifles(proposal: Proposal, {strategy}: VORobots): Proposal {
  if (!proposal.edited) return proposal;
  const {isResized, replaced} = changesTo(strategy, proposal.edited, false);
  return isResized || replaced ? proposal : asWished;
}

const hasChanged = (before: Updates, now: Updates): Res_Data_V1_Follow[] =>
  [...now.keys()].filter((info) => before.get(info)?.note !== now.get(info)!.note);

/** What a package makes of the bots that run already. It is worked out first, so that it can be read, and sent as it was read. */
export class TwinUpdates extends Watched {
  isBusy = false;
  /** Replaced at each change. A bot that has been stopped since has none. */
  private updates: Updates = new Map();
  private readonly unread = new Unread(hasChanged);

  constructor(private readonly amounts: BatchAmounts) {
    super();
  }

  of(info: Res_Data_V1_Follow): TwinUpdate | undefined {
    return this.updates.get(info);
  }

  /** Something would be sent, or has to be told. */
  get hasAny(): boolean {
    return [...this.updates.values()].some(({edited, failure}) => edited ?? failure);
  }

  /** Works out what becomes of the bots, as they are now. What still holds stays. */
  async prepare(infos: readonly Res_Data_V1_Follow[]): Promise<void> {
    this.isBusy = true;
    this.changed();
    const isAnswered = await forThisAccount(runningBots.renew());
    const robots = this.robotsFor(infos);
    for (const info of infos) {
      const robot = robots.get(info);
      if (isAnswered && this.holds(info, robot)) continue;
      const updates = new Map(this.updates);
      updates.delete(info);
      if (robot) {
        const proposal = isAnswered
          ? await forThisAccount(this.propose(info, robot).catch((error: unknown) => refused(tellUnreadable(error))))
          : refused(LANAGER_STR('common_net_error'));
        const isOneOfSeveral = this.amounts.twinsOf(info).length > 1;
        const note = noteOf(proposal, robot, {isOneOfSeveral, isPrivate: info.strategy.display === HIDDEN});
        updates.set(info, {...proposal, robot, time: Date.now(), note});
      }
      this.unread.note(this.updates, updates);
      this.updates = updates;
      this.changed();
    }
    this.isBusy = false;
    this.changed();
  }

  /** Which running bot each shared one changes. Where several mean the same, it is the one that fits that bot best. */
  private robotsFor(infos: readonly Res_Data_V1_Follow[]): Map<Res_Data_V1_Follow, VORobots> {
    const {amounts} = this;
    const meant = infos.map((info) => ({info, robot: amounts.findRunBotInfo(info)})).filter(({robot}) => robot.id > 0);
    const fits = new Map(meant.map(({info, robot}) => [info, amounts.fitOf(info, robot)]));
    const taken = new Set<number>();
    const isFirst = ({id}: VORobots) => !taken.has(id) && taken.add(id);
    const bestFirst = meant.sort((one, other) => fits.get(other.info)! - fits.get(one.info)!);
    return new Map(bestFirst.filter(({robot}) => isFirst(robot)).map(({info, robot}) => [info, robot]));
  }

  private async propose(info: Res_Data_V1_Follow, robot: VORobots): Promise<Proposal> {
    const {amounts} = this;
    if (amounts.followsAnother(info, robot)) return refused(LANAGER_STR('trade_batch_follows'));
    const {strategy, symbol} = robot;
    if (!UtilsManager.ins.isNewCTA(strategy.kind)) {
      return withoutTrifles(await proposeAsItsForm(robot, {parameters: amounts.getOldEditParams(info, robot)}), robot);
    }
    const params = amounts.getEditParams(info, robot);
    const own = amounts.getEditParams({...info, strategy, symbol}, robot);
    if (!changedFields({params: own}, {params})) return asWished;
    const body = params as SignalSetup & {id: number};
    const reached = reachedExit(body.exitParams, robot);
    if (reached) return refused(LANAGER_STR(...reached));
    const edited = strategy.cloneTo();
    Object.assign(edited.op, params);
    return {edited, send: () => resultOfWrite('change', v2_signal_trading_update(body))};
  }

  /**
   * Whether the rows stood there long enough to be read, and still hold for the bots as they are now: only then the
   * updates may be sent. While all of them fail, the person can try again.
   */
  async areRead(infos: readonly Res_Data_V1_Follow[]): Promise<boolean> {
    this.unread.tapped();
    await this.prepare(infos);
    const updates = [...this.updates.values()];
    const isNew = this.unread.keys(this.updates).length > 0;
    const failure = updates.some(({edited}) => edited) ? undefined : updates.find((each) => each.failure)?.failure;
    if (!isNew && !failure) return true;
    Toast.show(failure ?? LANAGER_STR('trade_batch_look_again', LANAGER_STR('trade_bot_save_params')));
    newUnderFinger();
    return false;
  }

  private holds(info: Res_Data_V1_Follow, robot: VORobots | undefined): boolean {
    const update = this.updates.get(info);
    if (!update || !robot) return !update && !robot;
    const isSame = robot.id === update.robot.id && !changedFields(update.robot.strategy, robot.strategy);
    return isSame && !update.failure && Date.now() - update.time < LASTS;
  }
}
