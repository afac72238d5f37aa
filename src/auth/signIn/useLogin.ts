/*
 * Leads a person through a provider's sign-in, from the press on its button to the service's
 * reply. Google and Apple share one course: `askProvider` gets a token, and `request` exchanges it
 * for an account. Telegram opens a web view instead, and its answer enters the same `request`
 * later, through a callback. An accepted reply goes on to `completeSignIn`; after any other end
 * both providers are signed out, so that the next press starts afresh. The two signed-in flags
 * decide whether a press on Google or Apple signs in or out.
 */
import {useEffect, useState} from 'react';

import {CFG} from '../../core/config';
import {ExStorage} from '../../core/ExStorage';
import {Logger} from '../../core/helpers/Logger';
import {getCurrentRouteName, rootNavigation} from '../../core/navigation';
import {LOGIN_TYPE} from '../../core/tables/enums';
import {ErrorCode} from '../../core/tables/errorCodes';
import {LANAGER_STR} from '../../i18n/lookup';
import {failureText} from '../../net/NetFailure';
import {showFailure} from '../../net/standardCourse';
import {signInWithApple, signOutOfApple} from '../../platform/appleSignIn';
import {isWeb} from '../../platform/appInfo';
import {isSignedInToGoogle, signInWithGoogle, signOutOfGoogle, type ProviderSignIn} from '../../platform/googleSignIn';
import {settings} from '../../platform/settings';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {Toast} from '../../ui/Toast';
import {underMask} from '../../ui/underMask';
import {useIsOpen} from '../../ui/useIsOpen';
import {askForInviter} from './askForInviter';
import {
  deviceFields,
  login_apple_request,
  login_google_request,
  login_telegram_request,
  type UserReply,
} from '../requests';
import {completeSignIn, entryOptions, showRefusal} from './signInCompletion';
import {telegramPage} from './telegramSignIn';

export interface ProviderForm {
  navigation: ScreenNavigation;
  /** Whether the sign-in may start. When it may not, the form tells why. */
  mayStart?: () => boolean;
  /** The invitation code that a new account is made with. */
  invitation: () => string;
}

const CONSENT_TIME = 20000;
/**
 * Used both to open the page and to recognise it when going back, so the two must stay the same.
 */
const TELEGRAM_ROUTE = 'WebView2';

/**
 * The caught failure leaves a fulfilled promise. The `then` in `leaveGoogle` and `leaveApple`
 * therefore clears the flag even when the sign-out failed.
 */
const signOutQuietly = (signOut: () => Promise<void>) =>
  signOut().catch((error: unknown) => Logger.Warn(`A provider's sign-out failed: ${failureText(error)}`));

/** Only the local service has pages that stand for the providers' in a browser. */
function worksHere(): boolean {
  // Only a release build in a browser is turned away; phones pass with every build.
  if (!(isWeb && settings.isRelease)) return true;
  Toast.show(LANAGER_STR('auth_login_phone_only'));
  return false;
}

/** Opens the provider's consent page and gives its token. Null after a cancellation or a failure, which it tells. */
async function askProvider(ask: () => Promise<ProviderSignIn>): Promise<string | null> {
  try {
    const answer = await underMask(ask(), CONSENT_TIME);
    if (answer !== 'cancelled') return answer.accessToken;
    Toast.show(LANAGER_STR('auth_google_login_cancelled_error'));
  } catch (error) {
    Toast.show(`${LANAGER_STR('auth_google_login_unknow_error')}\n${failureText(error)}`);
  }
  // Null means that the person has been told already. An empty token is passed on as it is, and
  // `__onGoogleLogin` tells of that itself.
  return null;
}

