import * as Application from 'expo-application';
import {AuthRequest, exchangeCodeAsync, revokeAsync, type TokenResponse} from 'expo-auth-session';

import {isAndroid} from './appInfo';
import type {ProviderSignIn} from './consentWindow';

export type {ProviderSignIn};

const GOOGLE = {
  authorizationEndpoint: 'https://accounts.google.com/o/oauth2/v2/auth',
  tokenEndpoint: 'https://oauth2.googleapis.com/token',
  revocationEndpoint: 'https://oauth2.googleapis.com/revoke',
};

const clientId = isAndroid
  ? process.env.EXPO_PUBLIC_GOOGLE_ANDROID_CLIENT_ID
  : process.env.EXPO_PUBLIC_GOOGLE_IOS_CLIENT_ID;

let granted: TokenResponse | null = null;

/** Whether a Google user is signed in; a restarted app has none. */
export const isSignedInToGoogle = async (): Promise<boolean> => granted !== null;

/** Opens Google's own page; `accessToken` is the identity token, which the service verifies. */
export async function signInWithGoogle(): Promise<ProviderSignIn> {
  if (!clientId) throw new Error('This build has no Google client id.');
  const redirectUri = `${Application.applicationId}:/oauthredirect`;
  const request = new AuthRequest({clientId, redirectUri, scopes: ['openid', 'profile', 'email'], usePKCE: true});
  const answer = await request.promptAsync(GOOGLE);
  if (answer.type === 'error') throw new Error(answer.error?.message ?? 'Google refused the sign-in.');
  if (answer.type !== 'success') return 'cancelled';

  const verifier = {code_verifier: request.codeVerifier ?? ''};
  granted = await exchangeCodeAsync(
    {clientId, redirectUri, code: answer.params.code ?? '', extraParams: verifier},
    GOOGLE,
  );
  return {accessToken: granted.idToken ?? ''};
}

export async function signOutOfGoogle(): Promise<void> {
  const token = granted?.accessToken;
  granted = null;
  if (token && clientId) await revokeAsync({clientId, token}, GOOGLE);
}
