/*
 * Drives the account pages by their visible labels and checks the requests, the stored state and
 * the navigation that follow. `open` mounts a page with its route parameters, `type` and `press`
 * act for the person, and `sensor` sets how the next biometric check ends. A request waits until
 * the test replies, unless `FakeHttp.answer` returns something for it, so the state before and
 * after a reply can be told apart. Store and account records are the real ones, filled by each
 * test that needs them.
 */
import {act, fireEvent, screen} from '@testing-library/react-native';

import {ExEventEmitter} from '../core/ExEventEmitter';
import {NIM_APPMODEL, store} from '../core/registry';
import {setAuthSet, updateHistoryUserInfos, updateUser} from '../core/store/slices/user';
import type {VOUserInfo} from '../model/VOUserInfo';
import {FakeHttp} from '../net/testing/fakeHttp';
import {AccountsManage} from '../core/AccountsManage';
import BindAccountPanel from './mail/BindAccountPanel';
import CreateAccountPanel from './mail/CreateAccountPanel';
import EditAccountPanel from './mail/EditAccountPanel';
import EmailDisplayPage from './mail/EmailDisplayPage';
import GoogleBindings from './twoStep/GoogleBindingPage';
import ManagerPasswordPage from './passwords/ManagerPasswordPage';
import {twiceDigested} from './passwords/passwordDigest';
import ResetPasswordPage from './passwords/ResetPasswordPage';
import SetRefCode from './register/SetRefCodePage';
import {EYE, field, MAIL, PASSWORD, press, sensor, sentTo, testPages, type} from './testing';

jest.mock('../platform/biometrics');

const {open, push, goBack, isFocused, accepted} = testPages();
const NEW_PASSWORD = 'Please enter a new password';

test('a suggested referral ID that comes late leaves the typed one alone', async () => {
  await open(SetRefCode);
  type('Referral ID', 'ab12cd');
  // The suggestion is answered only after the typing, which is the order under test. The request
  // below must carry 'ab12cd' and not 'OTHERS'.
  await act(async () => sentTo('v2/auth/invitation/code')[0]!.reply({code: 0, inviteId: 'OTHERS'}));
  await press('Confirm');
  expect(sentTo('v2/agent/bind/newInvite')[0]!.json).toEqual({newInvite: 'ab12cd'});

  // A refusal keeps the page open and the button usable, so the second press sends again, and only
  // code 0 goes back.
  await act(async () => FakeHttp.last.reply({code: 20005}));
  expect(goBack).not.toHaveBeenCalled();
  await press('Confirm');
  await act(async () => FakeHttp.last.reply({code: 0}));
  expect(goBack).toHaveBeenCalledTimes(1);
});

test('a reset sends the password as it was typed, and a failure frees the code button', async () => {
  // Only the request for a code is answered at once. For others undefined leaves them waiting, so
  // the test can fail the reset itself later.
  FakeHttp.answer = ({url}) => (url.endsWith('mailCode') ? {code: 0} : undefined);
  await open(ResetPasswordPage, {userName: 'a@b.test', unEdit: true});
  // The leading space belongs to the password. If it were trimmed, the digest below would differ.
  type(NEW_PASSWORD, ' Abcdef1!');
  await press('Get code');
  // Once a code is sent, the button no longer goes by this name. The lost connection further down
  // must bring it back.
  expect(screen.queryByRole('button', {name: 'Get code'})).toBeNull();
  type('Verification code', '123456');
  await press('Reset');
  expect(sentTo('setPassword')[0]!.json).toMatchObject({
    mail: 'a@b.test',
    password: twiceDigested(' Abcdef1!'),
    verification: '123456',
  });
  expect(sentTo('setPassword')[0]!.json).not.toHaveProperty('push');
  await act(async () => FakeHttp.last.loseConnection());
  expect(screen.getByRole('button', {name: 'Get code'})).toBeTruthy();
  expect(goBack).not.toHaveBeenCalled();
});

test('an account gets its address only with a whole referral ID', async () => {
  // Code 1 means that no referral ID is suggested, so the field holds only what the test types.
  FakeHttp.answer = ({url}) => (url.endsWith('invitation/code') ? {code: 1} : undefined);
  await open(CreateAccountPanel, {userName: 'a@b.test', unEdit: true});
  type('Verification code', '123456');
  // Six characters, but only five count, because the last one is a space. No request may go out.
  type('Referral ID', 'AB12C ');
  await press('Confirm');
  expect(sentTo('v2/bind/account')).toEqual([]);
  type('Referral ID', 'AB12CD');
  await press('Confirm');
  expect(sentTo('v2/bind/account')[0]!.json).toMatchObject({
    invitation: 'AB12CD',
    mail: 'a@b.test',
    authCode: '123456',
  });
  await act(async () => FakeHttp.last.reply({code: 0, mail: 'a@b.test'}));
  // The address from the reply must reach the signed-in user's record.
  expect(NIM_APPMODEL.AuthState.userInfo.mail).toBe('a@b.test');
});

