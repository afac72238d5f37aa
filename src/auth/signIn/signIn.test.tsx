/*
 * Tests the ways of signing in, from the form to the second step, against a fake server and
 * replaced platform modules. A test opens a page, types and presses as a person would, takes the
 * request that went out and decides when and how it's answered. It then looks at the requests, the
 * messages, the navigation and the accepted sign-ins. Time is moved by hand, so the waits and
 * limits are checked without real delay.
 */
import {act, fireEvent, screen} from '@testing-library/react-native';
import {Keyboard} from 'react-native';

import {changeAccount} from '../../core/accountGuard';
import {ExEventEmitter} from '../../core/ExEventEmitter';
import {ExStorage} from '../../core/ExStorage';
import {navigationRef, type RootNavigation} from '../../core/navigation';
import {NIM_APPMODEL, store} from '../../core/registry';
import type {RouteParams} from '../../core/routeParams';
import {setAuthSet, updateHistoryUserInfos} from '../../core/store/slices/user';
import {LOGIN_TYPE} from '../../core/tables/enums';
import {FakeHttp} from '../../net/testing/fakeHttp';
import * as apple from '../../platform/appleSignIn';
import * as clipboard from '../../platform/clipboard';
import * as google from '../../platform/googleSignIn';
import {ActionSheet} from '../../ui/ActionSheet';
import {pass} from '../../ui/testing';
import {askForInviter} from './askForInviter';
import LoginPage from './LoginPage';
import {twiceDigested} from '../passwords/passwordDigest';
import SafeAuthPage from '../twoStep/SafeAuthPage';
import SafegooglePage from '../twoStep/SafegooglePage';
import {EYE, field, MAIL, PASSWORD, press, sensor, sentTo, settled, testPages, type} from '../testing';

// Jest lifts these calls above the imports, so the pages get the replaced modules although they're
// imported further up.
jest.mock('../../platform/appleSignIn');
jest.mock('../../platform/biometrics');
jest.mock('../../platform/clipboard');
jest.mock('../../platform/googleSignIn');

/**
 * Shared by the whole file: open draws a page, while push, goBack, accepted and said record what
 * the page did.
 */
const {open, push, goBack, accepted, said} = testPages();

// The quiet case for each test: an empty clipboard, no Google session and sign-outs that succeed.
// Tests that need another answer set it after this.
beforeEach(() => {
  jest.mocked(clipboard.readClipboard).mockResolvedValue('');
  jest.mocked(google.isSignedInToGoogle).mockResolvedValue(false);
  jest.mocked(google.signOutOfGoogle).mockResolvedValue();
  jest.mocked(apple.signOutOfApple).mockResolvedValue();
});

const openLogin = (params?: RouteParams<'Login'>) => open(LoginPage, params);

/**
 * Stops while the request is unanswered and returns it, so that the caller chooses the reply. The
 * agreement isn't touched, because its box starts ticked. The spaces around the password are there
 * on purpose: they must survive.
 */
async function signIn(params?: RouteParams<'Login'>) {
  await openLogin(params);
  type(MAIL, 'a@b.test');
  type(PASSWORD, ' Secret1! ');
  await press('Sign in');
  return sentTo('v2/auth/login')[0]!;
}

