let locked = false;

/**
 * Runs `action`, unless another one ran within the lock time, anywhere in the app: a second tap on a slow button
 * does nothing.
 */
export function HandlerOnceTap<T>(action: () => T, lockTime = 600): T | undefined {
  if (locked) return undefined;
  locked = true;
  setTimeout(() => {
    locked = false;
  }, lockTime);
  return action();
}
