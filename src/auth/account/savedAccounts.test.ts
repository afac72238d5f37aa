/*
 * Tests the list of saved accounts, the outcomes of the biometric check and the offer to save a
 * password. The list tests go through `ExStorage`, while the sensor and the action sheet are
 * replaced, so each test decides what the person does. The offer is checked by the store actions
 * it dispatches to a mock.
 */
import {ExStorage} from '../../core/ExStorage';
import {fillAppRegistry} from '../../app/fillAppRegistry';
import {addedHistoryUser, setAuthSet, updateHistoryUserInfos} from '../../core/store/slices/user';
import * as biometrics from '../../platform/biometrics';
import {ActionSheet} from '../../ui/ActionSheet';
import {AccountsManage} from '../../core/AccountsManage';
import {BIOMETRICS_RESP_STATUS, showAuthBiometricsPanel} from '../passwords/biometricCheck';
import {saveHistoryUser} from '../passwords/saveHistoryUser';
import {sensor} from '../testing';

// Jest lifts this call above the imports, so the modules under test get the mocked sensor too.
jest.mock('../../platform/biometrics');

const {NO, FAIL, SUCCES} = BIOMETRICS_RESP_STATUS;

beforeAll(fillAppRegistry);

describe('the saved accounts', () => {
  const account = (number: number) => ({ownInvite: `ID${number}`, mail: `trader${number}@b.test`});
  // The session must be stored first, because the saved entry takes its `cookie` from there.
  const signIn = (number: number, session: string) => {
    ExStorage.instance.setSSDValue('session', session);
    AccountsManage.setUserItem(account(number));
  };
  // Storage outlives a single test, so the list is emptied before each one.
  beforeEach(() => ExStorage.instance.setSSDValue('AccountsData', ''));

  test('a full list renews the session of a known account and refuses an eleventh', () => {
    // Ten entries fill the list. Number 11 is then unknown and gets no place, while number 3 is
    // known and only gets its new session.
    for (let number = 1; number <= 10; number++) signIn(number, `old${number}`);
    signIn(11, 'eleventh');
    signIn(3, 'new');
    const list = AccountsManage.getAccounts();
    expect(list).toHaveLength(10);
    expect(list[0]).toEqual({ID: 'ID3', cookie: 'new', email: 'trad****@b.test', nickname: ' ', photo: '', SVIP: 0});
    expect(list.some(({ID}) => ID === 'ID11')).toBe(false);
  });

  test('an entry is deleted by its place; a place without one is refused', async () => {
    signIn(1, 'a');
    // With one entry the only valid place is 0. The promise rejects with the plain value false,
    // not with an Error.
    await expect(AccountsManage.deleteAccount(1)).rejects.toBe(false);
    await expect(AccountsManage.deleteAccount(0)).resolves.toBe(true);
    expect(AccountsManage.getAccounts()).toEqual([]);
  });

  // Three kinds of damage: text that isn't JSON, JSON that isn't a list, and a list whose items
  // aren't accounts.
  test.each(['{"broken', '{}', '[null, 5]'])('the unreadable list %s counts as empty', (text) => {
    ExStorage.instance.setSSDValue('AccountsData', text);
    expect(AccountsManage.getAccounts()).toEqual([]);
  });
});

// The columns are the case, the sensor kind, the prompt's result and the expected status. Without
// a sensor the status is NO whatever the result says, while a cancelled prompt and a locked sensor
// both give FAIL.
test.each([
  ['no sensor', null, 'failed', NO],
  ['a pass', 'touch', 'ok', SUCCES],
  ['a cancelled prompt', 'face', 'cancelled', FAIL],
  ['a locked sensor', 'touch', 'lockedOut', FAIL],
] as const)('the biometric check after %s', async (_, kind, result, status) => {
  sensor(kind, result);
  expect((await showAuthBiometricsPanel()).status).toBe(status);
});

// The status must be FAIL and not NO, since the switch for saving passwords goes ahead on NO.
test('a sensor that cannot be asked does not let anybody pass', async () => {
  jest.mocked(biometrics.sensorKind).mockRejectedValue(new Error('no answer'));
  expect((await showAuthBiometricsPanel()).status).toBe(FAIL);
});

describe('the offer to save a password', () => {
  const currHistoryInfo = {id: 7, username: 'a@b.test', password: 'New1!'};
  const other = {id: 8, username: 'b@b.test', password: 'Other1!'};
  const dispatch = jest.fn();
  // The sheet does nothing by itself, so a test makes the choice by calling the callback that the
  // sheet was given.
  const sheet = jest.spyOn(ActionSheet, 'showActionSheetWithOptions').mockImplementation(() => {});
  beforeEach(() => {
    jest.useFakeTimers();
    dispatch.mockClear();
    sheet.mockClear();
  });
  afterEach(() => jest.useRealTimers());

  test('a known account is renewed without a question', () => {
    // Same id and name as the current account, only the password differs. The renewed entry goes
    // to the front, ahead of `other`.
    const old = {...currHistoryInfo, password: 'Old1!'};
    saveHistoryUser({currHistoryInfo, historyUserInfos: [other, old], dispatch});
    jest.advanceTimersByTime(1000);
    expect(dispatch.mock.calls).toEqual([[updateHistoryUserInfos({historyUserInfos: [currHistoryInfo, other]})]]);
    expect(sheet).not.toHaveBeenCalled();
  });

  // `choice` is the index of the pressed option: 0 saves, 1 never asks again, 2 leaves it for
  // later. Saving also needs a passed biometric check, so the stranger's row expects no action.
  test.each([
    ['save', 0, 'ok', [[addedHistoryUser({userInfo: currHistoryInfo})]]],
    ['save, by a stranger', 0, 'failed', []],
    ['never', 1, 'ok', [[setAuthSet({authSet: {isNotSavePassword: true}})]]],
    ['later', 2, 'ok', []],
  ] as const)('a new account: %s', async (_, choice, result, expected) => {
    sensor('touch', result);
    saveHistoryUser({currHistoryInfo, historyUserInfos: null, dispatch});
    // The offer comes with a delay: nothing shows at once, and the sheet is there after 500 ms.
    expect(sheet).not.toHaveBeenCalled();
    jest.advanceTimersByTime(500);
    sheet.mock.calls[0]![1]!(choice);
    // Moves no time on, but lets the promises of the biometric check settle before the actions are
    // compared.
    await jest.advanceTimersByTimeAsync(0);
    expect(dispatch.mock.calls).toEqual(expected);
  });
});
