/*
 * Checks the dialogs of the error manager by pressing their buttons as a user would and reading
 * the promise each question returned. Before each test the registry gets a stub account and
 * navigation, and the overlays are rendered so that dialogs have a place to appear. A question is
 * asked first, then a button is tapped, then the answer is read. The manager is one shared
 * instance, so an open dialog is closed after each test.
 */
import {act, fireEvent, screen} from '@testing-library/react-native';

import {navigationRef} from '../../core/navigation';
import {fillRegistry} from '../../core/registry';
import {RISK_STATUS} from '../../core/tables/enums';
import {Alert} from '../Alert';
import {back, pass, renderOverlays, watch} from '../testing';
import {ErrorHandleManager} from './ErrorHandleManager';

/**
 * The registry holds this very object, so setting robots in a test changes what the manager reads
 * at its next check.
 */
const userInfo = {api: 'ok', robots: 0};
const navigate = jest.fn();
const manager = ErrorHandleManager.instance;

beforeEach(() => {
  jest.useFakeTimers();
  navigate.mockClear();
  navigationRef.current = {navigate} as never;
  fillRegistry({
    NIM_APPMODEL: {AuthState: {userInfo}} as never,
    store: {getState: () => ({common: {symbolUnit: 'USDT'}})} as never,
  });
  renderOverlays();
});
afterEach(() => {
  act(() => Alert.hideAlert());
  jest.useRealTimers();
});

const tap = async (text: string) => {
  fireEvent.press(screen.getByText(text));
  await pass(0);
};

/**
 * Opening a dialog updates the screen, so the question is asked inside act. The result is an
 * object whose value is still pending at first: keep the object and read the value after the
 * press.
 */
function ask<T>(question: () => Promise<T>) {
  let answer!: {value: T | 'pending'};
  act(() => {
    answer = watch(question());
  });
  return answer;
}

// Modify is passed as the cancel text, yet isLeftConfirmText makes it count as the confirming
// answer.
test.each<[string, () => unknown, boolean]>([
  ['its left button goes on', () => tap('Modify'), true],
  ['its right button drops the change', () => tap('Cancel'), false],
  ['the back button drops the change', () => back(), false],
])('a higher leverage is asked about: %s', async (_, press, isSure) => {
  const answer = ask(() => manager.__CHECK_FUTRUE_OPENPOS_RISK(RISK_STATUS.EDIT_LEVERAGE));
  await press();
  await pass(0);
  expect(answer.value).toEqual({value: RISK_STATUS.EDIT_LEVERAGE, isSure});
});

test('without a risk nothing is asked; too little money is told in figures', async () => {
  const calm = ask(() => manager.__CHECK_FUTRUE_OPENPOS_RISK(RISK_STATUS.NORMAL));
  await pass(0);
  expect(calm.value).toEqual({value: RISK_STATUS.NORMAL, isSure: true});
  ask(() => manager.__CHECK_FUTRUE_OPENPOS_RISK(RISK_STATUS.NOT_ENOUGH, 100.3, 40.1));
  // 60.2 is the missing sum, 100.3 minus 40.1.
  for (const figure of [/40\.1/, /100\.3/, /60\.2/]) expect(screen.getAllByText(figure).length).toBeGreaterThan(0);
});

test('who lacks the money for a grid is told to take fewer grids: a smaller interval would make more of them', async () => {
  // The flags say spot and grid, which selects the grid wording for the amount and the count.
  ask(() => manager.__CHECK_FUTRUE_OPENPOS_RISK(RISK_STATUS.NOT_ENOUGH, 400, 100, false, true));
  await pass(0);
  expect(screen.getByText(/Grid Count/)).toBeTruthy();
});

test('a connection lost again and again is told once at a time', async () => {
  // Both calls wait for one promise, so a single tap answers the two. The second round shows that
  // an answer clears the stored promise and a new dialog can open.
  for (let round = 0; round < 2; round++) {
    const answers = [1, 2].map(() => ask(() => manager.__NET_ERROR()));
    await tap('Ok');
    expect(answers.map(({value}) => value)).toEqual([true, true]);
    expect(screen.queryByText('Ok')).toBeNull();
  }
});

test('a key of running bots stays, and the next dialog leads to them', async () => {
  userInfo.robots = 3;
  const answer = ask(() => manager.DEL_API());
  await tap('Delete');
  // The refusal is already there while the second dialog is still open: DEL_API doesn't wait for
  // that one.
  expect(answer.value).toEqual({isdel: false});
  await tap('Go to');
  expect(navigate).toHaveBeenCalledWith('Trades', {initialRouteName: 'strategy_running'});
  userInfo.robots = 0;
  const free = ask(() => manager.DEL_API());
  await tap('Delete');
  expect(free.value).toEqual({isdel: true});
});