describe('sign-in by password', () => {
  // The second step gets the password as typed, with its spaces, since it has to compute the same
  // digest again.
  const typed = {email: 'a@b.test', password: ' Secret1! '};

  // None of these answers may open a session yet. Only 20309 is handed on as kind, and with it
  // SafeAuthPage requests no code of its own, as a later test shows.
  test.each([
    [21014, 'SafeAuth', typed],
    [20309, 'SafeAuth', {...typed, kind: 20309}],
    [20307, 'SafegooglePage', typed],
  ])('the answer %i opens the second step %s', async (code, route, params) => {
    const request = await signIn({nextRouteName: 'Assets'});
    expect(request.json).toMatchObject({mail: 'a@b.test', password: twiceDigested(' Secret1! '), push: null});
    await act(async () => request.reply({code}));
    // The wished route has to travel through the second step, or it would be lost before the
    // sign-in is complete.
    expect(push).toHaveBeenCalledWith(route, expect.objectContaining({...params, nextRouteName: 'Assets'}));
    expect(accepted).not.toHaveBeenCalled();
  });

  test('leads to where the person wanted to go', async () => {
    const handleFinishFun = jest.fn();
    const request = await signIn({nextRouteName: 'Assets', handleFinishFun});
    const reply = {code: 0, id: 7, mail: 'a@b.test', session: 'token'};
    await act(async () => request.reply(reply));
    // Functions are compared by identity, so this also proves that the very callback given to the
    // page arrives.
    expect(accepted).toHaveBeenCalledWith(reply, undefined, {nextRouteName: 'Assets', handleFinishFun});
  });

  test('is given up after 15 s: the form is free again, and a later answer signs nobody in', async () => {
    const request = await signIn();
    // One second beyond the limit. The asynchronous form lets promises settle between the timers,
    // which the timeout's message and the freeing of the button need.
    await act(() => jest.advanceTimersByTimeAsync(16000));
    await act(async () => request.reply({code: 0, id: 7, session: 'token'}));
    // Compared as a whole: exactly one message and no accepted sign-in, though the late answer was
    // a success.
    expect([said.mock.calls, accepted.mock.calls]).toEqual([[['Network connection timed out']], []]);
    expect(screen.getByRole('button', {name: 'Sign in'})).toBeEnabled();
  });

  // On an open page, 0 would accept the sign-in and 21014 would push the second step, so the two
  // rows cover both ways a late answer could act.
  test.each([0, 21014])('the answer %i changes nothing once the page was left', async (code) => {
    const request = await signIn();
    screen.unmount();
    await act(async () => request.reply({code, id: 7, session: 'token'}));
    expect([accepted.mock.calls, push.mock.calls]).toEqual([[], []]);
  });

  test('a lost connection is told once and frees the button', async () => {
    const request = await signIn();
    expect(screen.getByRole('button', {name: 'Sign in'})).toBeDisabled();
    await act(async () => request.loseConnection());
    // Goes past the limit of 15 s, so a timer left running after the lost connection would tell a
    // second message.
    act(() => jest.advanceTimersByTime(20000));
    expect(said).toHaveBeenCalledTimes(1);
    expect(screen.getByRole('button', {name: 'Sign in'})).toBeEnabled();
  });

  test('nothing is sent without the agreement, and the box shows itself ticked while it shakes', async () => {
    await openLogin();
    // Looked up anew at each call, since the state changes. Both panels are mounted, and the first
    // box belongs to the password panel.
    const box = () => screen.getAllByRole('checkbox')[0]!;
    type(MAIL, 'a@b.test');
    type(PASSWORD, 'Secret1!');
    // Takes the tick away, as the box starts ticked.
    fireEvent.press(box());
    await press('Sign in');
    // The second press falls into the shaking and must not repeat the message.
    await press('Sign in');
    expect(box()).toBeChecked();
    expect(said).toHaveBeenCalledTimes(1);
    // After 600 ms the box shows its real state again: still unticked.
    act(() => jest.advanceTimersByTime(600));
    expect(box()).not.toBeChecked();
    expect(sentTo('v2/auth/login')).toEqual([]);
  });

  // Account 3 is signed in when 7 arrives, so the change has to be announced once. The sheet is
  // replaced by an empty function, and only the time of its call counts.
  test('an added account clears the screens of the former one, and its offer waits for the wished panel', async () => {
    const cleared = jest.fn();
    const subscription = ExEventEmitter.addListener(LOGIN_TYPE.SWITCH_ACCOUNT, cleared);
    const offer = jest.spyOn(ActionSheet, 'showActionSheetWithOptions').mockImplementation(() => {});
    store.dispatch(setAuthSet({authSet: {isNotSavePassword: false}}));
    NIM_APPMODEL.AuthState.parseLoginInfo({id: 3});
    const request = await signIn({nextRouteName: 'Trades', handleFinishFun: () => {}});
    await act(async () => request.reply({code: 0, id: 7, mail: 'a@b.test'}));
    subscription.remove();
    expect(cleared).toHaveBeenCalledTimes(1);
    // Nothing may be offered after 700 ms, while the wished panel has its turn; by 1700 ms the
    // offer has come, once.
    await pass(700);
    expect(offer).not.toHaveBeenCalled();
    await pass(1000);
    expect(offer).toHaveBeenCalledTimes(1);
  });
});

