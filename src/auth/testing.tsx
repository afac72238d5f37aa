/*
 * Prepares account pages for tests and gives short ways to type, press and look up what was sent.
 * `testPages` registers the hooks that reset the shared state around each test, so it must be
 * called outside the tests themselves. Its `open` then renders a page with a navigation made of
 * recording mocks.
 */
import {act, fireEvent, screen} from '@testing-library/react-native';
import type {ComponentType} from 'react';
import {Provider} from 'react-redux';

import {fillAppRegistry} from '../app/fillAppRegistry';
import {ExStorage} from '../core/ExStorage';
import {navigationRef} from '../core/navigation';
import {NIM_APPMODEL, store, ZIVERI} from '../core/registry';
import {setAuthSet, updateHistoryUserInfos} from '../core/store/slices/user';
import {FakeHttp} from '../net/testing/fakeHttp';
import * as biometrics from '../platform/biometrics';
import {renderScreen} from '../ui/testing';
import {Toast} from '../ui/Toast';

export const MAIL = 'Please enter your e-mail';
export const PASSWORD = 'Please enter your password';
/**
 * Fits 'Show password' as well as 'Show new password', but not 'Hide password'.
 */
export const EYE = /Show .*password/;

/**
 * Lets promises that are already fulfilled run on and their state changes render. It doesn't move
 * the fake clock.
 */
export const settled = () => act(async () => {});
/**
 * The slash keeps 'login' from also matching an address that ends in 'prelogin'.
 */
export const sentTo = (path: string) => FakeHttp.sent.filter(({url}) => url.endsWith(`/${path}`));
/**
 * `place` counts from zero among inputs with the same label, as when a password is asked for
 * twice.
 */
export const field = (label: string, place = 0) => screen.getAllByLabelText(label)[place]!;
export const type = (label: string, text: string, place = 0) => fireEvent.changeText(field(label, place), text);
export const press = (name: string | RegExp) =>
  act(async () => void fireEvent.press(screen.getByRole('button', {name})));

/** What the device's sensor is and answers. The test file mocks `platform/biometrics`. */
export function sensor(kind: biometrics.SensorKind | null, result: biometrics.PromptResult): void {
  jest.mocked(biometrics.sensorKind).mockResolvedValue(kind);
  jest.mocked(biometrics.prompt).mockResolvedValue(result);
}

/** For tests: account pages with a visitor before them, a still clock, and a service that the test plays. */
export function testPages() {
  const calls = {push: jest.fn(), goBack: jest.fn(), isFocused: jest.fn(), accepted: jest.fn(), said: jest.fn()};
  beforeEach(() => {
    jest.useFakeTimers();
    fillAppRegistry();
    NIM_APPMODEL.setApiUrl('https://service.test/');
    NIM_APPMODEL.AuthState.dispose();
    ExStorage.instance.setSSDValue('AccountsData', '');
    FakeHttp.install();
    // A reset removes return values too, so `isFocused` gets its answer only after this line.
    Object.values(calls).forEach((call) => call.mockReset());
    calls.isFocused.mockReturnValue(true);
    jest.spyOn(ZIVERI, 'AUTH_SUCCESS').mockImplementation(calls.accepted);
    jest.spyOn(Toast, 'show').mockImplementation(calls.said);
    store.dispatch(setAuthSet({authSet: {isNotSavePassword: true}}));
    store.dispatch(updateHistoryUserInfos({historyUserInfos: null}));
  });
  afterEach(() => {
    navigationRef.current = null;
    jest.restoreAllMocks();
    jest.useRealTimers();
  });

  // The comma after `N` keeps TSX from reading the type parameter as a tag. With `{nextRouteName:
  // 'Home'}` as `params`, `getParam` gives 'Home' for that name and the fallback for others.
  const open = <N,>(Page: ComponentType<{navigation: N}>, params: object = {}) => {
    const getParam = (name: string, fallback?: unknown) => Reflect.get(params, name) ?? fallback;
    const navigation = {...calls, getParam, setOptions: () => {}, addListener: () => ({remove() {}})} as N;
    renderScreen(
      <Provider store={store}>
        <Page navigation={navigation} />
      </Provider>,
    );
    return settled();
  };
  return {...calls, open};
}
