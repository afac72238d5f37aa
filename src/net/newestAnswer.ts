import type {Call} from './NetManager';

interface Waiter {
  resolve(reply: unknown): void;
  reject(error: unknown): void;
}

interface Turn {
  call: Call<unknown>;
  /** Everyone who waits for this owner's answer, those of ended requests included. */
  waiters: Waiter[];
}

const byName = new Map<string, Turn>();
const byOwner = new WeakMap<object, Turn>();

const turnsOf = (owner: string | object) => (typeof owner === 'string' ? byName : byOwner) as Map<unknown, Turn>;

/**
 * Opens a request in place of the owner's older one, which is ended and whose promise settles with the
 * newer one's outcome, so that nobody is left waiting. Cancelled requests stay unsettled.
 */
export function newestAnswer<T>(owner: string | object, open: () => Call<T>): Promise<T> {
  const turns = turnsOf(owner);
  const previous = turns.get(owner);
  const waiters = previous?.call.isOut() ? previous.waiters : [];
  previous?.call.end();

  const turn: Turn = {call: open(), waiters};
  turns.set(owner, turn);
  const settle = (tell: (waiter: Waiter) => void) => {
    if (turns.get(owner) === turn) turns.delete(owner);
    waiters.forEach(tell);
  };
  turn.call.answer.then(
    (reply) => settle((waiter) => waiter.resolve(reply)),
    (error: unknown) => settle((waiter) => waiter.reject(error)),
  );
  return new Promise<T>((resolve, reject) => {
    waiters.push({resolve: (reply) => resolve(reply as T), reject});
  });
}
