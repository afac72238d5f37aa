/** What a page may ask about the screen that it is on, and about who is looking at it. */
import {useEffect, useReducer, useState} from 'react';

import {ExEventEmitter} from '../core/ExEventEmitter';
import {NIM_APPMODEL, NIM_COMMONMANAGER} from '../core/registry';
import {key_currRedGreen, type RedGreen, SetManager} from '../core/SetManager';
import {LOGIN_TYPE} from '../core/tables/enums';
import {EVENT_USER_INFO} from '../core/tables/eventNames';
import type {ScreenNavigation} from './navigationTypes';
import {addBackListener} from './overlay/backButton';
import {useLatest} from './useLatest';

/** Whether the screen has the focus. */
export function useShown(navigation: ScreenNavigation): boolean {
  const [isShown, setShown] = useState(() => navigation.isFocused());
  useEffect(() => {
    const subscriptions = [
      navigation.addListener('focus', () => setShown(true)),
      navigation.addListener('blur', () => setShown(false)),
    ];
    return () => subscriptions.forEach((subscription) => subscription.remove());
  }, [navigation]);
  return isShown;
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
 * Runs `forget` at once when the user changes, and gives another number then. Besides by a sign-out or a switch that
 * happens by a sign-in: on top of another account, or with the stored session while a page is already in sight.
 */
export function useAccountTurn(forget: () => void): number {
  const [turn, countTurn] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    const currentUser = () => NIM_APPMODEL.AuthState.userInfo.id;
    let user = currentUser();
    const change = () => {
      user = currentUser();
      forget();
      countTurn();
    };
    const stopWatching = onUserLeft(change);
    const signIns = ExEventEmitter.addListener(EVENT_USER_INFO, () => user !== currentUser() && change());
    return () => {
      stopWatching();
      signIns.remove();
    };
  }, [forget]);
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
 * While a page of the tab shows, it owns the back button: `close` may take the press, or else the second of two
 * presses leaves the app.
 */
export function useTabBack(isShown: boolean, pageName: string, close: () => boolean): void {
  const latest = useLatest(close);
  useEffect(() => {
    if (!isShown) return undefined;
    return addBackListener(() => {
      if (!latest.current()) NIM_COMMONMANAGER.onBackAndroid(pageName);
      return true;
    });
  }, [isShown, pageName, latest]);
}
