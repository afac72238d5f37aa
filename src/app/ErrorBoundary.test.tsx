/*
 * Makes a child of the boundary throw, or calls the global error handlers directly, and checks
 * what the user sees, where navigation leads and what is filed. The feedback controller and the
 * error watcher are mocked, so the tests can read the tickets and raise errors by hand.
 */
import {act, render, screen} from '@testing-library/react-native';
import {useEffect, type ReactNode} from 'react';

import {navigationRef} from '../core/navigation';
import {fillRegistry} from '../core/registry';
import {SetManager} from '../core/SetManager';
import {LANAGER_STR} from '../i18n/lookup';
import {NetFailure} from '../net/NetFailure';
import {watchErrors} from '../platform/globalErrors';
import {Text} from '../ui/Text';
import {catchToasts} from '../ui/toastTesting';
import {ErrorBoundary} from './ErrorBoundary';

/**
 * Jest lifts mock calls above the imports and lets their factories use outer variables only if the
 * name begins with "mock".
 */
const mockFile = jest.fn(async (..._ticket: unknown[]) => {});
jest.mock('../inbox/feedback/MyFeedBackController', () => ({MyFeedBackController: {addFeedbackNew: mockFile}}));
jest.mock('../platform/globalErrors', () => ({watchErrors: jest.fn(() => () => {})}));

const navigate = jest.fn();
const toast = jest.fn();
const draw = jest.fn();
const fail = () => {
  throw new Error('no prices');
};

function StartTab() {
  draw();
  return <Text>prices</Text>;
}

/** Shown while an error is handled; with it the cause goes away. */
function Repair() {
  useEffect(() => void draw.mockReset(), []);
  return null;
}

/** The ticket is written by a module that loads first. */
const filed = () => act(async () => void (await new Promise((resolve) => setTimeout(resolve, 10))));

const open = async (errorPage?: ReactNode) => {
  render(
    <ErrorBoundary errorPage={errorPage}>
      <StartTab />
    </ErrorBoundary>,
  );
  await filed();
};
/**
 * The handlers that the most recently mounted boundary registered.
 */
const errors = () => jest.mocked(watchErrors).mock.lastCall![0];

beforeEach(() => {
  jest.spyOn(console, 'log').mockImplementation(() => {});
  jest.spyOn(console, 'error').mockImplementation(() => {});
  mockFile.mockClear();
  // Reset and not just cleared: clearing would keep the throwing implementation of an earlier
  // test.
  draw.mockReset();
  navigate.mockClear();
  navigationRef.current = {navigate} as never;
  toast.mockClear();
  catchToasts(toast);
  fillRegistry({LANAGER_STR});
});
afterEach(() => jest.restoreAllMocks());

test('a screen that failed once is drawn again, and the failure filed', async () => {
  draw.mockImplementation(fail);
  await open(<Repair />);
  screen.getByText('prices');
  expect(toast.mock.calls).toEqual([['Something went wrong. You are back on the start page.']]);
  expect(mockFile).toHaveBeenCalledTimes(1);
  // The type is the first argument and the text the fifth; the boundary leaves the three between
  // undefined.
  const [type, , , , text] = mockFile.mock.lastCall!;
  expect([type, text]).toEqual([99, expect.stringMatching(/^Error: no prices\n\{"componentStack"/)]);
});

// Each redraw throws again. The fourth failure within five seconds exceeds the limit of three, so
// the boundary gives up, cancels the pending toast and makes Home the next start tab. The ticket
// is filed once, as the first line is the same each time.
test('a start tab that always fails ends in words, not in endless tickets', async () => {
  draw.mockImplementation(fail);
  SetManager.instance.initialRouteName = 'Trades';
  await open();
  screen.getByText('Something went wrong. Please restart the app.');
  expect([mockFile.mock.calls.length, toast.mock.calls]).toEqual([1, []]);
  expect(SetManager.instance.initialRouteName).toBe('Home');
});

test('an error out of sight leads to the start tab; one that keeps coming leaves the screens alone', async () => {
  await open();
  // Nine errors arrive in one series: the first three navigate, the other six are only logged. All
  // share the headline "tick", hence a single ticket.
  for (let time = 0; time < 9; time++) await act(async () => errors().onError(new Error('tick')));
  screen.getByText('prices');
  expect([navigate.mock.calls.length, mockFile.mock.calls.length]).toEqual([3, 1]);
});

test('a failed request is no crash, any other unhandled failure is one', async () => {
  await open();
  await act(async () => errors().onRejection(1, new NetFailure('No connection', false)));
  // A part of the app that couldn't be loaded is told to the user, with no navigation and no
  // ticket.
  await act(async () => errors().onRejection(3, Object.assign(new Error('offline'), {name: 'AsyncRequireError'})));
  expect([navigate.mock.calls, mockFile.mock.calls]).toEqual([[], []]);
  // A ticket that fails leads nowhere a second time.
  mockFile.mockRejectedValueOnce(new NetFailure('No connection', false));
  // A rejection reason needn't be an Error; a string is filed unchanged.
  await act(async () => errors().onRejection(2, 'plain text'));
  expect(navigate.mock.calls).toEqual([['Home', undefined]]);
  expect(mockFile.mock.lastCall?.[4]).toBe('plain text');
});
