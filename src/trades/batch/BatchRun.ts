import {LANAGER_STR} from '../../i18n/lookup';
import {Watched} from '../../ui/Watched';
import {Logger} from '../../core/helpers/Logger';
import type {VORobots} from '../../model/VORobots';
import type {RespWrite} from '../../net/writes';

/** What became of one bot: changed, or why it wasn't. */
export type Outcome =
  | {kind: 'changed'}
  /** The service, or the app itself, said no; the bot is as it was. */
  | {kind: 'refused'; reason: string}
  /** No answer came: the change may have been carried out. With `endsRun` the bots after it are left alone. */
  | {kind: 'lost'; reason: string; endsRun: boolean};

export function outcomeOf({isUnanswered, failure: reason}: RespWrite, {endsRun = true} = {}): Outcome {
  if (isUnanswered) return {kind: 'lost', reason, endsRun};
  return reason ? {kind: 'refused', reason} : {kind: 'changed'};
}

/** A change of more than one request looks at `run` between them. */
export type ChangeBot = (bot: VORobots, run: {readonly isOver: boolean}) => Promise<Outcome>;

export interface Failure {
  bot: VORobots;
  reason: string;
  isRefusal: boolean;
}

/** A record that can't be reckoned with: nothing was sent for it. */
const unreadable = (error: unknown): Outcome => {
  Logger.Error(`A bot can't be changed: ${error}`);
  return {kind: 'refused', reason: LANAGER_STR('errorcode.10001')};
};

/** Changes one bot after the other, and never one twice. Whatever happens, `finished` resolves. */
export class BatchRun extends Watched {
  done = 0;
  isOver = false;
  /** The user doesn't want the rest. */
  isStopping = false;
  readonly failures: Failure[] = [];
  readonly finished: Promise<void>;
  private finish: () => void = () => {};

  constructor(
    readonly bots: readonly VORobots[],
    private readonly change: ChangeBot,
  ) {
    super();
    this.finished = new Promise((resolve) => {
      this.finish = resolve;
    });
  }

  async start(): Promise<void> {
    for (const bot of this.bots) {
      const outcome = await this.change(bot, this).catch(unreadable);
      // The user of these bots may have gone meanwhile.
      if (this.isOver) return;
      this.done += 1;
      if (outcome.kind !== 'changed') {
        this.failures.push({bot, reason: outcome.reason, isRefusal: outcome.kind === 'refused'});
      }
      this.changed();
      if ((outcome.kind === 'lost' && outcome.endsRun) || this.isStopping) break;
    }
    this.end();
  }

  /** Bots that nothing was asked for. */
  get left(): number {
    return this.bots.length - this.done;
  }

  get isComplete(): boolean {
    return this.left === 0 && this.failures.length === 0;
  }

  /** Lets the bot at hand finish, and leaves the rest as they are. */
  readonly stop = (): void => {
    this.isStopping = true;
    this.changed();
  };

  /** Ends at once: nothing is sent from here on, and no answer counts. */
  readonly end = (): void => {
    if (this.isOver) return;
    this.isOver = true;
    this.changed();
    this.finish();
  };
}
