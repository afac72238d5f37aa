import {watchErrors} from './globalErrors';
import {watchErrors as watchBrowserErrors} from './globalErrors.web';

/**
 * Gives a watch whose three callbacks write to one list, each entry beginning with its kind.
 */
function listen() {
  const seen: unknown[][] = [];
  const watch = {
    onError: (error: unknown) => seen.push(['error', error]),
    onRejection: (id: number, reason: unknown) => seen.push(['rejection', id, reason]),
    onRejectionHandled: (id: number) => seen.push(['handled', id]),
  };
  return {seen, watch};
}

const scope = globalThis as Record<string, unknown>;
/**
 * Copied before a test replaces anything, so that `afterEach` can put the real globals back, even
 * where that is undefined.
 */
const kept = {...scope};
afterEach(() =>
  Object.assign(scope, {HermesInternal: kept.HermesInternal, ErrorUtils: kept.ErrorUtils, window: kept.window}),
);

test('on phones the app takes over uncaught errors and gives them back', () => {
  const system = jest.fn();
  let handler: (error: unknown) => void = system;
  // The setter really swaps `handler`, so calling `handler` below reaches whichever function is
  // installed at that moment.
  scope.ErrorUtils = {getGlobalHandler: () => handler, setGlobalHandler: (next: typeof handler) => (handler = next)};
  let tracker = {onUnhandled: (_id: number, _reason: unknown) => {}, onHandled: (_id: number) => {}};
  scope.HermesInternal = {enablePromiseRejectionTracker: (options: typeof tracker) => (tracker = options)};

  const {seen, watch} = listen();
  const stop = watchErrors(watch);
  handler('crash');
  tracker.onUnhandled(3, 'reason');
  tracker.onHandled(3);
  stop();
  // After `stop` this must reach the system's handler again, not the watch.
  handler('later');
  // The tracker's callbacks stay installed for good, so only the watch's own flag can drop this
  // one.
  tracker.onUnhandled(4, 'later');

  expect(seen).toEqual([
    ['error', 'crash'],
    ['rejection', 3, 'reason'],
    ['handled', 3],
  ]);
  expect(system).toHaveBeenCalledWith('later');
});

test('in the browser a rejection keeps its number, and layout notices and lost scripts are no errors', () => {
  // A bare event target is enough for a window here: the watch only adds and removes listeners on
  // it.
  const page = new EventTarget();
  scope.window = page;
  const send = (type: string, fields: object) => page.dispatchEvent(Object.assign(new Event(type), fields));

  const {seen, watch} = listen();
  const stop = watchBrowserErrors(watch);
  // Numbers are kept by promise, so two separate ones are needed: handling the first must report
  // 1, although 2 was given last.
  const [first, second] = [Promise.resolve(1), Promise.resolve(2)];
  send('unhandledrejection', {promise: first, reason: 'one'});
  send('unhandledrejection', {promise: second, reason: 'two'});
  send('rejectionhandled', {promise: first});
  send('error', {message: 'ResizeObserver loop completed with undelivered notifications.'});
  // The stack is overwritten because an error made here would carry frames of this test, and only
  // a syntax error without frames counts as a lost script.
  const noScript = Object.assign(new SyntaxError("Unexpected token '<'"), {stack: "SyntaxError: Unexpected token '<'"});
  send('error', {message: noScript.message, error: noScript});
  // A thrown value that isn't an error object is passed on as it is, not wrapped.
  send('error', {message: 'Uncaught x', error: 'x'});
  stop();
  send('error', {message: 'Uncaught y', error: 'y'});

  expect(seen).toEqual([
    ['rejection', 1, 'one'],
    ['rejection', 2, 'two'],
    ['handled', 1],
    ['error', 'x'],
  ]);
});
