import {stackFrames} from './errorStack';
import type {ErrorWatch} from './globalErrors';

export type {ErrorWatch};

/** Reports of the browser about its own layout work and about other sites' scripts: no fault of the app. */
const NOISE = /^(ResizeObserver loop|Script error)/;

/** Another text came in place of a script, such as a web host's page for a missing file. Who asked for it tells that. */
const isNoScript = (error: unknown): boolean => error instanceof SyntaxError && stackFrames(error).length === 0;

export function watchErrors(watch: ErrorWatch): () => void {
  const ids = new WeakMap<Promise<unknown>, number>();
  let lastId = 0;

  const onError = ({error, message}: ErrorEvent) => {
    if (!NOISE.test(message) && !isNoScript(error)) watch.onError(error ?? new Error(message));
  };
  const onRejection = ({promise, reason}: PromiseRejectionEvent) => {
    lastId += 1;
    ids.set(promise, lastId);
    watch.onRejection(lastId, reason);
  };
  const onHandled = ({promise}: PromiseRejectionEvent) => {
    const id = ids.get(promise);
    if (id !== undefined) watch.onRejectionHandled(id);
  };

  window.addEventListener('error', onError);
  window.addEventListener('unhandledrejection', onRejection);
  window.addEventListener('rejectionhandled', onHandled);
  return () => {
    window.removeEventListener('error', onError);
    window.removeEventListener('unhandledrejection', onRejection);
    window.removeEventListener('rejectionhandled', onHandled);
  };
}