test('a reset without an address lets one be typed, and its late success closes no other page', async () => {
  await open(ResetPasswordPage, {userName: '', unEdit: true});
  // `unEdit: true` doesn't lock the field here, because the given name is empty.
  expect(field(MAIL)).toHaveProp('editable', true);
  type(MAIL, 'a@b.test');
  // Capital, small letters and digits are there, only the special character is missing. The error
  // shows when the field loses the focus and goes when it gets it back.
  type(NEW_PASSWORD, 'Abcdef12');
  fireEvent(field(NEW_PASSWORD), 'blur');
  expect(screen.getByRole('alert')).toHaveTextContent(/special character/);
  fireEvent(field(NEW_PASSWORD), 'focus');
  expect(screen.queryByRole('alert')).toBeNull();

  type(NEW_PASSWORD, 'Abcdef1!');
  type('Verification code', '123456');
  await press('Reset');
  // Stands for a person who has left before the reply comes. Going back now would close whatever
  // page is open instead.
  isFocused.mockReturnValue(false);
  await act(async () => FakeHttp.last.reply({code: 0}));
  expect(goBack).not.toHaveBeenCalled();
});

test('a reset, and not a refused one, renews the password that is saved for the account', async () => {
  const saved = (username: string, password: string) => ({id: username, username, password});
  const other = saved('other@b.test', 'Secret2!');
  store.dispatch(setAuthSet({authSet: {isNotSavePassword: false}}));
  store.dispatch(updateHistoryUserInfos({historyUserInfos: [other, saved('a@b.test', 'Secret1!')]}));
  await open(ResetPasswordPage, {userName: 'A@b.test'});
  type(NEW_PASSWORD, 'Abcdef1!');
  type('Verification code', '123456');
  // The refusal comes first, so the old password must survive it before code 0 replaces it. The
  // other entry and the order of the list stay the same in both rounds.
  for (const [code, password] of [
    [20010, 'Secret1!'],
    [0, 'Abcdef1!'],
  ] as const) {
    await press('Reset');
    await act(async () => FakeHttp.last.reply({code}));
    expect(store.getState().user.historyUserInfos).toEqual([other, saved('a@b.test', password)]);
  }
});

test('a link forgets the former account, signs in, and then tells of the change', async () => {
  // Signs the former account in and saves it, so that there is something to forget.
  NIM_APPMODEL.AuthState.parseLoginInfo({id: 3, ownInvite: 'FORMER'});
  AccountsManage.setUserItem({ownInvite: 'FORMER'});
  const steps: unknown[] = [];
  // Records the saved accounts at the moment the sign-in is accepted. The empty list expected
  // below shows that the former one was removed before that, and the event must come last.
  accepted.mockImplementation((_reply, _message, options) => steps.push(AccountsManage.getAccounts(), options));
  const subscription = ExEventEmitter.addListener('changeAccount', () => steps.push('changeAccount'));
  await open(BindAccountPanel, {userName: 'a@b.test', unEdit: true});
  type(PASSWORD, 'secret');
  type('Verification code', '123456');
  await press('Next');
  await act(async () => FakeHttp.last.reply({code: 0, id: 7}));
  subscription.remove();
  expect(steps).toEqual([[], {nextRouteName: 'BindAccountSuccessPanel'}, 'changeAccount']);
});

test('an authenticator is bound with its digested code and the plain one from the mailbox', async () => {
  await open(GoogleBindings, {userName: 'a@b.test'});
  type('Enter Email verification code', '111111');
  const enter = () => act(async () => fireEvent(field('Enter Google authentication code'), 'submitEditing'));
  // Five digits must not be sent, even when the keyboard submits the field.
  type('Enter Google authentication code', '12345');
  await enter();
  expect(sentTo('binding/google/authenticator/verify')).toEqual([]);
  type('Enter Google authentication code', '123456');
  await enter();
  // The hex text of the first digest is digested, not its bytes.
  const googleCode = '14e1b600b1fd579f47433b88e8d85291';
  // Only the authenticator's code is digested. The one from the mailbox travels as it was typed.
  expect(FakeHttp.last.json).toEqual({mail: 'a@b.test', googleCode, verification: '111111'});
});

