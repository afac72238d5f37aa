import {NetManager, type Call, type Reply} from './NetManager';

/** The requests of one path that are out together, and the one answer that all their senders wait for. */
class Round {
  private resolve!: (reply: Reply) => void;
  private reject!: (error: unknown) => void;
  readonly answer = new Promise<Reply>((resolve, reject) => {
    this.resolve = resolve;
    this.reject = reject;
  });
  private calls: Call<Reply>[] = [];
  private body = '';

  get isOut(): boolean {
    return this.calls.some((call) => call.isOut());
  }

  send(path: string, body: string, sent?: Call<Reply>): void {
    if (body !== this.body) this.endCalls();
    this.body = body;
    const call = sent ?? NetManager.open(path, body);
    this.calls.push(call);
    call.answer.finally(() => this.endCalls()).then(this.resolve, this.reject);
  }

  private endCalls(): void {
    this.calls.splice(0).forEach((call) => call.end());
  }
}

const rounds = new Map<string, Round>();

/**
 * For polls, where of the same question the first answer counts: ending the older request at each tick, as
 * `newestAnswer` does, would leave a slow connection without any. Another question takes the place of those that are
 * out. Senders whose requests overlap get the same promise. `sent` is a request for this question that is out already.
 */
export function firstAnswer(path: string, question: object, sent?: Call<Reply>): Promise<Reply> {
  const running = rounds.get(path);
  const round = running?.isOut ? running : new Round();
  rounds.set(path, round);
  round.send(path, JSON.stringify(question), sent);
  return round.answer;
}
