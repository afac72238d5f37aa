/** The tabs of a browser run side by side, on one store. */
export const hasOtherTabs = true as boolean;

const channel = openChannel();

/** Some browsers have none, and Firefox refuses it together with all cookies. */
function openChannel(): BroadcastChannel | undefined {
  try {
    return new BroadcastChannel('settings');
  } catch {
    return undefined;
  }
}

/** To be called after each change of the settings. */
export const tellOtherTabs = (): void => channel?.postMessage('changed');

const NOTE = 'signedIn';

/** Calls the listener when another tab may have changed the settings. */
export function watchOtherTabs(listener: () => void): void {
  if (channel) channel.onmessage = listener;
  // A full or lost store keeps a sign-out to itself.
  window.addEventListener('storage', ({key}) => key === NOTE && listener());
  // The browser may have put this tab to sleep, and the message never came.
  document.addEventListener('visibilitychange', () => document.visibilityState === 'visible' && listener());
  window.addEventListener('pageshow', ({persisted}) => persisted && listener());
}

/** Notes who is signed in where it holds at once: the store may be closed, full or silent just then. */
export function noteSignIn(person: string): void {
  try {
    // An old note would be wrong, and a full local storage takes no new one.
    localStorage.removeItem(NOTE);
    localStorage.setItem(NOTE, person);
  } catch {
    // Then the store alone tells it.
  }
}

export function notedSignIn(): string | null {
  try {
    return localStorage.getItem(NOTE);
  } catch {
    return null;
  }
}
