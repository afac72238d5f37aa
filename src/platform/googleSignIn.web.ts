/*
 * Signs in through the consent window and remembers in memory only whether that worked, so a
 * reloaded page starts signed out.
 */
import {askConsent, type ProviderSignIn} from './consentWindow';

export type {ProviderSignIn};

let signedIn = false;

export const isSignedInToGoogle = async (): Promise<boolean> => signedIn;

export async function signInWithGoogle(): Promise<ProviderSignIn> {
  const answer = await askConsent('google');
  // Cancelling clears the flag, while a blocked window throws before this line and leaves it
  // unchanged.
  signedIn = answer !== 'cancelled';
  return answer;
}

export async function signOutOfGoogle(): Promise<void> {
  signedIn = false;
}