describe('a saved password', () => {
  const shownText = () => field(PASSWORD).props.value as string;
  // Picks the saved account as a person would: the focus brings up the list, and a press on the
  // entry fills both fields.
  beforeEach(async () => {
    store.dispatch(updateHistoryUserInfos({historyUserInfos: [{id: 7, username: 'a@b.test', password: 'Secret1!'}]}));
    await openLogin();
    fireEvent(field(MAIL), 'focus');
    // Putting the keyboard away takes the focus before the filled field is drawn.
    jest.spyOn(Keyboard, 'dismiss').mockImplementationOnce(() => fireEvent(field(MAIL), 'blur'));
    // The press puts the keyboard away, so the replaced dismiss has to be in place before it.
    fireEvent.press(screen.getByText('a@b.test'));
  });

  // The field holds something other than the saved password until the check succeeds, yet the
  // sign-in sends the digest of the real one. A cancelled check therefore blocks the view and not
  // the sign-in.
  test('signs in, and is shown only after the biometric check', async () => {
    // Filling the form must not leave an error from the blur of the still empty field.
    expect(screen.queryByRole('alert')).toBeNull();
    sensor('touch', 'cancelled');
    await press(EYE);
    expect(field(PASSWORD)).toHaveProp('secureTextEntry', true);
    expect(shownText()).not.toContain('Secret');
    await press('Sign in');
    expect(FakeHttp.last.json).toMatchObject({mail: 'a@b.test', password: twiceDigested('Secret1!')});

    sensor('touch', 'ok');
    await press(EYE);
    expect([shownText(), field(PASSWORD).props.secureTextEntry]).toEqual(['Secret1!', false]);
  });

  // Both texts start from the same filled value, as when the second key comes before the field
  // shows the result of the first. The filling is cut off each time, so 'x' and then 'xy' remain.
  test('is dropped by an edit, also when a second key follows before the field is drawn anew', async () => {
    sensor('touch', 'cancelled');
    const filled = shownText();
    type(PASSWORD, `${filled}x`);
    type(PASSWORD, `${filled}xy`);
    await press(EYE);
    // The sensor would refuse, but what the person typed can be shown without asking it.
    expect([shownText(), field(PASSWORD).props.secureTextEntry]).toEqual(['xy', false]);
  });
});

test('the code button is locked by the clock, and only for the address that a code went to', async () => {
  // Code requests succeed at once, which starts the waiting time without a reply by hand.
  FakeHttp.answer = ({url}) => (url.endsWith('mailCode') ? {code: 0} : undefined);
  await openLogin();
  // The index 1 picks the mail field of the second panel. The blur follows the typing, as when a
  // person goes on to the code button.
  const leaveWith = (mail: string) => {
    type(MAIL, mail, 1);
    fireEvent(field(MAIL, 1), 'blur');
  };
  leaveWith('a@b.test');
  await press('Get code');
  leaveWith('a@b.test');
  await pass(1000);
  // Typing the same address again keeps the lock: of 240 s, 239 are left after one.
  expect(screen.getByText('239 Sec')).toBeTruthy();
  // Another address is free at once, although the wait for the former one still runs.
  leaveWith('b@b.test');
  await press('Retrieve');
  // No tick comes while the app is in the background.
  jest.setSystemTime(Date.now() + 240000);
  // The clock has jumped 240 s, but just one second of ticks follows. The button is free only if
  // the rest is computed from the clock; counting ticks would leave it locked.
  await pass(1000);
  expect(screen.getByRole('button', {name: 'Retrieve'})).toBeEnabled();
  expect(sentTo('mailCode').map(({json}) => json.mail)).toEqual(['a@b.test', 'b@b.test']);
});

