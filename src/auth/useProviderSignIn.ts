import {useEffect, useRef, useState} from 'react';

import {CFG} from '../core/config';
import {ExStorage} from '../core/ExStorage';
import {Logger} from '../core/helpers/Logger';
import {getCurrentRouteName, rootNavigation} from '../core/navigation';
import {store} from '../core/registry';
import {settings} from '../core/settings';
import {ErrorCode} from '../core/tables/errorCodes';
import {LOGIN_TYPE} from '../core/tables/enums';
import {LANAGER_STR} from '../i18n/lookup';
import {failureText} from '../net/NetFailure';
import {NetManager} from '../net/NetManager';
import {signInWithApple, signOutOfApple} from '../platform/appleSignIn';
import {isSignedInToGoogle, signInWithGoogle, signOutOfGoogle, type ProviderSignIn} from '../platform/googleSignIn';
import type {ScreenNavigation} from '../ui/navigationTypes';
import {Toast, ToastTip} from '../ui/Toast';
import {
  deviceFields,
  login_apple_request,
  login_google_request,
  login_telegram_request,
  type UserReply,
} from './requests';
import {askForInviter} from './askForInviter';
import {completeSignIn, entryOptions, showFailure, showRefusal} from './signInCompletion';

type Provider = LOGIN_TYPE.GOOGLE | LOGIN_TYPE.APPLE | LOGIN_TYPE.TELEGRAM;

export interface ProviderForm {
  navigation: ScreenNavigation;
  /** False stops the sign-in before it starts: the form has said why. */
  mayStart?: () => boolean;
  /** The invitation code that a new account is made with. */
  invitation: () => string;
}

const CONSENT_TIME = 20000;
const TELEGRAM_ANSWER = '#tgAuthResult=';
const TELEGRAM_ROUTE = 'WebView2';

const signOutQuietly = (signOut: () => Promise<void>) =>
  signOut().catch((error: unknown) => Logger.Warn(`A provider's sign-out failed: ${failureText(error)}`));

/** Telegram's page that asks for consent; it returns to an address below the service's. */
export function telegramAddress(): string {
  const service = NetManager.HTTPURL;
  const botId = store.getState().global.globalConfig.telegramBotId;
  const returnTo = encodeURIComponent(`${service}login/auth/telegramcall`);
  return (
    `${settings.telegramAuthUrl}?bot_id=${botId}&origin=${encodeURIComponent(service)}` +
    `&embed=0&request_access=write&return_to=${returnTo}&time=${Date.now()}`
  );
}

