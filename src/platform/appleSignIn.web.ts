/*
 * Signs in with Apple through the consent window; signing out does nothing.
 */
import {askConsent, type ProviderSignIn} from './consentWindow';

export const signInWithApple = (): Promise<ProviderSignIn> => askConsent('apple');
export const signOutOfApple = async (): Promise<void> => undefined;
