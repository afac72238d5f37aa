/** For tests: the editors on the local service's catalogue, with the real texts and sheets. */
import {act, fireEvent, screen} from '@testing-library/react-native';
import type {ReactElement} from 'react';
import {Provider} from 'react-redux';
import {configureStore} from '@reduxjs/toolkit';

import {factorRecord, FACTORS} from '../../../sandbox/world/factors';
import {fillRegistry} from '../../core/registry';
import indFactorReducer, {getDefaultParams, setIndicatorFactorList} from '../../core/store/slices/indicatorFactor';
import {ActionSheet} from '../../ui/ActionSheet';
import {pass, renderScreen} from '../../ui/testing';
import {catchToasts} from '../../ui/toastTesting';
import {Factor} from '../factors';

export const CATALOGUE = FACTORS.map((row) => new Factor(factorRecord(row)));
/**
 * Computed by the app's own selector, so expected values follow the catalogue.
 */
export const DEFAULTS = getDefaultParams({indFactorReducer: {indicatorFactorList: CATALOGUE}});

export const toasts: string[] = [];
/**
 * Replaced before each test; `draw` and `setCatalogue` read the variable when they are called.
 */
let store = configureStore({reducer: {indFactorReducer}});

export const setCatalogue = (factors: Factor[]) => act(() => void store.dispatch(setIndicatorFactorList(factors)));

beforeEach(() => {
  jest.useFakeTimers();
  // Emptied in place, because the tests hold this very array.
  toasts.length = 0;
  catchToasts((text) => toasts.push(text));
  store = configureStore({
    reducer: {indFactorReducer},
    preloadedState: {indFactorReducer: {indicatorFactorList: CATALOGUE}},
    // The catalogue consists of class instances, which the serializability check would report.
    middleware: (usual) => usual({serializableCheck: false, immutableCheck: false}),
  });
  fillRegistry({NIM_ACTIONSHEET: ActionSheet, NIM_COMMONMANAGER: {getUpDownColor: () => 'green'} as never});
});

// The sheet is shared by all tests, so one left open would reach into the next.
afterEach(() => act(() => ActionSheet.hide()));

export const draw = (element: ReactElement) => renderScreen(<Provider store={store}>{element}</Provider>);

/** Presses the newest button of the name, and lets a sheet come or go. */
export async function press(name: string | RegExp, wait = 600): Promise<void> {
  // A sheet's buttons follow the editor's, so the last match is the one on top when both have the
  // name.
  fireEvent.press(screen.getAllByRole('button', {name}).at(-1)!);
  await pass(wait);
}

export const input = (name: string) => screen.getByLabelText(name);

export async function type(name: string, text: string): Promise<void> {
  fireEvent.changeText(input(name), text);
  await pass(5);
}

export async function finish(name: string, text: string): Promise<void> {
  await type(name, text);
  // Leaving the input is what makes an edit finished and may start a request for suggestions;
  // `type` alone doesn't.
  fireEvent(input(name), 'blur');
  await pass(5);
}