// An empty field isn't enough: after "Clear" it has no focus, and the offer stays away until the
// focus comes.
test('the saved accounts are offered only while the empty field has the focus', async () => {
  store.dispatch(updateHistoryUserInfos({historyUserInfos: [{id: 7, username: 'a@b.test', password: 'Secret1!'}]}));
  await openLogin();
  const offer = () => screen.queryByText('Password management');
  type(MAIL, 'x');
  fireEvent.press(screen.getAllByRole('button', {name: 'Clear'})[0]!);
  expect(offer()).toBeNull();
  fireEvent(field(MAIL), 'focus');
  expect(offer()).not.toBeNull();
  fireEvent(field(MAIL), 'blur');
  expect(offer()).toBeNull();
});

// The columns are the state of activation, whether the account changes during the wait, and the
// routes opened in the end.
test.each([
  ['an uninvited person', 2, false, ['SetRefCode']],
  ['the next account, after an uninvited one', 2, true, []],
  ['an invited person', 1, false, []],
])('%s is asked for a referral ID: %i', (_, activated, isChanged, opened) => {
  const navigate = jest.fn();
  navigationRef.current = {navigate} as unknown as RootNavigation;
  askForInviter({activated});
  // The change falls between the request and its time, so the question meant for the former
  // account must not reach the next.
  if (isChanged) changeAccount();
  // Stops 1 ms before the 2000 ms are over, so the two steps pin the delay exactly.
  jest.advanceTimersByTime(1999);
  expect(navigate).not.toHaveBeenCalled();
  jest.advanceTimersByTime(1);
  expect(navigate.mock.calls.map(([route]) => route)).toEqual(opened);
});