/** Sign-in through Google, Apple and Telegram, for the pages that show their buttons. */
export function useLogin({navigation, mayStart = () => true, invitation}: ProviderForm) {
  const [googleLoginLoading, setGoogleBusy] = useState(false);
  const [googleIsSignedIn, setGoogleSignedIn] = useState(false);
  // This flag and the next belong to the Apple button, and the pages receive them under these
  // names.
  const [binanceLoginLoading, setAppleBusy] = useState(false);
  const [binanceIsSignedIn, setAppleSignedIn] = useState(false);
  const isOpen = useIsOpen();

  // Google may still be signed in from before this page was mounted. If the question fails, it
  // counts as signed out, so the button offers a sign-in.
  useEffect(() => {
    isSignedInToGoogle().then(setGoogleSignedIn, () => setGoogleSignedIn(false));
  }, []);

  // Read when a request is built, not at render, so a code that came during the consent still
  // counts. `||` also replaces an empty string, which `useInvitationCode` gives until the service
  // has answered.
  const getInvitationCode = () => invitation() || CFG.INVITE_CODE;
  const leaveGoogle = () => signOutQuietly(signOutOfGoogle).then(() => setGoogleSignedIn(false));
  const leaveApple = () => signOutQuietly(signOutOfApple).then(() => setAppleSignedIn(false));

  /** Sends the provider's token to the service. Gives whether the person is signed in. */
  const request = async (provider: LOGIN_TYPE, sending: Promise<UserReply>): Promise<boolean> => {
    try {
      const reply = await underMask(sending);
      // If `isOpen()` denies it, even an accepted reply is dropped: nothing is stored, no refusal
      // is shown, and the provider sign-outs follow.
      if (reply.code === ErrorCode.OK && isOpen()) {
        ExStorage.instance.setSSDValue('loginChannel', provider);
        completeSignIn(reply, {options: entryOptions(navigation)});
        askForInviter(reply);
        return true;
      }
      if (reply.code !== ErrorCode.OK) showRefusal(reply.code);
    } catch (error) {
      showFailure(error);
    }
    // Otherwise the next press would only sign out of the provider.
    await Promise.all([leaveGoogle(), leaveApple()]);
    return false;
  };

  const __onGoogleLogin = async () => {
    if (googleIsSignedIn) return leaveGoogle();
    if (!worksHere() || !mayStart()) return;
    setGoogleBusy(true);
    const accessToken = await askProvider(signInWithGoogle);
    if (accessToken) {
      // Set before the request, because a failed `request` clears it again. Set afterwards, it
      // would stay true and the next press would only sign out.
      setGoogleSignedIn(true);
      const body = {invitation: getInvitationCode(), accessToken, ...deviceFields()};
      await request(LOGIN_TYPE.GOOGLE, login_google_request(body));
    } else if (accessToken === '') {
      Toast.show(LANAGER_STR('auth_google_login_unknow_error'));
    }
    // Reached after refusals too, without a `finally`, since `askProvider` and `request` catch the
    // failures they wait for.
    setGoogleBusy(false);
  };

  const __onAppleLogin = async () => {
    if (binanceIsSignedIn) return leaveApple();
    if (!worksHere() || !mayStart()) return;
    setAppleBusy(true);
    const accessToken = await askProvider(signInWithApple);
    if (accessToken) {
      setAppleSignedIn(true);
      const body = {accessToken, invitation: getInvitationCode(), ...deviceFields()};
      await request(LOGIN_TYPE.APPLE, login_apple_request(body));
    }
    setAppleBusy(false);
  };

  const takeTelegramAnswer = async (tgAuthResult: string) => {
    const body = {invitation: getInvitationCode(), tgAuthResult, ...deviceFields()};
    if ((await request(LOGIN_TYPE.TELEGRAM, login_telegram_request(body))) || !isOpen()) return;
    // Telegram's page is of no more use: another try begins at the form.
    const root = rootNavigation();
    // The person may have left Telegram's page while the request ran. Without this check, `goBack`
    // would then close the form itself.
    if (getCurrentRouteName(root?.state) === TELEGRAM_ROUTE) root?.goBack();
  };

  const __onTelegramLogin = () => {
    if (!worksHere() || !mayStart()) return;
    // Each press calls `telegramPage` anew, so every opened page has its own once-only answer.
    navigation.push(TELEGRAM_ROUTE, {
      title: '',
      webViewProps: telegramPage((answer) => void takeTelegramAnswer(answer)),
    });
  };

  return {
    googleLoginLoading,
    googleIsSignedIn,
    binanceLoginLoading,
    binanceIsSignedIn,
    __onGoogleLogin,
    __onAppleLogin,
    __onTelegramLogin,
  };
}