test('a refused change of the address marks the codes that may be wrong, also the one of the page before', async () => {
  store.dispatch(updateUser({userInfo: {mail: 'old@korvane.test'} as VOUserInfo}));
  // The code '111111' belongs to the old address and comes from the page before, so at first only
  // the code of the new address is asked for here.
  await open(EditAccountPanel, {userName: '', authCode: '111111'});
  type(MAIL, ' new@b.test\u00a0');
  const codes = () => screen.getAllByLabelText('Verification code');
  const marked = () => screen.queryAllByText(/may be wrong or expired/).length;
  const confirm = async (code: string) => {
    type('Verification code', code);
    await press('Confirm');
    await act(async () => FakeHttp.last.reply({code: 20010}));
  };
  await confirm('222222');
  // After the refusal the earlier code gets a field of its own, second in order. Either code could
  // be the wrong one, so both are marked.
  expect([codes().map(({props}) => props.value), marked()]).toEqual([['222222', '111111'], 2]);
  expect(screen.getByText(/sent to: old\*\*@/)).toBeTruthy();
  // A new code for the new address didn't help, so it is the other.
  await confirm('333333');
  expect(marked()).toBe(1);
  // The last argument picks the second field, the one of the old address. Typing clears its mark,
  // and the spaces are dropped, so '444444' is sent.
  type('Verification code', ' 444 444 ', 1);
  expect(marked()).toBe(0);
  await press('Confirm');
  // `authCode` is the code of the old address and `authCodeNew` that of the new one.
  expect(FakeHttp.last.json).toEqual({authCode: '444444', authCodeNew: '333333', mail: 'new@b.test'});
});

test('after a change of the address, and not after a refusal, the next sign-in is offered the new one', async () => {
  const other = {id: 8, username: 'other@b.test', password: 'Secret2!'};
  const own = {id: 7, username: 'old@b.test', password: 'Secret1!'};
  store.dispatch(updateHistoryUserInfos({historyUserInfos: [other, own]}));
  // The own account is saved after the other one, and the latest goes to the front, hence OWN
  // before OTHER in the expected lists.
  AccountsManage.setUserItem({ownInvite: 'OTHER', mail: other.username});
  NIM_APPMODEL.AuthState.parseLoginInfo({id: own.id, ownInvite: 'OWN', mail: own.username});
  AccountsManage.setUserItem(NIM_APPMODEL.AuthState.userInfo);
  // An address is kept in two places, the saved passwords in the store and the masked list of
  // accounts. Both must change together, or neither.
  const offered = () => [
    store.getState().user.historyUserInfos,
    AccountsManage.getAccounts().map(({ID, email}) => `${ID} ${email}`),
  ];
  await open(EditAccountPanel, {userName: '', authCode: '111111'});
  type(MAIL, 'new@b.test');
  type('Verification code', '222222');
  await press('Confirm');
  await act(async () => FakeHttp.last.reply({code: 20010}));
  expect(offered()).toEqual([
    [other, own],
    ['OWN ol****@b.test', 'OTHER oth****@b.test'],
  ]);
  type('Verification code', '333333');
  await press('Confirm');
  await act(async () => FakeHttp.last.reply({code: 0}));
  // Only the name of the own entry changes. Its id, its password and its place in the list stay.
  expect(offered()).toEqual([
    [other, {...own, username: 'new@b.test'}],
    ['OWN ne****@b.test', 'OTHER oth****@b.test'],
  ]);
});

test('a failed biometric check opens no change of the address', async () => {
  await open(EmailDisplayPage);
  // A locked sensor counts as a failed check, so the press must not navigate. The same press after
  // a pass opens the code page.
  sensor('face', 'lockedOut');
  await press('Change email');
  expect(push).not.toHaveBeenCalled();
  sensor('face', 'ok');
  await press('Change email');
  expect(push).toHaveBeenCalledWith('SafeAuth', expect.anything());
});

test('one passed check opens the saved passwords for a visit; switching the saving off asks each time', async () => {
  store.dispatch(setAuthSet({authSet: {isNotSavePassword: false}}));
  store.dispatch(updateHistoryUserInfos({historyUserInfos: [{id: 7, username: 'a@b.test', password: 'Secret1!'}]}));
  await open(ManagerPasswordPage);
  // With a failing check neither button may act. The masked password below shows both that nothing
  // was revealed and that the entry is still there.
  sensor('touch', 'failed');
  await press('Delete');
  await press(EYE);
  expect(screen.getByText('******')).toBeTruthy();
  sensor('touch', 'ok');
  await press(EYE);
  expect(screen.getByText('Secret1!')).toBeTruthy();

  // The sensor fails again, yet the deletion goes through, because the check passed earlier in
  // this visit. The switch asks anew, is refused and leaves the flag false.
  sensor('touch', 'failed');
  await press('Delete');
  await act(async () => fireEvent.press(screen.getByRole('switch', {name: 'Save password'})));
  expect(store.getState().user).toMatchObject({historyUserInfos: [], authSet: {isNotSavePassword: false}});
});