// Covers both pages that take a second code, SafeAuthPage and SafegooglePage.
describe('the second step', () => {
  const params = {email: 'a@b.test', password: ' Secret1! '};
  const code = (text: string) => type('Verification code', text);

  // Opening the page requests a code by mail, and no press on "Confirm" is needed after the sixth
  // digit. The code goes out as text, so its leading zero stays. After the refusal it remains in
  // the field to be corrected.
  test('sends the sixth digit at once, and keeps the code after a refusal', async () => {
    await open(SafeAuthPage, params);
    expect(sentTo('mailCode')[0]!.json).toEqual({mail: 'a@b.test'});
    code('012345');
    await settled();
    expect(FakeHttp.last.json).toMatchObject({password: twiceDigested(' Secret1! '), authCode: '012345'});
    await act(async () => FakeHttp.last.reply({code: 20010}));
    expect(said).toHaveBeenCalledWith('The verification code has expired, please obtain it again');
    expect(field('Verification code')).toHaveProp('value', '012345');
  });

  // The page requests the code without being asked, so a failure of that request has to be told
  // too, and just once.
  test.each([
    ['refused', (request: FakeHttp) => request.reply({code: 20014}), /too frequently/],
    ['lost', (request: FakeHttp) => request.reply('', 502), /connection lost/],
  ])('tells when the code that it calls sent was %s', async (_, end, text) => {
    await open(SafeAuthPage, params);
    await act(async () => end(FakeHttp.last));
    expect(said.mock.calls).toEqual([[expect.stringMatching(text)]]);
  });

  // Checks only the last message, the one that answers the second request.
  test('tells when a Resend is refused', async () => {
    await open(SafeAuthPage, params);
    await press('Resend');
    await act(async () => FakeHttp.last.reply({code: 20014}));
    expect(said).toHaveBeenLastCalledWith(expect.stringMatching(/too frequently/));
  });

  test('an early Resend ends the request that went out on opening', async () => {
    await open(SafeAuthPage, params);
    await press('Resend');
    // The first request is aborted and the second lives on, so a late answer to the first can't
    // disturb the countdown.
    expect(sentTo('mailCode').map(({isAborted}) => isAborted)).toEqual([true, false]);
    await act(async () => FakeHttp.last.reply({code: 0}));
    await pass(1000);
    expect(screen.getByText('Resend(239Sec)')).toBeTruthy();
  });

  // For kind 20309 neither the opening nor "Resend" requests anything. Of the pasted text only the
  // digits count: 012345, which as a number is 12345. It waits for "Confirm", unlike a typed code.
  test('a code that was sent already travels as a number, also one pasted with the words around it', async () => {
    jest.mocked(clipboard.readClipboard).mockResolvedValue('Your code:\u00a0012 345.\n');
    await open(SafeAuthPage, {...params, kind: 20309});
    await press('Resend');
    await press('Paste');
    expect(FakeHttp.sent).toEqual([]);
    await press('Confirm');
    expect(FakeHttp.last.json).toEqual({mail: 'a@b.test', password: twiceDigested(' Secret1! '), authCode: 12345});
  });

  // null stands for a clipboard that may not be read and an empty text for one that holds nothing;
  // each has its own message.
  test.each([
    [null, /isn't allowed to read the clipboard/],
    ['', /no text on the clipboard/],
  ])('"Paste" says why nothing came of %j', async (copied, text) => {
    jest.mocked(clipboard.readClipboard).mockResolvedValue(copied);
    await open(SafeAuthPage, params);
    await press('Paste');
    expect(said.mock.calls).toEqual([[expect.stringMatching(text)]]);
  });

  test('hands the code to the page that asked for it, after going back', async () => {
    // The expectation inside proves the order: when the code is handed over, the page has already
    // gone back.
    const setParams = jest.fn(() => expect(goBack).toHaveBeenCalledTimes(1));
    await open(SafeAuthPage, {telegramId: 5, setParams});
    expect(sentTo('v2/telegram/code')).toHaveLength(1);
    code('012345');
    expect(setParams).toHaveBeenCalledWith('012345');
    // The request for the code stays the only one, so the code is left to the page that asked for
    // it.
    expect(FakeHttp.sent).toHaveLength(1);
  });

  // Only exactly six digits are taken: a password or seven digits leave the field empty. What is
  // taken isn't sent by itself.
  test.each([
    ['123456', '123456'],
    ['Secret1!', ''],
    ['1234567', ''],
  ])('the authenticator page takes from the clipboard %j: %j', async (copied, taken) => {
    jest.mocked(clipboard.readClipboard).mockResolvedValue(copied);
    await open(SafegooglePage, params);
    await settled();
    expect(field('Verification code')).toHaveProp('value', taken);
    expect(sentTo('v2/auth/signin/code')).toEqual([]);
  });

  // The field holds 123456 from the clipboard. In the first row it shows each result before the
  // next key; in the second it lags, so the old digits stay in front. In the last, 123 and 456
  // surround the new code and are cut away, which leaves 789012.
  test.each([
    ['key by key', ['1234567', '78', '789', '7890', '78901', '789012']],
    ['faster than the phone shows it', ['1234567', '12345678', '123456789', '789012']],
    ['in front of it', ['7123456', '789012']],
    ['in one piece, among its digits', ['123789012456']],
  ])('a code typed over that of the clipboard takes its place: %s', async (_, texts) => {
    jest.mocked(clipboard.readClipboard).mockResolvedValue('123456');
    await open(SafegooglePage, params);
    await settled();
    // All texts arrive in one go, without a pause for promises between them.
    texts.forEach(code);
    await settled();
    // One request in all, with the typed code; the one from the clipboard was never sent.
    expect(sentTo('v2/auth/signin/code').map(({json}) => json)).toEqual([
      expect.objectContaining({authCode: '789012'}),
    ]);
    await act(async () => FakeHttp.last.reply({code: 20010}));
    // A seventh key after a refused code: 789012 is dropped and only the new 3 stays.
    code('7890123');
    expect(field('Verification code')).toHaveProp('value', '3');
  });
});

// Without the sign-out after the refusal, the next press could go on with the refused account. The
// invitation comes from the route, by way of the password panel.
test('a refused Google sign-in is forgotten, so that the next press starts afresh', async () => {
  jest.mocked(google.signInWithGoogle).mockResolvedValue({accessToken: 'proof'});
  await openLogin({invite_code: 'AB12CD'});
  await press('Google Sign-in');
  expect(FakeHttp.last.json).toMatchObject({invitation: 'AB12CD', accessToken: 'proof'});
  await act(async () => FakeHttp.last.reply({code: 20004}));
  expect(google.signOutOfGoogle).toHaveBeenCalledTimes(1);

  await press('Google Sign-in');
  await act(async () => FakeHttp.last.reply({code: 0, id: 7}));
  expect(accepted).toHaveBeenCalledTimes(1);
  // The channel is stored once the second try has been accepted.
  expect(ExStorage.instance.getSSDValue('loginChannel')).toBe(LOGIN_TYPE.GOOGLE);
});

// An empty token is neither sent nor reported, while a cancel tells one message. The button has to
// be free in each case.
test.each([
  ['a code', {accessToken: 'proof'}, ['proof'], 0],
  ['no code', {accessToken: ''}, [], 0],
  ['a cancel', 'cancelled', [], 1],
] as const)('Apple answers with %s, and its button is free afterwards', async (_, answer, sent, messages) => {
  FakeHttp.answer = () => ({code: 0, id: 7});
  jest.mocked(apple.signInWithApple).mockResolvedValue(answer);
  await openLogin({invite_code: 'AB12CD'});
  await press('Apple Sign-in');
  expect(sentTo('v2/auth/login/apple').map(({json}) => json.accessToken)).toEqual(sent);
  expect(said).toHaveBeenCalledTimes(messages);
  // Either label will do, as the label and the lock follow different flags.
  expect(screen.getByRole('button', {name: /Apple Sign-in|Signing in/})).toBeEnabled();
});

test('one return from Telegram makes one sign-in, and a refused one leads back to the form', async () => {
  const state = {routes: [{name: 'WebView2'}]};
  // The web view is the top route, so the way back has a page to close.
  navigationRef.current = {state, goBack} as unknown as RootNavigation;
  await openLogin({invite_code: 'AB12CD'});
  await press('Telegram Sign-in');
  // The second argument of the first push: the parameters for the page that shows Telegram's form.
  const {webViewProps} = push.mock.calls[0][1];
  expect(webViewProps.source.uri).toMatch(/&return_to=https%3A%2F%2Fservice.test%2F.*telegramcall\?time=\d+$/);
  expect(webViewProps.onShouldStartLoadWithRequest('https://telegram.test/auth')).toBe(true);
  const back = 'https://service.test/login/auth/telegramcall#tgAuthResult=a%3D';
  // The web view must not load the return address itself. The same address is then reported as a
  // navigation too, and still only one sign-in may go out.
  expect(webViewProps.onShouldStartLoadWithRequest(back)).toBe(false);
  webViewProps.onNavigationStateChange({url: back});
  await settled();
  expect(sentTo('v2/auth/login/telegram').map(({json}) => json)).toEqual([
    expect.objectContaining({invitation: 'AB12CD', tgAuthResult: 'a%3D'}),
  ]);
  await act(async () => FakeHttp.last.reply({code: 20006}));
  await pass(10);
  expect(said).toHaveBeenCalledWith('The account does not exist');
  expect(goBack).toHaveBeenCalledTimes(1);
});
