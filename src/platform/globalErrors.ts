export interface ErrorWatch {
  /** An error that nothing caught. */
  onError(error: unknown): void;
  /** A failed promise that nobody handled. */
  onRejection(id: number, reason: unknown): void;
  /** A reported promise got its handler after all. */
  onRejectionHandled(id: number): void;
}

interface PhoneRuntime {
  ErrorUtils?: {
    getGlobalHandler(): (error: unknown, isFatal?: boolean) => void;
    setGlobalHandler(handler: (error: unknown, isFatal?: boolean) => void): void;
  };
  HermesInternal?: {
    enablePromiseRejectionTracker?(options: {
      allRejections: boolean;
      onUnhandled(id: number, reason: unknown): void;
      onHandled(id: number): void;
    }): void;
  };
}

/** Takes the place of the system's own handling, which would end the app. Gives the way back to it. */
export function watchErrors(watch: ErrorWatch): () => void {
  const {ErrorUtils, HermesInternal} = globalThis as PhoneRuntime;
  const earlier = ErrorUtils?.getGlobalHandler();
  ErrorUtils?.setGlobalHandler((error) => watch.onError(error));

  // The engine can't stop tracking once it has begun.
  let watching = true;
  HermesInternal?.enablePromiseRejectionTracker?.({
    allRejections: true,
    onUnhandled: (id, reason) => watching && watch.onRejection(id, reason),
    onHandled: (id) => watching && watch.onRejectionHandled(id),
  });
  return () => {
    watching = false;
    if (earlier) ErrorUtils?.setGlobalHandler(earlier);
  };
}
