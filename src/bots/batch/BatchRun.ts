import {LANAGER_STR} from '../../i18n/lookup';
import {Watched} from '../../ui/Watched';
import {Logger} from '../../core/helpers/Logger';
import type {VORobots} from '../../model/VORobots';
import type {RespWrite} from '../../net/writes';

/** What became of one bot. With `endsRun` the bots after it are left alone. */
export type Outcome =
  | {kind: 'done'}
  /** The person stopped the run before anything was sent for the bot. */
  | {kind: 'left'}
  /** The service, or the app itself, said no; the bot is as it was. */
  | {kind: 'refused'; reason: string; endsRun?: boolean}
  /** Nothing was sent: more follows from the change than the person has read. The same change sends it when he agrees. */
  | {kind: 'unread'; reason: string; endsRun?: boolean}
  /** No answer came: the request may have been carried out. */
  | {kind: 'lost'; reason: string; endsRun: boolean};

export function outcomeOf({isUnanswered, failure: reason}: RespWrite, {endsRun = true} = {}): Outcome {
  if (isUnanswered) return {kind: 'lost', reason, endsRun};
  return reason ? {kind: 'refused', reason} : {kind: 'done'};
}

/** A change of more than one request looks at `run` between them. */
export type ChangeBot<Bot = VORobots> = (
  bot: Bot,
  run: {readonly isOver: boolean; readonly isStopping: boolean},
) => Promise<Outcome>;

export interface Failure<Bot> {
  bot: Bot;
  reason: string;
  kind: Exclude<Outcome['kind'], 'done' | 'left'>;
}

/** A record that can't be reckoned with: nothing was sent for it. */
const unreadable = (error: unknown): Outcome => {
  Logger.Error(`A bot's record can't be read: ${error}`);
  return {kind: 'refused', reason: LANAGER_STR('errorcode.10001')};
};

/** Changes or launches one bot after the other, and never one twice. Whatever happens, `finished` resolves. */
export class BatchRun<Bot = VORobots> extends Watched {
  done = 0;
  isOver = false;
  /** The user doesn't want the rest. */
  isStopping = false;
  readonly failures: Failure<Bot>[] = [];
  readonly finished: Promise<void>;
  private finish: () => void = () => {};

  constructor(
    readonly bots: readonly Bot[],
    private readonly change: ChangeBot<Bot>,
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
      if (outcome.kind === 'left') break;
      this.done += 1;
      if (outcome.kind !== 'done') {
        this.failures.push({bot, reason: outcome.reason, kind: outcome.kind});
      }
      this.changed();
      if ((outcome.kind !== 'done' && outcome.endsRun) || this.isStopping) break;
    }
    this.end();
  }

  /** Bots that nothing was asked for. */
  get left(): number {
    return this.bots.length - this.done;
  }

  /** Bots whose changes wait until the person agrees. */
  get unread(): Bot[] {
    return this.failures.filter(({kind}) => kind === 'unread').map(({bot}) => bot);
  }

  get isComplete(): boolean {
    return this.left === 0 && this.failures.length === 0;
  }

  /** Waits for what has gone out for the bot at hand, and leaves the rest as they are. */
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
