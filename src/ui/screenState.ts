/** What a page may ask about the screen that it is on, and about who is looking at it. */
import {useEffect, useReducer, useState, useSyncExternalStore} from 'react';

import {ExEventEmitter} from '../core/ExEventEmitter';
import {NIM_APPMODEL, NIM_COMMONMANAGER} from '../core/registry';
import {key_currRedGreen, type RedGreen, SetManager} from '../core/SetManager';
import {LOGIN_TYPE} from '../core/tables/enums';
import {EVENT_USER_INFO} from '../core/tables/eventNames';
import {currentAppState, watchAppState} from '../platform/appState';
import type {ScreenNavigation} from './navigationTypes';
import {addBackListener} from './overlay/backButton';
import {isDialogOpen, watchOverlays} from './overlay/overlayHost';
import {useLatest} from './useLatest';

/**
 * Whether no other screen covers this one. The app may be in the background meanwhile: what ends as a screen is left,
 * such as a selection or an open panel, goes by this.
 */
export function useFocused(navigation: ScreenNavigation): boolean {
  const [isFocused, setFocused] = useState(() => navigation.isFocused());
  useEffect(() => {
    const subscriptions = [
      navigation.addListener('focus', () => setFocused(true)),
      navigation.addListener('blur', () => setFocused(false)),
    ];
    return () => subscriptions.forEach((subscription) => subscription.remove());
  }, [navigation]);
  return isFocused;
}

/** An iPhone's own panels and dialogs only make the app inactive: it stays in front. */
const isInFront = () => currentAppState() !== 'background';

/** Whether the app itself is in front: on a phone not in the background, in a browser the tab that shows. */
export const useInFront = (): boolean => useSyncExternalStore(watchAppState, isInFront);

/**
 * Whether people see the screen. What loads at each showing goes by this, so that it also loads when they come back
 * to the app. Nothing that a person has set or opened may end by it.
 */
export function useShown(navigation: ScreenNavigation): boolean {
  const isFocused = useFocused(navigation);
  return useInFront() && isFocused;
}

/** What is done at each visit. It may give the function that ends it. */
export type Visit = () => (() => void) | void;

/**
 * Begins `visit` whenever `useShown` would become true, and ends it when that would become false. The page is drawn again
 * as people come back, for what they may have changed elsewhere, but not as they leave, which would hold up the next
 * screen on a slow phone. Pass the same function each time.
 */
export function useVisits(navigation: ScreenNavigation, visit: Visit | undefined): void {
  const [, drawAgain] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    if (!visit) return undefined;
    let isFocused = navigation.isFocused();
    let isShown = isFocused && isInFront();
    let end = isShown ? visit() : undefined;
    const follow = () => {
      const wasShown = isShown;
      isShown = isFocused && isInFront();
      if (isShown === wasShown) return;
      if (isShown) drawAgain();
      end = isShown ? visit() : end?.();
    };
    const setFocused = (next: boolean) => {
      isFocused = next;
      follow();
    };
    const subscriptions = [
      navigation.addListener('focus', () => setFocused(true)),
      navigation.addListener('blur', () => setFocused(false)),
    ];
    const stopWatching = watchAppState(follow);
    return () => {
      subscriptions.forEach((subscription) => subscription.remove());
      stopWatching();
      end?.();
    };
  }, [navigation, visit]);
}

/** Tells `setCovered` whenever another screen, a popup, a mask or another app comes to cover the page, or goes again. */
export function useCover(navigation: ScreenNavigation, setCovered: (isCovered: boolean) => void): void {
  useEffect(() => {
    const tell = () => setCovered(!navigation.isFocused() || isDialogOpen() || !isInFront());
    const subscriptions = [navigation.addListener('focus', tell), navigation.addListener('blur', tell)];
    const stops = [watchOverlays(tell), watchAppState(tell)];
    return () => {
      subscriptions.forEach((subscription) => subscription.remove());
      stops.forEach((stop) => stop());
    };
  }, [navigation, setCovered]);
}

/** Runs when the user signs out, and when another account takes over. Gives the function that ends it. */
export function onUserLeft(handler: () => void): () => void {
  const subscriptions = ([LOGIN_TYPE.LOGIN_OUT, LOGIN_TYPE.SWITCH_ACCOUNT] as const).map((event) =>
    ExEventEmitter.addListener(event, handler),
  );
  return () => subscriptions.forEach((subscription) => subscription.remove());
}

/** Only a user with a bound exchange has bots and orders to ask for. */
export const hasExchange = (): boolean => NIM_APPMODEL.isLogin && !NIM_COMMONMANAGER.is_account_not_set_yet;

/**
 * Gives another number when the user changes, so that a page of a tab loads anew. That happens by a sign-out, and by a
 * sign-in on top of another account or with the stored session, while a page may already be in sight. What outlives the
 * page is emptied by its owner, in `onAccountChange`.
 */
export function useAccountTurn(): number {
  const [turn, countTurn] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    const currentUser = () => NIM_APPMODEL.AuthState.userInfo.id;
    let user = currentUser();
    const change = () => {
      user = currentUser();
      countTurn();
    };
    const stopWatching = onUserLeft(change);
    const signIns = ExEventEmitter.addListener(EVENT_USER_INFO, () => user !== currentUser() && change());
    return () => {
      stopWatching();
      signIns.remove();
    };
  }, []);
  return turn;
}

/** The colours of rises and falls: pass it to memoised rows, so that they follow a change. */
export function useColourRule(): RedGreen {
  const [rule, setRule] = useState(() => SetManager.instance.currRedGreen);
  useEffect(() => {
    const subscription = ExEventEmitter.addListener(key_currRedGreen, setRule);
    return () => subscription.remove();
  }, []);
  return rule;
}

/**
 * While a page of the tab is on top, it owns the back button: `close` may take the press, or else the second of two
 * presses leaves the app.
 */
export function useTabBack(isFocused: boolean, pageName: string, close: () => boolean): void {
  const latest = useLatest(close);
  useEffect(() => {
    if (!isFocused) return undefined;
    return addBackListener(() => {
      if (!latest.current()) NIM_COMMONMANAGER.onBackAndroid(pageName);
      return true;
    });
  }, [isFocused, pageName, latest]);
}
