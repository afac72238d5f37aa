/**
 * What was begun for one account never goes on for another. Every sign-out and every sign-in as somebody else is a
 * change, so coming back to the same account doesn't revive what was begun before.
 */

let turn = 0;
const resets = new Set<() => void>();

/** Called where the session ends or another's begins, before anything is asked for the next account. */
export function changeAccount(): void {
  turn += 1;
  for (const reset of [...resets]) reset();
}

/**
 * Registers the reset of whatever holds an account's data, or a flag that a dropped answer would leave standing.
 * Gives the function that takes it back.
 */
export function onAccountChange(reset: () => void): () => void {
  resets.add(reset);
  return () => void resets.delete(reset);
}

/** Gives a check that holds until the account changes. */
export function untilAccountChanges(): () => boolean {
  const began = turn;
  return () => turn === began;
}

/**
 * Settles as `waiting` does, but never once the account has changed. Requests are guarded by the transport; this is for
 * a dialog or a pause between them: `await forThisAccount(Alert.alert(...))`.
 */
export function forThisAccount<T>(waiting: Promise<T>): Promise<T> {
  const isSameAccount = untilAccountChanges();
  return new Promise((resolve, reject) => {
    waiting.then(
      (value) => isSameAccount() && resolve(value),
      (error: unknown) => isSameAccount() && reject(error),
    );
  });
}

/** A `setTimeout` whose work is left out after a change of account. */
export function setAccountTimeout(work: () => void, delay: number): ReturnType<typeof setTimeout> {
  const isSameAccount = untilAccountChanges();
  return setTimeout(() => isSameAccount() && work(), delay);
}