/** Sign-in through Google, Apple and Telegram, for the pages that show their buttons. */
export function useProviderSignIn({navigation, mayStart = () => true, invitation}: ProviderForm) {
  const [isGoogleBusy, setGoogleBusy] = useState(false);
  const [isGoogleSignedIn, setGoogleSignedIn] = useState(false);
  const [binanceLoginLoading, setAppleBusy] = useState(false);
  const [binanceIsSignedIn, setAppleSignedIn] = useState(false);
  const telegramIsOpen = useRef(false);

  useEffect(() => {
    isSignedInToGoogle().then(setGoogleSignedIn, () => setGoogleSignedIn(false));
  }, []);

  const forgetProviders = async () => {
    setAppleSignedIn(false);
    setGoogleSignedIn(false);
    await signOutQuietly(signOutOfGoogle);
    await signOutQuietly(signOutOfApple);
  };

  /** Brings a provider's word to the service; tells whether that let the person in. */
  const request = async (provider: Provider, send: () => Promise<UserReply>): Promise<boolean> => {
    let isLate = false;
    void ToastTip.showLoading('', NetManager.TIME_OUT, () => (isLate = true));
    try {
      const reply = await send();
      if (reply.code !== ErrorCode.OK) {
        showRefusal(reply.code);
        await forgetProviders();
        return false;
      }
      ExStorage.instance.setSSDValue('loginChannel', provider);
      completeSignIn(reply, {options: entryOptions(navigation)});
      askForInviter(reply);
      return true;
    } catch (error) {
      // The time-out of the mask has told it already.
      if (!isLate) showFailure(error);
      await forgetProviders();
      return false;
    } finally {
      ToastTip.hidden();
      setGoogleBusy(false);
      setAppleBusy(false);
    }
  };

  const inviter = () => invitation() || CFG.INVITE_CODE;

  /** Lets the person agree on the provider's own page; null when nothing came of it. */
  const askProvider = async (ask: () => Promise<ProviderSignIn>, setBusy: (isBusy: boolean) => void) => {
    setBusy(true);
    void ToastTip.showLoading('', CONSENT_TIME);
    try {
      const answer = await ask();
      if (answer !== 'cancelled') return answer.accessToken;
      Toast.show(LANAGER_STR('auth_google_login_cancelled_error'));
    } catch (error) {
      Logger.Warn(`A provider's sign-in failed: ${failureText(error)}`);
      Toast.show(`${LANAGER_STR('auth_google_login_unknow_error')} ${failureText(error)}`);
    } finally {
      ToastTip.hidden();
    }
    setBusy(false);
    return null;
  };

  const __onGoogleLogin = async () => {
    if (isGoogleSignedIn) {
      await signOutQuietly(signOutOfGoogle);
      setGoogleSignedIn(false);
      return;
    }
    if (isGoogleBusy || !mayStart()) return;
    const accessToken = await askProvider(signInWithGoogle, setGoogleBusy);
    if (accessToken) {
      setGoogleSignedIn(true);
      await request(LOGIN_TYPE.GOOGLE, () => login_google_request({invitation: inviter(), accessToken, ...deviceFields()}));
    } else if (accessToken === '') {
      Toast.show(LANAGER_STR('auth_google_login_unknow_error'));
      setGoogleBusy(false);
    }
  };

  const __onAppleLogin = async () => {
    if (binanceIsSignedIn) {
      await signOutQuietly(signOutOfApple);
      setAppleSignedIn(false);
      return;
    }
    if (binanceLoginLoading || !mayStart()) return;
    const accessToken = await askProvider(signInWithApple, setAppleBusy);
    if (accessToken) {
      setAppleSignedIn(true);
      await request(LOGIN_TYPE.APPLE, () => login_apple_request({accessToken, invitation: inviter(), ...deviceFields()}));
    } else {
      setAppleBusy(false);
    }
  };

  /** Looks at each address that Telegram's page goes to, and takes the answer off the one that carries it. */
  const checkTelegramReturn = (address: string): boolean => {
    const [, tgAuthResult] = address.split(TELEGRAM_ANSWER);
    if (tgAuthResult === undefined) return true;
    // The web view reports the same address more than once.
    if (tgAuthResult && telegramIsOpen.current) {
      telegramIsOpen.current = false;
      void takeTelegramAnswer(tgAuthResult);
    }
    return false;
  };

  const takeTelegramAnswer = async (tgAuthResult: string) => {
    const send = () => login_telegram_request({invitation: inviter(), tgAuthResult, ...deviceFields()});
    const isIn = await request(LOGIN_TYPE.TELEGRAM, send);
    // Telegram's page has nothing more to say; another try begins at the form.
    const root = rootNavigation();
    if (!isIn && getCurrentRouteName(root?.state) === TELEGRAM_ROUTE) root?.goBack();
  };

  const __onTelegramLogin = () => {
    if (!mayStart()) return;
    telegramIsOpen.current = true;
    navigation.push(TELEGRAM_ROUTE, {
      title: '',
      webViewProps: {
        source: {uri: telegramAddress()},
        onShouldStartLoadWithRequest: checkTelegramReturn,
        onNavigationStateChange: ({url}: {url: string}) => checkTelegramReturn(url),
        // A browser's frame hides where it has gone: there the page of return tells its address itself.
        onMessage: checkTelegramReturn,
      },
    });
  };

  return {
    isGoogleBusy,
    isGoogleSignedIn,
    binanceLoginLoading,
    binanceIsSignedIn,
    __onGoogleLogin,
    __onAppleLogin,
    __onTelegramLogin,
  };
}
