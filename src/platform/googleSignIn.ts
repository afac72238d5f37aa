import * as Application from 'expo-application';
import {AuthRequest, exchangeCodeAsync, Prompt} from 'expo-auth-session';

import {settings} from './settings';
import {isAndroid} from './appInfo';
import type {ProviderSignIn} from './consentWindow';

export type {ProviderSignIn};

const GOOGLE = {
  authorizationEndpoint: 'https://accounts.google.com/o/oauth2/v2/auth',
  tokenEndpoint: 'https://oauth2.googleapis.com/token',
};

let isSignedIn = false;

/** Whether a Google user is signed in; a restarted app has none. */
export const isSignedInToGoogle = async (): Promise<boolean> => isSignedIn;

/** Opens Google's own page; `accessToken` is the identity token, which the service verifies. */
export async function signInWithGoogle(): Promise<ProviderSignIn> {
  const client = {
    clientId: isAndroid ? settings.googleAndroidClientId : settings.googleIosClientId,
    redirectUri: `${Application.applicationId}:/oauthredirect`,
  };
  // The service accepts tokens that are made out to its web client.
  const audience = settings.googleWebClientId;
  const request = new AuthRequest({
    ...client,
    scopes: ['openid', 'profile', 'email'],
    prompt: Prompt.SelectAccount,
    extraParams: {audience},
  });
  const answer = await request.promptAsync(GOOGLE);
  if (answer.type === 'error') throw new Error(answer.error?.message ?? 'Google refused the sign-in.');
  if (answer.type !== 'success') return 'cancelled';

  const extraParams = {audience, code_verifier: request.codeVerifier ?? ''};
  const {idToken = ''} = await exchangeCodeAsync({...client, code: answer.params.code ?? '', extraParams}, GOOGLE);
  isSignedIn = idToken !== '';
  return {accessToken: idToken};
}

/** The app keeps none of Google's tokens and asks for the account each time, so this needs no connection. */
export async function signOutOfGoogle(): Promise<void> {
  isSignedIn = false;
}
