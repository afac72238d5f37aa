import * as Apple from 'expo-apple-authentication';

import type {ProviderSignIn} from './consentWindow';

/** `accessToken` is Apple's authorisation code, empty when Apple gives none. */
export async function signInWithApple(): Promise<ProviderSignIn> {
  const {EMAIL, FULL_NAME} = Apple.AppleAuthenticationScope;
  try {
    const credential = await Apple.signInAsync({requestedScopes: [EMAIL, FULL_NAME]});
    if (!credential.identityToken) throw new Error('Apple Sign-In failed - no identify token returned');
    return {accessToken: credential.authorizationCode ?? ''};
  } catch (error) {
    if ((error as {code?: string}).code === 'ERR_REQUEST_CANCELED') return 'cancelled';
    throw error;
  }
}

/** Apple keeps no session for an app: signing out ends nothing on its side. */
export const signOutOfApple = async (): Promise<void> => undefined;
