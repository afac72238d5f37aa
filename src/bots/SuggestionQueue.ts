import {Logger} from '../core/helpers/Logger';
import type {StrategyConfig} from '../model/strategyConfig';
import type {VOStrategy} from '../model/VOStrategy';
import type {RecordKey, RecordPart} from './recordKeys';

export interface Question {
  /** The coins asked about: an answer for other ones than the form's is dropped. */
  symbols: string;
  /** The form's count of edits when it was asked: its answer must not undo a later one. */
  edits: number;
  /** A copy of the parameters, which later edits don't reach. */
  body: RecordPart;
  /** The form's record when it was asked, with what answers have changed in it since. */
  asked: VOStrategy;
  /** What it leaves out, for the service to suggest afresh. */
  without: RecordKey[];
}

interface QueueOwner {
  /** Whether the form still shows the coins of the question. */
  isCurrent(question: Question): boolean;
  /** Resolves with nothing when there is no answer, and never rejects. */
  send(question: Question): Promise<StrategyConfig | undefined>;
  apply(answer: StrategyConfig, question: Question): void;
  failed(question: Question): void;
  /** The queue has become busy or idle. */
  changed(): void;
}

/** Asks for suggestions one at a time, in the order of the committed edits. */
export class SuggestionQueue {
  private last: Promise<void> = Promise.resolve();
  /** The question that is out, and those behind it. */
  readonly open: Question[] = [];

  constructor(private readonly owner: QueueOwner) {}

  get isBusy(): boolean {
    return this.open.length > 0;
  }

  /** The questions that haven't gone out yet. */
  get waiting(): Question[] {
    return this.open.slice(1);
  }

  /** Resolves when the questions asked so far have ended. */
  get ended(): Promise<void> {
    return this.last;
  }

  /** Resolves when the question has been answered, has failed, or is no longer needed. */
  ask(question: Question): Promise<void> {
    this.open.push(question);
    this.owner.changed();
    this.last = this.last
      .then(() => this.run(question))
      .finally(() => {
        this.open.shift();
        this.owner.changed();
      });
    return this.last;
  }

  private async run(question: Question): Promise<void> {
    const {owner} = this;
    if (!owner.isCurrent(question)) return;
    const answer = await owner.send(question);
    if (!owner.isCurrent(question)) return;
    try {
      if (answer) {
        owner.apply(answer, question);
        return;
      }
    } catch (error) {
      Logger.Warn(`An answer with suggestions was not taken: ${error}`);
    }
    owner.failed(question);
  }
}
