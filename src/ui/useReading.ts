import {useEffect, useState} from 'react';

import {ErrorCode} from '../core/tables/errorCodes';
import type {Call} from '../net/NetManager';
import {showCode, showFailure} from '../net/standardCourse';
import {useWatched, Watched} from './Watched';

type Request<Answer> = Pick<Call<Answer | undefined>, 'answer' | 'end'> | Promise<Answer | undefined>;

export interface ReadingSource<Query, Answer, Value> {
  /** One given as a `Call` is ended when it is replaced. No reply stands for a failure that was told already. */
  ask(query: Query): Request<Answer>;
  /** What a successful reply holds; `held` is what stands on the screen. It throws when the reply can't be used. */
  read(reply: Answer, query: Query, held: Value | undefined): Value;
}

interface ReadingState<Query, Value> {
  /** Absent until the first success; a later failure leaves it. */
  value?: Value;
  /** What is being asked for. After a failure it is again what `value` answers. */
  query: Query;
  isLoading: boolean;
  hasFailed: boolean;
}

/** What a page reads from the service in one piece. Only the newest request counts, and a failure is told. */
export class Reading<Query, Answer extends {code: number}, Value> extends Watched {
  state: ReadingState<Query, Value>;
  private answered: Query;
  private request: Request<Answer> | undefined;
  private isOpen = false;

  constructor(
    private readonly source: ReadingSource<Query, Answer, Value>,
    query: Query,
  ) {
    super();
    this.answered = query;
    this.state = {query, isLoading: true, hasFailed: false};
  }

  /** Begins with the first load, and gives the function after which nothing is asked or taken. */
  open(): () => void {
    this.isOpen = true;
    this.reload();
    return () => {
      this.isOpen = false;
      this.endRequest();
    };
  }

  readonly reload = (): void => this.load(this.state.query);

  readonly load = (query: Query): void => void (this.isOpen && this.run(query));

  /** For a change that the service has confirmed. */
  readonly change = (changed: (value: Value) => Value): void => {
    if (this.state.value !== undefined) this.setState({value: changed(this.state.value)});
    // What was asked for before the change may come without it.
    if (this.state.isLoading) this.reload();
  };

  private async run(query: Query): Promise<void> {
    this.endRequest();
    const request = this.source.ask(query);
    this.request = request;
    this.setState({query, isLoading: true, hasFailed: false});
    try {
      const reply = await ('answer' in request ? request.answer : request);
      if (request !== this.request) return;
      if (reply?.code === ErrorCode.OK) {
        const value = this.source.read(reply, query, this.state.value);
        this.answered = query;
        this.setState({value, isLoading: false});
        return;
      }
      if (reply) showCode(reply.code);
    } catch (error) {
      if (request !== this.request) return;
      showFailure(error);
    }
    this.setState({query: this.answered, isLoading: false, hasFailed: true});
  }

  private endRequest(): void {
    if (this.request && 'end' in this.request) this.request.end();
    this.request = undefined;
  }

  private setState(change: Partial<ReadingState<Query, Value>>): void {
    this.state = {...this.state, ...change};
    this.changed();
  }
}

/**
 * Loads whenever people come to see the page, and ends the request when they leave: `isShown` tells whether they see it.
 * Until the answer the old value stays. What mustn't be loaded anew at a return, such as the start of a form, gives
 * `true`. Source and first query are read once.
 */
export function useReading<Query, Answer extends {code: number}, Value>(
  source: ReadingSource<Query, Answer, Value>,
  first: Query,
  isShown: boolean,
) {
  const [reading] = useState(() => new Reading(source, first));
  useEffect(() => (isShown ? reading.open() : undefined), [reading, isShown]);
  const {load, reload, change} = reading;
  return {...useWatched(reading, () => reading.state), load, reload, change};
}
