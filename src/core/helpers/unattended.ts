import {Logger} from './Logger';

/** For requests that nobody waits for: their failure is logged, never thrown at the user. */
export function unattended(work: Promise<unknown> | void): void {
  void Promise.resolve(work).catch((error: unknown) => Logger.Warn(`A background request failed: ${String(error)}`));
}
